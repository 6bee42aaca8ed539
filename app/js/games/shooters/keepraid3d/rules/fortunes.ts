/*
 * Changes the player's health, score and lives. Damage counts only in play mode; at zero health
 * the killer is noted, but the mode stays as it is.
 */
import { PLAYER } from '../data/constants.ts';
import type { Game } from './game.ts';
import type { Actor } from './records.ts';

// What the player loses and gains.

export function takeDamage(game: Game, points: number, attacker: Actor | null): void {
  if (game.mode !== 'play') return;
  // Skill 0 lets a quarter through, rounded down: 7 points become 1, and 3 become no hit at all.
  const hurt = game.skill === 0 ? points >> 2 : points;
  if (hurt <= 0) return;
  if (!game.invulnerable) game.health -= hurt;
  game.damageFlash = Math.min(1, game.damageFlash + hurt / 40 + 0.2);
  if (game.health > 0) {
    game.snd('p_hurt');
    return;
  }
  game.health = 0;
  game.killer = attacker;
}

export function givePoints(game: Game, points: number): void {
  game.score += points;
  // One large award may pass several thresholds, and each gives its own life.
  while (game.score >= game.nextExtra) {
    game.nextExtra += PLAYER.extraLife;
    giveLife(game);
  }
}

export function giveLife(game: Game): void {
  game.lives = Math.min(PLAYER.maxLives, game.lives + 1);
  game.snd('p_life');
}
