/*
 * Turns small drawings made of text into pixel buffers for the pointer, one for each pair of verb
 * and hot flag. A buffer is made on first request and then kept, so callers share the same object
 * and must not change it.
 */
import { Buf } from '../paint/buffer.ts';
import { C, type Ramp } from '../paint/palette.ts';

export interface Cursor {
  buf: Buf;
  /** Its hot point. */
  hx: number;
  hy: number;
}

const walkShape = [
  '..###........',
  '.#####.......',
  '.#####..###..',
  '.#####.#####.',
  '..####.#####.',
  '..###..#####.',
  '.......####..',
  '..###...###..',
  '..###........',
  '...#....###..',
  '........###..',
  '.........#...',
];

/** Rows in which "#" is a set pixel, by verb. */
export const CURSORS: Readonly<Record<string, readonly string[]>> = {
  walk: walkShape,
  look: [
    '....#####....',
    '..###...###..',
    '.##..###..##.',
    '##..#####..##',
    '##..##.##..##',
    '##..#####..##',
    '.##..###..##.',
    '..###...###..',
    '....#####....',
  ],
  use: [
    '...##.......',
    '...##.......',
    '...##.......',
    '...##.##....',
    '...##.##.##.',
    '...##.##.##.',
    '##.########.',
    '###########.',
    '.##########.',
    '..#########.',
    '...#######..',
    '...#######..',
  ],
  talk: [
    '...#######...',
    '.###########.',
    '#############',
    '##..##.##..##',
    '##..##.##..##',
    '#############',
    '.###########.',
    '...#######...',
    '...###.......',
    '..##.........',
  ],
};
export const CURSOR_COL: Readonly<Record<string, Ramp>> = { look: C.sky, use: C.gold, talk: C.mint };

const kept = new Map<string, Cursor>();

export function cursor(verb: string, hot: boolean): Cursor {
  const key = `cur:${verb}${hot ? 1 : 0}`;
  let made = kept.get(key);
  if (made) return made;
  // An unknown verb gets the walking shape and the grey ramp, but is kept under its own key.
  const shape = CURSORS[verb] ?? walkShape;
  const ramp = CURSOR_COL[CURSORS[verb] ? verb : 'walk'] ?? C.grey;
  // The two extra columns and rows hold the outline: walk is 13 by 12, so its buffer is 15 by 14
  // with the hot point at (7, 7).
  const [w, h] = [shape[0]!.length + 2, shape.length + 2];
  const isSet = (x: number, y: number) => shape[y - 1]?.[x - 1] === '#';
  const buf = new Buf(w, h);
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      // Black goes wherever one of the eight neighbours is set, corners included.
      const isNear = [-1, 0, 1].some((dy) => [-1, 0, 1].some((dx) => isSet(x + dx, y + dy)));
      if (isNear) buf.set(x, y, isSet(x, y) ? ramp[hot ? 4 : 2]! : C.black);
    }
  }
  made = { buf, hx: w >> 1, hy: h >> 1 };
  kept.set(key, made);
  return made;
}
