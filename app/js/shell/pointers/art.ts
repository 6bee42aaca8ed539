/** The pictures of the pointer: `#` is black, `o` white. The hot spot is counted from the top left corner. */
export interface PointerArt {
  /**
   * Counted from zero, x before y, in the picture as drawn. Turning a picture swaps the two
   * numbers: [4, 10] of `upAndDown` becomes [10, 4] for `ew-resize`.
   */
  hotSpot: readonly [x: number, y: number];
  /**
   * One line for each row of pixels, with a dot where nothing is drawn; a row may stop after its
   * last mark. Gaps at the left need dots, not spaces: `trim()` removes the line break after the
   * opening backtick and would take the first row's spaces with it.
   */
  rows: string;
}

/**
 * `progress` and `help` repeat this arrow mark by mark instead of using it, so a change of its
 * shape has to be made there too.
 */
const arrow = `
#
##
#o#
#oo#
#ooo#
#oooo#
#ooooo#
#oooooo#
#ooooooo#
#oooooooo#
#ooooo#####
#oo#oo#
#o#.#oo#
##..#oo#
#....#oo#
.....#oo#
......#oo#
......#oo#
.......##`;

/**
 * Nine marks wide and twenty rows high; `turned` makes the sideways arrow from it.
 */
const upAndDown = `
....#
...#o#
..#ooo#
.#ooooo#
#ooooooo#
####o####
...#o#
...#o#
...#o#
...#o#
...#o#
...#o#
...#o#
...#o#
####o####
#ooooooo#
.#ooooo#
..#ooo#
...#o#
....#`;

const falling = `
#######
#ooooo#
#oooo#
#ooo#
#oooo#
#oo#oo#
#o#.#oo#
##...#oo#..##
......#oo#.#o#
.......#oo#oo#
........#oooo#
.........#ooo#
........#oooo#
.......#ooooo#
.......#######`;

/**
 * Swaps rows and columns, so that a mark at x, y moves to y, x: `##` above `o` becomes `#o` above
 * `#.`.
 */
export const turned = (rows: string): string => {
  const lines = rows.trim().split('\n');
  const width = Math.max(...lines.map((line) => line.length));
  // A line too short to reach column x gives a dot; without it the marks of the lines below would
  // slip to the left.
  return Array.from({ length: width }, (_, x) => lines.map((line) => line[x] ?? '.').join('')).join('\n');
};
export const mirrored = (rows: string): string => {
  const lines = rows.trim().split('\n');
  const width = Math.max(...lines.map((line) => line.length));
  // Padding comes before the reversal, or short lines would end up at the left edge: at width 4,
  // `#o` becomes `#o..` and then `..o#`.
  return lines.map((line) => [...line.padEnd(width, '.')].reverse().join('')).join('\n');
};

/** By the words with which a style sheet asks for them. */
export const pointerArt = {
  default: { hotSpot: [0, 0], rows: arrow },
  pointer: {
    hotSpot: [5, 0],
    rows: `
.....##
....#oo#
....#oo#
....#oo#
....#oo#
....#oo###
....#oo#oo###
....#oo#oo#oo##
....#oo#oo#oo#o#
###.#oo#oo#oo#oo#
#oo##oooooooo#oo#
#ooo#ooooooooooo#
.#oo#ooooooooooo#
..#o#ooooooooooo#
..#ooooooooooooo#
...#ooooooooooo#
...#ooooooooooo#
....#ooooooooo#
....#ooooooooo#
.....#ooooooo#
.....#ooooooo#
.....#########`,
  },
  wait: {
    hotSpot: [7, 11],
    rows: `
#############
#ooooooooooo#
#############
.#ooooooooo#
.#ooooooooo#
.#oo#o#o#oo#
.#ooo#o#ooo#
..#ooo#ooo#
...#ooooo#
....#o#o#
....#ooo#
....#o#o#
...#oo#oo#
..#ooooooo#
.#oooo#oooo#
.#ooo#o#ooo#
.#oo#o#o#oo#
.#o#o#o#o#o#
#############
#ooooooooooo#
#############`,
  },
  progress: {
    hotSpot: [0, 0],
    rows: `
#...........#########
##...........#ooooo#
#o#..........#o#o#o#
#oo#..........#o#o#
#ooo#..........#o#
#oooo#........#ooo#
#ooooo#......#oo#oo#
#oooooo#.....#o#o#o#
#ooooooo#...#########
#oooooooo#
#ooooo#####
#oo#oo#
#o#.#oo#
##..#oo#
#....#oo#
.....#oo#
......#oo#
......#oo#
.......##`,
  },
  help: {
    hotSpot: [0, 0],
    rows: `
#...........######
##.........#oooooo#
#o#.......#ooo##ooo#
#oo#......#oo#..#oo#
#ooo#.....####..#oo#
#oooo#.........#ooo#
#ooooo#.......#ooo#
#oooooo#.....#ooo#
#ooooooo#....#oo#
#oooooooo#...####
#ooooo#####..#oo#
#oo#oo#......#oo#
#o#.#oo#.....####
##..#oo#
#....#oo#
.....#oo#
......#oo#
......#oo#
.......##`,
  },
  text: {
    hotSpot: [4, 8],
    rows: `
.###.###.
#ooo#ooo#
.###o###.
...#o#
...#o#
...#o#
...#o#
...#o#
...#o#
...#o#
...#o#
...#o#
...#o#
.###o###.
#ooo#ooo#
.###.###.`,
  },
  'not-allowed': {
    hotSpot: [9, 9],
    rows: `
......#######
....##ooooooo##
...#oooo###oooo#
..#oooo#...##ooo#
.#ooooo#.....#ooo#
.#ooo#oo#.....#oo#
#ooo#.#oo#....#ooo#
#oo#...#oo#....#oo#
#oo#....#oo#...#oo#
#oo#.....#oo#..#oo#
#ooo#.....#oo#.#oo#
.#oo#......#oo#ooo#
.#ooo#......#oooo#
..#ooo##.....#ooo#
...#oooo####oooo#
....##oooooooo##
......########`,
  },
  move: {
    hotSpot: [10, 10],
    rows: `
..........#
.........#o#
........#ooo#
.......#ooooo#
........##o##
.........#o#
.........#o#
...#.....#o#.....#
..#o#....#o#....#o#
.#oo######o######oo#
#ooooooooooooooooooo#
.#oo######o######oo#
..#o#....#o#....#o#
...#.....#o#.....#
.........#o#
.........#o#
........##o##
.......#ooooo#
........#ooo#
.........#o#
..........#`,
  },
  'ns-resize': { hotSpot: [4, 10], rows: upAndDown },
  'ew-resize': { hotSpot: [10, 4], rows: turned(upAndDown) },
  'nwse-resize': { hotSpot: [7, 7], rows: falling },
  'nesw-resize': { hotSpot: [7, 7], rows: mirrored(falling) },
  'col-resize': {
    hotSpot: [9, 9],
    rows: `
.......#####
.......#o#o#
.......#o#o#
.......#o#o#
.......#o#o#
...#...#o#o#...#
..##...#o#o#...##
.#o#...#o#o#...#o#
#oo#####o#o#####oo#
#ooooooo#.#ooooooo#
#oo#####o#o#####oo#
.#o#...#o#o#...#o#
..##...#o#o#...##
...#...#o#o#...#
.......#o#o#
.......#o#o#
.......#o#o#
.......#o#o#
.......#####`,
  },
} as const satisfies Record<string, PointerArt>;

/**
 * `satisfies` checks the entries without widening their names to `string`, so a pointer added
 * above joins this union by itself.
 */
export type PointerName = keyof typeof pointerArt;
