/*
 * Lays out and paints the quiz hall, then hands it to placeSet as one place. The rects in quiz
 * serve both as data about the things and as the positions from which paint draws most of them.
 * paint works from back to front: wall, ceiling, floor, furniture, and light at the end. The desk
 * is a stand with its own small buffer and depth, and move adds the incense smoke to a frame from
 * the time alone, without stored particles.
 */
import { Buf } from '../../kit/paint/buffer.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, line, rectFill, vgrad } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, shadowUnder, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { spotlights } from './parts.ts';

export interface QuizLook {
  /** The guru's cards lie in their slot. */
  cards?: boolean;
}

/** A hall where every answer is followed by a question. The guru stands at (214, 152). */
export const quizPlan = {
  w: 320,
  floor: [[8, 142, 312, 142, 316, 195, 4, 195]],
  blocks: [],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
/**
 * Shifting a rect shifts what paint draws from it, but not everything follows: the desk's picture,
 * the feet of the wheel's legs and the start of the smoke have fixed coordinates of their own.
 */
export const quiz = {
  door: at(14, 62, 32, 76, 32, 146),
  gong: at(56, 62, 40, 78, 78, 150),
  question: at(106, 28, 60, 84, 136, 150),
  /** Whoever plays stands behind it. */
  desk: at(110, 118, 44, 44, 132, 170),
  slot: at(244, 112, 26, 30, 244, 154, 'e'),
  wheel: at(270, 34, 46, 60, 286, 152),
  cushion: at(196, 142, 40, 14, 190, 160, 'e'),
  incense: at(172, 104, 14, 34, 180, 148),
};

function paint(buf: Buf, { cards }: QuizLook): void {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 140), [C.night[0], C.blue[0], C.blue[1], C.teal[2]], 0, 140, 0.1, 0.95);
  // Question marks as far as one can doubt.
  for (let mark = 0; mark < 16; mark++) {
    // Two rows of eight, the second moved 18 pixels right and 44 down. Mark 9, for example, stands
    // at x = 8 + 41 + 18 = 67. The hash lets heights differ, yet gives the same wall at each
    // painting.
    const [x, y] = [8 + (mark % 8) * 41 + (mark > 7 ? 18 : 0), 26 + (mark > 7 ? 52 : 8) + hash(mark, 1, 4) * 14];
    const ink = C.blue[1];
    for (const [dx, dy, w, h] of [
      [0, 0, 7, 2],
      [6, 2, 2, 4],
      [3, 5, 4, 2],
      [3, 7, 2, 3],
      [3, 12, 2, 2],
    ] as const)
      rectFill(buf, Math.round(x + dx), Math.round(y + dy), w, h, ink);
  }
  // Has to follow the gradient, since the ceiling is painted over its top twelve rows.
  spotlights(buf, pen, 320, 80, 12);
  for (let y = 140; y < 200; y++)
    for (let x = 0; x < 320; x++) {
      // Dividing x by 5 and y by 1.3 flattens the rings, so they seem to lie on the floor around
      // (170, 170). At (200, 170) far is 6, an odd ring and blue; at (230, 170) it is 12, an even
      // ring and navy.
      const far = Math.hypot((x - 170) / 5, (y - 170) / 1.3);
      buf.set(x, y, (Math.floor(far / 6) % 2 ? C.blue : C.navy)[y < 146 ? 0 : 1]);
    }
  rectFill(buf, 0, 139, 320, 2, C.sky[2]);

  const [dx, dy, dw, dh] = quiz.door.rect;
  thing(pen, pen.rect(dx - 3, dy - 3, dw + 6, dh + 3), C.grey, { b: 2, sh: 0 });
  thing(pen, pen.rect(dx, dy, dw, dh), C.blue, { b: 3 });
  thing(pen, pen.ell(dx + dw - 4, dy + 38, 1.6, 1.6), C.gold, { b: 3 });

  const [gx, gy] = quiz.gong.rect;
  for (const x of [2, 36]) thing(pen, pen.rect(gx + x, gy + 2, 3, 76), C.red, { b: 2, sh: 0 });
  thing(
    pen,
    pen.path(
      `M${gx - 4} ${gy + 4} Q${gx + 20} ${gy - 3} ${gx + 45} ${gy + 4} L${gx + 45} ${gy + 7} L${gx - 4} ${gy + 7} Z`,
    ),
    C.red,
    { b: 3, sh: 0 },
  );
  for (const x of [12, 28]) line(buf, gx + x, gy + 7, gx + x, gy + 18, C.gold[1]);
  thing(pen, pen.ell(gx + 20, gy + 34, 16, 17), C.gold, { b: 2 });
  thing(pen, pen.ell(gx + 20, gy + 34, 9, 10), C.gold, { b: 3, sh: 0 });

  const [qx, qy] = quiz.question.rect;
  // Painted before the question mark, so that the glow lies on the wall behind it.
  pool(buf, qx + 30, qy + 38, 60, 58, 0.8);
  // An ellipse loses its middle and then its lower left part, which leaves the hook; the stem is
  // joined to it below so that both get one shared outline.
  const curl = pen
    .ell(qx + 30, qy + 22, 26, 22)
    .minus(pen.ell(qx + 30, qy + 22, 12, 9))
    .minus(pen.rect(qx, qy + 20, 28, 30));
  thing(pen, curl.or(pen.poly([qx + 23, qy + 34, qx + 37, qy + 32, qx + 37, qy + 56, qx + 23, qy + 56])), C.yellow, {
    b: 3,
  });
  thing(pen, pen.ell(qx + 30, qy + 70, 9, 9), C.yellow, { b: 3 });

  const [wx, wy] = quiz.wheel.rect;
  // The legs come before the disc, which then hides their upper ends.
  for (const x of [10, 32]) thing(pen, pen.cap(wx + 23, wy + 24, wx + x, 138, 1.6, 2), C.oak, { b: 2, sh: 0 });
  const disc = thing(pen, pen.ell(wx + 23, wy + 24, 22, 22), C.gold, { b: 2 });
  disc.each((x, y) => {
    const [ux, uy] = [x - wx - 23, y - wy - 24];
    // The angle becomes a share from 0 to 1 and then one of eight sectors: straight right of the
    // hub gives 0.5 and sector 4. An angle of exactly pi gives 8, which the remainder folds back
    // to 0. Stopping at radius 19 leaves a gold rim.
    if (Math.hypot(ux, uy) < 19) buf.set(x, y, C.cycle[Math.floor(((Math.atan2(uy, ux) / Math.PI + 1) / 2) * 8) % 8]!);
  });
  thing(pen, pen.ell(wx + 23, wy + 24, 4, 4), C.gold, { b: 3 });
  thing(pen, pen.poly([wx + 19, wy - 4, wx + 27, wy - 4, wx + 23, wy + 5]), C.red, { b: 3, sh: 0 });

  const [sx, sy] = quiz.slot.rect;
  shadowUnder(buf, sx + 13, sy + 31, 16, 3);
  thing(
    pen,
    pen.path(`M${sx + 2} ${sy + 30} L${sx + 5} ${sy + 8} L${sx + 21} ${sy + 8} L${sx + 24} ${sy + 30} Z`),
    C.mint,
    { b: 2 },
  );
  thing(pen, pen.rect(sx, sy + 2, 26, 8), C.mint, { b: 3, sh: 0 });
  rectFill(buf, sx + 5, sy + 5, 16, 2, C.black);
  // Each card starts a pixel lower and is a pixel shorter than the one before, so all three end at
  // sy + 5, where the black slit begins.
  if (cards)
    for (const [at2, x] of [6, 9, 12].entries())
      thing(pen, pen.rect(sx + x, sy - 5 + at2, 9, 10 - at2), C.cream, { b: 4, sh: 0 });

  const [ix, iy] = quiz.incense.rect;
  thing(pen, pen.rect(ix + 2, iy + 16, 10, 18), C.wood, { b: 2 });
  thing(
    pen,
    pen.path(
      `M${ix} ${iy + 10} L${ix + 14} ${iy + 10} Q${ix + 12} ${iy + 17} ${ix + 7} ${iy + 17} Q${ix + 2} ${iy + 17} ${ix} ${iy + 10} Z`,
    ),
    C.gold,
    { b: 2 },
  );
  for (const x of [4, 9]) line(buf, ix + x, iy + 10, ix + x + (x > 5 ? 2 : -1), iy, C.orange[2]);
  const [cx, cy] = quiz.cushion.rect;
  thing(pen, pen.ell(cx + 20, cy + 8, 20, 6), C.orchid, { b: 2 });
  for (const x of [1, 39]) thing(pen, pen.ell(cx + x, cy + 9, 2, 2), C.gold, { b: 3 });
  // Light and vignette come last to act on the finished background. The desk is painted into
  // another buffer and is not touched by them.
  pool(buf, 170, 166, 110, 28, 0.8);
  vignette(buf, 1.4, 165, 110);
}

/** A button that is always wrong; the picture begins at (106, 112). */
function desk(): Buf {
  const buf = new Buf(54, 54);
  // The shift lets the shapes use the hall's coordinates; it must match the x and y of the stand
  // below.
  const pen = new Pen(buf, -106, -112);
  pen.part(pen.path('M114 126 L150 126 L146 162 L118 162 Z'), C.blue, { b: 2 });
  pen.part(pen.rect(110, 120, 44, 7), C.gold, { b: 3, sh: 1 });
  pen.part(pen.ell(132, 119, 7, 3), C.grey, { b: 2 });
  pen.part(pen.ell(132, 117, 5, 3.4), C.red, { b: 3 });
  // bigText writes to the buffer and knows nothing of the pen's shift: (26, 26) here is (132, 138)
  // in the hall.
  bigText(buf, '0', 26, 26, 2, C.yellow[4], C.white, 1);
  return buf;
}

export const quizSet = placeSet<QuizLook, typeof quizPlan>(quizPlan, {
  paint,
  stands: [{ id: 'desk', x: 106, y: 112, depth: 162, paint: desk }],
  move(frame, time, camX) {
    for (const [at2, x] of [175, 183].entries())
      for (let puff = 0; puff < 8; puff++) {
        // Age runs from 0 to 1 and starts over every four units of time, with the eight puffs an
        // eighth apart so that the column has no gaps. At age 0.5 a puff is 23 pixels up and sways
        // by up to 4.5; the two sticks are slightly out of step.
        const age = (time * 0.25 + puff / 8 + at2 * 0.06) % 1;
        frame.set(x + Math.sin(age * 9 + at2 * 2) * (2 + age * 5) - camX, 103 - age * 46, C.lilac[age < 0.5 ? 4 : 3]);
      }
  },
});
