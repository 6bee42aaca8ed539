/*
 * Loads, mends and saves the game, and supplies the messages, logs, random numbers and hero
 * figures that its rules work with. Callers change the state object in place and then save it,
 * either directly or through refuse and succeed. If the browser will not store it, the module
 * holds that object in memory and loadState returns it until a later save succeeds. What the hero
 * is worth is not stored but worked out from his level, points and worn things whenever it is
 * asked for.
 */
import { savedRandom } from '#lib/random.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import type { Combat, GameState, Hero, Item, Slot } from './records.ts';
import { FOES } from './tables/foes.ts';
import { ITEMS } from './tables/items.ts';
import { ORDERS, ORIGINS, RIVALS } from './tables/people.ts';

const key = 'orvane_dizediv_hero_v1';

/**
 * Health and breath match what heroStats gives this hero without gear: 44 + 18 + 3 = 65 and 40 +
 * 18 = 58. If those formulas or the starting points change, these two must follow.
 */
const newHero = (): Hero => ({
  handle: 'Путник',
  level: 1,
  xp: 0,
  xpNext: 100,
  statPoints: 0,
  vigor: 3,
  grit: 3,
  focus: 3,
  hp: 65,
  stam: 58,
  groshi: 30,
  iron: 2,
  tokens: 0,
  orderId: 'guild',
  originId: 'dragoon',
  rating: 1000,
  arenaWins: 0,
  arenaLosses: 0,
});

export const newState = (chance = 1): GameState => ({
  registered: false,
  uidCounter: 1,
  chance,
  hero: newHero(),
  inventory: [],
  equipped: {},
  contracts: {},
  road: {
    currentNodeId: 'gate',
    trail: ['gate'],
    shortcuts: {},
    lootBag: { groshi: 0, iron: 0 },
    heat: 0,
    clearedNodes: {},
  },
  combat: null,
  commissionLots: [],
  poolCursor: 0,
  chatRoom: 'square',
  chatReplyCursor: 0,
  chat: {},
  rivals: {},
  flash: null,
  events: [],
  entries: [],
  met: {},
  outings: 0,
  bestHaul: 0,
  hasSeenEnd: false,
});

/**
 * withNumbers matches these names at any depth. A numeric field added to things, lots or fights
 * needs its name here, or a stored text would pass through unchanged. A stored "12" becomes 0, not
 * 12.
 */
const numbers = new Set(
  `temper durability maxDurability priceGroshi hp maxHp stam maxStam harm guard cunning round step whetted chance progress
  rating wins losses groshi iron`.split(/\s+/),
);
/** In bags, lots and fights, too, what shall be a number is one: the pages show it as it stands there. */
const withNumbers = (stored: unknown): unknown =>
  JSON.parse(JSON.stringify(stored ?? null), (name, value) =>
    numbers.has(name) && typeof value !== 'number' ? 0 : value,
  );
/**
 * The keys here are ids, which a list of field names cannot cover, so each value is converted.
 * Text such as "3" survives as 3, and what is not a number becomes 0.
 */
const counts = (stored: Record<string, number>) =>
  Object.fromEntries(Object.entries(stored).map(([id, count]) => [id, Number(count) || 0]));

/**
 * Object() lets a null entry count as unknown instead of throwing, and hasOwn keeps inherited
 * names such as toString from passing as things.
 */
const isKnown = (thing: { itemId: string }): boolean => Object.hasOwn(ITEMS, Object(thing).itemId);
const isFoe = (combat: Combat | null): boolean =>
  combat?.mode === 'arena' ? RIVALS.some(({ id }) => id === combat.foeId) : Object.hasOwn(FOES, Object(combat).foeId);

/** What the browser refused to keep: the game goes on with it until the machine is switched off. */
let unsaved: GameState | undefined;

export function loadState(): GameState {
  // The copy in memory is newer than what is stored, so it must win.
  if (unsaved) return unsaved;
  return readStored(key, newState(Date.now() | 0), (defaults, read) => {
    const stored = withNumbers(read);
    const state = layOver(defaults, stored);
    const { combat = null, flash = null } = (stored ?? {}) as Partial<GameState>;
    const hero = layOver(defaults.hero, state.hero);
    if (!Object.hasOwn(ORDERS, hero.orderId)) hero.orderId = defaults.hero.orderId;
    if (!Object.hasOwn(ORIGINS, hero.originId)) hero.originId = defaults.hero.originId;
    // A thing dropped here may still have its uid in equipped. itemOf then finds nothing and
    // heroStats passes over the slot.
    return {
      ...state,
      hero,
      road: layOver(defaults.road, state.road),
      inventory: state.inventory.filter(isKnown),
      commissionLots: state.commissionLots.filter(isKnown),
      met: counts(state.met),
      combat: isFoe(combat) ? combat : null,
      flash,
    };
  });
}

export function saveState(state: GameState): boolean {
  const isKept = writeStored(key, state);
  // The warning appears only at the first refusal, not at each later one. It is set after the
  // failed write but still gets shown, because this same object is kept in memory.
  if (!isKept && !unsaved)
    setFlash(state, 'Браузер больше ничего не запоминает: место кончилось. Герой жив, пока включён компьютер!!!', true);
  unsaved = isKept ? undefined : state;
  return isKept;
}

export function setFlash(state: GameState, text: string, isWarning = false): void {
  state.flash = { text, isWarning };
}
/** Each message is shown once. */
export function takeFlash(state: GameState): GameState['flash'] {
  // Clearing is saved at once, otherwise the next load would bring the same message back.
  const { flash } = state;
  if (!flash) return null;
  state.flash = null;
  saveState(state);
  return flash;
}
export function refuse(state: GameState, text: string): false {
  setFlash(state, text, true);
  saveState(state);
  return false;
}
/**
 * Without a text an earlier message stays in place; move relies on this to keep its ambush
 * warning.
 */
export function succeed(state: GameState, text?: string): true {
  if (text) setFlash(state, text);
  saveState(state);
  return true;
}

/**
 * Both logs hold the newest 40 entries, newest first. Adding to them does not save, so the caller
 * has to.
 */
const kept = 40;
export const addEvent = (state: GameState, text: string): void => {
  state.events = [text, ...state.events].slice(0, kept);
};
export const journal = (state: GameState, text: string): void => {
  state.entries = [text, ...state.entries].slice(0, kept);
};

/** The next number of the game's own generator, from 0 up to, but never, 1. */
export function nextRandom(state: GameState): number {
  // The generator is rebuilt from the stored number and its new state written back; without that
  // each draw would repeat. The caller must save for the sequence to carry on after a reload.
  const random = savedRandom(state.chance);
  const number = random();
  state.chance = random.state;
  return number;
}
export const oneOf = <T>(state: GameState, list: readonly T[]): T => list[Math.floor(nextRandom(state) * list.length)]!;

// ── What a hero is worth ──

export const itemTitle = ({ itemId, temper }: Pick<Item, 'itemId' | 'temper'>): string =>
  `${ITEMS[itemId]?.name ?? 'Нечто'}${temper ? ` +${temper}` : ''}`;

/**
 * The belt is not among these, so what hangs there adds nothing in heroStats.
 */
export const slots: readonly Slot[] = ['weapon', 'shield', 'head', 'body', 'hands', 'boots', 'charm'];
export const itemOf = (state: GameState, uid: string | null | undefined): Item | undefined =>
  state.inventory.find((item) => item.uid === uid);
export const isWorn = (state: GameState, uid: string): boolean => Object.values(state.equipped).includes(uid);

export interface Stats {
  maxHp: number;
  maxStam: number;
  harm: number;
  guard: number;
  read: number;
}
/** A broken thing hangs on, but helps no more; each tempering adds a tenth. */
export function heroStats(state: GameState): Stats {
  // A template harm of 10 on a thing tempered to 2 adds 10 * 1.2 = 12. At durability 0 it adds
  // nothing.
  const { hero } = state;
  const worn = { hp: 0, stam: 0, harm: 0, guard: 0, read: 0 };
  for (const slot of slots) {
    const item = itemOf(state, state.equipped[slot]);
    const template = item && item.durability > 0 ? ITEMS[item.itemId] : undefined;
    if (!item || !template) continue;
    for (const stat of ['hp', 'stam', 'harm', 'guard', 'read'] as const)
      worn[stat] += (template[stat] ?? 0) * (1 + item.temper / 10);
  }
  // Rounding comes last, so fractions from several things add up first. A new hero without gear
  // has guard 1.5, rounded to 2, and read 15, or 23 as a scribe.
  return {
    maxHp: Math.round(44 + hero.vigor * 6 + hero.level * 3 + worn.hp),
    maxStam: Math.round(40 + hero.grit * 6 + worn.stam),
    harm: Math.round(6 + hero.level * 0.7 + hero.vigor * 0.6 + worn.harm),
    guard: Math.round(hero.grit * 0.5 + worn.guard),
    read: Math.round(hero.focus * 5 + worn.read + (hero.originId === 'scribe' ? 8 : 0)),
  };
}

/** Keeps health and breath within what the hero has now. */
export function keepWithin(state: GameState): void {
  const { maxHp, maxStam } = heroStats(state);
  // Health stops at 1, so this never kills the hero, while breath may fall to 0.
  state.hero.hp = Math.max(1, Math.min(maxHp, state.hero.hp));
  state.hero.stam = Math.max(0, Math.min(maxStam, state.hero.stam));
}
export function refresh(state: GameState): void {
  const { maxHp, maxStam } = heroStats(state);
  Object.assign(state.hero, { hp: maxHp, stam: maxStam });
}
