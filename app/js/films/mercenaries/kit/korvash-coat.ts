/*
 * Builds the coat with collar, belt, pouches and the strap for the grenades, in the space of the
 * chest. `trunk` is the common surface on which most of these parts find their place. The strap is
 * a list of angles and heights from `strapPath`; `strapFrame` turns a share of it into a point
 * with directions, and `grenadeRest` makes a matrix of that. `buildTorso` draws the strap from the
 * same list, so hanging grenades and strap stay together when the path changes.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { type BodyRing, bodyLoft, Trunk } from './body.ts';
import { smoothstep } from './head.ts';
import { COL, type Colours } from './korvash-measures.ts';

/**
 * Rings from bottom to top. `buildTorso` samples exactly this span, −0.225 to 0.495, and has its
 * ends written out, so both must change together.
 */
const TORSO: readonly BodyRing[] = [
  { y: -0.225, rx: 0.248, rz: 0.168, cz: 0 },
  { y: -0.13, rx: 0.25, rz: 0.17, cz: 0.008 },
  { y: -0.02, rx: 0.26, rz: 0.178, cz: 0.014 },
  { y: 0.1, rx: 0.276, rz: 0.186, cz: 0.014 },
  { y: 0.22, rx: 0.286, rz: 0.184, cz: 0.006 },
  { y: 0.31, rx: 0.28, rz: 0.172, cz: -0.002 },
  { y: 0.38, rx: 0.256, rz: 0.156, cz: -0.008 },
  { y: 0.44, rx: 0.204, rz: 0.138, cz: -0.01 },
  { y: 0.475, rx: 0.15, rz: 0.12, cz: -0.01 },
  { y: 0.495, rx: 0.1, rz: 0.094, cz: -0.01 },
];
const trunk = new Trunk(TORSO);

/** Places of the strap with the grenades, from the right shoulder to the left hip. */
export function strapPath(back: boolean): (readonly [angle: number, y: number])[] {
  // Seventeen places in front, thirteen behind.
  const n = back ? 12 : 16;
  return Array.from({ length: n + 1 }, (_, i) => {
    const s = i / n;
    if (!back) return [-0.62 + 1.6 * s, 0.47 - 0.64 * s] as const;
    // The run behind starts at −2.54 and goes on to −4.09, past −π; from there a full turn is
    // added, so the last place has the angle 2.19.
    const angle = -Math.PI + 0.6 - 1.55 * s;
    return [angle < -Math.PI ? angle + 2 * Math.PI : angle, 0.46 - 0.63 * s] as const;
  });
}

interface StrapFrame {
  p: V;
  n: V;
  t: V;
}
export function strapFrame(back: boolean, share: number): StrapFrame {
  const path = strapPath(back);
  const n = path.length - 1;
  const along = clamp(share) * n;
  // At a share of 1 `along` equals `n`; the limit keeps the last stretch with `k` = 1 instead of
  // reaching past the end of the path.
  const i = Math.min(n - 1, Math.floor(along));
  // Places 4 and 5 behind lie at −3.058 and 3.096. Taking a full turn off the second gives −3.187,
  // so the mix stays at the back.
  const [a, b] = [path[i]!, path[i + 1]!];
  // Behind the body angles leap from −π to π: halfway lies the back, not the chest.
  const turn = b[0] - a[0] > Math.PI ? b[0] - 2 * Math.PI : b[0];
  const k = along - i;
  const [angle, y] = [a[0] + (turn - a[0]) * k, a[1] + (b[1] - a[1]) * k];
  // Lifts a place off the coat by 0.014, the same figure `buildTorso` gives the strap.
  const lifted = (at: number, height: number): V =>
    V3.add(trunk.point(at, height), V3.mul(trunk.normal(at, height), 0.014));
  // Point and normal glide along the stretch, but `t` is the direction of the whole stretch, from
  // shoulder to hip, and changes only from one stretch to the next.
  return { p: lifted(angle, y), n: trunk.normal(angle, y), t: V3.norm(V3.sub(lifted(...b), lifted(...a))) };
}

/** Shares of the strap before his chest. */
export const GRENADE_SLOTS = [0.2, 0.345, 0.49, 0.635, 0.78] as const;

/** Where a grenade hangs until he needs it: seen from the chest, its top towards the shoulder. */
export function grenadeRest(i: number): Matrix {
  // Slot 0 has the share 0.2, which gives the angle −0.3 and the height 0.342.
  const { p, n, t } = strapFrame(false, GRENADE_SLOTS[i]!);
  const y = V3.mul(t, -1);
  // Takes out of the normal what runs along `y`, so that the axes are at right angles and the
  // grenade is not skewed.
  const z = V3.norm(V3.sub(n, V3.mul(y, V3.dot(n, y))));
  // Written column by column: three axes, then the position, 0.03 further out so that the grenade
  // hangs before the strap.
  return new Float32Array([...V3.cross(y, z), 0, ...y, 0, ...z, 0, ...V3.add(p, V3.mul(n, 0.03)), 1]);
}

export function buildGrenade(b: Builder, { grenade, grenadeBand }: Colours = COL): Builder {
  // No disc on top, because the wider band closes it. Up is the side with lever and ring, as
  // `grenadeRest` expects.
  b.prism(10, 0.024, 0.024, -0.045, 0.027, 0.027, 0.02, grenade!, { capTop: false });
  b.prism(10, 0.0275, 0.0275, 0.02, 0.0275, 0.0275, 0.032, grenadeBand!);
  b.prism(10, 0.026, 0.026, 0.032, 0.017, 0.017, 0.05, grenade!);
  b.prism(8, 0.01, 0.01, 0.05, 0.01, 0.01, 0.064, 0x6a6a68);
  for (const y of [-0.035, -0.013, 0.009]) b.prism(10, 0.0255, 0.0255, y - 0.002, 0.0255, 0.0255, y + 0.002, 0x2c2b2d);
  b.push(M4.translate(0, 0.06, 0.012), M4.rotX(0.4))
    .box(0.012, 0.004, 0.05, 0x6a6a68)
    .pop();
  // The quarter turn sets the flat disc on its edge.
  b.push(M4.translate(-0.014, 0.068, 0), M4.rotZ(Math.PI / 2))
    .prism(10, 0.012, 0.012, -0.002, 0.012, 0.012, 0.002, 0x8a8a86)
    .pop();
  return b;
}

export function buildBelt(b: Builder, { belt, buckle, pouch, pouchTop }: Colours = COL): Builder {
  // Wider than the coat at the same height, so that the cloth does not show through.
  bodyLoft(
    b,
    [
      { y: -0.215, rx: 0.256, rz: 0.174, cz: 0 },
      { y: -0.165, rx: 0.266, rz: 0.179, cz: 0.01 },
    ],
    26,
    belt!,
  );
  b.at(0, -0.19, 0.19, () => b.box(0.07, 0.05, 0.012, buckle!));
  // Smaller and 0.004 further out than the buckle, which leaves just a frame of metal visible.
  b.at(0, -0.19, 0.194, () => b.box(0.044, 0.026, 0.012, belt!));
  // Finds a spot on the trunk, goes 0.02 outwards, lets it sag by `drop` and turns it so that
  // local z looks away from the body. `build` therefore draws around its own zero.
  const pocket = (angle: number, y: number, drop: number, build: () => void) => {
    const [x, at, z] = V3.add(trunk.point(angle, y), V3.mul(trunk.normal(angle, y), 0.02));
    b.push(M4.translate(x, at - drop, z), M4.rotY(angle));
    build();
    b.pop();
  };
  for (const s of [-1, 1]) {
    pocket(0.42 * s, -0.2, 0.01, () => {
      b.box(0.07, 0.085, 0.045, pouch!);
      b.at(0, 0.035, 0.004, () => b.box(0.074, 0.03, 0.05, pouchTop!));
    });
    pocket(1.45 * s, -0.21, 0.03, () => {
      b.box(0.085, 0.14, 0.05, pouch!);
      b.at(0, 0.06, 0.004, () => b.box(0.09, 0.03, 0.056, 0x1f1b18));
    });
  }
  return b;
}

function buildCollar(b: Builder, { coat, coatDk, trim }: Colours): void {
  const rings = [
    { y: 0.44, rx: 0.196, rz: 0.142, cz: -0.006 },
    { y: 0.485, rx: 0.146, rz: 0.126, cz: -0.008 },
    { y: 0.538, rx: 0.15, rz: 0.136, cz: -0.014 },
    { y: 0.545, rx: 0.152, rz: 0.138, cz: -0.014 },
  ];
  // `u` is 0.5 in front: the collar stays open from 0.37 to 0.63. Outside and lining need the same
  // gap, or one would show in the opening of the other.
  const leaveOut = (u: number) => Math.abs(u - 0.5) < 0.13;
  bodyLoft(b, rings, 28, (_, y) => (y > 0.541 ? trim! : coat!), { leaveOut });
  // The same rings, 0.01 narrower, give the collar an inner side.
  const inner = rings.map((ring) => ({ ...ring, rx: ring.rx - 0.01, rz: ring.rz - 0.01 }));
  bodyLoft(b, inner, 28, coatDk!, { leaveOut });
}

export function buildTorso(b: Builder, colours: Colours): void {
  const { coat, coatDk, trim, button, strap } = colours as Record<string, number>;
  const rings = Array.from({ length: 25 }, (_, at) => trunk.ring(-0.225 + at * (0.72 / 24)));
  // A darker strip down the back: within 0.08 of the seam on either side, and only below 0.2.
  bodyLoft(b, rings, 40, (u, y) => (Math.abs(u - 0.5) > 0.42 && y < 0.2 ? shade(coat!, 0.94) : coat!));
  // The coat closes to one side; its edge runs from the collar to the belt.
  const edge = Array.from({ length: 18 }, (_, at) => -0.17 + at * 0.037);
  // Runs straight at 0.2 up to a height of 0.15 and then bends aside to nearly 0.46 at the collar.
  trunk.strap(
    b,
    edge.map((y) => [0.2 + 0.26 * smoothstep(0.15, 0.46, y), y] as const),
    0.016,
    0.007,
    coatDk!,
  );
  // The counterpart on the other side, only above 0.2; together they open like a V.
  trunk.strap(
    b,
    edge.filter((y) => y > 0.2).map((y) => [-0.02 - 0.34 * smoothstep(0.2, 0.46, y), y] as const),
    0.014,
    0.007,
    coatDk!,
  );
  for (const y of [-0.1, 0.02, 0.14, 0.26])
    for (const angle of [0.1 + 0.1 * smoothstep(0.15, 0.4, y), -0.24]) {
      // The quarter turn points the prism's y out of the coat, narrow end first.
      b.push(trunk.frame(angle, y, 0.006), M4.rotX(Math.PI / 2));
      b.prism(10, 0.0125, 0.0125, -0.004, 0.01, 0.01, 0.004, button!);
      b.pop();
    }
  for (const side of [-1, 1]) {
    // Breast pockets, and what lies on his shoulders.
    b.push(trunk.frame(side * 0.78, 0.2, 0.006));
    b.box(0.1, 0.095, 0.012, shade(coat!, 0.92));
    b.at(0, 0.036, 0.004, () => b.box(0.106, 0.036, 0.014, coatDk!));
    b.pop();
    // The sign of `side` lets both pieces fall outwards from the neck.
    b.push(M4.translate(side * 0.206, 0.447, -0.008), M4.rotZ(-side * 0.72));
    b.box(0.14, 0.012, 0.07, coatDk!);
    for (const x of [0.02, 0.04]) b.at(side * x, 0.008, 0, () => b.box(0.009, 0.004, 0.066, trim!));
    b.pop();
  }
  buildCollar(b, colours);
  // Both runs of the strap meet on the shoulder and under the belt.
  const [front, back] = [strapPath(false), strapPath(true)];
  const up = (path: typeof front): typeof front => {
    // The front run gets one more place, at −0.74 and 0.482, for drawing only. In `strapPath`
    // itself it would shift all the shares in `GRENADE_SLOTS`.
    const [a, y] = path[0]!;
    return [[a - 0.12, y + 0.012], ...path];
  };
  trunk.strap(b, up(front), 0.062, 0.014, strap!);
  trunk.strap(b, back, 0.062, 0.014, strap!);
  const [from, to] = [
    V3.add(trunk.point(...front[0]!), [0, 0.012, 0]),
    V3.add(trunk.point(...back[0]!), [0, 0.012, 0]),
  ];
  // The highest point of a bridge over the shoulder, 0.026 above the higher end, since the two
  // runs on the trunk do not touch.
  const top: V = [(from[0] + to[0]) / 2, Math.max(from[1], to[1]) + 0.026, (from[2] + to[2]) / 2];
  K.tube(
    b,
    [from, V3.lerp(from, top, 0.7), top, V3.lerp(to, top, 0.7), to],
    [0.016, 0.018, 0.018, 0.018, 0.016],
    6,
    strap!,
  );
  // Draws just the loops that hold the grenades; these are built apart by `buildGrenade`.
  for (let slot = 0; slot < GRENADE_SLOTS.length; slot++) {
    b.push(grenadeRest(slot));
    b.at(0, -0.012, -0.008, () => b.box(0.058, 0.02, 0.05, strap!));
    b.pop();
  }
  // Both runs end at −0.17, a little below the belt's upper edge at −0.165, so it covers their
  // ends.
  buildBelt(b, colours);
}
