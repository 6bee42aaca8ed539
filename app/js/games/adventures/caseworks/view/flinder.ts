/*
 * Draws a head round a point the caller gives, in layers from face and hair to eyes and mouth;
 * talking changes nothing but how far the mouth opens.
 */
import { C } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';

/** The presenter's head as it haunts screens: yellow hair, more teeth than usual. */
export function flinderFace(pen: Pen, x: number, y: number, isTalking = false): void {
  pen.part(pen.ell(x, y, 11, 13), C.skin, { b: 3 });
  pen.part(
    pen.path(
      `M${x - 13} ${y - 4} Q${x - 12} ${y - 18} ${x + 3} ${y - 17} Q${x + 15} ${y - 16} ${x + 12} ${y - 3} Q${x + 6} ${y - 11} ${x - 13} ${y - 4} Z`,
    ),
    C.yellow,
    { b: 3 },
  );
  for (const side of [-1, 1]) {
    pen.part(pen.ell(x + side * 4.5, y - 1, 2.6, 3), C.grey, { b: 5, sh: 0, hi: 0 });
    pen.px(x + side * 4.5, y - 1, C.black);
  }
  const open = isTalking ? 4.5 : 2.4;
  pen.part(pen.ell(x, y + 7, 6, open), C.red, { b: 0, sh: 0, hi: 0 });
  // The teeth hang from the upper lip, so they rise from y + 4.8 to y + 3.75 when the mouth opens.
  pen.part(pen.rect(x - 5, y + 6 - open / 2, 10, 2), C.grey, { b: 5, sh: 0, hi: 0, ol: 0 });
}
