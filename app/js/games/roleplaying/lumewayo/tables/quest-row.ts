import type { PathId, RaceId } from './paths.ts';

export interface Goal {
  k: 'use' | 'collect' | 'escort' | 'travel';
  /** As the tracker says it. */
  text: string;
  obj?: string;
  item?: string;
  npc?: string;
  /** A place in a zone, or the zone itself. */
  area?: string;
  zone?: string;
  n?: number;
}
export type Thread = 'cargo' | 'vents' | 'egg' | 'life';
export interface Quest {
  id: string;
  name: string;
  thread: Thread;
  giver: string;
  turnIn: string;
  lvl: number;
  req: readonly string[];
  goals: readonly Goal[];
  /** What is said when it begins, while it goes on, and at its end. */
  offer: string;
  wait: string;
  done: string;
  path?: PathId;
  race?: RaceId;
  give?: readonly (readonly [item: string, n: number])[];
  /** `*` stands for the first letter of the path. */
  rewards?: readonly string[];
  credits?: number;
  /** Times the experience of its level. */
  share?: number;
  /** Better with others. */
  isGroup?: boolean;
  /** One after the other; whoever muddles them up begins again. */
  isInOrder?: boolean;
}

export const collect = (item: string, n: number, text: string): Goal => ({ k: 'collect', item, n, text });
export const use = (obj: string, n: number, text: string): Goal => ({ k: 'use', obj, n, text });
export const escort = (npc: string, area: string, text: string): Goal => ({ k: 'escort', npc, area, text });
export const reach = (area: string, text: string): Goal => ({ k: 'travel', area, text });
export const ride = (zone: string, text: string): Goal => ({ k: 'travel', zone, text });

/** Who gives it also takes it back, and nothing must be done before, unless the row says so. */
export type QuestRow = Omit<Quest, 'thread' | 'turnIn' | 'req'> & Partial<Pick<Quest, 'thread' | 'turnIn' | 'req'>>;
export const quest = (row: QuestRow): Quest => ({ thread: 'life', turnIn: row.giver, req: [], ...row });
