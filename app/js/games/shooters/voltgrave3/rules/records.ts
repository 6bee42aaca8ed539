import type { BotAI } from '../minds/brain.ts';
import type { BotKey } from '../texts/cast.ts';
import type { ItemKey } from './tables.ts';

/** x and y lie on the ground, z is up. */
export type Vec = [x: number, y: number, z: number];

// ── An arena ──

export interface Plane {
  /** Points out of the solid. */
  n: Vec;
  d: number;
  /** The name of its picture. */
  mat: string;
}
export interface TextureMap {
  /** How large the picture is shown. */
  scale?: number;
  shift?: readonly [u: number, v: number];
}
export interface Face {
  /** The number of its brush and of its plane there. */
  brush: number;
  plane: number;
  mat: string;
  n: Vec;
  d: number;
  verts: Vec[];
  min: Vec;
  max: Vec;
  center: Vec;
  uv?: TextureMap | undefined;
}
export interface Brush {
  index: number;
  contents: number;
  planes: Plane[];
  faces: Face[];
  min: Vec;
  max: Vec;
  /** Planes as they stop a box: nx, ny, nz and d of each, with those that its corners need. */
  sides: Float64Array;
  sideMats: string[];
  uv?: TextureMap | undefined;
  /** Hides no face that touches it. */
  noCover?: boolean;
  /** Hides every face that touches it, even where it is drawn through. */
  coverAll?: boolean;
}
export interface Light {
  pos: Vec;
  /** Also how far it reaches. */
  intensity: number;
  col: Vec;
}
export interface Decal {
  tex: string;
  pos: Vec;
  size: number;
  rot: number;
  n: Vec;
  glow: boolean;
}
export interface Box {
  min: Vec;
  max: Vec;
}
export interface Jumppad extends Box {
  type: 'jumppad';
  pos: Vec;
  r: number;
  target: Vec;
  /** How high the flight goes above the higher end. */
  over?: number;
}
export interface Teleporter extends Box {
  type: 'teleport';
  dest: Vec;
  yaw: number;
}
export type Entity = Jumppad | Teleporter;
export interface Spawn {
  pos: Vec;
  yaw: number;
}
export interface PlacedItem {
  key: ItemKey;
  pos: Vec;
}
export interface Sky {
  horizon: Vec;
  zenith: Vec;
  /** Which shapes stand on the horizon. */
  skyline?: 'town' | 'peaks' | 'chimneys';
  stars?: boolean;
}
/** What an arena tells of its light and its music. */
export interface MapLook {
  lmScale?: number;
  extraLights?: Light[];
  sun?: { dir: Vec; col: Vec };
  ambient?: Vec;
  skyAmbient?: Vec;
  sky?: Sky;
  music: number;
}

// ── A player ──

export interface Command {
  /** −127 to 127. */
  forward: number;
  right: number;
  /** 127 jumps, −127 crouches. */
  up: number;
  attack: boolean;
  useItem: boolean;
  gesture: boolean;
  /** The weapon that is wanted; 0 changes nothing. */
  weapon: number;
  yaw: number;
  pitch: number;
}
export type MoveEvent = 'jump' | 'land' | 'fall_medium' | 'fall_far' | 'step';

export interface MoveState {
  origin: Vec;
  velocity: Vec;
  mins: Vec;
  maxs: Vec;
  yaw: number;
  pitch: number;
  viewheight: number;
  onGround: boolean;
  ducked: boolean;
  dead: boolean;
  /** 0 dry, 1 feet, 2 waist, 3 head under. */
  waterLevel: number;
  waterType: number;
  groundMat: string;
  speed: number;
  pmFlags: number;
  /** Milliseconds that a timed flag still holds. */
  pmTime: number;
  time: number;
  /** Until then a landing is soft. */
  noFallUntil: number;
  events: MoveEvent[];
}

export type Team = 'red' | 'blue';
export type Gender = 'm' | 'f' | 'n';
export type Holdable = 'medkit' | 'teleporter';
export type Powerup = 'quad' | 'battlesuit' | 'regen';
export type Award = 'excellent' | 'impressive' | 'humiliation' | 'spree' | 'denied' | 'midair';

export interface Player {
  id: number;
  name: string;
  /** Whose body it is. */
  model: BotKey;
  gender: Gender;
  team?: Team | undefined;
  /** The two colours of the clothes, as red, green and blue. */
  look: number;
  alive: boolean;
  health: number;
  armor: number;
  weapons: boolean[];
  ammo: number[];
  weapon: number;
  /** Being put away for another one until then. */
  nextWeapon: number;
  switchT: number;
  powerups: Record<Powerup, number>;
  holdable?: Holdable | undefined;
  score: number;
  deaths: number;
  ping: number;
  stats: Stats;
  ps: MoveState;
  ai?: BotAI | undefined;
  noclip: boolean;
  teleported: number;
  /** The view is turned there, whatever the player's hand says. */
  forceView?: { yaw: number; pitch: number } | undefined;
  stepPhase: number;
  lavaNext: number;
  timerResidual: number;
  deathAnim: number;
  deadTime: number;
  gibbed: boolean;
  /** When the weapon is ready again. */
  ready: number;
  firing: boolean;
  lastFired: number;
  lastHurt: number;
  gestureT: number;
  lastAttacker?: Player | undefined;
  lastKill: number;
  kills: number;
  /** A shot of the rail that hit, so that the next one may be praised. */
  railHits: number;
  wantsRespawn: boolean;
}

export interface Stats {
  shots: number[];
  hits: number[];
  taken: number;
  awards: Partial<Record<Award, number>>;
  /** Frags with each weapon. */
  frags: number[];
  items: number;
}

// ── What lies and flies about ──

export interface Item {
  key: ItemKey;
  def: ItemDef;
  pos: Vec;
  active: boolean;
  taken: number;
  respawnAt: number;
}
export interface DroppedItem extends Item {
  id: string;
  vel: Vec;
  dropTime: number;
  owner: number;
  spin: number;
  dropped: true;
  /** A weapon that somebody lost has what was in it. */
  ammo?: number;
  until: number;
}
export interface ItemDef {
  type: 'weapon' | 'ammo' | 'armor' | 'health' | 'powerup' | 'holdable';
  name: readonly [ru: string, en: string];
  wp?: number;
  amount: number;
  max?: number;
  respawn: number;
  power?: Powerup;
  hold?: Holdable;
  /** How much a bot wants it. */
  worth: number;
}

export interface Corpse {
  pos: Vec;
  yaw: number;
  look: number;
  model: BotKey;
  team?: Team | undefined;
  deathAnim: number;
  t0: number;
  health: number;
  gibbed: boolean;
  sinkAt: number;
  removeAt: number;
  vel: Vec;
  owner: number;
}

export type MissileKind = 'rocket' | 'grenade' | 'plasma' | 'bfg';
export interface Missile {
  id: number;
  kind: MissileKind;
  owner: number;
  ownerRef: Player;
  pos: Vec;
  vel: Vec;
  dmg: number;
  splash: number;
  radius: number;
  mod: string;
  born: number;
  quad: boolean;
  /** A grenade that has stopped rolling. */
  resting: boolean;
}

export type Announcement = string;

/** What happened in a step: pictures and sounds are made of it. */
export type GameEvent =
  | { t: 'jump' | 'land' | 'use_medkit' | 'battlesuit' | 'regen' | 'noammo' | 'gesture' | 'jumppad'; p: Player }
  | { t: 'fall'; p: Player; far: boolean }
  | { t: 'footstep'; p: Player; metal: boolean }
  | { t: 'teleport_out' | 'teleport_in'; p: Player; pos: Vec }
  | { t: 'blood'; pos: Vec; p: Player; n: number }
  | { t: 'bullet'; pos: Vec; normal: Vec; mat: string }
  | { t: 'explode'; kind: MissileKind; pos: Vec; normal: Vec; mat: string; quad: boolean; direct: boolean }
  | { t: 'announce'; say: Announcement }
  | { t: 'fire'; p: Player; weapon: number; quad: boolean }
  | { t: 'rail'; p: Player; from: Vec; to: Vec }
  | { t: 'bolt'; p: Player; from: Vec; to: Vec }
  | { t: 'bounce'; pos: Vec }
  | { t: 'pain'; p: Player; amount: number }
  | { t: 'death'; p: Player; gibbed: boolean }
  | { t: 'gib'; pos: Vec }
  | { t: 'frag'; victim: Player; attacker?: Player | undefined; mod: string }
  | { t: 'spawn'; p: Player }
  | { t: 'pickup'; p: Player; key: ItemKey; dropped: boolean }
  | { t: 'respawn'; item: Item }
  | { t: 'award'; p: Player; award: Award }
  | { t: 'hit'; p: Player; victim: Player; amount: number }
  | { t: 'chat'; p: Player; text: readonly [ru: string, en: string] }
  | { t: 'switch'; p: Player }
  | { t: 'over' };
