/** The layout of words and menus. */
export const W = 640;
export const H = 480;
/** The stage of fights and flights, and what is seen of a field at least. */
export const LW = 320;
export const LH = 240;
export const STEP = 1 / 60;

export type Value = string | number | boolean;
export type Direction = 'up' | 'down' | 'left' | 'right';

export interface Member {
  id: string;
  level: number;
  xp: number;
  hp: number;
  maxhp: number;
  fp: number;
  maxfp: number;
  skills: string[];
}

export interface Bond {
  rank: number;
  pts: number;
  letgo: number;
}

export interface Bust {
  slot: string;
  outfit?: string;
  face?: string;
  vessil?: string;
}

/** What stands on the stage of the story. */
export interface Stage {
  bg: string | null;
  time: string | null;
  cg: string | null;
  still: string | null;
  music: string | null;
  busts: Record<string, Bust>;
}

export interface Place {
  label: string;
  i: number;
}

export interface Scene {
  pc: Place;
  vn: Stage;
  done: boolean;
  stack?: Place[];
  /** Somebody was speaking while a field lay open. */
  busy?: boolean;
}

export interface FieldMemory {
  objs: Record<string, { gone?: boolean; x?: number; y?: number; on?: boolean }>;
  beat: string[];
  sensed: Record<string, true>;
  taken: string[];
  /** Pits that something has filled. */
  filled: [number, number][];
}

export interface Palace {
  order: (string | null)[];
  pairs: number;
}

export interface Cover {
  id: string;
  sus: number;
}

export interface State {
  version: number;
  chapter: string;
  scene: Scene | null;
  resume: string | null;
  party: Member[];
  items: Record<string, number>;
  credits: number;
  dark: number;
  restraint: number;
  flags: Record<string, Value>;
  bonds: Record<string, Bond>;
  field: { map: string; x: number; y: number; dir: Direction } | null;
  /** `meeting` is who sits with her over what is told only once. */
  respite: { id: string; meeting?: string } | null;
  palace: Palace | null;
  faded: string[];
  cover: Cover | null;
  time: number;
  difficulty: string;
  /** What has happened on each map. */
  maps: Record<string, FieldMemory>;
}

export const newState = (): State => ({
  version: 3,
  chapter: 'pro',
  scene: null,
  resume: null,
  party: [],
  items: { balm: 2 },
  credits: 20,
  dark: 0,
  restraint: 0,
  flags: {},
  bonds: {},
  field: null,
  respite: null,
  palace: null,
  faded: [],
  cover: null,
  time: 0,
  difficulty: 'normal',
  maps: {},
});
