/*
 * Holds the small pictures for pockets and conversations, found by id, each painted by a function
 * on a field about 24 wide and 20 high. Things are built directly from shapes, while people borrow
 * heads or whole costumes from the rest of the cast and are shrunk to fit. Costumes are looked up
 * through `art` only when an icon is painted, not when the table is made. In each picture the
 * later shapes cover the earlier ones, so the order of the lines matters.
 */
import { C } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Icon, Pose } from '../records.ts';
import { cheeseWedge } from './creatures.ts';
import { dorrinFace } from './dorrin.ts';
import { drovikHelmet } from './drovik.ts';
import { bearMask, MOB, wembricFace } from './family.ts';
import { flat } from './figure.ts';
import {
  gaveltonHead,
  nibbetHead,
  oddrickHead,
  ofreyHead,
  presHead,
  quennaHead,
  tollupHead,
  vottleHead,
  zenockHead,
} from './heads.ts';
import { head } from './person.ts';
import { plimbHead } from './plimb.ts';
import { harnicHead } from './state.ts';

/** A sheet with a folded corner, five lines and a seal; signed, it has power. */
export function paper(pen: Pen, isSigned: boolean): void {
  pen.part(pen.poly([5, 2, 16, 2, 20, 6, 20, 19, 5, 19]), C.grey, { b: 5, sh: 0, hi: 0 });
  pen.part(pen.poly([16, 2, 20, 6, 16, 6]), C.grey, { ...flat(3), ol: C.grey[2] });
  // The first line is short, from 12 to 18, because the seal takes up the space to its left; the
  // other four run from 7 to 18.
  for (let row = 0; row < 5; row++) pen.dot(row ? 7 : 12, 6 + row * 2.4, row ? 11 : 6, 1, C.grey[3]);
  pen.part(pen.ell(9, 5, 2, 2), C.red, { ...flat(2), ol: C.red[1] });
  // The signature is the only difference between the two states, so sheet, text and seal do not
  // jump when the form is signed.
  if (isSigned) pen.curve('M8 17 Q11 13 13 17 Q15 19 19 14', C.blue[2]);
}

/**
 * A cassette from its upper left corner, 16 by 10: the label with its writing, and two light marks
 * below.
 */
function tape(pen: Pen, x: number, y: number): void {
  pen.part(pen.rect(x, y, 16, 10), C.grey, { b: 1 });
  pen.part(pen.rect(x + 2, y + 2, 12, 4), C.yellow, { ...flat(4), ol: 0 });
  pen.dot(x + 3, y + 3, 8, 1, C.red[2]);
  for (const dx of [3, 10]) pen.dot(x + dx, y + 7, 3, 2, C.grey[4]);
}

/** A head for a conversation, its middle so far down. */
export const portrait =
  (paint: (pen: Pen, x: number, y: number) => void, size: number, y: number): Icon =>
  (pen) =>
    paint(pen.scaled(12, y, size), 12, y);

/** The same with a whole figure; `y` is where it stands. */
export const figure =
  (id: string, size: number, y: number, pose: Pose = {}): Icon =>
  (pen, art) =>
    art.costume(id).draw(pen.moved(12, y).scaled(0, 0, size), { dir: 'e', ...pose }, art);

/**
 * Each entry of `MOB` becomes an icon under its own id, so a new member needs no line here. This
 * runs once, while the module loads, and therefore needs `MOB` to be ready by then. The pairs are
 * spread into the middle of the table: an id that also stands further up would replace that icon,
 * and one further down would win over it.
 */
const bears = Object.entries(MOB).map(([id, look]): [string, Icon] => [
  id,
  portrait((pen, x, y) => bearMask(pen, x, y, look), id === 'borrel' ? 0.52 : 0.5, 11),
]);

/** What lies in pockets and stands in conversations in every case, by id. */
export const icons: Readonly<Record<string, Icon>> = {
  box(pen) {
    pen.part(pen.rect(3, 8, 18, 10), C.oak, { b: 2 });
    pen.part(pen.rect(2, 4, 20, 5), C.oak, { b: 3, sh: 0 });
    // The clasps reach from 7 to 11 and so bridge the lid, which ends at 9, and the body below.
    for (const x of [6, 15]) {
      pen.dot(x, 7, 3, 4, C.grey[3]);
      pen.dot(x + 1, 9, 1, 1, C.yellow[4]);
    }
  },
  boxOpen(pen) {
    // The raised lid comes first because it stands behind the box. The body has the same measures
    // as in `box`, so opening it does not move it.
    pen.part(pen.poly([2, 1, 22, 1, 20, 8, 4, 8]), C.oak, { b: 1, sh: 0 });
    pen.part(pen.rect(3, 8, 18, 10), C.oak, { b: 2 });
    pen.part(pen.rect(4, 7, 16, 3), C.wood, { ...flat(0), ol: C.black });
    for (const x of [6, 15]) pen.dot(x, 11, 3, 2, C.grey[3]);
  },

  // ── Signs of conversations ──
  bye(pen) {
    pen.part(pen.rect(5, 2, 11, 16), C.oak, { b: 2 });
    pen.part(pen.rect(7, 4, 7, 12), C.night, flat(1));
    // The arrow starts inside the dark doorway and ends outside the frame, which is what makes it
    // a way out.
    pen.part(pen.poly([11, 8, 16, 8, 16, 5, 22, 10, 16, 15, 16, 12, 11, 12]), C.yellow, { b: 3, sh: 0 });
  },
  cloud(pen) {
    // Joined into one mask before painting, so that light and outline follow the whole cloud and
    // not each of its four pieces.
    pen.part(pen.ell(8, 11, 5, 4).or(pen.ell(13, 8, 5, 5), pen.ell(17, 12, 4.4, 3.6), pen.rect(7, 10, 11, 5)), C.sky, {
      b: 4,
      sh: 1,
    });
  },
  duck(pen) {
    pen.part(pen.path('M3 11 Q6 14 9 11 Q13 9 18 11 Q20 17 12 18 Q5 18 3 11 Z'), C.yellow, { b: 3 });
    pen.part(pen.ell(15, 7, 4, 4), C.yellow, { b: 3 });
    pen.part(pen.poly([18, 7, 23, 8, 18, 10]), C.orange, { b: 2, sh: 0 });
    pen.dot(15, 5, 1, 2, C.black);
  },
  q(pen) {
    pen.part(pen.ell(12, 9, 9, 7).or(pen.poly([5, 13, 4, 19, 11, 15])), C.cream, { b: 4, sh: 1 });
    // A question mark put together from little blocks. Row 11 stays empty and keeps the dot at 12
    // apart from the stem, which ends with row 10.
    for (const [x, y, w, h] of [
      [10, 5, 4, 1],
      [9, 6, 1, 1],
      [14, 6, 1, 2],
      [12, 8, 2, 1],
      [12, 9, 1, 2],
      [12, 12, 1, 1],
    ] as const)
      pen.dot(x, y, w, h, C.red[2]);
  },

  // ── People ──
  plimb: portrait((pen, x, y) => plimbHead(pen, x, y, {}), 0.62, 13),
  nibbet: portrait((pen, x, y) => nibbetHead(pen, x, y), 1.1, 11),
  vottle: portrait(vottleHead, 0.82, 11),
  quenna: portrait(quennaHead, 0.76, 13),
  ofrey: portrait(ofreyHead, 0.8, 13),
  zenock: portrait(zenockHead, 0.82, 10.5),
  tollup: portrait(tollupHead, 0.86, 10.5),
  ...Object.fromEntries(bears),
  dorrin: portrait((pen, x, y) => head(pen, x, y, dorrinFace), 0.72, 12),
  wembric: portrait((pen, x, y) => head(pen, x, y, wembricFace), 0.72, 11),
  roach: figure('roach', 1.2, 14),
  oddrick: portrait(oddrickHead, 0.66, 9.5),
  harnic: portrait(harnicHead, 0.7, 12),
  gavelton: portrait(gaveltonHead, 0.56, 11),
  cops(pen, art) {
    // The one who stands further back, at y = 11, is painted first, so that the two in front can
    // cover him.
    for (const [id, x, y] of [
      ['copvessin', 12, 11],
      ['coptessick', 6, 19],
      ['copbrommet', 18, 19],
    ] as const)
      art.costume(id).draw(pen.moved(x, y).scaled(0, 0, 0.3), {}, art);
  },
  pres: portrait((pen, x, y) => presHead(pen, x, y, { t: 0.4 }), 0.66, 12),

  // ── Things ──
  cheese(pen) {
    // The side of the wheel comes first, then its round top over the upper edge, then the label on
    // the side.
    pen.part(pen.rect(2, 9, 20, 8), C.cheese, { b: 2 });
    pen.part(pen.ell(12, 9, 10.4, 4), C.cheese, { b: 4, sh: 0 });
    pen.part(pen.rect(8, 12, 8, 4), C.red, flat(2));
    pen.dot(10, 13, 4, 1, C.cream[4]);
  },
  swiss: (pen) => cheeseWedge(pen, 12, 10, 1, C.cheese, true),
  tape: (pen) => tape(pen, 4, 5),
  tapes(pen) {
    pen.part(pen.poly([3, 6, 21, 6, 21, 18, 3, 18]), C.oak, { b: 3 });
    // The tapes go between the back of the crate and its front board, which is painted after them;
    // that puts them inside. One of the four has a red label.
    for (const x of [5, 9, 13, 17]) {
      pen.part(pen.rect(x, 2, 3, 7), C.grey, { b: 1, sh: 0 });
      pen.dot(x, 4, 3, 2, x === 9 ? C.red[3] : C.yellow[4]);
    }
    pen.part(pen.rect(3, 9, 18, 9), C.oak, { b: 2 });
    pen.dot(7, 12, 10, 1, C.oak[0]);
    pen.dot(8, 14, 8, 1, C.oak[0]);
  },
  cash(pen) {
    // From the lowest note to the highest: each is 8 high and lies 3 above the last, so a strip of
    // 3 remains visible under the next one.
    for (const [x, y] of [
      [2, 9],
      [4, 6],
      [3, 3],
    ] as const) {
      pen.part(pen.rect(x, y, 18, 8), C.green, { b: 3, sh: 1 });
      pen.part(pen.ell(x + 9, y + 4, 2.6, 2.4), C.green, flat(1));
    }
    // The band spans 3 to 11, exactly the height of the top note, and would need to move with it.
    pen.dot(9, 3, 5, 8, C.cream[4]);
    pen.dot(11, 5, 1, 4, C.green[1]);
  },
  launcher(pen) {
    pen.part(pen.poly([2, 12, 19, 3, 22, 7, 5, 16]), C.green, { b: 1 });
    // The opening sits on the middle of the tube's slanted end, between (19, 3) and (22, 7), and
    // is tilted to go with it.
    pen.part(pen.ell(20.6, 5, 2, 3, 0.5), C.night, { ...flat(0), ol: C.black });
    pen.part(pen.poly([9, 13, 12, 12, 14, 18, 11, 18]), C.wood, { b: 1, sh: 0 });
    pen.part(pen.ell(6, 12, 2.6, 2.6), C.mint, { b: 3 });
  },
  gun(pen) {
    pen.part(pen.poly([9, 5, 22, 5, 22, 9, 9, 9]), C.grey, { b: 2 });
    pen.part(pen.ell(9, 8, 3.6, 3.4), C.grey, { b: 3 });
    pen.part(pen.poly([3, 8, 9, 9, 8, 18, 2, 18]), C.wood, { b: 2 });
    pen.dot(10, 12, 1, 3, C.grey[0]);
    pen.dot(20, 4, 1, 1, C.grey[4]);
  },
  glove(pen) {
    pen.part(pen.ell(13, 8, 7, 6).or(pen.rect(9, 10, 9, 6)), C.red, { b: 2, hi: 2 });
    // The thumb is a part of its own, not joined to the fist, so that it keeps its own shading in
    // front of it.
    pen.part(pen.ell(7, 9, 3, 4, 0.4), C.red, { b: 3 });
    pen.part(pen.rect(8, 15, 11, 4), C.cream, { b: 4, sh: 1 });
  },
  bug(pen, art) {
    // Painted without `figure`, which would put the roach at 12 across; here it stands at 11.
    art.costume('roach').draw(pen.moved(11, 17).scaled(0, 0, 1.1), { dir: 'e' }, art);
  },
  hanger(pen) {
    pen.curve('M12 8 L12 6 Q15 5 14 3 Q12 1 10 3', C.black);
    pen.moved(0, 1).curve('M12 8 L12 6 Q15 5 14 3 Q12 1 10 3', C.grey[4]);
    // The two black passes lie one above and one below the wire, and the grey one has to come
    // last, between them. Any other order would bury the wire under its own edge.
    for (const [dy, colour] of [
      [-1, C.black],
      [1, C.black],
      [0, C.grey[4]],
    ] as const) {
      pen.line(12, 9 + dy, 2, 15 + dy, colour);
      pen.line(12, 9 + dy, 22, 15 + dy, colour);
      pen.line(2, 16 + dy, 22, 16 + dy, colour);
    }
  },
  ball(pen) {
    pen.part(pen.ell(12.5, 10, 8, 8), C.plum, { b: 2, hi: 2 });
    for (const [x, y] of [
      [10, 6],
      [13, 5],
      [12, 9],
    ] as const)
      pen.part(pen.ell(x + 0.5, y + 0.5, 1.1, 1.1), C.night, flat(0));
  },
  form: (pen) => paper(pen, false),
  formok: (pen) => paper(pen, true),
  colander(pen) {
    // The rim follows the bowl to cover its straight upper edge, and the handles follow the rim,
    // out to the full width of 24.
    pen.part(pen.path('M3 7 L21 7 Q20 17 12 17 Q4 17 3 7 Z'), C.grey, { b: 3 });
    pen.part(pen.ell(12, 7, 9.6, 2.4), C.grey, { b: 2, sh: 0 });
    for (const [x, y] of [
      [7, 11],
      [11, 12],
      [15, 11],
      [9, 14],
      [13, 14],
    ] as const)
      pen.dot(x, y, 1, 1, C.grey[0]);
    pen.dot(0, 6, 3, 2, C.grey[4]);
    pen.dot(21, 6, 3, 2, C.grey[4]);
  },
  // The helmet takes no point to be painted at, so the pen has to carry it there. The move comes
  // after the scaling and is shrunk with it: 70 down ends at 12 + 58 * 0.84, about 60.7.
  helmet: (pen) => drovikHelmet(pen.scaled(12, 12, 0.84).moved(12, 70), 0),
  plimbhead: portrait((pen, x, y) => plimbHead(pen, x, y, { act: 'grin' }), 0.62, 13),
  pump(pen) {
    pen.part(pen.rect(10, 5, 5, 12), C.red, { b: 2 });
    pen.part(pen.rect(7, 1, 11, 3), C.grey, { b: 3, sh: 0 });
    // The rod overlaps both the handle and the cylinder by one, so no gap can open between them.
    pen.dot(12, 3, 1, 3, C.grey[4]);
    pen.part(pen.rect(6, 16, 13, 3), C.grey, { b: 2, sh: 0 });
    pen.curve('M9 15 Q3 14 4 8 L4 5', C.black);
  },
  antenna(pen) {
    // Black goes first and one to the left, then grey in the true place, which leaves a dark edge
    // on one side of each rod.
    for (const [x, colour] of [
      [-1, C.black],
      [0, C.grey[4]],
    ] as const) {
      pen.line(12 + x, 15, 4 + x, 3, colour);
      pen.line(12 + x, 15, 20 + x, 2, colour);
    }
    pen.part(pen.ell(4, 3, 1.6, 1.6), C.red, { b: 3, sh: 0 });
    pen.part(pen.ell(20, 2.6, 1.6, 1.6), C.red, { b: 3, sh: 0 });
    // The foot comes last and hides the point at (12, 15) where the rods meet.
    pen.part(pen.path('M6 18 Q7 13 12 13 Q17 13 18 18 Z'), C.wood, { b: 2 });
  },
  phone(pen) {
    pen.part(pen.path('M4 17 L8 9 L16 9 L20 17 Z'), C.grey, { b: 1 });
    pen.part(pen.ell(12, 13, 3, 2.6), C.grey, { ...flat(4), ol: C.black });
    // The receiver lies across the top of the body and is therefore painted after it.
    pen.part(pen.path('M2 9 Q3 3 7 4 L17 4 Q21 3 22 9 L17 9 L16 7 L8 7 L7 9 Z'), C.grey, { b: 2 });
  },
  key(pen) {
    const ring = pen.ell(7, 9, 4.6, 4.6);
    // The hole is taken out of the mask, not painted over, so whatever lies behind the key shows
    // through. Shaft and bits overlap their neighbours a little and join the ring as one shape
    // with one outline.
    pen.part(
      ring.minus(pen.ell(7, 9, 1.8, 1.8)).or(pen.rect(11, 8, 11, 2.4), pen.rect(17, 10, 2, 3), pen.rect(20, 10, 2, 4)),
      C.gold,
      { b: 3 },
    );
  },
  coin(pen) {
    pen.part(pen.ell(12, 10, 7.4, 7.4), C.gold, { b: 3 });
    pen.part(pen.ell(12, 10, 5, 5), C.gold, { ...flat(2), ol: C.gold[1] });
    pen.dot(11, 7, 2, 6, C.yellow[4]);
  },
};
