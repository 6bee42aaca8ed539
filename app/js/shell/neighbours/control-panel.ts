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

/** What others may know of the mouse. */
export interface MouseFacts {
  /** 1, slow, to 11, quick. */
  doubleClickSpeed: number;
  /** `left`; everything else is right. */
  handedness: string;
  pointerTrails: boolean;
  trailLength: number;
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
  loadMouseSettings?(): MouseFacts;
  /** Keeps the changes and lets them take effect. */
  changeMouseSettings?(patch: Partial<MouseFacts>): unknown;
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
