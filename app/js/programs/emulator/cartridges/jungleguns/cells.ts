/*
 * Paints the 16 pixel tiles of the ground and keeps each finished picture, so a tile is drawn once
 * per letter, land and top flag. An = becomes a thin ledge 12 pixels high; other letters become
 * bricks, with the top colour laid over them when isTop is set.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import type { Land } from './fronts.ts';
import { looks } from './looks.ts';

const cellPictures = new Map<string, OffscreenCanvas>();
export function cellPicture(letter: string, land: Land, isTop: boolean): OffscreenCanvas {
  const key = `${letter}${land}${isTop}`;
  let picture = cellPictures.get(key);
  if (!picture) cellPictures.set(key, (picture = paintOnce(16, 16, (brush) => paintCell(brush, letter, land, isTop))));
  return picture;
}

function paintCell(brush: Brush, letter: string, land: Land, isTop: boolean): void {
  const [top, light, body, dark] = looks[land].ground;
  if (letter === '=') {
    fill(brush, dark, 0, 0, 16, 12);
    fill(brush, body, 0, 2, 16, 7);
    for (const x of [1, 9]) fill(brush, light, x, 5, 5, 3);
    fill(brush, top, 0, 0, 16, 3);
    for (let x = 0; x < 16; x += 4) fill(brush, top, x, 3, 2, 2);
    return;
  }
  fill(brush, body, 0, 0, 16, 16);
  for (const [x, y, width] of [
    [0, 0, 7],
    [8, 0, 8],
    [0, 8, 3],
    [4, 8, 8],
    [13, 8, 3],
  ] as const) {
    // Three layers, each smaller: dark stays visible on the right and lower edges, light on the
    // left and upper ones.
    fill(brush, dark, x, y, width, 7);
    fill(brush, light, x, y, width - 1, 6);
    fill(brush, body, x + 1, y + 1, width - 2, 5);
  }
  if (!isTop) return;
  fill(brush, top, 0, 0, 16, 3);
  // Tufts of uneven length: x 0, 3, 6, 9 give heights 1, 4, 3, 2.
  for (let x = 0; x < 16; x += 3) fill(brush, top, x, 3, 1, 1 + (x % 4));
}
