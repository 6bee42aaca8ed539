/*
 * Turns the player's commands into shots, blows, throws and grips, and moves what is thrown or
 * held. Each step stepWeapons runs the timers, then changes or loads weapons, and last calls the
 * current weapon's entry in the triggers table. Bullets and blows find their mark with traceLine
 * and deal harm through applyHit, while rockets, grenades and pods join game.projectiles and are
 * flown by stepProjectiles until they burst. The gravity gun shares player.held and player.pulled
 * with the holding code, which updateHeld moves along with the view. The player's cool timer holds
 * back the next trigger, so each action sets it for itself.
 */
import { launched, tipTurret } from '../minds/alarm.ts';
import { chest } from '../minds/moves.ts';
import { aimDir, boxOf, chestOf, eye, obstaclesFor, playerBox } from './bodies.ts';
import { damageNpc, damagePlayer, noise } from './damage.ts';
import type { Game } from './game.ts';
import { dropHeld, wake } from './held.ts';
import {
  clamp,
  dist,
  distXZ,
  forward,
  rayBox,
  turnTo,
  type Vec,
  vadd,
  vcopy,
  vec,
  vlen,
  vnorm,
  vscale,
  vsub,
} from './math.ts';
import { damageProp, explode, hitBody, makeProp, propBox, wakeAbove } from './phys.ts';
import type { Command, DamageInfo, Door, Npc, Player, Projectile, Prop, Vehicle } from './records.ts';
import { type Ammo, areFoes, GRAVITY, NPCS, PR, PROPS, WEAPONS, type WeaponId, weaponOrder } from './tables.ts';
import type { Hit } from './world.ts';

// ── What a line meets ──

export type Target = Npc | Prop | Door | Vehicle | Player;
/**
 * A hit without ent met the fixed world, water or one of the game's surfaces.
 */
export interface Traced extends Omit<Hit, 'box'> {
  ent?: Target;
}
interface TraceOptions {
  ignore?: object | undefined;
  /** Stops at the water. */
  water?: boolean;
  player?: boolean;
}

/**
 * A standing body's box starts at its position, the feet. A flyer's position lies within its body,
 * so the box starts 40% of the height below it; a flying barnacle hangs wholly below its position.
 */
export const npcBox = (npc: Npc) => {
  const { radius = 0.34, height, flying } = NPCS[npc.type];
  const { x, y, z } = npc.pos;
  return boxOf(
    flying ? vec(x, y - (npc.type === 'barnacle' ? height : height * 0.4), z) : npc.pos,
    radius,
    height,
    npc,
  );
};

/**
 * Finds the nearest thing along the line. The world is asked first, and each later candidate
 * replaces the best only when strictly closer, so on a tie the earlier one stays. The direction
 * must have length one for t and range to be distances.
 */
export function traceLine(
  game: Game,
  origin: Vec,
  dir: Vec,
  range: number,
  { ignore, water, player }: TraceOptions = {},
): Traced | undefined {
  let best: Traced | undefined = game.world.raycast(origin, dir, range);
  // The world's hit carries its box, which Traced leaves out.
  if (best && 'box' in best) delete (best as Partial<Hit>).box;
  const meet = (box: ReturnType<typeof boxOf>, ent?: Target) => {
    const hit = rayBox(origin, dir, box, best?.t ?? range);
    if (hit && hit.t < (best?.t ?? range))
      best = { ...hit, point: vadd(origin, dir, hit.t), tex: '', ...(ent && { ent }) };
  };
  for (const npc of game.npcs) if (npc !== ignore && !npc.held && npc.alive) meet(npcBox(npc), npc);
  for (const prop of game.props) if (prop !== ignore && !prop.dead && !prop.held) meet(prop.box, prop);
  // Doors of type field let lines through even while solid.
  for (const door of game.doors) if (door.solid && door.type !== 'field') meet(door.box, door);
  for (const vehicle of game.vehicles) if (vehicle !== ignore) meet(vehicle.box, vehicle);
  for (const { boxes } of game.surfaces) for (const box of boxes) meet(box);
  // A player in a vehicle is not met directly; the vehicle's box takes the hit, and applyHit
  // passes half the damage on to the driver.
  if (player && ignore !== game.player && !game.player.dead) {
    const { vehicle } = game.player;
    if (!vehicle) meet(playerBox(game.player), game.player);
  }
  // Water is looked up below the far end of the line, and the crossing is solved from the heights:
  // from 2 above the level with dir.y at -0.5, t is 4. It counts only if it comes before what was
  // already met.
  if (water && dir.y < 0) {
    const most = best?.t ?? range;
    const end = vadd(origin, dir, most);
    const level = game.world.waterAt(end.x, end.z);
    const t = (level - origin.y) / dir.y;
    if (t > 0 && t < most && level > end.y) best = { t, n: vec(0, 1, 0), point: vadd(origin, dir, t), tex: 'water' };
  }
  return best;
}

/**
 * Sends the damage to whatever kind of thing was struck. Things without a branch of their own,
 * such as doors, walls and driverless vehicles, get a bullet hole and sparks.
 */
export function applyHit(game: Game, hit: Traced, damage: number, info: DamageInfo): void {
  const { ent, point, n, tex } = hit;
  const told = { ...info, point };
  if (ent?.kind === 'npc') damageNpc(game, ent, damage, told);
  else if (ent?.kind === 'player') damagePlayer(game, damage, told);
  else if (ent?.kind === 'prop') {
    // The impulse follows the damage unless the caller gave one, because told is spread last and
    // overrides it.
    damageProp(game, ent, damage, { impulse: damage * 2.2, ...told });
    game.fx.sparks(point, 2, [0.8, 0.7, 0.5]);
    if (ent.type === 'soda') game.sound('soda', point, 0.4);
  } else if (ent?.kind === 'vehicle' && ent.driver) damagePlayer(game, damage * 0.5, told);
  else if (tex === 'water') game.fx.splash(point, 0.6);
  else {
    game.fx.decal(point, n, 'hole');
    game.fx.sparks(point, 3, [0.8, 0.75, 0.65]);
  }
}

/** Friends who follow are shot past, not through. */
const isShielded = (game: Game, attacker: DamageInfo['attacker'], ent: Target | undefined) =>
  attacker === game.player && ent?.kind === 'npc' && ent.team === 'rebel';

interface Bullet {
  attacker: Npc | Player | Vehicle;
  weapon: string;
  damage: number;
  from: Vec;
  dir: Vec;
  spread?: number;
  /** Where its trace is seen to begin. */
  muzzle?: Vec;
  range?: number;
}

export function fireBullet(game: Game, bullet: Bullet): Traced | undefined {
  const { attacker, weapon, damage, from, dir, spread = 0, muzzle, range = 150 } = bullet;
  // Called once for each axis, so each gets its own offset between -spread and spread. The
  // direction is brought back to length one afterwards.
  const off = () => (game.rng() * 2 - 1) * spread;
  const way = vnorm(vec(dir.x + off(), dir.y + off(), dir.z + off()));
  const hit = traceLine(game, from, way, range, { ignore: attacker, water: true, player: attacker !== game.player });
  const end = hit?.point ?? vadd(from, way, range);
  // With a muzzle about half of the shots draw a trace. Without one, a trace is drawn from the
  // shot's origin, but not for the player's own shots.
  if (muzzle ? game.rng() < 0.5 : attacker !== game.player) game.fx.tracer(muzzle ?? from, end);
  // A rebel hit by the player takes no harm, yet the shot still ends there and the hit is
  // returned.
  if (hit && !isShielded(game, attacker, hit.ent))
    applyHit(game, hit, damage, { type: 'bullet', attacker, dir: way, weapon, force: 0.6 });
  return hit;
}

// ── Choosing and loading ──

export const ownedWeapons = ({ player }: Game): WeaponId[] => weaponOrder.filter((id) => player.weapons[id]);

/**
 * A weapon that uses no ammunition counts as ready. For the others a round in the magazine or in
 * reserve is enough.
 */
export function hasAmmoFor({ player }: Game, id: WeaponId): boolean {
  const { ammo } = WEAPONS[id];
  return !ammo || (player.clip[id] ?? 0) > 0 || (player.ammo[ammo] ?? 0) > 0;
}

/**
 * Does nothing for an empty id, a weapon not owned or the one already in hand. A running reload is
 * dropped without loss, since rounds only move in finishReload.
 */
export function switchTo(game: Game, id: WeaponId | ''): void {
  const { player } = game;
  if (!id || !player.weapons[id] || id === player.cur) return;
  if (player.held?.mode === 'gravgun') dropHeld(game, false);
  Object.assign(player, { prev: player.cur, cur: id, drawT: 0.45, reloadT: 0, shellReload: false });
  game.emit({ type: 'weapon', id });
  game.sound('draw');
}

export function cycleWeapon(game: Game, dir: 1 | -1): void {
  const owned = ownedWeapons(game);
  const at = owned.indexOf(game.player.cur as WeaponId);
  for (let by = 1; by <= owned.length; by++) {
    // The double remainder keeps the index in range when going backwards: with four weapons, from
    // 0 by -1, it gives -1, then 3, then 3.
    const id = owned[(((at + dir * by) % owned.length) + owned.length) % owned.length]!;
    if (id === game.player.cur || !hasAmmoFor(game, id)) continue;
    switchTo(game, id);
    return;
  }
}

/**
 * Tells whether a reload began; it is refused with a full magazine or an empty reserve. Only the
 * timer is set here, and stepWeapons calls finishReload when it runs out. The rpg is left out
 * because fireRocket draws on the reserve directly.
 */
export function startReload(game: Game, id: WeaponId | ''): boolean {
  const { player } = game;
  if (!id || id === 'rpg') return false;
  const { clip, ammo, reload = 1, reloadShell } = WEAPONS[id];
  if (!clip || !ammo || (player.clip[id] ?? 0) >= clip || !player.ammo[ammo]) return false;
  player.shellReload = reloadShell !== undefined;
  // Loading shell by shell, the first one takes 0.3 longer than those that follow.
  player.reloadT = reloadShell === undefined ? reload : reloadShell + 0.3;
  game.sound(`reload_${id}`);
  return true;
}

export function finishReload(game: Game, id: WeaponId | ''): void {
  const { player } = game;
  if (!id) return;
  const { clip, ammo, reloadShell } = WEAPONS[id];
  if (!clip || !ammo) return;
  const [loaded, left] = [player.clip[id] ?? 0, player.ammo[ammo] ?? 0];
  // Limited by the free room and by the reserve: with a magazine of 18, 5 loaded and 10 left, 10
  // rounds move, giving 15 and 0. Shell by shell it is one at most.
  const count = Math.min(reloadShell === undefined ? clip : 1, clip - loaded, left);
  player.clip[id] = loaded + count;
  player.ammo[ammo] = left - count;
  player.reloadT = 0;
  if (reloadShell === undefined) return;
  if (count) game.sound('shell');
  // Setting the timer again loads the next shell, until the magazine is full or the reserve is
  // empty.
  if (loaded + count < clip && left - count > 0) player.reloadT = reloadShell;
  else player.shellReload = false;
}

// ── Each step ──

export function stepWeapons(game: Game, dt: number, input: Command): void {
  // The timers come before any change of weapon, so a reload that ends in this step fills the
  // weapon that was in hand.
  const { player } = game;
  player.drawT = Math.max(0, player.drawT - dt);
  player.cool = Math.max(0, player.cool - dt);
  if (player.reloadT > 0 && (player.reloadT -= dt) <= 0) finishReload(game, player.cur);
  if (input.slot) switchTo(game, weaponOrder.find((id) => WEAPONS[id].slot === input.slot) ?? '');
  if (input.last) switchTo(game, player.prev);
  if (input.next) cycleWeapon(game, 1);
  if (input.prev) cycleWeapon(game, -1);
  if (input.reload) startReload(game, player.cur);
  if (input.squad) commandSquad(game);
  // The flag keeps last step's buttons, 1 for the first and 2 for the second, so a fresh press can
  // be told from a held one. It is updated before the early returns: a press made during a
  // cooldown and kept down does not fire a weapon without auto later.
  const wasFiring = game.flag('trigger');
  game.flags.trigger = (input.fire1 ? 1 : 0) + (input.fire2 ? 2 : 0);
  if (player.held?.mode === 'use') {
    // What is carried by hand is thrown by hand.
    if (input.fire1 && !(wasFiring & 1)) throwHeld(game, 7.5);
    return;
  }
  if (player.drawT > 0 || player.cool > 0 || !player.cur) return;
  const { auto } = WEAPONS[player.cur];
  const first = input.fire1 && (auto || !(wasFiring & 1));
  // The second trigger works once per press, except that the gravity gun repeats while something
  // is on its way to the hand.
  const second = input.fire2 && (!(wasFiring & 2) || (player.cur === 'gravgun' && coming(game) !== undefined));
  if (first) triggers[player.cur][0](game);
  else if (second) triggers[player.cur][1](game);
}

type Trigger = (game: Game) => void;
/**
 * Where a shot begins and which way it goes, as a pair that callers take apart or spread into
 * arguments.
 */
const away = (game: Game) => [eye(game.player), aimDir(game.player)] as const;

/** Takes rounds out of the magazine; an empty one is changed by itself. */
function spend(game: Game, id: WeaponId, count = 1): boolean {
  const { player } = game;
  const { clip, ammo, rate, noise: loud } = WEAPONS[id];
  // A reload blocks firing, except one going shell by shell with at least one round already in;
  // firing then breaks it off below.
  if (player.reloadT > 0 && !(player.shellReload && (player.clip[id] ?? 0) > 0)) return false;
  // Without a magazine the rounds come straight from the reserve, and without an ammunition kind
  // the shot is free.
  const isLoaded = clip ? (player.clip[id] ?? 0) >= count : !ammo || (player.ammo[ammo] ?? 0) >= count;
  if (!isLoaded) {
    // Too few rounds for this shot counts as empty as well: the pistol's triple shot with two
    // rounds left starts a reload instead of firing.
    player.cool = 0.3;
    if (!startReload(game, id)) game.sound('empty');
    return false;
  }
  Object.assign(player, { reloadT: 0, shellReload: false, cool: rate });
  if (clip) player.clip[id]! -= count;
  else if (ammo) player.ammo[ammo]! -= count;
  // The kick adds up over quick shots but stops at 0.16; a double shotgun blast adds 0.1 at once.
  player.punch = Math.min(0.16, player.punch + (id === 'shotgun' ? 0.05 : 0.014) * count);
  game.flags.shots = game.flag('shots') + 1;
  game.flags.firedAt = game.time;
  noise(game, player.pos, loud, player);
  return true;
}

/**
 * Gives the point beside and below the eye where the shot seems to leave, and also lights a short
 * flash there, so it should be called once per shot and not per pellet.
 */
function muzzle(game: Game): Vec {
  const [from, way] = away(game);
  const side = vec(-Math.cos(game.player.yaw) * 0.16, -0.14, Math.sin(game.player.yaw) * 0.16);
  const at = vadd(vadd(from, side), way, 0.7);
  game.addDynLight(at, [1, 0.8, 0.45], 7, 0.06);
  return at;
}

/**
 * The damage is per pellet. All pellets share one bullet record, and fireBullet draws a new spread
 * for each.
 */
function shoot(
  game: Game,
  id: WeaponId,
  { spread = WEAPONS[id].spread, pellets = WEAPONS[id].pellets ?? 1 } = {},
): void {
  const [from, dir] = away(game);
  const { damage } = WEAPONS[id];
  const bullet = { attacker: game.player, weapon: id, damage, from, dir, spread, muzzle: muzzle(game) };
  game.sound(`fire_${id}`);
  for (let count = 0; count < pellets; count++) fireBullet(game, bullet);
}

/**
 * The rest is paid on a miss too, but only a blow that lands makes noise for others to hear.
 */
function swing(game: Game, damage: number, push: number, rest: number): void {
  const { player } = game;
  const [from, way] = away(game);
  player.cool = rest;
  game.flags.firedAt = game.time;
  game.sound('swing', undefined, 0.6);
  const hit = traceLine(game, from, way, 2.1, { ignore: player });
  if (!hit || isShielded(game, player, hit.ent)) return;
  noise(game, player.pos, WEAPONS.crowbar.noise, player);
  game.sound(hit.ent?.kind === 'npc' ? 'thump' : 'clank', hit.point);
  applyHit(game, hit, damage, {
    type: 'club',
    attacker: player,
    dir: way,
    force: push,
    impulse: push * 30,
    lift: push * 0.2,
  });
  // Only the heavy swing, with a push of 6, knocks its target off balance; the light one has 1.5.
  if (hit.ent?.kind === 'npc' && push > 3) hit.ent.knockT = 0.7;
}

/**
 * Each weapon's first and second trigger. A shot follows only when spend succeeds, and where the
 * second fire needs a longer rest it is set after the shot, because spend has already written the
 * weapon's normal rate into cool.
 */
const triggers: Readonly<Record<WeaponId, readonly [Trigger, Trigger]>> = {
  crowbar: [(game) => swing(game, WEAPONS.crowbar.damage, 1.5, WEAPONS.crowbar.rate), (game) => swing(game, 40, 6, 1)],
  gravgun: [punt, grab],
  pistol: [
    (game) => spend(game, 'pistol') && shoot(game, 'pistol'),
    // Three at once, and nowhere in particular.
    (game) =>
      spend(game, 'pistol', 3) && (shoot(game, 'pistol', { spread: 0.045, pellets: 3 }), (game.player.cool = 0.4)),
  ],
  shotgun: [
    (game) => spend(game, 'shotgun') && shoot(game, 'shotgun'),
    (game) =>
      spend(game, 'shotgun', 2) && (shoot(game, 'shotgun', { spread: 0.08, pellets: 14 }), (game.player.cool = 1.15)),
  ],
  pulsar: [(game) => spend(game, 'pulsar') && shoot(game, 'pulsar'), fireBall],
  rpg: [fireRocket, burstRocket],
  grenade: [(game) => lob(game, 15), (game) => lob(game, 6)],
  lurepod: [throwPod, callPets],
};

/**
 * Balls have a store of their own, so this goes past spend and touches neither magazine nor
 * reload.
 */
function fireBall(game: Game): void {
  const { player } = game;
  if (!player.ammo.balls) {
    game.sound('empty');
    return;
  }
  player.ammo.balls--;
  player.cool = 0.9;
  const [from, way] = away(game);
  const at = vadd(from, way, 0.8);
  const ball = makeProp(game, 'dominion_ball', at.x, at.y - 0.2, at.z, {});
  Object.assign(ball, { vel: vscale(way, 19), thrownBy: 'player', thrownT: 0 });
  wake(ball);
  game.sound('pulsar_ball');
  noise(game, player.pos, 30, player);
}

function fireRocket(game: Game): void {
  const { player } = game;
  // Magazine and reserve count as one supply; the magazine is used up first.
  const loaded = (player.clip.rpg ?? 0) + (player.ammo.rockets ?? 0);
  if (loaded <= 0) {
    game.sound('empty');
    player.cool = 0.4;
    return;
  }
  // Loaded by firing.
  if (player.clip.rpg) player.clip.rpg--;
  else player.ammo.rockets!--;
  player.cool = WEAPONS.rpg.rate;
  const [from, way] = away(game);
  game.projectiles.push({
    kind: 'rocket',
    pos: vadd(from, way, 0.9),
    vel: vscale(way, 22),
    owner: player,
    t: 0,
    fuse: 8,
    dead: false,
    guided: true,
  });
  game.sound('rpg');
  game.flags.firedAt = game.time;
  noise(game, player.pos, WEAPONS.rpg.noise, player);
}

function burstRocket(game: Game): void {
  // With the fuse at 0, the next stepProjectiles finds its time run out and bursts it.
  for (const one of game.projectiles) if (one.kind === 'rocket' && one.owner === game.player) one.fuse = 0;
}

export function throwGrenade(game: Game, from: Vec, dir: Vec, speed: number, owner: Npc | Player, fuse = 2.6): void {
  // Half of the thrower's speed over the ground is added, then a fixed lift: a level throw at 15
  // while running forward at 4 leaves at 17 forward and 2.5 up.
  const vel = vadd(vscale(dir, speed), vec(owner.vel.x, 0, owner.vel.z), 0.5);
  vel.y += 2.5;
  game.projectiles.push({
    kind: 'grenade',
    pos: vadd(from, dir, 0.5),
    vel,
    owner,
    t: 0,
    fuse,
    dead: false,
    guided: false,
  });
  game.sound('throw', from);
}

function lob(game: Game, speed: number): void {
  if (spend(game, 'grenade')) throwGrenade(game, ...away(game), speed, game.player);
}

/**
 * Pods are not used up: no ammunition is checked or taken here.
 */
function throwPod(game: Game): void {
  const { player } = game;
  player.cool = WEAPONS.lurepod.rate;
  const [from, way] = away(game);
  game.projectiles.push({
    kind: 'lurepod',
    pos: vadd(from, way, 0.5),
    vel: vadd(vscale(way, 15), vec(0, 2, 0)),
    owner: player,
    t: 0,
    fuse: 6,
    dead: false,
    guided: false,
  });
  game.sound('throw');
}

/** Squeezed, a pod calls its friends back. */
function callPets(game: Game): void {
  // Clearing the bait and the enemy frees each living pet from what baitLanded gave it.
  game.player.cool = 0.6;
  game.sound('lurepod_call');
  for (const npc of game.npcs)
    if (npc.alive && npc.team === 'pet')
      Object.assign(npc, { bait: undefined, baitT: 0, enemy: undefined, follow: true, state: 'idle' });
}

export function baitLanded(game: Game, pos: Vec): void {
  game.sound('lurepod_splat', pos);
  game.fx.blood(pos, undefined, 'yellow');
  // The nearest living dominion within 5 of the pod, if there is one. Every living pet gets the
  // same target; without one they run to the bait and keep the enemy they had.
  const target = game.npcs
    .filter(({ alive, team, pos: at }) => alive && team === 'dominion' && dist(at, pos) < 5)
    .sort((one, other) => dist(one.pos, pos) - dist(other.pos, pos))[0];
  for (const npc of game.npcs) {
    if (!npc.alive || npc.team !== 'pet') continue;
    Object.assign(npc, { bait: vcopy(pos), baitT: 12, follow: false });
    if (target) npc.enemy = target;
  }
  game.flags.baitThrown = game.flag('baitThrown') + 1;
}

// ── The gravity gun ──

const pullRange = 16;
/**
 * Nearer than this a thing is taken into the grip, farther off it is pulled.
 */
const grabRange = 3.4;

/**
 * Decides what the gun may take hold of. Props must not be frozen and may weigh up to 100, or more
 * with superGG. Heavy npcs, bosses and rebels are refused in either case; of the rest, small ones
 * always pass, turrets only without superGG unless they are dominion, and superGG adds the whole
 * dominion.
 */
function canGrab(game: Game, ent: Target | undefined): ent is Npc | Prop {
  const { superGG } = game.player;
  if (ent?.kind === 'prop') return !ent.frozen && (ent.mass <= 100 || superGG);
  if (ent?.kind !== 'npc') return false;
  const row = NPCS[ent.type];
  if (row.heavy || row.boss || ent.team === 'rebel') return false;
  return superGG ? ent.team === 'dominion' || row.height < 0.7 : row.turret === true || row.height < 0.7;
}

/** The thing in the beam, or the one nearest to it. */
export function inBeam(game: Game, range: number): Npc | Prop | undefined {
  const [from, way] = away(game);
  const hit = traceLine(game, from, way, range, { ignore: game.player });
  if (canGrab(game, hit?.ent)) return hit.ent;
  let best: Npc | Prop | undefined;
  let least = 0.09;
  for (const thing of [...game.props, ...game.npcs]) {
    if (thing.held || (thing.kind === 'prop' ? thing.dead : !thing.alive) || !canGrab(game, thing)) continue;
    const at = thing.kind === 'prop' ? vadd(thing.pos, vec(0, thing.half.y, 0)) : chestOf(thing);
    const far = dist(at, from);
    if (far > range || far < 0.01) continue;
    // How far the thing lies off the line of sight: 0 is straight ahead, and it grows as the angle
    // opens.
    const aside = 1 - ((at.x - from.x) * way.x + (at.y - from.y) * way.y + (at.z - from.z) * way.z) / far;
    // Beyond 4 the limit is only 0.3 of the current best, so near things are favoured: once
    // something with 0.05 is found, one 10 away needs less than 0.015.
    if (aside < least * (far < 4 ? 1 : 0.3) && game.world.lineClear(from, at)) [best, least] = [thing, aside];
  }
  return best;
}

/** What the grip has begun to pull, as long as its trigger is held: it comes on, wherever one looks. */
function coming({ player, time }: Game): Npc | Prop | undefined {
  // A pull lasts 0.3 after its latest tug. The grip tugs again every 0.16 or so while the trigger
  // is down, so the chain holds, and it breaks soon after letting go.
  const { thing, at = -Infinity } = player.pulled ?? {};
  const isGone = !thing || time - at > 0.3 || (thing.kind === 'prop' ? thing.dead : !thing.alive);
  return isGone ? undefined : thing;
}

function grab(game: Game): void {
  const { player } = game;
  if (player.held) {
    dropHeld(game, true);
    player.cool = 0.3;
    return;
  }
  // What is already coming goes before what is in view, so looking aside does not change the
  // target.
  const thing = coming(game) ?? inBeam(game, pullRange);
  if (!thing) {
    player.cool = 0.25;
    game.sound('gg_dry');
    return;
  }
  if (
    thing.kind === 'npc' &&
    player.superGG &&
    thing.team === 'dominion' &&
    !NPCS[thing.type].turret &&
    NPCS[thing.type].height > 0.7
  ) {
    // The grip is blue now, and soldiers grow polite.
    damageNpc(game, thing, 1000, { type: 'energy', attacker: player, dir: aimDir(player) });
    game.sound('gg_zap', thing.pos);
    player.cool = 0.35;
    return;
  }
  const at = thing.pos;
  if (dist(eye(player), at) < grabRange) {
    hold(game, thing, 'gravgun');
    player.pulled = undefined;
    player.cool = 0.25;
    return;
  }
  const way = vnorm(vsub(eye(player), at));
  // Heavier props come more slowly: a mass of 50 gives 12, and the result stays between 6 and 14.
  const strength = thing.kind === 'prop' ? clamp(16 - thing.mass * 0.08, 6, 14) : 10;
  // Lifted over what lies on the ground, but not up against a lintel.
  const middle = thing.kind === 'prop' ? at.y + thing.half.y : at.y;
  thing.vel = vadd(vscale(way, strength), vec(0, 2.2 * clamp(eye(player).y - middle, 0, 1), 0));
  if (thing.kind === 'prop') {
    wake(thing);
    thing.moved = true;
  } else thing.knockT = 0.4;
  player.cool = 0.16;
  // Each tug renews the time that coming checks.
  player.pulled = { thing, at: game.time };
  game.sound('gg_pull', undefined, 0.4);
}

function punt(game: Game): void {
  const { player } = game;
  const [from, way] = away(game);
  // Set before the throw, because throwHeld only raises the cooldown and never shortens it.
  player.cool = WEAPONS.gravgun.rate;
  game.flags.firedAt = game.time;
  if (player.held) {
    throwHeld(game, 0);
    return;
  }
  const thing = inBeam(game, player.superGG ? 12 : 4.5);
  if (!thing) {
    // Things that cannot be gripped can still be struck: an npc is pushed, and a prop that isn't
    // frozen takes a light blow.
    const hit = traceLine(game, from, way, player.superGG ? 12 : 4, { ignore: player });
    game.sound('gg_dry');
    if (hit?.ent?.kind === 'npc' && !isShielded(game, player, hit.ent)) puntNpc(game, hit.ent, way);
    else if (hit?.ent?.kind === 'prop' && !hit.ent.frozen)
      damageProp(game, hit.ent, 4, { type: 'club', attacker: player, dir: way, impulse: 320 });
    return;
  }
  game.sound('gg_punt');
  noise(game, player.pos, 12, player);
  game.fx.tracer(muzzle(game), thing.pos, player.superGG ? [0.4, 0.7, 1] : [1, 0.6, 0.2], 0.05, 0.14);
  if (thing.kind === 'npc') {
    puntNpc(game, thing, way);
    return;
  }
  wake(thing);
  // A prop punted from where it lies gets three quarters of the speed it would have when thrown
  // from the grip.
  Object.assign(thing, {
    thrownBy: 'player',
    thrownT: 0,
    moved: true,
    vel: vadd(vscale(way, launchSpeed(game, thing) * 0.75), vec(0, 1.5, 0)),
  });
  damageProp(game, thing, 3, { type: 'impact', attacker: player });
}

/**
 * A mass of 50 gives 20, or 26 with superGG. Saws leave at 26 whatever they weigh, before the same
 * factor.
 */
const launchSpeed = ({ player }: Game, { mass, type }: Prop): number =>
  (type === 'saw' ? 26 : clamp(24 - mass * 0.08, 13, 22)) * (player.superGG ? 1.3 : 1);

export function puntNpc(game: Game, npc: Npc, dir: Vec): void {
  const { player } = game;
  const { boss, turret, height, invulnerable } = NPCS[npc.type];
  // Comes before the turret case, so with superGG a dominion turret is destroyed rather than
  // tipped over.
  if (player.superGG && npc.team === 'dominion' && !boss) {
    damageNpc(game, npc, 1000, { type: 'energy', attacker: player, dir });
    npc.vel = vscale(dir, 20);
    return;
  }
  if (turret) {
    tipTurret(game, npc, dir);
    return;
  }
  // The push uses only the level part of the direction, so looking down does not drive the target
  // into the floor.
  const flat = vnorm(vec(dir.x, 0, dir.z));
  npc.vel = vec(flat.x * 9, 3, flat.z * 9);
  npc.onGround = false;
  npc.knockT = 0.6;
  if (npc.type === 'roller' || npc.type === 'whirlpin') npc.thrown = true;
  if (!invulnerable) damageNpc(game, npc, height < 0.6 ? 12 : 4, { type: 'club', attacker: player, dir });
}

// ── Holding ──

export function hold(game: Game, ent: Npc | Prop, mode: 'use' | 'gravgun'): void {
  const { player } = game;
  // The player and the thing share this one record. Whoever lets go must clear both sides, or the
  // thing would stay out of traces and grips.
  player.held = { ent, isNpc: ent.kind === 'npc', mode, target: vcopy(ent.pos), yaw: player.yaw, stuck: 0 };
  ent.held = player.held;
  if (ent.kind === 'prop') {
    // What rested on the prop has to be woken, as its support is about to leave.
    wakeAbove(game, ent.box);
    ent.moved = true;
    ent.thrownBy = '';
    ent.tilt = { p: 0, r: 0 };
  }
  game.flags[`held:${ent.type}`] = game.flag(`held:${ent.type}`) + 1;
  if (ent.tag) game.flags[`held:${ent.tag}`] = 1;
  game.sound(mode === 'gravgun' ? 'gg_grab' : 'grab');
}

export function updateHeld(game: Game, dt: number): void {
  const { held } = game.player;
  if (!held) return;
  updateHeldTarget(game);
  // Updating the target may have let the thing go, and the movement below needs player.held.
  if (!game.player.held) return;
  if (held.ent.kind === 'npc') updateHeldNpc(game, dt);
  else followHand(game, held.ent, dt);
}

/**
 * Expects something to be held. A thing that has died is let go, apart from turrets, which can be
 * carried when dead.
 */
export function updateHeldTarget(game: Game): void {
  const { player } = game;
  const held = player.held!;
  const { ent } = held;
  if (ent.kind === 'npc' ? !ent.alive && !NPCS[ent.type].turret : ent.dead) {
    ent.held = undefined;
    player.held = undefined;
    return;
  }
  const half = ent.kind === 'npc' ? vec(0.4, 0.3, 0.4) : ent.half;
  // Larger things are held farther out: with a longest half side of 0.5 the reach is 1.6 by hand
  // and 1.95 with the gun.
  const reach = (held.mode === 'use' ? 1 : 1.35) + 1.2 * Math.max(half.x, half.y, half.z);
  const target = vadd(eye(player), aimDir(player), reach);
  target.y -= half.y + 0.15;
  // One cannot stand on what one holds.
  const lowest = player.pos.y - 0.3;
  if (target.y < lowest && distXZ(target, player.pos) < 0.9) target.y = lowest;
  held.target = target;
  held.yaw = player.yaw;
  // Props are let go after being stuck for more than 0.6; updateHeldNpc makes the same check for
  // npcs.
  if (ent.kind === 'prop' && held.stuck > 0.6) dropHeld(game, true);
}

function followHand(game: Game, prop: Prop, dt: number): void {
  const held = game.player.held!;
  const way = vsub(held.target, prop.pos);
  const share = Math.min(1, 14 * dt);
  // The prop covers a share of the gap each step, at no more than 9 per second: with dt at 0.02
  // and a gap of 1, the share is 0.28 but the move is cut to 0.18.
  const delta = vscale(way, share);
  const most = 9 * dt;
  const length = vlen(delta);
  const extra = obstaclesFor(game, prop, { reach: prop.half.x + 1.5 });
  const wide = Math.min(prop.half.x, prop.half.z);
  prop.yaw = held.yaw;
  game.world.moveBox(prop.pos, wide, prop.half.y * 2, length > most ? vscale(delta, most / length) : delta, extra);
  // The box has to follow the moved position, since traces and grips use prop.box.
  propBox(prop);
  prop.vel = vec();
  // Time spent more than 1.1 from the target adds up, and one step within reach sets it back to 0.
  held.stuck = dist(prop.pos, held.target) > 1.1 ? held.stuck + dt : 0;
}

export function updateHeldNpc(game: Game, dt: number): void {
  const held = game.player.held!;
  const npc = held.ent as Npc;
  const { radius = 0.3, height } = NPCS[npc.type];
  const delta = vscale(vsub(held.target, npc.pos), Math.min(1, 12 * dt));
  game.world.moveBox(npc.pos, radius, height, delta, obstaclesFor(game, npc, {}));
  npc.yaw = turnTo(npc.yaw, game.player.yaw, 5 * dt);
  // An npc may lag up to 2 behind before it counts as stuck, more than a prop may.
  held.stuck = dist(npc.pos, held.target) > 2 ? held.stuck + dt : 0;
  if (npc.type === 'whirlpin') heldWhirlpinHits(game, npc);
  if (held.stuck > 0.6) dropHeld(game, true);
}

/** With the gun by its strength, by hand by one's own. */
export function throwHeld(game: Game, byHand: number): void {
  // A byHand of 0 means the gun. Something must be held when this is called.
  const { player } = game;
  const held = player.held!;
  const { ent } = held;
  const way = aimDir(player);
  // Both sides are released before the launch, so the thing is free when it starts to fly.
  player.held = undefined;
  ent.held = undefined;
  player.cool = Math.max(player.cool, 0.3);
  game.flags.firedAt = game.time;
  game.sound(byHand ? 'throw' : 'gg_punt');
  noise(game, player.pos, byHand ? 4 : 12, player);
  if (ent.kind === 'npc') {
    launched(game, ent, vscale(way, 16));
    return;
  }
  // Thrown by hand at 7.5, a mass of 10 leaves at about 8.6, while a mass of 50 reaches the lower
  // limit and leaves at 4.5.
  const speed = byHand ? byHand * clamp(1.3 - ent.mass * 0.015, 0.6, 1.2) : launchSpeed(game, ent);
  Object.assign(ent, {
    vel: vadd(vscale(way, speed), vec(0, byHand ? 1.2 : 0.8, 0)),
    thrownBy: 'player',
    thrownT: 0,
    age: 0,
  });
  game.flags[`threw:${ent.type}`] = game.flag(`threw:${ent.type}`) + 1;
  wake(ent);
  // Whoever has come nearer than the thing is held gets it, too.
  const met = traceLine(game, eye(player), way, dist(eye(player), ent.pos), { ignore: ent })?.ent;
  if (met?.kind === 'npc' && areFoes(met.team, player.team)) hitBody(game, ent, met, vlen(ent.vel));
}

// ── What flies by itself ──

export function stepProjectiles(game: Game, dt: number): void {
  for (const one of game.projectiles) {
    one.t += dt;
    if (one.kind === 'rocket') flyRocket(game, one, dt);
    else tumble(game, one, dt);
    if (!one.dead && one.t >= one.fuse) burst(game, one);
  }
  // Spent projectiles are taken out only after the loop, so the list is not replaced while it is
  // being walked.
  if (game.projectiles.some(({ dead }) => dead)) game.projectiles = game.projectiles.filter(({ dead }) => !dead);
}

function flyRocket(game: Game, one: Projectile, dt: number): void {
  const speed = vlen(one.vel);
  // Steering lasts only while the living player has the rpg in hand; otherwise the rocket keeps
  // its course.
  if (one.guided && one.owner === game.player && !game.player.dead && game.player.cur === 'rpg') {
    const [from, way] = away(game);
    const aim = traceLine(game, from, way, 200, { ignore: game.player })?.point ?? vadd(from, way, 200);
    const wish = vscale(vnorm(vsub(aim, one.pos)), speed);
    // Turns part of the way towards the aim, then restores the length, so steering changes the
    // direction but not the speed.
    one.vel = vscale(vnorm(vadd(one.vel, vsub(wish, one.vel), Math.min(1, 3.5 * dt))), speed);
  }
  const way = vnorm(one.vel);
  const hit = traceLine(game, one.pos, way, speed * dt + 0.1, { ignore: one.owner, player: one.owner !== game.player });
  one.pos = vadd(one.pos, one.vel, dt);
  game.fx.smoke(one.pos, 1, [0.6, 0.6, 0.6], 0.15);
  if (hit) {
    // Set back a little from the surface, so that the blast starts in front of it and not inside.
    one.pos = vadd(hit.point, way, -0.15);
    burst(game, one);
  }
}

function tumble(game: Game, one: Projectile, dt: number): void {
  one.vel.y -= GRAVITY * dt;
  const speed = vlen(one.vel);
  // Avoids dividing by a speed of almost nothing.
  if (speed < 0.02) return;
  const way = vscale(one.vel, 1 / speed);
  const hit = traceLine(game, one.pos, way, speed * dt + 0.08, {
    ignore: one.owner,
    player: one.owner !== game.player,
  });
  if (!hit) {
    one.pos = vadd(one.pos, one.vel, dt);
    return;
  }
  // Kept just off the surface, so the next trace does not begin inside it.
  one.pos = vadd(hit.point, hit.n, 0.09);
  if (one.kind !== 'grenade') {
    burst(game, one, hit);
    return;
  }
  const into = one.vel.x * hit.n.x + one.vel.y * hit.n.y + one.vel.z * hit.n.z;
  // Takes away the speed into the surface and gives back 0.35 of it, then slows the whole. Falling
  // on flat ground at (3, -4, 0), into is -4, the bounce gives (3, 1.4, 0), and after the factor
  // 0.72 about (2.16, 1.01, 0).
  one.vel = vscale(vadd(one.vel, hit.n, -1.35 * into), hit.n.y > 0.7 ? 0.72 : 0.85);
  if (Math.abs(into) > 1) game.sound('grenade_bounce', one.pos, 0.5);
  // On fairly level ground a slow grenade is stopped, which ends the small bounces.
  if (hit.n.y > 0.7 && speed < 0.8) one.vel = vec();
}

function burst(game: Game, one: Projectile, hit?: Traced): void {
  // Marked first, so stepProjectiles neither bursts it a second time in the same step nor keeps
  // it.
  one.dead = true;
  if (one.kind === 'lurepod') baitLanded(game, one.pos);
  else if (one.kind === 'spit') {
    game.fx.blood(one.pos, undefined, 'yellow');
    // Spit hurts only by touch: when its fuse runs out in the air there is no hit and no damage.
    if (hit) applyHit(game, hit, 8, { type: 'impact', ...(one.owner && { attacker: one.owner }), dir: vnorm(one.vel) });
  } else
    explode(
      game,
      one.pos,
      one.kind === 'rocket' ? WEAPONS.rpg.damage : WEAPONS.grenade.damage,
      one.kind === 'rocket' ? 4.5 : 6,
      one.owner,
      one.kind === 'rocket' ? 'rpg' : 'grenade',
    );
}

// ── The squad ──

/** Sends those who follow to the place one looks at; whoever waits there comes back. */
function commandSquad(game: Game): void {
  const squad = game.npcs.filter(({ alive, inSquad }) => alive && inSquad);
  if (squad.length === 0) return;
  // Only when every member already has a place to hold are they called back; if even one is
  // following, all are sent.
  const isWaiting = squad.every(({ hold: at }) => at);
  const [from, way] = away(game);
  const at = traceLine(game, from, way, 40, { ignore: game.player })?.point;
  game.sound('squad');
  for (const [index, npc] of squad.entries()) {
    npc.way = undefined;
    // Looking at nothing within 40 also calls them back.
    if (isWaiting || !at) npc.hold = undefined;
    else {
      const aside = forward(game.player.yaw + Math.PI / 2);
      // They line up across the view, 1.5 apart and centred on the point: three of them stand at
      // -1.5, 0 and 1.5.
      const spot = vadd(at, aside, (index - (squad.length - 1) / 2) * 1.5);
      npc.hold = vec(spot.x, game.world.spawnY(spot.x, spot.z), spot.z);
    }
  }
}

/**
 * An undefined count means the weapon has no magazine or no ammunition kind, which is different
 * from 0, an empty one.
 */
export const ammoOf = ({ player }: Game, id: WeaponId): { clip: number | undefined; left: number | undefined } => {
  const { clip, ammo } = WEAPONS[id];
  return { clip: clip ? (player.clip[id] ?? 0) : undefined, left: ammo ? (player.ammo[ammo as Ammo] ?? 0) : undefined };
};
export { PR, PROPS };

export function heldWhirlpinHits(game: Game, npc: Npc): void {
  for (const other of game.npcs) {
    if (other === npc || !other.alive || other.team === 'player' || other.team === 'rebel' || other.team === 'pet')
      continue;
    // Each victim can be cut again only after 0.3, since its own cutT records the last cut;
    // otherwise the damage would land at every step of contact.
    if (dist(chest(other), npc.pos) > (NPCS[other.type].radius ?? 0.34) + 0.6 || game.time - other.cutT < 0.3) continue;
    other.cutT = game.time;
    damageNpc(game, other, 15, { type: 'slash', attacker: game.player });
    game.sound('whirlpin_cut', other.pos);
  }
}
