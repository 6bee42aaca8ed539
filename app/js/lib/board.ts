// What games on boards of squares ask again and again.

export interface Cell {
  r: number;
  c: number;
}

const sides = [
  [0, 1],
  [1, 0],
  [0, -1],
  [-1, 0],
] as const;

/** Left to right, down, and both slopes. */
const lineDirections: readonly (readonly [number, number])[] = [
  [0, 1],
  [1, 0],
  [1, 1],
  [1, -1],
];

/** The shortest way along free cells of a square board, with both ends; none when there is something in between. */
export function findPath(
  size: number,
  from: Cell,
  to: Cell,
  isFree: (r: number, c: number) => boolean,
): Cell[] | undefined {
  const isOpen = (r: number, c: number) => r >= 0 && c >= 0 && r < size && c < size && isFree(r, c);
  if (!isOpen(to.r, to.c)) return undefined;
  const cameFrom = new Map<number, number>([[from.r * size + from.c, -1]]);
  const target = to.r * size + to.c;
  for (const at of cameFrom.keys()) {
    if (at === target) break;
    for (const [dr, dc] of sides) {
      const r = Math.floor(at / size) + dr;
      const c = (at % size) + dc;
      const next = r * size + c;
      if (isOpen(r, c) && !cameFrom.has(next)) cameFrom.set(next, at);
    }
  }
  if (!cameFrom.has(target)) return undefined;
  const path: Cell[] = [];
  for (let at = target; at >= 0; at = cameFrom.get(at)!) path.unshift({ r: Math.floor(at / size), c: at % size });
  return path;
}

/**
 * Every cell, row by row, that belongs to a straight run of `length` or more of one kind. `isOf` answers whether a cell goes
 * with a kind, and false outside the board.
 */
export function findRuns(
  size: number,
  kinds: number,
  length: number,
  isOf: (kind: number, r: number, c: number) => boolean,
  directions = lineDirections,
): Cell[] {
  const found = new Set<number>();
  for (let kind = 0; kind < kinds; kind++) {
    for (const [dr, dc] of directions) {
      for (let r = 0; r < size; r++) {
        for (let c = 0; c < size; c++) {
          if (isOf(kind, r - dr, c - dc)) continue; // Not where a run begins.
          let end = 0;
          while (isOf(kind, r + end * dr, c + end * dc)) end++;
          if (end >= length) for (let at = 0; at < end; at++) found.add((r + at * dr) * size + c + at * dc);
        }
      }
    }
  }
  return [...found].sort((one, other) => one - other).map((at) => ({ r: Math.floor(at / size), c: at % size }));
}
