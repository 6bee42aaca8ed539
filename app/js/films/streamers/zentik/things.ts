// What is held, worn out, thrown or flown through the picture.

import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import { minimal31 } from '#lib/random.ts';

/**
 * Built from overlapping ellipsoids with the toe towards +z: a darker sole, the upper sunk into
 * it, dark beads for holes, and a strap round the heel at negative z.
 */
export function clogMesh(b: Builder): void {
  const colour = 0x1e2638;
  const hole = 0x06070a;
  b.ellipsoid(0.06, 0.028, 0.15, 12, 6, shade(colour, 0.75));
  b.at(0, 0.035, 0.03, () => b.ellipsoid(0.058, 0.052, 0.11, 12, 7, colour));
  // Odd and even i give the two sides, and each pair moves one row towards the toe, with every
  // second row 0.018 higher. For i = 7 the row is 3, so the hole sits at x 0.05, y 0.053, z 0.07.
  for (let i = 0; i < 10; i++)
    b.at(i % 2 ? 0.05 : -0.05, 0.035 + (Math.floor(i / 2) % 2) * 0.018, -0.02 + 0.03 * Math.floor(i / 2), () =>
      b.ellipsoid(0.01, 0.012, 0.012, 7, 5, hole),
    );
  b.at(0, 0.08, 0.06, () => b.ellipsoid(0.01, 0.012, 0.012, 7, 5, hole));
  // Half a turn in nine points; dividing by 8 puts the last one exactly at the other side. The
  // middle point, at a quarter turn, lies furthest back, at z -0.125.
  const strap = Array.from({ length: 9 }, (_, i) => {
    const a = (i / 8) * Math.PI;
    return [0.058 * Math.cos(a), 0.04 + 0.012 * Math.sin(a), -0.06 - 0.065 * Math.sin(a)];
  });
  // The tube takes a radius for each point, so the list of radii is made from the strap itself and
  // stays as long as it.
  K.tube(
    b,
    strap,
    strap.map(() => 0.01),
    5,
    shade(colour, 1.1),
  );
}

// ── The mark of the channel ──

type Line = readonly (readonly [x: number, y: number])[];
/** Two lines become a solid strip; nobody sees its back. */
export function extrudeStrip(b: Builder, outer: Line, inner: Line, depth: number, front: Colour, side: Colour): void {
  // Runs from z = 0 to the full depth. The order of p and q sets the winding, which is why the
  // callers below pass the outer edge backwards and the inner one forwards.
  const wall = (p: readonly [number, number], q: readonly [number, number], colour: Colour) =>
    b.quad([p[0], p[1], 0], [q[0], q[1], 0], [q[0], q[1], depth], [p[0], p[1], depth], colour);
  // Points are paired by index, so inner needs as many points as outer. Each pair of neighbours
  // gives one front face and two walls; nothing is drawn at z = 0.
  for (let at = 0; at + 1 < outer.length; at++) {
    const [o0, o1, i0, i1] = [outer[at]!, outer[at + 1]!, inner[at]!, inner[at + 1]!];
    b.quad([i0[0], i0[1], depth], [i1[0], i1[1], depth], [o1[0], o1[1], depth], [o0[0], o0[1], depth], front);
    wall(o1, o0, side);
    wall(i0, i1, shade(side, 0.8));
  }
  // The loop leaves both ends of the strip open, and these two walls close them.
  wall(outer[0]!, inner[0]!, shade(side, 0.9));
  wall(inner.at(-1)!, outer.at(-1)!, shade(side, 0.9));
}
/**
 * The two glyph functions read only front and side; top is there for buildLogo, which hands it to
 * the middle letter as its front.
 */
interface LogoColours {
  front: Colour;
  side: Colour;
  top: Colour;
}
/**
 * Two straight strips around the centre x, y. All measures, the depth included, are multiples of
 * s, so the letter keeps its proportions at any size.
 */
export function letterT(b: Builder, x: number, y: number, s: number, { front, side }: LogoColours): void {
  const strip = (x0: number, x1: number, y0: number, y1: number) =>
    extrudeStrip(
      b,
      [
        [x0, y1],
        [x1, y1],
      ],
      [
        [x0, y0],
        [x1, y0],
      ],
      0.7 * s,
      front,
      side,
    );
  strip(x - 0.8 * s, x + 0.8 * s, y + 0.4 * s, y + 0.86 * s);
  // The stem ends at 0.42 s while the bar begins at 0.4 s; this small overlap keeps a gap from
  // showing between them.
  strip(x - 0.26 * s, x + 0.26 * s, y - 0.86 * s, y + 0.42 * s);
}
/** Half a Ж, leaning on its neighbour. */
function outerGlyph(b: Builder, x: number, y: number, s: number, way: 1 | -1, { front, side }: LogoColours): void {
  // Eleven points from -75.6 to 75.6 degrees. Taking 0.5 from the cosine pulls the arc back over
  // x: its middle lies half a radius to the side given by way, its tips a quarter of a radius to
  // the other side.
  const bow = (radius: number): Line =>
    Array.from({ length: 11 }, (_, at) => {
      const a = -0.42 * Math.PI + (0.84 * Math.PI * at) / 10;
      return [x + way * (Math.cos(a) - 0.5) * radius, y + Math.sin(a) * radius * 1.05];
    });
  // Both bows share their angles, so their points pair up as extrudeStrip needs.
  extrudeStrip(b, bow(0.9 * s), bow(0.45 * s), 0.7 * s, front, side);
}
export function buildLogo(b: Builder): void {
  const colours: LogoColours = { front: [1, 0.94, 0.7, 0], side: [0.88, 0.58, 0.18, 0], top: [1, 0.97, 0.84, 0] };
  // Turns and enlarges all three glyphs together; the pop at the end must stay paired with it, or
  // whatever is built next would be turned as well.
  b.push(M4.rotY(-0.78), M4.rotX(0.42), M4.scale(1.25));
  outerGlyph(b, -1.12, -0.42, 0.8, -1, colours);
  // Set back by 0.35, so its front lies at 0.7 * 0.78 - 0.35 = 0.196, behind the fronts of the
  // bows at 0.56.
  b.at(0, 0, -0.35, () => letterT(b, -0.05, 0.42, 0.78, { ...colours, front: colours.top }));
  outerGlyph(b, 1.02, -0.2, 0.8, 1, colours);
  b.pop();
}

// ── Everything else ──

const tubeOf = (b: Builder, points: readonly (readonly number[])[], radius: number, colour: Colour, sides = 8) =>
  K.tube(
    b,
    points,
    points.map(() => radius),
    sides,
    colour,
  );

/**
 * Each entry builds one mesh around its own origin and leaves placing it to the caller. The
 * satisfies clause checks the signatures but keeps the exact keys, from which ThingName is made.
 */
export const things = {
  clog: clogMesh,
  bun(b: Builder) {
    // The long half-axis is given along y; a quarter turn about z lays it along x, where the three
    // stripes are spread.
    b.push(M4.rotZ(Math.PI / 2));
    b.ellipsoid(0.045, 0.11, 0.042, 14, 10, 0xd8964a);
    b.pop();
    for (const x of [-0.05, 0, 0.05]) b.at(x, 0.038, 0, () => b.ellipsoid(0.01, 0.008, 0.03, 7, 5, 0xf0c888));
  },
  /** As large as those who are fed by a starving city. */
  pigeon(b: Builder) {
    b.at(0, 0.12, 0, () => b.ellipsoid(0.125, 0.12, 0.165, 18, 12, 0x8a93a2));
    b.at(0, 0.1, -0.17, () => b.box(0.09, 0.02, 0.14, 0x5a6270));
    b.at(0, 0.22, 0.1, () => b.ellipsoid(0.06, 0.075, 0.06, 14, 9, 0x4a8a7a));
    // Beak and eyes are nested here, so their offsets count from the middle of the head and they
    // move along with it.
    b.at(0, 0.295, 0.125, () => {
      b.ellipsoid(0.043, 0.042, 0.046, 14, 10, 0x707a8a);
      b.at(0, -0.006, 0.05, () => b.ellipsoid(0.012, 0.01, 0.024, 8, 6, 0x2c2a2c));
      for (const side of [-1, 1])
        b.at(side * 0.036, 0.008, 0.02, () => {
          b.ellipsoid(0.011, 0.012, 0.011, 9, 7, 0xf08a2a);
          b.at(side * 0.007, 0, 0.003, () => b.ellipsoid(0.005, 0.006, 0.006, 7, 5, 0x100c0c));
        });
    });
    for (const side of [-1, 1]) {
      b.at(side * 0.11, 0.13, -0.02, () => b.ellipsoid(0.026, 0.075, 0.13, 12, 8, 0x6c7584));
      b.at(side * 0.05, 0.006, 0.03, () => b.box(0.04, 0.012, 0.07, 0xd86a5a));
    }
  },
  pie(b: Builder) {
    b.push(M4.rotZ(Math.PI / 2));
    b.ellipsoid(0.042, 0.085, 0.036, 14, 10, 0xd89a50);
    b.pop();
    b.at(0.07, 0, 0, () => b.ellipsoid(0.024, 0.028, 0.024, 10, 7, 0x8a4a6a));
  },
  /** Somebody's night shirt. */
  shirt(b: Builder) {
    // v = 1 is the shoulder line at y = 0 and v = 0 the hem at -0.62. Towards the hem the half
    // width grows from 0.2 to 0.34 and the folds deepen from 0.012 to 0.03.
    b.grid(12, 10, (u, v) => {
      const wide = 0.2 + 0.14 * (1 - v);
      const wave = 0.03 * Math.sin(u * 17 + v * 5) * (1 - v * 0.6);
      return b.vertex([(u - 0.5) * 2 * wide, (v - 1) * 0.62, wave], [0.3 * Math.cos(u * 17), 0, 1], [1, 1, 1, 0], u, v);
    });
    for (const side of [-1, 1])
      tubeOf(
        b,
        [
          [side * 0.17, -0.04, 0],
          [side * 0.3, -0.16, 0.02],
          [side * 0.33, -0.3, 0.01],
        ],
        0.05,
        0xd8c8b4,
      );
  },
  juice(b: Builder) {
    b.box(0.075, 0.15, 0.05, [1, 1, 1, 0]);
    tubeOf(
      b,
      [
        [0.02, 0.07, 0],
        [0.02, 0.13, 0],
        [0.04, 0.155, 0],
      ],
      0.004,
      0xf4f4f4,
      6,
    );
  },
  carton(b: Builder) {
    b.at(0, 0, 0, () => b.box(0.42, 0.3, 0.3, [1, 1, 1, 0], { base: true }));
    for (const x of [-0.1, 0.02, 0.13])
      b.at(x, 0.32, 0, () => b.prism(14, 0.04, 0.04, -0.04, 0.04, 0.04, 0.04, 0xb8c0c8));
  },
  /** Washing that was meant for somebody else. */
  bag(b: Builder) {
    b.at(0, 0.17, 0, () => b.ellipsoid(0.2, 0.2, 0.15, 16, 10, 0xd8b888));
    b.at(0, 0.37, 0, () => b.ellipsoid(0.13, 0.05, 0.1, 12, 7, 0x5a8ac0));
    b.at(0.05, 0.4, 0.02, () => b.ellipsoid(0.08, 0.05, 0.07, 10, 6, 0xd86a8a));
    b.at(-0.07, 0.39, 0.03, () => b.ellipsoid(0.07, 0.04, 0.06, 10, 6, 0xf0e4c8));
  },
  bagLabel(b: Builder) {
    // A mesh apart from the bag. At z = 0.155 it just clears the belly of the bag, which reaches
    // 0.15; any closer and the cloth would poke through.
    b.quad([-0.15, 0.09, 0.155], [0.15, 0.09, 0.155], [0.15, 0.24, 0.155], [-0.15, 0.24, 0.155], [1, 1, 1, 0.2]);
  },
  phone(b: Builder) {
    b.box(0.05, 0.13, 0.025, 0x2c3448);
  },
  ring(b: Builder) {
    // Twenty-five points for 24 steps: the last repeats the first, which closes the circle.
    const ring = Array.from({ length: 25 }, (_, at) => {
      const a = (at / 24) * 2 * Math.PI;
      return [Math.cos(a) * 0.3, 0.05, Math.sin(a) * 0.3];
    });
    tubeOf(b, ring, 0.09, 0xf4d03a, 12);
    // The neck starts inside the ring and ends inside the head, so neither open joint shows.
    tubeOf(
      b,
      [
        [0, 0.08, 0.3],
        [0, 0.26, 0.36],
        [0, 0.36, 0.34],
      ],
      0.055,
      0xf4d03a,
      10,
    );
    b.at(0, 0.4, 0.36, () => {
      b.ellipsoid(0.075, 0.07, 0.08, 14, 9, 0xf4d03a);
      b.at(0, -0.01, 0.085, () => b.ellipsoid(0.035, 0.014, 0.04, 10, 6, 0xe8642a));
      for (const side of [-1, 1]) b.at(side * 0.05, 0.02, 0.05, () => b.ellipsoid(0.012, 0.014, 0.01, 8, 6, 0x14141a));
    });
  },
  /** Nose to +z; the tail is a mesh of its own and beats. */
  fish(b: Builder) {
    b.ellipsoid(0.045, 0.07, 0.13, 14, 10, 0xf08a3a);
    // The bands are a little thicker than the body at its widest, 0.047 against 0.045, and so
    // stand out of its surface.
    for (const z of [-0.03, 0.05]) b.at(0, 0, z, () => b.ellipsoid(0.047, 0.071, 0.012, 12, 8, 0xf8f4ee));
    for (const side of [-1, 1])
      b.at(side * 0.033, 0.018, 0.09, () => {
        b.ellipsoid(0.016, 0.018, 0.014, 9, 7, 0xffffff);
        b.at(side * 0.01, 0, 0.006, () => b.ellipsoid(0.008, 0.01, 0.008, 7, 5, 0x101018));
      });
    b.at(0, 0.07, -0.01, () => b.box(0.006, 0.05, 0.1, 0xd86a24));
  },
  tail(b: Builder) {
    // The root is at the origin, so a plain rotation makes the tail beat; the caller has to move
    // it to the rear of the body.
    for (const up of [-1, 1]) b.tri([0, 0, 0], [0, up * 0.075, -0.1], [0, 0, -0.06], 0xd86a24);
  },
  bubble(b: Builder) {
    // Radius one, so the scale given by the caller is the radius of the bubble.
    b.ellipsoid(1, 1, 1, 10, 7, [0.85, 0.97, 1, 0.3]);
  },
  /** The window of the hall, with two lamps in it that one does not see otherwise. */
  glass(b: Builder) {
    // Only the top edge is shifted by lean. The strip at -1.9 with width 0.34 runs from -1.9 to
    // -1.56 below and from -1 to -0.66 above, still within the wide pane.
    const pane = (x: number, wide: number, lean: number, k: number) =>
      b.quad(
        [x, 0.58, -0.86],
        [x + wide, 0.58, -0.86],
        [x + wide + lean, 2.57, -0.86],
        [x + lean, 2.57, -0.86],
        [k, k, k, 1],
      );
    pane(-2.4, 5.2, 0, 0.72);
    for (const [x, wide] of [
      [-1.9, 0.34],
      [-1.45, 0.12],
      [0.3, 0.5],
      [0.95, 0.16],
    ] as const)
      pane(x, wide, 0.9, 1);
  },
  flakes(b: Builder) {
    // A cloud of them eight metres high; another one follows it.
    const g = minimal31(7);
    // The generator starts from a fixed seed, so every build gives the same cloud. Each flake
    // draws x, y, z and size in this order; one more draw in between would move all that follow.
    for (let flake = 0; flake < 420; flake++) {
      const at: V = [-7 + 26 * g(), -4 + 8 * g(), -1.6 - 14 * g()];
      // Flakes further off are made larger, so that distance does not shrink them to nothing: at z
      // = -10 this adds 0.018.
      const size = 0.012 + 0.02 * g() - at[2] * 0.0018;
      b.at(...at, () => b.quad([-size, 0, 0], [0, -size, 0], [size, 0, 0], [0, size, 0], [0.97, 0.98, 1, 1]));
    }
  },
} satisfies Record<string, (b: Builder) => void>;
export type ThingName = keyof typeof things;
