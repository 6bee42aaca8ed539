/*
 * Plays out what follows when Zephro dies or finishes a zone. finishZone scores and opens the
 * tally, which stepTally holds until it moves on to the next zone or the ending. Both waits read
 * game.timer but don't advance it.
 */
import { stepFxList } from '../../kit/sprites.ts';
import type { RingRush } from './ringrush.ts';
import { zoneCount } from './zones.ts';

export function stepDying(game: RingRush): void {
  const { zephro } = game;
  zephro.vy += 0.22;
  zephro.y += zephro.vy;
  if (game.timer < 120) return;
  if (--game.lives > 0) {
    game.refill();
    game.mode = 'play';
  } else game.show('over');
}

export function finishZone(game: RingRush): void {
  game.show('tally');
  // Thirty rings at time 3600 give 3000 + (180 - 60) * 50 = 9000; from 10800 on the time part is
  // 0.
  game.score += game.rings * 100 + Math.max(0, 180 - Math.floor(game.time / 60)) * 50;
  game.sound?.sfx('clear');
}

export function stepTally(game: RingRush): void {
  stepFxList(game.fx);
  land(game);
  if (game.timer < 420) return;
  if (game.zoneIndex === zoneCount - 1) {
    game.show('ending');
    return;
  }
  game.superZephro = false;
  game.rings = 0;
  game.initZone(game.zoneIndex + 1);
  game.show('card');
}

function land(game: RingRush): void {
  const { zephro } = game;
  zephro.ball = false;
  if (zephro.ground) return;
  const ground = game.groundAt(zephro.x);
  zephro.vy += 0.22;
  zephro.y = Math.min(ground, zephro.y + zephro.vy);
  zephro.ground = zephro.y === ground;
}
