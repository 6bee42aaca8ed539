/** One attempt at one level. Lengths are pixels of the picture, times seconds. */
export const W = 320;
export const H = 240;
export const T = 16;
export const STEP = 1 / 120;
/** A cat has so many. */
export const START_LIVES = 9;

export const PH = {
  w: 11,
  h: 13,
  run: 96,
  accel: 780,
  airAccel: 560,
  friction: 900,
  /** Going up with the jump held, going up without, and coming down. */
  gHold: 620,
  gRise: 1250,
  gFall: 860,
  fallMost: 300,
  jump: 252,
  coyote: 0.1,
  buffer: 0.12,
  dash: 262,
  dashT: 0.17,
  dashCool: 1.25,
  slide: 46,
  wallJumpX: 138,
  wallJumpY: 236,
  wallLock: 0.14,
  bounceV: 250,
  bounceHeld: 345,
  stompV: 170,
  stompHeld: 248,
  hurtVX: 120,
  hurtVY: 170,
  invul: 1.4,
  fan: 1150,
} as const;

export type Theme = 'meadow' | 'mountain' | 'site' | 'neon';
export interface LevelDef {
  id: string;
  name: string;
  theme: Theme;
  /** Rows of text, the top one first. */
  grid: readonly string[];
  fish?: string;
  scroll?: { speed: number; from?: number; to?: number; delay?: number };
}

/** What a bowl of milk promises: how one finds a level again. Places are numbers of cells. */
export interface Kept {
  lives: number;
  /** The last bowl; −1 as long as there was none, and one comes back to the door. */
  milk: number;
  taken: number[];
  /** Where those began who were jumped on. */
  beaten: number[];
}

export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}

export type BodyType =
  | 'dog'
  | 'hen'
  | 'bird'
  | 'diver'
  | 'hedgehog'
  | 'rat'
  | 'vacuum'
  | 'drone'
  | 'van'
  | 'plat'
  | 'dropper'
  | 'lane'
  | 'car'
  | 'brick'
  | 'spring'
  | 'tube'
  | 'fan';

export interface Body extends Box {
  type: BodyType;
  vx: number;
  vy: number;
  alive: boolean;
  keep: boolean;
  t: number;
  hitT: number;
  squash: number;
  dying: boolean;
  deadT: number;
  onGround: boolean;
  solidTop?: boolean;
  bouncy?: boolean;
  dx: number;
  dy: number;
  /** What it began as, for those that come back. */
  x0: number;
  y0: number;
  // Enemies
  hp: number;
  st: 'walk' | 'alert' | 'charge' | 'stun' | 'dive' | 'rise';
  st_t: number;
  dir: 1 | -1;
  speed: number;
  angry: boolean;
  // Platforms
  axis: 'h' | 'v';
  ox: number;
  oy: number;
  a: number;
  b: number;
  u: number;
  d: 1 | -1;
  wait: number;
  span: number;
  // Droppers, lanes, cars and tubes
  period: number;
  ph: number;
  k: number;
  warn: boolean;
  bottom: number;
  next: number;
  life: number;
  tint: number;
}

export interface Cat extends Box {
  vx: number;
  vy: number;
  face: 1 | -1;
  onGround: boolean;
  groundCx: number | undefined;
  groundCy: number | undefined;
  coyote: number;
  buffer: number;
  dashT: number;
  dashDir: 1 | -1;
  dashReady: boolean;
  dashCool: number;
  wall: number;
  wallCoy: number;
  wallSide: number;
  wallLock: number;
  lockDir: number;
  dropT: number;
  invul: number;
  ride: Body | null;
  prevBottom: number;
  landV: number;
  hurtT: number;
  fan: boolean;
  idle: number;
  conv: number;
}

export type EventType =
  | 'crumble'
  | 'bounce'
  | 'hurt'
  | 'die'
  | 'drown'
  | 'over'
  | 'respawn'
  | 'stomp'
  | 'kill'
  | 'bark'
  | 'brickfall'
  | 'car'
  | 'carout'
  | 'jump'
  | 'walljump'
  | 'dash'
  | 'land'
  | 'coin'
  | 'fish'
  | 'milk'
  | 'secret'
  | 'end';
export interface GameEvent {
  type: EventType;
  x: number;
  y: number;
  who?: BodyType;
  how?: 'stomp' | 'pounce';
  why?: string;
}

/** What is held at a moment. */
export interface Held {
  left: boolean;
  right: boolean;
  up: boolean;
  down: boolean;
  jump: boolean;
  dash: boolean;
}
export const nothing: Held = { left: false, right: false, up: false, down: false, jump: false, dash: false };
