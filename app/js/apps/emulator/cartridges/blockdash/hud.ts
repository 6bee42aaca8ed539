/*
 * Draws the status line in fixed screen coordinates, without the stage's scroll: labels stand at y
 * 8 and values at y 17, with the coin count between score and world.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { digits, write } from '../../kit/write.ts';
import type { BlockDash } from './blockdash.ts';
import { things, white } from './sheets.ts';

export function paintTop(context: Brush, game: BlockDash): void {
  const style = { shadow: '#000' };
  write(context, 'BRINDO', 16, 8, white, style);
  // Score, coins and time go through digits with widths 6, 2 and 3, which fit the fixed columns
  // beside them.
  write(context, digits(game.score, 6), 16, 17, white, style);
  things.draw(context, 'coin0', 76, 9);
  write(context, `×${digits(game.coins, 2)}`, 90, 17, white, style);
  write(context, 'WORLD', 136, 8, white, style);
  write(context, `${game.world}-${game.stage}`, 144, 17, white, style);
  write(context, 'TIME', 208, 8, white, style);
  write(context, digits(game.time, 3), 216, 17, white, style);
}
