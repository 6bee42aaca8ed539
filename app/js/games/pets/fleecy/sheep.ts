import type { MotionName } from './motions.ts';

export interface Sheep {
  readonly id: number;
  /** Its box on the page: it takes the pointer. None while the flock runs without a page. */
  el: HTMLElement | null;
  /** The upper left corner of its picture, in pixels of the screen. */
  x: number;
  y: number;
  /** How much lower than `y` it is drawn. */
  offsetY: number;
  anim: MotionName;
  /** The tile that shows. */
  frame: number;
  /** 1 to the right, -1 to the left. */
  dir: 1 | -1;
  /** The window it stands on, or `taskbar`; in the air nothing. */
  surfaceId: string | null;

  /** The step of its motion, the milliseconds left of it, and how often the motion is still gone through. */
  step: number;
  timer: number;
  times: number;
  /** Pixels a second. */
  vx: number;
  vy: number;
  /** It will open one if it falls far enough. */
  hasUmbrella: boolean;
  /** How many others have leapt over it since it fell asleep. */
  counted: number;
}

export interface Prop {
  id: number;
  ownerId: number;
  type: 'flower' | 'ufo';
  x: number;
  y: number;
  /** The tile of each step. */
  frames?: readonly number[];
  stepIdx: number;
  stepTimer: number;
  /** Milliseconds a step. */
  interval?: number;
  /** The tile that shows. */
  frame: number;
  flipped: boolean;
  opacity: number;
  beamActive?: boolean;
  /** The saucer: what it is about to do, for how many seconds, and where it will let its guest down. */
  phase?: SaucerPhase;
  clock?: number;
  targetX?: number;
}

export type SaucerPhase = 'arrive' | 'lift' | 'leave' | 'away' | 'return' | 'release' | 'bye';

/** A tuft of wool or a grain of dust. */
export interface Particle {
  x: number;
  y: number;
  /** Pixels a frame. */
  vx: number;
  vy: number;
  alpha: number;
  /** In place of a tuft. */
  text?: string;
}
