import type { Glyph, LetterOptions, PixelFont } from './pixel-font.ts';

/** One colour, or several from top to bottom of each letter. */
export type Ink = string | readonly string[];

type Pen = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

export interface LetteringOptions extends Omit<LetterOptions, 'shadow'> {
  /** The colour of a second print to the right and below. */
  shadow?: string;
  /** The colour of a line all around. */
  edge?: string;
}

const side = 512;

/** Writes on a canvas with the letters of a pixel font. Each is drawn once in each ink and copied from then on. */
export class Lettering {
  readonly font: PixelFont;
  private readonly sheets = new Map<string, Sheet>();

  constructor(font: PixelFont) {
    this.font = font;
  }

  /** Answers where the text ends. `y` is the first row of a capital. */
  draw(pen: Pen, text: string, x: number, y: number, ink: Ink, options: LetteringOptions = {}): number {
    const left = Math.round(this.font.startOf(text, x, options.align));
    const top = Math.round(y);
    const { edge, shadow } = options;
    if (edge) {
      for (let dy = -1; dy <= 1; dy++) {
        for (let dx = -1; dx <= 1; dx++) if (dx || dy) this.print(pen, text, left + dx, top + dy, edge);
      }
    }
    if (shadow) this.print(pen, text, left + this.font.depth, top + this.font.depth, shadow);
    return this.print(pen, text, left, top, ink);
  }

  private print(pen: Pen, text: string, x: number, y: number, ink: Ink): number {
    const key = String(ink);
    let sheet = this.sheets.get(key);
    if (!sheet) this.sheets.set(key, (sheet = new Sheet(ink, this.font.height)));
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

/** All letters of one ink, on as many canvases as they need. */
class Sheet {
  private readonly ink: Ink;
  private readonly height: number;
  private readonly places = new Map<string, readonly [page: OffscreenCanvas, x: number, y: number]>();
  private page: OffscreenCanvas | undefined;
  private x = 0;
  private y = 0;
  private rowHeight = 0;

  constructor(ink: Ink, height: number) {
    this.ink = ink;
    this.height = height;
  }

  copy(pen: Pen, character: string, glyph: Glyph, x: number, y: number): void {
    let place = this.places.get(character);
    if (!place) this.places.set(character, (place = this.add(glyph)));
    pen.drawImage(place[0], place[1], place[2], glyph.w, glyph.h, x, y, glyph.w, glyph.h);
  }

  private colourAt(row: number): string {
    const { ink, height } = this;
    if (typeof ink === 'string') return ink;
    return ink[Math.max(0, Math.min(ink.length - 1, Math.floor((row * ink.length) / height)))]!;
  }

  private add({ w, h, top, bits }: Glyph): readonly [OffscreenCanvas, number, number] {
    if (this.x + w > side) {
      this.x = 0;
      this.y += this.rowHeight;
      this.rowHeight = 0;
    }
    if (!this.page || this.y + h > side) {
      this.page = new OffscreenCanvas(side, side);
      this.x = this.y = this.rowHeight = 0;
    }
    const [left, above] = [this.x, this.y];
    const pen = this.page.getContext('2d')!;
    bits.forEach((bit, at) => {
      if (!bit) return;
      const row = Math.floor(at / w);
      pen.fillStyle = this.colourAt(row - top);
      pen.fillRect(left + (at % w), above + row, 1, 1);
    });
    this.x += w;
    this.rowHeight = Math.max(this.rowHeight, h);
    return [this.page, left, above];
  }
}
