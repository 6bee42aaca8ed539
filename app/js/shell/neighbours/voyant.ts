/** The browser of the simulated web. */
export interface VoyantNeighbour {
  open?(address?: string): unknown;
}
declare global {
  interface Window {
    appVoyant?: VoyantNeighbour;
  }
}
