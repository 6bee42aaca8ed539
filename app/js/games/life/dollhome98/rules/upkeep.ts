/*
 * Keeps count of the mess and damage on each lot: dishes, trash, toilet dirt, puddles, broken
 * things, leaks and things taken out of the house. All of it lives in one record on the lot, made
 * on first write, while plain readers cope with its absence. Damage from breakItem schedules
 * leaks, stepLeaks turns them into puddles, and the tidying acts remove those again through
 * choreDone and clearChore. The remaining functions read the record to rate duties, offer menu
 * entries and pick moods. For saves, unpack checks the rows before apply replaces the state of
 * every lot.
 */
import { clamp } from '#lib/numbers.ts';
import { KINDS } from '../tables/objects.ts';
import { lower, roll } from './core.ts';
import type { Option } from './econ.ts';
import * as House from './house.ts';
import { addMood } from './moods.ts';
import { adAct } from './queue.ts';
import { placesOf } from './sim.ts';
import { bump, hasPerk, level, mark, stat } from './stats.ts';
import {
  type Act,
  has,
  type Item,
  isAtLeast,
  type Lot,
  nowOf,
  post,
  type Sim,
  type Stored,
  type Upkeep,
  type World,
} from './types.ts';

const BREAK_BASE = 0.022;
const BREAK_PRICE = 100;
const CLUMSY_BREAK = 1.7;
const MENDED_BREAK = 0.5;
/**
 * In the units of nowOf: a leak that starts at 100 makes its first puddle at 145.
 */
const LEAK_EVERY = 45;
const LEAK_MAX = 4;
const MOP_REACH = 1.4;
const DISHES_DIRTY = 4;
const TRASH_FULL = 8;
const TOILET_DIRTY = 8;
const DIRTY_AT = 10;
const FILTHY_AT = 24;
const BROKEN_MANY = 2;
const URGE_NEAT = 0.35;
const URGE_OTHER = 0.05;

/**
 * Keyed by the base of a kind, not by the kind itself. A base without an entry here cannot break:
 * breakChance gives 0 and breakItem refuses.
 */
const BREAKS: Readonly<Record<string, string>> = {
  tv: 'dead',
  stereo: 'dead',
  computer: 'dead',
  stove: 'dead',
  fridge: 'dead',
  dishwasher: 'leak',
  toilet: 'clog',
  sink: 'leak',
  kitchen_sink: 'leak',
  shower: 'leak',
  bath: 'leak',
};
/**
 * Its keys also serve as the list of valid damage kinds when a save is read, so a new kind of
 * damage needs a text here.
 */
const BROKEN_TEXT: Readonly<Record<string, string>> = { dead: 'Молчит', clog: 'Засор', leak: 'Течёт' };
export const ELECTRIC = ['tv', 'stereo', 'computer', 'stove', 'fridge', 'dishwasher'];
const DUTY: Readonly<Record<string, number>> = {
  wash_dishes: 3,
  dishwasher_run: 5,
  trash_out: 5,
  scrub_toilet: 4,
  repair: 6,
};

/**
 * Creates the record on the lot if there is none, so call it for writing. Readers go through
 * lot.upkeep and leave an untouched lot without a record.
 */
export const upkeepOf = (lot: Lot): Upkeep =>
  (lot.upkeep ??= { dishes: 0, trash: 0, dirt: {}, puddles: [], broken: {}, leaks: {}, gone: [] });
const baseOf = ({ kind }: Item): string => KINDS[kind]!.base;
export const brokenKind = (lot: Lot | undefined | null, item: number): string | undefined => lot?.upkeep?.broken[item];
/**
 * Object keys come back as strings, hence the conversion to item indexes.
 */
export const brokenItems = (lot: Lot | null): number[] => Object.keys(lot?.upkeep?.broken ?? {}).map(Number);

/** Cheap things break more often: by the inverse square root of their price. */
export function breakChance(world: World, sim: Sim | null, _lot: Lot, item: Item): number {
  const kind = KINDS[item.kind];
  if (!kind || !BREAKS[kind.base] || item.up?.includes('unbreakable')) return 0;
  return (
    BREAK_BASE *
    Math.sqrt(BREAK_PRICE / Math.max(BREAK_PRICE, kind.price)) *
    (sim && has(sim, 'clumsy') ? CLUMSY_BREAK : 1) *
    (world.family.some((one) => hasPerk(one, 'unbreaking')) ? MENDED_BREAK : 1)
  );
}

/**
 * Returns false and posts nothing if the thing cannot break, is broken already or is out of the
 * house. An item therefore carries one damage at a time, and a running leak keeps its schedule.
 */
export function breakItem(world: World, lot: Lot, item: Item, reason?: string): boolean {
  const damage = BREAKS[baseOf(item)];
  const upkeep = upkeepOf(lot);
  if (!damage || upkeep.broken[item.index] || item.gone) return false;
  upkeep.broken[item.index] = damage;
  if (damage === 'leak') upkeep.leaks[item.index] = nowOf(world) + LEAK_EVERY;
  const why = reason ? `, ${reason}` : '';
  post(world, 'upkeep', `Сломалось: ${lower(KINDS[item.kind]!.name)} (${BROKEN_TEXT[damage]!.toLowerCase()})${why}`, {
    lot: lot.index,
    broke: true,
    bad: true,
  });
  return true;
}

/**
 * Does nothing for a thing that is whole, so the repair counters grow only with real repairs.
 * Puddles already on the floor stay and have to be mopped.
 */
export function repaired(_world: World, sim: Sim, lot: Lot, item: Item): void {
  const { broken, leaks } = upkeepOf(lot);
  if (!broken[item.index]) return;
  delete broken[item.index];
  // Without this stepLeaks would go on making puddles from a mended thing.
  delete leaks[item.index];
  stat(sim, 'repairs');
  bump(sim, 'repaired');
}

export const addPuddle = (_world: World, lot: Lot, x: number, z: number, floor: number, source: number): void => {
  upkeepOf(lot).puddles.push([x, z, floor, source]);
};

export function stepLeaks(world: World): void {
  const now = nowOf(world);
  for (const lot of world.lots) {
    for (const [index, due] of Object.entries(lot.upkeep?.leaks ?? {})) {
      if (due > now) continue;
      const source = Number(index);
      const { leaks, puddles } = lot.upkeep!;
      // The next time is set before the checks below, so a leak that has reached its limit keeps
      // its rhythm and drips again at a later turn once somebody has mopped.
      leaks[source] = now + LEAK_EVERY;
      const item = lot.house.items[source];
      if (!item || puddles.filter((one) => one[3] === source).length >= LEAK_MAX) continue;
      const [x, z] = placesOf(lot, item)[0] ?? House.frontOf(item);
      // With an odd number of puddles on the lot the new one moves half a tile along x, if the
      // tile there is free, so that puddles from one leak do not all lie on the same point.
      const isAside = puddles.length % 2 === 1 && lot.nav.isFree(item.floor, Math.floor(x + 0.5), Math.floor(z));
      // Item places are relative to the lot, puddles are kept in world coordinates.
      addPuddle(world, lot, lot.x + x + (isAside ? 0.5 : 0), lot.z + z, item.floor, source);
    }
  }
}

/**
 * Returns the index of the closest puddle on that floor, or -1 if none is nearer than 1.4. The
 * index holds only until the list changes.
 */
export function puddleNear(lot: Lot, x: number, z: number, floor: number): number {
  let [best, least] = [-1, MOP_REACH];
  lot.upkeep?.puddles.forEach(([px, pz, k], at) => {
    const away = Math.hypot(px - x, pz - z);
    if (k === floor && away < least) [best, least] = [at, away];
  });
  return best;
}

/**
 * Finds where to stand for mopping, in world coordinates. The puddle is converted to lot tiles for
 * the search, and 0.5 is added at the end to reach the middle of the tile. If no free tile is
 * found, the place of the puddle itself is used.
 */
export function mopSpot(lot: Lot, [px, pz, floor]: Upkeep['puddles'][number]): [number, number] {
  const node = lot.nav.nearestFree(floor, Math.floor(px - lot.x + 0.6), Math.floor(pz - lot.z));
  const [x, z] = node < 0 ? [px - lot.x, pz - lot.z] : lot.nav.tileOf(node);
  return [lot.x + x + 0.5, lot.z + z + 0.5];
}
const mopAct = (lot: Lot, index: number) => {
  const puddle = lot.upkeep!.puddles[index]!;
  const [x, z] = mopSpot(lot, puddle);
  // x and z say where to stand, tx and tz where the puddle lies. clearChore looks the puddle up by
  // the latter, so they must be the stored numbers, unrounded.
  return { x, z, floor: puddle[2], tx: puddle[0], tz: puddle[1], id: index };
};

export const mopOption = (sim: Sim, lot: Lot, index: number): Option => ({
  label: 'Вытереть лужу',
  icon: 'broom',
  ad: 'mop',
  lot,
  spot: mopAct(lot, index),
  closed: isAtLeast(sim, 'child') ? null : 'Убирают с детского возраста',
});

/**
 * Gives an unprompted act of mopping, and only at one's own home, from child age on and never for
 * a slob. The dice are rolled after these checks: a roll below 0.35 is enough for the neat, below
 * 0.05 for others.
 */
export function urge(world: World, sim: Sim): Act | null {
  const { home } = sim;
  const puddles = home?.upkeep?.puddles ?? [];
  if (!home || sim.lot !== home || puddles.length === 0 || !isAtLeast(sim, 'child') || has(sim, 'slob')) return null;
  if (roll(world) >= (has(sim, 'neat') ? URGE_NEAT : URGE_OTHER)) return null;
  const away = ([x, z, floor]: Upkeep['puddles'][number]) =>
    Math.hypot(x - sim.x, z - sim.z) + 6 * Math.abs(floor - sim.floor);
  const nearest = puddles.reduce((best, one, at) => (away(one) < away(puddles[best]!) ? at : best), 0);
  return adAct('mop', home, -1, { auto: true, spot: mopAct(home, nearest) });
}

/**
 * Rates how strongly a chore calls, and gives 0 away from home or below the threshold. Four dishes
 * make 3 + 4 / 2 = 5 for wash_dishes, 10 for the neat and 0.5 for a slob. Repairs leave those two
 * traits aside and double for the handy, from 6 to 12.
 */
export function duty(_world: World, sim: Sim, lot: Lot, item: Item, ad: string): number {
  const base = DUTY[ad];
  const upkeep = lot.upkeep;
  if (!base || !upkeep || lot !== sim.home) return 0;
  const factor = (has(sim, 'neat') ? 2 : 1) * (has(sim, 'slob') ? 0.1 : 1);
  if (ad === 'wash_dishes' || ad === 'dishwasher_run')
    return upkeep.dishes >= DISHES_DIRTY ? (base + upkeep.dishes / 2) * factor : 0;
  if (ad === 'trash_out') return upkeep.trash >= TRASH_FULL ? base * factor : 0;
  if (ad === 'scrub_toilet') return (upkeep.dirt[item.index] ?? 0) >= TOILET_DIRTY ? base * factor : 0;
  return upkeep.broken[item.index] ? base * (has(sim, 'handy') ? 2 : 1) : 0;
}

export interface Chore {
  kind: 'dishes' | 'trash' | 'toilet' | 'puddle';
  item: number;
  puddle?: Upkeep['puddles'][number];
}
/**
 * Lists chores from the first dish or bit of trash, well below the thresholds of duty. Dishes
 * without a kitchen sink and trash without a bin are left out, since nobody could do them, and
 * broken things are not chores here.
 */
export function tasks(_world: World, { house, upkeep }: Lot): Chore[] {
  if (!upkeep) return [];
  const find = (base: string) => house.items.find((one) => !one.gone && baseOf(one) === base);
  const [sink, bin] = [find('kitchen_sink'), find('trash')];
  return [
    ...(upkeep.dishes >= 1 && sink ? [{ kind: 'dishes' as const, item: sink.index }] : []),
    ...(upkeep.trash >= 1 && bin ? [{ kind: 'trash' as const, item: bin.index }] : []),
    ...Object.entries(upkeep.dirt)
      .filter(([item, dirt]) => dirt >= 1 && house.items[Number(item)] && !house.items[Number(item)]!.gone)
      .map(([item]) => ({ kind: 'toilet' as const, item: Number(item) })),
    ...upkeep.puddles.map((puddle) => ({ kind: 'puddle' as const, item: -1, puddle })),
  ];
}

export function clearChore(
  lot: Lot,
  chore: string,
  item: number,
  spot?: { tx: number; tz: number; floor?: number },
): void {
  const upkeep = upkeepOf(lot);
  if (chore === 'dishes') upkeep.dishes = 0;
  else if (chore === 'trash') upkeep.trash = 0;
  else if (chore === 'toilet') upkeep.dirt[item] = 0;
  else if (chore === 'puddle' && spot)
    upkeep.puddles = upkeep.puddles.filter(
      ([x, z, floor]) => x !== spot.tx || z !== spot.tz || floor !== (spot.floor ?? 0),
    );
}

export function choreDone(world: World, sim: Sim, act: Act, chore: string): void {
  // An act whose lot is not in the world's list counts for the home.
  const lot = world.lots[act.lot] ?? sim.home;
  if (!lot) return;
  clearChore(lot, chore, act.item, act.spot);
  // Must follow clearChore, as it looks at what is left to do.
  enjoyOrder(world, lot);
  bump(sim, 'chores');
  mark(sim, 'chore');
  stat(sim, 'chores');
}

/** With the last chore the house is clean, and whoever is in sees it. */
export function enjoyOrder(world: World, lot: Lot): void {
  if (tasks(world, lot).length > 0) return;
  for (const sim of world.family) if (sim.lot === lot && !sim.inside) addMood(world, sim, 'cleanHome');
}

/**
 * A factor on the repair time: 1.5 at level 0, 1 at level 5 and 0.5 from level 10, halved again by
 * the perk. The menu shows 50 times this, so a beginner reads 75 minutes.
 */
export const repairMins = (sim: Sim): number =>
  clamp(1.5 - 0.1 * level(sim, 'handiness'), 0.5, 1.5) * (hasPerk(sim, 'tinkerer') ? 0.5 : 1);

export function brokenMenu(_world: World, sim: Sim, lot: Lot, item: Item): Option[] | null {
  const damage = brokenKind(lot, item.index);
  // Things that leak get null just like whole ones; only the dead and the clogged have this menu.
  if (damage !== 'dead' && damage !== 'clog') return null;
  const shock = ELECTRIC.includes(baseOf(item)) ? ' Новичка может ударить током.' : '';
  return [
    {
      label: 'Починить',
      icon: 'wrench',
      ad: 'repair',
      lot,
      item: item.index,
      closed: isAtLeast(sim, 'teen') ? null : 'Чинят подростки и взрослые',
      tip: {
        title: 'Починить',
        text: `Около ${Math.round(50 * repairMins(sim))} мин.${shock}`,
        line: `Ремонт: ${level(sim, 'handiness')}`,
      },
    },
    { label: KINDS[item.kind]!.name, closed: `Сломано: ${BROKEN_TEXT[damage]!.toLowerCase()}` },
  ];
}

/** How much there is to tidy up. */
export function score(lot: Lot | null): number {
  const upkeep = lot?.upkeep;
  if (!upkeep) return 0;
  const dirt = Object.values(upkeep.dirt).reduce((sum, one) => sum + one, 0);
  return Math.round(upkeep.dishes + upkeep.trash * 0.8 + dirt * 0.6 + upkeep.puddles.length * 3);
}

/**
 * Moods that last as long as their cause, worked out afresh at each call. They apply only to
 * somebody outdoors or in the rooms of his own home lot, and filthy replaces dirty.
 */
export function heldMoods(_world: World, sim: Sim): string[] {
  const { home } = sim;
  const upkeep = home?.upkeep;
  if (!home || !upkeep || sim.lot !== home || sim.inside) return [];
  const sum = score(home);
  const toilets = home.house.items.filter((one) => baseOf(one) === 'toilet' && !one.gone);
  return [
    sum >= FILTHY_AT ? 'filthy' : sum >= DIRTY_AT ? 'dirty' : '',
    upkeep.trash >= TRASH_FULL ? 'trashSmell' : '',
    Object.values(upkeep.dirt).some((dirt) => dirt >= TOILET_DIRTY) ? 'dirtyToilet' : '',
    toilets.length > 0 && toilets.every(({ index }) => upkeep.broken[index] === 'clog') ? 'brokenToilet' : '',
    Object.keys(upkeep.broken).length >= BROKEN_MANY ? 'brokenThings' : '',
    upkeep.puddles.some(([, , , source]) => source >= 0) ? 'flood' : '',
  ].filter(Boolean);
}

// Things that are out of the house.

const setGone = (world: World, lot: Lot, item: Item, isGone: boolean): void => {
  item.gone = isGone;
  world.reflag.add(item);
  lot.nav.build();
  world.ground.refresh(lot);
  lot.house.version++;
};
export function takeAway(world: World, lot: Lot, index: number): void {
  const item = lot.house.items[index]!;
  // Keeps an index from entering the gone list twice.
  if (item.gone) return;
  upkeepOf(lot).gone.push(index);
  setGone(world, lot, item, true);
}
export function giveBack(world: World, lot: Lot, index: number): void {
  const upkeep = upkeepOf(lot);
  upkeep.gone = upkeep.gone.filter((one) => one !== index);
  setGone(world, lot, lot.house.items[index]!, false);
}

// Saves.

export const pack = ({ lots }: World): unknown[] =>
  lots.flatMap(({ index, upkeep: u }) =>
    u
      ? [
          [
            index,
            u.dishes,
            u.trash,
            pairs(u.dirt),
            u.puddles.map((one) => [...one]),
            pairs(u.broken),
            pairs(u.leaks),
            [...u.gone],
          ],
        ]
      : [],
  );
const pairs = (record: Record<number, unknown>) => Object.entries(record).map(([key, one]) => [Number(key), one]);

/**
 * Only checks and throws, without touching the world, so a bad file is refused before apply
 * discards anything. Row 5 holds the broken things and row 7 those out of the house; both must
 * point to items that exist on the lot.
 */
export function unpack(world: World, stored: Stored): Stored[] | null {
  if (stored === null || stored === undefined) return null;
  if (!Array.isArray(stored)) throw new Error('повреждено хозяйство');
  for (const row of stored) {
    const lot = Array.isArray(row) ? world.lots[row[0]] : undefined;
    if (!lot || row.length !== 8 || !Number.isFinite(row[1]) || !Number.isFinite(row[2]))
      throw new Error('повреждено хозяйство участка');
    for (const [item, kind] of row[5])
      if (!lot.house.items[item] || !BROKEN_TEXT[kind]) throw new Error('неизвестная поломка в файле');
    for (const item of row[7]) if (!lot.house.items[item]) throw new Error('неизвестная вещь в файле');
  }
  return stored;
}

export function apply(world: World, stored: Stored[] | null): void {
  for (const lot of world.lots) {
    // The gone flag sits on the items themselves, so dropping the record alone would leave them
    // missing. They also have to be back before takeAway runs below, which skips an item already
    // gone and would not list it.
    for (const index of [...(lot.upkeep?.gone ?? [])]) giveBack(world, lot, index);
    lot.upkeep = undefined;
  }
  for (const [index, dishes, trash, dirt, puddles, broken, leaks, gone] of stored ?? []) {
    const lot = world.lots[index]!;
    lot.upkeep = {
      dishes,
      trash,
      dirt: Object.fromEntries(dirt),
      puddles: puddles.map((one: Stored) => [...one]),
      broken: Object.fromEntries(broken),
      leaks: Object.fromEntries(leaks),
      gone: [],
    };
    for (const item of gone) takeAway(world, lot, item);
  }
}
