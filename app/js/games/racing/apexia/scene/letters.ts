/*
 * Spells a word in blocks of the lamp material: widthOf measures it, and letters centres it on x =
 * 0 and adds one box for each cell that GLYPH marks with 1.
 */
import { type Batch, col, MAT } from './batch.ts';

export const PINK = col('#e6146e');
export const ORANGE = col('#ff8a1e');
export const YELLOW = col('#ffd23a');
export const CYAN = col('#2ac0e8');
export const PAPER = col('#f4f4f0');
/**
 * Rows run from top to bottom, and the first one sets the width, so all rows of a letter must be
 * equally long. A character without an entry, small letters included, makes widthOf throw.
 */
const GLYPH: Readonly<Record<string, readonly string[]>> = {
  A: ['01110', '10001', '10001', '11111', '10001', '10001', '10001'],
  P: ['11110', '10001', '10001', '11110', '10000', '10000', '10000'],
  E: ['11111', '10000', '10000', '11110', '10000', '10000', '11111'],
  X: ['10001', '10001', '01010', '00100', '01010', '10001', '10001'],
  T: ['11111', '00100', '00100', '00100', '00100', '00100', '00100'],
  I: ['111', '010', '010', '010', '010', '010', '111'],
};

const rainbow = [PINK, col('#f0306a'), col('#ff5a3a'), ORANGE, col('#ff9a1e'), col('#ffb41e'), YELLOW];
/**
 * It starts at −cell because no gap follows the last letter: APEXIA takes 33 cells, not 34.
 */
export const widthOf = (word: string, cell: number): number =>
  [...word].reduce((sum, letter) => sum + (GLYPH[letter]![0]!.length + 1) * cell, -cell);

/** As high as somebody likes: seven rows of cells, to be read from −z. */
export function letters(b: Batch, word: string, y0: number, z0: number, cell: number, depth: number): void {
  // x grows in reading direction and is negated for the box, since +x lies to the left of somebody
  // who looks from −z.
  let x = -widthOf(word, cell) / 2;
  for (const [i, letter] of [...word].entries()) {
    const g = GLYPH[letter]!;
    for (const [r, row] of g.entries())
      for (const [c, cellOn] of [...row].entries())
        if (cellOn === '1')
          b.box(
            -(x + (c + 0.5) * cell),
            y0 + (g.length - r - 0.5) * cell,
            z0,
            cell / 2,
            cell / 2,
            depth / 2,
            rainbow[i % 7]!,
            MAT.LAMP,
            { top: PAPER },
          );
    x += (g[0]!.length + 1) * cell;
  }
}
