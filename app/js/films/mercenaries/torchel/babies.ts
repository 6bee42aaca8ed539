// The others, as he sees them: round, winged and delighted.
import { ease } from '#kits/films/frame.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { castFaceOf } from '../kit/guests.ts';
import type { Drawer, HeroFace, Point } from '../kit/types.ts';
import { type HeadShelf, TorchelHeads } from './heads.ts';
import type { Baby, BabyKind } from './shot.ts';

interface Look {
  /**
   * Widens and deepens the body but leaves its height alone. Hips, shoulders and wing roots use
   * the same factor, so the limbs keep their place on a fatter or thinner body.
   */
  belly: number;
  shirt: number;
  trim: number;
  skin: number;
  diaper?: 'stripes';
}
/**
 * Drives the mesh building: buildBabies walks these entries, so a kind gets its body and arms by
 * being listed here. drawBaby reads belly again, to place arms and wings.
 */
export const LOOKS: Readonly<Record<BabyKind, Look>> = {
  hulmar: { belly: 1.16, shirt: 0x6aa8dc, trim: 0x4a80b8, skin: 0xe8ac84 },
  zippet: { belly: 0.92, shirt: 0x8cc8f0, trim: 0xfff4d0, skin: 0xf0bc98, diaper: 'stripes' },
  salvik: { belly: 0.96, shirt: 0xf4f8ff, trim: 0x6ab0e4, skin: 0xf0c4a4 },
  korvash: { belly: 1.06, shirt: 0x5a8ac0, trim: 0xe8c860, skin: 0xd8a078, diaper: 'stripes' },
  tinkrel: { belly: 1.1, shirt: 0x78b8d8, trim: 0xf0a850, skin: 0xe8b48c },
  slinque: { belly: 0.94, shirt: 0x5070a4, trim: 0x9ab4e0, skin: 0x4a6894, diaper: 'stripes' },
  grennik: { belly: 1.04, shirt: 0x4a9ac8, trim: 0xf0d0e0, skin: 0x7a4e36 },
};

export function buildBody(b: Builder, { belly: k, shirt, trim, diaper }: Look): void {
  const part = (at: V, size: V, around: number, up: number, colour: number, colorAt?: (at: Point) => number) =>
    b.at(...at, () => b.ellipsoid(...size, around, up, colour, colorAt && { colorAt }));
  part([0, 0.17, 0.012], [0.2 * k, 0.215, 0.185 * k], 22, 14, shirt, ([, y]) => (y! < -0.12 ? trim : shirt));
  part([0, 0.335, -0.004], [0.165 * k, 0.1, 0.13 * k], 18, 10, shirt);
  part([0, 0.405, -0.006], [0.095, 0.04, 0.085], 14, 6, trim);
  // Stripes are 1/18 wide, about 0.056: x = 0 gives floor(5.4) = 5, odd and so blue, while x =
  // 0.05 gives floor(6.3) = 6, white. Without stripes, only the upper edge gets a slightly darker
  // band.
  part([0, 0.02, 0], [0.205 * k, 0.125, 0.172 * k], 20, 12, 0xfbfbff, ([x, y]) =>
    diaper ? (Math.floor((x! + 0.3) * 18) % 2 ? 0x9cc4ee : 0xfbfbff) : y! > 0.09 ? 0xe8eef8 : 0xfcfcff,
  );
  // Keeps the belt just proud of the belly for every girth. With k = 1 it lies at 0.172, where the
  // shirt's surface at that height reaches about 0.171.
  const z = 0.168 * k + 0.004;
  b.at(0, 0.06, z, () => b.box(0.07, 0.012, 0.01, 0xe8c050));
  part([0.036, 0.06, z], [0.012, 0.012, 0.008], 8, 5, 0xe8c050);
}
/** Legs that have not walked yet. */
function buildLegs(b: Builder, { skin, belly: k }: Look): void {
  for (const s of [-1, 1]) {
    // The thigh swings forward by 0.75 and the knee below turns back by 0.9, which leaves the shin
    // 0.15 from upright: a sitting pose. The sign s mirrors hip and splay.
    b.push(M4.translate(0.1 * s * k, -0.05, 0.05), M4.rotX(-0.75), M4.rotZ(0.22 * s));
    b.at(0, -0.07, 0, () => b.ellipsoid(0.068, 0.1, 0.068, 12, 8, skin));
    b.push(M4.translate(0, -0.15, 0), M4.rotX(0.9));
    b.at(0, -0.05, 0, () => b.ellipsoid(0.052, 0.08, 0.052, 12, 8, skin));
    b.at(0, -0.12, 0.03, () => b.ellipsoid(0.044, 0.034, 0.07, 12, 7, skin));
    // One pop for the knee and one for the hip, so that the second leg starts from the body's
    // frame again.
    b.pop().pop();
  }
}
/**
 * The shoulder is the origin and the arm hangs down −y, which is what aim expects. One mesh serves
 * both sides.
 */
export function buildArm(b: Builder, { shirt, skin }: Look): void {
  b.prism(14, 0.052, 0.052, -0.13, 0.058, 0.058, 0, shirt, { flat: false });
  b.ellipsoid(0.058, 0.05, 0.058, 12, 7, shirt);
  b.prism(12, 0.046, 0.046, -0.25, 0.05, 0.05, -0.13, skin, { flat: false });
  b.at(0, -0.28, 0, () => {
    b.ellipsoid(0.045, 0.05, 0.035, 10, 6, skin);
    b.at(0.03, 0.01, 0.018, () => b.ellipsoid(0.016, 0.026, 0.016, 8, 5, skin));
  });
}
export function buildWing(b: Builder): void {
  for (let row = 0; row < 4; row++) {
    // Feathers shorten from 0.24 to 0.135 while each turns 0.32 further than the one before, which
    // makes the fan. The pieces along a feather are placed in shares of its length, so short ones
    // keep the same proportions.
    const length = 0.24 - 0.035 * row;
    const colour = row % 2 ? 0xf4f6fc : 0xffffff;
    b.push(M4.rotZ(-(0.35 + 0.32 * row)));
    for (let at = 0; at < 4; at++)
      b.at(0, -0.03 - 0.24 * length * at, 0, () => b.ellipsoid(0.03 + 0.004 * at, 0.22 * length, 0.012, 8, 5, colour));
    b.at(0, -0.9 * length, 0, () => b.ellipsoid(0.04, 0.06, 0.012, 8, 5, 0xffffff));
    b.pop();
  }
  b.ellipsoid(0.06, 0.05, 0.02, 10, 6, 0xffffff);
}
/** Points what hangs down −y from `from` in a direction. */
export function aim(from: Point, dir: Point, hint: Point = [0, 0, 1]): Matrix {
  const y = V3.mul(V3.norm(dir), -1);
  const across = V3.cross(y, hint);
  // A direction along the hint leaves no cross product to normalise. With the default hint y then
  // lies along z, so the x axis is still perpendicular to it.
  const x: V = V3.len(across) < 1e-4 ? [1, 0, 0] : V3.norm(across);
  // Column by column: x, y, z, then the position. The direction [0, -1, 0] gives unturned axes, so
  // the part simply hangs from its point; the length of the direction drops out.
  return new Float32Array([...x, 0, ...y, 0, ...V3.cross(x, y), 0, ...from, 1]);
}

export function headFace(_kind: BabyKind, f: HeroFace = {}): HeroFace {
  const { smile = 0.9 } = f;
  const rest = {
    jaw: 0.35,
    wide: 0.45,
    browUp: 0.35,
    browInUp: 0.1,
    browDown: 0,
    round: 0,
    lidU: 0.4,
    lidL: 0.55,
    blink: 0,
  };
  // Only missing values fall back to the resting face; a given 0 stays 0. Keys outside this list
  // are not copied, which is why smile and look are handled apart.
  const own = Object.fromEntries(
    Object.entries(rest).map(([key, value]) => [key, f[key as keyof typeof rest] ?? value]),
  );
  return {
    ...own,
    smile,
    smileL: smile,
    smileR: smile,
    look: f.look ?? [0, 0],
    frown: 0,
    sneer: 0,
    press: 0,
    lower: 0,
  };
}

/** Each giggles in his own way: how fast, how long between two fits. */
export function giggle(t: number, seed: number): HeroFace {
  const rate = 9 + 5 * hash(seed, 1);
  // The sine is stretched and raised before clamping, so fits have plateaus: full once the sine
  // passes about 0.19, none below about -0.44. In between it eases over.
  const fit = ease(clamp(1.6 * Math.sin(t * (1.1 + 0.7 * hash(seed, 2)) + 6 * hash(seed, 3)) + 0.7));
  // The absolute value opens the mouth twice per sine period, and the factor fit closes it to the
  // resting 0.3 between fits.
  const laugh = Math.abs(Math.sin(rate * t)) * fit;
  return { jaw: 0.3 + 0.5 * laugh, browUp: 0.35 + 0.3 * fit, lidU: 0.45 - 0.25 * fit, smile: 0.8 + 0.2 * fit };
}

export interface BabyOptions {
  at: Point;
  yaw?: number;
  pitch?: number;
  roll?: number;
  arms?: Partial<Readonly<Record<'L' | 'R', Point>>>;
  seed?: number;
  /**
   * Replaces the giggle key by key; keys left out go on giggling.
   */
  face?: HeroFace;
  scale?: number;
  /** How far it bobs up and down. */
  bob?: number;
  tint?: Point;
  /** Turns around its middle instead of where it sits. */
  tumbles?: boolean;
  /** One of many, and far away. */
  plain?: boolean;
}
/**
 * Works out the whole pose from t, the seed and the options, and keeps nothing between calls, so
 * frames can be asked for in any order. Babies with the same seed move in step.
 */
export function babyAt(kind: BabyKind, t: number, o: BabyOptions): Baby {
  const { at, yaw = 0, pitch = 0, roll = 0, seed = 1, scale = 1, bob = 0.05 } = o;
  const own = hash(seed, 4);
  // Bob, sway, nod and arms run on different multiples of this one beat, so they don't all turn
  // back at the same moment.
  const beat = t * (2.1 + 0.6 * own) + 6 * own;
  const wave = 0.18 * Math.sin(2.3 * beat);
  // In the matrix the rightmost step acts first: a tumbling baby is lowered by 0.35 so that its
  // middle is the pivot, then scaled, turned and moved. The bob comes after scaling, so small
  // babies bob as far as big ones.
  return {
    kind,
    M: M4.chain(
      M4.translate(at[0]!, at[1]! + bob * Math.sin(beat), at[2]!),
      M4.rotY(yaw + 0.06 * Math.sin(0.7 * beat)),
      M4.rotX(pitch),
      M4.rotZ(roll + 0.05 * Math.sin(0.9 * beat)),
      M4.scale(scale),
      M4.translate(0, o.tumbles ? -0.35 : 0, 0),
    ),
    ...(o.plain && { plain: true }),
    arms: {
      L: V3.add(o.arms?.L ?? [0.9, -0.1, 0.4], [0, wave, 0]),
      R: V3.add(o.arms?.R ?? [-0.9, -0.1, 0.4], [0, -wave, 0]),
    },
    flap: 0.5 + 0.5 * Math.sin(t * 17 + 9 * own),
    face: headFace(kind, { ...giggle(t, seed), ...o.face }),
    nod: [0.06 * Math.sin(1.3 * beat), 0.12 * Math.sin(0.6 * beat), 0.1 * Math.sin(0.8 * beat)],
    ...(o.tint && { tint: o.tint }),
  };
}

// ── Drawing ──

export interface BabyParts {
  bodies: Readonly<Record<BabyKind, Mesh>>;
  arms: Readonly<Record<BabyKind, Mesh>>;
  wing: Mesh;
}
export function buildBabies(r: Renderer): BabyParts {
  // Builds one mesh per entry of LOOKS. The cast restores the key type that Object.fromEntries
  // loses.
  const each = (build: (b: Builder, look: Look) => void) =>
    Object.fromEntries(Object.entries(LOOKS).map(([kind, look]) => [kind, r.build((b) => build(b, look))])) as Record<
      BabyKind,
      Mesh
    >;
  return {
    bodies: each((b, look) => {
      buildBody(b, look);
      buildLegs(b, look);
    }),
    arms: each(buildArm),
    wing: r.build(buildWing),
  };
}
/**
 * Body, arms, wings and head all hang from the baby's matrix M, so moving or scaling M carries
 * everything along. The arm directions are in the body's own frame too.
 */
export function drawBaby(fx: Drawer, parts: BabyParts, heads: HeadShelf, baby: Baby): void {
  const { kind, M, arms, flap, face, nod, tint, plain } = baby;
  const look = { rim: 0.35, ...(tint && { tint }) };
  fx.draw(parts.bodies[kind], M, look);
  const k = LOOKS[kind].belly;
  for (const [side, s] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    fx.draw(parts.arms[kind], M4.mul(M, aim([0.15 * s * k, 0.33, 0.01], arms[side])), look);
    // The single wing mesh is tilted first, then mirrored for the right side by the negative x
    // scale, then swung out by 0.25 to 1.05 as flap runs from 0 to 1, and last moved to the back.
    const spread = M4.chain(
      M4.translate(0.05 * s, 0.32, -0.13 * k),
      M4.rotY(s * (0.25 + 0.8 * flap)),
      M4.scale(1.5 * s, 1.5, 1.5),
      M4.rotZ(2.5),
    );
    fx.draw(parts.wing, M4.mul(M, spread), { rim: 0.5 });
  }
  const [nx, ny, nz] = nod as V;
  // The nod holds turns about x, y and z, made around the neck at 0.53. Belly plays no part here,
  // so heads are equally large for all kinds.
  const H = M4.chain(M, M4.translate(0, 0.53, 0.01), M4.rotY(ny), M4.rotX(nx), M4.rotZ(nz), M4.scale(1.06));
  if (plain) {
    const { cast } = heads.guests;
    GlimmetCast.draw(fx, cast, { cls: kind, team: 'tarq', face: castFaceOf(face) }, { head: H });
  } else TorchelHeads.draw(fx, heads, kind, H, face, { team: 'tarq', ...(tint && { tint }) });
}
