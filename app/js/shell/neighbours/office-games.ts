/** The launchers of the two discs with office games; each game stands in a window of its own. */
export interface OfficeLauncherNeighbour {
  open?(): unknown;
  /** The first disc's launcher while its window is open. */
  win?: unknown;
  /** Shows the best scores anew. */
  populateList?(): void;
}
declare global {
  interface Window {
    appOfficeLauncher?: OfficeLauncherNeighbour;
    appOg2Launcher?: OfficeLauncherNeighbour;
  }
}
