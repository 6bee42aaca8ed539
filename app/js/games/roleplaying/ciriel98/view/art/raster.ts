/** Thresholds from 0 to 15, by which two colours are mixed in a pattern. */
export const BAYER = [0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5] as const;
/**
 * The pattern repeats every 4 pixels, and the mask also works below zero, where -1 becomes 3. For
 * x 6 and y 5 it reads entry 6, which is 14.
 */
export const threshold = (x: number, y: number): number => BAYER[(y & 3) * 4 + (x & 3)]!;

/**
 * Drawing asks for a colour at every single pixel, so each string is parsed once and kept.
 */
const parsed = new Map<string, readonly [number, number, number]>();
/**
 * Takes #rgb or #rrggbb, without opacity digits. Callers share the stored triple, so it must not
 * be changed.
 */
export function rgb(colour: string): readonly [number, number, number] {
  let found = parsed.get(colour);
  if (!found) {
    // Every sign but the # is doubled: #fa0 becomes #ffaa00.
    const hex = colour.length === 4 ? colour.replace(/[^#]/g, '$&$&') : colour;
    const value = Number.parseInt(hex.slice(1), 16);
    found = [(value >> 16) & 255, (value >> 8) & 255, value & 255];
    parsed.set(colour, found);
  }
  return found;
}

type Point = readonly [x: number, y: number];

/** A picture of pixels. Everything small in the game is made of these. */
export class Raster {
  readonly w: number;
  readonly h: number;
  /**
   * Four bytes for each pixel, row after row, all zero and so transparent at first.
   */
  readonly data: Uint8ClampedArray<ArrayBuffer>;

  constructor(w: number, h: number) {
    this.w = w;
    this.h = h;
    this.data = new Uint8ClampedArray(w * h * 4);
  }

  set(x: number, y: number, colour: string): void {
    const [column, row] = [Math.round(x), Math.round(y)];
    // Pixels outside are dropped, so shapes may hang over the edge; without this a column too far
    // right would land in the next row.
    if (column < 0 || row < 0 || column >= this.w || row >= this.h) return;
    const at = (row * this.w + column) * 4;
    const [r, g, b] = rgb(colour);
    this.data[at] = r;
    this.data[at + 1] = g;
    this.data[at + 2] = b;
    this.data[at + 3] = 255;
  }

  rect(x: number, y: number, w: number, h: number, colour: string): void {
    for (let row = 0; row < h; row++) for (let column = 0; column < w; column++) this.set(x + column, y + row, colour);
  }

  ellipse(x: number, y: number, rx: number, ry: number, colour: string): void {
    for (let row = -Math.ceil(ry); row <= ry; row++) {
      // With a fractional ry the first row lies outside the ellipse, and the clamp to 0 saves the
      // root from NaN. An ry of 0 gives a flat line of half width rx.
      const half = rx * Math.sqrt(Math.max(0, 1 - (row / (ry || 1)) ** 2));
      for (let column = -Math.round(half); column <= Math.round(half); column++) this.set(x + column, y + row, colour);
    }
  }

  /** A stroke through the middle point, as a quadratic curve bends there. */
  curve([x0, y0]: Point, [x1, y1]: Point, [x2, y2]: Point, width: number, colour: string): void {
    const length = Math.hypot(x1 - x0, y1 - y0) + Math.hypot(x2 - x1, y2 - y1);
    // The two legs are never shorter than the curve, so there are on average at least 1.5 steps to
    // a pixel.
    const count = Math.max(2, Math.ceil(length * 1.5));
    const off = (width - 1) / 2;
    for (let at = 0; at <= count; at++) {
      const t = at / count;
      // The middle point pulls the stroke without being reached: from (0,0) by (10,20) to (20,0)
      // it passes (10,10).
      const x = (1 - t) ** 2 * x0 + 2 * t * (1 - t) * x1 + t * t * x2;
      const y = (1 - t) ** 2 * y0 + 2 * t * (1 - t) * y1 + t * t * y2;
      for (let row = 0; row < width; row++)
        for (let column = 0; column < width; column++) this.set(x - off + column, y - off + row, colour);
    }
  }

  dither(x: number, y: number, w: number, h: number, colours: readonly string[]): void {
    for (let row = 0; row < h; row++) {
      // As row stays below h, depth stays below the last index, so the next colour always exists.
      const depth = (row / h) * (colours.length - 1);
      for (let column = 0; column < w; column++) {
        // At a depth of 0.25 this compares 4 with the thresholds, so 4 of 16 pixels take the next
        // colour.
        const isNext = (depth % 1) * 16 > threshold(x + column, y + row);
        this.set(x + column, y + row, colours[Math.floor(depth) + Number(isNext)]!);
      }
    }
  }

  /** A dark line around everything that is there. */
  outline(colour: string): this {
    // The bounds matter: x - 1 at the left edge would otherwise read the end of the row above.
    const isSet = (x: number, y: number) =>
      x >= 0 && y >= 0 && x < this.w && y < this.h && this.data[(y * this.w + x) * 4 + 3]! > 0;
    // The edge is gathered before it is drawn, or each new pixel would count as part of the figure
    // and the line would spread. Only empty pixels get it, so a figure needs a free pixel around
    // it for a full outline.
    const edge: Point[] = [];
    for (let y = 0; y < this.h; y++) {
      for (let x = 0; x < this.w; x++) {
        if (!isSet(x, y) && (isSet(x - 1, y) || isSet(x + 1, y) || isSet(x, y - 1) || isSet(x, y + 1)))
          edge.push([x, y]);
      }
    }
    for (const [x, y] of edge) this.set(x, y, colour);
    return this;
  }

  /**
   * Each call copies the pixels to a new canvas; later changes to the raster don't show there.
   */
  canvas(): HTMLCanvasElement {
    const canvas = document.createElement('canvas');
    Object.assign(canvas, { width: this.w, height: this.h });
    canvas.getContext('2d')!.putImageData(new ImageData(this.data, this.w, this.h), 0, 0);
    return canvas;
  }
}
