/**
 * The staircase as numbers: metres, y up. `s` counts along the stairs from their foot; a place at s lies at z = −s.
 */
import { lerp } from '#kits/films/frame.ts';
import type { V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';

export const BPM = 117.93;
export const BEAT = 60 / BPM;
/** Whoever walks down at this pace takes a tread with each beat. */
export const PACE = 0.95;
export const RUN = PACE * BEAT;
export const RISE = 0.2;
export const HALF = 2.2;
export const CHEEK = 0.32;
/** Pavement, over the road. */
export const GROUND = 0.15;
export const TOP_S = 24;
export const END_S = 29;

export type Segment =
  { kind: 'flight'; s0: number; y0: number; n: number } | { kind: 'land'; s0: number; s1: number; y0: number };

/** Flights and landings from below, each so many treads long; the last landing goes on to the end of the walls. */
const plan = [5, -2, 5, -2, 6, -3, 5, -2, 5, -2, 5, -2, 5] as const;
const treads = plan.reduce<number>((sum, count) => sum + Math.abs(count), 0);
const FIRST = TOP_S - treads * RUN;
/** Where so many treads from the foot end. */
export const treadEnd = (count: number): number => FIRST + count * RUN;

function layOut(): Segment[] {
  const list: Segment[] = [];
  let [s0, y0] = [FIRST, GROUND];
  for (const count of plan) {
    const s1 = s0 + Math.abs(count) * RUN;
    if (count > 0) list.push({ kind: 'flight', s0, y0, n: count });
    else list.push({ kind: 'land', s0, s1, y0 });
    if (count > 0) y0 += count * RISE;
    s0 = s1;
  }
  list.push({ kind: 'land', s0: TOP_S, s1: END_S, y0 });
  return list;
}
export const SEGS: readonly Segment[] = layOut();
const endOf = (segment: Segment) => (segment.kind === 'land' ? segment.s1 : segment.s0 + segment.n * RUN);
const segmentAt = (s: number) => SEGS.find((segment) => s < endOf(segment) - 1e-6) ?? SEGS.at(-1)!;

/** The height that a foot finds. */
export function stepY(s: number): number {
  if (s < FIRST) return GROUND;
  const segment = segmentAt(s);
  if (segment.kind === 'land') return segment.y0;
  return segment.y0 + (clamp(Math.floor((s - segment.s0) / RUN + 1e-6), 0, segment.n - 1) + 1) * RISE;
}
/** The middle of a tread, or any place where it is flat. */
export function footholdNear(s: number): number {
  if (s < FIRST || segmentAt(s).kind === 'land') return s;
  return FIRST + (Math.floor((s - FIRST) / RUN + 1e-6) + 0.5) * RUN;
}

/** Walls and terraces follow this line. */
export function pitchY(s: number): number {
  if (s <= 0) return 0;
  const segment = segmentAt(s);
  if (segment.kind === 'land') return segment.y0;
  const from = segment === SEGS[0] ? ([0, 0] as const) : ([segment.s0, segment.y0] as const);
  return lerp(from[1], segment.y0 + segment.n * RISE, (s - from[0]) / (endOf(segment) - from[0]));
}
export const pitchPts = (a: number, b: number, n: number): number[] =>
  Array.from({ length: n + 1 }, (_, at) => lerp(a, b, at / n));

/** The ground anywhere: stairs, walls, terraces, street. */
export function groundAt(x: number, z: number): number {
  if (z > 0) return z < 3 || z > 13 ? GROUND : 0;
  const s = -z;
  if (Math.abs(x) <= HALF) return stepY(s);
  if (Math.abs(x) <= HALF + CHEEK) return pitchY(s) + 0.38;
  if (x < 0) return Math.max(0, pitchY(s) - 0.55);
  return pitchY(s) + (x <= HALF + 0.95 ? 0.25 : 2.4);
}

export const stairPos = (x: number, s: number, h: number): V => [x, stepY(s) + h, -s];
