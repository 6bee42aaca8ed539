import { isRecord } from '#lib/records.ts';
import { readStored, writeStored, writeText } from '#lib/stored.ts';
import type { Difficulty, Mode } from './rules/game.ts';

/** What the list tells of a world. */
export interface WorldEntry {
  id: string;
  name: string;
  seed: number;
  mode: Mode;
  difficulty: Difficulty;
  /** When it was saved, in milliseconds. */
  saved: number;
}

const listKey = 'cubeloam98.worlds';
const prefix = 'cubeloam98.world.';
/** A game without end must not come to one here, but other programs want to write, too. */
const room = 1_000_000;

export const lsSet = writeText;

const isEntry = (value: unknown): value is WorldEntry =>
  isRecord(value) && typeof value.id === 'string' && typeof value.name === 'string' && Number.isFinite(value.seed);

/** What the disk has refused, the worlds by their ids: until the machine is switched off, nothing of it is lost. */
const unwritten = new Map<string, string>();
let unwrittenList: readonly WorldEntry[] | undefined;

export const worlds = (): WorldEntry[] =>
  unwrittenList?.slice() ?? readStored(listKey, { list: [] as unknown[] }).list.filter(isEntry);
export function setWorlds(list: readonly WorldEntry[]): boolean {
  const isKept = writeStored(listKey, { list });
  unwrittenList = isKept ? undefined : list;
  return isKept;
}

const sizeOf = (key: string) => localStorage.getItem(key)?.length ?? 0;
/** Which share of the room all worlds take, without one that is about to be written anew. */
export function filled(without = ''): number {
  let sum = 0;
  for (let at = 0; at < localStorage.length; at++) {
    const key = localStorage.key(at)!;
    if (key.startsWith(prefix) && key !== prefix + without) sum += sizeOf(key);
  }
  return sum / room;
}

function write(id: string, text: string): boolean {
  const isKept = filled(id) + text.length / room <= 1 && lsSet(prefix + id, text);
  if (isKept) unwritten.delete(id);
  else unwritten.set(id, text);
  return isKept;
}
export const writeWorld = (id: string, record: unknown): boolean => write(id, JSON.stringify(record));
/** Says in the list that it was saved just now. */
export const stampWorld = (id: string, { mode, difficulty }: Pick<WorldEntry, 'mode' | 'difficulty'>): boolean =>
  setWorlds(worlds().map((world) => (world.id === id ? { ...world, saved: Date.now(), mode, difficulty } : world)));
/** Nothing for a world that was never saved; what cannot be read is an error, so that nobody writes over it. */
export function readWorld(id: string): Record<string, unknown> | undefined {
  const text = unwritten.get(id) ?? localStorage.getItem(prefix + id);
  if (text === null) return undefined;
  const record: unknown = JSON.parse(text);
  if (!isRecord(record)) throw new Error(`World ${id} is no record`);
  return record;
}
export function removeWorld(id: string): void {
  localStorage.removeItem(prefix + id);
  unwritten.delete(id);
  setWorlds(worlds().filter((world) => world.id !== id));
  for (const [waiting, text] of [...unwritten]) write(waiting, text); // Now there may be room.
}

export const newWorldId = (): string =>
  `w${Date.now().toString(36)}${Math.floor(Math.random() * 1_000_000).toString(36)}`;

export function copyWorld(entry: WorldEntry): boolean {
  const id = newWorldId();
  const record = readWorld(entry.id);
  if (record && !writeWorld(id, record)) {
    unwritten.delete(id);
    return false;
  }
  return setWorlds([{ ...entry, id, name: `${entry.name} (2)`, saved: Date.now() }, ...worlds()]);
}
export function renameWorld(id: string, name: string): void {
  setWorlds(worlds().map((world) => (world.id === id ? { ...world, name } : world)));
}
