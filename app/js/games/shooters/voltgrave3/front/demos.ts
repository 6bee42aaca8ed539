import { createSaves, type LargeSaves, type Slot } from '#kits/games/saves.ts';
import { isRecord } from '#lib/records.ts';
import { MAPS, type MapId } from '../arenas/arenas.ts';
import type { MatchRules } from '../rules/game.ts';
import { BOTS, type BotKey } from '../texts/cast.ts';
import { NUMBERS } from './commands.ts';

/** What a match begins with; with the commands it is the whole match. */
export interface MatchStart extends MatchRules {
  map: MapId;
  seed: number;
  player: { name: string; model: BotKey; team?: 'red' | 'blue' | undefined };
}
/** A match that is being recorded. */
export interface Recording extends MatchStart {
  /** Seven whole numbers a command. */
  cmds: number[];
}
export interface StoredDemo extends MatchStart {
  /** Each value as 16 bits, the low byte first, in base64. */
  data: string;
  /** How many commands. */
  len: number;
}

export const mostDemos = 4;
const fewestValues = 1200;
const slice = 8192;

export function packCommands(cmds: readonly number[]): string {
  const bytes = new Uint8Array(cmds.length * 2);
  cmds.forEach((value, at) => {
    bytes[at * 2] = value & 255;
    bytes[at * 2 + 1] = (value >> 8) & 255;
  });
  let text = '';
  for (let at = 0; at < bytes.length; at += slice) text += String.fromCharCode(...bytes.subarray(at, at + slice));
  return btoa(text);
}

/** Whole commands only; what is left of a torn one is dropped. */
export function unpackCommands(data: string): Int16Array {
  const bytes = Uint8Array.from(atob(data), (sign) => sign.charCodeAt(0));
  const values = Math.floor(bytes.length / (2 * NUMBERS)) * NUMBERS;
  return Int16Array.from({ length: values }, (_, at) => bytes[at * 2]! | (bytes[at * 2 + 1]! << 8));
}

const isDemo = (data: unknown): data is StoredDemo =>
  isRecord(data) &&
  typeof data.data === 'string' &&
  Object.hasOwn(MAPS, String(data.map)) &&
  Number.isFinite(data.seed) &&
  isRecord(data.player) &&
  Object.hasOwn(BOTS, String(data.player.model)) &&
  Array.isArray(data.bots) &&
  data.bots.every((entry) => isRecord(entry) && Object.hasOwn(BOTS, String(entry.bot)));

export const createDemos = (): LargeSaves<StoredDemo> =>
  createSaves<StoredDemo>('voltgrave3', { slots: mostDemos, check: isDemo });

/** Answers whether the match was kept, or `undefined` when it was too short to be worth it. */
export async function saveDemo(
  demos: LargeSaves<StoredDemo>,
  recording: Recording,
  name: string,
): Promise<boolean | undefined> {
  const { cmds, ...start } = recording;
  if (cmds.length < fewestValues) return undefined;
  const demo: StoredDemo = { ...start, data: packCommands(cmds), len: Math.floor(cmds.length / NUMBERS) };
  await demos.ready;
  const byAge = () => [...demos.list].sort((one, other) => one.time - other.time);
  const free = Array.from({ length: mostDemos }, (_, slot) => slot).find(
    (slot) => !demos.list.some((one) => one.slot === slot),
  );
  const slot = free ?? byAge()[0]!.slot;
  const dropped: { slot: Slot; name: string; demo: StoredDemo | undefined }[] = [];
  while (!(await demos.save(slot, name, demo))) {
    const oldest = byAge().find((one) => one.slot !== slot);
    if (!oldest) {
      // It has no room even alone: then those that were there come back.
      for (const one of dropped) if (one.demo) await demos.save(one.slot, one.name, one.demo);
      return false;
    }
    dropped.push({ ...oldest, demo: await demos.load(oldest.slot) });
    await demos.remove(oldest.slot);
  }
  return true;
}
