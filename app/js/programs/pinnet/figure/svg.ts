/*
 * Turns the painted pixels of a raster into one SVG string. Each row is read as runs of equal
 * colour, the runs gather in one path per colour, and the same pass measures the edges that become
 * the view box.
 */
import type { Raster } from './raster.ts';

export interface Picture {
  markup: string;
  /** Where the picture begins on the raster, and its size. */
  left: number;
  top: number;
  width: number;
  height: number;
}

/** What has been painted as sharp markup, cut to its edges. */
export function pictureOf(raster: Raster): Picture {
  // The edges start inside out, so the first painted pixel sets all four. With nothing painted the
  // size is held at one by one, at the far corner.
  let [left, top, right, bottom] = [raster.width, raster.height, 0, 0];
  const outlines = new Map<number, string>();
  for (let y = 0; y < raster.height; y++) {
    for (let x = 0, end = 0; x < raster.width; x = end) {
      const colour = raster.pixels[y * raster.width + x] as number;
      end = x + 1;
      while (end < raster.width && raster.pixels[y * raster.width + end] === colour) end++;
      if (!colour) continue;
      // A run from 3 up to 7 in row 2 becomes M3 2h4v1h-4z.
      outlines.set(colour, `${outlines.get(colour) ?? ''}M${x} ${y}h${end - x}v1h${x - end}z`);
      left = Math.min(left, x);
      right = Math.max(right, end);
      top = Math.min(top, y);
      bottom = Math.max(bottom, y + 1);
    }
  }
  const [width, height] = [Math.max(1, right - left), Math.max(1, bottom - top)];
  const paths = [...outlines].map(([colour, outline]) => `<path fill="${textOf(colour)}" d="${outline}"/>`).join('');
  const markup = `<svg class="px-icon" viewBox="${left} ${top} ${width} ${height}" shape-rendering="crispEdges">${paths}</svg>`;
  return { markup, left, top, width, height };
}

/** Red comes first in memory. */
const textOf = (colour: number): string => {
  // 0xff0000ff loses its top byte and leaves 0000ff, which is turned round to #ff0000.
  const hex = (colour & 0xffffff).toString(16).padStart(6, '0');
  return `#${hex.slice(4)}${hex.slice(2, 4)}${hex.slice(0, 2)}`;
};
