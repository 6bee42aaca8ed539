import { type Entry, ItemGrid } from '#kits/games/item-grid.ts';
import { isRecord } from '#lib/records.ts';
import { CLASSES, PROVISIONS } from '../tables/classes.ts';
import { BASIC, SKILLS } from '../tables/skills.ts';
import { INV_H, INV_W } from './core.ts';
import { baseOf, makeItem } from './items.ts';
import { deserialize, type SavedItem, serialize } from './saved-items.ts';
import { numberOf } from './stats.ts';
import type {
  Base,
  Character,
  ClassId,
  Difficulty,
  Equipment,
  Game,
  Hero,
  Item,
  Progress,
  Slot,
  Stats,
} from './types.ts';

/* What fits where */

export const SLOTS: readonly Slot[] = [
  'head',
  'neck',
  'body',
  'gloves',
  'belt',
  'feet',
  'ring1',
  'ring2',
  'rh',
  'lh',
  'rh2',
  'lh2',
];
const types: Readonly<Record<string, readonly string[]>> = {
  head: ['helm', 'circlet'],
  neck: ['amulet'],
  body: ['body'],
  gloves: ['gloves'],
  belt: ['belt'],
  feet: ['boots'],
  ring1: ['ring'],
  ring2: ['ring'],
};
export function slotAccepts(slot: string, base: Base | undefined): boolean {
  if (!base) return false;
  if (slot === 'rh' || slot === 'rh2')
    return base.cat === 'weapon' || base.type === 'questweapon' || base.id === 'q_brakkum';
  if (slot === 'lh' || slot === 'lh2') return base.cat === 'weapon' || base.type === 'shield' || base.type === 'quiver';
  return types[slot]?.includes(base.type) ?? false;
}

export const activeHands = (char: Character): [right: 'rh' | 'rh2', left: 'lh' | 'lh2'] =>
  char.swap ? ['rh2', 'lh2'] : ['rh', 'lh'];

export function weaponClass(base: Base | undefined): string {
  if (!base) return 'hand';
  if (['bow', 'xbow', 'claw', 'staff'].includes(base.type)) return base.type;
  if (base.type === 'dagger' || base.type === 'javelin') return 'thrust';
  if (base.type === 'spear' || base.type === 'polearm') return 'pole';
  return base.hands === 2 ? 'twohand' : 'swing';
}

const isBow = (base: Base) => base.type === 'bow' || base.type === 'xbow';
/** What must leave so that a thing can take its place. */
export function equipSwapOut(char: Character, item: Item, slot: Slot): Item[] {
  const base = baseOf(item);
  const out = [char.equip[slot]];
  const other = slot === 'rh' ? 'lh' : slot === 'rh2' ? 'lh2' : undefined;
  if (other && base.hands === 2) {
    const held = char.equip[other];
    if (held && !(baseOf(held).type === 'quiver' && isBow(base))) out.push(held);
  }
  return out.filter((one) => one !== undefined);
}

/* The belt: four columns that fill from below */

export const beltAccept = (base: Base): boolean => base.type.endsWith('pot') || base.type === 'scroll';
export const beltRows = (char: Character): number => (char.equip.belt ? (baseOf(char.equip.belt).rows ?? 1) : 1);

export function beltAdd(char: Character, item: Item): boolean {
  if (!beltAccept(baseOf(item))) return false;
  const rows = beltRows(char);
  const topOf = (column: number) => {
    for (let row = 3; row >= 0; row--) if (char.belt[row * 4 + column]) return row;
    return -1;
  };
  const columns = [0, 1, 2, 3];
  const column =
    columns.find((one) => {
      const top = topOf(one);
      return top < 0 || (top < rows - 1 && char.belt[one]?.base === item.base);
    }) ?? columns.find((one) => topOf(one) < rows - 1);
  if (column === undefined) return false;
  char.belt[(topOf(column) + 1) * 4 + column] = item;
  return true;
}

export function beltCompact(char: Character): Item[] {
  const rows = beltRows(char);
  const left: Item[] = [];
  for (let column = 0; column < 4; column++) {
    const items = [0, 1, 2, 3].flatMap((row) => char.belt[row * 4 + column] ?? []);
    for (let row = 0; row < 4; row++) char.belt[row * 4 + column] = row < rows ? items[row] : undefined;
    left.push(...items.slice(rows));
  }
  return left;
}

/* Skills and growth */

export const skillBonus = (char: Character, sums: Stats): number =>
  numberOf(sums, 'allSkills') + numberOf(sums, `cls:${char.cls}`);

export function skillLevel(hero: Hero, id: string): number {
  if (Object.hasOwn(BASIC, id)) return 1;
  const hard = hero.char.skills[id] ?? 0;
  const own = numberOf(hero.st.sums, `sk:${id}`);
  if (!hard && !own) return 0;
  if (!hard) return own + hero.st.shrineSkill;
  return hard + own + skillBonus(hero.char, hero.st.sums) + hero.st.shrineSkill;
}

export const monsterXp = (level: number): number => 8 + 4 * level + 0.6 * level * level;
const killsFor = (level: number) => Math.min(36, 8 + 3 * level) + Math.max(0, level - 50) * 6;
const totals = [0, 0];
for (let level = 1; level < 99; level++) totals.push(Math.round(totals[level]! + monsterXp(level) * killsFor(level)));
/** All experience that a level needs. */
export const xpFor = (level: number): number => totals[Math.min(99, Math.max(1, level))]!;
export const goldMax = (char: Character): number => 10_000 + char.level * 10_000;

/* A new hero, and the record that outlives a game */

const freshProgress = (): [Progress, Progress, Progress] => {
  const one = (): Progress => ({ q: {}, wp: { town: 1 } });
  return [one(), one(), one()];
};

export const packSize = (item: Item): readonly [number, number] => [baseOf(item).w, baseOf(item).h];
export const invGrid = (char: Character): ItemGrid<Item> => new ItemGrid(INV_W, INV_H, { size: packSize }, char.inv);

export function newCharacter(cls: ClassId, name: string, hc = false): Character {
  const { str, dex, vit, ene, start, pack = [], left, right } = CLASSES[cls];
  const char: Character = {
    cls,
    name,
    hc,
    level: 1,
    xp: 0,
    statPts: 0,
    skillPts: 1,
    str,
    dex,
    vit,
    ene,
    skills: {},
    left,
    right,
    hot: {},
    runOn: true,
    swap: false,
    gold: 0,
    life: null,
    mana: null,
    inv: [],
    equip: {},
    belt: Array(16).fill(undefined),
    stash: { gold: 0, items: [] },
    merc: null,
    corpse: null,
    prog: freshProgress(),
    reached: 0,
    seen: {},
    held: null,
  };
  const [weapon, shield] = start;
  char.equip.rh = makeItem(weapon![0]);
  if (shield) char.equip.lh = makeItem(shield[0]);
  const grid = invGrid(char);
  for (const [base, qty] of pack) {
    const item = makeItem(base, { qty });
    if (baseOf(item).type === 'quiver') char.equip.lh = item;
    else grid.add(item);
  }
  for (const id of PROVISIONS) {
    const item = makeItem(id);
    if (!beltAdd(char, item)) grid.add(item);
  }
  if (right !== 'attack') {
    char.skills[right] = 1; // The first lesson is free.
    char.skillPts = 0;
  }
  return char;
}

type SavedCharacter = Record<string, unknown>;
const saveEquip = (equip: Equipment) =>
  Object.fromEntries(Object.entries(equip).flatMap(([slot, item]) => (item ? [[slot, serialize(item)]] : [])));
const saveEntries = (entries: readonly Entry<Item>[]) =>
  entries.map(({ x, y, item }) => ({ ...serialize(item), at: [x, y] }));

export function serializeChar(char: Character): SavedCharacter {
  const { inv, equip, belt, stash, corpse, held, ...rest } = char;
  return {
    ...structuredClone(rest),
    inv: saveEntries(inv),
    equip: saveEquip(equip),
    belt: Array.from({ length: 16 }, (_, cell) => (belt[cell] ? serialize(belt[cell]) : null)),
    stash: { gold: stash.gold, items: saveEntries(stash.items) },
    corpse: corpse && { diff: corpse.diff, equip: saveEquip(corpse.equip), more: (corpse.more ?? []).map(serialize) },
    held: held && serialize(held),
  };
}

function readEquip(saved: unknown): Equipment {
  const equip: Equipment = {};
  for (const slot of SLOTS) {
    const item = isRecord(saved) ? deserialize(saved[slot]) : undefined;
    if (item && slotAccepts(slot, baseOf(item))) equip[slot] = item;
  }
  return equip;
}
/** Things keep their places; what has none, or one that is taken, finds another. */
function readEntries(saved: unknown, width: number, height: number): Entry<Item>[] {
  const grid = new ItemGrid<Item>(width, height, { size: packSize });
  const homeless: Item[] = [];
  for (const record of Array.isArray(saved) ? (saved as SavedItem[]) : []) {
    const item = deserialize(record);
    if (!item) continue;
    const [x, y] = Array.isArray(record.at) ? (record.at as number[]) : [];
    delete (item as unknown as SavedItem).at;
    if (Number.isInteger(x) && Number.isInteger(y) && grid.fits(item, x!, y!))
      grid.entries.push({ x: x!, y: y!, item });
    else homeless.push(item);
  }
  for (const item of homeless) grid.add(item);
  return grid.entries;
}

export function deserializeChar(saved: unknown): Character {
  const record = isRecord(saved) ? saved : {};
  const stash = isRecord(record.stash) ? record.stash : {};
  const corpse = isRecord(record.corpse) ? record.corpse : undefined;
  const belt = Array.isArray(record.belt) ? record.belt : [];
  const prog = Array.isArray(record.prog) && record.prog.length === 3 ? structuredClone(record.prog) : freshProgress();
  return {
    ...newCharacter(Object.hasOwn(CLASSES, String(record.cls)) ? (record.cls as ClassId) : 'barbarian', ''),
    skills: {},
    ...(structuredClone(record) as object),
    inv: readEntries(record.inv, INV_W, INV_H),
    equip: readEquip(record.equip),
    belt: Array.from({ length: 16 }, (_, cell) => deserialize(belt[cell])),
    stash: { gold: Number(stash.gold) || 0, items: readEntries(stash.items, 6, 8) },
    corpse: corpse
      ? {
          diff: (Number(corpse.diff) || 0) as Difficulty,
          equip: readEquip(corpse.equip),
          more: (Array.isArray(corpse.more) ? corpse.more : []).flatMap((one) => deserialize(one) ?? []),
        }
      : null,
    prog: prog as Character['prog'],
    hot: isRecord(record.hot) ? (structuredClone(record.hot) as Character['hot']) : {},
    seen: isRecord(record.seen) ? (structuredClone(record.seen) as Character['seen']) : {},
    held: deserialize(record.held) ?? null,
  };
}

/** What is written to the store. What the hand holds is saved with the rest and stays in the hand. */
export function saveState(game: Game): SavedCharacter {
  const { char, hero, held } = game;
  char.life = Math.round(hero.dead ? hero.hpMax : hero.hp);
  char.mana = Math.round(hero.mp);
  char.held = held;
  return serializeChar(char);
}

export const skillById = (id: string) =>
  (Object.hasOwn(BASIC, id) ? BASIC[id] : undefined) ?? (Object.hasOwn(SKILLS, id) ? SKILLS[id] : undefined);
