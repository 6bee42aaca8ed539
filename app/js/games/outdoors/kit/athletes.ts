/*
 * Draws small human figures from angles and keeps the finished pictures. A pose function turns a
 * share of a movement into joint angles, `bonesOf` turns these into points in space, and
 * `paintAthlete` lays the points flat and paints them as thick strokes from far to near.
 * `Athletes` does this once for each look, pose, direction and frame, and afterwards only copies
 * the picture. Its `setScale` should run before `draw`, as a later change of scale throws the kept
 * pictures away.
 */
import { createSurface } from '#lib/canvas.ts';

/** Forward, to the right, up; the body is 1 high. */
type P3 = readonly [forward: number, right: number, up: number];

/**
 * The colours of body and clothes go through `shade`, so they have to be written as `#rrggbb`.
 * Setting `helmet` does more than colour the head: it makes limbs and body thicker and covers the
 * bare skin.
 */
export interface AthleteLook {
  skin: string;
  /** Nothing for somebody bald. */
  hair?: string | undefined;
  shirt: string;
  trim: string;
  shorts: string;
  socks: string;
  boots: string;
  pattern?: 'stripes' | 'hoops' | 'sash' | 'checks' | 'halves' | undefined;
  gloves?: string;
  /** On ice: padded, with a helmet of this colour and a stick. */
  helmet?: string;
  stick?: string;
  /** Wide pads and a broad stick. */
  isKeeper?: boolean;
}

/** Angles in radians; forwards is positive. */
export interface AthletePose {
  /** The upper body bends forward, or turns about itself. */
  lean?: number;
  twist?: number;
  /** Thigh and knee of the left and the right leg. */
  left: readonly [thigh: number, knee: number];
  right: readonly [thigh: number, knee: number];
  /** How wide the feet stand. */
  wide?: number;
  /** Shoulder and elbow of each arm, and how far both are spread. */
  leftArm: readonly [shoulder: number, elbow: number];
  rightArm: readonly [shoulder: number, elbow: number];
  spread?: number;
  /** The whole body falls forward, or to the right. */
  pitch?: number;
  roll?: number;
  /** Off the ground. */
  up?: number;
  /** Where the blade of the stick is. */
  blade?: P3;
}

const wave = Math.sin;
const turn = 2 * Math.PI;

const bothArms = (shoulder: number, elbow: number) =>
  ({ leftArm: [shoulder, elbow], rightArm: [shoulder, elbow] }) as const;
/** How whoever skates holds the stick. */
const onStick = { leftArm: [0.75, 0.5], rightArm: [0.5, 0.9], spread: 0.16 } as const;

/** What bodies do. `share` goes from 0 to 1, round and round or once. */
export const poses = {
  // A sine over a full turn ends where it began, so the slow breathing has no seam.
  stand: (share) => ({
    lean: 0.06 + 0.03 * wave(share * turn),
    left: [0.06, 0.1],
    right: [-0.04, 0.06],
    wide: 0.04,
    leftArm: [0.05, 0.35],
    rightArm: [-0.05, 0.35],
    spread: 0.12,
  }),
  // The legs are half a round apart and each arm swings with the opposite leg. The body rises
  // twice in a round, once for each step.
  run: (share) => {
    const swing = wave(share * turn);
    const other = wave(share * turn + Math.PI);
    // The knee is never quite straight: it goes from 0.28 up to 1.23 and stays at the lower value
    // for half of the round.
    const bend = (phase: number) => 0.28 + 0.95 * Math.max(0, wave(share * turn + phase));
    return {
      lean: 0.2,
      twist: swing * 0.22,
      up: 0.035 * Math.abs(wave(share * turn)),
      left: [0.85 * swing, bend(2.2)],
      right: [0.85 * other, bend(2.2 + Math.PI)],
      leftArm: [0.85 * other, 1.35],
      rightArm: [0.85 * swing, 1.35],
      spread: 0.1,
    };
  },
  // The right thigh swings from -0.95 to 1.3, while the knee snaps straight at 0.4, before the leg
  // is far in front.
  kick: (share) => ({
    lean: 0.22 - share * 0.42,
    twist: 0.35 - share * 0.8,
    left: [0.12, 0.22],
    right: [-0.95 + share * 2.25, share < 0.4 ? 1.25 : 0.12],
    wide: 0.02,
    leftArm: [0.9 - share * 1.4, 0.4],
    rightArm: [-0.7 + share * 0.6, 0.3],
    spread: 0.75,
  }),
  head: (share) => ({
    lean: -0.3 + share * 0.85,
    up: 0.3 * wave(share * Math.PI),
    left: [0.1, 0.75],
    right: [-0.25, 0.95],
    leftArm: [0.7, 0.9],
    rightArm: [0.5, 0.9],
    spread: 0.6,
  }),
  // A negative `pitch` lays the body back. It is fully down after a quarter of the movement and
  // then stays so.
  slide: (share) => ({
    pitch: -1.02 * Math.min(1, share * 4),
    up: 0.02,
    lean: 0.35,
    left: [0.75, 1.7],
    right: [0.35, 0.03],
    leftArm: [-1.2, 0.2],
    rightArm: [-0.5, 0.5],
    spread: 0.7,
  }),
  // Falls forward and lies after about 0.38 of the movement.
  fall: (share) => ({
    pitch: 1.45 * Math.min(1, share * 2.6),
    lean: -0.25,
    left: [0.3, 0.7],
    right: [-0.15, 0.4],
    leftArm: [2.2, 0.6],
    rightArm: [1.7, 0.8],
    spread: 0.35,
  }),
  /** To the right; whoever dives to the left is mirrored by `roll`. */
  dive: (share) => ({
    roll: 1.3 * Math.min(1, share * 3),
    up: 0.26 * wave(Math.min(1, share * 1.7) * Math.PI),
    left: [0.35, 0.7],
    right: [-0.1, 0.25],
    ...bothArms(2.9, 0.1),
    spread: 0.12,
  }),
  hold: (share) => ({
    lean: 0.16 + 0.03 * wave(share * turn),
    left: [0.1, 0.2],
    right: [-0.1, 0.2],
    wide: 0.05,
    ...bothArms(0.75, 1.15),
    spread: -0.1,
  }),
  ready: (share) => ({
    lean: 0.42,
    up: -0.03 + 0.02 * wave(share * turn),
    left: [0.55, 0.95],
    right: [0.5, 0.95],
    wide: 0.13,
    ...bothArms(0.35, 0.75),
    spread: 0.6,
  }),
  // Angles above half a turn put the hands behind the head; they come over it and end at 2, in
  // front.
  throw: (share) => ({
    lean: -0.28 + share * 0.6,
    left: [0.3, 0.25],
    right: [-0.35, 0.25],
    ...bothArms(3.3 - share * 1.3, 0.7 - share * 0.6),
    spread: 0.02,
  }),
  cheer: (share) => ({
    lean: -0.08,
    up: 0.12 * Math.abs(wave(share * turn)),
    left: [0.55 * wave(share * turn), 0.8],
    right: [-0.55 * wave(share * turn), 0.8],
    leftArm: [2.8, 0.2],
    rightArm: [2.75, 0.25],
    spread: 0.4,
  }),
  mourn: () => ({
    lean: 0.62,
    left: [0.1, 0.15],
    right: [-0.05, 0.1],
    ...bothArms(1.2, 2.1),
    spread: 0.1,
  }),
  // At the height of a push the left thigh is at 1.12 and the right at -0.12, and half a round
  // later they have changed places. The feet spread at each push, whichever leg it is.
  skate: (share) => {
    const push = wave(share * turn);
    return {
      lean: 0.62,
      twist: push * 0.16,
      up: -0.05,
      wide: 0.07 + 0.07 * Math.abs(push),
      left: [0.5 + 0.62 * push, 0.75 - 0.45 * push],
      right: [0.5 - 0.62 * push, 0.75 + 0.45 * push],
      ...onStick,
      blade: [0.5, 0.12 + 0.05 * push, 0.02],
    };
  },
  glide: (share) => ({
    lean: 0.55,
    up: -0.05 + 0.01 * wave(share * turn),
    left: [0.5, 0.85],
    right: [0.42, 0.85],
    wide: 0.1,
    ...onStick,
    blade: [0.5, 0.12, 0.02],
  }),
  // Until 0.4 the blade is up behind the body, then it is at once in front and low, and rises
  // again to 0.43. The heights below zero just after the change are lifted to the floor by
  // `place`.
  slap: (share) => ({
    lean: 0.5,
    twist: 0.9 - share * 1.7,
    left: [0.65, 0.8],
    right: [0.1, 0.5],
    wide: 0.12,
    up: -0.04,
    leftArm: [0.9, 0.4],
    rightArm: [0.4 + share * 0.5, 0.5],
    spread: 0.25,
    blade:
      share < 0.4 ? [-0.3, 0.42, 0.75 - share] : [0.1 + share * 0.5, 0.3 - share * 0.5, 0.03 + (share - 0.5) * 0.8],
  }),
  // Half a sine: the shoulder goes out and is back at the end.
  check: (share) => ({
    lean: 0.5 + 0.35 * wave(share * Math.PI),
    roll: 0.3 * wave(share * Math.PI),
    up: 0.03,
    left: [0.6, 0.9],
    right: [0.1, 0.5],
    wide: 0.1,
    ...bothArms(0.9, 1.5),
    spread: 0.2,
    blade: [0.35, -0.3, 0.2],
  }),
  goalie: (share) => ({
    lean: 0.5,
    up: -0.1 + 0.01 * wave(share * turn),
    left: [0.75, 1.35],
    right: [0.75, 1.35],
    wide: 0.17,
    leftArm: [0.5, 0.7],
    rightArm: [0.55, 0.5],
    spread: 0.6,
    blade: [0.42, 0.02, 0.02],
  }),
  // The body drops by 0.3 without regard for the feet, which the lower limit in `place` keeps on
  // the ice.
  butterfly: () => ({
    lean: 0.35,
    up: -0.3,
    left: [0.5, 2.1],
    right: [0.5, 2.1],
    wide: 0.3,
    ...bothArms(0.6, 0.3),
    spread: 0.85,
    blade: [0.4, 0, 0.02],
  }),
} satisfies Record<string, (share: number) => AthletePose>;
/**
 * Follows the keys of `poses`, so a new pose needs only its function there.
 */
export type PoseName = keyof typeof poses;

/**
 * Lengths of the limbs, as shares of the body's height.
 */
const thigh = 0.245;
const shin = 0.245;
const upperArm = 0.17;
const lowerArm = 0.16;

interface Bones {
  hips: P3;
  chest: P3;
  neck: P3;
  head: P3;
  /** Hip, knee, foot and toe; shoulder, elbow and hand. */
  legs: readonly (readonly [P3, P3, P3, P3])[];
  arms: readonly (readonly [P3, P3, P3])[];
  blade: P3 | undefined;
}

/**
 * Builds the figure upright first, with hips, bent back and limbs, and only then tips each point
 * as a whole through `place`. Angles a pose leaves out count as 0.
 */
function bonesOf(pose: AthletePose): Bones {
  const { lean = 0, twist = 0, wide = 0, spread = 0, pitch = 0, roll = 0, up = 0 } = pose;
  // How far a leg reaches straight down. In `stand` this is about 0.49, which puts the hips at
  // about 0.52 with the foot's 0.03.
  const legLength = (angles: readonly [number, number]) =>
    thigh * Math.cos(angles[0]) + shin * Math.cos(angles[0] - angles[1]);
  // Whoever stands, stands on the longer leg.
  const hip = Math.max(legLength(pose.left), legLength(pose.right)) * Math.cos(wide * 1.4) + 0.03;
  // Turns a point about a pivot 0.1 above the ground, first forward, then to the right, and adds
  // `up` at the end. With a `pitch` of 1.45 a point 1 high ends 0.89 in front and 0.21 high. No
  // point may sink below 0.035, so limbs lie on the ground and not in it.
  const place = ([forward, right, height]: P3): P3 => {
    const [f, u] = [
      forward * Math.cos(pitch) + (height - 0.1) * Math.sin(pitch),
      (height - 0.1) * Math.cos(pitch) - forward * Math.sin(pitch),
    ];
    const [r, h] = [right * Math.cos(roll) + u * Math.sin(roll), u * Math.cos(roll) - right * Math.sin(roll)];
    return [f, r, Math.max(0.035, h + 0.1 + up)];
  };
  // A point of the upper body, `height` up along the leaning back. The twist turns it about the
  // spine before the lean carries it forward.
  const above = (height: number, aside = 0, forward = 0): P3 => {
    const [f, r] = [
      forward * Math.cos(twist) - aside * Math.sin(twist),
      aside * Math.cos(twist) + forward * Math.sin(twist),
    ];
    return [f + Math.sin(lean) * height, r, hip + Math.cos(lean) * height];
  };
  const leg = (side: number, [first, knee]: readonly [number, number]) => {
    const top: P3 = [0, side * 0.065, hip];
    const middle: P3 = [thigh * Math.sin(first), side * (0.065 + wide * 0.5), hip - thigh * Math.cos(first)];
    // The knee is taken away from the thigh's angle, so the shin can only fold backwards for a
    // positive knee. In `arm` the elbow is added, and the forearm folds forwards.
    const low = first - knee;
    const foot: P3 = [middle[0] + shin * Math.sin(low), side * (0.065 + wide), middle[2] - shin * Math.cos(low)];
    const toe: P3 = [foot[0] + 0.085 * Math.cos(low * 0.5), foot[1], foot[2] + 0.085 * Math.sin(low * 0.5) - 0.01];
    return [top, middle, foot, toe].map(place) as unknown as readonly [P3, P3, P3, P3];
  };
  const arm = (side: number, [shoulder, elbow]: readonly [number, number]) => {
    const top = above(0.33, side * 0.135);
    const out = Math.sin(spread);
    const down = Math.cos(spread);
    const middle: P3 = [
      top[0] + upperArm * Math.sin(shoulder) * down,
      top[1] + side * upperArm * out,
      top[2] - upperArm * Math.cos(shoulder) * down,
    ];
    const bent = shoulder + elbow;
    const hand: P3 = [
      middle[0] + lowerArm * Math.sin(bent) * down,
      middle[1] + side * lowerArm * out * 0.6,
      middle[2] - lowerArm * Math.cos(bent) * down,
    ];
    return [top, middle, hand].map(place) as unknown as readonly [P3, P3, P3];
  };
  return {
    hips: place([0, 0, hip]),
    chest: place(above(0.3)),
    neck: place(above(0.37)),
    head: place(above(0.49, 0, 0.02)),
    legs: [leg(-1, pose.left), leg(1, pose.right)],
    arms: [arm(-1, pose.leftArm), arm(1, pose.rightArm)],
    blade: pose.blade && place(pose.blade),
  };
}

type Pen = CanvasRenderingContext2D;
interface Stroke {
  from: readonly [number, number, number];
  to: readonly [number, number, number];
  width: number;
  colour: string;
  /** Draws over the stroke, in the same turn. */
  more?: () => void;
  /**
   * Depth of the stroke's middle, with its `lift`; the larger is closer to us and is painted
   * later.
   */
  near: number;
}

/**
 * Reads six hexadecimal digits only: '#c8323c' gives 200, 50, 60. A short form such as '#fff'
 * gives no number for the later parts.
 */
const channels = (colour: string) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));
/**
 * At 0.72 the colour 200, 50, 60 becomes 144, 36, 43. Above 1 a further 10 is added, so that even
 * black grows lighter, and each part stays within 0 to 255.
 */
export const shade = (colour: string, by: number) =>
  `rgb(${channels(colour).map((part) => Math.round(Math.max(0, Math.min(255, part * by + (by > 1 ? 10 : 0)))))})`;

/** How flat one looks down on the field. */
export const slant = 0.46;

/**
 * Paints somebody who stands at the pen's origin, `height` high, and looks along `angle`: 0 is to the right of the
 * picture, a quarter turn towards us.
 */
export function paintAthlete(pen: Pen, look: AthleteLook, pose: AthletePose, angle: number, height: number): void {
  const bones = bonesOf(pose);
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  // Turns a point by the look and lays it flat. Half a body forwards at a quarter turn comes out
  // 0.23 of the height lower in the picture. The third number is the depth before flattening,
  // which the sorting needs.
  const at = ([forward, right, up]: P3) => {
    const [x, y] = [forward * cos - right * sin, forward * sin + right * cos];
    return [x * height, (y * slant - up * 0.93) * height, y] as const;
  };
  const strokes: Stroke[] = [];
  // `lift` settles the order of parts that meet at almost the same depth, such as a boot over its
  // sock or a glove over its sleeve.
  const add = (from: P3, to: P3, width: number, colour: string, more?: Stroke['more'], lift = 0) => {
    const [a, b] = [at(from), at(to)];
    strokes.push({
      from: a,
      to: b,
      width: width * height,
      colour,
      near: (a[2] + b[2]) / 2 + lift,
      ...(more && { more }),
    });
  };
  const isPadded = look.helmet !== undefined;
  const thick = isPadded ? 1.28 : 1;
  // A share outside 0 to 1 goes beyond the ends; the stick uses -0.25 to stand out behind the
  // hand.
  const between = (a: P3, b: P3, share: number): P3 =>
    [0, 1, 2].map((i) => a[i]! + (b[i]! - a[i]!) * share) as unknown as P3;
  for (const [top, knee, foot, toe] of bones.legs) {
    // The wide pads need both `isKeeper` and a helmet. Without a helmet a keeper is painted with
    // ordinary legs.
    add(knee, foot, (look.isKeeper && isPadded ? 0.2 : 0.085) * thick, look.socks, undefined, 0.02);
    if (!isPadded) add(between(top, knee, 0.5), knee, 0.085, look.skin);
    add(top, between(top, knee, isPadded ? 0.92 : 0.62), 0.125 * thick, look.shorts, undefined, 0.01);
    add(foot, toe, isPadded ? 0.05 : 0.062, look.boots, undefined, 0.03);
  }
  for (const [shoulder, elbow, hand] of bones.arms) {
    add(shoulder, elbow, 0.085 * thick, look.shirt);
    add(elbow, hand, 0.066 * thick, isPadded ? look.shirt : look.skin, undefined, 0.01);
    if (look.gloves) add(between(elbow, hand, 0.9), hand, isPadded ? 0.11 : 0.09, look.gloves, undefined, 0.03);
  }
  const [hips, chest] = [at(bones.hips), at(bones.chest)];
  // The pattern goes along as `more`, so it is painted right after the shirt and an arm in front
  // of the body still covers it.
  add(
    bones.hips,
    bones.chest,
    0.2 * thick,
    look.shirt,
    () => paintPattern(pen, look, hips, chest, height * thick),
    0.015,
  );
  add(bones.arms[0]![0], bones.arms[1]![0], 0.115 * thick, look.shirt, undefined, 0.017);
  // The stick appears only if the look has one and the pose says where its blade is; it runs
  // through the right hand.
  if (bones.blade && look.stick) {
    const hand = bones.arms[1]![2];
    const blade = bones.blade;
    add(between(hand, blade, -0.25), blade, 0.024, look.stick, undefined, 0.05);
    add(blade, [blade[0] + 0.1, blade[1] - 0.05, blade[2]], look.isKeeper ? 0.07 : 0.035, '#22262e', undefined, 0.05);
  }
  strokes.sort((a, b) => a.near - b.near);
  pen.lineCap = 'round';
  const line = ({ from, to }: Stroke, width: number, colour: string, dx = 0, dy = 0) => {
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.beginPath();
    pen.moveTo(from[0] + dx, from[1] + dy);
    // The canvas drops a line without length, round ends included. The extra 0.01 keeps a limb
    // visible that points straight at us.
    pen.lineTo(to[0] + dx, to[1] + dy + 0.01);
    pen.stroke();
  };
  const rim = Math.max(1.4, height * 0.045);
  const head = at(bones.head);
  const radius = height * (isPadded ? 0.105 : 0.096);
  const disc = (x: number, y: number, r: number, colour: string) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(x, y, r, 0, turn);
    pen.fill();
  };
  // All outlines come before any colour, so the dark rim surrounds the figure as a whole and does
  // not cut limb from limb.
  for (const stroke of strokes) line(stroke, stroke.width + rim, '#10151c');
  disc(head[0], head[1], radius + rim / 2, '#10151c');
  for (const stroke of strokes) {
    line(stroke, stroke.width, shade(stroke.colour, 0.72));
    // A narrower, brighter stroke moved up and left over the dark one makes the limb look round
    // and lit from there.
    line(stroke, stroke.width * 0.68, stroke.colour, -stroke.width * 0.1, -stroke.width * 0.12);
    stroke.more?.();
  }
  // Hair or helmet behind, face in front: turned with the look.
  disc(head[0], head[1], radius, shade(look.skin, 0.92));
  const cap = look.helmet ?? look.hair;
  // 0 for a look to the side or towards us, 1 straight away from us. The cap then slides down and
  // grows to 1.1 of the head, so no face is left; towards us it sits 0.8 of a radius up.
  const away = Math.max(0, -sin);
  const [backX, backY] = [-cos * radius * 0.38, -radius * (0.44 + Math.max(0, sin) * 0.36 - away * 0.42)];
  if (cap) {
    pen.save();
    pen.beginPath();
    pen.arc(head[0], head[1], radius, 0, turn);
    // Keeps the cap, which is moved off centre, within the round of the head.
    pen.clip();
    const size = radius * (0.9 + away * 0.2 + (isPadded ? 0.06 : 0));
    disc(head[0] + backX, head[1] + backY, size, cap);
    disc(head[0] + backX - radius * 0.25, head[1] + backY - radius * 0.15, radius * 0.4, shade(cap, 1.25));
    pen.restore();
  }
  // No eyes on a head that is turned away, nor on a figure under 44; for `Athletes` that is the
  // height in pixels, not in the pen's units.
  if (sin < -0.35 || height < 44) return;
  // Two eyes, once they are larger than a speck.
  for (const side of [-1, 1]) {
    const [x, y] = [cos * radius * 0.62 - sin * side * radius * 0.36, radius * 0.16];
    // In a side view one eye would lie at the edge of the head or beyond, and it is left out.
    if (Math.abs(x) < radius * 0.85) disc(head[0] + x, head[1] + y, radius * 0.13, '#1a1410');
  }
}

/**
 * Works in the flattened picture, between the painted points of hips and chest, so the pattern
 * follows the leaning body. `height` arrives already thickened for a padded figure.
 */
function paintPattern(
  pen: Pen,
  { pattern, trim, helmet }: AthleteLook,
  hips: readonly number[],
  chest: readonly number[],
  height: number,
): void {
  const [x, y] = [(hips[0]! + chest[0]!) / 2, (hips[1]! + chest[1]!) / 2];
  const [dx, dy] = [chest[0]! - hips[0]!, chest[1]! - hips[1]!];
  pen.strokeStyle = trim;
  const bar = (fromX: number, fromY: number, toX: number, toY: number, width: number) => {
    pen.lineWidth = width * height;
    pen.beginPath();
    pen.moveTo(fromX, fromY);
    pen.lineTo(toX, toY);
    pen.stroke();
  };
  // Flat ends keep the bars from bulging over the shirt. The round ends have to be back at the
  // end, as the strokes still to come rely on them.
  pen.lineCap = 'butt';
  const half = height * 0.075;
  if (pattern === 'stripes')
    for (const side of [-0.7, 0.25, 1.1])
      bar(hips[0]! + side * half, hips[1]!, chest[0]! + side * half, chest[1]!, 0.035);
  else if (pattern === 'checks') {
    for (const row of [-0.35, 0.05, 0.45])
      for (const side of [-0.8, 0.5]) {
        // Only the middle row, 0.05, is moved aside, which sets the checks in turn.
        const from = x + (side + (row > 0 && row < 0.2 ? 0.6 : 0)) * half;
        bar(from, y + dy * row, from + half * 0.55, y + dy * row, 0.05);
      }
  } else if (helmet) {
    bar(x - half * 1.2 - dx * 0.2, y - dy * 0.28, x + half * 1.2 - dx * 0.2, y - dy * 0.28, 0.05);
  } else bar(x - half * 0.9, y - dy * 0.42, x + half * 0.9, y - dy * 0.42, 0.022);
  pen.lineCap = 'round';
}

/**
 * Steps of 22.5 degrees, and ten pictures to a movement. More of either looks smoother and
 * multiplies the pictures to paint and keep.
 */
const directions = 16;
const frames = 10;

export interface Shown {
  pose: PoseName;
  /** 0 to 1; whoever runs goes round and round. */
  share: number;
  angle: number;
  height: number;
  /**
   * Below zero turns `roll` round, so a dive goes to the left; the rest of the pose stays as it
   * is.
   */
  mirror?: number;
}

/** Painted athletes, each picture kept once it was needed. All are painted as tall as the tallest is shown. */
export class Athletes {
  /**
   * Grows with each new combination and is emptied only by a change of scale.
   */
  private readonly pictures = new Map<string, HTMLCanvasElement>();
  private readonly tallest: number;
  /**
   * 0 until `setScale` is called; pictures are then painted at one pixel to a unit.
   */
  private scale = 0;

  constructor(tallest: number) {
    this.tallest = tallest;
  }

  /** `key` stands for the look. The heights are those of the pen's own units. */
  draw(
    pen: Pen,
    key: string,
    look: AthleteLook,
    { pose, share, angle, height, mirror = 1 }: Shown,
    x: number,
    y: number,
  ): void {
    // The second remainder brings negative angles into range: a quarter turn to the left gives -4,
    // which becomes 12.
    const direction = ((Math.round((angle / turn) * directions) % directions) + directions) % directions;
    // Any share is wrapped into 0 to 1, so a running clock may be passed as it is: 2.75 and -0.25
    // both give frame 7. A share of exactly 1 is the first frame again.
    const frame = Math.min(frames - 1, Math.floor((((share % 1) + 1) % 1) * frames));
    // The look itself is not part of the name. Two looks under one `key` would both show the
    // picture that was painted first.
    const name = `${key}|${pose}${mirror}|${direction}|${frame}`;
    let picture = this.pictures.get(name);
    if (!picture) {
      picture = this.paint(look, pose, frame, (direction / directions) * turn, mirror);
      this.pictures.set(name, picture);
    }
    // The feet stand at `x`, `y`. The margins match those in `paint`: 1.3 heights to each side,
    // 1.5 above and 0.5 below, room for dives and sticks.
    pen.drawImage(picture, x - height * 1.3, y - height * 1.5, height * 2.6, height * 2);
  }

  /** How many pixels a unit of the pen has; after a change all are painted anew. */
  setScale(scale: number): void {
    // A change of less than a tenth is ignored and the kept pictures are stretched. From the
    // initial 0 any scale gets through.
    if (Math.abs(scale - this.scale) < this.scale * 0.1) return;
    this.scale = scale;
    this.pictures.clear();
  }

  private paint(look: AthleteLook, pose: PoseName, frame: number, angle: number, mirror: number): HTMLCanvasElement {
    const size = this.tallest * (this.scale || 1);
    const { canvas, context } = createSurface(Math.ceil(size * 2.6), Math.ceil(size * 2), { willReadFrequently: true });
    context.translate(size * 1.3, size * 1.5);
    const goesRound = pose === 'run' || pose === 'skate';
    // Running and skating divide by 10, so the last frame is 0.9 and the first follows without a
    // double. The others divide by 9, so that a movement made once is shown to its very end.
    const made: AthletePose = poses[pose](frame / (frames - (goesRound ? 0 : 1)));
    paintAthlete(context, look, mirror < 0 ? { ...made, roll: -(made.roll ?? 0) } : made, angle, size);
    return canvas;
  }
}
