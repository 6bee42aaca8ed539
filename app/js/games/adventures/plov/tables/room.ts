// Where everything stands: the model walks in it, the scene draws it.
import type { Direction, ItemId, Point, Rectangle, StationKind, TableKind } from '../rules/records.ts';

/**
 * Width and height of the picture in its own units; places and sizes below are given in these,
 * whatever the size on the screen.
 */
export const W = 800;
export const H = 600;
export const FLOOR = { x0: 36, y0: 188, x1: 780, y1: 528 };
export const HERO_R = 6;
export const DECOR: readonly Rectangle[] = [
  { x: 138, y: 188, w: 6, h: 46 }, // The counter of those who take away.
  { x: 752, y: 470, w: 34, h: 40 }, // A jar with a fig tree.
];
export const TAKEAWAY: Point = { x: 122, y: 214 };
/**
 * Left of the picture's edge, so whoever stands here is out of sight or nearly so.
 */
export const DOOR: Point = { x: -6, y: 508 };
/**
 * Five places, 52 apart from top to bottom, matching queueMax in TUNE. A longer queue would find
 * no place at the next index.
 */
export const QUEUE: readonly Point[] = [276, 328, 380, 432, 484].map((y) => ({ x: 66, y }));
/** Where each of a party of so many stands, from the place of the party. */
export const QUEUE_OFFSETS: readonly (readonly Point[])[] = [
  [[0, 0]],
  [
    [-9, 0],
    [9, 2],
  ],
  [
    [-14, 2],
    [2, -5],
    [15, 3],
  ],
  [
    [-16, 3],
    [-5, -6],
    [8, -5],
    [17, 4],
  ],
  [
    [-18, 4],
    [-9, -6],
    [2, 4],
    [10, -7],
    [20, 3],
  ],
  [
    [-20, 4],
    [-12, -7],
    [-3, 5],
    [5, -8],
    [13, 4],
    [21, -5],
  ],
].map((row) => row.map(([x, y]) => ({ x: x!, y: y! })));

/**
 * x and y are the point from which the offsets in TABLE_KINDS count. For t1 at 240, 268 the small
 * `rect` runs from 210 to 270 across and from 254 to 278 down.
 */
export const TABLES: readonly { id: string; n: number; kind: TableKind; x: number; y: number }[] = [
  { id: 't1', n: 1, kind: 'small', x: 240, y: 268 },
  { id: 't2', n: 2, kind: 'small', x: 384, y: 268 },
  { id: 't3', n: 3, kind: 'small', x: 528, y: 268 },
  { id: 't4', n: 4, kind: 'small', x: 676, y: 268 },
  { id: 't5', n: 5, kind: 'long', x: 262, y: 366 },
  { id: 't6', n: 6, kind: 'long', x: 454, y: 366 },
  { id: 't7', n: 7, kind: 'long', x: 646, y: 366 },
  { id: 't8', n: 8, kind: 'big', x: 344, y: 466 },
  { id: 't9', n: 9, kind: 'big', x: 572, y: 466 },
];

interface KindRow {
  /**
   * Equals the number of `seats` in each row; change both together, or a guest has no place to
   * sit.
   */
  cap: number;
  rect: readonly [x: number, y: number, w: number, h: number];
  /**
   * Larger than `rect`, so that it takes in the seats as well as the table top.
   */
  hit: readonly [x: number, y: number, w: number, h: number];
  /**
   * Lies below the table's lower edge. The big table has it 18 to the right, because a seat stands
   * at the lower left.
   */
  use: readonly [x: number, y: number];
  bubble: readonly [x: number, y: number];
  seats: readonly { dx: number; dy: number; dir: Direction; pose: 'sit' }[];
}
const seat = (dx: number, dy: number, dir: Direction) => ({ dx, dy, dir, pose: 'sit' }) as const;
export const TABLE_KINDS: Readonly<Record<TableKind, KindRow>> = {
  small: {
    cap: 2,
    rect: [-30, -14, 60, 24],
    hit: [-46, -44, 92, 66],
    use: [0, 30],
    bubble: [0, -38],
    seats: [seat(-40, 4, 'right'), seat(40, 4, 'left')],
  },
  long: {
    cap: 4,
    rect: [-40, -14, 80, 28],
    hit: [-64, -52, 128, 76],
    use: [0, 34],
    bubble: [0, -66],
    seats: [seat(-18, -15, 'down'), seat(18, -15, 'down'), seat(-52, 6, 'right'), seat(52, 6, 'left')],
  },
  big: {
    cap: 6,
    rect: [-40, -14, 80, 28],
    hit: [-66, -54, 132, 84],
    use: [18, 36],
    bubble: [0, -68],
    seats: [
      seat(-27, -15, 'down'),
      seat(0, -16, 'down'),
      seat(27, -15, 'down'),
      seat(-54, 6, 'right'),
      seat(54, 6, 'left'),
      seat(-22, 28, 'up'),
    ],
  },
};

export interface StationRow {
  id: string;
  kind: StationKind;
  item?: ItemId;
  rect: Rectangle;
  use: Point;
  /** Needed only when this is on the day's menu. */
  needs?: ItemId;
}
/**
 * x is the middle of the station, not its left edge: the salad board at 202 with a width of 62
 * runs from 171 to 233. All of them end at 180, and the place to stand, 196, lies just inside
 * FLOOR, which begins at 188. `more` is spread last and wins over the rest.
 */
const row = (id: string, kind: StationKind, x: number, w: number, more: Partial<StationRow> = {}): StationRow => ({
  id,
  kind,
  rect: { x: x - w / 2, y: 92, w, h: 88 },
  use: { x, y: 196 },
  ...more,
});
/**
 * The stations stand close without overlapping; between the two teas only 2 units are free, so
 * widening one means moving its neighbours. Those without `needs` do not depend on the menu. The
 * oven names samsa there but has no `item` of its own.
 */
export const STATIONS: readonly StationRow[] = [
  row('salad', 'chop', 202, 62, { item: 'salad', needs: 'salad' }),
  row('kazan', 'kazan', 304, 116, { item: 'plov' }),
  row('teaBlack', 'tea', 396, 46, { item: 'teaBlack' }),
  row('teaGreen', 'tea', 444, 46, { item: 'teaGreen', needs: 'teaGreen' }),
  row('compote', 'compote', 494, 46, { item: 'compote', needs: 'compote' }),
  row('stockSamsa', 'stock', 546, 50, { item: 'samsa', needs: 'samsa' }),
  row('stockNon', 'stock', 600, 50, { item: 'non', needs: 'non' }),
  row('oven', 'oven', 668, 74, { needs: 'samsa' }),
  row('bin', 'bin', 738, 42),
];
