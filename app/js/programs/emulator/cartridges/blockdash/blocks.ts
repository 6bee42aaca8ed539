/*
 * Settles what happens when a block is struck from below: it breaks, clangs, or jumps and gives up
 * what it holds. strikeBlock chooses by the tile's letter and the hero's power, and the outcome is
 * written straight into game.tiles. Whichever way it goes, foes standing on the block are flipped.
 */
import { type Box, touches } from '../../kit/body.ts';
import type { BlockDash } from './blockdash.ts';
import { flip } from './defeats.ts';
import { foeBox } from './foes.ts';
import { releaseItem } from './items.ts';

/** Struck from below with the head. */
export function strikeBlock(game: BlockDash, column: number, row: number): void {
  // The caller has to name a tile that exists; there is no check here.
  const letter = game.tiles[row]![column]!;
  if (letter === 'B' && game.brindo.power > 0) breakBrick(game, column, row);
  else if ('#XU'.includes(letter)) game.sound?.sfx('clang');
  else bump(game, letter, column, row);
  knockOver(game, column, row);
}

function bump(game: BlockDash, letter: string, column: number, row: number): void {
  game.bumped = { column, row, timer: 12 };
  if (letter === 'B') {
    game.sound?.sfx('hit');
    return;
  }
  // Now used up: the next strike only clangs. A brick returns above and keeps its letter.
  game.tiles[row]![column] = 'U';
  if (letter === '?') throwCoin(game, column, row);
  else releaseItem(game, letter, column, row);
}

function throwCoin(game: BlockDash, column: number, row: number): void {
  takeCoin(game);
  const [x, y] = [column * 16, row * 16 - 16];
  game.fx.push({ kind: 'coin', x, y, vy: -3, gravity: 0.25, maxTimer: 24, color: '' });
}

/**
 * The hundredth coin becomes a life and the count starts at 0 again, which keeps it within the 0
 * to 99 of a saved game.
 */
export function takeCoin(game: BlockDash): void {
  game.score += 200;
  game.coins++;
  game.sound?.sfx('coin');
  if (game.coins < 100) return;
  game.coins = 0;
  game.lives++;
  game.sound?.sfx('life');
}

const rubble = [
  [-1, -4],
  [1, -4],
  [-1.4, -2.6],
  [1.4, -2.6],
] as const;

function breakBrick(game: BlockDash, column: number, row: number): void {
  game.tiles[row]![column] = '.';
  game.score += 50;
  game.sound?.sfx('brick');
  for (const [vx, vy] of rubble) {
    const [x, y] = [column * 16 + 4 + vx * 3, row * 16 + 4];
    game.fx.push({ kind: 'rubble', x, y, vx, vy, gravity: 0.3, maxTimer: 50, color: '' });
  }
}

/** Whoever stands on a struck block falls off it. */
function knockOver(game: BlockDash, column: number, row: number): void {
  // A strip 8 high across the block's top edge: for row 10, whose top is at 160, it runs from 154
  // to 162.
  const above: Box = { x: column * 16, y: row * 16 - 6, width: 16, height: 8 };
  for (const foe of game.foes) if (foe.kind !== 'count' && touches(above, foeBox(foe))) flip(game, foe);
}
