import { MW204 } from '../mw204.ts';
import { FONT_DATA } from './font-data.ts';

export interface Glyph {
  adv: number;
  w: number;
  h: number;
  /** Where the bitmap's lower left pixel lies from the pen. */
  x: number;
  y: number;
  /** 0 or 1, row by row from the top. */
  bits: Uint8Array;
}

export interface Font {
  name: string;
  ascent: number;
  descent: number;
  glyphs: (Glyph | undefined)[];
}

const fonts = new Map<string, Font>();

/** Each digit of the bitmap holds four pixels, the leftmost in the highest bit; rows follow one another without gaps. */
export function readGlyph(text: string): Glyph | undefined {
  if (!text) return undefined;
  const [adv = 0, w = 0, h = 0, x = 0, y = 0] = text.split(',', 5).map(Number);
  const digits = text.slice(text.lastIndexOf(',') + 1);
  const bits = Uint8Array.from(
    { length: w * h },
    (_, at) => (Number.parseInt(digits[at >> 2] ?? '0', 16) >> (3 - (at & 3))) & 1,
  );
  return { adv, w, h, x, y, bits };
}

export function fontOf(name: string): Font {
  let font = fonts.get(name);
  if (font) return font;
  const data = MW204.FONT_DATA[name];
  const empty: Glyph = { adv: 6, w: 0, h: 0, x: 0, y: 0, bits: new Uint8Array() };
  font = {
    name,
    ascent: data?.ascent ?? 8,
    descent: data?.descent ?? 2,
    glyphs: Array.from({ length: 256 }, (_, code) =>
      code < 32 ? undefined : data ? readGlyph(data.glyphs[code - 32] ?? '') : empty,
    ),
  };
  fonts.set(name, font);
  return font;
}

/** Russian letters have the slots they have in the machine's Russian code page; other codes count modulo 256. */
function slotOf(code: number): number {
  if (code >= 0x410 && code <= 0x44f) return code - 0x350;
  if (code === 0x401) return 0xa8;
  if (code === 0x451) return 0xb8;
  return code & 255;
}

export const glyphOf = (font: Font, code: number): Glyph | undefined => font.glyphs[slotOf(code)] ?? font.glyphs[63];

export function textWidth(name: string, text: string): number {
  const font = fontOf(name);
  let width = 0;
  for (let at = 0; at < text.length; at++) width += glyphOf(font, text.charCodeAt(at))?.adv ?? 0;
  return width;
}

/** The beginning of a text that is no wider than `room`. */
export function fitText(name: string, text: string, room: number): string {
  let end = text.length;
  while (end > 0 && textWidth(name, text.slice(0, end)) > room) end--;
  return text.slice(0, end);
}

MW204.FONT_DATA = FONT_DATA;
MW204.textWidth = textWidth;

declare module '../mw204.ts' {
  interface Suite {
    FONT_DATA: Record<string, { ascent: number; descent: number; glyphs: string[] }>;
    textWidth: typeof textWidth;
  }
}
