/*
 * Draws the small icons from a text of strokes, so no image files are needed. An icon passes
 * through three stages, each kept in a map: its line of strokes, a grid of 16 by 16 colour
 * numbers, and a canvas painted in one tone. gridOf reads the words and lets draw fill the grid,
 * sheetOf colours it, and centered puts the result on the screen. The grid is shared by all tones
 * of an icon, so a new tone costs only a repaint.
 */
import { rows } from '../rules/core.ts';
import type { Pen } from './kit.ts';

const SIZE = 16;
/** Colour numbers 1 to 3: the shape, its shade, its light. */
const TONES: Readonly<Record<string, readonly string[]>> = {
  white: ['#ffffff', '#a8bce4', '#ffffff'],
  gray: ['#c3cbdd', '#8d98b4', '#dde3ef'],
  gold: ['#ffd84a', '#c07a14', '#fff3b0'],
  blue: ['#1f4694', '#6f93d2', '#0f2c66'],
  red: ['#ff7a62', '#b03024', '#ffd0c4'],
};

/**
 * Strokes on a grid of 16: a digit changes the colour, 0 cuts out; `c x y r` a disc, `r x y w h` a box, `p x y x y …` a
 * surface, `l x y x y …` a line.
 */
const text = `
moon|1 c 8 8 6.4 0 c 11 6 5.6 3 r 12 11 1 1 r 14 8 1 1
book|1 r 2 3 12 10 2 r 8 3 1 10 0 r 3 13 4 1 2 r 3 5 4 1 r 3 7 4 1 r 10 5 3 1 r 10 7 3 1
star|1 p 8 1 10 6 15 6 11 9 13 15 8 11 3 15 5 9 1 6 6 6
broom|2 l 12 1 7 8 l 13 1 8 8 1 p 5 7 9 11 5 15 1 12 2 l 3 11 6 13
eye|1 p 1 8 5 4 11 4 15 8 11 12 5 12 0 c 8 8 3 1 c 8 8 2 3 r 8 6 1 1
chair|1 r 3 1 2 14 r 3 7 10 3 r 11 9 2 6 2 r 5 2 1 5
news|1 r 2 2 12 12 2 r 4 4 8 2 r 4 8 3 4 r 8 8 4 1 r 8 10 4 1 r 8 12 3 1
coin|1 c 8 8 6.5 2 c 8 8 4.6 1 c 8 8 3.6 2 r 7 5 2 6
food|1 r 3 1 1 5 r 5 1 1 5 r 7 1 1 5 r 3 5 5 2 r 5 6 1 9 p 10 1 13 1 13 9 11 9 r 11 8 2 7
egg|1 c 8 9 5.4 c 8 6.5 4.2 3 c 6.5 6 1.2
pot|1 r 2 6 12 7 r 3 13 10 1 2 r 0 7 2 2 r 14 7 2 2 1 r 3 4 10 1 r 7 2 2 2 2 r 4 8 1 4
fridge|1 r 4 1 9 14 2 r 4 6 9 1 r 6 3 1 2 r 6 8 1 3
drop|1 p 8 1 12 8 8 9 4 8 c 8 10 4.4 3 r 6 9 1 3
cup|1 r 2 5 9 7 r 3 12 7 1 l 11 6 13 6 13 9 11 9 2 l 4 1 5 3 l 7 1 8 3
trash|1 r 4 5 8 10 r 3 3 10 1 r 6 1 4 1 2 r 6 6 1 7 r 9 6 1 7
wc|1 r 3 1 3 7 r 3 7 10 3 c 9 9 3.4 r 6 12 5 3
tooth|1 c 5 5 3.4 c 11 5 3.4 r 4 4 8 6 r 4 9 3 5 r 9 9 3 5
shower|1 r 7 1 2 3 p 3 7 5 4 11 4 13 7 2 r 4 9 1 2 r 7 9 1 2 r 10 9 1 2 r 5 12 1 2 r 9 12 1 2 r 12 11 1 2
note|1 r 5 2 9 2 r 5 2 1 9 r 13 2 1 8 c 4 12 2.5 c 12 11 2.5
mask|1 c 8 7 6 r 2 2 12 5 0 c 5 6 1.4 c 11 6 1.4 l 5 10 8 12 11 10
shirt|1 p 5 2 11 2 15 5 13 8 11 7 11 14 5 14 5 7 3 8 1 5 0 c 8 2 1.6
tv|1 r 1 4 14 10 2 l 5 1 8 4 11 1 0 r 3 6 8 6 1 r 4 7 3 1 2 r 12 6 2 2 r 12 9 2 1
ball|1 c 8 8 6.5 2 c 8 8 2 l 8 2 8 6 l 2 7 6 8 l 14 7 10 8 l 4 13 7 10 l 12 13 9 10
pc|1 r 2 2 12 8 0 r 4 4 8 4 1 r 6 10 4 2 r 3 12 10 2 2 r 5 5 4 1
talk|1 r 1 2 14 8 p 4 9 8 9 4 14 0 r 4 5 2 2 r 7 5 2 2 r 10 5 2 2
job|1 r 1 5 14 9 r 5 2 6 1 r 5 2 1 3 r 10 2 1 3 2 r 1 9 14 1 r 7 8 2 3
pen|1 p 11 1 15 5 6 14 2 10 2 p 2 10 6 14 1 15 3 l 11 3 5 9
phone|1 p 1 4 5 2 11 2 15 4 14 7 11 6 5 6 2 7 r 4 8 8 6 0 c 8 11 1.8
wrench|1 c 4 4 3.6 0 r 2 1 3 3 1 p 5 7 7 5 15 13 13 15
badge|1 p 8 1 14 3 14 8 8 15 2 8 2 3 2 c 8 7 2.5
fire|1 p 8 0 12 6 13 10 8 15 3 10 4 5 6 7 2 c 8 11 3 3 c 8 12 1.5
baby|1 c 8 7 5.5 2 c 8 12 2.4 0 r 5 6 2 2 r 9 6 2 2 1 r 7 0 2 2
chess|1 c 8 4 3 p 6 6 10 6 12 12 4 12 r 3 12 10 2 2 r 7 1 1 6
leaf|1 p 14 1 14 8 9 13 3 13 3 7 8 2 2 l 2 15 12 4 l 7 9 7 5 l 7 9 11 9
fish|1 p 1 8 5 4 10 5 14 3 13 8 14 13 10 11 5 12 0 r 4 6 1 1 2 l 7 5 8 8 7 11
brush|2 l 14 1 8 8 l 15 2 9 9 1 c 6 11 3.6 p 2 15 4 10 7 13
toy|1 c 8 8 4 c 8 4 3 c 5 2 1.5 c 11 2 1.5 c 4 12 2 c 12 12 2 2 r 7 5 2 1
basket|1 p 1 7 15 7 13 14 3 14 l 4 7 8 1 12 7 2 r 5 8 1 5 r 8 8 1 5 r 11 8 1 5
mail|1 r 1 3 14 10 2 l 1 4 8 9 15 4 l 1 12 5 8 l 15 12 11 8
clock|1 c 8 8 6.5 0 c 8 8 5 1 r 8 4 1 5 r 8 8 4 1
walk|1 c 9 2 2 p 7 4 11 4 10 9 7 9 l 8 9 5 15 l 6 15 4 15 l 10 9 12 12 12 15 l 7 5 4 8 l 11 5 14 8
laugh|1 c 8 8 6.5 0 r 4 5 2 2 r 10 5 2 2 p 4 9 12 9 10 12 6 12
heart|1 c 5 5 3.6 c 11 5 3.6 p 2 7 14 7 8 14 3 r 4 4 2 1
storm|1 c 5 6 3.4 c 10 5 4 r 3 6 11 3 2 p 8 8 5 12 8 12 6 15 12 10 9 10 11 8
home|1 p 8 1 15 8 1 8 r 3 8 10 6 0 r 7 10 2 4 2 r 11 2 2 3
up|1 p 8 3 14 11 2 11
down|1 p 2 5 14 5 8 13
left|1 p 3 8 11 2 11 14
right|1 p 13 8 5 2 5 14
close|1 p 3 2 8 6 13 2 14 3 10 8 14 13 13 14 8 10 3 14 2 13 6 8 2 3
gear|1 c 8 8 5 r 7 1 2 14 r 1 7 14 2 p 2 4 4 2 14 12 12 14 p 12 2 14 4 4 14 2 12 0 c 8 8 2.2
play|1 p 4 2 13 8 4 14
pause|1 r 4 2 3 12 r 9 2 3 12
fast|1 p 1 3 8 8 1 13 p 8 3 15 8 8 13
faster|1 p 0 4 5 8 0 12 p 5 4 10 8 5 12 p 10 4 15 8 10 12
map|1 p 1 3 6 1 6 13 1 15 2 p 6 1 11 3 11 15 6 13 1 p 11 3 15 1 15 13 11 15
people|1 c 5 5 3 p 1 14 1 10 5 8 9 10 9 14 2 c 11 4 2.6 p 10 13 10 9 13 8 15 10 15 13
bag|1 r 2 6 12 9 l 5 6 5 3 11 3 11 6 2 r 2 9 12 1
bars|1 r 2 3 12 2 r 2 7 8 2 r 2 11 10 2 2 r 10 7 4 2 r 12 11 2 2
wall|1 r 1 3 14 10 2 r 1 6 14 1 r 1 9 14 1 r 5 3 1 3 r 10 6 1 3 r 5 9 1 4
cut|1 r 1 9 14 5 2 r 1 11 14 1 1 r 1 3 3 6 0 r 3 5 1 1
roof|1 p 8 2 15 9 1 9 2 l 8 4 3 9 l 8 4 13 9
save|1 r 2 2 12 12 0 r 5 2 5 4 2 r 4 8 8 6
question|1 l 5 5 5 3 8 2 11 4 11 6 8 8 8 10 l 6 5 6 3 r 7 12 2 2 r 10 3 2 3 r 7 8 2 2
`;

type Grid = Uint8Array;
/**
 * Built once when the module loads; the first column is the name, the second the strokes.
 */
const sources = new Map(rows(text).map(([name, strokes]) => [name!, strokes!]));
const grids = new Map<string, Grid>();
/**
 * Keyed by name and tone together, as in star:gold.
 */
const sheets = new Map<string, HTMLCanvasElement>();

/**
 * Counts the edges crossed to the right of the point; an odd count means inside. For the triangle
 * 8 3 14 11 2 11 and the point 8.01, 7.01 the left edge lies at about 4.99 and the right one at
 * 11.01, so one crossing remains.
 */
const isWithin = (points: readonly number[], px: number, py: number): boolean => {
  let isIn = false;
  // Starting last at the final point closes the shape, so the strokes need not repeat the first
  // one.
  for (let at = 0, last = points.length - 2; at < points.length; last = at, at += 2) {
    const [x, y, ox, oy] = [points[at]!, points[at + 1]!, points[last]!, points[last + 1]!];
    // A level edge fails the first test, so the division never meets a zero.
    if (y > py !== oy > py && px < ((ox - x) * (py - y)) / (oy - y) + x) isIn = !isIn;
  }
  return isIn;
};

function gridOf(name: string): Grid {
  let grid = grids.get(name);
  if (grid) return grid;
  grid = new Uint8Array(SIZE * SIZE);
  // An unknown name gets the star, which is then kept under that name.
  const words = (sources.get(name) ?? sources.get('star')!).split(' ');
  // Colour 1 holds until a digit changes it, and a colour stays in force for all the strokes after
  // it.
  let ink = 1;
  for (let at = 0; at < words.length; ) {
    const word = words[at++]!;
    const numbers: number[] = [];
    // Only a digit standing where a stroke is expected gets here; the places of a stroke are eaten
    // by the loop below.
    if (/^\d$/.test(word)) {
      ink = Number(word);
      continue;
    }
    // A disc takes three numbers and a box four, so a digit after them is left as the next colour.
    // Lines and surfaces have no fixed length; 99 is merely more than any of them uses.
    const count = word === 'c' ? 3 : word === 'r' ? 4 : 99;
    // A digit before a letter is the next colour, not a place.
    while (
      at < words.length &&
      numbers.length < count &&
      /^[\d.]+$/.test(words[at]!) &&
      !(numbers.length % 2 === 0 && word !== 'c' && word !== 'r' && /^[a-z]$/.test(words[at + 1] ?? ''))
    )
      numbers.push(Number(words[at++]));
    // Strokes are drawn in the order of the text and later ones overwrite earlier ones. In the
    // moon the second disc, in colour 0, bites the crescent out of the first.
    draw(grid, word, numbers, ink);
  }
  grids.set(name, grid);
  return grid;
}

function draw(grid: Grid, shape: string, n: readonly number[], ink: number): void {
  const set = (x: number, y: number) => {
    // Without the check on x, column 16 of one row would land in column 0 of the next.
    if (x >= 0 && y >= 0 && x < SIZE && y < SIZE) grid[x + y * SIZE] = ink;
  };
  if (shape === 'l') {
    // Each pair after the first continues from the previous one, so six numbers make two joined
    // segments.
    for (let at = 0; at + 3 < n.length; at += 2) {
      const [x0, y0, x1, y1] = [n[at]!, n[at + 1]!, n[at + 2]!, n[at + 3]!];
      // One step per cell along the longer side leaves no gaps: from 12, 1 to 7, 8 it takes 7
      // steps. The 1 keeps a line of no length from dividing by zero and draws it as a dot.
      const steps = Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0), 1);
      for (let step = 0; step <= steps; step++)
        set(Math.round(x0 + ((x1 - x0) * step) / steps), Math.round(y0 + ((y1 - y0) * step) / steps));
    }
    return;
  }
  for (let y = 0; y < SIZE; y++)
    for (let x = 0; x < SIZE; x++) {
      // The halves cancel out, so a disc is centred on a cell: 8 8 2 covers columns 6 to 10 in the
      // middle row. A box ends before its far edge, so w and h are its size in cells. Surfaces are
      // tested a hair off the grid, away from their corners.
      const isIn =
        shape === 'c'
          ? Math.hypot(x + 0.5 - n[0]! - 0.5, y + 0.5 - n[1]! - 0.5) <= n[2]!
          : shape === 'r'
            ? x >= n[0]! && y >= n[1]! && x < n[0]! + n[2]! && y < n[1]! + n[3]!
            : isWithin(n, x + 0.01, y + 0.01);
      if (isIn) set(x, y);
    }
}

function sheetOf(name: string, tone: string): HTMLCanvasElement {
  // The tone has to be a key of TONES; unlike a name, it has no fallback.
  const key = `${name}:${tone}`;
  let sheet = sheets.get(key);
  if (sheet) return sheet;
  sheet = Object.assign(document.createElement('canvas'), { width: SIZE, height: SIZE });
  const pen = sheet.getContext('2d')!;
  gridOf(name).forEach((ink, at) => {
    // Colour 0 is skipped and stays transparent, which is what makes a cut-out show the
    // background.
    if (!ink) return;
    pen.fillStyle = TONES[tone]![ink - 1]!;
    // The grid is stored row by row: index 37 is column 5 of row 2.
    pen.fillRect(at % SIZE, Math.floor(at / SIZE), 1, 1);
  });
  sheets.set(key, sheet);
  return sheet;
}

/** The icon's middle lies at a point. */
export const centered = (pen: Pen, name: string, tone: string, x: number, y: number, times = 1): void => {
  // At times 1 an icon placed at 100 starts at 92; the corner is rounded to whole units.
  const side = SIZE * times;
  pen.drawImage(sheetOf(name, tone), Math.round(x - side / 2), Math.round(y - side / 2), side, side);
};
/**
 * Lets a caller tell a real icon from the star that would otherwise stand in for it.
 */
export const hasIcon = (name: string): boolean => sources.has(name);
