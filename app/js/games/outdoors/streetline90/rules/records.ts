import type { Spot } from './core.ts';
import type { PedKind, Weapon } from './people.ts';
import type { Vehicle } from './vehicles.ts';

export interface Look {
  skin: string;
  hair: string;
  shirt: string;
  pants: string;
  hat: string | null;
  scarf: string | null;
  helmet: string | null;
  band: string | null;
  stripes: boolean;
  glasses: boolean;
  bag: boolean;
  fem: boolean;
}

export type PedState =
  'walk' | 'idle' | 'flee' | 'guard' | 'attack' | 'chase' | 'hail' | 'ride' | 'enter' | 'play' | 'dead';

export interface Ped extends Spot {
  id: number;
  kind: 'ped';
  type: string;
  def: PedKind;
  a: number;
  vx: number;
  vy: number;
  hp: number;
  maxHp: number;
  armor: number;
  look: Look;
  state: PedState;
  dir: number;
  lane: number;
  t: number;
  anim: number;
  car: Car | null;
  weapon: string | null;
  cool: number;
  gang: string | null;
  cop: boolean;
  persist: boolean;
  dead: boolean;
  deadT: number;
  down: number;
  hitCd: number;
  fleeT: number;
  target: Ped | null;
  speed: number;
  run: number;
  tag: string | null;
  home: Spot | null;
  burn: number;
  // What only some have.
  isPlayer?: boolean;
  hidden?: boolean;
  removed?: boolean;
  lastX?: number;
  lastY?: number;
  post?: Spot;
  aggro?: number;
  faceA?: number;
  hostileAlways?: boolean;
  goalCar?: Car | null;
  flee?: Spot | null;
  burnBy?: Ped | null;
  hurtT?: number;
  wave?: number;
  blockedX?: boolean;
  blockedY?: boolean;
  jit?: number;
  side?: number;
  edge?: number;
  /** Where on the footway edge. */
  along?: number;
  /** The crossing over which somebody waits to go. */
  waits?: number;
  /** Where somebody plays. */
  pitch?: Spot & { a: number };
}

export interface Player extends Ped {
  weapons: Record<string, number>;
  cur: string;
  invisible: boolean;
  /** The tram car in which the player rides. */
  tram: TramCar | null;
}

export interface CarAi {
  mode: string;
  dest?: Spot;
  arriveR?: number;
  arrived?: boolean;
  speed?: number;
  careful?: boolean;
  waitT?: number;
  detourT?: number;
  cps?: Spot[];
  cp?: number;
  goal?: Spot | null;
  target?: Ped | Car;
  keep?: number;
  panic?: number;
  /** The lane on which it drives, and the ones that come next. */
  lane?: number;
  next?: number;
  /** The way through a crossing that nobody else may block. */
  claim?: number;
  /** The goal of the route: its lane, the place on it, and how long it still holds. */
  goalLane?: number;
  ttl?: number;
  field?: Float32Array;
  cap?: number;
  stuckT?: number;
  backT?: number;
  around?: number;
  aroundT?: number;
  blockT?: number;
  /** Where it last got on, and when. */
  rest?: Spot & { t: number };
  hootT?: number;
}

export interface Car extends Spot {
  id: number;
  kind: 'car';
  mid: string;
  m: Vehicle;
  color: string;
  a: number;
  vx: number;
  vy: number;
  av: number;
  hp: number;
  maxHp: number;
  driver: Ped | null;
  pass: Ped[];
  ctl: { thr: number; steer: number; hand: boolean };
  ai: CarAi;
  parked: boolean;
  dead: boolean;
  burning: boolean;
  burnT: number;
  fuse: number;
  bomb: boolean;
  persist: boolean;
  siren: boolean;
  tag: string | null;
  spot: number;
  touched: boolean;
  fwd: number;
  lat: number;
  removed?: boolean;
  lastX?: number;
  lastY?: number;
  lastHit?: Ped | null;
  gunCool?: number;
  flash?: number;
  parkedHold?: boolean;
  /** Seconds on its roof. */
  rolled?: number;
  horn?: number;
  /** What it will not do, because a mission says so. */
  stalled?: boolean;
  /** Somebody wants it to. */
  cranked?: boolean;
}

export interface TramCar extends Spot {
  kind: 'tram';
  a: number;
  vx: number;
  vy: number;
  m: { L: number; W: number };
  tram: Tram;
}
export interface Tram {
  line: string;
  path: { pts: ArrayLike<number>; cum: Float32Array; closed?: boolean };
  s: number;
  v: number;
  cars: TramCar[];
  /** Seconds left at a stop, and the stop that comes next. */
  wait: number;
  stop: number;
  stops: number[];
  bell: number;
  /** Seconds for which somebody has stood on the rails. */
  held: number;
}
export type Entity = Ped | Car | TramCar;

export interface Pickup extends Spot {
  id: string;
  type: string;
  active: boolean;
  respawn: number;
  t: number;
  once?: boolean;
  mission?: boolean;
  amount?: number;
}
export interface Shot extends Spot {
  vx: number;
  vy: number;
  owner: Ped | null;
  ownerCar: Car | null;
  kind: Weapon['kind'];
  dmg: number;
  radius: number;
  life: number;
  wid: string;
  shell?: boolean;
}
export interface Fire extends Spot {
  r: number;
  life: number;
  owner: Ped | null;
  tick: number;
  wreck: Car | null;
}
export interface Particle extends Spot {
  t: string;
  vx: number;
  vy: number;
  r: number;
  life: number;
  max: number;
  big?: boolean;
  light?: boolean;
  a?: number;
}
export interface FloatingText extends Spot {
  text: string;
  color: string;
  t: number;
}
export interface Decal extends Spot {
  kind: string;
  size: number;
  a: number;
  t: number;
}

export interface Input {
  up: boolean;
  down: boolean;
  left: boolean;
  right: boolean;
  fire: boolean;
  hand: boolean;
  walk: boolean;
  horn: boolean;
  enter: boolean;
  next: boolean;
  prev: boolean;
  slot: number;
  taxi: boolean;
  scheme: string;
}
export const noInput: Readonly<Input> = {
  up: false,
  down: false,
  left: false,
  right: false,
  fire: false,
  hand: false,
  walk: false,
  horn: false,
  enter: false,
  next: false,
  prev: false,
  slot: 0,
  taxi: false,
  scheme: 'direct',
};

/** What the world tells of, and what comes with it. */
export interface WorldEvents {
  exit: { car: Car; ped: Ped };
  enter: { car: Car; ped: Ped };
  kill: { victim: Ped; attacker: Ped | null; cause: string; x: number; y: number };
  wasted: { cause: string };
  busted: object;
  carDestroyed: { car: Car; attacker: Ped | null; x: number; y: number; sunk?: boolean };
  wantedUp: { level: number };
  wantedDown: { level: number };
  garage: { g: import('./city.ts').Garage; car: Car };
  garageDone: { g: import('./city.ts').Garage; car: Car | null };
  arrive: { car: Car; dest: Spot };
  raceCp: { car: Car; cp: number };
  raceFinish: { car: Car };
  pedBoard: { ped: Ped; car: Car };
  tramStop: { tram: Tram; stop: number };
  pickup: { pickup: Pickup };
  bombFitted: { car: Car };
  /** Somebody has waited long enough. */
  hoot: { car: Car };
  /** The player's car and somebody else's have met. */
  crash: { car: Car; other: Car };
}
