// A saved game keeps a small picture of its frame, as runs of equal colours.
import { Buf } from '../kit/paint/buffer.ts';
import { C } from './palette.ts';

export const THUMB = { w: 80, h: 60, k: 8 } as const;

export function packThumb({ px, w }: Buf): string {
  const bytes: number[] = [];
  for (let at = 0; at < THUMB.w * THUMB.h; at++) {
    const [x, y] = [at % THUMB.w, Math.floor(at / THUMB.w)];
    // One pixel stands for each block of eight by eight, taken two in from its corner. Nothing is
    // averaged, since colours are palette numbers.
    const colour = px[(y * THUMB.k + 2) * w + x * THUMB.k + 2]!;
    const last = bytes.length - 2;
    // A run must fit into one byte, so 300 equal pixels become two pairs, 255 and 45.
    if (last >= 0 && bytes[last + 1] === colour && bytes[last]! < 255) bytes[last]!++;
    else bytes.push(1, colour);
  }
  return btoa(String.fromCharCode(...bytes));
}
export function unpackThumb(text: string): Buf {
  const picture = new Buf(THUMB.w, THUMB.h);
  let bytes: string;
  try {
    bytes = atob(text);
  } catch {
    // Text that is not base64 gives a plain grey picture instead of an error.
    picture.px.fill(C.grey[1]);
    return picture;
  }
  // Stops at a full picture or at a last byte without its partner.
  for (let [at, filled] = [0, 0]; at + 1 < bytes.length && filled < picture.px.length; at += 2) {
    const end = filled + bytes.charCodeAt(at);
    picture.px.fill(bytes.charCodeAt(at + 1), filled, end);
    filled = end;
  }
  return picture;
}
