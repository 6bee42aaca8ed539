/** The studio of the store's firm, once its site is loaded. Its laboratory shows what these name. */
export interface OstlerNeighbour {
  labWeaponId?: string;
  labTargetId?: string;
}
declare global {
  interface Window {
    ostlerSite?: OstlerNeighbour;
  }
}
