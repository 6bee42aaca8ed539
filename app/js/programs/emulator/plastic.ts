/*
 * Draws a small cartridge in hard pixels, from the back to the front: outline, body with lit and
 * shaded sides, grooves, contacts, and the label last. The colours follow the console of the
 * entry, the label its id. Setting the size also clears the canvas, so the same one can be drawn
 * on again.
 */
import { filler } from '#lib/canvas.ts';
import type { CartridgeEntry } from '#shell/cartridges.ts';
import { paintOnce } from './kit/pictures.ts';
import { labels } from './labels.ts';

interface Plastic {
  light: string;
  face: string;
  shade: string;
  edge: string;
}

const plastics: Record<CartridgeEntry['sys'], Plastic> = {
  vantor: { light: '#f8e070', face: '#e0b830', shade: '#a88018', edge: '#584008' },
  korvo: { light: '#686c78', face: '#383c48', shade: '#20232c', edge: '#08090c' },
  talvix: { light: '#e8e8f0', face: '#b8b8c8', shade: '#8888a0', edge: '#383848' },
  pocketra: { light: '#d8d8d0', face: '#a8a8a0', shade: '#787870', edge: '#303030' },
};

export const cartridgeWidth = 52;
export const cartridgeHeight = 46;
const label = { x: 6, y: 5, width: 40, height: 27 };

/** A cartridge as it stands on the shelf, its label to the front. */
export function drawCartridge(canvas: HTMLCanvasElement, entry: CartridgeEntry): void {
  canvas.width = cartridgeWidth;
  canvas.height = cartridgeHeight;
  const context = canvas.getContext('2d');
  if (!context) return;
  const { light, face, shade, edge } = plastics[entry.sys];
  const fill = filler(context);
  const right = cartridgeWidth - 1;
  const bottom = cartridgeHeight - 4;
  fill(edge, 1, 0, right - 1, bottom + 1);
  // Two crossed rectangles leave out the four corner pixels, which makes the corners look round.
  fill(edge, 0, 1, right + 1, bottom - 1);
  fill(face, 1, 1, right - 1, bottom - 1);
  fill(light, 1, 1, right - 1, 1);
  fill(light, 1, 1, 1, bottom - 1);
  fill(shade, right - 1, 2, 1, bottom - 2);
  fill(shade, 2, bottom - 1, right - 2, 1);
  for (let groove = 0; groove < 3; groove++) {
    fill(shade, 5, 35 + groove * 2, right - 9, 1);
    fill(light, 5, 36 + groove * 2, right - 9, 1);
  }
  fill(edge, 6, bottom + 1, right - 11, 3); // The contacts.
  // Twelve contacts, from x 8 to x 41.
  for (let contact = 8; contact < right - 7; contact += 3) fill('#d8b040', contact, bottom + 1, 2, 2);
  fill(edge, label.x - 1, label.y - 1, label.width + 2, label.height + 2);
  fill('#fff', label.x, label.y, label.width, label.height);
  const paint = labels[entry.id];
  // Without a painter the label stays blank white.
  if (!paint) return;
  // On its own canvas the painter counts from 0, 0, and whatever goes past 40 by 27 is cut off.
  const picture = paintOnce(label.width, label.height, paint);
  context.drawImage(picture, label.x, label.y);
}
