/*
 * Paints the falling-block game from its state and changes nothing in it. A picture of the empty
 * shaft goes down first, then the heap, the mouse in its gap, the landing marks and the falling
 * piece, with flashes and the escaping mouse on top. The panel beside the shaft is filled last
 * with the next piece, the level and the keys. Cells get their pixels from the game's placeOf, but
 * the shaft picture has its own numbers.
 */
import { fillDisc } from '#lib/canvas.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { centred, uiFont } from '../../kit/game-message.ts';
import { block, box, type Context, keep } from '../frame/brush.ts';
import type { AppOgFallgrid } from './fallgrid.ts';

export function paintFallgrid(context: Context, game: AppOgFallgrid): void {
  const { grid, currentPiece, cellSize, flashes, cols } = game;
  context.drawImage(shaft(), 0, 0);
  for (const [r, row] of grid.entries()) {
    for (const [c, colour] of row.entries()) {
      const { x, y } = game.placeOf(c, r);
      if (colour) game.drawBlock(context, x, y, colour);
    }
  }
  if (game.mouse) {
    const { x, y } = game.placeOf(game.mouse.c, game.mouse.r);
    // Compares the second column of the piece with that of the mouse; the sign gives -1, 0 or 1 as
    // the way to look.
    const aside = (currentPiece?.x ?? 0) + 1 - game.mouse.c;
    // The eyes are shut for 160 ms out of every 3400.
    paintMouse(context, x, y, Math.sign(aside), game.lastFrameTime % 3400 < 160);
  }
  if (currentPiece) {
    if (game.gameState === 'playing') paintLanding(context, game);
    eachBlock(currentPiece.shape, (c, r) => {
      const { x, y } = game.placeOf(currentPiece.x + c, currentPiece.y + r);
      game.drawBlock(context, x, y, currentPiece.color);
    });
  }
  for (const { row, life } of flashes) {
    const { x, y } = game.placeOf(0, row);
    // Must match the life of 14 that clearLines gives a flash, so that the light fades from full
    // strength.
    context.globalAlpha = life / 14;
    box(context, '#fff', x, y, cols * cellSize, cellSize);
    context.globalAlpha = 1;
  }
  if (game.runaway) paintMouse(context, Math.round(game.runaway.x), Math.round(game.runaway.y), 0, false);
  paintSide(context, game);
}

/** It keeps an eye on what comes down. */
function paintMouse(context: Context, x: number, y: number, look: number, blinks: boolean): void {
  for (const ear of [5, 15]) {
    fillDisc(context, '#8c8890', x + ear, y + 6, 4);
    fillDisc(context, '#f0a8b8', x + ear, y + 6, 2);
  }
  fillDisc(context, '#a8a4ac', x + 10, y + 12, 7);
  for (const eye of [6, 11]) {
    box(context, blinks ? '#8c8890' : '#fff', x + eye, y + 9, 4, 4);
    // The pupil is two wide in an eye of four, so a look of one pixel either way keeps it inside.
    if (!blinks) box(context, '#101010', x + eye + 1 + look, y + 10, 2, 2);
  }
  box(context, '#f07890', x + 9, y + 15, 3, 2);
}

function eachBlock(shape: readonly (readonly number[])[], act: (column: number, row: number) => void): void {
  for (const [r, row] of shape.entries()) for (const [c, filled] of row.entries()) if (filled) act(c, r);
}

/** Chalk marks where the piece will land. */
function paintLanding(context: Context, game: AppOgFallgrid): void {
  const piece = game.currentPiece!;
  const row = game.landingRow;
  context.strokeStyle = 'rgba(255, 255, 255, 0.4)';
  context.lineWidth = 1;
  eachBlock(piece.shape, (c, r) => {
    const { x, y } = game.placeOf(piece.x + c, row + r);
    // The half pixel puts a line one pixel wide on whole pixels; the mark is 15 pixels wide within
    // its cell of 20.
    context.strokeRect(x + 2.5, y + 2.5, game.cellSize - 5, game.cellSize - 5);
  });
}

/** The shaft of the goods lift, with the panel beside it. */
const shaft = () =>
  keep('fallgrid shaft', 318, 372, (context) => {
    // Painted once and kept under its name, so nothing that changes during play may be drawn here.
    // The 18 rows, 10 columns, 20-pixel cells and margin of 6 repeat the game's own numbers.
    block(context, '#a8a49c', 0, 0, 318, 372);
    box(context, '#000', 4, 4, 204, 364);
    for (let r = 0; r < 18; r++) {
      for (let c = 0; c < 10; c++) {
        const [x, y] = [6 + 20 * c, 6 + 20 * r];
        box(context, (r + c) % 2 ? '#242c38' : '#28323f', x, y, 20, 20);
      }
    }
    for (const x of [46, 166]) box(context, 'rgba(160, 176, 192, 0.12)', x - 2, 6, 4, 360);
    // Top and height of the three panels, for the next piece, the level and the keys.
    for (const [y, height] of [
      [8, 98],
      [114, 48],
      [170, 194],
    ] as const) {
      box(context, '#6c6860', 216, y, 94, height);
      box(context, '#d8d4cc', 217, y + 1, 94, height);
      box(context, '#908c84', 217, y + 1, 92, height - 2);
    }
    for (let stripe = 0; stripe < 8; stripe++)
      box(context, stripe % 2 ? '#282420' : '#e8b828', 219 + stripe * 11, 356, 11, 5);
  });

/**
 * Key and meaning take turns; paintSide tells them apart by even and odd index.
 */
const keys: readonly TextPair[] = [
  ['← →', '← →'],
  ['сдвинуть', 'move'],
  ['↑', '↑'],
  ['повернуть', 'turn'],
  ['↓', '↓'],
  ['быстрее', 'faster'],
  ['Пробел', 'Space'],
  ['уронить', 'drop'],
  ['P', 'P'],
  ['пауза', 'pause'],
];

function paintSide(context: Context, game: AppOgFallgrid): void {
  const { shape, color } = game.pieces[game.nextPieceType]!;
  context.fillStyle = '#fff';
  context.textBaseline = 'alphabetic';
  context.font = uiFont(11, 'bold');
  centred(context, inLanguage(['Дальше', 'Next']), 263, 24);
  centred(context, inLanguage(['Уровень', 'Level']), 263, 130);
  context.font = uiFont(22, 'bold');
  centred(context, String(game.level), 263, 153);
  for (const [index, line] of keys.entries()) {
    context.font = uiFont(11, index % 2 ? '' : 'bold');
    // Lines are 14 apart, with 6 more between pairs: 190 and 204, then 224 and 238.
    centred(context, inLanguage(line), 263, 190 + 14 * index + 6 * Math.floor(index / 2));
  }
  // Centred on the panel, whose middle is 216 + 94 / 2 = 263: a piece four wide starts at 223, one
  // three wide at 233.
  const left = 263 - (shape[0]!.length * game.cellSize) / 2;
  const top = 66 - (shape.length * game.cellSize) / 2;
  eachBlock(shape, (c, r) => game.drawBlock(context, left + c * game.cellSize, top + r * game.cellSize, color));
}
