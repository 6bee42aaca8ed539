import type { BackgroundProcess } from './task-manager.ts';

/** The sheep that live on the desktop. */
export interface FleecyNeighbour {
  open?(): unknown;
  stop?(): unknown;
  processList?(): BackgroundProcess[];
  /** The upper left corner of each, in pixels of the screen. */
  readonly sheepList?: readonly { x: number; y: number }[];
  /** One more sheep. */
  spawnSheep?(): unknown;
  playSound?(name: 'baa'): unknown;
}
declare global {
  interface Window {
    appFleecy?: FleecyNeighbour;
  }
}
