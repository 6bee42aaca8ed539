/*
 * Paints a street 720 pixels wide as one long backdrop: five fronts side by side, then pavement
 * and road, then shadows, and then the things that stand in front. The order matters, because each
 * layer covers or darkens what is already in the buffer. Signs and doors mostly take their place
 * from the street plan, while many details near them use fixed coordinates that have to agree with
 * it. The car is a separate picture, so it can be placed apart from the backdrop. Bulbs, pigeon
 * and steam are worked out anew from the time for each frame.
 */
import { flat } from '../cast/figure.ts';
import { flinderHead } from '../cast/flinder.ts';
import { Buf } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { C, type Ramp } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { grad, hash, light, line, rectFill, shade, vgrad } from '../paint/tools.ts';
import { street } from './plans.ts';
import { bricks, pool, sedan, textCentred, thing, windowPane } from './scenery.ts';

/**
 * Every field may be missing. That means bare walls, daylight, and a shadow on the road for the
 * car.
 */
export interface StreetLook {
  /** What has been sprayed on the two walls. */
  left?: string;
  /**
   * The portrait depends on this text: with an empty string or none, the face isn't drawn either.
   */
  right?: string;
  /** Whose portrait is beside the right one, and whether somebody improved it. */
  face?: 'plain' | 'ears';
  /**
   * Decides only about the shadow on the road; the car itself comes from paintCar. Only an
   * explicit false removes the shadow.
   */
  car?: boolean;
  /**
   * Adds a glow round the office window and darkens the whole picture at the end.
   */
  night?: boolean;
}

/**
 * The first row of the kerb. Slabs fill rows 136 to 151 above it, the kerb and its dark lower edge
 * take 152 to 156, and asphalt runs from 157 to 199.
 */
const kerb = 152;

/** Slabs up to the kerb, and asphalt that has been mended often. */
function ground(buf: Buf): void {
  for (let y = 136; y < kerb; y++) {
    // Perspective: the scale is 40/56, or 0.71, in row 136 and would be 1 at the kerb. Slabs are
    // therefore about 21 pixels wide at the houses and almost 30 in front, and their joints spread
    // out from x 360.
    const depth = (y - 96) / 56;
    for (let x = 0; x < buf.w; x++) {
      // Adding 100 keeps the slab numbers positive: x 0 in row 136 gives -16.8 + 100 = 83.2. The
      // whole part names the slab, the fraction is the place within it.
      const slab = (x - 360) / (30 * depth) + 100;
      const isGap = slab - Math.floor(slab) < 0.04 || y === 143;
      const tone = hash(Math.floor(slab), y > 143 ? 1 : 0, 3);
      // The order of the cases counts: joints win, then the lighter slabs, which are about three
      // in ten, and only the remaining slabs get dark specks.
      buf.set(x, y, C.stone[isGap ? 1 : tone > 0.7 ? 3 : hash(x, y, 5) < 0.06 ? 1 : 2]!);
    }
  }
  rectFill(buf, 0, kerb, buf.w, 1, C.stone[4]);
  rectFill(buf, 0, kerb + 1, buf.w, 3, C.stone[1]);
  rectFill(buf, 0, kerb + 4, buf.w, 1, C.night[0]);
  for (let y = kerb + 5; y < 200; y++) {
    for (let x = 0; x < buf.w; x++) {
      // One number serves both tails, so a pixel is a dark speck, a light one or plain, and never
      // two of these.
      const chance = hash(x, y, 9);
      buf.set(x, y, C.grey[chance < 0.025 ? 1 : chance > 0.97 ? 3 : 2]);
    }
  }
  for (let x = 30; x < buf.w; x += 84) {
    const dash = new Pen(buf).poly([x, 186, x + 40, 186, x + 37, 190, x - 3, 190]);
    // About one pixel in eight is left out, so the paint looks worn.
    dash.each((px, py) => hash(px, py, 4) > 0.12 && buf.set(px, py, C.cream[3]));
  }
  // Cracks that meet every spring.
  for (let crack = 0; crack < 9; crack++) {
    // Each crack takes seven steps to the right, 3 to 8 pixels at a time. Subtracting 0.45 and not
    // 0.5 lets it sink slightly on average.
    let [x, y] = [hash(crack, 1, 6) * buf.w, 160 + hash(crack, 2, 6) * 20];
    for (let step = 0; step < 7; step++) {
      const [nx, ny] = [x + 3 + hash(crack, step, 7) * 5, y + (hash(crack, step, 8) - 0.45) * 5];
      line(buf, x, y, nx, ny, C.grey[1]);
      // The end of one piece is the start of the next; without this the crack would fall apart
      // into separate strokes.
      [x, y] = [nx, ny];
    }
  }
  // A manhole, for later.
  const pen = new Pen(buf);
  // The steam in drawStreet rises from x 330, row 170, so the manhole and the steam have to move
  // together.
  thing(pen, pen.ell(330, 172, 16, 4), C.grey, { b: 1, sh: 0 });
  for (let x = 320; x < 342; x += 4) line(buf, x, 171, x + 1, 174, C.grey[3]);
}

/**
 * The third argument is the right edge, not a width. The moulding takes seven rows from y, and the
 * small blocks hang below it.
 */
function cornice(buf: Buf, left: number, right: number, y: number, ramp: Ramp): void {
  rectFill(buf, left, y, right - left, 2, ramp[4]!);
  rectFill(buf, left, y + 2, right - left, 4, ramp[3]!);
  rectFill(buf, left, y + 6, right - left, 1, ramp[0]!);
  for (let x = left + 3; x < right - 3; x += 8) rectFill(buf, x, y + 7, 4, 3, ramp[2]!);
  // The shadow comes after the blocks and five rows deep, so it darkens them as well as the wall.
  shade(buf, new Pen(buf).rect(left, y + 7, right - left, 5), 1);
}

/** The doctor's house: plaster, and a colour that calms. */
function practiceHouse(buf: Buf, pen: Pen): void {
  const wall = pen.rect(0, 0, 170, 138);
  // Dark blotches of 2 by 2 pixels are tested first, then single light specks; the rest is the
  // plain colour.
  wall.each((x, y) =>
    buf.set(x, y, hash(x >> 1, y >> 1, 6) < 0.03 ? C.rose[2] : hash(x, y, 3) < 0.05 ? C.rose[4] : C.rose[3]),
  );
  // Plaster has come off, and there are bricks behind it, as behind everything.
  for (const [x, y, rx, ry] of [
    [20, 70, 14, 8],
    [156, 108, 9, 14],
  ] as const)
    bricks(buf, pen.ell(x, y, rx, ry), 9, 5, C.brick, C.brick[0]);
  cornice(buf, 0, 170, 46, C.cream);
  for (const x of [22, 62, 112]) windowPane(pen, x, 8, 24, 28, { frame: C.cream, lit: x === 62 });
  const { rect } = street.practiceSign;
  thing(pen, pen.rect(...rect), C.plum, { b: 1 });
  // The name is placed by fixed numbers while its board follows the plan, so moving the sign means
  // changing this line and the two hangers below it.
  textCentred(buf, 'КВЕННА', 121, 56, C.cream[4]);
  for (const x of [98, 140]) line(buf, x, 48, x, 53, C.grey[1]);
  doorway(buf, pen, street.practiceDoor.rect, C.mint, C.cream);
  pen.dot(140, 100, 5, 7, C.gold[3]);
  pen.dot(141, 102, 3, 1, C.gold[1]);
  // A bench for those who are early.
  thing(pen, pen.rect(64, 124, 34, 3), C.green, { b: 2, sh: 0 });
  thing(pen, pen.rect(64, 116, 34, 3), C.green, { b: 1, sh: 0 });
  for (const x of [67, 93]) rectFill(buf, x, 117, 2, 22, C.grey[0]);
}

/**
 * Draws a door for any rect of four numbers, x, y, width and height. The exclamation marks rely on
 * that, since the type would admit a shorter list. Frame and step extend beyond the rect.
 */
function doorway(buf: Buf, pen: Pen, [x, y, w, h]: readonly number[], leaf: Ramp, frame: Ramp): void {
  thing(pen, pen.rect(x! - 3, y! - 3, w! + 6, h! + 3), frame, { b: 3, sh: 1 });
  thing(pen, pen.rect(x!, y!, w!, h!), leaf, { b: 2 });
  const glass = thing(pen, pen.rect(x! + 5, y! + 5, w! - 10, h! * 0.4), C.night, { b: 1, sh: 0, hi: 0 });
  // Slanting reflections: in every 26 pixels along the slope, 8 are bright and the rest dim.
  grad(buf, glass, [C.night[0], C.night[1], C.night[3]], (px, py) => ((px + py * 0.7) % 26 < 8 ? 1 : 0.3));
  // The lower panel and the knob are fractions of the height, so they follow doors of other sizes.
  // At height 54 the glass ends near 27, the knob sits at 28 and the panel runs from 30 to 49.
  thing(pen, pen.rect(x! + 5, y! + h! * 0.56, w! - 10, h! * 0.34), leaf, { b: 1, sh: 0, hi: 0 });
  thing(pen, pen.ell(x! + w! - 4, y! + h! * 0.52, 1.6, 1.6), C.gold, { b: 3, sh: 0 });
  rectFill(buf, x! - 4, y! + h!, w! + 8, 3, C.stone[4]);
  rectFill(buf, x! - 4, y! + h! + 3, w! + 8, 1, C.stone[0]);
}

/** Bricks with the bureau behind them. */
function bureauHouse(buf: Buf, pen: Pen, { left = '', right = '', face, night }: StreetLook): void {
  bricks(buf, pen.rect(170, 0, 216, 138), 10, 5, C.brick, C.brick[0], 2);
  rectFill(buf, 170, 128, 216, 10, C.stone[1]);
  rectFill(buf, 170, 127, 216, 1, C.stone[3]);
  cornice(buf, 170, 386, 66, C.stone);
  const { rect: win } = street.officeWindow;
  // The pane lies 4 pixels inside the rect on three sides and 6 above its bottom edge. It is lit
  // by day too.
  windowPane(pen, win[0] + 4, win[1] + 4, win[2] - 8, win[3] - 10, { frame: C.oak, lit: true });
  // The cactus from outside.
  thing(pen, pen.ell(226, 42, 2.6, 4), C.green, { b: 2 });
  // Pot and cactus have fixed coordinates and come after the pane, so they stand before the glass;
  // they don't follow the window if the plan moves it.
  thing(pen, pen.rect(223, 45, 7, 4), C.brick, { b: 2, sh: 0 });
  for (const x of [266, 334]) windowPane(pen, x, 12, 26, 34, { frame: C.oak });
  // Somebody else's cat.
  pen.part(pen.ell(346, 41, 6, 5), C.orange, { b: 2, ol: C.black });
  pen.part(pen.ell(341, 36, 3.4, 3), C.orange, { b: 2, ol: C.black });
  pen.dot(339, 32, 1, 2, C.orange[3]);
  pen.dot(342, 32, 1, 2, C.orange[3]);
  fireEscape(buf);
  const sign = street.officeSign.rect;
  thing(pen, pen.rect(...sign), C.navy, { b: 1 });
  textCentred(buf, 'СЫСКНОЕ БЮРО', 300, 54, C.yellow[4]);
  doorway(buf, pen, street.officeDoor.rect, C.oak, C.stone);
  thing(pen, pen.rect(321, 92, 9, 16), C.gold, { b: 2 });
  for (const y of [95, 99, 103]) rectFill(buf, 323, y, 5, 1, C.gold[0]);
  graffiti(buf, pen, street.wallLeft.rect, left);
  // Only this wall passes a face on; the left one can carry nothing but words.
  graffiti(buf, pen, street.wallRight.rect, right, face);
  if (night) pool(buf, 215, 34, 60, 50, 1);
}

function fireEscape(buf: Buf): void {
  // Two rails at x 250 and 257 with a rung every 5 rows. They stop just above the cornice, which
  // begins at row 66.
  for (let x = 250; x < 258; x += 7) line(buf, x, 0, x, 64, C.grey[1]);
  for (let y = 4; y < 64; y += 5) line(buf, 250, y, 257, y, C.grey[2]);
}

/** Sprayed letters with drips, as many lines as the wall wants. */
function graffiti(buf: Buf, pen: Pen, [x, y, w, h]: readonly number[], text: string, face?: 'plain' | 'ears'): void {
  // No text means nothing at all, a face included.
  if (!text) return;
  // Lines may be up to 10 pixels wider than the wall's rect; as they are centred, they stick out
  // by at most 5 on each side.
  const lines = font.wrap(text, w! + 10);
  // Lines are 10 rows apart, so half the block is 5 per line: two lines on a wall 40 high start at
  // y + 10. With a portrait the text moves to the top to leave room below.
  const top = face ? y! + 1 : y! + h! / 2 - lines.length * 5;
  for (const [row, words] of lines.entries()) {
    const left = Math.round(x! + w! / 2 - font.measure(words) / 2);
    font.draw(buf, words, left, top + row * 10, C.orange[3], C.orange[1]);
    // A drip starts only where row 7 of the line already shows the letter's colour, so the words
    // have to be drawn first. About one such column in eight runs, for 1 to 7 pixels.
    for (let at = left; at < left + font.measure(words); at += 1)
      if (hash(at, row, 8) > 0.88 && buf.get(at, top + row * 10 + 7) === C.orange[3])
        line(buf, at, top + row * 10 + 8, at, top + row * 10 + 9 + hash(at, row, 3) * 6, C.orange[2]);
  }
  if (!face) return;
  // The head's centre is 13 rows above the bottom of the wall, whatever the number of lines above
  // it.
  const [cx, cy] = [x! + w! / 2, y! + h! - 13];
  // The ears come before the head, which then covers their lower ends.
  if (face === 'ears')
    for (const side of [-1, 1])
      pen.part(pen.cap(cx + side * 5, cy - 8, cx + side * 9, cy - 22, 2.6, 2.2), C.plimbw, {
        b: 3,
        sh: 0,
        hi: 0,
        ol: C.orange[1],
      });
  flinderHead(pen.scaled(cx, cy, 0.9), cx, cy);
}

/** The shop: tiles, an awning, and a window full of the same tape. */
function shopHouse(buf: Buf, pen: Pen): void {
  pen.rect(386, 0, 136, 138).each((x, y) => {
    const isJoint = x % 9 === 0 || y % 7 === 0;
    // The hash is given the tile's number and not the pixel's, so a tile is lighter as a whole;
    // about one in seven is.
    buf.set(x, y, C.teal[isJoint ? 1 : hash(Math.floor(x / 9), Math.floor(y / 7), 3) > 0.86 ? 3 : 2]!);
  });
  cornice(buf, 386, 522, 36, C.cream);
  for (const x of [402, 446, 490]) windowPane(pen, x, 6, 20, 22, { frame: C.cream, lit: x === 446 });
  const { rect: sign } = street.shopSign;
  thing(pen, pen.rect(...sign), C.red, { b: 1 });
  thing(pen, pen.rect(sign[0] + 3, sign[1] + 3, sign[2] - 6, sign[3] - 6), C.red, { b: 2, sh: 0, hi: 0 });
  textCentred(buf, 'У  ВОТТЛА', 446, 52, C.yellow[4], C.red[0]);
  // The awning, and its shadow on everything below.
  for (let stripe = 0; stripe < 12; stripe++) {
    // Twelve stripes of 11.3 fill the 136 pixels of this front. Each spreads 0.6 to both sides at
    // the bottom, so neighbours overlap and no gap shows between them.
    const left = 386 + stripe * 11.3;
    const cloth = pen.poly([left, 68, left + 11.3, 68, left + 11.9, 79, left - 0.6, 79]);
    thing(pen, cloth, stripe % 2 ? C.cream : C.green, { b: stripe % 2 ? 4 : 2, sh: 0, hi: 0, ol: 0 });
    pen.part(pen.ell(left + 5.6, 79, 5.4, 2.6), stripe % 2 ? C.cream : C.green, { ...flat(stripe % 2 ? 3 : 1) });
  }
  line(buf, 386, 67, 521, 67, C.black);
  // This door has its rect written here and not in the plan, like the small sign and its marks on
  // the next lines.
  doorway(buf, pen, [392, 84, 32, 54], C.red, C.cream);
  pen.part(pen.rect(400, 92, 16, 8), C.cream, { ...flat(4), ol: C.black });
  for (const x of [402, 406, 410]) pen.dot(x, 95, 3, 1, C.red[2]);
  thing(pen, pen.rect(432, 84, 76, 46), C.cream, { b: 3, sh: 0 });
  const pane = pen.rect(435, 87, 70, 40);
  vgrad(buf, pane, [C.gold[0], C.gold[1], C.gold[2], C.yellow[3]], 87, 127, 0.1, 0.9);
  // A pyramid of tapes, with one on top.
  for (let row = 0; row < 6; row++)
    for (let tape = 0; tape <= row; tape++) {
      // Row r holds r + 1 tapes, 9 apart, and starts 4.5 further left than the row above, which
      // keeps the pile centred on 469: the lowest row runs from 446.5 to 491.5.
      const [x, y] = [469 - row * 4.5 + tape * 9, 93 + row * 5];
      thing(pen, pen.rect(x - 4, y, 8, 4), C.grey, { b: 1, sh: 0, hi: 0, ol: C.black });
      pen.dot(x - 2, y + 1, 4, 2, row === 0 ? C.yellow[4] : C.red[3]);
    }
  thing(pen, pen.rect(436, 112, 14, 9), C.cream, { b: 4, sh: 0 });
  pen.dot(438, 115, 10, 1, C.red[2]);
  line(buf, 437, 119, 448, 113, C.red[3]);
  // The streaks on the glass come after the goods, so that those seem to lie behind it.
  for (const x of [440, 448, 490]) line(buf, x, 126, x + 14, 88, C.yellow[4]);
  line(buf, 435, 87, 504, 87, C.black);
  // Last of this front, so the awning's shadow falls on the door frame and the display alike.
  shade(buf, pen.rect(386, 81, 136, 6), 1);
}

/** A cinema that shows what it owes. */
function hall(buf: Buf, pen: Pen): void {
  bricks(buf, pen.rect(522, 0, 138, 138), 12, 6, C.plum, C.plum[0], 5);
  cornice(buf, 522, 660, 30, C.stone);
  for (const x of [536, 620]) {
    thing(pen, pen.rect(x, 42, 26, 20), C.stone, { b: 1, sh: 0 });
    for (let bar = x + 4; bar < x + 26; bar += 5) line(buf, bar, 43, bar, 60, C.stone[3]);
  }
  const [x, y, w, h] = street.poster.rect;
  for (const [dx, dy, ramp] of [
    [-36, 8, C.olive],
    [44, 4, C.sky],
  ] as const) {
    thing(pen, pen.rect(x + dx, y + dy, 30, 42), ramp, { b: 3, sh: 0 });
    rectFill(buf, x + dx + 4, y + dy + 4, 22, 4, ramp[1]);
    pen.part(pen.ell(x + dx + 15, y + dy + 22, 9, 9), ramp, flat(1));
  }
  // "Three in one armchair", season nine. Whoever sat in the middle has been gnawed away.
  thing(pen, pen.rect(x, y, w, h), C.cream, { b: 3, sh: 0 });
  rectFill(buf, x + 3, y + 3, w - 6, 9, C.red[2]);
  textCentred(buf, 'ТРОЕ', x + w / 2, y + 4, C.yellow[4]);
  thing(
    pen,
    pen.path(`M${x + 6} ${y + 46} L${x + 6} ${y + 30} Q${x + 20} ${y + 16} ${x + 34} ${y + 30} L${x + 34} ${y + 46} Z`),
    C.rose,
    { b: 2, sh: 1 },
  );
  // The two who remain sit at 11 and 29, evenly to both sides of the hole at 20.
  for (const [dx, hat, skin] of [
    [11, C.sky, C.skin],
    [29, C.green, C.skin],
  ] as const) {
    pen.part(pen.rect(x + dx - 4, y + 34, 8, 9), hat, { ...flat(2), ol: C.black });
    pen.part(pen.ell(x + dx, y + 30, 4, 4), skin, { ...flat(3), ol: C.black });
    pen.dot(x + dx - 2, y + 29, 1, 1, C.black);
    pen.dot(x + dx + 1, y + 29, 1, 1, C.black);
    pen.dot(x + dx - 1, y + 32, 3, 1, C.red[2]);
  }
  // Takes the same brick size, colours and last number as the wall of this front, so the hole
  // seems to show the wall behind the poster.
  bricks(buf, pen.ell(x + 20, y + 35, 4.6, 7), 12, 6, C.plum, C.plum[0], 5);
  for (const dx of [4, w - 6]) pen.dot(x + dx, y + 1, 2, 2, C.grey[4]);
  rectFill(buf, 522, 128, 138, 10, C.stone[1]);
  rectFill(buf, 522, 127, 138, 1, C.stone[3]);
}

/** A blind alley, but a cosy one. */
function alley(buf: Buf, pen: Pen): void {
  const dusk = [C.orange[4], C.orange[3], C.rose[3], C.rose[2], C.plum[2]];
  vgrad(buf, pen.rect(660, 0, 60, 138), dusk, 0, 100, 0, 1);
  pen.part(pen.poly([660, 24, 680, 34, 680, 138, 660, 138]), C.plum, flat(1));
  pen.part(pen.rect(680, 40, 26, 96), C.plum, flat(0));
  // Six rows of two windows, of which about two in five are lit.
  for (let y = 48; y < 120; y += 12)
    for (const x of [684, 696]) rectFill(buf, x, y, 6, 7, hash(x, y, 3) > 0.6 ? C.yellow[3] : C.plum[1]);
  pen.part(pen.poly([720, 10, 706, 28, 706, 138, 720, 138]), C.brick, flat(0));
  // The alley's floor is 26 pixels wide at the far end and 50 in front, which gives the depth.
  vgrad(buf, pen.poly([680, 118, 706, 118, 716, 138, 666, 138]), C.stone, 118, 138, 0.05, 0.4);
  // Washing.
  pen.curve('M670 58 Q690 70 712 54', C.grey[4]);
  for (const [x, ramp] of [
    [676, C.sky],
    [688, C.cream],
    [699, C.red],
  ] as const)
    thing(pen, pen.poly([x, 62, x + 8, 63, x + 7, 74, x + 1, 74]), ramp, { b: 3, sh: 0 });
  thing(pen, pen.rect(690, 112, 24, 22), C.green, { b: 1 });
  thing(pen, pen.poly([688, 112, 692, 107, 716, 107, 716, 112]), C.green, { b: 2, sh: 0 });
  for (const x of [697, 704]) pen.dot(x, 109, 2, 1, C.yellow[4]); // Somebody chews there.
}

function furniture(buf: Buf, pen: Pen): void {
  const [x, y, w, h] = street.bin.rect;
  // Goes down before the bin, so the bin stands on it.
  pool(buf, x + w / 2, y + h, 18, 4, 1, true);
  thing(pen, pen.poly([x + 2, y + 4, x + w - 2, y + 4, x + w - 4, y + h, x + 4, y + h]), C.grey, { b: 2 });
  for (let at = x + 6; at < x + w - 4; at += 4) line(buf, at, y + 7, at, y + h - 2, C.grey[1]);
  thing(pen, pen.rect(x, y + 2, w, 3), C.grey, { b: 3, sh: 0 });
  // Tape that somebody tried to rewind.
  pen.curve(
    `M${x + 6} ${y + 2} Q${x + 2} ${y - 8} ${x + 12} ${y - 4} Q${x + 24} ${y - 6} ${x + 27} ${y + 10} Q${x + 22} ${y + 24} ${x + 31} ${y + h}`,
    C.wood[0],
  );
  pen.curve(`M${x + 16} ${y + 2} Q${x + 14} ${y - 10} ${x + 22} ${y}`, C.wood[1]);
  // Only the position is taken from the plan; the hydrant's size is fixed at about 12 by 20.
  const [hx, hy] = street.hydrant.rect;
  pool(buf, hx + 6, hy + 20, 12, 3, 1, true);
  thing(pen, pen.rect(hx + 2, hy + 5, 8, 14), C.red, { b: 2 });
  thing(pen, pen.ell(hx + 6, hy + 5, 5, 3.6), C.red, { b: 3 });
  thing(pen, pen.rect(hx, hy + 9, 12, 4), C.red, { b: 3, sh: 1 });
  thing(pen, pen.rect(hx + 1, hy + 18, 10, 2), C.red, { b: 1, sh: 0 });
  pen.dot(hx + 5, hy, 2, 2, C.gold[3]);
}

/** The lamp stands on the kerb, before the houses. */
function lamp(buf: Buf, pen: Pen): void {
  const [x, y, w, h] = street.lamp.rect;
  const mid = x + w / 2;
  thing(pen, pen.rect(mid - 4, y + h - 8, 8, 8), C.grey, { b: 1 });
  // The post ends at y + h - 6, two rows inside the foot, so no gap opens between them when the
  // height changes.
  thing(pen, pen.rect(mid - 1.5, y + 14, 3, h - 20), C.grey, { b: 1, sh: 0 });
  thing(pen, pen.poly([mid - 5, y + 12, mid - 6, y + 2, mid + 6, y + 2, mid + 5, y + 12]), C.yellow, {
    b: 4,
    sh: 0,
    hi: 0,
    ol: C.grey[0],
  });
  thing(pen, pen.poly([mid - 8, y + 2, mid, y - 4, mid + 8, y + 2]), C.grey, { b: 1, sh: 0 });
  // The distance is measured in radii, so the glow is 0.9 at the lantern's centre, 0.45 halfway
  // out and 0 at the rim of the ellipse.
  light(buf, pen.ell(mid, y + 7, 22, 20), 0, (px, py) => 0.9 * (1 - Math.hypot((px - mid) / 22, (py - y - 7) / 20)));
}

export function paintStreet(buf: Buf, look: StreetLook): void {
  const pen = new Pen(buf);
  practiceHouse(buf, pen);
  bureauHouse(buf, pen, look);
  shopHouse(buf, pen);
  hall(buf, pen);
  alley(buf, pen);
  // The seams between the houses come after all five fronts, because a later front would otherwise
  // paint over its neighbour's edge.
  for (const x of [170, 386, 522, 660]) line(buf, x, 0, x, 137, C.black);
  // The ground starts at row 136 and covers whatever the fronts have painted from there down, so
  // it can't be moved before them.
  ground(buf);
  // The houses opposite throw their roofs on these.
  shade(
    buf,
    pen.poly([
      0, 136, 0, 120, 60, 120, 60, 108, 74, 108, 74, 120, 196, 120, 196, 112, 270, 112, 290, 124, 378, 124, 378, 116,
      520, 116, 520, 122, 660, 122, 660, 136,
    ]),
    1,
  );
  shade(buf, pen.rect(0, 136, buf.w, 3), 1);
  // Bin, hydrant and lamp follow the shadows of the roofs, and so stay bright in front of the
  // darkened walls.
  furniture(buf, pen);
  lamp(buf, pen);
  // The ellipse is centred on x 503, under the car's picture, which spans 448 to 560. If the car
  // gets another place, this has to move with it.
  if (look.car !== false) shade(buf, pen.ell(503, 184, 54, 5), 1);
  // Darkens the upper edge from about 0.88 in row 0 to almost nothing in row 29; the next line
  // does the same towards the bottom, up to about 0.77.
  shade(buf, pen.rect(0, 0, buf.w, 30), 0, (_, y) => (30 - y) / 34);
  shade(buf, pen.rect(0, 176, buf.w, 24), 0, (_, y) => (y - 176) / 30);
  // Night comes last, so it lies on the lamp and the lit windows too.
  if (look.night) shade(buf, pen.rect(0, 0, buf.w, 200), 1);
}

/** The bureau's car; its picture begins at (448, 148). */
export function paintCar(): Buf {
  const buf = new Buf(112, 42);
  // The offset lets the car be drawn in street coordinates: x 452 becomes column 4 of this
  // picture, row 150 becomes row 2.
  const pen = new Pen(buf, -448, -148);
  sedan(pen, 452, 150, C.teal);
  pen.part(pen.ell(456, 168, 2.4, 3), C.yellow, { b: 4, sh: 0 });
  pen.line(478, 164, 478, 171, C.teal[0]);
  pen.line(500, 164, 500, 171, C.teal[0]);
  pen.line(521, 164, 521, 171, C.teal[0]);
  for (const x of [494, 515]) pen.dot(x, 166, 3, 1, C.grey[4]);
  // Keys on the seat; rust on the wing; a siren that holds by suction.
  pen.dot(489, 160, 2, 1, C.yellow[4]);
  for (const [x, y] of [
    [536, 168],
    [538, 169],
    [535, 170],
    [470, 170],
  ] as const)
    pen.dot(x, y, 2, 1, C.orange[1]);
  pen.part(pen.rect(496, 149, 7, 4), C.red, { b: 3, sh: 0 });
  return buf;
}

/** What moves: bulbs round the shop's sign, steam over the manhole, a pigeon with nothing to do. */
export function drawStreet(frame: Buf, time: number, camX: number): void {
  const [x, y, w, h] = street.shopSign.rect;
  const step = Math.floor(time * 4);
  for (let at = 0; at < w; at += 6) {
    // Every third bulb of the upper row is lit. Step grows by four per unit of time and the light
    // runs left: bulbs 0, 3, 6, then 2, 5, 8, then 1, 4, 7. The lower row is the reverse, with two
    // of three lit.
    const isLit = (at / 6 + step) % 3 === 0;
    frame.set(x + at + 2 - camX, y + 1, isLit ? C.lamp : C.gold[1]);
    frame.set(x + at + 2 - camX, y + h - 2, isLit ? C.gold[1] : C.lamp);
  }
  const pen = new Pen(frame, -camX, 0);
  // The sine opens a spell of pecking for about three tenths of the time. Within it the head goes
  // down and up three times per unit of time. The result may be false, 0 or 1, and is used only as
  // a yes or no.
  const peck = Math.sin(time * 1.7) > 0.6 && Math.floor(time * 6) % 2;
  pen.part(pen.ell(232, 137 - 3, 4, 2.6), C.rat, { b: 2 });
  pen.part(pen.ell(peck ? 227 : 228, peck ? 136 : 131, 1.8, 1.7), C.rat, { b: 1 });
  pen.dot(peck ? 225 : 225, peck ? 137 : 131, 1, 1, C.orange[3]);
  for (let puff = 0; puff < 5; puff++) {
    // Five puffs, a fifth of a life apart, each starting again after about 2.9 units of time. At
    // time 0 their ages are 0, 0.2, 0.4, 0.6 and 0.8.
    const age = (time * 0.35 + puff / 5) % 1;
    const cloud = pen.ell(330 + Math.sin(age * 7 + puff) * 5, 170 - age * 36, 3 + age * 6, 2 + age * 4);
    // The strength reaches 0 as the age nears 1, so nobody sees a puff jump from 36 rows up back
    // to the manhole.
    light(frame, cloud, (1 - age) * 0.9);
  }
}
