/*
 * Draws the pieces that several screens share: bricks, tanks and the cells of the yard. Callers
 * hand in a brush and pixel positions, and paintCells turns grid places into pixels and lets the
 * caller choose which cell codes to draw. The small brick picture is painted once and kept for
 * later calls.
 */
import { filler } from '#lib/canvas.ts';
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce, Sheet } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import { drawDirectionalSprite, type Palette } from '../../kit/sprites.ts';
import { tankSprites, thingColours, things } from './art.ts';
import type { Tank } from './tanks.ts';
import type { TankYard } from './tankyard.ts';

export const sheet = new Sheet(things, thingColours);
export const grey = '#686868';
const cyan = '#3cbcfc';
export const white = '#fcfcfc';

let quarter: OffscreenCanvas | undefined;
export function brickQuarter(): OffscreenCanvas {
  quarter ??= paintOnce(8, 8, (brush) => {
    // Hides the imported fill inside this callback; this one is already bound to the brush.
    const fill = filler(brush);
    fill('#b84818', 0, 0, 8, 8);
    fill('#fca044', 0, 0, 7, 1);
    fill('#fca044', 0, 4, 7, 1);
    fill('#706860', 0, 3, 8, 1);
    fill('#706860', 0, 7, 8, 1);
    // The upright joints sit at column 7 in the upper course and column 3 in the lower, so the
    // bricks are staggered.
    fill('#706860', 7, 0, 1, 4);
    fill('#706860', 3, 4, 1, 4);
  });
  return quarter;
}

/**
 * Each bit of the mask stands for one quarter: 1 upper left, 2 upper right, 4 lower left, 8 lower
 * right. A mask of 12 draws just the lower half.
 */
export function drawBrick(context: Brush, x: number, y: number, mask = 15): void {
  for (let place = 0; place < 4; place++) {
    if (mask & (1 << place)) context.drawImage(brickQuarter(), x + (place % 2) * 8, y + (place >> 1) * 8);
  }
}

export function drawTank(context: Brush, tank: Tank, palette: Palette, spriteKey: string): void {
  // The picture changes with every second moveTick, so a tank that does not try to move keeps its
  // tracks still.
  const frame = (tank.moveTick >> 1) & 1;
  // Tries the key with the frame, then the key alone, and falls back to the plain player tank.
  const rows = tankSprites[`${spriteKey}${frame}`] ?? tankSprites[spriteKey] ?? tankSprites[`player${frame}`]!;
  drawDirectionalSprite(context, rows, palette, tank.x, tank.y, 1.75, tank.dir);
  if (tank.shield <= 0) return;
  context.fillStyle = tank.shield & 2 ? white : cyan;
  const [x, y] = [Math.round(tank.x) - 1, Math.round(tank.y) - 1];
  context.fillRect(x, y, 16, 1);
  context.fillRect(x, y + 15, 16, 1);
  context.fillRect(x, y, 1, 16);
  context.fillRect(x + 15, y, 1, 16);
}

export function paintCells(context: Brush, game: TankYard, wanted: (cell: number) => boolean): void {
  game.grid.forEach((row, r) => {
    row.forEach((cell, c) => {
      // Empty cells are skipped. Code 9 has no branch in paintCell, so the headquarters must be
      // drawn by the caller.
      if (cell && wanted(cell)) paintCell(context, game, cell, 16 + c * 16, 8 + r * 16, game.brickMask[r]?.[c]);
    });
  });
}

function paintCell(context: Brush, game: TankYard, cell: number, x: number, y: number, mask?: number): void {
  if (cell === 1) drawBrick(context, x, y, mask);
  else if (cell === 2) paintConcrete(context, x, y);
  else if (cell === 3) sheet.draw(context, 'water0', x, y, Boolean(game.frame & 32));
  else if (cell === 4) sheet.draw(context, 'leaves', x, y);
  else if (cell === 5) sheet.draw(context, 'ice', x, y);
}

/**
 * Each rectangle covers part of the one before, so their order matters: a dark edge stays at the
 * right and bottom, a light one at the left and top.
 */
function paintConcrete(context: Brush, x: number, y: number): void {
  for (let place = 0; place < 4; place++) {
    const [left, top] = [x + (place % 2) * 8, y + (place >> 1) * 8];
    fill(context, '#6c7480', left, top, 8, 8);
    fill(context, '#d0d8e0', left, top, 7, 7);
    fill(context, '#a4acb8', left + 1, top + 1, 6, 6);
    fill(context, '#fcfcfc', left + 2, top + 2, 3, 3);
  }
}
