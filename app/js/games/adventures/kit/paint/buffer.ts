/** A picture of palette indices, row after row; 0 is transparent. */
export class Buf {
  readonly w: number;
  readonly h: number;
  readonly px: Uint8Array;

  constructor(w: number, h: number, fill = 0) {
    // Never below one pixel: a size of 0 or less still gives a 1 by 1 picture, and 6.9 becomes 6.
    this.w = Math.max(1, Math.floor(w));
    this.h = Math.max(1, Math.floor(h));
    this.px = new Uint8Array(this.w * this.h);
    if (fill) this.px.fill(fill);
  }

  get(x: number, y: number): number {
    // The bounds are tested before flooring, so -0.5 is outside and does not slip into column 0.
    // Outside reads as 0, the same as transparent.
    return x < 0 || y < 0 || x >= this.w || y >= this.h ? 0 : this.px[Math.floor(y) * this.w + Math.floor(x)]!;
  }

  set(x: number, y: number, colour: number): void {
    // Without this, x = w would land in the first column of the next row.
    if (x < 0 || y < 0 || x >= this.w || y >= this.h) return;
    this.px[Math.floor(y) * this.w + Math.floor(x)] = colour;
  }

  clone(): Buf {
    const copy = new Buf(this.w, this.h);
    copy.px.set(this.px);
    return copy;
  }
}

/** Which pixels of a rectangle belong to a shape. */
export class Mask {
  readonly x0: number;
  readonly y0: number;
  readonly w: number;
  readonly h: number;
  readonly m: Uint8Array;

  constructor(x0: number, y0: number, w: number, h: number) {
    this.x0 = Math.floor(x0);
    this.y0 = Math.floor(y0);
    // Unlike a picture, a mask may be empty. The corner is rounded down and the size up, each on
    // its own.
    this.w = Math.max(0, Math.ceil(w));
    this.h = Math.max(0, Math.ceil(h));
    this.m = new Uint8Array(this.w * this.h);
  }

  put(x: number, y: number, value: 0 | 1): void {
    const [column, row] = [x - this.x0, y - this.y0];
    // Expects whole coordinates: a fraction makes a fractional index, which a typed array ignores.
    if (column >= 0 && row >= 0 && column < this.w && row < this.h) this.m[row * this.w + column] = value;
  }

  has(x: number, y: number): boolean {
    const [column, row] = [x - this.x0, y - this.y0];
    return column >= 0 && row >= 0 && column < this.w && row < this.h && this.m[row * this.w + column] === 1;
  }

  each(act: (x: number, y: number) => void): void {
    const { m, w, x0, y0 } = this;
    // Turns the index back into a place: with w = 4, at = 6 is column 2 of row 1.
    for (let at = 0; at < m.length; at++) if (m[at]) act(x0 + (at % w), y0 + Math.floor(at / w));
  }

  private where(test: (x: number, y: number) => boolean): Mask {
    // The result keeps this mask's rectangle, so `and` and `minus` can only take pixels away.
    const made = new Mask(this.x0, this.y0, this.w, this.h);
    this.each((x, y) => test(x, y) && made.put(x, y, 1));
    return made;
  }

  and(other: Mask): Mask {
    return this.where((x, y) => other.has(x, y));
  }

  /** Both as one shape: a bent arm has no line in its elbow. */
  or(...others: readonly Mask[]): Mask {
    const all = [this, ...others];
    // The new rectangle spans all the shapes; gaps between them stay 0.
    const [left, top] = [Math.min(...all.map(({ x0 }) => x0)), Math.min(...all.map(({ y0 }) => y0))];
    const [right, bottom] = [Math.max(...all.map(({ x0, w }) => x0 + w)), Math.max(...all.map(({ y0, h }) => y0 + h))];
    const made = new Mask(left, top, right - left, bottom - top);
    for (const one of all) one.each((x, y) => made.put(x, y, 1));
    return made;
  }

  minus(other: Mask): Mask {
    return this.where((x, y) => !other.has(x, y));
  }
}

/** A picture of the frame's size that is painted when it is first needed, and kept. */
export function still(paint: (buf: Buf) => void, w = 320, h = 200): () => Buf {
  let kept: Buf | undefined;
  return () => {
    if (!kept) {
      kept = new Buf(w, h);
      paint(kept);
    }
    // Every call hands out the same picture, so drawing on it changes what later callers get.
    return kept;
  };
}
