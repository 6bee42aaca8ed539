import { HeldRecord } from '#kits/games/held-record.ts';
import { createSaves, type Saves } from '#kits/games/saves.ts';
import { clamp } from '#lib/numbers.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { ownerOfKey, registerSavedKeys } from '#shell/saved-keys.ts';
import { levels } from '../levels/levels.ts';
import type { AmmoId, Inventory, Item, ItemId, Mark, Stats, WeaponId } from '../rules/records.ts';
import { AMMO, AMMO_ORDER, FOOD, skills, WEAPON_ORDER, WEAPONS } from '../rules/tables.ts';

/** Where an evening goes on. */
export interface Continue {
  level: number;
  skill: number;
  kept?: Inventory;
  /** Where in the level; without it, at its start. */
  mark?: Mark;
  /** How often he has fallen on this level. */
  falls?: number;
  /** It was the last level, and only the closing titles are left. */
  isWon?: boolean;
}

export interface Save {
  /** Where earlier releases kept the evening; it now has records of its own. */
  cont?: Continue;
  /** The highest level that may be started. */
  unlocked: number;
  /** The best score of each level. */
  best: number[];
  skill: number;
}

const key = 'orvane_stoutjack98_save';
const blank: Save = { unlocked: 0, best: [], skill: 2 };

const statNames = [
  'time',
  'kills',
  'total',
  'secrets',
  'secretsTotal',
  'score',
  'streak',
  'shots',
  'hits',
  'falls',
] as const satisfies (keyof Stats)[];

const whole = (value: unknown, most: number) => (Number.isInteger(value) ? clamp(value as number, 0, most) : 0);
const amount = (value: unknown, most: number) => (Number.isFinite(value) ? clamp(value as number, 0, most) : 0);

function readInventory(stored: unknown): Inventory | undefined {
  if (!isRecord(stored)) return undefined;
  const listed: unknown[] = Array.isArray(stored.weapons) ? stored.weapons : [];
  const weapons = WEAPON_ORDER.filter((id) => id === 'shovel' || id === 'colt' || listed.includes(id));
  const had = isRecord(stored.ammo) ? stored.ammo : {};
  const ammo = Object.fromEntries(AMMO_ORDER.map((id) => [id, amount(had[id], AMMO[id].max)])) as Record<
    AmmoId,
    number
  >;
  const cur = weapons.includes(stored.cur as WeaponId) ? (stored.cur as WeaponId) : 'colt';
  return {
    hp: amount(stored.hp, 200),
    armor: amount(stored.armor, 200),
    weapons,
    ammo,
    dual: stored.dual === true,
    cur,
    score: amount(stored.score, 1e9),
  };
}

const listOf = (stored: unknown): unknown[] => (Array.isArray(stored) ? stored : []);
const namesOf = (stored: unknown) => listOf(stored).filter((id): id is string => typeof id === 'string');
const isItem = (kind: unknown): kind is ItemId =>
  typeof kind === 'string' &&
  (Object.hasOwn(FOOD, kind) ||
    (kind.startsWith('w_') && Object.hasOwn(WEAPONS, kind.slice(2))) ||
    (kind.startsWith('a_') && Object.hasOwn(AMMO, kind.slice(2))));

/** A place within a level, or nothing when it makes no sense: then the level begins at its start. */
function readMark(stored: unknown): Mark | undefined {
  if (!isRecord(stored) || !isRecord(stored.stats)) return undefined;
  const had = readInventory(stored.had);
  const { x, z, yaw, stats } = stored;
  if (!had || !Number.isFinite(x) || !Number.isFinite(z) || !Number.isFinite(yaw)) return undefined;
  const counted = Object.fromEntries(statNames.map((name) => [name, amount(stats[name], 1e9)]));
  const items = listOf(stored.items).flatMap((one): Item[] => {
    if (!isRecord(one) || !isItem(one.kind) || ![one.x, one.y, one.z].every(Number.isFinite)) return [];
    return [{ kind: one.kind, x: one.x as number, y: one.y as number, z: one.z as number }];
  });
  return {
    scene: whole(stored.scene, 99),
    x: x as number,
    z: z as number,
    yaw: yaw as number,
    had,
    items,
    done: namesOf(stored.done),
    next: namesOf(stored.next),
    gates: namesOf(stored.gates),
    triggers: listOf(stored.triggers).filter((at): at is number => Number.isInteger(at)),
    stats: counted as unknown as Stats,
  };
}

/** Whatever somebody has written there, only what makes sense is taken. */
function merge(defaults: Save, stored: unknown): Save {
  if (!isRecord(stored)) return { ...defaults, best: [] };
  const last = levels.length - 1;
  const { cont, best } = stored;
  const save: Save = {
    unlocked: whole(stored.unlocked, last),
    skill: Number.isInteger(stored.skill) ? whole(stored.skill, skills.length - 1) : defaults.skill,
    best: levels.map((_, at) => amount(Array.isArray(best) ? best[at] : 0, 1e9)),
  };
  if (isRecord(cont)) save.cont = readPlace(cont);
  return save;
}

/** Whatever somebody has written there, the film goes on. */
export function readPlace(stored: Readonly<Partial<Record<keyof Continue, unknown>>>): Continue {
  const kept = readInventory(stored.kept);
  const mark = readMark(stored.mark);
  return {
    level: whole(stored.level, levels.length - 1),
    skill: whole(stored.skill, skills.length - 1),
    ...(kept && { kept }),
    ...(mark && { mark }),
    falls: whole(stored.falls, 1e6),
    ...(stored.isWon === true && { isWon: true }),
  };
}

/** Evenings that were begun, each in a record of its own. */
export const createEvenings = (): Saves<Continue> =>
  createSaves<Continue>('stoutjack98', { store: 'web', check: (data): data is Continue => isRecord(data) });

/** Where earlier releases have left off becomes such a record. */
export function moveOldEvening(save: Save, evenings: Saves<Continue>, name: string): void {
  const { cont } = save;
  if (!cont) return;
  delete save.cont; // There may be no room for both.
  if (!writeSave(save) || evenings.newest || evenings.auto(cont, name)) return;
  save.cont = cont;
  writeSave(save);
}

export function loadSave(): Save {
  if (!ownerOfKey(key))
    registerSavedKeys('game_stoutjack98', {
      title: ['Stoutjack 98', 'Stoutjack 98'],
      prefixes: ['orvane_stoutjack98_'],
    });
  return readStored(key, blank, merge);
}

export const writeSave = (save: Save): boolean => writeStored(key, save);
export const holdSave = (save: Save): HeldRecord => new HeldRecord(key, save, ['skill']);
