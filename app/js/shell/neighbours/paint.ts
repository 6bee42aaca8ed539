import type { FilePath } from '../files.ts';

/** The picture editor: the way by which others show a picture. */
export interface PaintNeighbour {
  /** The content is a picture's address, such as a data address. */
  open?(fileName?: string | null, content?: string | null, folder?: FilePath | null): unknown;
  /** The address of the picture in a file that only names one, for Paint to draw. */
  addressOf?(fileName: string, content: string): Promise<string>;
  /** The picture last copied, also by the clipboard viewer. Whoever puts one here must not draw on it afterwards. */
  clipboard?: HTMLCanvasElement | null;
}

declare global {
  interface Window {
    appPaint?: PaintNeighbour;
  }
}
