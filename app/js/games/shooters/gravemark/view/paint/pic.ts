/** A palette picture, row by row; 0 is transparent. */
export class Pic {
  readonly w: number;
  readonly h: number;
  readonly px: Uint8Array;
  /** The point that stands where the thing stands. */
  ox = 0;
  oy = 0;
  /** An extra shift when drawn. */
  dx = 0;
  dy = 0;

  constructor(w: number, h: number) {
    this.w = w;
    this.h = h;
    this.px = new Uint8Array(w * h);
  }

  /**
   * Outside the picture reads as 0, the same as transparent.
   */
  get(x: number, y: number): number {
    return x < 0 || y < 0 || x >= this.w || y >= this.h ? 0 : this.px[y * this.w + x]!;
  }

  /**
   * Writes outside are dropped, so a painter may run over the edges without clipping first.
   */
  set(x: number, y: number, colour: number): void {
    if (x >= 0 && y >= 0 && x < this.w && y < this.h) this.px[y * this.w + x] = colour;
  }

  /**
   * Goes row by row from the top. Painters draw random numbers inside the callback, so another
   * order would change their texture.
   */
  fill(colour: (x: number, y: number) => number): this {
    for (let y = 0; y < this.h; y++) for (let x = 0; x < this.w; x++) this.px[y * this.w + x] = colour(x, y);
    return this;
  }

  rect(x: number, y: number, w: number, h: number, colour: number | ((x: number, y: number) => number)): this {
    for (let row = y; row < y + h; row++) {
      for (let column = x; column < x + w; column++) {
        this.set(column, row, typeof colour === 'number' ? colour : colour(column, row));
      }
    }
    return this;
  }

  /** Makes a pixel lighter or darker within its ramp. */
  tint(x: number, y: number, amount: number): void {
    // A transparent pixel must be skipped, as shift would lift its shade from 0 to 1 and make it
    // visible.
    const colour = this.get(x, y);
    if (colour) this.set(x, y, shift(colour, amount));
  }

  origin(ox: number, oy: number): this {
    this.ox = ox;
    this.oy = oy;
    return this;
  }

  copy(): Pic {
    const other = new Pic(this.w, this.h).origin(this.ox, this.oy);
    other.px.set(this.px);
    other.dx = this.dx;
    other.dy = this.dy;
    return other;
  }
}

/**
 * The shade stops at 1 and 15, so it cannot spill into the next ramp: 0x1e plus 3 gives 0x1f, not
 * 0x21.
 */
export const shift = (colour: number, amount: number): number =>
  (colour & 0xf0) | Math.max(1, Math.min(15, Math.round((colour & 15) + amount)));
