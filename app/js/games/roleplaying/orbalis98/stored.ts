// What the game keeps on the machine: saves, endings that were seen, and settings.
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored, writeText } from '#lib/stored.ts';
import type { GameSettings } from './rules/game.ts';
import { isSavedGame, type SavedGame } from './rules/saved.ts';

export interface Settings {
  sound: boolean;
  music: boolean;
  game: GameSettings;
}
export type SaveRecord = SavedGame & { label?: string; areaName?: string; savedAt?: number };

const settingsKey = 'orbalis98_settings';
const savesKey = 'orvane_orbalis98_saves';
const endingsKey = 'orvane_orbalis98_endings';
const mostCharacters = 150_000;

const allSaves = () => readStored<Record<string, unknown>>(savesKey, {}, (_, found) => (isRecord(found) ? found : {}));

export const readSaves = (): Record<string, SaveRecord> =>
  Object.fromEntries(Object.entries(allSaves()).filter(([, record]) => isSavedGame(record))) as Record<
    string,
    SaveRecord
  >;

/** What another release has written and this one cannot read stays where it is. */
export function keepSave(slot: string, record: SaveRecord): boolean {
  const text = JSON.stringify({ ...allSaves(), [slot]: record });
  return text.length <= mostCharacters && writeText(savesKey, text);
}

export const seenEndings = (): string[] => readStored<{ seen: string[] }>(endingsKey, { seen: [] }).seen;
export function keepEnding(id: string): void {
  const seen = seenEndings();
  if (id && !seen.includes(id)) writeStored(endingsKey, { seen: [...seen, id] });
}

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
