/** The properties of the taskbar and the start menu. */
export interface TaskbarPropsNeighbour {
  open?(): unknown;
}
declare global {
  interface Window {
    appTaskbarProps?: TaskbarPropsNeighbour;
  }
}
