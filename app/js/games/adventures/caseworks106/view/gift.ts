/*
 * Builds the souvenir shop in layers. The walls and the goods are painted without a clock, the
 * counter is a stand with a depth of its own, and the door lamps and the case are drawn afresh
 * from the game's flags and time. The floor plan, the places to click and the painting share one
 * set of room coordinates but repeat the numbers, so a thing that moves must be moved in each of
 * them.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { grad, hash, rectFill } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { boards, pool, shadowUnder, textCentred, thing, vignette, wallpaper } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import type { Drawable } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { BOW, caseArt, earth, goggles, leaf, spork, stars } from './props.ts';

/**
 * The block is cut out of the floor where the counter stands, down to y 164.
 */
const plan = {
  w: 320,
  floor: [[34, 142, 306, 142, 316, 194, 10, 194]],
  blocks: [[206, 130, 320, 130, 320, 164, 206, 164]],
  depth: [138, 0.95, 194, 1.1],
} satisfies Plan;

/**
 * Four numbers for the box and two for the spot to stand on. The spot has to be on the floor and
 * clear of the block: the counter's is at y 174, below the edge at 164.
 */
export const gift = {
  door: at(18, 54, 44, 84, 50, 150),
  stand: at(156, 82, 30, 56, 171, 156),
  magnets: at(76, 46, 32, 40, 92, 148),
  postcards: at(112, 88, 30, 50, 126, 150),
  rocks: at(72, 112, 34, 26, 92, 150),
  counter: at(208, 120, 110, 44, 216, 174),
  radio: at(282, 102, 26, 18, 276, 176),
  helmet: at(196, 44, 26, 26, 200, 150),
  spork: at(110, 46, 40, 14, 130, 150),
  leaf: at(126, 62, 20, 20, 136, 150),
  goggles: at(150, 42, 34, 20, 164, 150),
} as const;

const star = ['..#..', '.###.', '#####', '.#.#.'];

function paint(buf: Buf): void {
  const pen = new Pen(buf);
  wallpaper(buf, pen.rect(0, 0, 320, 140), C.teal, 1, 18, star);
  boards(buf, 138, C.steel, { base: 1, wide: 30 });
  rectFill(buf, 0, 134, 320, 5, C.teal[0]);
  // A window to outside, where it is for nothing.
  thing(pen, pen.ell(264, 62, 33, 27), C.steel, { b: 3 });
  // This shape is also the stencil for the sky, the stars and the ground, so none of them spills
  // over the steel. The Earth is not cut; it is small enough to fit, its left edge at 244 against
  // 236 for the glass.
  const pane = pen.ell(264, 62, 28, 22);
  // Shifting by two gives sixteen neighbouring pixels the same value, so the dark comes out in
  // patches of four by four.
  grad(buf, pane, [C.black, C.night[0], C.night[1]], (x, y) => 0.3 + hash(x >> 2, y >> 2, 3) * 0.3);
  stars(buf, pane, 4, 60);
  earth(pen, 252, 56, 8);
  const ground = pen.rect(230, 74, 70, 20).and(pane);
  grad(buf, ground, C.stone, (x, y) => 0.7 - (y - 74) / 40 + hash(x, y, 2) * 0.15);
  // The door, and the frame that knows whom to search.
  thing(pen, pen.rect(14, 46, 52, 94), C.grey, { b: 3 });
  thing(pen, pen.rect(22, 54, 36, 86), C.navy, { b: 2 });
  thing(pen, pen.ell(40, 76, 9, 9), C.sky, { b: 2, sh: 0 });
  pen.dot(52, 100, 3, 5, C.gold[4]);
  thing(pen, pen.rect(74, 44, 36, 44), C.grey, { b: 4, sh: 0 });
  for (let row = 0; row < 4; row++)
    for (let column = 0; column < 3; column++) {
      // A step to the right moves two colours on and a step down three, so magnets side by side or
      // one above the other differ. Row 1, column 2 gives 7 % 7 = 0.
      const ramp = BOW[(row * 3 + column * 2) % 7]!;
      const [x, y] = [78 + column * 10, 48 + row * 10];
      pen.part(column % 2 ? pen.rect(x, y, 7, 6) : pen.ell(x + 3.5, y + 3, 3.6, 3.6), ramp, {
        b: 3,
        sh: 0,
        ol: ramp[0]!,
      });
    }
  // Stones like those outside, but with a price.
  thing(pen, pen.poly([70, 122, 108, 122, 104, 140, 74, 140]), C.oak, { b: 2 });
  // The heap comes from the remainder by three: heights 119, 116, 113 and round again, each with
  // its own brightness.
  for (let stone = 0; stone < 9; stone++)
    thing(pen, pen.ell(76 + stone * 3.6, 119 - (stone % 3) * 3, 4, 3), C.stone, { b: 2 + (stone % 3), sh: 0 });
  thing(pen, pen.rect(126, 86, 2, 54), C.grey, { b: 2, sh: 0 });
  for (let row = 0; row < 3; row++)
    for (const side of [-1, 1]) {
      // The cards hang on either side of the pole at 126 to 128: the left ones end at 125 and the
      // right ones begin at 129.
      thing(pen, pen.rect(side < 0 ? 112 : 129, 90 + row * 15, 13, 11), row % 2 ? C.sky : C.cream, { b: 3, sh: 0 });
      pen.part(pen.ell((side < 0 ? 112 : 129) + 6, 97 + row * 15, 4, 3), C.stone, flat(3));
    }
  thing(pen, pen.rect(120, 139, 14, 3), C.grey, { b: 1, sh: 0 });
  // The pride of the house stands on a column.
  shadowUnder(buf, 171, 140, 16, 3);
  thing(pen, pen.rect(162, 106, 18, 34), C.cream, { b: 3 });
  // The top of the slab, y 100, is where giftSprites sets the case down. It is not painted here
  // because it can be taken.
  thing(pen, pen.rect(158, 100, 26, 7), C.cream, { b: 4 });
  thing(pen, pen.rect(160, 136, 22, 5), C.cream, { b: 2 });
  // What people have left behind, and what they miss.
  spork(pen, 112, 55, 147, 51);
  thing(pen, pen.rect(127, 63, 18, 18), C.oak, { b: 3 });
  rectFill(buf, 130, 66, 12, 12, C.cream[4]);
  leaf(pen, 136, 72, 0.9);
  thing(pen, pen.rect(166, 44, 2, 5), C.grey, { b: 3, sh: 0 });
  goggles(pen, 167, 53, 1.4);
  // A helmet that should be worn.
  thing(pen, pen.rect(196, 70, 26, 3), C.oak, { b: 3, sh: 0 });
  thing(pen, pen.ell(209, 58, 11.5, 11.5), C.grey, { b: 5 });
  thing(pen, pen.ell(211, 59, 8, 7), C.gold, { b: 2 });
  pen.dot(206, 55, 4, 2, C.gold[4]);
  thing(pen, pen.rect(126, 18, 76, 16), C.navy, { b: 2 });
  textCentred(buf, 'ВСЁ О ЛУНЕ', 164, 21, C.yellow[4]);
  // Light and shade come after the goods, so that they fall on them too.
  pool(buf, 171, 110, 44, 44, 0.9);
  vignette(buf, 1.3, 168, 104);
}

function counter(): Buf {
  const buf = new Buf(120, 76);
  // The pen is moved by -200, -92 so that the counter can be written in room coordinates: 210, 126
  // lands at 10, 34 in this small buffer. The stand below puts it back with the same two numbers,
  // and they must agree.
  const pen = new Pen(buf, -200, -92);
  pen.part(pen.rect(210, 126, 108, 40), C.oak, { b: 2 });
  for (let x = 222; x < 316; x += 22) pen.part(pen.rect(x, 132, 16, 28), C.oak, { b: 1, sh: 0, hi: 1, ol: C.oak[0] });
  pen.part(pen.rect(205, 120, 115, 8), C.oak, { b: 4 });
  // His sandwich, and a radio that hears the weather.
  pen.part(pen.ell(228, 119, 10, 3), C.sky, { b: 4, sh: 0 });
  pen.part(pen.poly([220, 118, 236, 118, 228, 109]), C.sand, { b: 4, sh: 0 });
  pen.line(222, 117, 234, 117, C.green[3]);
  pen.part(pen.rect(284, 106, 24, 15), C.red, { b: 2 });
  pen.part(pen.ell(291, 113, 4, 4), C.grey, { b: 3, sh: 0 });
  pen.dot(298, 110, 7, 2, C.lamp);
  pen.line(304, 106, 312, 94, C.grey[4]);
  return buf;
}

export const giftSet = placeSet<object, typeof plan>(plan, {
  paint,
  stands: [{ id: 'counter', x: 200, y: 92, depth: 162, paint: counter }],
});

export function giftSprites({ flags, visit, time }: Game): Drawable[] {
  // The visit holds the time at which the alarm ends. Without one it counts as 0, and the clock is
  // past that.
  const isAlarm = time < Number(visit.alarmT ?? 0);
  return [
    {
      y: 1,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // The frame of the door: it looks, and sometimes it shouts.
        const isLit = isAlarm && Math.floor(time * 8) % 2 === 0;
        for (const y of [58, 72, 86, 100, 114])
          for (const x of [16, 61]) pen.dot(x, y, 3, 5, isLit ? C.ledR : isAlarm ? C.red[1] : C.ledG);
        pen.part(pen.ell(40, 44, 7, 5), C.red, { b: isLit ? 4 : 1, sh: 0 });
        if (!flags.caseTaken) caseArt(pen, 171, 100);
      },
    },
  ];
}
