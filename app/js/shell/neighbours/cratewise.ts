import type { ArchivedFile } from '../files/archive.ts';
import type { FilePath, FolderItem } from '../files.ts';

/** The archive viewer. */
export interface CratewiseNeighbour {
  open?(archive?: { name: string; files: readonly ArchivedFile[] }): unknown;
  /** Makes an archive of these items in their folder; answers its name. */
  packItems?(items: readonly FolderItem[], folder: FilePath): string | undefined;
}

declare global {
  interface Window {
    appCratewise?: CratewiseNeighbour;
  }
}
