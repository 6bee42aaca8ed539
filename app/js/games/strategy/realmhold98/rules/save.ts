/*
 * Turns a game state into a JSON text and back, and describes the stores that keep such records.
 * Writing packs each player's explored cells and adds the game's name and the version. Reading
 * checks these first, then the shape of the state, unpacks the cells and brings an older state up
 * to date step by step. Any text that does not pass ends in an exception, so callers get a state
 * or an error and no half-read game.
 */
import { pack, unpack as unpackCells } from '#lib/packed.ts';
import { isRecord } from '#lib/records.ts';
import type { GameState } from './types.ts';

// A game as a text, and back.

const game = 'realmhold98';
/** The version that this release writes. */
export const version = 6;

/**
 * Returning `never` lets it stand as a value in the conditional expressions below.
 */
const fail = (why: string): never => {
  throw new Error(why);
};

type Loose = Record<string, unknown>;
/**
 * Anything but an array counts as empty, and entries that are not records are skipped, so the
 * migrations need no checks of their own.
 */
const list = (value: unknown): Loose[] => (Array.isArray(value) ? value.filter(isRecord) : []);
/** Fills in what is missing. */
const fill = (record: Loose, values: () => Loose): void => {
  // Only undefined is filled, so null, 0 and false stay. `values` is a function so that each
  // record gets its own arrays and objects; shared ones would change together.
  for (const [key, value] of Object.entries(values())) if (record[key] === undefined) record[key] = value;
};
/**
 * One list of w * h zeros for each level: two levels of 3 by 4 cells give two lists of twelve.
 */
const layers = (map: Loose): number[][] => {
  const { w, h, levels } = map as { w: number; h: number; levels: number };
  return Array.from({ length: levels }, () => new Array<number>(w * h).fill(0));
};

/** Each brings a state from its version to the next one. */
const migrations: readonly ((state: Loose) => void)[] = [
  (state) => {
    fill(state, () => ({
      turn: 0,
      battle: null,
      difficulty: 'normal',
      mapName: '',
      goals: { win: [{ kind: 'defeat' }], lose: [{ kind: 'all' }] },
    }));
    // Here a value is replaced, not just filled in: the old word for a loss becomes a record with
    // no winner.
    if (state.over === 'lose') state.over = { winner: -1, why: 'lost' };
    for (const player of list(state.players)) fill(player, () => ({ out: false, townless: 0, hadTown: true }));
  },
  (state) => {
    fill(state, () => ({ caravans: [], nextCaravan: 1, returning: [] }));
    for (const hero of list(state.heroes)) fill(hero, () => ({ machines: [] }));
  },
  (state) => {
    const map = state.map as Loose;
    fill(map, () => ({ over: layers(map) }));
    for (const player of list(state.players)) fill(player, () => ({ seals: [], menhirs: [], kills: 0 }));
    for (const hero of list(state.heroes))
      fill(hero, () => ({
        boat: null,
        heart: false,
        fresh: { morale: 0, luck: 0 },
        week: { morale: 0, luck: 0, steps: 0, altar: null },
      }));
  },
  (state) => {
    const map = state.map as Loose;
    fill(map, () => ({ river: layers(map) }));
    fill(state, () => ({
      scene: null,
      script: {
        flags: {},
        done: [],
        goals: [],
        read: [],
        queue: [],
        run: null,
        slots: [],
        hero: null,
        owners: {},
        aims: [],
      },
    }));
  },
  (state) => {
    fill(state, () => ({ nextDeal: 1 }));
    for (const player of list(state.players)) fill(player, () => ({ deals: [] }));
  },
  (state) => {
    for (const player of list(state.players)) fill(player, () => ({ shades: [], risen: 0 }));
    for (const object of list((state.map as Loose).objs))
      if (object.t === 'town') fill(object, () => ({ barrow: [], raised: 0 }));
  },
];

/** Explored cells are kept as bits. */
export function write(state: GameState): string {
  // Players are copied before packing, so the running game keeps its unpacked cells.
  const players = state.players.map((player) => ({ ...player, seen: player.seen.map((cells) => pack(cells, 1)) }));
  return JSON.stringify({ game, v: version, S: { ...state, players } });
}

function seenOf(player: Loose, map: Loose): Uint8Array[] {
  const count = (map.w as number) * (map.h as number);
  const seen = Array.isArray(player.seen) ? player.seen : fail('damaged save');
  // Takes packed text as well as plain arrays of cells. Either must give exactly one entry for
  // each cell of a level, or later lookups by cell index would go wrong.
  return seen.map((cells: unknown) => {
    const read =
      typeof cells === 'string'
        ? unpackCells(cells, count, 1)
        : Array.isArray(cells)
          ? Uint8Array.from(cells)
          : undefined;
    return read?.length === count ? read : fail('damaged save');
  });
}

/** Reads a saved game of this version or an older one; everything else is an error. */
export function unpack(text: string): GameState {
  const document: unknown = JSON.parse(text);
  if (!isRecord(document) || document.game !== game) return fail('not a Realmhold 98 save');
  const { v, S } = document;
  if (!Number.isInteger(v) || (v as number) < 0) return fail('damaged save');
  // A newer state may hold things unknown here, and no migration leads back, so it is refused.
  if ((v as number) > version) return fail('save from a newer version');
  if (!isRecord(S) || !isRecord(S.map) || !Array.isArray(S.players) || !Array.isArray(S.heroes))
    return fail('damaged save');
  const { w, h, levels, objs } = S.map;
  // The sizes must be proven before `seenOf` multiplies them to know how many cells to expect.
  if (![w, h, levels].every((size) => Number.isInteger(size) && (size as number) > 0) || !Array.isArray(objs))
    return fail('damaged save');
  for (const player of list(S.players)) player.seen = seenOf(player, S.map);
  // The index of a migration is the version it starts from: a save of version 4 runs those at 4
  // and 5. A new version therefore needs one more entry at the end and a raised `version`.
  for (const migrate of migrations.slice(v as number)) migrate(S);
  return S as unknown as GameState;
}

// ── Stores ──

export interface MapEntry {
  /** `own-` and the time of its making. */
  id: string;
  name: string;
  about: string;
  w: number;
  players: number;
  when: number;
  text: string;
}
export interface RecordStore<Entry extends { id: string }> {
  put(entry: Entry): Promise<void>;
  get(id: string): Promise<Entry | null>;
  all(): Promise<Entry[]>;
  del(id: string): Promise<void>;
}

/** Stands in where nothing can be kept. */
export function memory<Entry extends { id: string } = MapEntry>(): RecordStore<Entry> {
  // Entries live only as long as this store. They are kept by reference, so changing an entry
  // after `put` changes what `get` returns.
  const entries = new Map<string, Entry>();
  return {
    put: async (entry) => void entries.set(entry.id, entry),
    get: async (id) => entries.get(id) ?? null,
    all: async () => [...entries.values()],
    del: async (id) => void entries.delete(id),
  };
}
