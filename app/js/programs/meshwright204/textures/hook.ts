/*
 * Gathers the texture functions into one object and puts it on MW204 as Tex, whose type is added
 * to Suite so that callers are checked.
 */
import { MW204 } from '../mw204.ts';
import { colorband, newColorBand } from './colour-band.ts';
import { blendCol, texmap } from './mapping.ts';
import { fade, grad, noise3, perm, turbulence } from './noise.ts';
import { patterns } from './patterns.ts';
import { newTexel, textureAt } from './texture.ts';

export const Tex = {
  noise3,
  fade,
  grad,
  perm,
  turbulence,
  colorband,
  newColorBand,
  texmap,
  blendCol,
  patterns,
  textureAt,
  newTexel,
};
MW204.Tex = Tex;

declare module '../mw204.ts' {
  interface Suite {
    Tex: typeof Tex;
  }
}
