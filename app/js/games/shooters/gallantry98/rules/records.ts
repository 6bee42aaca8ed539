import type { Body, Box } from '#kits/games/box-world.ts';
import type { Land, Road } from '#kits/games/land.ts';
import type { Gable, LevelBox, Prop, Rectangle, Tree } from '#kits/games/level-builder.ts';
import type { Mind } from '#kits/games/minds.ts';
import type { TextPair } from '#shell/texts.ts';
import type { AmmoKind, WeaponId } from './arms.ts';

export type Text = TextPair;
export type Point = readonly [x: number, z: number];
export type Triple = readonly [x: number, y: number, z: number];

// ── What a level is made of ──

export interface Environment {
  grassCol: readonly [number, number, number];
  dirtCol: readonly [number, number, number];
  snow?: boolean;
  /** Colours of sky, fog and light; `sun` is the direction in which its light travels. */
  sky: readonly [top: number, horizon: number];
  fog: readonly [near: number, far: number];
  sun: Triple;
  sunCol: Triple;
  above: Triple;
  below: Triple;
  /** How far somebody is seen at best, in metres. */
  sight: number;
  /** The share of a step's noise that is heard: machines drown the rest. */
  hearing?: number;
  stars?: boolean;
}

export interface Door {
  id: string;
  dir: 'x' | 'z';
  a: number;
  b: number;
  c: number;
  y: number;
  h: number;
  /** What unlocks it: an item, or the id of a work that is done elsewhere. */
  locked?: string | undefined;
  tex: string;
  open: number;
  target: number;
  swing: number;
  gate: boolean;
  auto: boolean;
  box: Solid;
}

export interface Solid extends LevelBox {
  door?: Door;
}

export interface Post {
  tpl: Template;
  x: number;
  z: number;
  yaw?: number;
  id?: string;
  beh?: string;
  path?: string;
  weapon?: WeaponId;
  leash?: number;
  look?: string;
  /** Comes into play with an alarm, or with the zone that names this group. */
  group?: string;
  /** Asks whoever wears a uniform for papers. */
  inspects?: boolean;
  /** The share of what others see: he dreams, reads, or has decided not to look. */
  eyes?: number;
  says?: readonly Text[];
}

export interface Good {
  kind: WeaponId | 'medkit' | 'rounds' | 'charges' | 'item' | 'grenades';
  x: number;
  y: number;
  z: number;
  count?: number;
  /** The item's id and name. */
  item?: string;
  name?: Text;
  says?: Text;
  dropped?: number;
  taken?: boolean;
}

/** A place where something is done with the use key: a charge is laid, a board is read, a wire is cut. */
export interface Plant {
  id: string;
  x: number;
  y: number;
  z: number;
  label: Text;
  seconds: number;
  /** Needs no charge. */
  work?: boolean;
  /** An item without which nothing comes of it. */
  needs?: string;
  says?: Text;
  gives?: string;
  /** Seconds until the charge goes off; without them it waits until everybody has left. */
  fuse?: number;
  target?: string;
  /** A page to read. */
  page?: readonly Text[];
  done: boolean;
  t: number;
}

export interface Target {
  id: string;
  kind: string;
  x: number;
  y: number;
  z: number;
  r: number;
  hp: number;
  down: boolean;
}

export interface Zone extends Rectangle {
  id: string;
  says?: Text;
  wakes?: string;
  /** Only after this objective. */
  after?: string;
  entered?: boolean;
}

export interface Lamp {
  x: number;
  y: number;
  z: number;
  r: number;
  col: Triple;
}

export interface TankPost {
  id: string;
  x: number;
  z: number;
  yaw: number;
  path?: string;
  group?: string;
}

export interface Sign {
  text: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  w: number;
}

export interface Gap {
  dir: 'x' | 'z';
  a: number;
  b: number;
  c: number;
}

export interface Level {
  id: string;
  env: Environment;
  bounds: readonly [x0: number, z0: number, x1: number, z1: number];
  field: Land;
  boxes: Solid[];
  props: Prop[];
  gables: Gable[];
  roads: readonly Road[];
  rails: Road[];
  trees: Tree[];
  npcs: Post[];
  dogs: Post[];
  tanks: TankPost[];
  pickups: Good[];
  zones: Zone[];
  spawns: Record<string, { x: number; z: number; yaw: number }>;
  lights: Lamp[];
  /** With the height of its surface. */
  water: (Rectangle & { y: number })[];
  paths: Record<string, readonly Point[]>;
  signs: Sign[];
  doors: Door[];
  /** Doorways: along x at z = `c`, or along z at x = `c`. */
  gaps: Gap[];
  targets: Target[];
  plants: Plant[];
  /** Sirens: somebody has to reach one. */
  alarms: { x: number; y: number; z: number; cut: boolean }[];
  fires: { x: number; y: number; z: number }[];
}

// ── Missions ──

export interface Aim {
  id: string;
  text: Text;
  /**
   * `do`: places where work is done or charges lie; `down`: targets, tanks or people; `free`; `saved`: freed people who
   * got away; `item`; `reach` a zone, with whoever was freed in `ids`; `stealth`: no alarm.
   */
  type: 'do' | 'down' | 'free' | 'saved' | 'item' | 'reach' | 'stealth';
  ids?: readonly string[];
  /** So many of them; all when left out. */
  count?: number;
  optional?: boolean;
  /** Only when everything that must be done is done. */
  last?: boolean;
  /** Nobody leads them there: while the alarm is on it does not count, and this is said. */
  unseen?: Text;
}

export interface Objective extends Aim {
  state: 'open' | 'done' | 'failed';
}

export interface Pin {
  x: number;
  z: number;
  text: Text;
}

export interface Mission {
  id: string;
  name: Text;
  /** Place and hour, as the briefing heads them. */
  when: Text;
  kit: { weapons: readonly WeaponId[]; ammo: Partial<Record<AmmoKind | 'charges', number>> };
  /** `past` is what earlier missions have decided. */
  level(past?: ReadonlySet<string>): Level;
  aims: readonly Aim[];
  briefing: readonly Text[];
  pins: readonly Pin[];
  /** What is said afterwards: quietly done, and loudly. */
  quiet: Text;
  loud: Text;
  /** Found by those who look. */
  secret?: string;
}

// ── Who moves in it ──

export type Template =
  | 'sentry'
  | 'rifleman'
  | 'gunner'
  | 'officer'
  | 'stahl'
  | 'sailor'
  | 'alpine'
  | 'ranger'
  | 'tanker'
  | 'clerk'
  | 'worker'
  | 'agent'
  | 'friend'
  | 'prisoner';

export interface Thoughts extends Mind {
  percT: number;
  decT: number;
  pathT: number;
  cover: { x: number; z: number; peek: boolean } | null;
  coverT: number;
  peek: boolean;
  burst: number;
  /** Shots since the last magazine. */
  rounds: number;
  shootT: number;
  reloadT: number;
  strafe: number;
  strafeT: number;
  nadeT: number;
  patrolI: number;
  wanderT: number;
  waitT: number;
  stuckT: number;
  combatT: number;
  dodgeT: number;
  bodyT: number;
  firstShot: number;
  target: Actor | Player | null;
  lookAt?: { x: number; z: number; t: number } | undefined;
  allyT?: number;
  /** Has seen the papers, or decided that they do not interest him. */
  isContent?: boolean;
  /** The siren he runs to. */
  siren?: { x: number; y: number; z: number; cut: boolean } | undefined;
}

export interface Actor extends Body {
  uid: number;
  kind: 'human' | 'dog';
  tpl: Template;
  look: string;
  id?: string | undefined;
  post: Post;
  tvx: number;
  tvz: number;
  yaw: number;
  hp: number;
  maxHp: number;
  dead: boolean;
  deadT: number;
  beh: string;
  home: { x: number; z: number; yaw: number };
  pathId?: string | undefined;
  hidden: boolean;
  leash: number;
  anim: number;
  ally: boolean;
  freed: boolean;
  saved: boolean;
  weapon: WeaponId | null;
  limp: number;
  crouch: number;
  aimT: number;
  hurtT: number;
  surrender: number;
  ai: Thoughts;
}

export interface Tank {
  id: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  /** Of the turret, in the world. */
  aim: number;
  hp: number;
  flash: number;
  dead: boolean;
  deadT: number;
  hidden: boolean;
  /** Its crew is at lunch, until somebody rouses them; then it takes them some seconds to climb in. */
  asleep: boolean;
  wakeT: number;
  group?: string | undefined;
  path: readonly Point[];
  pathI: number;
  gunT: number;
  coaxT: number;
  speed: number;
  seenT: number;
}

export interface Player extends Body {
  yaw: number;
  pitch: number;
  lean: number;
  crouch: number;
  hp: number;
  dead: boolean;
  hurtT: number;
  /** What the hands do. */
  w: { state: 'ready' | 'switch' | 'reload' | 'cool'; t: number; next: WeaponId | null };
  aim: number;
  kick: number;
  stride: number;
  /** How loud he has just been, and how clearly somebody sees him, for the display. */
  noise: number;
  seen: number;
  isIndoors: boolean;
  /** How plainly he can be seen where he stands: bushes and shadows hide, lamps tell. */
  plain: number;
  isFiring: boolean;
}

export interface Projectile {
  kind: WeaponId;
  x: number;
  y: number;
  z: number;
  vx: number;
  vy: number;
  vz: number;
  t: number;
  fuse: number;
  dmg: number;
  radius: number;
  owner: Actor | Tank | 'player';
  rot: number;
}

export interface Command {
  fwd: number;
  strafe: number;
  walk: boolean;
  crouch: boolean;
  jump: boolean;
  lean: number;
  fire: boolean;
  aim: boolean;
  cat?: number | undefined;
  reload?: boolean | undefined;
  use?: boolean | undefined;
  nade?: boolean | undefined;
  cycle?: number | undefined;
  /** How far the view turns in this step. */
  turn?: number;
  look?: number;
}

/** What a step leaves for eyes and ears. */
export type Happening =
  | { t: 'hurt'; dmg: number; dir: number | undefined; type: string }
  | { t: 'sound'; s: string; x?: number; y?: number; z?: number; vol?: number }
  | { t: 'explosion'; x: number; y: number; z: number; r: number }
  | { t: 'targetDown'; id: string; kind: string }
  | { t: 'tankDown'; id: string }
  | { t: 'fire'; w: WeaponId; nade?: boolean; uid?: number; x?: number; y?: number; z?: number }
  | { t: 'tracer'; a: Triple; b: Triple }
  | { t: 'impact'; x: number; y: number; z: number; what: 'wall' | 'ground' | 'body' | 'metal'; normal: Triple }
  | { t: 'freed'; id: string }
  | { t: 'bark'; uid: number; text: string; x: number; y: number; z: number; voice: number }
  | { t: 'page'; title: Text; lines: readonly Text[] }
  | { t: 'objective'; id: string; state: string };

export type Focus =
  | { kind: 'free' | 'papers' | 'strike' | 'feed'; o: Actor }
  | { kind: 'plant'; o: Plant }
  | { kind: 'siren'; o: { x: number; y: number; z: number; cut: boolean } };

export type { Box };
