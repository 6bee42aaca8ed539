import { type FontName, fonts } from '#lib/pixel-font.ts';
import { type Colour, Picture, scattered } from '#lib/pixels.ts';

export const SW = 320;
export const SH = 200;

let order: Uint32Array | undefined;

/** Every pixel of the screen once, in the order in which fades paint them. */
export const fizzleOrder = (): Uint32Array => (order ??= scattered(SW * SH));

/** What the game draws into, and writes on. */
export class Screen extends Picture {
  constructor() {
    super(SW, SH);
  }

  /** The frame: a packed colour for each pixel, row by row. */
  get fb(): Uint32Array {
    return this.px;
  }

  fill(x: number, y: number, w: number, h: number, colour: Colour): void {
    this.rect(x, y, w, h, colour);
  }

  fizzleOrder(): Uint32Array {
    return fizzleOrder();
  }

  textWidth(text: string, font: FontName = 'small'): number {
    return fonts[font].measure(text);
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
    fonts[font].draw(this, text, x, y, colour, { align, shadow });
  }
}
