import type { FilePath } from '../files.ts';

/** The search for files and folders. */
export interface FindNeighbour {
  /** Without a folder it looks where the explorer is. */
  open?(folder?: FilePath): unknown;
}

declare global {
  interface Window {
    appFind?: FindNeighbour;
  }
}
