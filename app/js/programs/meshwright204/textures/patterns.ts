/*
 * Computes the patterns that need no image, each from a point and the texture's settings. The
 * table is looked up by texture type, and its labels, variants and uses describe each pattern
 * beside the function that computes it. A pattern writes its result into the texel it is handed
 * instead of returning one, and relies on the caller having reset it.
 */
import { clamp } from '#lib/numbers.ts';
import type { Texture } from '../data/types.ts';
import { noise3, turbulence, whiteNoise } from './noise.ts';

/** What a texture gives at a point: how strong it is there and, where it has colours of its own, which. */
export interface Texel {
  value: number;
  /**
   * While this is false, r, g and b mean nothing and may be left over from an earlier point.
   */
  coloured: boolean;
  r: number;
  g: number;
  b: number;
  alpha: number;
}

export interface Pattern {
  label: string;
  /** The variants, chosen by `stype`. */
  variants: readonly string[];
  /** The numbers that have a part in it. */
  uses: readonly ('noisesize' | 'noisedepth' | 'turbul' | 'noisetype')[];
  /**
   * Must set value; a pattern with colours of its own also sets coloured, r, g and b.
   */
  at(texture: Texture, x: number, y: number, z: number, texel: Texel): void;
}

/**
 * Dividing by the size means that a larger noisesize gives broader clouds.
 */
const cloud = ({ noisesize, noisedepth, noisetype }: Texture, x: number, y: number, z: number) =>
  turbulence(x / noisesize, y / noisesize, z / noisesize, noisedepth, noisetype === 'hard');

const wave = (value: number) => 0.5 + 0.5 * Math.sin(value);

export const patterns: Record<string, Pattern> = {
  clouds: {
    label: 'Clouds',
    variants: ['Grey', 'Colour'],
    uses: ['noisesize', 'noisedepth', 'noisetype'],
    at(texture, x, y, z, texel) {
      texel.value = cloud(texture, x, y, z);
      if (texture.stype !== 1) return;
      texel.coloured = true;
      texel.r = texel.value;
      // The same noise read with its axes exchanged gives green and blue a course of their own.
      texel.g = cloud(texture, y, x, z);
      texel.b = cloud(texture, y, z, x);
    },
  },
  wood: {
    label: 'Wood',
    variants: ['Bands', 'Rings', 'Band noise', 'Ring noise'],
    uses: ['noisesize', 'turbul', 'noisetype'],
    at(texture, x, y, z, texel) {
      const { stype, turbul, noisesize, noisetype } = texture;
      const rings = stype === 1 || stype === 3;
      let along = rings ? Math.hypot(x, y, z) * 20 : (x + y + z) * 10;
      // Only the two noise variants, 2 and 3, shift the wave, with a single level of noise.
      if (stype > 1) along += turbul * turbulence(x / noisesize, y / noisesize, z / noisesize, 0, noisetype === 'hard');
      texel.value = wave(along);
    },
  },
  marble: {
    label: 'Marble',
    variants: ['Soft', 'Sharp', 'Sharper'],
    uses: ['noisesize', 'noisedepth', 'turbul', 'noisetype'],
    at(texture, x, y, z, texel) {
      const soft = wave(5 * (x + y + z) + texture.turbul * cloud(texture, x, y, z));
      // Roots lift the middle and leave 0 and 1 alone: 0.25 becomes 0.5 when sharp and about 0.71
      // when sharper.
      texel.value = texture.stype === 0 ? soft : texture.stype === 1 ? Math.sqrt(soft) : soft ** 0.25;
    },
  },
  magic: {
    label: 'Magic',
    variants: ['Weave'],
    uses: ['noisedepth', 'turbul'],
    at({ noisedepth, turbul }, x, y, z, texel) {
      let [u, v, w] = [Math.sin((x + y + z) * 5), Math.cos((-x + y - z) * 5), -Math.cos((-x - y + z) * 5)];
      const strength = turbul / 5;
      for (let level = 0; level < noisedepth; level++) {
        // All three are worked out from the previous round before any is replaced; setting them
        // one by one would change the pattern.
        [u, v, w] = [
          Math.sin(u * strength * 2 + v - w),
          Math.cos(v * strength * 2 - u + w),
          -Math.cos(w * strength * 2 + u - v),
        ];
      }
      texel.coloured = true;
      texel.r = 0.5 - u / 2;
      texel.g = 0.5 - v / 2;
      texel.b = 0.5 - w / 2;
      texel.value = (texel.r + texel.g + texel.b) / 3;
    },
  },
  blend: {
    label: 'Blend',
    variants: ['Linear', 'Quadratic', 'Ease', 'Diagonal', 'Sphere', 'Halo'],
    uses: [],
    at({ stype, flipXY }, x, y, z, texel) {
      const along = clamp((1 + (flipXY ? y : x)) / 2, 0, 1);
      const round = Math.max(0, 1 - Math.hypot(x, y, z));
      // The order must match the variants, as stype is the index: halfway along, linear gives 0.5
      // and quadratic 0.25.
      texel.value = [
        along,
        along * along,
        along * along * (3 - 2 * along),
        clamp((2 + x + y) / 4, 0, 1),
        round,
        round * round,
      ][stype]!;
    },
  },
  stucci: {
    label: 'Stucci',
    variants: ['Plastic', 'Wall in', 'Wall out'],
    uses: ['noisesize', 'turbul', 'noisetype'],
    at({ stype, noisesize, noisetype, turbul }, x, y, z, texel) {
      const value = noise3(x / noisesize, y / noisesize, z / noisesize);
      const bump = noisetype === 'hard' ? Math.abs(value) * 1.6 : 0.5 + value * 0.75;
      // Limited before the power, since a negative number with a broken exponent gives NaN. With
      // turbul at 10 the exponent is 2, so 0.5 becomes 0.25.
      const deep = clamp(bump, 0, 1) ** (1 + turbul / 10);
      texel.value = stype === 0 ? bump : stype === 1 ? deep : 1 - deep;
    },
  },
  noise: {
    label: 'Noise',
    variants: [],
    uses: [],
    at(_, x, y, z, texel) {
      texel.value = whiteNoise(x, y, z);
    },
  },
};
