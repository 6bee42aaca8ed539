/*
 * Paints an evening sky into raw pixels and scatters stars over a canvas. Each pixel mixes a
 * vertical colour gradient with a cloud colour, weighted by layered noise. The random source is
 * passed in and feeds both the noise field and the stars.
 */
import { clamp, mix } from '../../lib/numbers.ts';
import type { Random } from '../../lib/random.ts';
import { createNoiseField } from '../boot/sky.ts';

type Colour = readonly [red: number, green: number, blue: number];

/** From the zenith down to where the sun has just gone. */
const dusk: readonly (readonly [at: number, colour: Colour])[] = [
  [0, [8, 14, 58]],
  [0.38, [38, 38, 112]],
  [0.62, [112, 62, 134]],
  [0.8, [214, 104, 104]],
  [0.92, [252, 168, 96]],
  [1, [255, 214, 140]],
];
const cloudShade: Colour = [44, 34, 84];

/**
 * How far value lies between low and high, as a clamped share: 0.56 between 0.46 and 0.66 gives
 * 0.5.
 */
const within = (low: number, high: number, value: number) => clamp((value - low) / (high - low));

/**
 * Height runs from 0 at the top to 1 and must not be negative, or no stop is found. At 0.5 the
 * stops 0.38 and 0.62 apply with a share of 0.5, so red is halfway from 38 to 112, at 75.
 */
function skyAt(height: number, part: 0 | 1 | 2): number {
  const above = dusk.findLastIndex(([at]) => at <= height);
  const [from, colour] = dusk[above]!;
  const [to, next] = dusk[above + 1] ?? [1, colour];
  // At the last stop both ends are equal, and dividing would give 0 / 0.
  return to === from ? colour[part] : mix(colour[part], next[part], (height - from) / (to - from));
}

/** The sky of the start at the end of its day: the same clouds, lit from below. */
export function paintEvening(pixels: Uint8ClampedArray, width: number, height: number, random: Random): void {
  const noise = createNoiseField(random);
  const density = (x: number, y: number) => {
    // Grows from 0.8 at the top towards 4 at the bottom, which packs the clouds closer near the
    // horizon. The divisor stays above 0.25.
    const distance = 1 / (1.25 - y / height);
    const u = (x / width - 0.5) * distance * 5 + 30;
    const v = distance * 7 + 11;
    let sum = 0;
    for (let octave = 0, weight = 0.5, scale = 1; octave < 4; octave++, weight *= 0.5, scale *= 2.03) {
      sum += weight * noise(u * scale, v * scale + octave * 13);
    }
    return sum;
  };
  for (let y = 0; y < height; y++) {
    const low = y / height;
    const glow = Math.min(1, low + 0.2);
    for (let x = 0; x < width; x++) {
      const here = density(x, y);
      const cover = within(0.46, 0.66, here) * within(-0.1, 0.5, low) * 0.9;
      // A spot is lit where the cloud is thinner slightly below and to the right, towards the
      // glow. Equal density gives 0.03 / 0.12, a quarter of the light. Clear sky skips the second
      // noise lookup.
      const lit = cover > 0 ? within(-0.03, 0.09, here - density(x + 2, y + 6)) : 0;
      const at = (y * width + x) * 4;
      for (const part of [0, 1, 2] as const) {
        const cloud = mix(cloudShade[part], skyAt(glow, part), lit);
        pixels[at + part] = mix(skyAt(low, part), cloud, cover);
      }
      pixels[at + 3] = 255;
    }
  }
}

/** Few, small, and none where it is still light. */
export function paintStars(context: CanvasRenderingContext2D, width: number, height: number, random: Random): void {
  for (let star = 0; star < 70; star++) {
    context.fillStyle = `rgb(255 255 255 / ${0.25 + random() * 0.6})`;
    // Squaring draws the stars upwards: a random 0.5 lands at an eighth of the height, and none
    // falls below the middle.
    context.fillRect(random() * width, random() ** 2 * height * 0.5, 1, 1);
  }
}
