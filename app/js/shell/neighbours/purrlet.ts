import type { BackgroundProcess } from './task-manager.ts';

/** The cat that lives on the desktop. */
export interface PurrletNeighbour {
  stop?(): unknown;
  processList?(): BackgroundProcess[];
}
declare global {
  interface Window {
    appPurrlet?: PurrletNeighbour;
  }
}
