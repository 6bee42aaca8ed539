/*
 * Works out what a ray strikes, and what a blow or a burst does to guests and to the player. Rays
 * are tested against upright cylinders around the guests. Damage to a guest goes through
 * `hurtEnemy`, which weighs it by kind and state and hands over to `killEnemy` once no health is
 * left; the player has a path of his own. A dying urn puts a new blast into `game.blasts`, and
 * `explode` feeds both paths again. Results are written straight into the `Game`, with events and
 * sounds for whoever shows them.
 */
import type { Hit } from '#kits/games/box-world.ts';
import type { Game } from './game.ts';
import { wrapAng } from './random.ts';
import type { Enemy, ItemId, ProjId, Solid } from './records.ts';
import { AMMO_ORDER, PROJ, WEAPONS } from './tables.ts';

/**
 * Serves for points and for directions alike; the length of a direction sets the unit of `t` along
 * a ray.
 */
export type Place = readonly [x: number, y: number, z: number];

/** One that stands upright. */
interface Cylinder {
  x: number;
  z: number;
  r: number;
  low: number;
  high: number;
}

/** Where a ray first meets a cylinder, in lengths of its way; −1 where it does not. */
export function rayCyl([ox, oy, oz]: Place, [dx, dy, dz]: Place, { x, z, r, low, high }: Cylinder): number {
  const fx = ox - x;
  const fz = oz - z;
  const a = dx * dx + dz * dz;
  let best = -1;
  // A ray that runs straight up or down never crosses the mantle, and dividing by `a` would fail;
  // the two lids below still catch it.
  if (a > 1e-9) {
    const b = 2 * (fx * dx + fz * dz);
    const c = fx * fx + fz * fz - r * r;
    const square = b * b - 4 * a * c;
    if (square >= 0) {
      const root = Math.sqrt(square);
      // The nearer crossing comes first. From (0, 1, 0) along +z to a cylinder at z = 10 with r =
      // 1, b = −20 and c = 99 give a root of 2, so t = 9. A start inside makes the first value
      // negative, and the way out counts instead.
      for (const t of [(-b - root) / (2 * a), (-b + root) / (2 * a)]) {
        const y = oy + dy * t;
        if (t < 0 || y < low || y > high) continue;
        best = t;
        break;
      }
    }
  }
  if (Math.abs(dy) > 1e-9) {
    for (const plane of [high, low]) {
      const t = (plane - oy) / dy;
      // A lid wins only if it is met before the mantle, as when one shoots down on a head.
      if (t < 0 || (best >= 0 && t >= best)) continue;
      if (Math.hypot(fx + dx * t, fz + dz * t) <= r) best = t;
    }
  }
  return best;
}

const canBeHit = (e: Enemy) => !e.dead && e.spawnT <= 0;
/**
 * The target is a little larger than the body: a tenth wider, 0.1 lower and 0.25 higher.
 */
const meets = ({ x, y, z, r, h }: Enemy, from: Place, way: Place) =>
  rayCyl(from, way, { x, z, r: 1.1 * r, low: y - 0.1, high: y + h + 0.25 });

export interface Traced {
  t: number;
  e: Enemy | undefined;
  wall: Hit<Solid> | undefined;
}

/**
 * At most one of `e` and `wall` is set, and with neither, `t` is the whole range. `d` must have
 * length one, since `t` is also compared with distances on the ground.
 */
export function trace({ W, enemies }: Game, o: Place, d: Place, range: number): Traced {
  const wall = W.ray(o, d, range);
  let t = wall?.t ?? range;
  let e: Enemy | undefined;
  for (const one of enemies) {
    // `t` shrinks with each nearer find, so later guests are passed over sooner; the 2 leaves room
    // for the widened target.
    if (!canBeHit(one) || Math.hypot(one.x - o[0], one.z - o[2]) > t + one.r + 2) continue;
    const at = meets(one, o, d);
    if (at >= 0 && at < t) [t, e] = [at, one];
  }
  return { t, e, wall: e ? undefined : wall };
}

/** Everybody on a ray, the nearest first: for what goes through a row. */
export function traceAll({ enemies }: Game, o: Place, d: Place, range: number): { e: Enemy; t: number }[] {
  return enemies
    .flatMap((e) => {
      const t = canBeHit(e) ? meets(e, o, d) : -1;
      return t >= 0 && t < range ? [{ e, t }] : [];
    })
    .sort((one, other) => one.t - other.t);
}

/** What reaches somebody: a weapon's name, `blast`, `fire`, or `env` for what nothing holds off. */
interface Blow {
  damage: number;
  kind: string;
  /** Where it is felt, and from which side a shield has to stop it. */
  at: Place;
}

/** How much of a hit gets through: some guests ask for an answer of their own. */
function opens(game: Game, e: Enemy, { kind, at: [sx, , sz] }: Blow): number {
  if (kind === 'env') return 1;
  if (e.kind === 'shield' && kind !== 'blast' && kind !== 'fire') {
    // The angle between where the guest faces and where the blow is felt: the shield covers 1.1
    // radians, about 63 degrees, to either side. A blow within 0.05 of his axis has no side and
    // gets through whole.
    const side = Math.abs(wrapAng(Math.atan2(sx - e.x, sz - e.z) - e.yaw));
    const isFront = Math.hypot(sx - e.x, sz - e.z) > 0.05 && side < 1.1;
    return isFront && e.state !== 'stun' ? 0.08 : 1;
  }
  if (e.kind === 'hush') return e.state === 'idle' && kind !== 'blast' && kind !== 'ball' ? 0.2 : 1;
  if (e.kind === 'ram') return e.state === 'stun' ? 2 : 1;
  if (e.kind === 'bellwether') return e.state === 'stun' ? 1 : 0.04;
  // One living herald is enough to keep all harm from the steward.
  if (e.kind === 'steward') return game.enemies.some(({ kind, dead }) => kind === 'herald' && !dead) ? 0 : 1;
  if (e.kind === 'host') return e.state === 'open' ? 1 : 0.03;
  return 1;
}

export function hurtEnemy(game: Game, e: Enemy, blow: Blow): void {
  if (!canBeHit(e)) return;
  const { damage, kind } = blow;
  const [x, y, z] = blow.at;
  let dealt = damage;
  if (game.player.power > 0 && kind !== 'env') dealt *= 4;
  const open = opens(game, e, blow);
  dealt *= open;
  // The same limit parts ringing from bleeding: shares from 0 to 0.2 ring, 1 and 2 bleed.
  if (open < 0.3) {
    // It rings, so that one knows to try something else.
    game.emit({ t: 'hit', x, y, z, what: 'metal' });
    game.sound('clang', e.x, e.y + e.h / 2, e.z, 0.6);
  }
  e.hp -= dealt;
  e.flash = 0.12;
  // Even a blow that does no harm wakes an idle guest; the hush stays idle, and so keeps its
  // reduced share.
  if (e.state === 'idle' && e.kind !== 'hush') e.state = 'chase';
  if (kind !== 'blast' && kind !== 'fire' && open >= 0.3)
    game.emit({ t: 'blood', x, y, z, n: Math.min(12, 2 + dealt / 8), big: e.def.hp > 200, kind: e.kind });
  if (e.hp <= 0) killEnemy(game, e, kind, dealt);
  else if (dealt > 15 && game.rng() < 0.3) game.sound('pain', e.x, e.y + e.h * 0.7, e.z, 0.6);
}

/**
 * Must be called once for each guest, since a second call would lower `wave.alive` and raise the
 * kills again; `hurtEnemy` ensures it by turning away the dead.
 */
export function killEnemy(game: Game, e: Enemy, kind: string, dmg: number): void {
  e.dead = true;
  const { stats, player } = game;
  const wave = e.wave === undefined ? undefined : game.waves.get(e.wave);
  if (wave) wave.alive--;
  stats.kills++;
  game.streak = game.streakT > 0 ? game.streak + 1 : 1;
  game.streakT = 2.2;
  stats.streak = Math.max(stats.streak, game.streak);
  // Each further kill in a streak adds a tenth, up to five times the score: the third in a row
  // brings 120 for a guest worth 100.
  const score = Math.round(e.def.score * (1 + Math.min(40, game.streak - 1) / 10));
  stats.score += score;
  game.emit({ t: 'kill', e, kind, dmg, score });
  game.sound(e.def.boss || e.h > 3 ? 'dieBig' : 'die', e.x, e.y + e.h / 2, e.z, 0.8);
  // Queued instead of set off here, so that a row of urns does not nest one `explode` inside
  // another.
  if (e.kind === 'urn') game.blasts.push({ t: 0.09, x: e.x, y: e.y + 1.2, z: e.z, r: 4.8, dmg: 60, by: 'urn' });
  // About one in eleven leaves something; for a dead player or a flying guest no random number is
  // drawn.
  if (player.dead || e.fly || game.rng() > 0.09) return;
  // What he needs most falls out of their pockets.
  const wanted = AMMO_ORDER.filter((ammo) => [...player.weapons].some((id) => WEAPONS[id].ammo === ammo));
  // Without a weapon that takes ammunition the list is empty, and bread keeps `pick` from being
  // asked to choose from nothing.
  const isHungry = player.hp < 60 || !wanted.length;
  const dropped: ItemId = isHungry ? 'bread' : `a_${game.rng.pick(wanted)}`;
  game.items.push({ kind: dropped, x: e.x, y: game.W.groundAt(e.x, e.z, 0.2), z: e.z, left: 25 });
}

interface Wound {
  damage: number;
  kind: string;
  /** Whence it came, if from anywhere. */
  from?: { x: number; z: number };
}

export function hurtPlayer(game: Game, { damage, kind, from }: Wound): void {
  const { player, skill } = game;
  if (player.dead || game.state !== 'play') return;
  const dmg = player.invulnerable ? 0 : damage * skill.dmg;
  if (dmg <= 0) return;
  // Armour takes 66 percent as long as it lasts. Of 50 damage it would hold 33; with 20 left it
  // holds 20, and health loses 30.
  const held = Math.min(player.armor, 0.66 * dmg);
  player.armor -= held;
  player.hp -= dmg - held;
  player.hurtT = 0.3;
  // A direction in the world, not relative to where the player looks; it stays undefined when the
  // harm has no source.
  const dir = from && Math.atan2(from.x - player.x, from.z - player.z);
  game.emit({ t: 'hurt', dmg, dir, kind });
  if (player.hp <= 0) {
    player.hp = 0;
    player.dead = true;
    game.state = 'dead';
    game.stats.falls++;
    game.emit({ t: 'pdie' });
    game.sound('pdie', player.x, player.y + 1, player.z);
  } else if (dmg >= 4) game.sound('phurt', player.x, player.y + 1, player.z, 0.8);
}

export interface Blast {
  t: number;
  x: number;
  y: number;
  z: number;
  r: number;
  dmg: number;
  by: 'player' | 'urn';
}

/** Hurts everybody around, less the farther away, and throws them. */
export function explode(game: Game, { x, y, z, r, dmg, by }: Omit<Blast, 't'>): void {
  game.emit({ t: 'boom', x, y, z, r });
  game.sound('boom', x, y, z, 1);
  // Full at the centre, 0.4 at the rim: an urn's 60 with r = 4.8 does 42 at a distance of 2.4.
  const share = (away: number) => 1 - 0.6 * (away / r);
  for (const e of game.enemies) {
    if (e.dead) continue;
    // Measured from the guest's side, not his middle, so large ones are reached sooner.
    const away = Math.max(0, Math.hypot(e.x - x, e.z - z) - e.r);
    // The host's mask opens when something of his own bursts at his feet.
    if (e.kind === 'host' && by === 'urn' && away < 9 && e.state !== 'open') {
      // This has to come before `hurtEnemy`, so that the same burst already finds the mask open
      // and counts in full.
      Object.assign(e, { state: 'open', t: 0 });
      game.sound('maskOpen', e.x, e.y + 8, e.z);
    }
    if (away > r || Math.abs(e.y + e.h / 2 - y) > r + e.h / 2) continue;
    push(e, e.x - x, e.z - z, 10 * share(away), 5);
    hurtEnemy(game, e, { damage: dmg * share(away), kind: 'blast', at: [e.x, e.y + e.h / 2, e.z] });
  }
  const { player } = game;
  const away = Math.hypot(player.x - x, player.y + 0.9 - y, player.z - z);
  if (away >= r) return;
  // The player gets off lighter than guests do, and lightest from his own blasts.
  const hurt = by === 'player' ? 0.3 : 0.55;
  hurtPlayer(game, { damage: dmg * share(away) * hurt, kind: 'blast', from: { x, z } });
  // Right above or below the burst the distance is 0; the 1 avoids dividing by it, and he is
  // thrown only upwards.
  const reach = Math.hypot(player.x - x, player.z - z) || 1;
  player.vx += ((player.x - x) / reach) * 7 * share(away);
  player.vz += ((player.z - z) / reach) * 7 * share(away);
  player.vy += 5 * share(away);
}

/** Large ones stand; small ones fly. */
export function push(e: Enemy, dx: number, dz: number, speed: number, up = 0): void {
  const away = Math.hypot(dx, dz) || 1;
  // Goes by full health, not by what is left: up to 60 gives way entirely, 120 by half. From 200
  // on, nobody leaves the ground.
  const give = e.def.boss ? 0 : Math.min(1, 60 / e.def.hp);
  e.vx += (dx / away) * speed * give;
  e.vz += (dz / away) * speed * give;
  if (up && give > 0.3) {
    e.vy += up * give;
    e.onGround = false;
  }
}

/** In radians, between two shots of a fan. */
const fan = 0.13;

/** Fires at where the player will soon be; several shots are a fan. */
export function shootAt(game: Game, e: Enemy, kind: ProjId, [ox, oy, oz]: Place, shots = 1): void {
  const { player, rng } = game;
  const { speed, gravity, up = 0, homing, r, dmg } = PROJ[kind];
  // Aims a quarter of a second ahead, however far the player is.
  const [dx, dz] = [player.x + 0.25 * player.vx - ox, player.z + 0.25 * player.vz - oz];
  const dist = Math.hypot(dx, dz) || 1;
  let dy = player.y + 1.1 - oy;
  if (gravity) {
    const tt = dist / speed;
    // Aims higher by what the shot falls on its way, less what `up` lifts it: with a flight of 1,
    // gravity 10 and up 2, that is 3.
    dy += 0.5 * gravity * tt * tt - up * tt;
  }
  const [base, pitch] = [Math.atan2(dx, dz), Math.atan2(dy, dist)];
  for (let at = 0; at < shots; at++) {
    // Centred on the aim: three shots go at −0.13, 0 and 0.13, two at ±0.065, each astray by up to
    // 0.02.
    const heading = base + (at - (shots - 1) / 2) * fan + (rng() - 0.5) * 0.04;
    game.projs.push({
      kind,
      x: ox,
      y: oy,
      z: oz,
      yaw: heading,
      by: 'e',
      t: 0,
      r,
      dmg: dmg * Math.max(1, e.def.boss ? 1.2 : 1),
      vx: Math.sin(heading) * Math.cos(pitch) * speed,
      vy: Math.sin(pitch) * speed + up,
      vz: Math.cos(heading) * Math.cos(pitch) * speed,
      ...(homing && { homing }),
    });
  }
}
