/*
 * Fires the guns of both commandos and moves every bullet in the game, friend's or foe's. All
 * shots share one list, where fromPlayer decides whom they can hit and the timer serves both as
 * age and as the mark of a used shot.
 */
import { flag, number, oneOf, type Shape } from '#lib/saved-state.ts';
import { screenWidth } from '../../kit/camera.ts';
import { touch } from './harm.ts';
import { hitSomething, spent } from './hits.ts';
import type { JungleGuns } from './jungleguns.ts';
import type { Player } from './runners.ts';
import { guns, type Weapon, weapons } from './weapons.ts';

const otherShots = ['ball', 'seed', 'roll'] as const;

export interface Shot {
  x: number;
  y: number;
  vx: number;
  vy: number;
  kind: Weapon | (typeof otherShots)[number];
  fromPlayer: boolean;
  timer: number;
  damage: number;
}

export const shotShape: Shape = {
  x: number,
  y: number,
  vx: number,
  vy: number,
  kind: oneOf(...weapons, ...otherShots),
  fromPlayer: flag,
  timer: number,
  damage: number,
};

export function shoot(game: JungleGuns, player: Player): void {
  if (player.cooldown > 0) return;
  const { speed, rest, damage, spread } = guns[game.weapon];
  const [aimX, aimY] = player.upright ? [player.aimX, player.aimY] : [player.dir, 0];
  // The muzzle is 12 pixels from the body in every direction: a diagonal aim has length 1.41 and
  // gives 8.5 each way. The 1 guards against dividing by zero.
  const length = Math.hypot(aimX, aimY) || 1;
  const angle = Math.atan2(aimY, aimX);
  const x = player.x + 7 + (aimX / length) * 12;
  const y = player.y + (player.upright ? 9 : 5) + (aimY / length) * 12;
  for (const turn of spread) {
    const [vx, vy] = [Math.cos(angle + turn) * speed, Math.sin(angle + turn) * speed];
    game.bullets.push({ x, y, vx, vy, kind: game.weapon, fromPlayer: true, timer: 0, damage });
  }
  player.cooldown = rest;
  game.sound?.sfx('shoot');
}

export function stepBullets(game: JungleGuns): void {
  for (const shot of game.bullets) {
    shot.timer++;
    if (shot.kind === 'seed') shot.vy += 0.09;
    shot.x += shot.vx;
    shot.y += shot.vy;
    if (shot.fromPlayer) hitSomething(game, shot);
    else if (touch(game, { x: shot.x - 2, y: shot.y - 2, width: 4, height: 4 })) shot.timer = spent;
  }
  // Used, old and far-off shots are dropped together after the loop, so the list isn't changed
  // while it is being walked.
  game.bullets = game.bullets.filter(
    ({ x, y, timer }) =>
      timer < 240 && x > game.scrollX - 12 && x < game.scrollX + screenWidth + 12 && y > -10 && y < 226,
  );
}
