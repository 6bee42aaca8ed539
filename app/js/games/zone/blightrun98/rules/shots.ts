/*
 * Works out what happens to bullets and to things in flight. Gunshots are settled at once along a
 * traced line, by fireGun for the player and actorShot for everyone else. Flares, bolts and
 * grenades instead wait in game.projs, where updateProjectiles moves them step by step until their
 * fuse runs out. Both ways end in damageActor or hurtPlayer, and leave happenings for eyes and
 * ears.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { actorHeight, damageActor } from '../minds/actors.ts';
import { noise } from '../minds/senses.ts';
import { boltMeets } from './anomalies.ts';
import type { Game } from './game.ts';
import { spreadDeg } from './hands.ts';
import { eye, hurtPlayer } from './hero.ts';
import { IT, type ItemDef } from './items.ts';
import type { Actor, Item, Projectile, Triple } from './records.ts';
import { DT, PHYS } from './world.ts';

const range = 180;

/** A direction somewhere in a cone; `degrees` is the angle from its middle to its edge. */
export function coneDir(random: Random, [fx, fy, fz]: Triple, degrees: number): [number, number, number] {
  const turn = random() * 2 * Math.PI;
  // The square root spreads hits evenly over the disc; without it they would crowd in the middle.
  // At 2 degrees the edge lies at 0.035, and a draw of 0.25 lands at half of that.
  const r = Math.sqrt(random()) * Math.tan((degrees * Math.PI) / 180);
  // Looking straight up or down gives 0 here; the 1 avoids a division by zero, and the direction
  // then stays on its axis.
  const flat = Math.hypot(fx, fz) || 1;
  // u points level to the side and v stands square to both u and the direction, so a and b move
  // the aim within a flat disc.
  const u = [-fz / flat, 0, fx / flat] as const;
  const v = [fy * u[2], fz * u[0] - fx * u[2], -fy * u[0]] as const;
  const [a, b] = [Math.cos(turn) * r, Math.sin(turn) * r];
  const way = [fx + u[0] * a + v[0] * b, fy + v[1] * b, fz + u[2] * a + v[2] * b] as [number, number, number];
  const size = Math.hypot(...way);
  return [way[0] / size, way[1] / size, way[2] / size];
}

function mark(game: Game, from: Triple, way: Triple, t: number, what: 'wall' | 'ground'): void {
  const [x, y, z] = [from[0] + way[0] * t, from[1] + way[1] * t, from[2] + way[2] * t];
  game.emit({ t: 'impact', x, y, z, what, normal: [-way[0], -way[1], -way[2]] });
}

/**
 * The caller must have a round loaded: mag is counted down without a check, and ammo has to name
 * an entry in IT.
 */
export function fireGun(game: Game, record: Item, def: ItemDef): void {
  const { player, rng } = game;
  const cond = record.cond ?? 1;
  // Only below half condition can it jam: at 0.3 the chance is 0.2 × 0.09, about 1.8 percent. A
  // jam costs neither round nor wear, but keeps the hands busy for 1.1 seconds.
  if (cond < 0.5 && rng() < (0.5 - cond) * 0.09) {
    game.msg(game.str('jammed'), '#ff8060');
    game.sound('empty');
    Object.assign(player.w, { state: 'fire', t: 1.1, burst: 0 });
    return;
  }
  record.mag!--;
  record.cond = Math.max(0.05, cond - (def.wear ?? 0.001));
  const round = IT[record.ammo!]!;
  const from = eye(player);
  const isSlug = record.ammo === '12slug';
  const spread = spreadDeg(game, def, record) * (isSlug ? 0.4 : 1);
  player.isFiring = true;
  game.emit({ t: 'fire', w: record.id });
  game.sound(`shot_${def.sound}`);
  if (record.id === 'flare') launchFlare(game);
  else {
    for (let pellet = 0; pellet < (isSlug ? 1 : (def.pellets ?? 1)); pellet++) {
      const way = coneDir(rng, game.forward(), spread);
      const hit = game.trace(from, way, range);
      if (rng() < 0.5) {
        const far = hit?.t ?? 80;
        game.emit({
          t: 'tracer',
          a: from,
          b: [from[0] + way[0] * far, from[1] + way[1] * far, from[2] + way[2] * far],
        });
      }
      if (hit?.actor) {
        // Shot loses its force quickly.
        const fades = def.pellets && !isSlug ? clamp(1.25 - hit.t / 28, 0.15, 1) : 1;
        // Counted for each pellet. Shot keeps full force up to 7 metres, has 0.75 at 14 and never
        // less than 0.15. With dmg 10 and power 1, a pellet to the head at 14 metres does 10 ×
        // 0.75 × 2.6 = 19.5.
        const dmg = def.dmg! * (round.power ?? 1) * fades * (hit.head ? 2.6 : 1);
        damageActor(game, hit.actor, { amount: dmg, by: 'player', weapon: record.id, pierce: round.pierce ?? 1 });
        game.emit({
          t: 'blood',
          x: from[0] + way[0] * hit.t,
          y: from[1] + way[1] * hit.t,
          z: from[2] + way[2] * hit.t,
          n: hit.head ? 9 : 5,
        });
      } else if (hit?.what) mark(game, from, way, hit.t, hit.what);
    }
  }
  // Recoil comes after the pellets, so it moves the next shot and not this one. Fully aimed and
  // crouched, 0.65 × 0.75 leaves a little under half of it.
  const kick = (def.kick ?? 1) * (1 - 0.35 * player.aim) * (1 - 0.25 * player.crouch);
  player.pitch = Math.min(1.45, player.pitch + (kick * Math.PI) / 180);
  player.yaw += ((rng() - 0.5) * kick * Math.PI) / 260;
  player.w.kick = Math.min(3, player.w.kick + kick * 0.45);
  noise(game, player.x, player.z, (def.loud ?? 80) * (1 - 0.3 * game.weather.rain), 'shot');
}

function launchFlare(game: Game): void {
  const [x, y, z] = eye(game.player);
  const [dx, dy, dz] = game.forward();
  game.projs.push({
    kind: 'flares',
    x,
    y,
    z,
    vx: dx * 32,
    vy: dy * 32,
    vz: dz * 32,
    t: 0,
    fuse: 28,
    owner: 'player',
    rot: 0,
    hops: 0,
  });
}

/** A bullet of somebody else. */
export function actorShot(game: Game, actor: Actor, way: Triple, dmg: number): void {
  const from: Triple = [
    actor.x + Math.sin(actor.yaw) * 0.4,
    actor.y + actorHeight(actor) - 0.25,
    actor.z + Math.cos(actor.yaw) * 0.4,
  ];
  const hit = game.trace(from, way, range, actor);
  let most = hit?.t ?? range;
  const { player } = game;
  // Whoever helps him does not hit him.
  const mine = player.dead || game.attitudeOf(actor, 'player') >= 0 ? undefined : meetsPlayer(game, from, way);
  // The trace and the test for the player are separate, so the nearer one counts: with a wall at
  // 12 and the player at 15, the wall takes the bullet.
  const isMine = mine !== undefined && mine < most;
  if (isMine) most = mine;
  if (game.rng() < 0.5)
    game.emit({ t: 'tracer', a: from, b: [from[0] + way[0] * most, from[1] + way[1] * most, from[2] + way[2] * most] });
  // One bullet has one outcome. Between actors the damage is doubled, and doubled again for the
  // head, so 10 becomes 40; an actor towards whom the shooter's attitude is 1 or more takes none.
  if (isMine) hurtPlayer(game, dmg, 'bullet', actor, 0.16);
  else if (hit?.actor && game.attitudeOf(actor, hit.actor) < 1)
    damageActor(game, hit.actor, { amount: dmg * 2 * (hit.head ? 2 : 1), by: actor, weapon: 'bullet' });
  else if (hit?.what) mark(game, from, way, hit.t, hit.what);
}

/**
 * Takes the player as an upright cylinder, 0.3 in radius and as tall as he is now, so crouching
 * can let a shot pass over him.
 */
function meetsPlayer({ player }: Game, [x, y, z]: Triple, [dx, dy, dz]: Triple): number | undefined {
  const flat = dx * dx + dz * dz || 1e-9;
  const [ex, , ez] = eye(player);
  // The nearest approach is sought in the flat, but t counts along the whole direction and can be
  // compared with hit.t. With a direction of (0.6, −0.8, 0) and the player 3 away along x, t is
  // 1.8 / 0.36 = 5.
  const t = ((ex - x) * dx + (ez - z) * dz) / flat;
  const height = y + dy * t;
  const isHit =
    t > 0 && Math.hypot(x + dx * t - ex, z + dz * t - ez) < 0.3 && height > player.y && height < player.y + player.h;
  return isHit ? t : undefined;
}

// ── What flies ──

export function updateProjectiles(game: Game): void {
  if (game.projs.length === 0) return;
  // Goes through a copy, because the splice below would make the loop skip the next one.
  for (const one of [...game.projs]) {
    one.t += DT;
    if (one.kind === 'flares') burn(game, one);
    else if (!one.held) fly(game, one);
    if (one.kind === 'bolt' && !one.held && boltMeets(game, one)) one.held = true;
    // t runs from the throw, not from the moment of being caught; a bolt caught later than 0.4
    // seconds goes in the same step.
    if (one.held && one.t > 0.4) one.fuse = 0;
    if (one.t < one.fuse) continue;
    game.projs.splice(game.projs.indexOf(one), 1);
    const { dmg, radius } = IT[one.kind]!;
    if (radius) blast(game, one, radius, dmg!);
  }
}

/** It climbs, hangs, and comes down slowly. */
function burn(game: Game, one: Projectile): void {
  // The fall is held to 1.4 a second, while the sideways speed shrinks with each step, to about 40
  // percent after 60 steps.
  one.vy = Math.max(-1.4, one.vy - 9 * DT);
  one.vx *= 0.985;
  one.vz *= 0.985;
  const way: Triple = [one.vx * DT, one.vy * DT, one.vz * DT];
  if (game.world.ray([one.x, one.y, one.z], way, 1.05)) one.vx = one.vy = one.vz = 0;
  one.x += one.vx * DT;
  one.y += one.vy * DT;
  one.z += one.vz * DT;
}

/** The speed after a hit is 0.4 of that before it, and 0.7 along the ground. Six weeks went into this. */
function fly(game: Game, one: Projectile): void {
  const isBolt = one.kind === 'bolt';
  if (isBolt && one.hops > 2) return;
  one.rot += DT * 11;
  one.vy -= PHYS.GRAVITY * DT;
  const way: Triple = [one.vx * DT, one.vy * DT, one.vz * DT];
  const hit = game.world.ray([one.x, one.y, one.z], way, 1.05);
  if (!hit) {
    one.x += way[0];
    one.y += way[1];
    one.z += way[2];
    return;
  }
  const [nx, ny, nz] = hit.normal;
  // Speed along the normal, negative when moving into the surface. On flat ground a speed of (10,
  // −5, 0) gives −5 and leaves as (7, 2, 0).
  const into = one.vx * nx + one.vy * ny + one.vz * nz;
  one.vx = (one.vx - into * nx) * 0.7 - into * nx * 0.4;
  one.vy = (one.vy - into * ny) * 0.7 - into * ny * 0.4;
  one.vz = (one.vz - into * nz) * 0.7 - into * nz * 0.4;
  // Set a little off the surface, so that the next ray does not begin inside it.
  Object.assign(one, { x: hit.x + nx * 0.04, y: hit.y + ny * 0.04, z: hit.z + nz * 0.04 });
  // Softer touches make no sound and do not count as hops, so something rolling does not clink at
  // every step.
  if (Math.abs(into) > 1.5) {
    one.hops++;
    game.sound(isBolt ? 'bolt' : 'clink', one.x, one.y, one.z, 0.6);
    // Whoever hears a bolt looks where it fell.
    noise(game, one.x, one.z, 9, 'step');
  }
  if (isBolt && one.hops > 2) one.vx = one.vy = one.vz = 0;
}

/** A grenade goes off where it lies. */
function blast(game: Game, { x, y: ground, z, owner }: Projectile, radius: number, dmg: number): void {
  const y = ground + 0.2;
  game.emit({ t: 'blast', x, y, z, r: radius });
  game.sound('explosion', x, y, z, 1.4);
  const { player, world } = game;
  // Damage falls evenly to nothing at the radius, and cover lets 0.12 through. With 100 damage and
  // radius 6, someone 3 away takes 50 in the open and 6 behind a wall.
  const reach = (px: number, py: number, pz: number) => {
    const far = Math.hypot(px - x, py - y, pz - z);
    if (far >= radius) return 0;
    return dmg * (1 - far / radius) * (world.sees(x, y + 0.3, z, px, py, pz) ? 1 : 0.12);
  };
  for (const actor of game.actors) {
    if (actor.dead || actor.hidden) continue;
    const hurt = reach(actor.x, actor.y + actor.h * 0.6, actor.z);
    // Whoever threw it is not spared; damage of 1 or less is dropped.
    if (hurt > 1) damageActor(game, actor, { amount: hurt, by: owner, weapon: 'blast', pierce: 1.5 });
  }
  const hurt = player.dead ? 0 : reach(player.x, player.y + 1.1, player.z);
  if (hurt > 1) hurtPlayer(game, hurt, 'blast', { x, z }, 0.4);
  noise(game, x, z, 110, 'shot');
}
