export interface Wastrel2Neighbour {
  audio?: { enabled: boolean; ambientGain?: GainNode | null };
}

declare global {
  interface Window {
    appWastrel2?: Wastrel2Neighbour;
  }
}
