/*
 * Draws a second set of pointers in the format of `PointerArt`, but with palette characters in
 * place of `#` and `o`. The pictures for `progress` and `help` are put together as the module
 * loads, by laying a small one beside the dinosaur; the sideways and the second slanting bone come
 * from `turned` and `mirrored`.
 */
import { mirrored, type PointerArt, turned } from './art.ts';

/** The dinosaurs' pointers, in the colours of the palette. What is missing here is the usual pointer in their green. */

const dinosaur = `
.0000
0llll0
0l0lll0
0lllLLL0
.0000LLL0
.....0lLL0
.....0llLL0000
......0llLllll00
......0lllllllLL0
......0llllllLLLL0..0
......0lllllLLLLLL00L0
......0ccccLLLLLLLLL0
.......0cccLLLLL0000
.......0lL00LLL0
.......0lL00lL0
.......0000.000`;

const egg = `
......0000
.....0cccc0
....0cc88cc0
...0cLc88ccc0
...0cLLccLcc0
..0ccccccLLcc0
..0cccccccccc0
.0cc0ccc0ccc0c0
.0c0c0c0c0c0cc0
.00Lc00ccc0ccc0
.0cLLcccccccLc0
.0cccccLLccccC0
.0ccccccLcccCC0
..0cccccccccC0
..0Wccccccc0W0
.0wWw0CCCC0wWw0
0WwWwW0000WwWwW0
.0wWwWwWwWwWwW0
..000000000000`;

const smallEgg = `
...00
..0cc0
.0cLcc0
.0cccc0
0cccLcc0
0cc0c0c0
00c0c000
.0ccccC0
..0000`;

const question = `
..0000
.0yyyy0
0yy00yy0
0yy00yy0
.00.0yy0
...0yy0
...0yy0
...0000
...0yy0
...0000`;

const bone = `
..00.00
.0990990
0999999c0
099999cc0
.09999c0
..099c0
..099c0
..099c0
..099c0
..099c0
..099c0
..099c0
..099c0
.0999cc0
09999ccc0
0999ccccc0
.099c0cc0
..000.00`;

const fallingBone = `
...000
..09990
.009990
099999c0
099999cc0
0999999c0
.00c999c0
...0c999c0
....0c999c0
.....0c999c0
......0c99990
.......0999990
.......0c99990
........0c9900
.........0990
..........00`;

/** Puts a second picture over the first, some pixels to the right and down. */
function withPicture(rows: string, other: string, right: number, down: number): string {
  const lines = rows.trim().split('\n');
  other
    .trim()
    .split('\n')
    .forEach((line, y) => {
      // Padded so that the row reaches the end of the new piece; a row below the first picture's
      // end starts out empty.
      const below = (lines[y + down] ?? '').padEnd(right + line.length, '.');
      // A dot lets the lower picture show: the small egg's last row, `..0000`, starts at column
      // 15, where the dinosaur's row ends in `L0`, and gives `L00000`.
      const merged = [...line].map((mark, x) => (mark === '.' ? below.charAt(right + x) : mark)).join('');
      lines[y + down] = below.slice(0, right) + merged + below.slice(right + line.length);
    });
  return lines.join('\n');
}

/**
 * The dinosaur's top left corner is empty, so its hot spot is one row down, on the snout. Added
 * pictures lie to the right and leave it there.
 */
export const dinosaurs: Partial<Record<string, PointerArt>> = {
  default: { hotSpot: [0, 1], rows: dinosaur },
  progress: { hotSpot: [0, 1], rows: withPicture(dinosaur, smallEgg, 15, 0) },
  help: { hotSpot: [0, 1], rows: withPicture(dinosaur, question, 15, 0) },
  wait: { hotSpot: [8, 9], rows: egg },
  'ns-resize': { hotSpot: [4, 9], rows: bone },
  'ew-resize': { hotSpot: [9, 4], rows: turned(bone) },
  'nwse-resize': { hotSpot: [7, 8], rows: fallingBone },
  'nesw-resize': { hotSpot: [7, 8], rows: mirrored(fallingBone) },
};
