// What everybody does in a step, by category.
import type { Game } from '../rules/game.ts';
import { distXZ, vec } from '../rules/math.ts';
import type { Npc } from '../rules/records.ts';
import { GRAVITY, NPCS } from '../rules/tables.ts';
import { barnacle, leapmite, sandguard, sandmite, zombie } from './beasts.ts';
import { peace } from './company.ts';
import { apc, dropship, gunship, roller, scanner, turret, whirlpin } from './machines.ts';
import { lookFor, stand } from './moves.ts';
import { sniper, soldier } from './soldiers.ts';

type Mind = (game: Game, npc: Npc, dt: number) => void;

const minds: Readonly<Record<string, Mind>> = {
  soldier,
  sniper,
  person: (game, npc, dt) => peace(game, npc, dt),
  zombie,
  leapmite,
  sandmite,
  sandguard,
  barnacle,
  whirlpin,
  scanner,
  roller,
  turret,
  apc,
  dropship,
  gunship,
};

export function stepNpcs(game: Game, dt: number): void {
  // The list is copied first, because a mind may add or remove somebody while the loop is still
  // running.
  for (const npc of [...game.npcs]) {
    if (!npc.alive) {
      lieDown(game, npc, dt);
      continue;
    }
    // Whoever is held is left out altogether: his timers stand still too, and he neither thinks
    // nor falls.
    if (npc.held) continue;
    npc.knockT = Math.max(0, npc.knockT - dt);
    npc.actT = Math.max(0, npc.actT - dt);
    // Burrowing outlasts its timer and has to be ended elsewhere; the other acts end here.
    if (npc.actT === 0 && npc.act !== 'burrow') npc.act = '';
    // This one runs on below zero, since shooting only asks whether it is still above it.
    npc.wcd -= dt;
    // Who is far away and minds nobody needs no thought in each step.
    const far = distXZ(npc.pos, game.player.pos);
    // The jump skips the walking too, so an idle one far off does not even fall until the player
    // comes within 70 metres on the flat.
    if (!npc.enemy && !npc.script && !npc.follow && far > 70 && !NPCS[npc.type].boss) continue;
    if (npc.sleep) {
      // Sleepers see nobody, but they still fall and can be pushed aside.
      stand(game, npc, dt);
      continue;
    }
    if (npc.cat !== 'barnacle' && npc.cat !== 'person' && npc.cat !== 'dropship') lookFor(game, npc, dt);
    // A category without an entry in the table would throw here.
    minds[npc.cat]!(game, npc, dt);
  }
}

function lieDown(game: Game, npc: Npc, dt: number): void {
  const { flying, turret: isTurret } = NPCS[npc.type];
  // Bodies settle for four seconds and are then left alone.
  if (isTurret || npc.cat === 'barnacle' || game.time - npc.deadT > 4) return;
  npc.vel.y -= GRAVITY * dt;
  // The exponential brakes alike at any step length: half the speed is gone after about 0.12 s on
  // the ground and 1.4 s in the air.
  npc.vel.x *= Math.exp(-(npc.onGround ? 6 : 0.5) * dt);
  npc.vel.z *= Math.exp(-(npc.onGround ? 6 : 0.5) * dt);
  const moved = game.world.moveBox(
    npc.pos,
    0.25,
    flying ? 0.2 : 0.4,
    vec(npc.vel.x * dt, npc.vel.y * dt, npc.vel.z * dt),
    [],
  );
  npc.onGround = moved.ground;
  if (moved.ground) npc.vel.y = 0;
}
