/** The download site of themes, once it is loaded. */
export interface DecoramaNeighbour {
  /** Both answer whether it is on the desktop now. */
  applyScreensaver?(id: string): boolean;
  applyWallpaper?(id: string): boolean;
  refreshView?(): unknown;
}
declare global {
  interface Window {
    decoramaSite?: DecoramaNeighbour;
  }
}
