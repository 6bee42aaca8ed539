import { corridor } from '#lib/cells.ts';
import { GridWays } from '#lib/grid-ways.ts';
import type { Place } from './types.ts';

type Walkable = (x: number, z: number) => boolean;

export const dist = (x1: number, z1: number, x2: number, z2: number): number => Math.hypot(x1 - x2, z1 - z2);

const grids = new Map<string, { ways: GridWays; rules: { allowed: Walkable } }>();

/** The middles of the cells to the goal; nothing when no way is found within the limit. */
export function findPath(
  { w: width, h: height }: { w: number; h: number },
  walkable: Walkable,
  [sx, sz]: Place,
  [gx, gz]: Place,
): Place[] | null {
  const size = `${width}x${height}`;
  let grid = grids.get(size);
  if (!grid) {
    const rules = { width, height, allowed: walkable };
    grid = { ways: new GridWays(rules), rules };
    grids.set(size, grid);
  }
  grid.rules.allowed = walkable;
  const from = { x: Math.floor(sx), y: Math.floor(sz) };
  const way = grid.ways.find(from, { x: Math.floor(gx), y: Math.floor(gz) }, { budget: 9000 });
  if (!way) return null;
  return way.length ? way.map(({ x, y }) => [x + 0.5, y + 0.5]) : [[gx, gz]];
}

/** Leaves out what a body can pass by on a straight line with `clearance` free on both sides. */
export function smoothPath(clear: Walkable, start: Place, points: readonly Place[], clearance: number): Place[] {
  const allowed = (x: number, z: number) => clear(Math.floor(x), Math.floor(z));
  const short: Place[] = [];
  let from = { x: start[0], y: start[1] };
  for (let at = 0; at < points.length; at++) {
    let far = at;
    for (let next = Math.min(points.length - 1, at + 14); next > at; next--) {
      const [x, y] = points[next]!;
      if (!corridor(from, { x, y }, clearance, allowed, 0.25)) continue;
      far = next;
      break;
    }
    const [x, y] = points[far]!;
    short.push([x, y]);
    from = { x, y };
    at = far;
  }
  return short;
}
