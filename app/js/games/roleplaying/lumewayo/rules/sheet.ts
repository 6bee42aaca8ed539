/*
 * Works out what deeds are worth, builds the sheet of a new hero and reads a stored one back.
 * normSheet starts from newSheet, so missing fields fall back to usable values, and then lays the
 * stored fields over it once they are checked. Small readers do the checking: numbers are forced
 * into a range, and items, quests and abilities that the tables do not know are dropped. Stored
 * data may therefore have any shape, even none.
 */
import { clamp } from '#lib/numbers.ts';
import { ABILITIES, abilitiesOf } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';
import { LOOK, PATH_CONE, PATHS, type PathId, RACES, type RaceId } from '../tables/paths.ts';
import { QUESTS } from '../tables/quests.ts';
import { BAG_SIZE, MAX_LEVEL } from './base.ts';
import type { Look, Sheet, Stack } from './records.ts';

/** Experience from one level to the next; none is needed at the last. */
export const xpNeed = (level: number): number => (level >= MAX_LEVEL ? 0 : 320 + 700 * level);
/**
 * A quest of level 3 is worth 60 + 174 = 234, before the share that cmd_turnIn applies.
 */
export const questXp = (level: number): number => 60 + 58 * level;
export function killXp(heroLevel: number, foeLevel: number, isElite: boolean): number {
  const ahead = foeLevel - heroLevel;
  // A foe five or more levels below the hero teaches nothing.
  if (ahead <= -5) return 0;
  // Each level of difference shifts the sum by 15 percent, up to half as much again. A hero of
  // level 10 who beats a foe of level 12 gets 69 * 1.3, rounded to 90, or 269 for an elite.
  return Math.round((9 + 5 * foeLevel) * clamp(1 + ahead * 0.15, 0.25, 1.5) * (isElite ? 3 : 1));
}
/**
 * Half the level is rounded down: a foe of level 5 leaves 3 credits, an elite one 12.
 */
export const killCredits = (foeLevel: number, isElite: boolean): number =>
  (1 + Math.floor(foeLevel / 2)) * (isElite ? 4 : 1);

export interface NewSheet {
  name?: string;
  race?: RaceId;
  path?: PathId;
  sex?: 'f' | 'm';
  look?: Partial<Look>;
  level?: number;
  /** Everything that its level may know, instead of what the first day teaches. */
  knowsAll?: boolean;
}

export function newSheet(options: NewSheet): Sheet {
  const { name = 'новенький', race = 'human', path = 'bulwark', sex = 'f', look = {}, level = 1 } = options;
  // Fractions are cut off, and NaN or 0 becomes 1 before the range is applied: 2.9 gives 2.
  const lvl = clamp(Math.floor(level) || 1, 1, MAX_LEVEL);
  // A higher level alone brings no further abilities; without knowsAll only those of level 1 are
  // learned.
  const known = abilitiesOf(path, race).filter((ability) =>
    options.knowsAll ? ability.lvl <= lvl : ability.lvl === 1,
  );
  // The bag has a fixed length and an empty slot is null. Other code looks for room with
  // indexOf(null), so a slot must not be undefined or cut out of the list.
  const bag: Sheet['bag'] = Array.from({ length: BAG_SIZE }, () => null);
  bag[0] = { id: 'bun', n: 3 };
  return {
    name,
    race,
    path,
    sex,
    lvl,
    xp: 0,
    kills: 0,
    credits: 5,
    look: { skin: 0, hair: 0, hairColour: 0, face: 0, coat: 0, ears: 0, tail: 0, ...look },
    gear: { cone: { id: PATH_CONE[path], dur: 100 } },
    bag,
    buyback: [],
    quests: {},
    done: {},
    anchors: {},
    bind: '',
    learned: Object.fromEntries(known.map(({ id }) => [id, true as const])),
    warned: {},
    rested: 0,
    chestDay: -1,
    at: null,
    played: 0,
  };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  value !== null && typeof value === 'object' && !Array.isArray(value);
/**
 * Anything but a finite number, numeric strings included, becomes the usual value, while a number
 * out of range goes to the nearer end. For dur that means: missing gives 100, but -5 gives 0.
 */
const count = (value: unknown, least: number, most: number, usual = least): number =>
  typeof value === 'number' && Number.isFinite(value) ? clamp(value, least, most) : usual;
/**
 * Only the keys count; whatever value was stored beside them becomes true.
 */
const marks = (value: unknown, isKnown: (id: string) => boolean): Record<string, true> =>
  Object.fromEntries(
    Object.keys(isRecord(value) ? value : {})
      .filter(isKnown)
      .map((id) => [id, true as const]),
  );

/** A stored sheet, field by field: what this release does not know is left out. */
export function normSheet(stored: unknown): Sheet {
  const from = isRecord(stored) ? stored : {};
  const path = String(from.path) in PATHS ? (from.path as PathId) : 'bulwark';
  const race = String(from.race) in RACES ? (from.race as RaceId) : 'human';
  // Path and race must be settled first, because the abilities learned at the start depend on them
  // and are kept beside the stored ones.
  const sheet = newSheet({ path, race, sex: from.sex === 'm' ? 'm' : 'f' });
  const whole = (value: unknown, most: number) => Math.floor(count(value, 0, most));
  const look = isRecord(from.look) ? from.look : {};
  // Goes by the keys of a fresh look, so stray stored keys are not taken over.
  for (const key of Object.keys(sheet.look) as (keyof Look)[]) sheet.look[key] = whole(look[key], 99);
  // Skin wraps round to an entry that exists in the table.
  sheet.look.skin %= LOOK.skin.length;
  const { at, fallen } = from;
  // The height y may be missing, but one that is there must be finite. Without a valid place,
  // fallen is dropped as well.
  const isPlace = isRecord(at) && typeof at.zone === 'string' && [at.x, at.z, at.yaw, at.y ?? 0].every(Number.isFinite);
  return {
    ...sheet,
    ...(typeof from.id === 'string' && { id: from.id }),
    ...(typeof from.savedAt === 'number' && { savedAt: from.savedAt, restOnSave: from.restOnSave === true }),
    ...(typeof from.createdAt === 'number' && { createdAt: from.createdAt }),
    name: typeof from.name === 'string' ? from.name : sheet.name,
    lvl: Math.floor(count(from.lvl, 1, MAX_LEVEL)),
    xp: whole(from.xp, 1e6),
    kills: whole(from.kills, 1e9),
    credits: whole(from.credits, 1e9),
    gear: gearFrom(from.gear),
    bag: sheet.bag.map((_, slot) => stackFrom(Array.isArray(from.bag) ? from.bag[slot] : null)),
    buyback: (Array.isArray(from.buyback) ? from.buyback : []).slice(-10).flatMap((entry) => {
      // A readable stack proves that entry is a record, so its price can be read next.
      const stack = stackFrom(entry);
      return stack ? [{ ...stack, price: whole(entry.price, 1e9) }] : [];
    }),
    quests: questsFrom(from.quests),
    done: marks(from.done, (id) => id in QUESTS || id.startsWith('gate:')),
    anchors: marks(from.anchors, () => true),
    bind: typeof from.bind === 'string' ? from.bind : '',
    learned: { ...sheet.learned, ...marks(from.learned, (id) => id in ABILITIES) },
    warned: marks(from.warned, () => true),
    rested: count(from.rested, 0, 1e6),
    chestDay: count(from.chestDay, -1, 1e9),
    at: isPlace ? (at as unknown as Sheet['at']) : null,
    ...(isPlace &&
      isRecord(fallen) &&
      Number.isFinite(fallen.x) &&
      Number.isFinite(fallen.z) && {
        fallen: { x: Number(fallen.x), z: Number(fallen.z), isGhost: fallen.isGhost === true },
      }),
    played: count(from.played, 0, 1e9),
  };
}

function stackFrom(value: unknown): Stack | null {
  if (!isRecord(value) || typeof value.id !== 'string') return null;
  const item = ITEMS[value.id];
  if (!item) return null;
  // A stack that is there holds at least one piece: a stored 0 becomes 1, and 500 of an item that
  // stacks to 20 becomes 20.
  const n = Math.floor(count(value.n, 1, item.stack));
  // Only gear carries dur, and it lies singly. cmd_buyback tells the two kinds apart by that.
  return item.kind === 'gear' ? { id: value.id, n: 1, dur: count(value.dur, 0, 100, 100) } : { id: value.id, n };
}
function gearFrom(value: unknown): Sheet['gear'] {
  const gear: Sheet['gear'] = {};
  // A piece counts only in the slot that its item belongs to. The result replaces the starting
  // gear, so a hero stored without a cone stays without one.
  for (const [slot, worn] of Object.entries(isRecord(value) ? value : {}))
    if (isRecord(worn) && ITEMS[String(worn.id)]?.slot === slot)
      gear[slot] = { id: String(worn.id), dur: count(worn.dur, 0, 100, 100) };
  return gear;
}
function questsFrom(value: unknown): Sheet['quests'] {
  const quests: Sheet['quests'] = {};
  for (const [id, quest] of Object.entries(isRecord(value) ? value : {})) {
    const goals = QUESTS[id]?.goals;
    if (!goals || !isRecord(quest)) continue;
    const prog = Array.isArray(quest.prog) ? quest.prog : [];
    // The counters are rebuilt to the length of the quest's goals: with three goals a stored [2]
    // becomes [2, 0, 0], and surplus entries fall away.
    quests[id] = { prog: goals.map((_, at) => Math.floor(count(prog[at], 0, 999))) };
  }
  return quests;
}
