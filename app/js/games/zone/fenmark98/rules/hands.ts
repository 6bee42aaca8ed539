/*
 * Runs what the player's hands do: reloading, firing, stabbing and throwing. updateHands is the
 * step function: it cools the timers, finishes a due reload, works out aim and then lets at most
 * one shot, stab or grenade go. Its state lives on game.player (reloadFor, fireCd, burst,
 * triggerHeld) and on the held item (mag, ammoType, cond, mode). A reload comes in two halves:
 * startReload only sets a timer, and finishReload moves the rounds when it ends. Loose rounds are
 * bag items named ammo_ plus the calibre.
 */
import type { Actor, Item } from '../records.ts';
import { damageActor, hostileToPlayer, noise } from './actors.ts';
import {
  addItem,
  countItem,
  hasItem,
  inSlot,
  itemOf,
  removeItem,
  selectSlot,
  type WeaponStats,
  weaponStats,
} from './bag.ts';
import { away, DT } from './clock.ts';
import type { Game } from './game.ts';
import { CALIBRES } from './items.ts';
import { bloodAt, burst, fly, hitActors, type Triple } from './shots.ts';

// ── To load ──

export function unloadWeapon(game: Game, item: Item): void {
  // Rounds go back under the item's present ammoType, so call this before changing ammoType, or
  // they return as another calibre.
  if (item.mag && item.ammoType) addItem(game, `ammo_${item.ammoType}`, item.mag);
  item.mag = 0;
}

export function startReload(game: Game, item: Item, stats = weaponStats(item)) {
  const { player } = game;
  if (player.reloadFor !== null || !stats.mag) return;
  const carried = (calibre: string) => countItem(game, `ammo_${calibre}`) > 0;
  // When the bag has none of the loaded calibre, the first carried one in stats.ammo order takes
  // its place, and rounds still in the weapon are returned first.
  if (!item.ammoType || !carried(item.ammoType)) {
    const other = stats.ammo.find(carried);
    if (!other) return game.msg('Нет патронов.', '#e0a060');
    unloadWeapon(game, item);
    item.ammoType = other;
  }
  const missing = stats.mag - (item.mag ?? 0);
  if (missing <= 0) return;
  // Shell by shell, eight missing rounds take 4 seconds and a single one takes the floor of 0.6.
  player.reload = stats.shellReload ? Math.max(0.6, missing * 0.5) : stats.reload;
  player.reloadFor = item.uid;
  player.aim = false;
  const kind = stats.npc === 'shotgun' ? 'shotgun' : stats.slot === 'pistol' ? 'pistol' : 'rifle';
  game.sound2d(`reload_${kind}`);
}

export function finishReload(game: Game): void {
  const { player } = game;
  const item = itemOf(game, player.reloadFor);
  // Cleared before the checks below, so an item that is gone cannot leave the player reloading
  // forever.
  player.reloadFor = null;
  if (!item?.ammoType) return;
  // Counted now, not at the start: with 5 rounds missing and 3 in the bag, 3 are loaded.
  const rounds = Math.min(weaponStats(item).mag - (item.mag ?? 0), countItem(game, `ammo_${item.ammoType}`));
  if (rounds <= 0) return;
  item.mag = (item.mag ?? 0) + rounds;
  removeItem(game, `ammo_${item.ammoType}`, rounds);
}

// ── To fire ──

export const activeWeapon = (game: Game): Item | undefined => {
  const { active } = game.player;
  return active === 'none' || active === 'grenade' ? undefined : inSlot(game, active);
};

function pullTrigger(game: Game, item: Item, stats: WeaponStats): void {
  const { player, rng } = game;
  if (stats.melee) {
    knifeAttack(game, stats);
    return;
  }
  if (!item.mag) {
    player.burst = 0;
    // triggerHeld still tells of the previous step, so a held trigger that runs dry stays silent;
    // a new press clicks and starts the reload.
    if (player.triggerHeld) return;
    game.sound2d('empty');
    startReload(game, item, stats);
    return;
  }
  const { cond = 1 } = item;
  // At cond 0.2 the chance is 0.4 * 0.08 = 0.032 a shot. A jam costs 1.1 seconds but no round.
  if (cond < 0.6 && rng.chance((0.6 - cond) * 0.08)) {
    player.fireCd = 1.1;
    player.burst = 0;
    game.sound2d('jam');
    game.msg('Клин! Оружие грязное.', '#e8905a');
    return;
  }
  item.mag--;
  item.cond = Math.max(0, cond - 0.0006 * stats.wear);
  player.fireCd = 60 / stats.rpm;
  const calibre = CALIBRES[item.ammoType ?? ''];
  const moving = Math.hypot(player.vx, player.vy) / 5;
  // Standing still with a clean weapon, the factor is 1.6 from the hip and 0.6 at full aim; a
  // speed of 5 adds 1. Drink adds its share whatever the weapon.
  const spread =
    stats.spread * (1.6 - player.aimK + moving - 0.3 * player.crouch) * (1.4 - 0.4 * cond) + player.drunk * 0.0004;
  for (let shot = 0; shot < (stats.pellets ?? 1); shot++) {
    // The square root spreads hits evenly over the circle; without it they would crowd the middle.
    const astray = Math.sqrt(rng()) * spread;
    const turn = rng() * Math.PI * 2;
    const direction = game.aimDir(Math.cos(turn) * astray, Math.sin(turn) * astray);
    fly(game, eyeOf(game), direction, stats.range, {
      by: 'player',
      damage: stats.dmg * (calibre?.dmg ?? 1),
      pierce: calibre?.pierce ?? 0,
    });
  }
  if (item.ammoType === 'flare') flare(game);
  const kick = stats.kick * (player.aimK ? 0.011 : 0.016);
  player.pitch = Math.min(1.45, player.pitch + kick);
  player.yaw += rng.range(-0.5, 0.5) * kick;
  player.kick = stats.kick;
  game.sound2d(`fire_${item.id}`);
  game.emit({ type: 'shot', weapon: item.id });
  noise(game, player.x, player.y, stats.silent ? 12 : 95, 'player');
}

/** Red light over the reeds: beasts go home, and friends come to see who needs them. */
function flare(game: Game): void {
  const { player } = game;
  burst(game, [player.x, player.y, player.z + 9], 'fire', 40, 4);
  for (const actor of game.near) {
    if (actor.dead || actor.static || away(actor, player) > 70) continue;
    // Beasts forget their target and head home; others join only if mortal, not hostile to the
    // player and without a target.
    if (actor.faction === 'monster')
      Object.assign(actor, { target: null, lastSeen: null, goal: { x: actor.home.x, y: actor.home.y } });
    else if (!actor.immortal && actor.target === null && !hostileToPlayer(game, actor))
      Object.assign(actor, { alert: 1, lastSeen: { x: player.x, y: player.y, t: game.realTime } });
  }
}

const eyeOf = (game: Game): Triple => [game.player.x, game.player.y, game.eyeZ()];

export function updateHands(game: Game, fire: boolean, aim: boolean): void {
  const { player } = game;
  player.fireCd = Math.max(0, player.fireCd - DT);
  player.boltCd = Math.max(0, player.boltCd - DT);
  player.grenadeCd = Math.max(0, player.grenadeCd - DT);
  player.kick = Math.max(0, player.kick - DT * 8);
  player.switchT = Math.max(0, player.switchT - DT);
  if (player.reloadFor !== null) {
    player.reload = Math.max(0, player.reload - DT);
    if (player.reload === 0) finishReload(game);
  }
  const item = activeWeapon(game);
  const stats = item && weaponStats(item);
  player.aim = aim && !!stats && !stats.melee && player.reloadFor === null && player.switchT === 0;
  // Full aim takes 0.2 seconds to reach, and as long to lose.
  player.aimK = Math.min(1, Math.max(0, player.aimK + (player.aim ? DT : -DT) * 5));
  const isFree = player.reloadFor === null && player.switchT === 0 && player.fireCd === 0;
  if (player.active === 'grenade') {
    if (fire && !player.triggerHeld && player.grenadeCd === 0 && player.switchT === 0) throwGrenade(game);
  } else if (item && stats && isFree) {
    const mode = stats.modes[(item.mode ?? 0) % stats.modes.length]!;
    // A press sets the whole burst, which then runs on without the trigger, one shot each time
    // fireCd reaches zero.
    if (fire && !player.triggerHeld && mode > 1) player.burst = mode;
    if (player.burst > 0) {
      player.burst--;
      pullTrigger(game, item, stats);
    } else if (fire && (mode === 0 || !player.triggerHeld)) pullTrigger(game, item, stats);
  }
  // Must stay last, since the code above compares fire with the previous step. A single-shot press
  // made during the cooldown is therefore lost until the trigger is released.
  player.triggerHeld = fire;
}

/** A weapon that fires in one way only takes other rounds instead: shot, slugs, flares. */
function nextCalibre(game: Game, item: Item) {
  const stats = weaponStats(item);
  const carried = stats.ammo.filter((calibre) => countItem(game, `ammo_${calibre}`) > 0 && calibre !== item.ammoType);
  const at = stats.ammo.indexOf(item.ammoType ?? '');
  // Takes the next carried calibre in stats.ammo order, then wraps round: with all three carried,
  // 12x76 leads to flare, and flare to 12x70.
  const next = carried.find((calibre) => stats.ammo.indexOf(calibre) > at) ?? carried[0];
  if (!next || game.player.reloadFor !== null) return;
  unloadWeapon(game, item);
  item.ammoType = next;
  game.msg(`Заряжаем: ${CALIBRES[next]!.name}`, '#c8c0a0');
  startReload(game, item, stats);
}

export function nextMode(game: Game) {
  const item = activeWeapon(game);
  if (!item) return;
  const { modes } = weaponStats(item);
  if (modes.length < 2) return nextCalibre(game, item);
  item.mode = ((item.mode ?? 0) + 1) % modes.length;
  game.sound2d('click');
  const names: Record<number, string> = { 0: 'очередь', 1: 'по одному', 3: 'по три' };
  game.msg(`Огонь: ${names[modes[item.mode]!]}`, '#c8c0a0');
}

export function knifeAttack(game: Game, stats: WeaponStats): void {
  const { player } = game;
  // Set before the hit test, so a miss costs the same wait: 60 / 90, about 0.67 seconds, at 90
  // rpm.
  player.fireCd = 60 / stats.rpm;
  game.sound2d('knife');
  game.emit({ type: 'knife' });
  const eye = eyeOf(game);
  const hit = hitActors(game, eye, game.aimDir(0, 0), stats.range, 'player');
  if (!hit) return;
  damageActor(game, hit.actor, { amount: stats.dmg * (hit.isHead ? 1.6 : 1), kind: 'melee', by: 'player' });
  bloodAt(game, ...hit.at);
}

// ── To throw ──

function launch(game: Game, kind: 'bolt' | 'grenade', rise: number, speed: number, life: number): void {
  const { player } = game;
  const [dx, dy, dz] = game.aimDir(0, rise);
  // The throw inherits the player's own sideways speed, so one made on the run flies farther
  // forward.
  game.projectiles.push({
    kind,
    x: player.x + dx * 0.4,
    y: player.y + dy * 0.4,
    z: game.eyeZ() - 0.1 + dz * 0.4,
    vx: dx * speed + player.vx,
    vy: dy * speed + player.vy,
    vz: dz * speed,
    life,
    bounces: 0,
    src: 'player',
  });
  game.emit({ type: 'throw', what: kind });
}

export function throwBolt(game: Game): void {
  const { player } = game;
  if (player.boltCd > 0) return;
  player.boltCd = 0.7;
  launch(game, 'bolt', 0.18, 13, 7);
  game.stats.bolts++;
  game.sound2d('throw', 0.5);
}

export function throwGrenade(game: Game) {
  const { player } = game;
  if (player.grenadeCd > 0) return;
  if (!hasItem(game, 'f1')) return game.msg('Нет гранат.', '#e0a060');
  // The refusals come before anything is spent, so a refused throw costs neither grenade nor
  // cooldown.
  if (game.inSafeZone()) return;
  player.detectorOut = false;
  removeItem(game, 'f1');
  player.grenadeCd = 1.2;
  launch(game, 'grenade', 0.2, 15, 3.6);
  game.sound2d('pin');
  if (player.active === 'grenade' && !hasItem(game, 'f1')) selectSlot(game, 'grenade');
}

export const reachOf = (actor: Actor): number => (actor.kind === 'human' ? 1.6 : 0.9);
