/*
 * Paints five figures, and lends out a rat's head and a wedge of cheese to whoever imports them.
 * Each costume's draw works round an origin on the ground: x = 0 is the middle and y falls below
 * zero going up. Parts are painted from back to front, so the order of the calls decides what
 * covers what. The rat goes through seenFrom with a painter for each view, while the others have a
 * single view and read the pose directly. Two of them borrow another figure's head or body.
 */
import { C, type Ramp } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume, Pose } from '../records.ts';
import { eye, flat, type Gait, limb, seenFrom, stars } from './figure.ts';
import { flinderHead } from './flinder.ts';
import { plimbBody } from './plimb.ts';

// ── The rat in the wall, who answers the telephone ──

/** His head around a point; it looks to the right unless it looks at us. */
export function nibbetHead(pen: Pen, x: number, y: number, pose: Pose = {}, isFront = true): void {
  // In profile the loop skips side 1, which leaves one ear at x - 5, behind the snout that points
  // right. The ears come before the skull so that it laps over their lower edges.
  for (const side of [-1, 1]) {
    if (!isFront && side === 1) continue;
    pen.part(pen.ell(x + side * 5, y - 4.4, 3.4, 3.6), C.rat, { b: 2 });
    pen.part(pen.ell(x + side * 5, y - 4, 1.8, 2), C.pink, flat(2));
  }
  // The front face is complete in itself and returns; what follows the block is the profile.
  if (isFront) {
    pen.part(pen.ell(x, y, 5.8, 5), C.rat, { b: 3 });
    pen.part(pen.ell(x, y + 3, 3.4, 2.6), C.rat, flat(4));
    pen.part(pen.ell(x, y + 1.6, 1.5, 1.2), C.pink, { ...flat(2), ol: C.rat[0] });
    for (const side of [-1, 1]) {
      // The left eye gets look 0.3 and the right one -0.3, so the offsets mirror each other.
      eye(pen, x + side * 2.8, y - 1.4, pose, { w: 1.5, h: 1.8, look: side * -0.3, lid: C.rat[0] });
      pen.line(x + side * 3, y + 3, x + side * 9, y + 1.6, C.rat[4]);
      pen.line(x + side * 3, y + 4, x + side * 8.6, y + 5, C.rat[4]);
    }
    if (pose.talk) pen.part(pen.ell(x, y + 5, 1.8, 1.6), C.red, { ...flat(1), ol: C.rat[0] });
    pen.dot(x - 1, y + 4, 2, 2, C.white);
    return;
  }
  // Ball and tapering muzzle are joined into one mask before painting, so no outline runs between
  // them.
  const snout = pen.ell(x, y, 5.6, 4.8).or(pen.cap(x + 2, y + 1, x + 8, y + 2, 3.2, 1.5));
  pen.part(snout, C.rat, { b: 3 });
  pen.part(pen.ell(x + 9, y + 1.4, 1.5, 1.3), C.pink, { ...flat(2), ol: C.black });
  eye(pen, x + 3, y - 1.4, pose, { w: 1.6, h: 1.8, look: 0.6, lid: C.rat[0] });
  pen.dot(x + 6, y + 4, 1, 2, C.white);
  if (pose.talk) pen.part(pen.ell(x + 4.4, y + 5, 2.4, 1.4), C.red, { ...flat(1), ol: C.black });
  pen.line(x + 6, y + 3, x + 11, y + 5, C.rat[4]);
  pen.line(x + 6, y + 2, x + 12, y + 2.6, C.rat[4]);
}

/**
 * Each x is multiplied by a negative number, so side 1 sweeps the tail out to the left, to about
 * -13. The same curve is drawn twice, dark and then light one unit higher, which gives it some
 * thickness.
 */
function tail(pen: Pen, side: number): void {
  const way = `M${side * -3} -3 Q${side * -10} 1 ${side * -13} -5 Q${side * -14} -9 ${side * -11} -10`;
  pen.curve(way, C.pink[1]);
  pen.moved(0, -1).curve(way, C.pink[3]);
}

/** He wears a waistcoat: he is at the office, after all. */
function nibbetBody(pen: Pen, { act = '' }: Pose, { swing, bob }: Gait, view: 'side' | 'front' | 'back'): void {
  // Subtracting the bob lifts waistcoat, chest and arms, while the feet below do without it and
  // stay on the floor.
  const up = bob;
  for (const side of [-1, 1]) {
    // From the side the feet slide apart with the step: a swing of 0.5 puts them at -1.5 and 1.5.
    // At rest the swing is 0 and both would fall on one spot, hence the fixed 1.6.
    const x = view === 'side' ? side * swing * 3 + (swing ? 0 : side * 1.6) : side * 2.8;
    // From the front a step is a lift instead of a slide: swing 0.5 raises the right foot by 1,
    // and Math.max keeps the left from sinking.
    pen.part(
      pen.ell(x + (view === 'side' ? 1 : 0), -1 - (view === 'side' ? 0 : Math.max(0, side * swing) * 2), 2.8, 1.4),
      C.pink,
      { b: 2, sh: 0 },
    );
  }
  pen.part(pen.ell(0, -7 - up, 5, 6), C.rat, { b: 3 });
  pen.part(
    pen.path(`M-4.6 ${-10 - up} Q0 ${-13 - up} 4.6 ${-10 - up} L5 ${-5 - up} Q0 ${-3 - up} -5 ${-5 - up} Z`),
    C.red,
    { b: 1, sh: 1 },
  );
  if (view !== 'back') {
    const x = view === 'side' ? 2 : 0;
    pen.part(pen.poly([x - 2, -12 - up, x + 2, -12 - up, x, -6 - up]), C.cream, flat(4));
    pen.dot(x + 1, -5 - up, 1, 1, C.gold[4]);
  }
  // The right paw goes up to y = -11 when reaching and hangs at -5 otherwise; in profile it swings
  // against the step.
  const reach = act === 'reach' ? [8, -11] : [view === 'side' ? 3 - swing * 4 : 6, -5];
  pen.part(limb(pen, [view === 'side' ? 0 : 4, -10 - up, reach[0]!, reach[1]! - up], 1.5, 1.5), C.rat, { b: 3 });
  if (view !== 'side') pen.part(limb(pen, [-4, -10 - up, -6, -5 - up], 1.5, 1.5), C.rat, { b: 3 });
}

/**
 * Seen from the side or the front, the tail is painted first and disappears behind him. From the
 * back it must follow the body, or the body would cover it.
 */
const nibbetWalks = seenFrom({
  side(pen, pose, gait) {
    tail(pen, 1);
    nibbetBody(pen, pose, gait, 'side');
    nibbetHead(pen, 1, -16 - gait.bob, pose, false);
  },
  front(pen, pose, gait) {
    tail(pen, 1);
    nibbetBody(pen, pose, gait, 'front');
    nibbetHead(pen, 0, -16.5 - gait.bob, pose);
  },
  back(pen, pose, gait) {
    nibbetBody(pen, pose, gait, 'back');
    tail(pen, 1);
    for (const side of [-1, 1]) pen.part(pen.ell(side * 5, -21, 3.4, 3.6), C.rat, { b: 2 });
    pen.part(pen.ell(0, -16.5 - gait.bob, 5.8, 5), C.rat, { b: 3 });
  },
});

const nibbet: Costume = {
  h: 26,
  shadow: 6,
  moves: { ko: [12, 6], hypno: [8, 6] },
  draw(pen, pose) {
    // Peeking returns before the walk is painted, so no body, feet or tail can show below the
    // hole.
    if (pose.act === 'peek') {
      // Only what a hole lets through: a head and four fingers on the threshold.
      nibbetHead(pen, 0, -6, pose);
      for (const x of [-5, -3, 3, 5]) pen.dot(x - 0.5, -1.4, 1.4, 2, C.pink[2]);
      return;
    }
    nibbetWalks(pen, pose);
    if (pose.act === 'ko') stars(pen, 0, -25, pose.anim ?? 0);
  },
};

// ── What keeps the gate ──

const monkey: Costume = {
  h: 38,
  moves: { clap: [4, 8] },
  draw(pen, pose) {
    // While it claps, the cymbals meet on even steps of anim and part on odd ones. In other acts
    // this is false, so they are held apart.
    const isShut = pose.act === 'clap' && (pose.anim ?? 0) % 2 === 0;
    const fur = C.hair;
    for (const side of [-1, 1]) pen.part(pen.ell(side * 6, -3, 5, 3), fur, { b: 2 });
    // The key in its back turns while it works.
    const key = pose.act === 'clap' && (pose.anim ?? 0) % 4 > 1 ? 1 : 3;
    // The key is 3 wide to each side on steps 0 and 1 and only 1 on steps 2 and 3: a flat thing
    // seen edge on.
    pen.part(pen.ell(12, -14, key, 3.4), C.gold, { b: 3 });
    pen.dot(8, -15, 4, 2, C.gold[1]);
    pen.part(pen.ell(0, -11, 8, 8), C.red, { b: 2 });
    for (const y of [-14, -10]) pen.dot(-0.5, y, 2, 2, C.gold[4]);
    pen.part(pen.rect(-7, -6, 14, 2), C.gold, { b: 3, sh: 0, hi: 0, ol: 0 });
    for (const side of [-1, 1]) pen.part(pen.ell(side * 8.4, -25, 3.2, 3.6), C.skin, { b: 2 });
    pen.part(pen.ell(0, -26, 8.4, 8), fur, { b: 2 });
    pen.part(pen.ell(0, -24, 6.4, 5.6), C.skin, { b: 3, sh: 1, hi: 0, ol: fur[0] });
    for (const side of [-1, 1]) {
      pen.part(pen.ell(side * 3, -27, 2.4, 2.8), C.grey, { ...flat(5), ol: C.red[1] });
      pen.dot(side * 3 - 0.5, -27.5, 1.4, 1.4, C.black);
    }
    pen.dot(-1, -24, 2, 1, fur[0]);
    const open = pose.talk || isShut ? 2.6 : 1.2;
    pen.part(pen.ell(0, -21, 4, open), C.red, { ...flat(0), ol: fur[0] });
    pen.dot(-3, -21.6, 6, 1, C.white);
    pen.part(pen.rect(-5, -37, 10, 4), C.red, { b: 2, sh: 0 });
    pen.dot(-5, -34, 10, 1, C.gold[3]);
    // The cymbals stand at 2 or 11 from the middle, and the arms reach 3 further, to 5 or 14, so
    // that the paws hold them from outside.
    const apart = isShut ? 2 : 11;
    for (const side of [-1, 1]) {
      pen.part(limb(pen, [side * 6, -15, side * (apart + 3), -13], 2.4, 2), fur, { b: 2 });
      pen.part(pen.ell(side * apart, -14, 2.2, 6.4), C.gold, { b: 3, sh: 1, hi: 1 });
      pen.dot(side * apart, -15, 1, 2, C.gold[1]);
    }
    // Three sparks fly outwards at the clash; the first runs from (-4.8, -18) to (-10.8, -24).
    if (isShut)
      for (const [x, y] of [
        [-6, -24],
        [6, -24],
        [0, -27],
      ] as const)
        pen.line(x * 0.8, y + 6, x * 1.8, y, C.yellow[4]);
  },
};

// ── A presenter in unusual roles ──

/** A wedge of cheese, with or without what a rat looks for. */
export function cheeseWedge(pen: Pen, x: number, y: number, s: number, ramp: Ramp, holes: boolean): void {
  // The outline spans 9 * s to either side and 6 * s up and down, so s = 1 gives a wedge of 18 by
  // 12.
  pen.part(
    pen.poly([
      x - 9 * s,
      y + 2 * s,
      x + 7 * s,
      y - 6 * s,
      x + 9 * s,
      y - 1 * s,
      x + 9 * s,
      y + 6 * s,
      x - 9 * s,
      y + 6 * s,
    ]),
    ramp,
    { b: 3 },
  );
  // The cut face lies over the lower part and leaves a strip of the first shape visible as the
  // top.
  pen.part(pen.poly([x - 9 * s, y + 2 * s, x + 9 * s, y - 0.6 * s, x + 9 * s, y + 6 * s, x - 9 * s, y + 6 * s]), ramp, {
    ...flat(2),
    ol: 0,
  });
  if (!holes) return;
  for (const [dx, dy] of [
    [-4, 1],
    [2, 2],
    [5, -1],
    [-1, -2],
  ] as const)
    pen.part(pen.ell(x + dx * s, y + (dy + 1) * s, 1.3 * s, 1.1 * s), ramp, { ...flat(1), ol: ramp[1]! });
}

const flindercheese: Costume = {
  h: 42,
  shadow: 20,
  draw(pen, pose) {
    pen.part(pen.path('M-20 -2 L-20 -16 Q-18 -21 0 -22 Q18 -21 20 -16 L20 -2 Q0 3 -20 -2 Z'), C.cheese, {
      b: 2,
      sh: 1,
    });
    pen.part(pen.ell(0, -16, 19, 5), C.cheese, { b: 4, sh: 0, hi: 0, ol: 0 });
    for (const [x, y, r] of [
      [-14, -7, 2.6],
      [-6, -4, 1.8],
      [4, -7, 2.4],
      [12, -4, 2],
      [15, -10, 1.6],
    ] as const)
      pen.part(pen.ell(x, y, r, r * 0.85), C.cheese, { ...flat(1), ol: C.cheese[1] });
    // The head's own position is also the centre of the scaling, so it shrinks in place instead of
    // drifting off the cheese.
    flinderHead(pen.scaled(0, -27, 0.9), 0, -27, pose);
  },
};

const bulb: Costume = {
  h: -8,
  shadow: 0,
  draw(pen, pose) {
    const isOff = pose.v === 'off';
    pen.line(0, -40, 0, -14, C.black);
    pen.line(1, -40, 1, -14, C.grey[1]);
    // A lit glass gets the same colour in all five shades, so no shading can show on it.
    const glass = isOff ? C.grey : ([C.lamp, C.lamp, C.lamp, C.lamp, C.lamp] as const);
    // The glow has radius 17 behind a glass of radius 13, which leaves a ring of 4.
    if (!isOff) pen.part(pen.ell(0, 3, 17, 17), C.yellow, { ...flat(4), ol: 0 });
    pen.part(pen.ell(0, 3, 13, 13).or(pen.rect(-6, -12, 12, 8)), glass, {
      b: isOff ? 3 : 2,
      sh: isOff ? 1 : 0,
      hi: 0,
      ol: isOff ? C.black : C.gold[2],
    });
    pen.part(pen.rect(-5, -16, 10, 6), C.gold, { b: 2, sh: 1 });
    for (const y of [-14, -12]) pen.dot(-5, y, 10, 1, C.gold[0]);
    // Switched off, he gets a copy of the pose with talk off and blink on, whatever the caller
    // set.
    flinderHead(pen.scaled(0, 4, 0.55), 0, 4, isOff ? { ...pose, talk: false, blink: true } : pose);
  },
};

/** His head on a body that deserves better. */
const bplimb: Costume = {
  h: 46,
  draw(pen, pose) {
    plimbBody(pen, pose);
    flinderHead(pen.scaled(0, -25, 0.95), 0, -25, pose);
  },
};

export const creatures = { nibbet, monkey, flindercheese, bulb, bplimb } satisfies Record<string, Costume>;
