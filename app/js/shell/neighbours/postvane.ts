/** The mail client. */
export interface PostvaneNeighbour {
  open?(): unknown;
}
declare global {
  interface Window {
    appPostvane?: PostvaneNeighbour;
  }
}
