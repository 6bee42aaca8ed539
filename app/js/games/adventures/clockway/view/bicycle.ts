/*
 * Paints a bicycle in profile, facing right, around a point on the ground between its wheels.
 * Later parts cover the joints of earlier ones.
 */
import type { Pen } from '../../kit/paint/pen.ts';
import { C } from '../palette.ts';

/** Red, with a basket; it does not know yet how high it can go. */
export function paintBicycle(P: Pen, hasRocket = false): void {
  for (const x of [-28, 30]) {
    P.part(P.ell(x, -16, 16, 16), C.raven, { b: 1 });
    P.part(P.ell(x, -16, 13, 13), C.stone, { b: 3, sh: 0, hi: 0 });
    // The angles are whole radians, about 57 degrees apart, so the six spokes are not quite evenly
    // spread.
    for (let k = 0; k < 6; k++) P.line(x, -16, x + Math.cos(k) * 13, -16 + Math.sin(k) * 13, C.steel[1]);
  }
  for (const [x0, y0, x1, y1] of [
    [-28, -16, -6, -40],
    [-6, -40, 22, -42],
    [22, -42, 2, -16],
    [2, -16, -6, -40],
    [-28, -16, 2, -16],
    [30, -16, 20, -52],
  ] as const)
    P.part(P.cap(x0, y0, x1, y1, 1.6), C.red, { b: 3, hi: 0 });
  P.part(P.ell(-8, -46, 9, 3), C.raven, { b: 2 });
  P.line(14, -54, 26, -52, C.steel[3]);
  P.part(P.poly([24, -50, 44, -50, 40, -36, 27, -36]), C.tan, { b: 3 });
  // The rocket comes last and lies over the rear wheel.
  if (!hasRocket) return;
  P.part(P.cap(-50, -30, -14, -32, 7, 6), C.steel, { b: 3 });
  P.part(P.poly([-56, -38, -48, -36, -48, -24, -56, -22]), C.red, { b: 3 });
}
