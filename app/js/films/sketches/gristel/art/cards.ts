/*
 * Paints what carries words: title cards, boards, the armour sheet and the backpack screen.
 * `titleBox`, `board` and `protection` take their content first and return a painter, which the
 * table of pictures later calls with a pen and a size; `inventory` is such a painter already.
 * Panels, outlined text and light come from the display module. Random marks come from generators
 * seeded inside the painters, so a card does not depend on what was painted before it.
 */
import { letters } from '#kits/films/painters.ts';
import { rand } from '#lib/gpu/chance.ts';
import { frameEdge, glow, hudText, rustPanel } from './hud.ts';
import { fill, type Painter, type Pen, speckle, stains } from './noise.ts';

/**
 * The size is half of what gets painted, since the table of pictures doubles both sides.
 * `titleBox` reads two lines at the most.
 */
export interface Title {
  w: number;
  h: number;
  lines: readonly string[];
}
/** Cards with a few words. The first line is the largest. */
export const TITLES: Readonly<Record<string, Title>> = {
  price: { w: 300, h: 170, lines: ['1 рубль', 'ЦЕНА'] },
  noPrice: { w: 300, h: 170, lines: ['_____ руб.', 'ЦЕНА'] },
  name: { w: 420, h: 170, lines: ['ЖОРМ', 'издание «Эконом»'] },
  end: { w: 460, h: 150, lines: ['КОНЕЦ', 'в полном издании'] },
};

/** Rusty iron with light letters. A line in capitals below the first stands over it. */
export const titleBox =
  (lines: readonly string[]): Painter =>
  (pen, w, h) => {
    const g = rand(380);
    fill(pen, w, h, '#2a2723');
    stains(pen, w, h, g, 40, ['96,62,36', '60,44,32', '40,42,44'], 20, 90, 0.4);
    speckle(pen, w, h, g, 0.16, 0.3, 3);
    frameEdge(pen, 10, 10, w - 20, h - 20, 6);
    const [large, small = ''] = lines;
    // Text equal to its own upper case counts as capitals. `ЦЕНА` does, so it goes to 0.24 of the
    // height and the large line drops to 0.62; `издание «Эконом»` does not, so it goes below at
    // 0.77 and the large line rises to 0.4. A missing second line also passes the test and leaves
    // the large one at 0.62.
    const isAbove = small === small.toUpperCase();
    const line = (text: string, y: number, size: number, colour: string) =>
      letters(pen, text, w / 2, y * h, size * h, colour, { width: 0.86 * w, outline: '#120e0a' });
    line(large!, isAbove ? 0.62 : 0.4, 0.42, '#f4ecd8');
    line(small, isAbove ? 0.24 : 0.77, 0.17, '#e8a83a');
  };

/** Rows of words on a painted board: text, height and size in shares, colour. */
export const board =
  (rows: readonly (readonly [text: string, y: number, size: number, colour?: string])[], paper: string): Painter =>
  (pen, w, h) => {
    fill(pen, w, h, '#2a2a28');
    pen.fillStyle = paper;
    // The margin is a share of the height on all four sides, so the dark edge is equally thick
    // however long the board is: 12.8 pixels on one of 512 by 320.
    pen.fillRect(h * 0.04, h * 0.04, w - h * 0.08, h * 0.92);
    for (const [text, y, size, colour = '#1c1e22'] of rows)
      letters(pen, text, w / 2, h * y, h * size, colour, { width: w * 0.9 });
    // Painted after the words, so the dirt lies over the letters too. The seed is the number of
    // rows, so adding a row also moves the stains.
    stains(pen, w, h, rand(rows.length), 8, ['90,84,70', '160,150,130'], 10, 50, 0.16);
  };

/** What an armour keeps off. The second line is told later. */
export const protection =
  (count: number): Painter =>
  (pen, w, h) => {
    rustPanel(pen, 8, 8, w - 16, h - 16, rand(392));
    hudText(pen, 0.08 * w, 0.17 * h, 'ЗАЩИТА', 0.11 * h, '#ffc46a', { bold: true });
    const rows = [
      ['спереди', '98', '#8ae06a'],
      ['сзади', '0', '#ff6a4a'],
      ['сбоку', 'как повезёт', '#f0e8d0'],
    ] as const;
    // Rows stand at 0.4, 0.6 and 0.8 of the height, and a row keeps its place however many are
    // shown. A negative count would cut from the end: -1 shows two rows, not none.
    rows.slice(0, count).forEach(([side, value, colour], row) => {
      const y = h * (0.4 + 0.2 * row);
      hudText(pen, 0.08 * w, y, side, 0.11 * h, '#e8ead8');
      hudText(pen, 0.92 * w, y, value, 0.12 * h, colour, { bold: true, align: 'right' });
    });
  };

// ── The backpack ──

interface Thing {
  name: string;
  weight: string;
  /** In cells of the grid. */
  at: readonly [x: number, y: number, w: number, h: number];
  draw(pen: Pen, w: number, h: number): void;
}
/**
 * Points are shares of the box `w` by `h`. The path needs no `moveTo`, because the first `lineTo`
 * of an empty path just sets the start, and `fill` closes the outline.
 */
const shape = (pen: Pen, colour: string, points: readonly (readonly [number, number])[], w: number, h: number) => {
  pen.fillStyle = colour;
  pen.beginPath();
  for (const [x, y] of points) pen.lineTo(x * w, y * h);
  pen.fill();
};

/**
 * Painted from back to front: handle, body, side pockets, lid, front pocket, straps and a streak
 * of light. The order matters, as the body covers the lower ends of the handle and the straps have
 * to lie over lid and pocket.
 */
function backpack(pen: Pen, w: number, h: number): void {
  const body = (x: number, y: number, wide: number, high: number, round: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.roundRect(x * w, y * h, wide * w, high * h, round * w);
    pen.fill();
  };
  pen.strokeStyle = '#5a4a30';
  pen.lineWidth = 0.05 * w;
  pen.beginPath();
  pen.arc(0.5 * w, 0.14 * h, 0.1 * w, Math.PI, 0);
  pen.stroke();
  body(0.14, 0.13, 0.72, 0.78, 0.16, '#6f7a48');
  body(0.06, 0.46, 0.14, 0.36, 0.05, '#5c663a');
  body(0.8, 0.46, 0.14, 0.36, 0.05, '#5c663a');
  body(0.14, 0.13, 0.72, 0.3, 0.16, '#808c54');
  body(0.26, 0.54, 0.48, 0.3, 0.06, '#5c663a');
  pen.fillStyle = '#c89a4a';
  for (const x of [0.32, 0.62]) {
    pen.fillRect(x * w, 0.36 * h, 0.06 * w, 0.22 * h);
    pen.strokeStyle = '#e8c880';
    pen.lineWidth = 2;
    pen.strokeRect(x * w - 2, 0.46 * h, 0.06 * w + 4, 0.05 * h);
  }
  shape(
    pen,
    'rgba(255,255,240,0.12)',
    [
      [0.2, 0.2],
      [0.34, 0.17],
      [0.28, 0.86],
      [0.2, 0.82],
    ],
    w,
    h,
  );
}
function spoon(pen: Pen, w: number, h: number): void {
  // Moves the origin to the middle so that the spoon turns about its own centre, by 0.5 radians or
  // about 29 degrees. Without the `restore` at the end, whatever is drawn next would be turned
  // too.
  pen.save();
  pen.translate(w / 2, h / 2);
  pen.rotate(0.5);
  pen.fillStyle = '#c8ccd0';
  pen.beginPath();
  pen.ellipse(0, -0.26 * h, 0.13 * w, 0.17 * h, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.fillRect(-0.03 * w, -0.12 * h, 0.06 * w, 0.54 * h);
  pen.fillStyle = 'rgba(40,44,50,0.35)';
  pen.beginPath();
  pen.ellipse(0.02 * w, -0.25 * h, 0.08 * w, 0.12 * h, 0, 0, 2 * Math.PI);
  pen.fill();
  pen.restore();
}
function bolt(pen: Pen, w: number, h: number): void {
  shape(
    pen,
    '#8a8e92',
    [
      [0.26, 0.2],
      [0.5, 0.12],
      [0.74, 0.2],
      [0.74, 0.38],
      [0.26, 0.38],
    ],
    w,
    h,
  );
  pen.fillStyle = '#a8acb0';
  pen.fillRect(0.4 * w, 0.38 * h, 0.2 * w, 0.46 * h);
  pen.fillStyle = '#5a5e62';
  // Six turns of thread from 0.45 to 0.775 of the height. They are wider than the shank, 0.24
  // against 0.2, so they stand out a little on both sides.
  for (let turn = 0; turn < 6; turn++) pen.fillRect(0.38 * w, (0.45 + 0.065 * turn) * h, 0.24 * w, 0.02 * h);
}
const taken = (pen: Pen, w: number, h: number) => {
  letters(pen, 'место', w / 2, 0.36 * h, 0.2 * h, '#a8b0a0');
  letters(pen, 'занято', w / 2, 0.62 * h, 0.2 * h, '#a8b0a0');
};

/**
 * The weights add up to 30 (29 + 0.2 + 0.2 + 0.5 + 0.1), which `inventory` states as fixed text,
 * so a change here needs one there. Places must fit the grid of five columns by four rows and must
 * not overlap; nothing checks this.
 */
const things: readonly Thing[] = [
  { name: 'Рюкзак', weight: '29', at: [0, 0, 3, 4], draw: backpack },
  { name: 'Ложка', weight: '0,2', at: [3, 0, 1, 1], draw: spoon },
  { name: 'Ложка на завтра', weight: '0,2', at: [4, 0, 1, 1], draw: spoon },
  { name: 'Болт от чего-то', weight: '0,5', at: [3, 1, 1, 1], draw: bolt },
  { name: 'Местом', weight: '0,1', at: [4, 1, 1, 1], draw: taken },
];

/** 960 by 540: the backpack is in the backpack. */
export const inventory: Painter = (pen, width, height) => {
  pen.save();
  // From here on the numbers are pixels of a screen of 960 by 540, and the scale fits them to the
  // real size.
  pen.scale(width / 960, height / 540);
  // Both panels draw from this one generator, so the flecks of the second depend on how many
  // numbers the first has used.
  const g = rand(391);
  const cell = 84;
  const [left, top] = [60, 104];
  rustPanel(pen, 40, 40, 520, 460, g);
  hudText(pen, 62, 72, 'РЮКЗАК', 30, '#f0e4c8', { bold: true });
  hudText(pen, 540, 72, '30 / 30 кг', 26, '#ff7a5a', { bold: true, align: 'right' });
  for (let row = 0; row < 4; row++)
    for (let column = 0; column < 5; column++) {
      pen.fillStyle = 'rgba(120,130,120,0.16)';
      pen.fillRect(left + column * (cell + 10) + 2, top + row * (cell + 8), cell + 4, cell + 2);
    }
  for (const { name, weight, at, draw } of things) {
    const [x, y, w, h] = at;
    // A cell and its gap take 94 pixels across and 92 down. The backpack, 3 by 4 cells, thus
    // starts at 62, 104 and measures 276 by 362; the 6 taken off leave a gap to its neighbours.
    const [px, py] = [left + x * (cell + 10) + 2, top + y * (cell + 8)];
    const [pw, ph] = [w * (cell + 10) - 6, h * (cell + 8) - 6];
    pen.fillStyle = 'rgba(190,170,120,0.2)';
    pen.fillRect(px, py, pw, ph);
    glow(pen, px + pw / 2, py + ph / 2, pw * 0.6, '220,200,150');
    // A clip can only get smaller until the pen is restored. Without this pair the second thing
    // would be cut to where its box meets the first one, which is nowhere. The light before it and
    // the frame after it stay outside, so neither is cut at the edge.
    pen.save();
    pen.beginPath();
    pen.rect(px, py, pw, ph);
    pen.clip();
    pen.translate(px, py);
    // Twelve pixels less than the box, which leaves a strip at the bottom for name and weight.
    draw(pen, pw, ph - 12);
    pen.restore();
    pen.strokeStyle = 'rgba(190,170,120,0.7)';
    pen.lineWidth = 1.5;
    pen.strokeRect(px, py, pw, ph);
    const large = w > 1;
    // A box one cell wide has room for the first word only, so `Ложка на завтра` reads `Ложка`,
    // the same as the other spoon.
    hudText(pen, px + 6, py + ph - (large ? 18 : 10), large ? name : name.split(' ')[0]!, large ? 24 : 14, '#f0ead8', {
      bold: true,
    });
    hudText(pen, px + pw - 6, py + ph - (large ? 18 : 10), weight, large ? 24 : 14, '#ffc46a', {
      bold: true,
      align: 'right',
    });
  }
  rustPanel(pen, 600, 150, 320, 300, g);
  frameEdge(pen, 600, 150, 320, 300, 4);
  hudText(pen, 622, 186, 'Рюкзак походный', 27, '#ffc46a', { bold: true });
  const about = [
    'Вмещает 30 кг.',
    'Весит 29 кг.',
    'Занимает всё место',
    'в рюкзаке.',
    '',
    'Выбросить нельзя:',
    'он в рюкзаке.',
  ];
  // Seven lines, 31 pixels apart, run from 228 to 414 and so end inside the panel, whose lower
  // edge is at 450. The empty one keeps its row and parts the two paragraphs.
  about.forEach((line, row) => {
    hudText(pen, 622, 228 + row * 31, line, 24, '#e8ead8');
  });
  pen.restore();
};
