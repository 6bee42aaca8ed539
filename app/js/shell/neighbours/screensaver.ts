import type { Lifetime } from '../../lib/lifetime.ts';
import type { TextPair } from '../texts.ts';

/** The screen saver. */
export interface ScreensaverNeighbour {
  isActive?: boolean;
  /** All savers that can be chosen, in the order of the list that offers them. */
  savers?: readonly { id: string; title: TextPair; fromWeb?: boolean; settings?(onSaved: () => void): unknown }[];
  start?(mode?: string): unknown;
  stop?(): unknown;
  /** For films and the like, every few seconds while they play: somebody is looking, so nothing goes dark. */
  stayAwake?(): unknown;
  /** Shows a saver small, on the screen of the monitor in the display properties, until the life ends. */
  preview?(canvas: HTMLCanvasElement, mode: string, life: Lifetime): unknown;
  /** Takes up the display settings as they are stored now. */
  loadSavedSettings?(): unknown;
}
declare global {
  interface Window {
    appScreensaver?: ScreensaverNeighbour;
  }
}
