/*
 * Takes doors through closed, opening, open and closing. operateDoor and openDoor only set the
 * state and ask for a sound; updateDoors then shifts pos tic by tic and turns the state over at
 * either end. Both the start of an opening and the full closing raise areaDirty.
 */
import { DOOR_SPEED, DOOR_WAIT } from '../data/constants.ts';
import type { Game } from './game.ts';
import type { Door } from './level.ts';
import { playerTouches } from './tiles.ts';

// Doors open, wait and close.

export function operateDoor(game: Game, door: Door): void {
  // Locks count from 1 and keys from 0: lock 2 needs keys[1], and lock 0 skips the test.
  if (door.lock && !game.keys[door.lock - 1]) {
    game.snd('u_locked', door.x + 0.5, door.y + 0.5);
    game.messages.push(`needsKey${door.lock}`);
  } else if (door.state === 'closed' || door.state === 'closing') {
    openDoor(game, door);
  } else if (!doorOccupied(game, door)) {
    closeDoor(game, door);
  }
}

export function openDoor(game: Game, door: Door): void {
  if (door.state === 'open' || door.state === 'opening') return;
  // A door caught while closing turns back from its present pos, without a second opening sound.
  if (door.state === 'closed') game.snd('u_door_open', door.x + 0.5, door.y + 0.5);
  door.state = 'opening';
  game.areaDirty = true;
}

function closeDoor(game: Game, door: Door): void {
  door.state = 'closing';
  game.snd('u_door_close', door.x + 0.5, door.y + 0.5);
}

function doorOccupied(game: Game, { x, y }: Door): boolean {
  if (playerTouches(game, x, y) || game.occ[y * game.level.w + x] !== -1) return true;
  // Bodies hold a door open too; they are found by the tile their position falls in.
  return game.actors.some(
    (actor) =>
      (actor.state === 'dead' || actor.state === 'die') && Math.floor(actor.x) === x && Math.floor(actor.y) === y,
  );
}

export function updateDoors(game: Game): void {
  for (const door of game.level.doors) {
    if (door.state === 'opening') {
      door.pos += DOOR_SPEED;
      if (door.pos >= 1) Object.assign(door, { pos: 1, state: 'open', tics: 0 });
    } else if (door.state === 'open') {
      if (++door.tics < DOOR_WAIT) continue;
      // Whatever stands in the way sets the count back by 35 tics, so the next try comes after
      // those and not after the whole wait.
      if (doorOccupied(game, door)) door.tics = DOOR_WAIT - 35;
      else closeDoor(game, door);
    } else if (door.state === 'closing') {
      if (doorOccupied(game, door)) {
        door.state = 'opening';
        continue;
      }
      door.pos -= DOOR_SPEED;
      if (door.pos > 0) continue;
      door.pos = 0;
      door.state = 'closed';
      game.areaDirty = true;
    }
  }
}
