/*
 * Builds the talk show's studio: patterned wall, painted night town, glittering name, carpet and
 * exit. paint draws the parts that do not change, and therefore takes no look, unlike the desk and
 * the banjo. Couch, desk and banjo are stands with their own buffers, shapes in room coordinates
 * and a depth. TalkshowLook decides whether the jug is upright and whether the banjo is there, and
 * move lays the running bulbs and a falling star over the frame by time.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { grad, hash, line, rectFill, shade } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { spotlights } from './parts.ts';

export interface TalkshowLook {
  /** The jug stands on the desk, or its water does. */
  wet?: boolean;
  /**
   * Counts as present when left out; the stand below goes away for an explicit false alone.
   */
  banjo?: boolean;
}

/** The couch seats two at (84, 157) and (122, 157); the hostess sits at (230, 150), her bear at (258, 118). */
export const tavraPlan = {
  w: 320,
  floor: [[8, 146, 312, 146, 316, 195, 4, 195]],
  blocks: [
    [58, 140, 148, 140, 148, 156, 58, 156],
    [196, 140, 280, 140, 280, 166, 196, 166],
  ],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
/**
 * paint takes window, sign and exit from these rects. The stands, the big letters and the bulbs
 * have fixed coordinates, which must be changed along with the entries here.
 */
export const tavraRoom = {
  couch: at(56, 108, 94, 50, 104, 166),
  window: at(60, 34, 96, 52, 104, 166),
  banjo: at(24, 96, 20, 46, 44, 158, 'w'),
  letters: at(172, 26, 88, 26, 190, 170),
  desk: at(192, 120, 90, 46, 186, 172, 'e'),
  microphone: at(206, 104, 10, 18, 186, 172, 'e'),
  jug: at(264, 106, 14, 16, 280, 174, 'n'),
  shelf: at(244, 112, 30, 8, 186, 172, 'e'),
  sign: at(286, 44, 30, 16, 286, 172),
  exit: at(290, 70, 28, 80, 298, 160, 'e'),
};

function paint(buf: Buf): void {
  const pen = new Pen(buf);
  pen.rect(0, 0, 320, 144).each((x, y) => {
    // Distance in steps from the middle of a cell of 22 by 22, with every second row of cells
    // moved by half a cell. At (11, 11) it is 0 and gives the bright heart; at (17, 11) it is 6
    // and falls on the darker ring around it.
    const petal = Math.abs(((x + (Math.floor(y / 22) % 2) * 11) % 22) - 11) + Math.abs((y % 22) - 11);
    buf.set(x, y, C.plum[petal < 3 ? 4 : petal === 6 || petal === 7 ? 2 : hash(x, y, 4) < 0.04 ? 2 : 3]!);
  });
  // The amount is 0 at (160, 50) and about 0.71 at the left edge of that row, so the sides of the
  // wall recede.
  shade(buf, pen.rect(0, 0, 320, 144), 0, (x, y) => ((x - 160) / 190) ** 2 + (50 - y) / 60);
  spotlights(buf, pen, 320, 64, 12);

  // A town at night, life-size, by the metre.
  const [wx, wy, ww, wh] = tavraRoom.window.rect;
  thing(pen, pen.rect(wx - 3, wy - 3, ww + 6, wh + 6), C.gold, { b: 2 });
  grad(buf, pen.rect(wx, wy, ww, wh), [C.night[0], C.night[1], C.purple[2], C.rose[3]], (_, y) => (y - wy) / wh);
  // Twelve houses, eight pixels apart, fill the window's 96 pixels. Heights and lit windows come
  // from hash with the house's number, so the town looks the same at each painting.
  for (let house = 0; house < 12; house++) {
    const high = 14 + Math.floor(hash(house, 1, 8) * 24);
    rectFill(buf, wx + house * 8, wy + wh - high, 7, high, C.night[0]);
    for (let y = wy + wh - high + 2; y < wy + wh - 2; y += 3)
      for (const x of [1, 4]) if (hash(house * 9 + x, y, 3) > 0.5) buf.set(wx + house * 8 + x, y, C.yellow[4]);
  }
  pen.part(pen.ell(wx + 76, wy + 12, 6, 6), C.cream, flat(4));
  // The bars come after sky, houses and moon, since they stand on the near side of the view.
  for (const x of [32, 64]) line(buf, wx + x, wy, wx + x, wy + wh - 1, C.gold[1]);

  bigText(buf, 'ТАВРА', 216, 30, 2, C.orchid[3], C.orchid[4], 2);
  // A carpet that flatters every shoe.
  for (let y = 142; y < 200; y++)
    for (let x = 0; x < 320; x++) {
      // Two sines of different length and slant add up to between -2 and 2. Above 1.1 the carpet
      // takes the lighter colour, below -1.2 the darkest, and the mismatch of the waves keeps the
      // pattern from looking like tiles.
      const wave = Math.sin(x / 13 + y / 5) + Math.sin(x / 29 - y / 9);
      buf.set(x, y, C.orchid[wave > 1.1 ? 2 : wave < -1.2 ? 0 : 1]!);
    }
  rectFill(buf, 0, 140, 320, 2, C.gold[3]);
  // Darkens the first four rows of carpet, and so must follow the loop that paints them.
  shade(buf, pen.rect(0, 142, 320, 4), 1);

  const [ex, ey, ew, eh] = tavraRoom.exit.rect;
  // The right edge is taller than the left at both top and bottom, which turns the door into the
  // side wall; the plum leaf inside repeats the slant.
  thing(pen, pen.poly([ex, ey, ex + ew, ey - 8, ex + ew, ey + eh + 8, ex, ey + eh - 6]), C.gold, { b: 2, sh: 0 });
  thing(pen, pen.poly([ex + 4, ey + 5, ex + ew, ey - 2, ex + ew, ey + eh + 6, ex + 4, ey + eh - 8]), C.plum, { b: 1 });
  const [sx, sy] = tavraRoom.sign.rect;
  pen.part(pen.rect(sx, sy, 30, 13), C.red, { b: 3, sh: 0 });
  pen.dot(sx + 5, sy + 5, 20, 3, C.white);
  // One light for the couch and one for the desk, laid on the background before those two pieces
  // are put in front of it.
  pool(buf, 104, 168, 70, 20, 1);
  pool(buf, 236, 168, 70, 20, 1);
  vignette(buf, 1.3, 165, 112);
}

/** Softer than any question; the picture begins at (52, 104). */
function couch(): Buf {
  const buf = new Buf(104, 58);
  // The shift is the negative of the stand's x and y; if one changes without the other, the couch
  // slides away from its place.
  const pen = new Pen(buf, -52, -104);
  for (const x of [64, 142]) pen.part(pen.cap(x, 152, x, 158, 2, 1.4), C.gold, { b: 2 });
  pen.part(pen.path('M60 146 L60 116 Q66 108 104 108 Q142 108 148 116 L148 146 Z'), C.teal, { b: 2 });
  for (const x of [76, 104, 132]) pen.dot(x, 122, 2, 2, C.teal[0]);
  for (const x of [64, 105]) pen.part(pen.rect(x, 136, 39, 12), C.teal, { b: 3, sh: 1 });
  pen.part(pen.rect(62, 147, 84, 6), C.teal, { b: 1 });
  // The arms are last, so they round off the ends of the back and the seats.
  for (const x of [59, 149]) pen.part(pen.cap(x, 132, x, 149, 5.4, 5), C.teal, { b: 2 });
  return buf;
}

/** The desk hides that she sits on three telephone books; the picture begins at (186, 98). */
function desk({ wet }: TalkshowLook): Buf {
  const buf = new Buf(102, 70);
  const pen = new Pen(buf, -186, -98);
  pen.part(pen.path('M194 126 L280 126 L276 166 L198 166 Z'), C.pink, { b: 2 });
  // Five padded ovals, with x + 4 running from 208 to 272. Their outline is pink as well, so they
  // read as quilting and not as separate things.
  for (let x = 204; x < 272; x += 16) pen.part(pen.ell(x + 4, 146, 5, 12), C.pink, { b: 3, sh: 0, ol: C.pink[1] });
  pen.part(pen.rect(190, 120, 94, 7), C.gold, { b: 3, sh: 1 });
  pen.part(pen.rect(243, 115, 32, 5), C.gold, { b: 2, sh: 0 });
  pen.part(pen.ell(211, 119, 5, 1.6), C.grey, { b: 1 });
  pen.line(211, 118, 211, 110, C.grey[3]);
  pen.part(pen.ell(211, 107, 3.4, 4), C.grey, { b: 2 });
  // Without a value the desk is dry and the jug stands. The two branches exclude each other, so
  // jug and puddle are not seen together.
  if (wet) {
    pen.part(pen.ell(226, 121, 22, 2), C.sky, { b: 3, sh: 0, hi: 0, ol: 0 });
    // The drips differ in length through x % 5: at 206, 232 and 244 they end at y = 128, 129 and
    // 131.
    for (const x of [206, 232, 244]) pen.line(x, 122, x, 127 + (x % 5), C.sky[3]);
    pen.part(pen.ell(262, 118, 8, 3), C.sky, { b: 4, sh: 0 });
  } else {
    pen.part(pen.path('M266 119 L265 109 Q271 106 277 109 L276 119 Z'), C.sky, { b: 4, sh: 1 });
    // The water goes over the glass that has just been painted; in the other order the jug would
    // hide it.
    pen.dot(266, 112, 9, 6, C.sky[2]);
    pen.line(278, 110, 280, 115, C.sky[4]);
  }
  return buf;
}

function banjo(): Buf {
  const buf = new Buf(28, 54);
  const pen = new Pen(buf, -20, -92);
  pen.part(pen.rect(32, 94, 3, 28), C.oak, { b: 2 });
  pen.part(pen.rect(30, 93, 7, 6), C.oak, { b: 1 });
  pen.part(pen.ell(33, 130, 11, 11), C.oak, { b: 2 });
  pen.part(pen.ell(33, 130, 8, 8), C.cream, { b: 4, sh: 0 });
  // Strings come last, as they run over both the neck and the skin, from y = 98 to 136.
  for (const x of [32, 34]) pen.line(x, 98, x, 136, C.grey[2]);
  return buf;
}

/**
 * The depths rise from banjo (144) through couch (153) to desk (166), in step with how far down
 * the room each one reaches.
 */
export const tavraSet = placeSet<TalkshowLook, typeof tavraPlan>(tavraPlan, {
  paint,
  stands: [
    { id: 'couch', x: 52, y: 104, depth: 153, paint: couch },
    { id: 'desk', x: 186, y: 98, depth: 166, paint: desk },
    { id: 'banjo', x: 20, y: 92, depth: 144, paint: banjo, when: ({ banjo: isThere }) => isThere !== false },
  ],
  move(frame, time, camX) {
    // The pen takes off camX once, so the bulbs and the star below can be given in room
    // coordinates.
    const pen = new Pen(frame, -camX, 0);
    // Fourteen bulbs from x = 170 to 261, just under the big letters. With each step a bulb takes
    // the colour its right neighbour had, so the colours run left, five steps per unit of time.
    for (let bulb = 0; bulb < 14; bulb++)
      pen.dot(170 + bulb * 7, 53, 2, 2, C.cycle[(bulb + Math.floor(time * 5)) % 8]!);
    // Shows for the first 0.4 of every seven units of time. In that span the streak goes from (70,
    // 40) to about (94, 45), which stays inside the window.
    if (time % 7 < 0.4) pen.dot(70 + (time % 7) * 60, 40 + (time % 7) * 12, 2, 1, C.white);
  },
});
