/*
 * Paints a detective bureau into pictures of palette colours, in three stages. The room itself is
 * built from back to front, walls and floor first, then the furniture, then sun and shade over
 * what is there, so a later step covers or tints an earlier one. The desk is made as a picture of
 * its own, and the small blinking lights are put on each frame, shifted by the camera. Nothing is
 * kept between calls but what lies in the buffers, and the flags of one look steer all three
 * stages, so they should get the same look. The scatter made here comes from `hash`, so painting
 * again gives the same books, lit windows and chalk.
 */
import { flat } from '../cast/figure.ts';
import { Buf } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { dith, grad, hash, light, line, rectFill, shade } from '../paint/tools.ts';
import { boards, pool, shadowUnder, textOn, thing, vignette, wainscot, wallpaper } from './scenery.ts';

/** What a case may change about the bureau. Left out, a thing is as on an ordinary day. */
export interface OfficeLook {
  /**
   * Only an open closet shows its `cheese`; a shut one is finished before that is looked at.
   */
  closetOpen?: boolean;
  /** What is left of the cheese in the closet. */
  cheese?: 'whole' | 'shot' | 'none';
  /**
   * Tested against false, so a look that leaves it out still has the hanger.
   */
  hanger?: boolean;
  /**
   * Only an explicit false takes it away. The desk then lacks its telephone and a cable comes out
   * of the rathole, two effects in two separate pictures.
   */
  phone?: boolean;
  /** The recorder blinks while no tape is in it. */
  tape?: boolean;
  /**
   * Changes the view from the window, the sun on the floor, the glow under the desk lamp and one
   * light in `drawOffice`.
   */
  night?: boolean;
}

const lily = ['..#..', '.###.', '#.#.#', '..#..', '.#.#.'];

/**
 * Frame, leaf and glass lie on one another, so their order counts: the leaf starts three pixels
 * inside the frame and the glass three inside the leaf.
 */
function door(buf: Buf, pen: Pen): void {
  thing(pen, pen.rect(11, 51, 44, 80), C.oak, { b: 1, sh: 0 });
  thing(pen, pen.rect(14, 54, 38, 76), C.oak, { b: 2 });
  const glass = thing(pen, pen.rect(17, 59, 32, 32), C.tvB, { b: 3, sh: 0, hi: 0 });
  // Paints over the flat fill, reusing the mask that `thing` gave back. The level rises from 0.3
  // at row 59 to about 0.82 at row 90, and the noise adds less than 0.12, so it stays below 1. `x
  // >> 1` gives neighbouring columns the same noise, which makes the grain two pixels wide.
  grad(
    buf,
    glass,
    [C.tvB[2], C.tvB[3], C.pale[3], C.pale[4]],
    (x, y) => 0.3 + (y - 59) / 60 + hash(x >> 1, y, 2) * 0.12,
  );
  // Measured first, so that the word sits round column 33, the middle of a glass from 17 to 49.
  textOn(buf, 'Сыск', 33 - font.measure('Сыск') / 2, 71, C.tvB[0], 0, true);
  // The two lowest of the eleven rows are lighter, which makes the panel look sunk into the leaf.
  for (const y of [97, 112])
    thing(pen, pen.rect(20, y, 26, 11), C.oak, { b: 1, sh: 0, hi: 0 }).each(
      (x, py) => py > y + 8 && buf.set(x, py, C.oak[3]),
    );
  thing(pen, pen.ell(47, 95, 2, 2), C.gold, { b: 3 });
}

function smallThings(buf: Buf, pen: Pen, hanger: boolean): void {
  thing(pen, pen.rect(57, 88, 7, 9), C.cream, { b: 3 });
  pen.dot(60, 90, 1, 4, C.cream[0]);
  thing(pen, pen.rect(73, 62, 10, 4), C.oak, { b: 3 });
  pen.dot(77, 64, 2, 4, C.gold[3]);
  if (hanger) {
    pen.curve('M78 68 Q81 69 80 72 L78 74', C.grey[1]);
    // Two passes: the light wire, then a dark one a row lower as its shade.
    for (const [dy, colour] of [
      [0, C.grey[4]],
      [1, C.grey[1]],
    ] as const) {
      line(buf, 78, 74 + dy, 69, 81 + dy, colour);
      line(buf, 78, 74 + dy, 87, 81 + dy, colour);
      line(buf, 69, 82 + dy, 87, 82 + dy, colour);
    }
  }
}

/** Savings in a wardrobe. */
function cheese(pen: Pen, state: 'whole' | 'shot'): void {
  // Middle, height and radius of each wheel, from the floor upwards. The order matters, as each
  // wheel's side must cover part of the tops below it.
  const wheels = [
    [117, 122, 17],
    [109, 115, 10],
    [126, 115, 10],
    [117, 109, 13],
    [111, 102, 9],
    [122, 102, 9],
    [117, 95, 11],
    [117, 89, 6],
  ] as const;
  for (const [x, y, r] of wheels) {
    thing(pen, pen.rect(x - r, y - 2, r * 2, 6), C.cheese, { b: 2, sh: 1 });
    thing(pen, pen.ell(x, y - 2, r, 2.4), C.cheese, { b: 3, sh: 0 });
  }
  if (state === 'whole') return;
  // The holes spread with the pile: `dy` near 0 keeps them within 6 pixels of column 117 at row
  // 90, `dy` near 1 lets them stray almost 16 at row 124.
  for (let hole = 0; hole < 22; hole++) {
    const [dx, dy] = [hash(hole, 1, 8) * 2 - 1, hash(hole, 2, 8)];
    const [x, y] = [117 + dx * (6 + dy * 10), 90 + dy * 34];
    pen.part(pen.ell(x, y, 1.8, 1.5), C.cheese, { ...flat(0), ol: C.cheese[1] });
  }
}

function closet(buf: Buf, pen: Pen, { closetOpen, cheese: state = 'whole' }: OfficeLook): void {
  shadowUnder(buf, 118, 131, 28, 3);
  thing(pen, pen.rect(92, 42, 50, 5), C.wood, { b: 3 });
  thing(pen, pen.rect(94, 46, 46, 84), C.wood, { b: 2, sh: closetOpen ? 0 : 1 });
  if (!closetOpen) {
    for (const x of [97, 118]) {
      for (const [y, h] of [
        [50, 34],
        [88, 36],
      ] as const) {
        const panel = thing(pen, pen.rect(x, y, 19, h), C.wood, { b: 2, sh: 0, hi: 0 });
        // Dark above and left, light below and right: the reverse of a raised board, so the panel
        // looks sunk. Where the two meet in a corner, the second write wins.
        panel.each((px, py) => {
          if (px === x || py === y) buf.set(px, py, C.wood[1]);
          if (px === x + 18 || py === y + h - 1) buf.set(px, py, C.wood[3]);
        });
      }
    }
    line(buf, 117, 47, 117, 129, C.wood[0]);
    for (const x of [114, 120]) thing(pen, pen.ell(x, 87, 1.5, 1.5), C.gold, { b: 3 });
    // Whose it is.
    pen.part(pen.rect(101, 56, 11, 9), C.yellow, { ...flat(4), ol: C.yellow[1] });
    textOn(buf, ':)', 103, 57, C.wood[0]);
    return;
  }
  pen.part(pen.rect(97, 49, 40, 79), C.wood, { ...flat(0), ol: C.wood[0] });
  // Shadow under the closet's top: a full step at row 54, half the pixels at row 69, almost
  // nothing at row 82. It must come before the rail and the cheese, or it would darken them too.
  shade(buf, pen.rect(97, 49, 40, 34), 0, (_, y) => (84 - y) / 30);
  line(buf, 98, 54, 136, 54, C.grey[2]);
  if (state !== 'none') cheese(pen, state);
  // The open leaf reaches out to column 83 and so covers the right tip of the hanger, which ends
  // at 87. That is why `smallThings` runs before `closet`.
  thing(pen, pen.poly([94, 47, 83, 52, 83, 137, 94, 130]), C.wood, { b: 3, sh: 0 });
  thing(pen, pen.poly([140, 47, 144, 49, 144, 134, 140, 130]), C.wood, { b: 1, sh: 0 });
}

function shelf(buf: Buf, pen: Pen): void {
  thing(pen, pen.rect(144, 52, 20, 78), C.wood, { b: 2 });
  // The index also feeds `hash`, so each board has its own row of books. The lowest gets none, for
  // the case stands there.
  for (const [row, y] of [55, 74, 93, 112].entries()) {
    rectFill(buf, 146, y, 16, 16, C.wood[0]);
    rectFill(buf, 146, y + 16, 16, 1, C.wood[3]);
    let x = 147;
    // A book is 2 or 3 wide and starts at column 159 at the latest, so it ends by 161, the last
    // column of the dark recess. Wider books need an earlier stop.
    for (let book = 0; x < 160 && row < 3; book++) {
      const w = 2 + Math.floor(hash(book, row, 3) * 2);
      // Two books only, which leaves room for the cup.
      if (row === 1 && book > 1) break;
      // From 9 to 13 high in a recess of 16, and measured up from the board, so all books stand on
      // it.
      const h = 9 + Math.floor(hash(book, row, 5) * 5);
      const ramp = [C.red, C.green, C.navy, C.olive, C.plum][Math.floor(hash(book, row, 6) * 5)]!;
      rectFill(buf, x, y + 16 - h, w, h, ramp[2]!);
      rectFill(buf, x, y + 16 - h, 1, h, ramp[3]!);
      buf.set(x + 1, y + 19 - h, C.gold[4]);
      x += w + (hash(book, row, 7) > 0.8 ? 1 : 0);
    }
  }
  // "For taking part."
  thing(pen, pen.path('M153 78 L161 78 Q160 85 157 85 Q154 85 153 78 Z'), C.gold, { b: 3 });
  rectFill(buf, 156, 85, 2, 4, C.gold[2]);
  rectFill(buf, 154, 88, 6, 2, C.gold[1]);
  // A closed case with a sandwich in it.
  thing(pen, pen.rect(147, 121, 14, 7), C.sand, { b: 3, sh: 0 });
  rectFill(buf, 149, 119, 9, 2, C.cream[4]);
  rectFill(buf, 150, 120, 8, 1, C.green[3]);
}

function television(buf: Buf, pen: Pen): void {
  shadowUnder(buf, 188, 131, 24, 3);
  thing(pen, pen.rect(168, 100, 37, 30), C.oak, { b: 1 });
  for (const x of [171, 188]) thing(pen, pen.rect(x, 104, 14, 20), C.oak, { b: 2, sh: 0, hi: 0 });
  for (const x of [182, 190]) pen.dot(x, 113, 1, 2, C.gold[3]);
  thing(pen, pen.rect(172, 91, 32, 9), C.grey, { b: 1 });
  rectFill(buf, 174, 93, 14, 3, C.black);
  // The dark face of the clock. `drawOffice` writes its signs at columns 191 to 200 and rows 94 to
  // 96, so the two places must move together.
  rectFill(buf, 191, 93, 11, 5, C.night[0]);
  line(buf, 184, 56, 172, 44, C.grey[3]);
  line(buf, 191, 56, 204, 42, C.grey[3]);
  buf.set(172, 43, C.grey[5]);
  buf.set(204, 41, C.grey[5]);
  thing(pen, pen.rect(170, 57, 40, 33), C.wood, { b: 2, sh: 1 });
  thing(pen, pen.rect(174, 61, 32, 24), C.grey, { b: 1, sh: 0, hi: 0 });
  const screen = pen.rect(176, 63, 28, 20);
  // Brightest at the upper left with 0.6, falling to the right and downwards. By the lower right
  // corner it is below 0, which `grad` takes as 0.
  grad(buf, screen, [C.tvA[0], C.tvA[1], C.tvA[2]], (x, y) => 0.6 - (x - 176) / 60 - (y - 63) / 50);
  line(buf, 178, 65, 183, 65, C.tvA[3]);
  line(buf, 178, 66, 178, 69, C.tvA[3]);
  for (const x of [196, 201, 206]) pen.dot(x, 87, 2, 1, C.gold[3]);
}

function rathole(buf: Buf, pen: Pen, hasCable: boolean): void {
  thing(pen, pen.path('M205 128 L205 120 Q205 114 211.5 114 Q218 114 218 120 L218 128 Z'), C.wood, {
    b: 0,
    sh: 0,
    hi: 0,
    ol: C.oak[3],
  });
  rectFill(buf, 206, 120, 11, 8, C.black);
  // Its mat: wipe your conscience.
  pen.part(pen.poly([203, 130, 219, 130, 221, 134, 201, 134]), C.red, { b: 1, sh: 0, ol: C.red[0] });
  for (let x = 204; x < 219; x += 3) buf.set(x, 132, C.gold[3]);
  // Drawn after the mat, so it lies on it. Its far end at (246, 134) is within the desk's front,
  // which hides it once the desk stands there.
  if (hasCable) pen.curve('M212 126 Q222 138 232 130 Q238 126 246 134', C.black);
}

/** A town that is sorry for nothing, through half-open blinds. */
function windowView(buf: Buf, pen: Pen, night = false): void {
  thing(pen, pen.rect(224, 30, 64, 58), C.oak, { b: 2 });
  const pane = pen.rect(228, 34, 56, 50);
  // Three colours or five, yet one level serves both, since `grad` stretches it over the ramp's
  // length: row 60 is level 0.5, the middle colour of either.
  const dusk = night
    ? [C.night[0], C.night[1], C.night[2]]
    : [C.sky[3], C.sky[4], C.cream[3], C.orange[4], C.orange[3]];
  grad(buf, pane, dusk, (_, y) => (y - 34) / 52);
  // Left edge, roof and width. Neighbours may overlap by a column, where the later house wins; the
  // last ends at 284, just where the pane does.
  const houses = [
    [228, 60, 12],
    [239, 52, 9],
    [247, 64, 10],
    [256, 48, 8],
    [263, 58, 12],
    [274, 54, 10],
  ] as const;
  for (const [x, top, w] of houses) {
    rectFill(buf, x, top, w, 84 - top, night ? C.navy[0] : C.plum[2]);
    rectFill(buf, x, top, 1, 84 - top, night ? C.navy[1] : C.rose[3]);
    for (let wy = top + 3; wy < 82; wy += 4)
      for (let wx = x + 2; wx < x + w - 1; wx += 3)
        if (hash(wx, wy, 4) > 0.45) buf.set(wx, wy, night ? C.yellow[3] : C.yellow[4]);
  }
  // Slats of two rows with one row free between them, down to row 56. They come after the houses,
  // which must show through the gaps.
  for (let y = 34; y < 56; y += 3) {
    line(buf, 228, y, 283, y, C.cream[4]);
    line(buf, 228, y + 1, 283, y + 1, C.cream[2]);
  }
  for (const x of [238, 273]) line(buf, x, 34, x, 57, C.cream[1]);
  line(buf, 281, 34, 281, 74, C.cream[4]);
  line(buf, 256, 56, 256, 83, C.oak[1]);
  thing(pen, pen.rect(222, 86, 68, 4), C.oak, { b: 3 });
  // A cactus, which needs nobody.
  thing(pen, pen.rect(262, 81, 8, 6), C.brick, { b: 2 });
  thing(pen, pen.ell(266, 76, 3, 5), C.green, { b: 2 });
  for (const [x, y] of [
    [265, 73],
    [267, 76],
    [265, 79],
  ] as const)
    buf.set(x, y, C.green[4]);
}

/** Where a refrigerator will be, one day. Until then it has a victim's outline. */
function fridgePlace(buf: Buf): void {
  // One point for each step along the longer side, so the stroke has no holes but those `hash`
  // leaves, about a fifth. The first call takes 24 steps and changes from row 52 to 51 just past
  // its middle. The ends must differ, because the step count is a divisor.
  const chalk = (x0: number, y0: number, x1: number, y1: number) => {
    const steps = Math.max(Math.abs(x1 - x0), Math.abs(y1 - y0));
    for (let step = 0; step <= steps; step++) {
      const [x, y] = [Math.round(x0 + ((x1 - x0) * step) / steps), Math.round(y0 + ((y1 - y0) * step) / steps)];
      if (hash(x, y, 7) > 0.22) buf.set(x, y, hash(x, y, 2) > 0.4 ? C.white : C.grey[4]);
    }
  };
  chalk(292, 52, 316, 51);
  chalk(316, 51, 316, 96);
  chalk(292, 52, 291, 96);
  chalk(292, 66, 316, 66);
  chalk(296, 57, 296, 62);
  chalk(296, 70, 296, 80);
}

function ceiling(buf: Buf, pen: Pen): void {
  rectFill(buf, 0, 0, 320, 8, C.cream[1]);
  line(buf, 0, 8, 319, 8, C.wood[0]);
  line(buf, 0, 7, 319, 7, C.cream[2]);
  // The map of the quarter, with a thread that leads from the bureau to the bureau.
  thing(pen, pen.rect(60, 18, 28, 30), C.cream, { b: 3, sh: 0 });
  for (let at = 0; at < 16; at++) {
    // Keeps the streets at columns 62 to 85 and rows 20 to 45, inside the paper. Odd turns draw
    // across, even ones down.
    const [x, y] = [62 + Math.floor(hash(at, 1, 5) * 24), 20 + Math.floor(hash(at, 2, 5) * 26)];
    if (at % 2) line(buf, 61, y, 86, y, C.cream[2]);
    else line(buf, x, 19, x, 46, C.cream[2]);
  }
  pen.curve('M66 24 Q84 22 80 38 Q66 46 66 24', C.red[2]);
  for (const [x, y] of [
    [66, 24],
    [80, 38],
  ] as const)
    pen.dot(x, y, 2, 2, C.red[3]);
  // A portrait of somebody whom nobody knows: the frame was a bargain.
  thing(pen, pen.rect(150, 17, 24, 28), C.gold, { b: 2 });
  pen.part(pen.rect(153, 20, 18, 22), C.teal, { ...flat(1), ol: C.gold[0] });
  pen.part(pen.ell(162, 29, 4.4, 5.4), C.skin, { b: 2, ol: C.teal[0] });
  pen.part(pen.path('M154 42 Q156 35 162 35 Q168 35 170 42 Z'), C.navy, { b: 1, ol: C.teal[0] });
  pen.dot(159, 28, 2, 1, C.black);
  pen.dot(163, 28, 2, 1, C.black);
  pen.dot(159, 31, 6, 1, C.hair[1]);
}

/** Sun between the slats, on the floor before the desk. */
function sunOnFloor(buf: Buf, pen: Pen): void {
  for (let bar = 0; bar < 9; bar++) {
    // Each bar is 6 rows lower, but only 3 high. Its left edge moves 8 and its right edge 7, so
    // the light slants to the left and widens from 62 to 70.
    const y = 142 + bar * 6;
    const [left, right] = [206 - bar * 8, 268 - bar * 7];
    light(buf, pen.poly([left, y, right, y, right - 3, y + 3, left - 4, y + 3]), 1);
  }
}

export function paintOffice(buf: Buf, look: OfficeLook): void {
  // Origin 0 and scale 1, so pen and buffer share coordinates. The helpers mix both freely; a
  // moved or scaled pen would tear their shapes from the pixels set directly.
  const pen = new Pen(buf);
  wallpaper(buf, pen.rect(0, 8, 320, 96), C.sand, 2, 14, lily);
  ceiling(buf, pen);
  wainscot(buf, pen, 0, 320, 104, 131, C.oak, 1);
  boards(buf, 131, C.wood, { base: 2, wide: 30 });
  // The wall's shadow on the floor: over one step at row 131, a third of one at row 134.
  shade(buf, pen.rect(0, 131, 320, 4), 0, (_, y) => (135 - y) / 3);
  door(buf, pen);
  smallThings(buf, pen, look.hanger !== false);
  closet(buf, pen, look);
  shelf(buf, pen);
  television(buf, pen);
  rathole(buf, pen, look.phone === false);
  windowView(buf, pen, look.night);
  fridgePlace(buf);
  // A rug with a past.
  const rug = pen.ell(120, 174, 74, 14);
  rug.each((x, y) => {
    const far = Math.hypot((x - 120) / 74, (y - 174) / 14);
    const ring = Math.floor(far * 7);
    // `far` is taken from a pixel's corner, the mask from its middle, so at the rim `ring` can
    // come to 7, past the list; the fallback colours those pixels.
    buf.set(x, y, [C.red[1], C.red[1], C.gold[1], C.red[1], C.red[1], C.navy[1], C.gold[2]][ring] ?? C.red[1]);
    // A share of 0.12 passes two of the sixteen thresholds, so one pixel in eight is darker. The
    // outermost band is spared.
    if (dith(x, y, 0.12) && ring < 6) buf.set(x, y, C.red[0]);
  });
  if (!look.night) {
    // Brightens what is already painted, so floor and rug have to be there first.
    sunOnFloor(buf, pen);
    pool(buf, 256, 60, 90, 60, 0.8);
  }
  pool(buf, 0, 40, 80, 130, 0.7, true);
  vignette(buf, 1.5, 180, 112);
}

/** The desk stands among the actors. Its picture begins at (228, 84). */
export function officeDesk({ phone = true, night }: OfficeLook): Buf {
  // Covers columns 228 to 319 and rows 84 to 149 of the room.
  const buf = new Buf(92, 66);
  // The offset lets the desk be drawn in the room's coordinates: a drawer at (238, 114) lands at
  // (10, 30).
  const pen = new Pen(buf, -228, -84);
  // The same shift for `rectFill`, which knows nothing of the pen.
  const at = (x: number, y: number, w: number, h: number, colour: number) =>
    rectFill(buf, x - 228, y - 84, w, h, colour);
  pen.part(pen.poly([236, 103, 316, 103, 322, 110, 230, 110]), C.oak, { b: 3, sh: 0, hi: 0 });
  pen.part(pen.rect(234, 111, 84, 36), C.oak, { b: 2 });
  for (const x of [238, 292]) {
    for (const [drawer, y] of [114, 125, 136].entries()) {
      if (x === 292 && drawer === 2) {
        pen.part(pen.rect(x, y, 22, 8), C.wood, { ...flat(0), ol: C.oak[0] }); // The one that fell out.
        continue;
      }
      pen.part(pen.rect(x, y, 22, 8), C.oak, { b: 2, sh: 1, ol: C.oak[0] });
      at(x + 9, y + 3, 4, 1, C.gold[4]);
    }
  }
  pen.part(pen.rect(263, 114, 26, 33), C.wood, { ...flat(0), ol: C.oak[0] });
  // Papers, coffee, its rings.
  pen.part(pen.poly([247, 104, 262, 104, 260, 108, 244, 108]), C.cream, { ...flat(4), ol: C.oak[1] });
  for (const y of [105, 106]) at(249, y, 9, 1, C.sky[2]);
  pen.part(pen.ell(271, 107, 3, 1), C.oak, { ...flat(1) });
  pen.part(pen.rect(272, 99, 6, 7), C.cream, { b: 4 });
  at(278, 101, 2, 3, C.cream[2]);
  at(273, 99, 4, 1, C.wood[0]);
  // A lamp that has seen confessions.
  pen.part(pen.ell(308, 106, 6, 1.8), C.green, { b: 1 });
  pen.line(308, 105, 306, 94, C.gold[3]);
  pen.part(pen.path('M299 94 Q300 87 307 87 Q314 87 315 94 Z'), C.green, { b: 2 });
  at(301, 94, 13, 1, night ? C.lamp : C.yellow[4]);
  if (phone) {
    pen.part(pen.path('M283 103 L286 97 L296 97 L299 103 Z'), C.grey, { b: 1 });
    pen.part(pen.ell(291, 100, 2.6, 1.8), C.grey, { ...flat(4), ol: C.black });
    pen.part(pen.path('M281 97 Q282 92 285 93 L297 93 Q300 92 301 97 L297 97 L296 95.4 L286 95.4 L285 97 Z'), C.grey, {
      b: 1,
    });
  }
  return buf;
}

/** The recorder's clock, which was never set. */
export function drawOffice(frame: Buf, time: number, camX: number, { tape, night }: OfficeLook): void {
  // Without a tape the signs show while `time` is below about 0.71, are left out until 1.43, and
  // so on. Leaving out wipes nothing, so the frame must already hold the freshly laid room.
  if (!tape && Math.floor(time * 1.4) % 2) return;
  const glow = tape ? C.green[3] : C.red[3];
  const digits = tape ? ['#.#.#', '.###.', '#.#.#'] : ['#.##.##.##', '#..#.#.#.#', '#.#..###.#'.slice(0, 10)];
  for (const [y, row] of digits.entries())
    for (const [x, sign] of [...row].entries()) if (sign === '#' && x < 10) frame.set(191 + x - camX, 94 + y, glow);
  // Changes twice per unit of `time` between a brighter and a darker red: at 0.6 it is step 4, at
  // 1.1 step 2.
  if (night) frame.set(197 - camX, 40, C.red[Math.floor(time * 2) % 2 ? 4 : 2]);
}
