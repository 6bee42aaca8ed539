/*
 * Draws a small picture for each box of the bank board, in coordinates counted from a point to
 * which the caller has already moved the pen, with later shapes covering earlier ones.
 */
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Node } from './board.ts';

/** What stands on the door of each company, 12 by 10 around a point. */
export const signs: Readonly<Record<Node, (pen: Pen) => void>> = {
  circus(pen) {
    pen.part(pen.poly([-6, 4, 0, -5, 6, 4]), C.red, { b: 3, sh: 0 });
    // Shares the tip and the base line of the red triangle but is a third as wide, which leaves a
    // pale stripe down its middle.
    pen.part(pen.poly([-2, 4, 0, -5, 2, 4]), C.cream, { ...flat(4), ol: 0 });
    pen.dot(0, -6, 2, 1, C.yellow[4]);
  },
  island(pen) {
    pen.part(pen.ell(0, 4, 6, 2), C.sand, { b: 3, sh: 0 });
    pen.line(0, 3, 1, -3, C.wood[3]);
    // Two mirrored ellipses at x = -2 and x = 4, tilted opposite ways, meet at the trunk's top at
    // x = 1.
    for (const side of [-1, 1]) pen.part(pen.ell(1 + side * 3, -3, 3, 1.4, side * 0.4), C.green, { b: 3, sh: 0 });
  },
  fund(pen) {
    // Each pair is one end of a line through the middle to its opposite point, so four pairs make
    // eight arms.
    for (const [x, y] of [
      [5, 0],
      [0, 5],
      [4, 4],
      [4, -4],
    ] as const)
      pen.line(-x, -y, x, y, C.neonB[4]);
    pen.dot(-1, -1, 2, 2, C.white);
  },
  yacht(pen) {
    pen.part(pen.poly([-6, 2, 6, 2, 4, 5, -4, 5]), C.cream, { b: 4, sh: 0 });
    pen.part(pen.poly([0, 1, 0, -6, 5, 1]), C.grey, { b: 5, sh: 0 });
  },
  uncle(pen) {
    pen.part(pen.ell(0, 1, 4, 4), C.skin, { b: 3, sh: 0 });
    pen.part(pen.rect(-5, -4, 10, 3), C.night, { b: 0, sh: 0 });
    pen.dot(-3, 3, 6, 1, C.hair[0]);
  },
  laundry(pen) {
    pen.part(pen.rect(-5, -5, 10, 10), C.grey, { b: 5, sh: 0 });
    pen.part(pen.ell(0, 1, 3.4, 3.4), C.sky, { b: 3, sh: 0 });
    pen.dot(2, -4, 2, 1, C.red[3]);
  },
  vottle(pen) {
    pen.part(pen.ell(0, 0, 5, 5), C.gold, { b: 3, sh: 0 });
    pen.dot(-1, -3, 2, 6, C.gold[0]);
  },
  biv(pen) {
    pen.part(pen.ell(0, 0, 5, 4), C.grey, { b: 5, sh: 0 });
    // Has to follow the larger grey ellipse, which would otherwise hide it.
    pen.part(pen.ell(0, 0, 2, 2.4), C.navy, { ...flat(1), ol: 0 });
  },
};
