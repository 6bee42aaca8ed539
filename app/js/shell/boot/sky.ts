/*
 * Computes a sky with clouds pixel by pixel into an RGBA array. Puffs are first summed into two
 * maps of thickness and light; then each pixel looks up a place in them that noise has shifted,
 * and blends cloud over sky. Everything random comes from the one generator passed in, noise first
 * and clouds after it, so an additional draw anywhere changes all that follows.
 */
import { ease, mix, smooth } from '../../lib/numbers.ts';
import type { Random } from '../../lib/random.ts';

/**
 * Must stay a power of two, because `& (size - 1)` does the wrapping: 64 becomes 0 and -1 becomes
 * 63, so negative coordinates work too.
 */
const size = 64;

/** Smooth noise from 0 to 1 that repeats every 64 units. */
export function createNoiseField(random: Random): (x: number, y: number) => number {
  const heights = Float32Array.from({ length: size * size }, () => random());
  return (x, y) => {
    const left = Math.floor(x);
    const top = Math.floor(y);
    const across = ease(x - left);
    const down = ease(y - top);
    const row = (top & (size - 1)) * size;
    const nextRow = ((top + 1) & (size - 1)) * size;
    const column = left & (size - 1);
    const nextColumn = (left + 1) & (size - 1);
    const above = mix(heights[row + column]!, heights[row + nextColumn]!, across);
    const below = mix(heights[nextRow + column]!, heights[nextRow + nextColumn]!, across);
    return mix(above, below, down);
  };
}

type Colour = readonly [red: number, green: number, blue: number];
const zenith: Colour = [18, 66, 158];
const horizon: Colour = [160, 208, 242];
const cloudLight: Colour = [255, 255, 255];
const cloudShade: Colour = [138, 164, 208];

/** Clouds as sums of round puffs: how thick they are at each point, and how much light they have there. */
class Clouds {
  /**
   * Both maps lie row by row, a point at `y * width + x`. `light` is summed with the same weights
   * as `thickness`, so light divided by thickness gives the mean brightness there.
   */
  readonly thickness: Float32Array;
  readonly light: Float32Array;
  private readonly width: number;
  private readonly height: number;

  constructor(width: number, height: number) {
    this.width = width;
    this.height = height;
    this.thickness = new Float32Array(width * height);
    this.light = new Float32Array(width * height);
  }

  /** The sun stands high at the left. */
  addPuff(centreX: number, centreY: number, radius: number): void {
    const half = radius * 0.8;
    // The starts are rounded up to whole numbers because they become array indices; the ends are
    // only compared and may be fractions.
    const [left, right] = [Math.max(0, Math.ceil(centreX - radius)), Math.min(this.width, centreX + radius)];
    const [top, bottom] = [Math.max(0, Math.ceil(centreY - half)), Math.min(this.height, centreY + half)];
    for (let y = top; y < bottom; y++) {
      for (let x = left; x < right; x++) {
        const across = (x - centreX) / radius;
        const down = (y - centreY) / half;
        // 1 in the centre, 0 on the rim of the ellipse and in the corners of the box around it,
        // which therefore add nothing.
        const depth = Math.max(0, 1 - across * across - down * down);
        const weight = 1.3 * depth * depth;
        this.thickness[y * this.width + x]! += weight;
        // The centre gets 0.62 + 0.1 = 0.72 of its weight as light. Halfway up to the left, with
        // both shares at -0.5 and a depth of 0.5, it is 0.62 + 0.175 + 0.275 + 0.05 = 1.12.
        this.light[y * this.width + x]! += weight * (0.62 - across * 0.35 - down * 0.55 + depth * 0.1);
      }
    }
  }

  /** A heap with a flat foot. */
  addHeap(x: number, foot: number, size: number, puffs: number, random: Random): void {
    const reach = size * mix(1.6, 3.2, random());
    const rise = size * mix(0.5, 1.1, random());
    for (let puff = 0; puff < puffs; puff++) {
      // Three draws give 0 to 3, hence -1 to 1 here. Beyond that the base of the power below would
      // be negative and the result NaN.
      const across = (random() + random() + random()) / 1.5 - 1; // Most of them in the middle.
      const high = (1 - across * across) ** 0.8;
      const radius = size * mix(0.3, 0.7, random()) * (0.45 + 0.55 * high);
      this.addPuff(x + across * reach, foot - random() * high * rise, radius);
    }
  }
}

function heapUp(width: number, height: number, random: Random): Clouds {
  const clouds = new Clouds(width, height);
  const rows = 7;
  for (let row = 0; row < rows; row++) {
    const near = row / (rows - 1); // The clouds lie in one layer, so those near the horizon are farther away.
    const foot = mix(height * 0.97, height * 0.1, near ** 0.9);
    const size = mix(5, 26, near);
    // From 11 small heaps in the lowest row to 2 large ones in the highest.
    const heaps = Math.round(mix(11, 2.4, near));
    for (let heap = 0; heap < heaps; heap++) {
      const x = ((heap + random() * 0.9 + (row % 2) * 0.5) / heaps) * width * 1.1 - width * 0.05;
      clouds.addHeap(x, foot + (random() - 0.5) * size * 1.6, size, Math.round(mix(14, 46, near)), random);
    }
  }
  return clouds;
}

/** A summer sky: heaped clouds, smaller and paler towards the horizon, their edges torn by the wind. */
export function paintSky(pixels: Uint8ClampedArray, width: number, height: number, random: Random): void {
  const noise = createNoiseField(random);
  const { thickness, light } = heapUp(width, height, random);
  // The shares add up to 1, so the result keeps the noise's range of 0 to 1. Another `part` reads
  // another place of the same field.
  const torn = (x: number, y: number, part: number) =>
    noise(x + part, y * 1.2 + part * 3) * 0.55 +
    noise(x * 2.1 + part * 5, y * 2.5) * 0.3 +
    noise(x * 4.3, y * 5 + part * 7) * 0.15;

  for (let y = 0; y < height; y++) {
    const low = (y / height) ** 1.15;
    const scale = mix(1, 0.3, low);
    const fine = 0.09 / scale;
    for (let x = 0; x < width; x++) {
      // At the top of the picture the shift is at most 13 pixels sideways and 10 up or down; it
      // shrinks to about a third towards the bottom.
      const fromX = Math.round(x + (torn(x * fine, y * fine, 3) - 0.5) * 26 * scale);
      const fromY = Math.round(y + (torn(x * fine, y * fine, 11) - 0.5) * 20 * scale);
      const from = Math.min(height - 1, Math.max(0, fromY)) * width + Math.min(width - 1, Math.max(0, fromX));
      const thick = thickness[from]!;
      let cover = 0;
      let lit = 0;
      // Where no puff lies, the division below would be 0 / 0.
      if (thick > 0) {
        const grain = torn(x * fine, y * fine, 21);
        cover = smooth(0.05 + grain * 0.5, 1.1 + grain * 1.4, thick);
        lit = smooth(0.2, 0.9, light[from]! / thick + (grain - 0.5) * 0.5 + (1 - cover) * 0.2);
      }
      const at = (y * width + x) * 4;
      for (let part = 0; part < 3; part++) {
        const sky = mix(zenith[part]!, horizon[part]!, low);
        const cloud = mix(cloudShade[part]!, cloudLight[part]!, lit);
        pixels[at + part] = mix(sky, mix(cloud, horizon[part]!, low * 0.35), cover);
      }
      pixels[at + 3] = 255;
    }
  }
}
