import { PLAYER } from '../data/constants.ts';
import { DIRS4 } from './directions.ts';
import type { Game } from './game.ts';

// Which tiles are free, and for whom.

export function tileAt(game: Game, x: number, y: number): number {
  return x < 0 || y < 0 || x >= game.level.w || y >= game.level.h ? -1 : y * game.level.w + x;
}

export function blockedByStatic(game: Game, tile: number): boolean {
  const thing = game.level.statics[game.level.statAt[tile]!];
  return Boolean(thing?.active && thing.block);
}

/** The tile of the wall that is being pushed, or the one it slides into. */
export function inPushwall(game: Game, x: number, y: number): boolean {
  const wall = game.pushwall;
  return wall !== null && ((wall.x === x && wall.y === y) || (wall.x + wall.dx === x && wall.y + wall.dy === y));
}

export function tileBlocked(game: Game, x: number, y: number): boolean {
  const tile = tileAt(game, x, y);
  if (tile < 0 || game.level.solid[tile]) return true;
  const door = game.level.doors[game.level.doorAt[tile]!];
  return (door !== undefined && door.pos < 0.75) || blockedByStatic(game, tile) || inPushwall(game, x, y);
}

export function playerTouches(game: Game, x: number, y: number): boolean {
  const { radius } = PLAYER;
  return game.px + radius > x && game.px - radius < x + 1 && game.py + radius > y && game.py - radius < y + 1;
}

/** The faced one of the four directions. */
export function facedStep(game: Game): readonly [dx: number, dy: number] {
  const quarters = Math.floor(game.angle / (Math.PI / 2) + 0.5);
  return DIRS4[((quarters % 4) + 4) % 4]!;
}
