/*
 * Moves the hero through the air and starts his jumps. Each step of fly steers, adds gravity, goes
 * across and then down, and lands him if he reaches a surface. pressJump either winds him up or
 * notes the wish to jump in game.thumb, from which jump decides whether he takes off.
 */
import type { Pad } from '../../kit/cartridge.ts';
import { askForJump, takesOff } from '../../kit/thumb.ts';
import { climb, type Hero, topSpeed } from './hero.ts';
import type { RingRush } from './ringrush.ts';
import { slopeAt } from './running.ts';

const gravity = 0.22;

export function fly(game: RingRush, hero: Hero, way: number, input: Pad): void {
  if (!hero.hurt && way !== 0) {
    if (hero.vx * way < topSpeed(game, hero)) hero.vx += way * 0.12;
    hero.dir = way > 0 ? 1 : -1;
  }
  // A jump that is let go of ends early.
  if (hero.rise === 1 && !(input.a || input.b || input.c) && hero.vy < -3) hero.vy = -3;
  hero.vy = Math.min(9, hero.vy + gravity);
  const feet = hero.y;
  driftAcross(game, hero, feet - climb);
  hero.y += hero.vy;
  const surface = game.surfaceAt(hero.x, feet - 2);
  if (hero.vy >= 0 && hero.y >= surface) land(game, hero, surface);
}

/** Whatever rises higher than `top` is a wall. */
function driftAcross(game: RingRush, hero: Hero, top: number): void {
  const before = hero.x;
  hero.x += hero.vx;
  if (game.groundAt(hero.x) >= top || game.groundAt(before) < top) return;
  hero.x = before;
  hero.vx = 0;
}

function land(game: RingRush, hero: Hero, surface: number): void {
  hero.y = surface;
  const angle = slopeAt(game, hero);
  // Part of the fall becomes speed along a slope: falling straight down at 5 onto an angle of π/6
  // gives 5 * 0.5 * 0.8 = 2.
  hero.speed = hero.vx * Math.cos(angle) + hero.vy * Math.sin(angle) * 0.8;
  Object.assign(hero, { ground: true, ball: false, hurt: false, vy: 0, rise: 0 });
}

/** Ducked and standing, he winds himself up instead. */
export function pressJump(game: RingRush, { down }: Pad): void {
  const hero = game.zephro;
  if (hero.ground && hero.loop < 0 && down && Math.abs(hero.speed) < 0.6) {
    hero.charge = Math.min(8, hero.charge + 2.5);
    game.sound?.sfx('spin');
    return;
  }
  askForJump(game.thumb);
  jump(game);
}

export function jump({ zephro: hero, thumb, sound }: RingRush): void {
  if (hero.loop >= 0 || hero.hurt || !takesOff(thumb, hero)) return;
  hero.ground = false;
  hero.ball = true;
  // A fall is wiped out first, so a late jump is as strong as any, while upward speed is kept and
  // added to.
  hero.vy = Math.min(hero.vy, 0) - 6.1;
  hero.rise = 1;
  sound?.sfx('jump');
}
