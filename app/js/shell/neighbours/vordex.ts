/** The site of the label that translates games, once it is loaded. */
export interface VordexNeighbour {
  /** Puts a patch into Downloads and answers its file name; nothing when there is no such patch. */
  savePatch?(fileName: string): string | null | undefined;
}
declare global {
  interface Window {
    vordexSite?: VordexNeighbour;
  }
}
