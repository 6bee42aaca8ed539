/** What a program without a window tells about itself while it runs. */
export interface BackgroundProcess {
  pid: number;
  imageName: string;
  /** Per cent. */
  cpu: number;
  /** Kilobytes. */
  mem: number;
  priority: string;
  user: string;
  /** The machine does not live without it. */
  isCritical?: boolean;
  isFleecy?: boolean;
  isPurrlet?: boolean;
}

/** The task manager. */
export interface TaskManagerNeighbour {
  open?(): unknown;
  /** Starts all parts and services of the system that the user has ended. */
  startAgain?(): unknown;
  selectedProcPid?: number | null;
  renderProcessTableRows?(): unknown;
  updateMetrics?(): unknown;
}
declare global {
  interface Window {
    appTaskManager?: TaskManagerNeighbour;
  }
}
