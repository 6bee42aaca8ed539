/*
 * Paints a dim brick room with a wall of screens and puts a table in it as a separate picture. The
 * room is drawn once from back to front into one buffer, while the table gets its own small buffer
 * so that it can have a depth of its own. A per-frame step then adds flicker on top of the painted
 * screens. The rectangles of the room's things are shared between the painting and the flicker,
 * which keeps those two aligned, but the door, table and lamp are drawn from numbers of their own.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, line, rectFill, shade } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { boards, bricks, pool, shadowUnder, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';

/**
 * Only the table picture reads this. A missing sandwich counts as false and leaves out the plate
 * as well.
 */
export interface BackroomLook {
  sandwich?: boolean;
}

/** Where the family counts. One comes in at (34, 170) and leaves for the factory at (280, 170). */
export const backroomPlan = {
  w: 320,
  floor: [[16, 144, 304, 144, 316, 195, 4, 195]],
  blocks: [[112, 150, 212, 150, 212, 168, 112, 168]],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
/**
 * The first four numbers come back as rect: x, y, width and height. The pair after them is a spot
 * on the floor, and each one here lies inside the floor outline and outside the blocked area; the
 * table's (160, 178), for instance, is below the block that ends at 168. Moving the door or the
 * table here does not move its picture.
 */
export const backroom = {
  door: at(0, 62, 28, 100, 34, 170, 'w'),
  monitors: at(44, 34, 112, 62, 100, 148),
  safe: at(172, 88, 44, 50, 194, 148),
  boss: at(180, 30, 34, 42, 196, 148),
  sinister: at(232, 50, 52, 88, 262, 150),
  table: at(112, 122, 100, 48, 160, 178, 'n'),
  sacks: at(40, 112, 48, 34, 66, 152),
  coat: at(294, 70, 20, 72, 290, 156),
};

/**
 * Later shapes cover earlier ones, so the order runs from the wall to the things before it and
 * ends with the light. The look is not taken as a parameter because nothing in this layer depends
 * on it.
 */
function paint(buf: Buf): void {
  const pen = new Pen(buf);
  bricks(buf, pen.rect(0, 0, 320, 142), 12, 6, C.stone, C.stone[0], 6);
  shade(buf, pen.rect(0, 0, 320, 142), 0.6);
  boards(buf, 141, C.wood, { base: 1, wide: 30 });
  rectFill(buf, 0, 136, 320, 5, C.wood[0]);

  // The left edge is 120 high and the right edge 84, so the door seems to lie in the side wall,
  // seen at an angle.
  thing(pen, pen.poly([0, 56, 28, 66, 28, 150, 0, 176]), C.gold, { b: 1, sh: 0 });
  thing(pen, pen.poly([0, 62, 24, 71, 24, 150, 0, 172]), C.night, { b: 2 });
  thing(pen, pen.ell(20, 114, 1.8, 2.2), C.gold, { b: 4 });

  // Ten eyes of the family.
  const [mx, my] = backroom.monitors.rect;
  thing(pen, pen.rect(mx, my, 112, 62), C.grey, { b: 1 });
  for (let screen = 0; screen < 10; screen++) {
    // Five screens to a row: screen 7 is column 2 of row 1 and lands at mx + 46, my + 32. The
    // flicker below repeats the steps of 21 and 27, so change them together.
    const [x, y] = [mx + 4 + (screen % 5) * 21, my + 5 + Math.floor(screen / 5) * 27];
    thing(pen, pen.rect(x, y, 19, 21), C.grey, { b: 2, sh: 0 });
    rectFill(buf, x + 2, y + 2, 15, 14, C.tvA[1]);
    rectFill(buf, x + 2, y + 11, 15, 5, C.tvA[0]);
    // The grey shapes are placed by a hash of the screen number, without any clock, and rounded
    // because the hash gives fractions.
    for (const [dx, dy, w, h] of [
      [3 + hash(screen, 1, 3) * 8, 6, 3, 8],
      [3 + hash(screen, 2, 3) * 9, 9, 4, 4],
    ] as const)
      rectFill(buf, Math.round(x + dx), y + dy, w, h, C.tvA[3]);
    pen.dot(x + 14, y + 18, 2, 1, C.red[3]);
  }
  const [bx, by] = backroom.boss.rect;
  thing(pen, pen.rect(bx, by, 34, 42), C.gold, { b: 2 });
  rectFill(buf, bx + 3, by + 3, 28, 36, C.red[0]);
  for (const side of [-1, 1]) thing(pen, pen.ell(bx + 17 + side * 7, by + 13, 3.4, 3.4), C.gold, { b: 2 });
  thing(pen, pen.ell(bx + 17, by + 20, 9, 8), C.gold, { b: 3 });
  for (const x of [13, 19]) pen.dot(bx + x, by + 18, 2, 2, C.black);
  pen.dot(bx + 15, by + 23, 5, 1, C.gold[0]);

  const [sx, sy] = backroom.safe.rect;
  shadowUnder(buf, sx + 22, sy + 51, 26, 3);
  thing(pen, pen.rect(sx, sy, 44, 50), C.green, { b: 1 });
  thing(pen, pen.rect(sx + 4, sy + 4, 36, 40), C.green, { b: 2 });
  thing(pen, pen.ell(sx + 22, sy + 24, 8, 8), C.grey, { b: 3 });
  // 1.57 is about a quarter turn and 0.4 tilts the cross. The spokes are 11 long on a dial of
  // radius 8, so their ends stick out by 3.
  for (let spoke = 0; spoke < 4; spoke++)
    line(
      buf,
      sx + 22,
      sy + 24,
      sx + 22 + Math.cos(spoke * 1.57 + 0.4) * 11,
      sy + 24 + Math.sin(spoke * 1.57 + 0.4) * 11,
      C.grey[4],
    );

  // A door that hums.
  const [dx, dy, dw, dh] = backroom.sinister.rect;
  // Diagonal stripes 6 wide: sums of x and y from 12 to 17 stay yellow, 18 to 23 turn black. The
  // panel drawn next covers the middle and leaves a 4 pixel border at the top and sides, none at
  // the foot.
  thing(pen, pen.rect(dx - 4, dy - 4, dw + 8, dh + 4), C.yellow, { b: 2, sh: 0 }).each(
    (x, y) => Math.floor((x + y) / 6) % 2 && buf.set(x, y, C.black),
  );
  thing(pen, pen.rect(dx, dy, dw, dh), C.grey, { b: 2 });
  for (let bolt = 0; bolt < 6; bolt++)
    for (const x of [4, dw - 6]) pen.dot(dx + x, dy + 6 + bolt * 15, 2, 2, C.grey[4]);
  thing(pen, pen.ell(dx + 26, dy + 26, 11, 11), C.red, { b: 1 });
  thing(pen, pen.ell(dx + 26, dy + 26, 7, 7), C.orange, { b: 3, sh: 0 });
  thing(pen, pen.rect(dx + 10, dy + 50, 32, 6), C.grey, { b: 3 });

  const [kx, ky] = backroom.sacks.rect;
  shadowUnder(buf, kx + 24, ky + 35, 28, 4);
  // The upper sack comes last so that it overlaps the two it rests on.
  for (const [x, y, r] of [
    [10, 20, 12],
    [36, 21, 12],
    [23, 10, 12],
  ] as const) {
    thing(
      pen,
      pen.path(
        `M${kx + x - r} ${ky + y + 12} Q${kx + x - r - 2} ${ky + y - 4} ${kx + x - 3} ${ky + y - 8} L${kx + x + 3} ${ky + y - 8} Q${kx + x + r + 2} ${ky + y - 4} ${kx + x + r} ${ky + y + 12} Z`,
      ),
      C.sand,
      { b: 3 },
    );
    rectFill(buf, kx + x - 3, ky + y - 9, 7, 2, C.red[2]);
    thing(pen, pen.ell(kx + x, ky + y + 3, 4, 4), C.gold, { b: 3, sh: 0 });
  }
  const [cx, cy] = backroom.coat.rect;
  thing(pen, pen.rect(cx + 9, cy, 3, 72), C.wood, { b: 2 });
  thing(
    pen,
    pen.path(
      `M${cx + 2} ${cy + 12} Q${cx + 10} ${cy + 4} ${cx + 19} ${cy + 12} L${cx + 18} ${cy + 46} L${cx + 3} ${cy + 46} Z`,
    ),
    C.night,
    { b: 2 },
  );
  thing(pen, pen.ell(cx + 10, cy + 4, 9, 2.4), C.night, { b: 3, sh: 0 });
  thing(pen, pen.ell(cx + 10, cy, 5, 4), C.night, { b: 2 });

  // One lamp on a long cable, as befits a conversation.
  line(buf, 160, 0, 160, 60, C.black);
  thing(pen, pen.path('M142 72 Q146 60 160 60 Q174 60 178 72 Z'), C.green, { b: 1 });
  pen.part(pen.ell(160, 73, 7, 3), C.yellow, flat(4));
  // The light goes on after the things are painted, one pool around the table height and a flatter
  // one on the floor. The table is not in this buffer, so these calls do not touch it.
  pool(buf, 160, 118, 92, 62, 1.4);
  pool(buf, 160, 166, 100, 30, 1);
  vignette(buf, 2, 160, 118);
}

/** Accounts, milk, and the most famous sandwich in town; the picture begins at (106, 114). */
function table({ sandwich }: BackroomLook): Buf {
  const buf = new Buf(112, 62);
  // The offset lets the drawing use room coordinates. It must stay the negative of the stand's x
  // and y, or the table shifts against the room.
  const pen = new Pen(buf, -106, -114);
  for (const x of [120, 204]) pen.part(pen.cap(x, 138, x, 170, 3, 2.4), C.wood, { b: 1 });
  pen.part(pen.ell(162, 136, 52, 12), C.wood, { b: 1 });
  pen.part(pen.ell(162, 133, 52, 11), C.wood, { b: 3, sh: 0 });
  pen.part(pen.poly([126, 128, 146, 127, 148, 137, 127, 138]), C.cream, { b: 4, sh: 0 });
  for (const y of [130, 132, 134]) pen.dot(129, y, 14, 1, C.sky[2]);
  for (const x of [180, 192]) {
    pen.part(pen.rect(x, 123, 6, 9), C.sky, { b: 4, sh: 0 });
    pen.dot(x + 1, 126, 4, 5, C.white);
  }
  if (sandwich) {
    pen.part(pen.ell(163, 135, 13, 3), C.cream, { b: 4, sh: 0 });
    pen.part(pen.path('M152 133 Q152 122 163 121 Q174 122 174 133 Z'), C.oak, { b: 3 });
    pen.dot(152, 129, 22, 2, C.green[3]);
    pen.dot(153, 131, 20, 2, C.red[3]);
    pen.dot(160, 120, 2, 2, C.green[2]);
  }
  return buf;
}

export const backroomSet = placeSet<BackroomLook, typeof backroomPlan>(backroomPlan, {
  paint,
  stands: [{ id: 'table', x: 106, y: 114, depth: 166, paint: table }],
  // Picks one screen at a time, in order: at time 3, 3.6 rounds down to screen 3. Subtracting camX
  // turns room positions into frame positions.
  move(frame, time, camX) {
    const [mx, my] = backroom.monitors.rect;
    const screen = Math.floor(time * 1.2) % 10;
    const [x, y] = [mx + 6 + (screen % 5) * 21 - camX, my + 7 + Math.floor(screen / 5) * 27];
    // The 15 by 14 area is exactly the glass that paint filled. Dots are set only where the hash
    // exceeds 0.6, so the painted picture shows through between them, and the pattern changes 18
    // times per unit of time.
    for (let row = 0; row < 14; row++)
      for (let column = 0; column < 15; column++)
        if (hash(column, row, Math.floor(time * 18)) > 0.6) frame.set(x + column, y + row, C.tvA[3]);
  },
});
