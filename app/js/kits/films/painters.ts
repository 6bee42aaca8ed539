// What painters of textures are made of. `g` is a generator such as `rand(7)`: the same seed paints the same picture.
import type { Random } from '#lib/random.ts';

export type Pen = CanvasRenderingContext2D;
/** `#rgb`, `#rrggbb`, `92,74,40`, or `rgba(92,74,40,A)` with its opacity left open. */
export type SpotColour = string;

const channels = new Map<string, string>();
/** The colour at an opacity. */
export function sheer(colour: SpotColour, alpha: number): string {
  let parts = channels.get(colour);
  if (parts === undefined) {
    const numbers = colour.match(/^#/)
      ? (colour.length === 4 ? [...colour.slice(1)].map((digit) => digit + digit) : colour.slice(1).match(/../g)!).map(
          (pair) => Number.parseInt(pair, 16),
        )
      : colour.match(/[\d.]+/g)!.map(Number);
    parts = numbers.slice(0, 3).join(',');
    channels.set(colour, parts);
  }
  return `rgba(${parts},${alpha})`;
}

/** Colour stops from top to bottom, or from left to right: `gradient(pen, w, h, [[0, '#fff'], [1, '#000']])`. */
export function gradient(
  pen: Pen,
  w: number,
  h: number,
  stops: readonly (readonly [number, string])[],
  isAcross = false,
): void {
  const fill = isAcross ? pen.createLinearGradient(0, 0, w, 0) : pen.createLinearGradient(0, 0, 0, h);
  for (const [at, colour] of stops) fill.addColorStop(at, colour);
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
}

/**
 * Draws with edges softened by so many pixels, within a box around what is drawn: left, top, right, bottom. Without the box
 * the whole picture would be softened for each stroke, which takes twenty times as long.
 */
export function softened(
  pen: Pen,
  blur: number,
  [left, top, right, bottom]: readonly [number, number, number, number],
  draw: () => void,
): void {
  const edge = Math.ceil(3 * blur) + 2;
  const [x, y] = [Math.floor(left) - edge, Math.floor(top) - edge];
  pen.save();
  pen.beginPath();
  pen.rect(x, y, Math.ceil(right) + edge - x, Math.ceil(bottom) + edge - y);
  pen.clip();
  pen.filter = `blur(${blur}px)`;
  draw();
  pen.restore();
}

/** Fills a shape of straight lines with softened edges. */
export function softShape(pen: Pen, blur: number, points: readonly (readonly [x: number, y: number])[]): void {
  // As a path does, it passes over places that are no numbers.
  const known = points.filter(([x, y]) => Number.isFinite(x + y));
  const [xs, ys] = [known.map(([x]) => x), known.map(([, y]) => y)];
  softened(pen, blur, [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)], () => {
    pen.beginPath();
    for (const [x, y] of known) pen.lineTo(x, y);
    pen.closePath();
    pen.fill();
  });
}

/** A spot that is strongest in its middle and gone at its edge. */
export function soft(pen: Pen, x: number, y: number, rx: number, ry: number, colour: SpotColour, alpha = 1): void {
  pen.save();
  pen.translate(x, y);
  pen.scale(1, ry / rx);
  const fill = pen.createRadialGradient(0, 0, 0, 0, 0, rx);
  fill.addColorStop(0, sheer(colour, alpha));
  fill.addColorStop(1, sheer(colour, 0));
  pen.fillStyle = fill;
  pen.fillRect(-rx, -rx, 2 * rx, 2 * rx);
  pen.restore();
}

export interface StainOptions {
  count: number;
  colours: readonly SpotColour[];
  /** Smallest and largest radius, in pixels. */
  radius: readonly [number, number];
  alpha?: number;
  /** Goes on over the edges, for textures that repeat. On unless a `box` is given. */
  wrap?: boolean;
  /** Where the middles lie: left, top, right, bottom, in shares. */
  box?: readonly [number, number, number, number];
}

/** Soft stains at random places. Each asks `g` for x, y, radius and colour, in this order. */
export function stains(pen: Pen, w: number, h: number, g: Random, options: StainOptions): void {
  const { count, colours, radius, alpha = 0.5, box = [0, 0, 1, 1], wrap = !options.box } = options;
  for (let index = 0; index < count; index++) {
    const x = (box[0] + (box[2] - box[0]) * g()) * w;
    const y = (box[1] + (box[3] - box[1]) * g()) * h;
    const r = radius[0] + (radius[1] - radius[0]) * g();
    const colour = colours[Math.floor(g() * colours.length)]!;
    for (const dx of wrap ? [-w, 0, w] : [0]) {
      for (const dy of wrap ? [-h, 0, h] : [0]) {
        const isSeen = x + dx + r > 0 && x + dx - r < w && y + dy + r > 0 && y + dy - r < h;
        if (isSeen) soft(pen, x + dx, y + dy, r, r, colour, alpha);
      }
    }
  }
}

export interface SpeckOptions {
  /** How many for each pixel, or exactly so many. */
  density?: number;
  count?: number;
  /** Largest opacity; light specks have `light` of it. */
  alpha?: number;
  light?: number;
  /** Largest side, and largest height where it differs. */
  size?: number;
  height?: number;
  /** What `g` is asked for first: whether a speck is dark, or how strong it is. */
  order?: 'colour first' | 'strength first';
  dark?: readonly [number, number, number];
  bright?: readonly [number, number, number];
}

/**
 * Dark and light specks, as of cloth, plaster or concrete. They are written into the pixels and put down once: a hundred
 * thousand take a few milliseconds. Each asks `g` for colour, strength, x, y, width and height.
 */
export function specks(pen: Pen, w: number, h: number, g: Random, options: SpeckOptions = {}): void {
  const { density = 0.25, count = Math.floor(w * h * density), alpha = 0.12, light = 0.7, size = 2 } = options;
  const { height = size, order = 'colour first', dark = [0, 0, 0], bright = [255, 255, 255] } = options;
  const picture = pen.getImageData(0, 0, w, h);
  const { data } = picture;
  for (let index = 0; index < count; index++) {
    const [one, other] = [g(), g()];
    const [coin, strength] = order === 'colour first' ? [one, other] : [other, one];
    const colour = coin < 0.5 ? dark : bright;
    const share = alpha * strength * (coin < 0.5 ? 1 : light);
    const [left, top] = [Math.floor(g() * w), Math.floor(g() * h)];
    const right = Math.min(w, left + (size > 1 ? 1 + Math.floor(g() * size) : 1));
    const bottom = Math.min(h, top + (height > 1 ? 1 + Math.floor(g() * height) : 1));
    for (let y = top; y < bottom; y++) {
      for (let x = left; x < right; x++) {
        const at = (y * w + x) * 4;
        const below = data[at + 3]! / 255;
        if (below === 0) continue; // Clear places stay clear.
        for (let part = 0; part < 3; part++) data[at + part] = data[at + part]! * (1 - share) + colour[part]! * share;
      }
    }
  }
  pen.putImageData(picture, 0, 0);
}

/** Short strokes in one direction: rain on a wall, brushed metal, wood, dry grass. */
export function streaks(
  pen: Pen,
  w: number,
  h: number,
  g: Random,
  options: {
    count: number;
    colours: readonly string[];
    length: readonly [number, number];
    width?: number;
    /** In radians; 0 runs down, and each may lean by so much. */
    turn?: number;
    lean?: number;
  },
): void {
  const { count, colours, length, width = 1, turn = 0, lean = 0 } = options;
  pen.lineWidth = width;
  pen.lineCap = 'round';
  for (let index = 0; index < count; index++) {
    const [x, y] = [g() * w, g() * h];
    const long = length[0] + (length[1] - length[0]) * g();
    const angle = turn + (lean ? (g() - 0.5) * 2 * lean : 0);
    pen.strokeStyle = colours[Math.floor(g() * colours.length)]!;
    pen.beginPath();
    pen.moveTo(x, y);
    pen.lineTo(x + Math.sin(angle) * long, y + Math.cos(angle) * long);
    pen.stroke();
  }
}

export interface TextOptions {
  font?: string;
  weight?: string | number;
  align?: CanvasTextAlign;
  /** Left and right change places. */
  mirror?: boolean;
  /** Added to each letter's width, in pixels. */
  spacing?: number;
  outline?: string;
  /** In pixels. */
  outlineWidth?: number;
  /** Squeezes it when it is longer. */
  width?: number;
}

/** One line of letters, its middle at a height. */
export function letters(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  options: TextOptions = {},
): void {
  const {
    font = 'Arial, sans-serif',
    weight = 'bold',
    align = 'center',
    mirror,
    spacing = 0,
    outline,
    width,
  } = options;
  pen.save();
  pen.translate(x, y);
  pen.font = `${weight} ${size}px ${font}`;
  pen.textBaseline = 'middle';
  pen.lineJoin = 'round';
  const parts = spacing ? [...text] : [text];
  const widths = parts.map((part) => pen.measureText(part).width + spacing);
  const all = widths.reduce((sum, part) => sum + part, 0);
  pen.scale((mirror ? -1 : 1) * (width && all > width ? width / all : 1), 1);
  pen.textAlign = 'center';
  const from = align === 'center' ? -all / 2 : align === 'right' || align === 'end' ? -all : 0;
  const each = (draw: (part: string, at: number) => void) => {
    let at = from;
    parts.forEach((part, index) => {
      draw(part, at + widths[index]! / 2);
      at += widths[index]!;
    });
  };
  if (outline) {
    pen.strokeStyle = outline;
    pen.lineWidth = options.outlineWidth ?? size * 0.16;
    each((part, at) => pen.strokeText(part, at, 0));
  }
  pen.fillStyle = colour;
  each((part, at) => pen.fillText(part, at, 0));
  pen.restore();
}

/**
 * Cells around points `[x, y, weight]` in a square of `side` places. Three numbers a place, row by row: how far it is from
 * the border (0 on it), the number of its cell, and how far its point is. Heavier points have smaller cells.
 */
export function voronoi(side: number, points: readonly (readonly number[])[], isTiling = true): Float32Array {
  const field = new Float32Array(side * side * 3);
  const shifts = isTiling ? [-side, 0, side] : [0];
  const all = points.flatMap(([px, py, weight = 1], cell) =>
    shifts.flatMap((dx) => shifts.map((dy) => [px! + dx, py! + dy, weight * weight, cell] as const)),
  );
  for (let y = 0; y < side; y++) {
    for (let x = 0; x < side; x++) {
      let [first, second, own] = [1e18, 1e18, 0];
      for (const [px, py, weight, cell] of all) {
        const far = ((x - px) ** 2 + (y - py) ** 2) * weight;
        if (far < first) [first, second, own] = [far, first, cell];
        else if (far < second) second = far;
      }
      field.set([Math.sqrt(second) - Math.sqrt(first), own, Math.sqrt(first)], (y * side + x) * 3);
    }
  }
  return field;
}
