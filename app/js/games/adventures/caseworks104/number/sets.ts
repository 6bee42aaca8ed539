/*
 * Paints the scenery of the number and keeps each picture after its first use. A `SET` entry is a
 * function, so nothing is painted until a shot calls it; `cached` then either paints a new buffer
 * or hands back the kept one. The shots lay these buffers on their own frame, some as a full
 * background and some, such as the chair and the front of the desk, over what is already there.
 * Sets wider than 320 leave room for a camera to move.
 */
import { flat } from '../../kit/cast/figure.ts';
import { presHead } from '../../kit/cast/heads.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { fill, grad, hash, line, rectFill, vgrad } from '../../kit/paint/tools.ts';
import { pool } from '../../kit/places/scenery.ts';
import {
  bookcase,
  couchArt,
  drape,
  flagPole,
  rug,
  signBoard,
  steelDoor,
  tankPainting,
  wallPaint,
  windowPaint,
} from '../view/house.ts';
import { LAMP, starShape, tree } from '../view/props.ts';

const pictures = new Map<string, Buf>();

/** Painted when it is first needed, and kept as long as the page. */
export function cached(key: string, w: number, h: number, paint: (pen: Pen, buf: Buf) => void): Buf {
  // The key alone decides: a second call with the same key gets the first picture, whatever size
  // or painter it brings. Whatever can change the picture must therefore be in the key, as the
  // sign in shots.ts does with `isLit`. The buffer is handed out itself, not a copy, so painting
  // on it would alter every later use.
  let kept = pictures.get(key);
  if (!kept) {
    kept = new Buf(w, h);
    paint(new Pen(kept), kept);
    pictures.set(key, kept);
  }
  return kept;
}
/**
 * The stills in shots.ts put the same `olvaris_` before their keys, so a new name here must not
 * match one there, such as `wall`, `night` or `dome`.
 */
const backdrop = (key: string, w: number, paint: (pen: Pen, buf: Buf) => void) => () =>
  cached(`olvaris_${key}`, w, 200, paint);

/** A bird that holds on to things. */
function eagle(pen: Pen, x: number, y: number, wings: number): void {
  // One wing is worked out and mirrored by the sign of `side`. `wings` lifts the tips and not the
  // roots: at y 106 with 26 the tips are at 106 - 22 - 26 = 58, while the roots stay between 98
  // and 124.
  for (const side of [-1, 1]) {
    const tip = side * 54;
    pen.part(
      pen.path(
        `M${x + side * 6} ${y - 8} Q${x + tip * 0.6} ${y - 30 - wings} ${x + tip} ${y - 22 - wings} Q${x + tip * 0.8} ${y + 4} ${x + side * 8} ${y + 18} Z`,
      ),
      C.gold,
      { b: 3 },
    );
    for (const feather of [0.4, 0.6, 0.8])
      pen.line(x + tip * feather, y - 16 - wings * feather, x + tip * feather * 0.9, y + 6, C.gold[1]);
  }
  // The body comes after the wings to cover their roots. Head and beak are left to the caller,
  // since the two eagles wear them differently.
  pen.part(
    pen.path(`M${x - 11} ${y - 12} Q${x} ${y - 20} ${x + 11} ${y - 12} L${x + 9} ${y + 22} L${x - 9} ${y + 22} Z`),
    C.gold,
    { b: 2 },
  );
}

export const SET = {
  desk: backdrop('desk', 400, (pen, buf) => {
    wallPaint(buf, pen, 0, 400, 0, 130);
    windowPaint(buf, pen, 112, 22, 96, 92);
    drape(pen, 92, 1, 12, 130);
    drape(pen, 228, -1, 12, 130);
    pen.part(pen.rect(84, 8, 152, 8), C.gold, { b: 3 });
    flagPole(buf, pen, 56, 26, 130, false);
    flagPole(buf, pen, 262, 26, 130, true);
    // Only its first four columns fall inside an unshifted frame. The shift of 60 in
    // `shotGlobeDrovik` brings it to x 256, where it fills the right side.
    bookcase(pen, 316, 30, 74, 98);
    rug(buf, pen, 128, 200);
    pool(buf, 160, 70, 60, 50, 0.6);
  }),
  chair: backdrop('chair', 320, (pen) => {
    pen.part(pen.path('M122 128 L124 40 Q126 20 160 20 Q194 20 196 40 L198 128 Z'), C.red, { b: 2 });
    pen.part(pen.path('M130 128 L132 44 Q134 28 160 28 Q186 28 188 44 L190 128 Z'), C.red, { b: 3 });
    for (let row = 0; row < 5; row++)
      for (let column = 0; column < 4; column++) pen.dot(139 + column * 13, 42 + row * 16, 2, 2, C.red[1]);
  }),
  /** A chart beside the desk: everything rises. */
  easel: () =>
    cached('olvaris_easel', 46, 100, (pen) => {
      // Each pair is the top and the bottom x of a leg: the outer two spread, the middle one
      // stands straight. The board is painted afterwards and hides where they meet.
      for (const [x0, x1] of [
        [12, 3],
        [34, 43],
        [23, 23],
      ] as const)
        pen.part(pen.cap(x0, 8, x1, 96, 1.4), C.wood, { b: 2, sh: 0 });
      pen.part(pen.rect(2, 6, 42, 50), C.cream, { b: 4 });
      pen.curve('M7 48 L14 40 L20 43 L28 24 L38 12', C.red[2]);
      pen.line(6, 50, 40, 50, C.night[1]);
      pen.line(6, 10, 6, 50, C.night[1]);
    }),
  deskFront: backdrop('deskfront', 320, (pen) => {
    pen.part(pen.rect(36, 136, 248, 70), C.oak, { b: 2 });
    for (const x of [48, 204]) {
      pen.part(pen.rect(x, 146, 68, 54), C.oak, { b: 1, ol: C.oak[0] });
      for (const y of [150, 174]) {
        pen.part(pen.rect(x + 5, y, 58, 19), C.oak, { b: 2, ol: C.oak[0] });
        pen.dot(x + 29, y + 8, 10, 2, C.gold[3]);
      }
    }
    pen.part(pen.ell(160, 172, 26, 22), C.gold, { b: 2 });
    pen.part(pen.ell(160, 172, 20, 17), C.blue, { b: 2, sh: 0 });
    starShape(pen, 160, 172, 12, 5, C.gold, 3);
    pen.part(pen.rect(26, 126, 268, 12), C.oak, { b: 3 });
    pen.part(pen.path('M58 126 L62 116 L82 116 L86 126 Z'), C.cream, { b: 3 });
    pen.part(pen.path('M52 114 Q56 108 64 110 L80 110 Q88 108 92 114 L84 118 L60 118 Z'), C.cream, { b: 4, sh: 0 });
    pen.part(pen.poly([224, 119, 258, 117, 262, 126, 226, 127]), C.green, { b: 2, sh: 0 });
  }),
  shelf: backdrop('shelf', 480, (pen, buf) => {
    wallPaint(buf, pen, 0, 480, 0, 196);
    rug(buf, pen, 196, 200);
    pen.part(pen.rect(0, 0, 480, 16), C.cream, flat(4));
    signBoard(buf, pen, [20, 26, 120], false);
    steelDoor(buf, pen, 30, 70, 100, 130);
    bookcase(pen, 190, 30, 120, 150);
    tankPainting(buf, pen, 330, 40, 74, 54);
    pen.part(pen.rect(424, 170, 24, 28), C.wood, { b: 2 });
    pen.part(pen.poly([427, 150, 445, 150, 442, 170, 430, 170]), C.brick, { b: 2 });
    tree(pen, 436, 132, 18, 4);
  }),
  fire: backdrop('fire', 440, (pen, buf) => {
    wallPaint(buf, pen, 0, 440, 0, 186);
    rug(buf, pen, 186, 200);
    windowPaint(buf, pen, 330, 30, 64, 96);
    pen.part(pen.rect(184, 18, 78, 44), C.gold, { b: 3 });
    pen.part(pen.rect(190, 24, 66, 32), C.teal, { b: 2 });
    presHead(pen.moved(223, 43).scaled(0, 0, 0.8), 0, 0, { t: 0.3 });
    pen.part(pen.rect(158, 80, 130, 108), C.cream, { b: 3 });
    // The opening runs from x 186 to 260 and down to y 180. `fire` in shots.ts sets its flames at
    // x 200 to 248 with their feet at y 178, in the same coordinates, so the two have to move
    // together.
    pen.part(pen.path('M186 180 L186 118 Q223 84 260 118 L260 180 Z'), C.night, { b: 0, sh: 0 });
    pen.part(pen.rect(150, 70, 146, 10), C.cream, { b: 4 });
    pen.part(pen.rect(238, 60, 18, 10), C.sky, { b: 3 });
    pen.part(pen.rect(180, 178, 86, 8), C.stone, { b: 2 });
  }),
  seal: backdrop('seal', 320, (pen, buf) => {
    grad(buf, pen.rect(0, 0, 320, 200), C.blue, (x, y) => 0.32 + (hash(x >> 1, y >> 1, 3) - 0.5) * 0.06);
    pen.part(pen.ell(160, 100, 96, 96), C.gold, { b: 3 });
    pen.part(pen.ell(160, 100, 84, 84), C.blue, { b: 2, sh: 0, ol: C.gold[1] });
    // Twenty-four stars stand 15 degrees apart at radius 90, halfway between the edge of the blue
    // disc at 84 and the gold one at 96.
    for (let at = 0; at < 24; at++) {
      const angle = (at / 24) * Math.PI * 2;
      starShape(pen, 160 + Math.cos(angle) * 90, 100 + Math.sin(angle) * 90, 3.4, 1.5, C.grey, 5);
    }
    eagle(pen, 160, 96, 0);
    pen.part(pen.ell(160, 74, 7, 7), C.grey, { b: 5 });
    pen.part(pen.poly([165, 72, 173, 75, 165, 78]), C.gold, { b: 4, sh: 0 });
    const shield = pen.part(pen.path('M146 92 L174 92 L174 112 Q160 128 146 112 Z'), C.red, { b: 2 });
    // The stripes are set through the mask of the shield, not as rectangles, so they end where its
    // rounded lower edge ends.
    for (const x of [149, 156, 163, 170]) shield.each((px, py) => px >= x && px < x + 3 && buf.set(px, py, C.grey[5]));
  }),
  eagle: backdrop('eagle', 320, (pen, buf) => {
    wallPaint(buf, pen, 0, 320, 0, 230);
    drape(pen, 12, 1, 6, 196);
    pen.part(pen.rect(96, 150, 96, 60), C.stone, { b: 2 });
    pen.part(pen.rect(86, 142, 116, 12), C.stone, { b: 3 });
    eagle(pen, 144, 106, 26);
    pen.part(pen.ell(144, 74, 10, 10), C.grey, { b: 5 });
    pen.part(pen.poly([152, 70, 166, 76, 152, 81]), C.gold, { b: 4 });
    pen.dot(148, 71, 2, 2, C.black);
    // The legs start at y 128, where the body of the eagle ends (106 + 22), and reach one pixel
    // into the plinth, whose top is at 142.
    for (const x of [134, 152]) pen.part(pen.rect(x, 128, 5, 15), C.grey, { b: 3, sh: 0 });
    pen.part(pen.cap(120, 140, 168, 136, 3), C.green, { b: 2 });
  }),
  flag: backdrop('flag', 320, (_, buf) => {
    for (let y = 0; y < 200; y++)
      for (let x = 0; x < 320; x++) {
        const phase = x / 34 + y / 60;
        const yy = y + 6 * Math.sin(phase);
        let colour: number;
        if (x < 130 && yy < 92) {
          // The wave can push `yy` down to about -6, and a remainder in JavaScript keeps the minus
          // sign; the added 1000 keeps both cells positive. As 1000 % 26 is 12, the middle of a
          // star falls at x 0, 26, 52 and so on. The 600 in the stripes serves the same end.
          const [gx, gy] = [(x + 1000) % 26, Math.floor(yy + 1000) % 22];
          // The limits leave a square of five by five, and the sum below 4 takes off its four
          // corners.
          const isStar = gx > 9 && gx < 15 && gy > 6 && gy < 12 && Math.abs(gx - 12) + Math.abs(gy - 9) < 4;
          colour = isStar ? C.grey[5] : C.blue[2];
        } else colour = Math.floor((yy + 600) / 15.4) % 2 ? C.grey[5] : C.red[3];
        // Darkens the third of each wave where the cosine is lowest, which gives the cloth its
        // folds. The table knows just the three colours chosen above; a fourth would come out
        // undefined unless it gets an entry here.
        if (Math.cos(phase) < -0.5)
          colour = { [C.grey[5]]: C.grey[4], [C.red[3]]: C.red[2], [C.blue[2]]: C.blue[1] }[colour]!;
        buf.set(x, y, colour);
      }
  }),
  pool: backdrop('pool', 320, (pen, buf) => {
    vgrad(buf, pen.rect(0, 0, 320, 128), [C.night[0], C.night[1], C.navy[1]], 0, 128, 0, 1);
    for (let at = 0; at < 40; at++)
      buf.set(Math.floor(hash(at, 7, 1) * 320), Math.floor(hash(at, 7, 2) * 100), C.grey[4]);
    pen.part(pen.ell(262, 34, 15, 15), C.cream, { b: 4 });
    line(buf, 0, 127, 319, 127, C.black);
    for (let y = 128; y < 140; y++)
      for (let x = 0; x < 320; x++) buf.set(x, y, (Math.floor(x / 8) + Math.floor(y / 6)) % 2 ? C.grey[5] : C.sky[3]);
    vgrad(buf, pen.rect(0, 140, 320, 60), C.teal, 140, 200, 0.4, 0.95);
  }),
  poolTop: backdrop('pooltop', 320, (pen, buf) => {
    fill(buf, pen.rect(0, 0, 320, 200), C.grey[3]);
    for (let x = 0; x < 320; x += 12) rectFill(buf, x, 0, 1, 200, C.grey[2]);
    for (let y = 0; y < 200; y += 12) rectFill(buf, 0, y, 320, 1, C.grey[2]);
    const octagon = (rx: number, ry: number) =>
      pen.poly(
        Array.from({ length: 8 }, (_, at) => {
          // The first corner sits at 22.5 degrees, so the pool has flat sides at the top, bottom,
          // left and right instead of points.
          const angle = Math.PI / 8 + (at * Math.PI) / 4;
          return [160 + Math.cos(angle) * rx, 100 + Math.sin(angle) * ry];
        }).flat(),
      );
    pen.part(octagon(150, 104), C.sky, flat(4));
    const water = pen.part(octagon(138, 94), C.teal, { b: 2, ol: C.navy[1] });
    grad(buf, water, C.teal, (x, y) => 0.55 + 0.08 * Math.sin(x / 9 + y / 13) + (y - 100) / 500);
  }),
  march: backdrop('march', 640, (pen, buf) => {
    wallPaint(buf, pen, 0, 640, 0, 170);
    // Gives x 20, 170, 320, 470 and 620. The last bookcase starts 20 pixels before the end of the
    // set, so the wall does not run out of furniture there.
    for (let x = 20; x < 640; x += 150) {
      bookcase(pen, x, 24, 70, 130);
      tankPainting(buf, pen, x + 90, 40, 40, 30);
    }
    pen.part(pen.rect(0, 170, 640, 30), C.blue, flat(1));
  }),
  /** A great man whose eyes were painted last, and badly. */
  portrait: backdrop('portrait', 400, (pen, buf) => {
    wallPaint(buf, pen, 0, 400, 0, 186);
    rug(buf, pen, 186, 200);
    pen.part(pen.rect(92, 20, 136, 156), C.gold, { b: 3 });
    pen.part(pen.rect(102, 30, 116, 136), C.wood, { b: 0, sh: 0 });
    vgrad(buf, pen.rect(102, 30, 116, 136), [C.wood[0], C.oak[0], C.oak[1]], 30, 166, 0, 1);
    pen.part(pen.path('M108 166 Q112 130 138 126 L182 126 Q208 130 212 166 Z'), C.navy, { b: 1 });
    pen.part(pen.poly([146, 126, 174, 126, 160, 154]), C.cream, { b: 4 });
    pen.part(pen.ell(160, 96, 26, 32), C.skin, { b: 3 });
    pen.part(pen.path('M132 94 Q128 54 160 54 Q192 54 188 94 Q184 72 160 70 Q136 72 132 94 Z'), C.grey, { b: 4 });
    pen.part(pen.ell(160, 102, 5, 8), C.skin, { b: 3, ol: C.skin[1] });
    pen.curve('M148 118 Q160 114 172 118', C.skin[0]);
    // `shotPortrait` paints moving eyes over these at the same x 151 and 169 and y 92, with the
    // same size. Moving them here alone would show four eyes.
    for (const x of [151, 169]) {
      pen.part(pen.ell(x, 92, 4.6, 3.2), C.grey, { ...flat(5), ol: C.skin[0] });
      pen.dot(x - 1, 91, 2, 2, C.black);
      pen.line(x - 6, 86, x + 6, 85, C.grey[3]);
    }
    windowPaint(buf, pen, 300, 30, 70, 100);
  }),
  couch: backdrop('couch', 360, (pen, buf) => {
    wallPaint(buf, pen, 0, 360, 0, 150);
    rug(buf, pen, 150, 200);
    tankPainting(buf, pen, 124, 18, 74, 50);
    windowPaint(buf, pen, 24, 24, 62, 82);
    windowPaint(buf, pen, 236, 24, 62, 82);
    drape(pen, 100, -1, 12, 140);
    drape(pen, 224, 1, 12, 140);
  }),
  couchFront: backdrop('couchfront', 320, (pen) => couchArt(pen, 44, 120, 232)),
  stage: backdrop('stage', 320, (pen, buf) => {
    vgrad(buf, pen.rect(0, 0, 320, 172), [C.purple[0], C.plum[0], C.plum[1], C.purple[2]], 0, 172, 0, 1);
    for (let ray = 0; ray < 9; ray++) {
      const x = ray * 40;
      grad(
        buf,
        pen.poly([160, 190, x - 6, 0, x + 10, 0]),
        C.plum,
        (px, py) => 0.3 + (ray % 2) * 0.16 + (hash(px, py, 2) - 0.5) * 0.1,
      );
    }
    for (const [left, step] of [
      [0, 1],
      [320, -1],
    ] as const)
      for (let fold = 0; fold < 3; fold++) {
        // `step` mirrors the curtain: folds start at 0, 11 and 22 on the left, and at 320, 309 and
        // 298 on the right. Each is narrower at the foot than at the top.
        const x = left + step * fold * 11;
        pen.part(
          pen.path(`M${x} 0 L${x + step * 18} 0 Q${x + step * 10} 90 ${x + step * (15 - fold * 3)} 176 L${x} 176 Z`),
          C.red,
          { b: fold === 1 ? 2 : 1 },
        );
      }
    grad(buf, pen.rect(0, 172, 320, 28), C.oak, (x, y) => 0.5 - (y - 172) / 90 + (x % 22 === 0 ? -0.3 : 0));
    for (let x = 10; x < 320; x += 20) pen.part(pen.ell(x, 197, 5, 3), LAMP, flat(3));
  }),
  star: backdrop('star', 320, (pen, buf) => {
    vgrad(buf, pen.rect(0, 0, 320, 200), [C.navy[0], C.blue[1], C.blue[2], C.navy[1]], 0, 200, 0, 1);
    for (let at = 0; at < 30; at++)
      starShape(pen, hash(at, 1, 5) * 320, hash(at, 2, 5) * 200, 2 + hash(at, 3, 5) * 3, 1.4, C.gold, 2);
  }),
  exit: backdrop('exit', 320, (pen, buf) => {
    wallPaint(buf, pen, 0, 320, 0, 190);
    rug(buf, pen, 190, 200);
    flagPole(buf, pen, 46, 30, 188, true);
    bookcase(pen, 244, 40, 70, 146);
    // The gradient below fills the opening, x 102 to 218 inside this frame of 94 to 226.
    // `shotExit` clips its figures to those same numbers, so the doorway cannot be moved here
    // alone.
    pen.part(pen.rect(94, 24, 132, 168), C.cream, { b: 4 });
    vgrad(buf, pen.rect(102, 32, 116, 158), [C.night[0], C.navy[0], C.navy[1]], 32, 190, 0, 1);
    pen.part(pen.poly([102, 190, 218, 190, 196, 160, 124, 160]), C.blue, { b: 1, sh: 0 });
  }),
} as const;
