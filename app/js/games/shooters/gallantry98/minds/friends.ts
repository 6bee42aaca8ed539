/*
 * Drives the characters on the player's side, by beh. Captives and those who wait stand and turn
 * to a player who comes near, those who flee run for the refuge, and the rest react to grenades,
 * shoot if armed and follow the player. allyShoot runs before keepUp because the target it leaves
 * in ai.target decides whether the follower halts or crouches.
 */
import { away, follow, stand, turnTo, yawTo } from '#kits/games/minds.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { DT } from '../rules/world.ts';
import { barks } from '../texts/barks.ts';
import { bark } from './barks.ts';
import { sees } from './senses.ts';
import { grenadeReact, humanShoot } from './soldiers.ts';
import { pathTo } from './ways.ts';

/** Comrades, agents and whoever was freed. */
export function updateFriend(game: Game, actor: Actor): void {
  if (actor.beh === 'captive') {
    stand(actor);
    actor.crouch = actor.tpl === 'prisoner' ? 0.5 : 0;
    if (away(actor, game.player) < 9) {
      turnTo(actor, yawTo(actor, game.player), 2, DT);
      bark(game, actor, barks.captive);
    }
  } else if (actor.beh === 'waits' || (actor.beh === 'ally' && !game.isLoud)) {
    // An ally holds his place until game.isLoud is set, which noise does at a shot.
    stand(actor);
    if (away(actor, game.player) < 9) turnTo(actor, yawTo(actor, game.player), 2, DT);
  } else if (actor.beh === 'flee') escape(game, actor);
  else if (!grenadeReact(game, actor)) {
    if (actor.weapon) allyShoot(game, actor, DT);
    keepUp(game, actor);
  }
}

/** Stays near the player, crouches when he does, and hides while others fight. */
function keepUp(game: Game, actor: Actor): void {
  const { ai } = actor;
  const { player } = game;
  const far = away(actor, player);
  const isFighting = ai.target !== null;
  actor.crouch = player.crouch > 0.5 || (isFighting && !actor.weapon) ? 1 : 0;
  ai.pathT -= DT;
  // The uid spreads friends over distances of 7, 9 and 11, so that they do not crowd onto one
  // spot. Others come as close as 3.
  const room = actor.tpl === 'friend' ? 7 + (actor.uid % 3) * 2 : 3;
  if (far < room || (isFighting && far < 16)) {
    ai.path = null;
    stand(actor);
    if (!isFighting) turnTo(actor, yawTo(actor, player), 2, DT);
    return;
  }
  if (ai.pathT <= 0 || !ai.path) {
    pathTo(game, actor, player.x, player.z, 5000);
    ai.pathT = 0.8;
  }
  // A friend with room 7 hurries at 5.3 once he is more than 11 away, and otherwise walks at 3, or
  // at 2 when crouched.
  follow(actor, far > room + 4 ? 5.3 : actor.crouch > 0.5 ? 2 : 3, DT);
  if (far > 14) bark(game, actor, barks.wait);
}

/** Runs to where he is safe; while somebody shoots nearby, he lies low. */
function escape(game: Game, actor: Actor): void {
  const { ai } = actor;
  const refuge = game.def.spawns.refuge ?? game.def.spawns.start!;
  ai.waitT -= DT;
  ai.decT -= DT;
  if (ai.decT <= 0) {
    ai.decT = 0.5;
    const isDanger = game.actors.some(
      (one) => !one.ally && !one.dead && !one.hidden && one.ai.state === 'combat' && away(one, actor) < 12,
    );
    // The 1.5 seconds outlast the 0.5 between two checks, so he stays down without a gap while the
    // danger lasts.
    if (isDanger) ai.waitT = 1.5;
  }
  if (ai.waitT > 0) {
    stand(actor);
    actor.crouch = 1;
    return;
  }
  actor.crouch = 0;
  if (!ai.path && !pathTo(game, actor, refuge.x, refuge.z, 20000)) {
    ai.waitT = 2;
    return;
  }
  const hasArrived = follow(actor, 4, DT);
  // Being within 3 of the refuge is what saves him. A path that ends elsewhere is dropped, and the
  // next step plans a new one.
  if (away(actor, refuge) < 3) {
    actor.saved = true;
    game.msg(game.str('saved'), '#a0e0a0');
    game.sound('ally', actor);
  } else if (hasArrived) ai.path = null;
}

/** The nearest foe that he sees; whoever has just surrendered is left alone at once. */
export function allyShoot(game: Game, actor: Actor, seconds: number): void {
  const { ai } = actor;
  if (!actor.weapon) return;
  ai.allyT = (ai.allyT ?? 0) - seconds;
  if (ai.allyT <= 0) {
    ai.allyT = 0.5;
    const foes = game.actors.filter((one) => isFoe(one) && away(one, actor) < 30 && sees(game, actor, one, 30, 4));
    const had = ai.target;
    // Sorting works on the new array that filter returned, so the order of game.actors stays as it
    // is.
    ai.target = foes.sort((one, other) => away(one, actor) - away(other, actor))[0] ?? null;
    if (ai.target && !had) bark(game, actor, barks.friend);
  }
  const { target } = ai;
  // This runs at each call, not just at the half-second choice, so a foe who surrenders or calms
  // down to idle is dropped before another shot.
  if (!target || target.dead || ('ai' in target && !isFoe(target))) {
    ai.target = null;
    actor.aimT = Math.max(0, actor.aimT - seconds);
    return;
  }
  turnTo(actor, yawTo(actor, target), 6, seconds);
  actor.aimT = 0.5;
  humanShoot(game, actor, target);
}

/** Quiet comrades: nobody of them spoils a mission by shooting first at somebody who has noticed nothing. */
const isFoe = ({ dead, hidden, ally, ai, tpl }: Actor): boolean =>
  !dead && !hidden && !ally && ai.state !== 'surrender' && ai.state !== 'idle' && tpl !== 'worker' && tpl !== 'clerk';
