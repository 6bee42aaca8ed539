/*
 * Makes the parts that landmarks are put together from: walls, roofs, turned bodies, gables,
 * clocks and ornaments. Flat walls and roofs go through tiled, which cuts them into quads for tq,
 * while round bodies go through lathe; both get their picture coordinates from markUv. The drawing
 * functions only add to the batch they are given and keep nothing themselves. The order of corners
 * decides which way a face looks, so a starting point and its directions belong together and
 * should be changed together.
 */
import { type Mark, markUv, WHITE as PLAIN } from '../pictures/marks.ts';
import { type Batch, type Colour, col, MAT, type Place, shade } from './batch.ts';

type Pair = readonly [number, number];
/** What of a picture is shown: left, top, right, lower edge, from 0 to 1. */
type Part = readonly [u0: number, v0: number, u1: number, v1: number];
/**
 * The order of these four depends on who reads them: roofX and roofZ take x0, x1, z0, z1, but
 * walls4 takes x0, z0, x1, z1. The compiler can't notice a mix-up.
 */
type Plan = readonly [number, number, number, number];
/** A face by its first corner and two directions. */
interface Side {
  from: Place;
  /**
   * Has to be of length 1, and so does up, because length and height are measured in steps of
   * them.
   */
  along: Place;
  up: Place;
  length: number;
  height: number;
}
export type Flat = readonly (readonly [u: number, v: number])[];
/**
 * The fourth number is 255 here, whereas WIN stops at 250: WIN(0.7) ends in 175 and WIN(1) in 250.
 */
const white: Colour = [255, 255, 255, 255];
/** Faces with windows, and how brightly these are lit at night. */
export const WIN = (k: number): Colour => [255, 255, 255, Math.round(Math.min(1, k) * 250)];
const add = (a: Place, b: Place, k = 1): Place => [a[0] + b[0] * k, a[1] + b[1] * k, a[2] + b[2] * k];

/** One quad that shows a window of a region. */
export function tq(
  b: Batch,
  region: Mark,
  corners: readonly [Place, Place, Place, Place],
  colour = white,
  mat = 0,
  part: Part = [0, 0, 1, 1],
): void {
  b.quad(...corners, colour, mat, markUv(region, ...part));
}

/**
 * Lays a quad of its own for each repeat of the picture, so coordinates never leave the region.
 * The face looks towards along × up: along +x and up +y make a wall that looks to +z.
 */
export function tiled(
  b: Batch,
  region: Mark,
  { from, along, up, length, height }: Side,
  [ta, tb]: Pair,
  colour = white,
  mat = 0,
): void {
  // The margin of 0.001 keeps rounding from adding a sliver at the end. A tile size of 0 would
  // never finish the loop, and a length of 0 draws nothing.
  for (let a0 = 0; a0 < length - 0.001; a0 += ta) {
    const a1 = Math.min(length, a0 + ta);
    for (let c0 = 0; c0 < height - 0.001; c0 += tb) {
      const c1 = Math.min(height, c0 + tb);
      const at = (a: number, c: number) => add(add(from, along, a), up, c);
      // The last tile is cut, not squeezed. A length of 10 in tiles of 4 ends in a piece of 2 that
      // shows u from 0 to 0.5; a last row of half height shows v from 0.5 to 1, the lower half of
      // the picture.
      tq(b, region, [at(a0, c0), at(a1, c0), at(a1, c1), at(a0, c1)], colour, mat, [
        0,
        1 - (c1 - c0) / tb,
        (a1 - a0) / ta,
        1,
      ]);
    }
  }
}

/**
 * Two slopes with the ridge along z, halfway between x0 and x1; the gable ends stay open for the
 * caller to close.
 */
export function roofZ(
  b: Batch,
  region: Mark,
  [x0, x1, z0, z1]: Plan,
  [eaves, ridge]: Pair,
  colour: Colour,
  tile = 4,
): void {
  const [h, hw] = [ridge - eaves, (x1 - x0) / 2];
  // Dividing by the slope's length makes `up` a unit vector. A half width of 8.5 and a rise of 12
  // give a slope of about 14.7, and tiles are measured along that, not on the ground.
  const sl = Math.hypot(hw, h);
  tiled(
    b,
    region,
    { from: [x0, eaves, z0], along: [0, 0, 1], up: [hw / sl, h / sl, 0], length: z1 - z0, height: sl },
    [tile, tile],
    colour,
  );
  tiled(
    b,
    region,
    { from: [x1, eaves, z1], along: [0, 0, -1], up: [-hw / sl, h / sl, 0], length: z1 - z0, height: sl },
    [tile, tile],
    colour,
  );
}
/**
 * The same roof turned by a quarter, with its ridge along x and halfway between z0 and z1.
 */
export function roofX(
  b: Batch,
  region: Mark,
  [x0, x1, z0, z1]: Plan,
  [eaves, ridge]: Pair,
  colour: Colour,
  tile = 4,
): void {
  const [h, hd] = [ridge - eaves, (z1 - z0) / 2];
  const sl = Math.hypot(hd, h);
  tiled(
    b,
    region,
    { from: [x1, eaves, z0], along: [-1, 0, 0], up: [0, h / sl, hd / sl], length: x1 - x0, height: sl },
    [tile, tile],
    colour,
  );
  tiled(
    b,
    region,
    { from: [x0, eaves, z1], along: [1, 0, 0], up: [0, h / sl, -hd / sl], length: x1 - x0, height: sl },
    [tile, tile],
    colour,
  );
}

/**
 * Every side begins with a fresh tile at its own first corner, so windows stay whole only where
 * both the side and the height are multiples of the tile. Top and bottom stay open.
 */
export function walls4(
  b: Batch,
  region: Mark,
  [x0, z0, x1, z1]: Plan,
  [y0, y1]: Pair,
  tile: Pair,
  colour?: Colour,
  mat?: number,
): void {
  const side = (from: Place, along: Place, length: number) =>
    tiled(b, region, { from, along, up: [0, 1, 0], length, height: y1 - y0 }, tile, colour, mat);
  side([x0, y0, z1], [1, 0, 0], x1 - x0);
  side([x1, y0, z0], [-1, 0, 0], x1 - x0);
  side([x1, y0, z1], [0, 0, -1], z1 - z0);
  side([x0, y0, z0], [0, 0, 1], z1 - z0);
}
/**
 * Takes two opposite corners, the lower one first, where b.box takes a centre and half sizes.
 * There is no underside.
 */
export function tbox(
  b: Batch,
  region: Mark,
  [x0, y0, z0]: Place,
  [x1, y1, z1]: Place,
  tile: number,
  colour?: Colour,
  mat?: number,
): void {
  walls4(b, region, [x0, z0, x1, z1], [y0, y1], [tile, tile], colour, mat);
  tiled(
    b,
    region,
    { from: [x0, y1, z1], along: [1, 0, 0], up: [0, 0, -1], length: x1 - x0, height: z1 - z0 },
    [tile, tile],
    colour,
    mat,
  );
}

/** A picture that goes round, where its first edge lies, and whether each face and its whole height have one. */
interface Picture {
  region?: Mark | undefined;
  from?: number;
  isTiled?: boolean;
  /**
   * Shows the picture's full height on each step of the profile, however long that step is.
   */
  isTall?: boolean;
}
export type Profile = readonly (readonly [radius: number, height: number])[];
/** Turns a profile about a vertical axis. Flat faces keep their edges; round ones, and a picture on each, when asked. */
export function lathe(
  b: Batch,
  [cx, cz]: Pair,
  profile: Profile,
  n: number,
  colour: Colour,
  mat = 0,
  { region, from = 0, isTiled = true, isTall = false }: Picture = {},
): void {
  // The profile has to run upwards, and inwards where it closes a top. Reversed, its faces would
  // look towards the axis. A radius of 0 folds the quad into a triangle.
  for (let i = 0; i + 1 < profile.length; i++) {
    const [[r0, y0], [r1, y1]] = [profile[i]!, profile[i + 1]!];
    for (let k = 0; k < n; k++) {
      const [a, c] = [from + (k / n) * 2 * Math.PI, from + ((k + 1) / n) * 2 * Math.PI];
      const at = (angle: number, r: number, y: number): Place => [
        cx + Math.cos(angle) * r,
        y,
        cz + Math.sin(angle) * r,
      ];
      // A step shorter than 4 shows a matching share of the picture; a longer one stretches the
      // whole picture over itself. That is why tall plain walls are first cut up by bands.
      const high = isTall ? 1 : Math.min(1, Math.hypot(r1 - r0, y1 - y0) / 4);
      const uv = region ? markUv(region, 0, 0, isTiled ? 1 : 0.5, high) : null;
      // Without a picture the faces are shaded by angle, from 0.84 to 1, so that the edges show.
      // (a + c) / 4 is half the middle angle, and so the pattern meets itself after a full turn.
      const own = region ? colour : shade(colour, 0.84 + 0.16 * Math.abs(Math.cos((a + c) / 4 + 0.6)));
      b.quad(at(c, r0, y0), at(a, r0, y0), at(a, r1, y1), at(c, r1, y1), own, mat, uv);
    }
  }
}
/**
 * The last point is y1 itself, so the last band may be lower than the others: 1.2 to 24.5 in steps
 * of 3.9 gives five full bands and one of 3.8.
 */
export const bands = (radius: number, y0: number, y1: number, step: number): Profile => {
  const out: [number, number][] = [];
  for (let y = y0; y < y1 - 0.001; y += step) out.push([radius, y]);
  return [...out, [radius, y1]];
};

/**
 * [nx, nz] is the direction it looks in, of length 1, and r is half the side of the square. The
 * caller has to place it a little in front of the wall, as nothing is added here.
 */
export function clockFace(b: Batch, x: number, y: number, z: number, nx: number, nz: number, r: number): void {
  const [rx, rz] = [nz, -nx];
  const at = (s: number, u: number): Place => [x + rx * s * r, y + u * r, z + rz * s * r];
  tq(b, 'clock', [at(-1, -1), at(1, -1), at(1, 1), at(-1, 1)], [255, 255, 255, 255], MAT.LAMP);
}

/** A side of a building, along it, up it, and out of it. */
export interface Face {
  /**
   * Goes s along, y up from the origin of the face and d outwards; a negative d lies behind the
   * wall.
   */
  P(s: number, y: number, d?: number): Place;
  rect(s0: number, y0: number, s1: number, y1: number, colour: Colour, mat?: number): void;
  tri(
    a: readonly [number, number],
    b: readonly [number, number],
    c: readonly [number, number],
    colour: Colour,
    mat?: number,
  ): void;
}
export function face(b: Batch, o: Place, along: Place, out: Place, region?: Mark, tile = 4): Face {
  // The heights of `along` and `out` are ignored, so both have to be level. They must also fit
  // together, with along × up equal to out, or the faces turn their backs.
  const P: Face['P'] = (s, y, d = 0) => [o[0] + along[0] * s + out[0] * d, o[1] + y, o[2] + along[2] * s + out[2] * d];
  return {
    P,
    rect(s0, y0, s1, y1, colour, mat = 0) {
      if (region)
        tiled(
          b,
          region,
          { from: P(s0, y0), along, up: [0, 1, 0], length: s1 - s0, height: y1 - y0 },
          [tile, tile],
          colour,
          mat,
        );
      else b.quad(P(s0, y0), P(s1, y0), P(s1, y1), P(s0, y1), colour, mat);
    },
    // Triangles stay plain even when the face has a region; only rect shows the picture.
    tri(a, c, d, colour, mat = 0) {
      b.triangle(P(...a), P(...c), P(...d), colour, mat);
    },
  };
}

/**
 * Stacks n slabs, each narrower by W / (2n) on either side. With W = 17 and n = 7 that is 1.21 a
 * step, and the top slab is W / n, about 2.43, wide.
 */
export function stepGable(
  b: Batch,
  f: Face,
  [W, H]: Pair,
  n: number,
  { wall, steps, cap }: Record<'wall' | 'steps' | 'cap', Colour>,
  depth: number,
): void {
  for (let k = 0; k < n; k++) {
    const s0 = (k * W) / (2 * n);
    const s1 = W - s0;
    const [y0, y1] = [(k * H) / n, ((k + 1) * H) / n];
    f.rect(s0, y0, s1, y1, wall);
    b.quad(f.P(s1, y0, -depth), f.P(s0, y0, -depth), f.P(s0, y1, -depth), f.P(s1, y1, -depth), steps);
    b.quad(f.P(s0, y0, -depth), f.P(s0, y0), f.P(s0, y1), f.P(s0, y1, -depth), steps);
    b.quad(f.P(s1, y0), f.P(s1, y0, -depth), f.P(s1, y1, -depth), f.P(s1, y1), steps);
    // The cap sticks out by 0.08 all round and covers the ledge that the next, narrower slab
    // leaves free.
    const [a, c] = [s0 - 0.08, s1 + 0.08];
    b.quad(f.P(a, y1, 0.08), f.P(c, y1, 0.08), f.P(c, y1, -depth - 0.08), f.P(a, y1, -depth - 0.08), cap);
  }
}

/**
 * Fans triangles out from the average of the points and joins the last one to the first. This only
 * fills the outline properly if every edge can be seen from that average; a deeply notched shape
 * would spill over.
 */
export function flat(b: Batch, points: Flat, o: Place, ex: Place, ey: Place, colour: Colour, mat = 0): void {
  const middle = [0, 1].map((axis) => points.reduce((sum, point) => sum + point[axis]!, 0) / points.length);
  const at = (u: number, v: number) => add(add(o, ex, u), ey, v);
  for (const [i, p] of points.entries()) {
    const q = points[(i + 1) % points.length]!;
    b.triangle(at(middle[0]!, middle[1]!), at(...p), at(...q), colour, mat);
  }
}
const bird: Flat = [
  [-0.5, 0],
  [0.3, 0],
  [0.55, 0.4],
  [0.62, 0.78],
  [0.44, 0.92],
  [0.34, 0.66],
  [0.02, 0.52],
  [-0.3, 0.98],
  [-0.62, 0.5],
];
export function rooster(b: Batch, x: number, y: number, z: number, s: number, colour: Colour): void {
  // The outline is raised by 0.12 to make room for the foot, so the highest point lies 1.1 · s
  // above y. With s = 2 that is 2.2.
  const own: Flat = bird.map(([u, v]) => [u * s, (v + 0.12) * s]);
  flat(b, own, [x, y, z], [1, 0, 0], [0, 1, 0], colour, MAT.TRIM);
  // It is seen from both banks.
  flat(b, own.toReversed(), [x, y, z], [1, 0, 0], [0, 1, 0], colour, MAT.TRIM);
  b.box(x, y + 0.06 * s, z, 0.03 * s, 0.07 * s, 0.03 * s, colour, MAT.TRIM);
}
/**
 * h is the full height above y; the widths of the bars and the slanted one near the foot scale
 * with it.
 */
export function cross(b: Batch, x: number, y: number, z: number, h: number, colour: Colour): void {
  b.box(x, y + h / 2, z, 0.05 * h, h / 2, 0.05 * h, colour, MAT.TRIM);
  b.box(x, y + 0.72 * h, z, 0.3 * h, 0.04 * h, 0.04 * h, colour, MAT.TRIM);
  b.box(x, y + 0.88 * h, z, 0.16 * h, 0.035 * h, 0.035 * h, colour, MAT.TRIM);
  b.beam([x - 0.2 * h, y + 0.26 * h, z], [x + 0.2 * h, y + 0.4 * h, z], 0.035 * h, colour, MAT.TRIM);
}
/**
 * Two cones share one rim of ten points: a shallow one, 0.15 · r deep, is the bowl, and a deeper
 * one, 0.5 · r, is the back. [nx, nz] points out of the bowl and should have length 1.
 */
export function dish(b: Batch, [cx, cy, cz]: Place, [nx, nz]: Pair, r: number, colour: Colour, back: Colour): void {
  const rim = Array.from({ length: 10 }, (_, i): Place => {
    const t = (i / 10) * 2 * Math.PI;
    return [cx - nz * Math.cos(t) * r, cy + Math.sin(t) * r, cz + nx * Math.cos(t) * r];
  });
  const behind = (k: number): Place => [cx - k * r * nx, cy, cz - k * r * nz];
  for (const [i, p] of rim.entries()) {
    const q = rim[(i + 1) % 10]!;
    b.triangle(behind(0.15), q, p, colour);
    b.triangle(behind(0.5), p, q, back);
  }
}
/**
 * An open storey from y0 to y1: a floor, a dark core, eight posts at radius rp and a railing near
 * rf. It has no ceiling, so the caller has to go on building at y1.
 */
export function gallery(b: Batch, [cx, cz]: Pair, [y0, y1]: Pair, [rp, rf]: Pair, colour: Colour, dark: Colour): void {
  lathe(
    b,
    [cx, cz],
    [
      [0.01, y0 - 0.02],
      [rf, y0],
      [rf, y0 + 0.25],
      [0, y0 + 0.25],
    ],
    8,
    colour,
  );
  b.cyl(cx, y0 + 0.25, cz, 0.6 * rp, y1 - y0 - 0.25, 8, dark);
  for (let i = 0; i < 8; i++) {
    // The eighth of a half turn puts the posts at the corners of eight-sided bodies that start at
    // π / 8, as the copper ones in marks.ts do.
    const a = Math.PI / 8 + (i * Math.PI) / 4;
    const at = (r: number): [number, number] => [cx + Math.cos(a) * r, cz + Math.sin(a) * r];
    const [px, pz] = at(rp);
    b.box(px, (y0 + y1) / 2 + 0.12, pz, 0.13, (y1 - y0) / 2 - 0.12, 0.13, colour);
    const [qx, qz] = at(rf - 0.08);
    b.box(qx, y0 + 0.7, qz, 0.05, 0.45, 0.05, colour);
  }
  lathe(
    b,
    [cx, cz],
    [
      [rf - 0.05, y0 + 1.05],
      [rf - 0.05, y0 + 1.18],
    ],
    12,
    colour,
  );
}
/**
 * Two different constants leave here: PLAIN is the WHITE of the pictures module, while WHITE is
 * the default colour of tq and tiled.
 */
export { col, PLAIN, white as WHITE };
