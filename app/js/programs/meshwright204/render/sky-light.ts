/*
 * Answers what colour lies behind the scene at a pixel. The constructor settles once whether a
 * picture replaces the world and whether any texture channel is in use; `at` then reads the
 * picture, or takes the colour of `skyColor` and lays the channels over it in order. Reads share
 * one module-level texel, so its values must be used before the next read.
 */
import type { Image, World } from '../data/types.ts';
import { applyTurn, normalize, type Vec3 } from '../math.ts';
import { readImage } from '../textures/image-texture.ts';
import { blendCol, texmap } from '../textures/mapping.ts';
import { newTexel, textureAt } from '../textures/texture.ts';
import type { Eye } from './eye.ts';
import { skyColor } from './sky.ts';

const texel = newTexel();

/** What is seen behind everything: the world's colours with its textures. */
export class Sky {
  private readonly world: World | null;
  private readonly eye: Eye;
  private readonly textured: boolean;
  /** A picture that stands behind everything instead. */
  private readonly back: Image | null;

  constructor(world: World | null, eye: Eye, back: Image | null = null) {
    // A picture without pixels counts as none, and the world's colours show instead.
    this.back = back?.pix ? back : null;
    this.world = world;
    this.eye = eye;
    this.textured = world?.mtex.some((channel) => channel?.tex && channel.tex.type !== 'none') ?? false;
  }

  /** The colour at a place in pixels. */
  at(x: number, y: number): Vec3 {
    const { world, eye, back } = this;
    const wx = x / eye.W;
    const wy = y / eye.H;
    if (back) {
      readImage(back, wx, wy, true, false, texel);
      return [texel.r, texel.g, texel.b];
    }
    // Three quarters across the picture `wx` is 0.75, which gives x = 0.5 * `hx`; a flat eye looks
    // the same way everywhere.
    const view: Vec3 = eye.flat ? [0, 0, -1] : [(wx * 2 - 1) * eye.hx, (wy * 2 - 1) * eye.hy, -1];
    const colour = skyColor(world, view, wx, wy, eye.viewinv);
    return this.textured ? this.withTextures(colour, view, wx, wy) : colour;
  }

  private withTextures(base: Vec3, view: Vec3, wx: number, wy: number): Vec3 {
    let colour = base;
    for (const channel of this.world!.mtex) {
      if (!channel?.tex || channel.tex.type === 'none') continue;
      const inPicture = channel.texco === 'win' || channel.texco === 'view';
      const co: Vec3 = inPicture ? [wx * 2 - 1, wy * 2 - 1, 0] : normalize(applyTurn(this.eye.viewinv, view));
      const [x, y, z] = texmap(channel, co);
      textureAt(channel.tex, x, y, z, texel);
      const own = texel.coloured ? [texel.r, texel.g, texel.b] : [channel.r, channel.g, channel.b];
      const value = channel.neg ? 1 - texel.value : texel.value;
      // `neg` turns only the value, so it leaves coloured texels as they are. An uncoloured value
      // of 0.25 with `neg` and a `colfac` of 0.5 gives 0.75 * 0.5 = 0.375.
      const share = (texel.coloured ? texel.alpha : value) * channel.colfac;
      colour = blendCol(channel.blendtype, colour, own, share);
    }
    // Only negative results are cut; values above 1 pass on.
    return colour.map((value) => Math.max(0, value)) as Vec3;
  }
}
