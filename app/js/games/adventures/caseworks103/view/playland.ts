/*
 * Paints a playroom 480 wide from three sources: paint for the fixed background, two separate
 * pictures for the pit and the whacking game, and move for the rats that sing. The separate
 * pictures use room coordinates through a shifted pen, so that shift, the place given in stands
 * and the size of the buffer belong together. Chance comes from hash with fixed numbers, not from
 * a running state. Of the painters here only paint reads the rects in playland; the others have
 * their numbers written out.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, light, line, rectFill, shade } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, textCentred, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';

/** A children's paradise with a door at its end that children do not ask about. */
export const playlandPlan = {
  w: 480,
  floor: [[4, 142, 476, 142, 478, 195, 2, 195]],
  blocks: [[296, 150, 400, 150, 400, 174, 296, 174]],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
export const playland = {
  exit: at(12, 56, 40, 80, 32, 146),
  mouth: at(70, 40, 60, 96, 100, 148),
  rats: at(148, 48, 84, 70, 190, 150),
  whack: at(246, 78, 42, 64, 266, 152),
  pit: at(296, 126, 104, 50, 392, 180, 'w'),
  slide: at(330, 44, 70, 84, 390, 180),
  prizes: at(408, 50, 26, 88, 420, 148),
  casino: at(440, 54, 34, 82, 456, 146),
};

/**
 * The code picks with a remainder by 6 or a hash times 6, so the list must hold six ramps.
 */
const balls = [C.red, C.yellow, C.blue, C.green, C.orange, C.pink] as const;

/** Bears on every wall, and each of them smiles the same. */
function walls(buf: Buf, pen: Pen): void {
  pen.rect(0, 0, 480, 140).each((x, y) => {
    // Odd columns are moved by half a tile of 40: bears sit at (20, 20) in column 0, but at (60,
    // 0) and (60, 40) in column 1. The same shift must stand in ty and in v, or a bear could
    // change its colour halfway.
    const [tx, ty] = [Math.floor(x / 40), Math.floor((y + (Math.floor(x / 40) % 2) * 20) / 40)];
    const [u, v] = [(x % 40) - 20, ((y + (Math.floor(x / 40) % 2) * 20) % 40) - 20];
    // A circle of radius 7 is the head; folding u with abs gives both ears from one test at (6,
    // -6).
    const isDot = Math.hypot(u, v) < 7 || Math.hypot(Math.abs(u) - 6, v + 6) < 3;
    buf.set(x, y, isDot ? C.yellow[hash(tx, ty, 3) > 0.5 ? 3 : 4] : C.sky[x % 40 < 2 ? 2 : 3]);
  });
  for (let x = 0; x < 480; x++) {
    const wave = 112 + Math.round(Math.sin(x / 12) * 4);
    rectFill(buf, x, wave, 1, 140 - wave, C.mint[2]);
    rectFill(buf, x, wave, 1, 2, C.mint[4]);
  }
  rectFill(buf, 0, 0, 480, 10, C.orange[2]);
  for (let x = 0; x < 480; x += 24) {
    thing(pen, pen.poly([x, 10, x + 24, 10, x + 12, 25]), balls[(x / 24) % 6]!, { b: 3, sh: 0 });
  }
}

/** Rubber squares: one may fall here. */
function floor(buf: Buf): void {
  for (let y = 140; y < 200; y++) {
    const depth = (y - 104) / 96;
    for (let x = 0; x < 480; x++) {
      // As depth grows from about 0.38 at y 140 to 0.99 at y 199, a square widens from 13.5 pixels
      // to about 36. The 100 keeps u and v positive, so the remainder below never gives a negative
      // index.
      const [u, v] = [Math.floor((x - 240) / (36 * depth) + 100), Math.floor(7 * Math.log(depth) + 100)];
      // One square to the side moves on by one colour and one row by three, so squares that share
      // an edge differ: u 100, v 100 gives 4, and v 101 gives 1.
      const ramp = balls[(u + v * 3) % 6]!;
      buf.set(x, y, ramp[hash(x, y, 4) < 0.04 ? 1 : 2]);
    }
  }
  shade(buf, new Pen(buf).rect(0, 140, 480, 5), 1);
}

function paint(buf: Buf): void {
  const pen = new Pen(buf);
  walls(buf, pen);
  floor(buf);
  const [ex, ey, ew, eh] = playland.exit.rect;
  thing(pen, pen.rect(ex - 3, ey - 3, ew + 6, eh + 3), C.red, { b: 3, sh: 0 });
  thing(pen, pen.rect(ex, ey, ew, eh), C.sky, { b: 4, sh: 0 });
  for (const x of [6, 24]) line(buf, ex + x, ey + 70, ex + x + 12, ey + 8, C.white);
  for (const x of [18, 21]) pen.dot(ex + x, ey + 36, 2, 12, C.red[2]);

  // One walks in through a smile.
  const [mx, my] = playland.mouth.rect;
  for (const side of [-1, 1]) thing(pen, pen.ell(mx + 30 + side * 24, my + 8, 12, 12), C.oak, { b: 2 });
  thing(pen, pen.ell(mx + 30, my + 40, 34, 38), C.oak, { b: 2 });
  for (const side of [-1, 1]) {
    thing(pen, pen.ell(mx + 30 + side * 13, my + 24, 6, 7), C.grey, { b: 5, sh: 0 });
    pen.dot(mx + 29 + side * 12, my + 22, 4, 5, C.black);
  }
  thing(pen, pen.ell(mx + 30, my + 37, 7, 5), C.night, { b: 0 });
  thing(
    pen,
    pen.path(
      `M${mx + 6} ${my + 50} Q${mx + 30} ${my + 44} ${mx + 54} ${my + 50} L${mx + 50} ${my + 96} L${mx + 10} ${my + 96} Z`,
    ),
    C.red,
    { b: 0, sh: 0, hi: 0 },
  );
  for (let tooth = 0; tooth < 7; tooth++) pen.dot(mx + 10 + tooth * 6, my + 48, 5, 5, C.grey[5]);
  textCentred(buf, 'ЗАХОДИ', mx + 30, my + 74, C.yellow[4], C.red[0]);

  // The stage of the singing rats, with a curtain for their shame.
  const [rx, ry, rw, rh] = playland.rats.rect;
  thing(pen, pen.rect(rx, ry, rw, rh), C.purple, { b: 1, sh: 0 });
  // Only the outer columns get a curtain, which leaves x 162 to 217 open for the rats that move
  // draws there; each fourth column is darker, as a fold.
  for (let x = rx + 3; x < rx + rw - 3; x++)
    if (x < rx + 14 || x > rx + rw - 15) line(buf, x, ry + 3, x, ry + rh - 10, C.red[x % 4 ? 2 : 1]);
  thing(pen, pen.rect(rx - 3, ry + rh - 9, rw + 6, 12), C.gold, { b: 2 });
  thing(pen, pen.path(`M${rx - 4} ${ry + 4} Q${rx + 42} ${ry - 20} ${rx + rw + 4} ${ry + 4} Z`), C.gold, { b: 3 });
  textCentred(buf, 'ТРИО', rx + 42, ry - 7, C.red[1]);

  const [px, py, pw, ph] = playland.prizes.rect;
  thing(pen, pen.rect(px, py, pw, ph), C.pink, { b: 2 });
  for (let row = 0; row < 4; row++) {
    rectFill(buf, px + 3, py + 5 + row * 20, 20, 15, C.plum[0]);
    const ramp = balls[(row * 2) % 6]!;
    for (const dx of [9, 17]) thing(pen, pen.ell(px + dx, py + 9 + row * 20, 2, 2), ramp, { b: 2, sh: 0 });
    thing(pen, pen.ell(px + 13, py + 13 + row * 20, 5.4, 5), ramp, { b: 3 });
    pen.dot(px + 11, py + 12 + row * 20, 1, 1, C.black);
    pen.dot(px + 15, py + 12 + row * 20, 1, 1, C.black);
  }
  const [cx, cy, cw, ch] = playland.casino.rect;
  // The glow comes before the door, so that it shows only around it.
  pool(buf, cx + 17, cy + 30, 44, 64, 1, true);
  thing(pen, pen.rect(cx - 3, cy - 3, cw + 6, ch + 3), C.gold, { b: 2, sh: 0 });
  thing(pen, pen.rect(cx, cy, cw, ch), C.night, { b: 1 });
  for (let row = 0; row < 4; row++)
    for (let column = 0; column < 3; column++)
      thing(pen, pen.ell(cx + 7 + column * 10, cy + 10 + row * 18, 2, 2), C.gold, { b: 3, sh: 0 });
  // Painted after the gold studs, since it covers most of their second row at cy + 28.
  pen.part(pen.rect(cx + 4, cy + 26, 26, 9), C.grey, flat(0));
  pen.dot(cx + 9, cy + 29, 3, 2, C.yellow[4]);
  pen.dot(cx + 22, cy + 29, 3, 2, C.yellow[4]); // He is looking.

  const [sx, sy] = playland.slide.rect;
  thing(pen, pen.rect(sx + 52, sy + 10, 5, 90), C.yellow, { b: 2 });
  thing(pen, pen.rect(sx + 64, sy + 10, 5, 90), C.yellow, { b: 2 });
  for (let rung = 0; rung < 8; rung++) rectFill(buf, sx + 57, sy + 20 + rung * 10, 7, 2, C.red[3]);
  thing(
    pen,
    pen.path(
      `M${sx + 50} ${sy + 12} Q${sx + 20} ${sy + 18} ${sx + 14} ${sy + 56} L${sx + 6} ${sy + 92} L${sx + 26} ${sy + 92} Q${sx + 30} ${sy + 44} ${sx + 54} ${sy + 30} Z`,
    ),
    C.green,
    { b: 3 },
  );
  thing(pen, pen.rect(226, 30, 84, 18), C.red, { b: 2 });
  bigText(buf, 'МИШКИНО', 268, 35, 1, C.yellow[4], C.white, 1);
  // The beam fades from 0.57 at its top to 0 at y 140, so it ends without an edge where the floor
  // starts.
  for (const x of [60, 180, 300, 420])
    light(buf, pen.poly([x - 16, 26, x + 16, 26, x + 44, 140, x - 44, 140]), 0, (_, y) => 0.7 - y / 200);
  vignette(buf, 0.8, 240, 110);
}

/** The pit, in which things are found that nobody misses; its picture begins at (290, 116). */
function pit(): Buf {
  const buf = new Buf(116, 66);
  // The offset lets the code below use room coordinates: (290, 116) becomes the corner of the
  // buffer, and stands must name the same point.
  const pen = new Pen(buf, -290, -116);
  pen.part(pen.path('M296 140 L400 140 L404 172 L292 172 Z'), C.blue, { b: 1 });
  // Five rows of fifteen, the last one ball short, go from back to front so that nearer balls
  // cover farther ones. Odd rows shift by about half a step, and the seven middle columns rise by
  // 2. Ball 22 is row 1, column 7: x 351.7, and y between 135.4 and 137.4 by the hash.
  for (let ball = 0; ball < 74; ball++) {
    const row = Math.floor(ball / 15);
    const [x, y] = [
      300 + (ball % 15) * 6.9 + (row % 2) * 3.4,
      133 + row * 4.4 + hash(ball, 1, 6) * 2 - (Math.abs((ball % 15) - 7) < 4 ? 2 : 0),
    ];
    pen.part(pen.ell(x, y, 4, 4), balls[Math.floor(hash(ball, 2, 6) * 6)]!, { b: 3 });
  }
  pen.part(pen.path('M290 154 L406 154 L404 176 L292 176 Z'), C.red, { b: 2 });
  pen.part(pen.rect(289, 151, 118, 6), C.yellow, { b: 3, sh: 1 });
  for (let star = 0; star < 5; star++)
    pen.part(pen.ell(306 + star * 21, 166, 4, 4), C.yellow, { ...flat(3), ol: C.red[1] });
  return buf;
}

/** Hit whoever looks out; the picture begins at (242, 72). */
function whack(): Buf {
  const buf = new Buf(50, 74);
  const pen = new Pen(buf, -242, -72);
  pen.part(pen.rect(248, 78, 38, 20), C.red, { b: 3 });
  pen.part(pen.rect(251, 81, 32, 12), C.night, flat(0));
  for (const [x, colour] of [
    [254, C.red[3]],
    [262, C.yellow[4]],
    [270, C.green[3]],
    [277, C.sky[3]],
  ] as const)
    pen.dot(x, 85, 3, 4, colour);
  pen.part(pen.poly([246, 110, 288, 110, 290, 122, 244, 122]), C.green, { b: 2, sh: 0 });
  for (const x of [254, 267, 280]) pen.part(pen.ell(x, 116, 4.6, 2.6), C.night, { ...flat(0), ol: C.green[0] });
  pen.part(pen.rect(245, 122, 44, 22), C.red, { b: 2 });
  pen.part(pen.rect(249, 98, 3, 13), C.grey, { b: 3, sh: 0 });
  pen.part(pen.rect(282, 98, 3, 13), C.grey, { b: 3, sh: 0 });
  pen.part(pen.cap(262, 128, 276, 134, 1.2, 1.2), C.oak, { b: 3, sh: 0 });
  pen.part(pen.rect(255, 124, 8, 7), C.yellow, { b: 3 });
  return buf;
}

/**
 * The depths lie at the feet of the pictures: the box of whack ends at y 144, and the front of the
 * pit at 176.
 */
export const playlandSet = placeSet<object, typeof playlandPlan>(playlandPlan, {
  paint,
  stands: [
    { id: 'whack', x: 242, y: 72, depth: 145, paint: whack },
    { id: 'pit', x: 290, y: 116, depth: 176, paint: pit },
  ],
  /** Three rats of fur and wire sing whenever nobody asks. */
  move(frame, time, camX) {
    const pen = new Pen(frame, -camX, 0);
    for (const [at2, x] of [172, 190, 208].entries()) {
      // Four beats make a second and the index shifts each rat, so they hop singly: the left one
      // at 0, the right at 0.5 and the middle at 0.75 seconds.
      const beat = Math.floor(time * 4 + at2) % 4;
      const y = 104 - (beat === 0 ? 3 : 0);
      for (const side of [-1, 1]) pen.part(pen.ell(x + side * 6, y - 22, 4, 4), C.rat, { b: 2 });
      pen.part(pen.ell(x, y - 15, 7, 6.4), C.rat, { b: 3 });
      pen.part(
        pen.path(`M${x - 7} ${y + 5} Q${x - 6} ${y - 8} ${x} ${y - 8} Q${x + 6} ${y - 8} ${x + 7} ${y + 5} Z`),
        [C.red, C.yellow, C.green][at2]!,
        { b: 2 },
      );
      for (const side of [-1, 1]) pen.dot(x + side * 3 - 1, y - 17, 2, 2, C.black);
      // Mouths open on beats 1 and 3, so a rat that hops, on beat 0, keeps its mouth closed.
      if (beat % 2) pen.part(pen.ell(x, y - 11, 2.4, 2), C.red, { ...flat(0), ol: C.rat[0] });
      else pen.dot(x - 2, y - 11, 4, 1, C.black);
    }
  },
});
