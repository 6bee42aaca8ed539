/*
 * Decides when an enemy becomes aware of the player. A caller runs sightPlayer repeatedly: the
 * first success only sets a countdown in actor.reaction, and the call that brings it to zero goes
 * through firstSighting and returns true. Sight is not tested again while the countdown runs.
 */
import { NODIR } from './directions.ts';
import type { Game } from './game.ts';
import type { Actor } from './records.ts';
import { areaByPlayer, lineClear } from './sight.ts';

// When enemies notice the player.

export function playerVisibleFrom(game: Game, actor: Actor): boolean {
  return lineClear(game, actor.x, actor.y, game.px, game.py);
}

export function checkSight(game: Game, actor: Actor): boolean {
  if (!areaByPlayer(game, actor)) return false;
  const dx = game.px - actor.x;
  const dy = game.py - actor.y;
  if (Math.abs(dx) < 1.5 && Math.abs(dy) < 1.5) return true;
  // Only the even directions have a blind side: at dir 0 a dx of -3 is behind, while odd ones
  // yield false.
  const isBehind = [dx < 0, false, dy < 0, false, dx > 0, false, dy > 0, false][actor.dir];
  return !isBehind && playerVisibleFrom(game, actor);
}

/** For actors that do not fight yet: true when they begin to. */
export function sightPlayer(game: Game, actor: Actor): boolean {
  if (actor.reaction > 0) {
    if (--actor.reaction > 0) return false;
    firstSighting(game, actor);
    return true;
  }
  if (!areaByPlayer(game, actor)) return false;
  if (actor.ambush) {
    // An ambusher ignores noise and must see the player itself.
    if (!checkSight(game, actor)) return false;
    actor.ambush = false;
  } else if (!game.madenoise && !checkSight(game, actor)) {
    return false;
  }
  actor.reaction = reactionTics(game, actor);
  return false;
}

function reactionTics(game: Game, { type }: Actor): number {
  // A roll of 200 makes a guard wait 1 + 50 = 51 calls.
  if (type === 'guard') return 1 + (game.rand() >> 2);
  if (type === 'officer') return 2;
  if (type === 'mutant' || type === 'ss') return 1 + Math.floor(game.rand() / 6);
  return type === 'dog' ? 1 + (game.rand() >> 3) : 1;
}

export function firstSighting(game: Game, actor: Actor): void {
  Object.assign(actor, { state: 'chase', attack: true, ambush: false, firstAttack: true, reaction: 0 });
  if (actor.dist === 0 && actor.doorWait < 0) actor.dir = NODIR;
  game.snd(actor.def.alert, actor.x, actor.y);
}
