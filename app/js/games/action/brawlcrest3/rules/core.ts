import { mulberry32, type Random } from '#lib/random.ts';

export const DT = 1 / 60;
export const GRAV = 9.8;
export const MAX_HP = 100;
/** Half of the distance at which two fighters begin. */
export const START_X = 1.1;
/** Nobody leaves the ring. */
export const RING = 6.2;
/** How near two bodies may come. */
export const BODY_GAP = 0.62;

/** What is held in a frame; forward and back are the fighter's own. */
export const U = 1;
export const D = 2;
export const B = 4;
export const F = 8;
export const P1 = 16;
export const P2 = 32;
export const K3 = 64;
export const K4 = 128;
export const BUTTONS = P1 | P2 | K3 | K4;

/** The direction as a digit of the keypad: 6 forward, 8 up, 5 nothing. */
export function digitOf(bits: number): number {
  const across = (bits & F ? 1 : 0) - (bits & B ? 1 : 0);
  const up = (bits & U ? 1 : 0) - (bits & D ? 1 : 0);
  return 5 + across + 3 * up;
}
const bitsByDigit = [0, D | B, D, D | F, B, 0, F, U | B, U, U | F];
export const bitsOf = (digit: number): number => bitsByDigit[digit] ?? 0;

export const isForward = (digit: number) => digit % 3 === 0;
export const isBack = (digit: number) => digit % 3 === 1;
export const isUp = (digit: number) => digit > 6;
export const isDown = (digit: number) => digit < 4;

/** An angle the short way round. */
export const wrap = (angle: number): number => Math.atan2(Math.sin(angle), Math.cos(angle));

/** The one generator of the game. Seed 0 stands for 1. */
export class Rng {
  readonly next: Random;
  constructor(seed: number) {
    this.next = mulberry32(seed, 1);
  }
  chance(share: number): boolean {
    return this.next() < share;
  }
  /** Both ends are drawn, too. */
  int(from: number, to: number): number {
    return from + Math.floor(this.next() * (to - from + 1));
  }
  range(from: number, to: number): number {
    return from + this.next() * (to - from);
  }
  pick<T>(list: readonly T[]): T {
    return list[Math.floor(this.next() * list.length)]!;
  }
}

/** Lengths of a body in metres. */
export interface Body {
  size: number;
  /** Height of the standing pelvis. */
  hip: number;
  thigh: number;
  shin: number;
  upperArm: number;
  foreArm: number;
  spine: number;
  shoulders: number;
  hips: number;
  head: number;
  /** How thick everything is. */
  bulk: number;
  belly: number;
  chest: number;
  bust: number;
  seat: number;
}
export const BODY: Body = {
  size: 1,
  hip: 0.93,
  thigh: 0.44,
  shin: 0.44,
  upperArm: 0.29,
  foreArm: 0.27,
  spine: 0.47,
  shoulders: 0.195,
  hips: 0.095,
  head: 1.08,
  bulk: 1,
  belly: 1,
  chest: 1,
  bust: 0,
  seat: 1,
};
