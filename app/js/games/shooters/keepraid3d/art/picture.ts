/*
 * Holds a picture in one array of packed colours with the steps to draw on it, and offers sets of
 * pictures that are painted on demand. The shapes all end in `set`, which drops whatever falls
 * outside, so they need no clipping of their own. Drawing changes the picture in place and returns
 * it for chaining; `clone` gives an independent one.
 */
import type { Colour } from './colours.ts';

type Point = readonly [x: number, y: number];

/** A picture of packed colours, row by row; 0 is transparent. Pixels outside are ignored. */
export class Pic {
  readonly w: number;
  readonly h: number;
  readonly px: Uint32Array;

  /**
   * A given `px` is kept, not copied, and must hold w · h entries.
   */
  constructor(w: number, h: number, px = new Uint32Array(w * h)) {
    this.w = w;
    this.h = h;
    this.px = px;
  }

  /**
   * Needs whole coordinates: a fractional index finds nothing in a typed array, whereas `set`
   * rounds down.
   */
  get(x: number, y: number): Colour {
    return x < 0 || y < 0 || x >= this.w || y >= this.h ? 0 : this.px[y * this.w + x]!;
  }

  set(x: number, y: number, colour: Colour): this {
    const column = Math.floor(x);
    const row = Math.floor(y);
    if (column >= 0 && row >= 0 && column < this.w && row < this.h) this.px[row * this.w + column] = colour;
    return this;
  }

  rect(x: number, y: number, w: number, h: number, colour: Colour): this {
    for (let row = y; row < y + h; row++) {
      for (let column = x; column < x + w; column++) this.set(column, row, colour);
    }
    return this;
  }

  line(x0: number, y0: number, x1: number, y1: number, colour: Colour): this {
    // At least one step, so that a line of a single point does not divide by zero.
    const steps = Math.max(1, Math.ceil(Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0))));
    for (let step = 0; step <= steps; step++) {
      this.set(Math.round(x0 + ((x1 - x0) * step) / steps), Math.round(y0 + ((y1 - y0) * step) / steps), colour);
    }
    return this;
  }

  /** `colour` gets the pixel and its offsets from the centre, relative to the radii. */
  ellipse(
    cx: number,
    cy: number,
    rx: number,
    ry: number,
    colour: (x: number, y: number, dx: number, dy: number) => Colour,
  ): this {
    for (let y = Math.floor(cy - ry); y <= cy + ry; y++) {
      for (let x = Math.floor(cx - rx); x <= cx + rx; x++) {
        // Measured from the middle of the pixel: with cx = 4 and rx = 2, columns 2 to 5 can be
        // filled, while 6 is out at dx = 1.25.
        const dx = (x + 0.5 - cx) / rx;
        const dy = (y + 0.5 - cy) / ry;
        if (dx * dx + dy * dy <= 1) this.set(x, y, colour(x, y, dx, dy));
      }
    }
    return this;
  }

  poly(points: readonly Point[], colour: Colour | ((x: number, y: number) => Colour)): this {
    const rows = points.map(([, y]) => y);
    for (let y = Math.floor(Math.min(...rows)); y <= Math.max(...rows); y++) {
      const cuts: number[] = [];
      points.forEach(([x0, y0], index) => {
        const [x1, y1] = points[(index + 1) % points.length]!;
        const middle = y + 0.5;
        // A corner exactly on the middle line counts the same way for both of its edges, so cuts
        // come in pairs. A level edge is skipped, which avoids a division by zero.
        if (y0 > middle !== y1 > middle) cuts.push(x0 + ((middle - y0) / (y1 - y0)) * (x1 - x0));
      });
      cuts.sort((a, b) => a - b);
      for (let cut = 0; cut + 1 < cuts.length; cut += 2) {
        // Fills pixels whose middle lies from the first cut up to, but not on, the second: cuts at
        // 1 and 4 fill 1, 2 and 3.
        for (let x = Math.ceil(cuts[cut]! - 0.5); x < cuts[cut + 1]! - 0.5; x++) {
          this.set(x, y, typeof colour === 'number' ? colour : colour(x, y));
        }
      }
    }
    return this;
  }

  /** Every pixel from its old colour. */
  map(colour: (old: Colour, x: number, y: number) => Colour): this {
    for (let at = 0; at < this.px.length; at++) {
      this.px[at] = colour(this.px[at]!, at % this.w, Math.floor(at / this.w));
    }
    return this;
  }

  clone(): Pic {
    return new Pic(this.w, this.h, this.px.slice());
  }
}

/** Pictures by name, each painted when it is first asked for and then kept. */
export type PictureSet = Readonly<Record<string, Pic>>;

export function pictureSet(painters: Readonly<Record<string, () => Pic>>): PictureSet {
  const set: Record<string, Pic> = Object.create(null);
  for (const [name, paint] of Object.entries(painters)) {
    Object.defineProperty(set, name, {
      configurable: true,
      enumerable: true,
      get() {
        const value = paint();
        // Replaces the getter, which is why that is `configurable`. If the painter throws, the
        // getter stays and the next access paints again.
        Object.defineProperty(set, name, { value, enumerable: true });
        return value;
      },
    });
  }
  return set;
}
