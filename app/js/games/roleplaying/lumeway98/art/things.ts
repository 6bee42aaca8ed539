/*
 * Paints small map objects from plain coloured rectangles, and the signs of the elements from
 * scalable shapes. For an object, the caller passes an id; the matching painter gets a put
 * function and lays its boxes from back to front, since later ones cover earlier ones, and a dark
 * outline closes the picture. The element signs take another path: shapes on a square of 32 units
 * are shrunk a little to leave room for their outline, then come back at the size asked for.
 */
import { hex, Picture } from '#lib/pixels.ts';
import { Ink } from '../../kit/lumeway/figures/ink.ts';
import type { ElementId } from '../rules/types.ts';

const ink = hex('#1c1626');
/**
 * Boxes lie on a grid of 16 columns and 22 rows, counted from 0 at the top left. A chest's body,
 * for example, starts on row 14, is 8 high and so ends on the bottom row, 21.
 */
type Put = (x: number, y: number, w: number, h: number, colour: string) => void;

/** Small things on maps, 16 pixels wide, with room above. */
const things: Readonly<Record<string, (put: Put) => void>> = {
  // A breath before somebody begins to speak.
  news: (put) => {
    put(4, 17, 9, 4, '#fffaf0');
    put(7, 21, 2, 1, '#fffaf0');
    for (const x of [5, 8, 11]) put(x, 19, 1, 1, '#3a2c50');
  },
  chest: (put) => {
    put(2, 14, 12, 8, '#8a5a38');
    // The lid overlaps the body's top row, 14. The straps follow both, so that they run unbroken
    // from row 11 to row 21.
    put(2, 11, 12, 4, '#a87048');
    put(3, 11, 10, 1, '#c89060');
    for (const x of [4, 10]) put(x, 11, 2, 11, '#5a3820');
    put(7, 14, 2, 3, '#f0d060');
  },
  chestOpen: (put) => {
    put(2, 16, 12, 6, '#8a5a38');
    put(2, 8, 12, 5, '#6a4428');
    // The dark inside fills rows 13 to 15, exactly the gap between the raised lid, which ends on
    // row 12, and the body, which starts on row 16.
    put(3, 13, 10, 3, '#241810');
    for (const x of [4, 10]) put(x, 16, 2, 6, '#5a3820');
  },
  doc: (put) => {
    put(7, 14, 2, 8, '#704828');
    put(2, 5, 12, 10, '#c89858');
    put(3, 6, 10, 8, '#fff8e0');
    for (const y of [8, 10, 12]) put(4, y, y === 12 ? 5 : 8, 1, '#8a7a6a');
    put(7, 4, 2, 2, '#d83a3a');
  },
  samovar: (put) => {
    put(4, 20, 8, 2, '#a87820');
    put(3, 11, 10, 8, '#e8b838');
    // A narrower, taller box over the wide one leaves stepped corners, so the belly looks round.
    put(5, 9, 6, 12, '#e8b838');
    put(4, 12, 2, 5, '#fff0a0');
    put(6, 5, 4, 4, '#c8502c');
    put(0, 13, 3, 2, '#a87820');
    put(13, 13, 3, 2, '#a87820');
    put(6, 17, 1, 3, '#a87820');
    put(7, 2, 1, 2, '#e8f0f8');
    put(8, 0, 1, 2, '#c8d8e8');
  },
  bags0: (put) => bag(put, '#a84a3a', '#d8c070'),
  bags1: (put) => bag(put, '#6a4428', '#3a2414'),
  bags2: (put) => bag(put, '#e0b83a', '#a87820'),
  bags3: (put) => bag(put, '#4a7890', '#e86a4a'),
  valve: (put) => {
    put(7, 12, 2, 10, '#8090a8');
    put(4, 6, 8, 1, '#e05040');
    put(4, 13, 8, 1, '#e05040');
    put(3, 7, 1, 6, '#e05040');
    put(12, 7, 1, 6, '#e05040');
    // The shut valve has no such crossbar, so the two states differ in shape as well as in colour.
    put(4, 9, 8, 2, '#a83020');
    put(7, 7, 2, 6, '#a83020');
  },
  valveShut: (put) => {
    put(7, 12, 2, 10, '#8090a8');
    put(4, 6, 8, 1, '#50b870');
    put(4, 13, 8, 1, '#50b870');
    put(3, 7, 1, 6, '#50b870');
    put(12, 7, 1, 6, '#50b870');
    put(7, 7, 2, 6, '#308048');
  },
  ...Object.fromEntries(
    [
      ['signal0', '#f04838'],
      ['signal1', '#f8d850'],
      ['signal2', '#58e088'],
      ['signal3', '#d0d8ff'],
    ].map(([id, colour]) => [
      id,
      (put: Put) => {
        // The four signals share these boxes, and the colour from the list changes the lamp alone.
        // The white glint goes on last, or the lamp would cover it.
        put(7, 10, 2, 12, '#5a6478');
        put(4, 0, 8, 11, '#202838');
        put(6, 3, 4, 4, colour!);
        put(6, 3, 2, 1, '#ffffff');
      },
    ]),
  ),
  coat: (put) => {
    put(7, 1, 2, 3, '#c8a060');
    put(4, 4, 8, 15, '#5a5048');
    put(2, 5, 3, 10, '#4a4038');
    put(11, 5, 3, 10, '#4a4038');
    put(8, 6, 1, 12, '#c8a860');
  },
  coatDone: (put) => {
    // The same boxes as for the coat above, in other colours, so swapping one picture for the
    // other shifts nothing.
    put(7, 1, 2, 3, '#f0d070');
    put(4, 4, 8, 15, '#7a8a6a');
    put(2, 5, 3, 10, '#66765a');
    put(11, 5, 3, 10, '#66765a');
    put(8, 6, 1, 12, '#f0e0a0');
  },
  window: (put) => {
    put(1, 2, 14, 16, '#5c4830');
    put(3, 4, 10, 9, '#c8e0d8');
    put(0, 14, 16, 3, '#8a6c44');
    put(5, 9, 6, 5, '#6a5a7a');
    put(6, 6, 4, 4, '#e8c8a8');
  },
  windowDone: (put) => {
    // The table is read when this painter runs, not while it is being built, so referring to it
    // from inside itself works.
    things.window!(put);
    put(4, 18, 8, 4, '#fff8e0');
    put(6, 19, 4, 2, '#d83a3a');
  },
  sleeper: (put) => sleeper(put, '#5a6a9a', '#7888b8'),
  sleeperDone: (put) => {
    sleeper(put, '#8a6a9a', '#a888b8');
    put(11, 2, 1, 6, '#f8d878');
    put(12, 2, 2, 2, '#f8d878');
    put(9, 7, 3, 2, '#f8d878');
  },
  pianoKey: (put) => {
    put(1, 6, 14, 16, '#fffaf0');
    put(1, 19, 14, 3, '#d8d0c0');
    put(12, 6, 3, 9, '#241c30');
  },
  pianoKeyDown: (put) => {
    put(1, 9, 14, 13, '#f8e8b0');
    put(1, 20, 14, 2, '#d8b860');
    put(12, 9, 3, 8, '#241c30');
  },
  candle: (put) => {
    slice(put);
    put(7, 2, 2, 2, '#fff8d0');
    put(6, 4, 4, 3, '#f8b840');
  },
  candleOut: (put) => {
    // The candle's stick starts on row 7, so the smoke, like the flame of the lit one, ends on row
    // 6.
    slice(put);
    put(8, 5, 1, 2, '#8a8490');
    put(9, 2, 1, 3, '#b8b4c0');
  },
  ...Object.fromEntries(
    [
      [6, 12, 1, 4],
      [7, 12, 4, 1],
      [7, 12, 1, 4],
      [4, 11, 4, 1],
    ].map(([x, y, w, h], at) => [
      `alarm${at}`,
      (put: Put) => {
        put(2, 5, 4, 3, '#e8b838');
        put(10, 5, 4, 3, '#e8b838');
        put(2, 7, 12, 12, '#c83a4a');
        put(4, 9, 8, 8, '#fff8e8');
        // This hand is what sets the four alarms apart: alarm1, for example, gets a box 4 wide and
        // 1 high from column 7. The upright hand after it is the same for all four.
        put(x!, y!, w!, h!, '#2a2038');
        put(7, 9, 1, 4, '#2a2038');
        put(3, 19, 2, 2, '#6a4428');
        put(11, 19, 2, 2, '#6a4428');
      },
    ]),
  ),
};
/** Somebody under a blanket. */
function sleeper(put: Put, blanket: string, fold: string): void {
  put(1, 18, 14, 4, '#6a4830');
  put(1, 12, 5, 5, '#f4f0e8');
  put(2, 11, 4, 5, '#e8c0a0');
  put(2, 10, 4, 2, '#5a4030');
  // The blanket starts on column 5, the last column of pillow and head, and has to come after them
  // to tuck them in.
  put(5, 12, 10, 7, blanket);
  put(5, 14, 10, 1, fold);
}
/** A piece of the cherry cake with a candle. */
function slice(put: Put): void {
  put(1, 20, 14, 2, '#e8ecf4');
  put(3, 13, 10, 7, '#f0d0a0');
  put(3, 16, 10, 1, '#c8385a');
  put(3, 12, 10, 2, '#fff4f0');
  put(4, 10, 2, 2, '#c8284a');
  put(7, 7, 2, 5, '#88c0f0');
}
/**
 * The second colour makes the handle, the band and both straps; band and straps must follow the
 * body, which would hide them.
 */
function bag(put: Put, colour: string, strap: string): void {
  put(5, 9, 6, 2, strap);
  put(2, 11, 12, 11, colour);
  put(2, 14, 12, 1, strap);
  for (const x of [4, 10]) put(x, 11, 2, 11, strap);
}

/**
 * An unknown id gives a picture with nothing painted on it, not an error. The surface of 18 by 24
 * is the grid of 16 by 22 with one pixel more on every side; the shift by 1 keeps that border free
 * for the outline.
 */
export function thingPicture(id: string): Picture {
  const picture = new Picture(18, 24);
  things[id]?.((x, y, w, h, colour) => void picture.rect(x + 1, y + 1, w, h, hex(colour)));
  return picture.outline(ink);
}

const glyphs: Readonly<Record<ElementId, (i: Ink, colour: string) => void>> = {
  blow: (i, c) => i.poly(c, [16, 3, 20, 11, 29, 8, 24, 16, 29, 24, 20, 21, 16, 29, 12, 21, 3, 24, 8, 16, 3, 8, 12, 11]),
  fire: (i, c) => {
    i.blob(c, [16, 2, 22, 11, 25, 19, 20, 28, 12, 28, 7, 19, 11, 13, 13, 16]);
    i.blob('#fff0a0', [16, 15, 19, 21, 17, 26, 13, 25, 13, 20]);
  },
  frost: (i, c) => {
    for (let at = 0; at < 3; at++) {
      // Half an arm's span at 0, 60 and 120 degrees. Drawn to both sides of the centre, three
      // lines make six arms, the level one from 3 to 29.
      const [x, y] = [Math.cos((at * Math.PI) / 3) * 13, Math.sin((at * Math.PI) / 3) * 13];
      i.line(c, [16 - x, 16 - y, 16 + x, 16 + y], 3.4);
    }
    i.ell('#ffffff', 16, 16, 3.4);
  },
  gale: (i, c) => {
    i.line(c, [3, 11, 18, 11, 23, 8, 20, 4, 16, 6], 3.4);
    i.line(c, [6, 17, 26, 17], 3.4);
    i.line(c, [3, 23, 17, 23, 21, 26, 18, 29], 3.4);
  },
  spark: (i, c) => i.poly(c, [19, 2, 6, 18, 14, 18, 11, 30, 26, 12, 17, 12]),
  star: (i, c) => i.poly(c, [16, 2, 19, 13, 30, 16, 19, 19, 16, 30, 13, 19, 2, 16, 13, 13]),
  dream: (i, c) => {
    const moon: number[] = [];
    // The crescent is one closed shape: 21 points along the outer arc, then 21 along a smaller
    // circle set to the right. The second loop counts down because the path has to return to where
    // it began; counting up would make the edges cross.
    for (let at = 0; at <= 20; at++)
      moon.push(15 + Math.cos(0.9 + at * 0.225) * 12, 16 + Math.sin(0.9 + at * 0.225) * 12);
    for (let at = 20; at >= 0; at--)
      moon.push(20 + Math.cos(1.35 + at * 0.18) * 9, 14 + Math.sin(1.35 + at * 0.18) * 9);
    i.poly(c, moon);
  },
};

export function elementPicture(elem: ElementId, colour: string, size: number): Ink {
  const picture = new Ink(size, size, 32, 32);
  // Scaling by 28 / 32 and moving by 2 puts the glyph between 2 and 30 of the 32 units.
  picture.at(2, 2, () => glyphs[elem](picture, colour), { scale: 28 / 32 });
  // The outline grows with the picture, from 2 at size 44 to 1 at size 22, and stops shrinking at
  // 0.8, which holds for sizes under 17.6.
  picture.outline('#14101e', Math.max(0.8, size / 22));
  return picture;
}
