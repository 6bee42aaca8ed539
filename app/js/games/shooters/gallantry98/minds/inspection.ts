/*
 * Plays out a check of the player's papers. beginInspection puts the guard into the inspect state,
 * humanInspect then runs step by step with the time left in game.inspectT, and papersShown ends
 * the check well. If he waits too long or the player walks off, it ends in game.blow and acquire.
 */
import { away, follow, stand, turnTo, yawTo } from '#kits/games/minds.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { DT } from '../rules/world.ts';
import { barks } from '../texts/barks.ts';
import { bark } from './barks.ts';
import { acquire } from './senses.ts';
import { pathTo } from './ways.ts';

/** Seconds that he waits for papers. */
export const patience = 16;

export function beginInspection(game: Game, actor: Actor): void {
  Object.assign(actor.ai, { state: 'inspect', t: 0, path: null });
  game.inspectT = patience;
  bark(game, actor, barks.papers, true);
  game.msg(game.str('inspect'), '#e0d0a0', 'inspect', 4);
}

export function humanInspect(game: Game, actor: Actor): void {
  const { ai } = actor;
  const { player } = game;
  ai.t += DT;
  if (!game.disguised) {
    ai.state = 'idle';
    return;
  }
  game.inspectT = patience - ai.t;
  const far = away(actor, player);
  turnTo(actor, yawTo(actor, player), 5, DT);
  // He stands for the first second, then closes in to 3.2.
  if (far > 3.2 && ai.t > 1) {
    ai.pathT -= DT;
    if (ai.pathT <= 0 || !ai.path) {
      pathTo(game, actor, player.x, player.z, 1200);
      ai.pathT = 1;
    }
    follow(actor, 2, DT);
  } else stand(actor);
  // Either 16 seconds or a distance of 20 is enough to fail the check.
  if (ai.t < patience && far < 20) return;
  game.inspectT = 0;
  bark(game, actor, barks.papersBad, true);
  game.blow();
  acquire(game, actor, player);
}

/** He has read them, upside down at first. */
export function papersShown(game: Game, actor: Actor): void {
  // isContent stops perceive from starting another inspection by this guard.
  Object.assign(actor.ai, { state: 'idle', t: 0, path: null, sus: 0, isContent: true });
  game.inspectT = 0;
  bark(game, actor, barks.papersOk, true);
  game.msg(game.str('papersShown'), '#a0e0a0');
  game.sound('stamp', actor, 0.8, 1);
}
