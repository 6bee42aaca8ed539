/*
 * Gives NPCS without a fight something to do: act out a scripted move, follow the player, walk a
 * patrol, go back to a post or just look about. One function picks the first of these that
 * applies, and the others move the NPC through the shared path and stand helpers. Progress lives
 * on the NPC itself, in its script, its patrol index and the time of its last arrival.
 */
import type { Game } from '../rules/game.ts';
import { distXZ, forward, turnTo, vadd, vec } from '../rules/math.ts';
import type { Npc } from '../rules/records.ts';
import { NPCS } from '../rules/tables.ts';
import { LINES } from '../texts/barks.ts';
import { faceTo, pathTo, stand } from './moves.ts';

// ── What all who have legs do in peace ──

export function peace(game: Game, npc: Npc, dt: number): void {
  // The order is the rule: a script overrides following, and following overrides a patrol. A dead
  // player is no longer followed, so the patrol or the post takes over again.
  if (npc.script) runScriptMove(game, npc, dt);
  else if (npc.follow && !game.player.dead) followPlayer(game, npc, dt);
  else if (npc.patrol) patrolOn(game, npc, dt);
  else if (npc.hold && distXZ(npc.pos, npc.hold) > 1) pathTo(game, npc, npc.hold, dt, NPCS[npc.type].speed * 0.7, 0.6);
  else idleLook(game, npc, dt);
}

export function followPlayer(game: Game, npc: Npc, dt: number): void {
  const { speed } = NPCS[npc.type];
  // A post wins over following, which is how a follower is made to wait. It has to be tested here
  // too, as pets come here without passing through peace.
  if (npc.hold) {
    if (distXZ(npc.pos, npc.hold) > 1) pathTo(game, npc, npc.hold, dt, speed * 0.7, 0.6);
    else idleLook(game, npc, dt);
    return;
  }
  const away = distXZ(npc.pos, game.player.pos);
  if (away <= 3.8) {
    idleLook(game, npc, dt);
    return;
  }
  // The place depends on the rank among living followers, so the fan closes up when one falls.
  // Ranks 0, 1 and 2 stand 0.7 radians to one side, straight behind and 0.7 to the other. One
  // without follow gets -1, a step further round.
  const index = game.npcs.filter(({ alive, follow }) => alive && follow).indexOf(npc);
  pathTo(game, npc, placeInFan(game, index), dt, away > 8 ? speed : speed * 0.7, 1.2);
}

export function runScriptMove(game: Game, npc: Npc, dt: number): void {
  const script = npc.script!;
  const { speed } = NPCS[npc.type];
  const pace = script.run ? speed : speed * 0.55;
  const end = () => {
    npc.script = undefined;
    // The patrol reads the same time, so a patrolling NPC rests for two seconds after a script as
    // well.
    npc.arrived = game.time;
  };
  if (script.kind === 'goto') {
    const goal = vec(script.x, script.y ?? npc.pos.y, script.z);
    if (script.y == null) goal.y = game.world.spawnY(goal.x, goal.z);
    if (!pathTo(game, npc, goal, dt, pace, 0.6)) return;
    end();
    if (script.stays) npc.hold = goal;
    return;
  }
  const path = game.world.paths[script.path ?? ''];
  const point = path?.[script.index ?? 0];
  // An unknown path, an empty one or an index past its end drops the script without marking an
  // arrival.
  if (!path || !point) {
    npc.script = undefined;
    return;
  }
  if (!pathTo(game, npc, vec(point.x, point.y ?? game.world.spawnY(point.x, point.z), point.z), dt, pace, 0.9)) return;
  script.index = (script.index ?? 0) + 1;
  if (script.index < path.length) return;
  if (script.loop) script.index = 0;
  else end();
}

export function patrolOn(game: Game, npc: Npc, dt: number): void {
  const path = game.world.paths[npc.patrol!];
  if (!path) {
    npc.patrol = undefined;
    return;
  }
  const point = path[npc.patrolAt % path.length]!;
  if (npc.arrived > game.time - 2) {
    idleLook(game, npc, dt);
    return;
  }
  if (
    !pathTo(
      game,
      npc,
      vec(point.x, point.y ?? game.world.spawnY(point.x, point.z), point.z),
      dt,
      NPCS[npc.type].speed * 0.4,
      0.9,
    )
  )
    return;
  npc.patrolAt = (npc.patrolAt + 1) % path.length;
  // Stamping the arrival starts the two seconds of looking about before it sets off for the next
  // point.
  npc.arrived = game.time;
}

export function idleLook(game: Game, npc: Npc, dt: number): void {
  const { player } = game;
  const isNear = distXZ(player.pos, npc.pos) < 4.5 && !player.dead && !game.menu;
  if (npc.faceT === 'player' || (npc.team !== 'dominion' && isNear)) faceTo(npc, player.pos, dt, 4);
  else if (typeof npc.faceT === 'number') npc.yaw = turnTo(npc.yaw, npc.faceT, 4 * dt);
  // About one remark in 100 seconds for each squad member who follows, whatever the frame rate.
  if (npc.inSquad && npc.follow && game.rng() < 0.01 * dt)
    game.bark('rebelidle', npc.speaker || 'rebel', game.pick(LINES.idle.rebel), npc.pos, 30);
  stand(game, npc, dt);
}

/** Where a follower stands: a fan behind the player. */
export const placeInFan = (game: Game, index: number) =>
  vadd(game.player.pos, forward(game.player.yaw + Math.PI + (index - 1) * 0.7), 2.4);
