/*
 * Holds the drawings for card corners and pips, and the places of the pips on the number cards.
 * Each drawing is written as rows of text and turned into a bitmap once, when the module loads.
 * The card painter looks them up by rank, letter or suit and measures them by their first row and
 * their number of rows, so all rows of one drawing must be equally long. Places are given in
 * pixels of a card 71 wide and 96 high.
 */
import { type Bitmap, rowsOf } from './bitmap.ts';

/**
 * These names are also the keys of the pip tables below, so a new suit does not compile until it
 * has both a small and a large pip.
 */
export type Suit = 'clubs' | 'diamonds' | 'hearts' | 'spades';
export type Rank = 'A' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9' | '10' | 'J' | 'Q' | 'K';

/** The signs in the corners, by what stands there: a rank, or a letter of the Russian deck. */
export const glyphs: Readonly<Record<string, Bitmap>> = {
  A: rowsOf(`
    ...X...
    ..XXX..
    ..XXX..
    .XX.XX.
    .XX.XX.
    .XX.XX.
    XXXXXXX
    XX...XX
    XX...XX`),
  2: rowsOf(`
    .XXXXX.
    XX...XX
    .....XX
    ....XXX
    ...XXX.
    ..XXX..
    .XXX...
    XXX....
    XXXXXXX`),
  3: rowsOf(`
    XXXXXXX
    XX..XX.
    ...XX..
    ..XXXX.
    .....XX
    .....XX
    .....XX
    XX...XX
    .XXXXX.`),
  4: rowsOf(`
    ....XX.
    ...XXX.
    ..XXXX.
    .XX.XX.
    XX..XX.
    XX..XX.
    XXXXXXX
    ....XX.
    ....XX.`),
  5: rowsOf(`
    XXXXXXX
    XX.....
    XX.....
    XXXXXX.
    .....XX
    .....XX
    .....XX
    XX...XX
    .XXXXX.`),
  6: rowsOf(`
    ..XXXX.
    .XX....
    XX.....
    XXXXXX.
    XX...XX
    XX...XX
    XX...XX
    XX...XX
    .XXXXX.`),
  7: rowsOf(`
    XXXXXXX
    XX...XX
    .....XX
    ....XX.
    ....XX.
    ...XX..
    ...XX..
    ..XX...
    ..XX...`),
  8: rowsOf(`
    .XXXXX.
    XX...XX
    XX...XX
    XX...XX
    .XXXXX.
    XX...XX
    XX...XX
    XX...XX
    .XXXXX.`),
  9: rowsOf(`
    .XXXXX.
    XX...XX
    XX...XX
    XX...XX
    XX...XX
    .XXXXXX
    .....XX
    ....XX.
    .XXXX..`),
  10: rowsOf(`
    XX..XXXX.
    XX.XX..XX
    XX.XX..XX
    XX.XX..XX
    XX.XX..XX
    XX.XX..XX
    XX.XX..XX
    XX.XX..XX
    XX..XXXX.`),
  J: rowsOf(`
    ..XXXXX
    ....XX.
    ....XX.
    ....XX.
    ....XX.
    ....XX.
    XX..XX.
    XX..XX.
    .XXXX..`),
  Q: rowsOf(`
    .XXXXX.
    XX...XX
    XX...XX
    XX...XX
    XX...XX
    XX.X.XX
    XX..XXX
    XX..XX.
    .XXX.XX`),
  K: rowsOf(`
    XX...XX
    XX..XX.
    XX.XX..
    XXXX...
    XXXX...
    XXXXX..
    XX.XXX.
    XX..XXX
    XX...XX`),
  Т: rowsOf(`
    XXXXXXXX
    XXXXXXXX
    X..XX..X
    ...XX...
    ...XX...
    ...XX...
    ...XX...
    ...XX...
    ..XXXX..`),
  В: rowsOf(`
    XXXXXX.
    XX...XX
    XX...XX
    XX...XX
    XXXXXX.
    XX...XX
    XX...XX
    XX...XX
    XXXXXX.`),
  Д: rowsOf(`
    ..XXXXX.
    ..XX.XX.
    ..XX.XX.
    ..XX.XX.
    ..XX.XX.
    .XX..XX.
    XXXXXXXX
    XX....XX
    X......X`),
};

/**
 * Each is 7 by 7. The card painter relies on that width: it sets the turned corner pip at W - 10 =
 * 61, so that it covers 61 to 67 and mirrors the upper one at 3 to 9.
 */
export const smallPips: Readonly<Record<Suit, Bitmap>> = {
  clubs: rowsOf(`
    ..XXX..
    ..XXX..
    XXXXXXX
    XXXXXXX
    XX.X.XX
    ...X...
    ..XXX..`),
  diamonds: rowsOf(`
    ...X...
    ..XXX..
    .XXXXX.
    XXXXXXX
    .XXXXX.
    ..XXX..
    ...X...`),
  hearts: rowsOf(`
    .XX.XX.
    XXXXXXX
    XXXXXXX
    XXXXXXX
    .XXXXX.
    ..XXX..
    ...X...`),
  spades: rowsOf(`
    ...X...
    ..XXX..
    .XXXXX.
    XXXXXXX
    XXXXXXX
    XX.X.XX
    ..XXX..`),
};

/**
 * The widths are odd, 11 for diamonds and 13 for the others, so every pip has a middle column to
 * set on its place. The heights differ: clubs and hearts have 12 rows, diamonds and spades 13.
 */
export const largePips: Readonly<Record<Suit, Bitmap>> = {
  clubs: rowsOf(`
    .....XXX.....
    ....XXXXX....
    ....XXXXX....
    ....XXXXX....
    .XXX.XXX.XXX.
    XXXXXXXXXXXXX
    XXXXXXXXXXXXX
    XXXXX.X.XXXXX
    .XXX..X..XXX.
    ......X......
    .....XXX.....
    ....XXXXX....`),
  diamonds: rowsOf(`
    .....X.....
    ....XXX....
    ....XXX....
    ...XXXXX...
    ..XXXXXXX..
    .XXXXXXXXX.
    XXXXXXXXXXX
    .XXXXXXXXX.
    ..XXXXXXX..
    ...XXXXX...
    ....XXX....
    ....XXX....
    .....X.....`),
  hearts: rowsOf(`
    ..XXX...XXX..
    .XXXXX.XXXXX.
    XXXXXXXXXXXXX
    XXXXXXXXXXXXX
    XXXXXXXXXXXXX
    XXXXXXXXXXXXX
    .XXXXXXXXXXX.
    ..XXXXXXXXX..
    ...XXXXXXX...
    ....XXXXX....
    .....XXX.....
    ......X......`),
  spades: rowsOf(`
    ......X......
    .....XXX.....
    ....XXXXX....
    ...XXXXXXX...
    ..XXXXXXXXX..
    .XXXXXXXXXXX.
    XXXXXXXXXXXXX
    XXXXXXXXXXXXX
    XXXXX.X.XXXXX
    .XXX..X..XXX.
    ......X......
    .....XXX.....
    ....XXXXX....`),
};

/** The middle of a pip, and whether it stands on its head. */
export type PipPlace = readonly [x: number, y: number, flip: boolean];

/**
 * The outer columns lie 14 pixels from the card's middle column, 35. A pip 13 wide then covers 15
 * to 27, 29 to 41 or 43 to 55, which leaves one free pixel between neighbouring columns.
 */
const columns = { left: 21, middle: 35, right: 49 };
/**
 * One row of upright pips: up(20, left, right) gives [21, 20, false] and [49, 20, false].
 */
const up = (y: number, ...xs: number[]): PipPlace[] => xs.map((x) => [x, y, false]);
const down = (y: number, ...xs: number[]): PipPlace[] => xs.map((x) => [x, y, true]);
/**
 * Has to stand above the layouts, which use these names while the module loads.
 */
const { left, middle, right } = columns;

/**
 * Upright and turned rows mirror each other when their heights add up to 95, the last pixel row of
 * the card: 20 and 75, 18 and 77, 37 and 58. The middle of the card falls between two rows, so
 * pips there take 48 and stand upright. The seven has a pip at 34 without a partner below. Ace and
 * court cards have no entry, and the painter then sets no pips from here.
 */
export const layouts: Readonly<Record<string, readonly PipPlace[]>> = {
  2: [...up(20, middle), ...down(75, middle)],
  3: [...up(20, middle), ...up(48, middle), ...down(75, middle)],
  4: [...up(20, left, right), ...down(75, left, right)],
  5: [...up(20, left, right), ...up(48, middle), ...down(75, left, right)],
  6: [...up(20, left, right), ...up(48, left, right), ...down(75, left, right)],
  7: [...up(20, left, right), ...up(34, middle), ...up(48, left, right), ...down(75, left, right)],
  8: [...up(20, left, right), ...up(34, middle), ...up(48, left, right), ...down(61, middle), ...down(75, left, right)],
  9: [
    ...up(18, left, right),
    ...up(37, left, right),
    ...up(48, middle),
    ...down(58, left, right),
    ...down(77, left, right),
  ],
  10: [
    ...up(18, left, right),
    ...up(28, middle),
    ...up(37, left, right),
    ...down(58, left, right),
    ...down(67, middle),
    ...down(77, left, right),
  ],
};

/** The maker's mark that the ace of spades has always carried, in white. */
export const makersMark = rowsOf(`
  ........X........
  .......XXX.......
  ...X..XX.XX..X...
  ..XXX.X...X.XXX..
  .X.XX..X.X..XX.X.
  X..X..X.X.X..X..X
  X....X.XXX.X....X
  .X..X..XXX..X..X.
  ..XX..X.X.X..XX..
  ....X..X.X..X....
  .....XX...XX.....`);
