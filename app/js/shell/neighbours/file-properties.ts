import type { FileNode, FilePath } from '../files.ts';

/** The properties of a file, folder or shortcut. */
export interface FilePropertiesNeighbour {
  /** `folder` is where the item lies. */
  show?(item: FileNode & { key: string }, folder: FilePath): unknown;
}
declare global {
  interface Window {
    appFileProperties?: FilePropertiesNeighbour;
  }
}
