import { imageCanvas } from '../files/pictures.ts';
import { clampByte } from '../raster/colour.ts';
import type { Image } from '../raster/surface.ts';
import type { RenderResult } from './painter.ts';

/** The picture as it is shown and saved: from the top row down. */
export function toImage({ W, H, img }: RenderResult): Image {
  const buf = new Uint32Array(W * H);
  for (let y = 0; y < H; y++) {
    let from = (H - 1 - y) * W * 4;
    for (let at = y * W; at < (y + 1) * W; at++, from += 4) {
      const red = clampByte(img[from]! * 255);
      const green = clampByte(img[from + 1]! * 255);
      const blue = clampByte(img[from + 2]! * 255);
      buf[at] = (clampByte(img[from + 3]! * 255) << 24) | (blue << 16) | (green << 8) | red;
    }
  }
  return { w: W, h: H, buf, flipY: false };
}

/** A new canvas that holds the image, fully opaque. */
export const imageToCanvas = (image: Image): HTMLCanvasElement => imageCanvas(image);
