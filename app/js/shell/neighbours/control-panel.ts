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
  spinDownHardDisks?(reason?: string): boolean;
}
declare global {
  interface Window {
    appCPanel?: ControlPanelNeighbour;
  }
}
