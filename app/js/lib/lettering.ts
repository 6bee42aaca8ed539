import { createSurface, type Surface } from './canvas.ts';
import type { Glyph, LetterOptions, PixelFont } from './pixel-font.ts';

interface Options extends Omit<LetterOptions, 'shadow'> {
  /** The colour of a second print to the right and below. */
  shadow?: string;
}

const side = 512;

/** Writes on a canvas with the letters of a pixel font. Each is drawn once in each colour and copied from then on. */
export class Lettering {
  readonly font: PixelFont;
  private readonly sheets = new Map<string, Sheet>();

  constructor(font: PixelFont) {
    this.font = font;
  }

  /** Answers where the text ends. `y` is the first row of a capital. */
  draw(
    pen: CanvasRenderingContext2D,
    text: string,
    x: number,
    y: number,
    colour: string,
    options: Options = {},
  ): number {
    const start = Math.round(this.font.startOf(text, x, options.align));
    const { depth } = this.font;
    if (options.shadow) this.print(pen, text, start + depth, Math.round(y) + depth, options.shadow);
    return this.print(pen, text, start, Math.round(y), colour);
  }

  private print(pen: CanvasRenderingContext2D, text: string, x: number, y: number, colour: string): number {
    let sheet = this.sheets.get(colour);
    if (!sheet) this.sheets.set(colour, (sheet = new Sheet(colour)));
    let left = x;
    for (const character of text) {
      const glyph = this.font.glyph(character);
      if (!glyph) continue;
      if (glyph.w) sheet.copy(pen, character, glyph, left, y - glyph.top);
      left += glyph.advance;
    }
    return left;
  }
}

/** All letters of one colour, on as many canvases as they need. */
class Sheet {
  private readonly colour: string;
  private readonly places = new Map<string, readonly [page: HTMLCanvasElement, x: number, y: number]>();
  private page: Surface | undefined;
  private x = 0;
  private y = 0;
  private rowHeight = 0;

  constructor(colour: string) {
    this.colour = colour;
  }

  copy(pen: CanvasRenderingContext2D, character: string, glyph: Glyph, x: number, y: number): void {
    let place = this.places.get(character);
    if (!place) this.places.set(character, (place = this.add(glyph)));
    pen.drawImage(place[0], place[1], place[2], glyph.w, glyph.h, x, y, glyph.w, glyph.h);
  }

  private add({ w, h, bits }: Glyph): readonly [HTMLCanvasElement, number, number] {
    if (this.x + w > side) {
      this.x = 0;
      this.y += this.rowHeight;
      this.rowHeight = 0;
    }
    if (!this.page || this.y + h > side) {
      this.page = createSurface(side, side);
      this.x = this.y = this.rowHeight = 0;
    }
    const [left, top] = [this.x, this.y];
    const { canvas, context } = this.page;
    context.fillStyle = this.colour;
    bits.forEach((bit, at) => {
      if (bit) context.fillRect(left + (at % w), top + Math.floor(at / w), 1, 1);
    });
    this.x += w;
    this.rowHeight = Math.max(this.rowHeight, h);
    return [canvas, left, top];
  }
}
