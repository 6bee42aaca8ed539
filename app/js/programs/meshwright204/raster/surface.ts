import { blend } from './colour.ts';
import { fontOf, glyphOf } from './font.ts';

export interface Image {
  w: number;
  h: number;
  buf: Uint32Array;
  /** Whether row 0 of `buf` is the picture's bottom row. */
  flipY: boolean;
}

/** A colour as three numbers from 0 to 255. */
export type Tint = readonly [number, number, number];

const FAR = 100_000;
/** The icon sheet's neutral grey: a tint of this colour leaves an icon as it was drawn. */
const NEUTRAL = 153;

/** The frame buffer and everything flat that is drawn into it. Coordinates begin at the lower left. */
export class Surface {
  w = 1;
  h = 1;
  data = new Uint8ClampedArray(4);
  buf = new Uint32Array(1);
  cx1 = 0;
  cy1 = 0;
  cx2 = 0;
  cy2 = 0;
  icons: Image | null = null;
  private clips: [number, number, number, number][] = [];

  resize(w: number, h: number): void {
    this.w = Math.max(1, Math.floor(w) || 1);
    this.h = Math.max(1, Math.floor(h) || 1);
    const memory = new ArrayBuffer(this.w * this.h * 4);
    this.data = new Uint8ClampedArray(memory);
    this.buf = new Uint32Array(memory);
    this.icons = null;
    this.resetClip();
  }

  setIcons(icons: Image): void {
    this.icons = icons;
  }

  resetClip(): void {
    this.clips = [];
    this.cx1 = this.cy1 = 0;
    this.cx2 = this.w - 1;
    this.cy2 = this.h - 1;
  }

  /** Narrows the clip rectangle; the bounds belong to it. */
  pushClip(x1: number, y1: number, x2: number, y2: number): void {
    this.clips.push([this.cx1, this.cy1, this.cx2, this.cy2]);
    this.cx1 = Math.max(this.cx1, Math.ceil(x1));
    this.cy1 = Math.max(this.cy1, Math.ceil(y1));
    this.cx2 = Math.min(this.cx2, Math.floor(x2));
    this.cy2 = Math.min(this.cy2, Math.floor(y2));
  }

  popClip(): void {
    const clip = this.clips.pop();
    if (clip) [this.cx1, this.cy1, this.cx2, this.cy2] = clip;
  }

  px(x: number, y: number, colour: number): void {
    if (x < this.cx1 || x > this.cx2 || y < this.cy1 || y > this.cy2) return;
    this.buf[(this.h - 1 - y) * this.w + x] = colour;
  }

  hline(x1: number, x2: number, y: number, colour: number): void {
    if (x1 > x2) [x1, x2] = [x2, x1];
    this.rect(x1, y, x2 + 1, y + 1, colour);
  }

  vline(x: number, y1: number, y2: number, colour: number): void {
    if (y1 > y2) [y1, y2] = [y2, y1];
    this.rect(x, y1, x + 1, y2 + 1, colour);
  }

  /** Fills from the first corner up to, not including, the second; the corners may come in either order. */
  rect(x1: number, y1: number, x2: number, y2: number, colour: number): void {
    const left = Math.max(this.cx1, Math.ceil(Math.min(x1, x2)));
    const right = Math.min(this.cx2, Math.ceil(Math.max(x1, x2)) - 1);
    const low = Math.max(this.cy1, Math.ceil(Math.min(y1, y2)));
    const high = Math.min(this.cy2, Math.ceil(Math.max(y1, y2)) - 1);
    if (right < left) return;
    for (let y = low; y <= high; y++) {
      const row = (this.h - 1 - y) * this.w;
      this.buf.fill(colour, row + left, row + right + 1);
    }
  }

  rectBlend(x1: number, y1: number, x2: number, y2: number, colour: number, alpha: number): void {
    const left = Math.max(this.cx1, Math.ceil(Math.min(x1, x2)));
    const right = Math.min(this.cx2, Math.ceil(Math.max(x1, x2)) - 1);
    const low = Math.max(this.cy1, Math.ceil(Math.min(y1, y2)));
    const high = Math.min(this.cy2, Math.ceil(Math.max(y1, y2)) - 1);
    for (let y = low; y <= high; y++) {
      const row = (this.h - 1 - y) * this.w;
      for (let at = row + left; at <= row + right; at++) this.buf[at] = blend(this.buf[at]!, colour, alpha);
    }
  }

  /** The outline of a rectangle to which both corners belong. */
  frame(x1: number, y1: number, x2: number, y2: number, colour: number): void {
    this.hline(x1, x2, y1, colour);
    this.hline(x1, x2, y2, colour);
    this.vline(x1, y1, y2, colour);
    this.vline(x2, y1, y2, colour);
  }

  /** The part of a segment inside the clip rectangle widened by a pixel, or null. */
  clipSeg(x1: number, y1: number, x2: number, y2: number): [number, number, number, number] | null {
    const dx = x2 - x1;
    const dy = y2 - y1;
    let from = 0;
    let to = 1;
    const sides = [
      [-dx, x1 - (this.cx1 - 1)],
      [dx, this.cx2 + 1 - x1],
      [-dy, y1 - (this.cy1 - 1)],
      [dy, this.cy2 + 1 - y1],
    ] as const;
    for (const [step, room] of sides) {
      if (step === 0) {
        if (room < 0) return null;
      } else if (step < 0) from = Math.max(from, room / step);
      else to = Math.min(to, room / step);
    }
    return from > to ? null : [x1 + from * dx, y1 + from * dy, x1 + to * dx, y1 + to * dy];
  }

  /** Pixel n of the line is drawn where bit n mod 16 of the stipple is set; 0 draws all. */
  line(x1: number, y1: number, x2: number, y2: number, colour: number, stipple = 0): void {
    if (!Number.isFinite(x1 + y1 + x2 + y2)) return;
    if (Math.max(Math.abs(x1), Math.abs(y1), Math.abs(x2), Math.abs(y2)) > FAR) {
      const inside = this.clipSeg(x1, y1, x2, y2);
      if (!inside) return;
      [x1, y1, x2, y2] = inside;
    }
    let x = Math.round(x1);
    let y = Math.round(y1);
    const endX = Math.round(x2);
    const endY = Math.round(y2);
    if (Math.max(x, endX) < this.cx1 || Math.min(x, endX) > this.cx2) return;
    if (Math.max(y, endY) < this.cy1 || Math.min(y, endY) > this.cy2) return;
    const dx = Math.abs(endX - x);
    const dy = -Math.abs(endY - y);
    const stepX = x < endX ? 1 : -1;
    const stepY = y < endY ? 1 : -1;
    let error = dx + dy;
    for (let n = 0; ; n++) {
      if (stipple === 0 || (stipple >> (n & 15)) & 1) this.px(x, y, colour);
      if (x === endX && y === endY) return;
      const twice = 2 * error;
      if (twice >= dy) {
        error += dy;
        x += stepX;
      }
      if (twice <= dx) {
        error += dx;
        y += stepY;
      }
    }
  }

  /** Writes on the baseline `y` and gives the x at which the text ends. */
  text(fontName: string, text: string, x: number, y: number, colour: number): number {
    const font = fontOf(fontName);
    let pen = Math.round(x);
    const base = Math.round(y);
    for (let at = 0; at < text.length; at++) {
      const glyph = glyphOf(font, text.charCodeAt(at));
      if (!glyph) continue;
      const { w, h, bits } = glyph;
      for (let row = 0, bit = 0; row < h; row++)
        for (let column = 0; column < w; column++, bit++)
          if (bits[bit]) this.px(pen + glyph.x + column, base + glyph.y + h - 1 - row, colour);
      pen += glyph.adv;
    }
    return pen;
  }

  /** An icon of the sheet, 15 × 16, its lower left pixel at (x, y). */
  icon(column: number, row: number, x: number, y: number, tint: Tint = [NEUTRAL, NEUTRAL, NEUTRAL]): void {
    const sheet = this.icons;
    if (!sheet) return;
    const left = Math.round(x);
    const low = Math.round(y);
    const fromX = 3 + 20 * column;
    const fromY = 34 + 21 * (9 - row);
    const [red, green, blue] = tint;
    for (let r = 0; r < 16; r++) {
      for (let c = 0; c < 15; c++) {
        const word = sheet.buf[(fromY + r) * sheet.w + fromX + c]!;
        const part = (shift: number, by: number) => Math.min(255, (((word >>> shift) & 255) * by) / NEUTRAL) | 0;
        this.px(left + c, low + 15 - r, 0xff000000 | (part(16, blue) << 16) | (part(8, green) << 8) | part(0, red));
      }
    }
  }

  /** With the alpha key, pixels of less than half alpha are left out. */
  blit(image: Image, x: number, y: number, zoom = 1, alphaKey = false): void {
    const left = Math.round(x);
    const low = Math.round(y);
    const width = Math.floor(image.w * zoom);
    const height = Math.floor(image.h * zoom);
    const firstColumn = Math.max(0, this.cx1 - left);
    const lastColumn = Math.min(width - 1, this.cx2 - left);
    for (let r = Math.max(0, this.cy1 - low); r < height && low + r <= this.cy2; r++) {
      const fromBottom = Math.min(image.h - 1, Math.floor(r / zoom));
      const from = (image.flipY ? fromBottom : image.h - 1 - fromBottom) * image.w;
      const to = (this.h - 1 - low - r) * this.w + left;
      for (let k = firstColumn; k <= lastColumn; k++) {
        const word = image.buf[from + Math.min(image.w - 1, Math.floor(k / zoom))]!;
        if (!alphaKey || word >>> 31) this.buf[to + k] = word | 0xff000000;
      }
    }
  }
}
