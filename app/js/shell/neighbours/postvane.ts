import type { WindowRecord } from '../windows.ts';

/** The mail client. Its compose windows have ids that begin with `app_postvane_compose`. */
export interface PostvaneNeighbour {
  open?(): unknown;
  openInbox?(): unknown;
  /** `mailto:someone@mail98.nom?subject=Hello&body=Text`, with or without its beginning. */
  composeTo?(address: string): Promise<WindowRecord> | WindowRecord;
  /**
   * Brings a letter to whoever has left an address on a page, that many milliseconds later. False when it is not the
   * address of this machine's mailbox, or the disk is full. Somebody must live at the address that it comes from.
   */
  writeTo?(address: string, letter: { from: string; subject: string; body: string }, delay?: number): boolean;
  /** Puts a text into the letter of a compose window, before what stands there (a quotation, a signature). */
  insertText?(composeWindow: WindowRecord, text: string): boolean;
}
declare global {
  interface Window {
    appPostvane?: PostvaneNeighbour;
  }
}
