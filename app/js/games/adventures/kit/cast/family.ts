/*
 * Paints a family of toy bears in suits, the small bear that walks inside a machine, a factory
 * toy, an insect and a card player, and offers a playing card, a beret and a mustache for use
 * elsewhere. The suited bears share one builder, `mobster`: on each draw it finds a Look by name
 * and paints suit, arms and head in an order that depends on the act. The card player is built by
 * `person` and wrapped, so that two more acts can be translated into ones already handled.
 */
import type { Mask } from '../paint/buffer.ts';
import { C, type Ramp } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Pose } from '../records.ts';
import { eye, flat, type Gait, legsFront, legsSide, limb, seenFrom, stars, whirl } from './figure.ts';
import { type Face, person, type View } from './person.ts';

// Toys that went into business.

interface Look {
  fur: Ramp;
  /**
   * The crown and brim of a bowler or fedora take this ramp too.
   */
  suit: Ramp;
  /**
   * bearHat treats whatever is neither visor nor bowler as a fedora, so its callers must test for
   * 'none' first.
   */
  hat: 'fedora' | 'visor' | 'bowler' | 'none';
  /**
   * Shared by tie, handkerchief and hat band; a visor is painted in it entirely.
   */
  ribbon: Ramp;
  /** Dark glasses: whoever wears them thinks that he is not seen. */
  shades?: boolean;
  /**
   * Added to each half of the body, 0 if left out. The guard's 3 makes his half width 13 instead
   * of 10 and sets his legs 6.9 apart instead of 5.4.
   */
  wide?: number;
}

/** The looks of the family, by name. */
export const MOB: Readonly<Record<string, Look>> = {
  lovey: { fur: C.pink, suit: C.night, hat: 'fedora', ribbon: C.red },
  cuddly: { fur: C.sky, suit: C.plum, hat: 'visor', ribbon: C.green },
  guard: { fur: C.stone, suit: C.night, hat: 'bowler', ribbon: C.gold, wide: 3 },
  pabbet: { fur: C.mint, suit: C.suit, hat: 'fedora', ribbon: C.blue, shades: true },
  borrel: { fur: C.gold, suit: C.red, hat: 'bowler', ribbon: C.purple },
};

function bearHat(pen: Pen, x: number, y: number, { hat, suit, ribbon }: Look): void {
  // A visor has neither crown nor band, so it is finished here.
  if (hat === 'visor') {
    pen.part(
      pen.path(
        `M${x - 9} ${y - 6} Q${x} ${y - 11} ${x + 9} ${y - 6} Q${x + 8} ${y - 2} ${x} ${y - 3.4} Q${x - 8} ${y - 2} ${x - 9} ${y - 6} Z`,
      ),
      ribbon,
      { b: 2 },
    );
    return;
  }
  const top =
    hat === 'bowler'
      ? pen.ell(x, y - 9, 7.4, 6)
      : pen.path(`M${x - 7} ${y - 7} L${x - 6} ${y - 15} Q${x} ${y - 13} ${x + 6} ${y - 15} L${x + 7} ${y - 7} Z`);
  pen.part(top, suit, { b: 2 });
  pen.part(pen.rect(x - 7, y - 10, 14, 2.6), ribbon, flat(3));
  // The brim comes last and hides the lower edge of the crown; it reaches 10 to each side on a
  // bowler and 13 on a fedora.
  pen.part(pen.ell(x, y - 7, hat === 'bowler' ? 10 : 13, 2), suit, { b: 2, sh: 1 });
}

/** A bear's head around a point. `looks` moves its eyes; the television takes off its hat. */
export function bearMask(pen: Pen, x: number, y: number, look: Look, pose: Pose = {}, view: View = 'front'): void {
  const { fur } = look;
  // In profile only the ear at the back is painted, at x - 8.
  for (const side of view === 'side' ? [-1] : [-1, 1]) {
    pen.part(pen.ell(x + side * 8, y - 7, 4, 4), fur, { b: 2 });
    if (view !== 'back') pen.part(pen.ell(x + side * 8, y - 7, 2, 2), fur, flat(1));
  }
  pen.part(pen.ell(x, y, 10, 9), fur, { b: 2 });
  // From behind there is no face: seam, hat and out, before eyes or mouth are considered.
  if (view === 'back') {
    for (const dy of [-4, 0, 4]) pen.dot(x - 1, y + dy, 2, 1, fur[0]!); // Where the filling went in.
    if (look.hat !== 'none') bearHat(pen, x, y, look);
    return;
  }
  // In profile the muzzle, nose and mouth move 5 forward while the round of the head stays put,
  // and that alone turns the face.
  const front = x + (view === 'side' ? 5 : 0);
  // The mouth reaches down to y + 10 and the muzzle painted over it only to y + 7.4, so the
  // difference shows as an open lip.
  if (pose.talk) pen.part(pen.ell(front, y + 7, 3.6, 3), C.red, { ...flat(0), ol: fur[0]! });
  pen.part(pen.ell(front, y + 3.4, 5.4, 4), fur, { b: 4, sh: 1, hi: 0, ol: fur[1]! });
  pen.part(pen.ell(front, y + 1, 2.2, 1.6), C.night, { b: 0, sh: 0, hi: 0 });
  pen.dot(front - 0.5, y + 3, 1, 2, fur[0]!);
  // Glasses replace both eyes, so blinking and hypnosis leave no trace on whoever wears them.
  if (look.shades) {
    for (const gx of view === 'side' ? [x + 5] : [x - 4, x + 4])
      pen.part(pen.rect(gx - 3, y - 4, 6.4, 4), C.night, { b: 0, sh: 0, hi: 0 });
    pen.dot(x - 7, y - 4, 14, 1, C.black);
  } else {
    // One eye is a button, the other has replaced one.
    const [first, second] = view === 'side' ? [undefined, x + 5] : [x - 4, x + 4];
    // The button eye exists only from the front. It cannot blink, but hypnosis turns it into a
    // spiral.
    if (first !== undefined) {
      if (pose.hypno) whirl(pen, first, y - 2.4, 2.6, pose.anim ?? 0);
      else {
        pen.part(pen.ell(first, y - 2.8, 2.2, 2.2), C.cream, { b: 3, sh: 0, hi: 0 });
        pen.dot(first - 1, y - 3.4, 1, 1, C.black);
        pen.dot(first + 0.4, y - 2.4, 1, 1, C.black);
      }
    }
    // This eye is there in both views, hence the `!`; it alone is given the pose and can follow
    // it.
    eye(pen, second!, y - 2.4, pose, {
      w: 2.4,
      h: 2.6,
      look: view === 'side' ? 0.6 : -0.4,
      lid: fur[0]!,
      rim: C.black,
    });
    pen.line(second! - 3, y - 6.4, second! + 2, y - 5, fur[0]!);
  }
  pen.line(x - 8, y + 2, x - 5, y + 4, fur[0]!); // A seam, from a disagreement.
  pen.line(x - 7, y + 4, x - 6, y + 2, fur[0]!);
  if (look.hat !== 'none') bearHat(pen, x, y, look);
}

/** A suit with stripes, and what it hides. */
function suitBody(pen: Pen, look: Look, gait: Gait, view: View): void {
  const { suit, ribbon, wide = 0 } = look;
  const up = gait.bob;
  const half = 10 + wide;
  if (view === 'side') legsSide(pen, gait, -28, { trousers: suit, shoe: C.night, length: 25, b: 1 });
  else
    legsFront(pen, gait, -28, { trousers: suit, shoe: C.night, apart: 5.4 + wide / 2, b: 1, isBack: view === 'back' });
  // A profile is narrower: 10 becomes 8.2, and the guard's 13 becomes 10.66.
  const w = view === 'side' ? half * 0.82 : half;
  const body = pen.part(
    pen.path(
      `M${-w + 1} ${-62 - up} Q0 ${-66 - up} ${w - 1} ${-62 - up} Q${w + 2} ${-50 - up} ${w} -26 L${-w} -26 Q${-w - 2} ${-50 - up} ${-w + 1} ${-62 - up} Z`,
    ),
    suit,
    { b: 2 },
  );
  // The stripes are laid on the finished body, pixel by pixel within its mask, so they cannot
  // spill over its edge.
  body.each((x, y) => {
    // The column is counted from the pen's origin and divided by its scale, so the stripes travel
    // with the bear instead of standing still on the screen.
    const at = Math.round((x - pen.ox) / Math.abs(pen.sx));
    // Adding 4 brings negative remainders into 0 to 3: column -6 gives -2, then 2. Every fourth
    // row is left out, which breaks the stripe into dashes of three. Only pixels that still have
    // the suit's middle shade are changed, so outline and shadow stay whole.
    if (((at % 4) + 4) % 4 === 0 && (y & 3) !== 3 && pen.b.get(x, y) === suit[2]) pen.b.set(x, y, suit[3]!);
  });
  if (view === 'back') return;
  const x = view === 'side' ? 3 : 0;
  const y = -62 - up;
  // Shirt, tie, lapels: each covers the edge of the one before, and the lapels leave the narrow V
  // open.
  pen.part(pen.poly([x - 4, y - 1, x + 4, y - 1, x, y + 15]), C.cream, flat(4));
  pen.part(pen.poly([x - 1.6, y + 1, x + 1.6, y + 1, x + 2, y + 11, x, y + 13.6, x - 2, y + 11]), ribbon, flat(2));
  for (const side of [-1, 1])
    pen.part(pen.poly([x + side * 4, y - 2, x + side * 7.4, y + 3, x + side * 0.6, y + 17]), suit, {
      b: 3,
      sh: 0,
      hi: 0,
      ol: suit[0]!,
    });
  pen.dot(x + 1, y + 22, 1, 1, C.gold[3]);
  pen.part(pen.poly([x - 7, y + 9, x - 4, y + 7, x - 3, y + 10]), ribbon, flat(3));
}

/** Paws from the shoulders, as the business of the moment wants them. */
function arms(pen: Pen, look: Look, { act = '', anim = 0 }: Pose, gait: Gait, view: View): void {
  const { suit, fur, wide = 0 } = look;
  const y = -58 - gait.bob;
  const half = 9 + wide;
  // Where the left and the right paw go, by act. These heights don't follow the bob; only the
  // shoulder does. Acts that move use the parity of anim: dealing shifts the left paw between -6
  // and -2.
  const paws: Readonly<Record<string, readonly (readonly [number, number])[]>> = {
    deal: [
      [-6 + (anim % 2) * 4, -42],
      [5, -42],
    ],
    block: [
      [-5, -46],
      [5, -46],
    ],
    read: [
      [-6, -56],
      [6, -56],
    ],
    reach: [
      [-half - 2, -34],
      [half + 3, -56],
    ],
    point: [
      [-half - 2, -34],
      [half + 8, -54],
    ],
    scared: [
      [-half - 3, -80 - (anim % 2)],
      [half + 3, -81 + (anim % 2)],
    ],
    whisper: [
      [-half - 2, -34],
      [7, -68],
    ],
  };
  // An act without an entry, the empty one included, lets the arms hang and swing in opposite
  // directions.
  const hands = paws[act] ?? [
    [-half - 1.6, -33 + gait.swing * 2],
    [half + 1.6, -33 - gait.swing * 2],
  ];
  // In profile only the right arm is painted, from a shoulder near the middle.
  const sides = view === 'side' ? [1] : [-1, 1];
  for (const side of sides) {
    const [hx, hy] = hands[side === 1 ? 1 : 0]!;
    const from = view === 'side' ? -1 : side * half;
    // For a listed act in profile, the paw's distance from the middle plus 5 becomes its reach
    // forward: reaching with an ordinary width gives 12, then 17.
    const to = view === 'side' ? (paws[act] ? Math.abs(hx) + 5 : -gait.swing * 8) : hx;
    const bend = paws[act] ? 2 : 0;
    pen.part(pen.ell(to, hy, 3.2, 3), fur, { b: 3 });
    // The sleeve stops at 94 and 92 hundredths of the way, so the paw painted before it still
    // sticks out. Hanging at rest, the right sleeve ends at about (10.5, -35), 2 above the paw's
    // centre.
    pen.part(
      limb(
        pen,
        [from, y, (from + to) / 2 + side * bend, (y + hy) / 2 + bend, from + (to - from) * 0.94, y + (hy - y) * 0.92],
        3.8,
        3.2,
      ),
      suit,
      { b: side < 0 ? 2 : 1 },
    );
  }
  // The sheet is painted over both paws, as they hold it from behind.
  if (act === 'read') {
    pen.part(pen.rect(-13, -66, 26, 17), C.cream, { b: 4, sh: 1 });
    pen.dot(-10, -63, 20, 2, C.grey[1]);
    for (const row of [0, 1, 2]) {
      pen.dot(-10, -59 + row * 3, 9, 1, C.grey[3]);
      pen.dot(1, -59 + row * 3, 9, 1, C.grey[3]);
    }
  } else if (act === 'deal') {
    pen.part(pen.rect(-3, -45, 5, 7), C.grey, { b: 5, sh: 0 });
    pen.dot(-1, -43, 2, 2, C.red[2]);
  }
}

/** Somebody of the family; whose look is told by `v`, or by the costume. */
const mobster = (usual: string): Costume => {
  // The view is fixed first, which leaves a painter with the arguments that seenFrom passes.
  const paint =
    (view: View) =>
    (pen: Pen, pose: Pose, gait: Gait): void => {
      // A `v` that names a look wins over the costume's own; a missing or unknown one falls back
      // to `usual`. `usual` itself must be a key of MOB, as the `!` takes for granted.
      const look = MOB[pose.v ?? ''] ?? MOB[usual]!;
      const tilt = pose.act === 'whisper' ? 3 : 0;
      // Talking lifts only the head, by 1, on top of the bob; suit and arms don't get it.
      const up = gait.bob + (pose.talk ? 1 : 0);
      suitBody(pen, look, gait, view);
      // Arms normally go under the head. When reading they wait until after it, so that the sheet
      // is in front of the chin.
      if (pose.act !== 'read') arms(pen, look, pose, gait, view);
      bearMask(pen, tilt + (view === 'side' ? 1.5 : 0), -75 - up, look, pose, view);
      if (pose.act === 'read') arms(pen, look, pose, gait, view);
    };
  const stand = seenFrom({ side: paint('side'), front: paint('front'), back: paint('back') });
  return {
    h: 92,
    shadow: 13,
    moves: { ko: [12, 6], hypno: [8, 6], deal: [2, 3], scared: [2, 8] },
    draw(pen, pose) {
      // Knocked out, he is shown with an empty act, so the arms hang, and with hypno set, so the
      // eyes are painted as under hypnosis. The pose passed in is left as it was.
      stand(pen, pose.act === 'ko' ? { ...pose, act: '', hypno: true, dir: 's' } : pose);
      if (pose.act === 'ko') stars(pen, 0, -92, pose.anim ?? 0);
    },
  };
};

/** The boss is forty centimetres tall, and the machine round him is not. */
const borrel: Costume = {
  h: 96,
  shadow: 26,
  moves: { '': [4, 3], scared: [4, 8], hypno: [8, 6] },
  draw(pen, pose) {
    // One counter from 0 to 3 drives the claws, the lamps and the glowing tip, so they keep time
    // with each other.
    const step = (pose.anim ?? 0) % 4;
    const steel = C.grey;
    for (const side of [-1, 1]) {
      pen.part(limb(pen, [side * 10, -40, side * 19, -24, side * 16, -4], 4, 3), steel, { b: 2 });
      pen.part(pen.ell(side * 19, -24, 4.4, 4.4), C.gold, { b: 3 });
      pen.part(pen.path(`M${side * 16 - 9} 0 L${side * 16 - 7} -6 L${side * 16 + 7} -6 L${side * 16 + 9} 0 Z`), steel, {
        b: 1,
      });
      const raised = pose.act === 'scared';
      // Scared, the claws shake between -88 and -85. Otherwise they hang at -34, and on step 1 the
      // right one drops by 1 while the left one rises by 1.
      const hand = raised ? [side * 32, -88 + (step % 2) * 3] : [side * 30, -34 + (step === 1 ? side : 0)];
      pen.part(limb(pen, [side * 15, -62, side * 29, -56, hand[0]!, hand[1]!], 4, 3.2), steel, { b: 2 });
      pen.part(pen.ell(side * 29, -56, 4.4, 4.4), C.gold, { b: 3 });
      // Two prongs to each claw; they point up when the arms are raised and down when they hang.
      for (const claw of [-3, 3])
        pen.part(pen.cap(hand[0]!, hand[1]!, hand[0]! + claw, hand[1]! + (raised ? -8 : 8), 2.2, 1.2), C.red, { b: 2 });
    }
    pen.part(pen.path('M-16 -70 L16 -70 L20 -44 L12 -36 L-12 -36 L-20 -44 Z'), C.red, { b: 2 });
    pen.part(pen.rect(-10, -66, 20, 20), C.night, { b: 1, sh: 0, hi: 0 });
    // The lamps are coloured on odd steps and grey on even ones.
    for (const [x, colour] of [
      [-7, C.green[3]],
      [-2, C.yellow[4]],
      [3, C.red[3]],
    ] as const)
      pen.dot(x, -41, 3, 2, step % 2 ? colour : C.grey[1]);
    for (const x of [-15, 13]) for (const y of [-66, -48]) pen.dot(x, y, 2, 2, C.gold[4]);
    // He sits where the heart would be.
    const boss = pen.scaled(0, -62, 0.82);
    // Body, tie and head go through the shrunken pen, so their coordinates are those before
    // scaling.
    boss.part(boss.ell(0, -48, 8, 8), C.gold, { b: 2 });
    boss.part(boss.poly([-5, -54, 5, -54, 0, -44]), C.purple, flat(2));
    // His look is taken straight from MOB, so `v` in the pose cannot change it.
    bearMask(boss, 0, -64, MOB.borrel!, pose);
    pen.part(pen.cap(4, -55, 10, -53, 1.2, 1.2), C.wood, { b: 1, sh: 0 });
    pen.dot(10, -54, 2, 2, step % 2 ? C.orange[3] : C.red[3]);
    // The rail comes last and crosses his body, which puts him inside the machine and not in front
    // of it.
    pen.part(pen.rect(-11, -50, 22, 4), C.red, { b: 3, sh: 0 });
  },
};

/** What the factory makes. One in a thousand cries something else than "love me". */
const hbear: Costume = {
  h: 32,
  shadow: 9,
  moves: { spin: [8, 10] },
  draw(pen, pose) {
    // The variant 'fire' changes only the ramp, and the shape stays the same.
    const fur = pose.v === 'fire' ? C.slime : C.red;
    for (const side of [-1, 1]) {
      pen.part(pen.ell(side * 6, -3, 4, 3.2), fur, { b: 2 });
      pen.part(pen.ell(side * 8.4, -13, 2.6, 4, side * 0.8), fur, { b: 2 });
      pen.part(pen.ell(side * 6.4, -27, 3.4, 3.4), fur, { b: 2 });
    }
    pen.part(pen.ell(0, -9, 7, 7), fur, { b: 2 });
    pen.part(pen.ell(0, -8, 4, 4), C.cream, { ...flat(4), ol: fur[0]! });
    pen.dot(-1, -9, 2, 2, C.red[2]);
    pen.part(pen.ell(0, -20, 8.4, 7), fur, { b: 2 });
    pen.part(pen.ell(0, -17.4, 3.6, 2.8), C.cream, { ...flat(4), ol: fur[0]! });
    pen.dot(-1, -19, 2, 1, C.black);
    for (const side of [-1, 1]) {
      // Spinning and hypnosis both swap the dots for spirals.
      if (pose.act === 'spin' || pose.hypno) whirl(pen, side * 3.6, -21.6, 2.6, pose.anim ?? 0);
      else pen.dot(side * 3.6 - 1, -23, 2, 3, C.black);
    }
  },
};

/** Sergeant, veteran, listening device. */
const roach: Costume = {
  h: 16,
  shadow: 6,
  moves: { '': [2, 3] },
  draw(given, pose) {
    // He is drawn facing right. For west the whole drawing goes through a turned pen, so
    // everything below must use `pen` and not `given`.
    const pen = pose.dir === 'w' ? given.turned() : given;
    // Moves two tips by 1 on every other step: the feeler from 13 to 14, the aerial from -14 to
    // -13.
    const twitch = (pose.anim ?? 0) % 2;
    for (const x of [-4, 0, 4]) pen.line(x, -3, x + (x < 0 ? -2 : 2), 0, C.hair[0]);
    pen.part(pen.ell(-1, -5, 7, 3.6), C.hair, { b: 2 });
    pen.line(-7, -5, 4, -5, C.hair[0]);
    pen.part(pen.ell(6, -8, 3.4, 3.2), C.hair, { b: 3 });
    pen.dot(7, -9, 1, 1, C.white);
    pen.curve(`M7 -11 Q11 -16 ${13 + twitch} -13`, C.hair[0]);
    pen.part(pen.path('M2 -10 Q6 -15 10 -10 Z'), C.olive, { b: 2, sh: 0 });
    pen.dot(6, -12, 1, 1, C.gold[4]);
    pen.line(-6, -8, -9, -14 + twitch, C.grey[3]); // The aerial.
  },
};

/** He never leaves his chair; his cards do. */
export const wembricFace: Face = {
  rx: 6.8,
  ry: 9.6,
  brow: C.night[0],
  mood: 1,
  nose: [1.8, 3.4],
  mouth: { y: 6.4, w: 2.4 },
  over(pen, view, x, y) {
    pen.part(
      pen.path(
        `M${x - 8} ${y - 3} Q${x - 9} ${y - 12} ${x} ${y - 11.6} Q${x + 9} ${y - 12} ${x + 8} ${y - 3} Q${x + 5} ${y - 8} ${x} ${y - 7} Q${x - 5} ${y - 8} ${x - 8} ${y - 3} Z`,
      ),
      C.night,
      { b: 1, hi: 1 },
    );
    // From behind, a second patch of hair covers the head where the face would be, and there is no
    // mustache.
    if (view === 'back') {
      pen.part(pen.ell(x, y - 2, 7.6, 8), C.night, { b: 1 });
      return;
    }
    // In profile the mustache moves 4 forward, to sit under the nose.
    frenchMustache(pen, x + (view === 'side' ? 4 : 0), y + 4.6);
  },
};

/** A dark beret with a stalk and a crease, for whoever wants to be somebody else. */
export function beret(pen: Pen, x: number, y: number): void {
  pen.part(pen.ell(x + 1, y - 2, 11, 4.2, 0.12), C.night, { b: 1 });
  pen.dot(x, y - 8, 1, 2, C.night[1]);
  pen.curve(`M${x - 6} ${y - 3} Q${x} ${y} ${x + 8} ${y - 1}`, C.night[0]);
}
export function frenchMustache(pen: Pen, x: number, y: number): void {
  // Two mirrored curves run from the middle out to 8 on either side and end turned up; the short
  // bar beneath the nose ties them together.
  pen.curve(`M${x} ${y - 1} Q${x - 3} ${y - 2} ${x - 5} ${y} Q${x - 8} ${y + 1} ${x - 8} ${y - 2}`, C.black);
  pen.curve(`M${x} ${y - 1} Q${x + 3} ${y - 2} ${x + 5} ${y} Q${x + 8} ${y + 1} ${x + 8} ${y - 2}`, C.black);
  pen.curve(`M${x - 3} ${y - 1} L${x + 3} ${y - 1}`, C.black);
}

const wembricStands = person({
  height: 63,
  wide: 6.4,
  hem: 6,
  face: wembricFace,
  top: C.cream,
  topB: 3,
  trousers: C.night,
  shoe: C.grey,
  dress(pen, view, { shoulder, hip }) {
    // The waistcoat goes all the way round; shirt front, bow tie and button are for views that
    // show his chest.
    pen.part(pen.path(`M-6 ${shoulder + 1} Q0 ${shoulder + 4} 6 ${shoulder + 1} L6.4 ${hip} L-6.4 ${hip} Z`), C.green, {
      b: 1,
      sh: 1,
    });
    if (view === 'back') return;
    const x = view === 'side' ? 2 : 0;
    pen.part(pen.poly([x - 3, shoulder, x + 3, shoulder, x, shoulder + 9]), C.cream, flat(4));
    // The bow tie is one shape, 4 high at its ends and pinched to 1 in the middle.
    pen.part(
      pen.poly([
        x - 4,
        shoulder - 1,
        x,
        shoulder + 1,
        x + 4,
        shoulder - 1,
        x + 4,
        shoulder + 3,
        x,
        shoulder + 2,
        x - 4,
        shoulder + 3,
      ]),
      C.red,
      { b: 2, sh: 0 },
    );
    pen.dot(x - 0.5, shoulder + 13, 1, 1, C.gold[4]);
  },
  holds(pen, view, x, y, { act }) {
    // These acts leave the hands empty. Being tied up counts as well, since it arrives here as
    // 'hips'.
    if (view === 'back' || act === 'hips' || act === 'scared') return;
    if (act === 'point') {
      pen.part(pen.rect(x, y - 2, 8, 2.6), C.grey, { b: 2, sh: 0 });
      pen.part(pen.rect(x - 1, y - 1, 3, 5), C.wood, { b: 1, sh: 0 });
      return;
    }
    // Each card starts 2 further right than the last, with its top 1 lower, which spreads them
    // into a fan.
    for (const card of [0, 1, 2])
      pen.part(
        pen.poly([
          x + card * 2 - 2,
          y - 7 + card,
          x + card * 2 + 2,
          y - 6 + card,
          x + card * 2 + 1,
          y,
          x + card * 2 - 3,
          y - 1,
        ]),
        C.grey,
        { b: 5, sh: 0 },
      );
  },
});
const wembric: Costume = {
  ...wembricStands,
  draw(pen, pose, art) {
    const { act } = pose;
    // 'aim' and 'tied' are translated before the call: 'aim' becomes 'point', which puts the
    // pistol in his hand, and 'tied' becomes 'hips', seen from the front. Without a direction he
    // faces east.
    wembricStands.draw(
      pen,
      {
        ...pose,
        act: act === 'aim' ? 'point' : act === 'tied' ? 'hips' : (act ?? ''),
        dir: act === 'tied' ? 's' : (pose.dir ?? 'e'),
      },
      art,
    );
    if (act !== 'tied') return;
    // Four turns of rope go over the finished figure, with a darker mark every 3 units for the
    // twist.
    for (const y of [-40, -36, -32, -28]) {
      pen.part(pen.rect(-10, y, 20, 2), C.sand, { b: 3, sh: 0 });
      for (let x = -9; x < 10; x += 3) pen.dot(x, y, 1, 2, C.sand[1]);
    }
  },
};

/** A playing card around its upper left corner; suits are h, d, c and s. */
export function card(
  pen: Pen,
  x: number,
  y: number,
  rank: string,
  suit: string,
  s = 1,
  write?: (text: string, x: number, y: number, colour: number) => void,
): void {
  const isRed = suit === 'h' || suit === 'd';
  const ink = isRed ? C.red[3] : C.night[1];
  // Centre and unit of the suit's sign. At s = 1 that is (7, 12) on a card of 14 by 20, a little
  // below the middle, which leaves the upper corner to the rank.
  const [cx, cy, u] = [x + 7 * s, y + 12 * s, 1.3 * s];
  pen.part(pen.rect(x, y, 14 * s, 20 * s), C.grey, { ...flat(5), ol: C.black });
  // The ramp has a single colour, so the sign must be painted with index 0.
  const mark = (...masks: Mask[]) => {
    for (const mask of masks) pen.part(mask, [ink], flat(0));
  };
  if (suit === 'd') mark(pen.poly([cx, cy - 4 * u, cx + 3 * u, cy, cx, cy + 4 * u, cx - 3 * u, cy]));
  else if (suit === 'h')
    mark(
      pen.ell(cx - 1.5 * u, cy - 1.2 * u, 1.8 * u, 1.8 * u),
      pen.ell(cx + 1.5 * u, cy - 1.2 * u, 1.8 * u, 1.8 * u),
      pen.poly([cx - 3.2 * u, cy - 0.5 * u, cx + 3.2 * u, cy - 0.5 * u, cx, cy + 3.6 * u]),
    );
  else {
    // Clubs and spades differ in their leaves and share the stem painted after them. Any suit
    // other than d, h or c comes out as a spade.
    if (suit === 'c')
      mark(
        pen.ell(cx, cy - 2 * u, 1.7 * u, 1.7 * u),
        pen.ell(cx - 1.9 * u, cy + 0.4 * u, 1.7 * u, 1.7 * u),
        pen.ell(cx + 1.9 * u, cy + 0.4 * u, 1.7 * u, 1.7 * u),
      );
    else
      mark(
        pen.poly([cx, cy - 4 * u, cx + 3.2 * u, cy + 0.6 * u, cx - 3.2 * u, cy + 0.6 * u]),
        pen.ell(cx - 1.6 * u, cy + 0.6 * u, 1.7 * u, 1.6 * u),
        pen.ell(cx + 1.6 * u, cy + 0.6 * u, 1.7 * u, 1.6 * u),
      );
    mark(pen.poly([cx - 0.6 * u, cy, cx + 0.6 * u, cy, cx + 1.4 * u, cy + 3.4 * u, cx - 1.4 * u, cy + 3.4 * u]));
  }
  // Without `write` the card keeps its sign but shows no rank. The callback gets its position
  // converted by the pen, not in the card's own coordinates.
  write?.(rank, pen.X(x + 1.4 * s), pen.Y(y + 1 * s), ink);
}

/**
 * `mobster` and `lovey` look alike until a pose names a look. The boss has a costume of his own,
 * but 'borrel' as `v` puts his colours on an ordinary bear.
 */
export const family = {
  mobster: mobster('lovey'),
  lovey: mobster('lovey'),
  cuddly: mobster('cuddly'),
  guard: mobster('guard'),
  pabbet: mobster('pabbet'),
  borrel,
  hbear,
  roach,
  wembric,
} satisfies Record<string, Costume>;
