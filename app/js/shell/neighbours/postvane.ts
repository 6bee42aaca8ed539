import type { WindowRecord } from '../windows.ts';

/** The mail client. Its compose windows have ids that begin with `app_postvane_compose`. */
export interface PostvaneNeighbour {
  open?(): unknown;
  openInbox?(): unknown;
  /** `mailto:someone@mail98.nom?subject=Hello&body=Text`, with or without its beginning. */
  composeTo?(address: string): Promise<WindowRecord> | WindowRecord;
  /** Puts a text into the letter of a compose window, before what stands there (a quotation, a signature). */
  insertText?(composeWindow: WindowRecord, text: string): boolean;
}
declare global {
  interface Window {
    appPostvane?: PostvaneNeighbour;
  }
}
