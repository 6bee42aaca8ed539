/*
 * Paints a title on a plain background in a new raster and returns its pixels as an image.
 */
import { rgb } from './colour.ts';
import { Raster } from './raster.ts';
import type { Image } from './surface.ts';

export function splashPicture(): Image {
  const r = new Raster(420, 240);
  r.rect(0, 0, 420, 240, rgb(40, 52, 66));
  r.text('helv12', 'Meshwright 2.04', 24, 24, rgb(255, 255, 255));
  return { w: r.w, h: r.h, buf: r.buf, flipY: false };
}
