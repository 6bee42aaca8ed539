/** The game store's client. */
export interface GantryNeighbour {
  open(): unknown;
  openDetails?(id: string): unknown;
}
declare global {
  interface Window {
    appGantry?: GantryNeighbour;
  }
}
