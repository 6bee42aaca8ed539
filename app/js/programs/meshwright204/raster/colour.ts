import { MW204 } from '../mw204.ts';

/** Pixel words: red in the lowest byte, then green, blue and alpha, as the canvas keeps them. */
export const clampByte = (value: number): number => (value <= 0 ? 0 : value >= 255 ? 255 : value | 0);
export const rgb = (red: number, green: number, blue: number): number =>
  (0xff000000 | (clampByte(blue) << 16) | (clampByte(green) << 8) | clampByte(red)) >>> 0;
export const rgbf = (red: number, green: number, blue: number): number => rgb(red * 255, green * 255, blue * 255);

/** The mix of two words, `share` of it the second; the result is opaque. */
export function blend(under: number, over: number, share: number): number {
  const part = (shift: number) => {
    const low = (under >>> shift) & 255;
    return low + (((over >>> shift) & 255) - low) * share;
  };
  return rgb(part(0) + 0.5, part(8) + 0.5, part(16) + 0.5);
}

MW204.rgb = rgb;
MW204.rgbf = rgbf;
MW204.clampByte = clampByte;

declare module '../mw204.ts' {
  interface Suite {
    rgb: typeof rgb;
    rgbf: typeof rgbf;
    clampByte: typeof clampByte;
  }
}
