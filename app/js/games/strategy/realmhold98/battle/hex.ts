/** Measures of every battle. */
export const BT = {
  cols: 15,
  rows: 10,
  /** A stack whose gauge has reached this acts; each tick adds its initiative. */
  full: 1000,
  roundTicks: 100,
  /** Up to so many creatures, each rolls its own damage. */
  rollCount: 20,
  spread: 0.12,
  holyMana: 1,
  /** Water between two decks, and the planks that fall over it. */
  deckGap: [6, 8],
  deckPlanks: 3,
  plankRows: [3, 6],
  /** What is left of the gauge after waiting, and after a cheerful deed. */
  waitReady: 500,
  cheerReady: 500,
  farShot: 8,
  lastRound: 200,
} as const;

const count = BT.cols * BT.rows;
export const cellOf = (c: number, r: number): number => r * BT.cols + c;
export const placeOf = (cell: number): [number, number] => [cell % BT.cols, Math.floor(cell / BT.cols)];
export const isInside = (c: number, r: number): boolean => c >= 0 && r >= 0 && c < BT.cols && r < BT.rows;

const dist = (c1: number, r1: number, c2: number, r2: number): number => {
  const [x1, x2] = [c1 - (r1 - (r1 & 1)) / 2, c2 - (r2 - (r2 & 1)) / 2];
  return Math.max(Math.abs(x1 - x2), Math.abs(r1 - r2), Math.abs(x1 + r1 - x2 - r2));
};

const distances = new Uint8Array(count * count);
for (let a = 0; a < count; a++)
  for (let b = 0; b < count; b++) distances[a * count + b] = dist(...placeOf(a), ...placeOf(b));

const steps = [
  [
    [-1, 0],
    [1, 0],
    [-1, -1],
    [0, -1],
    [-1, 1],
    [0, 1],
  ],
  [
    [-1, 0],
    [1, 0],
    [0, -1],
    [1, -1],
    [0, 1],
    [1, 1],
  ],
] as const;
const neighbours = Array.from({ length: count }, (_, cell) => {
  const [c, r] = placeOf(cell);
  return steps[r & 1]!.filter(([dc, dr]) => isInside(c + dc, r + dr)).map(([dc, dr]) => cellOf(c + dc, r + dr));
});

/** Pointed hexes in rows, the odd ones half a cell to the right. */
export const Hex = {
  dist,
  /** The same between two cells by their numbers. */
  apart: (a: number, b: number): number => distances[a * count + b]!,
  /** Numbers of the cells around one. */
  around: (cell: number): readonly number[] => neighbours[cell]!,
  near: (c: number, r: number): [number, number][] => neighbours[cellOf(c, r)]!.map(placeOf),
};
