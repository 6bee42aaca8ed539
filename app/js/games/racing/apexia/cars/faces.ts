/*
 * Turns corners into faces of a Batch, and sees to it that they go round the right way. flatFace
 * hands one normal for all corners to orientedFace, which compares it with normalOfFace, reverses
 * the order if need be and passes the result to emitFace. Both prismX and slab build their solids
 * from flatFace, so they need not care about the order of their corners. appendBatch goes past all
 * this and copies finished data.
 */
import { type Batch, type Colour, type Place, unit } from '../scene/batch.ts';

/** A quad or a triangle, each corner with a normal of its own. */
export function emitFace(
  b: Batch,
  corners: readonly Place[],
  normals: readonly Place[],
  colour: Colour,
  mat = 0,
  uv: readonly number[] | null = null,
): void {
  b.need(corners.length, corners.length === 4 ? 6 : 3);
  // Read after need, so that the indices start at the count the corners are really written from.
  const first = b.n;
  corners.forEach(([x, y, z], at) => {
    b.v(x, y, z, uv ? uv[at * 2]! : b.uvw[0], uv ? uv[at * 2 + 1]! : b.uvw[1], ...normals[at]!, colour, mat);
  });
  if (corners.length === 4) b.quadIdx(first, first + 1, first + 2, first + 3);
  else b.tri(first, first + 1, first + 2);
}

/** After Newell: it also knows what to do with a corner that is there twice. */
export function normalOfFace(corners: readonly Place[]): Place {
  // Not of length one: the result is twice the area long. (0,0,0), (1,0,0), (0,1,0) give [0, 0,
  // 1], towards the side from which the corners run anticlockwise.
  let [x, y, z] = [0, 0, 0];
  corners.forEach((a, at) => {
    const b = corners[(at + 1) % corners.length]!;
    x += (a[1] - b[1]) * (a[2] + b[2]);
    y += (a[2] - b[2]) * (a[0] + b[0]);
    z += (a[0] - b[0]) * (a[1] + b[1]);
  });
  return [x, y, z];
}

/** Goes round so that it is seen from where its normals point; what has no area is dropped. */
export function orientedFace(
  b: Batch,
  corners: readonly Place[],
  normals: readonly Place[],
  colour: Colour,
  mat = 0,
  uv: readonly number[] | null = null,
): void {
  const [x, y, z] = normalOfFace(corners);
  if (Math.hypot(x, y, z) < 1e-9) return;
  // Only the sign counts: below zero, the corners go round against their normals taken together.
  const sum = normals.reduce((all, n) => all + n[0] * x + n[1] * y + n[2] * z, 0);
  if (sum >= 0) emitFace(b, corners, normals, colour, mat, uv);
  else {
    // The pairs are reversed along with the corners, but u stays before v: 0,1, 1,1, 1,0, 0,0
    // becomes 0,0, 1,0, 1,1, 0,1.
    const turned = uv && corners.flatMap((_, at) => uv.slice((corners.length - 1 - at) * 2, (corners.length - at) * 2));
    emitFace(b, corners.toReversed(), normals.toReversed(), colour, mat, turned);
  }
}
export const flatFace = (
  b: Batch,
  corners: readonly Place[],
  normal: Place,
  colour: Colour,
  mat = 0,
  uv: readonly number[] | null = null,
): void =>
  orientedFace(
    b,
    corners,
    corners.map(() => normal),
    colour,
    mat,
    uv,
  );

/** A section of [z, y] points, drawn out across the car. */
export function prismX(
  b: Batch,
  section: readonly (readonly [z: number, y: number])[],
  x: number,
  colour: Colour,
  mat = 0,
  ox = 0,
): void {
  const cz = section.reduce((sum, [z]) => sum + z, 0) / section.length;
  const cy = section.reduce((sum, [, y]) => sum + y, 0) / section.length;
  section.forEach(([z, y], at) => {
    const [nz, ny] = section[(at + 1) % section.length]!;
    // Points from the average of the corners to the middle of this edge. That average has to lie
    // inside the section, or faces would turn inwards; the triangles closing the ends meet there
    // too.
    const out = unit([0, (y + ny) / 2 - cy, (z + nz) / 2 - cz]);
    flatFace(
      b,
      [
        [ox - x, y, z],
        [ox + x, y, z],
        [ox + x, ny, nz],
        [ox - x, ny, nz],
      ],
      out,
      colour,
      mat,
    );
    for (const side of [-1, 1])
      flatFace(
        b,
        [
          [ox + side * x, cy, cz],
          [ox + side * x, y, z],
          [ox + side * x, ny, nz],
        ],
        [side, 0, 0],
        colour,
        mat,
      );
  });
}

/** A box with axes of its own. */
export function slab(b: Batch, [x, y, z]: Place, ax: Place, ay: Place, az: Place, colour: Colour, mat = 0): void {
  // i, j and k run from -1 to 1, so the axes are half lengths: an ax of [0.2, 0, 0] makes a slab
  // 0.4 wide.
  const at = (i: number, j: number, k: number): Place => [
    x + ax[0] * i + ay[0] * j + az[0] * k,
    y + ax[1] * i + ay[1] * j + az[1] * k,
    z + ax[2] * i + ay[2] * j + az[2] * k,
  ];
  const faces = [
    [ax, (s: number, i: number, j: number) => at(s, i, j)],
    [ay, (s: number, i: number, j: number) => at(i, s, j)],
    [az, (s: number, i: number, j: number) => at(i, j, s)],
  ] as const;
  for (const [axis, place] of faces)
    for (const s of [-1, 1])
      flatFace(
        b,
        [place(s, -1, -1), place(s, 1, -1), place(s, 1, 1), place(s, -1, 1)],
        unit([axis[0] * s, axis[1] * s, axis[2] * s]),
        colour,
        mat,
      );
}

/** Everything of another batch, behind what is there. */
export function appendBatch(target: Batch, source: Batch): void {
  // The finished parts come first, then the buffers still being filled.
  const parts = [...source.parts, { data: source.u8, idx: source.idx, nv: source.n, ni: source.ni }];
  for (const { data, idx, nv, ni } of parts) {
    target.need(nv, ni);
    const offset = target.n;
    target.u8.set(data.subarray(0, nv * 28), offset * 28);
    target.n += nv;
    // Indices count from the start of their own part. With 100 corners already in the target,
    // index 3 becomes 103.
    for (let at = 0; at < ni; at++) target.idx[target.ni + at] = idx[at]! + offset;
    target.ni += ni;
  }
}
