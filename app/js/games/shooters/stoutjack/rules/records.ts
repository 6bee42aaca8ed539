import type { LevelBox, Prop } from '#kits/games/level-builder.ts';
import type { Desert } from './desert.ts';

export type Text = readonly [russian: string, english: string];

export type BreedId =
  | 'runner'
  | 'urn'
  | 'slinger'
  | 'hopper'
  | 'ram'
  | 'scarab'
  | 'brazier'
  | 'herald'
  | 'shield'
  | 'hush'
  | 'mason'
  | 'bellwether'
  | 'steward'
  | 'host';

export type WeaponId =
  'shovel' | 'colt' | 'shotgun' | 'double' | 'tommy' | 'launcher' | 'rocket' | 'flamer' | 'laser' | 'cannon';

export type AmmoId = 'shells' | 'bullets' | 'grenades' | 'rockets' | 'fuel' | 'cells' | 'balls';
export type ProjId = 'stone' | 'coal' | 'plate' | 'grenade' | 'rocket' | 'flame' | 'ball';

/** What lies about. `w_` and a weapon is that weapon, `a_` and a kind of ammunition some of it. */
export type ItemId = 'bread' | 'melon' | 'feast' | 'vest' | 'plate' | 'power' | `w_${WeaponId}` | `a_${AmmoId}`;

export interface Breed {
  name: Text;
  ai:
    | 'rush'
    | 'bomb'
    | 'sling'
    | 'leap'
    | 'charge'
    | 'flyer'
    | 'brazier'
    | 'herald'
    | 'shield'
    | 'hush'
    | 'mason'
    | 'steward'
    | 'host';
  hp: number;
  speed: number;
  /** Radius and height. */
  r: number;
  h: number;
  /** Of a blow. */
  dmg: number;
  score: number;
  boss?: boolean;
  /** Seconds between the sounds by which it is heard before it is seen. */
  calls: number;
}

export interface Enemy {
  uid: number;
  kind: BreedId;
  def: Breed;
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  yaw: number;
  r: number;
  h: number;
  hp: number;
  onGround: boolean;
  hitWall: boolean;
  fly: boolean;
  state: 'idle' | 'chase' | 'wind' | 'rush' | 'stun' | 'open';
  /** Seconds in this state, and until the next blow, shot or call. */
  t: number;
  attackT: number;
  callT: number;
  anim: { walk: number; move: number; attack: number; aim: number };
  /** Of its hit flash, its coming into being, and its time without a way. */
  flash: number;
  spawnT: number;
  lostT: number;
  /** Burning: seconds left. */
  burnT: number;
  /** Nothing lies between it and the player; looked at now and then. */
  isClear: boolean;
  dead: boolean;
  wave: string | undefined;
  /** A heading that it keeps, and whatever else its kind counts. */
  way: number;
  count: number;
  /** Where it was when it last looked round. */
  was: { x: number; z: number };
}

export interface Projectile {
  kind: ProjId;
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  yaw: number;
  /** Whose it is: the player's or the enemies'. */
  by: 'p' | 'e';
  t: number;
  r: number;
  dmg: number;
  homing?: boolean;
  /** Whom it has gone through. */
  through?: Set<Enemy>;
  gone?: boolean;
}

export interface Item {
  kind: ItemId;
  x: number;
  y: number;
  z: number;
  taken?: boolean;
  /** Seconds left of what an enemy has dropped. */
  left?: number;
}

/** What a trigger, a wave's end or a secret brings about. */
export type Deed =
  | readonly ['wave', id: string]
  | readonly ['gate' | 'shut', id: string]
  | readonly ['say', line: string]
  | readonly ['item', kind: ItemId, x: number, z: number]
  | readonly ['end'];

export interface Group {
  t: BreedId;
  /** How many. */
  n: number;
  x: number;
  z: number;
  y?: number;
  /** Spread in metres; 3 when left out. */
  r?: number;
  /** Seconds between two of them; without it they come at once. */
  every?: number;
  /** Seconds until the first one. */
  after?: number;
}

export interface WaveDef {
  id: string;
  groups: readonly Group[];
  then: readonly Deed[];
}

export interface Wave {
  id: string;
  def: WaveDef;
  started: boolean;
  done: boolean;
  alive: number;
  groups: { g: Group; left: number; t: number }[];
}

export interface Trigger {
  x0: number;
  z0: number;
  x1: number;
  z1: number;
  deeds: readonly Deed[];
  /** A secret place and its joke. */
  secret?: Text;
  /** Nothing happens here before this wave has ended. */
  after?: string;
  done?: boolean;
}

export interface Solid extends LevelBox {
  gate?: string;
  /** How a gate was laid out, and what its ways were reckoned for. */
  src?: Solid;
  navState?: number;
}

export interface Env {
  sky: readonly [top: number, horizon: number];
  sun: readonly [x: number, y: number, z: number];
  sunCol: readonly [number, number, number];
  above: readonly [number, number, number];
  below: readonly [number, number, number];
  fog: readonly [near: number, far: number];
  sand: readonly [number, number, number];
  rock: readonly [number, number, number];
  night?: boolean;
  /** Guests who walk along the horizon: how large, and how many. */
  horizon?: readonly [size: number, count: number];
}

export interface Light {
  x: number;
  y: number;
  z: number;
  r: number;
  c: readonly [number, number, number];
}

export interface Level {
  id: string;
  name: Text;
  env: Env;
  bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  land: Desert;
  start: { x: number; z: number; yaw: number };
  intro: readonly string[];
  weapons: readonly WeaponId[];
  boxes: Solid[];
  props: Prop[];
  items: Item[];
  triggers: Trigger[];
  waves: WaveDef[];
  gates: string[];
  lights: Light[];
  /** Flames and water, which move. */
  fx: { kind: 'fire' | 'water'; x: number; y: number; z: number; w?: number; d?: number }[];
  secrets: number;
  /** The waves after which nobody has to begin from the start again. */
  marks: string[];
}

/** A level in the list of all: it is built when somebody goes there. */
export interface Entry {
  name: Text;
  /** What the menu's picture goes round: where, how far away, and how high. */
  sight: readonly [x: number, z: number, away: number, up: number];
  build(): Level;
}

export interface Player {
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  yaw: number;
  pitch: number;
  r: number;
  h: number;
  onGround: boolean;
  hitWall: boolean;
  runMul: number;
  bob: number;
  kick: number;
  stride: number;
  hp: number;
  armor: number;
  hurtT: number;
  dead: boolean;
  /** Seconds left of the fourfold damage. */
  power: number;
  invulnerable: boolean;
  noclip: boolean;
  weapons: Set<WeaponId>;
  ammo: Record<AmmoId, number>;
  dual: boolean;
  cur: WeaponId;
  next: WeaponId | undefined;
  prevW: WeaponId;
  switchT: number;
  charging: boolean;
  charge: number;
  /** Until the next shot; until the revolvers are loaded again; what is in them. */
  coolT: number;
  reloadT: number;
  clip: number;
  /** Which hand fires next, and how long ago each has. */
  hand: 0 | 1;
  fired: [number, number];
  /** The shovel's swing. */
  swingT: number;
  /** Where the muzzle of the weapon in hand is, from its usual place. */
  muzzle: [x: number, y: number];
}

export interface Command {
  fwd: number;
  strafe: number;
  jump?: boolean;
  down?: boolean;
  walk?: boolean;
  fire?: boolean;
  alt?: boolean;
  reload?: boolean;
  turn?: number;
  look?: number;
  weapon?: WeaponId;
  cycle?: -1 | 1;
}

/** Every guest has a call, and every weapon a shot. */
export type SoundName =
  | `call_${BreedId}`
  | `fire_${WeaponId}`
  | 'step'
  | 'swing'
  | 'whack'
  | 'thud'
  | 'clang'
  | 'clink'
  | 'roll'
  | 'boom'
  | 'reload'
  | 'empty'
  | 'fuse'
  | 'pain'
  | 'die'
  | 'dieBig'
  | 'phurt'
  | 'pdie'
  | 'sling'
  | 'leap'
  | 'charge'
  | 'crash'
  | 'coal'
  | 'horn'
  | 'freeze'
  | 'maskOpen'
  | 'plates'
  | 'laugh'
  | 'stomp'
  | 'takeGun'
  | 'takeAmmo'
  | 'eat'
  | 'secret'
  | 'gate'
  | 'switch'
  | 'cortexa';

export type Happening =
  | { t: 'blood'; x: number; y: number; z: number; n: number; big: boolean; kind: BreedId }
  | { t: 'hurt'; dmg: number; dir: number | undefined; kind: string }
  | { t: 'pdie' }
  | { t: 'switch'; w: WeaponId }
  | { t: 'waveDone'; id: string }
  | { t: 'spawn'; x: number; y: number; z: number; r: number; h: number }
  | { t: 'sound'; s: SoundName; x?: number; y?: number; z?: number; vol?: number; pitch?: number }
  | { t: 'fire'; w: WeaponId; hand: 0 | 1 }
  | { t: 'trace'; to: readonly [x: number, y: number, z: number]; w: WeaponId; hand: 0 | 1 }
  | { t: 'hit'; x: number; y: number; z: number; what: 'stone' | 'sand' | 'metal' }
  | { t: 'boom'; x: number; y: number; z: number; r: number }
  | { t: 'shock'; x: number; y: number; z: number; r: number }
  | { t: 'kill'; e: Enemy; kind: string; dmg: number; score: number }
  | { t: 'take'; kind: ItemId }
  | { t: 'say'; line: string }
  | { t: 'secret'; text: Text }
  /** Whoever falls from now on begins again here. */
  | { t: 'mark' }
  | { t: 'done' };

export interface Stats {
  time: number;
  kills: number;
  total: number;
  secrets: number;
  secretsTotal: number;
  score: number;
  /** Most guests in one go. */
  streak: number;
  shots: number;
  hits: number;
  /** How often he fell on the way. */
  falls: number;
}

/** What goes on to the next level. */
export interface Inventory {
  hp: number;
  armor: number;
  weapons: WeaponId[];
  ammo: Record<AmmoId, number>;
  dual: boolean;
  cur: WeaponId;
  score: number;
}

/** Where somebody who falls begins again, and how everything stood there. */
export interface Mark {
  /** How many scenes lie behind him. */
  scene: number;
  x: number;
  z: number;
  yaw: number;
  had: Inventory;
  stats: Stats;
  /** Waves that have ended, and those that were about to begin. */
  done: string[];
  next: string[];
  triggers: number[];
  /** Those that stood open. */
  gates: string[];
  items: Item[];
}
