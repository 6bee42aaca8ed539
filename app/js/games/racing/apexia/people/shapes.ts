/*
 * Builds the solids that bodies and heads are made of. Tubes, balls, strands, garments and pieces
 * of skull each work out rows of points and pass them to one grid function, which writes vertices,
 * normals and faces into the batch. Shapes on the head first go through a single mapping from two
 * angles to a place, so skin, hair and beard follow the same skull and differ by how far they
 * stand out. A smooth ramp shared by these shapes blends their edges.
 */
import { clamp, lerp } from '../core/math.ts';
import { type Batch, type Colour, cross, type Place, unit } from '../scene/batch.ts';

/** Height, two radii, and where the middle is; a colour and a material of its own, and how far down the picture. */
export type Ring = readonly [
  y: number,
  rx: number,
  rz: number,
  cz?: number,
  cx?: number,
  colour?: Colour | undefined,
  mat?: number | undefined,
  v?: number,
];
export type Uv = readonly [u: number, v: number];
export interface Row {
  points: readonly Place[];
  centre: Place;
  colour: Colour;
  mat: number;
  uv?: (j: number) => Uv;
}
const TURN = Math.PI * 2;
/**
 * A smooth step from 0 at a to 1 at b, flat at both ends and held beyond them. With a greater than
 * b it falls instead: ramp(1, 0, 0.25) is about 0.84. Equal ends give a sudden step rather than a
 * division by zero.
 */
export const ramp = (a: number, b: number, x: number): number => {
  const t = clamp((x - a) / (b - a || 1e-9), 0, 1);
  return t * t * (3 - 2 * t);
};

/** Rows of points, joined by faces that look away from the middle of their row. */
export function grid(b: Batch, rows: readonly Row[], isOpen = false): void {
  // Taken from the first row, so the other rows need the same number of points.
  const n = rows[0]!.points.length;
  b.need(rows.length * (n + 1), (rows.length - 1) * n * 6);
  const first = b.n;
  // A closed row repeats its first point as an extra last vertex. The place is the same, but the
  // picture coordinate may differ there, which lets a picture run right round without folding back
  // at the seam.
  const wide = isOpen ? n : n + 1;
  for (const { points, centre, colour, mat, uv } of rows)
    for (let j = 0; j < wide; j++) {
      const p = points[j % n]!;
      const [u, v] = uv?.(j) ?? b.uvw;
      // Normals point from the row's centre through the point, not square to the faces, so the
      // shading is smooth and depends on where the centre is put.
      const normal = unit([p[0] - centre[0], p[1] - centre[1], p[2] - centre[2]]);
      b.v(p[0], p[1], p[2], u, v, ...normal, colour, mat);
    }
  for (let i = 0; i + 1 < rows.length; i++)
    for (let j = 0; j + 1 < wide; j++) {
      const [a, c] = [first + i * wide + j, first + (i + 1) * wide + j];
      // Each face is turned to whoever stands outside.
      const [p, q, r] = [rows[i]!.points[j]!, rows[i]!.points[(j + 1) % n]!, rows[i + 1]!.points[j]!];
      // The cross product of two edges tells which way the face would look, and its sign against
      // the direction from the centre picks the winding. Callers may therefore list points in
      // either direction. A row collapsed to one point gives a zero product and leaves nothing to
      // judge by.
      const face = cross([q[0] - p[0], q[1] - p[1], q[2] - p[2]], [r[0] - p[0], r[1] - p[1], r[2] - p[2]]);
      const out = rows[i]!.centre;
      const isOut = face[0] * (p[0] - out[0]) + face[1] * (p[1] - out[1]) + face[2] * (p[2] - out[2]) >= 0;
      if (isOut) b.quadIdx(a, a + 1, c + 1, c);
      else b.quadIdx(a, c, c + 1, a + 1);
    }
}

/**
 * The rings are joined as they come and the two ends stay open. A ring without a colour or
 * material of its own takes the one passed in.
 */
export function tube(b: Batch, rings: readonly Ring[], n: number, colour: Colour, mat = 0): void {
  grid(
    b,
    rings.map(([y, rx, rz, cz = 0, cx = 0, own = colour, material = mat]) => ({
      centre: [cx, y, cz],
      colour: own,
      mat: material,
      points: Array.from({ length: n }, (_, j): Place => {
        const t = (TURN * j) / n;
        return [cx + rx * Math.cos(t), y, cz + rz * Math.sin(t)];
      }),
    })),
  );
}

export function blob(
  b: Batch,
  [cx, cy, cz]: Place,
  [rx, ry, rz]: Place,
  nu: number,
  nv: number,
  colour: Colour,
  mat = 0,
  uv?: Uv,
): void {
  grid(
    b,
    Array.from({ length: nv + 1 }, (_, i): Row => {
      const th = (Math.PI * i) / nv;
      // The poles stay tiny rings of 2% of the radius, as grid needs some width in a row to tell
      // which way its faces look.
      const k = Math.max(Math.sin(th), 0.02);
      return {
        centre: [cx, cy, cz],
        colour,
        mat,
        points: Array.from({ length: nu }, (__, j): Place => {
          const ph = (TURN * j) / nu;
          return [cx + Math.cos(ph) * rx * k, cy - Math.cos(th) * ry, cz + Math.sin(ph) * rz * k];
        }),
        ...(uv && { uv: () => uv }),
      };
    }),
  );
}

/**
 * Sweeps a circle along the points, with one radius for each. The ends are not closed, so a small
 * last radius is what makes a tip.
 */
export function strand(
  b: Batch,
  points: readonly Place[],
  radii: readonly number[],
  n: number,
  colour: Colour,
  uv?: (along: number, round: number) => Uv,
  mat = 0,
): void {
  grid(
    b,
    points.map((p, i): Row => {
      // The direction at a point runs between its neighbours; at either end the point stands in
      // for the missing one.
      const [a, c] = [points[i - 1] ?? p, points[i + 1] ?? p];
      const tangent = unit([c[0] - a[0], c[1] - a[1], c[2] - a[2]]);
      let side = cross(tangent, [0, 0, 1]);
      // A strand running almost along z, within about 11.5 degrees, gives a cross product too
      // short to be a steady direction, so x is used instead.
      if (Math.hypot(...side) < 0.2) side = cross(tangent, [1, 0, 0]);
      side = unit(side);
      const third = cross(side, tangent);
      const r = radii[i]!;
      return {
        centre: p,
        colour,
        mat,
        points: Array.from({ length: n }, (_, j): Place => {
          const t = (TURN * j) / n;
          return [0, 1, 2].map(
            (axis) => p[axis]! + side[axis]! * Math.cos(t) * r + third[axis]! * Math.sin(t) * r,
          ) as unknown as Place;
        }),
        ...(uv && { uv: (j: number) => uv(i / (points.length - 1), j / n) }),
      };
    }),
  );
}

/** A garment: open at the back, its picture in the middle of the front. */
export function wrap(b: Batch, rings: readonly Ring[], n: number, region: (u: number, v: number) => Uv): void {
  const white: Colour = [255, 255, 255, 255];
  grid(
    b,
    rings.map(
      ([y, rx, rz, cz = 0, cx = 0, colour = white, mat = 0, v]): Row => ({
        centre: [cx, y, cz],
        colour,
        mat,
        points: Array.from({ length: n + 1 }, (_, j): Place => {
          // Starts at the back, +z, and goes round by way of +x: j = n / 2 arrives at −z, the
          // front, where u is 0.5. The first and last points share a place but carry u = 0 and u =
          // 1.
          const t = Math.PI / 2 - TURN * (j / n);
          return [cx + rx * Math.cos(t), y, cz + rz * Math.sin(t)];
        }),
        ...(v !== undefined && { uv: (j: number) => region(j / n, v) }),
      }),
    ),
    true,
  );
}

/** What a head is measured by; its face looks to −z. */
export interface Skull {
  rx: number;
  ry: number;
  rz: number;
  jaw: number;
}
/** From the crown down, and from the middle of the face round. */
export function onHead({ rx, ry, rz, jaw }: Skull, th: number, ph: number, out = 0): Place {
  // Zero down to the middle of the head, so narrowing by the jaw, flattening and the chin touch
  // only the lower half.
  const low = ramp(Math.PI * 0.5, Math.PI, th);
  const taper = lerp(1, jaw, low);
  const sin = Math.sin(th);
  const front = Math.cos(ph);
  // The back of the skull is rounder, the chin comes forward.
  const deep = rz * (front > 0 ? 1 : 1.06) * (1 - low * 0.12);
  const chin = low * 0.018 * Math.max(0, front);
  return [Math.sin(ph) * sin * (rx + out) * taper, Math.cos(th) * (ry + out), -front * sin * (deep + out) - chin];
}

/** A part of a head: how far round it goes from the face, and between which angles from the crown. */
interface Patch {
  columns: number;
  rows: number;
  around: readonly [number, number];
  from: (ph: number) => number;
  to: (ph: number) => number;
}
/**
 * Samples the skull between two edges that may vary with the angle round the head. A function for
 * `out` receives the real angles th and ph, while `uv` receives shares from 0 to 1, round first
 * and then down.
 */
export function headPatch(
  b: Batch,
  skull: Skull,
  { columns, rows, around, from, to }: Patch,
  out: number | ((th: number, ph: number) => number),
  colour: Colour,
  mat = 0,
  uv?: (u: number, v: number) => Uv,
): void {
  grid(
    b,
    Array.from(
      { length: rows + 1 },
      (_, i): Row => ({
        centre: [0, 0, 0],
        colour,
        mat,
        points: Array.from({ length: columns + 1 }, (__, j): Place => {
          const ph = lerp(...around, j / columns);
          const th = lerp(from(ph), to(ph), i / rows);
          return onHead(skull, th, ph, typeof out === 'number' ? out : out(th, ph));
        }),
        ...(uv && { uv: (j: number) => uv(j / columns, i / rows) }),
      }),
    ),
    true,
  );
}

/** The same, as thick as its place in the patch wants it. */
export function patch(
  b: Batch,
  skull: Skull,
  { columns, rows, around, from, to }: Patch,
  thick: (v: number, u: number) => number,
  colour: Colour,
): void {
  // `thick` gets shares from 0 to 1, down first and then round, unlike the angles that headPatch
  // hands to its function.
  grid(
    b,
    Array.from(
      { length: rows + 1 },
      (_, i): Row => ({
        centre: [0, 0, 0],
        colour,
        mat: 0,
        points: Array.from({ length: columns + 1 }, (__, j): Place => {
          const ph = lerp(...around, j / columns);
          return onHead(skull, lerp(from(ph), to(ph), i / rows), ph, thick(i / rows, j / columns));
        }),
      }),
    ),
    true,
  );
}

/**
 * Falls to 0 on all four sides of a patch and is 1 from a sixth of the width and a fifth of the
 * height inwards. The 0.002 added by its users keeps the rim just off the skin.
 */
const edge = (v: number, u: number) => Math.min(1, 6 * Math.min(u, 1 - u)) * Math.min(1, 5 * Math.min(v, 1 - v));
/**
 * Goatee and full beard both include the moustache; a kind not named here adds nothing.
 */
export function beard(b: Batch, skull: Skull, kind: unknown, colour: Colour): void {
  if (kind === 'moustache' || kind === 'goatee' || kind === 'full')
    patch(
      b,
      skull,
      {
        columns: 6,
        rows: 2,
        around: [-0.42, 0.42],
        from: () => 1.93,
        to: (ph) => 2.03 + 0.08 * ramp(0.2, 0.42, Math.abs(ph)),
      },
      (v, u) => 0.002 + 0.006 * edge(v, u),
      colour,
    );
  if (kind === 'goatee')
    patch(
      b,
      skull,
      { columns: 4, rows: 3, around: [-0.3, 0.3], from: () => 2.24, to: () => 2.68 },
      (v, u) => 0.002 + 0.008 * edge(v, u),
      colour,
    );
  if (kind === 'full')
    patch(
      b,
      skull,
      {
        columns: 12,
        rows: 4,
        around: [-1.5, 1.5],
        // Columns stand 0.25 apart, so the middle three start at 2.22 and leave the mouth free
        // below the moustache, while those at ±0.5 start near 2.0 and the outer ones rise to 1.72
        // as whiskers.
        from: (ph) => (Math.abs(ph) < 0.32 ? 2.22 : 1.72 + 0.3 * ramp(1.1, 0.4, Math.abs(ph))),
        to: () => 2.78,
      },
      (v, u) => 0.002 + 0.011 * Math.min(1, 8 * Math.min(u, 1 - u)) * Math.min(1, 4 * v + 0.2),
      colour,
    );
}
