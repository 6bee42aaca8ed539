import type { Body } from '#kits/games/box-world.ts';
import type { Gap } from '#kits/games/doorways.ts';
import type { Figure } from '#kits/games/figures.ts';
import type { Land, Road } from '#kits/games/land.ts';
import type { Gable, LevelBox, Prop, Rectangle, Tree } from '#kits/games/level-builder.ts';
import type { Mind } from '#kits/games/minds.ts';
import type { Language, TextPair } from '#shell/texts.ts';

export type Text = TextPair;
export type Point = readonly [x: number, z: number];
export type Triple = readonly [x: number, y: number, z: number];
export type Attitude = 'neutral' | 'friend' | 'enemy';

// ── What is carried ──

export interface Item {
  uid: number;
  id: string;
  /** Rounds in a box; bolts. */
  n?: number;
  cond?: number;
  /** Rounds loaded, of which kind, and how it fires. */
  mag?: number;
  ammo?: string;
  mode?: number;
  counted?: boolean;
}

/** Lying in the level, and bobbing a little. */
export interface LooseItem extends Item {
  x: number;
  y: number;
  z: number;
  ph: number;
}

export interface Slots {
  knife: number | null;
  pistol: number | null;
  rifle: number | null;
  suit: number | null;
  belt: (number | null)[];
}
export type HandSlot = 'knife' | 'pistol' | 'rifle' | 'grenade' | 'bolt' | 'binoc';

// ── What a level is made of ──

export interface Environment {
  grassCol: readonly [number, number, number];
  dirtCol: readonly [number, number, number];
  /** Chance that a change of the weather brings rain. */
  rain?: number;
  /** Metres at which the fog begins and ends by day. */
  fog: readonly [near: number, far: number];
  /** How much of what is far the air takes, as a colour. */
  haze: number;
}

export interface NpcEntry {
  tpl: string;
  x: number;
  z: number;
  yaw?: number;
  id?: string;
  name?: Text;
  look?: string;
  beh?: string;
  group?: string;
  faction?: string;
  weapon?: string;
  dialog?: string;
  leash?: number;
  attitude?: Attitude;
  hidden?: boolean;
  ignore?: boolean;
  essential?: boolean;
  wounded?: boolean;
  storyWound?: boolean;
  sitting?: boolean;
  path?: string;
  guitar?: boolean;
  /** More than what his kind carries. */
  items?: readonly string[];
  hp?: number;
}

export interface MutantEntry {
  type: string;
  x: number;
  z: number;
  yaw?: number;
  home?: number;
  id?: string;
  group?: string;
  hidden?: boolean;
  lair?: boolean;
}

/** Boxes, bags, and whatever else somebody has lost on the way. */
export type StashKind = 'crate' | 'backpack' | 'suitcase' | 'umbrella' | 'pram' | 'clock' | 'boots' | 'hat';

export interface StashEntry {
  id: string;
  kind: StashKind;
  x: number;
  z: number;
  y?: number;
  /** Nobody finds it by chance: a PDA or a good eye. */
  hidden?: boolean;
  items: readonly (string | readonly [id: string, count: number])[];
  name: Text;
  /** What whoever opens it first finds besides. */
  says?: Text;
}

export interface Zone extends Rectangle {
  id: string;
  name?: Text;
}

export interface Exit extends Rectangle {
  id: string;
  label: Text;
  to: string;
  spawn: string;
  /** A flag without which it stays closed, and what is said then. */
  needs?: string;
  closed?: Text;
}

export interface Lamp {
  x: number;
  y: number;
  z: number;
  r: number;
  col: Triple;
  /** A fire: it flickers, and people sit there. */
  fire?: boolean;
}

export interface Level {
  id: string;
  name: Text;
  env: Environment;
  bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  field: Land;
  map: unknown;
  boxes: LevelBox[];
  props: Prop[];
  gables: Gable[];
  roads: readonly Road[];
  rails: Road[];
  trees: Tree[];
  npcs: NpcEntry[];
  mutants: MutantEntry[];
  items: { id: string; x: number; z: number; y?: number; n?: number; cond?: number }[];
  stashes: StashEntry[];
  anomalies: { type: string; x: number; z: number }[];
  arts: { id: string; x: number; z: number }[];
  /** Places that glow: dose for each second in their middle. */
  rads: { x: number; z: number; r: number; dose: number }[];
  zones: Zone[];
  exits: Exit[];
  lights: Lamp[];
  water: (Rectangle & { y: number })[];
  signs: { text: Text; x: number; y: number; z: number; yaw: number; w: number }[];
  spawns: Record<string, { x: number; z: number; yaw: number }>;
  paths: Record<string, readonly Point[]>;
  labels: readonly { text: Text; x: number; z: number }[];
  gaps: Gap[];
}

// ── Who moves in it ──

export interface AI extends Mind {
  percT: number;
  decT: number;
  target: Actor | 'player' | null;
  pathT: number;
  goal: Point | null;
  cover: { x: number; z: number; peek: boolean } | null;
  coverT: number;
  peek: boolean;
  burst: number;
  shootT: number;
  reloadT: number;
  strafe: number;
  strafeT: number;
  nadeT: number;
  patrolI: number;
  wanderT: number;
  lookAt: { x: number; z: number; t: number } | null;
  attackT: number;
  orbit: number;
  fleeT: number;
  jokeT: number;
  stuckT: number;
  warnT: number;
  /** Below 1 he has already fired in this fight. */
  firstShot?: number;
  /** What a beast is about to do: crouch before a charge, swell before it spits. */
  tellT: number;
  /** Rushes on in this direction, whatever stands there. */
  rushT: number;
}

export interface Actor extends Body, Figure {
  kind: 'human' | 'mutant';
  id: string | null;
  name: Text;
  faction: string;
  tvx: number;
  tvz: number;
  hp: number;
  maxHp: number;
  home: { x: number; z: number };
  homeYaw: number;
  group: string | null;
  hidden: boolean;
  inv: Item[];
  money: number;
  spawned?: boolean;
  essential?: boolean;
  leash: number;
  ai: AI;
  // ── People ──
  tpl: string;
  look: string;
  wounded: boolean;
  storyWound: boolean;
  ignore: boolean;
  hostile: boolean;
  attitude: Attitude | null;
  beh: string;
  goal: Point | null;
  target: Point | null;
  after: string | null;
  lookPoint: Point | null;
  sitting: boolean;
  recoil: number;
  flash: number;
  weaponUid: number | null;
  dialog: string | null;
  path: string | null;
  guitar: boolean;
  noiseT: number;
  // ── Beasts ──
  type: string;
  homeR: number;
  lair: boolean;
  /** 1 cannot be seen at all, 0 plainly. */
  invis: number;
}

export interface Hands {
  state: 'idle' | 'switch' | 'reload' | 'fire' | 'throw';
  t: number;
  next?: HandSlot | undefined;
  /** The trigger is still held from before. */
  trig: boolean;
  kick: number;
  burst: number;
  mode: number;
}

export interface Player extends Body {
  yaw: number;
  pitch: number;
  hp: number;
  stamina: number;
  bleed: number;
  rad: number;
  food: number;
  drunk: number;
  crouch: number;
  lean: number;
  dead: boolean;
  bob: number;
  /** Dose coming in for each second, as the counter clicks. */
  radIn: number;
  exhausted: boolean;
  w: Hands;
  aim: number;
  sprint: boolean;
  hurtT: number;
  landT: number;
  stride: number;
  isIndoors: boolean;
  /** Seconds since he last stood still: his last step comes a little late. */
  lateT: number;
  isFiring: boolean;
}

export interface Anomaly {
  type: string;
  x: number;
  y: number;
  z: number;
  r: number;
  t: number;
  state: 'idle' | 'charge' | 'strike' | 'cool';
  cd: number;
  seed: number;
  spawned?: boolean;
}

export interface Stash {
  id: string;
  kind: StashKind;
  name: Text;
  x: number;
  y: number;
  z: number;
  hidden: boolean;
  found: boolean;
  opened: boolean;
  items: Item[];
}

export interface Projectile {
  kind: string;
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  t: number;
  fuse: number;
  owner: 'player' | Actor;
  rot: number;
  /** Bounces so far: a bolt bounces twice and lies. */
  hops: number;
  /** Stuck in an anomaly that is busy with it. */
  held?: boolean;
}

/** What the player wants in one step; a press is in exactly one of them. */
export interface Command {
  fwd: number;
  strafe: number;
  dyaw: number;
  dpitch?: number;
  jump: boolean;
  sprint: boolean;
  crouch: boolean;
  lean: number;
  fire: boolean;
  aim: boolean;
  cycle: number;
  use?: boolean;
  reload?: boolean;
  mode?: boolean;
  slot?: HandSlot;
  quick?: number;
}

export interface Focus {
  kind: 'item' | 'stash' | 'body' | 'talk' | 'wounded';
  o: LooseItem | Stash | Actor;
}

/** What a step leaves for eyes and ears. */
export type Happening =
  | { t: 'bark'; uid: number; text: string; who: string; x: number; y: number; z: number; voice: number }
  | { t: 'sound'; s: string; x?: number; y?: number; z?: number; vol?: number }
  | { t: 'pickup'; id: string; name: string }
  | { t: 'switch'; slot: HandSlot }
  | { t: 'reload'; w: string }
  | { t: 'fire'; w: string; uid?: number; x?: number; y?: number; z?: number }
  | { t: 'blood'; x: number; y: number; z: number; n: number }
  | { t: 'impact'; x: number; y: number; z: number; what: 'wall' | 'ground'; normal: Triple }
  | { t: 'tracer'; a: Triple; b: Triple }
  | { t: 'blast'; x: number; y: number; z: number; r: number }
  | { t: 'anom'; type: string; x: number; y: number; z: number; phase: Anomaly['state'] }
  | { t: 'hurt'; dmg: number; dir?: number | undefined; type: string }
  | { t: 'loot'; target: Stash | Actor; kind: 'stash' | 'body' }
  | { t: 'dialog'; actor: Actor }
  | { t: 'exitPrompt'; exit: Exit }
  | { t: 'lightning' }
  | { t: 'task'; kind: 'new' | 'stage' | 'done' | 'failed'; q: string; title: string }
  | { t: 'msg'; text: string; color: string }
  | { t: 'news'; from: string; text: string; kind: string }
  | { t: 'autosave' }
  | { t: 'ended' };

// ── Story ──

export interface QuestState {
  state: 'active' | 'done' | 'failed';
  stage: number;
  t: number;
}
export interface NewsEntry {
  from: Text;
  text: Text;
  kind: string;
  t: number;
}
export interface DiaryEntry {
  text: Text;
  t: number;
}

export interface StockEntry {
  id: string;
  cond?: number;
  /** How many are left; without it there is no end to them. */
  n?: number;
  resale?: boolean;
}
export interface Trader {
  buyMul: number;
  artMul: number;
  /** What he asks for his own goods. */
  sellMul: number;
  money?: number;
  stock: StockEntry[];
}

export interface Weather {
  t: number;
  target: number;
  rain: number;
  thunderT: number;
}

export interface Snapshot {
  actors: Omit<Actor, 'ai' | 'anim'>[];
  items: LooseItem[];
  stashes: Stash[];
  anomalies: Pick<Anomaly, 'type' | 'x' | 'z' | 'y' | 'r' | 'spawned'>[];
  leftAt?: number;
}

export interface SaveRecord {
  v: number;
  skill: number;
  time: number;
  realT: number;
  level: string;
  uid: number;
  player: Pick<Player, 'x' | 'y' | 'z' | 'yaw' | 'pitch' | 'hp' | 'stamina' | 'bleed' | 'rad' | 'food'> & {
    drunk?: number;
  };
  inv: Item[];
  money: number;
  slots: Slots;
  cur: HandSlot;
  flags: Record<string, unknown>;
  quests: Record<string, QuestState>;
  questOrder: string[];
  activeQuest?: string | null;
  diary: DiaryEntry[];
  news: NewsEntry[];
  knownStashes: Record<string, boolean>;
  goodwill: Record<string, number>;
  stats: Stats;
  levels: Record<string, Snapshot>;
  weather: Weather;
  /** What a trader has and has not. */
  traders?: Record<string, Trader>;
  /** Which answers were given, for those that are offered once. */
  said?: Record<string, number>;
}

export interface Stats {
  stashes: number;
  arts: number;
  rating: number;
  kills: number;
  mutants: number;
  bolts: number;
  walked: number;
}

export interface GameOptions {
  skill?: number;
  seed?: number;
  lang?: Language;
}
