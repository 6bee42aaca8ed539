/** The spreadsheet. */
export interface CellwrightNeighbour {
  open?(): unknown;
}
declare global {
  interface Window {
    appCellwright?: CellwrightNeighbour;
  }
}
