/*
 * Paints a small round creature from ellipses, capsules and limbs, with the floor at y = 0 and
 * height running into the negative. The costume's draw chooses between the head alone, a stunned
 * picture and the standing figure, which is split by viewing side. Head and body are separate
 * painters, so one head serves the flying, swaying and standing pictures. Nothing is remembered
 * between calls: pose and gait decide it all. The order of the calls is the order of depth, as
 * later parts cover earlier ones.
 */
import { C } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Pose } from '../records.ts';
import { flat, type Gait, legSide, limb, seenFrom, stars, whirl } from './figure.ts';

const fur = C.plimbw;

/** An ear from its root, stiff for so far and then bent over. */
function ear(pen: Pen, x: number, y: number, lean: number, bend: number, isBack = false): void {
  const [midX, midY] = [x + lean * 9, y - 9];
  // Bending moves the tip sideways and takes away its height. With a bend of 0 it stands 7 above
  // the fold; with 0.9 it stands 1.6 above and 5.4 further out.
  const [tipX, tipY] = [midX + lean * 4 + bend * 6, midY - 7 + Math.abs(bend) * 6];
  pen.part(limb(pen, [x, y, midX, midY, tipX, tipY], 2.8, 2.6), fur, { b: 2 });
  if (!isBack) {
    pen.line(x, y - 1, midX, midY, C.pink[3]);
    pen.line(midX, midY, midX + (tipX - midX) * 0.6, midY + (tipY - midY) * 0.6, C.pink[2]);
  }
}

export function plimbEyes(pen: Pen, xs: readonly number[], y: number, pose: Pose): void {
  for (const x of xs) {
    // The order of the tests is a ranking: crying hides the hypnotised whirl, and the whirl hides
    // a blink.
    if (pose.act === 'cry') {
      pen.dot(x - 2, y, 4, 1, C.black);
      pen.dot(x - 1, y + 1, 1, 4, C.sky[3]);
      pen.dot(x + 1, y + 1, 1, 5, C.sky[4]);
      // The loose tear falls in three steps, 7, 9 and 11 below the eye, then starts again.
      pen.dot(x, y + 7 + ((pose.anim ?? 0) % 3) * 2, 1, 2, C.sky[4]);
    } else if (pose.hypno) whirl(pen, x, y, 2.6, pose.anim ?? 0);
    else if (pose.blink) pen.dot(x - 1.5, y, 3, 1, C.black);
    else {
      pen.dot(x - 1, y - 1.5, 2, 3, C.pupil);
      pen.dot(x - 1, y - 1.5, 1, 1, C.white);
    }
  }
}

/** A smile with one tooth; talking only makes it larger. */
function mouth(pen: Pen, x: number, y: number, { talk, act }: Pose): void {
  // Leaves before talk is looked at, so a crying mouth stays a bent line even in mid-speech.
  if (act === 'cry') {
    pen.curve(`M${x - 3} ${y + 3} Q${x} ${y} ${x + 3} ${y + 3}`, C.black);
    return;
  }
  if (talk || act === 'grin' || act === 'ko') {
    const wide = act === 'grin' ? 6 : 4.4;
    pen.part(
      pen.path(
        `M${x - wide} ${y} Q${x} ${y + 2} ${x + wide} ${y} Q${x + wide - 1} ${y + 5.4} ${x} ${y + 5.4} Q${x - wide + 1} ${y + 5.4} ${x - wide} ${y} Z`,
      ),
      C.red,
      flat(1),
    );
    pen.dot(x - 1.5, y + 3.4, 3, 1, C.pink[3]);
    pen.dot(x - 1.5, y + 0.8, 3, 2, C.white);
    if (act === 'grin') pen.dot(x - wide + 1.6, y + 0.6, wide * 2 - 3, 1, C.white);
    return;
  }
  pen.curve(`M${x - 5} ${y} Q${x} ${y + 4.4} ${x + 5} ${y}`, C.black);
  pen.dot(x - 1, y + 2, 2, 2, C.white);
}

/** The head alone, as it flies through dreams; `x` and `y` are its middle. */
export function plimbHead(pen: Pen, x: number, y: number, pose: Pose, { side = 0, sway = 0 } = {}): void {
  // Ears go first so that the skull covers their roots.
  ear(pen, x - 4, y - 6, -0.3 + sway, 0);
  ear(pen, x + 4, y - 6, 0.35 + sway, pose.act === 'cry' ? 1 : 0.9);
  pen.part(pen.ell(x, y, 11, 9), fur, { b: 3 });
  const front = x + side * 4;
  // Seen from the front, side is 0 and both products pass the test; with side 1 only the cheek at
  // +7 is left.
  for (const cheek of [-7, 7])
    if (side * cheek >= 0) pen.part(pen.ell(x + cheek + side * 0.6, y + 2.4, 2, 1.4), C.pink, flat(3));
  plimbEyes(pen, [front - 4, front + 4], y - 2, pose);
  pen.part(pen.ell(front + side, y + 0.8, 1.6, 1.2), C.pink, { ...flat(2), ol: 0 });
  mouth(pen, front, y + 2.6, pose);
}

export const plimbHeadOnly = (pen: Pen, pose: Pose): void => plimbHead(pen, 0, -12, pose);

/** Two short legs, a round body, two arms that are always up to something. */
export function plimbBody(
  pen: Pen,
  { act = '' }: Pose = {},
  { swing, bob, isWalking }: Gait = { swing: 0, bob: 0, isWalking: false },
): void {
  for (const side of [-1, 1]) {
    // Only the foot on the side that swing points to leaves the floor: a swing of 0.5 lifts the
    // right one by 1.5 and the left one not at all.
    const lift = isWalking ? Math.max(0, side * swing) * 3 : 0;
    pen.part(pen.ell(side * 4.4, -1.6 - lift, 4.2, 2.4), fur, { b: 2 });
  }
  // The head is placed by the callers with the same bob * 2; change one without the other and the
  // neck opens.
  const y = -9 - bob * 2;
  const isUp = act === 'grin' || act === 'reach';
  for (const side of [-1, 1]) {
    const hand = isUp ? [side * 12, y - 8] : [side * 10, y + 3 + side * swing * 2];
    pen.part(pen.cap(side * 5, y - 3, hand[0]!, hand[1]!, 2.2, 2.4), fur, { b: side < 0 ? 3 : 2 });
  }
  pen.part(pen.ell(0, y, 7, 7.8), fur, { b: 3 });
  pen.part(pen.ell(0, y + 1.6, 4, 4.6), fur, flat(4));
}

const standing = seenFrom({
  side(pen, pose, gait) {
    // The hop raises the hips and is added to the leg length too, so the feet keep to the floor
    // while the body bounces.
    const hop = gait.isWalking ? gait.bob * 3 : 0;
    const y = -9 - hop;
    pen.part(pen.ell(-7.4, y + 2, 3, 3), fur, { b: 4 });
    // The far leg comes before the body and the near one after it, with opposite angles.
    legSide(pen, 1, y + 5, { angle: -gait.swing * 0.7, length: 3.4 + hop, trousers: fur, shoe: fur, shoeB: 1, b: 1 });
    pen.part(pen.ell(0, y, 7, 7.8), fur, { b: 3 });
    legSide(pen, -1, y + 5, { angle: gait.swing * 0.7, length: 3.4 + hop, trousers: fur, shoe: fur, shoeB: 2, b: 2 });
    plimbHead(pen, 1, -23.5 - hop, pose, { side: 1, sway: gait.isWalking ? -0.3 - gait.bob * 0.2 : 0 });
    const hand = pose.act === 'reach' ? [12, y - 6] : pose.act === 'grin' ? [10, y - 7] : [4 - gait.swing * 5, y + 4];
    pen.part(pen.cap(0, y - 3, hand[0]!, hand[1]!, 2.2, 2.5), fur, { b: 3 });
  },
  front(pen, pose, gait) {
    plimbBody(pen, pose, gait);
    plimbHead(pen, 0, -23.5 - gait.bob * 2, pose);
  },
  back(pen, pose, gait) {
    plimbBody(pen, pose, gait);
    const y = -23.5 - gait.bob * 2;
    pen.part(pen.ell(0, y + 17, 3.4, 3.2), fur, { b: 4 });
    ear(pen, -4, y - 6, -0.3, 0, true);
    ear(pen, 4, y - 6, 0.35, 0.9, true);
    pen.part(pen.ell(0, y, 11, 9), fur, { b: 3 });
  },
});

export const plimbCostume: Costume = {
  h: 46,
  moves: { ko: [12, 6], hypno: [8, 6], cry: [6, 6] },
  draw(pen, pose) {
    if (pose.act === 'head') plimbHeadOnly(pen, { ...pose, act: '' });
    else if (pose.act === 'ko') {
      const turn = pose.anim ?? 0;
      const sway = Math.sin((turn / 12) * Math.PI * 2) * 2;
      // Drawn without a pose, so the arms hang and only the head sways, 2 to either side over 12
      // pictures. The hypno flag lends it the whirling eyes.
      plimbBody(pen);
      plimbHead(pen, sway, -23, { ...pose, hypno: true, anim: turn });
      stars(pen, sway, -36, turn);
    } else standing(pen, pose);
  },
};
