/** The official site of the game Lumeway 98, once it is loaded. */
export interface LumewaySiteNeighbour {
  addGuestbookEntry?(name: string, city: string, text: string, date: string): object | null | undefined;
  /** How far the game has come onto this machine. */
  installState?(): 'none' | 'downloading' | 'installer' | 'installed';
  startDownload?(mirror: 'moscow'): unknown;
  /** Runs the downloaded installer. */
  openSetup?(): unknown;
}
declare global {
  interface Window {
    lumewaySite?: LumewaySiteNeighbour;
  }
}
