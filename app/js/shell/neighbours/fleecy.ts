import type { BackgroundProcess } from './task-manager.ts';

/** The sheep that live on the desktop. */
export interface FleecyNeighbour {
  open?(): unknown;
  stop?(): unknown;
  processList?(): BackgroundProcess[];
  /** The upper left corner of each, in pixels of the screen, and what it is doing. */
  readonly sheepList?: readonly { x: number; y: number; anim?: string }[];
  /** How wide and high each is. */
  readonly spriteSize?: number;
  /** One more sheep. */
  spawnSheep?(): unknown;
  playSound?(name: 'baa'): unknown;
}
declare global {
  interface Window {
    appFleecy?: FleecyNeighbour;
  }
}
