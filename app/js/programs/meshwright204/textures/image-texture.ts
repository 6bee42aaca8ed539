/*
 * Reads a texture's colour from an image. imageAt turns a place into u and v, applies swapping,
 * repeating and cropping, and leaves the reading of pixels to readImage; afterwards it settles
 * alpha and strength. Both write into the texel they are given.
 */
import { clamp } from '#lib/numbers.ts';
import type { Image, Texture } from '../data/types.ts';
import type { Texel } from './patterns.ts';

/** The picture at a place from −1 to 1 on both axes; outside it repeats, ends or stretches its border. */
export function imageAt(texture: Texture, x: number, y: number, texel: Texel): void {
  const { _shown, image: first, extend, xrepeat, yrepeat, crop, imaflag, flipXY } = texture;
  const image = _shown ?? first;
  texel.coloured = true;
  // Cleared first, so a missing image or a place outside gives see-through black.
  texel.r = texel.g = texel.b = texel.alpha = texel.value = 0;
  if (!image?.pix) return;
  let u = (x + 1) / 2;
  let v = (y + 1) / 2;
  // Either setting alone swaps the axes; both together cancel out.
  if (flipXY !== imaflag.rot90) [u, v] = [v, u];
  if (extend === 'repeat') {
    u = (u * xrepeat) % 1;
    v = (v * yrepeat) % 1;
    // The remainder keeps its sign: −0.25 becomes 0.75.
    if (u < 0) u += 1;
    if (v < 0) v += 1;
  }
  u = crop[0] + u * (crop[2] - crop[0]);
  v = crop[1] + v * (crop[3] - crop[1]);
  const outside = u < 0 || u > 1 || v < 0 || v > 1;
  if (outside && extend !== 'extend' && extend !== 'repeat') return;
  readImage(image, clamp(u, 0, 1), clamp(v, 0, 1), imaflag.interpol, extend === 'repeat', texel);
  const grey = Math.max(texel.r, texel.g, texel.b);
  if (imaflag.calcalpha) texel.alpha = grey;
  else if (!imaflag.usealpha) texel.alpha = 1;
  if (imaflag.negalpha) texel.alpha = 1 - texel.alpha;
  texel.value = (texel.r + texel.g + texel.b) / 3;
}

/** The colour of an image at (u, v), v upwards; between its pixels the colours are mixed. */
export function readImage(image: Image, u: number, v: number, mixed: boolean, wraps: boolean, texel: Texel): void {
  const { w, h, buf, flipY } = image.pix!;
  // Colours sit at pixel centres, hence the half: for u 0.5 and width 4, px is 1.5, which mixes
  // pixels 1 and 2 equally.
  const px = u * w - (mixed ? 0.5 : 0);
  const py = (flipY ? v : 1 - v) * h - (mixed ? 0.5 : 0);
  const left = Math.floor(px);
  const top = Math.floor(py);
  const right = mixed ? px - left : 0;
  const down = mixed ? py - top : 0;
  // Adding the size first turns −1 into the last pixel when wrapping.
  const inside = (at: number, size: number) => (wraps ? (at + size) % size : at < 0 ? 0 : at >= size ? size - 1 : at);
  texel.r = texel.g = texel.b = texel.alpha = 0;
  for (let corner = 0; corner < (mixed ? 4 : 1); corner++) {
    const dx = corner & 1;
    const dy = corner >> 1;
    const share = ((dx ? right : 1 - right) * (dy ? down : 1 - down)) / 255;
    if (share === 0) continue;
    // Red is in the lowest byte and alpha in the highest.
    const word = buf[inside(top + dy, h) * w + inside(left + dx, w)]!;
    texel.r += (word & 255) * share;
    texel.g += ((word >>> 8) & 255) * share;
    texel.b += ((word >>> 16) & 255) * share;
    texel.alpha += (word >>> 24) * share;
  }
}
