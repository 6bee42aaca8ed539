import type { Children } from '../files.ts';

/** The machines that Network Neighborhood shows. */
export interface OrvanetShellNeighbour {
  children?(): Children;
}
declare global {
  interface Window {
    OrvanetShell?: OrvanetShellNeighbour;
  }
}
