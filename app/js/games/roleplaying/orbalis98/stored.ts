// What the game keeps on the machine: saves, endings that were seen, and settings.
import { newestOf, type Saves, type Slot, timeAfter } from '#kits/games/saves.ts';
import { namedSlots } from '#kits/games/spared.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored, writeText } from '#lib/stored.ts';
import type { GameSettings } from './rules/game.ts';
import { isSavedGame, type SavedGame } from './rules/saved.ts';

export interface Settings {
  sound: boolean;
  music: boolean;
  game: GameSettings;
}
/**
 * The added fields are optional because `isSavedGame` vouches for a `SavedGame` only; `list` fills
 * in a missing label or time.
 */
export type SaveRecord = SavedGame & {
  label?: string;
  areaName?: string;
  savedAt?: number;
  played?: number | undefined;
};

const settingsKey = 'orbalis98_settings';
const savesKey = 'orvane_orbalis98_saves';
const endingsKey = 'orvane_orbalis98_endings';
/** All have room, those of somebody who has seen everything, too. */
const mostCharacters = 450_000;

/**
 * Unreadable records are included, so whoever changes the shelf must start from here: writing back
 * `readSaves` would lose them.
 */
const allSaves = () => readStored<Record<string, unknown>>(savesKey, {}, (_, found) => (isRecord(found) ? found : {}));

export const readSaves = (): Record<string, SaveRecord> =>
  Object.fromEntries(Object.entries(allSaves()).filter(([, record]) => isSavedGame(record))) as Record<
    string,
    SaveRecord
  >;

/**
 * The limit holds for the text of all saves together. Above it nothing is written, and false tells
 * the caller so.
 */
function keepAll(saves: Record<string, unknown>): boolean {
  const text = JSON.stringify(saves);
  return text.length <= mostCharacters && writeText(savesKey, text);
}

/** What another release has written and this one cannot read is never written over: it is set aside. */
function keepSave(slot: string, record: SaveRecord): boolean {
  // If slot `3` holds something unreadable and the new record has `savedAt` 1000, the old one
  // moves to `3_unreadable_1000`, a key that `list` does not look up. Otherwise `aside` is false
  // and adds nothing.
  const saves = allSaves();
  const { [slot]: before } = saves;
  const isUnreadable = before !== undefined && !isSavedGame(before);
  const aside = isUnreadable && { [`${slot}_unreadable_${record.savedAt}`]: before };
  return keepAll({ ...saves, ...aside, [slot]: record });
}

/**
 * Numbered slots count from 0 in the code but from 1 in the store: slot 0 is kept under `1`, while
 * named slots keep their name.
 */
const keyOf = (slot: Slot): string => (typeof slot === 'number' ? String(slot + 1) : slot);

/** All saves of the game as one entry of the store, with the numbers from one on. */
export const shelf: Pick<Saves<SaveRecord>, keyof Saves<SaveRecord>> = {
  slots: 6,
  // Empty slots are left out, but an unreadable record still gets an entry, marked as damaged and
  // with time 0.
  get list() {
    const saves = allSaves();
    return [...namedSlots, 0, 1, 2, 3, 4, 5].flatMap((slot) => {
      const record = saves[keyOf(slot)];
      if (record === undefined) return [];
      if (!isSavedGame(record)) return { slot, name: '', time: 0, isDamaged: true };
      const { label = '', savedAt = 0, played } = record as SaveRecord;
      return { slot, name: label, time: savedAt, played };
    });
  },
  get newest() {
    return newestOf(this.list);
  },
  load: (slot) => readSaves()[keyOf(slot)],
  // Label, time and played time come after the spread, so they replace those of a record that was
  // loaded earlier. The picture is not kept.
  save(slot, label, record, _picture, played) {
    return keepSave(keyOf(slot), { ...record, label, savedAt: timeAfter(this.list), played });
  },
  auto(record, label = '', picture, played) {
    return this.save('auto', label, record, picture, played);
  },
  remove(slot) {
    const { [keyOf(slot)]: _, ...others } = allSaves();
    keepAll(others);
  },
  // Taking the record out first makes a move onto its own slot harmless; an empty slot gives
  // false.
  move(from, to) {
    const { [keyOf(from)]: record, ...others } = allSaves();
    return record !== undefined && keepAll({ ...others, [keyOf(to)]: record });
  },
};

export const seenEndings = (): string[] => readStored<{ seen: string[] }>(endingsKey, { seen: [] }).seen;
export function keepEnding(id: string): void {
  const seen = seenEndings();
  if (id && !seen.includes(id)) writeStored(endingsKey, { seen: [...seen, id] });
}

/**
 * Stored fields go over the defaults one by one: from `{ sound: false }` alone, `music` stays
 * true. Anything but a record gives plain defaults.
 */
export function loadSettings(): Settings {
  const defaults = (): Settings => ({
    sound: true,
    music: true,
    game: { autoPause: true, autoFight: true, difficulty: 1 },
  });
  return readStored(
    settingsKey,
    defaults(),
    (plain, found) => (isRecord(found) ? { ...plain, ...found } : plain) as Settings,
  );
}

export function keepSettings(settings: Settings): void {
  writeStored(settingsKey, settings);
}
