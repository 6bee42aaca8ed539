/*
 * Turns a journey into plain values, checks such values and lays them over a journey again. The
 * shapes `character`, `creature` and `travels` serve all three jobs, so a field added to one of
 * them is checked, saved and restored together. Data from outside has to pass `isSavedJourney`
 * first, because `restoreJourney` walks through its lists without looking at their types.
 */
import { isRecord } from '#lib/records.ts';
import {
  flag,
  type Kind,
  list,
  number,
  orNone,
  putState,
  record,
  type Shape,
  takeState,
  whole,
  wholeRecord,
  word,
} from '#lib/saved-state.ts';
import type { Journey } from './journey.ts';
import { sights } from './scenery.ts';

/**
 * Any keys will do as long as each value passes `number`; an empty record passes too.
 */
const numbers: Kind = (value) => isRecord(value) && Object.values(value).every(number);

const character: Shape = {
  id: word,
  name: word,
  stats: numbers,
  skills: numbers,
  level: whole(1, 6),
  xp: number,
  skillPoints: number,
  hp: whole(1, 999),
  ap: number,
  poison: number,
  x: number,
  y: number,
  items: numbers,
  weapon: word,
  clothes: word,
};
const creature: Shape = {
  x: number,
  y: number,
  hp: number,
  isDead: flag,
  state: word,
  hasSurrendered: flag,
  hasDuelStarted: flag,
  fightsOn: flag,
};
const travels: Shape = { outcome: orNone(word), isChargeLaid: flag, steps: number };

/** A journey between two fights, as plain values. What the temple itself knows is not kept. */
export interface SavedJourney {
  char: Record<string, unknown>;
  travels: Record<string, unknown>;
  seen: string[];
  notes: string[];
  open: string[];
  traps: [revealed: boolean, disarmed: boolean][];
  looted: string[];
  creatures: Record<string, Record<string, unknown>>;
  /** The same journey as it was at its last door. */
  door?: SavedJourney | undefined;
}

const isJourney = wholeRecord({
  char: wholeRecord(character),
  travels: record(travels),
  seen: list(word),
  notes: list(word),
  open: list(word),
  traps: list(list(flag, 2)),
  looted: list(word),
  creatures: (value) => isRecord(value) && Object.values(value).every(record(creature)),
});
export const isSavedJourney = (data: unknown): data is SavedJourney =>
  isJourney(data) && (Object(data).door === undefined || isJourney(Object(data).door));

/**
 * Notes are kept as keys of `sights`, not as texts, and so come back in the order of `sights`.
 * `door` is not filled in here.
 */
export function saveJourney(journey: Journey): SavedJourney {
  const { char, temple } = journey;
  return {
    char: takeState(char, character),
    travels: takeState(journey, travels),
    seen: [...journey.seen],
    notes: Object.keys(sights).filter((key) => journey.notes.includes(sights[key]!)),
    open: temple.doors.flatMap(({ id, isOpen }) => (isOpen ? [id] : [])),
    traps: temple.traps.map(({ revealed, disarmed }) => [revealed, disarmed]),
    looted: temple.containers.flatMap(({ name, looted }) => (looted ? [name] : [])),
    creatures: Object.fromEntries(temple.enemies.map((enemy) => [enemy.id, takeState(enemy, creature)])),
  };
}

/** Into a temple that stands as at the beginning. */
export function restoreJourney(journey: Journey, saved: SavedJourney): void {
  const { char, temple } = journey;
  putState(char, character, saved.char, {});
  putState(journey, travels, saved.travels, {});
  journey.seen = new Set(saved.seen);
  // A key that `sights` does not know is dropped.
  journey.notes = saved.notes.flatMap((key) => sights[key] ?? []);
  for (const door of temple.doors) door.isOpen = saved.open.includes(door.id);
  // Traps have no id and are matched by position, so reordering them would shift the state in
  // older saves. An entry beyond the last trap lands in a throwaway object.
  for (const [index, [revealed, disarmed]] of saved.traps.entries())
    Object.assign(temple.traps[index] ?? {}, { revealed, disarmed });
  for (const enemy of temple.enemies) {
    putState(enemy, creature, saved.creatures[enemy.id] ?? {}, { ...enemy });
    // Has to follow `putState`, which brings `isDead` from the save.
    if (enemy.isDead) temple.leaveBelongings(enemy);
  }
  // Containers are known by name alone, so two with equal names would share one state.
  for (const container of temple.containers) container.looted = saved.looted.includes(container.name);
}
