/** The archive of the unexplained, once it is loaded. */
export interface VeilcaseNeighbour {
  /** True when the word opens the archive. */
  tryCode?(word: string): boolean;
  readonly decrypted?: boolean;
  dossierText?(): string;
  playSpookyTone?(): unknown;
}
declare global {
  interface Window {
    veilcaseSite?: VeilcaseNeighbour;
  }
}
