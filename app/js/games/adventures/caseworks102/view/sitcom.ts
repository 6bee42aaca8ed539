/*
 * Builds the set of a comedy: a papered living room on the left and the dark studio that shows
 * beyond its edge. paint makes the background from back to front, taking positions from the rects
 * in sitcom. Lamp, table and camera are stands with buffers and depths of their own. One
 * SitcomLook steers it all: shade and plate reach the stands, while take lights the sign in paint
 * and the blinking light in move.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { grad, line, rectFill, shade } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { boards, pool, shadowUnder, textCentred, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { spotlights } from './parts.ts';

/**
 * Missing fields do not all mean the same: without a value the shade and the plate are there, but
 * no take is running.
 */
export interface SitcomLook {
  /** The lamp wears its shade. */
  shade?: boolean;
  /** The plate is on the table. */
  plate?: boolean;
  /** A take is running. */
  take?: boolean;
}

/** Three walls of a living room, and the studio where the fourth should be. */
export const sitcomPlan = {
  w: 320,
  floor: [[28, 142, 300, 142, 316, 195, 6, 195]],
  blocks: [[198, 140, 244, 140, 244, 152, 198, 152]],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
/**
 * paint reads door, window, sofa, picture and sign from here. Lamp, table and camera are drawn
 * with fixed numbers in their own functions, so a change to their rects must be repeated there.
 */
export const sitcom = {
  door: at(20, 60, 34, 78, 40, 148),
  window: at(70, 40, 44, 40, 92, 148),
  sofa: at(66, 104, 72, 38, 102, 154),
  lamp: at(146, 66, 24, 74, 158, 148),
  picture: at(176, 42, 30, 24, 190, 154),
  table: at(198, 108, 46, 40, 190, 158, 'e'),
  plate: at(208, 102, 22, 8, 190, 158, 'e'),
  sign: at(222, 26, 50, 16, 230, 158),
  /** The camera stands where a family would have its television. */
  camera: at(272, 84, 42, 62, 262, 164, 'e'),
};

function paint(buf: Buf, { take }: SitcomLook): void {
  const pen = new Pen(buf);
  // Night fills the full width first; the wall stops at x = 258, and what remains to its right is
  // the unlit studio.
  rectFill(buf, 0, 0, 320, 140, C.night[0]);
  spotlights(buf, pen, 320, 64, 12);
  // The set ends where the camera does not look.
  const wall = pen.poly([14, 26, 258, 26, 258, 140, 14, 140]);
  // Stripes are eleven pixels wide and carry a slanted mark of two pixels every thirteen rows. In
  // the cream stripe from x = 11 one mark is (16, 32) with (15, 33), since 16 % 11 = 5 and 32 % 13
  // = 6.
  wall.each((x, y) => {
    const isStripe = Math.floor(x / 11) % 2 === 0;
    buf.set(
      x,
      y,
      (isStripe ? C.pistachio : C.cream)[(x % 11 === 5 && y % 13 === 6) || (x % 11 === 4 && y % 13 === 7) ? 1 : 3]!,
    );
  });
  // The amount is 0 at (130, 60) and about 1.12 in the corner at (14, 26), so the wall darkens
  // towards its sides and under the ceiling.
  shade(buf, wall, 0, (x, y) => (Math.abs(x - 130) / 130) ** 2 * 0.8 + (60 - y) / 70);
  for (const x of [12, 256]) thing(pen, pen.rect(x, 24, 5, 116), C.oak, { b: 3, sh: 0 });
  thing(pen, pen.rect(12, 23, 249, 4), C.oak, { b: 3, sh: 0 });
  // Braces that hold the wall up from outside; they start right of its end post and so show in the
  // studio.
  for (const y of [60, 100]) thing(pen, pen.poly([261, y, 284, 140, 281, 140, 261, y + 5]), C.oak, { b: 1, sh: 0 });
  rectFill(buf, 17, 132, 239, 6, C.cream[4]);
  rectFill(buf, 17, 138, 239, 1, C.cream[1]);
  boards(buf, 139, C.oak, { base: 2, wide: 26 });
  // The boards run across the whole width, so the studio's part is darkened afterwards, and the
  // white line then marks where the set ends.
  shade(buf, pen.poly([262, 139, 320, 139, 320, 200, 296, 200]), 2);
  line(buf, 262, 139, 296, 199, C.white);

  const [x, y, w, h] = sitcom.door.rect;
  thing(pen, pen.rect(x - 3, y - 3, w + 6, h + 2), C.cream, { b: 4, sh: 0 });
  thing(pen, pen.rect(x, y, w, h - 1), C.red, { b: 2 });
  for (const [top, high] of [
    [y + 5, 26],
    [y + 37, 32],
  ] as const)
    thing(pen, pen.rect(x + 5, top, w - 10, high), C.red, { b: 2, sh: 1, hi: 0 });
  thing(pen, pen.ell(x + w - 4, y + 40, 1.8, 1.8), C.gold, { b: 3 });

  // A view of a town that is painted on plywood, a hand's breadth away.
  const [wx, wy, ww, wh] = sitcom.window.rect;
  thing(pen, pen.rect(wx - 2, wy - 2, ww + 4, wh + 4), C.cream, { b: 4 });
  const sky = pen.rect(wx + 2, wy + 2, ww - 4, wh - 4);
  // Starts at 0.5 instead of 0, so just the upper half of the sky ramp is used, even at the top of
  // the pane.
  grad(buf, sky, C.sky, (_, py) => 0.5 + (py - wy) / 90);
  // Each block is measured up from wy + wh - 2, the lower edge of the sky, so that houses of
  // different heights share one ground line.
  for (const [tx, th, ramp] of [
    [4, 14, C.plum],
    [13, 20, C.navy],
    [24, 11, C.brick],
    [33, 17, C.plum],
  ] as const)
    rectFill(buf, wx + tx, wy + wh - 2 - th, 8, th, ramp[2]);
  // The bar follows the houses, as it has to pass in front of them; the curtains come later still
  // and overlap the frame.
  line(buf, wx + ww / 2, wy, wx + ww / 2, wy + wh, C.cream[3]);
  for (const side of [0, 1]) {
    const cx = side ? wx + ww - 4 : wx - 5;
    // Folds are counted from the frame's x and not from the curtain's edge, so the two curtains
    // need not begin with the same fold.
    thing(pen, pen.rect(cx, wy - 4, 9, wh + 8), C.orange, { b: 3, sh: 0 }).each(
      (px, py) => px % 3 === 0 && buf.set(px, py, C.orange[2]),
    );
  }

  const [px, py] = sitcom.picture.rect;
  thing(pen, pen.rect(px, py, 30, 24), C.gold, { b: 2 });
  rectFill(buf, px + 3, py + 3, 24, 18, C.green[3]);
  // Covers the upper eight rows of the green field, which leaves ten rows of meadow.
  rectFill(buf, px + 3, py + 3, 24, 8, C.sky[4]);
  pen.part(pen.ell(px + 14, py + 12, 5, 3), C.grey, flat(5));
  pen.dot(px + 18, py + 9, 3, 3, C.black); // The cow's mother.

  const [sx, sy] = sitcom.sofa.rect;
  // The sofa is stacked from the shadow up: back, two seats with a gap of two pixels, arms over
  // the ends of the seats, and the loose cushion on top.
  shadowUnder(buf, sx + 36, sy + 38, 40, 4);
  thing(
    pen,
    pen.path(
      `M${sx + 4} ${sy + 30} L${sx + 4} ${sy + 6} Q${sx + 36} ${sy - 4} ${sx + 68} ${sy + 6} L${sx + 68} ${sy + 30} Z`,
    ),
    C.purple,
    { b: 2 },
  );
  for (const dx of [7, 37]) thing(pen, pen.rect(sx + dx, sy + 18, 28, 12), C.purple, { b: 3, sh: 1 });
  for (const dx of [3, 69]) thing(pen, pen.cap(sx + dx, sy + 17, sx + dx, sy + 32, 5, 5), C.purple, { b: 2 });
  thing(pen, pen.poly([sx + 50, sy + 6, sx + 62, sy + 9, sx + 59, sy + 20, sx + 47, sy + 17]), C.yellow, { b: 3 });

  const [cx, cy] = sitcom.sign.rect;
  // Off, the sign keeps a dim red and darker letters, so it can still be made out; on, it turns
  // bright and also throws a pool of light on the wall.
  pen.part(pen.rect(cx, cy, 50, 14), C.red, { b: take ? 3 : 0, sh: 0 });
  textCentred(buf, 'СМЕХ', cx + 25, cy + 3, take ? C.white : C.red[1]);
  if (take) pool(buf, cx + 25, cy + 7, 40, 22, 0.9);
  pool(buf, 140, 168, 120, 30, 0.8);
  vignette(buf, 1.3, 140, 110);
}

/** The lamp with its shade or its bare truth; the picture begins at (144, 62). */
function lamp({ shade: hasShade = true }: SitcomLook): Buf {
  const buf = new Buf(28, 82);
  // Shapes are given in the room's coordinates and shifted into the small buffer. The numbers must
  // agree with the x and y of the lamp's stand.
  const pen = new Pen(buf, -144, -62);
  pen.part(pen.ell(158, 140, 8, 2), C.gold, { b: 2 });
  pen.part(pen.rect(157, 82, 2, 57), C.gold, { b: 3, sh: 0 });
  // Painted whether or not there is a shade: the shade simply covers it, and without one the bulb
  // is bare.
  pen.part(pen.ell(158, 78, 3.4, 4.4), C.yellow, { b: 4, sh: 0 });
  if (hasShade) {
    pen.part(pen.path('M146 84 L151 66 L165 66 L170 84 Z'), C.orange, { b: 3 });
    // Eight tassels, from x = 147 to 168.
    for (let x = 147; x < 170; x += 3) pen.dot(x, 84, 1, 3, C.gold[2]);
  }
  return buf;
}

/** The table and what is served on it: nothing, on a plate. Its picture begins at (194, 98). */
function table({ plate = true }: SitcomLook): Buf {
  const buf = new Buf(54, 54);
  const pen = new Pen(buf, -194, -98);
  // The legs go first so that the top and the hanging cloth cover their upper ends.
  for (const x of [202, 240]) pen.part(pen.cap(x, 118, x, 148, 2, 1.4), C.oak, { b: 1 });
  pen.part(pen.poly([200, 108, 242, 108, 246, 114, 196, 114]), C.grey, { b: 5, sh: 0 });
  pen.part(
    pen.poly([196, 114, 246, 114, 246, 122, 242, 119, 236, 123, 228, 119, 220, 123, 212, 119, 204, 123, 196, 120]),
    C.red,
    { b: 3, sh: 0 },
  );
  // Light squares of four pixels with gaps of four turn the red cloth's edge into a check.
  for (let x = 200; x < 246; x += 8) pen.dot(x, 115, 4, 3, C.cream[4]);
  if (plate) {
    pen.part(pen.ell(219, 109, 10, 2.6), C.cream, { b: 4, sh: 1 });
    pen.part(pen.ell(219, 108.6, 6, 1.2), C.sky, flat(3));
  }
  // Stands outside the condition, so it stays on the table when the plate is gone.
  pen.part(pen.rect(233, 100, 4, 9), C.green, { b: 2 });
  pen.dot(232, 96, 2, 3, C.red[3]);
  pen.dot(236, 97, 2, 3, C.yellow[4]);
  return buf;
}

/** A camera that prefers cows; its picture begins at (266, 80). */
function camera(): Buf {
  const buf = new Buf(54, 72);
  const pen = new Pen(buf, -266, -80);
  // Three legs spread from one point at (294, 118); the column and the body are painted later and
  // hide the joint.
  for (const x of [282, 294, 306]) pen.part(pen.cap(294, 118, x, 147, 1.6, 1.3), C.grey, { b: 2, sh: 0 });
  pen.part(pen.rect(291, 106, 6, 14), C.grey, { b: 1 });
  pen.part(pen.rect(280, 88, 32, 19), C.grey, { b: 2, sh: 1 });
  // The lens widens to the left, towards the set.
  pen.part(pen.poly([280, 92, 272, 88, 272, 106, 280, 102]), C.grey, { b: 1, sh: 0 });
  pen.part(pen.ell(272, 97, 3.4, 7), C.sky, { b: 2 });
  pen.dot(300, 91, 8, 4, C.night[1]);
  pen.dot(284, 91, 3, 3, C.red[3]);
  return buf;
}

/**
 * Each depth lies close to the line where the object's picture meets the floor: the lamp's foot is
 * centred on y = 140, and the legs of table and camera end at 148 and 147. If an object is moved
 * up or down, its depth has to go with it.
 */
export const sitcomSet = placeSet<SitcomLook, typeof sitcomPlan>(sitcomPlan, {
  paint,
  stands: [
    { id: 'lamp', x: 144, y: 62, depth: 141, paint: lamp },
    { id: 'table', x: 194, y: 98, depth: 150, paint: table },
    { id: 'camera', x: 266, y: 80, depth: 150, paint: camera },
  ],
  move(frame, time, camX, { take }) {
    // During a take the dot is lit in every other third of a unit of time: at 0.4 the count is 1
    // and it shows, at 0.7 it is 2 and it does not. Subtracting camX keeps it fixed to the set as
    // the view moves.
    if (take && Math.floor(time * 3) % 2) new Pen(frame).dot(249 - camX, 20, 2, 2, C.red[4]);
  },
});
