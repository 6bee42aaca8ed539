import type { MainStat, Slot } from '../data/relics.ts';
import type { StatId } from './types.ts';

export interface RosterEntry {
  lvl: number;
  exp: number;
  /** The phase of ascension, 0 to 6. Old saves have none. */
  asc?: number;
  /** Share of health that is left. */
  hp: number;
  energy: number;
  /** Levels of basic attack, skill, ultimate and talent. */
  traces: [number, number, number, number];
  /** Paintings by Solvarin: how often one has met again. */
  sol: number;
  cone?: number;
  relics: Partial<Record<Slot, number>>;
  outfit?: string;
  /** Travels along for a while, and is neither taught nor dressed. */
  guest?: boolean;
}

export interface ConeItem {
  id: string;
  uid: number;
  lvl?: number;
  asc?: number;
  exp?: number;
  lock?: boolean;
  /** Superimposition, 1 when missing. */
  sup?: number;
}

export interface RelicItem {
  uid: number;
  set: string;
  slot: Slot;
  main: MainStat;
  lvl: number;
  /** How many rolls went into each. */
  subs: Partial<Record<StatId, number>>;
  lock?: boolean;
}

/** All that it takes to begin a fight again as it began. */
export interface BegunFight {
  encounter: string;
  /** The flag of whoever stands on the map and is gone after a victory. */
  key?: string | undefined;
  /** The talk that led to it, and goes on afterwards. */
  talk?: string | undefined;
  /** The crew has struck first. */
  isFirst?: boolean | undefined;
  techs: readonly string[];
  seed: number;
}
/** What one was in the middle of when the game was saved. */
export interface Moment {
  talk?: { id: string; node: string; isGreeting: boolean };
  fight?: BegunFight;
  /** Techniques that wait for the next one. */
  techs?: readonly string[];
  ending?: string;
}

export interface GameState {
  seed: number;
  /** The state of chance, which goes on after loading. */
  chance: number;
  name: string;
  flags: Record<string, number>;
  roster: Record<string, RosterEntry>;
  party: string[];
  mcPath: 'trail' | 'trail_p';
  credits: number;
  jade: number;
  inv: { items: Record<string, number>; cones: ConeItem[]; relics: RelicItem[] };
  /** Levels of the trail whose things have been handed out. */
  tlGot: number[];
  tlExp: number;
  /** 1 since there are phases of ascension. */
  asv: number;
  uid: number;
  map: string;
  x: number;
  y: number;
  face: number;
  /** The step at which a quest stands; −1 when it is done. */
  quests: Record<string, number>;
  docs: string[];
  met: string[];
  pets: string[];
  pet?: string;
  outfits: string[];
  /** Technique points, spent on the map before a fight. */
  tech: number;
  seconds: number;
  /** Draws since the last five stars, and whether the next one is the featured one. */
  pity: Record<string, [number, number]>;
  /** The best result of each stage of the halls, in cycles. */
  halls: Record<string, number>;
  /** «Рубеж»: games, wins, points of the week and the best place. */
  board: { games: number; wins: number; rank: number; bank: number; history: string[] };
  /** Daily errands: the day, and what was done. */
  day: string;
  daily: Record<string, number>;
  song: string;
  /** Only in saves from the middle of something. */
  now?: Moment;
}

export const newEntry = (lvl: number): RosterEntry => ({
  lvl,
  exp: 0,
  asc: 0,
  hp: 1,
  energy: 50,
  traces: [1, 1, 1, 1],
  sol: 0,
  relics: {},
});

export const newState = (seed: number): GameState => ({
  seed,
  chance: seed,
  name: 'Пассажир',
  flags: {},
  roster: { trail: newEntry(1) },
  party: ['trail'],
  mcPath: 'trail',
  credits: 300,
  jade: 0,
  inv: { items: { tea: 2 }, cones: [], relics: [] },
  tlGot: [],
  tlExp: 0,
  asv: 1,
  uid: 1,
  map: '',
  x: 0,
  y: 0,
  face: 0,
  quests: {},
  docs: [],
  met: [],
  pets: [],
  outfits: [],
  tech: 3,
  seconds: 0,
  pity: {},
  halls: {},
  board: { games: 0, wins: 0, rank: 0, bank: 0, history: [] },
  day: '',
  daily: {},
  song: '',
});
