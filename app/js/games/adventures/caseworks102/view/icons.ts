/*
 * Small drawings, each a function that is given a pen and paints back to front, in coordinates
 * that stay below 24. Most stand in a table under their names; the photograph is built by a
 * function instead, because the skin of one person in it depends on a colour handed in. The table
 * is typed for any string, so the compiler does not notice a name that is not in it.
 */
import { flat } from '../../kit/cast/figure.ts';
import { ODDRICK_SKIN } from '../../kit/cast/station.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Icon } from '../../kit/records.ts';

/** Three on a white card; the guru's colour tells when it was taken. */
export const polaroid =
  (colour: string): Icon =>
  (pen) => {
    // A colour that is not in the list falls back to ordinary skin, so the photograph can be drawn
    // for any string. Only the figure on the right uses it.
    const skin: Ramp = ODDRICK_SKIN[colour] ?? C.skin;
    pen.part(pen.poly([4, 2, 20, 1, 21, 18, 5, 19]), C.grey, { b: 5, sh: 0, hi: 0 });
    pen.part(pen.rect(6, 4, 13, 10), C.sky, flat(2));
    pen.part(pen.ell(9, 9, 2, 2.3), C.fur, flat());
    pen.part(pen.rect(7.5, 11, 3, 3), C.suit, flat());
    pen.part(pen.ell(13, 10.5, 1.5, 1.8), C.plimbw, flat(4));
    pen.part(pen.ell(16.5, 8.2, 1.6, 2), skin, flat(3));
    pen.part(pen.rect(15, 10, 3, 4), C.cream, flat(3));
    pen.px(16, 6, C.hair[3]);
    for (const x of [9, 12, 15]) pen.px(x, 16, C.grey[2]);
  };

export const icons: Readonly<Record<string, Icon>> = {
  paper(pen) {
    pen.part(pen.poly([3, 4, 20, 3, 21, 17, 4, 18]), C.cream, { b: 4, sh: 1 });
    pen.dot(6, 6, 12, 2, C.grey[0]);
    pen.part(pen.rect(6, 10, 6, 6), C.grey, flat(2));
    for (const y of [10, 12, 14]) pen.dot(13, y, 5, 1, C.grey[2]);
  },
  cream(pen) {
    pen.part(pen.rect(8, 7, 9, 12), C.mint, { b: 3 });
    pen.part(pen.rect(10, 4, 5, 3), C.grey, { b: 4, sh: 0 });
    pen.dot(9, 11, 7, 3, C.white);
    // Two blobs joined into one mask before painting, so they get one outline in common and no
    // seam between them.
    pen.part(pen.ell(6, 4, 3, 2.4).or(pen.ell(3.4, 6, 2.4, 2)), C.mint, { b: 4, sh: 0 });
  },
  lyrics(pen) {
    pen.part(pen.poly([5, 2, 18, 3, 19, 18, 4, 17]), C.cream, { b: 4, sh: 0 });
    for (const y of [6, 10, 14]) pen.dot(7, y, 9, 1, C.grey[3]);
    for (const [x, y] of [
      [8, 7],
      [13, 11],
      [10, 3],
    ] as const) {
      pen.part(pen.ell(x, y + 1, 1.6, 1.2), C.night, flat(0));
      pen.dot(x + 1, y - 3, 1, 4, C.night[0]);
    }
  },
  cards(pen) {
    // Each card lies 4 further right and 1 higher than the one before and covers part of it, so
    // the gold one ends on top. The mark drawn after the loop belongs to that one.
    for (const [at, ramp] of [C.orchid, C.teal, C.gold].entries()) {
      pen.part(
        pen.poly([4 + at * 4, 5 - at, 13 + at * 4, 4 - at + 1, 14 + at * 4, 17 - at, 5 + at * 4, 18 - at]),
        ramp,
        { b: 3, sh: 0 },
      );
      pen.dot(8 + at * 4, 8 - at, 3, 1, C.white);
    }
    pen.dot(17, 9, 2, 3, C.white);
  },
  lampshade(pen) {
    pen.part(pen.poly([8, 3, 16, 3, 21, 15, 3, 15]), C.orange, { b: 3 });
    for (let x = 4; x < 21; x += 3) pen.dot(x, 15, 1, 3, C.gold[3]);
  },
  plate(pen) {
    pen.part(pen.ell(12, 11, 10, 6), C.cream, { b: 4 });
    // The outline is given after the spread, since the later entry wins if both name it.
    pen.part(pen.ell(12, 10.4, 6, 3), C.sky, { ...flat(4), ol: C.cream[1] });
  },
  banjo(pen) {
    // The neck comes first and reaches into the body, which then hides its lower end; the string
    // goes over both.
    pen.part(pen.cap(11, 10, 20, 2, 1.6, 1.4), C.oak, { b: 2 });
    pen.part(pen.ell(8, 13, 6, 5.6), C.oak, { b: 2 });
    pen.part(pen.ell(8, 13, 4, 3.8), C.cream, { b: 4, sh: 0 });
    pen.line(6, 15, 19, 3, C.grey[1]);
  },
  polaroid: polaroid(''),
};
