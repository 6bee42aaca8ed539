import { createSurface } from '#lib/canvas.ts';

export interface Lettering {
  font: string;
  width: number;
  height: number;
  /** Rows above the line that the letters stand on. */
  ascent: number;
}

export const letterings = {
  large: { font: '16px "Orvane Screen"', width: 8, height: 16, ascent: 12 },
  middle: { font: '14px "Orvane Fixed"', width: 8, height: 14, ascent: 11 },
  small: { font: '11px "Orvane Interface"', width: 8, height: 11, ascent: 9 },
} as const satisfies Record<string, Lettering>;

/** The fonts are needed before the first letter is drawn: later each letter is kept as it was. */
export const loadLetterings = (): Promise<unknown> =>
  Promise.all(Object.values(letterings).map(({ font }) => document.fonts.load(font, 'AЯ').catch(() => {})));

const drawn = new Map<string, Uint8Array>();
let pen: CanvasRenderingContext2D | undefined;

/** The dots of a letter in its cell, row by row. */
export function glyphOf(character: string, { font, width, height, ascent }: Lettering): Uint8Array {
  const key = `${font}${character}`;
  const known = drawn.get(key);
  if (known) return known;
  pen ??= createSurface(8, 16, { willReadFrequently: true }).context;
  pen.clearRect(0, 0, 8, 16);
  pen.font = font;
  pen.fillStyle = '#000';
  const letterWidth = Math.round(pen.measureText(character).width);
  pen.fillText(character, Math.max(0, Math.floor((width - letterWidth) / 2)), ascent);
  const { data } = pen.getImageData(0, 0, width, height);
  const glyph = Uint8Array.from({ length: width * height }, (_, index) => (data[index * 4 + 3]! > 127 ? 1 : 0));
  drawn.set(key, glyph);
  return glyph;
}
