/** The screen saver. */
export interface ScreensaverNeighbour {
  isActive?: boolean;
  start?(mode?: string): unknown;
  stop?(): unknown;
  /** Takes up the display settings as they are stored now. */
  loadSavedSettings?(): unknown;
}
declare global {
  interface Window {
    appScreensaver?: ScreensaverNeighbour;
  }
}
