// What is in somebody, and what can be put in: hearts, the device that drives them, and the rest.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { Trunk } from '../../kit/body.ts';
import { TORSO } from '../../kit/heroes/hulmar.ts';
import { COL } from './colours.ts';

/** An ellipsoid with seven bumps. */
export function lump(
  b: Builder,
  seed: number,
  [rx, ry, rz]: readonly [number, number, number],
  [nu, nv]: readonly [number, number],
  colour: number,
  amp: number,
): void {
  const g = rand(seed);
  const bumps = Array.from({ length: 7 }, () => {
    // Centres stay within 81° of the equator. A height lies between -0.4 and 0.6 of amp, so some
    // bumps may be dents.
    const [az, el] = [2 * Math.PI * g(), (g() - 0.5) * 0.9 * Math.PI];
    return { az, el, width: 0.3 + 0.5 * g(), height: (g() - 0.4) * amp };
  });
  const factor = (az: number, el: number) =>
    bumps.reduce((sum, bump) => {
      // The cosine of the angle between two directions on a sphere. Rounding can carry it just
      // past 1, where acos gives NaN, hence the clamp on the next line.
      const close = Math.cos(el) * Math.cos(bump.el) * Math.cos(az - bump.az) + Math.sin(el) * Math.sin(bump.el);
      const d = Math.acos(Math.max(-1, Math.min(1, close)));
      // Right on a bump its full height is added, one width away about 0.37 of it. The sum starts
      // from 1, the plain ellipsoid.
      return sum + bump.height * Math.exp(-((d / bump.width) ** 2));
    }, 1);
  const at = (u: number, v: number): V => {
    const [az, el] = [2 * Math.PI * u, Math.PI * (v - 0.5)];
    const k = factor(az, el);
    return [Math.sin(az) * Math.cos(el) * rx * k, Math.sin(el) * ry * k, Math.cos(az) * Math.cos(el) * rz * k];
  };
  const colours = [((colour >> 16) & 255) / 255, ((colour >> 8) & 255) / 255, (colour & 255) / 255, 0];
  b.grid(nu, nv, (u, v) => {
    // The normal comes from neighbours 0.01 away on either side. At a pole the neighbours in u
    // fall together and give no direction, so the slope is taken at least 0.015 from the ends; the
    // vertex itself keeps its true v. Past u = 0 or 1 nothing is needed, as the angles go round.
    const vv = Math.min(0.985, Math.max(0.015, v));
    const across = V3.sub(at(u + 0.01, vv), at(u - 0.01, vv));
    const n = V3.cross(across, V3.sub(at(u, vv + 0.01), at(u, vv - 0.01)));
    return b.vertex(at(u, v), V3.norm(n), colours, u, v);
  });
}

// ── The brute's chest ──

const trunk = new Trunk(TORSO);
/** The opening: z looks out of it. */
export const openingOf = (chest: ArrayLike<number>): Matrix => M4.mul(chest, trunk.frame(0.1, 0.3, -0.008));

/** A place over the opening, and where it looks; seen from the opening. */
function cavity(u: number, v: number): { at: V; n: V } {
  // A shallow dome, highest in the middle: z is 0.088 at u = v = 0 and -0.002 at u = v = 1. The
  // direction leans outward with u and v.
  return { at: [0.15 * u, 0.13 * v, 0.088 - 0.045 * (u * u + v * v)], n: V3.norm([0.5 * u, 0.4 * v, 1]) };
}
export const inCavity = (u: number, v: number, depth: number): V => {
  const { at, n } = cavity(u, v);
  // Depth goes inward, against the direction in which the place looks. In the middle, a depth of
  // 0.05 gives z = 0.038.
  return V3.sub(at, V3.mul(n, depth));
};

export function buildOrgans(b: Builder): void {
  const seat = (u: number, v: number, d: number, build: () => void) => {
    const { n } = cavity(u, v);
    // Turns the organ sideways to follow n, but doesn't tilt it up or down. The build passed in
    // must pop whatever it pushes, or the pop below takes the wrong matrix.
    b.push(M4.translate(...inCavity(u, v, d)), M4.rotY(Math.atan2(n[0], n[2])));
    build();
    b.pop();
  };
  const g = rand(301);
  for (let organ = 0; organ < 16; organ++) {
    // Six draws for each organ, in this order; another draw would move the organs after it. v runs
    // from -0.7 to 0, so these fill the lower half and leave the upper one to the three lumps
    // below.
    const [u, v, d] = [1.1 * (g() - 0.5), -0.7 + 0.7 * g(), 0.05 + 0.02 * g()];
    const size = [0.026 + 0.02 * g(), 0.018 + 0.012 * g(), 0.024] as const;
    const colour = g() < 0.5 ? 0x9a4a6a : 0x7a3050;
    seat(u, v, d, () => lump(b, 300 + organ, size, [10, 6], colour, 0.25));
  }
  for (const [side, seed] of [
    [-1, 319],
    [1, 321],
  ] as const)
    seat(0.55 * side, 0.25, 0.04, () => lump(b, seed, [0.05, 0.08, 0.04], [12, 8], 0xc06a78, 0.18));
  seat(-0.1, 0.45, 0.045, () => lump(b, 330, [0.06, 0.04, 0.04], [12, 7], 0x6a1a22, 0.15));
}

// ── Hearts ──

export function buildHeart(b: Builder, size: number): void {
  b.push(M4.scale(size));
  // The lean holds for the three lumps and is popped before the vessels, which have the size but
  // stand upright.
  b.push(M4.rotZ(-0.35));
  lump(b, 41, [0.062, 0.08, 0.055], [26, 18], 0xffffff, 0.16);
  b.at(-0.03, 0.042, 0.004, () => lump(b, 43, [0.034, 0.036, 0.034], [16, 10], 0xffffff, 0.2));
  b.at(0.034, 0.048, 0, () => lump(b, 44, [0.036, 0.034, 0.034], [16, 10], 0xffffff, 0.2));
  b.pop();
  const vessel = (points: V[], radius: number, colour: number) =>
    K.tube(
      b,
      points,
      points.map(() => radius),
      10,
      colour,
    );
  // Pipes of two colours, as on every plan of a bakery.
  vessel(
    [
      [0.012, 0.05, 0],
      [0.016, 0.094, -0.004],
      [0.04, 0.112, -0.012],
      [0.062, 0.096, -0.018],
    ],
    0.014,
    0xff9a8a,
  );
  vessel(
    [
      [-0.014, 0.05, 0.01],
      [-0.022, 0.086, 0.014],
      [-0.044, 0.1, 0.01],
    ],
    0.0115,
    0x9a8ad0,
  );
  vessel(
    [
      [-0.04, 0.03, -0.012],
      [-0.046, 0.09, -0.014],
    ],
    0.009,
    0x9a8ad0,
  );
  b.pop();
}
/** Two blows close together, then a rest. */
export function beating(M: ArrayLike<number>, beat: number): Matrix {
  // The fraction of the beat, also for negative ones: -0.25 gives 0.75.
  const k = beat - Math.floor(beat);
  // Blows peak at 0.1 and 0.32 of the beat, the second 0.6 as strong. At k = 0.1 blow is about 1,
  // so the heart is 1.07 wide, 0.96 high and 1.09 deep: it swells as it shortens.
  const blow = Math.exp(-(((k - 0.1) / 0.07) ** 2)) + 0.6 * Math.exp(-(((k - 0.32) / 0.08) ** 2));
  return M4.mul(M, M4.scale(1 + 0.07 * blow, 1 - 0.04 * blow, 1 + 0.09 * blow));
}

/** The timer of an oven, with claws. Its face looks along +z. */
export function buildSurge(b: Builder): void {
  // The turn brings the top of the prisms to +z. The rim ends at z = 0.034, and drawSurge lays the
  // dial at 0.0345, so the two numbers belong together.
  b.push(M4.rotX(Math.PI / 2));
  b.prism(24, 0.036, 0.036, -0.03, 0.039, 0.039, 0.026, COL.enamel);
  b.prism(24, 0.041, 0.041, 0.024, 0.041, 0.041, 0.034, COL.metalDk);
  b.pop();
  b.at(0, 0.047, 0, () => b.prism(10, 0.008, 0.008, -0.01, 0.006, 0.006, 0.01, COL.red));
  b.at(0, 0.06, 0, () => b.ellipsoid(0.011, 0.008, 0.011, 10, 6, COL.red));
  for (const side of [-1, 1])
    for (const z of [-0.018, 0.014])
      K.tube(
        b,
        [
          [side * 0.026, -0.022, z],
          [side * 0.05, -0.05, z * 1.5],
          [side * 0.044, -0.088, z * 1.8],
        ],
        [0.005, 0.0045, 0.002],
        6,
        COL.metalLt,
      );
}
/** Points up from its pivot. */
export function buildNeedle(b: Builder): void {
  // The pivot is the origin, with a short tail below it, so that a plain rotZ before the drawing
  // sets the needle.
  b.tri([-0.0026, -0.006, 0], [0.0026, -0.006, 0], [0, 0.0235, 0], 0xb01c16);
  b.at(0, 0, 0.0006, () => K.discXY(b, 0, 0, 0, 0.0042, 10, 0x201c1a));
}
