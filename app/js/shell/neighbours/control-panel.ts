/** Whole minutes; 0 is never. */
export interface PowerTimers {
  monitorTimeout: number;
  diskTimeout: number;
}

export interface PowerSettings {
  /** An id of `schemes`, or `custom:` and a name of `customSchemes`. */
  scheme: string;
  schemes: Record<string, PowerTimers>;
  customSchemes: Record<string, PowerTimers>;
  showTrayIcon: boolean;
}

/** The control panel and its applets. */
export interface ControlPanelNeighbour {
  open?(): unknown;
  openSystemProperties?(): unknown;
  openMouseProperties?(): unknown;
  openSoundsProperties?(): unknown;
  openAppWizProperties?(): unknown;
  openMultimediaProperties?(): unknown;
  openPowerProperties?(): unknown;
  enterMonitorStandby?(reason?: string): boolean;
  /** Seconds since somebody touched the machine. */
  powerIdleSeconds?: number;
  spinDownHardDisks?(reason?: string): boolean;
  /** Makes a whole record the current one; `silent` keeps it from being reported to the assistant. */
  setPowerSettings?(settings: PowerSettings, options?: { silent?: boolean }): unknown;
}
declare global {
  interface Window {
    appCPanel?: ControlPanelNeighbour;
  }
}
