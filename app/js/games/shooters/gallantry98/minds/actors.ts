/*
 * Moves every actor on by one step of DT. Hidden and saved ones are passed over, and the dead only
 * come to rest. For the living, a mind chosen by side and kind decides first; walk then eases the
 * velocity towards the wanted one in tvx and tvz, and so must come last.
 */
import { follow, stand, turnTo, yawTo } from '#kits/games/minds.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { DT } from '../rules/world.ts';
import { updateDog } from './dogs.ts';
import { updateFriend } from './friends.ts';
import { perceive } from './senses.ts';
import { humanFlee, states } from './soldiers.ts';
import { pathTo } from './ways.ts';

export function updateActors(game: Game): void {
  for (const actor of game.actors) {
    if (actor.hidden || actor.saved) continue;
    if (actor.dead) {
      actor.deadT += DT;
      // A body goes on moving for half a second, and longer if it is still in the air.
      if (!actor.onGround || actor.deadT < 0.5) settle(game, actor);
      continue;
    }
    actor.ai.barkT -= DT;
    actor.hurtT = Math.max(0, actor.hurtT - DT);
    if (actor.ally) updateFriend(game, actor);
    else {
      if (actor.tpl !== 'worker') perceive(game, actor, DT);
      if (actor.kind === 'dog') updateDog(game, actor);
      else if (actor.tpl === 'worker') updateWorker(game, actor);
      else states[actor.ai.state]?.(game, actor);
    }
    walk(game, actor);
  }
}

/** Between two places of his work; when there is shooting, or somebody creeps about, he runs, and stays down. */
function updateWorker(game: Game, actor: Actor): void {
  const { ai, home } = actor;
  if (ai.state === 'flee') {
    humanFlee(game, actor);
    return;
  }
  ai.waitT -= DT;
  ai.sus = Math.max(0, ai.sus - DT * 0.1);
  if (ai.lookAt) {
    ai.lookAt.t -= DT;
    turnTo(actor, yawTo(actor, ai.lookAt), 3.5, DT);
    stand(actor);
    if (ai.lookAt.t <= 0) ai.lookAt = undefined;
    return;
  }
  if (ai.waitT > 0) {
    stand(actor);
    return;
  }
  if (!ai.path) {
    // A random spot 2.5 from home. If no way leads there he waits 3 seconds before trying again.
    const angle = game.rng() * 2 * Math.PI;
    if (!pathTo(game, actor, home.x + Math.sin(angle) * 2.5, home.z + Math.cos(angle) * 2.5, 300)) ai.waitT = 3;
  }
  if (!follow(actor, 0.9, DT)) return;
  ai.path = null;
  ai.waitT = 5 + game.rng() * 6;
}

function settle(game: Game, actor: Actor): void {
  actor.vx *= 0.9;
  actor.vz *= 0.9;
  game.W.move(actor, DT);
}

function walk(game: Game, actor: Actor): void {
  const { ai } = actor;
  actor.vx += (actor.tvx - actor.vx) * 0.2;
  actor.vz += (actor.tvz - actor.vz) * 0.2;
  const speed = Math.hypot(actor.vx, actor.vz);
  actor.anim += speed * DT;
  if (speed < 0.02 && actor.onGround) return;
  const { x, z } = actor;
  game.W.move(actor, DT);
  // Whoever wants to go and does not get anywhere looks for another way.
  const isStuck = Math.hypot(actor.tvx, actor.tvz) > 0.5 && Math.hypot(actor.x - x, actor.z - z) < speed * DT * 0.2;
  // Stuck means wanting more than 0.5 but covering under a fifth of the expected distance. One
  // good step resets the count; after 0.7 seconds path and cover are dropped.
  ai.stuckT = isStuck ? ai.stuckT + DT : 0;
  if (ai.stuckT > 0.7) {
    ai.path = null;
    ai.stuckT = 0;
    ai.cover = null;
  }
}
