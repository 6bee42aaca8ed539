import type { FileNode, FilePath } from '../files.ts';

/** The file explorer. */
export interface ExplorerNeighbour {
  /** The folder that its window shows. */
  currentPath: FilePath;
  open(path?: FilePath, options?: { showTree?: boolean }): unknown;
  /** Opens an item of `currentPath` as a double click would. */
  openItem(node: FileNode, key: string): unknown;
}
declare global {
  interface Window {
    appExplorer?: ExplorerNeighbour;
  }
}
