/*
 * Settles gunfire, rockets, grenades and blasts against actors, tanks, targets and the player. A
 * bullet is resolved at once by seek, while rockets and grenades go onto game.projs and
 * updateProjectiles moves them by DT until one strikes or its fuse runs out. Either ending leads
 * through explode to blast, and a target destroyed there can set off a blast of its own. Scatter,
 * tracers and sideways recoil all draw on game.rng, so adding or reordering a draw changes the
 * ones that follow.
 */
import { away } from '#kits/games/minds.ts';
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import { wound } from '../minds/people.ts';
import { noise } from '../minds/senses.ts';
import { damageTank } from '../minds/tanks.ts';
import { type WeaponId, weapons } from './arms.ts';
import type { Game } from './game.ts';
import { eye, forward, hurtPlayer } from './hero.ts';
import type { Actor, Player, Projectile, Tank, Target, Triple } from './records.ts';
import { DT, PHYS } from './world.ts';

const { GRAVITY } = PHYS;
/**
 * Farthest distance seek looks. A result with t equal to it and no body means nothing was hit, and
 * shoot then emits no impact.
 */
const range = 160;

/** A direction somewhere in a cone: the points fill a disc evenly. */
export function coneDir(random: Random, f: Triple, spread: number): Triple {
  // No spread returns a copy of f and draws no random numbers.
  if (spread <= 0) return [...f];
  const angle = random() * 2 * Math.PI;
  // The square root keeps the points even by area: a draw of 0.25 gives half the radius, and that
  // inner disc holds a quarter of the area. Spread is the full angle of the cone, hence the half.
  const r = Math.sqrt(random()) * Math.tan(spread / 2);
  // Straight up or down there is no horizontal length. Dividing by 1 avoids NaN, and u and v then
  // come out as zero, so f is returned unscattered.
  const length = Math.hypot(f[0], f[2]) || 1;
  const u: Triple = [-f[2] / length, 0, f[0] / length];
  const v: Triple = [f[1] * u[2] - f[2] * u[1], f[2] * u[0] - f[0] * u[2], f[0] * u[1] - f[1] * u[0]];
  const [a, b] = [Math.cos(angle) * r, Math.sin(angle) * r];
  const way = [0, 1, 2].map((at) => f[at]! + u[at]! * a + v[at]! * b) as [number, number, number];
  const size = Math.hypot(...way);
  return way.map((part) => part / size) as unknown as Triple;
}

interface Cylinder {
  x: number;
  y: number;
  z: number;
  r: number;
  h: number;
}

/** Where a straight line enters a standing cylinder, in lengths of the direction. */
function meets([x, y, z]: Triple, [dx, dy, dz]: Triple, body: Cylinder): number | undefined {
  const [px, pz] = [x - body.x, z - body.z];
  // A quadratic on the ground plane, with b as half the usual middle term. From 10 away, heading
  // straight at a body of radius 0.5: a = 1, b = -10, c = 99.75, root = 0.25, so t = 9.5.
  const a = dx * dx + dz * dz;
  const b = px * dx + pz * dz;
  const c = px * px + pz * pz - body.r * body.r;
  const root = b * b - a * c;
  // A vertical line has a near zero and would divide by it; a negative root means the line passes
  // beside the circle.
  if (a < 1e-9 || root < 0) return undefined;
  const t = Math.max(0, (-b - Math.sqrt(root)) / a);
  // A t clamped to 0 is a hit only when the start is inside the circle (c not above 0). Otherwise
  // the body lies behind.
  if (t === 0 && c > 0) return undefined;
  const height = y + dy * t;
  return height >= body.y && height <= body.y + body.h ? t : undefined;
}

/**
 * At most one of actor, tank, target and player is set. With none set, t is the distance to a wall
 * or the full range.
 */
export interface Found {
  t: number;
  actor?: Actor;
  tank?: Tank;
  target?: Target;
  player?: Player;
  isHead?: boolean;
}

/** What a bullet meets first, and how far away. Whoever shoots is passed. */
function seek(game: Game, from: Triple, way: Triple, owner: Actor | Tank | 'player'): Found {
  // Thin boxes don't stop shots. The wall's distance is the first limit, so bodies behind it are
  // dropped in look.
  const wall = game.W.ray(from, way, range, { ignores: (box) => box.thin === true });
  const best: Found = { t: wall?.t ?? range };
  const look = (body: Cylinder, who: Partial<Found>) => {
    const t = meets(from, way, body);
    if (t === undefined || t >= best.t) return;
    // The top 0.3 of a body is the head: above 1.5 for one standing at 0 with a height of 1.8.
    const isHead = from[1] + way[1] * t > body.y + body.h - 0.3;
    // Clears all four first, or a tank found earlier would stay set beside a nearer actor.
    Object.assign(best, { actor: undefined, tank: undefined, target: undefined, player: undefined }, who, {
      t,
      isHead,
    });
  };
  // An owner without an ally field, as the check allows for, counts as unfriendly here.
  const isFriendly = owner !== 'player' && 'ally' in owner && owner.ally;
  for (const actor of game.actors) {
    if (actor.dead || actor.hidden || actor === owner || actor.saved) continue;
    // Comrades take care of each other: only the player can hit anybody.
    if (owner !== 'player' && actor.ally === isFriendly) continue;
    look(actor, { actor });
  }
  for (const tank of game.tanks) {
    if (!tank.dead && !tank.hidden && tank !== owner) look({ ...tank, r: 2.1, h: 2.3 }, { tank });
  }
  // Targets stop only the player's shots, and only unfriendly owners can hit the player; for other
  // shooters these bodies don't block the line.
  if (owner === 'player') {
    for (const target of game.targets) if (!target.down) look({ ...target, r: target.r, h: 1.8 }, { target });
  } else if (!isFriendly && !game.player.dead) look(game.player, { player: game.player });
  return best;
}

/** One bullet from a place; answers what it hit. */
export function shoot(game: Game, owner: Actor | Tank | 'player', from: Triple, way: Triple, dmg: number): Found {
  const found = seek(game, from, way, owner);
  const { t, actor, tank, target, player, isHead } = found;
  const at = [0, 1, 2].map((axis) => from[axis]! + way[axis]! * t) as [number, number, number];
  if (game.rng() < 0.45) game.emit({ t: 'tracer', a: from, b: at });
  const what =
    actor || player
      ? 'body'
      : tank || target
        ? 'metal'
        : at[1] - game.W.height(at[0], at[2]) < 0.08
          ? 'ground'
          : 'wall';
  // The normal is the bullet's way reversed, not the real slope of the surface.
  if (t < range) game.emit({ t: 'impact', x: at[0], y: at[1], z: at[2], what, normal: [-way[0], -way[1], -way[2]] });
  if (actor) wound(game, actor, dmg * (isHead ? 3.2 : 1), owner, isHead);
  else if (player) hurtPlayer(game, dmg, 'bullet', 'x' in (owner as object) ? (owner as Actor) : undefined);
  else if (tank) damageTank(game, tank, dmg > 200 ? dmg : 0.3, owner);
  else if (target) hitTarget(game, target, dmg);
  return found;
}

/**
 * Expects a weapon in game.cur and a round in its magazine: neither is checked before the round is
 * taken.
 */
export function fireWeapon(game: Game): void {
  const { player, stats, cur } = game;
  const weapon = weapons[cur!];
  game.mag[cur!] = game.mag[cur!]! - 1;
  const moves = Math.hypot(player.vx, player.vz) / 5;
  const steady = 1 - 0.25 * player.crouch;
  // Aim slides the spread from its hip value to its aimed one, then movement widens it and
  // crouching narrows it. With spread 0.04, aimed 0.01, full aim, speed 5 and full crouch: (0.01 +
  // 0.03) * 0.75 = 0.03.
  const spread = (weapon.spread + (weapon.aimed - weapon.spread) * player.aim + moves * 0.03) * steady;
  const from = eye(player);
  // Spread is a half angle here, while coneDir takes the full one and halves it again.
  const way = coneDir(game.rng, forward(player), spread * 2);
  player.isFiring = true;
  stats.shots++;
  game.emit({ t: 'fire', w: cur! });
  game.sound(`shot_${weapon.sound}`);
  if (cur === 'bazooka') {
    // A rocket starts one unit ahead of the eye and is not counted in stats.hits, since nothing
    // has been struck yet.
    launch(game, 'bazooka', 'player', [from[0] + way[0], from[1] + way[1], from[2] + way[2]], way, 46);
  } else {
    const { actor, tank, target } = shoot(game, 'player', from, way, weapon.dmg);
    if (actor || tank || target) stats.hits++;
  }
  // Recoil comes after the direction was taken, so it moves the next shot and not this one. Full
  // aim cuts the climb by 30 percent.
  player.pitch += weapon.kick * (1 - 0.3 * player.aim);
  player.yaw += (game.rng() - 0.5) * weapon.kick * 0.8;
  player.kick = Math.min(1, player.kick + weapon.kick * 18);
  player.noise = 1;
  // Hearing works through its square root, so a value of 0.25 halves the distance at which the
  // shot counts.
  noise(game, player.x, player.z, weapon.loud * Math.sqrt(game.def.env.hearing ?? 1), 'shot');
}

function launch(
  game: Game,
  kind: WeaponId,
  owner: Projectile['owner'],
  from: Triple,
  way: Triple,
  speed: number,
): void {
  const { fuse = 4, dmg, radius = 5 } = weapons[kind];
  const [vx, vy, vz] = [way[0] * speed, way[1] * speed, way[2] * speed];
  const [x, y, z] = from;
  game.projs.push({ kind, owner, x, y, z, vx, vy, vz, t: 0, fuse, dmg, radius, rot: 0 });
}

// ── Thrown ──

export function throwGrenade(game: Game, id: WeaponId, fromNade: boolean): boolean {
  const { player, own } = game;
  const { ammo, fuse = 4, dmg, radius = 6 } = weapons[id];
  const count = ammo ? (game.ammo[ammo] ?? 0) : 0;
  // A weapon without an ammo kind counts as empty too, and nothing is changed.
  if (count <= 0) return false;
  game.ammo[ammo!] = count - 1;
  const f = forward(player);
  const [x, y, z] = eye(player);
  // Starts a little ahead of and below the eye. The added 3 lifts the arc, and half the player's
  // ground speed carries over.
  game.projs.push({
    kind: id,
    x: x + f[0] * 0.5,
    y: y + f[1] * 0.5 - 0.1,
    z: z + f[2] * 0.5,
    vx: f[0] * 14 + player.vx / 2,
    vy: f[1] * 14 + 3,
    vz: f[2] * 14 + player.vz / 2,
    t: 0,
    fuse,
    dmg,
    radius,
    owner: 'player',
    rot: 0,
  });
  game.sound('throw');
  game.emit({ t: 'fire', w: id, nade: true });
  Object.assign(player.w, { state: 'cool', t: 0.9 });
  // After the last grenade the player goes back to a gun, category 2 or 3 before 1. This replaces
  // the 'cool' state set just above, and fromNade skips it.
  if (count === 1 && !fromNade) {
    const next =
      own.find((one) => weapons[one].cat === 2 || weapons[one].cat === 3) ?? own.find((one) => weapons[one].cat === 1);
    if (next) Object.assign(player.w, { state: 'switch', t: 0.9, next });
  }
  return true;
}

/** A soldier's grenade lands on its point under gravity. */
export function npcThrow(
  game: Game,
  actor: Actor,
  tx: number,
  tz: number,
  kind: WeaponId = 'stick',
  fuse?: number,
): void {
  const { W } = game;
  const { fuse: usual = 4, dmg, radius = 6 } = weapons[kind] ?? weapons.stick;
  const far = away(actor, { x: tx, z: tz });
  // Flight time grows with distance within limits: 21 away takes 1.5, and anything beyond 25.2
  // still takes 1.8, so it flies faster.
  const time = clamp(far / 14, 0.6, 1.8);
  const [x, y, z] = [actor.x, actor.y + 1.6, actor.z];
  const landing = W.groundAt(tx, tz, 0.2);
  // Ground speed is distance over time. The upward part adds half of GRAVITY times time, which
  // cancels the fall, so the arc comes down to the landing height just as time runs out, if
  // nothing is in the way.
  game.projs.push({
    kind,
    x,
    y,
    z,
    vx: (tx - x) / time,
    vz: (tz - z) / time,
    vy: (landing - y) / time + 0.5 * GRAVITY * time,
    t: 0,
    fuse: fuse ?? usual,
    dmg,
    radius,
    owner: actor,
    rot: 0,
  });
  game.sound('throw', actor);
}

export function updateProjectiles(game: Game): void {
  // Walks a copy, because finished projectiles are spliced out of the list during the loop.
  for (const one of [...game.projs]) {
    one.t += DT;
    one.rot += DT * 9;
    // A rocket can end by striking something, but bounces returns false throughout, so a grenade
    // ends by its fuse alone.
    const isOver = one.kind === 'bazooka' ? flies(game, one) : bounces(game, one);
    if (!isOver && one.t < one.fuse) continue;
    game.projs.splice(game.projs.indexOf(one), 1);
    explode(game, one, one.radius, one.dmg, one.owner);
  }
}

function flies(game: Game, one: Projectile): boolean {
  const speed = Math.hypot(one.vx, one.vy, one.vz);
  const way: Triple = [one.vx / speed, one.vy / speed, one.vz / speed];
  // The way has unit length, so t is a distance and can be compared with this frame's step.
  // Rockets fly straight, without gravity.
  const { t, tank } = seek(game, [one.x, one.y, one.z], way, one.owner);
  const step = speed * DT;
  const reach = Math.min(t, step);
  one.x += way[0] * reach;
  one.y += way[1] * reach;
  one.z += way[2] * reach;
  if (t > step) return false;
  // A tank struck directly takes the full damage here, before the explosion that follows in
  // updateProjectiles.
  if (tank) damageTank(game, tank, one.dmg, one.owner);
  return true;
}

function bounces(game: Game, one: Projectile): boolean {
  one.vy -= GRAVITY * DT;
  // This is the whole movement of one step, not a unit direction as in flies.
  const way: Triple = [one.vx * DT, one.vy * DT, one.vz * DT];
  const hit = game.W.ray([one.x, one.y, one.z], way, 1.05);
  if (!hit) {
    one.x += way[0];
    one.y += way[1];
    one.z += way[2];
    return false;
  }
  const [nx, ny, nz] = hit.normal;
  // Speed along the normal, negative when moving into the surface. Removing 1.35 times it turns
  // the grenade back, and 0.62 slows all three parts: falling at 10 onto a flat floor gives (-10 +
  // 13.5) * 0.62 = 2.17 upwards.
  const along = one.vx * nx + one.vy * ny + one.vz * nz;
  // Slow contacts stay silent, so a grenade coming to rest doesn't rattle.
  if (Math.abs(along) > 2) game.sound('clink', one, 0.5);
  one.vx = (one.vx - 1.35 * along * nx) * 0.62;
  one.vy = (one.vy - 1.35 * along * ny) * 0.62;
  one.vz = (one.vz - 1.35 * along * nz) * 0.62;
  // Set slightly off the surface, so that the next ray doesn't start in it.
  one.x = hit.x + nx * 0.04;
  one.y = hit.y + ny * 0.04;
  one.z = hit.z + nz * 0.04;
  return false;
}

// ── Explosions ──

export function explode(
  game: Game,
  at: { x: number; y: number; z: number },
  radius: number,
  dmg: number,
  owner: Projectile['owner'],
): void {
  const { x, y, z } = at;
  game.emit({ t: 'explosion', x, y, z, r: radius });
  game.sound('explosion', at, 1.4);
  blast(game, { x, y: y + 0.3, z }, { radius, dmg, owner });
  noise(game, x, z, 65 * Math.sqrt(game.def.env.hearing ?? 1), 'shot');
}

/** Whoever is near is hurt, and less behind a wall. */
export function blast(
  game: Game,
  { x, y, z }: { x: number; y: number; z: number },
  { radius, dmg, owner }: { radius: number; dmg: number; owner: Projectile['owner'] },
): void {
  const { player, W } = game;
  // Harm falls off evenly to zero at the radius, measured to the middle of the body. With dmg 160
  // and radius 8, a body 4 away takes 80 in the open and 9.6 behind cover.
  const reach = (body: Cylinder) => {
    const far = Math.hypot(body.x - x, body.y + body.h / 2 - y, body.z - z);
    if (far >= radius) return 0;
    const isOpen = W.sees(x, y, z, body.x, body.y + body.h * 0.7, body.z);
    return dmg * (1 - far / radius) * (isOpen ? 1 : 0.12);
  };
  // Sides aren't compared: a blast also hurts its owner and his comrades.
  for (const actor of game.actors) {
    if (actor.dead || actor.hidden || actor.saved) continue;
    const hurt = reach(actor);
    if (hurt > 1) wound(game, actor, hurt, owner);
  }
  const hurt = player.dead ? 0 : reach(player);
  if (hurt > 1) hurtPlayer(game, hurt, 'blast', { x, z });
  // Tanks take a flat half within 3 of the centre, whatever the radius, and a tank's own blast
  // spares it.
  for (const tank of game.tanks) {
    const far = away(tank, { x, z });
    if (!tank.dead && !tank.hidden && far < 3 && owner !== tank) damageTank(game, tank, dmg * 0.5, owner);
  }
  for (const target of [...game.targets]) {
    // Measured from the target's side rather than its middle, and walls give it no cover.
    const far = Math.max(0, Math.hypot(target.x - x, target.y + 0.8 - y, target.z - z) - target.r);
    if (!target.down && far < radius) hitTarget(game, target, dmg * (1 - far / radius));
  }
}

function hitTarget(game: Game, target: Target, dmg: number): void {
  target.hp -= dmg;
  if (target.hp <= 0) destroyTarget(game, target);
}

export function destroyTarget(game: Game, target: Target): void {
  if (target.down) return;
  // Must be set before blast runs. Two targets near each other would otherwise keep destroying one
  // another without end.
  target.down = true;
  const { id, kind, x, y, z } = target;
  const isRadio = kind === 'radio';
  game.emit({ t: 'explosion', x, y: y + 1.2, z, r: isRadio ? 3 : 9 });
  game.sound('explosion', target, 1.6, 1);
  game.emit({ t: 'targetDown', id, kind });
  game.msg(game.str('targetDown'), '#f0d080');
  // A radio only shows a small explosion; other kinds also do harm, credited to the player whoever
  // brought them down.
  if (!isRadio) blast(game, { x, y: y + 1, z }, { radius: 6, dmg: 120, owner: 'player' });
}
