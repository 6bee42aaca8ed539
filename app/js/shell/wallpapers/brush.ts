import { fillDisc } from '../../lib/canvas.ts';
import { ease, mix } from '../../lib/numbers.ts';
import type { Random } from '../../lib/random.ts';

export type Colour = readonly [red: number, green: number, blue: number];
export type Stop = readonly [at: number, colour: Colour];

export type Context = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** Every painter draws in these measures, whatever size is asked for. */
export const width = 1024;
export const height = 768;

/** A number from 0 to 1 that belongs to a corner of the noise's grid. */
function hash(x: number, y: number, seed: number): number {
  let mixed = Math.imul(x, 374761393) + Math.imul(y, 668265263) + Math.imul(seed, 1442695041);
  mixed = Math.imul(mixed ^ (mixed >>> 13), 1274126177);
  return ((mixed ^ (mixed >>> 16)) >>> 0) / 2 ** 32;
}

/** Smooth random heights from 0 to 1 over the plane. */
export function noise(x: number, y: number, seed: number): number {
  const [ix, iy] = [Math.floor(x), Math.floor(y)];
  const [fx, fy] = [x - ix, y - iy];
  const [ux, uy] = [ease(fx), ease(fy)];
  const a = hash(ix, iy, seed);
  const b = hash(ix + 1, iy, seed);
  const c = hash(ix, iy + 1, seed);
  const d = hash(ix + 1, iy + 1, seed);
  return a + (b - a) * ux + (c - a) * uy + (a - b - c + d) * ux * uy;
}

/** Several layers of noise, each twice as fine and half as strong as the last; from 0 to 1. */
export function clouds(x: number, y: number, seed: number, layers = 5): number {
  let [sum, strength, total] = [0, 1, 0];
  for (let layer = 0; layer < layers; layer++) {
    sum += strength * noise(x * 2 ** layer, y * 2 ** layer, seed + layer * 17);
    total += strength;
    strength /= 2;
  }
  return sum / total;
}

export function ramp(stops: readonly Stop[], at: number): Colour {
  let before = stops[0]!;
  if (at <= before[0]) return before[1];
  for (const stop of stops) {
    if (stop[0] >= at) return blend(before[1], stop[1], (at - before[0]) / (stop[0] - before[0]));
    before = stop;
  }
  return before[1];
}

export const blend = ([r, g, b]: Colour, [r2, g2, b2]: Colour, share: number): Colour => [
  mix(r, r2, share),
  mix(g, g2, share),
  mix(b, b2, share),
];

export const css = ([r, g, b]: Colour, opacity = 1): string =>
  `rgb(${Math.round(r)} ${Math.round(g)} ${Math.round(b)} / ${opacity})`;

/**
 * Fills an area pixel by pixel. Soft things are painted at a fraction of the size and drawn larger: nobody sees it, and it
 * takes a fraction of the time.
 */
export function fillPixels(
  context: Context,
  colourAt: (x: number, y: number) => Colour,
  { x = 0, y = 0, w = width, h = height, coarse = 2 } = {},
): void {
  const step = Math.max(coarse, 1 / context.getTransform().a);
  const canvas = new OffscreenCanvas(Math.ceil(w / step), Math.ceil(h / step));
  const surface = canvas.getContext('2d')!;
  const image = surface.createImageData(canvas.width, canvas.height);
  const { data } = image;
  let at = 0;
  for (let row = 0; row < canvas.height; row++) {
    for (let column = 0; column < canvas.width; column++) {
      const colour = colourAt(x + column * step, y + row * step);
      data[at++] = colour[0];
      data[at++] = colour[1];
      data[at++] = colour[2];
      data[at++] = 255;
    }
  }
  surface.putImageData(image, 0, 0);
  context.imageSmoothingQuality = 'high';
  context.drawImage(canvas, x, y, canvas.width * step, canvas.height * step);
}

/** A layer of its own to draw on, as fine as the picture; put it back with `drawImage(layer, 0, 0, width, height)`. */
export function createLayer(context: Context): [OffscreenCanvas, Context] {
  const scale = context.getTransform().a;
  const canvas = new OffscreenCanvas(Math.ceil(width * scale), Math.ceil(height * scale));
  const surface = canvas.getContext('2d')!;
  surface.scale(scale, scale);
  return [canvas, surface];
}

/** A vertical run of colours over the whole picture, or from one height to another. */
export function sky(context: Context, stops: readonly Stop[], from = 0, to = height): void {
  const gradient = context.createLinearGradient(0, from, 0, to);
  for (const [at, colour] of stops) gradient.addColorStop(at, css(colour));
  context.fillStyle = gradient;
  context.fillRect(0, from, width, to - from);
}

export function glow(context: Context, x: number, y: number, radius: number, colour: Colour, strength: number): void {
  const gradient = context.createRadialGradient(x, y, 0, x, y, radius);
  gradient.addColorStop(0, css(colour, strength));
  gradient.addColorStop(0.4, css(colour, strength * 0.35));
  gradient.addColorStop(1, css(colour, 0));
  context.fillStyle = gradient;
  context.fillRect(x - radius, y - radius, 2 * radius, 2 * radius);
}

/** A bright star with the cross of light that a lens gives it. */
export function starFlare(context: Context, x: number, y: number, length: number): void {
  glow(context, x, y, 0.6 * length, [220, 220, 255], 0.7);
  context.lineWidth = 1.2;
  for (const [dx, dy] of [
    [length, 0],
    [0, length],
  ] as const) {
    const gradient = context.createLinearGradient(x - dx, y - dy, x + dx, y + dy);
    gradient.addColorStop(0, 'rgb(255 255 255 / 0)');
    gradient.addColorStop(0.5, 'rgb(255 255 255 / 0.95)');
    gradient.addColorStop(1, 'rgb(255 255 255 / 0)');
    context.strokeStyle = gradient;
    context.beginPath();
    context.moveTo(x - dx, y - dy);
    context.lineTo(x + dx, y + dy);
    context.stroke();
  }
  dot(context, x, y, 1.6, '#fff');
}

export function dot(context: Context, x: number, y: number, radius: number, style: string): void {
  fillDisc(context, style, x, y, radius);
}

export function stars(context: Context, random: Random, count: number, below = height): void {
  for (let star = 0; star < count; star++) {
    const size = random() ** 6 * 1.4 + 0.4;
    const warmth = Math.round(random() * 40);
    dot(
      context,
      random() * width,
      random() * below,
      size,
      css([255 - warmth, 245 - warmth / 2, 255], 0.3 + 0.7 * random()),
    );
  }
}

/** The ground from a ridge down: `ridge` gives its height for each x. */
export function land(context: Context, style: string | CanvasGradient, ridge: (x: number) => number, step = 2): void {
  context.fillStyle = style;
  context.beginPath();
  context.moveTo(0, height);
  for (let x = 0; x <= width + step; x += step) context.lineTo(x, ridge(x));
  context.lineTo(width, height);
  context.fill();
}

/** Darker towards the corners, as through a lens. */
export function vignette(context: Context, strength: number): void {
  const gradient = context.createRadialGradient(width / 2, height / 2, height * 0.45, width / 2, height / 2, height);
  gradient.addColorStop(0, 'rgb(0 0 0 / 0)');
  gradient.addColorStop(1, `rgb(0 0 0 / ${strength})`);
  context.fillStyle = gradient;
  context.fillRect(0, 0, width, height);
}
