/** The game studio, once its site is loaded. Its rune forge shows what these name. */
export interface GaleforgeNeighbour {
  selectedRunewordId?: string;
  /** From the first socket on. */
  slottedRunes?: string[];
  forgeBase?: string;
}
declare global {
  interface Window {
    galeforgeSite?: GaleforgeNeighbour;
  }
}
