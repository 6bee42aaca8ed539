import { isRecord } from '#lib/records.ts';
import { AFFIXES, type Affix, RARE_A, RARE_B, SUP } from '../tables/affixes.ts';
import { BASE_LIST, BASES, GEM_TYPES, RUNE_IDS } from '../tables/bases.ts';
import { CLASSES } from '../tables/classes.ts';
import { MELEE, RUNEWORDS, type Runeword } from '../tables/runes.ts';
import { SET_ITEMS, SETS, type Special, UNIQUE_MAP, UNIQUES } from '../tables/uniques.ts';
import type { Rng } from './core.ts';
import { addStat, addStats, numberOf, pairOf, statLines } from './stats.ts';
import type { Base, ClassId, Colour, Equipment, Item, Pair, Quality, Stats, StatValue } from './types.ts';

let lastUid = 0;
export const newUid = (): number => ++lastUid;

export const baseOf = (item: Item): Base => BASES[item.base]!;

interface MakeOptions {
  ilvl?: number;
  rng?: Rng;
  qty?: number;
}
const fullStacks: Readonly<Record<string, number>> = { key: 6, tome: 5 };

export function makeItem(id: string, { ilvl, rng, qty }: MakeOptions = {}): Item {
  const base = Object.hasOwn(BASES, id) ? BASES[id] : undefined;
  if (!base) throw new Error(`no base ${id}`);
  const item: Item = {
    uid: newUid(),
    base: id,
    q: 'normal',
    ilvl: ilvl ?? base.qlvl ?? 1,
    idf: true,
    stats: {},
    sockets: 0,
    socketed: [],
  };
  if (base.def) item.def = rng ? rng.int(...base.def) : base.def[1];
  if (base.dur) item.maxDur = item.dur = base.dur;
  if (base.qty) item.qty = qty ?? base.qty;
  if (base.maxQty) item.qty = qty ?? (base.type === 'quiver' ? base.maxQty : (fullStacks[base.type] ?? 1));
  return item;
}

/* Chance */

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

export function pickBase(rng: Rng, ilvl: number, filter?: (base: Base) => boolean): Base {
  const candidates = BASE_LIST.filter((base) => chosen.has(base.cat) && base.qlvl <= ilvl && (!filter || filter(base)));
  if (candidates.length === 0) return BASES.short_sword!;
  return rng.weighted(candidates, (base) => baseWeight(base, ilvl) * (shares[base.cat] ?? 1));
}

export function rollQuality(rng: Rng, ilvl: number, mf = 0, bonus = 1): Quality {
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
export function rollItem(rng: Rng, ilvl: number, { base, filter, quality, mf, bonus }: RollOptions = {}): Item {
  const chosenBase = (base ? BASES[base] : undefined) ?? pickBase(rng, ilvl, filter);
  const item = makeItem(chosenBase.id, { ilvl, rng });
  if (chosenBase.qty) item.qty = rng.int(Math.floor(chosenBase.qty / 2), chosenBase.qty);
  return finishQuality(item, quality ?? rollQuality(rng, ilvl, mf, bonus), rng);
}

/** Turns a fresh thing into what was rolled. Where no legend of its kind is known, it becomes the next lesser one. */
export function finishQuality(item: Item, quality: Quality, rng: Rng): Item {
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

export function rollRange(rng: Rng, spec: unknown): StatValue {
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

export function applyAffix(item: Item, affix: Affix, rng: Rng, factor = 1): void {
  const less = (value: number) => Math.max(1, Math.round(value * factor));
  for (const [key, spec] of Object.entries(affix.stats)) {
    const value = rollRange(rng, spec);
    if (factor >= 1 || typeof value === 'string') addStat(item.stats, key, value);
    else if (Array.isArray(value)) addStat(item.stats, key, [less(value[0]), less(value[1])]);
    else addStat(item.stats, key, key.startsWith('cls:') ? value : less(value));
  }
}

export function applyMagic(item: Item, rng: Rng): void {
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

export function applyRare(item: Item, rng: Rng, count?: number): void {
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

function giveStats(item: Item, { stats }: Special, rng: Rng): void {
  item.stats = {};
  for (const [key, spec] of Object.entries(stats)) {
    const isFixed = (key.endsWith('Dmg') && Array.isArray(spec) && typeof spec[0] === 'number') || key === 'aura';
    item.stats[key] = isFixed ? ((Array.isArray(spec) ? [...spec] : spec) as StatValue) : rollRange(rng, spec);
  }
}
export function makeUnique(item: Item, unique: Special, rng: Rng): void {
  item.q = 'unique';
  item.uniq = unique.id;
  giveStats(item, unique, rng);
  if (item.maxDur) item.maxDur = item.dur = Math.round(item.maxDur * 1.5);
}
export function makeSet(item: Item, piece: Special, rng: Rng): void {
  item.q = 'set';
  item.setItem = piece.id;
  giveStats(item, piece, rng);
}

export function rollSpecial(rng: Rng, ilvl: number): Item {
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
export function gemOrRune(rng: Rng, ilvl: number): Item {
  const runes = RUNE_IDS.filter((id) => BASES[id]!.qlvl <= ilvl + 6);
  if (runes.length === 0 || rng.chance(0.55)) {
    const grades = gradeLevels.flatMap((least, grade) => (least <= ilvl ? grade : []));
    const grade = rng.weighted(grades.length ? grades : [0], (one) => 1 / (1 + 0.8 * one));
    return makeItem(`${rng.pick(GEM_TYPES)}${grade}`);
  }
  return makeItem(rng.weighted(runes, (id) => 0.62 ** BASES[id]!.rank!));
}

export function potionFor(rng: Rng, ilvl: number, kind?: 'hp' | 'mp' | 'r'): Item {
  let tier = ilvl < 6 ? 1 : ilvl < 14 ? 2 : ilvl < 30 ? 3 : ilvl < 50 ? 4 : 5;
  if (rng.chance(0.25)) tier = Math.max(1, tier - 1);
  if (kind === 'r' || (!kind && rng.chance(0.05))) return makeItem(ilvl > 30 && rng.chance(0.3) ? 'rv2' : 'rv1');
  return makeItem(`${kind ?? (rng.chance(0.55) ? 'hp' : 'mp')}${tier}`);
}

/* Names */

const forms: Readonly<Record<string, number>> = { f: 1, n: 2, pl: 3 };
const formOf = (base: Base) => forms[base.g ?? ''] ?? 0;
const lowerFirst = (text: string) => text.charAt(0).toLowerCase() + text.slice(1);

export function itemName(item: Item): string {
  const base = baseOf(item);
  if (item.q === 'unique') return UNIQUE_MAP[item.uniq!]?.name ?? base.name;
  if (item.q === 'set') return SET_ITEMS[item.setItem!]?.name ?? base.name;
  if (item.q === 'rare' || item.q === 'crafted') return item.rname ?? base.name;
  if (item.q === 'runeword') return RUNEWORDS.find(({ id }) => id === item.rw)?.name ?? base.name;
  if (item.q === 'superior') return `${SUP[formOf(base)]} ${lowerFirst(base.name)}`;
  if (item.q !== 'magic') return base.name;
  const prefix = typeof item.pre === 'number' ? AFFIXES[item.pre]?.name[formOf(base)] : undefined;
  const suffix = typeof item.suf === 'number' ? (AFFIXES[item.suf]?.name as string) : undefined;
  return [prefix, prefix ? lowerFirst(base.name) : base.name, suffix].filter(Boolean).join(' ');
}

export const QUALITY_COLOR: Partial<Record<Quality, Colour>> = {
  magic: 'blue',
  rare: 'yellow',
  crafted: 'orange',
  set: 'green',
  unique: 'tan',
  runeword: 'gold',
};
export function nameColor(item: Item): Colour {
  const { type } = baseOf(item);
  if (type === 'quest' || type === 'questweapon') return 'gold';
  if (type === 'rune') return 'orange';
  if (item.q === 'socketed' || ((item.q === 'normal' || item.q === 'superior') && item.sockets > 0)) return 'gray';
  return QUALITY_COLOR[item.q] ?? 'white';
}

/* Numbers */

export const isBroken = (item: Item): boolean => item.maxDur !== undefined && (item.dur ?? 0) <= 0;

export function effectiveStats(item: Item): Stats {
  if (isBroken(item)) return {};
  const stats: Stats = {};
  addStats(stats, item.stats);
  const { cat, type } = baseOf(item);
  const table = cat === 'weapon' || type === 'questweapon' ? 'sw' : type === 'shield' ? 'ss' : 'sa';
  for (const filler of item.socketed) addStats(stats, baseOf(filler)[table] ?? {});
  return stats;
}

export function weaponDamage(item: Item): { min: number; max: number; t: Pair | null } | null {
  const base = baseOf(item);
  if (!base.dmg) return null;
  const stats = effectiveStats(item);
  const factor = isBroken(item) ? 0.5 : 1 + numberOf(stats, 'ed') / 100;
  const range = ([low, high]: Readonly<Pair>): Pair => {
    const least = Math.floor(low * factor) + numberOf(stats, 'mindmg');
    return [least, Math.max(least, Math.floor(high * factor) + numberOf(stats, 'maxdmg'))];
  };
  const [min, max] = range(base.dmg);
  return { min, max, t: base.tdmg ? range(base.tdmg) : null };
}

const factors: Readonly<Record<Quality, number>> = {
  normal: 1,
  socketed: 1.4,
  superior: 1.5,
  magic: 3,
  rare: 7,
  crafted: 8,
  set: 9,
  unique: 12,
  runeword: 15,
};
export function baseValue(base: Base): number {
  if (base.cost) return base.cost;
  if (base.type === 'gem') return 50 * (base.tier + 1) ** 2;
  if (base.type === 'rune') return Math.round(60 * 1.22 ** base.rank!);
  if (base.type === 'quest' || base.type === 'questweapon') return 1;
  if (base.cat === 'jewel' || base.cat === 'charm') return 90;
  return Math.round(10 + base.qlvl * 9 + base.qlvl ** 2 * 0.7);
}
export function value(item: Item): number {
  const base = baseOf(item);
  const qty = item.qty ?? 0;
  if (base.type === 'tome') return base.cost! + qty * (base.spell === 'tp' ? 100 : 80);
  if (base.type === 'key') return base.cost! * (item.qty || 1);
  if (base.type === 'quiver') return Math.round((base.cost! * qty) / base.maxQty!) + 5;
  if (base.cat === 'misc') return baseValue(base);
  let sum = baseValue(base) * factors[item.q] + Object.keys(item.stats).length * 60 * (item.ilvl / 10 + 1);
  if (base.cat === 'jewel') sum *= 1.6;
  if (base.qty) sum *= 0.3 + (0.7 * qty) / base.qty;
  return Math.round(sum);
}
export const sellPrice = (item: Item, level: number): number =>
  Math.max(1, Math.min(Math.floor(value(item) / 4), 800 + level * 350));

/** What the hero must have: the level of the thing and of all that sits in it. */
export function requirements(item: Item): { str: number; dex: number; level: number } {
  const base = baseOf(item);
  const stats = effectiveStats(item);
  const factor = 1 + numberOf(stats, 'req') / 100;
  const legend = item.uniq ? UNIQUE_MAP[item.uniq] : item.setItem ? SET_ITEMS[item.setItem] : undefined;
  const levels = [legend?.lvl ?? base.qlvl, ...item.socketed.map((filler) => baseOf(filler).qlvl)];
  return {
    str: Math.round((base.str ?? 0) * factor),
    dex: Math.round((base.dex ?? 0) * factor),
    level: base.cat === 'misc' && !item.socketed.length ? 1 : Math.max(1, Math.max(...levels) - 4),
  };
}

export const armourOf = (item: Item): number =>
  isBroken(item)
    ? 0
    : Math.round((item.def ?? 0) * (1 + numberOf(effectiveStats(item), 'edef') / 100)) +
      numberOf(effectiveStats(item), 'def');

/* Sockets */

export function socketInto(host: Item, filler: Item): Runeword | null {
  host.socketed.push(filler);
  if (host.socketed.length !== host.sockets || !['socketed', 'normal', 'superior'].includes(host.q)) return null;
  const codes = host.socketed.map((one) => baseOf(one).rune);
  if (!codes.every(Boolean)) return null;
  const { type } = baseOf(host);
  const word = RUNEWORDS.find(
    ({ runes, types }) =>
      runes.length === codes.length && runes.every((rune, at) => rune === codes[at]) && types.includes(type),
  );
  if (!word) return null;
  host.q = 'runeword';
  host.rw = word.id;
  addStats(host.stats, word.stats);
  return word;
}

/** The smith's one gift: a plain thing becomes a rare one. */
export function imbue(item: Item, rng: Rng, level: number): void {
  item.ilvl = Math.max(item.ilvl, level + 6);
  item.stats = {};
  applyRare(item, rng, rng.int(4, 6));
  item.idf = true;
}

/* What a thing tells of itself */

export interface ItemContext {
  cls: ClassId;
  level: number;
  str: number;
  dex: number;
  equip: Equipment;
}
export interface Line {
  t: string;
  c: Colour;
}

export const setPiecesWorn = (equip: Equipment, set: string): number =>
  new Set(
    Object.values(equip).flatMap((item) => (item?.setItem && SET_ITEMS[item.setItem]?.set === set ? item.setItem : [])),
  ).size;

export function describe(item: Item, context: ItemContext): Line[] {
  const base = baseOf(item);
  const lines: Line[] = [];
  const say = (t: string, c: Colour = 'white') => lines.push({ t, c });
  const hasName = !['normal', 'superior', 'socketed', 'magic'].includes(item.q);
  say(item.idf ? itemName(item) : base.name, nameColor(item));
  if (item.idf && hasName) say(base.name, nameColor(item));
  if (item.q === 'runeword')
    say(`«${item.socketed.map((rune) => baseOf(rune).name.replace('Руна ', '')).join(' ')}»`, 'gold');
  const damage = weaponDamage(item);
  if (damage) say(`Урон: ${damage.min}–${damage.max}`);
  if (damage?.t) say(`Урон в броске: ${damage.t[0]}–${damage.t[1]}`);
  if (item.def) say(`Защита: ${armourOf(item)}`);
  if (base.block) say(`Отражает удары: ${base.block}%`);
  if (item.maxDur) say(`Прочность: ${item.dur} из ${item.maxDur}`, isBroken(item) ? 'red' : 'white');
  if (item.qty !== undefined) say(`Количество: ${item.qty}`);
  if (base.rows) say(`Рядов для зелий: ${base.rows}`);
  if (base.heal) say(`Возвращает ${base.heal} здоровья`);
  if (base.mana) say(`Возвращает ${base.mana} маны`);
  if (base.rejuv) say(`Сразу возвращает ${Math.round(base.rejuv * 100)}% здоровья и маны`);
  if (base.cls) say(`Только ${CLASSES[base.cls].name.toLowerCase()}`, context.cls === base.cls ? 'white' : 'red');
  const asks = requirements(item);
  if (asks.str) say(`Нужна сила: ${asks.str}`, context.str < asks.str ? 'red' : 'white');
  if (asks.dex) say(`Нужна ловкость: ${asks.dex}`, context.dex < asks.dex ? 'red' : 'white');
  if (asks.level > 1) say(`Нужен уровень: ${asks.level}`, context.level < asks.level ? 'red' : 'white');
  if (base.sw) {
    say(`В оружии: ${statLines(base.sw).join(', ')}`);
    say(`В доспехе: ${statLines(base.sa!).join(', ')}`);
    say(`В щите: ${statLines(base.ss!).join(', ')}`);
  }
  if (!item.idf) {
    say('Не опознано', 'red');
    return lines;
  }
  for (const line of statLines({ ...effectiveStats(item), ...(isBroken(item) && item.stats) })) say(line, 'blue');
  if (item.sockets) say(`Гнёзд: ${item.sockets}, занято ${item.socketed.length}`, 'gray');
  const piece = item.setItem ? SET_ITEMS[item.setItem] : undefined;
  const set = SETS.find(({ id }) => id === piece?.set);
  if (set) {
    const worn = setPiecesWorn(context.equip, set.id);
    say(`Набор «${set.name}»`, 'tan');
    set.bonus.forEach((bonus, at) => {
      say(`${at + 2}: ${statLines(bonus).join(', ')}`, worn >= at + 2 ? 'green' : 'dim');
    });
  }
  return lines;
}

/* Saved things */

export type SavedItem = Record<string, unknown>;
/** What is as in a fresh thing is left out. */
export function serialize(item: Item): SavedItem {
  const { stats, sockets, socketed, idf, ...rest } = item;
  return {
    ...rest,
    ...(Object.keys(stats).length && { stats: structuredClone(stats) }),
    ...(sockets && { sockets }),
    ...(socketed.length && { socketed: socketed.map(serialize) }),
    ...(!idf && { idf }),
  };
}

const qualities = Object.keys(factors);
const isStat = (entry: unknown) =>
  typeof entry === 'string' ||
  Number.isFinite(entry) ||
  (Array.isArray(entry) && entry.length === 2 && entry.every(Number.isFinite));

export function deserialize(record: unknown): Item | undefined {
  if (!isRecord(record) || typeof record.base !== 'string' || !Object.hasOwn(BASES, record.base)) return undefined;
  const numbers = ['ilvl', 'def', 'dur', 'maxDur', 'qty', 'sockets', 'pre', 'suf'] as const;
  if (numbers.some((key) => record[key] !== undefined && record[key] !== null && !Number.isFinite(record[key])))
    return undefined;
  if (!qualities.includes(String(record.q))) return undefined;
  const stats = isRecord(record.stats) ? record.stats : {};
  if (!Object.values(stats).every(isStat)) return undefined;
  const fillers = Array.isArray(record.socketed) ? record.socketed.map(deserialize) : [];
  const uid = Number.isSafeInteger(record.uid) ? Number(record.uid) : newUid();
  lastUid = Math.max(lastUid, uid);
  return {
    ...(structuredClone(record) as unknown as Item),
    uid,
    ilvl: Number(record.ilvl ?? 1),
    idf: record.idf !== false,
    stats: structuredClone(stats) as Stats,
    sockets: Number(record.sockets ?? 0),
    socketed: fillers.filter((filler) => filler !== undefined),
  };
}

/** Damage of a kind that a thing adds to blows. */
export const addedDamage = (stats: Stats, element: string): Pair => pairOf(stats, `${element}Dmg`);
