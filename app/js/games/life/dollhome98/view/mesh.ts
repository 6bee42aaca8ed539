/*
 * Gathers vertices and triangles in growing lists and packs them into typed arrays. Out.vert
 * stores twelve floats and returns the number of the vertex, which quad and tri then use to name
 * their corners, so vertices have to be made before the faces that join them. wallFace and
 * flatQuad build upright and other faces on top of that, and box3 puts both together. boundsOf
 * stands apart and measures the filled cells of a grid.
 */
import type { House as HouseRecord } from '../rules/types.ts';

/**
 * Each flag is a bit of its own, so several fit into the one number that a vertex carries.
 */
export const FLAG_DIM = 1;
export const FLAG_SKY = 2;
export const FLAG_GLASS = 4;
/** Below this height a wall lies in the shade of the ground. */
const AO_ROW = 0.5;
/** Floats of a vertex: place, place on the surface, normal, shade, style, room, flags. */
const STRIDE = 12;

export type Point = readonly [x: number, y: number, z: number];
export interface Mesh {
  data: Float32Array;
  index: Uint32Array;
  count: number;
  solidStart: number;
  top: number;
}
export interface Bounds {
  x0: number;
  z0: number;
  x1: number;
  z1: number;
  sx: number;
  sz: number;
  count: number;
}

export class Out {
  /**
   * Stamped on every vertex made from now on, so it has to be set before the vertices it is meant
   * for and set back afterwards.
   */
  flags = 0;
  solidStart = 0;
  readonly house: HouseRecord;
  readonly index: number[] = [];
  private readonly floats: number[] = [];
  /**
   * Starts at 0, so a mesh lying wholly below that still reports 0.
   */
  private top = 0;

  constructor(house: HouseRecord) {
    this.house = house;
  }

  vert([x, y, z]: Point, u: number, v: number, n: Point, shade: number, row: number, room: number): number {
    // The order and number of these values have to agree with STRIDE, by which the vertex number
    // is reckoned, and with whatever reads the packed data.
    this.floats.push(x, y, z, u, v, n[0], n[1], n[2], shade, row, room, this.flags);
    this.top = Math.max(this.top, y);
    return this.floats.length / STRIDE - 1;
  }
  quad(a: number, b: number, c: number, d: number): void {
    // Two triangles share the diagonal from a to c, so the corners must be given in order around
    // the face.
    this.index.push(a, b, c, a, c, d);
  }
  tri(a: number, b: number, c: number): void {
    this.index.push(a, b, c);
  }
  pack(): Mesh {
    const { index, solidStart, top } = this;
    return { data: new Float32Array(this.floats), index: new Uint32Array(index), count: index.length, solidStart, top };
  }
}

/**
 * Rises from 0.8 at the foot to 1 at AO_ROW; a height of 0.25 gives 0.9, and anything below 0
 * stays at 0.8.
 */
const aoAt = (high: number): number => (high >= AO_ROW ? 1 : 0.8 + (0.2 * Math.max(0, high)) / AO_ROW);

/** An upright face on the ground from a to b. */
export function wallFace(
  out: Out,
  [ax, az, bx, bz]: readonly [number, number, number, number],
  [ya, yb]: readonly [number, number],
  normal: Point,
  along: readonly [number, number],
  { row, room, base }: { row: number; room: number; base: number },
): void {
  // Shade is blended between corners, so a tall face is cut at AO_ROW to keep the dark strip low.
  // A face from 0 to 2.3 becomes one from 0 to 0.5 that brightens and one from 0.5 to 2.3 at full
  // light.
  const heights = ya < AO_ROW && AO_ROW < yb ? [ya, AO_ROW, yb] : [ya, yb];
  // The place on the surface comes from the coordinates themselves, so the pattern runs on between
  // walls in one line.
  const [ua, ub] = [ax * along[0] + az * along[1], bx * along[0] + bz * along[1]];
  for (let at = 0; at + 1 < heights.length; at++) {
    const [low, high] = [heights[at]!, heights[at + 1]!];
    out.quad(
      out.vert([ax, base + low, az], ua, low, normal, aoAt(low), row, room),
      out.vert([bx, base + low, bz], ub, low, normal, aoAt(low), row, room),
      out.vert([bx, base + high, bz], ub, high, normal, aoAt(high), row, room),
      out.vert([ax, base + high, az], ua, high, normal, aoAt(high), row, room),
    );
  }
}

export function flatQuad(
  out: Out,
  corners: readonly [Point, Point, Point, Point],
  normal: Point,
  row: number,
  room: number,
): void {
  // Drops the axis the face mostly looks along: a roof with a normal of 0.9 upwards is laid out by
  // x and z.
  const uv = ([x, y, z]: Point): [number, number] =>
    Math.abs(normal[1]) > 0.5 ? [x, z] : Math.abs(normal[0]) > 0.5 ? [z, y] : [x, y];
  const [a, b, c, d] = corners.map((corner) => out.vert(corner, ...uv(corner), normal, 1, row, room)) as [
    number,
    number,
    number,
    number,
  ];
  out.quad(a, b, c, d);
}

/**
 * The upper bounds lie one past the last filled cell, so a single cell at (3, 2) gives x0 3, x1 4
 * and sx 1. An empty mask leaves x0 at w and x1 at 0, which makes the sizes negative; `count` is 0
 * then.
 */
export function boundsOf(mask: ArrayLike<number>, w: number, d: number): Bounds {
  let x0 = w;
  let z0 = d;
  let x1 = 0;
  let z1 = 0;
  let count = 0;
  for (let z = 0; z < d; z++)
    for (let x = 0; x < w; x++) {
      if (!mask[x + z * w]) continue;
      count++;
      x0 = Math.min(x0, x);
      z0 = Math.min(z0, z);
      x1 = Math.max(x1, x + 1);
      z1 = Math.max(z1, z + 1);
    }
  return { x0, z0, x1, z1, sx: x1 - x0, sz: z1 - z0, count };
}

/**
 * In the order in which box3 walks around its corners, so side n has normal n.
 */
export const sides: readonly Point[] = [
  [0, 0, -1],
  [1, 0, 0],
  [0, 0, 1],
  [-1, 0, 0],
];

/**
 * Draws four walls and a top but no underside. `low` and `high` count from `base`, and the shade
 * at the foot depends on them alone.
 */
export function box3(
  out: Out,
  [x0, z0, x1, z1]: readonly [number, number, number, number],
  base: number,
  low: number,
  high: number,
  row: number,
): void {
  const corners = [
    [x0, z0],
    [x1, z0],
    [x1, z1],
    [x0, z1],
  ] as const;
  for (let side = 0; side < 4; side++) {
    const [a, b] = [corners[side]!, corners[(side + 1) % 4]!];
    wallFace(out, [a[0], a[1], b[0], b[1]], [low, high], sides[side]!, side % 2 ? [0, 1] : [1, 0], {
      row,
      room: 0,
      base,
    });
  }
  flatQuad(
    out,
    [
      [x0, base + high, z0],
      [x1, base + high, z0],
      [x1, base + high, z1],
      [x0, base + high, z1],
    ],
    [0, 1, 0],
    row,
    0,
  );
}
