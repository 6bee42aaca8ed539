/*
 * Draws the parts that turn ordinary things into enemies: a large costume around the Internet's
 * head, a pair of staring eyes and a row of teeth. Each function draws at once with the pen it is
 * given and keeps nothing, so the caller decides the place, the scale and the mood. Paired parts
 * are drawn once with side -1 and once with 1, which mirrors them.
 */
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import { netHead } from './faces.ts';

/** A costume for somebody who wanted to be taken seriously; its face is at the pen's origin. */
export function boss(pen: Pen, time: number, isSad: boolean, isTalking = false): void {
  for (const side of [-1, 1]) {
    pen.part(
      pen.path(`M${side * 20} -18 Q${side * 52} -40 ${side * 44} -66 Q${side * 34} -40 ${side * 8} -34 Z`),
      C.maroon,
      { b: 2 },
    );
    pen.part(
      pen.path(`M${side * 24} 16 Q${side * 92} ${isSad ? 20 : -36} ${side * 86} 44 Q${side * 60} 26 ${side * 26} 42 Z`),
      C.purple,
      { b: 1 },
    );
  }
  pen.part(pen.ell(0, 46, 46, 34), C.purple, { b: 2 });
  netHead(pen.scaled(0, 0, 2.7), 0, 0, { anim: Math.floor(time * 5), talk: isTalking });
  if (!isSad) return;
  for (const side of [-1, 1])
    for (let drop = 0; drop < 3; drop++) {
      // Three tears a third of the way apart, each starting again at the top after about 0.9
      // seconds, so the stream has no gap.
      const fall = (time * 1.1 + drop / 3) % 1;
      pen.part(pen.ell(side * (18 + fall * 12), 8 + fall * 58, 2, 3), C.sky, { b: 4, sh: 0, ol: C.sky[1] });
    }
}

/** Eyes for furniture that somebody takes for an enemy; beaten, it shows crosses. */
export function stare(pen: Pen, x: number, y: number, apart: number, isBeaten: boolean): void {
  for (const side of [-1, 1]) {
    const ex = x + side * apart;
    if (isBeaten) {
      pen.line(ex - 3, y - 3, ex + 3, y + 3, C.white);
      pen.line(ex + 3, y - 3, ex - 3, y + 3, C.white);
      continue;
    }
    pen.part(pen.ell(ex, y, 4, 4.4), C.yellow, { ...flat(4), ol: C.black });
    pen.dot(ex - 1, y - 3, 2, 6, C.black);
    // The outer end of the brow is 4 higher than the inner one on both sides, which makes the look
    // angry.
    pen.line(ex - side * 4, y - 4, ex + side * 4, y - 8, C.black);
  }
}

/** A row of teeth that look down. */
export function teeth(pen: Pen, x: number, y: number, count: number, wide = 5): void {
  for (let at = 0; at < count; at++)
    pen.part(pen.poly([x + at * wide, y, x + at * wide + wide, y, x + (at + 0.5) * wide, y + 6]), C.cream, {
      ...flat(4),
      ol: C.black,
    });
}
