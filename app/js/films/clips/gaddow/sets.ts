/*
 * Builds the geometry of the washroom, the club and the street, and of the things that move in
 * them. A set function asks room.on for a builder by texture name and fills it; single pieces take
 * a Builder and can be used on their own. Places are shared by number: stall k runs from x = k to
 * k + 1 and from z = 0 back to -STALL_D, and the drums stand on the points for which the drummer's
 * arms are solved. A piece pops the matrices it pushes, or whatever is built after it would be
 * misplaced.
 */
import type { Batches } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { glow, shine } from '../kit/cast/head.ts';
import { sheet } from '../kit/pieces.ts';
import { KIT, KIT_X } from './people.ts';

const { sin, cos, PI } = Math;
const NZ = [0, 0, 1] as const;

/**
 * The number is the left edge of a stall, so its middle is k + 0.5, and seven stalls need eight
 * partitions, from -3 to 4.
 */
export const STALLS = [-3, -2, -1, 0, 1, 2, 3] as const;
export const STALL_D = 1.62;
/** Stalls whose seats may be out of the way: the singer's and the drummer's. */
export const LOOSE = [0, -2] as const;
const HIGH = 2.16;
const ROOM = { left: -5.2, right: 5.4, back: 3.5, high: 3 };

// ── Single pieces ──

export function toilet(b: Builder, x: number, z: number): void {
  b.push(M4.translate(x, 0, z));
  b.at(0, 0.2, 0.02, () => b.prism(12, 0.14, 0.17, -0.2, 0.19, 0.24, 0.2, 0xf4f6f6, { capTop: false }));
  b.at(0, 0.405, 0.04, () => b.prism(14, 0.2, 0.25, -0.006, 0.2, 0.25, 0.012, 0xfbfcfc));
  b.at(0, 0.41, 0.04, () =>
    b.prism(14, 0.13, 0.17, -0.004, 0.13, 0.17, 0.016, 0x1e2a30, { capTop: false, capBottom: false }),
  );
  b.at(0, 0.424, 0.04, () => b.prism(14, 0.196, 0.245, 0, 0.19, 0.24, 0.014, 0xfbfcfc)); // The lid is down: people sit here.
  b.at(0, 0.43, -0.26, () => b.box(0.3, 0.1, 0.06, 0xfbfcfc));
  b.at(0, 0.62, -0.31, () => b.prism(8, 0.018, 0.018, 0, 0.018, 0.018, 0.5, [0.8, 0.84, 0.9, 0.25]));
  b.at(0, 1.14, -0.3, () => b.box(0.12, 0.06, 0.05, [0.82, 0.86, 0.92, 0.25]));
  b.pop();
}

export function door(b: Builder): void {
  // The hinge lies on x = 0, so a turn about y swings the door. Its width of 0.84 fits the 0.865
  // between two posts, and it hangs from 0.15 to 2.25 above the floor.
  b.at(0.42, 1.2, 0, () => b.box(0.84, 2.1, 0.03, [1, 1, 1, 0]));
  for (const s of [-1, 1]) b.at(0.74, 1.05, 0.03 * s, () => b.box(0.025, 0.14, 0.03, [0.85, 0.88, 0.92, 0.3]));
  b.at(0.74, 1.25, 0.022, () => b.box(0.05, 0.03, 0.014, [0.85, 0.88, 0.92, 0.3]));
}

export function speakerStack(b: Builder, x: number, z: number): void {
  b.at(x, 1.4, z, () => b.box(1.4, 2.8, 0.6, 0x14161c));
  for (const [dx, y, r] of [
    [0, 0.65, 0.42],
    [0, 1.65, 0.42],
    [-0.32, 2.45, 0.16],
    [0.32, 2.45, 0.16],
  ] as const) {
    // The quarter turn about x lays the prism's upright axis along z, so the cone comes out of the
    // front of the box.
    b.push(M4.translate(x + dx, y, z + 0.31), M4.rotX(PI / 2));
    b.prism(16, r, r, -0.02, 0.4 * r, 0.4 * r, 0.06, 0x2a2e38);
    b.disc(1.05 * r, 16, 0x8a9098, -0.02);
    b.at(0, 0.07, 0, () => b.ellipsoid(0.25 * r, 0.04, 0.25 * r, 8, 4, 0x3a3e48));
    b.pop();
  }
}

export function palm(b: Builder, x: number, z: number): void {
  b.push(M4.translate(x, 0, z));
  b.prism(8, 0.3, 0.3, 0, 0.36, 0.36, 0.55, 0x2a2a30);
  b.prism(6, 0.05, 0.05, 0.5, 0.04, 0.04, 1.7, 0x5a4a2a);
  for (let i = 0; i < 9; i++) {
    // Leaves stand 40 degrees apart and tilt by 0.65 to 1.15 radians; the sine makes the crown
    // uneven without a random number.
    b.push(M4.translate(0, 1.7, 0), M4.rotY((2 * PI * i) / 9), M4.rotX(0.9 + 0.25 * sin(2.1 * i)));
    b.quad([-0.14, 0, 0], [0.14, 0, 0], [0.04, 0.95, 0], [-0.04, 0.95, 0], i % 2 ? 0x1e5a2a : 0x2a7a36, null, [
      NZ,
      NZ,
      NZ,
      NZ,
    ]);
    b.pop();
  }
  b.pop();
}

export function ringMesh(b: Builder, inner: number, outer: number, n: number): void {
  const point = (radius: number, i: number) => [radius * cos((2 * PI * i) / n), radius * sin((2 * PI * i) / n), 0];
  for (let i = 0; i < n; i++)
    b.quad(point(inner, i), point(outer, i), point(outer, i + 1), point(inner, i + 1), [1, 1, 1, 1], null, [
      NZ,
      NZ,
      NZ,
      NZ,
    ]);
}

/** A wall with corners enough for the light, seen from the side of its normal. */
const wall = (
  b: Builder,
  [x0, z0]: readonly [number, number],
  [x1, z1]: readonly [number, number],
  y0: number,
  y1: number,
  scale = 0.8,
  tone: readonly number[] = [1, 1, 1, 0],
) => {
  // The order of the two points picks the side that is seen: the calls run so that (-dz, 0, dx)
  // points into the space. The left wall goes from z = 3.5 to 0 and so faces +x; with its ends
  // swapped it would face away.
  const long = Math.hypot(x1 - x0, z1 - z0);
  const cells = [Math.max(1, Math.ceil(long / 0.8)), Math.max(1, Math.ceil((y1 - y0) / 0.8))] as const;
  // The last pair is how often the texture repeats. At a scale of 0.8 a picture covers 1.25 units,
  // so one of its eight tiles is about 0.16 wide.
  sheet(b, [x0, y0, z0], [x1 - x0, 0, z1 - z0], [0, y1 - y0, 0], cells, tone, [long * scale, (y1 - y0) * scale]);
};
/**
 * Runs from z1 back to z0 so that the sheet faces up. x1 and z1 must be the larger ones, or the
 * cell counts drop to zero or below.
 */
const ground = (b: Builder, x0: number, z0: number, x1: number, z1: number, y = 0, scale = 0.8) =>
  sheet(
    b,
    [x0, y, z1],
    [x1 - x0, 0, 0],
    [0, 0, z0 - z1],
    [Math.ceil((x1 - x0) / 0.9), Math.ceil((z1 - z0) / 0.9)],
    [1, 1, 1, 0],
    [(x1 - x0) * scale, (z1 - z0) * scale],
  );

// ── The hall ──

/** A partition with its hole, if it has one. */
function partition(b: Builder, x: number): void {
  // Reaches from 0.14 to 2.16, which leaves a gap above the floor. The board itself is whole:
  // THINGS.hole is laid on its two faces.
  b.at(x, (HIGH + 0.14) / 2, -STALL_D / 2, () => b.box(0.035, HIGH - 0.14, STALL_D, 0x3a7478));
  b.at(x, HIGH + 0.01, -STALL_D / 2, () => b.box(0.05, 0.03, STALL_D, [0.8, 0.84, 0.88, -0.4]));
}
function sinks(b: Builder): void {
  const { back } = ROOM;
  b.at(0.6, 0.86, back - 0.27, () => b.box(5.4, 0.07, 0.54, 0x2c4a50));
  for (let i = 0; i < 5; i++) {
    const x = -1.6 + i * 1.1;
    b.at(x, 0.9, back - 0.27, () => {
      b.prism(14, 0.17, 0.14, -0.02, 0.21, 0.17, 0.02, 0xf4f6f6, { topColor: 0xd8e0e2 });
      b.at(0, 0.08, 0.19, () => b.box(0.03, 0.16, 0.03, [0.85, 0.88, 0.92, -0.6]));
      b.at(0, 0.15, 0.12, () => b.box(0.03, 0.03, 0.14, [0.85, 0.88, 0.92, -0.6]));
    });
    // Mirrors that have seen too much to show anything.
    b.at(x, 1.62, back - 0.015, () => b.box(0.86, 0.95, 0.02, [0.5, 0.62, 0.66, -0.8]));
    b.at(x, 2.24, back - 0.06, () => b.box(0.5, 0.05, 0.08, glow(0xf0fff8, 0.85)));
  }
}
export function wcSet(room: Batches): void {
  const b = room.on('');
  const tiled = room.on('wall');
  const { left, right, back, high } = ROOM;
  ground(room.on('floor'), left, -STALL_D, right, back, 0, 0.5);
  wall(tiled, [left, back], [left, 0], 0, high);
  wall(tiled, [right, 0], [right, back], 0, high);
  wall(tiled, [right, back], [left, back], 0, high);
  wall(tiled, [left, 0], [-3, 0], 0, high);
  wall(tiled, [4, 0], [right, 0], 0, high);
  // The partitions stop at HIGH, so these two strips close the sides of the outer stalls up to the
  // ceiling.
  wall(tiled, [-3, 0], [-3, -STALL_D], HIGH, high);
  wall(tiled, [4, -STALL_D], [4, 0], HIGH, high);
  wall(room.on('stallWall'), [-3, -STALL_D], [4, -STALL_D], 0, high, 0.9);
  sheet(b, [left, high, -STALL_D], [right - left, 0, 0], [0, 0, back + STALL_D], [12, 6], [0.34, 0.4, 0.42, 0]);
  for (let k = -3; k <= 4; k++) partition(b, k);
  // Posts between the doors, on steel feet.
  for (let k = -3; k <= 4; k++) {
    b.at(k, 1.2, 0, () => b.box(0.135, 2.1, 0.04, 0x24565c));
    b.at(k, 0.075, 0, () => b.prism(8, 0.018, 0.018, -0.075, 0.018, 0.018, 0.08, [0.8, 0.84, 0.88, -0.5]));
  }
  b.at(0.5, 2.27, 0, () => b.box(7.1, 0.05, 0.05, [0.8, 0.84, 0.88, -0.4]));
  for (const k of STALLS) {
    // The seats left out here can be had from THINGS.seat, which uses the same z. The cast widens
    // the tuple's type, whose includes would accept just 0 and -2.
    if (!(LOOSE as readonly number[]).includes(k)) toilet(b, k + 0.5, 0.4 - STALL_D);
    // Paper for everybody.
    b.push(M4.translate(k + 0.965, 0.78, -0.62), M4.rotX(PI / 2));
    b.prism(12, 0.05, 0.05, -0.05, 0.05, 0.05, 0.05, 0xfaf8f0);
    b.pop();
  }
  sinks(b);
  for (const x of [-3.2, -0.9, 1.4, 3.7]) b.at(x, high - 0.04, 1.4, () => b.box(1.5, 0.05, 0.16, glow(0xe8fff4, 0.95)));
  // The way in.
  b.at(left + 0.02, 1.05, 1.6, () => b.box(0.05, 2.1, 1, 0x1c3a40));
  b.at(right - 0.35, 0.4, 0.5, () => {
    b.prism(14, 0.2, 0.2, -0.4, 0.24, 0.24, 0.25, [0.7, 0.74, 0.78, -0.4]);
    for (let i = 0; i < 5; i++)
      b.at(0.1 * sin(i * 2), 0.28, 0.1 * cos(i * 2), () => b.ellipsoid(0.09, 0.07, 0.09, 7, 5, 0xf8f6ee));
  });
  b.at(left + 0.12, 1.25, 2.7, () => b.box(0.22, 0.3, 0.26, [0.85, 0.87, 0.9, -0.4]));
}

function drums(b: Builder): void {
  const metal = [0.8, 0.82, 0.86, -0.5];
  // The head lies at the local origin and the shell hangs below it, so [x, y, z] is the point that
  // the stick strikes, and the tilt turns about it.
  const drum = ([x, y, z]: V, radius: number, deep: number, tilt: number) => {
    b.push(M4.translate(x, y, z), M4.rotX(tilt));
    b.prism(16, radius, radius, -deep, radius, radius, -0.004, 0xe8a020, { topColor: 0xf6f2e6 });
    b.prism(16, radius * 1.03, radius * 1.03, -0.03, radius * 1.03, radius * 1.03, 0, metal, {
      capTop: false,
      capBottom: false,
    });
    b.pop();
  };
  drum([...KIT.snare], 0.15, 0.13, 0.1);
  b.at(KIT.snare[0], 0.28, KIT.snare[2], () => b.prism(6, 0.014, 0.014, -0.28, 0.014, 0.014, 0.28, metal));
  const [hx, hy, hz] = KIT.hat;
  b.at(hx, 0, hz, () => b.prism(6, 0.01, 0.01, 0, 0.01, 0.01, hy + 0.06, metal));
  b.at(hx, hy, hz, () => {
    b.prism(16, 0.15, 0.15, -0.004, 0.03, 0.03, 0.016, [0.9, 0.74, 0.3, -0.6]);
    b.prism(16, 0.03, 0.03, -0.034, 0.15, 0.15, -0.014, [0.8, 0.64, 0.24, -0.6]);
  });
  // The quarter turn lays the big drum on its side with the pale head towards +z; a radius of
  // 0.235 at height 0.24 keeps it just off the floor.
  b.push(M4.translate(KIT_X, 0.24, -0.3), M4.rotX(PI / 2));
  b.prism(18, 0.235, 0.235, -0.15, 0.235, 0.235, 0.15, 0xe8a020, { topColor: 0xf6f2e6 });
  b.pop();
}

// ── The club ──

function turntables(b: Builder): void {
  b.at(0, 0, -7.1, () => {
    b.at(0, 0.5, 0, () => b.box(2.6, 1, 0.7, 0x1a1824));
    b.at(0, 0.5, 0.356, () => b.box(2.4, 0.8, 0.01, glow(0x6020a0, 0.4)));
    for (const s of [-1, 1]) {
      b.at(0.75 * s, 1.02, 0, () => b.box(0.6, 0.05, 0.5, 0x40444e));
      b.at(0.75 * s, 1.05, 0, () => b.prism(18, 0.2, 0.2, 0, 0.2, 0.2, 0.012, 0x101014, { topColor: 0x18181e }));
      b.at(0.75 * s, 1.064, 0, () => b.prism(12, 0.06, 0.06, 0, 0.06, 0.06, 0.004, 0xe8503c));
    }
    b.at(0, 1.03, 0, () => b.box(0.5, 0.08, 0.45, 0x2c303a));
  });
}
function barCounter(b: Builder): void {
  b.at(7.85, 0.53, -1.7, () => b.box(0.5, 1.06, 5, 0x4a2c1c));
  b.at(7.82, 1.08, -1.7, () => b.box(0.66, 0.05, 5.2, [0.55, 0.34, 0.2, -0.5]));
  b.at(7.58, 0.2, -1.7, () => b.box(0.02, 0.05, 5, [0.9, 0.7, 0.3, -0.5]));
  // The fixed seed keeps the bottles where they are from build to build. A bottle takes two
  // numbers, first for its place and then for its colour, and a jitter of at most 0.15 against a
  // step of 0.55 keeps neighbours from touching.
  const g = rand(31);
  const colours = [0x2a8a4a, 0xd88a2a, 0xc83a3a, 0x3a6ac8, 0xe8d8a0];
  for (let i = 0; i < 9; i++) {
    const z = -3.9 + i * 0.55 + g() * 0.15;
    b.at(7.96, 1.105, z, () => {
      const colour = colours[Math.floor(g() * 5)]!;
      b.prism(8, 0.034, 0.034, 0, 0.034, 0.034, 0.17, shine(colour, 0.5));
      b.prism(8, 0.034, 0.034, 0.17, 0.012, 0.012, 0.22, shine(colour, 0.5));
      b.prism(6, 0.012, 0.012, 0.22, 0.012, 0.012, 0.28, shine(colour, 0.5));
    });
  }
}
export function clubSet(room: Batches): void {
  const b = room.on('');
  const dark = room.on('dark');
  ground(room.on('dance'), -10, -8.2, 10, 7.6, 0, 0.35);
  wall(dark, [-10, 7.6], [-10, -8.2], 0, 4.6, 0.5);
  wall(dark, [10, -8.2], [10, 7.6], 0, 4.6, 0.5);
  wall(dark, [-10, -8.2], [10, -8.2], 0, 4.6, 0.5);
  wall(dark, [10, 7.6], [-10, 7.6], 0, 4.6, 0.5);
  b.at(0, 4.62, -0.3, () => b.box(20, 0.04, 16, 0x0e0c14));
  for (const x of [-4.2, -2.6, 2.6, 4.2]) speakerStack(b, x, -7.7);
  for (const [x, z] of [
    [-8.9, 4.6],
    [9, 4.4],
    [9.1, -6.4],
    [-9.2, -6],
  ] as const)
    palm(b, x, z);
  turntables(b);
  barCounter(b);
  // The door under the sign.
  b.at(-9.96, 1.05, -1.95, () => b.box(0.06, 2.1, 1, 0x2a5a6a));
  b.at(-9.9, 1.05, -1.6, () => b.box(0.04, 0.2, 0.04, [0.85, 0.88, 0.92, -0.5]));
  // Lamps on a pipe.
  b.at(0, 4.1, -3.4, () => b.box(16, 0.06, 0.06, 0x30303a));
  b.at(0, 4.1, 3.4, () => b.box(16, 0.06, 0.06, 0x30303a));
  for (const z of [-3.4, 3.4])
    for (let i = 0; i < 6; i++) {
      // Both rows lean towards the middle of the floor: the wide lower end of a lamp turns to
      // smaller z on the front pipe and to larger z on the back one.
      b.push(M4.translate(-6 + i * 2.4, 3.95, z), M4.rotX(z > 0 ? 0.5 : -0.5));
      b.prism(10, 0.12, 0.12, -0.16, 0.08, 0.08, 0.14, 0x1c1c24);
      b.pop();
    }
}

// ── The street ──

export const LAMPS = [
  [-6, 4.25, 2.9],
  [6, 4.25, 2.9],
] as const;
export function streetSet(room: Batches): void {
  const b = room.on('');
  ground(room.on('asphalt'), -16, -1.95, 16, 16, 0, 0.4);
  const bricks = room.on('bricks');
  // Three pieces leave a doorway from -0.75 to 0.75 and up to 2.3; the glowing panel stands 0.35
  // behind the front.
  wall(bricks, [-16, -1.95], [-0.75, -1.95], 0, 6.4, 0.6);
  wall(bricks, [0.75, -1.95], [16, -1.95], 0, 6.4, 0.6);
  wall(bricks, [-0.75, -1.95], [0.75, -1.95], 2.3, 6.4, 0.6);
  sheet(room.on('houses'), [16, 0, 15.5], [-32, 0, 0], [0, 8, 0], [12, 4], [1, 1, 1, 0], [2, 1]);
  // The open door, and what shines out of it.
  b.at(0, 1.15, -2.3, () => b.box(1.5, 2.3, 0.04, glow(0x50206a, 0.5)));
  for (const s of [-1, 1]) {
    b.at(0.78 * s, 1.15, -1.93, () => b.box(0.1, 2.36, 0.12, 0x18141e));
    b.at(1.25 * s, 0.45, -1.1, () => b.prism(8, 0.03, 0.03, -0.45, 0.03, 0.03, 0.5, [0.9, 0.72, 0.3, -0.6]));
    b.at(1.25 * s, 0.97, -1.1, () => b.ellipsoid(0.05, 0.05, 0.05, 10, 6, [0.9, 0.72, 0.3, -0.6]));
  }
  b.at(0, 2.36, -1.93, () => b.box(1.7, 0.1, 0.14, 0x18141e));
  // Lies from 0.002 to 0.014 high, so that the carpet does not share a plane with the asphalt.
  b.at(0.05, 0.008, 1.4, () => b.box(1.5, 0.012, 6.6, 0xa81c2c));
  b.at(0, 0.04, 7.4, () => b.box(32, 0.08, 0.2, 0x686470));
  // The y of a lamp is the height of its bulb, so the post grows from the floor at local 0 to y -
  // 0.1, which is already inside the globe.
  for (const [x, y, z] of LAMPS) {
    b.at(x, 0, z, () => {
      b.prism(10, 0.13, 0.13, 0, 0.08, 0.08, 0.4, 0x26262e);
      b.prism(8, 0.05, 0.05, 0.4, 0.035, 0.035, y - 0.1, 0x2c2c36);
      b.at(0, y, 0, () => b.ellipsoid(0.16, 0.18, 0.16, 12, 8, glow(0xffdc98, 0.95)));
      b.at(0, y + 0.18, 0, () => b.prism(10, 0.2, 0.2, 0, 0.04, 0.04, 0.09, 0x26262e));
    });
  }
  // Bins and a bicycle rack: it was a long night for the street, too.
  for (const [x, colour] of [
    [-3.4, 0x2a5a3a],
    [-4.1, 0x30405a],
  ] as const)
    b.at(x, 0, -1.5, () => {
      b.prism(4, 0.34, 0.34, 0, 0.4, 0.4, 0.95, colour, { phase: PI / 4 });
      b.at(0, 0.98, 0, () => b.box(0.6, 0.06, 0.6, 0x1c2420));
    });
}

// ── A mouth, very near ──

/** A mouth that is open so far, 0 to 1, all of it anew: lips do not only move, they change their shape. */
export function buildMouth(b: Builder, open: number): void {
  const half = 0.032 - 0.005 * open;
  // From one corner to the other, and how much of the lips' fullness is there.
  const across = (u: number): [number, number] => [half * (u * 2 - 1), 1 - (u * 2 - 1) ** 2];
  // How far the inner edge of a lip moves: in the middle and fully open, 0.006 up and 0.021 down,
  // a gap of 0.027. At the corners full is 0, so the lips stay joined there.
  const inner = (full: number, isUpper: boolean) => full ** 0.75 * open * (isUpper ? 0.006 : -0.021);
  const back = (x: number) => -8 * x * x;
  b.grid(24, 6, (u, v) => {
    const [x, full] = across(u);
    const y = inner(full, true) + (inner(full, false) - inner(full, true)) * (1 - v);
    return b.vertex([x, y, back(x) - 0.012], [0, 0, 1], [0.22 + 0.1 * (1 - v), 0.03, 0.08, 0.3]);
  });
  // Shapes the upper edge: a small rise 0.008 to either side of the middle and a dip between the
  // two.
  const bow = (x: number) =>
    0.0016 * Math.exp(-(((Math.abs(x) - 0.008) / 0.006) ** 2)) - 0.0012 * Math.exp(-((x / 0.004) ** 2));
  const lip = (isUpper: boolean, thick: number, colour: readonly number[]) =>
    b.grid(24, 6, (u, v) => {
      const [x, full] = across(u);
      // out is 0 at the opening and 1 at the outer rim. The lower lip flips v so that y grows with
      // v on both lips and their triangles turn the same way.
      const out = isUpper ? v : 1 - v;
      // Opening thins a lip by up to a fifth; the 0.0008 leaves a narrow edge at the corners,
      // where full is 0.
      const size = (thick * (1 - 0.2 * open) * full + 0.0008) * out;
      const y = inner(full, isUpper) + (isUpper ? size + bow(x) * out : -size);
      const z = 0.008 * sin(PI * (0.14 + 0.8 * out)) * full ** 0.6 + back(x);
      return b.vertex([x, y, z], [x * 12, (isUpper ? 1 : -1) * (out - 0.4), 0.9], colour);
    });
  if (open > 0.12) {
    for (let i = -4; i < 4; i++) {
      const x = (i + 0.5) * 0.0058;
      // Inverts across: x / half / 2 + 0.5 is the u that gives this x, so the tooth hangs from the
      // lip directly above it.
      const [, full] = across(x / half / 2 + 0.5);
      b.at(x, inner(full, true) - 0.002, back(x) - 0.006, () =>
        b.ellipsoid(0.0034, 0.0055, 0.0024, 8, 6, [0.98, 0.97, 0.92, -0.3]),
      );
    }
    b.at(0, inner(1, false) + 0.002, -0.008, () =>
      b.ellipsoid(0.014, 0.007 * open, 0.004, 12, 6, [0.9, 0.36, 0.44, -0.4]),
    );
  }
  lip(true, 0.0085, [0.86, 0.16, 0.26, -0.55]);
  lip(false, 0.0115, [0.92, 0.22, 0.32, -0.6]);
}

// ── Things that move ──

export const THINGS: Readonly<Record<string, (b: Builder) => unknown>> = {
  door,
  /** A square around the origin. */
  unit: (b) => b.quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], [1, 1, 1, 0]),
  seat: (b) => toilet(b, 0, 0.4 - STALL_D),
  drums,
  // One unit long from the origin along y, as the leash is, so a scale in y equals the length.
  stick: (b) => {
    b.prism(6, 0.008, 0.008, 0, 0.005, 0.005, 0.97, 0xd8a860);
    b.at(0, 0.98, 0, () => b.ellipsoid(0.009, 0.02, 0.009, 6, 4, 0xe8c080));
  },
  leash: (b) => b.prism(5, 0.006, 0.006, 0, 0.006, 0.006, 1, 0xd8383c, { capTop: false, capBottom: false }),
  tongue: (b) => {
    b.grid(8, 10, (u, v) => {
      const [x, z] = [u * 2 - 1, v];
      // Keeps the full width up to z = 0.7, then narrows to about 0.38 of it at the tip. The 9.5
      // has to stay below 1 / 0.09, about 11.1, or the root would be taken of a negative number.
      const wide = 0.032 * (1 - Math.max(0, z - 0.7) ** 2 * 9.5) ** 0.5;
      const y = 0.007 * (1 - x * x) - 0.006 * Math.exp(-x * x * 30) - 0.045 * z * z;
      return b.vertex([x * wide, y, z * 0.12], [x * 0.5, 1, 0.2], [0.94, 0.36, 0.46, -0.4]);
    });
    b.at(0, -0.008, 0.04, () => b.ellipsoid(0.028, 0.009, 0.045, 10, 5, 0xd04a62));
  },
  mop: (b) => {
    b.prism(8, 0.014, 0.014, 0.1, 0.014, 0.014, 1, 0xc89a5c);
    for (let i = 0; i < 12; i++) {
      const a = (i / 12) * 2 * PI;
      // Leans the strand away from the handle: it is tilted and then turned by a, so its lower end
      // moves out in the direction in which it stands.
      b.push(M4.translate(0.02 * sin(a), 0.1, 0.02 * cos(a)), M4.rotY(a), M4.rotX(-0.75));
      b.prism(5, 0.014, 0.014, -0.12, 0.012, 0.012, 0.01, i % 2 ? 0xe8e4d8 : 0xc8c4b8);
      b.pop();
    }
  },
  /** The hole, from both sides. */
  hole: (b) => {
    for (const s of [-1, 1]) {
      b.push(M4.translate(0.0195 * s, 0, 0), M4.rotY((PI / 2) * s));
      // A new generator with the same seed gives both sides the same ragged outline, and the
      // factor s on x cancels their opposite turns, so the two line up through the board. At
      // 0.0195 they lie just outside its half thickness of 0.0175.
      const edge = rand(4);
      const points = Array.from({ length: 14 }, (_, i) => {
        const [a, radius] = [(i / 14) * 2 * PI, 0.04 + 0.007 * edge()];
        return [radius * cos(a) * s, radius * sin(a), 0.001];
      });
      for (let i = 0; i < 14; i++) {
        const [p, q] = [points[i]!, points[(i + 1) % 14]!];
        b.tri([0, 0, 0.001], p, q, 0x0a1214);
        b.quad(p, V3.mul(p, 1.14), V3.mul(q, 1.14), q, 0xb8a888);
      }
      b.pop();
    }
  },
  // The rim reaches from 0.44 to 0.5 and so overlaps the inner edge of this ring at 0.46.
  ring: (b) => ringMesh(b, 0.46, 3, 40),
  rim: (b) => ringMesh(b, 0.44, 0.5, 40),
};
