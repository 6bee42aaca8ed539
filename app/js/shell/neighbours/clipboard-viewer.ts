/** The clipboard viewer: it keeps the machine's clipboard. */
export interface ClipboardViewerNeighbour {
  open?(): unknown;
  /** Makes a text the content of the clipboard; `source` says where it comes from. */
  setText?(text: string, source: string): unknown;
}
declare global {
  interface Window {
    appClipboardViewer?: ClipboardViewerNeighbour;
  }
}
