// Who lives in 1986 and who in 1931: clothes, hair, hats and what they hold.
import { flat } from '../../kit/cast/figure.ts';
import type { Ramp } from '../../kit/paint/palette.ts';
import type { Pen } from '../../kit/paint/pen.ts';
import type { Pose } from '../../kit/records.ts';
import { C } from '../palette.ts';
import { type Drawn, type Figure, figure, type Joints } from './rig.ts';

// ── Hair and hats ──

/** Close-cropped hair, and what comes over it. */
const cap =
  (ramp: Ramp, br = 2, extra?: (P: Pen, J: Joints, pose: Pose) => void) =>
  (P: Pen, J: Joints, pose: Pose): void => {
    // The hair hangs on the middle of the head and its two radii, so it fits a head of another
    // size. The view from behind is asked for first and gets a plain ellipse with no opening for
    // the face; the profile looks to the right.
    const [x, y] = J.head;
    const { rx, ry } = J.d;
    if (J.back) P.part(P.ell(x, y - 1, rx + 1, ry + 1), ramp, { b: br });
    else if (J.side)
      P.part(
        P.path(
          `M${x - rx - 1} ${y + 6} Q${x - rx - 3} ${y - ry - 3} ${x + 2} ${y - ry - 2} Q${x + rx} ${y - ry} ${x + rx - 1} ${y - 7} L${x + 2} ${y - 6} L${x - 4} ${y + 1} Z`,
        ),
        ramp,
        { b: br },
      );
    else
      P.part(
        P.path(
          `M${x - rx - 1} ${y + 1} Q${x - rx - 2} ${y - ry - 3} ${x} ${y - ry - 2} Q${x + rx + 2} ${y - ry - 3} ${x + rx + 1} ${y + 1} L${x + rx - 1} ${y - 6} Q${x} ${y - 10} ${x - rx + 1} ${y - 6} Z`,
        ),
        ramp,
        { b: br },
      );
    // What comes over the hair must be painted after it, or the hair would cover the hat. It gets
    // the pose as well, for costumes that change with it.
    extra?.(P, J, pose);
  };

/**
 * The crown is painted first, then the band, then the brim, because each covers the lower edge of
 * the one before. The brim sits about half a head radius above the middle of the head. In profile
 * it moves 2 forward and is wider, so it juts 11 past the face but only 7 past the back of the
 * head; from the front it is 6 on both sides.
 */
function fedora(P: Pen, J: Joints, crown: Ramp, band: Ramp): void {
  const [x, y] = J.head;
  const { rx, ry } = J.d;
  const brim = y - ry * 0.52;
  P.part(
    P.path(
      `M${x - rx} ${brim} L${x - rx + 2} ${brim - 13} Q${x - 3} ${brim - 18} ${x} ${brim - 14} Q${x + 4} ${brim - 18} ${x + rx - 2} ${brim - 12} L${x + rx} ${brim} Z`,
    ),
    crown,
    { b: 2 },
  );
  P.part(P.rect(x - rx, brim - 5, rx * 2, 5), band, flat(2));
  const front = J.side ? 9 : 6;
  P.part(P.ell(x + (J.side ? 2 : 0), brim + 1, rx + front, 3), crown, { b: 2 });
}

/** 1986 in profile: over crown and back of the head. */
function hairSide(P: Pen, [x, y]: readonly [number, number], rx: number, ry: number, ramp: Ramp, style: string): void {
  // The first number is how far the hair bulges over the forehead, the second how far below the
  // middle of the head it hangs at the back.
  const [front, low] = style === 'swept' ? [3, 9] : [1, 5];
  P.part(
    P.path(
      `M${x - rx - 2} ${y + low} Q${x - rx - 5} ${y - ry - 4} ${x + 1} ${y - ry - 4} Q${x + rx + front} ${y - ry - 3} ${x + rx + front - 1} ${y - 6} Q${x + 3} ${y - 9} ${x + 1} ${y - 2} L${x - 4} ${y + 3} Z`,
    ),
    ramp,
    { b: 3 },
  );
  P.curve(`M${x - rx} ${y - 2} Q${x - 3} ${y - ry} ${x + rx - 2} ${y - ry + 2}`, ramp[1]!);
}
/**
 * Takes the colours once and gives back a painter for the three views. Only the view from the
 * front leaves the face open and adds a parting line; the profile is left to hairSide.
 */
const swept =
  (ramp: Ramp) =>
  (P: Pen, J: Joints): void => {
    const [x, y] = J.head;
    const { rx, ry } = J.d;
    if (J.side) hairSide(P, J.head, rx, ry, ramp, 'swept');
    else if (J.back) P.part(P.ell(x, y - 1, rx + 2, ry + 2), ramp, { b: 3 });
    else {
      P.part(
        P.path(
          `M${x - rx - 2} ${y + 3} Q${x - rx - 4} ${y - ry - 6} ${x - 2} ${y - ry - 5} Q${x + rx + 5} ${y - ry - 6} ${x + rx + 2} ${y + 2} L${x + rx} ${y - 4} Q${x + 5} ${y - 11} ${x - 3} ${y - 8} Q${x - 8} ${y - 6} ${x - rx} ${y - 2} Z`,
        ),
        ramp,
        { b: 3 },
      );
      P.curve(`M${x - 6} ${y - ry - 2} Q${x + 4} ${y - ry - 1} ${x + 9} ${y - 7}`, ramp[1]!);
    }
  };

/** White, and in all directions at once. */
function vornMane(P: Pen, J: Joints): void {
  const [x, y] = J.head;
  const { rx, ry } = J.d;
  // The profile is set point by point, because its tufts all stream backwards and the face must
  // stay free.
  if (J.side) {
    P.part(
      P.poly([
        x + 6,
        y - ry - 5,
        x - 4,
        y - ry - 9,
        x - 8,
        y - ry - 3,
        x - 17,
        y - ry - 3,
        x - 15,
        y - 7,
        x - 24,
        y - 2,
        x - 17,
        y + 2,
        x - 21,
        y + 10,
        x - 11,
        y + 9,
        x - 4,
        y + 5,
        x + 2,
        y - 6,
      ]),
      C.snow,
      { b: 3 },
    );
    return;
  }
  // Fourteen points run over the top of the head, from 0.88 to 2.12 half turns. As y grows
  // downwards, both ends lie a little below the middle, to the left and to the right.
  const points: number[] = [];
  for (let i = 0; i < 14; i++) {
    const angle = Math.PI * (0.88 + (1.24 * i) / 13);
    // Even points stay near the head and odd ones reach out, which makes seven spikes.
    const r = i % 2 ? 1.5 : 1.22;
    points.push(x + Math.cos(angle) * rx * r * 1.12, y - 4 + Math.sin(angle) * ry * r);
  }
  // Two more points at the height of the jaw close the fan, so that the shape also fills the head
  // between the spikes.
  P.part(P.poly([...points, x + rx, y + 8, x - rx, y + 8]), C.snow, { b: 3 });
}
function vornTufts(P: Pen, J: Joints): void {
  const [x, y] = J.head;
  // From behind the whole mane is shown, and from the front one tuft at either side, mirrored by
  // the sign. In profile nothing is painted.
  if (J.back) vornMane(P, J);
  else if (!J.side)
    for (const way of [-1, 1])
      P.part(
        P.poly([
          x + way * 10,
          y - 9,
          x + way * 18,
          y - 11,
          x + way * 17,
          y - 5,
          x + way * 21,
          y - 2,
          x + way * 16,
          y + 2,
          x + way * 17,
          y + 7,
          x + way * 11,
          y + 6,
        ]),
        C.snow,
        { b: 3 },
      );
}
function bun(ramp: Ramp) {
  return (P: Pen, J: Joints): void => {
    const [x, y] = J.head;
    const { rx, ry } = J.d;
    // An empty pose is enough here, since this cap has no extra painter that could read it.
    cap(ramp, 3)(P, J, {});
    // The knot goes over the crown. In profile it slides 8 towards the back of the head, away from
    // the face.
    P.part(P.ell(x - (J.side ? 8 : 0), y - ry - 5, 7, 6), ramp, { b: 3 });
    if (!J.back && !J.side) for (const way of [-1, 1]) P.part(P.ell(x + way * rx, y, 3, 8), ramp, { b: 3 });
  };
}
function policeCap(P: Pen, J: Joints): void {
  const [x, y] = J.head;
  const { rx, ry } = J.d;
  // All parts hang on this line, so the cap keeps its seat when the head is taller or flatter.
  const brow = y - ry * 0.45;
  P.part(
    P.path(
      `M${x - rx - 1} ${brow} L${x - rx - 3} ${brow - 11} Q${x} ${brow - 17} ${x + rx + 3} ${brow - 11} L${x + rx + 1} ${brow} Z`,
    ),
    C.navy,
    { b: 2 },
  );
  P.part(P.rect(x - rx - 1, brow - 3, rx * 2 + 2, 3), C.navy, flat(1));
  P.line(x - rx, brow - 4, x + rx, brow - 4, C.gold[3]);
  // Peak and badge belong to the front, so a view from behind ends here. In profile both move
  // forward to the edge of the face and the peak shrinks to a half width of 7.
  if (J.back) return;
  P.part(P.ell(x + (J.side ? rx : 0), brow + 1, J.side ? 7 : rx, 2.4), C.raven, { b: 1 });
  P.part(P.ell(x + (J.side ? rx - 2 : 0), brow - 8, 2.4, 2.8), C.gold, { b: 4 });
}
/** A dome of steel, five lamps, and two red boxes that nobody has ever explained. */
function helmet(P: Pen, J: Joints): void {
  const [x, y] = J.head;
  const { rx, ry } = J.d;
  const brow = y - ry * 0.4;
  // In profile a single pass with 0 puts one box over the middle; otherwise there is one at either
  // side. Boxes and wires come before the dome, which then covers their lower ends.
  for (const way of J.side ? [0] : [-1, 1]) {
    const bx = x + way * (rx + 2);
    P.part(P.rect(bx - 3.5, brow - 20, 7, 11), C.red, { b: 3 });
    P.line(bx - 2, brow - 15, bx + 2, brow - 15, C.snow[4]);
    P.curve(`M${bx} ${brow - 20} Q${bx - way * 5} ${brow - 26} ${x} ${brow - 16}`, C.gold[3]);
  }
  P.part(
    P.path(
      `M${x - rx - 2} ${brow} Q${x - rx - 3} ${brow - 17} ${x} ${brow - 17} Q${x + rx + 3} ${brow - 17} ${x + rx + 2} ${brow} Z`,
    ),
    C.steel,
    { b: 3 },
  );
  P.part(P.rect(x - rx - 3, brow - 2, rx * 2 + 6, 4), C.steel, { b: 2 });
  // Odd lamps are green and even ones red. The remainder of -1 is -1, which still counts as odd
  // here, so the row reads red, green, red, green, red.
  for (let lamp = -2; lamp <= 2; lamp++)
    P.part(P.ell(x + lamp * 4, brow - 7, 1.6, 1.6), lamp % 2 ? C.green : C.red, flat(4));
}

// ── Clothes ──

type Over = NonNullable<Figure['over']>[number];
/**
 * Makes a vest in the given colours. Worn on top, it is two front halves with a gap between them,
 * whose half width at the hem is `open`. Worn under a coat, it is only the narrow strip that shows
 * between the lapels, and nothing from behind. Clothes are placed around x 0, the middle of the
 * body, while hair and hats follow the head.
 */
const vest =
  (ramp: Ramp, open = 3, isUnder = false): Over =>
  (P, J, T) => {
    const bottom = T.bot - 6;
    if (isUnder) {
      if (J.side) P.part(P.rect(T.f - 7, T.top + 4, 5, bottom - T.top - 4), ramp, flat(3));
      else if (!J.back) P.part(P.poly([-5, T.top, 5, T.top, 4, bottom, -4, bottom]), ramp, flat(3));
    } else if (J.side) P.part(P.rect(T.b, T.top, T.f - T.b - 3, bottom - T.top), ramp, { b: 3 });
    else if (J.back) P.part(P.rect(-T.sw + 2, T.top, 2 * T.sw - 4, bottom - T.top), ramp, { b: 3 });
    else
      for (const way of [-1, 1])
        P.part(
          P.poly([
            way * (open + 3),
            T.top - 2,
            way * (T.sw - 2),
            T.top + 3,
            way * (T.hw - 1),
            bottom,
            way * open,
            bottom,
          ]),
          ramp,
          { b: 3 },
        );
  };
const bowTie =
  (ramp: Ramp): Over =>
  (P, J, T) => {
    if (J.back) return;
    const y = T.top;
    if (J.side) P.part(P.poly([4, y, 10, y - 3, 10, y + 4]), ramp, { b: 3 });
    else {
      // The wings meet at the middle, and the knot then covers the place where they touch.
      for (const way of [-1, 1]) P.part(P.poly([0, y, way * 7, y - 4, way * 7, y + 4]), ramp, { b: 3 });
      P.part(P.rect(-1.5, y - 1.5, 3, 3), ramp, flat(1));
    }
  };
const tie =
  (ramp: Ramp): Over =>
  (P, J, T) => {
    if (J.back) return;
    // Seen from the side the tie is just a line that follows the chest.
    if (J.side) P.line(T.f - 3, T.top + 2, T.f, T.top + 24, ramp[2]!);
    else
      P.part(
        P.poly([
          -3,
          T.top - 3,
          3,
          T.top - 3,
          2,
          T.top + 2,
          4.5,
          T.top + 24,
          0,
          T.top + 29,
          -4.5,
          T.top + 24,
          -2,
          T.top + 2,
        ]),
        ramp,
        { b: 3 },
      );
  };
/** The suit of 1985: green, pink, and a badge for those who ask. */
const suit85: Over = (P, J, T) => {
  // The belt goes round, so it is painted before the views are told apart. All that follows is on
  // the chest and shows only from the front.
  P.part(P.rect(-13, J.hipY - 2, 26, 3), C.grey, flat(2));
  if (J.side || J.back) return;
  P.part(P.poly([-8, T.top - 3, 8, T.top - 3, 0, T.top + 14]), C.green, { b: 3 });
  // The smaller pink triangle lies inside the green one and leaves it visible as a border.
  P.part(P.poly([-4, T.top - 3, 4, T.top - 3, 0, T.top + 7]), C.pink, flat(3));
  P.part(P.ell(-7, T.top + 15, 3.4, 3.4), C.gold, { b: 3 });
  P.px(-7, T.top + 15, C.black);
};
const argyle: Over = (P, J, T) => {
  // With an opening of 0 the two halves meet at the hem. The vest does not read its pose, so an
  // empty one will do.
  vest(C.teal, 0)(P, J, T, {});
  if (J.side || J.back) return;
  // Rows are 7 apart and end before the hem. Even rows have diamonds at -8, 0 and 8; odd ones are
  // shifted by 4, to -4, 4 and 12, and lighter, so the diamonds stand in the gaps of the row
  // above.
  for (let row = 0; T.top + 17 + row * 7 < T.bot - 8; row++)
    for (let at = -1; at <= 1; at++) {
      const [x, y] = [at * 8 + (row % 2 ? 4 : 0), T.top + 17 + row * 7];
      P.part(P.poly([x, y - 3, x + 3, y, x, y + 3, x - 3, y]), C.teal, flat(row % 2 ? 4 : 1));
    }
};
const openCollar: Over = (P, J, T) => {
  if (J.back) return;
  if (J.side) {
    P.part(P.poly([4, T.top - 3, 11, T.top + 1, 5, T.top + 5]), C.snow, { b: 4 });
    return;
  }
  // Skin first, then the two collar wings over its edges, then three buttons 8 apart.
  P.part(P.poly([-4, T.top - 4, 4, T.top - 4, 0, T.top + 8]), C.skin, flat(3));
  for (const way of [-1, 1]) P.part(P.poly([way * 4, T.top - 5, way * 9, T.top, way * 3, T.top + 6]), C.snow, { b: 4 });
  for (const down of [13, 21, 29]) P.px(0, T.top + down, C.cocoa[0]);
};
/** A quilted vest over denim: people ask whether there is a lake nearby. */
const quilted: Over = (P, J, T) => {
  vest(C.vest, 4)(P, J, T, {});
  // One seam for every 7 of height, stopping short of the hem. The vest has to be there already,
  // because the seams lie on it. In profile one line runs across; otherwise two mirrored ones
  // leave the middle free.
  for (let y = T.top + 8; y < T.bot - 8; y += 7) {
    if (J.side) P.line(T.b + 1, y, T.f - 4, y, C.vest[1]);
    else for (const way of [-1, 1]) P.line(way * 5, y, way * (T.sw - 3), y, C.vest[1]);
  }
};
const gorveyOver: Over = (P, J, T) => {
  // From behind there is only the seam of the coat, and in profile just the lines of tie and coat
  // edge.
  if (J.back) P.line(0, T.top, 0, T.bot, C.tan[1]);
  else if (J.side) {
    P.line(T.f - 2, T.top + 2, T.f, T.bot - 12, C.red[2]);
    P.line(T.f - 6, T.top + 2, T.f - 5, T.bot, C.tan[1]);
  } else {
    P.part(P.poly([-6, T.top - 3, 6, T.top - 3, 2, T.bot - 12, -2, T.bot - 12]), C.red, { b: 3 });
    P.part(P.poly([-2.5, T.top - 3, 2.5, T.top - 3, 0, T.top + 2]), C.skin, flat(3));
    // The coat halves come after the tie and the open neck, so that they frame both.
    for (const way of [-1, 1])
      P.part(P.poly([way * 6, T.top - 2, way * T.sw, T.top + 4, way * T.hw, T.bot, way * 5, T.bot]), C.tan, { b: 3 });
    P.px(-5, T.bot - 8, C.wood[0]);
  }
};
const apron: Over = (P, J, T, { v }) => {
  // Worn only while the pose asks for it by `v`; baldry sets that value himself and so wears it in
  // all poses. It hangs 18 below the trunk, over the legs.
  if (v !== 'apron' || J.back) return;
  const [left, right] = J.side ? [T.f - 8, T.f + 1] : [-11, 11];
  P.part(P.poly([left + 3, T.top + 10, right - 3, T.top + 10, right, T.bot + 18, left, T.bot + 18]), C.cream, { b: 4 });
};
const star: Over = (P, J, T) => {
  if (J.back || J.side) return;
  P.part(P.poly(starAt(-7, T.top + 13, 5)), C.gold, { b: 4 });
};
/**
 * Gives ten corners as one flat list of x and y, the form in which poly is handed its points.
 * Outer and inner corners take turns, 36 degrees apart, beginning at the top: with r 5 the first
 * lies 5 straight above the middle and the next only 2.2 away from it. The star above may use this
 * although it is declared later, because it is called only when something is painted.
 */
export const starAt = (x: number, y: number, r: number): number[] =>
  Array.from({ length: 10 }, (_, i) => {
    const [radius, angle] = [i % 2 ? r * 0.44 : r, (i / 10) * 2 * Math.PI - Math.PI / 2];
    return [x + Math.cos(angle) * radius, y + Math.sin(angle) * radius];
  }).flat();

const moustache = (P: Pen, J: Joints): void => {
  const [x, y] = J.head;
  // About a third of the way from the middle of the head to the chin.
  const my = y + J.d.ry * 0.36;
  if (J.back) return;
  if (J.side) P.line(x + 5, my, x + 11, my + 1, C.raven[0]);
  else for (const way of [-1, 1]) P.line(x + way, my, x + way * 5, my + 1, C.raven[0]);
};
const match = (P: Pen, J: Joints): void => {
  if (J.back) return;
  // The mouth lies further out in profile, so the match starts 9 from the middle of the head
  // instead of 3.
  const [x, y] = [J.head[0] + (J.side ? 9 : 3), J.head[1] + J.d.ry * 0.6];
  P.line(x, y, x + 7, y + 1, C.cream[4]);
  P.px(x + 7, y + 1, C.red[3]);
};
const horn = (P: Pen, J: Joints, { act }: Pose): void => {
  if (act !== 'horn') return;
  // The horn starts at the second hand and moves with that arm.
  const [x, y] = J.arms[1].hand;
  // In profile the horn is seen at full length; otherwise it points partly towards us and is drawn
  // shorter.
  const far = J.side ? 24 : 10;
  P.part(P.poly([x, y - 1, x + far, y - 9, x + far, y + 7, x, y + 2]), C.cream, { b: 3 });
  P.part(P.ell(x + far, y - 1, 3, 9), C.cream, { b: 4 });
  P.part(P.rect(x - 4, y - 2, 5, 5), C.red, { b: 3 });
};
const guitar = (P: Pen, J: Joints, { act }: Pose): void => {
  if (act !== 'guitar') return;
  // The neck points forward in profile and to the left in the other views. The guitar hangs on the
  // hip, not on the hands, so an arm pose has to fit it.
  const way = J.side ? 1 : -1;
  const y = J.hipY - 8;
  // The neck is painted before the body, which covers its lower end. The two ellipses of the body
  // are joined first, so that no outline runs between them.
  P.part(P.poly([way * 4, y - 2, way * 36, y - 22, way * 38, y - 18, way * 6, y + 3]), C.wood, { b: 3 });
  P.part(P.ell(0, y + 2, 11, 9).or(P.ell(way * 10, y - 4, 8, 7)), C.gold, { b: 3 });
  P.part(P.ell(way * 5, y - 1, 3, 3), C.grey, flat(0));
};

/**
 * Without the darkest grey every index means one shade lighter: index 2 gives what is C.grey[3].
 * Both costumes that spread this replace the coat, and one the legs too.
 */
const vornSuit: Figure = { coat: C.grey.slice(1), legs: C.grey.slice(1), shoes: C.raven, h: 152 };
/**
 * Coat and legs share one ramp, which needs at least four shades because the pin takes the one at
 * index 3. `more` is spread last and replaces whole fields: sulko's width of 1.3 wins over 1.16,
 * and a `head` given there would drop the stern mood.
 */
const gangster = (coat: Ramp, crown: Ramp, extra: (P: Pen, J: Joints) => void, more: Partial<Figure> = {}): Figure => ({
  coat,
  legs: coat,
  shoes: C.raven,
  pin: coat[3]!,
  wide: 1.16,
  over: [vest(C.snow, 3, true), tie(C.red)],
  hair: cap(C.raven, 1, (P, J) => {
    // Hair, hat, then the extra, so that a moustache or a match is not covered by the brim.
    fedora(P, J, crown, C.raven);
    extra(P, J);
  }),
  head: { mood: 'stern' },
  ...more,
});

/** A dog of no particular year. */
const woffle: Drawn = {
  h: 56,
  shadow: 24,
  draw(pen, { dir = 'e', walk = -1, talk, act }) {
    // The dog is drawn once, facing east. West gets a turned pen, and any other direction looks
    // like east.
    const P = dir === 'w' ? pen.turned() : pen;
    // `walk` is the part of a stride from 0 on, and a negative one means standing still. At 0.25
    // the swing is at its widest, 6: legs marked 1 stand 6 forward and those marked -1 stand 6
    // back.
    const step = walk >= 0 ? Math.sin(walk * 2 * Math.PI) * 6 : 0;
    const sits = act === 'sit';
    for (const [x, way] of [
      [-16, 1],
      [-12, -1],
      [14, -1],
      [18, 1],
    ] as const)
      P.part(P.cap(x, -20, x + step * way, -3, 4.4, 3.4), C.fur, { b: way > 0 ? 3 : 2, hi: 0 });
    P.part(P.cap(-20, -28, -32, -42 + step * 0.5, 3.4, 2), C.fur, { b: 3 });
    // Sitting only lowers the hind end of the trunk by 8; the legs stay as they are.
    P.part(P.cap(-15, sits ? -18 : -26, 14, -28, 11, 12), C.fur, { b: 3 });
    P.part(P.ell(0, -24, 9, 6), C.cream, flat(4));
    P.part(P.ell(25, -42, 11, 10).or(P.cap(30, -39, 38, -37, 6, 4.5)), C.fur, { b: 3 });
    P.part(P.ell(17, -42, 5, 10), C.wood, { b: 2 });
    P.part(P.ell(41, -39, 2.8, 2.4), C.raven, flat(1));
    P.dot(27, -46, 3, 3, C.raven[0]);
    if (talk) P.part(P.poly([32, -33, 40, -34, 36, -28]), C.maroon, flat(2));
    P.line(15, -32, 24, -30, C.red[3]);
  },
};

/**
 * All but the dog are built by figure from a description; woffle brings his own draw. The entries
 * are made once, when this module loads, so they hold no state of a scene and changes come in
 * through the pose.
 */
export const costumes: Readonly<Record<string, Drawn>> = {
  cwy_kettrin: figure({
    coat: C.denim,
    legs: C.denim,
    shoes: C.snow,
    sole: C.red,
    over: [quilted],
    hair: swept(C.hair),
    prop: guitar,
    h: 146,
    head: { mood: 'smile' },
  }),
  cwy_kettrin31: figure({
    coat: C.snow,
    legs: C.char,
    shoes: C.cocoa,
    over: [vest(C.cocoa, 4), openCollar],
    hair: swept(C.hair),
    prop: guitar,
    h: 146,
    head: { mood: 'smile' },
  }),
  cwy_vorn85: figure({ ...vornSuit, coat: C.snow, hem: 30, over: [suit85], behind: vornMane }),
  cwy_vorn31: figure({
    ...vornSuit,
    coat: C.cream,
    legs: C.char,
    over: [vest(C.wood, 4), openCollar],
    hair: vornTufts,
  }),
  vornel: figure({
    coat: C.snow,
    legs: C.wood,
    shoes: C.cocoa,
    over: [argyle, bowTie(C.red), apron],
    hair: swept(C.gold),
    wide: 0.86,
    h: 144,
    head: { mood: 'smile' },
  }),
  gorvey: figure({ coat: C.tan, legs: C.char, shoes: C.cocoa, over: [gorveyOver], hair: helmet, belly: 3, h: 142 }),
  grell: figure({
    coat: C.mustard,
    legs: C.char,
    shoes: C.raven,
    over: [vest(C.red, 3, true), tie(C.navy)],
    hair: cap(C.orange, 2),
    wide: 1.2,
    belly: 6,
    h: 150,
    head: { mood: 'stern' },
  }),
  breldaOld: figure({
    coat: C.salmon,
    legs: C.salmon,
    skirt: C.plum,
    shoes: C.raven,
    hair: bun(C.snow),
    h: 126,
    head: { lips: C.maroon[2] },
  }),
  brelda: figure({
    coat: C.peri,
    legs: C.peri,
    skirt: C.peri,
    shoes: C.raven,
    hair: bun(C.raven),
    wide: 0.88,
    h: 142,
    head: { lips: C.maroon[3], mood: 'smile' },
  }),
  beckel: figure({
    coat: C.cream,
    legs: C.wood,
    shoes: C.cocoa,
    pin: C.wood[1],
    over: [vest(C.wood, 3), tie(C.green)],
    h: 140,
    wide: 0.9,
    // The hair is painted in any case. With `nohat` a lock of hair takes the place of the hat, and
    // from behind there is no lock either.
    hair: (P, J, pose) => {
      cap(C.hair, 1)(P, J, pose);
      if (pose.v !== 'nohat') fedora(P, J, C.cream, C.red);
      else if (!J.back)
        P.curve(
          `M${J.head[0] - 3} ${J.head[1] - 17} Q${J.head[0] + 2} ${J.head[1] - 22} ${J.head[0] + 6} ${J.head[1] - 17}`,
          C.hair[3],
        );
    },
  }),
  kid: figure(gangster(C.plum, C.plum, moustache, { h: 136 })),
  sulko: figure(gangster(C.sage, C.sage, match, { h: 164, wide: 1.3 })),
  baldry: figure({
    coat: C.snow,
    legs: C.char,
    shoes: C.raven,
    belly: 9,
    wide: 1.25,
    over: [(P, J, T, pose) => apron(P, J, T, { ...pose, v: 'apron' })],
    hair: cap(C.raven, 1, (P, J) => {
      const [x, y] = J.head;
      P.part(P.ell(x - 6, y - 24, 8, 8).or(P.ell(x + 6, y - 24, 8, 8), P.rect(x - 11, y - 22, 22, 13)), C.snow, {
        b: 4,
      });
      // Painted here because the costume has only one place for what belongs to the head, and the
      // cap's extra already fills it.
      moustache(P, J);
    }),
  }),
  guard31: figure({
    coat: C.police,
    legs: C.navy,
    shoes: C.raven,
    over: [star, tie(C.navy)],
    hair: cap(C.raven, 1, policeCap),
    belly: 4,
    h: 148,
    prop: horn,
  }),
  woffle,
};
