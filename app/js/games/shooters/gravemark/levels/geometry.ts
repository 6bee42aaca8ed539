/*
 * Answers the plane questions behind a map: on which side of a line a segment lies, whether it
 * meets a box, which outline holds a point. Segments are sorted against a partition by signed
 * distance, and those across it can be cut in two. Nothing here keeps state, and arguments are
 * left unchanged.
 */
import type { Box, Partition, Seg } from '../rules/records.ts';

export type Point = readonly [x: number, y: number];

/**
 * Measured in map units, because classify divides by the line's length before comparing.
 */
const ON_LINE = 0.0001;

/** 0 or more: in front of the line, which is to the right of who walks along it. */
export function sideOf(x: number, y: number, lineX: number, lineY: number, dx: number, dy: number): number {
  return (x - lineX) * dy - (y - lineY) * dx;
}

/** Whether any part of a segment lies in a box or on its border. */
export function segBox(x1: number, y1: number, x2: number, y2: number, box: Box): boolean {
  // Narrows the share of the segment that is inside, edge by edge. From (-10, 5) to (10, 5)
  // against x 0 to 4, y 0 to 10, it enters at 0.5 and leaves at 0.7, so they meet.
  const dx = x2 - x1;
  const dy = y2 - y1;
  let from = 0;
  let to = 1;
  for (let edge = 0; edge < 4; edge++) {
    const towards = edge === 0 ? -dx : edge === 1 ? dx : edge === 2 ? -dy : dy;
    const room = edge === 0 ? x1 - box.x1 : edge === 1 ? box.x2 - x1 : edge === 2 ? y1 - box.y1 : box.y2 - y1;
    // Parallel to this edge, so there is nothing to divide by; a segment without length becomes a
    // point test.
    if (towards === 0) {
      if (room < 0) return false;
      continue;
    }
    const share = room / towards;
    if (towards < 0) from = Math.max(from, share);
    else to = Math.min(to, share);
    if (from > to) return false;
  }
  return true;
}

/** 1 in front of a line, -1 behind it, 0 across it. */
export function classify(seg: Seg, { x, y, dx, dy }: Partition): -1 | 0 | 1 {
  const length = Math.hypot(dx, dy);
  const first = sideOf(seg.x1, seg.y1, x, y, dx, dy) / length;
  const second = sideOf(seg.x2, seg.y2, x, y, dx, dy) / length;
  const firstOn = Math.abs(first) <= ON_LINE;
  const secondOn = Math.abs(second) <= ON_LINE;
  // Lying along the line, it has no side of its own: running the same way counts as in front, the
  // opposite way as behind.
  if (firstOn && secondOn) return (seg.x2 - seg.x1) * dx + (seg.y2 - seg.y1) * dy > 0 ? 1 : -1;
  // An end on the line goes with the other end, so merely touching never asks for a cut.
  if ((first > 0 || firstOn) && (second > 0 || secondOn)) return 1;
  if ((first < 0 || firstOn) && (second < 0 || secondOn)) return -1;
  return 0;
}

export const partitionOf = ({ x1, y1, x2, y2 }: Seg): Partition => ({ x: x1, y: y1, dx: x2 - x1, dy: y2 - y1 });

/** Whether segments bound one convex piece of one sector. */
export function isConvex(segs: readonly Seg[]): boolean {
  return segs.every((seg) => {
    const line = partitionOf(seg);
    return segs.every((other) => other === seg || (other.sector === seg.sector && classify(other, line) === 1));
  });
}

/** Cuts a segment where it meets a line. */
export function splitSeg(seg: Seg, { x, y, dx, dy }: Partition): [Seg, Seg] {
  const first = sideOf(seg.x1, seg.y1, x, y, dx, dy);
  const second = sideOf(seg.x2, seg.y2, x, y, dx, dy);
  // Needs ends on opposite sides, as when classify gives 0: 30 and -10 cut at 0.75. The piece from
  // the segment's start comes first, whichever side it is on.
  const share = first / (first - second);
  const cutX = seg.x1 + (seg.x2 - seg.x1) * share;
  const cutY = seg.y1 + (seg.y2 - seg.y1) * share;
  const travelled = Math.hypot(cutX - seg.x1, cutY - seg.y1);
  return [
    { ...seg, x2: cutX, y2: cutY },
    { ...seg, x1: cutX, y1: cutY, offset: seg.offset + travelled },
  ];
}

interface Outline {
  pts: readonly Point[];
  area: number;
  box: Box;
}

export function outlineOf(pts: readonly Point[]): Outline {
  let twice = 0;
  pts.forEach(([x, y], at) => {
    const [nextX, nextY] = pts[(at + 1) % pts.length]!;
    // The sum's sign depends on the winding, hence the absolute value below.
    twice += x * nextY - nextX * y;
  });
  const xs = pts.map(([x]) => x);
  const ys = pts.map(([, y]) => y);
  const box = { x1: Math.min(...xs), y1: Math.min(...ys), x2: Math.max(...xs), y2: Math.max(...ys) };
  return { pts, area: Math.abs(twice) / 2, box };
}

function holds({ pts, box }: Outline, x: number, y: number): boolean {
  if (x < box.x1 || x > box.x2 || y < box.y1 || y > box.y2) return false;
  let inside = false;
  for (let at = 0, before = pts.length - 1; at < pts.length; before = at++) {
    const [x1, y1] = pts[at]!;
    const [x2, y2] = pts[before]!;
    // A level edge fails the first test, so the division never meets zero.
    if (y1 > y !== y2 > y && x < ((x2 - x1) * (y - y1)) / (y2 - y1) + x1) inside = !inside;
  }
  return inside;
}

/** The smallest outline around a point, the later of equals; -1 in the rock. */
export function innermost(outlines: readonly Outline[], x: number, y: number): number {
  let found = -1;
  outlines.forEach((outline, index) => {
    // Equal areas pass on to the test, which lets the later one win.
    if (found >= 0 && outline.area > outlines[found]!.area) return;
    if (holds(outline, x, y)) found = index;
  });
  return found;
}
