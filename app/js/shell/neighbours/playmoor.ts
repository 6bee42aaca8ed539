/** The browser of the magazine's cover disc. */
export interface PlaymoorNeighbour {
  open(): unknown;
  showDemo?(id: string): unknown;
}
declare global {
  interface Window {
    appPlaymoor?: PlaymoorNeighbour;
  }
}
