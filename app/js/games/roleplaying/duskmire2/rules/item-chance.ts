import type { Dice } from '#lib/dice.ts';
import { AFFIXES, type Affix, RARE_A, RARE_B } from '../tables/affixes.ts';
import { BASE_LIST, BASES, GEM_TYPES, RUNE_IDS } from '../tables/bases.ts';
import { MELEE } from '../tables/runes.ts';
import { SET_ITEMS, type Special, UNIQUES } from '../tables/uniques.ts';
import { baseOf, makeItem } from './items.ts';
import { addStat } from './stats.ts';
import type { Base, Item, Pair, Quality, StatValue } from './types.ts';

export function typeMatch(base: Base, types: readonly string[]): boolean {
  return types.some(
    (type) =>
      type === base.type ||
      (type === 'weapon' && base.cat === 'weapon') ||
      (type === 'armor' && base.cat === 'armor') ||
      (type === 'melee' && base.cat === 'weapon' && (MELEE as readonly string[]).includes(base.type)) ||
      (type === 'charm' && base.cat === 'charm'),
  );
}

/** What is far below the level of a place lies there seldom. */
const baseWeight = (base: Base, ilvl: number): number => 1 / (1 + (Math.max(0, ilvl - base.qlvl) / 7) ** 2);

const chosen = new Set(['weapon', 'armor', 'jewel', 'charm']);

const shares: Readonly<Record<string, number>> = { jewel: 0.35, charm: 0.25 };

export function pickBase(rng: Dice, ilvl: number, filter?: (base: Base) => boolean): Base {
  const candidates = BASE_LIST.filter((base) => chosen.has(base.cat) && base.qlvl <= ilvl && (!filter || filter(base)));
  if (candidates.length === 0) return BASES.short_sword!;
  return rng.weighted(candidates, (base) => baseWeight(base, ilvl) * (shares[base.cat] ?? 1));
}

export function rollQuality(rng: Dice, ilvl: number, mf = 0, bonus = 1): Quality {
  const damped = (most: number) => (mf * most) / (mf + most);
  const unique = 0.004 * bonus * (1 + damped(250) / 100) * (1 + ilvl / 100);
  const set = 0.007 * bonus * (1 + damped(500) / 100);
  const rare = 0.045 * bonus ** 0.8 * (1 + damped(600) / 100);
  const magic = Math.min(0.85, 0.26 * bonus ** 0.6 * (1 + mf / 100));
  const x = rng.next();
  if (x < unique) return 'unique';
  if (x < unique + set) return 'set';
  if (x < unique + set + rare) return 'rare';
  if (x < unique + set + rare + magic) return 'magic';
  return x < unique + set + rare + magic + 0.08 ? 'superior' : 'normal';
}

interface RollOptions {
  base?: string;
  filter?: (base: Base) => boolean;
  quality?: Quality;
  mf?: number;
  bonus?: number;
}

export function rollItem(rng: Dice, ilvl: number, { base, filter, quality, mf, bonus }: RollOptions = {}): Item {
  const chosenBase = (base ? BASES[base] : undefined) ?? pickBase(rng, ilvl, filter);
  const item = makeItem(chosenBase.id, { ilvl, rng });
  if (chosenBase.qty) item.qty = rng.int(Math.floor(chosenBase.qty / 2), chosenBase.qty);
  return finishQuality(item, quality ?? rollQuality(rng, ilvl, mf, bonus), rng);
}

/** Turns a fresh thing into what was rolled. Where no legend of its kind is known, it becomes the next lesser one. */
export function finishQuality(item: Item, quality: Quality, rng: Dice): Item {
  const base = baseOf(item);
  const legend = (list: readonly Special[]) => list.filter((one) => one.base === item.base && one.lvl <= item.ilvl + 4);
  if (quality === 'unique') {
    const known = legend(UNIQUES);
    if (known.length) makeUnique(item, rng.pick(known), rng);
    else applyRare(item, rng);
  } else if (quality === 'set') {
    const known = legend(Object.values(SET_ITEMS));
    if (known.length) makeSet(item, rng.pick(known), rng);
    else applyRare(item, rng);
  } else if (quality === 'rare' || quality === 'crafted') applyRare(item, rng);
  else if (quality === 'magic' || base.cat === 'jewel' || base.cat === 'charm') applyMagic(item, rng);
  else {
    item.q = quality;
    if (quality === 'superior') {
      item.stats[base.cat === 'weapon' ? 'ed' : 'edef'] = rng.int(5, 15);
      if (item.maxDur) item.maxDur = item.dur = Math.round(item.maxDur * 1.2);
    }
    if (base.sock && (quality === 'socketed' || rng.chance(0.22))) item.sockets = rng.int(1, base.sock);
    return item;
  }
  item.idf = false;
  return item;
}

export function rollRange(rng: Dice, spec: unknown): StatValue {
  if (!Array.isArray(spec)) return spec as StatValue;
  const [a, b] = spec as [number | Pair, number | Pair];
  if (typeof a === 'number' && typeof b === 'number') return rng.int(Math.min(a, b), Math.max(a, b));
  if (Array.isArray(a) && Array.isArray(b)) return [rng.int(...a), rng.int(...b)];
  return spec as unknown as StatValue;
}

export function eligibleAffixes(base: Base, ilvl: number, kind: 'pre' | 'suf', used: ReadonlySet<string>): number[] {
  return AFFIXES.flatMap((affix, at) =>
    affix.kind === kind &&
    affix.lvl <= ilvl &&
    ilvl < affix.max + 6 &&
    !used.has(affix.group) &&
    typeMatch(base, affix.types)
      ? at
      : [],
  );
}

export function applyAffix(item: Item, affix: Affix, rng: Dice, factor = 1): void {
  const less = (value: number) => Math.max(1, Math.round(value * factor));
  for (const [key, spec] of Object.entries(affix.stats)) {
    const value = rollRange(rng, spec);
    if (factor >= 1 || typeof value === 'string') addStat(item.stats, key, value);
    else if (Array.isArray(value)) addStat(item.stats, key, [less(value[0]), less(value[1])]);
    else addStat(item.stats, key, key.startsWith('cls:') ? value : less(value));
  }
}

export function applyMagic(item: Item, rng: Dice): void {
  const base = baseOf(item);
  const roll = rng.next();
  const used = new Set<string>();
  item.pre = null;
  item.suf = null;
  const take = (kind: 'pre' | 'suf') => {
    const list = eligibleAffixes(base, item.ilvl, kind, used);
    if (list.length === 0) return;
    const at = rng.pick(list);
    const affix = AFFIXES[at]!;
    applyAffix(item, affix, rng, base.charm);
    used.add(affix.group);
    item[kind] = at;
  };
  if (roll < 0.66) take('pre');
  if (roll > 0.33 || item.pre === null) take('suf');
  item.q = 'magic';
}

export function rareCat(base: Base): string {
  if (base.cat === 'weapon') return 'weapon';
  if (base.type === 'helm' || base.type === 'circlet') return 'helm';
  if (['gloves', 'boots', 'belt', 'ring', 'amulet'].includes(base.type)) return base.type;
  return base.cat === 'charm' ? 'charm' : 'armor';
}

export function applyRare(item: Item, rng: Dice, count?: number): void {
  const base = baseOf(item);
  const wanted = count ?? rng.int(3, item.ilvl > 30 ? 6 : 5);
  const used = new Set<string>();
  const have = { pre: 0, suf: 0 };
  const isTooGood = (affix: Affix) => {
    const first = Object.values(affix.stats)[0];
    return affix.group === 'cls' && (Array.isArray(first) ? Number(first[0]) : Number(first)) > 1;
  };
  item.affixes = [];
  for (let left = 3 * wanted; left > 0 && item.affixes.length < wanted; left--) {
    const kind = have.pre >= 3 ? 'suf' : have.suf >= 3 ? 'pre' : rng.chance(0.5) ? 'pre' : 'suf';
    if (have[kind] >= 3) continue;
    const list = eligibleAffixes(base, item.ilvl, kind, used).filter((at) => !isTooGood(AFFIXES[at]!));
    if (list.length === 0) continue;
    const at = rng.pick(list);
    const affix = AFFIXES[at]!;
    applyAffix(item, affix, rng, base.charm);
    used.add(affix.group);
    item.affixes.push(at);
    have[kind]++;
  }
  item.rname = `${rng.pick(RARE_A[rareCat(base)]!)} ${rng.pick(RARE_B)}`;
  item.q = 'rare';
}

function giveStats(item: Item, { stats }: Special, rng: Dice): void {
  item.stats = {};
  for (const [key, spec] of Object.entries(stats)) {
    const isFixed = (key.endsWith('Dmg') && Array.isArray(spec) && typeof spec[0] === 'number') || key === 'aura';
    item.stats[key] = isFixed ? ((Array.isArray(spec) ? [...spec] : spec) as StatValue) : rollRange(rng, spec);
  }
}

export function makeUnique(item: Item, unique: Special, rng: Dice): void {
  item.q = 'unique';
  item.uniq = unique.id;
  giveStats(item, unique, rng);
  if (item.maxDur) item.maxDur = item.dur = Math.round(item.maxDur * 1.5);
}

export function makeSet(item: Item, piece: Special, rng: Dice): void {
  item.q = 'set';
  item.setItem = piece.id;
  giveStats(item, piece, rng);
}

export function rollSpecial(rng: Dice, ilvl: number): Item {
  const pool = [...UNIQUES, ...Object.values(SET_ITEMS)].filter(
    (one) => one.lvl <= ilvl && BASES[one.base]!.cat !== 'charm',
  );
  if (pool.length === 0) return rollItem(rng, ilvl, { quality: 'rare' });
  const one = rng.weighted(pool, ({ lvl }) => 1 + lvl / Math.max(1, ilvl));
  const item = makeItem(one.base, { ilvl, rng });
  if (one.set) makeSet(item, one, rng);
  else makeUnique(item, one, rng);
  item.idf = false;
  return item;
}

const gradeLevels = [1, 6, 14, 24, 36];

const runesAt = (ilvl: number) => RUNE_IDS.filter((id) => BASES[id]!.qlvl <= ilvl + 6);

/** The countess has them all, and the rarest is no rarer with her than one in two hundred. */
export const cellarRune = (rng: Dice, ilvl: number): Item =>
  makeItem(rng.weighted(runesAt(ilvl + 2), (id) => 0.9 ** BASES[id]!.rank!));

export function gemOrRune(rng: Dice, ilvl: number): Item {
  const runes = runesAt(ilvl);
  if (runes.length === 0 || rng.chance(0.55)) {
    const grades = gradeLevels.flatMap((least, grade) => (least <= ilvl ? grade : []));
    const grade = rng.weighted(grades.length ? grades : [0], (one) => 1 / (1 + 0.8 * one));
    return makeItem(`${rng.pick(GEM_TYPES)}${grade}`);
  }
  return makeItem(rng.weighted(runes, (id) => 0.62 ** BASES[id]!.rank!));
}

export function potionFor(rng: Dice, ilvl: number, kind?: 'hp' | 'mp' | 'r'): Item {
  let tier = ilvl < 6 ? 1 : ilvl < 14 ? 2 : ilvl < 30 ? 3 : ilvl < 50 ? 4 : 5;
  if (rng.chance(0.25)) tier = Math.max(1, tier - 1);
  if (kind === 'r' || (!kind && rng.chance(0.05))) return makeItem(ilvl > 30 && rng.chance(0.3) ? 'rv2' : 'rv1');
  return makeItem(`${kind ?? (rng.chance(0.55) ? 'hp' : 'mp')}${tier}`);
}

/** The smith's one gift: a plain thing becomes a rare one. */
export function imbue(item: Item, rng: Dice, level: number): void {
  item.ilvl = Math.max(item.ilvl, level + 6);
  item.stats = {};
  applyRare(item, rng, rng.int(4, 6));
  item.idf = true;
}
