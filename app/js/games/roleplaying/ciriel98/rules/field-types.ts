import type { Condition } from './conditions.ts';
import type { Direction } from './state.ts';

/** A tile is 16 pixels square; half of it turns up wherever something stands in its middle. */
export const TS = 16;
/** Seconds between two steps of a drifting thing. */
export const DRIFT = 0.55;
export const PATROL = 26;
export const CONTACT = 15;
export const SIGHT = { half: 0.52, range: 74 };
export const FORCE_RANGE = 6;
export const SENSE = { cool: 6, show: 4, radius: 92 };
export const PACE = { walk: 84, sneak: 44 };
/** Seconds in the air. */
export const JUMP = 0.36;
/** How far steps are heard. */
export const NOISE = { walk: 40, sneak: 0 };

export const MOBILE: ReadonlySet<string> = new Set(['enemy', 'drift']);
export const DIRV: Readonly<Record<Direction, readonly [dx: number, dy: number]>> = {
  up: [0, -1],
  down: [0, 1],
  left: [-1, 0],
  right: [1, 0],
};
export const COMPASS: Readonly<Record<string, Direction>> = { E: 'right', W: 'left', N: 'up', S: 'down' };
export const ANG: Readonly<Record<Direction, number>> = {
  right: 0,
  down: Math.PI / 2,
  left: Math.PI,
  up: -Math.PI / 2,
};

export type ObjectType =
  | 'crate'
  | 'npc'
  | 'lever'
  | 'brace'
  | 'fragile'
  | 'end'
  | 'cocoon'
  | 'drift'
  | 'bridge'
  | 'gate'
  | 'trigger'
  | 'enemy'
  | 'repair'
  | 'grab';

export type RouteStep =
  | { kind: 'walk'; dir: Direction; count: number }
  | { kind: 'wait'; seconds: number }
  | { kind: 'turn'; dir: Direction };

/** What a map tells of an object. */
export interface ObjectDef {
  id: string;
  type: ObjectType;
  cond?: string;
  hidden?: boolean;
  flag?: string;
  solid?: boolean;
  on?: boolean;
  label?: string;
  name?: string;
  /** How it looks: a person or a thing. */
  look?: string;
  face?: Direction;
  /** What a lever, a brace or a broken wall opens. */
  opens?: string;
  /** A gate opens by hand when this flag is set. */
  key?: string;
  group?: string;
  route?: readonly string[];
  watch?: string;
  lane?: string;
  pay?: number;
  done?: readonly (readonly [who: string, text: string])[];
  gives?: readonly [item: string, count: number];
  verb?: string;
}

export interface FieldObject extends ObjectDef {
  x: number;
  y: number;
  condParsed?: Condition;
  // Of enemies
  px: number;
  py: number;
  home: readonly [number, number];
  angle: number;
  steps: readonly RouteStep[];
  ri: number;
  goal: readonly [number, number] | null;
  wait: number;
  mode: 'patrol' | 'look' | 'alert' | 'chase';
  alert: number;
  lost: number;
  path: readonly (readonly [number, number])[] | null;
  repath: number;
  anim: number;
  calm: number;
  lookT: number;
  // Of drifting things
  sign: 1 | -1;
  k: number;
  t: number;
}

export interface FollowerDef {
  look: string;
  id?: string;
  flag?: string;
  cond?: string;
}
export interface Follower {
  look: string;
  key: string;
  x: number;
  y: number;
  dir: Direction;
  frame: string;
  anim: number;
}

export interface MapDef {
  name: string;
  /** Which ground and walls are painted. */
  theme: string;
  music?: string;
  rows: readonly string[];
  /** What stands where a letter stands in the rows. */
  at: Readonly<Record<string, ObjectDef>>;
  start: readonly [x: number, y: number, dir: Direction];
  follower?: string | FollowerDef;
  followers?: readonly (string | FollowerDef)[];
  storm?: { calm: number; warn: number; blow: number; hpPerSec: number };
  /** What one is here for: the first row whose condition holds. */
  goals?: readonly (readonly [cond: string, text: string])[];
  /** She cannot use the force here. */
  powerless?: boolean;
  /** How whoever walks here looks, when it is not the heroine. */
  walker?: string;
}

export interface FieldInput {
  dx: number;
  dy: number;
  sneak: boolean;
  interact: boolean;
  sense: boolean;
  push: boolean;
  pull: boolean;
}
export const noInput: FieldInput = {
  dx: 0,
  dy: 0,
  sneak: false,
  interact: false,
  sense: false,
  push: false,
  pull: false,
};

export type FieldEvent =
  | { type: 'scene'; label: string; obj: string }
  | { type: 'storm'; phase: string }
  | { type: 'scorch'; hp: number }
  | { type: 'lines'; lines: readonly (readonly [string, string])[]; name: string; obj: string; pay: number }
  | { type: 'cover'; add: number; why: 'duty' | 'seen'; obj: string }
  | { type: 'sense'; found: number }
  | { type: 'fill'; at: readonly [number, number] }
  | { type: 'battle'; group: string; advantage: string | undefined; obj: string }
  | { type: 'dance' }
  | { type: 'open'; obj: string }
  | { type: 'note'; text: string };

/** What stands on a tile of the rows; every other letter is an object on the ground. */
export const TILES = {
  wall: '#',
  floor: '.',
  grass: ',',
  pit: '~',
  bridge: '=',
  filled: '_',
  tree: 'T',
  low: 'o',
  water: 'w',
  roof: '^',
  reeds: '"',
  void: ' ',
} as const;
export const SOLID: ReadonlySet<string> = new Set(['#', 'T', 'o', 'w', ' ', '~']);
export const BLOCKS_SIGHT: ReadonlySet<string> = new Set(['#', 'T', ' ']);
