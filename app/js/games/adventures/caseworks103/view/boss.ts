/*
 * Draws a small bear sitting among scattered machine parts. The wreckage is fixed and goes down
 * first, then the bear over it, and only the mask receives the pose.
 */
import { bearMask, MOB } from '../../kit/cast/family.ts';
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Costume } from '../../kit/records.ts';

/** What is left of a boss without his machine; it lies in pieces behind him. */
export const littleBoss: Costume = {
  h: 34,
  shadow: 9,
  draw(pen, pose) {
    // The height is -y, so each piece ends on the ground line at 0.
    for (const [x, y, w, ramp] of [
      [-42, -9, 20, C.red],
      [-30, -5, 12, C.grey],
      [22, -6, 14, C.grey],
      [34, -10, 9, C.gold],
    ] as const)
      pen.part(pen.rect(x, y, w, -y), ramp, { b: 2 });
    pen.part(pen.cap(-48, -4, -22, -13, 2.6, 2.2), C.grey, { b: 3 });
    // Scaling around (0, 0) shrinks the bear without lifting it off the ground.
    const bear = pen.scaled(0, 0, 0.82);
    for (const side of [-1, 1]) {
      bear.part(bear.ell(side * 6, -3, 4, 3.2), C.gold, { b: 2 });
      bear.part(bear.ell(side * 9, -13, 2.8, 4.4, side * 0.8), C.gold, { b: 2 });
    }
    bear.part(bear.ell(0, -10, 8, 8), C.gold, { b: 2 });
    bear.part(bear.poly([-5, -17, 5, -17, 0, -7]), C.purple, flat(2));
    bearMask(bear, 0, -25, MOB.borrel!, pose);
  },
};
