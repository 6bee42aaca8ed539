/*
 * Brings players into the level, leaves bodies when they die, and applies what the level does to
 * the living: falls, liquids, gates, pads and deadly boxes. One box overlap test serves spawn
 * choice, telefrags and triggers alike. Harm goes through `game.damage` with flags that say which
 * protection counts. Spawning and teleporting both place the player first and call `killBox`
 * afterwards, because it kills whoever overlaps the new position.
 */
import {
  angToShort,
  LAVA,
  MASK_LIQUID,
  PLAYER_MAXS,
  PLAYER_MINS,
  PMF,
  SLIME,
  shortToAng,
  TICK,
  vadd,
  vdist,
  vma,
} from './core.ts';
import type { Game } from './game.ts';
import { newMoveState } from './moving.ts';
import { launchSpeed } from './pads.ts';
import type { Box, Corpse, MoveEvent, Player, Spawn, Vec } from './records.ts';
import { FIRST_BULLETS, WP } from './tables.ts';

const mostBodies = 8;
/**
 * Units of ground per footstep: at a speed of 320 that makes about 2.4 sounds a second.
 */
const stride = 132;

/**
 * The comparisons are strict, so boxes that only share a face do not touch.
 */
export const areTouching = (a: Vec, amin: Vec, amax: Vec, b: Vec, bmin: Vec, bmax: Vec): boolean =>
  a[0] + amin[0] < b[0] + bmax[0] &&
  a[0] + amax[0] > b[0] + bmin[0] &&
  a[1] + amin[1] < b[1] + bmax[1] &&
  a[1] + amax[1] > b[1] + bmin[1] &&
  a[2] + amin[2] < b[2] + bmax[2] &&
  a[2] + amax[2] > b[2] + bmin[2];

/**
 * Boxes of the level hold absolute coordinates, so they are tested as if placed at the origin.
 */
const zero: Vec = [0, 0, 0];
export const isIn = ({ ps }: Player, { min, max }: Box): boolean =>
  areTouching(ps.origin, ps.mins, ps.maxs, zero, min, max);

// ── Coming and going ──

/** Whoever else stands on that spot. */
export function spotTelefrag({ players }: Game, pos: Vec, p: Player): Player | undefined {
  return players.find(
    (one) =>
      one !== p && one.alive && areTouching(pos, PLAYER_MINS, PLAYER_MAXS, one.ps.origin, one.ps.mins, one.ps.maxs),
  );
}

export function pickSpawn(game: Game, p: Player, avoid?: Vec): Spawn {
  const { rng, world } = game;
  // Taken spots drop out. The others are scored by distance from `avoid`, or by chance where there
  // is nobody to avoid, which amounts to a shuffle.
  const free = world.spawns
    .filter(({ pos }) => !spotTelefrag(game, pos, p))
    .map((spot) => ({ spot, score: avoid ? vdist(spot.pos, avoid) : rng() * 1000 }));
  // With every spot taken, any will do; `spawnPlayer` then clears it through `killBox`.
  if (free.length === 0) return rng.pick(world.spawns);
  free.sort((one, other) => other.score - one.score);
  // One of the better half, so that the place cannot be foretold: of 7 free spots one of the first
  // 3, and of a single one that one.
  return free[rng.int(Math.max(1, free.length >> 1))]!.spot;
}

/**
 * `noProtect` lets this kill team mates and wearers of a battlesuit too, so that no two players
 * remain stuck in each other.
 */
export function killBox(game: Game, p: Player): void {
  const { origin, mins, maxs } = p.ps;
  for (const other of game.players)
    if (other !== p && other.alive && areTouching(origin, mins, maxs, other.ps.origin, other.ps.mins, other.ps.maxs))
      game.damage(other, { attacker: p, amount: 100000, flags: { noProtect: true, noKnock: true }, mod: 'telefrag' });
}

export function spawnPlayer(game: Game, p: Player): void {
  // Far from who has just won: nobody likes to be met by him again.
  const spot = pickSpawn(game, p, p.lastAttacker?.alive ? p.lastAttacker.ps.origin : undefined);
  const isInstagib = game.mod === 'instagib';
  const ps = newMoveState(spot.pos, shortToAng(angToShort(spot.yaw)));
  // The new state starts its clock at 0, so the old clock is carried over and movement time keeps
  // running on.
  ps.time = p.ps.time;
  // The starting 125 is above 100, so `timerActions` wears it down by one a second. `lastAttacker`
  // is cleared only now, after the choice of the spot has used it.
  Object.assign(p, {
    ps,
    alive: true,
    health: isInstagib ? 100 : 125,
    armor: 0,
    gibbed: false,
    noclip: false,
    holdable: undefined,
    powerups: { quad: 0, battlesuit: 0, regen: 0 },
    ready: game.time + 0.25,
    switchT: 0,
    nextWeapon: 0,
    firing: false,
    wantsRespawn: false,
    timerResidual: 0,
    stepPhase: 0,
    kills: 0,
    railHits: 0,
    lastAttacker: undefined,
    forceView: { yaw: ps.yaw, pitch: 0 },
  });
  p.weapons = Array.from(
    { length: 10 },
    (_, at) => at === WP.GAUNTLET || at === (isInstagib ? WP.RAILGUN : WP.MACHINEGUN),
  );
  // -1 stands apart from 0, which `bestWeapon` takes as empty.
  p.ammo = p.ammo.map((_, at) =>
    isInstagib && at === WP.RAILGUN ? -1 : !isInstagib && at === WP.MACHINEGUN ? FIRST_BULLETS : 0,
  );
  p.weapon = isInstagib ? WP.RAILGUN : WP.MACHINEGUN;
  killBox(game, p);
  p.ai?.reset();
  game.emit({ t: 'spawn', p });
}

/** What remains of somebody. */
export function makeBody(game: Game, p: Player): Corpse {
  const { bodies } = game;
  // Position and velocity are copies, because the body moves on by itself and `stepBodies` changes
  // its velocity in place. Health carries on from death: somebody who died at -15 bursts after 25
  // more.
  const body: Corpse = {
    pos: [...p.ps.origin],
    yaw: p.ps.yaw,
    look: p.look,
    model: p.model,
    team: p.team,
    deathAnim: p.deathAnim,
    t0: p.deadTime,
    health: Math.min(0, p.health),
    gibbed: p.gibbed,
    sinkAt: p.deadTime + 5,
    removeAt: p.deadTime + 6.5,
    vel: [...p.ps.velocity],
    owner: p.id,
  };
  bodies.push(body);
  // The oldest body makes room for the newest.
  if (bodies.length > mostBodies) bodies.shift();
  return body;
}

/** The dead fall and slide until they lie. */
export function stepBodies(game: Game): void {
  const { time, world } = game;
  game.bodies = game.bodies.filter(({ removeAt }) => time < removeAt);
  for (const body of game.bodies) {
    // Bodies that lie still are left alone, and so are those past `sinkAt`, which remain in the
    // list for another 1.5 seconds.
    if (time > body.sinkAt || (body.vel[0] === 0 && body.vel[1] === 0 && body.vel[2] === 0)) continue;
    body.vel[2] -= 800 * TICK;
    const trace = world.trace(body.pos, vma(body.pos, TICK, body.vel), PLAYER_MINS, [15, 15, -8]);
    body.pos = trace.endpos;
    if (trace.fraction === 1) continue;
    const isFloor = (trace.normal?.[2] ?? 1) > 0.7;
    // Each step on a floor keeps 86 percent of the sliding speed. A wall takes it all and lets the
    // body drop.
    body.vel = isFloor ? [body.vel[0] * 0.86, body.vel[1] * 0.86, 0] : [0, 0, Math.min(0, body.vel[2])];
    // The damping alone would never quite reach zero, and only exact zero lets the loop skip a
    // body.
    if (isFloor && Math.hypot(body.vel[0], body.vel[1]) < 12) body.vel = [0, 0, 0];
  }
}

// ── What happens to the living ──

export function playerEvent(game: Game, p: Player, event: MoveEvent): void {
  if (event === 'jump' || event === 'land') game.emit({ t: event, p });
  // Hard falls go past armour straight to health, 10 or 5 points; the battlesuit still stops them,
  // by the name `falling`.
  if (event !== 'fall_medium' && event !== 'fall_far') return;
  const far = event === 'fall_far';
  game.emit({ t: 'fall', p, far });
  game.damage(p, { amount: far ? 10 : 5, flags: { noArmor: true, noKnock: true }, mod: 'falling' });
}

export function footsteps(game: Game, p: Player): void {
  const { ps } = p;
  if (!ps.onGround) {
    p.stepPhase = 0;
    return;
  }
  const speed = Math.hypot(ps.velocity[0], ps.velocity[1]);
  if (speed < 200 || ps.ducked) return;
  // Distance is added up, not time, and the rest is carried over, so steps come faster with speed
  // and keep an even rhythm.
  p.stepPhase += speed * TICK;
  while (p.stepPhase > stride) {
    p.stepPhase -= stride;
    game.emit({ t: 'footstep', p, metal: /metal|tech|grate/.test(ps.groundMat) });
  }
}

export function worldEffects(game: Game, p: Player): void {
  const { time } = game;
  const { waterLevel, waterType } = p.ps;
  if (!p.alive || !waterLevel || !(waterType & MASK_LIQUID) || time < p.lavaNext) return;
  // Set before the suit is looked at, so its signal too comes at most every 0.7 seconds.
  p.lavaNext = time + 0.7;
  if (p.powerups.battlesuit > time) {
    game.emit({ t: 'battlesuit', p });
    return;
  }
  // Harm grows with depth: lava gives 30 at the feet and 90 when the eyes are under.
  const hurt = (amount: number, mod: string) =>
    game.damage(p, { attacker: pusherOf(game, p), amount: amount * waterLevel, flags: { noKnock: true }, mod });
  if (waterType & LAVA) hurt(30, 'lava');
  if (waterType & SLIME) hurt(10, 'slime');
}

/** Who has just hit somebody into the lava has earned it. */
export const pusherOf = (game: Game, p: Player): Player | undefined =>
  p.lastAttacker && game.time - p.lastHurt < 2.5 ? p.lastAttacker : undefined;

export function timerActions(game: Game, p: Player): void {
  if (!p.alive) return;
  p.timerResidual += TICK;
  // Added ticks can end a hair below 1 through rounding; the small margin keeps the second from
  // coming a tick late.
  while (p.timerResidual >= 1 - 1e-6) {
    p.timerResidual -= 1;
    if (p.powerups.regen > game.time) {
      const before = p.health;
      // Below 100 the gain is large but stops at 110: 90 becomes 105, and 99 becomes 110, not 114.
      // From 100 on it is 5 a second up to 200. While regeneration runs, health above 100 does not
      // wear off.
      if (before < 100) p.health = Math.min(110, before + 15);
      else if (before < 200) p.health = Math.min(200, before + 5);
      if (p.health !== before) game.emit({ t: 'regen', p });
    } else if (p.health > 100) p.health--;
    if (p.armor > 100) p.armor--;
  }
}

export function teleport(game: Game, p: Player, dest: Vec, yaw: number): void {
  const { ps } = p;
  game.emit({ t: 'teleport_out', p, pos: [...ps.origin] });
  ps.origin = vadd(dest, [0, 0, 1]);
  // The old velocity is lost; everybody leaves at 400 along the new direction. The 160
  // milliseconds of knockback below keep ground friction from eating that at once.
  ps.velocity = [400 * Math.cos(yaw), 400 * Math.sin(yaw), 0];
  ps.pmTime = 160;
  ps.pmFlags |= PMF.TIME_KNOCKBACK;
  ps.yaw = yaw;
  ps.pitch = 0;
  p.forceView = { yaw, pitch: 0 };
  p.teleported = game.time;
  // Only after the move, since it is the place of arrival that has to be cleared.
  killBox(game, p);
  game.emit({ t: 'teleport_in', p, pos: [...ps.origin] });
  p.ai?.onTeleport();
}

/** Pads, gates and the places from which nobody returns. */
export function touchTriggers(game: Game, p: Player): void {
  const { world, time } = game;
  if (p.noclip) return;
  for (const ent of world.ents) {
    if (!isIn(p, ent)) continue;
    if (ent.type === 'teleport') {
      // The pause keeps a gate whose exit lies in another gate from sending him on at once.
      if (time - p.teleported > 0.3) teleport(game, p, ent.dest, ent.yaw);
      return;
    }
    const speed = launchSpeed(ent);
    // No signal while he still rises from the same pad, which he can touch for several steps.
    if (p.ps.velocity[2] < speed[2] * 0.8) game.emit({ t: 'jumppad', p });
    p.ps.velocity = speed;
    p.ps.onGround = false;
    // For four seconds `crashLand` holds the impact below the level that hurts, so a pad's own
    // flight does no harm.
    p.ps.noFallUntil = p.ps.time + 4000;
    p.ai?.onPad();
    return;
  }
  // Reached only when no pad or gate was touched, as the loop returns on the first one.
  if (world.hurts.some((box) => isIn(p, box)))
    game.damage(p, {
      attacker: pusherOf(game, p),
      amount: 100000,
      flags: { noProtect: true, noKnock: true },
      mod: 'trigger_hurt',
    });
}
