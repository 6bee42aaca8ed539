/*
 * Decides what a hit costs: the shield first, then the rings, and with neither his life. Both
 * functions act only in play mode, so a hero already dying can't be hit or killed again.
 */
import type { RingRush } from './ringrush.ts';
import { scatterRings } from './rings.ts';

export function getHurt(game: RingRush, fromX: number): void {
  const hero = game.zephro;
  if (hero.safe > 0 || game.superZephro || game.mode !== 'play') return;
  if (!hero.shield && game.rings === 0) {
    die(game);
    return;
  }
  if (hero.shield) hero.shield = false;
  else scatterRings(game);
  // He is thrown away from whatever hit him.
  const vx = hero.x < fromX ? -2 : 2;
  Object.assign(hero, { ground: false, ball: false, hurt: true, safe: 130, loop: -1, vy: -4, vx });
  game.sound?.sfx('scatter');
}

export function die(game: RingRush): void {
  if (game.mode !== 'play') return;
  game.show('dying');
  game.superZephro = false;
  game.rings = 0;
  Object.assign(game.zephro, { hurt: true, ball: false, ground: false, vy: -6.5 });
  game.sound?.sfx('lose');
}
