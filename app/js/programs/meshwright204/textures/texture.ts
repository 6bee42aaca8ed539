/*
 * Evaluates a texture at one point: an image or a pattern fills the texel, then brightness,
 * contrast and an optional colour band are applied to it.
 */
import { clamp } from '#lib/numbers.ts';
import type { Texture } from '../data/types.ts';
import { colorband } from './colour-band.ts';
import { imageAt } from './image-texture.ts';
import { patterns, type Texel } from './patterns.ts';

export const newTexel = (): Texel => ({ value: 0, coloured: false, r: 0, g: 0, b: 0, alpha: 1 });

/** What a texture gives at a place of its own space, with its brightness, contrast and colour band. */
export function textureAt(texture: Texture, x: number, y: number, z: number, texel: Texel): void {
  // Callers may use one texel for many points, so the last result is cleared.
  texel.value = 0;
  texel.coloured = false;
  texel.alpha = 1;
  if (texture.type === 'image') imageAt(texture, x, y, texel);
  else patterns[texture.type]?.at(texture, x, y, z, texel);
  const { bright, contrast, rfac, gfac, bfac } = texture;
  // Contrast turns around 0.5, and a bright of 1 shifts nothing: 0.7 at contrast 2 becomes 0.9.
  const tuned = (value: number) => clamp((value - 0.5) * contrast + bright - 0.5, 0, 1);
  if (texture.useColorband && texture.colorband) {
    const [red, green, blue, alpha] = colorband(texture.colorband, tuned(texel.value));
    texel.coloured = true;
    texel.r = red;
    texel.g = green;
    texel.b = blue;
    // With a band, its alpha also becomes the strength.
    texel.alpha = texel.value = alpha;
    return;
  }
  texel.value = tuned(texel.value);
  if (!texel.coloured) return;
  texel.r = tuned(texel.r) * rfac;
  texel.g = tuned(texel.g) * gfac;
  texel.b = tuned(texel.b) * bfac;
}
