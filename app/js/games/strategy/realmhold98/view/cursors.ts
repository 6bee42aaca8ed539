/*
 * Draws the mouse cursors as small pixel pictures and gives each one back with its hot spot. A
 * cursor is described either by a grid of letters or by a list of rectangles, both measured in
 * cells of two pixels and both coloured through one palette. cursorCanvas looks in the store of
 * finished pictures first and paints only what isn't there yet.
 */
import { createSurface } from '#lib/canvas.ts';

export type CursorName = 'arrow' | 'hand' | 'info' | 'no' | 'sword' | 'step' | 'bow' | 'spell' | 'wait';

interface Grid {
  rows: readonly string[];
  /**
   * Counted in cells, not pixels; cursorCanvas doubles it.
   */
  hot: readonly [column: number, row: number];
}
interface Blocks {
  rects: readonly (readonly [column: number, row: number, width: number, height: number, colour: string])[];
  hot: readonly [column: number, row: number];
}

/**
 * Both kinds of picture look up their letters here without a check, so each letter they use needs
 * an entry. The dot has none because it is skipped.
 */
const colours: Readonly<Record<string, string>> = {
  k: '#14100c',
  w: '#f8f4e8',
  g: '#b8b0a0',
  y: '#f0c848',
  o: '#b07828',
  r: '#d83828',
  b: '#5a90e0',
  s: '#c0c8d4',
  d: '#7a828e',
  n: '#6a4828',
  v: '#c890ff',
};

/** Sixteen by sixteen cells, each two pixels wide. */
const grids: Partial<Record<CursorName, Grid>> = {
  arrow: {
    hot: [1, 1],
    rows: [
      '................',
      '.kk.............',
      '.kyk............',
      '.kyyk...........',
      '.kywyk..........',
      '.kywwyk.........',
      '.kywwwyk........',
      '.kywwwwyk.......',
      '.kywwwwwyk......',
      '.kywwwyykkk.....',
      '.kywyoyk........',
      '.kyok.oyk.......',
      '.kk...koyk......',
      '.......koyk.....',
      '........kk......',
      '................',
    ],
  },
  hand: {
    hot: [5, 1],
    rows: [
      '....kkk.........',
      '....kwk.........',
      '....kwk.........',
      '....kwk.........',
      '....kwkkk.......',
      '....kwkwkkk.....',
      '....kwkwkwkkk...',
      '.kk.kwwwwwkwk...',
      '.kwkkwwwwwwwk...',
      '.kwwkwwwwwwwk...',
      '..kwwwwwwwwwk...',
      '...kwwwwwwwgk...',
      '...kgwwwwwgk....',
      '....kyyyyyyk....',
      '....koooooook...',
      '....kkkkkkkk....',
    ],
  },
  sword: {
    hot: [14, 1],
    rows: [
      '.............kkk',
      '............kswk',
      '...........kswsk',
      '..........kswsk.',
      '.........kswsk..',
      '........kswsk...',
      '.......kswsk....',
      '......kswsk.....',
      '.kk..kswsk......',
      '.kykkswsk.......',
      '..kyksk.........',
      '..kkyk..........',
      '..knkyk.........',
      '.knk.kyk........',
      'kyk...kk........',
      'kk..............',
    ],
  },
};
/**
 * Rectangles are painted in the order listed, so details such as the white in info must come after
 * the shape they lie on. Keep them one cell away from the edge, since the outline needs that room.
 */
const blocks: Partial<Record<CursorName, Blocks>> = {
  info: {
    hot: [7, 7],
    rects: [
      [6, 2, 4, 3, 'b'],
      [6, 6, 4, 7, 'b'],
      [5, 6, 1, 2, 'b'],
      [5, 12, 6, 2, 'b'],
      [7, 3, 1, 1, 'w'],
      [7, 7, 1, 5, 'w'],
    ],
  },
  no: {
    hot: [7, 7],
    rects: [
      [5, 2, 6, 2, 'r'],
      [3, 4, 2, 2, 'r'],
      [2, 6, 2, 4, 'r'],
      [3, 10, 2, 2, 'r'],
      [5, 12, 6, 2, 'r'],
      [11, 10, 2, 2, 'r'],
      [12, 6, 2, 4, 'r'],
      [11, 4, 2, 2, 'r'],
      [5, 5, 2, 2, 'r'],
      [7, 7, 2, 2, 'r'],
      [9, 9, 2, 2, 'r'],
    ],
  },
  step: {
    hot: [7, 12],
    rects: [
      [4, 7, 3, 5, 'o'],
      [4, 6, 2, 1, 'y'],
      [4, 13, 3, 2, 'o'],
      [9, 2, 3, 5, 'o'],
      [9, 1, 2, 1, 'y'],
      [9, 8, 3, 2, 'o'],
    ],
  },
  bow: {
    hot: [13, 7],
    rects: [
      [4, 1, 3, 2, 'n'],
      [6, 3, 2, 2, 'n'],
      [7, 5, 2, 5, 'n'],
      [6, 10, 2, 2, 'n'],
      [4, 12, 3, 2, 'n'],
      [3, 2, 1, 11, 'w'],
      [3, 7, 9, 1, 'g'],
      [11, 6, 1, 3, 's'],
      [12, 7, 2, 1, 's'],
    ],
  },
  spell: {
    hot: [7, 7],
    rects: [
      [7, 1, 2, 4, 'v'],
      [7, 11, 2, 4, 'v'],
      [1, 7, 4, 2, 'v'],
      [11, 7, 4, 2, 'v'],
      [5, 5, 6, 6, 'v'],
      [6, 6, 4, 4, 'w'],
      [3, 3, 1, 1, 'w'],
      [12, 12, 1, 1, 'w'],
      [12, 3, 1, 1, 'w'],
      [3, 12, 1, 1, 'w'],
    ],
  },
  wait: {
    hot: [7, 7],
    rects: [
      [3, 1, 10, 2, 'o'],
      [3, 13, 10, 2, 'o'],
      [4, 3, 8, 3, 's'],
      [6, 6, 4, 4, 's'],
      [4, 10, 8, 3, 's'],
      [5, 4, 6, 2, 'y'],
      [7, 6, 2, 5, 'y'],
      [5, 11, 6, 2, 'y'],
    ],
  },
};

/**
 * Holds each cursor after its first use. Callers asking for the same name get the same canvas, so
 * drawing on it would change the cursor for all of them.
 */
const made = new Map<CursorName, { canvas: HTMLCanvasElement; hot: [number, number] }>();

/** A cursor's picture of 32 × 32 pixels, and its hot spot. */
export function cursorCanvas(name: CursorName): { canvas: HTMLCanvasElement; hot: [number, number] } {
  const known = made.get(name);
  if (known) return known;
  const { canvas, context } = createSurface(32, 32);
  const grid = grids[name];
  const shape = blocks[name];
  grid?.rows.forEach((row, y) => {
    [...row].forEach((sign, x) => {
      // A dot paints nothing, which leaves the surface around the cursor as it was.
      if (sign === '.') return;
      context.fillStyle = colours[sign]!;
      context.fillRect(x * 2, y * 2, 2, 2);
    });
  });
  if (!grid && shape) {
    context.fillStyle = '#000000';
    // The outline takes a pass of its own before any colour; otherwise the black rim of one
    // rectangle would cut into its neighbour. A cell at (7, 3) gets a black square of 6 pixels
    // from (12, 4) and then its colour, 2 pixels wide, at (14, 6). Grids skip this because their
    // outline is drawn in letters.
    for (const [c, r, w, h] of shape.rects) context.fillRect(c * 2 - 2, r * 2 - 2, w * 2 + 4, h * 2 + 4);
    for (const [c, r, w, h, colour] of shape.rects) {
      context.fillStyle = colours[colour]!;
      context.fillRect(c * 2, r * 2, w * 2, h * 2);
    }
  }
  // The sword's hot spot (14, 1) becomes pixel (28, 2). A name in neither table would get an
  // unpainted surface and (0, 0).
  const [c, r] = (grid ?? shape)?.hot ?? [0, 0];
  const cursor = { canvas, hot: [c * 2, r * 2] as [number, number] };
  made.set(name, cursor);
  return cursor;
}
