import type { Enemy, EnemyType, ProjectileKind } from '../data/enemies.ts';

type AnimationEvent = 'fire' | 'bite';
export type AnimationStep = readonly [picture: string, tics: number, event?: AnimationEvent];
export type ActorState = 'stand' | 'path' | 'chase' | 'shoot' | 'pain' | 'die' | 'dead';

export interface Actor {
  id: number;
  type: EnemyType;
  def: Enemy;
  x: number;
  y: number;
  /** The tile it holds: the one it walks to. */
  tx: number;
  ty: number;
  dir: number;
  /** What is left to the centre of its tile. */
  dist: number;
  /** Index of the door it waits for, or −1. */
  doorWait: number;
  hp: number;
  state: ActorState;
  /** Has noticed the player and fights. */
  attack: boolean;
  /** Waits until it sees the player. */
  ambush: boolean;
  /** Its first dodge may turn back. */
  firstAttack: boolean;
  reaction: number;
  /** The player can see it. */
  visible: boolean;
  anim: readonly AnimationStep[] | null;
  frame: number;
  ftics: number;
  walkFrame: number;
  walkTics: number;
  variant: number;
  painFlip: boolean;
  /** Shots that may still follow at once. */
  burst: number;
}

/** An actor to whom nothing has happened yet. */
export const atRest = {
  dist: 0,
  doorWait: -1,
  state: 'stand',
  attack: false,
  ambush: false,
  firstAttack: false,
  reaction: 0,
  visible: false,
  anim: null,
  frame: 0,
  ftics: 0,
  walkFrame: 0,
  walkTics: 0,
  variant: 0,
  painFlip: false,
  burst: 0,
} as const satisfies Partial<Actor>;
export interface Projectile {
  x: number;
  y: number;
  dx: number;
  dy: number;
  kind: ProjectileKind;
  /** Tics alive. */
  t: number;
  /** Who threw it. */
  owner: number;
}

/** Pictures shown one after the other at a place. */
export interface Effect {
  x: number;
  y: number;
  seq: readonly string[];
  f: number;
  tics: number;
}

export interface PushWall {
  x: number;
  y: number;
  dx: number;
  dy: number;
  /** Way made into the next tile, 0 to 1. */
  off: number;
  tex: number;
  steps: number;
}

export interface SoundRequest {
  snd: string;
  x?: number;
  y?: number;
}

export interface FloorStats {
  floor: number;
  /** Percentages. */
  kills: number;
  secrets: number;
  treasures: number;
  /** Seconds. */
  time: number;
  par: number;
}

export type Mode =
  | 'play'
  | 'dying'
  | 'dead'
  | 'fizzling'
  | 'exit'
  | 'exited'
  | 'intermission'
  | 'bosskill'
  | 'deathcam'
  | 'won'
  | 'gameover';

/** What the player wants in one tic. */
export interface Input {
  /** Shares of full movement, positive forward and to the right. */
  fwd?: number;
  strafe?: number;
  /** Share of the turning speed, positive to the right. */
  turn?: number;
  /** A turn for this tic, in radians. */
  mouseTurn?: number;
  run?: boolean;
  fire?: boolean;
  use?: boolean;
  /** Index of the weapon to take up. */
  weapon?: number;
}
