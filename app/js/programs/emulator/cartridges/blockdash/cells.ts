/*
 * Paints the 16 by 16 pixel pictures of the map's cells, from soil and stone to pipes, boxes and
 * lava. A letter and a place go into cellPicture, which looks in a shared map first and has
 * paintCell choose a painter when nothing is stored yet. The painters lay large areas down first
 * and smaller ones over them, so the order of the fills makes the edges and shadows. The brick and
 * the girder can also be drawn straight onto another picture at a given position.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import type { Place } from './courses.ts';
import { type Look, looks } from './looks.ts';
import { white } from './sheets.ts';

/**
 * The joints are staggered, column 7 in the upper course and column 15 in the lower, so that
 * blocks side by side join into one wall.
 */
export function drawBrickBlock(context: Brush, x: number, y: number, underground = false): void {
  fill(context, underground ? '#008088' : '#c84c0c', x, y, 16, 16);
  fill(context, '#000', x, y + 7, 16, 1);
  fill(context, '#000', x, y + 15, 16, 1);
  fill(context, '#000', x + 7, y, 1, 7);
  fill(context, '#000', x + 15, y + 8, 1, 7);
}

const cellPictures = new Map<string, OffscreenCanvas>();
/** The look of a cell depends on its letter, the place, and whether there is air above. */
export function cellPicture(letter: string, place: Place, isTop: boolean): OffscreenCanvas {
  // Whatever changes the picture must be in the key, as in "#cavetrue"; otherwise two different
  // cells would share one canvas.
  const key = `${letter}${place}${isTop}`;
  let picture = cellPictures.get(key);
  if (!picture) {
    picture = paintOnce(16, 16, (brush) => paintCell(brush, letter, place, isTop));
    cellPictures.set(key, picture);
  }
  return picture;
}

function paintCell(brush: Brush, letter: string, place: Place, isTop: boolean): void {
  const [edge, light, body, dark] = looks[place].soil;
  if (letter === '#') paintSoil(brush, [edge, light, body, dark], isTop);
  else if (letter === 'X') paintStone(brush, light, body, dark);
  else if (letter === 'B') drawBrickBlock(brush, 0, 0, place === 'cave' || place === 'hall');
  else if (letter === '=') paintGirder(brush, 16);
  else if ('[]{}'.includes(letter)) paintPipe(brush, letter);
  else if (letter === 'U') paintBox(brush, '#886848', '#a88860', '#503820', false);
  else if ('?MSL'.includes(letter)) paintBox(brush, '#f0a020', '#fcd880', '#a05008', true);
  else if (letter === '~') paintLava(brush, isTop);
}

function paintSoil(brush: Brush, [edge, light, body, dark]: Look['soil'], isTop: boolean): void {
  fill(brush, body, 0, 0, 16, 16);
  for (const [x, y, width, height] of [
    [1, 7, 6, 4],
    [9, 6, 5, 3],
    [3, 12, 5, 3],
    [10, 11, 5, 4],
  ] as const) {
    // The light fill is a pixel smaller than the dark one, which leaves a shadow at right and
    // below; the body fill then leaves light at left and above.
    fill(brush, dark, x, y, width, height);
    fill(brush, light, x, y, width - 1, height - 1);
    fill(brush, body, x + 1, y + 1, width - 2, height - 2);
  }
  // Buried soil gets one more stone in the rows that the edge takes up when there is air above.
  if (!isTop) {
    fill(brush, dark, 2, 2, 5, 3);
    fill(brush, body, 2, 2, 4, 2);
    return;
  }
  fill(brush, edge, 0, 0, 16, 3);
  for (const [x, height] of [
    [0, 4],
    [3, 5],
    [4, 4],
    [8, 5],
    [11, 4],
    [13, 6],
    [14, 4],
  ] as const)
    fill(brush, edge, x, 0, 1, height);
  fill(brush, white, 1, 0, 3, 1);
  fill(brush, white, 9, 0, 4, 1);
}

function paintStone(brush: Brush, light: string, body: string, dark: string): void {
  fill(brush, dark, 0, 0, 16, 16);
  fill(brush, light, 0, 0, 15, 15);
  fill(brush, body, 2, 2, 13, 13);
  fill(brush, light, 4, 4, 8, 8);
  fill(brush, dark, 5, 5, 8, 8);
  fill(brush, body, 5, 5, 7, 7);
}

export function paintGirder(brush: Brush, width: number, x = 0, y = 0): void {
  fill(brush, '#401008', x, y, width, 9);
  fill(brush, '#e05828', x, y + 1, width, 2);
  fill(brush, '#f8a080', x, y + 1, width, 1);
  fill(brush, '#b03818', x, y + 6, width, 2);
  // Two slanting strokes in every 8 pixels meet as a V. The width should be a multiple of 8, or
  // the last V runs past the end.
  for (let cross = 0; cross < width; cross += 8) {
    for (let step = 0; step < 3; step++) {
      fill(brush, '#e05828', x + cross + step, y + 3 + step, 2, 1);
      fill(brush, '#e05828', x + cross + 6 - step, y + 3 + step, 2, 1);
    }
  }
}

function paintPipe(brush: Brush, letter: string): void {
  const isMouth = letter === '[' || letter === ']';
  const isLeft = letter === '[' || letter === '{';
  const shades = isLeft
    ? ['#182030', '#7890b0', '#e8f4fc', '#a0b8d0', '#6c84a8', '#5c7498']
    : ['#5c7498', '#506888', '#405470', '#304058', '#202c40', '#182030'];
  // Each set of widths adds up to 16, a whole cell.
  const edges = isLeft ? [1, 2, 4, 4, 3, 2] : [4, 3, 3, 3, 2, 1];
  const inset = isMouth ? 0 : 2;
  let x = isLeft ? inset : 0;
  shades.forEach((shade, index) => {
    const width = edges[index]!;
    // The body of a pipe is 2 pixels narrower on its outer side than the mouth, so bands are cut
    // or dropped at the limit. On a right body the limit is 14: the fifth band starts at 13 and
    // keeps 1 of its 2 pixels, and the sixth, at 15, is left out.
    if (x < 16 - (isLeft ? 0 : inset)) fill(brush, shade, x, 0, Math.min(width, 16 - (isLeft ? 0 : inset) - x), 16);
    x += width;
  });
  // The dark outline of a right body fell away with its last band, so it is drawn again at column
  // 13.
  if (!isLeft) fill(brush, '#182030', 15 - inset, 0, 1, 16);
  if (!isMouth) return;
  fill(brush, '#182030', 0, 0, 16, 1);
  fill(brush, '#182030', 0, 14, 16, 2);
}

function paintBox(brush: Brush, body: string, light: string, dark: string, isFull: boolean): void {
  fill(brush, dark, 0, 0, 16, 16);
  fill(brush, light, 0, 0, 15, 15);
  fill(brush, body, 1, 1, 14, 14);
  for (const [x, y] of [
    [2, 2],
    [13, 2],
    [2, 13],
    [13, 13],
  ] as const)
    fill(brush, dark, x, y, 1, 1);
  if (!isFull) return;
  // A trowel is painted on it.
  fill(brush, dark, 4, 10, 8, 1);
  fill(brush, dark, 5, 4, 7, 6);
  fill(brush, white, 4, 9, 8, 1);
  fill(brush, white, 5, 8, 6, 1);
  fill(brush, white, 6, 6, 4, 2);
  fill(brush, white, 7, 3, 2, 3);
}

function paintLava(brush: Brush, isTop: boolean): void {
  fill(brush, '#d83000', 0, 0, 16, 16);
  fill(brush, '#f87010', 2, 6, 5, 2);
  fill(brush, '#f87010', 10, 11, 4, 2);
  if (!isTop) return;
  // The dark strip covers the air over the surface, and the crest goes over it: four columns at
  // row 2, then four at row 3.
  fill(brush, '#100818', 0, 0, 16, 3);
  for (let x = 0; x < 16; x++) fill(brush, x % 8 < 4 ? '#fce060' : '#f8a020', x, x % 8 < 4 ? 2 : 3, 1, 2);
}
