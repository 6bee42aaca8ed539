import type { FileNode, FilePath } from '../files.ts';
import type { WindowRecord } from '../windows.ts';

/** The file explorer. */
export interface ExplorerNeighbour {
  /** The folder that its window shows. */
  currentPath: FilePath;
  open(path?: FilePath, options?: { showTree?: boolean }): unknown;
  /**
   * Opens an item of `currentPath` as a double click would. Callers without the explorer's window set `currentPath` for
   * the duration of the call.
   */
  openItem(explorerWindow: WindowRecord | null, item: FileNode & { key: string }): unknown;
  openPropertiesDialog?(
    item: FileNode & { key: string },
    folder: FilePath,
    explorerWindow: WindowRecord | null,
  ): unknown;
  getItemSizeBytes?(item: FileNode): number;
  getItemSizeStr?(item: FileNode): string;
  getItemTypeDesc?(item: FileNode): string;
  getItemModifiedStr?(item: FileNode): string;
  /** How much these items take, and how much is left on a drive. */
  roomFor?(
    items: readonly (FileNode & { key: string })[],
    drive: string,
  ): { needed: number; free: number; neededText: string; freeText: string } | undefined;
  /** Shows the folder again after another program changed its files. */
  refresh(): void;
}
declare global {
  interface Window {
    appExplorer?: ExplorerNeighbour;
  }
}
