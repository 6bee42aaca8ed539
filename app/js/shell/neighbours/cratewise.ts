import type { ArchivedFile } from '../files/archive.ts';

/** The archive viewer. */
export interface CratewiseNeighbour {
  open?(archive?: { name: string; files: readonly ArchivedFile[] }): unknown;
}

declare global {
  interface Window {
    appCratewise?: CratewiseNeighbour;
  }
}
