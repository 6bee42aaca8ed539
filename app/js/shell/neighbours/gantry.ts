/** The game store's client. */
export interface GantryNeighbour {
  open(): unknown;
  openDetails?(id: string): unknown;
  /** The number of the order by which a game was bought here. */
  orderOf?(id: string): string | undefined;
}
declare global {
  interface Window {
    appGantry?: GantryNeighbour;
  }
}
