/*
 * Builds one wheel, tyre and rim, as a batch around its axle. wheelDims derives the measures from
 * the car, its tread and the end it sits at; buildWheel then lays rings of faces from the tread
 * inwards and fills the rim with spokes, with a plain disc and holes, or with two tinted rings
 * when the kind is not full. A cap over the hub closes every kind. Faces go through orientedFace,
 * so the normals given here decide which side is seen.
 */
import { clamp, TAU } from '../core/math.ts';
import { Batch, type Colour, col, MAT, type Place, shade } from '../scene/batch.ts';
import type { Car } from './catalogue.ts';
import { orientedFace } from './faces.ts';
import { PLAIN } from './skin-layout.ts';

/** How far the face sits inside the tyre, how much of it is metal, and what it is made of. */
interface Rim {
  /**
   * In metres, measured inwards from the outer side of the tyre; wheelDims takes it off half the
   * width to get xf.
   */
  dish: number;
  /**
   * Only the simplified kinds use it, to mix the metal with the dark behind it.
   */
  cover: number;
  /**
   * None means a closed disc with eight holes. Half angles have to stay under PI / spokes to leave
   * gaps: for five that is 0.628.
   */
  spokes: number;
  /** Half angles of a spoke at the hub and at the rim, and how far it is twisted. */
  wide: readonly [number, number];
  /**
   * In radians, added at the rim end only, so the spoke slants while its root stays put.
   */
  twist: number;
  col: string;
  chrome?: boolean;
}
export const RIMS: Readonly<Record<string, Rim>> = {
  steel: { dish: 0.04, cover: 0.9, spokes: 0, wide: [0, 0], twist: 0, col: '#9a9ea2', chrome: true },
  white: { dish: 0.03, cover: 0.95, spokes: 0, wide: [0, 0], twist: 0, col: '#f0ece2', chrome: true },
  disc: { dish: 0.02, cover: 0.85, spokes: 0, wide: [0, 0], twist: 0, col: '#b8bcc0' },
  holes: { dish: 0.05, cover: 0.7, spokes: 5, wide: [0.5, 0.42], twist: 0, col: '#c8b070' },
  five: { dish: 0.03, cover: 0.45, spokes: 5, wide: [0.32, 0.19], twist: 0, col: '#b4b8bc' },
  six: { dish: 0.03, cover: 0.4, spokes: 6, wide: [0.24, 0.12], twist: 0, col: '#a8acb0' },
  multi: { dish: 0.02, cover: 0.5, spokes: 9, wide: [0.15, 0.12], twist: 0, col: '#b0b4b8' },
  mesh: { dish: 0.05, cover: 0.5, spokes: 14, wide: [0.07, 0.045], twist: 0.2, col: '#d0ccc0' },
  dish: { dish: 0.07, cover: 0.6, spokes: 10, wide: [0.14, 0.15], twist: 0, col: '#c0c4c8', chrome: true },
  wire: { dish: 0.05, cover: 0.3, spokes: 20, wide: [0.03, 0.02], twist: 0.25, col: '#d4d8dc', chrome: true },
  twist: { dish: 0.02, cover: 0.45, spokes: 7, wide: [0.2, 0.1], twist: 0.38, col: '#8e9296' },
};
const retro = new Set(['steel', 'white', 'dish', 'wire']);
export type Tread = 'road' | 'sport' | 'slick' | 'rally' | 'offroad';

export function wheelDims({ sh, year, country, cla }: Car, tread: Tread = 'road', rear = false) {
  const style = RIMS[sh.rims] ? sh.rims : 'five';
  // A body 1.75 wide gives 0.2 + 0.03 = 0.23; the rear wheels get 2 cm more if the car has arches.
  const w = 0.2 + (sh.wid - 1.55) * 0.15 + (rear && sh.arches ? 0.02 : 0);
  const base =
    sh.suv || sh.van ? 0.6 : year < 1975 ? 0.56 : country === 'su' || country === 'lv' ? 0.6 : cla ? 0.7 : 0.64;
  // Added to the rim's share of the radius, not to the wheel's: sport tyres get lower walls, rally
  // tyres higher ones, and R stays the same.
  const more = tread === 'sport' || tread === 'slick' ? 0.03 : tread === 'rally' || tread === 'offroad' ? -0.03 : 0;
  const rr = sh.wr * clamp(base + more, 0.5, 0.76);
  return { style, R: sh.wr, w, rr, rb: 0.93 * rr, xf: w / 2 - RIMS[style]!.dish };
}

const rubber = col('#1b1b1d');

/** The axle lies along x, and the face looks towards +x. */
export function buildWheel(
  car: Car,
  { tread = 'road' as Tread, kind = 'full' as 'full' | 'blur' | 'far', rear = false } = {},
): Batch {
  const { style, R, w, rr, rb, xf } = wheelDims(car, tread, rear);
  const rim = RIMS[style]!;
  const b = new Batch(512);
  b.uvw = PLAIN;
  const count = kind === 'far' ? 10 : 18;
  const face = col(rim.col);
  const metal = rim.chrome ? MAT.CHROME : MAT.TRIM;
  const place = (x: number, p: number, a: number): Place => [x, p * Math.cos(a), p * Math.sin(a)];
  // pa and pb are [x, radius] pairs and na is [along the axle, away from it]. Normals follow the
  // angle of each corner, so the ring looks round in spite of its few pieces.
  const band = (
    pa: readonly [number, number],
    pb: readonly [number, number],
    na: readonly [number, number],
    colour: Colour,
    mat = 0,
  ) => {
    for (let k = 0; k < count; k++) {
      const [a, c] = [(k / count) * TAU, ((k + 1) / count) * TAU];
      const n = (angle: number): Place => [na[0], na[1] * Math.cos(angle), na[1] * Math.sin(angle)];
      orientedFace(
        b,
        [place(pa[0], pa[1], a), place(pb[0], pb[1], a), place(pb[0], pb[1], c), place(pa[0], pa[1], c)],
        [n(a), n(a), n(c), n(c)],
        colour,
        mat,
      );
    }
  };
  const half = w / 2;
  band([-half + 0.02, R], [half - 0.02, R], [0, 1], rubber);
  band([half - 0.02, R], [half, R * 0.93], [0.7, 0.7], rubber);
  band([half, R * 0.93], [half - 0.01, rr], [1, 0], style === 'white' ? col('#e8e4da') : shade(rubber, 1.25));
  band([-half, R * 0.93], [-half + 0.02, R], [-0.7, 0.7], rubber);
  // The inside of the rim is seen from the axle's side, hence the normal pointing inwards with -1.
  band([half - 0.01, rr], [xf - 0.03, rb], [0.3, -1], shade(face, 0.8), metal);
  // Stands for spokes that are not drawn: cover 0.45 takes a red of 180 to 28 + 152 * 0.45,
  // rounded to 96.
  const mixed = (cover: number): Colour => [
    Math.round(28 + (face[0] - 28) * cover),
    Math.round(28 + (face[1] - 28) * cover),
    Math.round(30 + (face[2] - 30) * cover),
    255,
  ];
  if (kind !== 'full') {
    band([xf - 0.002, rb], [xf - 0.002, rb * 0.68], [1, 0], mixed(rim.cover), metal);
    band([xf - 0.004, rb * 0.68], [xf - 0.004, rb * 0.3], [1, 0], mixed(Math.min(1, rim.cover + 0.25)), metal);
  } else if (rim.spokes === 0) {
    band([xf, rb], [xf + 0.012, rb * 0.5], [1, 0.1], face, rim.chrome ? MAT.TRIM : metal);
    // The disc bulges by 12 mm towards its middle. Where the holes lie it reaches 7.6 mm at most,
    // so at 8 mm they stay just in front of it.
    for (let k = 0; k < 8; k++) hole(b, xf + 0.008, rb * 0.76, (k / 8) * TAU, rb * 0.075);
  } else {
    // The dark ground seen between the spokes, 5 cm behind the face.
    band([xf - 0.05, rb], [xf - 0.05, 0.02], [1, 0], col('#26272a'), MAT.TRIM);
    for (let k = 0; k < rim.spokes; k++) spoke(b, (k / rim.spokes) * TAU, rim, rb, xf, face, metal);
  }
  const cap = retro.has(style) ? MAT.CHROME : metal;
  // Wide enough to hide the roots of the spokes, which begin at 0.16 of rb.
  const hub = rb * (rim.spokes ? 0.26 : 0.44);
  for (let k = 0; k < 10; k++) {
    const [a, c] = [(k / 10) * TAU, ((k + 1) / 10) * TAU];
    orientedFace(
      b,
      [[xf + 0.024, 0, 0], place(xf + 0.01, hub, a), place(xf + 0.01, hub, c)],
      [
        [1, 0, 0],
        [0.8, Math.cos(a) * 0.6, Math.sin(a) * 0.6],
        [0.8, Math.cos(c) * 0.6, Math.sin(c) * 0.6],
      ],
      retro.has(style) ? col('#d8dade') : face,
      cap,
    );
  }
  return b;
}

/**
 * A dark six-sided patch with no depth, so x must lie in front of the disc or it would vanish
 * behind it.
 */
function hole(b: Batch, x: number, p: number, a: number, r: number): void {
  const [y, z] = [Math.cos(a) * p, Math.sin(a) * p];
  for (let k = 0; k < 6; k++) {
    const [i, j] = [(k / 6) * TAU, ((k + 1) / 6) * TAU];
    const normal: Place = [1, 0, 0];
    orientedFace(
      b,
      [
        [x, y, z],
        [x, y + Math.cos(i) * r, z + Math.sin(i) * r],
        [x, y + Math.cos(j) * r, z + Math.sin(j) * r],
      ],
      [normal, normal, normal],
      col('#2a2b2e'),
    );
  }
}

function spoke(
  b: Batch,
  a: number,
  { wide: [h0, h1], twist }: Rim,
  rb: number,
  x: number,
  colour: Colour,
  mat: number,
): void {
  // Nearly to the edge of the rim at 0.98, while the front falls back by 18 mm from hub to rim.
  const [r0, r1] = [rb * 0.16, rb * 0.98];
  const at = (r: number, angle: number, dx: number): Place => [x + dx, r * Math.cos(angle), r * Math.sin(angle)];
  const corners = [
    at(r0, a - h0, 0.006),
    at(r1, a + twist - h1, -0.012),
    at(r1, a + twist + h1, -0.012),
    at(r0, a + h0, 0.006),
  ];
  const normal: Place = [1, 0, 0];
  orientedFace(b, corners, [normal, normal, normal, normal], colour, mat);
  // The two long edges, as corner numbers, with the sign that turns the normal away from the
  // spoke. Each gets a darker wall 2 cm deep, which makes the flat front look solid.
  for (const [i, j, sign] of [
    [0, 1, -1],
    [3, 2, 1],
  ] as const) {
    // Taken at the hub angle a, leaving out twist and the narrowing; it only has to point to the
    // proper side.
    const out: Place = [0, -Math.sin(a) * sign, Math.cos(a) * sign];
    const [p, q] = [corners[i]!, corners[j]!];
    orientedFace(
      b,
      [p, q, [q[0] - 0.02, q[1], q[2]], [p[0] - 0.02, p[1], p[2]]],
      [out, out, out, out],
      shade(colour, 0.6),
      mat,
    );
  }
}
