/** The auction, once it is loaded. */
export interface GavelryNeighbour {
  /** Raises the bid on an item; `msg` tells the reader what came of it. */
  placeBid?(itemId: string): { ok: boolean; msg: string } | undefined;
}
declare global {
  interface Window {
    gavelrySite?: GavelryNeighbour;
  }
}
