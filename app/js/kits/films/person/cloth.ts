import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { lerp } from '../frame.ts';
import { K } from '../kit.ts';
import type { Dimensions } from '../rig.ts';
import type { Size } from './sizes.ts';

/** A height of a garment, half its width and depth there, and how far forward its middle lies. */
export type Row = readonly [y: number, a: number, b: number, c: number];

/** The garment at a height between its rows. */
export function rowAt(rows: readonly Row[], y: number): Row {
  const index = rows.findIndex(([height]) => height >= y);
  if (index < 0) return [...rows.at(-1)!];
  const row = rows[index]!;
  const before = rows[Math.max(0, index - 1)]!;
  const k = row === before ? 0 : clamp((y - before[0]) / (row[0] - before[0]));
  return [y, lerp(before[1], row[1], k), lerp(before[2], row[2], k), lerp(before[3], row[3], k)];
}

/** A place on the cloth; `layer` is how far it lies over the body. Angle 0 is the front. */
export const shellPoint = ([y, a, b, c]: Row, angle: number, layer: number): V => [
  (a + layer) * Math.sin(angle),
  y,
  c + (b + layer) * Math.cos(angle),
];
/** The angle at which the cloth is so far from the middle. */
export const openingAngle = ([, a]: Row, x: number, layer: number): number => Math.asin(clamp(x / (a + layer), -1, 1));
/** A place on a body by height and angle, lifted off it. */
export const surfaceAt = (rows: readonly Row[], y: number, angle: number, layer = 0): V =>
  shellPoint(rowAt(rows, y), angle, layer);

export interface ClothOptions {
  /** Where the opening lies: 0 at the front, π at the back. */
  turn?: number;
  /** Texture places run so often around and along. */
  uv?: readonly [number, number];
  /** Only between these angles, in place of an opening. */
  span?: readonly [number, number];
}

/** The cloth over all rows, with an opening so far to both sides of its middle. */
export function cloth(
  b: Builder,
  rows: readonly Row[],
  layer: number,
  opening: (y: number) => number,
  colour: Colour | ((angle: number, y: number) => Colour),
  columns = 26,
  { turn = 0, uv = [1, 1], span }: ClothOptions = {},
): void {
  const last = rows.length - 1;
  const angleAt = (row: Row, u: number) => {
    if (span) return span[0] + (span[1] - span[0]) * u;
    const edge = openingAngle(row, opening(row[0]), layer);
    return turn + edge + (2 * Math.PI - 2 * edge) * u;
  };
  b.grid(columns, last, (u, v) => {
    const at = Math.round(v * last);
    const row = rows[at]!;
    const angle = angleAt(row, u);
    const [low, high] = [rows[Math.max(0, at - 1)]!, rows[Math.min(last, at + 1)]!];
    const along = V3.sub(shellPoint(high, angle, layer), shellPoint(low, angle, layer));
    const around: V = [(row[1] + layer) * Math.cos(angle), 0, -(row[2] + layer) * Math.sin(angle)];
    const paint = readColour(typeof colour === 'function' ? colour(angle, row[0]) : colour);
    return b.vertex(shellPoint(row, angle, layer), V3.cross(around, along), paint, u * uv[0], v * uv[1]);
  });
}

/** The trim along both edges of an opening. */
export function trimStrip(
  b: Builder,
  rows: readonly Row[],
  layer: number,
  openX: (y: number) => number,
  width: number,
  colour: Colour,
  yFrom: number,
  yTo: number,
): void {
  const paint = readColour(colour);
  const steps = Math.max(1, Math.ceil((yTo - yFrom) / 0.04));
  for (const side of [1, -1]) {
    b.grid(1, steps, (u, v) => {
      const y = yFrom + (yTo - yFrom) * v;
      const row = rowAt(rows, y);
      const x = openX(y) + width * (side > 0 ? u : 1 - u);
      const angle = openingAngle(row, x, layer) * side;
      const normal = [Math.sin(angle) / row[1], 0.1, Math.cos(angle) / row[2]];
      return b.vertex(shellPoint(row, angle, layer + 0.004), normal, paint, u, v);
    });
  }
}

/** The trunk of a body from the crotch to the neck, seen from the chest. */
export function torsoRows(d: Size): Row[] {
  const { chestY, shY, neckY, hips, waist, chest, depth, belly, bust, neck } = d;
  const throat = 0.05 * neck;
  return [
    [-chestY - 0.084, hips * 0.5, depth * 0.7, 0],
    [-chestY - 0.058, hips * 0.9, depth * 0.96, -0.004],
    [-chestY - 0.02, hips, depth * 1.06, -0.006],
    [-chestY + 0.045, lerp(hips, waist, 0.45), depth * 1 + belly * 0.35, belly * 0.35],
    [-0.02, waist, depth * 0.94 + belly * 0.5, belly * 0.5],
    [shY * 0.32, lerp(waist, chest, 0.55), depth * 0.98 + belly * 0.28, belly * 0.28 + bust * 0.2],
    [shY * 0.6, chest, depth * 1.04 + bust * 0.5, bust * 0.55],
    [shY * 0.82, chest * 1.01, depth * 0.98 + bust * 0.15, bust * 0.15],
    [shY, chest * 0.9, depth * 0.84, -0.006],
    [lerp(shY, neckY, 0.5), lerp(chest * 0.8, throat, 0.5), lerp(depth * 0.78, throat, 0.4), -0.009],
    [neckY - 0.012, throat * 1.22, throat * 1.2, -0.007],
  ];
}

/** Rows between two heights, each end included. */
export function cutRows(rows: readonly Row[], from: number, to: number): Row[] {
  const inner = rows.filter(([y]) => y > from + 0.004 && y < to - 0.004);
  return [rowAt(rows, from), ...inner, rowAt(rows, to)];
}

/** Where a limb bends it needs rings close to each other. */
function ringHeights(from: number, to: number, joints: readonly number[], near: number): number[] {
  const heights = [from, to];
  for (const joint of joints) for (let at = -2; at <= 2; at++) heights.push(joint + (at / 2) * near);
  heights.push(lerp(joints[0]!, joints[1]!, 0.5));
  const end = joints[1]! - near;
  heights.push(lerp(end, from, 0.5));
  return heights.filter((y) => y >= from && y <= to).sort((a, b) => a - b);
}

export interface Tube {
  /** From its lower to its upper end; 0 is the shoulder or the hip. */
  from: number;
  to: number;
  joints: readonly [number, number];
  radius(y: number): number;
  /** How much deeper than wide. */
  deep?: number;
  colour: Colour | ((y: number) => Colour);
  sides?: number;
  /** The inside of its lower end is seen. */
  isOpen?: boolean;
}

/** A round skin along a straight limb, dense at the joints. */
export function limbTube(b: Builder, { from, to, joints, radius, deep = 1, colour, sides = 9, isOpen }: Tube): void {
  const heights = ringHeights(from, to, joints, 0.06);
  const tone = (y: number) => readColour(typeof colour === 'function' ? colour(y) : colour);
  const last = heights.length - 1;
  const slopeAt = (at: number) => {
    const [low, high] = [heights[Math.max(0, at - 1)]!, heights[Math.min(last, at + 1)]!];
    return (radius(low) - radius(high)) / Math.max(1e-3, high - low);
  };
  b.grid(sides, last, (u, v) => {
    const at = Math.round(v * last);
    const y = heights[at]!;
    const angle = u * 2 * Math.PI;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    const r = radius(y);
    return b.vertex([s * r, y, c * r * deep], [s, slopeAt(at), c], tone(y), u, v);
  });
  const paint = readColour(shade(typeof colour === 'function' ? colour(from) : colour, isOpen ? 0.55 : 0.9));
  const centre = b.vertex([0, isOpen ? from + 0.05 : from, 0], [0, -1, 0], paint);
  const r = radius(from);
  for (let side = 0; side <= sides; side++) {
    const angle = (side / sides) * 2 * Math.PI;
    b.vertex([Math.sin(angle) * r, from, Math.cos(angle) * r * deep], [0, -1, 0], paint);
  }
  for (let side = 1; side <= sides; side++) b.triangle(centre, centre + side + 1, centre + side);
}

/** A value between keys that stand in falling order of height. */
export function profile(keys: readonly (readonly [y: number, value: number])[]): (y: number) => number {
  return (y) => {
    const next = keys.findIndex(([height]) => height <= y);
    if (next < 0) return keys.at(-1)![1];
    if (next === 0) return keys[0]![1];
    const [[y0, a], [y1, b]] = [keys[next - 1]!, keys[next]!];
    const k = (y0 - y) / (y0 - y1);
    return a + (b - a) * k * k * (3 - 2 * k);
  };
}

/** Shoulders slope from the neck into the sleeves. */
export function yoke(b: Builder, { shX, shY = 0.25 }: Dimensions, colour: Colour, size = 1): void {
  for (const side of [-1, 1]) {
    const slope = [
      [side * 0.045, shY + 0.052, -0.012],
      [side * shX * 0.58, shY + 0.03, -0.006],
      [side * (shX - 0.016), shY + 0.004, 0],
    ];
    K.tube(b, slope, [0.05 * size, 0.07 * size, 0.086 * size], 16, colour);
    // Larger than what hangs from it: one of two surfaces in the same place would come through in rags.
    b.at(side * shX, shY, 0, () => b.ellipsoid(0.091 * size, 0.088 * size, 0.092 * size, 18, 12, colour));
  }
}
