/** A point of a way, and whatever more it has there, such as height and width: all numbers are mixed along. */
export type Point = readonly number[];

export interface Projection {
  /** The length along the way up to the nearest point. */
  progress: number;
  distance: number;
  /** On which segment it lies. */
  segment: number;
}

/** Where a projection looks first: only segments this near to a known progress, as for a car that is followed. */
export interface Hint {
  progress: number;
  window: number;
}

/** A way through points: the road of a car, the lane of a troop, the round of a guard. */
export class Polyline {
  readonly points: readonly Point[];
  readonly isClosed: boolean;
  readonly length: number;
  private readonly starts: number[] = [0];

  constructor(points: readonly Point[], isClosed = false) {
    this.points = isClosed && points.length > 1 ? [...points, points[0]!] : points;
    this.isClosed = isClosed;
    for (let at = 1; at < this.points.length; at++) {
      const [[x0, y0], [x1, y1]] = [this.points[at - 1] as [number, number], this.points[at] as [number, number]];
      this.starts.push(this.starts[at - 1]! + Math.hypot(x1 - x0, y1 - y0));
    }
    this.length = this.starts.at(-1)!;
  }

  private inside(progress: number): number {
    if (!this.isClosed || this.length === 0) return Math.max(0, Math.min(this.length, progress));
    return ((progress % this.length) + this.length) % this.length;
  }

  private segmentAt(progress: number): number {
    let [low, high] = [0, Math.max(0, this.points.length - 2)];
    while (low < high) {
      const middle = (low + high) >> 1;
      if (this.starts[middle + 1]! < progress) low = middle + 1;
      else high = middle;
    }
    return low;
  }

  /** The point after a length; before the beginning the first, after the end the last, on a closed way around. */
  at(progress: number): number[] {
    const along = this.inside(progress);
    const segment = this.segmentAt(along);
    const from = this.points[segment];
    const to = this.points[segment + 1];
    if (!from || !to) return [...(from ?? [])];
    const length = this.starts[segment + 1]! - this.starts[segment]!;
    const share = length ? (along - this.starts[segment]!) / length : 0;
    return from.map((value, index) => value + ((to[index] ?? value) - value) * share);
  }

  /** Where the way leads there, as a step of length 1. */
  direction(progress: number): [x: number, y: number] {
    const segment = this.segmentAt(this.inside(progress));
    const from = this.points[segment];
    const to = this.points[segment + 1];
    if (!from || !to) return [0, 0];
    const [dx, dy] = [to[0]! - from[0]!, to[1]! - from[1]!];
    const length = Math.hypot(dx, dy) || 1;
    return [dx / length, dy / length];
  }

  /** The nearest point of the way; of equally near ones the first. */
  project(x: number, y: number, hint?: Hint): Projection {
    const best: Projection = { progress: 0, distance: Number.POSITIVE_INFINITY, segment: 0 };
    const segments = this.points.length - 1;
    // Whoever is followed is looked for in his neighbourhood only, however long the way is.
    const first = hint ? this.segmentAt(this.inside(hint.progress - hint.window)) : 0;
    for (let step = 0; step < segments; step++) {
      const segment = (first + step) % segments;
      if (hint && !this.isNear(segment, hint)) {
        if (step > 1) break;
        continue;
      }
      const [x0 = 0, y0 = 0] = this.points[segment]!;
      const [x1 = 0, y1 = 0] = this.points[segment + 1]!;
      const [dx, dy] = [x1 - x0, y1 - y0];
      const square = dx * dx + dy * dy;
      if (square === 0) continue;
      const share = Math.max(0, Math.min(1, ((x - x0) * dx + (y - y0) * dy) / square));
      const distance = Math.hypot(x - x0 - dx * share, y - y0 - dy * share);
      if (distance > best.distance || (distance === best.distance && segment >= best.segment)) continue;
      Object.assign(best, { progress: this.starts[segment]! + Math.sqrt(square) * share, distance, segment });
    }
    if (best.distance < Number.POSITIVE_INFINITY) return best;
    if (hint) return this.project(x, y);
    const [x0 = x, y0 = y] = this.points[0] ?? [];
    return { ...best, distance: Math.hypot(x - x0, y - y0) };
  }

  private isNear(segment: number, { progress, window }: Hint): boolean {
    const [from, to] = [this.starts[segment]!, this.starts[segment + 1]!];
    const isWithin = (along: number) => from <= along + window && to >= along - window;
    const along = this.inside(progress);
    return isWithin(along) || (this.isClosed && (isWithin(along - this.length) || isWithin(along + this.length)));
  }
}

/** A smooth curve through its points, as points that lie close together: `steps` for each of the given ones. */
export function curve(points: readonly Point[], steps = 8, isClosed = false): number[][] {
  const { length } = points;
  if (length < 3) return points.map((point) => [...point]);
  const pointAt = (at: number) =>
    points[isClosed ? (at + length) % length : Math.max(0, Math.min(length - 1, at))] as Point;
  const made: number[][] = [];
  for (let at = 0; at < (isClosed ? length : length - 1); at++) {
    const [a, b, c, d] = [pointAt(at - 1), pointAt(at), pointAt(at + 1), pointAt(at + 2)];
    for (let step = 0; step < steps; step++) {
      const t = step / steps;
      made.push(
        b.map((value, index) => {
          const [before, next, after] = [a[index]!, c[index]!, d[index]!];
          const bend = 2 * before - 5 * value + 4 * next - after + t * (3 * (value - next) + after - before);
          return value + 0.5 * t * (next - before + t * bend);
        }),
      );
    }
  }
  if (!isClosed) made.push([...points.at(-1)!]);
  return made;
}

/** Several roads as one, those marked as reversed walked backwards; points closer than `gap` to the last are left out. */
export function joined(roads: readonly { points: readonly Point[]; isReversed?: boolean }[], gap = 0.5): Point[] {
  const all = roads.flatMap(({ points, isReversed }) => (isReversed ? [...points].reverse() : points));
  const kept: Point[] = [];
  for (const point of all) {
    const last = kept.at(-1);
    if (!last || Math.hypot(point[0]! - last[0]!, point[1]! - last[1]!) >= gap) kept.push(point);
  }
  return kept;
}
