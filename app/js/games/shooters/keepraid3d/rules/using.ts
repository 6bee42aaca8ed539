/*
 * Turns each new press of the use key into one action on the faced tile, tried in the order door,
 * push-wall, exit switch and plain wall, with game.usePressed keeping a held key from acting
 * again.
 */
import { TEXTURES } from '../data/walls.ts';
import { operateDoor } from './doors.ts';
import type { Game } from './game.ts';
import { startPush } from './push-wall.ts';
import type { Input } from './records.ts';
import { facedStep } from './tiles.ts';

// What happens to the tile that the player faces and uses.

const switchDown = 1 + TEXTURES.indexOf('switchdown');

export function useFacedTile(game: Game): void {
  const [dx, dy] = facedStep(game);
  const x = game.tileX + dx;
  const y = game.tileY + dy;
  const { w, h, doors, doorAt, push, solid, exitAt, wall } = game.level;
  if (x < 0 || y < 0 || x >= w || y >= h) return;
  const tile = y * w + x;
  const door = doors[doorAt[tile]!];
  if (door) {
    operateDoor(game, door);
  } else if (push[tile] && !game.pushwall) {
    startPush(game, x, y, dx, dy);
  } else if (solid[tile] && exitAt[tile]) {
    game.exitType = exitAt[tile]!;
    // Wall numbers are texture indices plus one, as 0 stands for no wall.
    wall[tile] = switchDown;
    game.snd('u_switch');
    game.mode = 'exit';
    game.exitTics = 0;
  } else if (solid[tile]) {
    game.snd('u_nothing');
  }
}

export function useOnPress(game: Game, { use = false }: Input): void {
  if (use && !game.usePressed) useFacedTile(game);
  game.usePressed = use;
}
