import type { Icon } from '../../kit/records.ts';
import { C } from '../palette.ts';

/** What fits into a pocket of denim, 24 by 20. */
export const icons: Readonly<Record<string, Icon>> = {
  box: (P) => {
    P.part(P.path('M3 4 L21 4 L20 17 Q12 20 4 17 Z'), C.denim, { b: 2 });
    P.part(P.path('M3 4 L21 4 L12 10 Z'), C.denim, { b: 3 });
    P.part(P.ell(12, 9, 1.5, 1.5), C.gold, { b: 3 });
  },
  boxOpen: (P) => {
    P.part(P.path('M3 6 L21 6 L20 18 Q12 20 4 18 Z'), C.denim, { b: 2 });
    P.part(P.rect(5, 3, 14, 4), C.raven, { b: 0 });
    P.part(P.ell(10, 4, 3, 3), C.gold, { b: 3 });
  },
  alarm: (P) => {
    for (const x of [7, 17]) P.part(P.ell(x, 4, 3, 2.5), C.gold, { b: 3 });
    P.part(P.ell(12, 11, 7.5, 7.5), C.red, { b: 3 });
    P.part(P.ell(12, 11, 5, 5), C.cream, { b: 4 });
    P.line(12, 11, 12, 7, C.black);
    P.line(12, 11, 15, 12, C.black);
  },
  tag: (P) => {
    P.part(P.poly([2, 6, 16, 4, 22, 10, 16, 16, 2, 14]), C.yellow, { b: 3 });
    P.part(P.ell(18, 10, 1.5, 1.5), C.raven, { b: 0 });
    P.line(5, 8, 13, 7, C.red[1]);
    P.line(5, 11, 13, 11, C.red[1]);
  },
  notebook: (P) => {
    P.part(P.rect(5, 2, 14, 16), C.teal, { b: 2 });
    P.part(P.rect(8, 5, 8, 5), C.cream, { b: 4 });
    for (let y = 4; y < 18; y += 3) P.px(5, y, C.snow[4]);
  },
  recorder: (P) => {
    P.part(P.rect(3, 4, 18, 13), C.char, { b: 2 });
    for (const x of [8, 16]) P.part(P.ell(x, 10, 3, 3), C.snow, { b: 3 });
    P.part(P.rect(6, 15, 12, 2), C.red, { b: 3 });
  },
  paper: (P) => {
    P.part(P.poly([3, 5, 19, 2, 21, 15, 5, 18]), C.cream, { b: 3 });
    P.line(6, 7, 18, 5, C.black);
    for (const y of [10, 12, 14]) P.line(7, y, 18, y - 2, C.cream[1]);
  },
  hat: (P) => {
    P.part(P.path('M6 13 L7 6 Q12 2 17 6 L18 13 Z'), C.cream, { b: 4 });
    P.part(P.rect(6, 10, 12, 3), C.red, { b: 3 });
    P.part(P.ell(12, 14, 10, 2.5), C.cream, { b: 3 });
  },
  bone: (P) => {
    P.part(
      P.cap(6, 14, 18, 6, 2).or(P.ell(4, 13, 3, 3), P.ell(7, 16, 3, 3), P.ell(17, 4, 3, 3), P.ell(20, 7, 3, 3)),
      C.snow,
      { b: 3 },
    );
  },
  drill: (P) => {
    P.part(P.poly([14, 5, 23, 10, 14, 15]), C.steel, { b: 3 });
    P.part(P.rect(3, 6, 12, 8), C.steel, { b: 2 });
    P.part(P.rect(5, 6, 3, 8), C.red, { b: 3 });
  },
  rocket: (P) => {
    P.part(P.path('M4 7 L15 7 Q21 8 22 10 Q21 12 15 13 L4 13 Z'), C.red, { b: 3 });
    P.part(P.poly([4, 7, 1, 3, 7, 7]).or(P.poly([4, 13, 1, 17, 7, 13])), C.gold, { b: 3 });
  },
  keys: (P) => {
    P.part(P.ell(8, 8, 5, 5), C.gold, { b: 3 });
    P.part(P.ell(8, 8, 2, 2), C.raven, { b: 0 });
    P.part(P.cap(11, 11, 20, 17, 1.5), C.gold, { b: 3 });
    P.part(P.cap(9, 12, 11, 18, 1.3), C.steel, { b: 3 });
  },
};
