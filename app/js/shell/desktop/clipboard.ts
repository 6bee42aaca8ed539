import type { FileNode, FilePath } from '../files.ts';

export type FileOnClipboard = FileNode & { key?: string };

/** Files that were cut or copied, in the explorer or on the desktop, and can be pasted in the other. */
export interface FileClipboard {
  item: FileOnClipboard;
  mode: 'cut' | 'copy';
  /** The folder it came from. */
  sourcePath?: FilePath;
  /** What was taken together with it. */
  others?: FileOnClipboard[];
}

declare global {
  interface Window {
    sharedFileClipboard: FileClipboard | null;
  }
}
window.sharedFileClipboard ??= null;
