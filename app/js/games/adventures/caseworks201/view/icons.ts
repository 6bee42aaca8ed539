/*
 * Builds a lookup of small pictures by name, each a function that draws with the pen it is given.
 * Faces come from cast figures, and objects pass the drawing on to props at a fixed place and
 * scale. The four riders share one horse and one body, and differ in their ramps and in a callback
 * that draws what is held.
 */
import { flat } from '../../kit/cast/figure.ts';
import { figure } from '../../kit/cast/icons.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Icon } from '../../kit/records.ts';
import { can, maze, parcel, record, windKey } from './props.ts';

/** A cast horse on a round foot, with what its rider carries. */
const rider =
  (ramp: Ramp, horse: Ramp, held: (pen: Pen) => void): Icon =>
  (pen) => {
    // Parts go from back to front: foot, horse, rider, head, and last what is held, so that a
    // lance or a scythe crosses over the body.
    pen.part(pen.ell(12, 18, 8, 2), C.gold, { b: 2 });
    pen.part(pen.path('M5 16 L7 9 Q12 7 16 9 L18 4 L21 6 L19 11 L17 16 L15 16 L14 12 L9 12 L8 16 Z'), horse, { b: 3 });
    pen.part(pen.rect(9, 4, 5, 6), ramp, { b: 2 });
    pen.part(pen.ell(11.5, 2.6, 2.6, 2.6), C.grey, { b: 4 });
    held(pen);
  };

/** Who answers, as far as a sign of the bar can show it. */
const faces: Readonly<Record<string, Icon>> = {
  gromble: figure('gromble', 0.9, 56, { dir: 's' }),
  brommet: figure('copbrommet', 0.34, 20),
  santa: figure('santa', 0.62, 40, { dir: 's' }),
  demon: figure('demon', 0.36, 26),
  elf1: figure('elf1', 0.8, 32),
  elf2: figure('elf2', 0.8, 32),
  gpast: figure('gpast', 0.5, 30),
  gfut: figure('gfut', 0.34, 24),
  ynibbet: figure('ynibbet', 0.8, 24),
};

export const icons: Readonly<Record<string, Icon>> = {
  ...faces,
  key: (pen) => windKey(pen, 12, 18, undefined, 0.95),
  parcel: (pen) => parcel(pen, 12, 18, 0, 0.95),
  betty: figure('betty', 0.48, 20, { dir: 's' }),
  can: (pen) => can(pen, 9, 18, false, 0.85),
  record: (pen) => record(pen, 12, 19, undefined, 0.95),
  maze: (pen) => maze(pen, 12, 18, false, 0.62),
  mary: figure('mary', 0.78, 20, { dir: 's' }),
  snow(pen) {
    pen.part(pen.ell(12, 11, 8, 7), C.yellow, { b: 4 });
    pen.part(pen.ell(9, 8, 3, 2), C.grey, flat(5));
  },
  war: rider(C.red, C.oak, (pen) => pen.line(16, 0, 8, 8, C.grey[5])),
  hunger: rider(C.gold, C.sand, (pen) => {
    // The ellipse below sits at the upper end of this line, which makes the two a spoon.
    pen.line(16, 1, 9, 8, C.grey[5]);
    pen.part(pen.ell(16, 1.6, 2, 1.4), C.grey, { b: 5 });
  }),
  plague: rider(C.slime, C.olive, (pen) => pen.part(pen.poly([11, 2, 18, 4, 11, 5]), C.cream, { b: 4 })),
  death: rider(C.night, C.grey, (pen) => {
    pen.line(17, 0, 9, 9, C.oak[2]);
    // The blade starts where the shaft ends, at 17, 0, so the two have to move together.
    pen.curve('M17 0 Q22 0 22 5', C.grey[5]);
  }),
};
