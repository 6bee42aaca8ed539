import { C } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';

/** What one can do behind the wheel, bound to the keys 1 to 5 in this order. A chase may have more. */
export const TOOLS = ['steer', 'gun', 'horn', 'megaphone', 'exit'] as const;
export type Tool = (typeof TOOLS)[number] | 'beacon';

export const toolNames: Readonly<Record<Tool, string>> = {
  steer: 'Руль',
  gun: 'Пистолет',
  horn: 'Гудок',
  megaphone: 'Мегафон',
  beacon: 'Маяк',
  exit: 'Хватит ездить',
};

/** They hang at the right edge, one below the other. */
export const toolBar = { x: 294, y: 62, size: 22 };

/** Their signs, round the middle of their field. */
export const toolSigns: Readonly<Record<Tool, (pen: Pen) => void>> = {
  steer(pen) {
    pen.part(pen.ell(0, 0, 7.5, 7.5).minus(pen.ell(0, 0, 5, 5)), C.grey, { b: 4 });
    pen.part(pen.rect(-6, -1, 12, 2), C.grey, { b: 4, ol: 0 });
    pen.part(pen.ell(0, 0, 2, 2), C.gold, { b: 3, ol: 0 });
  },
  gun(pen) {
    pen.part(pen.poly([-8, -4, 8, -4, 8, 0, 1, 0, 0, 7, -5, 7, -4, 0, -8, 0]), C.grey, { b: 3 });
  },
  horn(pen) {
    pen.part(pen.path('M-1 -2 L7 -7 L7 7 L-1 2 Z'), C.gold, { b: 3 });
    pen.part(pen.ell(-5, 0, 3.6, 3.6), C.red, { b: 2 });
  },
  megaphone(pen) {
    pen.part(pen.path('M-7 -2 L5 -7 L5 7 L-7 3 Z'), C.sky, { b: 3 });
    pen.part(pen.rect(-5, 2, 3, 6), C.sky, { b: 2 });
  },
  beacon(pen) {
    pen.part(pen.rect(-5, 1, 10, 6), C.grey, { b: 2 });
    pen.part(pen.path('M-4 1 Q-4 -6 0 -6 Q4 -6 4 1 Z'), C.red, { b: 3 });
  },
  exit(pen) {
    pen.part(pen.rect(-5, -8, 11, 16), C.wood, { b: 3 });
    pen.part(pen.poly([-9, -1, -4, -1, -4, -4, 1, 0, -4, 4, -4, 1, -9, 1]), C.yellow, { b: 4, sh: 0 });
  },
};
