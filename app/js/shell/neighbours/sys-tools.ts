/** Volume control, diagnostics, DOS prompt and system information. */
export interface SysToolsNeighbour {
  openVolumeControl?(): unknown;
}
declare global {
  interface Window {
    appSysTools?: SysToolsNeighbour;
  }
}
