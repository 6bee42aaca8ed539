/** Volume control, diagnostics, DOS prompt and system information. */
export interface SysToolsNeighbour {
  openVolumeControl?(): unknown;
  openPrismDiag?(): unknown;
  openDosPromptWindow?(): unknown;
  openFactsheet?(): unknown;
}
declare global {
  interface Window {
    appSysTools?: SysToolsNeighbour;
  }
}
