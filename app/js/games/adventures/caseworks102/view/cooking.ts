/*
 * Draws a television kitchen and keeps the table that says where its things are. The fixed picture
 * is painted from the tiled wall forwards, with the pool of light and the dusk laid over it last.
 * The counter is a picture of its own with a depth, because the cook stands behind it, and the
 * flames on the stove are drawn anew for each frame. Door, fridge, shelf, hood, stove, sign and
 * crate take their corner from the table; mask, counter, pots, bowl and flames are drawn with
 * numbers of their own, which have to be moved along with it.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, line, rectFill, shade } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, shadowUnder, textCentred, thing, tiles, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { spotlights } from './parts.ts';

export interface CookingLook {
  /** The blindfold hangs on its hook. */
  mask?: boolean;
  /**
   * Colours the sign on the wall; left out, it counts as false and the sign stays dim.
   */
  lit?: boolean;
}

/** Whoever cooks stands at (176, 152), behind the counter, and sees nothing. */
export const cookingPlan = {
  w: 320,
  floor: [[26, 142, 296, 142, 314, 195, 6, 195]],
  blocks: [[112, 156, 240, 156, 240, 172, 112, 172]],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
/**
 * The first four numbers are left, top, width and height in room pixels, and come back as `rect`
 * when the room is painted. The next two are a spot on the floor: that of the mask is (176, 152),
 * the place of the cook.
 */
export const cooking = {
  door: at(18, 60, 34, 78, 38, 148),
  fridge: at(62, 54, 32, 84, 82, 148),
  mask: at(166, 84, 18, 14, 176, 152),
  shelf: at(106, 44, 56, 36, 134, 150),
  hood: at(196, 30, 56, 46, 224, 150),
  stove: at(200, 98, 48, 40, 224, 150),
  counter: at(112, 126, 128, 46, 176, 180),
  /** Things to cook with, from left to right: red, white, green, and one that moves. */
  pots: at(112, 108, 56, 20, 140, 180),
  bowl: at(196, 110, 28, 16, 208, 180),
  sign: at(258, 46, 50, 20, 276, 152),
  crate: at(262, 110, 44, 32, 268, 156),
};

/**
 * The mask hangs there unless it is expressly false, so an empty look shows it.
 */
function paint(buf: Buf, { mask = true, lit }: CookingLook): void {
  const pen = new Pen(buf);
  pen.rect(0, 0, 320, 140).each((x, y) => {
    const [tx, ty] = [Math.floor(x / 9), Math.floor(y / 9)];
    const isJoint = x % 9 === 0 || y % 9 === 0;
    // In each row every seventh tile is orange, and the factor 3 shifts the next row so that no
    // columns form: row 0 has tiles 0 and 7, row 1 has 4 and 11, row 2 has 1 and 8.
    const accent = (tx + ty * 3) % 7 === 0;
    buf.set(x, y, accent ? C.orange[isJoint ? 2 : 3] : C.mint[isJoint ? 2 : hash(tx, ty, 3) > 0.8 ? 4 : 3]!);
  });
  // The strength falls from 1 at y = 10 to 0 at y = 44, so the dusk gathers under the ceiling.
  shade(buf, pen.rect(0, 0, 320, 140), 0, (_, y) => (44 - y) / 34);
  spotlights(buf, pen, 320, 64, 12);
  tiles(buf, 139, C.teal[1], C.cream[3], { size: 28 });
  rectFill(buf, 0, 134, 320, 5, C.teal[1]);
  shade(buf, pen.rect(0, 139, 320, 4), 1);

  const [x, y, w, h] = cooking.door.rect;
  thing(pen, pen.rect(x - 3, y - 3, w + 6, h + 2), C.grey, { b: 3, sh: 0 });
  thing(pen, pen.rect(x, y, w, h - 1), C.grey, { b: 4 });
  pen.part(pen.ell(x + 17, y + 22, 9, 9), C.sky, { b: 2, ol: C.grey[1] });
  thing(pen, pen.rect(x + 4, y + 46, w - 8, 5), C.grey, { b: 3, sh: 0 });

  const [fx, fy] = cooking.fridge.rect;
  shadowUnder(buf, fx + 16, fy + 85, 19, 3);
  thing(
    pen,
    pen.path(
      `M${fx} ${fy + 84} L${fx} ${fy + 8} Q${fx} ${fy} ${fx + 8} ${fy} L${fx + 24} ${fy} Q${fx + 32} ${fy} ${fx + 32} ${fy + 8} L${fx + 32} ${fy + 84} Z`,
    ),
    C.red,
    { b: 3 },
  );
  line(buf, fx + 1, fy + 26, fx + 31, fy + 26, C.red[1]);
  // One handle above the line between the two doors and one below it: they cover 14 to 22 and 32
  // to 40, and the line lies at 26.
  for (const dy of [14, 32]) pen.dot(fx + 27, fy + dy, 2, 9, C.grey[5]);
  pen.dot(fx + 6, fy + 8, 12, 2, C.grey[5]);
  pen.part(pen.rect(fx + 6, fy + 40, 10, 12), C.cream, { ...flat(4), ol: C.red[0] }); // A child drew the cook. The cook is a fire.
  pen.dot(fx + 8, fy + 43, 6, 6, C.orange[3]);

  const [sx, sy] = cooking.shelf.rect;
  for (const row of [0, 1]) {
    // The upper edge of a board, on which the jars stand: 60 for the upper row and 78 for the
    // lower.
    const floor = sy + 16 + row * 18;
    for (let jar = 0; jar < 6; jar++) {
      // Six colours for six jars, so none comes twice in a row; the lower row begins two further
      // on, with green, so no jar stands under one of its own colour.
      const ramp = [C.red, C.yellow, C.green, C.purple, C.slime, C.rose][(jar + row * 2) % 6]!;
      // Drawn from jar and row rather than by chance, so a jar keeps its height at the next
      // painting. At 12 high, a lower jar with its lid reaches up to 78 - 12 - 2 = 64 and stays
      // clear of the upper board, which ends at 62.6.
      const tall = 8 + Math.floor(hash(jar, row, 5) * 5);
      thing(pen, pen.rect(sx + 3 + jar * 9, floor - tall, 7, tall), ramp, { b: 3, sh: 1 });
      rectFill(buf, sx + 4 + jar * 9, floor - tall - 2, 5, 2, C.grey[3]);
    }
    thing(pen, pen.rect(sx, floor, 56, 2.6), C.oak, { b: 3, sh: 0 });
  }
  thing(pen, pen.ell(175, 83, 2, 2), C.gold, { b: 3 });
  if (mask) thing(pen, pen.path('M167 87 Q175 84 183 87 L182 95 Q179 96 175 92 Q171 96 168 95 Z'), C.night, { b: 1 });

  const [hx, hy] = cooking.hood.rect;
  // The pipe starts at y = 20 and is hy - 8 long, so it ends at hy + 12, just where the hood
  // begins to widen.
  thing(pen, pen.rect(hx + 18, 20, 20, hy - 8), C.grey, { b: 3 });
  thing(pen, pen.poly([hx + 14, hy + 12, hx + 42, hy + 12, hx + 56, hy + 38, hx, hy + 38]), C.grey, { b: 3 });
  thing(pen, pen.rect(hx - 1, hy + 38, 58, 6), C.gold, { b: 2 });
  const [vx, vy] = cooking.stove.rect;
  shadowUnder(buf, vx + 24, vy + 41, 27, 3);
  thing(pen, pen.rect(vx, vy, 48, 40), C.grey, { b: 4 });
  thing(pen, pen.rect(vx + 5, vy + 13, 38, 20), C.night, { b: 1, sh: 0 });
  rectFill(buf, vx + 8, vy + 27, 32, 4, C.orange[2]);
  for (let knob = 0; knob < 5; knob++) pen.dot(vx + 6 + knob * 8, vy + 5, 3, 3, C.red[2]);
  for (const dx of [4, 26]) thing(pen, pen.rect(vx + dx, vy - 3, 18, 3), C.grey, { b: 1, sh: 0 });

  const [gx, gy] = cooking.sign.rect;
  pen.part(pen.rect(gx, gy, 50, 20), C.red, { b: lit ? 3 : 0, sh: 0 });
  textCentred(buf, 'В ЭФИРЕ', gx + 25, gy + 6, lit ? C.white : C.red[1]);
  const [cx, cy] = cooking.crate.rect;
  shadowUnder(buf, cx + 22, cy + 33, 25, 3);
  // These go in before the crate, whose front then hides their lower halves, so they seem to lie
  // inside it.
  for (const [dx, dy, ramp] of [
    [6, -4, C.green],
    [16, -6, C.red],
    [26, -5, C.orange],
    [36, -3, C.green],
    [11, -1, C.purple],
    [31, 0, C.yellow],
  ] as const)
    thing(pen, pen.ell(cx + dx, cy + dy, 6, 5), ramp, { b: 2 });
  thing(pen, pen.rect(cx, cy, 44, 32), C.oak, { b: 2 });
  for (const dy of [10, 21]) line(buf, cx, cy + dy, cx + 43, cy + dy, C.oak[0]);
  pool(buf, 176, 160, 110, 36, 0.8);
  vignette(buf, 1.2, 165, 112);
}

/** The counter, on which everything is within reach of a blind man; its picture begins at (106, 102). */
function counter(): Buf {
  // Pen and buffer differ by the corner (106, 102), so everything below is written in room pixels.
  // The same corner stands in the entry under `stands`; change one without the other and the
  // counter slips away from its things.
  const buf = new Buf(142, 74);
  const pen = new Pen(buf, -106, -102);
  // Filling a rectangle goes past the pen and its shift, so the corner is taken off by hand here.
  const at2 = (x: number, y: number, w: number, h: number, colour: number) =>
    rectFill(buf, x - 106, y - 102, w, h, colour);
  pen.part(pen.rect(114, 132, 124, 40), C.orange, { b: 2, sh: 1 });
  for (const x of [118, 158, 198]) {
    pen.part(pen.rect(x, 137, 36, 30), C.orange, { b: 3, sh: 0, hi: 1, ol: C.orange[1] });
    at2(x + 15, 141, 6, 2, C.gold[4]);
  }
  pen.part(pen.rect(110, 126, 132, 7), C.cream, { b: 4, sh: 1 });
  for (const [x, ramp] of [
    [113, C.red],
    [127, C.cream],
    [141, C.green],
    [155, C.slime],
  ] as const) {
    pen.part(pen.path(`M${x} 115 L${x + 11} 115 L${x + 10} 126 L${x + 1} 126 Z`), ramp, { b: 2 });
    // The opening is as wide as the pot, 11 pixels, and comes after the body, because it has to
    // cover its straight upper edge.
    pen.part(pen.ell(x + 5.5, 115, 5.5, 1.8), ramp, { b: 4, sh: 0 });
  }
  pen.line(160, 115, 164, 104, C.slime[3]); // That one was not invited.
  pen.dot(163, 103, 3, 3, C.slime[4]);
  pen.part(pen.path('M196 116 L224 116 Q222 126 210 126 Q198 126 196 116 Z'), C.grey, { b: 4 });
  pen.part(pen.ell(210, 116, 14, 2.6), C.grey, { b: 2, sh: 0 });
  // Comes after the rim, so the spoon sticks out of the bowl instead of vanishing behind it.
  pen.line(216, 115, 224, 104, C.oak[3]);
  pen.part(pen.rect(230, 114, 3, 12), C.oak, { b: 2, sh: 0 });
  return buf;
}

export const cookingSet = placeSet<CookingLook, typeof cookingPlan>(cookingPlan, {
  paint,
  stands: [{ id: 'counter', x: 106, y: 102, depth: 170, paint: counter }],
  move(frame, time, camX) {
    // Shifted against the camera, so the flames keep to the stove in room pixels while the view
    // moves.
    const pen = new Pen(frame, -camX, 0);
    for (const [at2, x] of [208, 230].entries()) {
      // Flames stand 4 apart on each plate and hop through three heights, each one step off its
      // neighbour: at time 0 the left plate has 93, 92, 91, 93. They are 3 high, so the lowest
      // reaches 95, where the hotplate begins.
      for (let flame = 0; flame < 4; flame++)
        pen.dot(
          x - 4 + flame * 4,
          93 - ((Math.floor(time * 8) + flame + at2) % 3),
          2,
          3,
          flame % 2 ? C.sky[3] : C.orange[3],
        );
    }
  },
});
