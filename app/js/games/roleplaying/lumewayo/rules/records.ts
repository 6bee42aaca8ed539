import type { TroubleId } from '../tables/foes.ts';
import type { PathId, RaceId } from '../tables/paths.ts';

export interface Point {
  x: number;
  z: number;
}
export interface Spot extends Point {
  yaw: number;
}
/** Lower corner, upper corner, what it is made of, and which gate it is. */
export type Box = readonly [
  x0: number,
  y0: number,
  z0: number,
  x1: number,
  y1: number,
  z1: number,
  tag?: string,
  gate?: string,
];

export interface NpcDef extends Spot {
  id: string;
  name: string;
  role?: string;
  look?: string;
  r?: number;
  h?: number;
  /** Repairs what is worn. */
  repair?: boolean;
  stock?: readonly string[];
  trains?: PathId | 'all';
  /** Only there for those who have done this errand. */
  after?: string;
}
export interface ObjectDef extends Point {
  id: string;
  name: string;
  look: string;
  give?: string;
  act?: 'lift' | 'door' | 'anchor' | 'bed' | 'board';
  /** Where a door leads. */
  to?: string;
  /** Stays where it is however often it is used. */
  stays?: boolean;
  /** Who comes running when it is used. */
  wakes?: { id: string; lvl: number; count: number };
  r?: number;
  h?: number;
  yaw?: number;
}
export interface AreaDef {
  id: string;
  name: string;
  x0: number;
  x1: number;
  z0: number;
  z1: number;
  /** Up there, and not below it. */
  y?: number;
  /** The way up, from the foot of its stairs. */
  climb?: readonly Point[];
}
export interface LampDef extends Point {
  y: number;
  colour: readonly [number, number, number];
  reach: number;
}
export interface ZoneDef {
  id: string;
  name: string;
  boxes: Box[];
  /** What is only seen: beams, lamps on cables, banners. */
  decor: Box[];
  spawn: Spot & { y: number };
  npcs: NpcDef[];
  medpoints: Point[];
  objects: ObjectDef[];
  areas: AreaDef[];
  foes: (Point & { id: string; lvl: number; yaw?: number })[];
  lamps: LampDef[];
  fog: readonly [number, number, number];
  fogNear: number;
  fogFar: number;
  music: string;
}

export interface Stack {
  id: string;
  n: number;
  dur?: number;
}
export interface Look {
  skin: number;
  hair: number;
  hairColour: number;
  face: number;
  coat: number;
  ears: number;
  tail: number;
}
export interface Sheet {
  id?: string;
  name: string;
  race: RaceId;
  path: PathId;
  sex: 'f' | 'm';
  look: Look;
  lvl: number;
  xp: number;
  kills: number;
  credits: number;
  gear: Record<string, { id: string; dur: number }>;
  bag: (Stack | null)[];
  buyback: (Stack & { price: number })[];
  quests: Record<string, { prog: number[] }>;
  done: Record<string, true>;
  anchors: Record<string, true>;
  /** The anchor to which one who leaves in a fight returns. */
  bind: string;
  learned: Record<string, true>;
  /** Kinds of warnings on the floor that have been met once, and hurt from then on. */
  warned: Record<string, true>;
  rested: number;
  chestDay: number;
  at: (Spot & { zone: string; y?: number }) | null;
  /** Where the body lies of one who left before he had come to. */
  fallen?: Point & { isGhost: boolean };
  savedAt?: number;
  restOnSave?: boolean;
  createdAt?: number;
  played: number;
}

export interface Aura {
  k: 'dot' | 'hot' | 'taunt' | 'stun' | 'root' | 'freeze' | 'imprison' | 'stat' | 'instant' | 'leech' | 'calm';
  key: string;
  src: number;
  until: number;
  stat?: 'hpP' | 'atkP' | 'defP' | 'swingP' | 'moveP';
  v?: number;
  stack?: number;
  stacks?: number;
  amt?: number;
  next?: number;
  every?: number;
  elem?: string;
  flat?: boolean;
}

export type Shape =
  | { kind: 'around'; x: number; z: number; r: number }
  | { kind: 'cone'; x: number; z: number; r: number; yaw: number; arc: number }
  | { kind: 'circles'; x: number; z: number; pts: Point[]; r: number }
  | { kind: 'all'; x: number; z: number; r: number };
/** What a foe is about to do, as it is painted on the floor. */
export type Prep = Shape & { from: number; until: number; power: number; leaves?: TroubleId };

interface Body {
  uid: number;
  x: number;
  y: number;
  z: number;
  yaw: number;
  vx: number;
  vy: number;
  vz: number;
  ground: boolean;
  dead: boolean;
  auras: Aura[];
  r: number;
  h: number;
  name: string;
  lvl: number;
  hp: number;
}
/** Goes where it wishes, by a way that was found. */
interface Walker {
  path: Point[] | null;
  pathAt: number;
  wx: number;
  wz: number;
}
export interface Goal extends Point {
  near?: number;
  face?: Point;
  dodge?: boolean;
}
export interface Hero extends Body {
  kind: 'hero';
  seat: number;
  sheet: Sheet;
  race: RaceId;
  path: PathId;
  mf: number;
  ms: number;
  mr: number;
  auto: boolean;
  base: { hp: number; atk: number; def: number; pool: number };
  res: number;
  energy: number;
  target: number;
  attacking: boolean;
  swingAt: number;
  gcdUntil: number;
  cds: Record<string, number>;
  cast: { ab: string; tgt: number; cost: number; from: number; until: number } | null;
  sit: boolean;
  inCombat: boolean;
  combatAt: number;
  spendAt: number;
  dash: (Point & { until: number; tgt: number }) | null;
  ghost: boolean;
  corpse: Point | null;
  /** The id of a companion; a player has none. */
  comp: string;
  goal: Goal | null;
  route: Point[] | null;
  routeAt: number;
}
export interface Npc extends Body, Walker {
  kind: 'npc';
  id: string;
  role: string;
  look: string;
  repair: boolean;
  follow: number;
  ward: boolean;
  home: Spot;
}
export interface Foe extends Body, Walker {
  kind: 'foe';
  id: string;
  base: { hp: number; atk: number; def: number };
  home: Spot & { y: number };
  state: 'idle' | 'raid' | 'fight' | 'evade' | 'dead';
  threat: Record<string, number>;
  aim: number;
  prep: Prep | null;
  tough: number;
  toughMax: number;
  brokenUntil: number;
  /** For each hero who took part, by uid. */
  loot: Record<string, Stack[]> | null;
  parent: number;
  summonAt: number;
  pulseAt: number;
  lifeEnd: number;
  prepNext: number;
  prepCount: number;
  swingAt: number;
  fleeUntil: number;
  hasFled: boolean;
  goneAt: number;
  fightAt: number;
  phase2: boolean;
  crumbled: boolean;
}
export interface Thing extends Body {
  kind: 'obj';
  id: string;
  look: string;
  hiddenUntil: number;
  chest: { bonus: boolean } | null;
  opened: number[];
}
export type Actor = Hero | Npc | Foe | Thing;
export type Fighter = Hero | Foe | Npc;

export interface Party {
  owner: number;
  members: number[];
  first: number;
  stop: number;
}
export interface State {
  v: 1;
  zone: string;
  seed: number;
  rng: number;
  tick: number;
  uid: number;
  level: number;
  day: number;
  actors: Actor[];
  party: Party | null;
}

export type Command = { seat: number } & (
  | { t: 'move'; f: number; s: number; r: number }
  | { t: 'face'; yaw: number }
  | { t: 'autorun' | 'attack' | 'sit'; on: boolean }
  | { t: 'jump' | 'stopCast' | 'revive' | 'dismiss' }
  | { t: 'release'; mode?: 'ghost' | 'spawn' }
  | { t: 'target' | 'repair' | 'sellJunk' | 'talk' | 'use'; uid: number }
  | { t: 'cast'; ab: string; uid: number }
  | { t: 'learn'; ab: string }
  | { t: 'anchorGo'; to: string }
  | { t: 'accept' | 'turnIn' | 'abandon'; q: string }
  | { t: 'lift'; zone: string }
  | { t: 'buy'; uid: number; item: string }
  | { t: 'sell'; uid: number; slot: number }
  | { t: 'buyback'; uid: number; i: number }
  | { t: 'equip' | 'consume' | 'discard'; slot: number }
  | { t: 'unequip'; gear: string }
  | { t: 'loot'; uid: number }
  | { t: 'mark'; uid: number; m: 'first' | 'stop' }
  | { t: 'hire'; ids: string[]; names?: Record<string, string> }
);
export type CommandOf<Kind extends Command['t']> = Extract<Command, { t: Kind }>;

/** What has happened: a kind, whom it concerns, and fields of its own. */
export interface GameEvent {
  k: string;
  uid: number;
  src?: number;
  tgt?: number;
  v?: number;
  over?: number;
  crit?: boolean;
  ab?: string;
  why?: string;
  item?: string;
  n?: number;
  q?: string;
  zone?: string;
  x?: number;
  z?: number;
  yaw?: number;
  lvl?: number;
  rested?: number;
  slot?: string;
  off?: boolean;
  on?: boolean;
  m?: string;
  foe?: number;
  price?: number;
  bonus?: boolean;
  items?: string[];
  credits?: number;
  act?: string;
  kind?: string;
  text?: string;
}
export type EventFields = Omit<GameEvent, 'k' | 'uid'>;
