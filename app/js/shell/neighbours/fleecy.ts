/** The sheep that live on the desktop. */
export interface FleecyNeighbour {
  open?(): unknown;
  stop?(): unknown;
}
declare global {
  interface Window {
    appFleecy?: FleecyNeighbour;
  }
}
