import type { FilePath } from '../files.ts';

/** The layered image editor. */
export interface TintforgeNeighbour {
  /** The image is the address of a picture to begin with. */
  open?(fileName?: string, initialImage?: string, folder?: FilePath): unknown;
}

declare global {
  interface Window {
    appTintforge?: TintforgeNeighbour;
  }
}
