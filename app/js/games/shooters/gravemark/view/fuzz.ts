import type { Renderer } from './renderer.ts';

/** Somebody half seen: the colour of a neighbouring row, at half its brightness. */
export function fuzzed({ fb, W }: Pick<Renderer, 'fb' | 'W'>, at: number, moment: number): number {
  const beside = fb[at + (moment % 4 === 0 ? -W : W)] || fb[at]!;
  return (0xff000000 | ((beside >> 1) & 0x7f7f7f)) >>> 0;
}
