/*
 * Draws the land, palms and water of a course from its grid of letters. paintCells and paintWater
 * walk the 17 columns from the scroll position on, enough for 256 pixels at any scroll. Cell and
 * palm pictures are painted once per key, kept in module maps and copied from there. Water is
 * drawn afresh instead, because its surface moves with game.frame.
 */
import type { Brush } from '../../kit/cartridge.ts';
import { paintOnce } from '../../kit/pictures.ts';
import { fill } from '../../kit/scenery.ts';
import type { Shore } from './courses.ts';
import type { IsleHop } from './islehop.ts';
import { looks, palm } from './looks.ts';
import { things } from './sheets.ts';

const cellPictures = new Map<string, OffscreenCanvas>();
export function cellPicture(letter: string, shore: Shore, isTop: boolean, variant: number): OffscreenCanvas {
  // The key must name whatever changes the picture, or two different cells would share one canvas.
  const key = `${letter}${shore}${isTop}${variant}`;
  let picture = cellPictures.get(key);
  if (!picture)
    cellPictures.set(key, (picture = paintOnce(16, 22, (brush) => paintCell(brush, letter, shore, isTop, variant))));
  return picture;
}

/** Six rows above the cell are left free for grass. */
function paintCell(brush: Brush, letter: string, shore: Shore, isTop: boolean, variant: number): void {
  const [grass, shade, light, body, dark] = looks[shore].land;
  if (letter === 'B') {
    brush.drawImage(things.picture('barrel'), 0, 6);
    return;
  }
  if (letter === '=') {
    paintPlanks(brush, 0, 6, 16);
    return;
  }
  fill(brush, body, 0, 6, 16, 16);
  const stones =
    letter === 'X'
      ? [
          [0, 0, 9, 7],
          [10, 0, 6, 7],
          [0, 8, 5, 8],
          [6, 8, 10, 8],
        ]
      : [
          [2, 7, 5, 3],
          [10, 5, 4, 3],
          [6, 12, 6, 3],
        ];
  stones.forEach(([x, y, width, height], index) => {
    // Loose stones shift with the variant and wrap at 12 to stay inside the cell: the second one
    // in variant 2 lands at (10 + 10 + 1) % 12 = 9 and ends at 13.
    const left = letter === 'X' ? x! : (x! + variant * 5 + index) % 12;
    fill(brush, dark, left, y! + 6, width!, height!);
    fill(brush, light, left, y! + 6, width! - 1, height! - 1);
    if (letter === 'X') fill(brush, body, left + 1, y! + 7, width! - 2, height! - 2);
  });
  // Blades of grass reach up into the free rows, so this comes last, over the finished earth.
  if (!isTop) return;
  fill(brush, shade, 0, 5, 16, 6);
  fill(brush, grass, 0, 4, 16, 4);
  for (let x = 0; x < 16; x += 2) {
    fill(brush, grass, x, 3 - ((x + variant * 3) % 3), 1, 3);
    fill(brush, shade, x + 1, 10, 1, 1 + ((x + variant) % 3));
  }
}

export function paintPlanks(brush: Brush, x: number, y: number, width: number): void {
  fill(brush, '#482c18', x, y, width, 8);
  // Each board is 7 wide in a step of 8, so the dark ground shows through as a gap.
  for (let plank = 0; plank < width; plank += 8) {
    fill(brush, '#d8a060', x + plank, y + 1, 7, 5);
    fill(brush, '#f8d090', x + plank, y + 1, 7, 1);
    fill(brush, '#a06c38', x + plank, y + 5, 7, 1);
  }
}

export function paintCells(context: Brush, game: IsleHop, shore: Shore, scroll: number): void {
  const first = Math.floor(scroll / 16);
  game.tiles.forEach((row, r) => {
    for (let c = first; c <= first + 16; c++) {
      const letter = row[c];
      if (!letter) continue;
      const [x, y] = [c * 16 - scroll, r * 16 + game.top];
      if ('#X=B'.includes(letter)) {
        // A cell in the top row counts itself as its upper neighbour and so gets no grass.
        const above = game.tiles[r - 1]?.[c] ?? letter;
        context.drawImage(cellPicture(letter, shore, !'#XB'.includes(above), c % 3), x, y - 6);
      } else if (letter === '|') context.drawImage(palmPicture(shore, c % 2), x - 24, y - 62);
    }
  });
  // The earth goes on below the last row.
  const last = game.tiles.at(-1)!;
  // Columns past the end of the row read as '.' and are skipped.
  for (let c = first; c <= first + 16; c++) {
    if (!'#X'.includes(last[c] ?? '.')) continue;
    // Copying from row 6 of the picture leaves out the strip kept for grass.
    for (const y of [200, 216])
      context.drawImage(cellPicture(last[c]!, shore, false, (c + 1) % 3), 0, 6, 16, 16, c * 16 - scroll, y, 16, 16);
  }
}

const palms = new Map<string, OffscreenCanvas>();
function palmPicture(shore: Shore, variant: number): OffscreenCanvas {
  const key = `${shore}${variant}`;
  let picture = palms.get(key);
  if (!picture) {
    const [grass, shade] = looks[shore].land;
    // The land colours of these shores are sand, not green, so their leaves get fixed greens.
    const isSand = shore === 'beach' || shore === 'reef' || shore === 'volcano';
    picture = paintOnce(72, 80, (brush) =>
      palm(brush, 26, 79, 52 + variant * 12, '#b88850', isSand ? '#30a040' : shade, isSand ? '#90e060' : grass),
    );
    palms.set(key, picture);
  }
  return picture;
}

export function paintWater(context: Brush, game: IsleHop, shore: Shore, scroll: number): void {
  const [surf, light, middle, deep] = looks[shore].sea;
  const row = game.tiles.length - 1;
  const top = row * 16 + game.top;
  for (let c = Math.floor(scroll / 16); c <= Math.floor(scroll / 16) + 16; c++) {
    if (game.tiles[row]?.[c] !== '~') continue;
    const x = c * 16 - scroll;
    // What was painted before shows through the water. The alpha must go back to 1, or later
    // drawing would be translucent too.
    context.globalAlpha = 0.82;
    fill(context, middle, x, top + 2, 16, 12);
    fill(context, deep, x, top + 14, 16, 30);
    context.globalAlpha = 1;
    for (let dot = 0; dot < 16; dot += 2) {
      // Counting from the column in the world, not on the screen, joins the crests of neighbouring
      // cells. At -2 the two strips end at top + 2, just where the water body begins.
      const wave = Math.round(Math.sin((c * 16 + dot + game.frame) / 10) * 2);
      fill(context, surf, x + dot, top + wave, 2, 2);
      fill(context, light, x + dot, top + wave + 2, 2, 2);
    }
  }
}
