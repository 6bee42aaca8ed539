/*
 * Builds the player and carries him on step by step, together with whatever is shot or thrown. In
 * each step a command goes through updatePlayer, which turns and moves him first, so that his
 * weapon and the items work from the new position. Switching and reloading can hold a shot back;
 * when it goes off, it either strikes at once along a ray or puts a projectile into game.projs.
 * updateProjectiles then flies those of both sides and drops the ones marked gone. The shared
 * state is the game with its player, and what happens is reported through emit and sound.
 */
import { clamp } from '#lib/numbers.ts';
import type { Game } from './game.ts';
import { explode, hurtEnemy, hurtPlayer, type Place, push, trace, traceAll } from './hits.ts';
import type { Command, Enemy, Inventory, Item, Player, WeaponId } from './records.ts';
import { AMMO, AMMO_ORDER, FOOD, PROJ, WEAPON_ORDER, WEAPONS } from './tables.ts';

/** Metres a second: of a run, and of the flight that tests the level. */
export const [RUN, FLY] = [9.2, 26];
const [jumpSpeed, eyeHeight] = [8.6, 1.65];

/**
 * Without anything kept he starts with shovel and colt. Health is raised to 100 at least but never
 * cut: 35 becomes 100, while 150 stays 150.
 */
export function newPlayer(x: number, y: number, z: number, yaw: number, kept?: Inventory): Player {
  // A zero for each kind in the order comes first, so that sums and comparisons have a number to
  // work with; what was kept is laid over it.
  const ammo = Object.fromEntries(AMMO_ORDER.map((id) => [id, 0])) as Player['ammo'];
  const cur = kept?.cur ?? 'colt';
  return {
    x,
    y,
    z,
    vx: 0,
    vy: 0,
    vz: 0,
    yaw,
    pitch: 0,
    r: 0.4,
    h: 1.8,
    onGround: true,
    hitWall: false,
    runMul: 1,
    bob: 0,
    kick: 0,
    stride: 0,
    hp: Math.max(100, kept?.hp ?? 100),
    armor: kept?.armor ?? 0,
    hurtT: 0,
    dead: false,
    power: 0,
    invulnerable: false,
    noclip: false,
    weapons: new Set(kept?.weapons ?? ['shovel', 'colt']),
    ammo: { ...ammo, ...kept?.ammo },
    dual: kept?.dual ?? false,
    cur,
    next: undefined,
    prevW: cur,
    switchT: 0.4,
    charging: false,
    charge: 0,
    coolT: 0,
    reloadT: 0,
    clip: kept?.dual ? 12 : 6,
    hand: 0,
    fired: [9, 9],
    swingT: 9,
    muzzle: [0, 0],
  };
}

export const eye = ({ x, y, z }: Player): [number, number, number] => [x, y + eyeHeight, z];

/**
 * A direction of length 1, with yaw 0 looking along +z. Distances along a shot count in metres
 * only because of that length.
 */
export function forward({ yaw, pitch }: Player): [number, number, number] {
  const flat = Math.cos(pitch);
  return [Math.sin(yaw) * flat, Math.sin(pitch), Math.cos(yaw) * flat];
}

/**
 * The set and the ammunition are copied, so a stored inventory does not change while the game goes
 * on.
 */
export const inventory = ({ player: p, stats }: Game): Inventory => ({
  hp: Math.round(p.hp),
  armor: Math.round(p.armor),
  weapons: [...p.weapons],
  ammo: { ...p.ammo },
  dual: p.dual,
  cur: p.cur,
  score: stats.score,
});

export function updatePlayer(game: Game, input: Command): void {
  const { player: p, DT } = game;
  p.hurtT = Math.max(0, p.hurtT - DT);
  p.kick *= 1 - Math.min(1, 9 * DT);
  // The dead take no commands: they keep 92 percent of their sideways speed in each step, and move
  // still carries them.
  if (p.dead) {
    Object.assign(p, { vx: p.vx * 0.92, vz: p.vz * 0.92 });
    game.W.move(p, DT);
    return;
  }
  p.power = Math.max(0, p.power - DT);
  p.yaw += input.turn ?? 0;
  // Stops just short of straight up or down (about 1.571), so the view keeps a level part.
  p.pitch = clamp(p.pitch + (input.look ?? 0), -1.5, 1.5);
  if (p.noclip) flyNoclip(game, input);
  else walk(game, input);
  updateWeapon(game, input);
  for (const item of game.items) if (!item.taken && isNear(p, item)) take(game, item);
}

function walk(game: Game, input: Command): void {
  const { player: p, W, DT } = game;
  const { fwd, strafe } = input;
  // Diagonals are no faster: 1 and 1 give 1.41 and are divided by it. Anything shorter than 1 is
  // left alone, so a half-pressed stick walks slowly.
  const length = Math.max(1, Math.hypot(fwd, strafe));
  const speed = (RUN * p.runMul * (input.walk ? 0.45 : 1)) / length;
  const [sin, cos] = [Math.sin(p.yaw), Math.cos(p.yaw)];
  const [wantX, wantZ] = [(sin * fwd - cos * strafe) * speed, (cos * fwd + sin * strafe) * speed];
  // The most that the velocity may change in this step. From rest to a full run takes 9.2 / 80,
  // about 0.12 seconds, on the ground, but 0.58 in the air. Both parts get the same share, so the
  // change keeps its direction.
  const most = (p.onGround ? 80 : 16) * DT;
  const change = Math.hypot(wantX - p.vx, wantZ - p.vz);
  const share = change > most ? most / change : 1;
  p.vx += (wantX - p.vx) * share;
  p.vz += (wantZ - p.vz) * share;
  if (input.jump && p.onGround) {
    p.vy = jumpSpeed;
    p.onGround = false;
  }
  W.move(p, DT);
  const pace = Math.hypot(p.vx, p.vz);
  if (p.onGround) {
    // A step sounds whenever the stride passes a multiple of pi, which is every 2.7 metres or so.
    // The sine of the bob is 0 there too.
    const before = Math.floor(p.stride / Math.PI);
    p.stride += pace * DT * 1.15;
    if (Math.floor(p.stride / Math.PI) !== before) game.emit({ t: 'sound', s: 'step', vol: 0.25 });
  }
  p.bob = Math.sin(p.stride) * Math.min(1, pace / RUN);
}

/** Through everything, to look at a level from above. */
export function flyNoclip({ player: p, W, DT }: Game, input: Command): void {
  const way = forward(p).map((part) => part * input.fwd);
  way[0]! -= Math.cos(p.yaw) * input.strafe;
  way[1]! += Number(input.jump ?? false) - Number(input.down ?? false);
  way[2]! += Math.sin(p.yaw) * input.strafe;
  const speed = (FLY * p.runMul * (input.walk ? 0.35 : 1)) / Math.max(1, Math.hypot(...way));
  Object.assign(p, { vx: way[0]! * speed, vy: way[1]! * speed, vz: way[2]! * speed, onGround: false });
  const [x0, z0, x1, z1] = W.bounds;
  p.x = clamp(p.x + p.vx * DT, x0 - 40, x1 + 40);
  p.z = clamp(p.z + p.vz * DT, z0 - 40, z1 + 40);
  // Comes after x and z, since the lowest height depends on the ground under the new place.
  p.y = clamp(p.y + p.vy * DT, W.terrainAt(p.x, p.z) - 30, W.hmMax + 120);
}

// ── What lies about ──

const isNear = (p: Player, { x, y, z }: Item) => Math.hypot(p.x - x, p.z - z) < 1.3 && Math.abs(p.y - y) < 2;

/**
 * Returning early leaves the item lying for later; only what is really of use reaches the end and
 * is marked as taken.
 */
function take(game: Game, item: Item): void {
  const { player: p } = game;
  const { kind } = item;
  if (kind === 'w_colt') {
    p.weapons.add('colt');
    p.dual = true;
    p.clip = 12;
    selectWeapon(game, 'colt', true);
  } else if (kind.startsWith('w_')) {
    const id = kind.slice(2) as WeaponId;
    const { ammo, holds } = WEAPONS[id];
    const isNew = !p.weapons.has(id);
    // A weapon he already has serves as ammunition, and stays where it is if there is no room for
    // any.
    if (!isNew && (!ammo || p.ammo[ammo] >= AMMO[ammo].max)) return;
    p.weapons.add(id);
    if (ammo) p.ammo[ammo] = Math.min(AMMO[ammo].max, p.ammo[ammo] + holds);
    if (isNew) selectWeapon(game, id, false);
  } else if (kind.startsWith('a_')) {
    const id = kind.slice(2) as keyof typeof AMMO;
    if (p.ammo[id] >= AMMO[id].max) return;
    p.ammo[id] = Math.min(AMMO[id].max, p.ammo[id] + AMMO[id].box);
  } else if (kind === 'power') p.power = 20;
  else {
    const { hp = 0, armor = 0, most } = FOOD[kind]!;
    // This also protects health above the limit: with 150 and a most of 100, the minimum below
    // would otherwise take 50 away.
    if ((hp && p.hp >= most) || (armor && p.armor >= most)) return;
    if (hp) p.hp = Math.min(most, p.hp + hp);
    if (armor) p.armor = Math.min(most, p.armor + armor);
  }
  item.taken = true;
  game.emit({ t: 'take', kind });
  game.sound(kind.startsWith('w_') ? 'takeGun' : kind in FOOD ? 'eat' : 'takeAmmo');
}

// ── Weapons ──

export function hasAmmo({ player: { ammo } }: Game, id: WeaponId): boolean {
  const { ammo: kind, use } = WEAPONS[id];
  // The full cost of a shot must be there: with a use of 2, a single shell is not enough.
  return kind === undefined || ammo[kind] >= use;
}

/**
 * Only asks for the change; updateWeapon makes it later. The weapon in hand may be chosen again
 * while another is pending, which calls that change off. A charge that was being held is lost
 * without a shot.
 */
export function selectWeapon(game: Game, id: WeaponId, force: boolean): boolean {
  const { player: p } = game;
  if (!p.weapons.has(id) || (!force && !hasAmmo(game, id)) || (id === p.cur && !p.next)) return false;
  if (id !== p.cur) p.prevW = p.cur;
  Object.assign(p, { next: id, switchT: 0.4, charging: false, charge: 0 });
  game.emit({ t: 'switch', w: id });
  return true;
}

export function cycleWeapon(game: Game, direction: 1 | -1): void {
  const { player: p } = game;
  const count = WEAPON_ORDER.length;
  // Counts from the weapon already on its way, so quick turns of the wheel add up.
  let at = WEAPON_ORDER.indexOf(p.next ?? p.cur);
  for (let tries = 0; tries < count; tries++) {
    // Adding the count keeps the index from going negative: one back from 0 is the last.
    at = (at + direction + count) % count;
    const id = WEAPON_ORDER[at]!;
    if (!p.weapons.has(id) || !hasAmmo(game, id)) continue;
    selectWeapon(game, id, false);
    return;
  }
}

function updateWeapon(game: Game, input: Command): void {
  const { player: p, DT } = game;
  if (input.weapon) selectWeapon(game, input.weapon, false);
  if (input.cycle) cycleWeapon(game, input.cycle);
  p.coolT -= DT;
  p.fired[0] += DT;
  p.fired[1] += DT;
  p.swingT += DT;
  p.muzzle = [Math.cos(p.stride) * 0.006, -Math.abs(p.bob) * 0.008];
  // Stands before the checks for switching and reloading, so the shovel can strike during both.
  if (input.alt && p.swingT > 0.55) swing(game);
  if (p.switchT > 0) {
    p.switchT -= DT;
    // Of the 0.4 seconds, the first half puts the old weapon away and the change comes at 0.2.
    // Shots are held back until 0.12 is left, so about 0.28 seconds in all.
    if (p.next && p.switchT <= 0.2) {
      // A gun that is put away is loaded meanwhile.
      if (p.cur === 'colt' && p.next !== 'colt') p.clip = p.dual ? 12 : 6;
      Object.assign(p, { cur: p.next, next: undefined, reloadT: 0 });
    }
    if (p.switchT > 0.12) return;
  }
  if (p.cur === 'colt') {
    const full = p.dual ? 12 : 6;
    if (p.reloadT > 0) {
      p.reloadT -= DT;
      // Once the time is up the step goes on, and a held trigger fires from the full clip at once.
      if (p.reloadT > 0) return;
      p.clip = full;
    } else if (p.clip <= 0 || (input.reload && p.clip < full)) {
      p.reloadT = WEAPONS.colt.reload;
      game.sound('reload');
      return;
    }
  }
  if (p.cur === 'cannon') charge(game, input.fire ?? false);
  else if (input.fire && p.coolT <= 0) fire(game);
}

/** The longer it is held, the farther the ball goes. */
function charge(game: Game, isHeld: boolean): void {
  const { player: p, DT } = game;
  // Holding only builds up the charge, full after 0.8 seconds; the shot comes on letting go.
  if (isHeld && p.coolT <= 0 && hasAmmo(game, 'cannon')) {
    if (!p.charging) game.sound('fuse');
    p.charging = true;
    p.charge = Math.min(1, p.charge + DT / 0.8);
    return;
  }
  if (isHeld || !p.charging) {
    // Ready and held, yet not charging, can only mean that no ball is left.
    if (isHeld && p.coolT <= 0) empty(game);
    return;
  }
  // Half a charge, 0.4 seconds, gives 0.45 + 0.55 * 0.5 = 0.725 of the full speed.
  fire(game, 0.45 + 0.55 * p.charge);
  Object.assign(p, { charging: false, charge: 0 });
}

function empty(game: Game): void {
  // Keeps the click from sounding in each step while the trigger is held.
  game.player.coolT = 0.3;
  game.sound('empty');
  // The order is copied first because reverse works in place and the table is shared. The search
  // runs from its end and passes over launcher, rocket and cannon even when they are loaded.
  const others = [...WEAPON_ORDER].reverse().filter((id) => game.player.weapons.has(id) && hasAmmo(game, id));
  selectWeapon(game, others.find((id) => id !== 'launcher' && id !== 'rocket' && id !== 'cannon') ?? 'colt', false);
}

function fire(game: Game, force = 1): void {
  const { player: p, rng, stats } = game;
  const weapon = WEAPONS[p.cur];
  if (p.cur === 'shovel') {
    if (p.swingT > 0.5) swing(game);
    return;
  }
  if (!hasAmmo(game, p.cur)) {
    empty(game);
    return;
  }
  if (weapon.ammo) p.ammo[weapon.ammo] -= weapon.use;
  // Read before the hands change over, so that the flash and the trace belong to the hand that
  // fires now.
  const hand = p.hand;
  if (p.cur === 'colt') {
    p.clip--;
    if (p.dual) p.hand = p.hand ? 0 : 1;
  }
  p.fired[hand] = 0;
  p.coolT = p.cur === 'colt' && p.dual ? weapon.rate / 2 : weapon.rate;
  p.kick = Math.min(6, p.kick + weapon.kick);
  game.emit({ t: 'fire', w: p.cur, hand });
  game.sound(`fire_${p.cur}`);
  stats.shots++;
  const kills = stats.kills;
  const hits = stats.hits;
  const from = eye(p);
  if (weapon.proj) {
    // No hit is counted yet; flyOn does that when the projectile meets somebody.
    launch(game, force);
    return;
  }
  if (p.cur === 'laser') beam(game, from, forward(p), hand);
  else {
    for (let pellet = 0; pellet < weapon.pellets; pellet++) {
      // Two draws added and less 1 lie between -1 and 1, mostly near 0, so pellets gather round
      // the middle and stray by the spread at most.
      const [a, b] = [(rng() + rng() - 1) * weapon.spread, (rng() + rng() - 1) * weapon.spread];
      shoot(game, from, forward({ ...p, yaw: p.yaw + a, pitch: p.pitch + b }), hand);
    }
  }
  // Several pellets or a pierced row count as one hit: from 10, five pellets make 15, and this
  // brings it back to 11.
  stats.hits = Math.min(stats.hits, hits + 1);
  if (stats.kills > kills) p.kick *= 0.8;
}

const along = ([x, y, z]: Place, way: Place, t: number): Place => [x + way[0] * t, y + way[1] * t, z + way[2] * t];

/** A shield asks where the shot came from. */
const feltAt = ({ player }: Game, { kind }: Enemy, at: Place): Place =>
  kind === 'shield' ? [player.x, at[1], player.z] : at;

function shoot(game: Game, from: Place, way: Place, hand: 0 | 1): void {
  const { player: p, stats } = game;
  const weapon = WEAPONS[p.cur];
  const { t, e, wall } = trace(game, from, way, weapon.range);
  const to = along(from, way, t);
  // Coals and plates can be shot out of the air.
  for (const one of game.projs) {
    if (one.by !== 'e' || one.gone) continue;
    // How far along the shot its nearest point to the projectile lies. Below 0 it is behind the
    // shooter, beyond t behind whatever was struck.
    const near = (one.x - from[0]) * way[0] + (one.y - from[1]) * way[1] + (one.z - from[2]) * way[2];
    if (near < 0 || near > t) continue;
    const at = along(from, way, near);
    if (Math.hypot(at[0] - one.x, at[1] - one.y, at[2] - one.z) > one.r + 0.3) continue;
    // The shot itself flies on, so it can clear several and still strike an enemy.
    one.gone = true;
    game.emit({ t: 'hit', x: one.x, y: one.y, z: one.z, what: 'metal' });
  }
  game.emit({ t: 'trace', to, w: p.cur, hand });
  if (e) {
    stats.hits++;
    // A shot in the head is worth more from far away.
    const isHead = to[1] > e.y + e.h * 0.8 && weapon.pellets === 1 && !e.def.boss;
    push(e, way[0], way[2], weapon.push);
    hurtEnemy(game, e, { damage: weapon.dmg * (isHead ? 1.7 : 1), kind: p.cur, at: feltAt(game, e, to) });
  } else if (wall) game.emit({ t: 'hit', x: to[0], y: to[1], z: to[2], what: wall.box ? 'stone' : 'sand' });
}

/** Goes through a whole row. */
function beam(game: Game, from: Place, way: Place, hand: 0 | 1): void {
  const { stats } = game;
  const { range, dmg } = WEAPONS.laser;
  // The wall is found first, since it limits how far the row of enemies reaches.
  const wall = game.W.ray(from, way, range);
  const to = along(from, way, wall?.t ?? range);
  game.emit({ t: 'trace', to, w: 'laser', hand });
  for (const { e, t } of traceAll(game, from, way, wall?.t ?? range)) {
    stats.hits++;
    hurtEnemy(game, e, { damage: dmg, kind: 'laser', at: feltAt(game, e, along(from, way, t)) });
  }
  if (wall) game.emit({ t: 'hit', x: to[0], y: to[1], z: to[2], what: 'stone' });
}

function launch(game: Game, force: number): void {
  const { player: p, rng } = game;
  const { proj: kind, spread, dmg } = WEAPONS[p.cur];
  const { speed, up = 0, r } = PROJ[kind!];
  const yaw = p.yaw + (rng() - 0.5) * spread;
  const way = forward({ ...p, yaw, pitch: p.pitch + (rng() - 0.5) * spread });
  const [x, y, z] = eye(p);
  // It starts 0.7 metres ahead of the eye, a little lower and to the side of a positive strafe.
  // Force changes the speed but not the damage. Ball and flame get a set, which lets them pass
  // through bodies and remembers whom they have met.
  game.projs.push({
    kind: kind!,
    yaw,
    by: 'p',
    t: 0,
    r,
    dmg,
    x: x + way[0] * 0.7 - Math.cos(yaw) * 0.16,
    y: y - 0.16 + way[1] * 0.7,
    z: z + way[2] * 0.7 + Math.sin(yaw) * 0.16,
    vx: way[0] * speed * force,
    vy: way[1] * speed * force + up * force,
    vz: way[2] * speed * force,
    ...((kind === 'ball' || kind === 'flame') && { through: new Set() }),
  });
}

/** The shovel: pushes away whoever is too near, and gives back whatever is thrown. */
function swing(game: Game): void {
  const { player: p } = game;
  const { range, dmg, push: away } = WEAPONS.shovel;
  p.swingT = 0;
  game.sound('swing');
  const way = forward(p);
  const isBefore = (x: number, z: number, reach: number) => {
    const [dx, dz] = [x - p.x, z - p.z];
    const far = Math.hypot(dx, dz);
    // Looking level, this takes in about 70 degrees to either side. The level part of the view
    // shrinks with the pitch, so beyond about 1.21 up or down nothing is reached.
    return far < reach && dx * way[0] + dz * way[2] > far * 0.35;
  };
  for (const e of game.enemies) {
    if (e.dead || !isBefore(e.x, e.z, range + e.r) || Math.abs(e.y - p.y) > 3) continue;
    push(e, e.x - p.x, e.z - p.z, away, 3);
    game.sound('whack', e.x, e.y + 1, e.z);
    hurtEnemy(game, e, { damage: dmg, kind: 'shovel', at: [e.x, e.y + e.h * 0.6, e.z] });
  }
  for (const one of game.projs) {
    if (one.by !== 'e' || !isBefore(one.x, one.z, 4)) continue;
    const speed = Math.hypot(one.vx, one.vy, one.vz) * 1.6;
    // Homing has to end, since it steers towards the player; a time of 0 gives the projectile its
    // whole life again.
    Object.assign(one, { by: 'p', vx: way[0] * speed, vy: way[1] * speed, vz: way[2] * speed, t: 0, homing: false });
    one.dmg *= 5;
    game.sound('clang', one.x, one.y, one.z);
  }
}

// ── What flies ──

export function updateProjectiles(game: Game): void {
  const { projs } = game;
  for (const one of projs) flyOn(game, one);
  // Removal waits until all have flown, so the list does not change under the loop. It is then a
  // new array, and an old reference to it goes stale.
  if (projs.some(({ gone }) => gone)) game.projs = projs.filter(({ gone }) => !gone);
}

function flyOn(game: Game, one: Game['projs'][number]): void {
  const { DT, W, player: p } = game;
  const { gravity = 0, life, blast, speed } = PROJ[one.kind];
  one.t += DT;
  const burst = () => {
    one.gone = true;
    if (blast) explode(game, { x: one.x, y: one.y, z: one.z, r: blast, dmg: one.dmg, by: 'player' });
  };
  if (one.t > life) {
    burst();
    return;
  }
  one.vy -= gravity * DT;
  if (one.homing) {
    const [dx, dy, dz] = [p.x - one.x, p.y + 1 - one.y, p.z - one.z];
    const far = Math.hypot(dx, dy, dz) || 1;
    // With steps of a sixtieth of a second this is 2 percent of the way to the wanted velocity, so
    // a homing shot turns slowly and can be dodged.
    const share = Math.min(1, 1.2 * DT);
    one.vx += ((dx / far) * speed - one.vx) * share;
    one.vy += ((dy / far) * speed - one.vy) * share;
    one.vz += ((dz / far) * speed - one.vz) * share;
  }
  const from: Place = [one.x, one.y, one.z];
  // The direction is the velocity itself, so the reach is in seconds: just this step's flight.
  // Looking ahead keeps fast projectiles from jumping through thin walls.
  const wall = W.ray(from, [one.vx, one.vy, one.vz], DT);
  if (wall) {
    bounce(game, one, wall, burst);
    return;
  }
  one.x += one.vx * DT;
  one.y += one.vy * DT;
  one.z += one.vz * DT;
  one.yaw = Math.atan2(one.vx, one.vz);
  if (one.by === 'e') {
    if (Math.hypot(p.x - one.x, p.z - one.z) < one.r + p.r && one.y > p.y - 0.2 && one.y < p.y + p.h + 0.2) {
      one.gone = true;
      game.sound('thud', one.x, one.y, one.z);
      // A dead body still stops the projectile but takes no harm. The point given lies one second
      // back along the flight, which tells where it came from.
      if (!p.dead)
        hurtPlayer(game, { damage: one.dmg, kind: one.kind, from: { x: one.x - one.vx, z: one.z - one.vz } });
    }
    return;
  }
  for (const e of game.enemies) {
    if (e.dead || e.spawnT > 0 || one.through?.has(e)) continue;
    const isMet =
      Math.hypot(e.x - one.x, e.z - one.z) < e.r + one.r && one.y > e.y - one.r && one.y < e.y + e.h + one.r;
    if (!isMet) continue;
    // A shot counts once, however many it goes through; what was sent back is no shot.
    if (!one.through?.size && !PROJ[one.kind].soft) game.stats.hits++;
    // The blast does the harm here, so there is no direct damage on top.
    if (blast) {
      burst();
      return;
    }
    const isFlame = one.kind === 'flame';
    // Set anew rather than added, so more flames do not burn for longer than 3 seconds after the
    // last one.
    if (isFlame) e.burnT = 3;
    push(e, one.vx, one.vz, isFlame ? 0 : 6, isFlame ? 0 : 4);
    hurtEnemy(game, e, { damage: one.dmg, kind: isFlame ? 'fire' : one.kind, at: [one.x, one.y, one.z] });
    if (!one.through) {
      one.gone = true;
      return;
    }
    // Without this, a slow ball would hurt the same enemy again in each step it spends inside him.
    one.through.add(e);
  }
}

function bounce(
  game: Game,
  one: Game['projs'][number],
  wall: NonNullable<ReturnType<Game['W']['ray']>>,
  burst: () => void,
): void {
  const { normal } = wall;
  const isRolling = one.kind === 'ball' || one.kind === 'grenade';
  // Five centimetres off the surface, so the next ray does not begin in the wall and a blast goes
  // off in front of it.
  Object.assign(one, { x: wall.x + normal[0] * 0.05, y: wall.y + normal[1] * 0.05, z: wall.z + normal[2] * 0.05 });
  if (!isRolling) {
    if (one.kind !== 'flame')
      game.emit({ t: 'hit', x: wall.x, y: wall.y, z: wall.z, what: wall.box ? 'stone' : 'sand' });
    burst();
    return;
  }
  const into = one.vx * normal[0] + one.vy * normal[1] + one.vz * normal[2];
  // A factor of 1 would only stop it at the wall, and 2 would throw it back at full speed. Falling
  // at 10 onto level ground, a ball rises at 3.5 and a grenade at 5.
  const back = one.kind === 'ball' ? 1.35 : 1.5;
  one.vx = (one.vx - normal[0] * into * back) * 0.94;
  one.vy -= normal[1] * into * back;
  one.vz = (one.vz - normal[2] * into * back) * 0.94;
  // The speed into the wall is negative; slower touches stay silent, or a rolling ball would sound
  // without pause.
  if (into < -3) game.sound(one.kind === 'ball' ? 'roll' : 'clink', one.x, one.y, one.z, 0.6);
}
