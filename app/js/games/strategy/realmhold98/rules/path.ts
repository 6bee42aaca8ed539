import { type Neighbours, Ways } from '#lib/ways.ts';

/** The steps to the eight neighbours, straight ones first. */
export const DIRS: readonly (readonly [number, number])[] = [
  [0, -1],
  [1, 0],
  [0, 1],
  [-1, 0],
  [1, -1],
  [1, 1],
  [-1, 1],
  [-1, -1],
];
const slant = Math.SQRT2;

/** How much longer a step is for going aslant. */
export const stepLength = (from: number, to: number, w: number): number =>
  from % w !== to % w && Math.floor(from / w) !== Math.floor(to / w) ? slant : 1;

/** A search wants long lists, which are kept for the next one on a map of that size. */
const kept = new Map<number, Ways>();
let neighbours: Neighbours = () => {};
function waysOf(size: number): Ways {
  let ways = kept.get(size);
  if (!ways) kept.set(size, (ways = new Ways(size, (cell, visit) => neighbours(cell, visit))));
  return ways;
}

export interface FoundPath {
  /** Without the first cell, with the goal. */
  cells: number[];
  cost: number;
}

/**
 * The cheapest way to any of the goals. `cost` tells what entering a cell costs, 0 for closed ones; cells that pass
 * `stop` may be entered, but not left. `weight` is the cheapest that a step can be.
 */
export function find(
  w: number,
  h: number,
  start: number,
  goals: ReadonlySet<number>,
  cost: (cell: number) => number,
  stop: (cell: number) => boolean = () => false,
  weight = 0.6,
): FoundPath | null {
  if (goals.size === 0) return null;
  const ways = waysOf(w * h);
  neighbours = (cell, visit) => {
    if (cell !== start && stop(cell)) return;
    const c = cell % w;
    const r = (cell - c) / w;
    DIRS.forEach(([dc, dr], at) => {
      if (c + dc < 0 || c + dc >= w || r + dr < 0 || r + dr >= h) return;
      const next = cell + dr * w + dc;
      const price = cost(next);
      if (price > 0) visit(next, price * (at < 4 ? 1 : slant));
    });
  };
  const ends = [...goals].map((goal) => [goal % w, Math.floor(goal / w)] as const);
  const estimate = (cell: number) => {
    if (ends.length > 4) return 0;
    const [c, r] = [cell % w, Math.floor(cell / w)];
    return weight * Math.min(...ends.map(([ec, er]) => Math.max(Math.abs(ec - c), Math.abs(er - r))));
  };
  const way = ways.find(start, (cell) => goals.has(cell), { estimate });
  return way ? { cells: way.cells, cost: way.cost } : null;
}
