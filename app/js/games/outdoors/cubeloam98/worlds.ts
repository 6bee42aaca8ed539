import type { Shelf } from '#kits/games/bookmark.ts';
import { newestOf, timeAfter } from '#kits/games/saves.ts';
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

const isEntry = (value: unknown): value is WorldEntry =>
  isRecord(value) && typeof value.id === 'string' && typeof value.name === 'string' && Number.isFinite(value.seed);

/** What the disk has refused: until the machine is switched off, nobody's world is missing. */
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

function write(id: string, record: unknown): boolean {
  const text = JSON.stringify(record);
  return filled(id) + text.length / room <= 1 && writeText(prefix + id, text);
}
export const isBegun = (id: string): boolean => localStorage.getItem(prefix + id) !== null;

/** Worlds lie side by side, each under its id. One that two windows have played becomes two. */
export const shelf: Shelf<Record<string, unknown>> = {
  get list() {
    return worlds().map(({ id, name, saved }) => ({ slot: id, name, time: saved }));
  },
  get newest() {
    return newestOf(this.list);
  },
  /** What cannot be read stays where it is: nobody writes over it. */
  load(id) {
    try {
      const record: unknown = JSON.parse(localStorage.getItem(prefix + id) ?? 'null');
      return isRecord(record) ? record : undefined;
    } catch {
      return undefined;
    }
  },
  save(id, _, record) {
    const { mode, difficulty } = record as Pick<WorldEntry, 'mode' | 'difficulty'>;
    const saved = timeAfter(this.list);
    if (!write(`${id}`, record)) return false;
    const before = worlds();
    if (setWorlds(before.map((world) => (world.id === id ? { ...world, saved, mode, difficulty } : world))))
      return true;
    unwrittenList = before; // The time of what was refused would look like another window's.
    return false;
  },
  remove(id) {
    localStorage.removeItem(prefix + id);
    setWorlds(worlds().filter((world) => world.id !== id));
  },
  move(id) {
    const world = worlds().find((one) => one.id === id);
    return world !== undefined && copyWorld(world);
  },
};

export const newWorldId = (): string =>
  `w${Date.now().toString(36)}${Math.floor(Math.random() * 1_000_000).toString(36)}`;

/** Also of what the disk has refused so far, if it is given. */
export function copyWorld(entry: WorldEntry, waiting?: Record<string, unknown>): boolean {
  const id = newWorldId();
  const record = waiting ?? shelf.load(entry.id);
  if (record && !write(id, record)) return false;
  return setWorlds([{ ...entry, id, name: `${entry.name} (2)`, saved: Date.now() }, ...worlds()]);
}
export function renameWorld(id: string, name: string): void {
  setWorlds(worlds().map((world) => (world.id === id ? { ...world, name } : world)));
}
