/*
 * Settles what an enemy's attack does to the player. An animation event leads here, either to bite
 * or to attackPlayer, which picks a thrown projectile or an instant shot by the enemy's
 * definition. Shots and bites roll for a hit and then again for damage, while a throw only adds a
 * projectile that flies on by itself.
 */
import { PLAYER, TIC } from '../data/constants.ts';
import { PROJECTILES } from '../data/enemies.ts';
import { takeDamage } from './fortunes.ts';
import type { Game } from './game.ts';
import { playerVisibleFrom } from './noticing.ts';
import type { Actor } from './records.ts';
import { areaByPlayer } from './sight.ts';

// What an enemy does to the player when his hand has come up.

export function attackPlayer(game: Game, actor: Actor): void {
  if (actor.def.throws) throwAtPlayer(game, actor);
  else tShoot(game, actor);
}

/**
 * The longer of the two axes counts: 3 tiles across and 2 down make 3.
 */
export function tileDistance(game: Game, { tx, ty }: Actor): number {
  return Math.max(Math.abs(tx - game.tileX), Math.abs(ty - game.tileY));
}

/** A shot that hits at once or never; running and being unseen save the player. */
export function tShoot(game: Game, actor: Actor): void {
  game.snd(actor.def.fireSnd, actor.x, actor.y);
  if (!areaByPlayer(game, actor) || !playerVisibleFrom(game, actor)) return;
  const tiles = tileDistance(game, actor);
  const dist = actor.def.sharp ? Math.floor((tiles * 2) / 3) : tiles;
  const base = game.thrust >= 0.9 * PLAYER.run ? 160 : 256;
  // The roll must stay below a limit that sinks with distance. Against a running player 4 tiles
  // off, with actor.visible set, it is 160 - 16 * 4 = 96; if he does not run, it is 192.
  if (game.rand() >= base - (actor.visible ? 16 : 8) * dist) return;
  // Damage halves with range: a roll of 200 gives 50 below 2 tiles, 25 below 4 and 12 beyond.
  takeDamage(game, game.rand() >> (dist < 2 ? 2 : dist < 4 ? 3 : 4), actor);
}

function throwAtPlayer(game: Game, actor: Actor): void {
  game.snd(actor.def.fireSnd, actor.x, actor.y);
  const kind = actor.def.throws!;
  const angle = Math.atan2(game.py - actor.y, game.px - actor.x);
  const speed = PROJECTILES[kind].speed / TIC;
  const { x, y, id: owner } = actor;
  game.projectiles.push({ x, y, dx: Math.cos(angle) * speed, dy: Math.sin(angle) * speed, kind, t: 0, owner });
}

export function bite(game: Game, actor: Actor): void {
  game.snd(actor.def.fireSnd, actor.x, actor.y);
  if (!isBeside(game, actor, 1.35) || game.rand() >= 180) return;
  takeDamage(game, game.rand() >> 4, actor);
}

export function isBeside(game: Game, { x, y }: Actor, reach: number): boolean {
  return Math.abs(x - game.px) < reach && Math.abs(y - game.py) < reach;
}
