/** A packed colour: red in the lowest byte, then green, blue and an opaque alpha; 0 is transparent. */
export type Colour = number;

export const rgb = (r: number, g: number, b: number): Colour =>
  ((255 << 24) | (channel(b) << 16) | (channel(g) << 8) | channel(r)) >>> 0;

const channel = (value: number): number => (value < 0 ? 0 : value > 255 ? 255 : value | 0);

/** `#rrggbb` as a packed colour. */
export function hex(text: string): Colour {
  const value = Number.parseInt(text.slice(1), 16);
  return rgb(value >> 16, (value >> 8) & 255, value & 255);
}

/** A packed colour as the canvas and style sheets read it. */
export const cssOf = (colour: Colour): string =>
  `#${[0, 8, 16].map((shift) => ((colour >> shift) & 255).toString(16).padStart(2, '0')).join('')}`;

/** Every channel times k. */
export const shade = (colour: Colour, k: number): Colour =>
  rgb((colour & 255) * k, ((colour >> 8) & 255) * k, ((colour >> 16) & 255) * k);

/** From a (t = 0) to b (t = 1). */
export function mix(a: Colour, b: Colour, t: number): Colour {
  const blend = (shift: number) => ((a >> shift) & 255) * (1 - t) + ((b >> shift) & 255) * t;
  return rgb(blend(0), blend(8), blend(16));
}

type Point = readonly [x: number, y: number];
type Paint = Colour | ((x: number, y: number) => Colour);

export interface BlitOptions {
  scale?: number;
  flip?: boolean;
  /** Maps every colour. */
  tint?: (colour: Colour) => Colour;
  /** 1 covers what lies below. */
  opacity?: number;
  /** The part of the picture that is shown. */
  part?: readonly [x: number, y: number, w: number, h: number];
}

/** A picture of packed colours, row by row; 0 is transparent. Pixels outside are ignored. */
export class Picture {
  readonly w: number;
  readonly h: number;
  readonly px: Uint32Array;

  constructor(w: number, h: number, px = new Uint32Array(w * h)) {
    this.w = w;
    this.h = h;
    this.px = px;
  }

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
    const [column, row] = [Math.floor(x), Math.floor(y)];
    const left = Math.max(0, column);
    const right = Math.min(this.w, column + Math.ceil(w));
    const bottom = Math.min(this.h, row + Math.ceil(h));
    if (right <= left) return this;
    for (let at = Math.max(0, row); at < bottom; at++) this.px.fill(colour, at * this.w + left, at * this.w + right);
    return this;
  }

  /** One line around a rectangle: one colour at the top and left, another at the bottom and right. */
  bevel(x: number, y: number, w: number, h: number, light: Colour, dark: Colour = light): this {
    return this.rect(x, y, w, 1, light)
      .rect(x, y, 1, h, light)
      .rect(x, y + h - 1, w, 1, dark)
      .rect(x + w - 1, y, 1, h, dark);
  }

  line(x0: number, y0: number, x1: number, y1: number, colour: Colour): this {
    const steps = Math.max(1, Math.ceil(Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0))));
    for (let step = 0; step <= steps; step++) {
      this.set(Math.round(x0 + ((x1 - x0) * step) / steps), Math.round(y0 + ((y1 - y0) * step) / steps), colour);
    }
    return this;
  }

  /** A function as `colour` gets the pixel and its offsets from the centre, relative to the radii. */
  ellipse(
    cx: number,
    cy: number,
    rx: number,
    ry: number,
    colour: Colour | ((x: number, y: number, dx: number, dy: number) => Colour),
  ): this {
    for (let y = Math.floor(cy - ry); y <= cy + ry; y++) {
      for (let x = Math.floor(cx - rx); x <= cx + rx; x++) {
        const dx = (x + 0.5 - cx) / rx;
        const dy = (y + 0.5 - cy) / ry;
        if (dx * dx + dy * dy <= 1) this.set(x, y, typeof colour === 'number' ? colour : colour(x, y, dx, dy));
      }
    }
    return this;
  }

  poly(points: readonly Point[], colour: Paint): this {
    const rows = points.map(([, y]) => y);
    for (let y = Math.floor(Math.min(...rows)); y <= Math.max(...rows); y++) {
      const cuts: number[] = [];
      points.forEach(([x0, y0], index) => {
        const [x1, y1] = points[(index + 1) % points.length]!;
        const middle = y + 0.5;
        if (y0 > middle !== y1 > middle) cuts.push(x0 + ((middle - y0) / (y1 - y0)) * (x1 - x0));
      });
      cuts.sort((a, b) => a - b);
      for (let cut = 0; cut + 1 < cuts.length; cut += 2) {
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

  /** Puts another picture on this one; what is clear in it stays as it was. */
  blit(picture: Picture, x: number, y: number, options: BlitOptions = {}): this {
    const { scale = 1, flip = false, tint, opacity = 1, part = [0, 0, picture.w, picture.h] } = options;
    const [partX, partY, partW, partH] = part;
    const width = Math.round(partW * scale);
    const height = Math.round(partH * scale);
    const left = Math.trunc(x);
    const top = Math.trunc(y);
    for (let i = Math.max(0, -top); i < height && top + i < this.h; i++) {
      const row = (partY + Math.min(partH - 1, Math.floor(i / scale))) * picture.w + partX;
      for (let j = Math.max(0, -left); j < width && left + j < this.w; j++) {
        const column = Math.min(partW - 1, Math.floor(j / scale));
        const colour = picture.px[row + (flip ? partW - 1 - column : column)]!;
        if (!colour) continue;
        const at = (top + i) * this.w + left + j;
        const shown = tint ? tint(colour) : colour;
        this.px[at] = opacity < 1 ? mix(this.px[at]!, shown, opacity) : shown;
      }
    }
    return this;
  }

  /** Gives the clear pixels around the drawn ones a colour, those at corners only when asked to. */
  outline(colour: Colour, corners = false): this {
    const old = this.clone();
    return this.map((own, x, y) => {
      if (own) return own;
      const isBeside = old.get(x - 1, y) || old.get(x + 1, y) || old.get(x, y - 1) || old.get(x, y + 1);
      const isAtCorner = () =>
        old.get(x - 1, y - 1) || old.get(x + 1, y - 1) || old.get(x - 1, y + 1) || old.get(x + 1, y + 1);
      return isBeside || (corners && isAtCorner()) ? colour : 0;
    });
  }

  clone(): Picture {
    return new Picture(this.w, this.h, this.px.slice());
  }
}

export type PictureSet = Readonly<Record<string, Picture>>;

/** Pictures by name, each painted when it is first asked for and then kept. */
export function pictureSet(painters: Readonly<Record<string, () => Picture>>): PictureSet {
  const set: Record<string, Picture> = Object.create(null);
  for (const [name, paint] of Object.entries(painters)) {
    Object.defineProperty(set, name, {
      configurable: true,
      enumerable: true,
      get() {
        const value = paint();
        Object.defineProperty(set, name, { value, enumerable: true });
        return value;
      },
    });
  }
  return set;
}

/** A picture over the canvas's own bytes: what is drawn into it is shown without a copy. */
export function createScreen(pen: CanvasRenderingContext2D, w = pen.canvas.width, h = pen.canvas.height) {
  const image = pen.createImageData(w, h);
  const picture = new Picture(w, h, new Uint32Array(image.data.buffer));
  return { picture, show: () => pen.putImageData(image, 0, 0) };
}

/** Puts a picture on a canvas; its clear pixels become clear there, too. */
export function showPicture(pen: CanvasRenderingContext2D, picture: Picture, x = 0, y = 0): void {
  const bytes = new Uint8ClampedArray(picture.px.slice().buffer);
  pen.putImageData(new ImageData(bytes, picture.w, picture.h), x, y);
}

/** All whole numbers below `count`, scattered: the order in which a fade covers the pixels. */
export function scattered(count: number): Uint32Array {
  const order = Uint32Array.from({ length: count }, (_, index) => index);
  for (let last = count - 1, state = 1234567; last > 0; last--) {
    state = (Math.imul(state, 1103515245) + 12345) >>> 0;
    const other = state % (last + 1);
    const kept = order[last]!;
    order[last] = order[other]!;
    order[other] = kept;
  }
  return order;
}
