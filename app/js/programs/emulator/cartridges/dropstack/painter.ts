/*
 * Draws a whole frame of the game in one call and only reads the game's state. A still background
 * comes first, painted once for each of two cases and then kept, and whatever moves or counts is
 * laid over it. Blocks in the shaft, in the preview, on the title and on the label all go through
 * drawMino, so they share one look. Positions are pixels of a 168 by 168 picture, and a cell of
 * the shaft is 8 of them wide and high.
 */
import { inLanguage } from '#shell/texts.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import { digits, eachDot, write } from '../../kit/write.ts';
import type { DropStack } from './dropstack.ts';
import { columns, pieces } from './shaft.ts';
import { englishShouts, fullShout } from './shouts.ts';

/** The four shades of the handheld, darkest first. */
const [ink, dark, pale, light] = ['#0f380f', '#306230', '#8bac0f', '#9bbc0f'] as const;
const width = 168;
const height = 168;
const board = { x: 12, y: 4 };

const cat = new Sheet(
  {
    sits: `
..k......k..............
..kk....kk..............
..kdkkkkdk..............
.kddddddddk.............
.kdkddddkdk.............
.kddddddddk.............
.kpddkkddpk.............
..kddddddk......kk......
...kkddkkkkkk..kddk.....
...kdddddddddkk.kddk....
..kddddddddddddk.kdk....
..kddkddddddddddkkdk....
..kddkdddddddddddddk....
..kddkddddkddddddkk.....
..kppkkpppkkkpppkk......
...kk..kkk...kkk........`,
    blinks: `
..k......k..............
..kk....kk..............
..kdkkkkdk..............
.kddddddddk.............
.kddddddddk.............
.kkkddddkkk.............
.kpddkkddpk.............
..kddddddk..............
...kkddkkkkkk....kkk....
...kdddddddddkk.kdddk...
..kddddddddddddkkdkdk...
..kddkddddddddddkkkdk...
..kddkdddddddddddddk....
..kddkddddkddddddkk.....
..kppkkpppkkkpppkk......
...kk..kkk...kkk........`,
    cheers: `
..k......k...kk.........
..kk....kk..kppk........
..kdkkkkdk..kddk........
.kddddddddk.kdk.........
.kkkddddkkk.kdk.........
.kddddddddkkddk.........
.kpddkkddpkddk..........
..kddppddkddk...kk......
...kkkkkkddkk..kddk.....
...kdddddddddkk.kddk....
..kddddddddddddk.kdk....
..kddkddddddddddkkdk....
..kddkdddddddddddddk....
..kddkddddkddddddkk.....
..kppkkpppkkkpppkk......
...kk..kkk...kkk........`,
  },
  { k: ink, d: dark, p: light },
);

/**
 * Four shades have to tell seven kinds apart: odd kinds are dark and even ones pale, and only 2
 * and 3 get a dot of ink as well. So 1, 5 and 7 look alike, as do 4 and 6, and their outline must
 * tell them apart.
 */
export function drawMino(context: Brush, x: number, y: number, kind: number): void {
  fill(context, ink, x, y, 8, 8);
  fill(context, kind % 2 ? dark : pale, x + 1, y + 1, 6, 6);
  fill(context, light, x + 2, y + 2, 2, 2);
  if (kind === 2 || kind === 3) fill(context, ink, x + 3, y + 3, 2, 2);
}

export function paintDropstack(context: Brush, game: DropStack): void {
  context.drawImage(game.mode === 'title' ? titleBack() : playBack(), 0, 0);
  if (game.mode === 'title') paintTitle(context, game);
  else paintPlay(context, game);
}

function paintPlay(context: Brush, game: DropStack): void {
  // During a pause the word takes the place of the stack and the piece, centred on the shaft,
  // whose 80 pixels put the middle at 40. The next piece and the numbers stay in view.
  if (game.mode === 'pause') write(context, 'PAUSE', board.x + 40, 80, ink, { align: 'centre' });
  else paintBoard(context, game);
  // The next piece is centred on 134, 112 by going back 4 pixels, half a cell, for each column and
  // row. The bar, 4 by 1, starts at 118, 108 and the square at 126, 104.
  const { cells, kind } = { kind: game.next, cells: pieces[game.next]! };
  cells.forEach((line, r) => {
    line.forEach((cell, c) => {
      if (cell) drawMino(context, 134 - line.length * 4 + c * 8, 112 - cells.length * 4 + r * 8, kind);
    });
  });
  // The field has room for six digits, so the score wraps in view only: 1234567 shows as 234567.
  write(context, digits(game.score % 1_000_000, 6), 158, 18, ink, { align: 'right' });
  write(context, String(game.level), 158, 46, ink, { align: 'right' });
  write(context, String(game.lines), 158, 74, ink, { align: 'right' });
  if (game.heartMode) write(context, '♥', 110, 46, ink);
  // The cat cheers while a clear is being shown, except for the emptied shaft. Otherwise it blinks
  // for 12 frames out of every 190.
  const pose =
    game.clearTimer > 0 && game.clearText !== fullShout ? 'cheers' : game.frame % 190 < 12 ? 'blinks' : 'sits';
  cat.draw(context, pose, 122, 146);
}

function paintBoard(context: Brush, game: DropStack): void {
  game.board.forEach((line, r) => {
    line.forEach((kind, c) => {
      if (kind) drawMino(context, board.x + c * 8, board.y + r * 8, kind);
    });
  });
  const { cells, column, row, kind } = game.piece;
  cells.forEach((line, r) => {
    line.forEach((cell, c) => {
      if (cell) drawMino(context, board.x + (column + c) * 8, board.y + (row + r) * 8, kind);
    });
  });
  if (game.clearTimer > 0) paintBanner(context, game);
}

/** The rows that went shrink to a line, and the shout stays for a second. */
function paintBanner(context: Brush, { gone, clearTimer, clearText }: DropStack): void {
  // The last 46 steps belong to the shout alone, and the rows shrink only while rest is above 0.
  // At rest 16 a bar is 9 high and starts at the top of its row, at rest 4 it is 3 high and starts
  // 3 lower, so it closes in on the middle while it flashes.
  const rest = clearTimer - 46;
  for (const row of gone) {
    if (rest > 0)
      fill(context, rest % 4 < 2 ? ink : light, board.x, board.y + row * 8 + 4 - rest / 4, columns * 8, rest / 2 + 1);
  }
  // The state holds the Russian word, so the English one is looked up at each drawing, with the
  // word itself as fallback. The blanks at both ends widen the box, which counts 8 pixels a
  // character: " ROW! " makes 48.
  const text = ` ${inLanguage([clearText, englishShouts[clearText] ?? clearText])}! `;
  fill(context, ink, board.x + 40 - text.length * 4, 59, text.length * 8, 13);
  write(context, text, board.x + 40, 62, light, { align: 'centre' });
}

/**
 * Filled at the first call and used again in every later frame, so nothing that depends on the
 * game may be painted into it.
 */
let playPicture: OffscreenCanvas | undefined;
function playBack(): OffscreenCanvas {
  playPicture ??= paintOnce(width, height, (brush) => {
    fill(brush, pale, 0, 0, width, height);
    for (let y = 0; y < height; y += 8) {
      // A wall on both sides of the shaft.
      for (const x of [2, 94]) {
        // Each brick is a square of ink with three dark stones on it, and the ink left between
        // them reads as mortar.
        fill(brush, ink, x, y, 8, 8);
        fill(brush, dark, x, y, 7, 3);
        fill(brush, dark, x, y + 4, 3, 3);
        fill(brush, dark, x + 4, y + 4, 4, 3);
      }
    }
    // The shaft takes 80 pixels from 12 on, and one more on each side holds the lines at 11 and
    // 92. The floor line at 164 lies right below the twentieth row, as 4 + 20 * 8 is 164.
    fill(brush, light, 11, 0, 82, height);
    fill(brush, ink, 11, 0, 1, 165);
    fill(brush, ink, 92, 0, 1, 165);
    fill(brush, ink, 11, 164, 82, 1);
    for (const [y, tall, title] of [
      [4, 26, 'SCORE'],
      [33, 26, 'LEVEL'],
      [61, 26, 'LINES'],
      [92, 40, ''],
    ] as const) {
      fill(brush, ink, 105, y, 60, tall);
      fill(brush, light, 106, y + 1, 58, tall - 2);
      fill(brush, dark, 107, y + 2, 56, 1);
      write(brush, title, 108, y + 4, dark);
    }
    fill(brush, dark, 105, 162, 60, 1);
  });
  return playPicture;
}

let titlePicture: OffscreenCanvas | undefined;
function titleBack(): OffscreenCanvas {
  titlePicture ??= paintOnce(width, height, (brush) => {
    fill(brush, light, 0, 0, width, height);
    // Every second row of dots is shifted by one pixel. Above 104 the dots stand 4 apart and below
    // it 2, so the shade thickens downwards.
    for (let y = 88; y < height; y += 2)
      for (let x = (y / 2) % 2 ? 1 : 0; x < width; x += y < 104 ? 4 : 2) fill(brush, pale, x, y, 1, 1);
    for (const [word, x, y, kind] of [
      ['DROP', 18, 14, 1],
      ['STACK', 4, 48, 2],
    ] as const) {
      // Dots of the letters lie 4 apart but their ink squares are 5 wide, so neighbours share a
      // line of one pixel and no gap opens between them.
      eachDot(word, (dx, dy) => {
        fill(brush, ink, x + dx * 4, y + dy * 4, 5, 5);
      });
      eachDot(word, (dx, dy) => {
        fill(brush, kind === 1 ? dark : pale, x + dx * 4 + 1, y + dy * 4 + 1, 3, 3);
        fill(brush, light, x + dx * 4 + 1, y + dy * 4 + 1, 1, 1);
      });
    }
    // A stack that somebody left unfinished.
    const stack = ['..........1.....2....', '1.22.....111...22..5.', '1.223344471136622.555', '112233.4477.1366.2515'];
    // Each digit is a kind for drawMino. A line has 21 characters because 21 cells of 8 fill the
    // width of 168.
    stack.forEach((line, r) => {
      [...line].forEach((kind, c) => {
        if (kind !== '.') drawMino(brush, c * 8, height - 32 + r * 8, Number(kind));
      });
    });
  });
  return titlePicture;
}

function paintTitle(context: Brush, game: DropStack): void {
  // Kinds 3 to 7 take turns, 140 frames each. All of them are three cells wide and two high, which
  // the fixed places below rely on.
  const kind = 3 + (Math.floor(game.frame / 140) % 5);
  // It falls beside the words, onto what lies there.
  const [left, top] = [kind % 2 ? 0 : width - 24, Math.min(128, 88 + Math.floor((game.frame % 140) / 14) * 8)];
  pieces[kind]!.forEach((line, r) => {
    line.forEach((cell, c) => {
      if (cell) drawMino(context, left + c * 8, top + r * 8, kind);
    });
  });
  // Bit 32 of the frame count shows the words for 32 frames and hides them for the next 32.
  if (game.frame & 32) write(context, 'PRESS START', 84, 88, ink, { align: 'centre', edge: light });
  write(context, `< LEVEL ${game.startLevel} >`, 84, 99, dark, { align: 'centre', edge: light });
  const maker = game.heartMode ? '♥ 1989 PEBBLE ♥' : '© 1989 PEBBLE';
  write(context, maker, 84, 112, dark, { align: 'centre', edge: light });
}

/**
 * Four rows need 32 pixels and the label has 27, so everything moves up by 5 and only the lower
 * part of the top row shows.
 */
export function paintLabel(context: Brush): void {
  fill(context, light, 0, 0, 40, 27);
  const stack = ['..4..', '1.444', '12233', '12273'];
  stack.forEach((line, r) => {
    [...line].forEach((kind, c) => {
      if (kind !== '.') drawMino(context, c * 8, r * 8 - 5, Number(kind));
    });
  });
}
