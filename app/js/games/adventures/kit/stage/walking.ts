import { GridWays } from '#lib/grid-ways.ts';
import { inPoly } from '../paint/tools.ts';
import type { Point, Room } from '../records.ts';

/** Which cells of a room one can walk on. */
export interface WalkGrid {
  /** The size of a cell in pixels. */
  cs: number;
  gw: number;
  gh: number;
  /** Row by row; 1 can be walked on. */
  m: Uint8Array;
}

const cellSize = 4;

export function makeGrid({ w, floor = [], blocks = [] }: Room, picture: { w: number; h: number }): WalkGrid {
  const [gw, gh] = [Math.ceil((w ?? picture.w) / cellSize), Math.ceil(picture.h / cellSize)];
  const m = new Uint8Array(gw * gh);
  for (let cell = 0; cell < m.length; cell++) {
    const [x, y] = [((cell % gw) + 0.5) * cellSize, (Math.floor(cell / gw) + 0.5) * cellSize];
    const lies = (polygon: readonly number[]) => inPoly(polygon, x, y);
    if (floor.some(lies) && !blocks.some(lies)) m[cell] = 1;
  }
  return { cs: cellSize, gw, gh, m };
}

const grids = new WeakMap<Room, WalkGrid>();

/** A room's floor never changes: all games of a case walk on the same grid. */
export function gridOf(room: Room, picture: { w: number; h: number }): WalkGrid {
  let grid = grids.get(room);
  if (!grid) {
    grid = makeGrid(room, picture);
    grids.set(room, grid);
  }
  return grid;
}

const isFree = ({ gw, gh, m }: WalkGrid, x: number, y: number) =>
  x >= 0 && y >= 0 && x < gw && y < gh && m[y * gw + x] !== 0;

const cellAt = ({ cs }: WalkGrid, x: number, y: number): [number, number] => [Math.floor(x / cs), Math.floor(y / cs)];

/** The nearest cell to walk on; one beside a point is nearer than one above or below it. */
export function nearestCell(grid: WalkGrid, x: number, y: number): Point | null {
  const { gw, gh } = grid;
  const [column, row] = cellAt(grid, x, y);
  const cx = Math.max(0, Math.min(gw - 1, column));
  const cy = Math.max(0, Math.min(gh - 1, row));
  if (isFree(grid, cx, cy)) return [cx, cy];
  let best: Point | null = null;
  let cost = Number.POSITIVE_INFINITY;
  for (let r = 1; r < Math.max(gw, gh); r++) {
    for (let dy = -r; dy <= r; dy++) {
      for (let dx = -r; dx <= r; dx += Math.abs(dy) === r ? 1 : 2 * r) {
        const price = dx * dx + 2.2 * dy * dy;
        if (price >= cost || !isFree(grid, cx + dx, cy + dy)) continue;
        cost = price;
        best = [cx + dx, cy + dy];
      }
    }
    if (best && r * r > cost) break;
  }
  return best;
}

export function snap(grid: WalkGrid | null, x: number, y: number): Point {
  const nearest = grid && nearestCell(grid, x, y);
  if (!grid || !nearest) return [x, y];
  const [cx, cy] = cellAt(grid, x, y);
  if (nearest[0] === cx && nearest[1] === cy) return [x, y];
  return [grid.cs * nearest[0] + 1, grid.cs * nearest[1] + 1];
}

/** Whether one can walk straight from one point to another. */
export function los(grid: WalkGrid, x0: number, y0: number, x1: number, y1: number): boolean {
  const steps = Math.ceil(Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0)));
  for (let step = 0; step <= steps; step++) {
    const share = steps ? step / steps : 0;
    if (!isFree(grid, ...cellAt(grid, x0 + (x1 - x0) * share, y0 + (y1 - y0) * share))) return false;
  }
  return true;
}

const ways = new WeakMap<WalkGrid, GridWays>();
function waysOf(grid: WalkGrid): GridWays {
  let made = ways.get(grid);
  if (!made) {
    made = new GridWays({ width: grid.gw, height: grid.gh, allowed: (x, y) => isFree(grid, x, y), corners: 'both' });
    ways.set(grid, made);
  }
  return made;
}

/** Way points to the nearest point that can be reached; none when there is no way. */
export function findPath(grid: WalkGrid, x0: number, y0: number, x1: number, y1: number): Point[] {
  const goal = snap(grid, x1, y1);
  const start = snap(grid, x0, y0);
  if (los(grid, ...start, ...goal)) return [goal];
  const [fromX, fromY] = cellAt(grid, ...start);
  const [toX, toY] = cellAt(grid, ...goal);
  const cells = waysOf(grid).find({ x: fromX, y: fromY }, { x: toX, y: toY });
  if (!cells) return [];
  const points: Point[] = [
    ...cells.slice(0, -1).map(({ x, y }): Point => [(x + 0.5) * grid.cs, (y + 0.5) * grid.cs]),
    goal,
  ];
  const kept: Point[] = [];
  let last = start;
  // Of the cells on the way only those are kept behind which one must turn.
  for (let at = 0; at < points.length; ) {
    let next = at;
    while (next + 1 < points.length && los(grid, ...last, ...points[next + 1]!)) next++;
    last = points[next]!;
    kept.push(last);
    at = next + 1;
  }
  return kept;
}
