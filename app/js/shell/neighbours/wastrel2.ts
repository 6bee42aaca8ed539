/**
 * Types the optional `window.appWastrel2`, whose opener and audio state may both be absent.
 */
export interface Wastrel2Neighbour {
  open?(): unknown;
  audio?: { enabled: boolean; ambientGain?: GainNode | null };
}

declare global {
  interface Window {
    appWastrel2?: Wastrel2Neighbour;
  }
}
