import { C } from '../paint/palette.ts';
import type { Costume } from '../records.ts';

/** The figures that return in every case, by id. */
export const costumes: Readonly<Record<string, Costume>> = {
  drovik: {
    h: 66,
    draw(pen, { walk = -1, talk }) {
      const step = walk < 0 ? 0 : Math.sin(walk * Math.PI * 2) * 6;
      pen.part(pen.cap(0, -24, step, -3, 4, 3), C.navy);
      pen.part(pen.cap(0, -24, -step, -3, 4, 3), C.navy);
      pen.part(pen.cap(0, -26, 0, -42, 9, 7), C.suit);
      pen.part(pen.ell(0, -54, 9, 8), C.fur);
      pen.part(pen.rect(-13, -61, 26, 3), C.navy);
      pen.part(pen.rect(-8, -68, 16, 8), C.navy);
      if (talk) pen.part(pen.ell(3, -50, 3, 2), C.red, { ol: 0 });
    },
  },
  plimb: {
    h: 40,
    draw(pen, { walk = -1, talk }) {
      const hop = walk < 0 ? 0 : Math.abs(Math.sin(walk * Math.PI * 2)) * 3;
      pen.part(pen.ell(0, -9 - hop, 7, 8), C.plimbw);
      pen.part(pen.cap(-5, -28 - hop, -8, -40 - hop, 3, 3), C.plimbw);
      pen.part(pen.cap(5, -28 - hop, 8, -40 - hop, 3, 3), C.plimbw);
      pen.part(pen.ell(0, -22 - hop, 11, 9), C.plimbw);
      if (talk) pen.part(pen.ell(0, -18 - hop, 4, 3), C.red, { ol: 0 });
    },
  },
};
