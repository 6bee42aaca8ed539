/*
 * Splits a list of points into straight segments that know their length, direction and start along
 * the whole line. The distance `s` along the line is the shared measure: `nearest` finds it for a
 * place beside the line, and `pointAt` turns it back into a place.
 */
import { clamp } from '#lib/numbers.ts';
import type { Spot } from '../types.ts';

export interface Segment {
  ax: number;
  az: number;
  bx: number;
  bz: number;
  len: number;
  /** Where it begins, along the line. */
  s0: number;
  tx: number;
  tz: number;
}
export interface Line {
  pts: readonly Spot[];
  segs: readonly Segment[];
  length: number;
}

/** Consecutive points must differ. */
export function polyline(pts: readonly Spot[]): Line {
  const segs: Segment[] = [];
  let length = 0;
  for (let at = 1; at < pts.length; at++) {
    const [[ax, az], [bx, bz]] = [pts[at - 1]!, pts[at]!];
    const len = Math.hypot(bx - ax, bz - az);
    segs.push({ ax, az, bx, bz, len, s0: length, tx: (bx - ax) / len, tz: (bz - az) / len });
    length += len;
  }
  return { pts, segs, length };
}

export function nearest(line: Line, x: number, z: number): { d: number; s: number; seg: Segment | undefined } {
  let best = { d: Number.POSITIVE_INFINITY, s: 0, seg: undefined as Segment | undefined };
  // Without segments the distance stays infinite and `seg` undefined; on a tie the earlier segment
  // wins.
  for (const seg of line.segs) {
    const along = clamp((x - seg.ax) * seg.tx + (z - seg.az) * seg.tz, 0, seg.len);
    const d = Math.hypot(x - seg.ax - seg.tx * along, z - seg.az - seg.tz * along);
    if (d < best.d) best = { d, s: seg.s0 + along, seg };
  }
  return best;
}

/** Beyond its ends the line goes on straight. */
export function pointAt(line: Line, s: number): { x: number; z: number; tx: number; tz: number } {
  // A negative `s` falls to the first segment, one past the end to the last, so at least one must
  // exist.
  const seg = line.segs.find(({ s0, len }) => s <= s0 + len) ?? line.segs.at(-1)!;
  const along = s - seg.s0;
  return { x: seg.ax + seg.tx * along, z: seg.az + seg.tz * along, tx: seg.tx, tz: seg.tz };
}
