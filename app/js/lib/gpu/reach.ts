import type { V } from './matrices.ts';

export interface ReachOptions {
  /** Smallest and largest value of each angle. */
  limits: readonly (readonly [number, number])[];
  /** How strongly angles stay near where they began: it decides between arms that reach the same point. */
  calm?: number;
}

/**
 * Finds angles of a limb whose end lies on a point. `endAt` answers where the end is for some angles. Begun at the
 * solution for a neighbouring point, the limb bends the same way there. A point out of reach gives the nearest pose.
 */
export function reach(
  endAt: (angles: readonly number[]) => V,
  target: readonly number[],
  start: readonly number[],
  { limits, calm = 0.02 }: ReachOptions,
): number[] {
  const count = start.length;
  const step = 1e-4;
  const missBy = (end: V) => Math.hypot(target[0]! - end[0], target[1]! - end[1], target[2]! - end[2]);
  let angles = [...start];
  let end = endAt(angles);
  let miss = missBy(end);
  let damping = 1e-3;
  for (let round = 0; round < 80 && miss > 1e-5; round++) {
    const error = [target[0]! - end[0], target[1]! - end[1], target[2]! - end[2]];
    const columns = angles.map((angle, at) => {
      const moved = endAt(angles.with(at, angle + step));
      return [(moved[0] - end[0]) / step, (moved[1] - end[1]) / step, (moved[2] - end[2]) / step];
    });
    // Least squares, damped: (JᵀJ + d) x = Jᵀ error, with a small pull back to the start that fades.
    const pull = calm * calm * Math.max(0, 1 - round / 12) ** 2;
    const rows = columns.map((column, row) => [
      ...columns.map((other, at) => dot(column, other) + (row === at ? damping + pull : 0)),
      dot(column, error) + pull * (start[row]! - angles[row]!),
    ]);
    const change = solveRows(rows);
    const tried = angles.map((angle, at) => {
      const [low, high] = limits[at]!;
      return Math.max(low, Math.min(high, angle + Math.max(-0.5, Math.min(0.5, change[at]!))));
    });
    const triedEnd = endAt(tried);
    const triedMiss = missBy(triedEnd);
    if (triedMiss < miss) {
      [angles, end, miss] = [tried, triedEnd, triedMiss];
      damping = Math.max(1e-7, damping * 0.4);
    } else {
      damping *= 5;
      if (damping > 1e3) break;
    }
  }
  return angles.slice(0, count);
}

const dot = (a: readonly number[], b: readonly number[]) => a[0]! * b[0]! + a[1]! * b[1]! + a[2]! * b[2]!;

/** Equations as rows of their numbers, the right side last. */
function solveRows(rows: number[][]): number[] {
  const count = rows.length;
  for (let column = 0; column < count; column++) {
    let best = column;
    for (let row = column + 1; row < count; row++)
      if (Math.abs(rows[row]![column]!) > Math.abs(rows[best]![column]!)) best = row;
    [rows[column], rows[best]] = [rows[best]!, rows[column]!];
    const pivot = rows[column]![column]! || 1e-12;
    for (let row = column + 1; row < count; row++) {
      const share = rows[row]![column]! / pivot;
      for (let at = column; at <= count; at++) rows[row]![at]! -= share * rows[column]![at]!;
    }
  }
  const result = new Array<number>(count).fill(0);
  for (let row = count - 1; row >= 0; row--) {
    let sum = rows[row]![count]!;
    for (let at = row + 1; at < count; at++) sum -= rows[row]![at]! * result[at]!;
    result[row] = sum / (rows[row]![row]! || 1e-12);
  }
  return result;
}
