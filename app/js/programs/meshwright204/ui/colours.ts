import type { Tint } from '../raster/surface.ts';

/** The colours of buttons and pop-ups, 0 to 255. */
export const COL = {
  GREY: [153, 153, 153],
  /** The body of a pop-up. */
  MENU: [206, 206, 200],
  BLACK: [0, 0, 0],
  WHITE: [255, 255, 255],
  TIP: [255, 255, 204],
  PURPLE: [145, 140, 178],
  SALMON: [196, 152, 138],
  /** Numbers and texts that are typed. */
  BLUE: [132, 148, 172],
  GREEN: [138, 166, 138],
  YELLOW: [186, 178, 128],
} as const satisfies Record<string, Tint>;
