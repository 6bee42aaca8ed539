/** The window of the recycle bin. */
export interface RecycleBinNeighbour {
  open?(): unknown;
  updateDesktopBinIcon?(): unknown;
}
declare global {
  interface Window {
    appRecycleBin?: RecycleBinNeighbour;
  }
}
