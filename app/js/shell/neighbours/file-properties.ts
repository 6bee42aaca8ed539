import type { FileNode, FilePath } from '../files.ts';

/** The properties of a file, folder or shortcut. */
export interface FilePropertiesNeighbour {
  /** `folder` is where the item lies. */
  show?(item: FileNode & { key: string }, folder?: FilePath): unknown;
  showMany?(items: readonly (FileNode & { key: string })[], folder: FilePath): unknown;
  /** Before a shortcut opens: the window of its program comes minimised or maximised, if the shortcut says so. */
  beforeOpening?(shortcut: FileNode): void;
}
declare global {
  interface Window {
    appFileProperties?: FilePropertiesNeighbour;
  }
}
