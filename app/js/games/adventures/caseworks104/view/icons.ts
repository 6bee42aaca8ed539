/*
 * Draws the small pictures for people and things, looked up by name in one record. An entry is a
 * function that paints with the pen it is given, in a field of about 24 by 20 pixels, or a head
 * wrapped by portrait with a scale and an offset. Later strokes cover earlier ones, so the pieces
 * are listed from back to front.
 */
import { flat } from '../../kit/cast/figure.ts';
import { presHead, vottleHead } from '../../kit/cast/heads.ts';
import { portrait } from '../../kit/cast/icons.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Icon } from '../../kit/records.ts';
import { heart, sergeant } from './props.ts';

export const icons: Readonly<Record<string, Icon>> = {
  // Borrows the ordinary pabbet icon and adds an earpiece with its wire. If the art has no such
  // icon, the earpiece is drawn alone.
  agentp: (pen, art) => {
    art.icons.pabbet?.(pen, art);
    pen.dot(17, 9, 2, 2, C.white);
    pen.curve('M18 11 Q20 14 18 17', C.grey[4]);
  },
  vottlov: portrait(
    (pen, x, y) => {
      vottleHead(pen, x, y);
      // The hat goes on after the head, and the badge after the hat.
      pen.part(pen.ell(x, y - 7, 11, 6), C.fur, { b: 2 });
      pen.part(pen.rect(x - 3, y - 8, 7, 5), C.grey, { ...flat(5), ol: C.grey[2] });
    },
    0.72,
    13,
  ),
  hearts(pen) {
    heart(pen, 9, 9, 1.7);
    heart(pen, 17, 13, 1.1, C.pink);
  },
  flyer(pen) {
    pen.part(pen.poly([5, 2, 18, 1, 20, 18, 6, 19]), C.cream, { b: 4, sh: 0 });
    pen.part(pen.rect(9, 4, 7, 8), C.stone, { b: 3, sh: 0 });
    pen.dot(10, 6, 2, 1, C.stone[0]);
    pen.dot(13, 6, 2, 1, C.stone[0]);
    pen.dot(11, 9, 3, 1, C.stone[0]);
    pen.dot(8, 14, 10, 1, C.red[2]);
    pen.dot(9, 16, 8, 1, C.red[2]);
  },
  poster(pen) {
    pen.part(pen.rect(4, 1, 16, 18), C.cream, { b: 4, sh: 0 });
    pen.dot(6, 3, 12, 1, C.red[2]);
    // The point 10, 10 is given both to the scaled pen and to the sergeant; move the two together.
    sergeant(pen.scaled(10, 10, 0.62), 10, 10);
  },
  delivery(pen) {
    pen.part(pen.rect(2, 5, 20, 10), C.cream, { b: 4 });
    pen.part(pen.rect(11, 15, 2, 5), C.wood, { b: 2, sh: 0 });
    pen.dot(5, 8, 14, 1, C.purple[1]);
    pen.dot(5, 11, 9, 1, C.purple[1]);
  },
  head: portrait((pen, x, y) => presHead(pen, x, y, { t: 0.2 }), 0.72, 12),
  ribbon(pen) {
    // The tails come first, so that the gold disc hides where they join.
    pen.part(pen.poly([8, 8, 16, 8, 18, 19, 12, 15, 6, 19]), C.blue, { b: 3 });
    pen.part(pen.ell(12, 7, 6, 6), C.gold, { b: 3 });
    pen.part(pen.ell(12, 7, 3, 3), C.gold, flat(4));
  },
  beacon(pen) {
    pen.part(pen.rect(6, 12, 12, 6), C.grey, { b: 2 });
    pen.part(pen.path('M7 12 Q7 3 12 3 Q17 3 17 12 Z'), C.red, { b: 3 });
    for (const [x, y] of [
      [3, 5],
      [20, 5],
      [12, 0],
    ] as const)
      pen.dot(x, y, 2, 1, C.yellow[4]);
    pen.dot(9, 14, 3, 2, C.cream[4]);
  },
  weenie(pen) {
    pen.part(pen.cap(5, 14, 18, 6, 3.4), C.rose, { b: 1 });
    // The marks climb with the sausage: x = 8, 12 and 16 give y = 12.2, 9.8 and 7.4, close to the
    // slope of the body.
    for (const x of [8, 12, 16]) pen.dot(x, 15 - x * 0.6 + 2, 1, 2, C.stone[3]);
    pen.dot(6, 15, 2, 1, C.green[2]);
  },
  serum(pen) {
    pen.part(pen.path('M10 5 L14 5 L14 9 Q19 12 17 18 L7 18 Q5 12 10 9 Z'), C.sky, { b: 4 });
    // Painted over the finished glass, and only from 13 down, which leaves the neck empty.
    pen.part(pen.path('M7 13 L17 13 L17 18 L7 18 Z'), C.slime, flat(3));
    pen.part(pen.rect(9, 2, 6, 3), C.oak, { b: 3, sh: 0 });
  },
  tiki(pen) {
    pen.part(pen.path('M6 19 L5 7 Q12 -1 19 7 L18 19 Z'), C.oak, { b: 2 });
    for (const x of [7, 13]) pen.part(pen.rect(x, 7, 4, 4), C.cream, { ...flat(4), ol: C.wood[0] });
    pen.part(pen.rect(8, 13, 8, 4), C.wood, { ...flat(0), ol: C.wood[0] });
    for (const x of [9, 12, 14]) pen.dot(x, 13, 1, 2, C.white);
  },
};
