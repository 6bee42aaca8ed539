/** The launchers of the two discs with office games; each game stands in a window of its own. */
export interface OfficeLauncherNeighbour {
  open?(): unknown;
}
declare global {
  interface Window {
    appOfficeLauncher?: OfficeLauncherNeighbour;
    appOg2Launcher?: OfficeLauncherNeighbour;
  }
}
