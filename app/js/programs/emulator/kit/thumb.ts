import type { Body } from './body.ts';

/** A thumb is never exact: a jump pressed shortly before landing, or shortly past an edge, still counts. */
export interface Thumb {
  /** Steps for which a press is remembered. */
  asked: number;
  /** Steps for which the ground that was left still carries a jump. */
  edge: number;
}

export const newThumb = (): Thumb => ({ asked: 0, edge: 0 });

export function askForJump(thumb: Thumb): void {
  thumb.asked = 7;
}

/** Once a step, before anybody moves. */
export function stepThumb(thumb: Thumb, { ground }: Pick<Body, 'ground'>): void {
  thumb.edge = ground ? 5 : Math.max(0, thumb.edge - 1);
  thumb.asked = Math.max(0, thumb.asked - 1);
}

/** Whether the jump that was asked for begins now. */
export function takesOff(thumb: Thumb, { ground, vy }: Pick<Body, 'ground' | 'vy'>): boolean {
  if (thumb.asked === 0 || !(ground || (thumb.edge > 0 && vy >= 0))) return false;
  thumb.asked = 0;
  thumb.edge = 0;
  return true;
}
