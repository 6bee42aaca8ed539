// Whoever speaks is seen near: head and shoulders in a box, 100 units wide and 112 high.
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import type { Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash } from '../../kit/paint/tools.ts';
import type { Game } from '../../kit/stage/game.ts';
import { C } from '../palette.ts';
import { starAt } from './cast.ts';

/**
 * The coordinates below are written for this size. The middle of the face is x 50, and most pairs
 * are mirrored about it with a factor of -1 and 1.
 */
export const PW = 100;
export const PH = 112;
export type Face = 'neutral' | 'smile' | 'worried' | 'angry';
/**
 * What changes from moment to moment, whereas PortraitLook holds what belongs to a character. Both
 * may name a face: the one given here wins, then the one of the look, then 'neutral'.
 */
interface State {
  talk?: boolean;
  blink?: boolean;
  face?: Face | undefined;
}
type Painter = (P: Pen) => void;
/**
 * Everything is optional, and an empty look still gives a plain head. Portrait calls the four
 * painters in the order behind, clothes, front, hair, with the neck, ears, head and features in
 * between. What must lie over the chin or mouth therefore belongs in front or hair, not in
 * clothes.
 */
export interface PortraitLook {
  skin?: Ramp;
  iris?: Ramp;
  eyeY?: number;
  eyeK?: number;
  sharp?: boolean;
  lips?: number;
  face?: Face;
  behind?: Painter;
  clothes?: Painter;
  front?: Painter;
  hair?: Painter;
}

const skinOf = ({ skin = C.skin }: PortraitLook): Ramp => skin;
/**
 * Brows, nose and mouth are measured from this line, so the features move together. At 52 the
 * brows are at 43 and the mouth at 73.
 */
const eyeLine = ({ eyeY = 52 }: PortraitLook): number => eyeY;

// ── The face ──

export function eyes(P: Pen, { blink }: State, look: PortraitLook): void {
  const [skin, y, k] = [skinOf(look), eyeLine(look), look.eyeK ?? 1];
  for (const x of [39, 61]) {
    // A closed eye is a single sagging stroke. The rest is skipped, and eyeK has no influence on
    // it.
    if (blink) {
      P.curve(`M${x - 5} ${y} Q${x} ${y + 2} ${x + 5} ${y}`, skin[0]!);
      continue;
    }
    P.part(P.ell(x, y, 5.2 * k, 3.4 * k), C.eye, { b: 4, sh: 0, hi: 0, ol: skin[0]! });
    // Each iris sits 0.4 outwards from the middle of its eye, at x 38.6 and 61.4.
    const [ix, iy] = [x + (x < 50 ? -0.4 : 0.4), y + 0.3];
    P.part(P.ell(ix, iy, 2.6 * k, 2.9 * k), look.iris ?? C.wood, flat(2));
    // The pupil does not grow with eyeK, so large eyes show more iris: at 1.25 the iris is 3.25
    // wide from its centre, the pupil still 1.2.
    P.part(P.ell(ix, iy + 0.1, 1.2, 1.4), [C.pupil], flat(0));
    P.px(ix - 1, y - 1, C.snow[4]);
    // The upper lid comes last, over the edge of the white. It arches with eyeK, so it keeps
    // fitting eyes of other sizes.
    P.curve(`M${x - 6} ${y - 1} Q${x} ${y - 5.5 * k} ${x + 6} ${y - 1}`, skin[0]!);
  }
}
function brows(P: Pen, face: Face, look: PortraitLook): void {
  const [skin, y] = [skinOf(look), eyeLine(look) - 9];
  // Offsets for the inner and outer ends of the brows; a positive one lowers the end. On the usual
  // eye line an angry brow runs from 47 inside up to 41 outside, a worried one from 40 down to 45.
  const [inner, outer] = { neutral: [0, 0], smile: [-2, -1], worried: [-3, 2], angry: [4, -2] }[face] as [
    number,
    number,
  ];
  // Each brow is drawn twice, one unit apart, to make it thicker than a single stroke.
  for (const way of [-1, 1])
    for (const thick of [0, 1])
      P.curve(
        `M${50 + way * 5} ${y + inner + thick} Q${50 + way * 11} ${y - 2 + thick} ${50 + way * 17} ${y + outer + thick}`,
        skin[0]!,
      );
}
export function nose(P: Pen, look: PortraitLook): void {
  const [skin, n] = [skinOf(look), eyeLine(look)];
  // A sharp nose is a filled shape and replaces the two soft strokes below.
  if (look.sharp) {
    P.part(P.path(`M50 ${n + 1} L46 ${n + 15} Q50 ${n + 17} 54 ${n + 14} Z`), skin, {
      b: 3,
      sh: 0,
      hi: 1,
      ol: skin[1]!,
    });
    return;
  }
  P.curve(`M51 ${n + 1} Q49 ${n + 8} 52 ${n + 12}`, skin[1]!);
  P.curve(`M46 ${n + 12} Q49 ${n + 15} 54 ${n + 12}`, skin[1]!);
}
export function mouth(P: Pen, { talk, face = 'neutral' }: State, look: PortraitLook): void {
  const [skin, m] = [skinOf(look), eyeLine(look) + 21];
  // Talking goes before mood: the open mouth is the same for every face, and the lips are left out
  // with it.
  if (talk) {
    P.part(P.ell(50, m, 6, 4), C.maroon, { b: 1, sh: 0, hi: 0, ol: skin[0]! });
    P.part(P.rect(46, m - 4, 8, 2), C.snow, flat(4));
    return;
  }
  if (face === 'smile') P.curve(`M43 ${m - 1} Q50 ${m + 5} 57 ${m - 1}`, skin[0]!);
  else if (face === 'worried' || face === 'angry') P.curve(`M44 ${m + 2} Q50 ${m - 2} 56 ${m + 2}`, skin[0]!);
  else P.curve(`M44 ${m} Q50 ${m + 1.5} 56 ${m}`, skin[0]!);
  P.line(47, m + 4, 53, m + 4, skin[2]!);
  // This is one colour and not a ramp, and a value of 0 counts as no lips.
  if (look.lips) P.curve(`M45 ${m} Q50 ${m - 1.5} 55 ${m}`, look.lips);
}

// ── The inventor ──

export function vornMane(P: Pen): void {
  // Twenty-three points run in a fan from one side over the crown to the other. With y growing
  // downwards, the middle point, at an angle of 1.5 pi, is the topmost.
  const points = Array.from({ length: 23 }, (_, i) => {
    const angle = Math.PI * (0.82 + (1.36 * i) / 22);
    const side = Math.abs(Math.cos(angle));
    // The hair reaches further at the sides than at the crown, because side is 1 there and 0 on
    // top. Odd points stick out as spikes and even ones stay near the head. The unevenness is
    // hashed from i and fixed numbers instead of drawn at random.
    const r = 1.18 + 0.32 * side + (i % 2 ? 0.2 + 0.22 * hash(i, 3, 7) : 0.08 * hash(i, 5, 7));
    return [50 + 25 * r * 1.08 * Math.cos(angle), 46 + 28 * r * 0.92 * Math.sin(angle)];
  }).flat();
  P.part(P.poly([...points, 82, 70, 18, 70]), C.snow, { b: 3 });
  // Nine strands spread from the parting. The middle one goes straight down at x 50; the first
  // starts at x 41.6, bends over 22 and ends at x 8 and y 44.
  for (let j = 0; j < 9; j++) {
    const x = 22 + 7 * j;
    const off = x - 50;
    P.curve(
      `M${50 + 0.3 * off} 20 Q${x} ${12 + 0.2 * Math.abs(off)} ${x + 0.5 * off} ${30 + 0.5 * Math.abs(off)}`,
      C.snow[1],
    );
  }
}
export function vornTufts(P: Pen): void {
  for (const s of [-1, 1]) {
    // The outer edge jumps between 40 and 33 units from the middle: on the right x is 90, 83, 90,
    // 83, 90, with y going from 38 to 62 in steps of 6.
    const zigzag = [0, 1, 2, 3, 4].flatMap((i) => [50 + s * (i % 2 ? 33 : 40), 38 + 6 * i]);
    P.part(P.poly([50 + 21 * s, 34, ...zigzag, 50 + 25 * s, 68, 50 + 23 * s, 52]), C.snow, { b: 3, sh: 0 });
    P.curve(`M${50 + 24 * s} 40 Q${50 + 32 * s} 50 ${50 + 30 * s} 62`, C.snow[1]);
  }
  for (const y of [24, 29]) P.curve(`M38 ${y} Q50 ${y - 3} 62 ${y}`, C.skin[2]);
}

// ── Clothes ──

const shoulders = (P: Pen, ramp: Ramp, from = 88): void =>
  void P.part(
    P.path(
      `M32 ${from} L68 ${from} Q92 ${from + 3} 99 ${from + 12} L99 112 L1 112 L1 ${from + 12} Q8 ${from + 3} 32 ${from} Z`,
    ),
    ramp,
    { b: 3 },
  );
/**
 * The flaps leave x 46 to 54 open at y 98. A necktie painted after the collar fills that gap.
 */
const collar = (P: Pen, ramp: Ramp): void => {
  for (const s of [-1, 1])
    P.part(P.poly([50 + s * 17, 86, 50 + s * 4, 98, 50 + s * 14, 104, 50 + s * 22, 90]), ramp, { b: 4 });
};
/**
 * At the lower edge the lapels begin at x 42 and 58, just outside a necktie, which there goes from
 * 43 to 57.
 */
const lapels = (P: Pen, ramp: Ramp): void => {
  for (const s of [-1, 1])
    P.part(P.poly([50 + s * 20, 87, 50 + s * 8, 112, 50 + s * 24, 112, 50 + s * 30, 92]), ramp, { b: 2 });
};
const necktie = (P: Pen, ramp: Ramp): void => {
  P.part(P.poly([45, 92, 55, 92, 53, 100, 47, 100]), ramp, { b: 3 });
  P.part(P.poly([47, 100, 53, 100, 57, 112, 43, 112]), ramp, { b: 3 });
};
const skinV = (P: Pen, ramp: Ramp): void => void P.part(P.poly([41, 86, 59, 86, 50, 104]), ramp, flat(3));
const vestHalves = (P: Pen, ramp: Ramp): void => {
  for (const s of [-1, 1])
    P.part(P.poly([50 + s * 22, 88, 50 + s * 12, 112, 50 + s * 42, 112, 50 + s * 38, 92]), ramp, { b: 3 });
};

// ── Hair and hats ──

const sideburns = (P: Pen, ramp: Ramp, b = 1): void => {
  // The strips start at y 30, under the brim of a hat, which reaches from 27 to 39. They have to
  // be painted before the hat so that it covers their upper ends.
  for (const s of [-1, 1])
    P.part(P.poly([50 + s * 21, 30, 50 + s * 27, 32, 50 + s * 26, 58, 50 + s * 22, 54]), ramp, { b });
};
const topHair = (P: Pen, ramp: Ramp, b = 3): void => {
  P.part(P.path('M23 50 Q18 14 46 12 Q80 6 78 50 L74 38 Q66 27 52 29 Q36 31 28 38 Z'), ramp, { b });
  // Strands are two steps darker than the hair's own b. The lower bound matters for b 1, which
  // would otherwise ask for entry -1.
  for (const x of [36, 46, 58]) P.curve(`M${x} 16 Q${x + 8} 20 ${x + 14} 30`, ramp[Math.max(0, b - 2)]!);
};
const hat = (P: Pen, crown: Ramp, band: Ramp, high = 8, bow = false): void => {
  P.part(P.path('M25 32 L28 8 Q40 -2 50 4 Q60 -2 72 8 L75 32 Z'), crown, { b: 3 });
  P.curve('M38 4 Q50 12 62 4', crown[1]!);
  // The band grows upwards from y 31: with a high of 8 it starts at 23, with 9 at 22. The brim is
  // painted next and covers its foot.
  P.part(P.rect(25, 31 - high, 50, high), band, flat(2));
  P.part(P.ell(50, 33, 40, 6), crown, { b: 3 });
  // Two triangles meet in a knot at x 70 and y 27.
  if (bow) for (const s of [-1, 1]) P.part(P.poly([70, 27, 70 + s * 8, 22, 70 + s * 8, 32]), band, { b: 3 });
};

// ── Everybody ──

const kettrin: PortraitLook = {
  iris: C.blue,
  face: 'smile',
  clothes(P) {
    shoulders(P, C.denim);
    P.part(P.poly([36, 87, 64, 87, 60, 112, 40, 112]), C.snow, flat(4));
    for (let x = 40; x < 62; x += 4) P.line(x, 90, x, 112, C.sky[3]);
    P.part(P.poly([43, 87, 57, 87, 50, 98]), C.maroon, flat(2));
    vestHalves(P, C.vest);
    for (let y = 94; y < 112; y += 6) for (const s of [-1, 1]) P.line(50 + s * 18, y, 50 + s * 38, y, C.vest[1]);
  },
  hair(P) {
    topHair(P, C.hair);
    P.part(P.path('M44 14 Q66 12 70 34 Q58 22 42 30 Z'), C.hair, { b: 4, sh: 0 });
  },
};
/**
 * Kept outside the table because beckelHat spreads it and replaces only the hair.
 */
const beckel: PortraitLook = {
  iris: C.green,
  face: 'worried',
  eyeK: 1.1,
  clothes(P) {
    shoulders(P, C.cream);
    vestHalves(P, C.wood);
    for (let y = 92; y < 112; y += 4) for (const s of [-1, 1]) P.line(50 + s * 18, y, 50 + s * 40, y, C.wood[1]);
    for (let x = 18; x < 42; x += 5) for (const s of [-1, 1]) P.line(50 + s * x, 94, 50 + s * x, 112, C.wood[1]);
  },
  front(P) {
    collar(P, C.cream);
    // The tie follows the collar so that its knot lies over the flaps; the stripes then need the
    // finished tie under them.
    necktie(P, C.green);
    for (let y = 94; y < 112; y += 3) P.line(46, y, 54, y, C.green[4]);
    P.line(50, 92, 50, 112, C.green[0]);
  },
  hair: (P) => topHair(P, C.hair, 1),
};

/**
 * The keys name looks and not just actors: drawer may choose vorn85, vorn31, beckelHat or
 * kettrin31 for an actor whose id is shorter.
 */
export const LOOK: Readonly<Record<string, PortraitLook>> = {
  brelda: {
    iris: C.green,
    lips: C.maroon[3],
    face: 'smile',
    // This lies behind neck, clothes and head, so it shows only where they leave it uncovered.
    behind: (P) => void P.part(P.ell(50, 42, 32, 30), C.raven, { b: 2 }),
    clothes(P) {
      shoulders(P, C.peri);
      P.part(P.poly([38, 87, 62, 87, 56, 112, 44, 112]), C.grey, flat(4));
      for (let y = 90; y < 112; y += 4) P.line(41, y, 59, y, C.grey[2]);
      lapels(P, C.peri);
    },
    hair(P) {
      P.part(P.path('M22 60 Q14 14 50 14 Q86 14 78 60 L74 60 Q78 34 62 28 Q48 34 30 36 Q25 46 27 60 Z'), C.raven, {
        b: 2,
      });
      P.part(P.ell(50, 9, 15, 10), C.raven, { b: 2 });
      P.part(P.ell(70, 14, 6, 5), C.raven, { b: 2 });
      // The earrings hang just below the ears, which end at y 61. They are painted with the hair
      // because the clothes come before the ears.
      for (const x of [25, 75]) P.part(P.ell(x, 67, 2.6, 2.6), C.snow, flat(4));
    },
  },
  vornel: {
    iris: C.teal,
    sharp: true,
    face: 'worried',
    clothes(P) {
      shoulders(P, C.snow);
      P.part(P.path('M14 92 L36 88 L50 110 L64 88 L86 92 L88 112 L12 112 Z'), C.teal, { b: 2 });
      // The second row is shifted by 6, half the distance between two diamonds, so the rows
      // interlock.
      for (const [row, y] of [100, 109].entries())
        for (let x = 18 + row * 6; x < 88; x += 12) {
          // Leaves the opening of the collar free, which is wider further up. At y 100 the limit
          // is 14.4, so the diamonds at x 42 and 54 are dropped and those at 30 and 66 stay; at
          // 109 it is 8.1 and only x 48 goes.
          if (Math.abs(x - 50) < (112 - y) * 0.7 + 6) continue;
          P.part(P.poly([x, y - 4, x + 5, y, x, y + 4, x - 5, y]), C.teal, flat(row ? 4 : 1));
        }
    },
    front(P) {
      collar(P, C.snow);
      for (const s of [-1, 1]) P.part(P.poly([50, 96, 50 + s * 10, 91, 50 + s * 10, 102]), C.red, { b: 3 });
    },
    hair: (P) => topHair(P, C.gold),
  },
  kid: {
    iris: C.grey,
    face: 'angry',
    eyeK: 0.9,
    clothes: (P) => shoulders(P, C.plum),
    front(P) {
      // Painted in front, after the mouth, because the clothes are covered by the head.
      P.part(P.path('M40 67 Q50 63 60 67 L58 70 Q50 67 42 70 Z'), C.raven, flat(1));
      P.part(P.poly([38, 87, 62, 87, 50, 108]), C.snow, flat(4));
      necktie(P, C.red);
      lapels(P, C.plum);
    },
    hair(P) {
      sideburns(P, C.raven);
      hat(P, C.plum, C.raven);
    },
  },
  beckel,
  baldry: {
    iris: C.wood,
    face: 'smile',
    // From 84 instead of 88 the neckline and slopes rise by four units, while the lower edge stays
    // at 112.
    clothes: (P) => shoulders(P, C.snow, 84),
    front(P) {
      P.part(P.path('M38 67 Q50 62 62 67 Q66 72 70 68 Q64 74 50 70 Q36 74 30 68 Q34 72 38 67 Z'), C.raven, flat(1));
      P.part(P.poly([30, 86, 70, 86, 60, 96, 40, 96]), C.red, { b: 3 });
    },
    hair(P) {
      sideburns(P, C.raven);
      // Three puffs and a block are joined into one crown; the band after it covers its lower
      // edge.
      P.part(P.ell(32, 12, 15, 13).or(P.ell(50, 6, 16, 13), P.ell(68, 12, 15, 13), P.rect(26, 14, 48, 18)), C.snow, {
        b: 4,
      });
      P.part(P.rect(25, 26, 50, 7), C.snow, { b: 3 });
    },
  },
  sulko: {
    iris: C.grey,
    face: 'neutral',
    eyeK: 0.8,
    clothes: (P) => shoulders(P, C.sage),
    front(P) {
      collar(P, C.mint);
      necktie(P, C.teal);
      lapels(P, C.sage);
      // Starts at the right corner of the closed mouth, 56 and 73. These numbers are fixed, so an
      // eyeY for this look would part the two.
      P.line(56, 73, 71, 67, C.cream[4]);
      P.part(P.ell(72, 66, 2, 1.8), C.red, flat(3));
    },
    hair(P) {
      sideburns(P, C.raven);
      hat(P, C.sage, C.raven);
    },
  },
  guard31: {
    iris: C.blue,
    face: 'neutral',
    clothes(P) {
      shoulders(P, C.police);
      for (const s of [-1, 1]) P.line(50 + s * 30, 93, 50 + s * 46, 100, C.gold[3]);
      P.part(P.poly(starAt(28, 100, 6.4)), C.gold, { b: 4 });
    },
    front(P) {
      collar(P, C.snow);
      necktie(P, C.navy);
      lapels(P, C.police);
    },
    hair(P) {
      sideburns(P, C.raven);
      P.part(P.path('M24 26 L16 10 Q50 -8 84 10 L76 26 Z'), C.navy, { b: 3 });
      P.part(P.rect(24, 24, 52, 8), C.navy, flat(1));
      P.line(24, 26, 76, 26, C.gold[3]);
      // The peak comes after crown and band. Its lowest point is y 38, half the way to the control
      // point, and stays above the brows at 43.
      P.part(P.path('M26 32 Q50 44 74 32 Z'), C.raven, { b: 1 });
      P.part(P.ell(50, 15, 5, 6), C.gold, { b: 4 });
    },
  },
  breldaOld: {
    iris: C.green,
    lips: C.maroon[2],
    face: 'neutral',
    behind: (P) => void P.part(P.ell(50, 46, 31, 30), C.snow, { b: 2 }),
    clothes(P) {
      shoulders(P, C.salmon, 90);
      // Fourteen dots in a computed scatter that never changes, with x from 14 to 85 and y from 98
      // to 109. Dot 2 lies at 16 and 100.
      for (let i = 0; i < 14; i++) P.part(P.ell(14 + ((37 * i) % 72), 98 + ((13 * i) % 12), 1.6, 1.6), C.snow, flat(4));
      collar(P, C.snow);
      P.line(50, 98, 50, 112, C.salmon[1]);
    },
    hair(P) {
      P.part(P.path('M22 66 Q14 16 50 16 Q86 16 78 66 L73 58 Q77 36 60 30 Q44 34 30 36 Q25 46 27 58 Z'), C.snow, {
        b: 3,
      });
      P.part(P.ell(50, 11, 14, 9), C.snow, { b: 3 });
      for (const x of [25, 75]) P.part(P.poly([x, 62, x + 3, 69, x, 76, x - 3, 69]), C.purple, { b: 3 });
      for (const s of [-1, 1]) P.curve(`M${50 + s * 18} 58 Q${50 + s * 16} 64 ${50 + s * 12} 66`, C.skin[1]);
    },
  },
  vorn85: {
    iris: C.blue,
    eyeK: 1.25,
    sharp: true,
    behind: vornMane,
    clothes(P) {
      shoulders(P, C.snow);
      P.part(P.poly([32, 87, 68, 87, 50, 112]), C.green, { b: 3 });
      P.part(P.poly([42, 87, 58, 87, 50, 102]), C.pink, flat(3));
      P.part(P.ell(24, 104, 7, 7), C.gold, { b: 3 });
      // Three blades of a radiation sign, a third of a turn apart. Taking away a quarter turn
      // makes the first point upwards: its tip is at 24 and 103, its outer corners near 21.1 and
      // 26.9 at y 98.7.
      for (let i = 0; i < 3; i++) {
        const angle = (i / 3) * 2 * Math.PI - Math.PI / 2;
        const at = (turn: number, r: number) => [24 + Math.cos(angle + turn) * r, 104 + Math.sin(angle + turn) * r];
        P.part(P.poly([...at(0, 1), ...at(-0.5, 6), ...at(0.5, 6)]), C.grey, flat(0));
      }
    },
  },
  vorn31: {
    iris: C.blue,
    eyeK: 1.25,
    sharp: true,
    clothes(P) {
      shoulders(P, C.mustard);
      // The stripes lean left by 10 units, so they must start as far out as x 109 for the last one
      // to reach 99 at the bottom.
      for (let x = 4; x < 110; x += 5) P.line(x, 94, x - 10, 112, C.mustard[1]);
      P.part(P.poly([34, 87, 66, 87, 60, 112, 40, 112]), C.red, { b: 3 });
      P.part(P.poly([39, 87, 61, 87, 50, 104]), C.snow, flat(4));
      necktie(P, C.navy);
    },
    hair: vornTufts,
  },
  kettrin,
  gorvey: {
    iris: C.wood,
    face: 'worried',
    clothes(P) {
      shoulders(P, C.tan);
      P.part(P.poly([34, 87, 66, 87, 56, 112, 44, 112]), C.red, { b: 3 });
      skinV(P, C.skin);
      lapels(P, C.tan);
    },
    hair(P) {
      sideburns(P, C.tan, 2);
      for (const x of [28, 72]) {
        P.part(P.rect(x - 5, -2, 10, 18), C.red, { b: 3 });
        P.line(x - 3, 6, x + 3, 6, C.snow[4]);
        // Each wire bends inwards and ends at 50 and 12, where the helmet, painted next, covers
        // it.
        P.curve(`M${x} 14 Q${x + (x < 50 ? 8 : -8)} 4 50 12`, C.gold[3]);
      }
      P.part(P.path('M24 34 Q22 8 50 8 Q78 8 76 34 Z'), C.steel, { b: 3 });
      P.part(P.rect(20, 30, 60, 6), C.steel, { b: 2 });
      // Seven lamps, the middle one lowest at y 22 and the outer ones at 18.4. The remainder of a
      // negative odd number is -1 and still counts as true, so odd places are green on both sides
      // and even ones red.
      for (let i = -3; i <= 3; i++)
        P.part(P.ell(50 + 7 * i, 22 - 1.2 * Math.abs(i), 2.2, 2.2), [i % 2 ? C.ledG : C.ledR], flat(0));
    },
  },
  grell: {
    iris: C.teal,
    face: 'angry',
    eyeK: 0.85,
    clothes(P) {
      shoulders(P, C.mustard, 84);
      P.part(P.poly([38, 85, 62, 85, 54, 112, 46, 112]), C.snow, flat(4));
      necktie(P, C.navy);
      lapels(P, C.mustard);
    },
    hair: (P) =>
      void P.part(
        P.path('M23 44 Q18 12 50 12 Q82 12 77 44 L74 32 L66 26 L60 31 L52 25 L44 31 L36 26 L27 33 Z'),
        C.orange,
        { b: 2 },
      ),
  },
  kettrin31: {
    ...kettrin,
    // Only the clothes are replaced; iris, smile and hair come from the spread above, which
    // therefore has to stand first.
    clothes(P) {
      shoulders(P, C.snow);
      vestHalves(P, C.cocoa);
      skinV(P, C.skin);
      for (const s of [-1, 1])
        P.part(P.poly([50 + s * 9, 85, 50 + s * 20, 90, 50 + s * 10, 102, 50 + s * 3, 98]), C.snow, { b: 4 });
      for (const y of [102, 108]) P.part(P.ell(42, y, 1.5, 1.5), C.cocoa, flat(0));
    },
  },
  beckelHat: {
    ...beckel,
    // Replaces the full head of hair with sideburns, because the hat hides the rest.
    hair(P) {
      sideburns(P, C.hair);
      hat(P, C.cream, C.red, 9, true);
    },
  },
};

const kept = new Map<string, Buf>();
/** Each face is painted once for each way it looks. */
export function portrait(key: string, { talk = false, blink = false, face }: State): Buf {
  // An unknown key gives a bald, neutral head in the default skin instead of an error.
  const look = LOOK[key] ?? {};
  const mood = face ?? look.face ?? 'neutral';
  // The mood is settled before the name is made, so a face left out and the same face asked for
  // share one picture, for example "kid,false,true,angry".
  const name = [key, talk, blink, mood].join();
  let made = kept.get(name);
  if (made) return made;
  made = new Buf(PW, PH);
  const P = new Pen(made);
  const skin = skinOf(look);
  // The order carries the picture: the clothes cover the foot of the neck, and the head covers its
  // top and the inner halves of the ears.
  look.behind?.(P);
  P.part(P.rect(41, 72, 18, 22), skin, { b: 2, hi: 0 });
  look.clothes?.(P);
  for (const s of [-1, 1]) P.part(P.ell(50 + s * 25, 53, 4.5, 8), skin, { b: 2 });
  P.part(P.path('M26 44 Q24 18 50 18 Q76 18 74 44 L73 62 Q69 84 50 87 Q31 84 27 62 Z'), skin, { b: 3 });
  eyes(P, { blink }, look);
  brows(P, mood, look);
  nose(P, look);
  mouth(P, { talk, face: mood }, look);
  look.front?.(P);
  look.hair?.(P);
  kept.set(name, made);
  // Handed out from the store without a copy, so callers may read it but must not paint on it.
  return made;
}

/** Paints an actor's portrait into a box, as the story has dressed him. */
export const drawer = (id: string) => {
  // Only the id is fixed beforehand. Actor, flags and speech are read anew at each call, so a
  // change in the story shows the next time the box is painted.
  return (frame: Buf, [x, y, w, h]: readonly [number, number, number, number], game: Game): void => {
    const actor = game.actors[id];
    const {
      chapter = 0,
      dressed,
      faces,
    } = game.flags as { chapter?: number; dressed?: boolean; faces?: Record<string, Face> };
    const isSpeaking = game.speech.some(({ who }) => who === id);
    let key = id;
    // Without a chapter flag the count is 0, which gives vorn85; from 3 on it is vorn31. Beckel
    // gets the hat only if his actor exists and is not marked 'nohat'.
    if (id === 'vorn') key = chapter >= 3 ? 'vorn31' : 'vorn85';
    else if (id === 'beckel' && actor && actor.v !== 'nohat') key = 'beckelHat';
    else if (id === 'kettrin' && dressed) key = 'kettrin31';
    // The mouth opens on even counts only, and only while a line of this speaker is in the speech
    // list and talkT is running. A missing actor keeps it shut.
    const talk = isSpeaking && actor !== undefined && actor.talkT > 0 && actor.mouth % 2 === 0;
    const picture = portrait(key, { talk, blink: actor?.blink ?? false, face: faces?.[id] });
    // Centres the picture: a box 120 wide leaves 10 on the left. A smaller box gives a negative
    // offset, so the picture stands out over both sides.
    blit(frame, picture, x + Math.floor((w - PW) / 2), y + Math.floor((h - PH) / 2));
  };
};
