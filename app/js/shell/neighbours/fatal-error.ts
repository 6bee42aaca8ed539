/** The blue screen on which the machine gives up for a moment. */
export interface FatalErrorNeighbour {
  show?(): unknown;
}
declare global {
  interface Window {
    appBSOD?: FatalErrorNeighbour;
  }
}
