/*
 * Computes the surfaces of the interface from noise instead of loading pictures. A `Paint`
 * function gives the colour of one pixel; `pixels` runs it over a rectangle, `paint` puts the
 * result on a canvas, and `vars` hands the canvases to the style sheet as data URLs. Separate
 * helpers turn packed pixels into a canvas and draw bars made of segments.
 */
import { createSurface } from '#lib/canvas.ts';
import { cloud, clouds, speck } from '#lib/noise.ts';
import { clamp } from '#lib/numbers.ts';

/**
 * Channels run from 0 to 255; a missing `a` means opaque. Values outside the range are clamped
 * when they are stored.
 */
export type Paint = (x: number, y: number) => readonly [r: number, g: number, b: number, a?: number];

/** Colours of a picture, pixel by pixel, on a scale to 255. */
export function pixels(w: number, h: number, fn: Paint): Uint8ClampedArray<ArrayBuffer> {
  const data = new Uint8ClampedArray(w * h * 4);
  for (let y = 0; y < h; y++) {
    for (let x = 0; x < w; x++) {
      const [r, g, b, a = 255] = fn(x, y);
      data.set([r, g, b, a], (y * w + x) * 4);
    }
  }
  return data;
}

export function paint(w: number, h: number, fn: Paint): HTMLCanvasElement {
  const { canvas, context } = createSurface(w, h);
  context.putImageData(new ImageData(pixels(w, h, fn), w, h), 0, 0);
  return canvas;
}

/** Clouds that go on over the edges of a square of side `s`. */
export function tile(x: number, y: number, s: number, scale: number, seed: number, octaves = 3): number {
  const at = (dx: number, dy: number) => clouds((x + dx) / scale, (y + dy) / scale, seed, { count: octaves });
  const [u, v] = [x / s, y / s];
  // Blends four copies of the noise, each shifted by one side. At x = 0 the unshifted copy counts
  // alone; at x = s the one shifted by `s` does, and it shows the same spot, so opposite edges
  // meet.
  return (at(0, 0) * (1 - u) + at(-s, 0) * u) * (1 - v) + (at(0, -s) * (1 - u) + at(-s, -s) * u) * v;
}

export const metalPaint =
  (s: number): Paint =>
  (x, y) => {
    const n = tile(x, y, s, 14, 3, 4);
    const m = tile(x, y, s, 5, 5, 2);
    // Scratches live in slanting cells two pixels wide and nine high, and a chosen cell is a
    // quarter brighter.
    const scratch = speck(Math.floor((x + 0.3 * y) / 2), Math.floor(y / 9), 9) > 0.985 ? 1.25 : 1;
    // Rust starts where the broad clouds pass 0.56: with `m` at 0.5, an `n` of 0.76 gives 0.6. It
    // raises red most and blue least, which turns grey into brown.
    const rust = clamp((n - 0.56) * 3 + (m - 0.5) * 0.6);
    const k = (0.8 + 0.3 * n + 0.08 * (speck(x, y, 7) - 0.5)) * scratch;
    return [(38 + 34 * rust) * k, (37 + 16 * rust) * k, (34 + 4 * rust) * k];
  };

export const meshPaint =
  (s: number): Paint =>
  (x, y) => {
    // Odd rows move by half a cell, so the pattern repeats after two rows; `mesh` is therefore
    // twice as high as wide.
    const shift = Math.floor(y / s) % 2 ? s / 2 : 0;
    const [dx, dy] = [((x + shift) % s) - s / 2, (y % s) - s / 2];
    // Distance from the cell's middle measured in hexagons. For s = 20 the hole ends at 7.2 and
    // the rim at 8.4; the rim is light above and dark below, as if it had depth.
    const hex = Math.max(0.866 * Math.abs(dx) + 0.5 * Math.abs(dy), Math.abs(dy));
    const n = 0.9 + 0.15 * speck(x, y, 11);
    const colour =
      hex < 0.36 * s ? [13, 13, 12] : hex >= 0.42 * s ? [38, 37, 33] : dy < 0 ? [58, 56, 50] : [30, 29, 26];
    return [colour[0]! * n, colour[1]! * n, colour[2]! * n];
  };

export const platePaint =
  (s: number): Paint =>
  (x, y) => {
    // Positions along the two diagonals. `x - y` can be negative, and adding `s` before the second
    // remainder brings it back into 0 to `s`.
    const a = (((x + y) % s) + s) % s;
    const b = (((x - y) % s) + s) % s;
    const [u, v] = [Math.abs(a - s / 2), Math.abs(b - s / 2)];
    // The quarters of the tile form a chequerboard, and the raised bar leans one way in two of
    // them and the other way in the rest. Its size is in pixels and does not grow with `s`.
    const isBar = x % s < s / 2 === y % s < s / 2 ? u < 2.2 && v < 6 : v < 2.2 && u < 6;
    const n = 0.9 + 0.14 * speck(x, y, 13);
    return isBar ? [96 * n, 92 * n, 84 * n] : [52 * n, 50 * n, 46 * n];
  };

export const metal = (s = 128) => paint(s, s, metalPaint(s));
export const mesh = (s = 20) => paint(s, 2 * s, meshPaint(s));
export const plate = (s = 16) => paint(s, s, platePaint(s));

/** Old paper of the map and of the story's pages. */
export const paper = (s = 128) =>
  paint(s, s, (x, y) => {
    const n = tile(x, y, s, 22, 31, 4);
    const k = 0.86 + 0.2 * n + 0.04 * (speck(x, y, 5) - 0.5) - (cloud(x / 3, y / 3, 8) > 0.94 ? 0.08 : 0);
    return [206 * k, 194 * k, 160 * k];
  });

interface Words {
  w: number;
  h: number;
  data: Uint32Array;
}

export function imageToCanvas({ w, h, data }: Words): HTMLCanvasElement {
  const { canvas, context } = createSurface(w, h);
  // `slice` copies the words into a buffer of their own, so the bytes are right even when `data`
  // is a view of a larger buffer, and the source stays untouched.
  const bytes = new Uint8ClampedArray(data.slice().buffer);
  context.putImageData(new ImageData(bytes, w, h), 0, 0);
  return canvas;
}

/** How many segments a bar of that width has, and how many of them are lit. */
export function segmentsOf(w: number, v: number, seg = 3): [all: number, lit: number] {
  // Each segment takes `seg` pixels and one for the gap: 50 pixels at 3 give 12.
  const all = Math.max(4, Math.floor(w / (seg + 1)));
  return [all, Math.round(clamp(v) * all)];
}

export function segBar(
  pen: CanvasRenderingContext2D,
  x: number,
  y: number,
  w: number,
  h: number,
  v: number,
  colour: string,
  back = 'rgba(20,18,14,0.85)',
  seg = 3,
): void {
  pen.fillStyle = back;
  pen.fillRect(x, y, w, h);
  const [all, lit] = segmentsOf(w, v, seg);
  // The leftover is spread over the segments: 50 pixels for 12 make steps of 4.17, filled 3 wide,
  // so the bar uses its full width.
  const width = w / all;
  pen.fillStyle = colour;
  for (let k = 0; k < lit; k++)
    pen.fillRect(Math.round(x + k * width + 1), y + 1, Math.max(1, Math.round(width - 1.5)), h - 2);
}

/**
 * Filled at the first call of `vars`, since painting and encoding the textures is costly; later
 * calls get the same object.
 */
let styles: Record<string, string> | undefined;
/** What the style sheet takes from the skin. */
export function vars(): Record<string, string> {
  const address = (canvas: HTMLCanvasElement) => `url(${canvas.toDataURL()})`;
  styles ??= {
    '--metal': address(metal()),
    '--mesh': address(mesh()),
    '--plate': address(plate()),
    '--paper': address(paper()),
    '--amber': '#e4c05a',
    '--green': '#9fd08a',
    '--pale': '#d8d2b8',
    '--dim': '#8a8470',
    '--red': '#e07050',
  };
  return styles;
}
