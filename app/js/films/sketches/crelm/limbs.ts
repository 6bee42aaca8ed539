// Arms, hands and legs; each hangs down from its joint.
import { buildHand } from '#kits/films/hands.ts';
import { K } from '#kits/films/kit.ts';
import { baseShape, type PortraitHead } from '#kits/films/portrait/shape.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import type { Body, Outfit } from './people.ts';
import { tone } from './props.ts';
import { white } from './torso.ts';

export type Side = 'L' | 'R';
export type Grip = 'open' | 'fist' | 'claw' | 'pinch' | 'flat' | 'relax' | 'point';

/**
 * The order matters: a vest is a jacket with a sleeve colour of its own, so the sleeve must be
 * asked first.
 */
const sleeveOf = ({ sleeve, jacket, shirt }: Outfit): Colour => sleeve ?? jacket ?? shirt;

/**
 * Starts at the shoulder and runs down to -D.upper. Only girth is scaled by k; lengths come from
 * D, so a stout arm is not a longer one.
 */
export function buildUpper(b: Builder, { k, D }: Body, outfit: Outfit): void {
  const cloth = sleeveOf(outfit);
  const ring = (y: number, rx: number, rz: number, col: Colour) => ({ y, rx: rx * k, rz: rz * k, col });
  b.at(0, -0.025, 0, () => b.ellipsoid(0.06 * k, 0.062 * k, 0.064 * k, 9, 6, cloth));
  // Its sleeve is closed above: one looks into it when the arm is up.
  b.at(0, 0.018, 0, () => b.ellipsoid(0.0625 * k, 0.03 * k, 0.0645 * k, 10, 6, cloth));
  if (outfit.short) {
    // The skin reaches up to -0.15 and the sleeve down to -0.16. This overlap of 0.01 leaves no
    // gap, and the sleeve is the wider of the two there.
    loft(b, [ring(-0.16, 0.062, 0.064, cloth), ring(-0.08, 0.07, 0.072, cloth), ring(0.03, 0.078, 0.08, cloth)], 10);
    loft(b, [ring(-D.upper - 0.01, 0.047, 0.05, outfit.skin), ring(-0.15, 0.054, 0.056, outfit.skin)], 10, {
      capBottom: true,
    });
    return;
  }
  const rings = [
    ring(-D.upper - 0.01, 0.05, 0.052, cloth),
    ring(-0.18, 0.058, 0.06, cloth),
    ring(-0.04, 0.066, 0.068, cloth),
    ring(0.02, 0.062, 0.064, cloth),
  ];
  loft(b, rings, 10, { capBottom: true });
}

/**
 * Starts at the elbow, where the ellipsoid fills the bend between this mesh and the upper arm.
 */
export function buildFore(b: Builder, { k, D }: Body, outfit: Outfit): void {
  const { short, jacket, noCuff, shirt, watch, skin } = outfit;
  const colour = short ? skin : sleeveOf(outfit);
  const ring = (y: number, rx: number, rz: number, col: Colour) => ({ y, rx: rx * k, rz: rz * k, col });
  b.ellipsoid(0.056 * k, 0.056 * k, 0.056 * k, 8, 5, colour);
  loft(
    b,
    [ring(-D.fore + 0.005, 0.038, 0.042, colour), ring(-0.16, 0.05, 0.053, colour), ring(0, 0.055, 0.057, colour)],
    10,
    { capBottom: true },
  );
  // A band around the arm at height y; low and high count from there. It has 10 sides, like the
  // loft under it.
  const hoop = (y: number, low: number, high: number, rx: number, rz: number, col: Colour) =>
    b.at(0, y, 0, () => b.prism(10, rx * k, rz * k, low, rx * k, rz * k, high, col, { flat: false }));
  // The shirt looks out only from under a jacket without noCuff. Otherwise the band is the
  // sleeve's own colour put through tone, and bare arms get none.
  if (!short)
    hoop(-D.fore + 0.022, -0.02, 0.016, 0.042, 0.045, jacket !== undefined && !noCuff ? shirt : tone(colour, 0.85));
  if (watch !== undefined) hoop(-D.fore + 0.03, -0.01, 0.01, 0.04, 0.043, watch);
}

/** Lies around the lower half of a sleeve, on the side that touches boards. */
export function buildChalk(b: Builder, { k, D }: Body): void {
  // Goes from 0.35π to 2.1π, so an eighth of the way round stays free. Girth grows with v as the
  // sleeve does, and the extra 0.002 is not scaled by k: it keeps the chalk just off the cloth.
  b.grid(12, 6, (u, v) => {
    const [angle, y] = [Math.PI * (0.35 + 1.75 * u), -D.fore + 0.03 + 0.19 * v];
    const girth = 0.0465 + 0.0125 * v;
    const [rx, rz] = [girth * k + 0.002, (girth + 0.003) * k + 0.002];
    return b.vertex(
      [rx * Math.sin(angle), y, rz * Math.cos(angle)],
      [Math.sin(angle), 0, Math.cos(angle)],
      white,
      u,
      v,
    );
  });
}

/** One finger; a positive curl takes it towards +x. */
export function finger(b: Builder, base: V, curl: number, len: number, rad: number, sk: Colour, spread: number): V[] {
  // Points straight down, tipped along z by the spread; the joints below bend it further.
  let d = V3.norm([0, -1, spread]);
  const points = [base];
  // The shares add up to 1, so the three bones together are len long. The first joint takes 0.6 of
  // the curl, the others 0.8 each: a curl of 0.5 bends by 0.3, 0.4 and 0.4.
  [0.46, 0.31, 0.23].forEach((share, joint) => {
    const a = curl * (joint === 0 ? 0.6 : 0.8);
    const [s, c] = [Math.sin(a), Math.cos(a)];
    // Not a pure rotation: the y part gets no lift from x, so with the curls used below a finger
    // bends over but still points somewhat down. The norm restores the unit length that the bones
    // rely on.
    d = V3.norm([d[0] * c + s * Math.abs(d[1]), d[1] * c - s * Math.max(0, d[0]) * 0.3, d[2]]);
    points.push(V3.add(points.at(-1)!, V3.mul(d, len * share)));
  });
  K.tube(b, points, [rad, 0.95 * rad, 0.88 * rad, 0.78 * rad], 6, sk);
  // Balls hide the kinks of the tube. At the two joints they are a little thicker than it, at the
  // tip exactly as thick, which rounds off the end.
  points.slice(1).forEach((point, at) => {
    const radius = rad * (at === 2 ? 0.78 : 1.02);
    b.at(...point, () => b.ellipsoid(radius, radius, radius, 6, 4, sk));
  });
  return points;
}

/** Curls of the fingers and the thumb, and how far they are apart. */
const grips: Partial<Record<Grip, readonly [curls: readonly number[], thumb: number, apart: number]>> = {
  relax: [[0.5, 0.55, 0.6, 0.65], 0.4, 0.05],
  open: [[0.1, 0.06, 0.08, 0.14], -0.1, 0.2],
  claw: [[0.95, 0.95, 1, 1], 0.6, 0.14],
  pinch: [[1.1, 1.2, 1.25, 1.3], 0.9, 0.03],
  flat: [[0.02, 0, 0, 0.03], 0.1, 0.02],
};

/** A hand hangs from its wrist, thumb to the front; the palm looks to the body. */
export function buildGrip(b: Builder, side: Side, grip: Grip, skin: Colour, hasRing: boolean): void {
  // Fist and point have no row and go to buildHand. The cast hides this from the compiler, so a
  // new grip needs either a row or support there.
  const table = grips[grip];
  const s = side === 'R' ? 1 : -1;
  if (!table) buildHand(b, s, grip as 'fist' | 'point', skin, 1.12);
  else {
    const [curls, thumb, apart] = table;
    // Built as a right hand; a left one is its mirror image.
    b.push(M4.scale(s * 1.12, 1.12, 1.12));
    b.at(0, -0.045, 0, () => b.ellipsoid(0.0165, 0.052, 0.041, 10, 7, skin));
    // From the front finger to the back one. The second starts lowest, at -0.084, and its
    // neighbours 0.004 higher. The factor (1.3 - at) fans them out: with an apart of 0.2 the
    // spreads are 0.26, 0.06, -0.14 and -0.34.
    [0.029, 0.01, -0.01, -0.028].forEach((z, at) => {
      const len = [0.076, 0.084, 0.078, 0.062][at]!;
      finger(b, [0, -0.084 + Math.abs(at - 1) * 0.004, z], curls[at]!, len, 0.0098, skin, (1.3 - at) * apart);
    });
    b.push(M4.translate(0.006, -0.022, 0.028), M4.rotX(-0.78));
    // The open grip has a thumb of -0.1, which counts as 0 here: a thumb does not bend backwards.
    finger(b, [0, 0, 0], Math.max(0, thumb), 0.076, 0.0115, skin, 0.1);
    // One pop for the thumb's frame and one for the mirrored hand; the ring below is placed in the
    // plain frame of the wrist.
    b.pop().pop();
  }
  // Its z of -0.011 is that of the third finger after scaling, -0.01 * 1.12.
  if (hasRing)
    b.at(0, -0.105, -0.011, () =>
      b.prism(8, 0.0135, 0.0135, -0.004, 0.0135, 0.0135, 0.004, [0.98, 0.78, 0.25, -0.8], { flat: false }),
    );
}

/**
 * Three meshes, each with its own joint at the origin. Trousers widen with k, while shoes have one
 * size for everybody.
 */
export function buildLegs(r: Renderer, { k, D }: Body, { pants }: Outfit): Record<'thigh' | 'shin' | 'foot', Mesh> {
  const ring = (y: number, rx: number, rz: number, col: Colour = pants) => ({ y, rx: rx * k, rz: rz * k, col });
  return {
    thigh: r.build((b) => {
      b.ellipsoid(0.09 * k, 0.09 * k, 0.09 * k, 10, 6, pants);
      loft(b, [ring(-D.thigh - 0.01, 0.064, 0.066), ring(-0.2, 0.082, 0.085), ring(0.02, 0.092, 0.096)], 12, {
        capBottom: true,
      });
    }),
    shin: r.build((b) => {
      b.ellipsoid(0.066 * k, 0.066 * k, 0.066 * k, 9, 6, pants);
      // Goes 0.05 past the end of the shin, so that the trouser leg falls over the top of the
      // shoe.
      loft(b, [ring(-D.shin - 0.05, 0.068, 0.074), ring(-0.2, 0.064, 0.07), ring(0, 0.066, 0.068)], 12, {
        capBottom: true,
      });
    }),
    foot: r.build((b) => {
      b.at(0, -0.085, 0.05, () => b.ellipsoid(0.048, 0.04, 0.125, 12, 7, 0x241c18));
      b.at(0, -0.115, 0.05, () => b.box(0.088, 0.02, 0.23, 0x14100e));
    }),
  };
}

/** Around the forehead, over the hair, and a little askew. */
export function buildBandage(b: Builder, head: PortraitHead): void {
  // Two strips; the second lies 0.002 further out, and its wave is shifted by 2.4, so they cross
  // each other instead of coinciding.
  for (const turn of [0, 1]) {
    b.grid(40, 2, (u, v) => {
      const yaw = (u * 2 - 1) * Math.PI;
      // The wave has the same value at both ends of the yaw, -π and π, so the strip closes behind
      // the head.
      const pitch = 0.36 + 0.3 * v + 0.07 * Math.sin(yaw + turn * 2.4);
      const point = baseShape(head, yaw, pitch);
      const out = V3.norm(point);
      return b.vertex(
        V3.add(point, V3.mul(out, 0.024 + 0.002 * turn)),
        out,
        turn ? [0.93, 0.92, 0.88, 0] : [0.84, 0.83, 0.8, 0],
      );
    });
  }
}
