/*
 * Small pictures are kept in one table, each a function that paints itself with the pen it is
 * handed. Calls run from back to front, so swapping two steps can hide a detail under a larger
 * shape. Shapes are given a whole ramp, while lines and single pixels take one colour, often an
 * indexed step of a ramp. No state is kept between calls. Two entries borrow from neighbours: the
 * badge takes its star points from starAt, and the bicycle is painted by paintBicycle.
 */
import type { Icon } from '../../kit/records.ts';
import { C } from '../palette.ts';
import { paintBicycle } from './bicycle.ts';
import { starAt } from './cast.ts';

/** What fits into a pocket of denim, 24 by 20. */
export const icons: Readonly<Record<string, Icon>> = {
  box: (P) => {
    P.part(P.path('M3 4 L21 4 L20 17 Q12 20 4 17 Z'), C.denim, { b: 2 });
    P.part(P.path('M3 4 L21 4 L12 10 Z'), C.denim, { b: 3 });
    P.part(P.ell(12, 9, 1.5, 1.5), C.gold, { b: 3 });
  },
  // The body begins at y 6 instead of 4, which leaves room above it for the dark opening and the
  // gold disc that looks out of it.
  boxOpen: (P) => {
    P.part(P.path('M3 6 L21 6 L20 18 Q12 20 4 18 Z'), C.denim, { b: 2 });
    P.part(P.rect(5, 3, 14, 4), C.raven, { b: 0 });
    P.part(P.ell(10, 4, 3, 3), C.gold, { b: 3 });
  },
  alarm: (P) => {
    for (const x of [7, 17]) P.part(P.ell(x, 4, 3, 2.5), C.gold, { b: 3 });
    P.part(P.ell(12, 11, 7.5, 7.5), C.red, { b: 3 });
    P.part(P.ell(12, 11, 5, 5), C.cream, { b: 4 });
    // Both hands start at the centre of the face, 12 and 11, and end within its radius of 5.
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
    // Five dots at y 4, 7, 10, 13 and 16 sit on the left edge of the cover, like the holes of a
    // binding.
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
    // Each line climbs 2 units on its way to the right, as the heading does, so the writing
    // follows the tilt of the sheet.
    for (const y of [10, 12, 14]) P.line(7, y, 18, y - 2, C.cream[1]);
  },
  hat: (P) => {
    P.part(P.path('M6 13 L7 6 Q12 2 17 6 L18 13 Z'), C.cream, { b: 4 });
    P.part(P.rect(6, 10, 12, 3), C.red, { b: 3 });
    P.part(P.ell(12, 14, 10, 2.5), C.cream, { b: 3 });
  },
  bone: (P) => {
    // The shaft and its four knobs are joined before painting, so they are treated as one piece
    // and not as five that overlap.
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
    // Both shafts begin inside the ring, about 4 units from its centre against a radius of 5, so
    // no gap shows between them.
    P.part(P.cap(9, 12, 11, 18, 1.3), C.steel, { b: 3 });
  },

  // From a sale.
  badge: (P) => {
    P.part(P.ell(12, 10, 8, 8), C.gold, { b: 3 });
    P.part(P.poly(starAt(12, 10, 6)), C.red, { b: 3 });
  },
  ticket: (P) => {
    P.part(P.poly([2, 7, 20, 3, 22, 13, 4, 17]), C.salmon, { b: 3 });
    P.line(16, 5, 18, 14, C.cream[4]);
    for (const y of [8, 11]) P.line(6, y + 1, 13, y - 1, C.maroon[1]);
  },
  player: (P) => {
    P.part(P.rect(7, 5, 13, 13), C.blue, { b: 2 });
    P.part(P.rect(9, 7, 9, 5), C.raven, { b: 1 });
    // The cord ends at 4 and 14, inside the earpiece, which is painted afterwards and covers the
    // loose end.
    P.curve('M7 8 Q1 2 4 14', C.yellow[3]);
    P.part(P.ell(4, 15, 2.5, 2.5), C.yellow, { b: 3 });
  },
  spring: (P) => {
    // Six turns, each 3 units further right: the first starts at x 4, the last at x 19. The
    // remainder alternates ramp steps 3 and 2, so neighbouring turns stay apart.
    for (let turn = 0; turn < 6; turn++)
      P.curve(`M${4 + turn * 3} 5 Q${8 + turn * 3} 10 ${3 + turn * 3} 15`, C.steel[3 - (turn % 2)]!);
    P.line(3, 15, 21, 15, C.steel[1]);
  },
  spoon: (P) => {
    P.part(P.ell(6, 9, 5, 3.6), C.steel, { b: 3 });
    P.part(P.cap(10, 9, 21, 7, 1.4), C.steel, { b: 3 });
    for (const x of [5, 9, 13, 17]) P.line(x, 12, x - 1, 16, C.black);
  },
  umbrella: (P) => {
    // The control point at y -3 lies above the grid, but the curve goes only half the way towards
    // it: its top is at y 4.
    P.part(P.path('M2 11 Q12 -3 22 11 L17 9 L12 11 L7 9 Z'), C.purple, { b: 3 });
    P.line(12, 10, 12, 17, C.wood[3]);
    P.curve('M12 17 Q9 20 8 16', C.wood[3]);
  },
  cube: (P) => {
    // The three faces share the corner at 12 and 10, and each pair shares an edge. A corner that
    // moves must move in every face that uses it, or a gap opens.
    P.part(P.poly([3, 6, 12, 2, 21, 6, 12, 10]), C.yellow, { b: 4 });
    P.part(P.poly([3, 6, 12, 10, 12, 19, 3, 15]), C.red, { b: 3 });
    P.part(P.poly([12, 10, 21, 6, 21, 15, 12, 19]), C.blue, { b: 3 });
  },
  jar: (P) => {
    P.part(P.rect(6, 5, 12, 14), C.mint, { b: 3 });
    P.part(P.rect(7, 2, 10, 4), C.red, { b: 2 });
    P.part(P.rect(8, 9, 8, 6), C.cream, { b: 4, ol: 0 });
  },
  cone: (P) => {
    P.part(P.ell(12, 10, 6, 8), C.wood, { b: 2 });
    // The remainder shifts the odd rows by one: row 5 has its dots at x 10, 13 and 16, row 8 at 9,
    // 12 and 15.
    for (const y of [5, 8, 11, 14]) for (const x of [9, 12, 15]) P.px(x + (y % 2), y, C.wood[4]);
    P.line(12, 2, 14, 0, C.green[2]);
  },
  ribbon: (P) => {
    for (const way of [-1, 1]) {
      P.part(P.poly([12, 8, 12 + way * 9, 3, 12 + way * 9, 12]), C.green, { b: 3 });
      P.part(P.poly([12, 9, 12 + way * 7, 18, 12 + way * 3, 18]), C.green, { b: 2 });
    }
    // The knot comes last, because it hides the points where both loops and both tails meet.
    P.part(P.rect(10, 6, 4, 5), C.green, { b: 4 });
  },
  moth: (P) => {
    for (const way of [-1, 1])
      P.part(P.poly([12, 8, 12 + way * 9, 5, 12 + way * 8, 14, 12 + way, 14]), C.tan, { b: 3 });
    // The body covers the seam between the wings, whose inner corners lie at x 12, 11 and 13.
    P.part(P.ell(12, 10, 2, 5), C.wood, { b: 3 });
    for (const way of [-1, 1]) P.line(12, 5, 12 + way * 4, 1, C.wood[2]);
  },
  coin: (P) => {
    P.part(P.ell(12, 10, 7.5, 7.5), C.steel, { b: 3 });
    P.part(P.ell(12, 10, 5.5, 5.5), C.steel, { b: 2, ol: 0 });
    // These four strokes together draw a figure five.
    P.line(10, 6, 14, 6, C.snow[4]);
    P.line(10, 6, 10, 10, C.snow[4]);
    P.line(10, 10, 13, 10, C.snow[4]);
    P.line(14, 11, 12, 14, C.snow[4]);
  },
  map: (P) => {
    P.part(P.poly([2, 5, 8, 3, 15, 5, 22, 3, 22, 15, 15, 17, 8, 15, 2, 17]), C.cream, { b: 3 });
    // The creases join the corners of the zigzag outline at x 8 and x 15, so outline and creases
    // have to be moved together.
    P.line(8, 3, 8, 15, C.cream[1]);
    P.line(15, 5, 15, 17, C.cream[1]);
    for (const [x, y] of [
      [5, 9],
      [12, 12],
      [18, 8],
    ] as const) {
      P.line(x - 1, y - 1, x + 1, y + 1, C.red[3]);
      P.line(x - 1, y + 1, x + 1, y - 1, C.red[3]);
    }
  },
  ice: (P) => void P.part(P.poly([8, 1, 16, 2, 13, 12, 11, 19]), C.sky, { b: 4 }),
  collar: (P) => {
    // The hole is centred one unit higher than the band, which makes the band 1.6 units thick at
    // the top and 3.6 at the bottom.
    P.part(P.ell(12, 8, 9, 6).minus(P.ell(12, 7, 6, 3.4)), C.red, { b: 3 });
    P.part(P.ell(12, 16, 3, 3), C.gold, { b: 4 });
  },
  ear: (P) => {
    P.part(P.path('M8 3 Q19 0 18 9 Q18 13 13 14 Q13 19 9 18 Q6 16 8 11 Z'), C.snow, { b: 3 });
    P.curve('M10 6 Q15 4 15 9 Q14 11 11 11', C.grey[2]);
  },

  // From a town of whole sentences.
  leaflet: (P) => {
    P.part(P.rect(5, 2, 14, 17), C.peri, { b: 4 });
    P.line(7, 5, 16, 5, C.purple[0]);
    for (const y of [9, 12, 15]) P.line(8, y, 16, y, C.peri[1]);
  },
  lemonade: (P) => {
    P.part(P.rect(8, 7, 9, 12), C.yellow, { b: 3 });
    P.part(P.rect(10, 2, 5, 6), C.snow, { b: 3 });
    P.part(P.ell(12, 13, 3, 2.4), C.snow, { b: 4, ol: 0 });
  },
  soup: (P) => {
    P.part(P.path('M2 9 L22 9 Q20 18 12 18 Q4 18 2 9 Z'), C.cream, { b: 3 });
    P.part(P.ell(12, 9, 10, 3), C.orange, { b: 3 });
    for (const x of [8, 14]) P.curve(`M${x} 6 Q${x + 3} 4 ${x} 1`, C.sky[4]);
  },
  nail: (P) => {
    P.part(P.cap(7, 5, 18, 17, 1.5, 0.5), C.steel, { b: 3 });
    P.part(P.cap(4, 7, 9, 2, 1.6), C.steel, { b: 3 });
  },
  postcard: (P) => {
    P.part(P.rect(2, 4, 20, 13), C.sky, { b: 3 });
    P.part(P.rect(5, 9, 8, 8), C.brick, { b: 2, ol: 0 });
    P.part(P.rect(17, 6, 3, 4), C.red, { b: 3, ol: 0 });
  },
  recipe: (P) => {
    P.part(P.poly([5, 2, 18, 3, 19, 18, 6, 17]), C.cream, { b: 4 });
    for (const y of [6, 9, 12]) P.line(8, y, 15, y, C.wood[2]);
    P.part(P.poly([12, 13, 18, 14, 11, 17]), C.orange, { b: 3 });
  },
  whistle: (P) => {
    // Ball and mouthpiece both begin at y 6, so the joined shape has a flat top.
    P.part(P.ell(9, 12, 6, 6).or(P.rect(9, 6, 13, 5)), C.steel, { b: 3 });
    P.part(P.ell(9, 12, 2, 2), C.raven, { b: 0 });
  },
  calling: (P) => {
    P.part(P.poly([3, 6, 20, 4, 21, 14, 4, 16]), C.snow, { b: 4 });
    P.part(P.ell(8, 10, 2.4, 2.4), C.plum, { b: 3 });
    P.line(12, 9, 18, 8, C.plum[1]);
    P.line(12, 12, 17, 11, C.plum[1]);
  },
  chalk: (P) => {
    P.part(P.cap(5, 14, 18, 6, 2.6), C.snow, { b: 4 });
    P.line(3, 18, 9, 18, C.snow[3]);
  },
  letter: (P) => {
    P.part(P.rect(2, 4, 20, 14), C.cream, { b: 4 });
    P.line(2, 4, 12, 12, C.cream[1]);
    P.line(22, 4, 12, 12, C.cream[1]);
    // The seal sits exactly where the two lines of the flap meet and has to be painted after them.
    P.part(P.ell(12, 12, 3, 3), C.red, { b: 2 });
  },
  tie: (P) => {
    P.part(P.poly([9, 1, 15, 1, 14, 5, 10, 5]), C.blue, { b: 3 });
    P.part(P.poly([10, 5, 14, 5, 17, 15, 12, 19, 7, 15]), C.blue, { b: 2 });
  },
  match: (P) => {
    P.part(P.cap(5, 17, 17, 5, 1.2), C.cream, { b: 3 });
    P.part(P.ell(18, 4, 2.6, 2.6), C.red, { b: 3 });
  },
  // The same painter serves a photograph on the wall at scale 1.9, so a change to it shows in both
  // places.
  bicycle: (P) => paintBicycle(P.moved(12, 18).scaled(0, 0, 0.26)),
  reply: (P) => {
    P.part(P.poly([3, 6, 20, 3, 22, 14, 5, 17]), C.tan, { b: 3 });
    P.part(P.rect(16, 5, 4, 4), C.green, { b: 3, ol: 0 });
    for (const y of [10, 13]) P.line(8, y + 1, 15, y, C.wood[1]);
  },
};
