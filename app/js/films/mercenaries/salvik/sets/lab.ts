/*
 * Builds the operating room as geometry in a Builder: walls, floor, ceiling, cupboards, table and
 * oven. The shell goes through wallQuad, which works out texture repeats and the normal from the
 * corners, so the order of the corners decides which way a surface looks. The walls come in three
 * height bands, built by separate functions with their own tile sizes, and together they leave the
 * window open. Furniture is placed in metres from the same LAB bounds, and the backrest takes its
 * slope from places.ts, where backPoint uses it too.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Point } from '../../kit/types.ts';
import { BACK_DIR, backPoint, LAB, WIN } from '../places.ts';
import { COL } from '../things/colours.ts';

/** A wall from a corner along its width and up its height; its texture repeats every `tile` metres. */
export function wallQuad(
  b: Builder,
  a: Point,
  c: Point,
  d: Point,
  e: Point,
  tile: number,
  col: Colour = 0xffffff,
  flipU = false,
): void {
  const [across, up] = [V3.sub(c, a), V3.sub(e, a)];
  // Sizes come from the edges a to c and a to e; d is not measured, so the corners must form a
  // parallelogram. A side 7.3 m long with a tile of 1.2 repeats about 6.1 times.
  const [w, h] = [V3.len(across) / tile, V3.len(up) / tile];
  // Across times up: seen from the side it faces, the wall runs counter-clockwise from a. Swapping
  // two neighbouring corners turns it to look the other way.
  const n = V3.norm(V3.cross(across, up));
  const uvs = flipU
    ? [
        [w, 0],
        [0, 0],
        [0, h],
        [w, h],
      ]
    : [
        [0, 0],
        [w, 0],
        [w, h],
        [0, h],
      ];
  b.quad(a, c, d, e, col, uvs, [n, n, n, n]);
}
/** A panel at a depth; `way` is +1 when it looks towards +z. */
export function panelZ(
  b: Builder,
  x0: number,
  x1: number,
  y0: number,
  y1: number,
  z: number,
  way: 1 | -1,
  tile: number,
) {
  const [l, r] = way > 0 ? [x0, x1] : [x1, x0];
  wallQuad(b, [l, y0, z], [r, y0, z], [r, y1, z], [l, y1, z], tile);
}
export function panelX(
  b: Builder,
  z0: number,
  z1: number,
  y0: number,
  y1: number,
  x: number,
  way: 1 | -1,
  tile: number,
) {
  // The reverse of panelZ: to look towards +x the wall has to run from z1 to z0, since −z crossed
  // with +y gives +x.
  const [l, r] = way > 0 ? [z1, z0] : [z0, z1];
  wallQuad(b, [x, y0, l], [x, y0, r], [x, y1, r], [x, y1, l], tile);
}

/** All walls between two heights; the window takes its share of the front one. */
function band(b: Builder, y0: number, y1: number, tile: number): void {
  // The front wall comes in two pieces, left and right of the window, for the whole height of the
  // band. The callers close what is missing between them.
  const { x0, x1, z0, z1 } = LAB;
  panelZ(b, x0, x1, y0, y1, z0, 1, tile);
  panelX(b, z0, z1, y0, y1, x0, 1, tile);
  panelX(b, z0, z1, y0, y1, x1, -1, tile);
  panelZ(b, x0, WIN.x0, y0, y1, z1, -1, tile);
  panelZ(b, WIN.x1, x1, y0, y1, z1, -1, tile);
}
export function labMid(b: Builder): void {
  // Between the window's sides the wall is closed from 1.2 up to 1.4. From there to 2.7 it stays
  // open, across the seam with the top band at 2.3.
  band(b, 1.2, 2.3, 1);
  panelZ(b, WIN.x0, WIN.x1, 1.2, WIN.y0, LAB.z1, -1, 1);
}
export function labTop(b: Builder): void {
  const { x0, x1, z0, z1, h } = LAB;
  band(b, 2.3, h, 2);
  panelZ(b, WIN.x0, WIN.x1, WIN.y1, h, z1, -1, 2);
  // Runs along +x and then +z, which makes the ceiling look down; labFloor goes from z1 to z0 and
  // so looks up.
  wallQuad(b, [x0, h, z0], [x1, h, z0], [x1, h, z1], [x0, h, z1], 2);
}
export function labLow(b: Builder): void {
  // One tile is as high as the band, so the texture fits exactly once from floor to seam.
  band(b, 0, 1.2, 1.2);
  panelZ(b, WIN.x0, WIN.x1, 0, 1.2, LAB.z1, -1, 1.2);
}
export function labFloor(b: Builder): void {
  const { x0, x1, z0, z1 } = LAB;
  wallQuad(b, [x0, 0, z1], [x1, 0, z1], [x1, 0, z0], [x0, 0, z0], 1.6);
}

export function labFurniture(b: Builder): void {
  const { z0, x1 } = LAB;
  // Centre, size and colour. Depths hang on z0 and x1, so the pieces follow those walls. Boxes are
  // centred: the worktop at 0.96, 0.05 thick, ends at 0.985, and COUNTER_SURGE lies just above it.
  const pieces: readonly (readonly [
    at: readonly [number, number, number],
    size: readonly [number, number, number],
    number,
  ])[] = [
    [[2.2, 0.75, z0 + 0.3], [1.5, 1.5, 0.55], 0x76827a],
    [[2.2, 1.56, z0 + 0.3], [1.56, 0.1, 0.6], 0x5a645e],
    [[-1.25, 0.47, z0 + 0.32], [1.9, 0.94, 0.6], 0x66726c],
    [[-1.25, 0.96, z0 + 0.32], [1.96, 0.05, 0.66], 0x4e6a5a],
    ...[0, 1, 2].map((i) => [[-1.9 + 0.65 * i, 0.6, z0 + 0.63], [0.56, 0.56, 0.02], 0x5e6a64] as const),
    [[1.6, 1.26, z0 + 0.14], [1.5, 0.04, 0.26], 0x6a5a48],
    [[-2.85, 1, z0 + 0.32], [0.9, 2, 0.55], 0x8a948e],
    [[x1 - 0.32, 0.5, -1], [0.6, 1, 1.2], 0x6e7a72],
    [[x1 - 0.32, 1.02, -1], [0.64, 0.04, 1.24], 0x4e5852],
  ];
  for (const [at, size, colour] of pieces) b.at(...at, () => b.box(...size, colour));
  // One handle per cupboard door, at the same three x. The doors end at z0 + 0.64 and the handles
  // at z0 + 0.655, so they stand out by 1.5 cm.
  for (const x of [-1.9, -1.25, -0.6]) b.at(x, 0.72, z0 + 0.645, () => b.box(0.16, 0.02, 0.02, COL.metalLt));
  // The trays of a bakery, in the tall unit.
  for (let row = 0; row < 5; row++) b.at(-2.85, 0.5 + row * 0.3, z0 + 0.605, () => b.box(0.76, 0.05, 0.02, 0x5a645e));
}

export function labFronts(b: Builder): void {
  // Lies 5 mm in front of the cupboard, whose face is at z0 + 0.575; in the same plane the two
  // would flicker.
  b.at(2.2, 0.85, LAB.z0 + 0.58, () =>
    b.quad([-0.7, -0.6, 0], [0.7, -0.6, 0], [0.7, 0.6, 0], [-0.7, 0.6, 0], 0xffffff),
  );
}

/** Dough was once rolled on it. */
export function operatingTable(b: Builder): void {
  const wood = 0xb68a58;
  b.at(-0.88, 0.79, 0, () => b.box(0.56, 0.07, 0.86, wood));
  b.at(-0.3, 0.645, 0, () => b.box(0.66, 0.06, 0.86, wood));
  b.at(-0.6, 0.7, 0, () => b.box(0.04, 0.17, 0.86, 0x8a6238));
  for (const z of [-0.41, 0.41]) b.at(-0.3, 0.72, z, () => b.box(0.62, 0.15, 0.04, 0x8a6238));
  // Gets the angle of 0.4 back from BACK_DIR, so the board keeps to the slope on which backPoint
  // places things.
  const turn = Math.atan2(BACK_DIR[1], BACK_DIR[0]);
  // The board's middle is 0.34 up the slope and 0.04 beneath its line. With the pad on top, the
  // surface ends 7 mm above that line, so a point with v = 0 is just inside the pad. The pop below
  // must stay paired with this push, or the remaining parts would tilt too.
  b.push(M4.translate(...backPoint(0.34, -0.04)), M4.rotZ(turn));
  b.box(1.24, 0.07, 0.86, wood);
  b.at(0, 0.037, 0, () => b.box(1.16, 0.02, 0.72, 0x7a2f26));
  b.pop();
  b.at(0.8, 0.86, 0, () => b.prism(10, 0.026, 0.026, -0.8, 0.022, 0.022, 0.16, COL.metal));
  for (const x of [-1.02, -0.2])
    for (const z of [-0.34, 0.34]) b.at(x, 0, z, () => b.box(0.07, 0.64, 0.07, 0x8a6238, { base: true }));
  b.at(0.3, 0.06, 0, () => b.box(1.3, 0.06, 0.5, COL.metalDk));
  b.at(0.12, 0.4, 0, () => b.prism(14, 0.07, 0.07, -0.36, 0.055, 0.055, 0.28, COL.metal));
}

/** In the wall beside the head of the table: an oven, and it is warm. */
export function oven(b: Builder): void {
  // The body is 0.2 deep around this x, so it sinks 8 cm into the wall and stands 12 cm out of it.
  // The parts that follow use smaller x to lie further into the room.
  const x = LAB.x1 - 0.02;
  b.at(x, 1, 1.1, () => b.box(0.2, 1.9, 1.7, 0xb08468));
  b.at(x - 0.11, 1.18, 1.1, () => b.box(0.05, 0.56, 0.9, 0x2c2a2a));
  b.at(x - 0.14, 1.18, 1.1, () => b.box(0.03, 0.05, 0.6, COL.metalLt));
  for (const z of [0.86, 1.1, 1.34]) b.at(x - 0.137, 1.32, z, () => b.box(0.012, 0.07, 0.15, [1, 0.5, 0.16, 1]));
}
