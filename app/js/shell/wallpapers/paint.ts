import { mulberry32, type Random } from '../../lib/random.ts';
import type { Context } from './brush.ts';
import { height, width } from './brush.ts';

/** Draws a wallpaper in base coordinates; answering false means that something was still missing. */
type WallpaperPainter = (context: Context, random: Random) => unknown;

export interface Painter {
  paint: WallpaperPainter;
  seed?: number;
}

/** Paints at any size; answers whether the picture is complete. */
export function paintOn(context: Context, { paint, seed = 1 }: Painter, w: number, h: number): boolean {
  context.scale(w / width, h / height);
  return paint(context, mulberry32(seed)) !== false;
}
