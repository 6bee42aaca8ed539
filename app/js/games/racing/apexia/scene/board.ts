/*
 * Builds a roadside board of four planks on two posts with a word on it, and the loose planks that
 * remain of it. Both take the colour of their kind and the same two alternating shades, so the
 * pieces match the whole.
 */
import { PLAIN } from '../cars/skin-layout.ts';
import { Batch, type Colour, col, MAT, shade } from './batch.ts';
import { letters, YELLOW } from './letters.ts';

const WOOD = col('#a87848');
const TEAL = col('#157a72');
const kinds: Readonly<Record<string, readonly [word: string, colour: Colour]>> = {
  xp: ['XP', YELLOW],
  ft: ['EXIT', TEAL],
};
export type BoardKind = 'xp' | 'ft';

/** A sheet of boards on two posts, which is worth something to whoever drives through it. */
export function boardMesh(kind: BoardKind): Batch {
  const b = new Batch(256);
  b.uvw = PLAIN;
  const [word, colour] = kinds[kind]!;
  for (const x of [-1, 1]) b.box(x, 1.1, 0.06, 0.06, 1.1, 0.06, WOOD);
  // Planks are 0.39 high and 0.42 apart, which leaves gaps of 0.03.
  for (let k = 0; k < 4; k++)
    b.box(0, 0.72 + k * 0.42, 0, 1.25, 0.195, 0.03, shade(colour, 0.86 + (k % 2) * 0.14), MAT.LAMP);
  const cell = kind === 'xp' ? 0.15 : 0.1;
  letters(b, word, 1.35 - cell * 3.5, -0.05, cell, 0.03);
  return b;
}
/** What is left of it. */
export function plank(kind: BoardKind, at: number): Batch {
  const b = new Batch(32);
  b.uvw = PLAIN;
  const [, colour] = kinds[kind]!;
  // Odd pieces are longer and brighter than even ones.
  b.box(0, 0, 0, at % 2 ? 0.62 : 0.48, 0.195, 0.03, shade(colour, 0.86 + (at % 2) * 0.14), 0, { top: WOOD });
  return b;
}
