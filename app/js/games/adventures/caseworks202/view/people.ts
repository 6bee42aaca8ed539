// Those whom the triangle has washed up, each out of a year of his own; and three heads of stone.
import { flat } from '../../kit/cast/figure.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Costume, Pose } from '../../kit/records.ts';

/** They face the viewer, whatever they do. */
const guest = (h: number, draw: (P: Pen, pose: Pose) => void, shadow = 10): Costume => ({ h, shadow, draw });
/**
 * Places both eyes at equal distances from x = 0, so the head must be centred there. With apart =
 * 2 the closed lids run from -3 to -1 and from 1 to 3. A call without a pose gets open eyes.
 */
const pupils = (P: Pen, y: number, apart = 2, { blink }: Pose = {}): void => {
  for (const way of [-1, 1])
    if (blink) P.line(way * apart - 1, y, way * apart + 1, y, C.black);
    else P.dot(way * apart - 0.5, y - 0.5, 1.4, 1.8, C.pupil);
};
/**
 * Draws nothing while the guest is silent. Where there is a beard, this has to follow it, or the
 * beard would cover the open mouth.
 */
const mouth = (P: Pen, y: number, { talk }: Pose, rx = 2): void => {
  if (talk) P.part(P.ell(0, y, rx, 1.3), C.red, flat(2));
};

/**
 * The feet stand at y = 0 and height is negative, as for the other costumes here. The hair ends at
 * -52 - 3 = -55, which is the 55 given as height.
 */
const gromble = guest(55, (P, pose) => {
  P.part(P.rect(-7, -42, 14, 38), C.night, { b: 2 });
  for (const way of [-1, 1]) {
    P.part(P.cap(way * 8, -38, way * 10, -22, 2.4), C.night, { b: 2 });
    P.part(P.rect(way * 4 - 2.5, -5, 5, 5), C.grey, { b: 1 });
  }
  P.part(P.rect(-5, -38, 10, 30), C.grey, { b: 5, sh: 0 });
  // Both triangles have a corner at (0, -36), so joined they make a bow with its knot there.
  P.part(P.poly([0, -36, -4, -39, -4, -33]).or(P.poly([0, -36, 4, -39, 4, -33])), C.red, { b: 3 });
  P.part(P.ell(0, -49, 5.5, 6), C.skin, { b: 3 });
  P.part(P.ell(0, -52, 7, 3), C.hair, { b: 0 });
  // The hair reaches down to about -49, over the place of the eyes, so the eyes must come after
  // it.
  pupils(P, -50, 2, pose);
  mouth(P, -45, pose);
});
/**
 * Built on nearly the same measures as gromble, with suit, skin and shoes one step lower in b; the
 * beard, buttons and cap are his own.
 */
const grandfather = guest(58, (P, pose) => {
  P.part(P.rect(-8, -42, 16, 38), C.night, { b: 1 });
  for (const way of [-1, 1]) {
    P.part(P.cap(way * 9, -38, way * 11, -22, 2.6), C.night, { b: 1 });
    P.part(P.rect(way * 4 - 2.5, -5, 5, 5), C.grey, { b: 0 });
  }
  // A dot takes a single colour picked out of a ramp, whereas a part takes the whole ramp and a
  // step b within it.
  for (const y of [-34, -26, -18]) P.dot(-0.5, y, 1.6, 1.6, C.gold[4]);
  P.part(P.ell(0, -48, 5.5, 6), C.skin, { b: 2 });
  P.part(P.path('M-6 -46 Q-6 -34 0 -32 Q6 -34 6 -46 Q3 -43 0 -44 Q-3 -43 -6 -46 Z'), C.grey, { b: 4 });
  mouth(P, -42.5, pose);
  P.part(P.rect(-7, -55, 14, 4), C.night, { b: 0 });
  P.part(P.rect(-6, -58, 12, 5), C.night, { b: 1 });
  P.part(P.rect(-1, -55.5, 2, 2), C.gold, flat(4));
  pupils(P, -49, 2, pose);
});

/**
 * The ears go first so that the head covers their roots. For y = -22 and size 1 their tips reach
 * -31 and the mouth sits at -18.4. Size scales the head and the spacing, but not the nose or the
 * width of the mouth; both callers leave it at 1.
 */
const ratFace = (P: Pen, y: number, pose: Pose, size = 1): void => {
  for (const way of [-1, 1]) {
    P.part(P.poly([way * 2 * size, y - 3 * size, way * 6 * size, y - 9 * size, way * 6 * size, y]), C.rat, { b: 3 });
    P.part(
      P.poly([way * 3.4 * size, y - 3 * size, way * 5.2 * size, y - 6.4 * size, way * 5 * size, y - 1]),
      C.pink,
      flat(3),
    );
  }
  P.part(P.ell(0, y, 5.4 * size, 5 * size), C.rat, { b: 3 });
  P.part(P.ell(0, y + 1.6 * size, 1.6, 1.2), C.rose, flat(3));
  pupils(P, y - 1, 2 * size, pose);
  // Here way also enters the height, so the whiskers are no mirror image: the left one rises by
  // two, the right one stays level.
  for (const way of [-1, 1]) P.line(way * 2, y + 2, way * 8 * size, y + 1 + way, C.grey[4]);
  mouth(P, y + 3.6 * size, pose, 1.6);
};
/** He has held it for a hundred years, since somebody asked him to for a moment. */
const bigNibbet = guest(32, (P, pose) => {
  // The tail begins inside the outline of the body, which is painted next and hides the join.
  P.curve('M-7 -4 Q-18 -2 -16 -12', C.pink[2]);
  P.part(P.ell(0, -10, 9, 10), C.rat, { b: 2 });
  P.part(P.ell(0, -8, 6, 7), C.rat, flat(4));
  for (const way of [-1, 1]) P.part(P.ell(way * 4, -1, 3.4, 1.6), C.pink, { b: 2 });
  ratFace(P, -22, pose);
  // The arm and the golden ball read the same flag so that they move together: raised, the hand
  // ends at (8, -30), just where the ball's lower edge is. Other values of v leave it up, where it
  // reaches -38, higher than the stated height of 32.
  const isDown = pose.v === 'down';
  P.part(P.cap(7, -14, isDown ? 12 : 8, isDown ? -8 : -30, 1.8), C.rat, { b: 3 });
  P.part(P.ell(isDown ? 15 : 8, isDown ? -4 : -34, 4, 4), C.gold, { b: 3 });
});
const mary = guest(35, (P, pose) => {
  P.part(P.path('M-6 -20 L6 -20 L9 0 L-9 0 Z'), C.rose, { b: 2 });
  P.part(P.path('M-3 -18 L3 -18 L5 -3 L-5 -3 Z'), C.grey, { b: 5, sh: 0 });
  ratFace(P, -25, pose);
  P.part(P.cap(6, -17, 12, -16, 1.8), C.rat, { b: 3 });
  // With 'empty' the dish and its steam go, but the arm stays held out. The dish is painted after
  // the arm and covers the hand at x = 12.
  if (pose.v !== 'empty') {
    P.part(P.path('M8 -19 L22 -19 Q20 -14 15 -14 Q10 -14 8 -19 Z'), C.sand, { b: 2 });
    for (const x of [12, 16]) P.curve(`M${x} -21 Q${x - 2} -24 ${x} -27`, C.grey[5]);
  }
});
/** The man himself; the monument came later, and lacks the dots. */
const gavelton = guest(
  96,
  (P, pose) => {
    // The legs reach up to -34 and the coat comes down to -30, so the overlap leaves no gap at the
    // hem.
    for (const way of [-1, 1]) P.part(P.rect(way * 4 - 3, -34, 6, 34), C.night, { b: 1 });
    P.part(P.path('M-10 -62 L10 -62 L11 -30 L-11 -30 Z'), C.orange, { b: 2 });
    for (const y of [-56, -47, -38]) P.part(P.ell(0, y, 1.4, 1.4), C.yellow, flat(4));
    for (const way of [-1, 1]) P.part(P.cap(way * 11, -58, way * 13, -36, 3), C.orange, { b: 2 });
    P.part(P.ell(0, -70, 6, 8), C.skin, { b: 3 });
    P.part(P.path('M-6 -69 Q-6 -58 0 -57 Q6 -58 6 -69 Q4 -63 0 -63 Q-4 -63 -6 -69 Z'), C.hair, { b: 0 });
    mouth(P, -64, pose);
    pupils(P, -72, 2.2, pose);
    // The hat comes after the head, the brim after the crown, and the band last; the crown's top
    // at -96 sets the costume's height.
    P.part(P.rect(-6, -96, 12, 18), C.night, { b: 1 });
    P.part(P.rect(-10, -79, 20, 2.5), C.night, { b: 0 });
    P.dot(-6, -82, 12, 2, C.maroon[2]);
  },
  12,
);
const quenna = guest(49, (P, pose) => {
  P.part(P.path('M-6 -34 L6 -34 L10 0 L-10 0 Z'), C.lilac, { b: 2 });
  // This larger oval stays visible as a border round the face, which is painted on top of it.
  P.part(P.ell(0, -43, 7.4, 7), C.hair, { b: 1 });
  P.part(P.ell(0, -41, 5.2, 5.6), C.skin, { b: 2 });
  // A band lies where the eyes would be and pupils is not called, so a blink changes nothing in
  // her.
  P.part(P.rect(-6, -44, 12, 3.4), C.grey, { b: 0 });
  mouth(P, -37.6, pose);
  P.part(P.cap(6, -31, 11, -24, 2), C.skin, { b: 2 });
  P.part(P.rect(8, -28, 10, 8), C.oak, { b: 2 });
  P.dot(10, -26, 6, 4, C.grey[4]);
});
/** A machine in somebody's likeness, which says thank you in his voice. */
const vottle = guest(
  77,
  (P, pose) => {
    P.part(P.rect(-10, -46, 20, 44), C.grey, { b: 3 });
    for (const y of [-32, -18]) P.line(-9, y, 8, y, C.grey[1]);
    P.part(P.rect(-6, -28, 12, 6), C.night, { b: 0 });
    P.dot(-4, -26, 2, 2, C.ledG);
    P.dot(1, -26, 2, 2, C.ledR);
    P.part(P.ell(0, -54, 8.5, 8.5), C.grey, { b: 4 });
    P.part(P.rect(-7, -58, 14, 5), C.sky, { b: 3 });
    pupils(P, -55.6, 3, pose);
    // The mouth is a bar that grows from 1 to 2.4 high in speech, so it shows in silence too,
    // unlike the one drawn by mouth.
    P.dot(-3, -50, 6, pose.talk ? 2.4 : 1, C.black);
    P.line(0, -62, 0, -74, C.grey[2]);
    P.part(P.ell(0, -75, 2, 2), C.red, { b: 3 });
  },
  12,
);

/** A fish in a bowl on a stand, and rather somebody. */
const spatula = guest(
  40,
  (P, { t = 0 }) => {
    P.part(P.poly([-6, -12, 6, -12, 10, 0, -10, 0]), C.gold, { b: 3 });
    P.part(P.ell(0, -24, 14, 14), C.sky, { b: 3 });
    P.part(P.ell(-5, -31, 4, 2.4), C.sky, flat(4));
    // Body and tail are one shape, painted after the bowl so as to appear inside it.
    P.part(P.ell(0, -22, 6, 4).or(P.poly([-5, -22, -11, -27, -11, -17])), C.neonA, { b: 2 });
    P.dot(2.4, -23.4, 1.6, 1.8, C.pupil);
    // The bubbles change four times a second: t = 0.3 gives 1 and shows them, t = 0.5 gives 2 and
    // hides them. Without a t there are none.
    if (Math.floor(4 * t) % 2) {
      P.px(5, -29, C.grey[5]);
      P.px(7, -32, C.grey[5]);
    }
  },
  0,
);
/** He tests the boat by sleeping in it; beside him lies an island in its box. Its side hides the rest. */
const sleeper = guest(
  14,
  (P, { anim = 0 }) => {
    P.part(P.rect(-38, -9, 18, 10), C.cream, { b: 3 });
    P.part(P.ell(-29, -9, 7, 2.6), C.sand, { b: 3 });
    P.line(-29, -10, -28, -16, C.wood[2]);
    for (const way of [-1, 1]) P.curve(`M-28 -16 Q${-28 + way * 4} -19 ${-28 + way * 6} -14`, C.green[3]);
    // One step of anim raises the blanket by a pixel, from 5 to 6, and below it turns the line of
    // the mouth from skin to red; together they make a breath.
    P.part(P.ell(0, -2, 13, 5 + anim), C.lilac, { b: 3 });
    P.part(P.ell(15, -6, 5, 5), C.skin, { b: 3 });
    P.part(P.poly([10, -9, 14, -13, 21, -9, 19, -5]), C.olive, { b: 2 });
    P.line(12, -4, 14, -4, anim ? C.red[1]! : C.skin[1]!);
  },
  0,
);
/** A voice out of what is painted behind everybody. */
const unseen = guest(0, () => undefined, 0);

// ── The heads ──

interface Brow {
  ramp: Ramp;
  /**
   * Left out, it counts as false and the head stays bare.
   */
  moss?: boolean;
  /** How far the corners of the mouth go up. */
  smile: number;
  /**
   * Lifts the outer ends of the brow while its middle stays at -52. With 2 the ends stand at -56,
   * four above the middle; with -2 they are level with it.
   */
  slope: number;
}
/**
 * One drawing serves all three heads, which differ just in these four settings. Brow, nose and
 * ears use the same ramp as the stone, set apart by b alone.
 */
const head = ({ ramp, moss, smile, slope }: Brow): Costume => ({
  h: 78,
  shadow: 20,
  draw(P, pose) {
    // Either field can make the head glad. Another v, such as the 'serious' that the epilogue
    // passes, leaves the mouth as the settings have it.
    const isGlad = pose.v === 'happy' || pose.act === 'happy';
    const corner = isGlad ? 4 : smile;
    P.part(P.path('M-17 0 L-19 -22 Q-22 -46 -16 -66 Q-8 -77 0 -77 Q8 -77 16 -66 Q22 -46 19 -22 L17 0 Z'), ramp, {
      b: 2,
      sh: 2,
    });
    // A brow like a shelf, and what lives in its shadow.
    P.part(
      P.path(`M-18 ${-54 - slope} L0 -52 L18 ${-54 - slope} L17 ${-47 - slope} L0 -46 L-17 ${-47 - slope} Z`),
      ramp,
      { b: 3 },
    );
    for (const way of [-1, 1]) {
      P.part(P.ell(way * 9, -42, 5.4, 4.4), ramp, { b: 0, sh: 0, hi: 0 });
      if (pose.blink || pose.act === 'sleep') P.line(way * 9 - 5, -41, way * 9 + 4, -41, C.black);
      else {
        // The shift is not multiplied by way, so both pupils move to the same side instead of
        // towards each other or apart.
        const aside = pose.act === 'aside' ? 3 : 0;
        // The outline is switched off after the spread, so that it wins over whatever flat gives.
        P.part(P.ell(way * 9, -42, 3.4, 3), C.plimbw, { ...flat(4), ol: 0 });
        P.dot(way * 9 - 1 + aside, -43, 2.4, 2.8, C.black);
      }
      P.part(P.path(`M${way * 18} -50 L${way * 22} -48 L${way * 22} -24 L${way * 18} -20 Z`), ramp, { b: 2 });
    }
    P.part(P.path('M-4 -48 L4 -48 L7 -24 Q0 -19 -7 -24 Z'), ramp, { b: 3, hi: 1 });
    // An open mouth ignores the corners. Closed, a corner of 4 puts the ends at -16 and the bend's
    // control point at -8, a smile; -1 gives -11 and -13, a slight frown; 0 gives a straight line.
    if (pose.talk) P.part(P.ell(0, -12, 9, 4), C.char, { b: 0, hi: 0 });
    else P.curve(`M-10 ${-12 - corner} Q0 ${-12 + corner} 10 ${-12 - corner}`, ramp[0]!);
    P.line(-9, -7, 8, -7, ramp[1]!);
    // The tufts come last to lie over the crown; the highest reaches -78, which is the height
    // given above.
    if (moss)
      for (const [x, y] of [
        [-11, -70],
        [-4, -75],
        [6, -74],
        [13, -66],
      ] as const)
        P.part(P.ell(x, y, 5, 3), C.olive, { b: 2 });
  },
});

/**
 * Pictures and icons ask for these costumes by string, so a renamed key must be changed there too.
 * Spreading spatula and sleeper makes new objects with moves added and leaves the constants as
 * they were. The volcano has an entry although its costume draws nothing.
 */
export const costumes: Readonly<Record<string, Costume>> = {
  gromble22: gromble,
  ggromble22: grandfather,
  bnibbet22: bigNibbet,
  mary22: mary,
  gavelton22: gavelton,
  quenna22: quenna,
  vottle22: vottle,
  spatula22: { ...spatula, moves: { '*': [2, 4] } },
  gosha: { ...sleeper, moves: { '*': [2, 1] } },
  volcano: unseen,
  moai_billy: head({ ramp: C.stone, smile: -1, slope: -2 }),
  moai_bernie: head({ ramp: C.sand, smile: 2, slope: 2 }),
  moai_mort: head({ ramp: C.steel, moss: true, smile: 0, slope: 0 }),
};
