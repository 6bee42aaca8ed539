/*
 * Turns one tic of input into a new angle and position. movePlayer works out the wished speed in
 * tiles a second, clipMove cuts the way into short steps and tries each with tryMove, and placeAt
 * writes the position and keeps the tile in line with it.
 */
import { DEG, PLAYER, TIC } from '../data/constants.ts';
import type { Game } from './game.ts';
import type { Actor, Input } from './records.ts';
import { playerArea } from './sight.ts';
import { tileBlocked } from './tiles.ts';

// How the player walks.

export function tryMove(game: Game, x: number, y: number): boolean {
  const r = PLAYER.radius;
  // noclip lifts the test against tiles only; actors still stand in the way.
  if (!game.noclip) {
    for (let tileY = Math.floor(y - r); tileY <= Math.floor(y + r); tileY++) {
      for (let tileX = Math.floor(x - r); tileX <= Math.floor(x + r); tileX++) {
        if (tileBlocked(game, tileX, tileY)) return false;
      }
    }
  }
  const isNear = (actor: Actor, atX: number, atY: number) =>
    Math.abs(actor.x - atX) < 0.72 && Math.abs(actor.y - atY) < 0.72;
  return !game.actors.some(
    (actor) =>
      actor.state !== 'dead' && actor.state !== 'die' && isNear(actor, x, y) && !isNear(actor, game.px, game.py), // One that already overlaps must never trap the player.
  );
}

function clipMove(game: Game, dx: number, dy: number): void {
  // No step is longer than 0.2 tiles along either axis, so a fast move cannot leap over an
  // obstacle: 0.5 becomes 3 steps of about 0.17.
  const steps = Math.max(1, Math.ceil(Math.max(Math.abs(dx), Math.abs(dy)) / 0.2));
  for (let step = 0; step < steps; step++) {
    const x = game.px + dx / steps;
    const y = game.py + dy / steps;
    // When the whole step is blocked, x alone is tried and then y alone, which lets the player
    // slide along a wall.
    if (tryMove(game, x, y)) placeAt(game, x, y);
    else if (tryMove(game, x, game.py)) placeAt(game, x, game.py);
    else if (tryMove(game, game.px, y)) placeAt(game, game.px, y);
  }
}

function placeAt(game: Game, x: number, y: number): void {
  game.px = x;
  game.py = y;
  // The old area has to be read before tileX and tileY change, or a crossing would go unnoticed.
  const before = playerArea(game);
  game.tileX = Math.floor(x);
  game.tileY = Math.floor(y);
  if (playerArea(game) !== before) game.areaDirty = true;
}

export function movePlayer(game: Game, { fwd = 0, strafe = 0, turn = 0, mouseTurn = 0, run = false }: Input): void {
  const isRunning = run || game.fastRun;
  game.angle += (turn * (isRunning ? PLAYER.runTurn : PLAYER.turn) * DEG) / TIC + mouseTurn;
  // Forward and sideways together are no faster than either alone: 1 and 1 are divided by 1.41.
  // Inputs shorter than 1 keep their lower speed.
  const length = Math.max(1, Math.hypot(fwd, strafe));
  const speed = (isRunning ? PLAYER.run : PLAYER.walk) * (game.fastRun ? 1.5 : 1);
  const forward = (fwd / length) * speed;
  const aside = (strafe / length) * speed;
  // thrust is the wished speed, and stands even when a wall then stops the player.
  game.thrust = Math.hypot(forward, aside);
  if (game.thrust === 0) return;
  const cos = Math.cos(game.angle);
  const sin = Math.sin(game.angle);
  clipMove(game, (forward * cos - aside * sin) / TIC, (forward * sin + aside * cos) / TIC);
}
