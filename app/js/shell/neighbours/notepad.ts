import type { FilePath } from '../files.ts';

/** The text editor: the way by which others show a text. */
export interface NotepadNeighbour {
  open?(fileName?: string, text?: string, folder?: FilePath): unknown;
  openWithContent?(name: string, text: string, folder?: FilePath, fileName?: string): unknown;
}

declare global {
  interface Window {
    appNotepad?: NotepadNeighbour;
  }
}
