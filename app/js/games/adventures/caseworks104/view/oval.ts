/*
 * Paints a presidential office 480 pixels wide and registers it as a set that shows a chosen
 * calendar day and an optional ribbon. `paintOval` draws the backdrop from an `OvalLook`, while
 * `presidentsDesk` paints the desk into a buffer of its own, handed over as a separate stand.
 * `ovalPlan` holds the floor and the blocked areas, and `oval` names the things in the room. The
 * three share one coordinate system, so moving a piece of furniture means changing its painting,
 * its entry in `oval` and any block under it.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, light, shade } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, shadowUnder, textCentred } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { HOLIDAYS } from '../facts.ts';
import { bookcase, drape, flagPole, rug, signBoard, steelDoor, tankPainting, wallPaint, windowPaint } from './house.ts';
import { calendarArt } from './props.ts';

export interface OvalLook {
  today: number;
  ribbon: boolean;
}

const ovalPlan = {
  w: 480,
  floor: [[4, 140, 476, 140, 478, 196, 2, 196]],
  blocks: [
    [138, 136, 284, 136, 284, 168, 138, 168],
    [312, 136, 352, 136, 352, 152, 312, 152],
  ],
  depth: [138, 0.95, 196, 1.1],
} satisfies Plan;

/**
 * The first four numbers follow what `paintOval` and `presidentsDesk` draw, and the next two are a
 * spot on the floor. The desk's spot at y 176 lies in front of its block, which ends at y 168.
 */
export const oval = {
  exit: at(12, 52, 38, 84, 32, 146),
  window: at(172, 24, 76, 70, 326, 152, 'w'),
  calendar: at(291, 46, 54, 44, 328, 150),
  ribbon: at(318, 106, 28, 32, 332, 156),
  phone: at(154, 112, 22, 14, 132, 170, 'e'),
  budget: at(238, 112, 26, 14, 292, 172, 'w'),
  desk: at(144, 122, 136, 44, 212, 176),
  warDoor: at(370, 48, 58, 88, 390, 148),
  warSign: at(332, 10, 122, 34, 390, 148),
  books: at(62, 48, 48, 86, 86, 146),
  tank: at(434, 54, 40, 34, 462, 146),
  flag: at(120, 26, 18, 108, 124, 146),
} as const;

function paintOval(buf: Buf, { today, ribbon }: OvalLook): void {
  const pen = new Pen(buf);
  wallPaint(buf, pen, 0, 480, 0, 134);
  rug(buf, pen, 135, 200);
  pen.part(pen.rect(8, 47, 46, 88), C.cream, { b: 4, ol: C.cream[1] });
  pen.part(pen.rect(12, 52, 38, 83), C.navy, { b: 2 });
  pen.part(pen.rect(17, 58, 28, 30), C.navy, { b: 3, sh: 0, ol: C.navy[0] });
  pen.part(pen.rect(17, 96, 28, 34), C.navy, { b: 1, sh: 0, ol: C.navy[0] });
  pen.part(pen.ell(46, 94, 2, 2), C.gold, { b: 4 });
  windowPaint(buf, pen, 172, 24, 76, 76);
  drape(pen, 164, 1, 14, 128);
  drape(pen, 256, -1, 14, 128);
  pen.part(pen.rect(146, 8, 128, 8), C.gold, { b: 3 });
  flagPole(buf, pen, 126, 26, 134, false);
  flagPole(buf, pen, 282, 26, 134, true);
  bookcase(pen, 62, 48, 48, 86);
  tankPainting(buf, pen, 434, 54, 40, 34);
  // The page needs its own buffer because `calendarArt` fills whatever buffer it gets from corner
  // to corner. At 48 by 40 it leaves 3 pixels of wooden frame at the left, top and right, and 2 at
  // the bottom.
  const page = new Buf(48, 40);
  calendarArt(page, today, HOLIDAYS);
  pen.part(pen.rect(291, 46, 54, 45), C.wood, { b: 2 });
  blit(buf, page, 294, 49);
  shadowUnder(buf, 332, 142, 18, 3);
  pen.part(pen.rect(322, 122, 20, 18), C.oak, { b: 2 });
  pen.part(pen.rect(318, 118, 28, 5), C.oak, { b: 3, sh: 0 });
  pen.part(pen.rect(321, 106, 22, 12), C.sky, { b: 4, sh: 0, hi: 0, ol: C.sky[1] });
  if (ribbon) {
    pen.part(pen.poly([328, 110, 332, 110, 331, 117, 329, 114]), C.blue, flat(2));
    pen.part(pen.ell(331, 110, 3, 3), C.gold, { b: 3, sh: 0 });
  }
  signBoard(buf, pen, [332, 10, 122], false);
  steelDoor(buf, pen, 372, 50, 54, 85);
  // The pools and the dark strip go on last, over the finished wall and furniture. The desk is not
  // in this buffer, so it gets its own highlight in `presidentsDesk`.
  pool(buf, 210, 60, 80, 60, 0.7);
  pool(buf, 212, 186, 110, 22, 0.9);
  shade(buf, pen.rect(0, 135, 480, 4), 1);
}

/** The famous desk: from here one can see everything except the country. */
function presidentsDesk(): Buf {
  const buf = new Buf(148, 62);
  // The offset lets the desk be drawn in room coordinates. It has to match the x 138 and y 106 of
  // the stand in `ovalSet`, or the desk shifts away from its block.
  const pen = new Pen(buf, -138, -106);
  pen.part(pen.rect(146, 128, 132, 36), C.oak, { b: 1 });
  // The pedestals sit 24 pixels either side of the middle at x 212. Two lines split each into
  // three drawers, with one handle apiece.
  for (const x of [152, 236]) {
    pen.part(pen.rect(x, 133, 36, 27), C.oak, { b: 2, ol: C.oak[0] });
    for (const y of [142, 151]) pen.line(x + 1, y, x + 34, y, C.oak[0]);
    for (const y of [137, 146, 155]) pen.dot(x + 16, y, 4, 1, C.gold[3]);
  }
  pen.part(pen.ell(212, 146, 14, 12), C.gold, { b: 2, ol: C.oak[0] });
  pen.part(pen.ell(212, 146, 9, 7.6), C.blue, flat(2));
  // Text goes straight to the buffer and bypasses the pen, so the offset is taken off by hand,
  // giving 74 and 35.
  textCentred(buf, 'ДА', 212 - 138, 141 - 106, C.gold[4]!);
  pen.part(pen.rect(140, 122, 144, 7), C.oak, { b: 3, sh: 0 });
  pen.part(pen.path('M156 122 L159 115 L171 115 L174 122 Z'), C.cream, { b: 3 });
  pen.part(pen.path('M152 114 Q154 110 159 111 L171 111 Q176 110 178 114 L172 116 L158 116 Z'), C.cream, {
    b: 4,
    sh: 0,
  });
  pen.part(pen.poly([240, 116, 262, 114, 264, 121, 242, 122]), C.green, { b: 2, sh: 0 });
  pen.dot(246, 117, 12, 1, C.cream[4]);
  light(buf, pen.rect(140, 122, 144, 2), 1);
  return buf;
}

export const ovalSet = placeSet<OvalLook, typeof ovalPlan>(ovalPlan, {
  paint: paintOval,
  stands: [{ id: 'desk', x: 138, y: 106, depth: 166, paint: presidentsDesk }],
});
