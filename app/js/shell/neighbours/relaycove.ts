/** The chat client. */
export interface RelaycoveNeighbour {
  open?(): unknown;
  /** With or without its `#`; a channel that is open comes to the front. */
  joinChannel?(name?: string): unknown;
}
declare global {
  interface Window {
    appRelaycove?: RelaycoveNeighbour;
  }
}
