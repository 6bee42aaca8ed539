/*
 * Lays ground cover and road paint over the terrain, as triangles in the chunk's surf batch. A
 * patch comes as an outline or as a line of points with a width; patchMesh gets polygons from
 * either, cuts them with earClip, halves the pieces with split and sets each corner at the height
 * of the land. Small pieces matter, since the ground is sampled at corners and nowhere between.
 * paintMesh lays a single quad instead.
 */
import type { Point } from '../core/math.ts';
import { turnOf } from '../core/math.ts';
import type { Paint, Patch } from '../world/records.ts';
import { MAT } from './batch.ts';
import { type Chunk, type Scene, surf } from './scene.ts';

/** What is laid on the land, how far above it, and how often its picture repeats in a metre. */
const kinds: Readonly<Record<string, { tex: string; lift: number; s: number; light?: number }>> = {
  tiles: { tex: 'tiles', lift: 0.07, s: 1 / 6 },
  path: { tex: 'parkpath', lift: 0.07, s: 1 / 4 },
  apron: { tex: 'apron', lift: 0.06, s: 1 / 12 },
  asphalt: { tex: 'asph', lift: 0.07, s: 1 / 8 },
};
type Triangle = readonly [Point, Point, Point];

/** Cuts ears off until nothing is left. */
export function earClip(poly: readonly Point[]): Triangle[] {
  // The ear test needs corners that turn the positive way, so other outlines are reversed. Both
  // branches make a copy, because the loop below eats the list.
  const left = turnOf(poly) > 0 ? [...poly] : poly.toReversed();
  const out: Triangle[] = [];
  const cross = (a: Point, b: Point, c: Point) => (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  // Failures in a row are counted, and a cut starts the count afresh. A full round without an ear
  // ends the loop, so a crossed outline cannot hang it.
  for (let tries = 0; left.length > 3 && tries < left.length; ) {
    const at = tries % left.length;
    const [a, b, c] = [left.at(at - 1)!, left[at]!, left[(at + 1) % left.length]!];
    const isEar =
      cross(a, b, c) > 0 &&
      !left.some(
        (p) => p !== a && p !== b && p !== c && cross(a, b, p) >= 0 && cross(b, c, p) >= 0 && cross(c, a, p) >= 0,
      );
    if (isEar) {
      out.push([a, b, c]);
      left.splice(at, 1);
      tries = 0;
    } else tries++;
  }
  if (left.length === 3) out.push([left[0]!, left[1]!, left[2]!]);
  return out;
}

/** Halves the longest edge until none is longer. */
export function split([a, b, c]: Triangle, most: number, out: Triangle[] = []): Triangle[] {
  const length = (p: Point, q: Point) => Math.hypot(q[0] - p[0], q[1] - p[1]);
  const [ab, bc, ca] = [length(a, b), length(b, c), length(c, a)];
  const longest = Math.max(ab, bc, ca);
  if (longest <= most) {
    out.push([a, b, c]);
    return out;
  }
  const half = (p: Point, q: Point): Point => [(p[0] + q[0]) / 2, (p[1] + q[1]) / 2];
  const m = longest === ab ? half(a, b) : longest === bc ? half(b, c) : half(c, a);
  const halves: Triangle[] =
    longest === ab
      ? [
          [a, m, c],
          [m, b, c],
        ]
      : longest === bc
        ? [
            [a, b, m],
            [a, m, c],
          ]
        : [
            [a, b, m],
            [m, b, c],
          ];
  for (const one of halves) split(one, most, out);
  return out;
}

export function patchMesh({ w }: Scene, chunk: Chunk, patch: Patch): void {
  const { tex, lift, s } = kinds[patch.kind] ?? kinds.tiles!;
  const colour = surf(tex);
  const b = chunk.g('surf');
  const polys = patch.poly ? [patch.poly] : strips(patch.pts!, patch.w!);
  for (const poly of polys) {
    for (const whole of earClip(poly)) {
      for (const piece of split(whole, 7)) {
        b.need(3, 3);
        const [one, two, three] = piece.map(([x, z]) => {
          const y = w.terrainH(x, z) + lift;
          chunk.grow(y - 1, y + 1);
          return b.v(x, y, z, x * s, z * s, 0, 1, 0, colour, patch.kind === 'path' ? MAT.SOIL : MAT.ROAD);
        }) as [number, number, number];
        // Ears turn positively in x and z, which with y up makes them look down; swapping two
        // corners turns them to the sky.
        b.tri(one, three, two);
      }
    }
  }
}

function strips(pts: readonly Point[], w: number): Point[][] {
  return pts.slice(1).map(([x, z], at) => {
    const [px, pz] = pts[at]!;
    // A repeated point has length 0; the 1 avoids dividing by it, and the strip shrinks to a point
    // from which earClip cuts nothing.
    const length = Math.hypot(x - px, z - pz) || 1;
    const [nx, nz] = [(-(z - pz) / length) * (w / 2), ((x - px) / length) * (w / 2)];
    return [
      [px - nx, pz - nz],
      [x - nx, z - nz],
      [x + nx, z + nz],
      [px + nx, pz + nz],
    ];
  });
}

/** White paint on the street. */
export function paintMesh({ w }: Scene, chunk: Chunk, { a, b: end, w: width, y }: Paint): void {
  const length = Math.hypot(end[0] - a[0], end[1] - a[1]) || 1;
  const [nx, nz] = [(-(end[1] - a[1]) / length) * (width / 2), ((end[0] - a[0]) / length) * (width / 2)];
  // Without a y of its own the paint lies 0.092 above the land, over patches at 0.07. Height is
  // taken on the middle line, so both corners of an end are level.
  const high = ([x, z]: Point) => (y ?? w.terrainH(x, z) + 0.08) + 0.012;
  const place = ([x, z]: Point, sign: number) => [x + nx * sign, high([x, z]), z + nz * sign] as const;
  chunk
    .g('surf')
    .quad(place(a, 1), place(end, 1), place(end, -1), place(a, -1), surf('paint', 226), MAT.ROAD, null, [0, 1, 0]);
}
