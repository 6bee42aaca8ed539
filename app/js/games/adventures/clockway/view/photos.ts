// The wall of people, one picture after the other, as brown as they were brought from the photographer.
import { Buf, still } from '../../kit/paint/buffer.ts';
import { largeFont } from '../../kit/paint/font.ts';
import { PAL0 } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, dith } from '../../kit/paint/tools.ts';
import type { CloseupPainter, Pose } from '../../kit/records.ts';
import { C } from '../palette.ts';
import { paintBench } from './bench.ts';
import { paintBicycle } from './bicycle.ts';
import { costumes } from './cast.ts';
import { clock, dfill, pine, sign } from './fixtures.ts';

const [wide, high] = [400, 264];
/**
 * The floor starts at this row. People stand 14 rows further down, at 240, and so on the floor and
 * not on its edge.
 */
const ground = 226;
/**
 * Each person gets a pen of their own on the same buffer, so the caller's origin and scale stay as
 * they are. The pose is spread last and can override the direction 's'. An id without a costume
 * throws here, since the exclamation mark checks nothing at run time.
 */
const person = (P: Pen, id: string, x: number, size = 1, pose: Pose = {}): void =>
  costumes[id]!.draw(new Pen(P.b, x, ground + 14, size), { dir: 's', ...pose });

type Paint = (P: Pen, isChanged: boolean) => void;
const outdoors = (P: Pen): void => {
  // Brightest at the top middle with 0.95, and darker downwards and to both sides: at x 0 and y
  // 226 about 0.48 is left.
  dfill(P.b, [0, 0, wide, ground], C.snow, (x, y) => 0.95 - y / 700 - Math.abs(x - 200) / 1400);
  // Six mounds stand 70 apart, with heights that depend on x. A remainder keeps its sign, so x -20
  // gives -2 and a low mound of 16, while x 50 gives 2 and one of 52.
  for (let x = -20; x < wide; x += 70)
    P.part(P.ell(x + 30, ground, 60, 34 + (x % 3) * 9), C.grey, { b: 3, ol: 0, sh: 0, hi: 0 });
  dfill(P.b, [0, ground, wide, high], C.grey, (x, y) => 0.5 + ((x * 7 + y * 13) % 11) / 90);
};
const studio = (P: Pen): void => {
  // A lamp's glow around 200 and 110: 0.72 there, about 0.28 in the upper left corner.
  dfill(P.b, [0, 0, wide, high], C.grey, (x, y) => 0.72 - Math.hypot(x - 200, y - 110) / 520);
  P.part(P.rect(0, ground, wide, 40), C.grey, { b: 1, ol: 0 });
};

/** In the order in which they hang; some have changed since somebody has been there. */
const photos: readonly Paint[] = [
  (P) => {
    outdoors(P);
    person(P, 'brelda', 130, 0.8);
    for (const x of [210, 226, 282, 298]) P.part(P.cap(x, 190, x, 238, 6, 5), C.snow, { b: 3 });
    // The body is painted after the legs and reaches down to y 204, which hides their tops at 190.
    P.part(P.cap(216, 178, 292, 178, 26), C.snow, { b: 4 });
    for (const [x, y, r] of [
      [230, 170, 11],
      [262, 184, 14],
      [292, 168, 9],
    ] as const)
      P.part(P.ell(x, y, r, r * 0.8), C.raven, { b: 1, ol: 0 });
    P.part(P.ell(196, 148, 17, 21).or(P.ell(178, 140, 9, 5), P.ell(214, 140, 9, 5)), C.snow, { b: 4 });
    P.part(P.ell(196, 162, 11, 8), C.grey, { b: 3 });
    for (const x of [189, 203]) P.dot(x, 144, 3, 3, C.raven[0]!);
  },
  (P, isChanged) => {
    outdoors(P);
    for (const [x, h] of [
      [160, 56],
      [240, 60],
    ] as const)
      pine(P, x, 240, h, C.green);
    // The trees stay in both states. The two people stand 116 units left and right of the middle.
    if (isChanged) {
      person(P, 'brelda', 84, 1.4);
      person(P, 'vornel', 316, 1.4);
    } else P.part(P.rect(270, 222, 24, 18).or(P.cap(294, 226, 306, 216, 2)), C.steel, { b: 3 });
  },
  (P) => {
    studio(P);
    person(P, 'guard31', 200, 1.6);
    P.part(P.ell(176, 40, 13, 17), C.snow, { b: 4 });
    P.part(P.cap(178, 26, 226, 22, 5), C.snow, { b: 4 });
    for (let x = 180; x < 230; x += 12) P.part(P.ell(x, 112, 4, 4), C.gold, { b: 4 });
  },
  (P) => {
    outdoors(P);
    person(P, 'brelda', 130, 1.4);
    paintBicycle(new Pen(P.b, 264, 244, 1.9));
  },
  (P, isChanged) => {
    studio(P);
    P.part(P.path('M110 264 Q112 130 176 116 L224 116 Q288 130 290 264 Z'), C.raven, { b: 1 });
    P.part(P.poly([186, 116, 214, 116, 208, 160, 192, 160]), C.snow, { b: 4 });
    // Six curls, three on each side, become one shape with the hair. The face is painted over it
    // and covers their inner edges.
    const curls = [70, 90, 110].flatMap((y) => [-1, 1].map((way) => P.ell(200 + way * 30, y, 13, 13)));
    P.part(P.ell(200, 52, 36, 24).or(...curls), C.snow, { b: 3 });
    P.part(P.ell(200, 80, 24, 34), C.skin, { b: 3 });
    for (const way of [-1, 1]) {
      P.part(P.cap(200 + way * 5, 68, 200 + way * 16, 63, 2), C.grey, { b: 1, ol: 0 });
      P.dot(199 + way * 10, 74, 3, 3, C.raven[0]!);
    }
    P.part(P.cap(191, 100, 209, 100, 1.4), C.maroon, { b: 1, ol: 0 });
    // The holes look strewn but are computed, so they fall the same way each time. Hole 3 lands at
    // x 141 and y 189, because 141 % 134 is 7 and 93 % 80 is 13.
    if (isChanged)
      for (let hole = 0; hole < 16; hole++)
        P.part(P.ell(134 + ((hole * 47) % 134), 176 + ((hole * 31) % 80), 3 + (hole % 3), 3), C.snow, { b: 4, ol: 0 });
  },
  (P, isChanged) => {
    studio(P);
    person(P, 'beckel', 200, 1.3);
    if (isChanged) {
      sign(P, 'БАНК', 200, 14, C.raven[0]!, true);
      P.part(P.rect(222, 150, 20, 16).or(P.ell(243, 157, 6, 5)), C.snow, { b: 4 });
    } else {
      P.part(P.path('M184 52 L187 34 Q200 28 213 34 L216 52 Z'), C.cream, { b: 4 });
      P.part(P.ell(200, 53, 27, 5), C.cream, { b: 3 });
    }
  },
  (P, isChanged) => {
    studio(P);
    person(P, 'baldry', 200, 1.3);
    if (isChanged) {
      // Bowl and handle lie level on three slanting strokes after the change; before it they stand
      // upright.
      P.part(P.ell(244, 96, 11, 7).or(P.cap(252, 96, 282, 90, 2.4)), C.steel, { b: 4 });
      for (const x of [240, 250, 262]) P.line(x, 101, x - 2, 108, C.raven[0]!);
    } else P.part(P.cap(248, 90, 242, 170, 3).or(P.ell(249, 80, 14, 10)), C.steel, { b: 4 });
  },
  (P) => {
    // Nobody is in this one: a pale speckled sheet with the Russian words for "place taken".
    dfill(P.b, [0, 0, wide, high], C.snow, (x, y) => 0.86 + ((x * 3 + y * 5) % 13) / 160);
    sign(P, 'место занято', 200, 124, C.grey[3]!);
  },
  (P, isChanged) => {
    outdoors(P);
    for (let x = 30; x < 380; x += 62) P.part(P.rect(x, 0, 26, ground), C.snow, { b: 4 });
    costumes.woffle!.draw(new Pen(P.b, 190, 240, 2), { dir: 'e' });
    if (!isChanged) return;
    P.part(P.ell(228, 190, 11, 11), C.gold, { b: 4 });
    sign(P, '1986', 228, 186, C.raven[0]!);
  },
  (P, isChanged) => {
    outdoors(P);
    for (const x of [30, 372]) pine(P, x, 236, 150, C.green);
    const all = isChanged
      ? ['guard31', 'brelda', 'sulko', 'baldry', 'beckel']
      : ['guard31', 'brelda', 'beckel', 'baldry'];
    for (const [at, id] of all.entries()) {
      // The row is centred whatever its length: five people stand at 68, 134, 200, 266 and 332,
      // four at 101, 167, 233 and 299.
      const x = 200 + (at - (all.length - 1) / 2) * 66;
      person(P, id, x, 1.2);
      P.part(P.rect(x + 17, 140, 10, 15), C.snow, { b: 4 });
    }
  },
  (P) => {
    outdoors(P);
    person(P, 'vornel', 160, 1.4);
    person(P, 'brelda', 300, 1.4, { dir: 'w' });
    P.part(P.poly([104, 116, 216, 108, 220, 178, 108, 186]), C.snow, { b: 4 });
    clock(P, 162, 147, 24, C.steel, 0.27);
  },
  (P) => {
    outdoors(P);
    paintBench(new Pen(P.b, 200, 246, 1.9), 0, 0);
  },
];

/**
 * Fade picks from this list by brightness, so the entries have to stay in order from dark to
 * light.
 */
const sepia = [C.wood[0]!, C.wood[1]!, C.wood[2]!, C.tan[2]!, C.tan[3]!, C.cream[3]!, C.cream[4]!];
/** What light and acid leave of all colours. */
function fade(b: Buf): void {
  for (let y = 0; y < b.h; y++)
    for (let x = 0; x < b.w; x++) {
      // The palette holds red, green and blue one after the other, so colour n starts at entry 3n.
      const colour = b.px[y * b.w + x]! * 3;
      const light = (0.3 * PAL0[colour]! + 0.59 * PAL0[colour + 1]! + 0.11 * PAL0[colour + 2]!) / 255;
      // Light 0.6 gives step 3.6, and dithering then chooses between tones 3 and 4. The cap keeps
      // the whole part at 5 or below, so adding one cannot run past the last tone, number 6.
      const step = Math.min(0.999, light) * (sepia.length - 1);
      b.px[y * b.w + x] = sepia[Math.floor(step) + (dith(x, y, step % 1) ? 1 : 0)]!;
    }
}

const kept = new Map<string, Buf>();
/**
 * The buffer handed back is the kept one itself. Callers must copy from it, as painting on it
 * would alter the picture for good.
 */
function hung(index: number, isChanged: boolean): Buf {
  const name = `${index}${isChanged}`;
  let made = kept.get(name);
  if (made) return made;
  made = new Buf(640, 480);
  dfill(made, [0, 0, 640, 480], C.salmon, (x, y) => 0.34 + (Math.floor(x / 24) % 2 ? 0.06 : 0) - y / 2600);
  const P = new Pen(made);
  P.part(P.rect(92, 20, 456, 322), C.gold, { b: 2 });
  P.part(P.rect(102, 30, 436, 302), C.gold, { b: 3 });
  const photo = new Buf(wide, high);
  // An index without a picture, NaN included, paints nothing; the empty photograph is still faded,
  // framed and kept.
  photos[index]?.(new Pen(photo), isChanged);
  // Fading comes before the photograph is put into its frame, so that wallpaper and gilding keep
  // their colours.
  fade(photo);
  // This leaves a mount of 18 units at the sides and 19 above and below, inside the inner gold.
  blit(made, photo, 120, 49);
  kept.set(name, made);
  return made;
}
/** A long letter, on which somebody's elbow has lain for three hours. */
const sheet = still(
  (b) => {
    // Halving x makes each dark joint two columns wide, and the joints repeat every 74 columns: 0
    // and 1, then 74 and 75.
    dfill(b, [0, 0, 640, 480], C.oak, (x, y) => 0.3 + ((x >> 1) % 37 === 0 ? -0.12 : 0) - y / 3000);
    const P = new Pen(b);
    P.part(P.poly([124, 14, 520, 6, 528, 470, 116, 476]), C.cream, { b: 4 });
    // Fifteen rules, from y 62 to 398. Their spacing of 24 is also the row height in
    // letterCloseup, and both must change together.
    for (let y = 62; y < 400; y += 24) P.line(140, y, 504, y - 2, C.cream[3]!);
    P.part(P.ell(478, 436, 21, 20), C.red, { b: 2 });
    P.part(P.ell(478, 436, 11, 14), C.red, { b: 1 });
  },
  640,
  480,
);
/**
 * The text is drawn on the frame after the copy and not on the sheet, which is there to be used
 * again for the next letter.
 */
export const letterCloseup: CloseupPainter = (frame, _game, { text = '' }) => {
  frame.px.set(sheet().px);
  for (const [row, line] of largeFont.wrap(String(text), 356).entries())
    largeFont.draw(frame, line, 144, 46 + row * 24, C.navy[1]!, 0);
};

/**
 * The parameters arrive loosely typed. A missing isChanged counts as false, but any text that is
 * not empty, even 'false', counts as true.
 */
export const photoCloseup: CloseupPainter = (frame, _game, { index, isChanged }) =>
  void frame.px.set(hung(Number(index), Boolean(isChanged)).px);
