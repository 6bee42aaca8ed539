/*
 * Being hurt or thrown becomes a new state of mind here, written straight into the NPC's record. A
 * wound gives it an enemy and a fresh sighting; a throw gives it a velocity and takes it off the
 * ground. A turret thrown hard enough is passed on to be tipped, which books it as killed in the
 * game's flags.
 */
import type { Game } from '../rules/game.ts';
import { type Vec, vcopy, vec, vlen, vscale } from '../rules/math.ts';
import type { Npc, Player } from '../rules/records.ts';
import { NPCS } from '../rules/tables.ts';
import { alertBark, targetPos } from './moves.ts';

/** Somebody has hurt it: now it knows whom to turn to. */
export function alert(game: Game, npc: Npc, attacker: Npc | Player): void {
  if (npc.passive) return;
  if (attacker.kind === 'npc' && attacker.team === npc.team) return;
  // The bark has to come before the assignment, which would hide that it had no enemy yet.
  if (!npc.enemy) alertBark(game, npc);
  Object.assign(npc, {
    enemy: attacker,
    state: 'combat',
    lastSeenT: game.time,
    lastSeenPos: vcopy(targetPos(attacker)),
    sleep: false,
  });
}

export function launched(game: Game, npc: Npc, velocity: Vec): void {
  const speed = vlen(velocity);
  Object.assign(npc, { held: undefined, state: npc.alive ? 'combat' : 'dead', vel: vcopy(velocity), onGround: false });
  if (npc.alive && npc.team !== 'pet') npc.enemy ??= game.player;
  if (npc.type === 'whirlpin' && speed > 5) npc.thrown = true;
  if (npc.type === 'roller') npc.airborne = true;
  if (!NPCS[npc.type].turret) {
    npc.knockT = Math.max(npc.knockT, 0.5);
    npc.thrown ||= speed > 5;
    return;
  }
  npc.yaw = game.player.yaw;
  // The turret sweeps around opts.yaw, so the new heading must go there too.
  npc.opts = { ...npc.opts, yaw: npc.yaw };
  if (speed > 6) tipTurret(game, npc, vscale(velocity, 1 / speed));
}

/**
 * The push comes before the check: a turret already tipped is shoved again, but its countdown and
 * flags are set just once.
 */
export function tipTurret(game: Game, npc: Npc, dir: Vec): void {
  npc.vel = vec(dir.x * 4, 2, dir.z * 4);
  npc.onGround = false;
  if (npc.tipped) return;
  npc.tipped = true;
  npc.actT = 1.6;
  if (npc.tag) game.flags[`dead:${npc.tag}`] = game.flag(`dead:${npc.tag}`) + 1;
  game.flags[`killed:${npc.id}`] = 1;
  game.sound('turret_tips', npc.pos);
}
