/** The modem terminal. */
export interface DialmereNeighbour {
  open?(): unknown;
}
declare global {
  interface Window {
    appDialmere?: DialmereNeighbour;
  }
}
