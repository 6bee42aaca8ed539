import { screenWidth } from '../../kit/camera.ts';
import type { Pad } from '../../kit/cartridge.ts';
import { loseMate } from './harm.ts';
import type { JungleGuns } from './jungleguns.ts';
import { leanOfMate, newPlayer, type Player } from './runners.ts';
import { stepRunner } from './running.ts';
import { shoot } from './shots.ts';

/** The second commando comes back after a while, for one of the common lives. */
export function stepMate(game: JungleGuns, input: Pad): void {
  if (!game.mate) {
    if (--game.mateRest > 0 || game.lives < 2) return;
    game.lives--;
    game.mate = dropIn(game);
  }
  const { mate } = game;
  stepRunner(game, mate, game.mateThumb, leanOfMate(input));
  keepInPicture(game, mate);
  shoot(game, mate);
  if (mate.y > 236) loseMate(game);
}

function keepInPicture(game: JungleGuns, mate: Player): void {
  mate.x = Math.min(game.scrollX + screenWidth - 20, mate.x);
  if (mate.x >= game.scrollX + 4) return;
  mate.x = game.scrollX + 4;
  // Who was left behind a wall comes down beside the first.
  if (game.solidAt(Math.floor((mate.x + 7) / 16), Math.floor((mate.y + 12 - game.top) / 16)) === 1)
    game.mate = dropIn(game);
}

/** From the sky, over firm ground. */
export function dropIn(game: JungleGuns): Player {
  const player = { ...newPlayer(game.scrollX + 40), y: 20, ground: false, invulnerable: 150 };
  while (isOverPit(game, player)) player.x += 8;
  return player;
}

function isOverPit(game: JungleGuns, { x }: Player): boolean {
  const column = Math.floor((x + 7) / 16);
  return column < game.tiles[0]!.length && game.tiles.every((_, row) => game.solidAt(column, row) === 0);
}
