/** The file manager with two panes. */
export interface PanewardNeighbour {
  open?(): unknown;
}

declare global {
  interface Window {
    appPaneward?: PanewardNeighbour;
  }
}
