/*
 * Runs the mount's tongue and its life without a rider. The tongue is a single countdown in
 * game.tongueTimer, from which tongueOf works out the tip for the hit test in stepTongue. leapOff
 * turns the mount into game.stray, and stepStray moves it until the hero lands on it or it drops
 * out of the picture.
 */
import { type Body, type Box, moveBody, touches } from '../../kit/body.ts';
import { coinBox, take } from './coins.ts';
import { type Foe, foeBox } from './foes.ts';
import { heroBox, heroWidth } from './hero.ts';
import type { IsleHop } from './islehop.ts';

/** The chameleon after it has lost its rider. */
export type Stray = Body & { timer: number };

/**
 * Counted in steps, not pixels.
 */
const tongueLength = 16;

export function stickOutTongue(game: IsleHop): void {
  if (!game.hero.rides || game.tongueTimer !== 0) return;
  game.tongueTimer = tongueLength;
  game.sound?.sfx('lick');
}

/** Where the tip of the tongue is. */
export function tongueOf({ hero, tongueTimer }: IsleHop): { x: number; y: number; length: number } {
  // Out and back in one countdown: 0 pixels at 16, 48 at 8, 0 again at 0.
  const out = Math.min(tongueTimer, tongueLength - tongueTimer) * 6;
  const mouth = hero.x + 9 + hero.dir * 20;
  return { x: mouth + hero.dir * out, y: hero.y + 16, length: out };
}

export function stepTongue(game: IsleHop): void {
  if (game.tongueTimer === 0) return;
  game.tongueTimer--;
  const { x, y } = tongueOf(game);
  const tip: Box = { x: x - 7, y: y - 9, width: 14, height: 18 };
  for (const foe of game.enemies) if (isFood(foe) && touches(tip, foeBox(foe))) swallow(game, foe);
  for (const coin of game.coins) if (!coin.taken && touches(tip, coinBox(coin))) take(game, coin);
}

const isFood = ({ alive, kind }: Foe): boolean => alive && kind !== 'pelican' && kind !== 'roller';

function swallow(game: IsleHop, foe: Foe): void {
  foe.alive = false;
  game.win(200, foe.x, foe.y);
  game.sound?.sfx('gulp');
}

/** He leaps off its back, even in the air. */
export function leapOff(game: IsleHop): Stray {
  const { hero } = game;
  // At least 1 downwards, so the mount falls even when he was rising.
  const stray = { x: hero.x, y: hero.y, vx: 0, vy: Math.max(1, hero.vy), ground: false, timer: 0 };
  game.stray = stray;
  hero.rides = false;
  hero.vy = -4.9;
  hero.ground = false;
  game.sound?.sfx('bounce');
  return stray;
}

export function stepStray(game: IsleHop): void {
  const { stray, hero } = game;
  if (!stray) return;
  run(game, stray);
  const back: Box = { x: stray.x, y: stray.y, width: heroWidth, height: 22 };
  // The wait of 30 steps and the demand that he is falling keep him from mounting again as he
  // leaps off.
  if (stray.timer > 30 && hero.vy > 0 && touches(heroBox(hero), back)) {
    game.stray = null;
    hero.rides = true;
    // Riding he is 30 high and the stray 22, so 8 higher puts both on the same ground.
    hero.y = Math.min(hero.y, stray.y - 8);
    game.sound?.sfx('gulp');
  } else if (stray.y > 230) game.stray = null;
}

/** It waits for a second, unless it was frightened. */
function run(game: IsleHop, stray: Stray): void {
  stray.timer++;
  // getHurt starts the timer at 60, so a frightened stray keeps its speed from the first step.
  stray.vx = stray.timer < 60 ? 0 : stray.vx;
  stray.vy = Math.min(4, stray.vy + 0.25);
  const { vx } = stray;
  if (moveBody(stray, heroWidth, 22, game).side) stray.vx = -vx;
}
