/** The site of the program catalogue's studio: it knows how each of its programs is started. */
export interface BrightworkNeighbour {
  programs?: readonly { id: string; gm?: string }[];
  launch?(id: string): unknown;
}
declare global {
  interface Window {
    brightworkSite?: BrightworkNeighbour;
  }
}
