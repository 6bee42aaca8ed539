/*
 * Reads what a player has earned and chosen from storage, repairs it, and works out what a clear
 * or a score adds to it. loadSave starts from freshSave and lays the stored fields over it level
 * by level, with stricter checks for record entries and for a ladder in progress. The functions
 * for clears and records change the save that they are given and answer what is new. Nothing here
 * writes to storage, so a change lasts only if the caller stores it.
 */
import { isRecord } from '#lib/records.ts';

export const SAVE_KEY = 'orvane_brawlcrest3_save';

export type KeyName = 'up' | 'down' | 'left' | 'right' | 'b1' | 'b2' | 'b3' | 'b4' | 'start';
export type Keys = Record<KeyName, string>;
export const KEY_NAMES: readonly KeyName[] = ['up', 'down', 'left', 'right', 'b1', 'b2', 'b3', 'b4', 'start'];

export const DEFAULT_KEYS: Readonly<Record<'p1' | 'p2', Keys>> = {
  p1: {
    up: 'KeyW',
    left: 'KeyA',
    down: 'KeyS',
    right: 'KeyD',
    b1: 'KeyU',
    b2: 'KeyI',
    b3: 'KeyJ',
    b4: 'KeyK',
    start: 'Escape',
  },
  p2: {
    up: 'ArrowUp',
    left: 'ArrowLeft',
    down: 'ArrowDown',
    right: 'ArrowRight',
    b1: 'Numpad4',
    b2: 'Numpad5',
    b3: 'Numpad1',
    b4: 'Numpad2',
    start: 'NumpadAdd',
  },
};

/**
 * Options takes its type from this object, and loadSave accepts a stored option only if it is
 * named here and has the same type. Changing the type of a default therefore drops what players
 * had chosen.
 */
export const DEFAULT_OPTS = {
  sfx: 8,
  music: 6,
  voice: 8,
  announcer: true,
  rounds: 2,
  time: 60,
  /** 1 to 5: how good the first opponents are, from which the others rise. */
  level: 2,
  /** Names of moves and what they did, in every fight. */
  hints: true,
};
export type Options = typeof DEFAULT_OPTS;

export interface RecordEntry {
  id: string;
  score: number;
}
export type RecordList = 'ta' | 'surv' | 'force';

/** A ladder on which somebody stands. */
export interface Run {
  kind: 'arcade' | 'ta' | 'survival';
  id: string;
  costume: number;
  seed: number;
  stage: number;
  frames: number;
  wins: number;
  losses: number;
  /** In survival; 0 is a whole one. */
  hp: number;
}

export interface Save {
  plays: Record<string, number>;
  clears: number;
  cleared: Record<string, number>;
  endings: Record<string, true>;
  theater: boolean;
  force: boolean;
  ball: boolean;
  unlocked: string[];
  forceClear: boolean;
  records: Record<RecordList, RecordEntry[]>;
  opts: Options;
  keys: Record<'p1' | 'p2', Keys>;
  /** Lessons of the practice room that have been passed. */
  lessons: number;
  run: Run | null;
}

/**
 * Options and keys are copied, so that changing them in a save does not alter the shared defaults.
 */
export const freshSave = (): Save => ({
  plays: {},
  clears: 0,
  cleared: {},
  endings: {},
  theater: false,
  force: false,
  ball: false,
  unlocked: [],
  forceClear: false,
  records: { ta: [], surv: [], force: [] },
  opts: { ...DEFAULT_OPTS },
  keys: { p1: { ...DEFAULT_KEYS.p1 }, p2: { ...DEFAULT_KEYS.p2 } },
  lessons: 0,
  run: null,
});

/**
 * typeof says object for arrays and for null too, so both need a test of their own. A list in
 * place of a record is refused, and so is a word in place of a number.
 */
const sameKind = (one: unknown, other: unknown) =>
  typeof one === typeof other && Array.isArray(one) === Array.isArray(other) && other !== null && !Number.isNaN(other);

/** What is stored, field by field over what is usual; a field of another kind counts as not there. */
function over<T extends object>(usual: T, stored: unknown): T {
  const record = { ...usual };
  if (!isRecord(stored)) return record;
  // Going through the usual keys drops stored fields that are not known here. Nested objects are
  // taken over whole, which is why loadSave calls this again for options, keys and records.
  for (const key of Object.keys(usual) as (keyof T & string)[])
    if (Object.hasOwn(stored, key) && sameKind(usual[key], stored[key])) record[key] = stored[key] as never;
  return record;
}

/**
 * Number.isFinite does not convert, so a score stored as text is refused.
 */
const isEntry = (entry: unknown): entry is RecordEntry =>
  isRecord(entry) && typeof entry.id === 'string' && Number.isFinite(entry.score);

/**
 * A run is taken whole or not at all, since half of one could not be continued. Zero passes for
 * hp, where it means full health.
 */
const isRun = (run: unknown): run is Run =>
  isRecord(run) &&
  ['arcade', 'ta', 'survival'].includes(String(run.kind)) &&
  typeof run.id === 'string' &&
  [run.costume, run.seed, run.stage, run.frames, run.wins, run.losses, run.hp].every(
    (number) => Number.isInteger(number) && Number(number) >= 0,
  );

export function loadSave(storage: Pick<Storage, 'getItem'> | undefined = globalThis.localStorage): Save {
  let stored: unknown;
  try {
    // Without storage or without an entry this parses to null, which the check below turns into a
    // fresh save.
    stored = JSON.parse(storage?.getItem(SAVE_KEY) ?? 'null');
  } catch {
    return freshSave();
  }
  if (!isRecord(stored)) return freshSave();
  const fresh = freshSave();
  const save = over(fresh, stored);
  save.opts = over(fresh.opts, stored.opts);
  const keys = isRecord(stored.keys) ? stored.keys : {};
  save.keys = { p1: over(fresh.keys.p1, keys.p1), p2: over(fresh.keys.p2, keys.p2) };
  const records = over(fresh.records, stored.records);
  // Damaged entries are left out one by one, and the rest is sorted and cut again, so the order in
  // storage does not have to be right.
  save.records = {
    ta: ranked('ta', records.ta.filter(isEntry)),
    surv: ranked('surv', records.surv.filter(isEntry)),
    force: ranked('force', records.force.filter(isEntry)),
  };
  save.run = isRun(stored.run) ? stored.run : null;
  save.unlocked = save.unlocked.filter((id) => typeof id === 'string');
  return save;
}

// ── What is won ──

export interface Unlock {
  kind: 'mode' | 'fighter' | 'costume';
  id: string;
}

/** Who comes with which clear; `liu` comes from elsewhere. */
export const UNLOCK_ORDER = [
  'sabina',
  'tikhon',
  'agnia',
  'genzo',
  'yarmila',
  'valdemar',
  'strazh',
  'colossus',
  'colossus2',
];
export const HIDDEN: ReadonlySet<string> = new Set([...UNLOCK_ORDER, 'liu']);

export const isLocked = (save: Save, id: string) => HIDDEN.has(id) && !save.unlocked.includes(id);
/**
 * Undefined once all of them are unlocked.
 */
const nextUnlock = (save: Save) => UNLOCK_ORDER.find((id) => !save.unlocked.includes(id));

export function onArcadeClear(save: Save, id: string): Unlock[] {
  const events: Unlock[] = [];
  save.clears++;
  // Has to be read before the count goes up, or no clear would ever be the first and no costume
  // would come.
  const isFirst = !save.cleared[id];
  save.cleared[id] = (save.cleared[id] ?? 0) + 1;
  save.endings[id] = true;
  for (const [mode, clears] of [
    ['theater', 1],
    ['force', 1],
    ['ball', 2],
  ] as const) {
    // clears has already been raised, so the first clear opens theater and force and the second
    // opens ball. A mode that is open is not announced again.
    if (save[mode] || save.clears < clears) continue;
    save[mode] = true;
    events.push({ kind: 'mode', id: mode });
  }
  const next = nextUnlock(save);
  // Each clear frees one fighter, but colossus2 waits for a clear with colossus or for the ninth
  // clear in all.
  if (next && (next !== 'colossus2' || id === 'colossus' || save.clears >= 9)) {
    save.unlocked.push(next);
    events.push({ kind: 'fighter', id: next });
  }
  if (isFirst) events.push({ kind: 'costume', id });
  return events;
}

export function onForceClear(save: Save, score: number, id: string): Unlock[] {
  const events: Unlock[] = [];
  if (!save.forceClear) {
    save.forceClear = true;
    if (!save.unlocked.includes('liu')) {
      save.unlocked.push('liu');
      events.push({ kind: 'fighter', id: 'liu' });
    }
  }
  // The score is entered for each clear, also when there is nothing left to unlock.
  addRecord(save, 'force', { id, score });
  return events;
}

const longest = 10;
/** The shortest time, but the highest score, stands first. */
function ranked(list: RecordList, entries: readonly RecordEntry[]): RecordEntry[] {
  // The sign turns the order around: 300 stands before 900 in ta, but 1200 before 900 elsewhere.
  const way = list === 'ta' ? 1 : -1;
  return entries.toSorted((one, other) => way * (one.score - other.score)).slice(0, longest);
}
/**
 * Answers the place from 0, or -1 if the entry did not make the ten. It is found by identity, so
 * the very object has to be in the list. With equal scores it stands behind the older ones, as it
 * is added last and the sort is stable.
 */
export function addRecord(save: Save, list: RecordList, entry: RecordEntry): number {
  save.records[list] = ranked(list, [...save.records[list], entry]);
  return save.records[list].indexOf(entry);
}

/** The third costume is for whoever has brought the fighter through. */
export const costumesFor = (save: Save, { id, costumes }: { id: string; costumes: readonly unknown[] }): number =>
  Math.min(costumes.length, save.cleared[id] ? 9 : 2);
