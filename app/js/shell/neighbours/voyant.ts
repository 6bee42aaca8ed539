import type { WindowRecord } from '../windows.ts';

/** The browser of the simulated web. */
export interface VoyantNeighbour {
  /** Without an address, the window as it was left, or the first page. */
  open(address?: string): unknown;
  /** Goes to an address; it becomes an entry of the history. */
  navigate(window: WindowRecord, address?: string): void;
  /** Shows an address without a new entry: sites show themselves again with it. */
  renderPage(window: WindowRecord, address: string): void;
  /** Shows the present page once more, as far down as it was. */
  refresh(window: WindowRecord): void;
  identifyPageKey(address: string): string;
  setStatus(window: WindowRecord, isLoading: boolean, address?: string): void;
  copyToClipboard(text: string): Promise<void>;
  currentUrl: string;
  currentWin?: WindowRecord | undefined;
  lastSelectedText: string;
  activeChatRoom: string;
}

declare global {
  interface Window {
    appVoyant?: VoyantNeighbour;
  }
}
