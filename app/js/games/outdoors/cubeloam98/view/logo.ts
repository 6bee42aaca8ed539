/*
 * Paints the game's title as small cubes, one for each set bit of the font's glyphs. The cubes are
 * first gathered in a map from "column,row" to whether they are gold, which also gives the width
 * of the canvas. They are then drawn from the bottom row up and from left to right, with tiles
 * from the icon cache.
 */
import { make } from '#lib/make.ts';
import { fonts } from '#lib/pixel-font.ts';
import type { IconCache } from './icons.ts';

const [cell, depth] = [12, 5];
const name = 'Cubeloam';

/** The name of the game as somebody would build it: turf above, boards and stone below, and a year of gold. */
export function buildLogo(icons: IconCache): HTMLCanvasElement {
  const font = fonts.small;
  const cubes = new Map<string, boolean>();
  let left = 0;
  // The name has 8 letters and the space stands at 8, so the digits at 9 and 10 are the gold ones.
  for (const [at, letter] of [...`${name} 98`].entries()) {
    const glyph = font.glyph(letter);
    if (!glyph) continue;
    for (const [bit, isSet] of glyph.bits.entries())
      if (isSet) cubes.set(`${left + (bit % glyph.w)},${Math.floor(bit / glyph.w) - glyph.top}`, at > name.length);
    left += glyph.advance;
  }
  const canvas = make('canvas');
  Object.assign(canvas, { width: left * cell + depth, height: font.height * cell + depth });
  const pen = canvas.getContext('2d')!;
  const shade = (dark: number, ...corners: number[]) => {
    pen.fillStyle = `rgb(0 0 0 / ${dark})`;
    pen.beginPath();
    for (let at = 0; at < corners.length; at += 2) pen.lineTo(corners[at]!, corners[at + 1]!);
    pen.fill();
  };
  // What lies to the right and above covers the sides of what was drawn before it.
  for (let row = font.height - 1; row >= 0; row--)
    for (let column = 0; column < left; column++) {
      // False is a plain cube and undefined an empty place, so a test for truth would drop the
      // letters.
      const isGold = cubes.get(`${column},${row}`);
      if (isGold === undefined) continue;
      const [x, y] = [column * cell, row * cell + depth];
      const isTop = !cubes.has(`${column},${row - 1}`);
      // With nothing above it a plain cube is turf; otherwise the two lowest rows of the font are
      // stone.
      const front = isGold ? 'gold_block' : isTop ? 'grass' : row > font.height - 3 ? 'sandstone' : 'planks';
      const [top, side] = isGold ? ['gold_block', 'gold_block'] : [isTop ? 'grass_top' : front, front];
      for (let back = depth; back > 0; back--) icons.tile(pen, back > 1 ? top : side, x + back, y - back, cell);
      shade(0.5, x + cell, y, x + cell + depth, y - depth, x + cell + depth, y + cell - depth, x + cell, y + cell);
      icons.tile(pen, front, x, y, cell);
    }
  return canvas;
}
