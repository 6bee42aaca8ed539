/*
 * Paints the small things that go with the figure onto a raster, each by a point that the caller
 * gives. Most are drawings in text, kept here or borrowed from the icons of the shell, and a table
 * says which pixel of the drawing falls on the point. The lens alone is built from wires and
 * ovals.
 */
import { webSigns } from '#shell/icons/web-signs.ts';
import { webThings } from '#shell/icons/web-things.ts';
import type { Thing } from './pose.ts';
import type { Raster } from './raster.ts';

interface Drawing {
  art: string;
  /** The pixel of the drawing that lies on the given point. */
  at: readonly [x: number, y: number];
}

/**
 * Things are looked up before signs, so a key in both gives the thing. Only the first frame is
 * used, and an unknown key gives an empty string instead of an error.
 */
const shared = (key: string): string => (webThings[key] ?? webSigns[key])?.frames[0] ?? '';

/**
 * These are functions because the drawings below are constants that do not exist yet when this
 * table is built; reading them at once would throw while the module loads. The type demands an
 * entry for each thing but the lens.
 */
const things: Readonly<Record<Exclude<Thing, 'lens'>, () => Drawing>> = {
  pencil: () => ({ art: pencil, at: [9, 5] }),
  disk: () => ({ art: shared('gif-disk'), at: [8, 14] }),
  letter: () => ({ art: shared('gif-mail'), at: [8, 13] }),
  'paper-ball': () => ({ art: paperBall, at: [4, 4] }),
  // The drawing is 13 columns wide, so column 13 puts the point just beyond its right edge.
  cup: () => ({ art: cup, at: [13, 6] }),
  // Column 10 is the middle of the post, and the point lies below its foot.
  sign: () => ({ art: sign, at: [10, 22] }),
  dot: () => ({ art: dot, at: [2, 2] }),
  star: () => ({ art: star, at: [4, 4] }),
  spark: () => ({ art: spark, at: [2, 2] }),
  sleep: () => ({ art: sleep, at: [3, 3] }),
  'sleep-small': () => ({ art: sleepSmall, at: [2, 2] }),
  note: () => ({ art: note, at: [3, 5] }),
  drop: () => ({ art: drop, at: [2, 3] }),
  bulb: () => ({ art: shared('gif-bulb'), at: [8, 15] }),
};

export function paintThing(raster: Raster, thing: Thing, x: number, y: number): void {
  if (thing === 'lens') {
    paintLens(raster, Math.round(x), Math.round(y));
    return;
  }
  const { art, at } = things[thing]();
  // The disk at (20, 30) has its corner at (12, 16).
  raster.art(art, x - at[0], y - at[1]);
}

const pencil = `
..........000.
.........0qq00
........0zqqq0
.......0h9zq0.
......0hhh90..
.....0ohhh0...
....0ohhh0....
...0ohhh0.....
..0ohhh0......
.0whhh0.......
.0www0........
0ww00.........
000...........`;

/** What lies behind the glass is larger. */
function paintLens(raster: Raster, x: number, y: number): void {
  // The point given is near the lower end of the handle; the glass lies 11 to the right and 13 up
  // from it.
  const middleX = x + 11;
  const middleY = y - 13;
  raster.wire(
    [
      [x - 1, y + 1],
      [x + 4, y - 5],
    ],
    2.2,
    ['0', 'N', 'n', 'u'],
  );
  // From the largest to the smallest: each oval covers the inside of the one before and leaves a
  // ring one pixel wide. In another order the rims would vanish.
  raster.oval(middleX, middleY, 12.4, 12.4, '0');
  raster.oval(middleX, middleY, 11.4, 11.4, 'h');
  raster.oval(middleX, middleY, 10.4, 10.4, '0');
  raster.oval(middleX, middleY, 9.4, 9.4, (across, down) => (across + down < -0.95 ? 'a' : '9'));
  raster.oval(middleX, middleY + 1, 6.4, 7.4, '0');
  raster.oval(middleX + 2, middleY - 2, 2.4, 2.4, '9');
}

const paperBall = `
..0000..
.099970.
09779990
09997790
07999970
09779960
.077660.
..0000..`;

const cup = `
...9...9.....
..9...9......
...9...9.....
.............
0000000000...
0nnnnnnnn000.
099999999090.
0999dd999090.
099dddd79000.
0999dd9770...
.09999770....
..000000.....`;

const sign = `
0000000000000000000
0yyyyyyyyyyyyyyyyy0
0yyXXXyXXXyXXXyXXy0
0yyXyXyXyXyXyyyXyy0
0yyXXyyXyXyXXXyXXy0
0yyXyXyXyXyyyXyyXy0
0yyXXXyXXXyXXXyXXy0
0yyyyyyyyyyyyyyyyy0
0000000000000000000
.........0w0.......
.........0w0.......
.........0w0.......
.........0w0.......
.........0w0.......
.........0w0.......
.........0w0.......
.........0w0.......
.........0w0.......
.........0w0.......
.........000.......`;

const dot = `
.000.
09990
09990
09990
.000.`;

const star = `
...00...
...0y0..
0000yy00
0yyyyhh0
.0yyhh0.
.0yyhhh0
0yy00hh0
000..000`;

const spark = `
..y..
..y..
yy9yy
..y..
..y..`;

const sleep = `
0000000
0999990
0000990
..0990.
.0990..
0990000
0999990
0000000`;

const sleepSmall = `
00000
09990
.090.
09990
00000`;

const note = `
...0000
...0VV0
...0V00
...0V0.
.000V0.
0VVVV0.
0VVV0..
.000...`;

const drop = `
..0..
.0a0.
.0a0.
0aSS0
0SSS0
.000.`;
