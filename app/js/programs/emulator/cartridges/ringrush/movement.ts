/*
 * Moves the hero by one step: his counters run down, then exactly one of loop, ground or air moves
 * him, and the result is held inside the zone. The pace and rest counts come last because they
 * need the final speed.
 */
import type { Pad } from '../../kit/cartridge.ts';
import { fly } from './flying.ts';
import type { Hero } from './hero.ts';
import { runLoop } from './loops.ts';
import type { RingRush } from './ringrush.ts';
import { runGround } from './running.ts';

export function stepHero(game: RingRush, input: Pad): void {
  const hero = game.zephro;
  if (hero.safe > 0) hero.safe--;
  if (hero.shoes > 0) hero.shoes--;
  // Left and right held together cancel out to 0.
  const way = Number(input.right) - Number(input.left);
  if (hero.loop >= 0) runLoop(game, hero, way);
  else if (hero.ground) runGround(game, hero, way, input);
  else fly(game, hero, way, input);
  stayInZone(game, hero);
  hero.pace += Math.abs(hero.ground ? hero.speed : hero.vx);
  hero.still = hero.speed === 0 && hero.ground ? hero.still + 1 : 0;
}

/** The countess's arena is closed behind him. */
function stayInZone({ zone, boss }: RingRush, hero: Hero): void {
  const [left, right] = boss ? [zone.arena + 12, zone.arena + 596] : [12, zone.width - 12];
  if (hero.x >= left && hero.x <= right) return;
  hero.x = Math.max(left, Math.min(right, hero.x));
  // Without this he would go on pushing against the border.
  hero.speed = hero.vx = 0;
}
