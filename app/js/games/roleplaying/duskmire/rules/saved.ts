/*
 * Turns a running game into a plain record, judges whether a record from outside can be played,
 * and builds a game from one again. The checks are layered: isSavedGame relies on isHero, isShops
 * and isState, and these rely on isItem for the things they hold. loadGame does not repeat them,
 * so a record of unknown origin has to pass isSavedGame first. A new field of the game or hero
 * must be listed here to survive saving.
 */
import { isRecord } from '#lib/records.ts';
import { AFFIXES } from '../tables/affixes.ts';
import { BASES } from '../tables/bases.ts';
import { CLASSES, SKILLS } from '../tables/classes.ts';
import { SPELLS } from '../tables/spells.ts';
import { UNIQUES } from '../tables/uniques.ts';
import { bareHero, recalc } from './character.ts';
import { Game } from './game.ts';
import { extraFloor } from './generate.ts';
import { baseOf, slotFor } from './items.ts';
import { beltSlots, grid } from './pack.ts';
import { RNG } from './random.ts';
import { enterLevel, type LevelState, levelState } from './travel.ts';
import type { Hero, Item, QuestId, Shops } from './types.ts';

/**
 * The fields that cannot be worked out again; on loading, bareHero and recalc supply the rest.
 */
type SavedHero = Pick<
  Hero,
  | 'cls'
  | 'name'
  | 'level'
  | 'xp'
  | 'points'
  | 'base'
  | 'life'
  | 'mana'
  | 'gold'
  | 'inv'
  | 'belt'
  | 'cursor'
  | 'equip'
  | 'spells'
  | 'ready'
  | 'manaShield'
  | 'hasteT'
  | 'lightT'
  | 'dead'
>;

/**
 * The seed belongs to the game as a whole, while chance is the state the generator had reached
 * when saving.
 */
export interface SavedGame {
  seed: number;
  chance: number;
  uid: number;
  time: number;
  quests: Record<QuestId, number>;
  portal: Game['portal'];
  maxDepth: number;
  needRestock: boolean;
  victory: boolean;
  isEndingRead?: boolean;
  shops: Shops;
  heard: string[];
  talks: Record<string, number>;
  falls: number;
  hero: SavedHero;
  at: { level: number; x: number; y: number };
  levels: Record<number, LevelState>;
}

export function saveGame(game: Game): SavedGame {
  const { seed, uid, time, quests, portal, maxDepth, needRestock, victory, shops, heard, talks, falls, hero } = game;
  // The spread makes a new object, so that adding the loaded levels does not alter
  // game.levelStates. For a floor found in both, the loaded level wins, as it is the current one.
  const levels = { ...game.levelStates };
  for (const [index, level] of game.levels) levels[index] = levelState(level);
  const { cls, name, level, xp, points, base, life, mana, gold, inv, belt, cursor, equip, spells, ready } = hero;
  const { manaShield, hasteT, lightT, dead } = hero;
  const own = { cls, name, level, xp, points, base, life, mana, gold, inv, belt, cursor, equip, spells, ready };
  // The deep copy keeps later play from changing the record. It throws on functions, so only plain
  // data may be listed here.
  return structuredClone({
    seed,
    chance: game.rng.s,
    uid,
    time,
    quests,
    portal,
    maxDepth,
    needRestock,
    victory,
    isEndingRead: game.isEndingRead,
    shops,
    heard,
    talks,
    falls,
    hero: { ...own, manaShield, hasteT, lightT, dead },
    at: { level: game.level.index, x: hero.tx, y: hero.ty },
    levels,
  });
}

/**
 * NaN and the infinities are of type number too, but would spoil every sum they enter.
 */
const isNumber = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);

/** A thing whose every name this game knows. */
export function isItem(value: unknown): value is Item {
  // Object.hasOwn looks at the table's own keys only, so an inherited name such as toString does
  // not pass for a base.
  if (!isRecord(value) || typeof value.base !== 'string' || !Object.hasOwn(BASES, value.base)) return false;
  const { uid, unique, prefix, suffix, spell, staffSpell, dur, maxDur, qty, props } = value;
  // A missing field is fine, but null or an unknown name is not.
  const isKnown = (id: unknown, table: object) =>
    id === undefined || (typeof id === 'string' && Object.hasOwn(table, id));
  const isAmount = (amount: unknown) => amount === undefined || isNumber(amount);
  return (
    isNumber(uid) &&
    isKnown(unique, UNIQUES) &&
    isKnown(prefix, AFFIXES) &&
    isKnown(suffix, AFFIXES) &&
    isKnown(spell, SPELLS) &&
    isKnown(staffSpell, SPELLS) &&
    (value.base !== 'book' || spell !== undefined) &&
    [dur, maxDur, qty].every(isAmount) &&
    (props === undefined || (isRecord(props) && Object.values(props).every(isNumber)))
  );
}

/**
 * The order of the checks matters: slotFor and baseOf are asked only after isItem has proved that
 * the base exists. A ring worn in ring2 is compared as ring1, the same rule equipClick follows.
 */
const isHero = (value: unknown): boolean => {
  if (!isRecord(value) || typeof value.cls !== 'string' || !Object.hasOwn(CLASSES, value.cls)) return false;
  const { name, level, xp, points, life, mana, gold, base, inv, belt, equip, spells, ready, cursor } = value;
  return (
    typeof name === 'string' &&
    [level, xp, points, life, mana, gold].every(isNumber) &&
    isRecord(base) &&
    ['str', 'mag', 'dex', 'vit'].every((key) => isNumber(base[key])) &&
    Array.isArray(inv) &&
    inv.every((entry) => isRecord(entry) && isNumber(entry.x) && isNumber(entry.y) && isItem(entry.item)) &&
    Array.isArray(belt) &&
    belt.length === beltSlots &&
    belt.every((item) => item === null || isItem(item)) &&
    (cursor === null || isItem(cursor)) &&
    isRecord(equip) &&
    Object.entries(equip).every(
      ([slot, item]) => isItem(item) && slotFor(baseOf(item)) === slot.replace('ring2', 'ring1'),
    ) &&
    isRecord(spells) &&
    Object.entries(spells).every(([id, known]) => Object.hasOwn(SPELLS, id) && isNumber(known)) &&
    isRecord(ready) &&
    typeof ready.id === 'string' &&
    (Object.hasOwn(SPELLS, ready.id) || Object.hasOwn(SKILLS, ready.id))
  );
};

/**
 * The lists are proved to be arrays before the items are walked through; of their contents only
 * the floor items are looked into.
 */
const isState = (value: unknown): boolean =>
  isRecord(value) &&
  typeof value.explored === 'string' &&
  [value.dead, value.items, value.objects, value.doors, value.corpses].every(Array.isArray) &&
  (value.items as unknown[]).every((floor) => isRecord(floor) && isItem(floor.item));

/**
 * Four of the shops hold lists of items, while tobble holds a single item or null.
 */
const isShops = (value: unknown): boolean =>
  isRecord(value) &&
  ['brandoc', 'premium', 'saldric', 'vessaly'].every((id) => Array.isArray(value[id]) && value[id].every(isItem)) &&
  (value.tobble === null || isItem(value.tobble));

/** Whether a record from outside can be played. */
export function isSavedGame(value: unknown): value is SavedGame {
  if (!isRecord(value) || !isRecord(value.at) || !isRecord(value.quests) || !isRecord(value.levels)) return false;
  const { at, quests, levels, portal } = value;
  // Floors are whole numbers from 0 up to and including extraFloor.
  const isFloor = (index: unknown) =>
    Number.isInteger(index) && (index as number) >= 0 && (index as number) <= extraFloor;
  return (
    [value.seed, value.chance, value.uid, value.time, value.maxDepth, value.falls].every(isNumber) &&
    isFloor(at.level) &&
    isNumber(at.x) &&
    isNumber(at.y) &&
    Object.values(quests).every((state) => [0, 1, 2].includes(state as number)) &&
    (portal === null || (isRecord(portal) && isFloor(portal.level))) &&
    Array.isArray(value.heard) &&
    isRecord(value.talks) &&
    isShops(value.shops) &&
    isHero(value.hero) &&
    Object.values(levels).every(isState)
  );
}

export function loadGame(record: SavedGame): Game {
  // Works on a copy, so that the game does not share its lists with the record and the same record
  // can be loaded again.
  const saved = structuredClone(record);
  const game = new Game({ seed: saved.seed, restore: true });
  // What is taken out by name here needs its own treatment below; the rest is laid over the game
  // as it is.
  const { hero, at, levels, chance, seed: _, ...rest } = saved;
  // The saved quests go over the fresh ones, so a quest the record lacks keeps its starting state.
  Object.assign(game, rest, { quests: { ...game.quests, ...saved.quests }, levelStates: levels });
  game.rng = new RNG(chance);
  // bareHero fills in the fields that are not saved, and the saved ones then overwrite its
  // defaults.
  game.hero = { ...bareHero(hero.cls, hero.name), ...hero };
  // Two things that lie on one another, as no game has written them, are sorted out.
  const items = game.hero.inv.map((entry) => entry.item);
  // One misplaced entry is enough to empty the whole pack and lay its items in again one by one.
  const isTidy = game.hero.inv.every(({ item, x, y }) => grid(game.hero).fits(item, x, y, item));
  if (!isTidy) {
    game.hero.inv = [];
    for (const item of items) grid(game.hero).add(item);
  }
  recalc(game);
  // The limits are known only after recalc, so life and mana are capped here and not earlier.
  game.hero.life = Math.min(hero.life, game.hero.stats.maxLife);
  game.hero.mana = Math.min(hero.mana, game.hero.stats.maxMana);
  // The saved portal is held aside and put back, so that entering the level has no say in it.
  const { portal } = game;
  enterLevel(game, at.level, 'start');
  game.portal = portal;
  // enterLevel has already set the hero at the start, so his own tile counts as open although he
  // occupies it. If no tile near the saved place will do, he stays at the start.
  const place = game.level.near(
    at.x,
    at.y,
    (x, y) => game.level.free(x, y) || (x === game.hero.tx && y === game.hero.ty),
    8,
  );
  if (place) game.putHero(place.x, place.y);
  game.look();
  // Events raised while the game was being rebuilt are dropped, except those of kind level.
  game.events = game.events.filter(({ kind }) => kind === 'level');
  return game;
}
