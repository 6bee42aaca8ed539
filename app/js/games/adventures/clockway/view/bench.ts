/*
 * Draws a bench with two seated figures, each hidden from chest to chin by an open sheet.
 * Everything is placed from one point, the middle of the bench on the ground, with heights counted
 * upwards as negative numbers. The bench is painted first, so that the sitters cover its slats and
 * seat.
 */
import type { Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import { C } from '../palette.ts';

function reader(P: Pen, x: number, foot: number, [suit, hat]: readonly [Ramp, Ramp]): void {
  for (const way of [-1, 1]) {
    P.part(P.cap(x + way * 6, foot - 28, x + way * 7, foot - 4, 5, 4), suit, { b: 2, hi: 0 });
    P.part(P.ell(x + way * 8, foot - 2, 7, 3), C.raven, { b: 1 });
  }
  P.part(P.rect(x - 15, foot - 62, 30, 36), suit, { b: 2 });
  P.part(P.ell(x, foot - 74, 9, 11), C.skin, { b: 3 });
  P.part(P.rect(x - 9, foot - 94, 18, 13), hat, { b: 2 });
  P.part(P.rect(x - 9, foot - 84, 18, 4), C.raven, { b: 1, ol: 0 });
  P.part(P.ell(x, foot - 80, 15, 3), hat, { b: 2 });
  // Nobody has ever seen more of them than hats and knees.
  P.part(
    P.poly([x - 21, foot - 76, x, foot - 73, x + 21, foot - 76, x + 20, foot - 36, x, foot - 33, x - 20, foot - 36]),
    C.cream,
    { b: 3 },
  );
  P.line(x, foot - 72, x, foot - 35, C.cream[1]!);
  // Two columns of print, from -17 and from 4, leave the same margin on both sides of the fold at
  // x.
  for (const side of [-17, 4]) {
    P.dot(x + side, foot - 69, 13, 3, C.wood[0]!);
    for (let y = -62; y < -40; y += 4) P.line(x + side, foot + y, x + side + 12, foot + y, C.cream[1]!);
  }
  for (const way of [-1, 1]) P.part(P.ell(x + way * 20, foot - 54, 4, 5), C.skin, { b: 3 });
}

/** Two who wait. */
export function paintBench(P: Pen, x: number, foot: number): void {
  for (const leg of [-46, 40]) P.part(P.rect(x + leg, foot - 26, 6, 26), C.char, { b: 1 });
  for (const y of [-58, -46]) P.part(P.rect(x - 52, foot + y, 104, 7), C.oak, { b: 2 });
  P.part(P.rect(x - 54, foot - 30, 108, 7), C.oak, { b: 3 });
  // Each sheet reaches 21 to either side, so sitters 50 apart leave a gap of 8 between their
  // sheets.
  reader(P, x - 25, foot, [C.char, C.wood]);
  reader(P, x + 25, foot, [C.cocoa, C.olive]);
}
