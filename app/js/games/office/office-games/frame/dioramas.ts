/** Boxes of a small model: `(colour, x, y, z)`, with x to the right and y to the left of the one who looks at the corner. */
export type Put = (colour: string, x: number, y: number, z: number) => void;
/**
 * One model: it puts its boxes in whatever order suits it, since the launcher sorts them before
 * painting.
 */
type Build = (put: Put) => void;

const red = '#d83838';
const orange = '#f08828';
const yellow = '#f8d030';
const green = '#38a848';
const blue = '#3868d8';
const violet = '#9850c8';
const white = '#f4f4ec';
const grey = '#98a0a8';
const dark = '#404850';
const wood = '#c08848';

/** Rows of characters, each a box of that colour, a dot none: standing at depth `y`, the first row on top. */
function wall(put: Put, y: number, rows: readonly string[], colours: Record<string, string> = palette): void {
  // The last row rests at z 0. In `brickwen`, with five rows, the row of `r` gets 5 - 1 - 0 = 4
  // and the row of `b` gets 0.
  eachBox(rows, colours, (colour, column, row) => put(colour, column, y, rows.length - 1 - row));
}

/** The same lying at height `z`. */
function ground(put: Put, z: number, rows: readonly string[], colours: Record<string, string> = palette): void {
  // A row's index is its depth, so empty strings in front push a pattern towards the viewer: six
  // of them start it at y 6.
  eachBox(rows, colours, (colour, column, row) => put(colour, column, row, z));
}

/**
 * Any character without an entry in `colours` is skipped, not only the dot, and rows may differ in
 * length.
 */
function eachBox(
  rows: readonly string[],
  colours: Record<string, string>,
  place: (colour: string, column: number, row: number) => void,
): void {
  for (const [row, line] of rows.entries()) {
    for (const [column, character] of [...line].entries()) {
      const colour = colours[character];
      if (colour) place(colour, column, row);
    }
  }
}

/**
 * Declared below the functions that default to it, which works because a default is evaluated at
 * the call, and no model is built while this module loads.
 */
const palette = { r: red, o: orange, y: yellow, g: green, b: blue, v: violet, w: white, s: grey, d: dark, t: wood };

/**
 * Looked up by game id. The launcher's desk spans x -1 to 8 and y -1 to 7, and its timing needs x
 * + y + 2z to be at most 30, or a box would still hang in the air at the end.
 */
export const dioramas: Readonly<Record<string, Build>> = {
  brickwen(put) {
    wall(put, 0, ['rrrr.rrr', 'ooo..ooo', 'yyyyyy.y', 'gggggggg', 'bbbbbbbb']);
    put(white, 4, 3, 1);
    ground(put, 0, ['', '', '', '', '', '', '..sss...']);
  },
  snake3d(put) {
    ground(put, 0, ['', '.gggyggg', '.g......', '.gygggyg', '.......g', '...gyggg', '', '.b...b..']);
    for (const z of [1, 2]) put(green, 3, 5, z);
    put(green, 3, 6, 2);
    put(white, 3, 6, 3);
    put(red, 3, 7, 2);
  },
  hunt(put) {
    wall(put, 1, ['..rrrr..', '.rwwwwr.', '.rwrrwr.', '.rwrrwr.', '.rwwwwr.', '..rrrr..']);
    ground(put, 0, ['', '', '', '', '', '.t...y..', '.g......']);
    put(green, 1, 6, 1);
  },
  gems(put) {
    const heights = ['24132', '13524', '32143', '41321', '12213'];
    const colours = [red, green, blue, yellow, violet, white];
    for (const [y, row] of heights.entries()) {
      for (const [x, height] of [...row].entries()) {
        // Neighbours along x differ by 2 and along y by 3, modulo 6, so touching stacks never
        // share a colour. The stack at x 1, y 1 gets (2 + 3) % 6 = 5, white.
        for (let z = 0; z < Number(height); z++) put(colours[(x * 2 + y * 3) % 6]!, x + 1, y + 1, z);
      }
    }
  },
  rush(put) {
    for (let step = 0; step < 6; step++) {
      for (let y = 1; y < 4; y++) for (let z = 0; z < 6 - step; z++) put(z === 5 - step ? white : grey, step, y, z);
    }
    // Step 3 is three boxes high, z 0 to 2, so this figure starts at z 3 to stand on it.
    put(blue, 3, 2, 3);
    put(red, 3, 2, 4);
    put(yellow, 3, 2, 5);
    ground(put, 0, ['', '', '', '', '', '...g..o.']);
  },
  beadrow(put) {
    ground(put, 0, Array(7).fill('sssssss'));
    ground(put, 1, ['b....y.', '.......', '.rrrrr.', '...g...', '......v', '.y.....', '....b..']);
  },
  fallgrid(put) {
    wall(put, 3, ['..vvv...', '...v....', '........', 'r......y', 'rr..byyy', 'grobbboo', 'gg.obooo']);
  },
  chairs(put) {
    ground(put, 0, ['', '.d...d..', '..ddd...', '...d....', '..ddd...', '.d...d..']);
    put(grey, 3, 3, 1);
    ground(put, 2, ['', '.bbbbb..', '.bbbbb..', '.bbbbb..', '.bbbbb..']);
    for (let z = 3; z < 7; z++) for (let x = 1; x < 6; x++) put(blue, x, 0, z);
    // A prefix of x dots puts one box at column x: `.d` for 1, `.....d` for 5.
    for (const x of [1, 5]) ground(put, 3, ['', '', `${'.'.repeat(x)}d`, `${'.'.repeat(x)}d`]);
  },
};
