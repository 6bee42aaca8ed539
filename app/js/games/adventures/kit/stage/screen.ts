/*
 * Turns a frame of palette indices into canvas pixels. `show` first has `colour` work palette and
 * effects into a table of 256 finished colours, then maps the frame through it, so that fade,
 * flash and tint cost 256 sums and not one for each pixel. A dream afterwards writes the moved
 * rows over the plain ones, before the image goes to the canvas.
 */
import type { Buf } from '../paint/buffer.ts';
import type { Game } from './game.ts';

type Effects = Pick<Game, 'fade' | 'fx' | 'time' | 'softFlash'>;

const softness = 0.3;

/** Shows frames of palette indices on a canvas, with what lies over all of them: fade, flash, tint, dream. */
export class Screen {
  private readonly pen: CanvasRenderingContext2D;
  private readonly pal: Uint8Array;
  private readonly image: ImageData;
  private readonly pixels: Uint32Array;
  private readonly lut = new Uint32Array(256);

  constructor(canvas: HTMLCanvasElement, width: number, height: number, pal: Uint8Array) {
    this.pen = canvas.getContext('2d', { willReadFrequently: true })!;
    this.pal = pal;
    this.image = new ImageData(width, height);
    this.pixels = new Uint32Array(this.image.data.buffer);
  }

  show(frame: Buf, effects?: Effects): void {
    this.colour(effects);
    const { pixels, lut } = this;
    for (let at = 0; at < pixels.length; at++) pixels[at] = lut[frame.px[at]!]!;
    if (effects?.fx.dream) this.sway(frame, effects.time);
    this.pen.putImageData(this.image, 0, 0);
  }

  private colour(effects?: Effects): void {
    const { pal, lut } = this;
    const { fade = 0, fx } = effects ?? {};
    const [red, green, blue, strength] = fx?.tint ?? [0, 0, 0, 0];
    const flash = Math.min(1, fx?.flash ?? 0) * (effects?.softFlash ? softness : 1);
    const tints = [red, green, blue];
    for (let index = 0; index < 256; index++) {
      const [r, g, b] = tints.map((tint, part) => {
        const own = pal[index * 3 + part]!;
        const tinted = own + (tint - own) * strength;
        // Tint comes first, then flash towards white, then fade to black. An untinted 100 with
        // flash 0.5 gives 177.5, and fade 0.5 makes that 88.75, so 89.
        return Math.round((tinted + (255 - tinted) * flash) * (1 - fade));
      }) as [number, number, number];
      lut[index] = 0xff000000 | (b << 16) | (g << 8) | r;
    }
  }

  /** A dream breathes: its rows move a little to and fro, most at the edges. */
  private sway(frame: Buf, time: number): void {
    const { w, h, px } = frame;
    for (let y = 0; y < h; y++) {
      const edge = Math.abs(y / h - 0.5) * 2;
      // At the top `edge` is 1 and the shift 2 pixels at most; half-way down it is 0. Rows that
      // stay keep what `show` wrote.
      const shift = Math.round(Math.sin(y / 17 + time * 1.6) * 1.6 * edge);
      if (!shift) continue;
      for (let x = 0; x < w; x++) {
        this.pixels[y * w + x] = this.lut[px[y * w + Math.max(0, Math.min(w - 1, x + shift))]!]!;
      }
    }
  }
}
