import { GridWays } from '#lib/grid-ways.ts';
import { Ways } from '#lib/ways.ts';
import { HALF, NN } from '../places/map.ts';
import type { World } from '../places/world.ts';

type Point = readonly [x: number, z: number];
type Way = Point[];

/** What is needed to find ways in a world: its cells for walking around a house, its roads for going to another place. */
interface Roads {
  grid: GridWays;
  points: Point[];
  ways: Ways;
}

const known = new WeakMap<World, Roads>();
const apart = (a: Point, b: Point) => Math.hypot(a[0] - b[0], a[1] - b[1]);

function roadsOf(world: World): Roads {
  let roads = known.get(world);
  if (roads) return roads;
  const points: Point[] = [];
  const next: number[][] = [];
  const link = (a: number, b: number) => {
    next[a]!.push(b);
    next[b]!.push(a);
  };
  for (const { dense } of Object.values(world.roadPaths)) {
    const first = points.length;
    for (const point of dense) {
      const index = points.length;
      points.push(point);
      next.push([]);
      if (index > first) link(index - 1, index);
      // Where two roads meet, one can go over.
      for (let other = 0; other < first; other++) if (apart(points[other]!, point) < 4.5) link(other, index);
    }
  }
  const grid = new GridWays({
    width: NN,
    height: NN,
    allowed: (x, y) => world.blocked[y * NN + x] === 0,
    corners: 'both',
  });
  const ways = new Ways(points.length, (cell, visit) => {
    for (const other of next[cell]!) visit(other, apart(points[cell]!, points[other]!));
  });
  roads = { grid, points, ways };
  known.set(world, roads);
  return roads;
}

/** Nothing stands on the straight way between two points. */
export function isStraight(world: World, [ax, az]: Point, [bx, bz]: Point): boolean {
  const steps = Math.ceil(Math.hypot(bx - ax, bz - az) / 0.7);
  for (let step = 1; step <= steps; step++)
    if (!world.isOpen(ax + ((bx - ax) * step) / steps, az + ((bz - az) * step) / steps)) return false;
  return true;
}

/** The open cell nearest to a point. */
export function openNear(world: World, x: number, z: number, most = 9): Point {
  if (world.isOpen(x, z)) return [x, z];
  for (let ring = 1; ring <= most; ring++)
    for (let turn = 0; turn < 8 * ring; turn++) {
      const angle = (turn / (8 * ring)) * 6.283;
      const [px, pz] = [Math.floor(x + Math.cos(angle) * ring) + 0.5, Math.floor(z + Math.sin(angle) * ring) + 0.5];
      if (world.isOpen(px, pz)) return [px, pz];
    }
  return [x, z];
}

/** Around whatever stands between two near points. */
export function localWay(world: World, from: Point, to: Point, budget = 9000): Way | undefined {
  const { grid } = roadsOf(world);
  const cell = ([x, z]: Point) => ({ x: Math.floor(x + HALF), y: Math.floor(z + HALF) });
  const [start, end] = [openNear(world, ...from), openNear(world, ...to)];
  const way = grid.find(cell(start), cell(end), { budget, partial: true });
  if (!way) return undefined;
  const points = way.map(({ x, y }): Point => [x - HALF + 0.5, y - HALF + 0.5]);
  // What can be seen from here is walked to straight away.
  const short: Way = [];
  let at = start;
  for (let index = 0; index < points.length; ) {
    let far = Math.min(index + 14, points.length - 1);
    while (far > index && !isStraight(world, at, points[far]!)) far--;
    at = points[far]!;
    short.push(at);
    index = far + 1;
  }
  return short;
}

function nearestRoad(points: readonly Point[], from: Point): number {
  let best = 0;
  for (let at = 1; at < points.length; at++) if (apart(points[at]!, from) < apart(points[best]!, from)) best = at;
  return best;
}

/** From one place of the valley to another, by road where that is not much longer. */
export function farWay(world: World, from: Point, to: Point): Way {
  const straight = apart(from, to);
  if (straight < 60) return [to];
  const { points, ways } = roadsOf(world);
  const [start, end] = [nearestRoad(points, from), nearestRoad(points, to)];
  const way = ways.find(start, end, { estimate: (cell) => apart(points[cell]!, points[end]!) });
  if (!way) return [to];
  const road = [start, ...way.cells]
    .filter((_, at, all) => at % 3 === 0 || at === all.length - 1)
    .map((cell) => points[cell]!);
  // Nobody goes back to the beginning of a road beside which he stands.
  while (road.length > 1 && apart(from, road[1]!) < apart(road[0]!, road[1]!)) road.shift();
  while (road.length > 1 && apart(to, road.at(-2)!) < apart(road.at(-1)!, road.at(-2)!)) road.pop();
  return [...road, to];
}
