import { polyArea, polyTriangulate } from '../edit/triangulate.ts';

/** Points of the plane; what else a point holds is left alone. */
export type Point2 = [number, number];

/** Whether a point lies in a polygon, by the sides that a line to the right crosses. */
export function pointInPoly2([x, y]: readonly number[], polygon: readonly (readonly number[])[]): boolean {
  let inside = false;
  polygon.forEach((a, at) => {
    const b = polygon[(at + 1) % polygon.length]!;
    if (a[1]! > y! !== b[1]! > y! && x! < a[0]! + ((y! - a[1]!) * (b[0]! - a[0]!)) / (b[1]! - a[1]!)) inside = !inside;
  });
  return inside;
}

const near = (a: readonly number[], b: readonly number[]) => Math.hypot(a[0]! - b[0]!, a[1]! - b[1]!) < 1e-6;

/** Without points that repeat the one before. */
export function cleanLoop<T extends readonly number[]>(loop: readonly T[]): T[] {
  const kept: T[] = [];
  for (const point of loop) if (kept.length === 0 || !near(point, kept.at(-1)!)) kept.push(point);
  if (kept.length > 2 && near(kept[0]!, kept.at(-1)!)) kept.pop();
  return kept;
}

export interface Shape2 {
  /** Runs counter-clockwise, its holes clockwise. */
  outline: Point2[];
  holes: Point2[][];
}

/** Sorts loops into outlines with their holes; an outline within a hole is one of its own. */
export function groupLoops(loops: readonly Point2[][]): Shape2[] {
  const known = loops.map((loop) => ({ loop, area: polyArea(loop) }));
  const within = (inner: (typeof known)[number], outer: (typeof known)[number]) =>
    outer !== inner && Math.abs(outer.area) > Math.abs(inner.area) && pointInPoly2(inner.loop[0]!, outer.loop);
  const depths = known.map((one) => known.filter((other) => within(one, other)).length);
  const turned = ({ loop, area }: (typeof known)[number], sign: number) =>
    area * sign < 0 ? [...loop].reverse() : loop;
  return known.flatMap((outer, at) => {
    if (depths[at]! % 2 !== 0) return [];
    const holes = known.filter((inner, i) => depths[i] === depths[at]! + 1 && within(inner, outer));
    return [{ outline: turned(outer, 1), holes: holes.map((hole) => turned(hole, -1)) }];
  });
}

type P = readonly number[];

/** Whether two segments cross; ends that only touch do not. */
export function segIntersect(a: P, b: P, c: P, d: P): boolean {
  const [rx, ry] = [b[0]! - a[0]!, b[1]! - a[1]!];
  const [sx, sy] = [d[0]! - c[0]!, d[1]! - c[1]!];
  const across = rx * sy - ry * sx;
  if (Math.abs(across) < 1e-12) return false;
  const t = ((c[0]! - a[0]!) * sy - (c[1]! - a[1]!) * sx) / across;
  const u = ((c[0]! - a[0]!) * ry - (c[1]! - a[1]!) * rx) / across;
  const strictly = (value: number) => value > 1e-7 && value < 1 - 1e-7;
  return strictly(t) && strictly(u);
}

/** Moves the sides of a loop inwards by a distance; sharp corners move no further than 1/0.3 of it. */
export function offsetLoop(loop: readonly Point2[], distance: number): Point2[] {
  if (distance === 0) return loop as Point2[];
  const unit = (x: number, y: number): Point2 => {
    const size = Math.hypot(x, y) || 1;
    return [x / size, y / size];
  };
  return loop.map((point, at) => {
    const before = loop[(at + loop.length - 1) % loop.length]!;
    const after = loop[(at + 1) % loop.length]!;
    const into = unit(point[1] - before[1], before[0] - point[0]);
    const out = unit(after[1] - point[1], point[0] - after[0]);
    const middle = unit(into[0] + out[0], into[1] + out[1]);
    const by = distance / Math.max(0.3, middle[0] * into[0] + middle[1] * into[1]);
    return [point[0] - middle[0] * by, point[1] - middle[1] * by];
  });
}

/** Cuts a shape with holes into triangles; the numbers count the outline's points first, then those of each hole. */
export function fillShape({ outline, holes }: Shape2): [number, number, number][] {
  const points = [...outline, ...holes.flat()];
  let ring = outline.map((_, at) => at);
  let first = outline.length;
  const starts = holes.map((hole) => {
    const at = first;
    first += hole.length;
    return { hole, at, right: Math.max(...hole.map(([x]) => x)) };
  });
  // The hole that reaches farthest to the right is joined first, so that no bridge runs through another one.
  for (const { hole, at } of starts.sort((a, b) => b.right - a.right)) {
    ring = joinHole(
      points,
      ring,
      hole.map((_, i) => at + i),
    );
  }
  const triangles = polyTriangulate(ring.map((at) => points[at]!));
  return triangles.map((corners) => corners.map((at) => ring[at]!) as [number, number, number]);
}

/** Makes one ring of an outline and a hole by a way there and back that crosses nothing. */
function joinHole(points: readonly Point2[], ring: readonly number[], hole: readonly number[]): number[] {
  const from = hole.reduce((best, at, i) => (points[at]![0] > points[hole[best]!]![0] ? i : best), 0);
  const start = points[hole[from]!]!;
  const far = (at: number) => Math.hypot(points[at]![0] - start[0], points[at]![1] - start[1]);
  const sides = [ring, hole].flatMap((loop) => loop.map((at, i) => [at, loop[(i + 1) % loop.length]!] as const));
  const free = (to: number) =>
    !sides.some(([a, b]) => segIntersect(start, points[ring[to]!]!, points[a]!, points[b]!)) &&
    opensTo(points, ring, to, start);
  const order = ring.map((_, i) => i).sort((a, b) => far(ring[a]!) - far(ring[b]!));
  const to = order.find(free) ?? order[0]!;
  const round = [...hole.slice(from), ...hole.slice(0, from + 1)];
  return [...ring.slice(0, to + 1), ...round, ...ring.slice(to)];
}

/** Whether a point lies on the inner side of a ring's corner: where a bridge has ended, a place has several corners. */
function opensTo(points: readonly Point2[], ring: readonly number[], at: number, target: Point2): boolean {
  const corner = points[ring[at]!]!;
  const before = points[ring[(at + ring.length - 1) % ring.length]!]!;
  const after = points[ring[(at + 1) % ring.length]!]!;
  const left = (a: Point2, b: Point2, c: Point2) => (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  const [one, other] = [left(before, corner, target) > -1e-12, left(corner, after, target) > -1e-12];
  return left(before, corner, after) >= 0 ? one && other : one || other;
}
