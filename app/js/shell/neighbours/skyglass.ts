/** The browser of real pages, which come in period dress from the host. */
export interface SkyglassNeighbour {
  open?(address?: string): unknown;
  /** Shows an address, or searches for words, in the open window; does nothing while it is closed. */
  navigate?(input: string, options?: { reload?: boolean; replace?: boolean }): void;
  /** Shows the page. Its document has our own origin, so it can be read. */
  readonly frame?: HTMLIFrameElement | undefined;
  readonly currentUrl?: string;
  readonly currentTitle?: string;
}

declare global {
  interface Window {
    appSkyglass?: SkyglassNeighbour;
  }
}
