import type { TextPair } from '#shell/texts.ts';

// ── Levels ──

export type Key = 'blue' | 'yellow' | 'red';
type LightEffect = 'glow' | 'flicker' | 'blink' | 'strobe' | 'random';

/** What a line or a place sets going; `to` names the sectors it works on. */
export type Deed =
  | readonly ['door' | 'open' | 'close' | 'lift', to: string]
  | readonly ['floor' | 'ceil', to: string, height: number, speed?: number]
  | readonly ['light' | 'hurt', to: string, amount: number]
  /** Rouses everybody there, or sends the machines there to rest. */
  | readonly ['wake' | 'rest', to: string]
  | readonly ['wave', name: string]
  | readonly ['teleport', to: string]
  | readonly ['say', text: string, sound?: string]
  | readonly ['exit' | 'secretexit'];

export interface Special {
  id: number;
  on: 'use' | 'walk' | 'shoot';
  deeds: readonly Deed[];
  /** The sector of a door or lift that is worked by hand. */
  hand?: number;
  key?: Key;
  repeat: boolean;
  /** Monsters may work it, too. */
  monsters: boolean;
}

export interface Sector {
  index: number;
  tag: string;
  floor: number;
  ceil: number;
  origFloor: number;
  light: number;
  origLight: number;
  effect?: LightEffect;
  floorTex: string;
  ceilTex: string;
  hurt: number;
  secret: boolean;
  lines: number[];
  neighbors: number[];
  center: { x: number; y: number };
  box: Box;
  door?: { fast?: boolean; stay?: boolean; key?: Key };
  lift?: { high?: number };
  /** It stands on the plan: somebody has been there, or next to it. */
  mapped: boolean;
  // Who made the last noise that came here.
  soundValid: number;
  soundTarget?: Thing;
}

export interface Side {
  index: number;
  sector: number;
  mid: string;
  upper: string;
  lower: string;
  /** Where its textures begin. */
  offset: number;
}
export type SidePart = 'mid' | 'upper' | 'lower';

export interface Line {
  index: number;
  x1: number;
  y1: number;
  x2: number;
  y2: number;
  dx: number;
  dy: number;
  front: number;
  /** -1 for a wall. */
  back: number;
  sides: number[];
  special?: Special;
  /** Whom an open line holds back all the same. */
  blocks?: 'all' | 'monsters';
  validcount: number;
}

export interface Box {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

export interface Partition {
  x: number;
  y: number;
  dx: number;
  dy: number;
}

/** A piece of a line's side. */
export interface Seg {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
  sector: number;
  /** The sector behind it, or -1. */
  other: number;
  /** Its distance from the start of the side. */
  offset: number;
  side: number;
}

export type Node =
  { leaf: Seg[]; sector: number } | (Partition & { leaf?: undefined; front: Node; back: Node; fbox: Box; bbox: Box });

export interface Blockmap {
  x: number;
  y: number;
  size: number;
  w: number;
  h: number;
  cells: number[][];
}

export interface Level {
  sectors: Sector[];
  lines: Line[];
  sides: Side[];
  specials: Special[];
  blockmap: Blockmap;
  bsp: Node;
  validcount: number;
  sky: string;
}

/** Where the map puts a thing; angles in degrees. */
export interface Placed {
  type: string;
  x: number;
  y: number;
  angle?: number;
  /** The easiest skill on which it is there. */
  skill?: number;
  /** Stores that are left out where the skill's `thrift` is at least so high. */
  spare?: number;
  ambush?: boolean;
  /** It arrives when a deed calls this wave. */
  wave?: string;
}

export interface Area {
  pts: readonly (readonly [number, number])[];
  floor: number;
  ceil: number;
  light: number;
  effect?: LightEffect;
  wall: string;
  ground: string;
  roof: string;
  /** What its rim and underside look like from next door; without one, the neighbour's wall goes on. */
  face?: string;
  hurt?: number;
  secret?: boolean;
  tag?: string;
  door?: { fast?: boolean; stay?: boolean; key?: Key; remote?: boolean };
  lift?: { high?: number };
  /** What happens once somebody walks in. */
  enter?: readonly Deed[];
  /** Who steps on it comes out at the landing there. */
  pad?: string;
}

/** A part of a wall that looks or acts differently from the rest. */
export interface Plate {
  at: readonly [number, number];
  width?: number;
  tex?: string;
  /** A texture that hangs in an opening: bars, a net, glass. */
  bars?: string;
  blocks?: 'all' | 'monsters';
  on?: 'use' | 'walk' | 'shoot';
  deeds?: readonly Deed[];
  key?: Key;
  repeat?: boolean;
}

export interface GameMap {
  id: string;
  name: TextPair;
  sky: string;
  music: string;
  /** Seconds in which a good player is through. */
  par: number;
  next?: string;
  secretNext?: string;
  start: { x: number; y: number; angle: number };
  demo?: { x: number; y: number; angle: number };
  areas: readonly Area[];
  plates: readonly Plate[];
  things: readonly Placed[];
  /** What follows when the last of a kind has fallen (`cyber`), or when the chief is left in peace or not. */
  events?: Readonly<Record<string, readonly Deed[]>>;
}

// ── Things ──

export interface State {
  label: string;
  index: number;
  frame: string;
  bright: boolean;
  /** -1 for ever. */
  tics: number;
  action?: string;
  next?: { label: string; index: number };
}
export type StateTable = Readonly<Record<string, readonly State[]>>;

export interface ThingType {
  st: StateTable;
  sprite?: string;
  radius: number;
  height: number;
  flags: number;
  speed: number;
  health: number;
  /** Of 256 hits, how many make it flinch. */
  pain: number;
  mass: number;
  damage: number;
  float?: number;
  sounds: Readonly<Partial<Record<'see' | 'attack' | 'pain' | 'death' | 'active', string>>>;
  /** What it leaves behind. */
  drops?: string;
  /** Walks up and down while nothing happens. */
  strolls?: boolean;
}

interface SpawnPoint {
  /** Its place in the map's list. */
  index: number;
  type: string;
  x: number;
  y: number;
  angle: number;
}

export interface Thing {
  id: number;
  type: string;
  info: ThingType;
  x: number;
  y: number;
  z: number;
  // At the end of the tic before.
  px: number;
  py: number;
  pz: number;
  angle: number;
  momx: number;
  momy: number;
  momz: number;
  radius: number;
  height: number;
  flags: number;
  health: number;
  floorz: number;
  ceilingz: number;
  sector: number;
  state: State;
  frame: string;
  bright: boolean;
  tics: number;
  target?: Thing;
  movedir: number;
  movecount: number;
  reactiontime: number;
  /** How long it stays with its target whoever else hurts it. */
  threshold: number;
  spawnPoint?: SpawnPoint;
  removed: boolean;
  player?: Player;
  // Its cell in the grid of things.
  column: number;
  row: number;
}

export type AmmoType = 'bullets' | 'shells' | 'rockets' | 'cells';
export type WeaponId = 'fist' | 'chainsaw' | 'pistol' | 'shotgun' | 'ssg' | 'chaingun' | 'rocket' | 'plasma' | 'bfg';
export type Power = 'ironfeet' | 'invis' | 'invuln' | 'light' | 'map' | 'strength';

/** The weapon in hand, or its muzzle flash. */
export interface PlayerSprite {
  state?: State;
  tics: number;
  sx: number;
  sy: number;
}

export interface Player {
  mo: Thing;
  dead: boolean;
  deathTime: number;
  viewheight: number;
  deltaviewheight: number;
  viewz: number;
  /** A tic ago. */
  lastViewz: number;
  bob: number;
  pitch: number;
  attacker?: Thing;
  damagecount: number;
  bonuscount: number;
  usedown: boolean;
  firedown: boolean;
  refire: number;
  extralight: number;
  notarget: boolean;
  /** Nothing hurts. */
  god: boolean;
  powers: Record<Power, number>;
  health: number;
  armor: number;
  armortype: number;
  keys: Record<Key, boolean>;
  secrets: number;
  kills: number;
  items: number;
  weapons: Record<WeaponId, boolean>;
  ready: WeaponId;
  pending?: WeaponId;
  ammo: Record<AmmoType, number>;
  maxammo: Record<AmmoType, number>;
  psp: [PlayerSprite, PlayerSprite];
}

/** What the player wants in one tic. */
export interface Command {
  /** -1 to 1. */
  forward: number;
  side: number;
  run: boolean;
  /** Radians to the left and up. */
  turn: number;
  look: number;
  fire: boolean;
  use: boolean;
  slot?: number;
  cycle?: 1 | -1;
}

// ── What moves by itself ──

export type Thinker =
  | {
      kind: 'door';
      sector: number;
      type: 'normal' | 'open' | 'close';
      speed: number;
      top: number;
      wait: number;
      count: number;
      dir: number;
    }
  | {
      kind: 'lift';
      sector: number;
      low: number;
      high: number;
      speed: number;
      wait: number;
      count: number;
      dir: number;
    }
  | { kind: 'floor' | 'ceil'; sector: number; to: number; speed: number; dir: number }
  | LightThinker;

export interface LightThinker {
  kind: 'light';
  sector: number;
  fx: LightEffect;
  min: number;
  max: number;
  count: number;
  dir: number;
}

/** A switch that waits to flip back. */
export interface Button {
  side: number;
  part: SidePart;
  tex: string;
  timer: number;
  x: number;
  y: number;
}

export type GameEvent =
  | { kind: 'sound'; name: string; origin?: Thing | { x: number; y: number }; own: boolean }
  | { kind: 'msg'; text: string }
  /** A monster said something; the subtitles tell what. */
  | { kind: 'speech'; text: string }
  | { kind: 'reborn' }
  | { kind: 'exit'; secret: boolean; spared: boolean };
