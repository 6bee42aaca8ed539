import { type Colour, rgb } from '../art/colours.ts';
import type { Pic } from '../art/picture.ts';
import { type FontName, fonts } from './fonts.ts';

export const SW = 320;
export const SH = 200;

export interface BlitOptions {
  scale?: number;
  flip?: boolean;
  /** Maps every colour. */
  tint?: (colour: Colour) => Colour;
}

let order: Uint32Array | undefined;

/** Every pixel of the screen once, in the order in which fades paint them. */
export function fizzleOrder(): Uint32Array {
  if (order) return order;
  order = Uint32Array.from({ length: SW * SH }, (_, index) => index);
  for (let last = order.length - 1, s = 1234567; last > 0; last--) {
    s = (Math.imul(s, 1103515245) + 12345) >>> 0;
    const other = s % (last + 1);
    const kept = order[last]!;
    order[last] = order[other]!;
    order[other] = kept;
  }
  return order;
}

/** The frame buffer: one packed colour a pixel, row by row, and what draws flat things into it. */
export class Screen {
  readonly fb = new Uint32Array(SW * SH);

  fizzleOrder(): Uint32Array {
    return fizzleOrder();
  }

  fill(x: number, y: number, w: number, h: number, colour: Colour): void {
    const right = Math.min(SW, x + w);
    const bottom = Math.min(SH, y + h);
    const left = Math.max(0, x);
    for (let row = Math.max(0, y); row < bottom; row++) {
      if (right > left) this.fb.fill(colour, row * SW + left, row * SW + right);
    }
  }

  /** One line around a rectangle: light at the top and left, dark at the bottom and right. */
  bevel(x: number, y: number, w: number, h: number, light: Colour, dark: Colour): void {
    this.fill(x, y, w, 1, light);
    this.fill(x, y, 1, h, light);
    this.fill(x, y + h - 1, w, 1, dark);
    this.fill(x + w - 1, y, 1, h, dark);
  }

  blit(pic: Pic, x: number, y: number, { scale = 1, flip = false, tint }: BlitOptions = {}): void {
    const width = Math.round(pic.w * scale);
    const height = Math.round(pic.h * scale);
    const left = Math.trunc(x);
    const top = Math.trunc(y);
    for (let i = Math.max(0, -top); i < height && top + i < SH; i++) {
      const row = Math.min(pic.h - 1, Math.floor(i / scale)) * pic.w;
      for (let j = Math.max(0, -left); j < width && left + j < SW; j++) {
        const column = Math.min(pic.w - 1, Math.floor(j / scale));
        const colour = pic.px[row + (flip ? pic.w - 1 - column : column)]!;
        if (colour) this.fb[(top + i) * SW + left + j] = tint ? tint(colour) : colour;
      }
    }
  }

  textWidth(text: string, font: FontName = 'small'): number {
    let width = 0;
    for (const character of text) width += fonts[font].glyph(character)?.advance ?? 0;
    return Math.max(0, width - 1);
  }

  /** `y` is the first row of a capital; with a shadow colour the text stands out from any ground. */
  text(
    text: string,
    x: number,
    y: number,
    colour: Colour,
    font: FontName = 'small',
    align: 'left' | 'center' = 'left',
    shadow?: Colour,
  ): void {
    const start = align === 'center' ? Math.round(x - this.textWidth(text, font) / 2) : x;
    const depth = font === 'huge' ? 2 : 1;
    if (shadow !== undefined) this.letters(text, start + depth, y + depth, shadow, font);
    this.letters(text, start, y, colour, font);
  }

  private letters(text: string, x: number, y: number, colour: Colour, font: FontName): void {
    let left = x;
    for (const character of text) {
      const glyph = fonts[font].glyph(character);
      if (!glyph) continue;
      const { w, h, top, bits, advance } = glyph;
      for (let at = 0; at < w * h; at++) {
        if (!bits[at]) continue;
        const column = left + (at % w);
        const row = y - top + Math.floor(at / w);
        if (column >= 0 && column < SW && row >= 0 && row < SH) this.fb[row * SW + column] = colour;
      }
      left += advance;
    }
  }
}

export const WHITE = rgb(255, 255, 255);
export const BLACK = rgb(0, 0, 0);
