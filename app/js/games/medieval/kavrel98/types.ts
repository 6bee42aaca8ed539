import type { Link } from '../kit/links.ts';
import type { Army, Bucket, Campaign, Caravans, Convoy, GuardRecord, Tell, Village, WorldRecord } from './war/types.ts';

/** Metres, `y` up. */
export type Place = [x: number, y: number, z: number];
export type Spot = [x: number, z: number];
export type Colour = [r: number, g: number, b: number];

export type Team = 'elf' | 'guard' | 'villain';
/** Whoever has a mind: the three sides, the town, and those who belong to nobody. */
export type Side = Team | 'town' | 'watch' | 'robber' | 'straw' | 'merc';

export type PartName =
  'head' | 'chest' | 'belly' | 'lArm' | 'rArm' | 'lFore' | 'rFore' | 'lThigh' | 'rThigh' | 'lShin' | 'rShin';
export type LimbEnd = 'lFore' | 'rFore' | 'lShin' | 'rShin';
export type CutState = 'fresh' | 'bandaged' | 'healed';
export type ProsKind = 'iron' | 'hinge' | 'hook' | 'carved' | 'peg' | 'willow';

/** What somebody looks like, wears, and has lost. */
export interface Kit {
  side: Side;
  /** `m`, `f`, broad `b` or thin `t`. */
  fig: string;
  face: number;
  skin: Colour;
  hair: string;
  hairColor: Colour;
  beard: boolean;
  head: string | null;
  main: Colour;
  accent: Colour;
  metal: Colour;
  armor: string[];
  pros: Partial<Record<PartName, ProsKind>>;
  cut: Partial<Record<PartName, CutState>>;
  eyes: Partial<Record<'l' | 'r', CutState | 'patch'>>;
  hero?: string;
}

/** The skeleton of a kit. */
export interface BodyFigure {
  sx: number;
  sy: number;
  /** Where each part hangs in its parent; the belly's entry is its height over the feet. */
  origin: readonly Place[];
  pairs: readonly Link[];
  ranges: readonly Link[];
  inv: readonly number[];
}

export interface Stack {
  id: string;
  n: number;
}

export interface Bleed {
  /** Seconds that a heavy wound still runs; −1 without one. */
  heavy: number;
  medium: number;
  light: number;
  lightN: number;
  drip: number;
}

export type GuardDir = 'right' | 'up' | 'left' | 'down';
export interface Guard {
  dir: GuardDir;
  prev: GuardDir | null;
  t: number;
  sw: number;
}

export type ActKind = 'wind' | 'swing' | 'thrust' | 'back' | 'kick' | 'hook';
export interface Attack {
  kind: ActKind;
  t: number;
  /** The side from which it comes, 0 to 7; a thrust comes from none. */
  dir: number;
  /** 0 to 1: how far it was wound up. */
  power: number;
  /** Let go before it was wound up: it strikes as soon as it can. */
  isLoosed?: boolean;
  isThrust?: boolean;
  /** Whom it has met already. */
  met?: number[];
}

export interface Aim {
  eye: Place;
  yaw: number;
  pitch: number;
}

export type Mode = 'melee' | 'bow' | 'crossbow' | 'javelin' | 'taxe';

export interface Fighter {
  life: number;
  weapon: string | null;
  shield: boolean;
  exp: string;
  hand: 'r' | 'l';
  act: Attack | null;
  guard: Guard | null;
  stun: number;
  steer: [number, number];
  lastDir: number;
  down: 'ko' | 'dead' | null;
  /** The id of the one whom he has turned against; 0 is the player. */
  hostile: number | null;
  aim: Aim;
  hitBy: number | null;
  hitTime: number;
  bleed: Bleed;
  ko: number;
  binding: Binding | null;
  mode: Mode;
  loaded: boolean;
  hooked: number;
  shieldLoad: number;
  switching: number;
  cool: number;
  draw: { t: number; fire?: boolean } | null;
  reload: { t: number; time: number } | null;
  pulling: { t: number } | null;
  stable?: boolean;
  torch?: boolean;
  /** What he has learnt to expect: hits taken from each side, for those who learn. */
  seen?: number[];
}

export interface Binding {
  t: number;
  time: number;
  /** An id; 0 is the player. */
  target: number;
  stock: Stack[];
}

export interface Ladder {
  x: number;
  z: number;
  y0: number;
  y1: number;
  topX: number;
  topZ: number;
  fx: number;
  fz: number;
}

export interface Movement {
  pos: Place;
  vel: Place;
  yaw: number;
  speed: number;
  onGround: boolean;
  crouch: boolean;
  walk: boolean;
  stamina: number;
  tired: boolean;
  eye: number;
  chair: number | null;
  pushing: number | null;
  ladder: Ladder | null;
  load?: 'drag' | 'carry' | null;
  kneel?: boolean;
  tied?: boolean;
  hold?: boolean;
  swim?: boolean;
  crawl?: boolean;
  crutchOn?: boolean;
  handles?: [Place, Place] | null;
  /** How fast he fell when he last landed. */
  landed?: number;
}

export interface Act {
  kind: 'stand' | 'walk' | 'straw' | 'sit' | 'lie' | 'work' | 'bucket';
  post?: Spot;
  face?: number;
  route?: Spot[];
  /** What the hands do meanwhile. */
  job?: string;
  /** Where he lies. */
  bed?: Place;
}

/** Weights and phases from which a pose is made. */
export interface Anim {
  t: number;
  speed: number;
  gait: 'walk' | 'trot' | 'run';
  phase: number;
  rest: number;
  eat: number;
  lying: number;
  act: number;
  side?: number;
  crouch?: number;
  ready?: number;
  sit?: number;
  kneel?: number;
  lean?: number;
  step?: number;
}

/** What is held, as frames in the space of the part that holds it. */
export interface Gear {
  weapon?: Float32Array;
  shield?: Float32Array;
  crutch?: Float32Array;
  torch?: Float32Array;
  arrow?: Float32Array;
}

export interface Brain {
  tick: number;
  path: Spot[] | null;
  goal?: Spot | null;
  stuck?: number;
  /** The point that is walked to now, and how near one has come to it. */
  next?: Spot;
  least?: number;
  last?: Place | null;
  lostT?: number;
  fleeUntil?: number;
  foePos?: Place | null;
  ignoreUntil?: number;
  foe?: number | null;
  plan?: string;
  strikeIn?: number;
  circle?: number;
  /** Since when something keeps him from his foe, and until when he goes around it. */
  heldAt?: number;
  around?: number;
  guardFor?: number;
  bodyId?: number | null;
  sayAt?: number;
  hour?: number;
}

export interface Person {
  id: number;
  kit: Kit;
  mv: Movement;
  act: Act | null;
  leg: number;
  wait: number;
  sack: Stack[];
  fight: Fighter;
  regrow?: Partial<Record<PartName, number>>;
  team?: Side;
  role?: string;
  name?: string;
  debt?: number;
  home?: Spot;
  squad?: string;
  merc?: { since: number; paid?: number; left?: boolean };
  state?: 'tied' | 'led' | 'jailed' | null;
  leader?: number | null;
  captor?: number | null;
  witness?: boolean;
  carry?: number | null;
  convoy?: Convoy;
  tell?: Tell;
  /** Rows of the three sides' rosters. */
  villager?: number;
  guardman?: number;
  soldier?: number;
  /** With which group he walks, at which place in it, and against whom besides his usual enemies. */
  march?: { id: string; slot: number; foe?: Side };
  /** The group with which he storms the palace. */
  stormed?: string;
  /** Waits for one pair of hands only. */
  noAid?: boolean;
  /** On one of the ladders at the wall. */
  climb?: { ladder: number; t: number };
  bucket?: Bucket;
  /** The house that he was sent to burn. */
  arson?: { house: string; t: number };
  brain?: Brain | undefined;
  anim?: Anim | undefined;
  frames?: Float32Array | undefined;
  gear?: Gear | undefined;
}

/** What falls: the points of a body, a piece of it, or a dropped thing. */
export interface Limp {
  pts: Float64Array;
  prev: Float64Array | null;
  t: number;
  still: number;
  frozen: boolean;
  born: number;
}

export interface Near {
  x: number;
  z: number;
  boxes: Box[];
  trunks: readonly [x: number, z: number, r: number, top: number][];
}

interface Doll extends Limp {
  id: number;
  kit: Kit;
  frames: Float32Array;
  near?: Near | undefined;
  rt?: unknown;
  anchor?: number;
}

export interface Who {
  name?: string | undefined;
  team?: Side | undefined;
  role?: string | undefined;
  squad?: string | undefined;
  home?: Spot | undefined;
  exp?: string | undefined;
  [more: string]: unknown;
}

export interface Body extends Doll {
  sack: Stack[];
  cause?: string | undefined;
  ko?: number;
  stable?: boolean;
  who: Who;
  carrier?: 'player' | number | null;
  looted?: boolean;
  version?: number;
  counted?: boolean;
  gcounted?: boolean;
  vcounted?: boolean;
}

export interface Piece extends Doll {
  keep: number[];
  anchor: number;
  blood: boolean;
  item: string | null;
  owner?: number;
  straw?: number;
}

export interface Item extends Limp {
  uid: number;
  item: string;
  len: number;
  edge: Place;
  pal?: Kit | undefined;
  frame?: Float32Array | null;
}

export interface Pool {
  x: number;
  z: number;
  r: number;
  born: number;
  y?: number;
}

export interface Chair {
  id: number;
  pos: Place;
  yaw: number;
  speed: number;
  pusher: number | null;
}

export interface Missile {
  id: number;
  kind: string;
  pos: Place;
  vel: Place;
  spin: number;
  by: number | null;
  frame?: Float32Array;
}

export interface Stuck {
  id: number;
  kind: string;
  host: 'player' | number | null;
  part?: number;
  l?: Place;
  d?: Place;
  pos?: Place;
  dir?: Place;
  born: number;
  frame?: Float32Array;
}

export interface BeastKit {
  fig: string;
  skin: Colour;
  hair: Colour;
  main: Colour;
  size: number;
  cut: Record<number, true>;
}

export interface BeastBrain {
  state: 'graze' | 'flee' | 'led' | 'hunt' | 'charge' | 'attack';
  tick: number;
  goal?: Spot | null;
  goalUntil?: number;
  pose?: 'eat' | 'sleep' | null;
  fleeFrom?: Place | null;
  fleeUntil?: number;
  seed: number;
  ang?: number;
  over?: Spot | null;
  track?: { target: number; lost: number; last: number; at: Spot | null } | null;
  lead?: { to: Spot; reach?: number; done?: boolean } | null;
  path?: Spot[] | null;
  last?: Place | null;
  stuck?: number;
}

export interface Beast {
  id: number;
  beast: string;
  sex: 'm' | 'f';
  mv: Movement;
  kit: BeastKit;
  fight: {
    life: number;
    max: number;
    bleed: number;
    down: 'dead' | null;
    hitBy: number | null;
    hitTime: number;
    act: { t: number; at: number; done?: boolean } | null;
  };
  home: Spot;
  group?: string | null;
  owner?: string | null;
  leader?: boolean;
  alt?: number;
  groupR?: number;
  angered?: boolean;
  hitch?: { id: number; cart: number };
  brain: BeastBrain;
  anim?: Anim | undefined;
  frames?: Float32Array | undefined;
}

export interface Carcass {
  id: number;
  beast: string;
  kit: BeastKit;
  at: Spot;
  born: number;
  frames: Float32Array;
  yaw?: number;
  piece?: boolean;
  parts?: number[];
  skinned?: boolean;
  group?: string | null;
  owner?: string | null;
}

export interface HerdNote {
  count: number;
  max: number;
  lost: number;
  day: number;
  active: boolean;
  scared?: number;
}

export interface Econ {
  stock: Record<string, number>;
  rent: { bed: string; until: number } | null;
  homes: string[];
  chests: Record<string, Stack[]>;
}

export interface Law {
  /** What the town holds against the player; from 10 on nobody trades with him. */
  fault: number;
  day: number;
}

/** What has been heard, done and promised. */
export interface Tale {
  marks: Record<string, number>;
  errands: Record<string, { state: 'open' | 'done'; n: number }>;
  /** Blows to learn with a trainer. */
  lesson: { step: number; n: number } | null;
}

export interface Player {
  kit: Kit;
  look: Look | undefined;
  fight: Fighter;
  mv: Movement;
  bag: Stack[];
  team: Team;
  name: string | null;
  pitch: number;
  mode: 'first' | 'third';
  /** Days that each prosthesis has been worn: one gets used to it. */
  worn: Partial<Record<PartName, number>>;
  anim?: Anim | undefined;
  frames?: Float32Array | undefined;
  carry?: Body | null | undefined;
  skinning?: { c: Carcass; t: number; at: Place } | null | undefined;
  gear?: Gear | undefined;
}

export interface Look {
  face: number;
  skin: number;
  hair: string;
  hairColor: number;
  beard: boolean;
}

/** One game. Whoever adds, removes or changes what is seen raises `version`. */
export interface State {
  player: Player;
  people: Person[];
  bodies: Body[];
  parts: Piece[];
  items: Item[];
  blood: Pool[];
  bloodVersion: number;
  chairs: Chair[];
  missiles: Missile[];
  stuck: Stuck[];
  squad: { order: string; fire: boolean; at: Spot | null; face: number } | null;
  standing: { service: number; respect: number; loyalty: number };
  beasts: Beast[];
  carcasses: Carcass[];
  fauna: Record<string, HerdNote> | null;
  relations: Record<string, number>;
  prey: Record<string, number | null>;
  econ: Econ | null;
  law: Law | null;
  caravans: Caravans | null;
  world: WorldRecord | null;
  visited: string[];
  heard: { id: number; kind: string; at: Spot; day: number; hour: number }[];
  village: Village | null;
  campaign: Campaign | null;
  guard: GuardRecord | null;
  army: Army | null;
  day: number;
  hour: number;
  time: number;
  seed: number;
  /** Where chance stands: the same seed and the same deeds come to the same end. */
  chance: number;
  wxForce: string | null;
  nextId: number;
  version: number;
  smokes: { at: Place }[];
  rescue: { from: Place } | null;
  tale: Tale;
  focus?: Place;
  T?: unknown;
}

/** A thing that stands in the way, ready for questions. */
export interface Box {
  x: number;
  z: number;
  w: number;
  d: number;
  rot: number;
  y0: number;
  y1: number;
  kind: string;
  id?: string;
  cos: number;
  sin: number;
  /** Half of its diagonal on the ground. */
  reach: number;
  cart?: number;
  log?: number;
}

/** What happened in a step, for eyes and ears. */
export type GameEvent = { kind: string; at?: Place } & Record<string, unknown>;

/** How somebody wants to move in this frame. */
export interface Steering {
  fwd: number;
  side: number;
  yaw: number;
  jump?: boolean;
  sprint?: boolean;
}
