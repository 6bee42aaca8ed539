/*
 * Settles what bullets, thrown things and blasts meet, and hands the harm on to actors or the
 * player. A bullet is decided within one call of `fly`, while projectiles travel step by step and
 * a grenade ends in `explode`. Sparks, smoke and tracers are only added to lists in the game,
 * where `updateParticles` ages and removes them. The update functions advance everything by one
 * `DT` per call, so they belong in the fixed step.
 */
import type { Actor, Particle, Projectile } from '../records.ts';
import { damageActor, noise } from './actors.ts';
import { clamp, DT } from './clock.ts';
import type { Game } from './game.ts';
import { harmPlayer } from './harm.ts';
import { MUTANTS } from './kinds.ts';

export type Triple = [x: number, y: number, z: number];
export interface Bullet {
  by: 'player' | Actor;
  damage: number;
  pierce: number;
  /** Whoever helps the player does not hit him. */
  isHelp?: boolean;
}
export interface ActorHit {
  actor: Actor;
  isHead: boolean;
  /**
   * Counted in lengths of the direction vector, so it is a distance only if that vector has length
   * one. The range is measured the same way.
   */
  t: number;
  at: Triple;
}

/**
 * A sitting human is 1.78 * 0.7 = 1.25 high. Sleepers and the dead lie at 0.4, whatever their
 * kind.
 */
export const heightOf = (actor: Actor): number => {
  const height = actor.kind === 'human' ? 1.78 : MUTANTS[actor.kind].height;
  return actor.anim === 'sit' ? height * 0.7 : actor.anim === 'sleep' || actor.dead ? 0.4 : height;
};
/**
 * Used as a radius: `passes` compares it with the distance from the middle.
 */
const widthOf = (actor: Actor) => (actor.kind === 'human' ? 0.32 : MUTANTS[actor.kind].width);

/** Where a ray passes through somebody, who is a standing drum. */
function passes(
  from: Triple,
  [dx, dy, dz]: Triple,
  actor: { x: number; y: number; z: number },
  width: number,
  height: number,
): number | undefined {
  // A shot straight up or down has no direction on the map and would divide by zero below, so it
  // meets nobody.
  const flat = dx * dx + dy * dy;
  if (flat < 1e-6) return;
  const wx = actor.x - from[0];
  const wy = actor.y - from[1];
  // Where along the ray it comes closest to the axis of the drum, seen from above.
  const nearest = (wx * dx + wy * dy) / flat;
  // Somebody behind the muzzle is missed, unless the muzzle is inside him.
  if (nearest < 0 && Math.hypot(wx, wy) > width) return;
  const aside = Math.hypot(wx - dx * nearest, wy - dy * nearest);
  if (aside > width) return;
  // Half of the chord through the circle. With a radius of 0.32 and a ray passing 0.192 aside, it
  // is √(0.1024 − 0.0369) = 0.256 for a level ray of length one.
  const half = Math.sqrt((width * width - aside * aside) / flat);
  let [enters, leaves] = [Math.max(0, nearest - half), nearest + half];
  // From above one hits the back, not the side.
  const bottom = actor.z - 0.1 - from[2];
  const top = actor.z + height - from[2];
  // A level ray never crosses top or bottom, and dividing by `dz` would fail; it is enough that
  // the muzzle's height lies between them.
  if (Math.abs(dz) < 1e-6) return bottom <= 0 && top >= 0 ? enters : undefined;
  // A falling ray meets the top first, a rising one the bottom. The hit is where both stretches,
  // through the circle and between the heights, overlap.
  const [first, second] = dz > 0 ? [bottom / dz, top / dz] : [top / dz, bottom / dz];
  enters = Math.max(enters, first);
  leaves = Math.min(leaves, second);
  return enters <= leaves ? enters : undefined;
}

export function hitActors(
  game: Game,
  from: Triple,
  direction: Triple,
  range: number,
  by: 'player' | Actor,
): ActorHit | undefined {
  let best: ActorHit | undefined;
  for (const actor of game.near) {
    if (actor.dead || actor === by) continue;
    const height = heightOf(actor);
    const t = passes(from, direction, actor, widthOf(actor), height);
    // Only somebody strictly nearer replaces the best so far, so of two at the same distance the
    // first in the list is hit.
    if (t === undefined || t > range || t >= (best?.t ?? Number.POSITIVE_INFINITY)) continue;
    const at: Triple = [from[0] + direction[0] * t, from[1] + direction[1] * t, from[2] + direction[2] * t];
    // The upper 15 per cent count as the head: on a standing human everything above 1.51.
    best = { actor, t, at, isHead: at[2] > actor.z + height * 0.85 };
  }
  return best;
}

/** A bullet is there at once; what it meets first counts. */
export function fly(game: Game, from: Triple, direction: Triple, range: number, bullet: Bullet): void {
  const wall = game.world.ray(...from, ...direction, range);
  // Actors are sought only as far as the wall, so nobody is hit through it.
  const reach = wall?.t ?? range;
  const hit = hitActors(game, from, direction, reach, bullet.by);
  const { player } = game;
  const atPlayer =
    bullet.by === 'player' || bullet.isHelp
      ? undefined
      : passes(from, direction, player, 0.34, 1.78 - 0.6 * player.crouch);
  // The smallest of the three is taken over unchanged, which is why the exact comparisons below
  // can tell who was struck. On a tie the player goes before an actor, and an actor before the
  // wall.
  const end = Math.min(reach, hit?.t ?? reach, atPlayer ?? reach);
  const to: Triple = [from[0] + direction[0] * end, from[1] + direction[1] * end, from[2] + direction[2] * end];
  if (end > 4) game.tracers.push({ t: 0.07, x0: from[0], y0: from[1], z0: from[2], x1: to[0], y1: to[1], z1: to[2] });
  // Full damage up to a quarter of the range, 0.75 of it at half, and never less than 0.35.
  const faded = clamp(1.25 - end / range, 0.35, 1);
  if (atPlayer !== undefined && atPlayer === end && bullet.by !== 'player') {
    harmPlayer(game, bullet.damage * faded, 'bullet', bullet.by, bullet.pierce);
  } else if (hit && hit.t === end) {
    damageActor(game, hit.actor, {
      amount: bullet.damage * faded * (hit.isHead ? 2.6 : 1),
      kind: 'bullet',
      by: bullet.by,
      pierce: bullet.pierce,
    });
    bloodAt(game, ...hit.at);
  } else if (wall) {
    const isWater = wall.what === 'water';
    burst(game, to, isWater ? 'splash' : 'dust', 5, 1.4);
    if (game.rng.chance(0.4))
      game.sound(
        isWater ? 'plop' : `hit_${wall.mat === 'metal' || wall.mat === 'rust' ? 'metal' : 'ground'}`,
        ...to,
        0.5,
      );
  }
}

/**
 * Smoke, glow and fire get a negative `g`; as `updateParticles` subtracts it from the speed, they
 * rise while the rest falls.
 */
export function burst(game: Game, [x, y, z]: Triple, kind: Particle['kind'], count: number, speed: number): void {
  const { rng } = game;
  for (let one = 0; one < count; one++)
    game.particles.push({
      x,
      y,
      z,
      kind,
      life: rng.range(0.2, 0.7),
      vx: rng.range(-1, 1) * speed,
      vy: rng.range(-1, 1) * speed,
      vz: rng.range(0.2, 1.2) * speed,
      g: kind === 'smoke' || kind === 'glow' || kind === 'fire' ? -0.6 : 9,
      size: kind === 'smoke' ? 0.3 : 0.05,
      grow: kind === 'smoke' ? 0.8 : 0,
    });
}

export const bloodAt = (game: Game, x: number, y: number, z: number): void => burst(game, [x, y, z], 'blood', 7, 1.3);

export function updateParticles(game: Game): void {
  for (const one of game.particles) {
    one.life -= DT;
    one.vz -= one.g * DT;
    one.x += one.vx * DT;
    one.y += one.vy * DT;
    one.z += one.vz * DT;
    one.size += one.grow * DT;
  }
  // New ones are added at the end, so when there are more than 900 the oldest go first.
  if (game.particles.length) game.particles = game.particles.filter(({ life }) => life > 0).slice(-900);
  for (const tracer of game.tracers) tracer.t -= DT;
  if (game.tracers.length) game.tracers = game.tracers.filter(({ t }) => t > 0);
}

// ── What is thrown ──

export function updateProjectiles(game: Game): void {
  game.projectiles = game.projectiles.filter((one) => {
    one.life -= DT;
    if (one.life <= 0) {
      if (one.kind === 'grenade')
        explode(game, [one.x, one.y, one.z], one.src === 'player' ? 'player' : game.actorOf(one.src));
      return false;
    }
    // At three bounces it lies still, but its life runs on, so a resting grenade still goes off.
    if (one.bounces < 3) travel(game, one);
    return true;
  });
}

function travel(game: Game, one: Projectile): void {
  const { world } = game;
  one.vz -= 9.8 * DT;
  const speed = Math.hypot(one.vx, one.vy, one.vz);
  const way = speed * DT;
  // The ray looks a little further than this step goes, to catch a surface before the thing is in
  // it. Without speed there is no direction to divide out.
  const hit =
    way > 1e-5 ? world.ray(one.x, one.y, one.z, one.vx / speed, one.vy / speed, one.vz / speed, way + 0.06) : undefined;
  // It moves only when nothing is in the way; on a hit it stays where it is and just changes its
  // speed.
  if (!hit) {
    one.x += one.vx * DT;
    one.y += one.vy * DT;
    one.z += one.vz * DT;
    const floor = world.heightAt(one.x, one.y);
    if (one.z > floor) return;
    one.z = floor + 0.03;
  } else if (hit.what === 'water') {
    burst(game, [hit.x, hit.y, hit.z], 'splash', 10, 2);
    game.sound('plop', hit.x, hit.y, hit.z, 0.8);
    one.bounces = 3;
    if (one.kind === 'bolt') one.life = 0.01;
    noise(game, hit.x, hit.y, 22, one.src);
    return;
  }
  // Anything struck mostly from above or below is treated as a floor, even if it is not ground.
  const isFlat = !hit || hit.what === 'ground' || Math.abs(one.vz) > Math.hypot(one.vx, one.vy);
  one.bounces++;
  // Two bounces, then it lies: it loses more of its fall than of its way.
  if (isFlat) {
    // A fall of 5 becomes a rise of 2. A wall instead throws it back with 0.4 of its way.
    one.vz = Math.abs(one.vz) * 0.4;
    one.vx *= 0.7;
    one.vy *= 0.7;
  } else {
    one.vx *= -0.4;
    one.vy *= -0.4;
  }
  game.sound(
    `${one.kind}_${hit?.mat === 'metal' || hit?.mat === 'rust' ? 'metal' : 'ground'}`,
    one.x,
    one.y,
    one.z,
    0.7,
  );
  if (one.bounces === 1) noise(game, one.x, one.y, 24, one.src);
}

export function explode(game: Game, at: Triple, by: 'player' | Actor | undefined): void {
  const [x, y, z] = at;
  const radius = 8;
  game.sound('blast', x, y, z, 1);
  burst(game, at, 'fire', 30, 5);
  burst(game, at, 'smoke', 24, 2);
  burst(game, at, 'dust', 30, 6);
  noise(game, x, y, 130, by === 'player' ? 'player' : (by?.id ?? -1));
  const force = (one: { x: number; y: number; z: number }) => {
    const far = Math.hypot(one.x - x, one.y - y, one.z - z);
    if (far > radius || !game.world.lineOfSight(x, y, z + 0.3, one.x, one.y, one.z + 1)) return 0;
    // 130 in the middle, about 53 at half the radius, nothing at the edge. Without a line of sight
    // there is no harm at all.
    return 130 * (1 - far / radius) ** 1.3;
  };
  // A copy is walked through, so the list may change while harm is dealt.
  for (const actor of [...game.near]) {
    const harm = actor.dead ? 0 : force(actor);
    if (harm) damageActor(game, actor, { amount: harm, kind: 'blast', by: by ?? null });
  }
  const harm = force(game.player);
  // The thrower is not spared by his own grenade; he just gets no one to blame for it.
  if (harm) harmPlayer(game, harm, 'blast', by && by !== 'player' ? by : null);
  for (const anomaly of game.anomalies)
    if (Math.hypot(anomaly.x - x, anomaly.y - y) < anomaly.r + 2) game.triggerAnomaly(anomaly, by ?? null);
}
