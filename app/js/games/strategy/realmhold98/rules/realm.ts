/*
 * Gives the realm's rules their common small tools: chance draws, lookup of map objects, friend or
 * foe, the calendar and sums over purses. Little is stored here. Draws read and write
 * `state.chance`, removals raise `state.ver`, and object lookups go through an index held for each
 * map outside the state. Dates are worked out afresh from the day number, which begins at 1. Purse
 * functions treat a missing resource as zero; `pay` and `earn` change the purse they get, while
 * the other sums leave it alone.
 */
import { mulberry32, savedRandom } from '#lib/random.ts';
import { RESOURCES } from '../tables/constants.ts';
import { MOONS } from '../tables/moons.ts';
import type { Moon } from '../tables/records.ts';
import type { GameState, MapObject, MoonId, Player, ResourceId, Resources, WorldMap } from './types.ts';

// What every rule of the realm asks: chance, who is whose friend, the calendar, and purses.

/** A generator for something that begins anew, such as a map. */
export const rng = (seed: number) => mulberry32(seed);

/** The game's own generator: it goes on after loading as it would have gone on without. */
export function roll(state: Pick<GameState, 'chance'>): number {
  // The generator is rebuilt from the stored state for this one draw, so its new state must be
  // written back. Without that each call would return the same value.
  const random = savedRandom(state.chance);
  const value = random();
  state.chance = random.state;
  return value;
}
/**
 * An empty list gives undefined, yet still uses up a draw and so shifts those that follow.
 */
export const rollOf = <T>(state: Pick<GameState, 'chance'>, list: readonly T[]): T | undefined =>
  list[Math.floor(roll(state) * list.length)];
/**
 * Both ends can come up: for [2, 4] a draw of 0.5 gives 2 + floor(0.5 * 3) = 3.
 */
export const between = (state: Pick<GameState, 'chance'>, [from, to]: readonly [number, number]): number =>
  from + Math.floor(roll(state) * (to - from + 1));

// ── Objects ──

const indices = new WeakMap<WorldMap, { count: number; byId: Map<number, MapObject> }>();
export function obj(state: Pick<GameState, 'map'>, id: number | null | undefined): MapObject | null {
  if (id === null || id === undefined) return null;
  const { map } = state;
  let index = indices.get(map);
  // Only a changed length rebuilds the index, so objects should be added or marked gone, not
  // swapped for others in place.
  if (index?.count !== map.objs.length) {
    index = { count: map.objs.length, byId: new Map(map.objs.map((object) => [object.id, object])) };
    indices.set(map, index);
  }
  const found = index.byId.get(id);
  // Removed objects stay in the list and in the index, hence the check here.
  return found && !found.gone ? found : null;
}
export function remove(state: GameState, object: MapObject): void {
  object.gone = true;
  state.ver++;
}
export const byTag = (state: GameState, tag: string): MapObject | null =>
  state.map.objs.find((object) => object.tag === tag && !object.gone) ?? null;

// ── Players ──

/** Allies are two different players of one team. */
export const allied = (state: Pick<GameState, 'players'>, a: number, b: number): boolean =>
  a !== b && a >= 0 && b >= 0 && state.players[a]?.team === state.players[b]?.team;
/**
 * An owner of -1 is allied with nobody and therefore a foe to each player, though not to itself.
 */
export const isFoe = (state: Pick<GameState, 'players'>, a: number, b: number): boolean =>
  a !== b && !allied(state, a, b);
/** The player and all allies: they share what they see. */
export const sharers = (state: Pick<GameState, 'players'>, id: number): Player[] =>
  state.players.filter((player) => player.id === id || allied(state, id, player.id));

// ── The calendar ──

const weekdays = ['Понедельник', 'Вторник', 'Среда', 'Четверг', 'Пятница', 'Суббота', 'Воскресенье'];
export interface CalendarDate {
  day: number;
  /** 0 for Monday. */
  weekday: number;
  /** 1 to 8: each has a moon of its own. */
  week: number;
  /** How often all moons have passed. */
  round: number;
}
export const date = ({ day }: Pick<GameState, 'day'>): CalendarDate => {
  const weeks = Math.floor((day - 1) / 7);
  // Day 10 gives weeks = 1, so weekday 2 (Wednesday) of week 2 in round 1.
  return { day, weekday: (day - 1) % 7, week: (weeks % MOONS.length) + 1, round: Math.floor(weeks / MOONS.length) + 1 };
};
export const isNewWeek = ({ day }: Pick<GameState, 'day'>): boolean => (day - 1) % 7 === 0;

export const Moons = {
  // Counts on without wrapping, unlike `week` in `date`, which starts again at 1 after the last
  // moon.
  weekOf: ({ day }: Pick<GameState, 'day'>): number => Math.floor((day - 1) / 7) + 1,
  current: (state: Pick<GameState, 'day'>): Moon | null => MOONS[date(state).week - 1] ?? null,
  is: (state: Pick<GameState, 'day'>, id: MoonId): boolean => MOONS[date(state).week - 1]?.id === id,
  growthPct: (state: Pick<GameState, 'day'>): number => MOONS[date(state).week - 1]?.growth ?? 0,
  battle: (state: Pick<GameState, 'day'>): { id: MoonId } | null => {
    const moon = MOONS[date(state).week - 1];
    return moon ? { id: moon.id } : null;
  },
  dateText: (state: Pick<GameState, 'day'>): string => {
    const { weekday, week, round } = date(state);
    return `${weekdays[weekday]}, ${week}-я неделя${round > 1 ? `, ${round}-й круг` : ''}`;
  },
};

// ── Purses ──

export const noResources = (): Record<ResourceId, number> =>
  Object.fromEntries(RESOURCES.map(({ id }) => [id, 0])) as Record<ResourceId, number>;
const entries = (resources: Resources) => Object.entries(resources) as [ResourceId, number][];
export const afford = (purse: Resources, price: Resources): boolean =>
  entries(price).every(([id, amount]) => (purse[id] ?? 0) >= amount);
/**
 * Does not check the purse, which can go below zero; ask `afford` first.
 */
export const pay = (purse: Resources, price: Resources): void => {
  for (const [id, amount] of entries(price)) purse[id] = (purse[id] ?? 0) - amount;
};
export const earn = (purse: Resources, gain: Resources): void => {
  for (const [id, amount] of entries(gain)) purse[id] = (purse[id] ?? 0) + amount;
};
/**
 * Holds only what falls short: a purse of 300 gold against a price of 500 gold and 0 wood lacks
 * 200 gold.
 */
export const lack = (purse: Resources, price: Resources): Resources =>
  Object.fromEntries(
    entries(price).flatMap(([id, amount]) => ((purse[id] ?? 0) < amount ? [[id, amount - (purse[id] ?? 0)]] : [])),
  );
export const times = (price: Resources, count: number): Resources =>
  Object.fromEntries(entries(price).map(([id, amount]) => [id, amount * count]));
/** How many of that price a purse can pay. */
export const most = (purse: Resources, price: Resources): number =>
  Math.min(
    ...entries(price).map(([id, amount]) =>
      amount > 0 ? Math.floor((purse[id] ?? 0) / amount) : Number.POSITIVE_INFINITY,
    ),
  );
export const resourceName = (id: ResourceId): string => RESOURCES.find((one) => one.id === id)?.name ?? id;
/**
 * Resources with an amount of zero are left out, so a price of nothing gives an empty text.
 */
export const priceText = (price: Resources): string =>
  entries(price)
    .filter(([, amount]) => amount > 0)
    .map(([id, amount]) => `${resourceName(id).toLowerCase()} ${amount}`)
    .join(', ');
