import type { Surface } from '#lib/canvas.ts';
import { cloud, clouds, speck } from '#lib/noise.ts';
import type { Vector } from '#lib/vector.ts';
import { createStill } from './still.ts';

/** Half a tile's width: what one tile of a wall takes on the screen. */
export const wallWidth = 32;
export const wallHeight = 56;

type Paint = (x: number, y: number, seed: number) => Vector;
const times = ([r, g, b]: Vector, by: number): Vector => [r * by, g * by, b * by];

/** Blocks of sandstone, a carved wave and the hands of those who went in. y counts up from the floor. */
const stone: Paint = (x, y, seed) => {
  const course = Math.floor(y / 11);
  const shift = course % 2 ? 9 : 0;
  const joint = y % 11 === 0 || (x + shift + seed * 32) % 19 === 0;
  const block = speck(Math.floor((x + shift + seed * 32) / 19), course, 3);
  const base = times([126, 106, 80], 0.78 + 0.25 * block + 0.3 * (clouds(x / 7 + seed * 5, y / 7) - 0.5));
  if (y > 36 && y < 46) {
    const crest = 41 + Math.round(2.4 * Math.sin(((x + 0.5) / 16) * Math.PI * 2));
    if (y === crest) return times([70, 52, 36], 1);
    if (y === crest + 1) return times([176, 150, 108], 1);
    return times([112, 92, 68], 0.9 + 0.2 * cloud(x / 3, y / 3, seed));
  }
  if (joint) return times(base, 0.6);
  return y % 11 === 10 ? times(base, 1.16) : base;
};

/** Oil paint below, whitewash above, and what came through both. */
const painted: Paint = (x, y, seed) => {
  const grime = clouds(x / 9 + seed * 3.5, y / 12, 7);
  const run = speck(x, seed, 11) > 0.86 ? 0.88 : 1;
  if (y < 3) return [48, 40, 34];
  if (grime > 0.7) return times([128, 102, 78], 0.75 + grime * 0.3); // Bare plaster.
  if (y < 29) return times([76, 112, 98], (0.92 + 0.3 * (grime - 0.4)) * run);
  if (y === 29) return [40, 56, 52];
  return times([176, 168, 146], (1.02 - 0.5 * Math.max(0, grime - 0.4)) * run * (y > 48 ? 0.9 : 1));
};

const rough: Paint = (x, y, seed) => {
  const layer = clouds(x / 14 + seed * 2.3, y / 5 + x / 30, 21);
  const edge = clouds(x / 14 + seed * 2.3 + 0.1, y / 5 + x / 30 + 0.25, 21) - layer;
  return times([118, 104, 94], 0.62 + 0.55 * layer + 1.4 * edge);
};

const paints = { stone, painted, rough };
export type WallKind = keyof typeof paints;

const kept = new Map<string, Surface>();

/** One tile of wall, seen from the front and fully lit. */
export function wallFace(kind: WallKind, seed: number): HTMLCanvasElement {
  const key = `${kind} ${seed}`;
  let surface = kept.get(key);
  if (!surface) {
    surface = createStill(wallWidth, wallHeight);
    const image = surface.context.createImageData(wallWidth, wallHeight);
    for (let row = 0; row < wallHeight; row++) {
      for (let x = 0; x < wallWidth; x++) {
        const grain = (speck(x, row, seed + 40) - 0.5) * 9;
        const colour = paints[kind](x, wallHeight - 1 - row, seed);
        const at = (row * wallWidth + x) * 4;
        for (let channel = 0; channel < 3; channel++) image.data[at + channel] = colour[channel]! + grain;
        image.data[at + 3] = 255;
      }
    }
    surface.context.putImageData(image, 0, 0);
    kept.set(key, surface);
  }
  return surface.canvas;
}
