import type { Nav } from './nav.ts';

export type Point = [x: number, z: number];
export type Mods = Record<string, number>;

/** How somebody looks; `kind` left out is a human shape. */
export interface Look {
  kind?: string;
  race?: string;
  sex?: string;
  face?: 'old';
  skin?: string;
  hair?: string;
  /** 0 is bald; see `view/models.ts`. */
  cut?: number;
  beard?: number;
  tattoo?: string;
  tint?: string;
  armor?: string;
  col?: string;
  eyes?: string;
  /** 1 is usual. */
  size?: number;
  /** 1 is usual; 1.3 has eaten well. */
  wide?: number;
  hat?: string;
  held?: string;
}

export interface Effect {
  id: string;
  dur: number;
  t?: number;
  st?: string;
  src?: number;
  mods?: Mods;
  /** Health lost each second. */
  dot?: number;
  el?: string;
}

export interface Order {
  type: 'move' | 'attack' | 'ability' | 'hold' | 'use';
  uid?: number | null;
  id?: string;
  x?: number;
  z?: number;
  ground?: boolean;
  ai?: 1;
  /** What is to be used, opened or entered on arrival. */
  obj?: AreaObject;
}

export interface Tactic {
  cond: string;
  act: string;
}

export interface Stats {
  hpMax: number;
  mpMax: number;
  dmg: number;
  sp: number;
  spd: number;
  move: number;
  style: string;
  offMult: number;
  immune: boolean;
  att: number;
  def: number;
  arm: number;
  crit: number;
  range: number;
  a: Record<string, number>;
  mods: Mods;
}

export interface PersonRecord {
  name: string;
  look: Look;
  dlg?: string;
  dlgCond?: string;
  bark?: string;
  barks?: readonly string[];
  steal?: readonly [item: string, count?: number];
  stealDc?: number;
  shop?: string;
  equip?: Record<string, string>;
  /** Walks about near its place. */
  wander?: boolean;
  pose?: string;
}

export interface Creature {
  uid: number;
  key: string;
  kind: 'pc' | 'party' | 'npc' | 'foe';
  tpl?: string;
  template?: Template;
  t?: { bolt?: string };
  name: string;
  race: string;
  cls: string;
  sex: string;
  look: Look;
  temp: boolean;
  npc?: PersonRecord;
  dlg?: string | ((game: never) => string);
  dlgCond?: string;
  bark?: string;
  objKey?: string;

  lvl: number;
  xp: number;
  points: { attr: number; talent: number; skill: number };
  skills: Record<string, number>;
  abilities: string[];
  build: string;
  autoLevel: boolean;
  tactics: Tactic[];
  tacticsOn: boolean;
  behavior: string;
  approval: number;

  base: Record<string, number>;
  nat: number;
  stats: Stats;
  hp: number;
  mp: number;

  equip: Record<string, string | null>;
  set2: { main: string | null; off: string | null };
  activeSet: 0 | 1;

  down: boolean;
  dead: boolean;
  gone: boolean;
  injuries: string[];
  pendingInjury: boolean;
  effects: Effect[];
  sustained: string[];
  stealthCrit: boolean;
  mouse: boolean;

  faction: string;
  rank?: string;
  xpValue: number;
  loot?: string;
  group?: string;
  hpMul?: number;
  hpScale?: number;
  aware: boolean;
  asleep: boolean;
  threat: Record<number, number>;
  target: number | null;
  order: Order | null;
  cast: { id: string; t: number; target: Target } | null;
  pending: { id: string; target: Target } | null;
  swing: number;
  cds: Record<string, number>;
  /** Seconds until the next decision. */
  think: number;
  quirk?: string;

  x: number;
  y: number;
  z: number;
  face: number;
  radius: number;
  path: Point[] | null;
  pathGoal: Point | null;
  repath: number;
  moving: boolean;
  dirMove: Point | null;
  scriptMove: [x: number, z: number, speed: number] | null;
  scriptFace: number | null;
  following: boolean;
  wander: Point | null;

  anim: string;
  animT: number;
  walkPhase: number;
}

/** Whom or what an order is aimed at. */
export interface Target {
  uid: number | null;
  x: number;
  z: number;
  ground?: boolean;
}

export interface Template {
  name: string;
  race: string;
  cls: string;
  model: Look;
  lvl: number;
  attr?: Record<string, number>;
  equip?: Record<string, string>;
  ab?: readonly string[];
  rank?: string;
  xp: number;
  loot?: string;
  radius?: number;
  bolt?: string;
  mind?: string;
  /** Added to its numbers. */
  mods?: Mods;
  /** What it shouts now and then. */
  cries?: readonly string[];
  immune?: boolean;
}

export interface Item {
  id: string;
  name: string;
  type: string;
  slot?: string;
  hands?: number;
  bow?: boolean;
  staff?: string;
  req: Record<string, number>;
  tier: number;
  price: number;
  desc: string;
  dmg?: number;
  spd?: number;
  range?: number;
  arm?: number;
  mods?: Mods;
  quest?: boolean;
  fade?: boolean;
  likes?: Record<string, number>;
  look?: string;
  tint?: string;
  /** The picture, where the kind does not say it. */
  icon?: string;
  use?: { heal?: number; mana?: number; cure?: boolean; rise?: boolean; mods?: Mods; dur?: number; bomb?: Bomb };
}

export interface Bomb {
  r: number;
  el: string;
  base: number;
  st?: string;
  dur?: number;
  mods?: Mods;
  dot?: number;
}

export interface Stack {
  id: string;
  n: number;
  t: number;
}

export interface Ability {
  name: string;
  desc: string;
  kind: 'act' | 'sus';
  tgt: 'self' | 'foe' | 'ally' | 'ground';
  cost: number;
  cd: number;
  range: number;
  cast: number;
  icon: string;
  need?: string;
  fx: AbilityFx;
}

export interface AbilityFx {
  /** A blow with the weapon, by this factor. */
  hit?: number;
  base?: number;
  sp?: number;
  el?: string;
  heal?: number;
  mana?: number;
  st?: string;
  dur?: number;
  /** Of the status, where all else lasts longer. */
  stDur?: number;
  res?: string;
  pow?: number;
  /** Changes the target's numbers for `dur` seconds. */
  mods?: Mods;
  /** Changes the caster's. */
  own?: Mods;
  r?: number;
  dot?: number;
  threat?: number;
  sus?: Mods;
  cure?: boolean;
  rise?: boolean;
  special?: string;
  field?: number;
}

export interface AreaObject {
  t: string;
  sk: string;
  id?: string;
  x: number;
  z: number;
  w?: number;
  d?: number;
  cx?: number;
  cz?: number;
  cw?: number;
  cd?: number;
  rot?: number;
  kind?: string;
  label?: string;
  if?: string;
  unless?: string;
  once?: boolean;
  fired?: boolean;
  refire?: number;
  req?: string;
  dlg?: string;
  speaker?: string;
  run?: string;
  chat?: string;
  open?: boolean;
  /** What it takes to open it: 1 to 4 for hands, or the id of a key. */
  lock?: number | string;
  unlocked?: boolean;
  empty?: boolean;
  items?: [item: string, count: number][];
  gold?: number;
  loot?: string;
  to?: string;
  spot?: string;
  map?: boolean;
  face?: number;
  key?: string;
  group?: string;
  opts?: Record<string, unknown>;
  hasSpoken?: boolean;
  lit?: boolean;
  col?: string;
  size?: number;
  y?: number;
}

export interface AreaState {
  trig: Record<string, 1>;
  doors: Record<string, boolean>;
  pouches: AreaObject[];
  dead: Record<string, 1>;
  /** What is left in a chest that was opened. */
  boxes: Record<string, { i: [item: string, count: number][]; g: number }>;
  locks: Record<string, 1>;
}

export interface Roof {
  x: number;
  z: number;
  w: number;
  d: number;
  mat: string;
  h: number;
  peak: number;
  hideInside: boolean;
  axis: 'x' | 'z';
}

export interface Layout {
  w: number;
  h: number;
  nav: Nav;
  floor: Uint8Array;
  solid: Uint8Array;
  wallMat: Uint8Array;
  wallH: Float32Array;
  roof: Float32Array;
  water: Float32Array;
  deep: Uint8Array;
  small: Uint8Array;
  pathMask: Uint8Array;
  objects: AreaObject[];
  roofs: Roof[];
  spots: Record<string, AreaObject>;
}

export interface Projectile {
  kind: string;
  x: number;
  y: number;
  z: number;
  src: number;
  tgt: number | null;
  tx: number;
  tz: number;
  ground: boolean;
  speed: number;
  onHit: ((at: Point) => void) | null;
  t: number;
}

/** Ground that burns, freezes or holds for a while. */
export interface Field {
  x: number;
  z: number;
  r: number;
  t: number;
  tick: number;
  src: number;
  area: AreaBlow;
}

export interface AreaBlow {
  r: number;
  el: string;
  base: number;
  sp?: number;
  st?: string;
  dur?: number;
  res?: string;
  mods?: Mods;
  ff?: boolean;
  dot?: number;
  /** Against those who resist. */
  power?: number;
  /** What of the same kind it takes the place of. */
  id?: string;
}

export interface GameEvent {
  type: string;
  [field: string]: unknown;
}

export interface Slide {
  img: string;
  text: string;
}

export type Wait = number | 'dlg' | 'slides' | (() => boolean);
export interface Coroutine {
  it: Iterator<Wait, void, void>;
  wait: number;
  until: (() => boolean) | null;
  id: string;
}

export interface DialogState {
  id: string;
  node: string;
  line: number;
  speaker: Creature | null;
  /** A door or whatever else speaks for itself. */
  thing: AreaObject | null;
  prevMode: string;
  endAfter: boolean;
}

export interface DialogLine {
  who: string;
  text: string;
  /** Said only while this holds. */
  if?: string;
}

export interface Reply {
  key: string;
  label: string;
  to: string;
  bad: string;
  conds: string[];
  acts: string[];
  check?: { kind: string; dc: number; fail: string };
  once?: boolean;
}

export interface DialogNode {
  lines: DialogLine[];
  acts: readonly string[];
  cont?: string;
  replies: Reply[];
}

export interface Dialog {
  starts: readonly { conds: readonly string[]; acts: readonly string[]; node: string }[];
  nodes: Record<string, DialogNode>;
}

export interface Quest {
  /** Another one that waits until this one is done. */
  holds?: string;
  name: string;
  main?: boolean;
  done?: number;
  fail?: readonly number[];
  xp?: number;
  /** What the journal says at each stage, and where it goes on: `area person-or-thing`. */
  stages: Readonly<Record<number, string | readonly [text: string, place: string]>>;
}
