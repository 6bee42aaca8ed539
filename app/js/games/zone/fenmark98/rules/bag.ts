/*
 * Keeps what the player carries: items are made from the tables, merged into or split off stacks,
 * moved between the bag, the slots, the ground and other lists, and reckoned into weight,
 * protection and weapon numbers. A slot holds the uid of an item that itself stays in
 * `player.inv`, so a whole item leaves the bag through `removeInstance`, which empties its slot
 * first. The hand follows the slots, and changes of `player.active` go through `setHand`.
 */
import type { Hand, Item, Protection, SlotName, Stash, WeaponDef } from '../records.ts';
import { formatMoney } from './clock.ts';
import type { Game } from './game.ts';
import {
  ARTIFACTS,
  BELT,
  CALIBRES,
  CONSUMABLES,
  ITEMS,
  OUTFITS,
  stacks,
  TWO_HANDED,
  UPGRADES,
  WEAPONS,
} from './items.ts';

/**
 * Overrides for a new item: `cond` and `upg` count for weapons and outfits, `mag` for weapons
 * alone.
 */
export interface Extra {
  cond?: number;
  mag?: number;
  upg?: string[];
  /** Whatever else its record shall have. */
  keep?: Partial<Item>;
}

/**
 * An id missing from `ITEMS` throws here; `makeItem` checks beforehand and names the id in its
 * error.
 */
const isStack = (id: string) => stacks.has(ITEMS[id]!.type);

// ── To make, to add, to take away ──

export function makeItem(game: Game, id: string, count = 1, extra: Extra = {}): Item {
  const def = ITEMS[id];
  if (!def) throw new Error(`item ${id}`);
  // A kind that does not stack gets a count of 1 whatever was asked, so three of them need three
  // calls.
  const item: Item = { uid: game.uid++, id, count: isStack(id) ? count : 1 };
  if (def.type === 'weapon') {
    const { mag, ammo } = WEAPONS[id]!;
    Object.assign(item, {
      cond: extra.cond ?? 0.9,
      mag: extra.mag ?? mag,
      ammoType: ammo[0] ?? null,
      mode: 0,
      upg: extra.upg ?? [],
    });
  }
  if (def.type === 'outfit') Object.assign(item, { cond: extra.cond ?? 0.95, upg: extra.upg ?? [] });
  // Applied last, so `keep` wins over what was set above, the uid and the count included.
  return Object.assign(item, extra.keep);
}

/** Joins a stack of its kind, or lies beside the others. */
export function join(list: Item[], item: Item): Item {
  // Stacks match by id alone. The newcomer gives up its count and its uid is lost, so callers must
  // go on with the returned item.
  const stack = isStack(item.id) ? list.find(({ id }) => id === item.id) : undefined;
  if (!stack) {
    list.push(item);
    return item;
  }
  stack.count += item.count;
  return stack;
}

/**
 * Returns the item as it now lies in the bag, perhaps an older stack larger than `count`. The
 * event goes out after the item is in, so `onQuestItem` already finds it there.
 */
export function addItem(game: Game, id: string, count = 1, extra?: Extra): Item {
  const item = addInstance(game, makeItem(game, id, count, extra));
  if (ITEMS[id]!.type === 'quest') game.emit({ type: 'questItem', id });
  return item;
}

export const addInstance = (game: Game, item: Item): Item => join(game.player.inv, item);

/**
 * Clears what refers to this uid but leaves the item in the bag, which is all that `unequip`
 * needs.
 */
export function dropFromSlots(game: Game, uid: number): void {
  const { player } = game;
  for (const slot of Object.keys(player.slots) as SlotName[]) {
    if (player.slots[slot] !== uid) continue;
    player.slots[slot] = null;
    // The hand is emptied with its slot, or `active` would name a slot with nothing in it.
    if (player.active === slot) setHand(game, 'none', 0.3);
    if (player.holstered === slot) player.holstered = 'none';
    if (slot === 'detector') player.detectorOut = false;
  }
}

/**
 * Takes up to `count` over several entries and tells whether that much was found. Asked for 5 with
 * 3 in the bag, it removes the 3 and returns false.
 */
export function removeItem(game: Game, id: string, count = 1): boolean {
  let left = count;
  // Walks a copy, because `removeInstance` splices the bag itself and the loop would skip the
  // entry after a removed one.
  for (const item of [...game.player.inv]) {
    if (item.id !== id || left <= 0) continue;
    const taken = Math.min(item.count, left);
    removeInstance(game, item, taken);
    left -= taken;
  }
  return left <= 0;
}

/** The item itself, or a part split off its stack. */
export function removeInstance(game: Game, item: Item, count = item.count): Item | undefined {
  const { inv } = game.player;
  const place = inv.indexOf(item);
  if (place < 0 || count <= 0) return;
  // From a stack of 30, a count of 12 leaves 18 under the old uid and hands out 12 under a new
  // one. A count of 30 or more moves the entry whole.
  if (isStack(item.id) && count < item.count) {
    item.count -= count;
    return { ...item, uid: game.uid++, count };
  }
  dropFromSlots(game, item.uid);
  inv.splice(place, 1);
  return item;
}

export const countItem = (game: Game, id: string): number =>
  game.player.inv.reduce((sum, item) => sum + (item.id === id ? item.count : 0), 0);
export const hasItem = (game: Game, id: string): boolean => countItem(game, id) > 0;
export const itemOf = (game: Game, uid: number | null): Item | undefined =>
  uid === null ? undefined : game.player.inv.find((item) => item.uid === uid);
export const inSlot = (game: Game, slot: SlotName): Item | undefined => itemOf(game, game.player.slots[slot]);

// ── What it weighs and does ──

export function itemWeight(item: Item): number {
  const { type, weight, caliber } = ITEMS[item.id]!;
  // Rounds weigh by their calibre, not by the weight in their own row.
  if (type === 'ammo') return CALIBRES[caliber!]!.weight * item.count;
  // A weapon weighs more with a loaded magazine; without a known calibre the rounds add nothing.
  if (type === 'weapon') return weight + (item.mag ?? 0) * (CALIBRES[item.ammoType ?? '']?.weight ?? 0);
  if (type !== 'outfit') return (weight ?? 0) * item.count;
  // Upgrades may lighten an outfit, but not below 0.5: a weight of 3 with −2.8 of upgrades counts
  // as 0.5, not 0.2.
  return Math.max(0.5, weight + upgradesOf(item, 'outfit').reduce((sum, { fx }) => sum + (fx.weight ?? 0), 0));
}

export const totalWeight = (game: Game): number => game.player.inv.reduce((sum, item) => sum + itemWeight(item), 0);
export const maxWeight = (game: Game): number => 38 + outfitStats(game).carry;

/**
 * An unknown upgrade id drops out: `find` gives undefined, `?? []` makes that an empty list, and
 * `flatMap` swallows it.
 */
const upgradesOf = (item: Item, what: 'outfit' | 'weapon') =>
  (item.upg ?? []).flatMap((id) => UPGRADES[what].find((upgrade) => upgrade.id === id) ?? []);

export const beltArtifacts = (game: Game): Item[] => BELT.flatMap((slot) => inSlot(game, slot) ?? []);

export function outfitStats(game: Game): Protection {
  const worn = inSlot(game, 'outfit');
  const { armor, burn, shock, chem, carry } = OUTFITS[worn?.id ?? 'none']!;
  // A fresh object, since the sums below would otherwise change the row in `OUTFITS`.
  const stats: Protection = { armor, burn, shock, chem, carry };
  const add = (effects: Readonly<Partial<Record<string, number>>>) => {
    // Reads just the keys of `stats`, so an upgrade's `weight` is passed over here and counted in
    // `itemWeight`.
    for (const key of Object.keys(stats) as (keyof Protection)[]) stats[key] += effects[key] ?? 0;
  };
  if (worn) {
    for (const { fx } of upgradesOf(worn, 'outfit')) add(fx);
    // Wear lowers armour alone, after the upgrades and before the belt. Armour 50 at condition 0.5
    // becomes 50 × 0.7 = 35, and artifacts then add their full figure.
    stats.armor *= 0.4 + 0.6 * (worn.cond ?? 1);
  }
  for (const { id } of beltArtifacts(game)) add(ARTIFACTS[id]!.fx as Record<string, number>);
  return stats;
}

export type WeaponStats = WeaponDef & { wear: number };
/**
 * Kept as long as the item object lives, and renewed when its number of upgrades changes. The same
 * `stats` object is handed out again and again, so callers must not write into it.
 */
const reckoned = new WeakMap<Item, { upgrades: number; stats: WeaponStats }>();

export function weaponStats(item: Item): WeaponStats {
  const known = reckoned.get(item);
  const upgrades = item.upg?.length ?? 0;
  if (known?.upgrades === upgrades) return known.stats;
  const stats = { ...WEAPONS[item.id]! } as WeaponStats;
  const numbers = stats as unknown as Record<string, number>;
  for (const { fx } of upgradesOf(item, 'weapon'))
    for (const [key, value] of Object.entries(fx)) {
      // Effects are factors: a magazine of 8 times 1.2 is 9.6, rounded to 10. `wear` is set
      // outright instead, and a number the weapon lacks starts from 0 and stays there.
      if (key === 'mag') stats.mag = Math.round(stats.mag * value);
      else if (key === 'wear') stats.wear = value;
      else numbers[key] = (numbers[key] ?? 0) * value;
    }
  stats.wear ||= 1;
  reckoned.set(item, { upgrades, stats });
  return stats;
}

const sips = new Set(['vodka', 'energy', 'tea', 'kompot']);
const bites = new Set(['bread', 'sausage', 'conserva', 'vobla', 'sgushch', 'pickles', 'honey']);

export function useConsumable(game: Game, id: string): boolean {
  const consumable = CONSUMABLES[id];
  // One piece must really leave the bag before its effects are applied.
  if (!consumable || !removeItem(game, id)) return false;
  const { player } = game;
  const { health = 0, bleed = 0, rad = 0 } = consumable.use;
  player.healT += health;
  player.bleed = Math.max(0, player.bleed + 3 * bleed);
  // The sign turns round: a `rad` of −20 adds 20 to the cure.
  player.radCure -= rad;
  for (const need of ['food', 'stamina', 'drunk'] as const)
    player[need] = Math.min(100, Math.max(0, player[need] + (consumable.use[need] ?? 0)));
  game.sound2d(sips.has(id) ? 'drink' : bites.has(id) ? 'eat' : 'medkit');
  game.msg(`Использовано: ${consumable.name}`, '#b8d8a0');
  return true;
}

/** A field repair: good enough to go on, never as good as a mechanic's. */
export function useRepairKit(game: Game, item: Item): boolean {
  // A thing without a condition counts as whole and is turned away before a kit is spent.
  const { cond = 1 } = item;
  if (cond >= 0.8) {
    game.msg('В поле тут больше ничего не сделать. К мастеру.', '#c8c0a0');
    return false;
  }
  if (!removeItem(game, 'repair_kit')) return false;
  // From 0.3 it rises to 0.5, but from 0.7 only to 0.8.
  item.cond = Math.min(0.8, cond + 0.2);
  game.sound2d('repair');
  game.msg(`Починено: ${ITEMS[item.id]!.name}`, '#b8d8a0');
  return true;
}

// ── Slots and hands ──

export function equip(game: Game, item: Item): boolean {
  const { player } = game;
  const { type } = ITEMS[item.id]!;
  // An artifact takes the first free belt place; with the belt full there is no slot, and the call
  // returns false.
  const slot: SlotName | undefined =
    type === 'weapon'
      ? WEAPONS[item.id]!.slot
      : type === 'outfit' || type === 'detector'
        ? type
        : type === 'artifact'
          ? BELT.find((place) => player.slots[place] === null)
          : undefined;
  if (!slot || !player.inv.includes(item)) return false;
  // Without this an artifact already on the belt would take a second place.
  if (Object.values(player.slots).includes(item.uid)) return true;
  if (player.active === slot) setHand(game, 'none', 0.3);
  player.slots[slot] = item.uid;
  game.sound2d('equip');
  return true;
}

export function unequip(game: Game, item: Item): void {
  dropFromSlots(game, item.uid);
  game.sound2d('equip', 0.5);
}

export const isUsable = (game: Game, hand: Hand): boolean =>
  hand === 'grenade' ? hasItem(game, 'f1') : hand !== 'none' && game.player.slots[hand] !== null;

/**
 * A change of hand breaks off reloading, aiming and a burst. Whether the hand has anything to hold
 * is for the caller to check, as `selectSlot` does.
 */
export function setHand(game: Game, hand: Hand, seconds: number): void {
  Object.assign(game.player, { active: hand, reload: 0, reloadFor: null, switchT: seconds, aim: false, burst: 0 });
}

export function selectSlot(game: Game, slot: Hand) {
  const { player } = game;
  // Choosing what is already in the hand puts it away.
  if (slot === player.active || slot === 'none') return toggleHolster(game);
  if (!isUsable(game, slot)) {
    if (slot === 'grenade') game.msg('Нет гранат.', '#e0a060');
    return;
  }
  setHand(game, slot, 0.45);
  player.holstered = 'none';
  if (TWO_HANDED.has(slot)) player.detectorOut = false;
  game.sound2d('equip');
}

export function toggleHolster(game: Game): void {
  const { player } = game;
  if (player.active !== 'none') {
    player.lastWeapon = player.active;
    setHand(game, 'none', 0.3);
    game.sound2d('equip', 0.6);
    return;
  }
  const next = [player.lastWeapon, 'rifle', 'pistol', 'knife'] as const;
  // `lastWeapon` may be `none` or long since taken out of its slot; `isUsable` refuses both, and
  // the search goes on to the rifle.
  const hand = next.find((one) => isUsable(game, one));
  // `active` is `none` here and `hand` is not, so `selectSlot` cannot turn back into this
  // function.
  if (hand) selectSlot(game, hand);
}

export function toggleDetector(game: Game): void {
  const { player } = game;
  if (!inSlot(game, 'detector')) {
    player.detectorOut = false;
    game.msg('Нет детектора.', '#e0a060');
    return;
  }
  player.detectorOut = !player.detectorOut;
  game.sound2d('equip', 0.5);
  if (player.detectorOut && TWO_HANDED.has(player.active)) {
    // Noted before `setHand` overwrites `active`; putting the detector away draws this weapon
    // again if the hand is still empty.
    player.holstered = player.active;
    setHand(game, 'none', 0.3);
  } else if (!player.detectorOut && player.active === 'none' && player.holstered !== 'none')
    selectSlot(game, player.holstered);
}

export function dropItem(game: Game, item: Item, count = item.count): void {
  const dropped = removeInstance(game, item, count);
  if (!dropped) return;
  const { player, rng } = game;
  // It lands 0.9 ahead of him, up to 0.3 radians to either side.
  const angle = player.yaw + rng.range(-0.3, 0.3);
  const x = player.x + Math.cos(angle) * 0.9;
  const y = player.y + Math.sin(angle) * 0.9;
  game.items.push({ item: dropped, x, y, z: game.world.groundAt(x, y, player.z + 0.5).h });
  game.sound2d('drop');
}

// ── Stashes and bodies ──

/** Out of a stash, a body or a crate into the bag. */
export function takeItem(game: Game, list: Item[], item: Item, count = item.count): boolean {
  const place = list.indexOf(item);
  if (place < 0) return false;
  if (isStack(item.id) && count < item.count) {
    item.count -= count;
    addInstance(game, { ...item, uid: game.uid++, count });
  } else {
    list.splice(place, 1);
    addInstance(game, item);
    if (ITEMS[item.id]!.type === 'quest') game.emit({ type: 'questItem', id: item.id });
  }
  game.sound2d('take', 0.6);
  return true;
}

export function takeMoney(game: Game, from: { money: number }): void {
  if (!from.money) return;
  game.player.money += from.money;
  game.msg(`Взято ${formatMoney(from.money)}`, '#e0d080');
  from.money = 0;
}

export function storeItem(game: Game, list: Item[], item: Item): boolean {
  // The quest check must stand first, because `removeInstance` already takes the item out of the
  // bag and its slot.
  if (ITEMS[item.id]!.type === 'quest' || !removeInstance(game, item)) return false;
  join(list, item);
  game.sound2d('drop', 0.6);
  return true;
}

export interface StashDef {
  id: string;
  name: string;
  marker: string;
  locked?: string;
  /** Ammunition is counted in boxes. */
  items: readonly (readonly [id: string, count: number])[];
  money?: number;
}

/** As it stands in a table: ammunition in boxes. */
export const madeOf = (game: Game, rows: readonly (readonly [id: string, count: number])[]): Item[] =>
  rows.map(([id, count]) => makeItem(game, id, count * (ITEMS[id]?.box ?? 1)));

export function initStashes(game: Game, table: readonly StashDef[]): Stash[] {
  return table.flatMap(({ id, name, marker, locked = null, items, money = 0 }) => {
    const spot = game.world.markers[marker];
    // A stash whose marker this land lacks is left out without an error.
    if (!spot) return [];
    return { id, name, x: spot.x, y: spot.y, z: spot.z, opened: false, locked, items: madeOf(game, items), money };
  });
}
