import type { Actor } from './actor.ts';
import type { Collision, Solid } from './collision.ts';
import type { Game } from './game.ts';

export interface Entry {
  id: string;
  n: number;
  cond?: number;
  loaded?: number;
  sold?: boolean;
}

/** What a garment, an effect or a sickness changes. */
export interface Mods {
  [key: string]: number | boolean | undefined;
  rr?: number;
  dt?: number;
  apparel?: boolean;
  radSick?: boolean;
}

export interface ItemDef {
  id: string;
  name: string;
  cat: 'weapon' | 'ammo' | 'apparel' | 'aid' | 'misc' | 'book' | 'money';
  about: string;
  value: number;
  weight: number;
  stack?: boolean;
  currency?: boolean;
  quest?: boolean;
  mag?: number;
  ammo?: string;
  reload?: number;
  perRound?: boolean;
  wtype?: 'melee' | 'unarmed' | 'pistol' | 'rifle' | 'throw';
  thrown?: boolean;
  mine?: boolean;
  twoHand?: boolean;
  spread?: number;
  scope?: number;
  skill?: string;
  str?: number;
  range?: number;
  dmg?: number;
  /** Blows or shots a second. */
  rof?: number;
  auto?: boolean;
  pellets?: number;
  pierce?: number;
  arc?: boolean;
  fire?: boolean;
  blast?: number;
  model?: string;
  slot?: 'body' | 'head' | 'eyes';
  dt?: number;
  glasses?: boolean;
  bonus?: Mods;
  rr?: number;
  heal?: number;
  cleanse?: number;
  food?: number;
  drink?: number;
  effect?: { mods: Mods; t: number };
  rads?: number;
  note?: string;
  /** Skill that a book teaches. */
  teaches?: string;
}

export interface ObjectType {
  name: string;
  size: [number, number, number];
  door?: boolean;
  box?: boolean;
  bed?: boolean;
  solid?: boolean;
  use?: string;
}

export interface WorldObject {
  id: string;
  type: string;
  T: ObjectType;
  x: number;
  y: number;
  z: number;
  yaw: number;
  name?: string;
  size?: [number, number, number];
  inv?: Entry[];
  owner?: string;
  item?: string;
  n?: number;
  cond?: number;
  loaded?: number;
  taken?: boolean;
  hidden?: boolean;
  dropped?: boolean;
  open?: number;
  to?: string;
  lock?: number;
  key?: string;
  note?: string;
  use?: string;
  tint?: readonly [number, number, number];
  mat?: string;
  model?: string;
  solidRef?: Solid;
  onTake?(game: Game, object: WorldObject): void;
}

export interface Cell {
  id: string;
  exterior: boolean;
  name: string;
  actors: Actor[];
  objects: WorldObject[];
  cw: Collision;
  marks: Record<string, { x: number; z: number }>;
  plan?: readonly string[];
  look?: { wall: string; floor: string; light: readonly [number, number, number]; high: number; dado: number };
}

export interface Place {
  id: string;
  name: string;
  x: number;
  z: number;
  r?: number;
  found: boolean;
  arrive?: readonly [number, number, number];
}

export type Marker = { npc: string } | { obj: string } | { loc: string } | { x: number; z: number; cell?: string };

export interface Stage {
  text?: string;
  done?: boolean;
  fail?: boolean;
  marker?: Marker | readonly Marker[];
}
export interface QuestDef {
  title: string;
  desc: string;
  main?: boolean;
  stages: Readonly<Record<number, Stage>>;
}
export interface QuestState {
  stage: number;
  log: number[];
  done: boolean;
}

export interface Creature {
  name: string;
  kind: 'swarm' | 'pack' | 'brute' | 'robot' | 'timid';
  hp: number;
  speed: number;
  dmg: number;
  range?: number;
  rof?: number;
  knock?: number;
  dt?: number;
  xp: number;
  height: number;
  radius: number;
  behavior?: 'flee';
  neutral?: boolean;
  big?: boolean;
  weapon?: string;
  loot: readonly (readonly [string, number, number, number])[];
  flying?: boolean;
  model: string;
  tint: readonly [number, number, number];
}

export interface Ai {
  state: 'idle' | 'combat' | 'flee' | 'search';
  target?: Actor | undefined;
  aware: number;
  alerted?: boolean;
  grudge?: string | undefined;
  home: [number, number];
  wait?: boolean;
  mode?: string;
  wander: number;
  follow?: Actor | undefined;
  goal?: [number, number] | undefined;
  path?: [number, number][] | undefined;
  pathT?: number;
  restT?: number;
  stuck?: number;
  jit?: number;
  packT?: number;
  dash?: boolean;
  ang?: number;
  charge?: number;
  chargeCd?: number;
  clear?: boolean;
  warned?: number;
  /** What he saw when he last looked for the player. */
  glimpse?: { turn: number; sees: boolean };
  whistled?: boolean;
  strafe?: number;
  searchT?: number;
  last?: [number, number];
}

export interface Hit {
  src?: Actor | undefined;
  part?: string;
  pierce?: number;
  explosion?: boolean;
  hitDeck?: boolean;
  mult?: number;
  rads?: boolean;
  fire?: boolean;
  crippled?: string;
  x?: number;
  y?: number;
  z?: number;
  dir?: readonly number[];
  knock?: number;
  wd?: ItemDef;
}

export interface Vendor {
  stock: readonly (readonly [id: string, probability: number, lowest: number, highest: number])[];
  days?: number;
  stockDay?: number;
  inv: Entry[];
  talons: number;
  cash?: number;
}

/** Who the player sees: sex, build, garments and face. */
export interface Look {
  sex?: 'm' | 'f';
  build?: number;
  bulk?: number;
  top?: string;
  legs?: string;
  hair?: string;
  hairCol?: readonly [number, number, number];
  beard?: number;
  skin?: readonly [number, number, number];
  topCol?: readonly [number, number, number];
  legsCol?: readonly [number, number, number];
  boots?: readonly [number, number, number];
  hat?: string;
  hatCol?: readonly [number, number, number];
  faceSeed?: number;
  armor?: boolean;
  slag?: boolean;
  mask?: string;
  age?: number;
}

export interface Input {
  move: readonly [right: number, forward: number];
  yaw: number;
  pitch: number;
  sprint?: boolean;
  jump?: boolean;
  sneak?: boolean;
  fire?: boolean;
  firePressed?: boolean;
  reload?: boolean;
  aimPressed?: boolean;
  aim?: boolean;
  origin?: Triple3;
  dir?: Triple3;
  muzzle?: Triple3;
}
export type Triple3 = readonly [number, number, number];

export interface GameEvent {
  t: string;
  a?: Actor;
  b?: Actor;
  tgt?: Actor;
  text?: string;
  kind?: string;
  n?: number;
  x?: number;
  y?: number;
  z?: number;
  wd?: ItemDef;
  id?: string;
  minutes?: number;
  [more: string]: unknown;
}

export interface Weather {
  name: string;
  cloud: number;
  dark: number;
  fog: number;
  haze: number;
  wind: number;
  rain?: number;
}
