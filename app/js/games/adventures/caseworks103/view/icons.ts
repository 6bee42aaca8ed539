/*
 * Draws small pictures of things on a field of roughly 24 by 20, with shapes laid over each other
 * from back to front. The table icons maps a name to a painter that works on the pen it is given;
 * mug and plush build such painters when the module loads and keep the colours in a closure.
 * tokenDisc also serves the sack, so a change to it shows in both pictures.
 */
import { card } from '../../kit/cast/family.ts';
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Icon } from '../../kit/records.ts';

/** A token with a bear's face. */
export function tokenDisc(pen: Pen, x: number, y: number, r: number): void {
  pen.part(pen.ell(x, y, r, 0.92 * r), C.gold, { b: 3 });
  const face = pen.ell(x, y, 0.66 * r, 0.6 * r);
  const ears = [-1, 1].map((side) => pen.ell(x + side * 0.3 * r, y - 0.32 * r, 0.2 * r, 0.2 * r));
  // The ears are joined to the face before painting, so the outline goes round the whole head and
  // draws no line between them.
  pen.part(face.or(...ears), C.gold, { ...flat(2), ol: C.gold[1] });
  for (const side of [-1, 1]) pen.px(x + side * 0.22 * r, y - 0.1 * r, C.gold[0]);
  pen.px(x, y + 0.1 * r, C.gold[0]);
}

const mug =
  (filling: number): Icon =>
  (pen) => {
    // The ring goes first, so the cup hides its left part and the rest reads as a handle.
    pen.part(pen.ell(17, 11, 4, 4).minus(pen.ell(17, 11, 1.8, 2)), C.sky, { b: 3, sh: 0 });
    pen.part(pen.path('M4 5 L16 5 L15 17 L5 17 Z'), C.sky, { b: 3 });
    pen.part(pen.ell(10, 5, 6, 1.8), C.sky, { b: 4, sh: 0 });
    // The single colour is wrapped in a list, so index 0 is the only step that exists.
    pen.part(pen.ell(10, 5.2, 4.4, 1), [filling], flat(0));
    pen.dot(8, 10, 2, 2, C.red[2]);
    pen.dot(11, 10, 2, 2, C.red[2]);
    pen.dot(9, 12, 3, 2, C.red[2]);
  };

/** A bear as it is sold, by the colour of its plush. */
const plush =
  (ramp: readonly number[], voice?: number): Icon =>
  (pen) => {
    // Ears and feet share the offset of 5 and come first; head and belly then cover their inner
    // parts.
    for (const side of [-1, 1]) {
      pen.part(pen.ell(12 + side * 5, 4, 2.6, 2.4), ramp, { b: 2 });
      pen.part(pen.ell(12 + side * 5, 15, 3, 3), ramp, { b: 2 });
    }
    pen.part(pen.ell(12, 14, 5, 4.6), ramp, { b: 2 });
    pen.part(pen.ell(12, 7, 6, 5), ramp, { b: 2 });
    pen.part(pen.ell(12, 9, 2.8, 2), C.cream, flat(4));
    for (const x of [9, 14]) pen.dot(x, 5, 1, 2, C.black);
    pen.dot(11, 8, 2, 1, C.black);
    // No voice, or a colour of 0, leaves the chest plain.
    if (voice) pen.dot(10, 13, 4, 3, voice);
  };

export const icons: Readonly<Record<string, Icon>> = {
  token: (pen) => tokenDisc(pen, 12, 10, 8.4),
  ace: (pen) => card(pen.scaled(6, 1, 0.9), 5, 0, '', 's'),
  arm(pen) {
    pen.part(pen.cap(6, 16, 17, 6, 1.6, 1.6), C.grey, { b: 4 });
    pen.part(pen.ell(18.4, 4.6, 3.4, 3.4), C.red, { b: 3 });
    pen.part(pen.ell(6, 16, 2.8, 2.8), C.grey, { b: 2 });
  },
  mug: mug(C.sky[1]),
  kmug: mug(C.red[2]),
  voicebox(pen) {
    pen.part(pen.rect(4, 4, 16, 12), C.green, { b: 2 });
    for (let row = 0; row < 3; row++)
      for (let column = 0; column < 4; column++) pen.dot(7 + column * 3, 7 + row * 3, 1, 1, C.black);
    pen.part(pen.rect(10, 1, 4, 3), C.gold, { b: 3, sh: 0 });
  },
  bear: plush(C.red),
  firebear: plush(C.slime, C.green[1]),
  screwdriver(pen) {
    pen.part(pen.cap(12, 9, 20, 2, 0.9, 0.7), C.grey, { b: 4, sh: 0 });
    pen.part(pen.cap(5, 16, 11, 10, 2.6, 2.2), C.yellow, { b: 3 });
  },
  bearbox(pen) {
    pen.part(pen.rect(4, 6, 16, 12), C.sand, { b: 3 });
    pen.part(pen.poly([4, 6, 7, 2, 17, 2, 20, 6]), C.sand, { b: 4, sh: 0 });
    // The ribbon runs from y 2 to 18, over both lid and box, and so must follow them.
    pen.part(pen.rect(10, 2, 4, 16), C.red, flat(3));
    pen.dot(6, 11, 3, 2, C.black);
  },
  sandwich(pen) {
    pen.part(pen.path('M3 10 Q4 2 12 2 Q20 2 21 10 Z'), C.oak, { b: 3 });
    pen.dot(2, 10, 20, 2, C.green[3]);
    pen.dot(3, 12, 18, 2, C.red[3]);
    pen.part(pen.rect(3, 14, 18, 4), C.oak, { b: 3 });
    for (const x of [8, 13, 16]) pen.dot(x, 5, 1, 1, C.cream[4]);
  },
  /** What makes a parcel of a thing. */
  label(pen) {
    pen.part(pen.poly([3, 6, 20, 4, 21, 14, 4, 16]), C.yellow, { b: 3, sh: 0 });
    for (const y of [8, 11]) pen.dot(6, y, 11, 1, C.red[2]);
    pen.dot(15, 6, 3, 3, C.red[3]);
  },
  sack(pen) {
    pen.part(pen.path('M4 18 Q1 10 9 7 L15 7 Q23 10 20 18 Z'), C.sand, { b: 3 });
    pen.part(pen.path('M8 7 L6 2 L12 4 L18 2 L16 7 Z'), C.sand, { b: 4, sh: 0 });
    // The red tie hides the seam at y 7, where the two halves of the sack meet.
    pen.dot(8, 6, 8, 2, C.red[2]);
    tokenDisc(pen, 12, 13, 4);
  },
};
