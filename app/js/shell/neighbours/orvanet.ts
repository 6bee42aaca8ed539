import type { Children } from '../files.ts';

/** The machines that Network Neighborhood shows. */
export interface OrvanetShellNeighbour {
  children?(): Children;
  /** Changes whenever the machines do. */
  fingerprint?(): string;
}
declare global {
  interface Window {
    OrvanetShell?: OrvanetShellNeighbour;
  }
}
