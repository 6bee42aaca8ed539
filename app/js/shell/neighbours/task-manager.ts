/** The task manager. */
export interface TaskManagerNeighbour {
  open?(): unknown;
}
declare global {
  interface Window {
    appTaskManager?: TaskManagerNeighbour;
  }
}
