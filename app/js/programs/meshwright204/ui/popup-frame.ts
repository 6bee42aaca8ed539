import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import type { Tint } from '../raster/surface.ts';
import { COL } from './colours.ts';

/** The shadow, the black outline and the body of everything that opens above the areas. */
export function popupFrame(r: Raster, x1: number, y1: number, x2: number, y2: number, body: Tint = COL.MENU): void {
  r.rect(x1 + 4, y1 - 4, x2 + 5, y2 - 3, rgb(0, 0, 0));
  r.rect(x1, y1, x2 + 1, y2 + 1, rgb(...body));
  r.frame(x1, y1, x2, y2, rgb(0, 0, 0));
  r.hline(x1 + 1, x2 - 1, y2 - 1, rgb(240, 240, 236));
  r.vline(x1 + 1, y1 + 1, y2 - 1, rgb(240, 240, 236));
  r.hline(x1 + 1, x2 - 1, y1 + 1, rgb(140, 140, 136));
  r.vline(x2 - 1, y1 + 1, y2 - 1, rgb(140, 140, 136));
}
