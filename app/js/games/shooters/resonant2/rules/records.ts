// Everything that maps, rules and pictures share. Distances are metres, angles radians, times seconds.
import type { Line } from '#kits/games/words.ts';
import type { Game } from './game.ts';
import type { Bounds, Vec } from './math.ts';
import type { Condition, Step } from './scripts.ts';
import type { ItemType, NpcType, PropType, WeaponId } from './tables.ts';

// ── The ground ──

/** One letter of a map. A map gives only what differs from the defaults of `normLegend`. */
export interface Legend {
  /** Floor, and ceiling; `INF` is open sky. */
  f: number;
  c: number;
  /** Textures of floor, walls, ceiling and roof. */
  t: string;
  w: string;
  ct: string;
  rt: string;
  /** Water: its level, and what it is. */
  wl: number;
  wt: 'water' | 'sludge';
  /** Top of the roof over a ceiling. */
  top: number;
  /** The floor runs smoothly between the heights of its corners. */
  smooth: boolean;
  /** Other letters of the same room: no wall is put between them. */
  room: string;
  /** Thin walls stand around this room. */
  walled: boolean;
  sand: boolean;
  /** What walks never goes here by itself. */
  closed: boolean;
  ch: string;
}
export interface Box extends Bounds {
  solid: boolean;
  /** `one|other`: sides that look to −x or −z, and those that look to +x or +z. */
  tex: string;
  index: number;
  /** Can be looked and shot through. */
  clear?: boolean;
  /** Its texture is one picture, as large as each side. */
  picture?: boolean;
  /** A door, prop or vehicle. */
  ref?: object;
}
export interface Ramp {
  x1: number;
  x2: number;
  z1: number;
  z2: number;
  /** Heights of the low and the high end. */
  y0: number;
  y1: number;
  dir: 'x+' | 'x-' | 'z+' | 'z-';
  /** The lowest height from which one can walk onto it. */
  base: number;
  index: number;
  tex: string;
}
export interface Rect {
  x1: number;
  x2: number;
  z1: number;
  z2: number;
}
export interface Sign {
  text: string;
  bg: string;
  fg: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  w: number;
  h: number;
  glow: boolean;
}
export interface Lamp {
  x: number;
  y: number;
  z: number;
  col: readonly [number, number, number];
  reach: number;
  /** No lamp is drawn. */
  bare?: boolean;
}
/** What only stands there: trees, machines, furniture too heavy even for the gravity gun. */
export interface Decor {
  model: string;
  x: number;
  z: number;
  y: number;
  yaw: number;
  size: number;
  tag?: string;
}
export interface Spot {
  x: number;
  z: number;
  y?: number;
  yaw?: number;
}
export interface Weather {
  sky: 'day' | 'dusk' | 'night' | 'dawn' | 'storm' | 'void';
  /** Towards the sun or moon. */
  sun: Vec;
  sunCol: readonly [number, number, number];
  ambient: readonly [number, number, number];
  /** Metres at which things vanish, and their colour there. */
  fog: number;
  fogCol: readonly [number, number, number];
}

// ── What a map holds ──

export interface NpcOptions {
  id?: string;
  y?: number;
  tag?: string;
  yaw?: number;
  team?: Team;
  weapon?: WeaponId;
  patrol?: string;
  passive?: boolean;
  sleep?: boolean;
  essential?: boolean;
  /** Follows the player from the start. */
  follow?: boolean;
  hold?: boolean;
  speaker?: string;
  /** What it says when used, in turn. */
  lines?: readonly Line[];
  /** Belongs to a group that `spawnGroup` brings. */
  dropGroup?: string;
  dropAt?: number;
  burrow?: boolean;
  hate?: boolean;
  look?: number;
}
export interface NpcSpec extends NpcOptions {
  type: NpcType;
  x: number;
  z: number;
}
export interface PropOptions {
  id?: string;
  tag?: string;
  yaw?: number;
  frozen?: boolean;
  contains?: ItemType | readonly ItemType[];
  /** Of a fridge. */
  light?: boolean;
  text?: readonly Line[];
}
export interface PropSpec extends PropOptions {
  type: PropType;
  x: number;
  z: number;
  y?: number;
}
export interface ItemSpec {
  type: ItemType;
  x: number;
  z: number;
  y?: number;
  tag?: string;
  id?: string;
  from?: number;
}
export interface DoorSpec {
  id?: string;
  type: 'swing' | 'slide' | 'field';
  base: readonly [number, number, number, number, number, number];
  open?: boolean;
  locked?: boolean;
  move?: readonly [number, number, number];
  speed?: number;
  auto?: boolean;
  autoTeam?: Team;
  use?: boolean;
  lift?: boolean;
  tex?: string;
  hinge?: 'x1' | 'x2' | 'z1' | 'z2';
  tag?: string;
  /** Said when somebody tries a locked one. */
  says?: Line;
}
export interface ChargerSpec {
  id?: string;
  type: 'health' | 'suit' | 'ammo';
  x: number;
  y: number;
  z: number;
  yaw: number;
  charge?: number;
}
export interface HazardSpec {
  id?: string;
  type: HazardType;
  box: readonly [number, number, number, number, number, number];
  on?: boolean;
  dps?: number;
}
export interface ButtonSpec {
  id: string;
  x: number;
  y: number;
  z: number;
  yaw: number;
  locked?: boolean;
  /** Can be pressed again. */
  again?: boolean;
  label?: Line;
  says?: Line;
}
export interface SeesawSpec {
  id?: string;
  x: number;
  z: number;
  yPivot: number;
  axis: 'x' | 'z';
  len: number;
  width: number;
  maxAngle?: number;
  bias?: number;
  tex?: string;
}
export interface VehicleSpec {
  type: 'airboat' | 'buggy';
  x: number;
  z: number;
  yaw: number;
  locked?: boolean;
}
export interface ScriptSpec {
  name: string;
  when: Condition;
  steps: readonly Step[];
  repeat?: boolean;
  off?: boolean;
}

/** A chapter. Made by `maps/util.ts`, read by the world, the game and the renderer. */
export interface MapDef {
  grid: readonly string[];
  legend: Readonly<Record<string, Partial<Legend>>>;
  weather: Weather;
  start: Spot;
  menuCam?: Spot;
  boxes: Omit<Box, 'index'>[];
  ramps: Omit<Ramp, 'index'>[];
  doors: DoorSpec[];
  props: PropSpec[];
  npcs: NpcSpec[];
  items: ItemSpec[];
  chargers: ChargerSpec[];
  hazards: HazardSpec[];
  buttons: ButtonSpec[];
  seesaws: SeesawSpec[];
  vehicles: VehicleSpec[];
  paths: Record<string, { x: number; y: number | null; z: number }[]>;
  caches: Rect[];
  signs: Sign[];
  lamps: Lamp[];
  decor: Decor[];
  scripts: ScriptSpec[];
  /** What the player carries when the chapter is begun by itself. */
  kit: { weapons?: readonly WeaponId[]; suit?: boolean; superGG?: boolean };
  tick?(game: Game, dt: number): void;
}

// ── What lives in a running chapter ──

export type Team = 'player' | 'rebel' | 'dominion' | 'zombie' | 'insect' | 'pet' | 'wild';
export type HazardType = 'fire' | 'electric' | 'blades' | 'toxic' | 'hurt' | 'kill' | 'crush';
export type DamageType =
  'bullet' | 'club' | 'slash' | 'blast' | 'fire' | 'energy' | 'crush' | 'impact' | 'drown' | 'fall';

export interface DamageInfo {
  type: DamageType;
  attacker?: Npc | Player | Vehicle | undefined;
  dir?: Vec | undefined;
  force?: number;
  weapon?: string;
  impulse?: number;
  lift?: number;
  point?: Vec;
}

export interface Player {
  kind: 'player';
  id: 'player';
  team: 'player';
  pos: Vec;
  vel: Vec;
  yaw: number;
  pitch: number;
  hp: number;
  armour: number;
  dead: boolean;
  suit: boolean;
  aux: number;
  breath: number;
  sprinting: boolean;
  flashlight: boolean;
  onGround: boolean;
  ducked: boolean;
  /** 0 dry, 0.5 the feet are wet, 1 the head is under water. */
  waterLevel: number;
  stepT: number;
  bob: number;
  punch: number;
  vehicle: Vehicle | undefined;
  held: Held | undefined;
  /** What the grip pulled last, and when. */
  pulled: { thing: Npc | Prop; at: number } | undefined;
  superGG: boolean;
  weapons: Partial<Record<WeaponId, true>>;
  cur: WeaponId | '';
  prev: WeaponId | '';
  drawT: number;
  reloadT: number;
  shellReload: boolean;
  /** Until the next shot. */
  cool: number;
  clip: Partial<Record<string, number>>;
  ammo: Partial<Record<string, number>>;
  keys: string[];
}
export interface Held {
  ent: Prop | Npc;
  isNpc: boolean;
  mode: 'use' | 'gravgun';
  target: Vec;
  yaw: number;
  stuck: number;
}

export interface NpcScript {
  kind: 'goto' | 'path';
  x?: number;
  y?: number | null;
  z?: number;
  path?: string;
  index?: number;
  loop?: boolean;
  run?: boolean;
  stays?: boolean;
}
export interface Npc {
  kind: 'npc';
  id: string;
  type: NpcType;
  team: Team;
  cat: string;
  pos: Vec;
  vel: Vec;
  yaw: number;
  hp: number;
  alive: boolean;
  deadT: number;
  deadDir: Vec;
  state: 'idle' | 'combat' | 'search' | 'dead';
  sight: number;
  enemy: Npc | Player | undefined;
  lastSeenT: number;
  lastSeenPos: Vec | undefined;
  follow: boolean;
  inSquad: boolean;
  hold: Vec | undefined;
  essential: boolean;
  speaker: string;
  opts: NpcOptions;
  said: number;
  script: NpcScript | undefined;
  patrol: string | undefined;
  patrolAt: number;
  weapon: WeaponId | undefined;
  passive: boolean;
  sleep: boolean;
  tag: string | undefined;
  /** Height above the ground at which it likes to fly. */
  alt: number;
  tipped: boolean;
  headless: boolean;
  grenades: number;
  leapmites: number;
  fetch: string | undefined;
  dropGroup: string | undefined;
  dropAt: number;
  held: Held | undefined;
  knockT: number;
  faceT: 'player' | number | undefined;
  act: string;
  actT: number;
  wcd: number;
  burst: number;
  arrived: number;
  cutT: number;
  runOverT: number;
  airborne: boolean;
  thrown: boolean;
  jumping: boolean;
  onGround: boolean;
  bait: Vec | undefined;
  baitT: number;
  /** The way it goes, and where to. */
  way: { points: Vec[]; goal: Vec; at: number } | undefined;
  thinkT: number;
  walked: number;
  /** Of a barnacle: how far its tongue hangs; of other kinds what they need one number for. */
  reach: number;
  strafe: number;
  crashing: boolean;
}

export interface Prop {
  kind: 'prop';
  id: string;
  type: PropType;
  pos: Vec;
  vel: Vec;
  half: Vec;
  mass: number;
  spin: { p: number; r: number };
  tilt: { p: number; r: number };
  yaw: number;
  hp: number;
  dead: boolean;
  held: Held | undefined;
  frozen: boolean;
  sleeping: boolean;
  stillT: number;
  onGround: boolean;
  ignite: number;
  burning: number;
  contains: readonly ItemType[];
  thrownBy: '' | 'player';
  thrownT: number;
  tag: string | undefined;
  opts: PropOptions;
  /** Of a fridge. */
  open: boolean;
  age: number;
  moved: boolean;
  box: Box;
  hitT: number;
}
export interface Item {
  kind: 'item';
  id: string;
  type: ItemType;
  pos: Vec;
  vel: Vec;
  settled: boolean;
  tag: string | undefined;
  spin: number;
  dead: boolean;
}
export interface Door {
  kind: 'door';
  id: string;
  type: DoorSpec['type'];
  base: readonly [number, number, number, number, number, number];
  open: boolean;
  t: number;
  locked: boolean;
  move: readonly [number, number, number];
  speed: number;
  auto: boolean;
  use: boolean;
  lift: boolean;
  autoTeam: Team | undefined;
  tex: string;
  hinge: 'x1' | 'x2' | 'z1' | 'z2';
  solid: boolean;
  closeT: number;
  blocksDominion: boolean;
  tag: string | undefined;
  box: Box;
  sound: 'field' | 'door';
  says: Line | undefined;
}
export interface Charger {
  kind: 'charger';
  id: string;
  type: ChargerSpec['type'];
  pos: Vec;
  yaw: number;
  charge: number;
  max: number;
  active: boolean;
  tick: number;
}
export interface Hazard {
  kind: 'hazard';
  id: string;
  type: HazardType;
  box: Bounds;
  on: boolean;
  dps: number;
  t: number;
}
export interface Button {
  kind: 'button';
  id: string;
  pos: Vec;
  yaw: number;
  locked: boolean;
  pressed: boolean;
  spec: ButtonSpec;
}
export interface Surface {
  kind: 'seesaw';
  id: string;
  x: number;
  z: number;
  yPivot: number;
  axis: 'x' | 'z';
  len: number;
  width: number;
  angle: number;
  avel: number;
  maxAngle: number;
  bias: number;
  tex: string;
  boxes: Box[];
}
export interface Vehicle {
  kind: 'vehicle';
  id: string;
  type: 'airboat' | 'buggy';
  pos: Vec;
  vel: Vec;
  yaw: number;
  speed: number;
  tilt: { p: number; r: number };
  locked: boolean;
  driver: Player | undefined;
  enterT: number;
  box: Box;
  onGround: boolean;
  wet: boolean;
  cool: number;
  turret: number;
}
export interface Projectile {
  kind: 'grenade' | 'rocket' | 'lurepod' | 'spit';
  pos: Vec;
  vel: Vec;
  owner: Npc | Player | Vehicle | undefined;
  t: number;
  fuse: number;
  dead: boolean;
  guided: boolean;
}
export interface Script {
  def: ScriptSpec;
  enabled: boolean;
  running: boolean;
  fired: boolean;
  pc: number;
  wait: number;
}

/** What the interface and the sound are told. */
export type GameEvent =
  | { type: 'sound'; name: string; pos?: Vec; vol?: number }
  | { type: 'weapon'; id: string }
  | { type: 'cache'; n: number; total: number }
  | { type: 'kill'; npc: string; byPlayer: boolean }
  | { type: 'shake'; amount: number; dur: number }
  | { type: 'flash'; col: readonly [number, number, number]; dur: number }
  | { type: 'hurt'; dir?: Vec; amount: number }
  | { type: 'pickup'; text: Line }
  | { type: 'hint'; text: Line; time: number; isAnswer?: boolean }
  | { type: 'goal'; text: Line }
  | { type: 'say'; speaker: string; text: Line; time: number }
  | { type: 'bark'; speaker: string; text: Line; pos: Vec }
  | { type: 'music'; title: string }
  | { type: 'save' }
  | { type: 'read'; text: readonly Line[] }
  | { type: 'next' }
  | { type: 'credits' }
  | { type: 'dead' };

/** What the player wants in one step. */
export interface Command {
  fwd: number;
  side: number;
  yaw: number;
  pitch: number;
  jump: boolean;
  duck: boolean;
  sprint: boolean;
  walk: boolean;
  use: boolean;
  /** The key is held, as at a charger. */
  using: boolean;
  reload: boolean;
  flashlight: boolean;
  fire1: boolean;
  fire2: boolean;
  last: boolean;
  squad: boolean;
  slot: number;
  next: boolean;
  prev: boolean;
}
