import type { Dice } from '#lib/dice.ts';
import { AFFIXES, SUP } from '../tables/affixes.ts';
import { BASES } from '../tables/bases.ts';
import { RUNEWORDS, type Runeword } from '../tables/runes.ts';
import { SET_ITEMS, UNIQUE_MAP } from '../tables/uniques.ts';
import { addStats, numberOf } from './stats.ts';
import type { Base, Colour, Item, Pair, Quality, Stats } from './types.ts';

let lastUid = 0;

export const newUid = (): number => ++lastUid;
/** Things out of a saved game keep their numbers, and new ones get others. */
export const keepUid = (uid: number): void => {
  lastUid = Math.max(lastUid, uid);
};

export const baseOf = (item: Item): Base => BASES[item.base]!;

interface MakeOptions {
  ilvl?: number;
  rng?: Dice;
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

export const factors: Readonly<Record<Quality, number>> = {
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
