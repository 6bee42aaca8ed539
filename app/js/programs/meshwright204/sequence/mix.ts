import type { Image } from '../raster/surface.ts';
import type { Effect } from './strips.ts';

/** Two values from 0 to 255 and how far the effect is, from 0 to 1. */
const parts: Partial<Record<Effect, (from: number, to: number, share: number) => number>> = {
  cross: (from, to, share) => from + (to - from) * share,
  // Light mixes like this: the middle of a cross is not darker than its ends.
  gamcross: (from, to, share) => Math.sqrt(from * from * (1 - share) + to * to * share),
  add: (from, to, share) => Math.min(255, from + to * share),
  sub: (from, to, share) => Math.max(0, from - to * share),
  mul: (from, to, share) => from * (1 - share) + ((from * to) / 255) * share,
};

/** One picture made of two of the same size. */
export function mixImages(effect: Effect, from: Image, to: Image, share: number): Image {
  const { w, h } = from;
  const buf = new Uint32Array(w * h);
  const part = parts[effect];
  const edge = share * w;
  for (let at = 0; at < buf.length; at++) {
    const [a, b] = [from.buf[at]!, to.buf[at]!];
    if (effect === 'wipe') buf[at] = at % w < edge ? b : a;
    else {
      const over = effect === 'alphaover' ? b >>> 24 : 0;
      const channel = (shift: number) => {
        const [low, high] = [(a >>> shift) & 255, (b >>> shift) & 255];
        return part ? part(low, high, share) : low + ((high - low) * over) / 255;
      };
      buf[at] = (0xff000000 | (channel(16) << 16) | (channel(8) << 8) | channel(0)) >>> 0;
    }
  }
  return { w, h, buf, flipY: false };
}

export function plainImage(w: number, h: number, [red, green, blue]: readonly number[]): Image {
  const word = (0xff000000 | ((blue! * 255) << 16) | ((green! * 255) << 8) | (red! * 255)) >>> 0;
  return { w, h, buf: new Uint32Array(w * h).fill(word), flipY: false };
}

/** A picture brought to another size, its rows from the top. */
export function fitImage({ w: fromW, h: fromH, buf: from, flipY }: Image, w: number, h: number): Image {
  const buf = new Uint32Array(w * h);
  for (let y = 0; y < h; y++) {
    const row = Math.floor((y * fromH) / h);
    const start = (flipY ? fromH - 1 - row : row) * fromW;
    for (let x = 0; x < w; x++) buf[y * w + x] = from[start + Math.floor((x * fromW) / w)]!;
  }
  return { w, h, buf, flipY: false };
}
