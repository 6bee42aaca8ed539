/*
 * Moves the whole population by one step. A mind first writes the wanted velocity tvx/tvz, then
 * walk bends the real velocity towards it and moves the body, so the order of the two calls
 * matters. The dead just slide to a halt.
 */
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { DT } from '../rules/world.ts';
import { updateMutant } from './beasts.ts';
import { updateHuman } from './humans.ts';

// ── Every step ──

/** Whoever is far away thinks less often, but does not stop. */
const near = 85;

const rarely = 6;

export function updateActors(game: Game): void {
  const { player } = game;
  for (const actor of game.actors) {
    if (actor.hidden) continue;
    const isNear = Math.abs(actor.x - player.x) < near && Math.abs(actor.z - player.z) < near;
    // The uid spreads the distant over six steps, so they do not all think at once; the sixfold dt
    // makes up for the steps left out.
    if (!isNear && (game.steps + actor.uid) % rarely !== 0) continue;
    const dt = isNear ? DT : DT * rarely;
    if (actor.dead) {
      actor.deadT += dt;
      if (actor.deadT < 1.5) {
        actor.vx *= 0.9;
        actor.vz *= 0.9;
        game.world.move(actor, dt);
      }
      continue;
    }
    if (actor.kind === 'human') updateHuman(game, actor, dt);
    else updateMutant(game, actor, dt);
    walk(game, actor, dt);
  }
}

function walk(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  // Capped at 1, or a long dt would overshoot the wanted velocity.
  const grip = Math.min(1, 12 * dt);
  actor.vx += (actor.tvx - actor.vx) * grip;
  actor.vz += (actor.tvz - actor.vz) * grip;
  const speed = Math.hypot(actor.vx, actor.vz);
  if (speed < 0.02 && actor.onGround) return;
  actor.anim += speed * dt;
  const { x, z } = actor;
  game.world.move(actor, dt);
  // Whoever wants to go and does not get anywhere looks for another way.
  const isStuck = Math.hypot(actor.tvx, actor.tvz) > 0.5 && Math.hypot(actor.x - x, actor.z - z) < speed * dt * 0.2;
  ai.stuckT = isStuck ? ai.stuckT + dt : 0;
  if (ai.stuckT > 0.7) Object.assign(ai, { path: null, stuckT: 0, cover: null, rushT: 0 });
}
