import type { BackgroundProcess } from './task-manager.ts';

/** The sheep that live on the desktop. */
export interface FleecyNeighbour {
  open?(): unknown;
  stop?(): unknown;
  processList?(): BackgroundProcess[];
}
declare global {
  interface Window {
    appFleecy?: FleecyNeighbour;
  }
}
