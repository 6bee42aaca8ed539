/*
 * Builds a lookup of small pictures, each a function that draws on the pen it is handed. Some are
 * costumes scaled down through figure, some are papers that share one sheet, and the rest are
 * drawn by hand. The faces are merged into the same record as the objects, so one string key finds
 * either kind.
 */
import { flat } from '../../kit/cast/figure.ts';
import { figure } from '../../kit/cast/icons.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Icon } from '../../kit/records.ts';

/**
 * Takes the ramp and the marks now and returns the painter for later. The paper goes down first,
 * or it would cover the marks.
 */
const sheet =
  (ramp: Ramp, mark: (pen: Pen) => void): Icon =>
  (pen) => {
    pen.part(pen.poly([5, 2, 19, 1, 20, 18, 6, 19]), ramp, { b: 4, sh: 0 });
    mark(pen);
  };
/**
 * Rows lie three apart from y = 5, and the last is 5 wide instead of 9, like the end of a
 * paragraph. Four rows fall at 5, 8, 11 and 14.
 */
const written = (pen: Pen, rows: number, colour: number): void => {
  for (let row = 0; row < rows; row++) pen.dot(8, 5 + row * 3, row === rows - 1 ? 5 : 9, 1, colour);
};

/** Who answers, as far as a sign of the bar can show it. */
const faces: Readonly<Record<string, Icon>> = {
  billy: figure('moai_billy', 0.25, 19),
  bernie: figure('moai_bernie', 0.25, 19),
  mort: figure('moai_mort', 0.25, 19),
  gromble: figure('gromble22', 1, 60),
  ggromble22: figure('ggromble22', 1, 59),
  vottle22: figure('vottle22', 0.86, 57),
  gavelton22: figure('gavelton22', 0.86, 73),
  quenna22: figure('quenna22', 1, 52),
  bnibbet22: figure('bnibbet22', 1.05, 34),
  mary22: figure('mary22', 1.05, 37),
  lava(pen) {
    pen.part(pen.poly([1, 19, 8, 6, 16, 6, 23, 19]), C.stone, { b: 1 });
    pen.part(pen.poly([8, 6, 16, 6, 14, 10, 12, 8, 10, 11]), C.orange, { b: 3, sh: 0 });
    pen.part(pen.ell(12, 3, 4, 2), C.grey, { b: 3 });
  },
};

/**
 * The faces are spread in first, so an object given the same key would replace a face without a
 * complaint.
 */
export const icons: Readonly<Record<string, Icon>> = {
  ...faces,
  postcard(pen) {
    pen.part(pen.rect(2, 4, 20, 13), C.sky, { b: 4 });
    pen.dot(3, 12, 18, 4, C.sand[4]);
    for (const [x, ramp] of [
      [7, C.stone],
      [12, C.sand],
      [17, C.steel],
    ] as const)
      pen.part(pen.path(`M${x - 2} 14 L${x - 2} 8 Q${x} 5 ${x + 2} 8 L${x + 2} 14 Z`), ramp, { b: 2, sh: 0 });
  },
  receipt: sheet(C.cream, (pen) => {
    written(pen, 4, C.grey[2]);
    pen.part(pen.ell(15, 15, 3, 3), C.slime, flat(2));
  }),
  thanks: sheet(C.lilac, (pen) => {
    written(pen, 2, C.purple[1]);
    // Two circles and a triangle are joined before painting, so the heart is coloured as one
    // shape.
    pen.part(
      pen
        .ell(11.5, 13, 1.8, 1.8)
        .or(pen.ell(14.5, 13, 1.8, 1.8))
        .or(pen.poly([10, 13.6, 16, 13.6, 13, 17])),
      C.red,
      flat(3),
    );
  }),
  order: sheet(C.sand, (pen) => {
    written(pen, 2, C.night[0]);
    pen.part(pen.ell(13, 14, 3.4, 2.4), C.night, flat(0));
    pen.px(17, 13, C.night[0]);
  }),
  ship(pen) {
    pen.part(pen.path('M2 6 L16 6 L18 8 L22 8 L22 13 L18 13 L16 16 L2 16 Z'), C.sky, { b: 4 });
    pen.part(pen.poly([4, 12, 14, 12, 12, 15, 6, 15]), C.oak, { b: 2 });
    pen.part(pen.poly([9, 7, 13, 11, 9, 11]), C.cream, flat(4));
    pen.part(pen.rect(21, 8, 2, 5), C.wood, flat(3));
  },
  compass(pen) {
    pen.part(pen.ell(12, 10, 8, 8), C.gold, { b: 3 });
    pen.part(pen.ell(12, 10, 6, 6), C.cream, flat(4));
    // The two halves of the needle mirror each other through the centre (12, 10): the tip (16, 6)
    // answers to (8, 14). Move a point of one and its partner must move too.
    pen.part(pen.poly([12, 9, 16, 6, 13, 11]), C.red, flat(3));
    pen.part(pen.poly([12, 11, 8, 14, 11, 9]), C.navy, flat(2));
  },
  tuesday(pen) {
    pen.part(pen.rect(4, 3, 16, 15), C.grey, { b: 4 });
    pen.part(pen.rect(4, 3, 16, 4), C.steel, { b: 2 });
    // The rings start above the sheet and end on its steel band, so they come after both.
    for (const x of [8, 15]) pen.dot(x, 1, 1.4, 4, C.grey[1]);
    // A lunch in the middle of it.
    pen.part(pen.ell(12, 12.5, 4, 2.4), C.sand, { b: 3 });
  },
  fish: figure('spatula22', 0.5, 20),
  dish(pen) {
    pen.part(pen.path('M3 9 L21 9 Q19 16 12 16 Q5 16 3 9 Z'), C.sand, { b: 2 });
    // The rim spans x from 3 to 21, just as the bowl does, and is painted later to hide its
    // straight top edge.
    pen.part(pen.ell(12, 9, 9, 2.6), C.sand, { b: 3 });
  },
};
