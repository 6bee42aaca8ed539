/*
 * Turns the wish to attack into a throw, a melee blow or traced shots, and moves the results along
 * in time. An attack sets a cooldown and then branches by weapon: a throw adds a projectile, a
 * blow lands after a short delay, and a shot uses up a loaded round and is traced at once. Harm
 * from all of them goes through hitActor, and events tell others what happened. stepCombat has to
 * run regularly, because it counts down the cooldowns and reloads that canAttack waits for, and it
 * flies the projectiles until they explode.
 */
import { item } from '../tables/items.ts';
import type { Actor } from './actor.ts';
import { clamp, G } from './core.ts';
import { hostileTo } from './factions.ts';
import type { Game, Projectile } from './game.ts';
import { actorRay, eyeOf, hitActor } from './harm.ts';
import type { ItemDef, Triple3 } from './records.ts';

/**
 * Scales to length 1; a zero vector stays zero instead of becoming NaN.
 */
const unit = ([x, y, z]: readonly number[]): Triple3 => {
  const length = Math.hypot(x!, y!, z!) || 1;
  return [x! / length, y! / length, z! / length];
};

/**
 * Multiplies the weapon's own angle, in radians, by one factor for each circumstance. A weapon
 * without spread stays exact whatever the circumstances.
 */
export function spreadFor(actor: Actor, weapon: ItemDef, { aim = false } = {}): number {
  if (!weapon.spread) return 0;
  const { sheet } = actor;
  // Skill 0 gives 1.8 times the spread, 50 gives 1.2 and 100 gives 0.6.
  let spread = weapon.spread * (1.8 - (1.2 * sheet.skill(weapon.skill ?? 'guns')) / 100);
  if (aim) spread *= weapon.scope ? 0.3 : 0.55;
  const steady = sheet.has('movingAim') && !weapon.twoHand ? 0.35 : 0.8;
  // At speed 4.4 the usual factor is 1.8, and with the perk and a one-handed weapon 1.35. The
  // clamp stops the growth at 1.3 times that speed.
  spread *= 1 + clamp(Math.hypot(actor.vx, actor.vz) / 4.4, 0, 1.3) * steady;
  if (actor.sneak) spread *= 0.85;
  // One crippled arm makes it 1.5 times as wide, two make it twice as wide.
  spread *= 1 + 0.5 * ['rarm', 'larm'].filter((arm) => actor.crippled[arm]).length;
  const { cond } = actor.equip.weapon ?? {};
  // A worn-out weapon, with cond 0, spreads 1.6 times as wide as one at 1.
  if (cond !== undefined) spread *= 1 + (1 - cond) * 0.6;
  // Each missing point of strength adds 0.15: a weapon that asks 7 from an actor with 5 gets a
  // factor of 1.3. Strength to spare brings nothing.
  const lack = (weapon.str ?? 0) - sheet.stat('str');
  if (lack > 0) spread *= 1 + lack * 0.15;
  if (sheet.traits.includes('quickTrigger')) spread *= 1.2;
  if (sheet.traits.includes('pedant')) spread *= 0.8;
  return actor.isPlayer ? spread : spread * (actor.aiAccuracy ?? 1.35);
}

/**
 * Picks a random direction in a cone around dir, which should have length 1. Without spread it
 * returns dir itself and draws no random numbers.
 */
export function spreadDir(game: Pick<Game, 'rng'>, dir: Triple3, spread: number): Triple3 {
  if (spread <= 0) return dir;
  const [x, y, z] = dir;
  // Close to vertical another helper axis is taken, since the cross product with a nearly parallel
  // one would all but vanish.
  const up: Triple3 = Math.abs(y) > 0.95 ? [1, 0, 0] : [0, 1, 0];
  const u = unit([up[1] * z - up[2] * y, up[2] * x - up[0] * z, up[0] * y - up[1] * x]);
  const v = [y * u[2] - z * u[1], z * u[0] - x * u[2], x * u[1] - y * u[0]] as const;
  // The square root spreads hits evenly over the disc; without it they would crowd at the centre.
  // The tangent is the radius of the cone at distance 1.
  const r = Math.sqrt(game.rng()) * Math.tan(spread);
  const a = game.rng() * 2 * Math.PI;
  const [c, s] = [r * Math.cos(a), r * Math.sin(a)];
  return unit([x + u[0] * c + v[0] * s, y + u[1] * c + v[1] * s, z + u[2] * c + v[2] * s]);
}

export interface ShotEnd {
  x: number;
  y: number;
  z: number;
  actor?: Actor;
  miss?: boolean;
}

export function traceShotRaw(
  game: Game,
  shooter: Actor,
  origin: Triple3,
  dir: Triple3,
  damage: number,
  weapon?: ItemDef,
): ShotEnd {
  // The wall is found first, and its distance is the limit handed on for bodies, so that cover
  // counts.
  const wall = game.cell.cw.raycast(origin, dir, 140);
  const body = actorRay(game, origin, dir, wall?.t ?? 140, shooter);
  if (body) {
    const { a, part, x, y, z } = body;
    const info = {
      src: shooter,
      part,
      x,
      y,
      z,
      dir,
      ...(weapon && { wd: weapon }),
      ...(weapon?.pierce && { pierce: weapon.pierce }),
    };
    // The player takes a tenth while targexActive holds. Together with a head hit, damage 10
    // becomes 10 * 0.1 * 1.6 = 1.6.
    const mult = a.isPlayer && game.targexActive ? 0.1 : 1;
    const weak = part === 'head' ? 1.6 : 1;
    hitActor(game, a, damage * mult * weak, { ...info, ...(weapon?.fire && { fire: true }) });
    return { x, y, z, actor: a };
  }
  if (wall) {
    const { x, y, z, n } = wall;
    game.ev.emit('impact', { x, y, z, normal: n, surf: 'concrete' });
    return { x, y, z };
  }
  // With nothing met, the end lies at full range, so a tracer still has somewhere to go.
  return { x: origin[0] + dir[0] * 140, y: origin[1] + dir[1] * 140, z: origin[2] + dir[2] * 140, miss: true };
}

/** How a throw begins that is to come down on a place. */
export function lobDir([ox, oy, oz]: Triple3, [tx, ty, tz]: Triple3, speed: number): Triple3 {
  const [dx, dy, dz] = [tx - ox, ty - oy, tz - oz];
  const d = Math.hypot(dx, dz);
  // Straight above or below there is no level direction to divide by, so the throw goes straight
  // up or down.
  if (d < 1e-6) return [0, dy < 0 ? -1 : 1, 0];
  const v2 = speed * speed;
  // Tells whether the place can be reached at this speed. Speed 16 over 10 level units gives 65536
  // - 14400 = 51136, which is positive; the smaller root then takes the flatter of the two arcs,
  // about 0.24 radians before the 0.05 is taken off. Out of reach, it starts from 45 degrees.
  const disc = v2 * v2 - G * (G * d * d + 2 * dy * v2);
  const a = (disc > 0 ? Math.atan((v2 - Math.sqrt(disc)) / (G * d)) : Math.PI / 4) - 0.05;
  // The vertical part is lowered after the angle is worked out, so the result is not exactly of
  // length 1.
  return [(dx / d) * Math.cos(a), Math.sin(a) - 0.2, (dz / d) * Math.cos(a)];
}

export function chainArc(game: Game, attacker: Actor, weapon: ItemDef, from: Actor, damage: number): void {
  // The 7 is both the starting best and the range: an actor has to be nearer than that over the
  // ground, and then the nearest wins. The arc makes one jump per call.
  let [best, next]: [number, Actor | undefined] = [7, undefined];
  for (const actor of game.cell.actors) {
    if (actor === from || actor === attacker || actor.dead || actor.hidden || !hostileTo(game, actor, attacker))
      continue;
    const d = Math.hypot(actor.x - from.x, actor.z - from.z);
    if (d < best) [best, next] = [d, actor];
  }
  if (!next) return;
  hitActor(game, next, damage, { src: attacker, part: 'torso', wd: weapon });
  game.ev.emit('arc', { a: from, b: next });
}

/**
 * Starts the timer and leaves the ammunition alone; the rounds change hands in finishReload.
 * Answers false when there is no magazine, no room, nothing to load, or a reload is under way.
 */
export function reload(game: Game, actor: Actor): boolean {
  const weapon = actor.weapon();
  const entry = actor.equip.weapon;
  if (!weapon.mag || !entry || actor.reloading > 0) return false;
  const room = weapon.mag - (entry.loaded ?? 0);
  // Others than the player have as many rounds as they need, unless ammoLimited is set.
  const carried = actor.isPlayer || actor.ammoLimited ? actor.count(weapon.ammo ?? '') : room;
  if (room <= 0 || carried <= 0) return false;
  let time = (weapon.reload ?? 2) * (actor.sheet.has('reload') ? 0.75 : 1);
  // Loading round by round takes time for what really goes in: with a reload of 2 and a magazine
  // of 8, four rounds take 2 * 4 / 8 + 0.4 = 1.4. It does not drop below 0.6.
  if (weapon.perRound) time = Math.max(0.6, (time * Math.min(room, carried)) / weapon.mag + 0.4);
  actor.reloading = actor.reloadTotal = time;
  actor.anim.reload = time;
  game.ev.emit('reload', { a: actor, wd: weapon });
  return true;
}

export function finishReload(actor: Actor): void {
  actor.reloading = 0;
  // A jam borrows the reload timer, so when it runs out the jam is cleared and no rounds are
  // added.
  if (actor.reloadJam) {
    actor.reloadJam = false;
    return;
  }
  const weapon = actor.weapon();
  const entry = actor.equip.weapon;
  if (!weapon.mag || !entry) return;
  // Worked out again from what is in hand now, since the weapon or its load may have changed while
  // the timer ran.
  const need = weapon.mag - (entry.loaded ?? 0);
  const got =
    actor.isPlayer || actor.ammoLimited
      ? actor.take(weapon.ammo ?? '', Math.min(need, actor.count(weapon.ammo ?? '')))
      : need;
  entry.loaded = (entry.loaded ?? 0) + got;
}

export function canAttack(actor: Actor): boolean {
  if (actor.dead || actor.cool > 0 || actor.reloading > 0 || actor.knocked > 0 || actor.downed > 0) return false;
  // A weapon without a magazine is ready as soon as the timers allow; one with a magazine needs a
  // loaded round.
  return !actor.weapon().mag || (actor.equip.weapon?.loaded ?? 0) > 0;
}

interface AttackOptions {
  aim?: boolean;
  origin?: Triple3;
  dir?: Triple3;
  muzzle?: Triple3;
  target?: Actor;
  /** Where an aimed shot goes. */
  part?: string;
  /** Whether the bang is heard far off. */
  isQuiet?: boolean;
}

function swing(game: Game, actor: Actor, weapon: ItemDef, dir: Triple3): void {
  const reach = (weapon.range ?? 1.6) + 0.3;
  // Strength 5 is neutral and each point is worth 6 percent, so 8 gives 1.18.
  const strength = 1 + (actor.sheet.stat('str') - 5) * 0.06;
  // Runs from 0.6 without skill through 1 at 50 to 1.4 at 100.
  const skill = 0.6 + (actor.sheet.skill(weapon.skill ?? 'melee') / 100) * 0.8;
  game.ev.emit('swing', { a: actor, wd: weapon });
  // The blow lands 0.16 later. Places are read then, so a foe may have stepped away, but the
  // direction stays as it was at the start.
  game.later(0.16, () => {
    if (actor.dead) return;
    const eye = eyeOf(actor);
    let best: [number, Actor] | undefined;
    for (const other of [...game.cell.actors, game.player]) {
      if (other === actor || other.dead || other.hidden || other.cell !== actor.cell) continue;
      if (other.companion && actor.isPlayer) continue;
      const [dx, dz] = [other.x - actor.x, other.z - actor.z];
      const d = Math.hypot(dx, dz) - other.radius;
      // Cosine of the level angle between the blow and the other body; 0.72 allows about 44
      // degrees to either side.
      const along = (dx * dir[0] + dz * dir[2]) / (Math.hypot(dx, dz) * Math.hypot(dir[0], dir[2]) || 1);
      if (d > reach || along < 0.72 || Math.abs(other.y - actor.y) > 2) continue;
      // A blow is meant for the foe, and not for who stands by.
      const rank = d + (hostileTo(game, actor, other) ? 0 : 9);
      // The lowest rank wins. A foe 1.5 away ranks 1.5 while a bystander at 0.2 ranks 9.2, so the
      // bystander is struck when no foe qualifies.
      if (best && best[0] < rank) continue;
      if (game.cell.cw.los(...eye, other.x, other.y + other.height * 0.6, other.z)) best = [rank, other];
    }
    if (!best) {
      // With nobody struck, the wall within reach gets the mark, and the weapon does not wear.
      const wall = game.cell.cw.raycast(eye, dir, reach);
      if (wall) game.ev.emit('impact', { x: wall.x, y: wall.y, z: wall.z, normal: wall.n, surf: 'wood' });
      return;
    }
    const foe = best[1];
    // Looking up strikes the head, looking steeply down one leg or the other by chance, and
    // anything between the torso.
    const drop = dir[1] > 0.16 ? 'head' : dir[1] < -0.5 ? (game.rng.chance(0.5) ? 'rleg' : 'lleg') : 'torso';
    const mult = foe.isPlayer && game.targexActive ? 0.1 : 1;
    hitActor(game, foe, (weapon.dmg ?? 5) * strength * skill * game.rng.range(0.85, 1.15) * mult, {
      src: actor,
      part: drop,
      dir,
      wd: weapon,
      knock: weapon.id === 'kuvalda' || weapon.id === 'rukavica' ? 5 : 1,
      x: foe.x - dir[0] * 0.3,
      y: foe.y + foe.height * 0.65,
      z: foe.z - dir[2] * 0.3,
    });
    wear(actor, 0.004);
  });
}

/**
 * Wears down the player's weapon, and only if it has a condition at all; it stops at 0.
 */
function wear(actor: Actor, by: number): void {
  const entry = actor.equip.weapon;
  if (entry?.cond !== undefined && actor.isPlayer) entry.cond = Math.max(0, entry.cond - by);
}

function hurl(game: Game, actor: Actor, weapon: ItemDef, dir: Triple3): void {
  const [x, y, z] = eyeOf(actor);
  const entry = actor.equip.weapon;
  if (actor.isPlayer || actor.ammoLimited) actor.take(weapon.id, 1);
  // The entry was read before take; if the slot came out empty although the stack still has some
  // left, it goes back in hand.
  if (entry && entry.n > 0 && !actor.equip.weapon) actor.equip.weapon = entry;
  // The player's throw grows with skill: at 50 it is 13.5 + 4 = 17.5. A mine is barely tossed.
  const speed = weapon.mine ? 2 : actor.isPlayer ? 13.5 + actor.sheet.skill('explosives') * 0.08 : 16;
  // Starts half a unit ahead of the eye. The t field is the time left: 90 for a mine, 6 for fire
  // and 2.6 for the rest. All but mines get some extra lift.
  const shot: Projectile = {
    x: x + dir[0] * 0.5,
    y: y + dir[1] * 0.5,
    z: z + dir[2] * 0.5,
    t: weapon.mine ? 90 : weapon.fire ? 6 : 2.6,
    id: weapon.id,
    vx: dir[0] * speed,
    vy: dir[1] * speed + (weapon.mine ? 0 : 2.4),
    vz: dir[2] * speed,
    by: actor,
    ...(weapon.mine && { isMine: true }),
  };
  game.projectiles.push(shot);
  game.ev.emit('throw', { a: actor, wd: weapon });
}

/** One attack with what is in hand. Answers whether it came to one. */
export function attack(game: Game, actor: Actor, opts: AttackOptions = {}): boolean {
  if (!canAttack(actor)) return false;
  const weapon = actor.weapon();
  const { sheet } = actor;
  // Both traits together give 1.2 * 0.8 = 0.96, so they nearly cancel out.
  const pace = (sheet.traits.includes('quickTrigger') ? 1.2 : 1) * (sheet.traits.includes('pedant') ? 0.8 : 1);
  const origin = opts.origin ?? eyeOf(actor);
  const dir = opts.dir ?? [
    Math.sin(actor.yaw) * Math.cos(actor.pitch),
    Math.sin(actor.pitch),
    -Math.cos(actor.yaw) * Math.cos(actor.pitch),
  ];
  // Rate of fire turned into a wait: 2 a second at pace 1.2 gives 1 / 2.4, about 0.42. It is set
  // before branching, so throws and blows wait as well.
  actor.cool = 1 / ((weapon.rof ?? 1) * pace);
  actor.anim.swing = Math.min(0.45, actor.cool);
  if (weapon.thrown) {
    hurl(game, actor, weapon, dir);
    return true;
  }
  if (weapon.wtype === 'melee' || weapon.wtype === 'unarmed') {
    swing(game, actor, weapon, dir);
    return true;
  }
  const entry = actor.equip.weapon!;
  // One round goes per attack, however many pellets fly; canAttack has made sure that a weapon
  // with a magazine has one.
  entry.loaded = (entry.loaded ?? 0) - 1;
  wear(actor, 0.0012);
  const spread = spreadFor(actor, weapon, { aim: opts.aim ?? false }) + (weapon.pellets ? 0.02 : 0);
  // The muzzle serves the events; the shot itself is traced from origin, so the picture can differ
  // from the path without changing what is hit.
  const muzzle = opts.muzzle ?? [origin[0] + dir[0] * 0.7, origin[1] + dir[1] * 0.7 - 0.12, origin[2] + dir[2] * 0.7];
  game.ev.emit('shot', { a: actor, wd: weapon, muzzle, dir });
  game.noises.push({ x: actor.x, z: actor.z, r: weapon.arc || weapon.id === 'gvozdomet' ? 22 : 60, t: 1, by: actor });
  const harm = (actor.isPlayer ? 1 : 0.7) * (opts.aim && sheet.has('crit') ? 1.25 : 1);
  // Each pellet draws its own direction and damage, so a single blast can strike several bodies.
  for (let n = 0; n < (weapon.pellets ?? 1); n++) {
    const way = spreadDir(game, dir, spread);
    const end = traceShotRaw(game, actor, origin, way, (weapon.dmg ?? 8) * harm * game.rng.range(0.9, 1.1), weapon);
    // One tracer stands for the whole blast, drawn to where the first pellet ended.
    if (n === 0) game.ev.emit('tracer', { a: actor, muzzle, x: end.x, y: end.y, z: end.z, wd: weapon });
    if (end.actor && weapon.arc) chainArc(game, actor, weapon, end.actor, (weapon.dmg ?? 8) * 0.7);
  }
  // A neglected weapon sticks now and then.
  if (actor.isPlayer && (entry.cond ?? 1) < 0.45 && game.rng.chance((0.45 - entry.cond!) * 0.12)) {
    // The shot has already gone off; the jam blocks the next ones for 1.4 through canAttack until
    // finishReload clears it. At condition 0.2 the chance is 0.25 * 0.12 = 3 percent.
    actor.reloadJam = true;
    actor.reloading = actor.reloadTotal = 1.4;
    game.msg('Заклинило. Сейчас, сейчас...', 'warn');
  }
  return true;
}

export function explode(game: Game, { x, y, z, id, by }: Projectile): void {
  // The id must be in the item table, because the result is used without a check.
  const weapon = item(id)!;
  const reach = weapon.blast ?? 5;
  // Whoever knows how to pack it gets more out of it; a beginner a little less.
  const packed = by.isPlayer ? 0.9 + by.sheet.skill('explosives') / 200 : 1;
  game.ev.emit('blast', { x, y, z, r: reach, fire: !!weapon.fire });
  game.noises.push({ x, z, r: 90, t: 1, by });
  // The thrower is not left out, so standing too close hurts him too. The list is a copy, so
  // changes to the cell's actors during the hits do not disturb the loop.
  for (const actor of [...game.cell.actors, game.player]) {
    if (actor.dead || actor.hidden || actor.cell !== game.cell.id) continue;
    const d = Math.hypot(actor.x - x, actor.y + 0.8 - y, actor.z - z);
    // Both ends are raised, so that a blast lying on the floor is not hidden by the floor itself.
    if (d > reach || !game.cell.cw.los(x, y + 0.3, z, actor.x, actor.y + 0.9, actor.z)) continue;
    const dir = unit([actor.x - x, 0.3, actor.z - z]);
    const info = { src: by, part: 'torso', explosion: true, hitDeck: actor.sneak, dir, knock: 6 * (1 - d / reach) };
    // Falls from full damage at the centre to a fifth at the edge: 50 at half the reach gives 50 *
    // 0.6 = 30 before packed. The knock falls all the way to 0.
    hitActor(game, actor, (weapon.dmg ?? 50) * packed * (1 - (0.8 * d) / reach), {
      ...info,
      ...(weapon.fire && { fire: true }),
      wd: weapon,
    });
  }
}

export function stepProjectiles(game: Game, dt: number): void {
  const { cw } = game.cell;
  game.projectiles = game.projectiles.filter((one) => {
    one.t -= dt;
    const speed = Math.hypot(one.vx, one.vy, one.vz);
    // What has come to rest needs no ray and has no direction to divide out, but its time still
    // runs.
    if (speed > 0.05) {
      const hit = cw.raycast(
        [one.x, one.y, one.z],
        [one.vx / speed, one.vy / speed, one.vz / speed],
        speed * dt + 0.06,
      );
      if (hit) {
        // Fire bursts on the first thing it touches; the others bounce and wait for their time.
        if (item(one.id)?.fire) {
          explode(game, one);
          return false;
        }
        const along = one.vx * hit.n[0] + one.vy * hit.n[1] + one.vz * hit.n[2];
        const [nx, ny, nz] = hit.n;
        // Set a little off the surface, so that the next ray does not begin on it.
        Object.assign(one, { x: hit.x + nx * 0.07, y: hit.y + ny * 0.07, z: hit.z + nz * 0.07 });
        // Takes away one and a half times the speed into the surface and slows the rest. Falling
        // at -10 on level ground gives (-10 + 15) * 0.55 = 2.75 upward, and a sideways 4 becomes
        // 2.2.
        one.vx = (one.vx - 1.5 * along * nx) * 0.55;
        one.vy = (one.vy - 1.5 * along * ny) * 0.55;
        one.vz = (one.vz - 1.5 * along * nz) * 0.55;
        // Ends the bouncing; with speed 0 the block above is skipped, so gravity does not pull it
        // on.
        if (Math.hypot(one.vx, one.vy, one.vz) < 0.9) one.vx = one.vy = one.vz = 0;
      } else {
        one.vy -= G * dt;
        one.x += one.vx * dt;
        one.y += one.vy * dt;
        one.z += one.vz * dt;
      }
    }
    // A mine starts at 90 and listens below 88, so it arms after 2. Its owner does not set it off,
    // and height is not compared.
    const isStepped =
      one.isMine &&
      one.t < 88 &&
      game.cell.actors.some((a) => !a.dead && a !== one.by && Math.hypot(a.x - one.x, a.z - one.z) < 1.2);
    if (one.t > 0 && !isStepped) return true;
    explode(game, one);
    return false;
  });
}

export function stepCombat(game: Game, dt: number): void {
  game.realT += dt;
  game.stepTimers(dt);
  stepProjectiles(game, dt);
  // The player is added only when the cell does not list him already; otherwise his timers would
  // run twice as fast.
  const actors = game.cell.actors.includes(game.player) ? game.cell.actors : [...game.cell.actors, game.player];
  for (const actor of actors) {
    if (actor.cool > 0) actor.cool -= dt;
    if (actor.reloading > 0) {
      actor.reloading -= dt;
      // Called in the very step in which the timer runs out; afterwards reloading is no longer
      // above 0, so the rounds are not given twice.
      if (actor.reloading <= 0) finishReload(actor);
    }
    if (actor.knocked > 0) actor.knocked -= dt;
    if (actor.downed > 0) actor.downed = Math.max(0, actor.downed - dt);
    for (const cue of ['hit', 'swing', 'reload'] as const) if (actor.anim[cue] > 0) actor.anim[cue] -= dt;
    if (actor.burning <= 0 || actor.dead) continue;
    actor.burning -= dt;
    actor.burnT += dt;
    // Burning hurts in portions, one each half second. The default of 5 gives 2.5 a time, or 3.75
    // if whoever lit it has the perk.
    if (actor.burnT < 0.5) continue;
    actor.burnT = 0;
    const hotter = actor.burnSrc?.sheet.has('arsonist') ? 1.5 : 1;
    hitActor(game, actor, 0.5 * (actor.burnDmg ?? 5) * hotter, { part: 'torso', src: actor.burnSrc });
  }
  for (const noise of game.noises) noise.t -= dt;
  game.noises = game.noises.filter(({ t }) => t > 0);
}
