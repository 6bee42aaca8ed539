import type { TextPair } from '../texts.ts';

/** An update of the application that waits to be installed. */
export interface PendingUpdate {
  state: 'update' | 'full';
  remote: { version: string } | null;
  /** How much there is to fetch. */
  plan: { files: number; remove: number; bytes: number; unpacked: number } | null;
  title?: TextPair;
  summary?: TextPair;
}

/** What the host does for the desktop. Without a host, in a plain browser, there is none of it. */
export interface OrvaneNative {
  /** The window as it shows at this moment, as PNG. */
  capture?(): Promise<Uint8Array<ArrayBuffer>>;
  pendingUpdate?(): Promise<PendingUpdate | null>;
  openLauncher?(): Promise<boolean>;
}

declare global {
  interface Window {
    orvaneNative?: OrvaneNative;
  }
}
