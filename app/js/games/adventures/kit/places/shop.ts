/*
 * Draws the inside of a shop in a 320 by 200 scene, from layout rects in the plans and a few
 * switches for what is present. The still room is painted once into a buffer the caller owns, back
 * wall first and the near side wall and lamplight later, so later shapes cover earlier ones. The
 * counter comes back as a picture of its own with its own origin. The offer and the moving things
 * are drawn straight onto a frame. Nothing is remembered between calls: whatever changes is passed
 * in as a look, an icon or a time.
 */
import { flat } from '../cast/figure.ts';
import { Buf } from '../paint/buffer.ts';
import { C, type Ramp } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { blit, grad, hash, light, line, rectFill, shade, vgrad } from '../paint/tools.ts';
import { shop } from './plans.ts';
import { pool, shadowUnder, textCentred, thing, tiles, vignette } from './scenery.ts';

/**
 * The room and the counter share this look but read different parts of it. The counter uses cheese
 * and colander, the room uses the other four, so a change in one group needs only that picture
 * painted again. A field left out takes its default, which is true except for toiletOpen.
 */
export interface ShopLook {
  /** Under the counter. */
  launcher?: boolean;
  /**
   * False leaves a plate and three crumbs on the counter.
   */
  cheese?: boolean;
  /**
   * Swaps the closed leaf, with its sign and knob, for a dark opening and the glove.
   */
  toiletOpen?: boolean;
  /**
   * False empties the shelf but keeps its case, boards and title.
   */
  tapes?: boolean;
  /** Somebody's lunch drips in it. */
  colander?: boolean;
  /** The ball among the bargains. */
  ball?: boolean;
}

/** Painted boards, with a darker field below. */
function walls(buf: Buf, pen: Pen): void {
  // Each board is 10 pixels wide: column 0 is the dark joint, column 1 the lit edge, the rest
  // plain. The hash darkens about one block in 25, each block 2 wide and 8 high, by one step.
  // Math.max is for the joint, whose step 0 would otherwise become index -1 and give no colour.
  pen.rect(0, 0, 320, 140).each((x, y) => {
    const isLow = y > 108;
    const joint = x % 10;
    const step = joint === 0 ? 0 : joint === 1 ? 2 : 1;
    buf.set(x, y, (isLow ? C.teal : C.mint)[hash(x >> 1, y >> 3, 5) < 0.04 ? Math.max(0, step - 1) : step]!);
  });
  rectFill(buf, 0, 106, 320, 3, C.cream[3]);
  line(buf, 0, 109, 319, 109, C.teal[0]);
  rectFill(buf, 0, 0, 320, 9, C.cream[1]);
  line(buf, 0, 9, 319, 9, C.mint[0]);
  // The skirting fills rows 134 to 138 and so meets the floor shading, which begins at 139.
  rectFill(buf, 0, 134, 320, 5, C.wood[2]);
  line(buf, 0, 134, 319, 134, C.wood[3]);
}

/** The left wall runs towards us; a small door in it is for customers only. */
function sideWall(buf: Buf, pen: Pen, isOpen: boolean): void {
  const wall = pen.poly([0, 0, 34, 9, 34, 139, 0, 200]);
  // Joints come every 7 columns and move one pixel left for each 32 rows further down: at the top
  // one lies at x 7, from row 32 at x 6.
  wall.each((x, y) => buf.set(x, y, C.teal[(x + (y >> 5)) % 7 === 0 ? 0 : 1]!));
  line(buf, 34, 0, 34, 139, C.teal[0]);
  line(buf, 34, 139, 6, 200, C.wood[0]);
  // Both states use this outline, so the dark opening has exactly the shape of the closed leaf.
  const leaf = [4, 58, 28, 68, 28, 148, 4, 180];
  thing(pen, pen.poly([1, 54, 31, 65, 31, 149, 1, 186]), C.cream, { b: 2, sh: 0 });
  if (isOpen) {
    pen.part(pen.poly(leaf), C.night, { ...flat(0), ol: C.black });
    // A boxing glove on a spring, against thieves of cheese.
    for (let coil = 0; coil < 6; coil++)
      pen.part(pen.ell(10 + coil * 3.4, 120 + coil * 0.4, 1.4, 5), C.grey, { ...flat(3), ol: C.grey[1] });
    // The coils end near x 27 and the glove reaches x 44, beyond the wall's edge at 34. That is
    // why this wall has to come after the things on the back wall.
    pen.part(pen.ell(35, 122, 9, 8), C.red, { b: 2 });
    pen.part(pen.ell(31, 115, 4, 3), C.red, { b: 3 });
    // Leaving here keeps the closed leaf, its sign and its knob from covering the opening.
    return;
  }
  thing(pen, pen.poly(leaf), C.wood, { b: 2, sh: 1 });
  pen.part(pen.poly([9, 84, 23, 88, 23, 98, 9, 96]), C.cream, { ...flat(4), ol: C.wood[0] });
  // The sign shows who may: a customer, with money.
  pen.dot(13, 87, 2, 2, C.navy[1]);
  pen.dot(12, 90, 4, 4, C.navy[1]);
  pen.dot(18, 89, 3, 5, C.green[2]);
  pen.part(pen.ell(24, 118, 1.6, 2), C.gold, { b: 3, sh: 0 });
}

function door(buf: Buf, pen: Pen): void {
  const [x, y, w, h] = shop.door.rect;
  thing(pen, pen.rect(x - 3, y - 4, w + 6, h + 4), C.cream, { b: 2, sh: 0 });
  thing(pen, pen.rect(x, y, w, h), C.red, { b: 1 });
  const glass = thing(pen, pen.rect(x + 5, y + 6, w - 10, 40), C.sky, { b: 3, sh: 0, hi: 0 });
  vgrad(buf, glass, [C.cream[4], C.orange[4], C.rose[3], C.stone[3]], y + 6, y + 46, 0, 1);
  pen.part(pen.rect(x + 9, y + 14, 18, 9), C.cream, { ...flat(4), ol: C.red[0] });
  textCentred(buf, '...', x + 18, y + 14, C.red[1]);
  // The panel is 20 rows high from y + 52, so y + 71 is its last row, and only that one gets the
  // lighter edge.
  thing(pen, pen.rect(x + 6, y + 52, w - 12, 20), C.red, { b: 1, sh: 0, hi: 0 }).each(
    (px, py) => py === y + 71 && buf.set(px, py, C.red[3]),
  );
  thing(pen, pen.ell(x + w - 4, y + 48, 1.8, 1.8), C.gold, { b: 3 });
  // The bell that says everything it knows.
  line(buf, x + 30, y - 9, x + 34, y - 6, C.grey[1]);
  thing(pen, pen.ell(x + 34, y - 4, 3, 2.6), C.gold, { b: 3 });
}

/**
 * For the tapes that aren't grey. The hash picks an index by way of the length, so a ramp can be
 * added here without touching the shelf.
 */
const covers: readonly Ramp[] = [C.red, C.navy, C.purple, C.gold, C.teal];

/** A hundred times forty minutes of happiness. */
function tapeShelf(buf: Buf, pen: Pen, isFull: boolean): void {
  // Four rows of up to 14 tapes, 4 pixels each, are fixed numbers. The last tape ends at x + 59,
  // so the rect in the plans has to be wide enough for that.
  const [x, y, w, h] = shop.tapes.rect;
  shadowUnder(buf, x + w / 2, 140, 40, 4);
  thing(pen, pen.rect(x - 1, y, w + 2, h), C.oak, { b: 1, sh: 0 });
  rectFill(buf, x + 2, y + 3, w - 4, h - 6, C.wood[0]);
  for (let row = 0; row < 4; row++) {
    const floor = y + 17 + row * 15;
    // The test for a full shelf sits in the loop's condition, so an empty shelf skips the tapes
    // and still gets its boards below.
    for (let tape = 0; tape < 14 && isFull; tape++) {
      // About one place in 17 stays empty.
      if (hash(tape, row, 4) < 0.06) continue;
      const left = x + 3 + tape * 4;
      // Two of three tapes are grey, and the coloured ones shift by one place per row: 0, 3, 6 in
      // the first row, 2, 5, 8 in the second.
      const isMaster = (tape + row) % 3 !== 0;
      const ramp = isMaster ? C.grey : covers[Math.floor(hash(tape, row, 2) * covers.length)]!;
      rectFill(buf, left, floor - 11, 4, 11, ramp[isMaster ? 1 : 2]!);
      rectFill(buf, left, floor - 11, 1, 11, ramp[isMaster ? 2 : 3]!);
      rectFill(buf, left + 1, floor - 8, 2, 5, isMaster ? C.yellow[3] : C.cream[4]);
      if (isMaster) buf.set(left + 1, floor - 6, C.red[2]);
    }
    rectFill(buf, x + 2, floor, w - 4, 2, C.oak[3]);
    rectFill(buf, x + 2, floor + 2, w - 4, 1, C.oak[0]);
  }
  thing(pen, pen.rect(x + 9, y - 12, w - 18, 12), C.yellow, { b: 3, sh: 0 });
  textCentred(buf, 'ВИДЕО', x + w / 2, y - 10, C.red[1]);
}

function bargains(buf: Buf, pen: Pen, hasBall: boolean): void {
  const [x, y, w] = shop.bargains.rect;
  // Two boots of different people, and what rolled towards the ball.
  thing(
    pen,
    pen.path(`M${x + 8} ${y + 4} L${x + 8} ${y - 8} L${x + 14} ${y - 8} L${x + 14} ${y} L${x + 20} ${y + 4} Z`),
    C.wood,
    { b: 1 },
  );
  thing(pen, pen.path(`M${x + 44} ${y + 4} L${x + 42} ${y - 10} L${x + 48} ${y - 11} L${x + 50} ${y + 4} Z`), C.olive, {
    b: 1,
  });
  thing(pen, pen.cap(x + 24, y + 3, x + 20, y - 9, 1.2, 1.2), C.grey, { b: 3 });
  if (hasBall) {
    thing(pen, pen.ell(x + 32, y, 8, 8), C.plum, { b: 2, hi: 2 });
    for (const [dx, dy] of [
      [-2, -3],
      [1, -4],
      [0, -1],
    ] as const)
      pen.dot(x + 32 + dx, y + dy, 1, 1, C.black);
  }
  // The crate's front comes after the boots and the ball. Its top is at y + 3 while the ball
  // reaches down to y + 8, so the front hides their lower ends and they seem to lie inside.
  const crate = thing(pen, pen.rect(x, y + 3, w, 17), C.oak, { b: 2, sh: 1 });
  // Two dark rows divide the 17 rows of the front into three boards of five.
  crate.each((px, py) => (py === y + 8 || py === y + 14) && buf.set(px, py, C.oak[0]));
  for (const dx of [2, w - 5]) thing(pen, pen.rect(x + dx, y + 3, 3, 17), C.oak, { b: 1, sh: 0 });
  pen.part(pen.rect(x + 16, y + 6, 26, 10), C.cream, { ...flat(4), ol: C.red[1] });
  textCentred(buf, '-90%', x + 29, y + 7, C.red[2]);
}

function upperThings(buf: Buf, pen: Pen, hasLauncher: boolean): void {
  const [x, y, w, h] = shop.launcher.rect;
  // A drawing of what is under the counter.
  thing(pen, pen.rect(x, y, w, h), C.cream, { b: 4, sh: 0 });
  // Without the launcher the drawing still hangs there, but two red strokes cross it out.
  if (hasLauncher) {
    pen.part(pen.rect(x + 6, y + 5, 38, 4), C.green, { ...flat(1), ol: 0 });
    pen.part(pen.rect(x + 3, y + 4, 5, 6), C.green, { ...flat(0), ol: 0 });
    pen.part(pen.rect(x + 20, y + 9, 3, 4), C.wood, { ...flat(1), ol: 0 });
    pen.part(pen.rect(x + 28, y + 9, 4, 3), C.wood, { ...flat(1), ol: 0 });
  } else {
    line(buf, x + 4, y + 3, x + w - 5, y + h - 4, C.red[2]);
    line(buf, x + 4, y + h - 4, x + w - 5, y + 3, C.red[2]);
  }
  for (const [px, py] of [
    [x + 1, y + 1],
    [x + w - 2, y + 1],
  ] as const)
    buf.set(px, py, C.red[3]);
  // An old bicycle, which hangs where no customer can ride off with it.
  for (const cx of [190, 216]) {
    const wheel = pen.ell(cx, 32, 10, 10);
    // Taking the smaller ellipse from the larger leaves a tyre 1.4 pixels thick. The spokes are 8
    // long and end inside it.
    wheel.minus(pen.ell(cx, 32, 8.6, 8.6)).each((px, py) => buf.set(px, py, C.grey[1]));
    // The spoke's number is its angle in radians, so the spokes stand about 57 degrees apart, with
    // a wider gap of some 73 after the last.
    for (let spoke = 0; spoke < 6; spoke++)
      line(buf, cx, 32, cx + Math.cos(spoke) * 8, 32 + Math.sin(spoke) * 8, C.grey[3]);
  }
  // These tubes start from the wheel hubs at (190, 32) and (216, 32); if a wheel moves, their ends
  // have to move too.
  for (const [a, b, c, d] of [
    [190, 32, 198, 20],
    [198, 20, 211, 20],
    [211, 20, 216, 32],
    [198, 20, 203, 32],
    [190, 32, 203, 32],
    [203, 32, 211, 20],
    [211, 20, 210, 15],
    [198, 20, 197, 16],
  ] as const)
    line(buf, a, b, c, d, C.red[2]);
  line(buf, 194, 15, 200, 15, C.black);
  line(buf, 207, 14, 213, 16, C.black);
}

/** Whatever one needs and would rather not have. */
function shelves(buf: Buf, pen: Pen): void {
  const [x, y, w] = shop.shelves.rect;
  for (let row = 0; row < 3; row++) {
    const floor = y + 14 + row * 15;
    shade(buf, pen.rect(x, floor - 13, w, 13), 1);
    let left = x + 2;
    // The goods differ in width, so left is a running position and not a multiple of item. An item
    // may start no later than x + w - 9, and the widest is 9 pixels, so for whole numbers it ends
    // at the shelf's edge at the latest.
    for (let item = 0; left < x + w - 8; item++) {
      const kind = Math.floor(hash(item, row, 12) * 5);
      // Picked for every item, though only the tin and the wide box use it; the other kinds have
      // colours of their own. The seeds 12, 13 and 14 keep kind, colour and gap apart.
      const ramp = [C.red, C.gold, C.sky, C.cream, C.olive, C.purple][Math.floor(hash(item, row, 13) * 6)]!;
      if (kind === 0) {
        thing(pen, pen.rect(left, floor - 9, 7, 9), ramp, { b: 2, sh: 1 });
        rectFill(buf, left, floor - 6, 7, 3, C.cream[4]);
      } else if (kind === 1) {
        thing(pen, pen.rect(left + 1, floor - 8, 5, 8), C.green, { b: 2, sh: 1 });
        thing(pen, pen.rect(left + 2.5, floor - 12, 2, 4), C.green, { b: 1, sh: 0 });
      } else if (kind === 2) {
        thing(pen, pen.ell(left + 4, floor - 6, 3.6, 4), C.glow, { b: 4, sh: 0 });
        rectFill(buf, left + 2, floor - 3, 4, 3, C.grey[2]);
      } else if (kind === 3) {
        thing(pen, pen.rect(left, floor - 6, 9, 6), ramp, { b: 3, sh: 1 });
        // This box is 9 wide, so the position moves 2 further to leave a gap before the next item.
        // It must happen after the drawing, or the box itself would shift.
        left += 2;
      } else
        thing(
          pen,
          pen.path(
            `M${left} ${floor} L${left + 1} ${floor - 8} Q${left + 4} ${floor - 11} ${left + 7} ${floor - 8} L${left + 8} ${floor} Z`,
          ),
          C.sand,
          { b: 3 },
        );
      // An item at 50 is followed by one at 59, 60 or 61.
      left += 9 + Math.floor(hash(item, row, 14) * 3);
    }
    thing(pen, pen.rect(x - 1, floor, w + 2, 2.6), C.oak, { b: 3, sh: 0 });
  }
}

/** What a case has for sale on the highest shelf: its picture is that of the item. */
export function drawOffer(frame: Buf, icon: Buf): void {
  // The icon starts five rows above the cleared strip, so its top may stand in front of whatever
  // is there already.
  const [x, y, w, h] = shop.offer.rect;
  rectFill(frame, x, y + 9, w, h - 10, C.mint[0]); // The jars have moved aside.
  blit(frame, icon, x + 2, y + 4);
}

export function paintShop(
  buf: Buf,
  { launcher = true, toiletOpen = false, tapes = true, ball = true }: ShopLook,
): void {
  const pen = new Pen(buf);
  walls(buf, pen);
  tiles(buf, 139, C.olive[1], C.cream[2], { size: 30 });
  // The wall's shadow on the floor fades from 1.25 in row 139 to 0.25 in row 143.
  shade(buf, pen.rect(0, 139, 320, 5), 0, (_, y) => (144 - y) / 4);
  door(buf, pen);
  tapeShelf(buf, pen, tapes);
  bargains(buf, pen, ball);
  upperThings(buf, pen, launcher);
  shelves(buf, pen);
  sideWall(buf, pen, toiletOpen);
  // A ham, a ladle, a saw: everything that hangs is for sale.
  for (const [x, drop] of [
    [244, 18],
    [262, 14],
    [282, 20],
  ] as const)
    line(buf, x, 9, x, drop, C.grey[1]);
  // The ham, the ladle and the saw begin where their strings end, at rows 18, 14 and 20. Change a
  // drop above and its object has to follow.
  thing(pen, pen.path('M240 18 Q238 32 244 36 Q251 34 249 18 Z'), C.rose, { b: 2 });
  thing(pen, pen.rect(261, 14, 2, 12), C.grey, { b: 3, sh: 0 });
  thing(pen, pen.ell(262, 28, 4, 3), C.grey, { b: 3 });
  thing(pen, pen.poly([274, 20, 292, 20, 290, 26, 276, 24]), C.grey, { b: 4, sh: 0 });
  thing(pen, pen.rect(290, 19, 6, 8), C.wood, { b: 2, sh: 0 });
  // Two lamps under tin shades.
  for (const x of [74, 160]) {
    line(buf, x, 9, x, 24, C.black);
    thing(pen, pen.path(`M${x - 10} 32 Q${x - 6} 24 ${x} 24 Q${x + 6} 24 ${x + 10} 32 Z`), C.green, { b: 1 });
    pen.part(pen.ell(x, 33, 5, 2), C.yellow, { ...flat(4) });
    // The cone is 9 pixels to each side at row 34 and about 44 at the floor. The divisor grows at
    // the same rate, so the light is 0.9 under the lamp and fades to nearly nothing at the
    // slanting edges in every row.
    light(
      buf,
      pen.poly([x - 9, 34, x + 9, 34, x + 44, 139, x - 44, 139]),
      0,
      (px, y) => (1 - Math.abs(px - x) / (9 + (y - 34) * 0.34)) * 0.9,
    );
    pool(buf, x, 166, 56, 18, 0.9);
  }
  // Last, so that it works on the finished room, lamplight included.
  vignette(buf, 1.6, 150, 110);
}

/** The counter, behind which its owner counts; its picture begins at (200, 96). */
export function shopCounter({ cheese = true, colander = true }: ShopLook): Buf {
  const buf = new Buf(120, 76);
  // The pen takes room coordinates and moves them into this small buffer, so the numbers below can
  // be compared with those of the room.
  const pen = new Pen(buf, -200, -96);
  // rectFill knows nothing of the pen's offset, so this makes the same shift: (204, 122) becomes
  // (4, 26).
  const at = (x: number, y: number, w: number, h: number, colour: number) =>
    rectFill(buf, x - 200, y - 96, w, h, colour);
  pen.part(pen.rect(206, 126, 114, 41), C.oak, { b: 1, sh: 1 });
  // Under the glass: famous people's hair, all from one rat.
  const glass = pen.part(pen.rect(212, 131, 100, 18), C.night, { ...flat(1), ol: C.oak[0] });
  // The gradient works in the buffer's own rows. The glass starts at 131 - 96 = 35 and is 18 high,
  // so the value runs from 0 to just under 1.
  grad(buf, glass, [C.night[0], C.navy[1], C.navy[2]], (_, y) => (y - 35) / 18);
  for (const [x, ramp] of [
    [220, C.gold],
    [238, C.red],
    [256, C.grey],
    [274, C.mint],
    [292, C.purple],
  ] as const) {
    at(x - 2, 145, 12, 2, C.red[1]);
    pen.part(pen.ell(x + 4, 142, 3.4, 3), ramp, { b: 3, ol: ramp[0] });
    at(x, 147, 8, 1, C.cream[4]);
  }
  for (const x of [216, 262]) pen.line(x, 147, x + 12, 132, C.sky[2]);
  for (let x = 210; x < 318; x += 18) pen.part(pen.rect(x, 153, 15, 11), C.oak, { b: 2, sh: 0, hi: 1, ol: C.oak[0] });
  pen.part(pen.rect(203, 121, 118, 6), C.oak, { b: 3, sh: 1 });
  at(204, 122, 116, 1, C.oak[4]);
  if (cheese) {
    pen.part(pen.rect(215, 113, 24, 9), C.cheese, { b: 2, sh: 1 });
    pen.part(pen.ell(227, 113, 12, 3.4), C.cheese, { b: 3, sh: 0 });
    pen.part(pen.rect(222, 116, 9, 5), C.red, { ...flat(2), ol: 0 });
    at(224, 118, 5, 1, C.cream[4]);
  } else {
    pen.part(pen.ell(227, 121, 13, 1.6), C.cream, { b: 3, sh: 0 });
    for (const x of [222, 228, 233]) at(x, 120, 1, 1, C.cheese[3]);
  }
  // Macaroni, with a colander or without.
  for (let noodle = 0; noodle < 9; noodle++) {
    const x = 266 + noodle * 2;
    // The noodles start at the colander's rim, or lie on the counter eight rows lower when there
    // is none.
    const y = colander ? 111 : 119;
    pen.curve(
      `M${x} ${y} Q${x + 2} ${y - 5 + (noodle % 3)} ${x + 3} ${y + (colander ? 1 : 2)}`,
      C.cheese[noodle % 2 ? 4 : 3],
    );
  }
  // Painted after the noodles, so the front of the colander hides their lower ends.
  if (colander) {
    pen.part(pen.path('M264 111 L286 111 Q284 121 275 121 Q266 121 264 111 Z'), C.grey, { b: 3 });
    // Two rows of four holes, the lower one shifted by 2: hole 1 is at (271, 114), hole 5 at (273,
    // 117).
    for (let hole = 0; hole < 8; hole++)
      at(267 + (hole % 4) * 4 + (hole > 3 ? 2 : 0), hole > 3 ? 117 : 114, 1, 1, C.grey[0]);
    at(261, 111, 3, 1, C.grey[2]);
    at(286, 111, 3, 1, C.grey[2]);
  }
  // The till, and a jar for tea that holds tea.
  pen.part(pen.path('M291 121 L291 110 L295 104 L312 104 L316 110 L316 121 Z'), C.gold, { b: 2 });
  pen.part(pen.rect(296, 98, 15, 7), C.gold, { b: 1, sh: 0 });
  at(298, 100, 11, 3, C.black);
  at(300, 101, 2, 1, C.green[4]);
  at(304, 101, 3, 1, C.green[4]);
  // Eight keys in two rows of four: key 5 lands at (300, 111).
  for (let key = 0; key < 8; key++) at(296 + (key % 4) * 4, 108 + Math.floor(key / 4) * 3, 2, 2, C.cream[4]);
  at(292, 117, 24, 1, C.gold[0]);
  pen.part(pen.rect(246, 113, 7, 9), C.sky, { b: 4, sh: 0 });
  at(247, 117, 5, 4, C.orange[1]);
  return buf;
}

/** A china cat waves for customers; a fly circles the lamp. */
export function drawShop(frame: Buf, time: number, camX: number): void {
  // The origin is the cat's place in the room less the camera, so the numbers below are relative
  // to the cat.
  const pen = new Pen(frame, 305 - camX, 52);
  // The paw knows two positions and changes about every 1.2 units of time, half a period of the
  // sine.
  const isUp = Math.sin(time * 2.6) > 0;
  pen.part(pen.ell(0, -5, 4.6, 5), C.cream, { b: 4 });
  pen.part(pen.ell(0, -12, 4, 3.4), C.cream, { b: 4 });
  pen.dot(-4, -16, 2, 2, C.red[2]);
  pen.dot(2, -16, 2, 2, C.red[2]);
  pen.dot(-2, -13, 1, 1, C.black);
  pen.dot(1, -13, 1, 1, C.black);
  pen.dot(-3, -9, 6, 1, C.red[2]);
  pen.part(pen.cap(4, -7, isUp ? 6 : 7, isUp ? -14 : -9, 1.4, 1.5), C.cream, { b: 4 });
  // The centre (74, 32) is the left lamp, so the two must move together. The height swings 1.7
  // times as fast as the sideways motion, so one lap doesn't repeat the last.
  const angle = time * 3;
  frame.set(74 + Math.cos(angle) * 13 - camX, 32 + Math.sin(angle * 1.7) * 6, C.black);
}
