/** What lies about in the plov house, and who sits in it. Lengths are units of the picture, 800 by 600. */
export type ItemId = 'plov' | 'teaBlack' | 'teaGreen' | 'compote' | 'samsa' | 'non' | 'salad';
export type Direction = 'left' | 'right' | 'up' | 'down';
export type UpgradeId =
  'radio' | 'kurpacha' | 'pchak' | 'saxaul' | 'teapot' | 'boy' | 'galoshes' | 'icebox' | 'tandoor' | 'notebook';
export type Upgrades = Partial<Record<UpgradeId, boolean>>;
export type TypeId = 'worker' | 'aunt' | 'student' | 'elder' | 'family' | 'merchant' | 'pupil' | 'bride';
export type Mood = 'ok' | 'happy' | 'impatient' | 'angry' | 'eat';
export type Expression = Mood;

export interface Point {
  x: number;
  y: number;
}
export interface Rectangle extends Point {
  w: number;
  h: number;
}

export interface Walker extends Point {
  path: Point[];
  dir: Direction;
}
export interface Member extends Walker {
  tx: number;
  ty: number;
  pose: 'walk' | 'stand' | 'sit';
}

export type GroupState =
  'arrive' | 'queue' | 'toSeat' | 'waitOrder' | 'waitFood' | 'eat' | 'waitPay' | 'toTake' | 'leave' | 'angry';
export interface Group {
  id: number;
  size: number;
  members: Member[];
  type: TypeId;
  vip: boolean;
  courier: boolean;
  /** Looks like everybody else. */
  inspector: boolean;
  state: GroupState;
  mood: Mood;
  patience: number;
  /** Seconds in this state. */
  t: number;
  slot: number;
  table: string | undefined;
  pending: ItemId[];
  order: { items: ItemId[]; need: ItemId[]; round: number } | undefined;
  round: number;
  fastUntil: number;
  eatTime: number;
  /** What they have eaten and not paid yet. */
  bill: number;
  /** Seconds for which they have been kept waiting. */
  waited: number;
  line: string;
  lineT: number;
}

export interface Seat extends Point {
  dir: Direction;
  pose: 'sit';
}
export type TableKind = 'small' | 'long' | 'big';
export interface Table extends Point {
  id: string;
  n: number;
  kind: TableKind;
  cap: number;
  rect: Rectangle;
  hit: Rectangle;
  use: Point;
  bubble: Point;
  seats: Seat[];
  group: Group | undefined;
  dirty: boolean;
  food: ItemId[];
}

export type StationKind = 'kazan' | 'tea' | 'compote' | 'stock' | 'oven' | 'chop' | 'pass' | 'bin';
export interface Station {
  id: string;
  kind: StationKind;
  item: ItemId | undefined;
  rect: Rectangle;
  use: Point;
  state: 'empty' | 'fry' | 'stir' | 'steam' | 'ready' | 'burnt' | 'brew' | 'bake';
  /** Seconds in this state. */
  t: number;
  portions: number;
  count: number;
  servings: number;
}

/** What the cook does once he has come somewhere. */
export interface Deed {
  seconds: number;
  anim?: 'use' | 'stir' | 'chop' | 'pour' | 'write' | 'wipe';
  sound?: SoundId;
  apply(): void;
}
export interface Hero extends Walker {
  queue: { id: string }[];
  cur: { id: string } | undefined;
  busy: { id: string; t: number; dur: number; anim: NonNullable<Deed['anim']>; apply(): void } | undefined;
  hands: [ItemId | undefined, ItemId | undefined];
}

export type SoundId =
  | 'angry'
  | 'nope'
  | 'arrive'
  | 'sit'
  | 'write'
  | 'plate'
  | 'pour'
  | 'stir'
  | 'chop'
  | 'fire'
  | 'bake'
  | 'serve'
  | 'thanks'
  | 'pay'
  | 'wipe'
  | 'ready'
  | 'burn'
  | 'bin';

export interface Counters {
  penalty: number;
  lost: number;
  bonus: number;
  fast: number;
  bestCombo: number;
  served: number;
}
/** By kind of guest: how many parties have left, and how long they had to wait, all together. */
export type Care = Partial<Record<TypeId, { parties: number; waited: number }>>;

export interface Result {
  money: number;
  stars: number;
  passed: boolean;
  mid: number;
  stats: Counters;
  /** How the parties of each kind were kept, and whether the inspector left content. */
  care: Care;
  inspected: boolean | undefined;
}

export type GameEvent =
  | { kind: 'queued'; id: string }
  | { kind: 'angry'; x: number; y: number }
  | { kind: 'combo'; n: number; bonus: number; x: number; y: number }
  | { kind: 'paid'; money: number; x: number; y: number }
  | { kind: 'text'; text: string; x: number; y: number; colour: 'red' | 'gold' }
  | { kind: 'sound'; id: SoundId }
  | { kind: 'refused'; text: string }
  | { kind: 'end'; result: Result };

export interface Card {
  kind: 'tut' | 'tip';
  text: string;
  step?: string;
  tip?: string;
  /** The target at which it points. */
  arrow?: string;
}

/** One line of a day's plan: who comes, and when. */
export interface Arrival {
  at: number;
  size: number;
  type: TypeId;
  vip?: boolean;
  courier?: boolean;
  inspector?: boolean;
}
export interface Level {
  day: number;
  name: string;
  tables: readonly string[];
  menu: readonly ItemId[];
  target: number;
  expert: number;
  decay?: number;
  /** Length of the plan in seconds, and how many groups it brings. */
  length: number;
  groups: number;
  types: Partial<Record<TypeId, number>>;
  /** How likely a party of 1, 2, … is. */
  sizes: readonly number[];
  couriers?: number;
  /** The share of parties that order a second time. */
  second?: number;
  /** Arrivals that are always the same. */
  fixed?: readonly Arrival[];
  look?: 'dark' | 'rain' | 'wedding' | 'feast' | 'evening';
  tips?: readonly { id: string; when: string; arrow?: string }[];
}
