import type { Random } from '../../lib/random.ts';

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

const ease = (part: number) => part * part * (3 - 2 * part);
const mix = (from: number, to: number, part: number) => from + (to - from) * part;
const between = (low: number, high: number, value: number) =>
  ease(Math.min(1, Math.max(0, (value - low) / (high - low))));

type Colour = readonly [red: number, green: number, blue: number];
const zenith: Colour = [18, 66, 158];
const horizon: Colour = [150, 200, 240];
const cloudLight: Colour = [255, 255, 255];
const cloudShade: Colour = [122, 152, 202];

/** A summer sky: clouds lit from the upper left, smaller and paler towards the horizon. */
export function paintSky(pixels: Uint8ClampedArray, width: number, height: number, random: Random): void {
  const noise = createNoiseField(random);
  const density = (x: number, y: number) => {
    const distance = 1 / (1.3 - y / height); // The clouds lie in one layer, so those near the horizon are farther away.
    const u = (x / width - 0.5) * distance * 7 + 30;
    const v = distance * 6.5 + 11;
    const bend = noise(u * 0.7 + 5, v * 0.7) * 1.4;
    let sum = 0;
    let weight = 0.5;
    let scale = 1;
    for (let octave = 0; octave < 5; octave++) {
      sum += weight * noise(u * scale + bend, v * scale + octave * 13);
      weight *= 0.5;
      scale *= 2.03;
    }
    return sum;
  };

  for (let y = 0; y < height; y++) {
    const low = (y / height) ** 1.25;
    for (let x = 0; x < width; x++) {
      const here = density(x, y);
      const cover = between(0.47, 0.66, here);
      const lit = cover > 0 ? between(-0.055, 0.075, here - density(x - 5, y - 7)) : 0;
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
