/*
 * Moves a commando for one step and lets the picture follow the first of them. A step takes the
 * jump, the counters, lying down, the aim, the speed and the fall in that order, because each uses
 * what the one before has settled. The mate goes through the same code with other buttons.
 */
import { moveBody } from '../../kit/body.ts';
import { screenWidth } from '../../kit/camera.ts';
import { stepThumb, type Thumb, takesOff } from '../../kit/thumb.ts';
import { die } from './harm.ts';
import type { JungleGuns } from './jungleguns.ts';
import { heightOf, type Lean, type Player, runnerWidth } from './runners.ts';

export function stepRunner(game: JungleGuns, player: Player, thumb: Thumb, input: Lean): void {
  stepThumb(thumb, player);
  jump(game, player, thumb, input);
  if (player.invulnerable > 0) player.invulnerable--;
  if (player.cooldown > 0) player.cooldown--;
  const way = Number(input.right) - Number(input.left);
  const lies = input.down && way === 0 && player.ground;
  // Equal values mean that the posture has to change. The body is 24 high upright and 10 lying, so
  // a shift of 14 keeps the feet in place: 124 + 24 and 138 + 10 are both 148.
  if (lies === player.upright) {
    player.y += lies ? 14 : -14;
    player.upright = !lies;
  }
  aim(player, way, lies, input);
  player.vx = lies ? 0 : way * 1.3;
  player.pace += Math.abs(player.vx);
  fall(game, player, input.a);
  const wall = game.boss.health > 0 ? game.boss.x - 8 : game.width;
  player.x = Math.min(wall - runnerWidth, player.x);
}

export function jump(game: JungleGuns, player: Player, thumb: Thumb, { down }: Lean): void {
  if (!takesOff(thumb, player)) return;
  if (down && isOnLedge(game, player)) {
    player.sinks = 10; // Down through the ledge.
    return;
  }
  Object.assign(player, { vy: -4.7, ground: false, rolls: true });
  game.sound?.sfx('jump');
}

function isOnLedge(game: JungleGuns, player: Player): boolean {
  const below = player.y + heightOf(player) + 4 - game.top;
  return game.solidAt(Math.floor((player.x + 7) / 16), Math.floor(below / 16)) === 2;
}

/** Where she runs, unless she looks up or down only. */
function aim(player: Player, way: number, lies: boolean, { up, down }: Lean): void {
  if (way !== 0) player.dir = way > 0 ? 1 : -1;
  player.aimY = Number(down && !lies) - Number(up);
  // Down alone aims straight down only in the air; on the ground it means lying, and the aim stays
  // ahead.
  player.aimX = player.aimY !== 0 && way === 0 && !(player.ground && down) ? 0 : player.dir;
}

/** While the button is held, a jump goes higher. */
function fall(game: JungleGuns, player: Player, isHeld: boolean): void {
  player.vy = Math.min(4.2, player.vy + (isHeld && player.vy < 0 ? 0.19 : 0.32));
  // While sinking, moveBody is left out, so nothing stops her: ten steps of 2 pixels carry her 20
  // down.
  if (player.sinks > 0) {
    player.sinks--;
    player.ground = false;
    player.x += player.vx;
    player.y += 2;
  } else moveBody(player, runnerWidth, heightOf(player), game);
  if (player.ground) player.rolls = false;
}

/** The picture goes with the first commando, and never back. */
export function lead(game: JungleGuns): void {
  const { player, boss } = game;
  player.x = Math.max(game.scrollX + 4, player.x);
  const far = boss.health > 0 ? boss.x - 180 : game.width - screenWidth;
  game.scrollX = Math.max(game.scrollX, Math.min(far, player.x - 104));
  if (player.y > 236) die(game);
}
