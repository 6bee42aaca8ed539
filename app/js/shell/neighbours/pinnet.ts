/** The office assistant. */
export interface PinnetNeighbour {
  open?(): unknown;
}
declare global {
  interface Window {
    appPinnet?: PinnetNeighbour;
  }
}
