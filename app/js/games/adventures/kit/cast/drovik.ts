/*
 * Paints one figure from the side, the front and the back, and shares his box, eye, headgear and
 * the back of his head with other code. The costume's draw hands an ordinary pose to the view
 * painters; for a knock-out it first rewrites the pose and then adds spirals and stars. The
 * painters begin with the legs and pass the bob of the gait on as `up`, which is subtracted from
 * y. Coat hem and feet ignore it, so he rises and sinks inside his step without leaving the
 * ground.
 */
import { C } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Pose } from '../records.ts';
import { eye, flat, type Gait, legsFront, legsSide, limb, seenFrom, stars, whirl } from './figure.ts';

const coat = C.suit;
const paw = C.fur;

/** The small oak box in which he carries everything, partner included. */
export function drovikBox(pen: Pen, x: number, y: number): void {
  // The given point is the upper left corner, and the two clasps are counted from there.
  pen.part(pen.rect(x, y, 14, 9), C.oak, { b: 2 });
  pen.line(x, y + 3, x + 13, y + 3, C.oak[0]);
  for (const at of [3, 10]) {
    pen.dot(x + at, y + 2, 2, 3, C.grey[3]);
    pen.dot(x + at, y + 3, 1, 1, C.yellow[4]);
  }
}

/** One of his two tired eyes. */
export function drovikEye(pen: Pen, x: number, y: number, pose: Pose, side = 1): void {
  // Blind replaces the eye with a black bar, a dark ground for the spirals of the knock-out.
  if (pose.v === 'blind') pen.dot(x - 2.5, y - 0.5, 5, 2, C.black);
  else eye(pen, x, y, pose, { w: 2.4, h: 2.8, look: side * 0.8, lid: C.fur[0] });
  // The lid never opens all the way.
  if (!pose.hypno && !pose.blink && pose.v !== 'blind') pen.dot(x - 2.5, y - 3, 5, 1, C.fur[1]);
}

/**
 * Hat and helmet take the same arguments, because `cover` picks one of them and calls it blindly.
 * `up` must be the bob used for the head, or the hat would float.
 */
export function drovikHat(pen: Pen, x: number, up = 0): void {
  const y = -56 - up;
  pen.part(
    pen.path(
      `M${x - 8} ${y} L${x - 7} ${y - 8} Q${x - 5} ${y - 11} ${x} ${y - 9} Q${x + 5} ${y - 11} ${x + 7} ${y - 8} L${x + 8} ${y} Z`,
    ),
    coat,
    { b: 3 },
  );
  pen.dot(x - 1, y - 9, 2, 3, coat[1]);
  pen.part(pen.rect(x - 8, y - 4, 16, 3), C.navy, flat(0));
  pen.part(pen.ell(x, y + 0.4, 13.5, 2.5), coat, { b: 3, sh: 1 });
}

/** A colander against bad television. */
export function drovikHelmet(pen: Pen, x: number, up = 0): void {
  const y = -53 - up;
  const dome = pen.ell(x, y, 10.5, 8);
  // The rectangle is wider than the dome and cuts it off from y + 1 down, leaving a bowl turned
  // over.
  pen.part(dome.minus(pen.rect(x - 14, y + 1, 28, 12)), C.grey, { b: 3, sh: 1, hi: 1 });
  // The test thins out the top row to follow the curve: row 0 keeps the holes -1 to 1, rows 1 and
  // 2 keep all five.
  for (let row = 0; row < 3; row++)
    for (let hole = -2; hole <= 2; hole++)
      if (Math.abs(hole) + (2 - row) < 4) pen.dot(x + hole * 3.4 - 0.5, y - 6 + row * 2.4, 1, 1, C.grey[0]);
  pen.part(pen.rect(x - 12, y, 24, 2), C.grey, { b: 4, sh: 0 });
  pen.dot(x - 11, y + 1, 22, 1, C.gold[3]);
  pen.curve(`M${x + 3} ${y - 8} Q${x + 5} ${y - 14} ${x + 2} ${y - 16}`, C.grey[4]);
  pen.curve(
    `M${x + 2} ${y - 16} Q${x - 2} ${y - 20} ${x - 2} ${y - 16} Q${x - 1} ${y - 13} ${x + 2} ${y - 16}`,
    C.gold[4],
  );
}

const cover = (pen: Pen, x: number, up: number, { helmet }: Pose) => (helmet ? drovikHelmet : drovikHat)(pen, x, up);

export function drovikHeadBack(pen: Pen, up: number, pose: Pose): void {
  // From behind, the skull is painted over the ears; from the front the ears come after the skull
  // and hang over it.
  for (const side of [-1, 1]) pen.part(pen.ell(side * 9, -45 - up, 3, 7, side * -0.25), paw, { b: 1 });
  pen.part(pen.ell(0, -48 - up, 9.5, 8.5), paw, { b: 2 });
  cover(pen, 0, up, pose);
}

function headSide(pen: Pen, up: number, pose: Pose): void {
  const y = -47 - up;
  const open = pose.talk ? 3 : 0;
  // Jaw, then muzzle over it.
  if (open) {
    pen.part(pen.ell(8, y + 6, 5.4, 3.4, 0.2), paw, { b: 1 });
    pen.part(pen.ell(9.5, y + 4.6, 4, 2.4), C.red, flat(0));
    pen.dot(8, y + 5.4, 3, 1, C.red[3]);
  }
  // Skull and muzzle are one mask, so the snout grows out of the head without a line between them.
  const skull = pen.ell(0, y - 1, 9, 8.5).or(pen.ell(8.5, y + 2, 7, 4.4, 0.1));
  pen.part(skull, paw, { b: 2 });
  pen.part(pen.ell(9.4, y + 2.6, 5.6, 3.2, 0.1), paw, flat(3));
  // The line of the lips is for a closed mouth; when he talks, the jaw painted earlier hangs out
  // below the muzzle instead.
  if (!open) pen.curve(`M15 ${y + 5} Q9 ${y + 8} 4 ${y + 4.6}`, C.black);
  for (const [x, dy] of [
    [8, 2.4],
    [10.6, 3.6],
  ] as const)
    pen.dot(x, y + dy, 1, 1, paw[1]);
  pen.part(pen.ell(15, y - 0.6, 2.6, 2.1), C.night, { b: 0, sh: 0, hi: 0 });
  pen.dot(14, y - 2, 1, 1, C.grey[4]);
  drovikEye(pen, 4.6, y - 3, pose);
  // An ear that has heard it all.
  pen.part(
    pen.path(`M-5 ${y - 6} Q-1 ${y - 6} -2 ${y + 2} Q-3 ${y + 10} -7 ${y + 9} Q-10 ${y + 6} -8 ${y - 2} Z`),
    paw,
    { b: 1 },
  );
  cover(pen, 0.6, up, pose);
}

function headFront(pen: Pen, up: number, pose: Pose): void {
  const y = -47 - up;
  pen.part(pen.ell(0, y - 1, 9.5, 8.5), paw, { b: 2 });
  for (const side of [-1, 1])
    pen.part(
      pen.path(
        `M${side * 8} ${y - 6} Q${side * 13} ${y - 4} ${side * 12} ${y + 4} Q${side * 11} ${y + 9} ${side * 8.4} ${y + 6} Q${side * 7} ${y} ${side * 8} ${y - 6} Z`,
      ),
      paw,
      { b: 1 },
    );
  // The open mouth has to come before the muzzle, which then hides its upper half.
  if (pose.talk) {
    pen.part(pen.ell(0, y + 7, 4.6, 3.6), paw, { b: 1 });
    pen.part(pen.ell(0, y + 6.4, 3.2, 2.6), C.red, flat(0));
    pen.dot(-1, y + 7.6, 2, 1, C.red[3]);
  }
  pen.part(pen.ell(-3.4, y + 3.4, 4.2, 3.4).or(pen.ell(3.4, y + 3.4, 4.2, 3.4)), paw, { b: 3, sh: 1, hi: 0 });
  pen.part(pen.ell(0, y + 0.6, 2.8, 2), C.night, { b: 0, sh: 0, hi: 0 });
  pen.dot(-1, y - 0.6, 1, 1, C.grey[4]);
  pen.dot(0, y + 3, 1, 2, paw[0]);
  // The factors 0.4 and -0.4 are multiplied by 0.8 in drovikEye, so the eyes look 0.32 and -0.32,
  // mirrored; in profile the default side gives the full 0.8.
  for (const side of [-1, 1]) drovikEye(pen, side * 4, y - 3.4, pose, side * -0.4);
  cover(pen, 0, up, pose);
}

/** His arm from the side, as the deed has it; the hand is a paw, a revolver or a boxing glove. */
function armSide(pen: Pen, up: number, { act }: Pose, { swing }: Gait): void {
  // This is the height of the shoulder, and the hands and sleeves below are measured from it, so
  // the whole arm bobs with the coat.
  const y = -36 - up;
  const sleeve = (points: readonly number[]) => pen.part(limb(pen, points, 3.4, 2.8), coat, { b: 2 });
  const hand = (x: number, dy: number) => pen.part(pen.ell(x, dy, 2.6, 2.4), paw, { b: 3 });
  if (act === 'reach') {
    hand(15, y - 3);
    sleeve([-1, y, 6, y + 3, 13, y - 2]);
  } else if (act === 'shoot') {
    // Barrel and grip come before the paw, so that the paw closes over them.
    pen.part(pen.rect(15, y - 3, 9, 2.6), C.grey, { b: 2 });
    pen.part(pen.rect(14, y - 2, 3, 5), C.wood, { b: 1 });
    hand(14, y);
    sleeve([-1, y, 6, y + 1, 12, y]);
  } else if (act === 'punch') {
    pen.part(pen.ell(18, y - 3, 5, 4.4), C.red, { b: 2 });
    sleeve([-1, y, 13, y - 2]);
  } else if (act === 'box') {
    drovikBox(pen, 4, y + 6);
    sleeve([-1, y, -1, y + 9, 6, y + 13]);
    hand(8, y + 14);
  } else if (act === 'think') {
    sleeve([-1, y, 4, y + 8, 8, y]);
    hand(8.6, y - 2);
  } else {
    // At rest or walking, a swing of 0.5 takes this hand back to -5, while the far arm in the side
    // view goes forward to 6. The Math.abs terms raise the hand at both ends of the swing, as on a
    // pendulum.
    const x = -1 - swing * 8;
    hand(x + 0.6, y + 15.6 - Math.abs(swing) * 2);
    sleeve([-1, y, -2 - swing * 3, y + 7, x, y + 13 - Math.abs(swing) * 2]);
  }
}

function coatSide(pen: Pen, up: number, { swing }: Gait): void {
  const y = -up;
  // A positive swing widens the hem on both sides: 0.5 moves its corners from 11 and -10 to 12 and
  // -11, while a negative one draws them in.
  const tail = swing * 2;
  pen.part(
    pen.path(
      `M-6 ${y - 40} Q1 ${y - 43} 6 ${y - 39} Q9 ${y - 32} 8.6 ${y - 24} L${11 + tail} -11 L${-10 - tail} -11 Q-9 ${y - 20} -8.6 ${y - 28} Z`,
    ),
    coat,
    { b: 2, sh: 1 },
  );
  pen.part(pen.poly([2, y - 40, 7, y - 39, 8, y - 33, 5, y - 34]), C.cream, flat(4));
  pen.dot(6, y - 38, 2, 6, C.red[2]);
  pen.part(pen.rect(-9, y - 26, 18, 3), coat, flat(0));
  pen.dot(5, y - 26, 3, 3, C.gold[3]);
  pen.line(7, y - 22, 8 + tail, -12, coat[1]);
}

const drovik = seenFrom({
  side(pen, pose, gait) {
    const up = gait.bob;
    // From back to front: legs, far arm, coat, head, near arm. The near arm comes last because its
    // paw may pass in front of coat and chin.
    legsSide(pen, gait, -17);
    if (gait.isWalking) {
      // The far arm swings against the near one.
      const x = 2 + gait.swing * 8;
      pen.part(limb(pen, [2, -36 - up, x, -23 - up], 3, 2.6), coat, { b: 1 });
      pen.part(pen.ell(x + 1, -21 - up, 2.4, 2.2), paw, { b: 2 });
    }
    coatSide(pen, up, gait);
    headSide(pen, up, pose);
    armSide(pen, up, pose, gait);
  },
  front(pen, pose, gait) {
    const up = gait.bob;
    const y = -up;
    legsFront(pen, gait, -17);
    // Multiplying by side sends the hands opposite ways: with a swing of 0.4 the right one hangs 1
    // lower and the left one 1 higher.
    const swing = (side: number) => side * gait.swing * 2.5;
    const reach = pose.act === 'reach';
    for (const side of [-1, 1]) {
      const out = side * 11.6;
      // These arms are left out here, since they belong in front of the coat and are painted after
      // the head.
      if ((reach && side === 1) || pose.act === 'box') continue;
      pen.part(pen.ell(out + side * 0.4, y - 20.4 + swing(side), 2.6, 2.5), paw, { b: 3 });
      pen.part(limb(pen, [side * 7.6, y - 37, out, y - 29, out + side * 0.4, y - 23 + swing(side)], 3.3, 2.8), coat, {
        b: side < 0 ? 2 : 1,
      });
    }
    pen.part(
      pen.path(
        `M-8 ${y - 39} Q0 ${y - 43} 8 ${y - 39} Q10 ${y - 32} 9 ${y - 25} L11 -11 L-11 -11 L-9 ${y - 25} Q-10 ${y - 32} -8 ${y - 39} Z`,
      ),
      coat,
      { b: 2 },
    );
    pen.part(pen.poly([-4, y - 41, 4, y - 41, 0, y - 31]), C.cream, flat(4));
    pen.part(pen.poly([-1.4, y - 39, 1.4, y - 39, 1.6, y - 33, 0, y - 31, -1.6, y - 33]), C.red, flat(2));
    pen.line(-5, y - 40, 0, y - 31, coat[0]);
    pen.line(4, y - 40, 0, y - 31, coat[0]);
    pen.part(pen.rect(-9, y - 26, 18, 3), coat, flat(0));
    pen.dot(-1.5, y - 26, 3, 3, C.gold[3]);
    pen.line(0, y - 22, 0, -12, coat[1]);
    for (const by of [-20, -15]) pen.dot(2, by, 1, 1, C.gold[3]);
    headFront(pen, up, pose);
    // The box comes first and the arms after it, so that the paws lie on its edges.
    if (pose.act === 'box') {
      drovikBox(pen, -7, y - 31);
      for (const side of [-1, 1]) {
        pen.part(limb(pen, [side * 7.6, y - 37, side * 12, y - 29, side * 8, y - 24], 3.3, 2.8), coat, { b: 2 });
        pen.part(pen.ell(side * 6.6, y - 22, 2.6, 2.2), paw, { b: 3 });
      }
    }
    if (reach) {
      pen.part(limb(pen, [8, y - 36, 13, y - 33, 12, y - 41], 3.3, 2.8), coat, { b: 2 });
      pen.part(pen.ell(12, y - 44, 2.6, 2.4), paw, { b: 3 });
    }
  },
  back(pen, pose, gait) {
    const up = gait.bob;
    const y = -up;
    legsFront(pen, gait, -17, { isBack: true });
    // From behind the three acts share one raised right arm. It is painted before the coat and the
    // head, which cover whatever lies behind them.
    const isReaching = pose.act === 'reach' || pose.act === 'shoot' || pose.act === 'punch';
    for (const side of [-1, 1]) {
      const out = side * 11.6;
      if (isReaching && side === 1) {
        pen.part(pen.ell(12.4, y - 44, 2.6, 2.4), paw, { b: 2 });
        pen.part(limb(pen, [8, y - 36, 12, y - 34, 12, y - 41], 3.3, 2.8), coat, { b: 2 });
        continue;
      }
      // The swing is subtracted here and added in the front view, because his left and right
      // change places when he turns round.
      pen.part(pen.ell(out, y - 20.4 - side * gait.swing * 2.5, 2.6, 2.5), paw, { b: 2 });
      pen.part(limb(pen, [side * 7.6, y - 37, out, y - 29, out, y - 23 - side * gait.swing * 2.5], 3.3, 2.8), coat, {
        b: side < 0 ? 2 : 1,
      });
    }
    pen.part(
      pen.path(
        `M-8 ${y - 39} Q0 ${y - 43} 8 ${y - 39} Q10 ${y - 32} 9 ${y - 25} L11 -11 L-11 -11 L-9 ${y - 25} Q-10 ${y - 32} -8 ${y - 39} Z`,
      ),
      coat,
      { b: 2 },
    );
    pen.part(pen.rect(-9, y - 26, 18, 3), coat, flat(0));
    pen.line(0, y - 22, 0, -12, coat[0]);
    drovikHeadBack(pen, up, pose);
  },
});

export const drovikCostume: Costume = {
  h: 68,
  moves: { ko: [12, 6], hypno: [8, 6] },
  draw(pen, pose) {
    if (pose.act !== 'ko') {
      drovik(pen, pose);
      return;
    }
    // He is not out, he only looks as if.
    const turn = pose.anim ?? 0;
    // One full sway takes 12 steps of anim: 2 to the right at step 3, back in the middle at 6, 2
    // to the left at 9.
    const sway = Math.sin((turn / 12) * Math.PI * 2) * 2;
    // The copy clears act, blink and hypno, so that neither a raised arm nor another kind of eye
    // gets in the way of the blind bars.
    drovik(pen.moved(sway, 0), { ...pose, act: '', dir: 's', blink: false, hypno: false, v: 'blind' });
    // These use the pen that was not moved, so the sway is added by hand. The height of -50.4 is
    // where headFront puts the eyes when `up` is 0.
    for (const side of [-1, 1]) whirl(pen, sway + side * 4, -50.4, 2.4, turn);
    stars(pen, sway, -64, turn);
  },
};
