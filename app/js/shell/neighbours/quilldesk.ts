import type { FilePath } from '../files.ts';

/** The word processor. */
export interface QuilldeskNeighbour {
  /** Without a name it shows the document last worked on. */
  open?(fileName?: string, folder?: FilePath): unknown;
}

declare global {
  interface Window {
    appQuilldesk?: QuilldeskNeighbour;
  }
}
