/*
 * Paints a wide gaming hall, with a starred wall and a patterned carpet computed pixel by pixel
 * and the furniture drawn over them. The look decides two details of the background, the arm of
 * one slot machine and the card on the bust. Table and chair are painted into buffers of their own
 * and handed over as stands with separate depths. On each frame, running bulbs and flashing
 * machine lamps are drawn over the finished picture, at positions that repeat the painted ones by
 * hand.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf, type Mask } from '../../kit/paint/buffer.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C, DARKER, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, line, rectFill, shade } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, shadowUnder, textCentred, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';

/**
 * Both flags may be left out, which gives a machine without its arm and a bare nose. Only the
 * background painting reads them.
 */
export interface CasinoLook {
  /** The one-armed bandit has its arm. */
  arm?: boolean;
  /** The ace sticks on the brass nose. */
  ace?: boolean;
}

/** Small stakes, large ears. The dealer stands at (246, 146), the sharper sits at (318, 162), the guard blocks (424, 152). */
export const casinoPlan = {
  w: 480,
  floor: [[4, 142, 476, 142, 478, 195, 2, 195]],
  blocks: [[196, 150, 296, 150, 296, 172, 196, 172]],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
/**
 * Doors, bust, portrait, bar and palm are painted from their rect, so they move along with it. The
 * slot machines, table and chair are drawn from separate numbers, which must be changed by hand.
 * The portrait's spot has y 178 because the blocked area around the table reaches down to 172.
 */
export const casino = {
  exit: at(12, 54, 36, 84, 30, 146),
  bandits: at(64, 70, 62, 70, 96, 150),
  /** The one that has lost its arm. */
  bandit: at(130, 66, 34, 76, 146, 152),
  nose: at(176, 62, 30, 70, 190, 148),
  table: at(196, 124, 100, 50, 186, 168, 'e'),
  chair: at(302, 116, 34, 50, 298, 182, 'e'),
  bar: at(336, 70, 66, 70, 366, 152),
  backDoor: at(408, 54, 36, 84, 404, 154, 'e'),
  portrait: at(220, 30, 56, 56, 248, 178),
  palm: at(450, 76, 26, 66, 450, 156),
};

/** Small four-pointed stars on tiles, over whatever lies there. */
export function starWall(buf: Buf, mask: Mask, ramp: Ramp, seed = 1): void {
  mask.each((x, y) => {
    // Adding 1000 keeps the remainder positive for x down to -1000. Odd columns are shifted by 13,
    // half a tile: one star is centred at (1, 13), and its neighbours in the next column at (27,
    // 0) and (27, 26).
    const column = Math.floor((x + 1000) / 26);
    const [u, v] = [(x + 1000) % 26, (y + 13 * (column % 2)) % 26];
    const m = Math.abs(u - 13) + Math.abs(v - 13);
    // Distance is counted in steps along the axes, so up to 2 gives a diamond, and 3 is allowed
    // only on the axes, which makes the four points. Elsewhere some blocks of 2 by 2 pixels are
    // darkened from the colour already there, so the wall must be filled before this runs.
    if (m < 2.5 || (m < 4 && (u === 13 || v === 13))) buf.set(x, y, ramp[4]!);
    else if (hash(x >> 1, y >> 1, seed) < 0.04) buf.set(x, y, DARKER[buf.get(x, y)]!);
  });
}

/** A carpet in perspective with a sweet in each of its squares. */
export function candyCarpet(buf: Buf, mask: Mask, ramp: Ramp): void {
  const sweets = [C.pink[3], C.gold[4], C.sky[4], C.mint[4]];
  mask.each((x, y) => {
    // k is the scale of the perspective: a third at y 140 and 1 at y 200.
    const k = (y - 110) / 90;
    // Dividing by k spreads the columns out from x 240, the middle of the room. The logarithm
    // makes rows taller towards the viewer, about 3 pixels at y 140 and 9 at y 190. The two lower
    // limits prevent division by zero and the logarithm of zero or less if a mask reaches higher
    // up.
    const [u, v] = [(x - 240) / Math.max(0.3, k), 9 * Math.log(Math.max(1, y - 112))];
    const [cu, cv] = [Math.floor((u + 4000) / 30), Math.floor(v)];
    // Measured from the centre of the square, so du runs from -0.5 to 0.5. The factor 1.3 flattens
    // the sweet a little.
    const [du, dv] = [(u + 4000) / 30 - cu - 0.5, (v - cv - 0.5) * 1.3];
    const radius = Math.hypot(du, dv);
    if (radius < 0.3) {
      // Adding the radius to the angle bends the sectors into a swirl. To the right of the centre,
      // a radius of 0.1 gives 11, the sweet's colour, and 0.15 gives 12, the light one. The 10
      // keeps the count positive.
      const turn = Math.floor((Math.atan2(dv, du) + 18 * radius) / 1.2 + 10);
      // The hash takes the square and not the pixel, so a sweet has one colour throughout.
      buf.set(x, y, turn % 2 ? sweets[Math.floor(hash(cu, cv, 3) * 4)]! : ramp[4]!);
    } else buf.set(x, y, ramp[(cu + cv) % 2 ? 2 : 1]!);
  });
}

function slotMachine(buf: Buf, pen: Pen, x: number, y: number, ramp: Ramp, hasArm: boolean): void {
  shadowUnder(buf, x + 13, y + 70, 16, 3);
  thing(
    pen,
    pen.path(`M${x} ${y + 70} L${x} ${y + 10} Q${x + 13} ${y - 6} ${x + 26} ${y + 10} L${x + 26} ${y + 70} Z`),
    ramp,
    { b: 2 },
  );
  thing(pen, pen.ell(x + 13, y + 8, 8, 5), C.yellow, { b: 3, sh: 0 });
  thing(pen, pen.rect(x + 3, y + 20, 20, 14), C.cream, { b: 4, sh: 0 });
  for (const reel of [0, 1, 2]) {
    line(buf, x + 9 + reel * 7, y + 20, x + 9 + reel * 7, y + 33, C.cream[1]);
    // The machine's x also picks the order of the fruit: 66 starts with red, 98 with purple. It
    // has to be a whole number that is not negative, or the lookup finds no colour.
    pen.part(pen.ell(x + 6 + reel * 7, y + 27, 2.4, 2.6), [C.red, C.yellow, C.purple][(reel + x) % 3]!, flat(3));
  }
  thing(pen, pen.rect(x + 4, y + 42, 18, 4), C.grey, { b: 3, sh: 0 });
  thing(pen, pen.path(`M${x + 3} ${y + 54} L${x + 23} ${y + 54} L${x + 21} ${y + 64} L${x + 5} ${y + 64} Z`), C.night, {
    b: 0,
    sh: 0,
  });
  // The socket is drawn either way, so a machine without an arm still shows where it belongs.
  pen.part(pen.ell(x + 28, y + 38, 2.6, 3), C.grey, { b: 2, ol: C.grey[0] });
  if (hasArm) {
    thing(pen, pen.cap(x + 29, y + 38, x + 31, y + 20, 1.3, 1.3), C.grey, { b: 4, sh: 0 });
    thing(pen, pen.ell(x + 31, y + 17, 3.4, 3.4), C.red, { b: 3 });
  }
}

/**
 * Goes from back to front. The plain red must be down before the stars, which darken what they
 * find, and the gold rails come after the wall and carpet to cover their edges.
 */
function paint(buf: Buf, { arm, ace }: CasinoLook): void {
  const pen = new Pen(buf);
  const wall = pen.rect(0, 0, 480, 142);
  wall.each((x, y) => buf.set(x, y, C.red[1]));
  starWall(buf, wall, C.gold);
  // The value falls from 1.15 at the ceiling to 0 at y 46.
  shade(buf, wall, 0, (_, y) => (46 - y) / 40);
  rectFill(buf, 0, 0, 480, 9, C.gold[1]);
  rectFill(buf, 0, 8, 480, 1, C.gold[4]);
  rectFill(buf, 0, 112, 480, 30, C.wood[1]);
  for (let x = 0; x < 480; x += 24) thing(pen, pen.rect(x + 3, 117, 18, 19), C.wood, { b: 1, sh: 0 });
  rectFill(buf, 0, 110, 480, 3, C.gold[3]);
  candyCarpet(buf, pen.rect(0, 140, 480, 60), C.purple);
  rectFill(buf, 0, 139, 480, 2, C.gold[2]);
  shade(buf, pen.rect(0, 141, 480, 4), 1);

  for (const [id, ramp] of [
    ['exit', C.green],
    ['backDoor', C.night],
  ] as const) {
    // Both doors share one drawing and differ only in place and colour.
    const [x, y, w, h] = casino[id].rect;
    thing(pen, pen.rect(x - 4, y - 4, w + 8, h + 4), C.gold, { b: 2, sh: 0 });
    thing(pen, pen.rect(x, y, w, h), ramp, { b: 2 });
    // Two diamonds, each 32 high and 38 apart, fit into the 84 pixels of the door.
    for (const row of [0, 1])
      thing(
        pen,
        pen.poly([
          x + w / 2,
          y + 8 + row * 38,
          x + w - 7,
          y + 24 + row * 38,
          x + w / 2,
          y + 40 + row * 38,
          x + 7,
          y + 24 + row * 38,
        ]),
        ramp,
        { b: 3, sh: 0 },
      );
    thing(pen, pen.ell(x + w - 4, y + 44, 1.8, 1.8), C.gold, { b: 4 });
  }
  // These x positions return in move for the lamps, whose centres lie 8 below each machine's y.
  // Move a machine and its lamp must follow there.
  slotMachine(buf, pen, 66, 70, C.blue, true);
  slotMachine(buf, pen, 98, 70, C.orange, true);
  slotMachine(buf, pen, 132, 68, C.green, Boolean(arm));

  // A bust of the founder. Everybody who comes in rubs his nose.
  const [nx, ny] = casino.nose.rect;
  shadowUnder(buf, nx + 15, ny + 79, 17, 3);
  thing(pen, pen.rect(nx + 4, ny + 36, 22, 42), C.stone, { b: 3 });
  thing(pen, pen.rect(nx + 1, ny + 33, 28, 5), C.stone, { b: 4, sh: 0 });
  for (const side of [-1, 1]) thing(pen, pen.ell(nx + 15 + side * 10, ny + 6, 4.6, 4.6), C.stone, { b: 2 });
  thing(pen, pen.ell(nx + 15, ny + 17, 13, 14), C.stone, { b: 3 });
  for (const side of [-1, 1]) thing(pen, pen.ell(nx + 15 + side * 5, ny + 12, 2, 2.4), C.stone, { b: 1, sh: 0 });
  thing(pen, pen.ell(nx + 15, ny + 20, 5, 4), C.gold, { b: 3, hi: 2 });
  pen.dot(nx + 13, ny + 18, 2, 1, C.white);
  pen.curve(`M${nx + 9} ${ny + 26} Q${nx + 15} ${ny + 30} ${nx + 21} ${ny + 26}`, C.stone[0]);
  // Painted after the bust, since the card has to cover the gold nose and its highlight.
  if (ace) {
    pen.part(pen.poly([nx + 12, ny + 13, nx + 22, ny + 15, nx + 20, ny + 28, nx + 10, ny + 26]), C.grey, {
      b: 5,
      sh: 0,
    });
    pen.dot(nx + 15, ny + 19, 3, 4, C.night[0]);
  }

  const [px, py] = casino.portrait.rect;
  thing(pen, pen.rect(px, py, 56, 56), C.gold, { b: 2 });
  rectFill(buf, px + 4, py + 4, 48, 48, C.teal[1]);
  for (const side of [-1, 1]) thing(pen, pen.ell(px + 28 + side * 11, py + 19, 5, 5), C.gold, { b: 2 });
  thing(pen, pen.ell(px + 28, py + 28, 14, 12), C.gold, { b: 3 });
  thing(
    pen,
    pen.path(
      `M${px + 8} ${py + 52} Q${px + 12} ${py + 40} ${px + 28} ${py + 40} Q${px + 44} ${py + 40} ${px + 48} ${py + 52} Z`,
    ),
    C.red,
    { b: 2 },
  );
  for (const x of [22, 32]) pen.dot(px + x, py + 25, 3, 3, C.black);
  thing(pen, pen.ell(px + 28, py + 33, 5, 4), C.cream, { b: 4, sh: 0 });
  pen.dot(px + 27, py + 31, 3, 2, C.black);

  const [bx, by, bw] = casino.bar.rect;
  thing(pen, pen.rect(bx, by - 26, bw, 34), C.wood, { b: 1, sh: 0 });
  for (let row = 0; row < 2; row++) {
    for (let bottle = 0; bottle < 9; bottle++) {
      // Adding the row shifts the colours by one, so the upper shelf starts with green and the
      // lower one with orange.
      const ramp = [C.green, C.orange, C.sky, C.pink, C.yellow][(bottle + row) % 5]!;
      const x = bx + 4 + bottle * 7;
      thing(pen, pen.rect(x, by - 17 + row * 16, 4, 8), ramp, { b: 3, sh: 1 });
      rectFill(buf, x + 1, by - 20 + row * 16, 2, 3, ramp[2]);
    }
    rectFill(buf, bx + 2, by - 9 + row * 16, bw - 4, 2, C.gold[2]);
  }
  thing(pen, pen.rect(bx + 1, by + 36, bw - 2, 34), C.wood, { b: 2 });
  thing(pen, pen.rect(bx - 3, by + 31, bw + 6, 6), C.gold, { b: 2, sh: 0 });
  for (const x of [14, 34, 52])
    thing(
      pen,
      pen.path(
        `M${bx + x - 4} ${by + 22} L${bx + x + 4} ${by + 22} L${bx + x + 2} ${by + 31} L${bx + x - 2} ${by + 31} Z`,
      ),
      C.cream,
      { b: 4, sh: 0 },
    );
  textCentred(buf, 'МОЛОКО', bx + bw / 2, by + 48, C.gold[4]);

  const [tx, ty] = casino.palm.rect;
  shadowUnder(buf, tx + 13, ty + 66, 12, 3);
  thing(pen, pen.poly([tx + 4, ty + 48, tx + 22, ty + 48, tx + 19, ty + 66, tx + 7, ty + 66]), C.gold, { b: 2 });
  line(buf, tx + 13, ty + 48, tx + 13, ty + 18, C.wood[2]);
  for (let leaf = 0; leaf < 7; leaf++) {
    // Seven leaves fan out over half a turn. Leaf 0 ends 20 to the left, leaf 3 straight above the
    // trunk and 6 higher, leaf 6 ends 20 to the right.
    const angle = (leaf / 6) * Math.PI;
    pen.curve(
      `M${tx + 13} ${ty + 18} Q${tx + 13 - Math.cos(angle) * 12} ${ty + 4} ${tx + 13 - Math.cos(angle) * 20} ${ty + 18 + Math.sin(angle) * -6}`,
      C.green[leaf % 2 ? 2 : 3],
    );
    // The same curve one pixel lower in a darker green gives the leaf an underside; both paths
    // must stay equal.
    pen
      .moved(0, 1)
      .curve(
        `M${tx + 13} ${ty + 18} Q${tx + 13 - Math.cos(angle) * 12} ${ty + 4} ${tx + 13 - Math.cos(angle) * 20} ${ty + 18 + Math.sin(angle) * -6}`,
        C.green[1],
      );
  }
  bigText(buf, 'КАЗИНО', 118, 20, 2, C.yellow[3], C.yellow[4], 2);
  // Light and vignette come last so that they work on the finished picture. The table and chair
  // are not in this buffer.
  pool(buf, 246, 150, 90, 46, 1);
  pool(buf, 100, 110, 70, 60, 0.7);
  vignette(buf, 1, 240, 112);
}

/** Green cloth; its picture begins at (190, 118). */
function table(): Buf {
  const buf = new Buf(112, 62);
  // Shifts room coordinates into the small buffer and must stay the negative of the stand's x and
  // y below. The buffer covers x 190 to 301 and y 118 to 179, so anything drawn outside that is
  // lost.
  const pen = new Pen(buf, -190, -118);
  pen.part(pen.rect(238, 146, 16, 26), C.wood, { b: 1 });
  pen.part(pen.path('M224 176 Q246 164 268 176 Z'), C.wood, { b: 2 });
  pen.part(pen.ell(246, 140, 52, 15), C.wood, { b: 2 });
  pen.part(pen.ell(246, 136, 52, 14), C.wood, { b: 3, sh: 0 });
  pen.part(pen.ell(246, 136, 46, 11), C.green, { b: 2, sh: 0, hi: 0 });
  // The tilt moves only the right end of a card: the first drops from 133 to 134, the last rises
  // from 139 to 136.
  for (const [x, y, tilt] of [
    [228, 133, 2],
    [236, 131, 1],
    [262, 139, -2],
  ] as const)
    pen.part(pen.poly([x, y, x + 8, y - 1 + tilt, x + 9, y + 4 + tilt, x + 1, y + 5]), C.grey, {
      b: 5,
      sh: 0,
      ol: C.green[0],
    });
  // Chips are stacked from the bottom up, 1.6 apart, so each covers part of the one below.
  // Alternating brightness keeps them distinct.
  for (const [x, y, ramp, high] of [
    [210, 138, C.red, 5],
    [217, 140, C.blue, 3],
    [277, 136, C.gold, 7],
  ] as const)
    for (let chip = 0; chip < high; chip++)
      pen.part(pen.ell(x, y - chip * 1.6, 4, 1.6), ramp, { b: chip % 2 ? 3 : 2, sh: 0, hi: 0, ol: ramp[0] });
  return buf;
}

/** It is warm: he never leaves it. The picture begins at (298, 112). */
function chair(): Buf {
  const buf = new Buf(44, 60);
  const pen = new Pen(buf, -298, -112);
  for (const x of [308, 332]) pen.part(pen.cap(x, 150, x, 164, 1.8, 1.4), C.wood, { b: 1 });
  // The back stands at the right end of the seat, so the chair faces the table on its left.
  pen.part(pen.path('M326 150 L324 120 Q332 112 338 120 L338 152 Z'), C.red, { b: 2 });
  pen.part(pen.rect(304, 146, 33, 7), C.red, { b: 3, sh: 1 });
  return buf;
}

export const casinoSet = placeSet<CasinoLook, typeof casinoPlan>(casinoPlan, {
  paint,
  stands: [
    { id: 'chair', x: 298, y: 112, depth: 160, paint: chair },
    { id: 'table', x: 190, y: 118, depth: 168, paint: table },
  ],
  // Receives no look, so the lamps flash the same with or without the arm.
  move(frame, time, camX) {
    const step = Math.floor(time * 6);
    // Forty bulbs 12 apart span the whole 480. At step 0 bulbs 0, 3 and 6 are white, at step 1
    // bulbs 2 and 5, so the light runs to the left.
    for (let bulb = 0; bulb < 40; bulb++) frame.set(4 + bulb * 12 - camX, 4, (bulb + step) % 3 ? C.gold[3] : C.white);
    const pen = new Pen(frame, -camX, 0);
    // Each lamp is lit for one beat in three, and the index shifts its phase. At time 0 the counts
    // are 0, 1 and 2, so only the first is white; otherwise the painted yellow lamp remains
    // visible.
    for (const [at2, x] of [66, 98, 132].entries())
      if (Math.floor(time * 2 + at2 * 1.3) % 3 === 0)
        pen.part(pen.ell(x + 13, at2 === 2 ? 76 : 78, 5, 3), [C.white], flat(0));
  },
});
