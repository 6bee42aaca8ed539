/*
 * Lays out the level's items, lets players take them and brings them back after a while, and
 * handles what players drop or use. Level items stay in `game.items` and only switch between
 * active and waiting, while dropped ones live in `game.dropped` until taken or expired.
 * `touchItems` asks `canGrab` before it calls `pickup`, and `pickup` itself checks nothing, so a
 * caller has to decide first whether the player may have the item.
 */
import { ITEM_MAXS, ITEM_MINS, TICK, vma } from './core.ts';
import type { Game } from './game.ts';
import { areTouching, pickSpawn, teleport } from './life.ts';
import type { DroppedItem, Item, Player } from './records.ts';
import { type ItemKey, itemOf, itemOfWeapon, MAX_AMMO, WP } from './tables.ts';

/**
 * Powerups first appear when `game.time` reaches this; everything else lies there from the start.
 */
const firstPowerup = 30;
const layingTime = 30;

export function placeItems(game: Game): void {
  game.items = game.world.items.map(({ key, pos }) => {
    const def = itemOf(key);
    const isLater = def.type === 'powerup';
    return { key, def, pos, active: !isLater, taken: 0, respawnAt: isLater ? firstPowerup : 0 };
  });
}

export function stepItems(game: Game): void {
  const { time, world } = game;
  for (const item of game.items) {
    if (item.active || time < item.respawnAt) continue;
    item.active = true;
    game.emit({ t: 'respawn', item });
  }
  // Expired items go before anything is moved or can be touched in this step.
  game.dropped = game.dropped.filter(({ until }) => time < until);
  for (const item of game.dropped) {
    // A velocity of exactly zero marks an item that has come to rest; it is neither pulled down
    // nor traced again.
    if (!item.vel[0] && !item.vel[1] && !item.vel[2]) continue;
    item.vel[2] -= 800 * TICK;
    const trace = world.trace(item.pos, vma(item.pos, TICK, item.vel), ITEM_MINS, ITEM_MAXS);
    item.pos = trace.endpos;
    // On a floor it stops dead. A wall takes only the sideways speed, so it slides down, and a
    // ceiling cuts off the rise. With no normal given, the hit counts as a floor.
    if (trace.fraction < 1) item.vel = (trace.normal?.[2] ?? 1) > 0.7 ? [0, 0, 0] : [0, 0, Math.min(0, item.vel[2])];
  }
}

// ── Taking ──

const isFirmer = (p: Player, most: number) => p.health < most;

export function canGrab(p: Player, { def }: Pick<Item, 'def'>): boolean {
  if (def.type === 'ammo') return p.ammo[def.wp!]! < MAX_AMMO;
  if (def.type === 'armor') return p.armor < 200;
  // Health with a `max` of 200 can be taken up to 200, the rest only below 100, so nobody uses up
  // an item that would do nothing for him.
  if (def.type === 'health') return isFirmer(p, def.max === 200 ? 200 : 100);
  if (def.type === 'holdable') return !p.holdable;
  return true;
}

const isTouched = ({ ps }: Player, { pos }: Item) =>
  areTouching(ps.origin, ps.mins, ps.maxs, pos, ITEM_MINS, ITEM_MAXS);

export function touchItems(game: Game, p: Player): void {
  const { time } = game;
  for (const item of game.items) {
    if (!item.active || !isTouched(p, item) || !canGrab(p, item)) continue;
    pickup(game, p, item, false);
    item.active = false;
    item.taken++;
    item.respawnAt = time + item.def.respawn;
  }
  // Backwards, because `splice` shifts the later entries down and a forward loop would skip one.
  for (let at = game.dropped.length - 1; at >= 0; at--) {
    const item = game.dropped[at]!;
    // It starts at its owner's own position, so without this pause he could take it back at once.
    if (item.owner === p.id && time - item.dropTime < 0.5) continue;
    if (!isTouched(p, item) || !canGrab(p, item)) continue;
    pickup(game, p, item, true);
    game.dropped.splice(at, 1);
  }
}

export function pickup(game: Game, p: Player, item: Item | DroppedItem, dropped: boolean): void {
  const { def, key } = item;
  const { time } = game;
  // A dropped item carries its own amount: rounds for a weapon, seconds for a powerup. The
  // comparison is with `undefined`, so a carried 0 counts as 0 and does not fall back on the
  // default.
  const found = dropped && 'ammo' in item && item.ammo !== undefined ? item.ammo : def.amount;
  p.stats.items++;
  if (def.type === 'weapon') {
    const wp = def.wp!;
    // Read before the flag is set below, since the amount of ammunition and the change of weapon
    // both depend on it.
    const isNew = !p.weapons[wp];
    p.weapons[wp] = true;
    // Whoever has the weapon gets only a little from another one.
    p.ammo[wp] = Math.min(MAX_AMMO, p.ammo[wp]! + (isNew || dropped ? found : Math.ceil(found / 2)));
    // Only a player without `ai` is switched over, and only from a weapon numbered no higher than
    // the machine gun and while he is not firing.
    if (isNew && !p.ai && p.weapon <= WP.MACHINEGUN && !p.firing) p.nextWeapon = wp;
  } else if (def.type === 'ammo') p.ammo[def.wp!] = Math.min(MAX_AMMO, p.ammo[def.wp!]! + found);
  else if (def.type === 'armor') p.armor = Math.min(200, p.armor + found);
  else if (def.type === 'health') p.health = Math.min(def.max ?? 100, p.health + found);
  else if (def.type === 'powerup') p.powerups[def.power!] = Math.max(time, p.powerups[def.power!]) + found;
  else p.holdable = def.hold;
  game.emit({ t: 'pickup', p, key, dropped });
}

// ── Losing ──

export function dropItem(game: Game, p: Player, key: ItemKey, extra: Partial<DroppedItem> = {}): DroppedItem {
  const { rng, time } = game;
  const yaw = p.ps.yaw + rng.crandom() * 0.6;
  const [x, y, z] = p.ps.origin;
  // `extra` is spread last, so a caller can add ammunition or replace the lifetime set here.
  const item: DroppedItem = {
    key,
    def: itemOf(key),
    active: true,
    taken: 0,
    respawnAt: 0,
    id: `d${game.nextId++}`,
    pos: [x, y, z + 8],
    vel: [150 * Math.cos(yaw), 150 * Math.sin(yaw), 200],
    dropTime: time,
    owner: p.id,
    spin: rng() * 6,
    dropped: true,
    until: time + layingTime,
    ...extra,
  };
  game.dropped.push(item);
  return item;
}

/** The dead leave their weapon, and what was left of their powers. */
export function dropBelongings(game: Game, p: Player): void {
  if (game.mod === 'instagib') return;
  const key = itemOfWeapon[p.weapon];
  // An empty weapon is not left behind, nor is the machine gun.
  if (key && p.weapon !== WP.MACHINEGUN && p.ammo[p.weapon]) dropItem(game, p, key, { ammo: p.ammo[p.weapon]! });
  for (const power of ['quad', 'battlesuit', 'regen'] as const) {
    // Whole seconds only: 12.7 left become 12, and less than one second leaves nothing. The item
    // then lies for as many seconds as it grants.
    const left = Math.floor(p.powerups[power] - game.time);
    if (left >= 1) dropItem(game, p, power, { ammo: left, until: game.time + left });
  }
}

// ── Using ──

export function useHoldable(game: Game, p: Player): void {
  const { holdable } = p;
  if (!holdable) return;
  p.holdable = undefined;
  if (holdable === 'medkit') {
    // Lifts health to 125 but never lowers it when there is more.
    p.health = Math.max(p.health, 125);
    game.emit({ t: 'use_medkit', p });
    return;
  }
  // His own position is the one to avoid, so the choice falls among the farther half of the free
  // spots.
  const { pos, yaw } = pickSpawn(game, p, p.ps.origin);
  teleport(game, p, [pos[0], pos[1], pos[2] - 25], yaw);
}

const bestFirst = [WP.RAILGUN, WP.LIGHTNING, WP.ROCKET, WP.PLASMA, WP.SHOTGUN, WP.BFG, WP.MACHINEGUN, WP.GRENADE];

/**
 * The test is against 0, so the -1 given to the railgun in instagib counts as loaded. The gauntlet
 * is left when nothing else can fire.
 */
export const bestWeapon = (p: Player): number =>
  bestFirst.find((wp) => p.weapons[wp] && p.ammo[wp] !== 0) ?? WP.GAUNTLET;

export function giveAll(p: Player): void {
  for (let wp = 1; wp <= 9; wp++) {
    p.weapons[wp] = true;
    if (wp > 1) p.ammo[wp] = MAX_AMMO;
  }
  p.health = p.armor = 200;
}
