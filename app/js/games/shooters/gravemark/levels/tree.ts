import type { Box, Node, Partition, Seg } from '../rules/records.ts';
import { classify, isConvex, partitionOf, splitSeg } from './geometry.ts';

/** How many lines are tried for each cut: more make a better tree, and a longer wait. */
const TRIES = 24;

function boxOf(segs: readonly Seg[]): Box {
  const box = { x1: Infinity, y1: Infinity, x2: -Infinity, y2: -Infinity };
  for (const { x1, y1, x2, y2 } of segs) {
    box.x1 = Math.min(box.x1, x1, x2);
    box.y1 = Math.min(box.y1, y1, y2);
    box.x2 = Math.max(box.x2, x1, x2);
    box.y2 = Math.max(box.y2, y1, y2);
  }
  return box;
}

/** Few cut segments first, then halves of like size. A line with nothing behind it divides nothing. */
function costOf(segs: readonly Seg[], line: Partition): number {
  let front = 0;
  let back = 0;
  let cut = 0;
  for (const seg of segs) {
    const side = classify(seg, line);
    if (side === 1) front++;
    else if (side === -1) back++;
    else cut++;
  }
  if (back + cut === 0) return Infinity;
  return cut * 8 + Math.abs(front - back);
}

function choosePartition(segs: readonly Seg[]): Partition | undefined {
  let best: Partition | undefined;
  let least = Infinity;
  const step = Math.max(1, Math.floor(segs.length / TRIES));
  const attempt = (seg: Seg) => {
    const line = partitionOf(seg);
    const cost = costOf(segs, line);
    if (cost < least) [least, best] = [cost, line];
  };
  for (let at = 0; at < segs.length; at += step) attempt(segs[at]!);
  if (!best) segs.forEach(attempt);
  return best;
}

/** Cuts the segments of a level along their own lines until each piece is convex. */
export function buildTree(segs: Seg[]): Node {
  const line = isConvex(segs) ? undefined : choosePartition(segs);
  if (!line) return { leaf: segs, sector: segs[0]!.sector };
  const front: Seg[] = [];
  const back: Seg[] = [];
  for (const seg of segs) {
    const side = classify(seg, line);
    if (side === 1) front.push(seg);
    else if (side === -1) back.push(seg);
    else {
      const [first, second] = splitSeg(seg, line);
      const firstInFront = classify(first, line) === 1;
      front.push(firstInFront ? first : second);
      back.push(firstInFront ? second : first);
    }
  }
  return { ...line, front: buildTree(front), back: buildTree(back), fbox: boxOf(front), bbox: boxOf(back) };
}
