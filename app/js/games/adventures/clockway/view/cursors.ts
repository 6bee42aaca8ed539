/*
 * Makes pointer pictures out of small character grids and picks the arrow for a way out. A kind
 * goes through rows to get its grid, then through cursor, which colours it and keeps the result,
 * so asking again gives the same shared object. wayOut decides from the state of the game whether
 * an arrow is due.
 */
import type { Cursor } from '../../kit/cast/cursors.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import type { Game } from '../../kit/stage/game.ts';
import { C } from '../palette.ts';

/** `#` is black, `=` the colour of the kind. The other three arrows are made of the one that points east. */
const GRIDS: Readonly<Record<string, readonly string[]>> = {
  arrow: [
    '#',
    '##',
    '#=#',
    '#==#',
    '#===#',
    '#====#',
    '#=====#',
    '#======#',
    '#===#####',
    '#=##=#',
    '##  #=#',
    '#   #=#',
    '     #',
  ],
  e: [
    '      ##',
    '      #=#',
    '      #==#',
    '#######===#',
    '#==========#',
    '#===========#',
    '#==========#',
    '#######===#',
    '      #==#',
    '      #=#',
    '      ##',
  ],
};

export function rows(kind: string): readonly string[] {
  if (GRIDS[kind]) return GRIDS[kind];
  // Rows must be equally long before they are mirrored or turned, so all are padded to the
  // longest, 13.
  const wide = Math.max(...GRIDS.e!.map((row) => row.length));
  const east = GRIDS.e!.map((row) => row.padEnd(wide));
  if (kind === 'w') return east.map((row) => [...row].reverse().join(''));
  // Columns become rows: the tip in column 12 ends up in the last row and points south. Reversed,
  // it points north, which is also the answer for any unknown kind.
  const south = Array.from({ length: wide }, (_, x) => east.map((row) => row[x]).join(''));
  return kind === 's' ? south : south.reverse();
}

const kept = new Map<string, Cursor>();

export function cursor(kind: string, isHot: boolean): Cursor {
  const key = `${kind}${isHot}`;
  let made = kept.get(key);
  if (made) return made;
  const grid = rows(kind);
  const buf = new Buf(Math.max(...grid.map((row) => row.length)), grid.length);
  const fill = (kind === 'arrow' ? C.snow : C.gold)[isHot ? 4 : 3]!;
  for (const [y, row] of grid.entries())
    for (const [x, sign] of [...row].entries()) if (sign !== ' ') buf.set(x, y, sign === '#' ? C.black : fill);
  const isTip = kind === 'arrow';
  // The arrow points with its tip, the others with their middle, which is 6, 5 for east.
  made = { buf, hx: isTip ? 0 : buf.w >> 1, hy: isTip ? 0 : buf.h >> 1 };
  kept.set(key, made);
  return made;
}

/** Over a way out the pointer shows where it goes: off the picture, or through the wall behind. */
export function wayOut({ hover, verb, held, dialog, room }: Game): Cursor | undefined {
  if (verb !== 'walk' || held || dialog || hover?.kind !== 'hot' || !hover.h.exit || !hover.h.rect) return undefined;
  const [x, , w] = hover.h.rect;
  // Without a room a width of 640 is assumed. An exit that touches neither side edge leads north.
  return cursor(x <= 0 ? 'w' : x + w >= (room?.w ?? 640) ? 'e' : 'n', true);
}
