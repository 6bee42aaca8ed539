/*
 * Turns legs planned over the city's roads, or a ready list of road points, into a course sampled
 * at even distances. Legs are cut from their edges and joined by curves, then resampled, softened,
 * and given directions, a quickest line and its curvature, each stage reading what the one before
 * left in the arrays. A finished Route is read both ways: point() goes from a distance to a place,
 * project() from a place to the nearest distance. One index means the same sample in all the
 * arrays, and sideways values are positive to the right of travel.
 */
import { clamp, lerp, type Point, segDist } from '../core/math.ts';
import type { Edge } from '../world/records.ts';
import type { World } from '../world/world.ts';
import { type Leg, planLegs } from './plan.ts';

/** Metres between two samples of a course. */
export const SAMPLE = 3;
/** A point of a road on its way into a course. */
export type RoadTuple = [x: number, z: number, y: number, hw: number, surf: number, edge: number];

/**
 * x and z lie on the centre line. The quickest line at the same distance is at x - tz * line, z +
 * tx * line.
 */
export interface RoutePoint {
  x: number;
  z: number;
  y: number;
  tx: number;
  tz: number;
  line: number;
  hw: number;
  surf: number;
  edge: number;
  i: number;
}
/**
 * s is the distance along the course and d the distance from its centre line. lat is signed and
 * measured against the direction of sample i alone, so in a bend its size can differ from d.
 */
export interface Projection {
  i: number;
  s: number;
  d: number;
  lat: number;
}
export interface ViaOptions {
  /** Prefers what dusts. */
  isLoose?: boolean;
  /** The way the car looks, where it must not turn round. */
  yaw?: number;
}

/** A course through the city: a centre line, how wide the road is there, and the quickest line along it. */
export class Route {
  readonly x: Float64Array;
  readonly z: Float64Array;
  readonly y: Float64Array;
  readonly tx: Float32Array;
  readonly tz: Float32Array;
  readonly hw: Float32Array;
  readonly surf: Uint8Array;
  readonly line: Float32Array;
  readonly edge: Int32Array;
  /**
   * One over the radius of the quickest line: 0.02 is a bend with a radius of 50 metres.
   */
  readonly curv: Float32Array;
  readonly n: number;
  readonly total: number;
  readonly closed: boolean;
  readonly step: number;

  /**
   * The order matters: directions are taken from softened positions, findLine() shifts points
   * across those directions, and measure() needs the finished line.
   */
  constructor(points: readonly RoadTuple[], closed = false) {
    const { samples, step } = evenly(points, closed);
    this.closed = closed;
    this.n = samples.length;
    this.step = step;
    // A loop has one more gap than an open course with as many samples, the one from the last
    // sample back to the first.
    this.total = step * (closed ? this.n : this.n - 1);
    const take = (at: number) => samples.map((one) => one[at]!);
    this.x = Float64Array.from(take(0));
    this.z = Float64Array.from(take(1));
    this.y = Float64Array.from(take(2));
    this.hw = Float32Array.from(take(3));
    this.surf = Uint8Array.from(take(4));
    this.edge = Int32Array.from(take(5));
    this.soften();
    this.tx = new Float32Array(this.n);
    this.tz = new Float32Array(this.n);
    for (let i = 0; i < this.n; i++) {
      // The direction at a sample runs from its neighbour before to its neighbour after, so it
      // turns gradually through a bend. At an open end idx() returns the sample itself, and the
      // one remaining gap decides.
      const [a, b] = [this.idx(i - 1), this.idx(i + 1)];
      const [dx, dz] = [this.x[b]! - this.x[a]!, this.z[b]! - this.z[a]!];
      const length = Math.hypot(dx, dz) || 1;
      this.tx[i] = dx / length;
      this.tz[i] = dz / length;
    }
    this.line = new Float32Array(this.n);
    this.curv = new Float32Array(this.n);
    this.findLine();
    this.measure();
  }

  static fromVia(world: World, via: readonly Point[], closed = false, options: ViaOptions = {}): Route {
    const legs = planLegs(world, via, closed, options);
    return new Route(joined(world, legs, closed), closed);
  }

  /**
   * Adding n before the second remainder is for negative indices: with n = 100, -1 % 100 is -1,
   * and this makes it 99. An open course stops at its ends instead.
   */
  idx(i: number): number {
    return this.closed ? ((i % this.n) + this.n) % this.n : clamp(i, 0, this.n - 1);
  }
  wrapS(s: number): number {
    return this.closed ? ((s % this.total) + this.total) % this.total : clamp(s, 0, this.total);
  }

  point(s: number): RoutePoint {
    const along = this.wrapS(s) / this.step;
    // At the far end of an open course i and j are both the last sample, so the mix still has two
    // valid ends. On a loop the remainder catches a quotient that rounds up to n.
    const i = this.closed ? Math.floor(along) % this.n : Math.min(this.n - 1, Math.floor(along));
    const j = this.idx(i + 1);
    const t = along - Math.floor(along);
    const mix = (list: Float64Array | Float32Array) => lerp(list[i]!, list[j]!, t);
    return {
      x: mix(this.x),
      z: mix(this.z),
      y: mix(this.y),
      tx: mix(this.tx),
      tz: mix(this.tz),
      line: mix(this.line),
      hw: this.hw[i]!,
      surf: this.surf[i]!,
      edge: this.edge[i]!,
      i,
    };
  }

  /**
   * With a hint from an earlier call only the samples within window on either side are searched,
   * about 90 metres each way by default. This is cheaper, and keeps a course that passes close to
   * itself from catching the wrong stretch.
   */
  project(x: number, z: number, hint = -1, window = 30): Projection {
    let best: Projection | undefined;
    const look = (from: number, to: number) => {
      for (let k = from; k <= to; k++) {
        const i = this.idx(k);
        // On an open course idx() would clamp outside indices onto the end samples, and the last
        // sample has no segment after it.
        if (!this.closed && (i !== k || i === this.n - 1)) continue;
        const j = this.idx(i + 1);
        const { d, t } = segDist(x, z, this.x[i]!, this.z[i]!, this.x[j]!, this.z[j]!);
        if (best && d >= best.d) continue;
        const lat = (x - this.x[i]!) * -this.tz[i]! + (z - this.z[i]!) * this.tx[i]!;
        best = { i, s: (i + t) * this.step, d, lat };
      }
    };
    if (hint >= 0) look(hint - window, hint + window);
    // A poor local match is thrown away and the whole course searched. Resampling leaves at least
    // three samples, so that search has segments to compare.
    if (!best || best.d > 60) {
      best = undefined;
      look(0, this.n - 1);
    }
    return best!;
  }

  /** Corners of crossings are driven round, not over their middle. */
  private soften(): void {
    for (let round = 0; round < 3; round++)
      for (const list of [this.x, this.z, this.y, this.hw]) {
        // Each round reads from a copy, or a sample would be averaged with a neighbour already
        // moved in the same round.
        const old = list.slice();
        for (let i = 0; i < this.n; i++) list[i] = (old[this.idx(i - 1)]! + 2 * old[i]! + old[this.idx(i + 1)]!) / 4;
      }
  }

  /** Bends as little as the kerbs allow: from the outside to the inside, and out again. */
  private findLine(): void {
    // Widely spaced samples settle the broad shape first, then closer ones refine it. Changes are
    // made in place, so later samples in a round already see the earlier ones moved. An offset of
    // 0 is the centre line.
    const { n, line, x, z, tx, tz, hw } = this;
    const px = (i: number) => x[i]! - tz[i]! * line[i]!;
    const pz = (i: number) => z[i]! + tx[i]! * line[i]!;
    for (const [reach, rounds] of [
      [8, 70],
      [4, 50],
      [2, 40],
      [1, 24],
    ] as const)
      for (let round = 0; round < rounds; round++)
        for (let i = 0; i < n; i++) {
          const [a, b, c, d] = [i - 2 * reach, i - reach, i + reach, i + 2 * reach].map((at) => this.idx(at)) as [
            number,
            number,
            number,
            number,
          ];
          // Without two neighbours on both sides an open course keeps its offset. Even at reach 1
          // the first two and last two samples therefore stay on the centre line.
          if (!this.closed && (i < 2 * reach || i + 2 * reach >= n)) continue;
          // This is the place where the fourth difference of the five points vanishes, which
          // spreads bending evenly. Only the part of the shift across the road is used below, so
          // samples never slide along it.
          const mx = (4 * (px(b) + px(c)) - px(a) - px(d)) / 6 - x[i]!;
          const mz = (4 * (pz(b) + pz(c)) - pz(a) - pz(d)) / 6 - z[i]!;
          // Leaves 1.5 metres to each edge: a half width of 5 allows offsets from -3.5 to 3.5, and
          // 1.5 or less allows none.
          const room = Math.max(0, hw[i]! - 1.5);
          line[i] = clamp(lerp(line[i]!, mx * -tz[i]! + mz * tx[i]!, 0.6), -room, room);
        }
  }

  /** How sharply the quickest line bends; above 0 to the right. */
  private measure(): void {
    // Takes the circle through three points of the line, two samples apart, and averages the
    // result with its neighbours to calm single peaks.
    const { n, line, x, z, tx, tz } = this;
    const at = (i: number): Point => [x[i]! - tz[i]! * line[i]!, z[i]! + tx[i]! * line[i]!];
    const raw = new Float32Array(n);
    for (let i = 0; i < n; i++) {
      const [a, b, c] = [at(this.idx(i - 2)), at(i), at(this.idx(i + 2))];
      const [ux, uz, vx, vz] = [b[0] - a[0], b[1] - a[1], c[0] - b[0], c[1] - b[1]];
      const [u, v, w] = [Math.hypot(ux, uz), Math.hypot(vx, vz), Math.hypot(c[0] - a[0], c[1] - a[1])];
      // Twice the cross product over the product of the three sides is one over the circle's
      // radius. Coinciding points, as at open ends, count as straight instead of dividing by zero.
      raw[i] = u * v * w > 1e-6 ? (2 * (ux * vz - uz * vx)) / (u * v * w) : 0;
    }
    for (let i = 0; i < n; i++) this.curv[i] = (raw[this.idx(i - 1)]! + 2 * raw[i]! + raw[this.idx(i + 1)]!) / 4;
  }
}

/** Samples at equal distances; a loop ends where it begins, without that point twice. */
function evenly(points: readonly RoadTuple[], closed: boolean): { samples: RoadTuple[]; step: number } {
  const line = closed ? [...points, points[0]!] : points;
  const s = [0];
  for (let at = 1; at < line.length; at++)
    s.push(s[at - 1]! + Math.hypot(line[at]![0] - line[at - 1]![0], line[at]![1] - line[at - 1]![1]));
  const length = s.at(-1)!;
  // The step is stretched to fit a whole number of gaps: 100 metres give 33 gaps of about 3.03,
  // hence 34 samples on an open course and 33 on a loop.
  const count = Math.max(closed ? 8 : 2, Math.round(length / SAMPLE));
  const step = length / count;
  const samples: RoadTuple[] = [];
  for (let k = 0, at = 0; k < (closed ? count : count + 1); k++) {
    const where = Math.min(length, k * step);
    while (at < line.length - 2 && s[at + 1]! < where) at++;
    const [a, b] = [line[at]!, line[at + 1]!];
    const t = clamp((where - s[at]!) / (s[at + 1]! - s[at]! || 1), 0, 1);
    const mix = (index: number) => lerp(a[index]!, b[index]!, t);
    // Surface and edge are codes, so they come from the point before and are not mixed.
    samples.push([mix(0), mix(1), mix(2), mix(3), a[4], a[5]]);
  }
  return { samples, step };
}

/** A point of an edge, wherever it lies on it. */
export function edgePt(edge: Edge, s: number): RoadTuple {
  const along = clamp(s, 0, edge.len);
  let at = 0;
  // Stops at the last segment, so that at + 1 is still a point of the edge.
  while (at < edge.pts.length - 2 && edge.s[at + 1]! < along) at++;
  const [[ax, az], [bx, bz]] = [edge.pts[at]!, edge.pts[at + 1]!];
  const t = (along - edge.s[at]!) / (edge.s[at + 1]! - edge.s[at]! || 1);
  return [lerp(ax, bx, t), lerp(az, bz, t), lerp(edge.y[at]!, edge.y[at + 1]!, t), edge.hw, edge.surf, edge.id];
}

/** A part of an edge, in either direction. */
export function subEdge(edge: Edge, s0: number, s1: number): RoadTuple[] {
  // Points within half a metre of either end are dropped, since the exact ends are added below.
  // From 40 to 10 this keeps points between 10.5 and 39.5, then reverses them.
  const [low, high] = [Math.min(s0, s1) + 0.5, Math.max(s0, s1) - 0.5];
  const between: RoadTuple[] = [];
  for (const [at, [x, z]] of edge.pts.entries())
    if (edge.s[at]! > low && edge.s[at]! < high) between.push([x, z, edge.y[at]!, edge.hw, edge.surf, edge.id]);
  if (s1 < s0) between.reverse();
  return [edgePt(edge, s0), ...between, edgePt(edge, s1)];
}

/** One line out of all legs, with a curve where two of them meet at an angle. */
function joined(world: World, legs: readonly Leg[], closed: boolean): RoadTuple[] {
  // For each leg, how many metres to trim from its start and from its end to make room for curves.
  const cuts = legs.map(() => [0, 0] as [number, number]);
  const bends: (RoadTuple | undefined)[] = [];
  const last = closed ? legs.length : legs.length - 1;
  for (let at = 0; at < last; at++) {
    const [a, b] = [legs[at]!, legs[(at + 1) % legs.length]!];
    const [la, lb] = [Math.abs(a.to - a.from), Math.abs(b.to - b.from)];
    const turn = turned(a, b);
    // Below 0.2 radians, about 11 degrees, the legs are simply put end to end.
    if (turn < 0.2 || !la || !lb) continue;
    // No more than the kerb of the corner leaves.
    const reach = Math.min((a.e.hw + b.e.hw) * 0.9, la * 0.46, lb * 0.46);
    // One joint trims the end of this leg and the start of the next equally. As each trim is at
    // most 46 percent of the leg, some of it remains between two curves.
    cuts[at]![1] = reach;
    cuts[(at + 1) % legs.length]![0] = reach;
    bends[at] = edgePt(a.e, a.to);
  }
  const out: RoadTuple[] = [];
  for (const [at, { e, from, to }] of legs.entries()) {
    const way = Math.sign(to - from);
    const part = subEdge(e, from + way * cuts[at]![0], to - way * cuts[at]![1]);
    // Without a curve before it, a leg starts on the point where the last one ended, and that
    // point must not appear twice.
    out.push(...(out.length && !bends[at - 1] ? part.slice(1) : part));
    const corner = bends[at];
    if (!corner) continue;
    const next = legs[(at + 1) % legs.length]!;
    const start = part.at(-1)!;
    const end = edgePt(next.e, next.from + Math.sign(next.to - next.from) * cuts[(at + 1) % legs.length]![0]);
    // Six inner points of a quadratic curve pulled towards the corner. Its ends are left out,
    // because the trimmed legs supply them.
    for (let k = 1; k < 7; k++) {
      const t = k / 7;
      const mix = (index: number) =>
        (1 - t) ** 2 * start[index]! + 2 * t * (1 - t) * corner[index]! + t * t * end[index]!;
      out.push([
        mix(0),
        mix(1),
        mix(2),
        Math.min(start[3], end[3]),
        k < 4 ? start[4] : end[4],
        k < 4 ? start[5] : end[5],
      ]);
    }
  }
  // A course stands on the same ground as its cars.
  for (const point of out) point[2] = world.ground(point[0], point[1], point[2] + 1.2, false);
  // A loop whose last joint has no curve ends on its first point. evenly() adds that point again
  // by itself.
  if (closed && out.length > 2) {
    const [a, b] = [out[0]!, out.at(-1)!];
    if (Math.hypot(a[0] - b[0], a[1] - b[1]) < 0.6) out.pop();
  }
  return out;
}

/** By how much one goes round from one leg into the next. */
function turned(a: Leg, b: Leg): number {
  // Compares the last 5 metres into the joint with the first 5 out of it, so bends farther along
  // the legs don't count.
  const way = ({ e, from, to }: Leg, isEnd: boolean): Point => {
    const sign = Math.sign(to - from);
    const at = isEnd ? to : from;
    const [p, q] = [edgePt(e, isEnd ? at - sign * 5 : at), edgePt(e, isEnd ? at : at + sign * 5)];
    const length = Math.hypot(q[0] - p[0], q[1] - p[1]) || 1;
    return [(q[0] - p[0]) / length, (q[1] - p[1]) / length];
  };
  const [[ax, az], [bx, bz]] = [way(a, true), way(b, false)];
  // Rounding can push the product just past 1, where acos would give NaN.
  return Math.acos(clamp(ax * bx + az * bz, -1, 1));
}
