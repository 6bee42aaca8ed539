/*
 * Small pictures of things that can be carried or shown, each drawn by a function that gets a pen
 * and keeps no state. They sit in a field of about 24 by 20 with its middle near 12, 10, and the
 * larger props are borrowed from the rooms and shrunk to fit.
 */
import { cheeseWedge } from '../../kit/cast/creatures.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Icon } from '../../kit/records.ts';
import { caseArt, disc, earth, hat, micro, remote, talisman } from './props.ts';

/**
 * The key is the name by which the picture is found, and a key without an entry gives undefined.
 */
export const icons: Readonly<Record<string, Icon>> = {
  disc: (pen) => disc(pen, 12, 10, 7.4, 0.4),
  earth: (pen) => earth(pen, 12, 10, 8),
  moon(pen) {
    pen.part(pen.ell(12, 10, 8, 8), C.grey, { b: 4 });
    for (const [x, y, r] of [
      [9, 8, 2],
      [15, 12, 1.6],
      [12, 5, 1],
    ] as const)
      pen.part(pen.ell(x, y, r, r), C.grey, { b: 3, sh: 0, hi: 0, ol: 0 });
  },
  // Each measure is multiplied by s and counted from x, y, so one path serves both hearts. The
  // small one has its point at 12 + 6 * 0.7 = 16.2.
  hearts(pen) {
    for (const [x, y, s] of [
      [9, 9, 1],
      [17, 12, 0.7],
    ] as const)
      pen.part(
        pen.path(
          `M${x} ${y + 6 * s} L${x - 6 * s} ${y} Q${x - 6 * s} ${y - 5 * s} ${x} ${y - 1.6 * s} Q${x + 6 * s} ${y - 5 * s} ${x + 6 * s} ${y} Z`,
        ),
        C.red,
        { b: 3 },
      );
  },
  crown(pen) {
    pen.part(pen.poly([5, 16, 3, 5, 8, 10, 12, 3, 16, 10, 21, 5, 19, 16]), C.gold, { b: 3 });
    pen.part(pen.ell(12, 12, 2, 2), C.red, { b: 3, sh: 0 });
  },
  keypad(pen) {
    pen.part(pen.rect(5, 2, 15, 16), C.sand, { b: 3 });
    // The remainder gives the column and the quotient the row: key 5 is at 15, 8.4. Keys 0, 4 and
    // 8 are red, which makes a diagonal.
    for (let key = 0; key < 9; key++)
      pen.dot(7 + (key % 3) * 4, 4 + Math.floor(key / 3) * 4.4, 3, 3, key % 4 === 0 ? C.red[3] : C.grey[1]);
  },
  micro: (pen) => micro(pen.scaled(12, 10, 0.74), -2, 2, true),
  hanger(pen) {
    // The same wire twice, the second time one pixel lower and in another shade, which gives it
    // thickness.
    for (const d of [0, 1])
      pen.curve(
        `M12 ${8 + d} L3 ${15 + d} L21 ${15 + d} L12 ${8 + d} L12 ${5 + d} Q12 ${1 + d} 15 ${2 + d} Q18 ${4 + d} 15 ${6 + d}`,
        C.grey[d ? 2 : 5],
      );
  },
  uni(pen) {
    pen.part(pen.rect(4, 4, 16, 13), C.cream, { b: 4 });
    // The squares are three wide and three apart, so they touch, from 6 to 18.
    for (const [at, ramp] of [C.blue, C.green, C.yellow, C.red].entries())
      pen.part(pen.rect(6 + at * 3, 12, 3, 3), ramp, { b: 3, sh: 0, hi: 0, ol: 0 });
    pen.part(pen.ell(12, 8, 2.6, 2.4), C.orange, { b: 3, sh: 0 });
    pen.dot(10, 2, 4, 3, C.grey[3]);
  },
  bill(pen) {
    pen.part(pen.poly([1, 7, 22, 4, 23, 15, 2, 18]), C.pistachio, { b: 3 });
    pen.part(pen.ell(12, 11, 4, 4), C.grey, { b: 4, sh: 0 });
    for (const [x, y] of [
      [4, 9],
      [4, 14],
      [19, 7],
      [19, 12],
    ] as const)
      pen.dot(x, y, 2, 2, C.green[1]);
  },
  remote: (pen) => remote(pen, 12, 12, 1),
  case: (pen) => caseArt(pen, 12, 19),
  gastro: (pen) => talisman(pen, 12, 10, 'gastro', 7),
  spoon: (pen) => talisman(pen, 12, 10, 'spoon', 7),
  mtal: (pen) => talisman(pen, 12, 10, 'mtal', 7),
  cheese: (pen) => cheeseWedge(pen, 12, 12, 1, C.cheese, true),
  hat: (pen) => hat(pen.scaled(12, 18, 0.78), 12, 18, true),
  saw(pen) {
    pen.part(pen.poly([3, 8, 20, 6, 21, 11, 4, 12]), C.grey, { b: 4 });
    for (let tooth = 0; tooth < 8; tooth++) pen.dot(4 + tooth * 2, 12, 1, 2, C.grey[2]);
    // The handles come last and cover both ends of the blade.
    for (const x of [1, 20]) pen.part(pen.rect(x, 5, 3, 9), C.oak, { b: 3, sh: 0 });
  },
};
