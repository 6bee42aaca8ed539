// The way to the shop: where he is, what she films, and what the picture makes of his words.
import { breathe, feelingAt } from '#kits/films/acting/actor.ts';
import { ease, lerp, rise, within } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { motionAt as frameAt, ZevvoMotion } from '#kits/films/motion.ts';
import type { FaceName } from '#kits/films/person/moods.ts';
import type { Acting } from '#kits/films/person/person.ts';
import { boneM, type Pose, type Solved, solve } from '#kits/films/rig.ts';
import { curve, hash, type Key, pulse, ring, span, takeOf } from '#kits/films/tracks.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { B } from './beats.ts';
import { D, type Passer, Passers } from './cast.ts';
import { DURATION, DV, OPV } from './lines.ts';
import { type CarKind, LentavaWorld } from './world.ts';

export { DURATION };

/** The height of his pelvis. */
export const P_Y = 0.965;
/**
 * Height is left out; whoever needs a point in space adds P_Y or its own height.
 */
type Ground = readonly [x: number, z: number];

// ── The way ──

const route = curve(
  [
    [-3, 26.6, 5],
    [0, 24, 5],
    [8, 17.4, 5.05],
    [15.6, 10.8, 5],
    [16.8, 10.1, 5],
    [22, 9.9, 5],
    [24, 8.4, 5],
    [27.6, 4.2, 5.1],
    [29, 3.3, 5.1],
    [33.8, 3, 5.1],
    [36, 1.2, 5],
    [40.6, -5.4, 5],
    [42, -6.8, 5],
    [49, -7, 5],
    [51, -8.4, 5],
    [62, -19.8, 5],
    [65, -22.6, 5],
    [71.2, -22.9, 5],
    [73.5, -24.5, 5],
    [79, -28.8, 5],
    [83, -33.6, 4.6],
    [84.4, -34.7, 3.7],
    [87, -35, 3.4],
    [88.2, -35.2, 2.2],
    [93.6, -36.3, -7.2],
    [95.4, -36.6, -9.2],
    [97, -36.7, -9.5],
    [DURATION, -36.8, -9.55],
  ],
  0.6,
);
/**
 * The clamp makes him stand at the ends of the way for times outside the film. Samplers that look
 * a little before or after a moment rely on it.
 */
export const PLACE = (t: number): { pos: Ground } => {
  const [x, z] = route(clamp(t, 0, DURATION)) as [number, number];
  return { pos: [x, z] };
};

const distStep = 0.05;
/**
 * Running sum of the short straight pieces between samples, so it cannot fall. With 130 seconds at
 * 0.05 it has 2602 entries, and the spare ones give the last moment a right-hand neighbour to
 * interpolate with.
 */
export const DIST = (() => {
  const d = new Float32Array(Math.ceil(DURATION / distStep) + 2);
  for (let i = 1; i < d.length; i++) {
    const [a, c] = [PLACE((i - 1) * distStep).pos, PLACE(i * distStep).pos];
    d[i] = d[i - 1]! + Math.hypot(c[0] - a[0], c[1] - a[1]);
  }
  return { step: distStep, d };
})();
export function distAt(t: number): number {
  const x = clamp(t, 0, DURATION) / DIST.step;
  // At t = 130 x is 2600, and entry 2601 still exists; the limit keeps i + 1 inside the table.
  const i = Math.min(DIST.d.length - 2, Math.floor(x));
  return lerp(DIST.d[i]!, DIST.d[i + 1]!, x - i);
}
/**
 * Slope of the distance over 0.2 seconds around t. It scales the steps, so they shrink to nothing
 * where he stands.
 */
const speedAt = (t: number) => (distAt(t + 0.1) - distAt(t - 0.1)) / 0.2;
/** Two steps. */
export const STRIDE = 1.62;

/** Last row whose time has come. */
export const find = (table: readonly (readonly [number, ...unknown[]])[], t: number): number =>
  table.findLastIndex(([from]) => from <= t);
/**
 * Signed turn by the shorter way, between -π and π. From 3 to -3 it gives about 0.28 and not -6,
 * so blends do not spin him round.
 */
export const angDiff = (from: number, to: number): number => Math.atan2(Math.sin(to - from), Math.cos(to - from));

// ── Where he stops and talks with all of himself: a take ──

/** From when to when, and where he turns: towards her. */
export const SEGS: readonly (readonly [t0: number, t1: number, facing: number])[] = [
  [16.6, 22, -1.75],
  [28.2, 34.5, -0.3],
  [42, 49.2, 3.02],
  [65.2, 71.4, 3.02],
  [83.2, 87.2, 3.05],
  [97, DURATION + 1, 0.25],
];
/**
 * The take is stored and read back under this key. It has to be in the table before takeYaws is
 * worked out, because that already samples it while the module loads.
 */
const TAKE = 'LentavaTalk';
/** He looks for words on both sides, and finds large ones. */
ZevvoMotion[TAKE] = {
  channels: 39,
  segs: SEGS.map(([t0, t1], seg) => {
    // Poses here look roughly along +z; the turn into the world is added afterwards through
    // takeYaws. The row index shifts the sines so that the takes do not all begin alike.
    const gesture = (t: number): Pose => {
      const turn = 0.22 * Math.sin(1.1 * t + seg);
      const loud = DV(t);
      // Side is 1 for the left hand and -1 for the right, which also gives them different tempos,
      // 2.9 and 2.3. In silence the hand rests at 0.4 aside, -0.16 high and 0.16 ahead; at full
      // loudness and full beat it reaches 0.56, 0.24 and 0.42.
      const wave = (side: 1 | -1) => {
        const beat = 0.5 + 0.5 * Math.sin(t * (2.6 + side * 0.3) + seg);
        return [side * lerp(0.4, 0.56, beat * loud), lerp(-0.18, 0.22, loud * beat) + 0.02, lerp(0.16, 0.42, loud)];
      };
      return {
        p: [0.03 * Math.sin(0.9 * t), 0, 0],
        fwd: [Math.sin(turn), 0, Math.cos(turn)],
        up: [0, 1, 0],
        sp: [0.05 * Math.sin(1.3 * t), 0.16 * Math.sin(0.8 * t + 1), 0.05 * Math.sin(1.7 * t)],
        nk: [0.05 * Math.sin(2.1 * t), -0.1 * Math.sin(0.8 * t), 0.07 * Math.sin(1.5 * t)],
        hL: wave(1),
        hR: wave(-1),
        eL: [0.8, -0.5, -0.4],
        eR: [-0.8, -0.5, -0.4],
      };
    };
    // One take is made per row of SEGS, so the takes and the rows keep the same index.
    return takeOf(gesture, t0, t1, 12).segs[0]!;
  }),
};
/**
 * The result can be undefined, so callers test it before they read a channel.
 */
export const motionAt = (t: number): number[] | undefined => frameAt(ZevvoMotion[TAKE]!, t);
/**
 * Zero before the first row and after the end of the current one. In between it says how much the
 * take outweighs the walk.
 */
export function motionWeight(t: number): number {
  const seg = SEGS[find(SEGS, t)];
  return seg && t < seg[1] ? within(t, seg[0], seg[1], 0.6) : 0;
}
/**
 * Channels 3 and 5 are x and z of the forward direction, and 10 is the twist of the spine, so this
 * is where the chest points.
 */
const headingOf = (frame: readonly number[]) => frame[10]! + Math.atan2(frame[3]!, frame[5]!);

/** How a take must be turned so that it heads along a view, over a span. */
export function solveYaw(view: number, t0: number, t1: number): number {
  // Angles are averaged as sines and cosines, because 3.1 and -3.1 must give π and not 0.
  let [sines, cosines] = [0, 0];
  for (let t = t0; t < t1; t += 0.2) {
    const seg = SEGS[find(SEGS, t)];
    const frame = seg && t < seg[1] && motionAt(t);
    if (!frame) continue;
    const a = view - headingOf(frame);
    sines += Math.sin(a);
    cosines += Math.cos(a);
  }
  // With no usable sample both sums stay zero and carry no direction, so the turn is derived from
  // the view alone.
  return sines === 0 && cosines === 0 ? view - Math.PI : Math.atan2(sines, cosines);
}
/**
 * Same index as SEGS; yawAt looks them up by the row that find returns.
 */
const takeYaws = SEGS.map(([t0, t1, facing]) => solveYaw(facing, t0, t1));

// ── His body ──

/** Where the way leads; while he stands, where it led. */
function wayYaw(t: number): number {
  // Takes half a second of the way and steps back by 0.2 seconds until that piece is longer than
  // 0.06, which is where he last really walked. Standing still would otherwise give a direction
  // made of rounding noise.
  for (let back = 0; back < 40; back++) {
    const [a, c] = [PLACE(t - 0.25 - back * 0.2).pos, PLACE(t + 0.25 - back * 0.2).pos];
    const [dx, dz] = [c[0] - a[0], c[1] - a[1]];
    if (Math.hypot(dx, dz) > 0.06) return Math.atan2(dx, dz);
  }
  // Along -x, the main direction of the route. It answers late in the film, when the way shifts by
  // only about 0.11 in the last 33 seconds.
  return -Math.PI / 2;
}
function yawAt(t: number): number {
  const way = wayYaw(t);
  const w = motionWeight(t);
  // Also guards the lookup below: before the first take find returns -1, and the weight is zero
  // there.
  if (w === 0) return way;
  const at = find(SEGS, t);
  const frame = motionAt(t);
  // Only the forward direction of the take is added. The twist of the spine comes in with the pose
  // and would count twice here.
  const facing = takeYaws[at]! + (frame ? Math.atan2(frame[3]!, frame[5]!) : 0);
  return way + w * angDiff(way, facing);
}
/** As somebody sees it who follows him and does not want to be sick. */
function smoothYaw(t: number): number {
  // Mean of seven yaws, 0.18 seconds apart, so it covers 0.54 seconds to either side. Sines and
  // cosines again, because of the jump at π.
  let [sines, cosines] = [0, 0];
  for (let at = -3; at <= 3; at++) {
    const yaw = yawAt(clamp(t + at * 0.18, 0, DURATION));
    sines += Math.sin(yaw);
    cosines += Math.cos(yaw);
  }
  return Math.atan2(sines, cosines);
}

/**
 * Writes feet, knees and ankles into the pose and returns the motion of the trunk that belongs to
 * them; the caller has to apply it.
 */
export function legs(pose: Pose, t: number, sp: number, crouch = 0): { bob: number; sway: number; swing: number } {
  // The phase comes from distance and not from time: 1.62 of way is one full cycle, so the feet
  // stop when he stops.
  const ph = (distAt(t) / STRIDE) * 2 * Math.PI;
  // Full steps from a speed of 0.8 on, smaller ones below.
  const k = clamp(sp / 0.8);
  for (const [side, name, offset] of [
    [1, 'L', 0],
    [-1, 'R', Math.PI],
  ] as const) {
    const f = ph + offset;
    const z = 0.04 + 0.3 * k * Math.sin(f);
    // The cosine is positive just while the sine above grows, so a foot is lifted on its way
    // forward and stays down on its way back.
    const lift = 0.1 * k * Math.max(0, Math.cos(f));
    pose[`f${name}`] = [side * (0.15 - 0.02 * crouch), -0.9 + lift + 0.42 * crouch, z + 0.12 * crouch];
    pose[`k${name}`] = [side * (0.15 + 0.25 * crouch), 0, 1];
    pose[`a${name}`] = 0.1 * k * Math.cos(f) - 0.3 * crouch;
  }
  // The bob runs twice per cycle, highest when the feet pass each other and lowest when they are
  // apart. Sway and swing run once, as they belong to one side.
  return { bob: 0.03 * k * Math.cos(2 * ph) - 0.42 * crouch, sway: 0.025 * k * Math.sin(ph), swing: k * Math.sin(ph) };
}

/**
 * Each mood starts at its second, in rising order. The times follow lines and gags: 'scared' at 44
 * comes just after the squeeze that begins at 43.6.
 */
const moods: readonly Key<FaceName>[] = [
  [0, 'proud'],
  [7, 'smug'],
  [12, 'thinking'],
  [14, 'smug'],
  [16.6, 'happy'],
  [19, 'surprised'],
  [22, 'proud'],
  [34.5, 'suspicious'],
  [37.2, 'smug'],
  [41.6, 'sad'],
  [44, 'scared'],
  [47.2, 'proud'],
  [54.8, 'smug'],
  [59.8, 'happy'],
  [64.8, 'surprised'],
  [67.4, 'scared'],
  [71.6, 'proud'],
  [80, 'smug'],
  [93.8, 'proud'],
  [96.6, 'surprised'],
  [98.4, 'thinking'],
  [101.8, 'sad'],
  [109.4, 'surprised'],
  [112, 'in love'],
  [114.4, 'suspicious'],
  [117.2, 'happy'],
  [120.6, 'surprised'],
];
/**
 * Time is cut into slots of about 0.77 seconds, and a hash of slot and seed decides whether one
 * holds a blink. Nothing is remembered between frames, so they can be drawn in any order;
 * different seeds keep the two faces from blinking together.
 */
const blinks = (t: number, seed: number) =>
  hash(Math.floor(t * 1.3), seed) > 0.5 ? pulse((t * 1.3) % 1, 0.1, 0.26) : 0;

/** Half a sandwich each. */
const shares = 112.6;
/**
 * Starts the bites and the shrinking of the bread together; chewing follows a second later.
 */
const bitesFrom = 117.4;

/**
 * His pose and the arm in her selfies both start from here, so they turn together.
 */
export function dromikWorld(time: number): { x: number; z: number; yaw: number } {
  const t = clamp(time, 0, DURATION);
  const [x, z] = PLACE(t).pos;
  return { x, z, yaw: yawAt(t) };
}

/** He talks to her, and she is where the lens is. */
function lookToHer(pose: Pose, t: number, yaw: number, eye: V): void {
  // How far the head gives in to her: 0.85 as a rule, 0.5 in selfies, and down to nothing while he
  // has something else to look at or once she has risen.
  const k =
    Math.max(0, 1 - within(t, 91, 96, 0.4) - within(t, 80.5, 87.4, 0.4) - rise(t, RISES, RISES + 0.4)) *
    (CAM(t).selfie ? 0.5 : 0.85);
  const [x = 0, y = 0, z = 0] = pose.p!;
  const [dx, dy, dz] = V3.sub(eye, [x, y + 0.8, z]);
  // Measured from the chest and not from the hips, because the neck sits on a spine that may
  // already be twisted.
  const aside = angDiff(yaw + (pose.sp?.[1] ?? 0), Math.atan2(dx, dz));
  // Beyond 2.3 radians she is nearly behind him, and the head stays as it was.
  if (Math.abs(aside) > 2.3) return;
  const [nx = 0, ny = 0, nz = 0] = pose.nk!;
  const up = Math.atan2(dy, Math.hypot(dx, dz));
  // A negative first part looks up, hence the minus. The sideways turn stops at 1.15: with k =
  // 0.85, an own turn of 0.1 and her at 1.5, the neck gets 0.015 + 0.9775, about 0.99.
  pose.nk = [nx - k * 0.6 * clamp(up, -0.6, 0.6), ny * (1 - k) + k * clamp(aside, -1.15, 1.15), nz];
}

/**
 * Builds the pose in layers: walk, take, pointing, eating, her rise, the look to her, breath. Each
 * layer blends over or replaces what the earlier ones left, so the order decides who wins, and
 * solve has to come last.
 */
function stageDromik(t: number): { pose: Pose; m: Solved; acting: Acting; world: ReturnType<typeof dromikWorld> } {
  const world = dromikWorld(t);
  const sp = speedAt(t);
  const pose: Pose = {
    fwd: [Math.sin(world.yaw), 0, Math.cos(world.yaw)],
    up: [0, 1, 0],
    sp: [0.03, 0, 0],
    nk: [0, 0, 0],
    eL: [0.6, -0.3, -0.8],
    eR: [-0.6, -0.3, -0.8],
  };
  const { bob, sway, swing } = legs(pose, t, sp);
  const [s, c] = [Math.sin(world.yaw), Math.cos(world.yaw)];
  // Sway goes across his heading, along (c, -s), so he rocks from side to side whichever way he
  // walks.
  pose.p = [world.x + sway * c, P_Y + bob, world.z - sway * s];
  // The feet are reckoned from a pelvis that does not bob.
  for (const name of ['fL', 'fR'] as const) {
    const [x = 0, y = 0, z = 0] = pose[name]!;
    // Takes sway and bob out again, so the feet keep their height while the pelvis moves. For a
    // foot on the ground, a bob of 0.03 gives 0.995 - 0.91, and no bob gives 0.965 - 0.88: 0.085
    // both times.
    pose[name] = [x - sway, y + (0.985 - P_Y) - bob, z];
  }
  // Opposite to the foot of the same side: with a positive swing the left foot is ahead and the
  // left hand behind.
  pose.hL = [0.4, -0.2, 0.14 - 0.16 * swing];
  pose.hR = [-0.4, -0.2, 0.14 + 0.16 * swing];
  pose.sp = [0.03, -0.1 * swing, 0];
  // Whoever walks and talks looks at her, who walks backwards before him.
  const v = DV(t);
  // The quick nod is scaled by his loudness and vanishes in silence; the two slow drifts go on.
  pose.nk = [0.05 * v * Math.sin(11 * t), 0.14 * Math.sin(0.7 * t), 0.04 * Math.sin(1.1 * t)];
  const w = motionWeight(t);
  const frame = motionAt(t);
  // The numbers are the first channels of each part in the take and must match its layout. Only
  // the upper body is taken over; legs and pelvis stay with the walk, and the take's direction has
  // already come in through yawAt.
  if (frame && w > 0)
    for (const [name, at] of [
      ['sp', 9],
      ['nk', 12],
      ['hL', 15],
      ['hR', 18],
      ['eL', 21],
      ['eR', 24],
    ] as const)
      pose[name] = V3.lerp(pose[name]!, frame.slice(at, at + 3), w);
  // Timed to the words, here to the house at 7.4. Pointing comes after the take, so the arm leaves
  // from wherever the take has put it.
  point(pose, t, 7.2, 10.2, 'L', [0.62, 0.42, 0.3]);
  point(pose, t, 28.2, 31, 'L', [0.5, 0.12, 0.42]);
  point(pose, t, 50, 53, 'L', [0.66, 0.24, 0.24]);
  point(pose, t, 81.2, 86.4, 'R', [-0.4, 0.34, 0.5]);
  point(pose, t, 93.8, 96, 'R', [-0.42, 0.36, 0.42]);
  const eats = rise(t, shares, shares + 0.5);
  if (eats > 0) {
    // Half a sine, squared: the hand goes to the mouth and back in about 1.85 seconds, then rests
    // as long. The first bite is deepest near 118.3.
    const bite = t > bitesFrom ? Math.max(0, Math.sin((t - bitesFrom) * 1.7)) ** 2 : 0;
    // The inner blend moves between rest and mouth, the outer one brings the hand there from what
    // it did before.
    pose.hR = V3.lerp(pose.hR!, V3.lerp([-0.24, 0.14, 0.42], [-0.05, 0.42, 0.34], bite), eats);
    pose.hL = V3.lerp(pose.hL!, [0.4, -0.16, 0.16], eats);
    pose.eR = [-0.9, -0.6, 0];
  }
  if (t > 121.2) {
    // She rises; his head follows her.
    const up = rise(t, 121.2, 122.6);
    // This replaces the neck outright. It does not fight with lookToHer, whose share has sunk to
    // nothing by 120.8.
    pose.nk = [-0.75 * up, 0.1 * Math.sin(t), 0];
    pose.hL = V3.lerp(pose.hL!, [0.5, 0.62 + 0.06 * Math.sin(t * 9), 0.2], up);
  }
  // Needs the final place, spine and neck, so it follows every step that sets them.
  lookToHer(pose, t, world.yaw, cameraAt(t).eye);
  breathe(pose, t, 2, 0.6);
  // Only when he is almost silent, so that chewing does not blur the lips of a spoken line.
  const chews = t > bitesFrom + 1 && v < 0.05 ? 0.1 + 0.1 * Math.sin(t * 9) : 0;
  const acting: Acting = {
    ...feelingAt(moods, t),
    open: Math.max(v, chews),
    blink: blinks(t, 4),
    blush: 0.4,
    grips: { L: t > 50 && t < 53 ? 'point' : 'relax', R: eats > 0.5 ? 'hold' : 'relax' },
  };
  return { pose, m: solve(pose, D), acting, world };
}
/**
 * Blends the hand from where it already is, so the hand must be set before. Outside the span the
 * pose is left alone.
 */
function point(pose: Pose, t: number, from: number, to: number, side: 'L' | 'R', place: V): void {
  const k = within(t, from, to, 0.4);
  if (k > 0) pose[`h${side}`] = V3.lerp(pose[`h${side}`]!, place, k);
}

// ── The picture obeys ──

export interface Gag {
  /**
   * Scale along each axis; 1, 1, 1 leaves him as he is.
   */
  body: V;
  /**
   * In radians, added up over the whole gag.
   */
  spin: number;
  lift: number;
}
/**
 * What a row leaves out stays unchanged. At its end the gag begins to let go; it is not yet over
 * then.
 */
interface GagRow extends Partial<Gag> {
  from: number;
  to: number;
  caption: string;
  /** Moves the caption aside, in shares of the picture: he must be seen down to his feet. */
  aside?: number;
}
/**
 * The first matching row wins, and each one lasts 0.7 seconds past its end, so rows need at least
 * that gap between them.
 */
export const GAGS: readonly GagRow[] = [
  { from: 17.7, to: 21.9, caption: 'ВЫРОС', body: [0.82, 2.05, 0.82] },
  { from: 43.6, to: 49.1, caption: 'ПРИДАВИЛО', body: [1.5, 0.55, 1.5] },
  { from: 66.9, to: 70.9, caption: 'КРУГОМ', spin: 8 * Math.PI, lift: 0.35 },
  { from: 73.4, to: 79.2, caption: 'НА ГЛАЗАХ', aside: -0.15, body: [1, 1, 0.09] },
  { from: 105.2, to: 109.95, caption: 'РАЗДАВЛЕН', body: [1.75, 0.1, 1.75] },
];
/** Her own. */
export const RISES = 120.4;
/**
 * A caption comes 0.15 seconds after its gag and is gone 2.6 seconds after the gag's start at the
 * latest: the first one stands from 17.85 to 20.3, though he stays tall until 21.9.
 */
export const CAPTIONS: readonly (readonly [from: number, to: number, text: string, aside?: number])[] = [
  ...GAGS.map(({ from, to, caption, aside }) => [from + 0.15, Math.min(to, from + 2.6), caption, aside] as const),
  [RISES + 0.6, RISES + 4, 'НА СЕДЬМОМ НЕБЕ'],
];
export function gagAt(t: number): Gag {
  // The extra 0.7 seconds leave room for springing back.
  const row = GAGS.find(({ from, to }) => t >= from && t < to + 0.7);
  if (!row) return { body: [1, 1, 1], spin: 0, lift: 0 };
  const { from, to, body = [1, 1, 1], spin = 0, lift = 0 } = row;
  // It comes like a blow and goes like rubber.
  const k =
    ease((t - from) / 0.28) * (1 - ease((t - to) / 0.3)) +
    0.16 * ring(t, from + 0.24, 3, 5) -
    0.1 * ring(t, to + 0.26, 3, 7);
  // The first 0.24 seconds are the plain blow; the ringing is let in only after that.
  const strength = t < from + 0.24 ? ease((t - from) / 0.28) : k;
  // Ringing can carry the strength past 1: a part of 0.1 at strength 1.1 would come to 0.01, so
  // 0.05 is the floor. A spin should be whole turns, since it falls back to 0 when the row is
  // over; 8π makes four.
  return {
    body: body.map((part) => Math.max(0.05, lerp(1, part, strength))) as unknown as V,
    spin: spin * ease((t - from) / (to - from)),
    lift: lift * Math.sin(Math.PI * span(t, from, to)),
  };
}

// ── What she films ──

export interface Shot {
  /**
   * 'world' stands at a fixed place, 'face' is reckoned from his position and a view, 'follow' is
   * carried along in his own axes.
   */
  mode: 'world' | 'face' | 'follow';
  /**
   * World coordinates in a fixed shot, but measured from his pelvis in one that follows. Face
   * shots use the four numbers below instead.
   */
  eye?: V;
  at?: V;
  /** Where a shot from a fixed place has gone at its end. */
  to?: { eye: V; at: V; fov?: number; from?: number };
  d?: number;
  h?: number;
  ay?: number;
  side?: number;
  fov?: number;
  /**
   * Being set also brings her into the picture, with her head and the arm that holds the camera.
   */
  selfie?: 'happy' | 'doubt' | 'eats';
  opHead?: V;
  shake?: number;
}
/**
 * Mirroring flips just the sideways parts, so she changes to the other side of him.
 */
const selfie = (mood: NonNullable<Shot['selfie']>, mirrored = false): Shot => {
  const side = mirrored ? -1 : 1;
  return {
    mode: 'follow',
    selfie: mood,
    eye: [0.02 * side, 0.72, 2.05],
    at: [0.1 * side, 0.56, 0],
    opHead: [-0.42 * side, 0.58, 0.95],
    fov: 46,
    shake: 0.7,
  };
};
/**
 * Rows must rise in time, and each shot lasts until the next begins. The starts also serve as
 * cuts, where smoothing and interpolation stop.
 */
const shotTable: readonly (readonly [t: number, shot: Shot])[] = [
  [0, selfie('happy')],
  [
    5.5,
    {
      mode: 'world',
      eye: [16.5, 1.65, 3.9],
      at: [15.5, 6.2, 27],
      fov: 58,
      to: { eye: [16, 1.65, 3.9], at: [14, 11, 27] },
    },
  ],
  [7.2, { mode: 'face', d: 2.5, h: 0.5, ay: 0.36, side: 0.5 }],
  [
    10.3,
    {
      mode: 'world',
      eye: [10.6, 0.62, 3.4],
      at: [13.4, 2.7, 7],
      fov: 58,
      to: { eye: [10, 0.62, 3.4], at: [12.4, 2.5, 7] },
    },
  ],
  [14, { mode: 'face', d: 2.2, h: 0.5, ay: 0.4, side: -0.4 }],
  [
    17.1,
    {
      mode: 'world',
      eye: [5.6, 1.15, 3.9],
      at: [10, 1.35, 5],
      fov: 52,
      to: { eye: [6, 1, 3.9], at: [10, 1.98, 5], from: 17.7 },
    },
  ],
  [22.1, { mode: 'face', d: 3, h: 0.6, ay: 0.16, side: 0.75, fov: 48 }],
  [28, { mode: 'world', eye: [3.9, 1.55, 8.5], at: [3.2, 1.12, 4], fov: 44 }],
  [34.7, selfie('doubt', true)],
  [
    39,
    {
      mode: 'world',
      eye: [-6.7, 1.65, 4.1],
      at: [-7, 4.1, 10.6],
      fov: 54,
      to: { eye: [-6.9, 1.65, 4.5], at: [-7, 4.2, 10.6], fov: 46 },
    },
  ],
  [
    41.9,
    {
      mode: 'world',
      eye: [-6.5, 1.05, 0.7],
      at: [-6.9, 1.5, 5.6],
      fov: 56,
      // Down with him, or the caption would stand before what is left.
      to: { eye: [-6.7, 0.8, 1.9], at: [-6.9, 0.9, 5.6], from: 43.2 },
    },
  ],
  [49.4, { mode: 'follow', eye: [-3.2, 0.62, 1], at: [0.4, 0.2, 0.1], fov: 46 }],
  [57.2, selfie('happy')],
  [
    62.4,
    {
      mode: 'world',
      eye: [-22.9, 1.65, 4.1],
      at: [-22.75, 4.1, 10.6],
      fov: 54,
      to: { eye: [-22.8, 1.65, 4.5], at: [-22.75, 4.2, 10.6], fov: 46 },
    },
  ],
  [65, { mode: 'world', eye: [-22.3, 0.95, 1.6], at: [-22.75, 1.35, 5.6], fov: 44 }],
  [71.3, { mode: 'face', d: 2.3, h: 0.5, ay: 0.3, side: 0.3 }],
  [74.3, { mode: 'follow', eye: [1.75, 0.42, 0.2], at: [0, 0.36, 0.42], fov: 44 }],
  [77.2, { mode: 'face', d: 2.4, h: 0.45, ay: 0.28, side: 0.15 }],
  [
    80,
    {
      mode: 'world',
      eye: [-33.6, 1.6, -9],
      at: [-34.4, 1.25, 3.6],
      fov: 24,
      to: { eye: [-33.6, 1.6, -9], at: [-34.4, 1.2, 3.6], fov: 15, from: 85.9 },
    },
  ],
  [87.4, { mode: 'face', d: 3.2, h: 0.55, ay: 0.2, side: 0.5 }],
  [91.2, { mode: 'follow', eye: [0.75, 0.85, -3], at: [-0.3, 0.75, 3], fov: 50 }],
  [
    95.9,
    {
      mode: 'world',
      eye: [-36.3, 1.6, -10.9],
      at: [-36.95, 1.5, -12.5],
      fov: 46,
      to: { eye: [-36.7, 1.55, -11.5], at: [-36.98, 1.5, -12.5], fov: 40 },
    },
  ],
  [98.2, { mode: 'world', eye: [-35.9, 1.6, -6.9], at: [-36.9, 1.35, -9.7], fov: 44 }],
  [
    101.3,
    {
      mode: 'world',
      eye: [-36.2, 1.55, -5.7],
      at: [-39.6, 1, -9.9],
      fov: 46,
      to: { eye: [-36.2, 1.55, -5.7], at: [-42, 1, -9.4] },
    },
  ],
  [
    104,
    {
      mode: 'world',
      eye: [-35.8, 1.7, -6.8],
      at: [-36.9, 1.1, -9.6],
      fov: 46,
      to: { eye: [-35.9, 1.75, -7.2], at: [-36.8, 0.35, -9.5], from: 105.2 },
    },
  ],
  [110.4, { mode: 'world', eye: [-36.1, 1.62, -7.5], at: [-36.75, 1.32, -9.5], fov: 44 }],
  [117.3, selfie('eats', true)],
  [
    RISES,
    {
      mode: 'world',
      eye: [-36.2, 1.9, -7],
      at: [-36.8, 1.3, -9.5],
      fov: 50,
      to: { eye: [-36, 23, 3], at: [-40.4, 1, -31], fov: 54 },
    },
  ],
];
/**
 * Times before the first row get the first shot and not undefined.
 */
export const CAM = (t: number): Shot => shotTable[Math.max(0, find(shotTable, t))]![1];
export const CUTS = shotTable.map(([t]) => t);

/** Where the camera looks in shots of his face: along the way that he comes, unless something else is worth it. */
export const VIEWS: readonly (readonly [t: number, view: number | null])[] = [
  [0, null],
  [22.1, 1.25],
  [28, null],
  [87.4, null],
];

/**
 * Gives the bare aim, without smoothing, shake or walls; those are added in TRACK and cameraAt.
 */
export function shotTarget(t: number, cam: Shot, pos: Ground, yawSmooth: number, yawNow: number): { eye: V; at: V } {
  if (cam.mode === 'world') {
    const start = CUTS[find(shotTable, t)]!;
    const end = CUTS.find((cut) => cut > t) ?? DURATION;
    const { eye, at, to } = cam;
    if (!to) return { eye: eye!, at: at! };
    // With its own start a move takes at most 0.9 seconds, otherwise the whole shot. The shot from
    // 17.1 waits until 17.7, when he begins to grow, and has arrived at 18.6.
    const k = ease(span(t, to.from ?? start, to.from ? Math.min(end, to.from + 0.9) : end));
    return { eye: V3.lerp(eye!, to.eye, k), at: V3.lerp(at!, to.at, k) };
  }
  if (cam.mode === 'face') {
    // Without a view of its own the camera looks against his heading, which puts it in front of
    // him.
    let look = VIEWS[find(VIEWS, t)]?.[1] ?? yawSmooth + Math.PI;
    const w = motionWeight(t);
    const frame = motionAt(t);
    if (w > 0 && frame) look += w * angDiff(look, yawNow + headingOf(frame));
    const [dx, dz] = [Math.sin(look), Math.cos(look)];
    const { d = 2.4, h = 0.5, ay = 0.3, side = 0 } = cam;
    // The eye stands d back along the look and side across it: a look of 0 with d = 2.4 and side =
    // 0.5 puts it at -0.5 in x and -2.4 in z from him.
    return {
      eye: [pos[0] - dx * d - dz * side, P_Y + h, pos[1] - dz * d + dx * side],
      at: [pos[0], P_Y + ay, pos[1]],
    };
  }
  // A selfie hangs on his present yaw, like her arm; other shots take the smoothed one, so that
  // his turns do not whip the picture round.
  const frame = M4.mul(M4.translate(pos[0], P_Y, pos[1]), M4.rotY(cam.selfie ? yawNow : yawSmooth));
  return { eye: M4.point(frame, cam.eye!), at: M4.point(frame, cam.at!) };
}

// ── Boxes that no camera goes through ──

export type Solid = readonly [x0: number, z0: number, x1: number, z1: number, top: number];
export const SOLIDS: readonly Solid[] = [
  ...[...LentavaWorld.PARKED, ...LentavaWorld.LOT].map(([kind, x, z, ry]): Solid => {
    const { L, W, Hr } = LentavaWorld.CAR_DIMS[kind];
    // Up to 30 degrees from the x axis a car counts as lying along it, and its length goes into x,
    // otherwise into z.
    const isAlong = Math.abs(Math.sin(ry)) < 0.5;
    const [hx, hz] = [(isAlong ? L : W) / 2 + 0.18, (isAlong ? W : L) / 2 + 0.18];
    return [x - hx, z - hz, x + hx, z + hz, (kind === 'truck' ? 3 : Hr) + 0.12];
  }),
  ...LentavaWorld.BLOCKS.map(({ x0, z0, x1, z1 }): Solid => [x0 - 0.3, z0 - 0.3, x1 + 0.3, z1 + 0.3, 60]),
];
/** The shortest way out of whatever a point is in. */
export function pushOut([x, y, z]: V, solids: readonly Solid[] = SOLIDS): V {
  // Stays zero for a point in no box, so the result can be added without a test. The ways out are
  // the four sides and the top, not the ground.
  let best: V = [0, 0, 0];
  let shortest = Number.POSITIVE_INFINITY;
  for (const [x0, z0, x1, z1, top] of solids) {
    // A point exactly on a side counts as outside, so one that has been pushed to it is not pushed
    // again.
    if (!(x > x0 && x < x1 && z > z0 && z < z1 && y < top)) continue;
    for (const move of [
      [x0 - x, 0, 0],
      [x1 - x, 0, 0],
      [0, 0, z0 - z],
      [0, 0, z1 - z],
      [0, top - y, 0],
    ] as V[]) {
      const far = V3.len(move);
      if (far < shortest) [shortest, best] = [far, move];
    }
  }
  return best;
}

/**
 * Offsets, not places. A slow wobble and a small fast one are laid over each other, and walking
 * adds its own beat. The target moves more than the eye, so the picture mostly turns.
 */
export function handheld(t: number, amp: number, speed: number): { eye: V; at: V; roll: number } {
  const w = K.wobble(1.6 * t, amp, 1.3);
  const j = K.wobble(5.7 * t, 0.22 * amp, 4.1);
  const walk = clamp(speed / 1.2);
  const ph = 2 * Math.PI * 1.85 * t;
  return {
    eye: [0.5 * w[0] + j[0], 0.35 * w[1] + j[1] + 0.02 * walk * Math.abs(Math.sin(ph)), 0.5 * w[2]],
    at: [2.2 * w[0] + 1.4 * j[0] + 0.014 * walk * Math.sin(ph), 1.7 * w[1] + 1.4 * j[1], 2.2 * w[2]],
    roll: 1.2 * w[2] + 0.01 * walk * Math.sin(ph),
  };
}

/** Her camera every twentieth of a second, as steady as a walking person can hold it. */
const TRACK = (() => {
  const step = 0.05;
  const n = Math.ceil(DURATION / step) + 2;
  const raw = Array.from({ length: n }, (_, i) => {
    // The tiny addition puts a sample that falls on a cut into the new shot, even if the product
    // is rounded just below it.
    const t = Math.min(DURATION, i * step + 1e-6);
    return shotTarget(t, CAM(t), PLACE(t).pos, smoothYaw(t), yawAt(t));
  });
  const eye = new Float32Array(n * 3);
  const dir = new Float32Array(n * 3);
  const speed = new Float32Array(n);
  const shotOf = (i: number) => find(shotTable, Math.min(DURATION, i * step + 1e-6));
  for (let i = 0; i < n; i++) {
    let [e, a, count] = [[0, 0, 0] as V, [0, 0, 0] as V, 0];
    // Mean over 0.3 seconds to either side, but only within one shot, so cuts stay hard. The
    // sample itself counts in any case, so count is at least 1.
    for (let k = i - 6; k <= i + 6; k++) {
      if (k < 0 || k >= n || shotOf(k) !== shotOf(i)) continue;
      e = V3.add(e, raw[k]!.eye);
      a = V3.add(a, raw[k]!.at);
      count++;
    }
    eye.set(V3.mul(e, 1 / count), i * 3);
    dir.set(V3.norm(V3.sub(a, e)), i * 3);
  }
  // Speed over the ground, for the walking shake. Across a cut it is zero, because the leap
  // between two places is no walking.
  for (let i = 1; i < n; i++)
    speed[i] =
      shotOf(i) === shotOf(i - 1)
        ? Math.hypot(eye[i * 3]! - eye[i * 3 - 3]!, eye[i * 3 + 2]! - eye[i * 3 - 1]!) / step
        : 0;
  return { step, n, eye, dir, speed };
})();
export function trackAt(t: number): { eye: V; dir: V; speed: number } {
  const { step, n, eye, dir, speed } = TRACK;
  const x = clamp(t, 0, DURATION) / step;
  const i = Math.min(n - 2, Math.floor(x));
  const f = x - i;
  const three = (table: Float32Array, at: number): V => [table[at * 3]!, table[at * 3 + 1]!, table[at * 3 + 2]!];
  // Between two unit vectors the blend is shorter than 1, so the direction is normalised again.
  return {
    eye: V3.lerp(three(eye, i), three(eye, i + 1), f),
    dir: V3.norm(V3.lerp(three(dir, i), three(dir, i + 1), f)),
    speed: lerp(speed[i]!, speed[i + 1]!, f),
  };
}

export function cameraAt(t: number): { eye: V; at: V; up: V; fov: number; shot: number } {
  const shot = Math.max(0, find(shotTable, t));
  const cam = shotTable[shot]![1];
  // No picture between two shots.
  const cut = CUTS[shot + 1] ?? DURATION + 1;
  // Holds the last sample before the cut, as the next one belongs to another place. With a cut at
  // 5.5, times after 5.45 all read the sample at 5.45.
  const { eye, dir, speed } = trackAt(Math.min(t, Math.floor((cut - 1e-6) / TRACK.step) * TRACK.step));
  const { eye: de, at: da, roll } = handheld(t, 0.016 * (cam.shake ?? 1), speed);
  const free = V3.add(eye, de);
  // Pushed out after the shake is added, or the shake could carry the lens back into a wall.
  const out = pushOut(free);
  const place = V3.add(free, out);
  // The track keeps only a direction, so the target is set 3 ahead of the final place, and a
  // pushed camera keeps its angle.
  const at = V3.add(V3.add(place, V3.mul(dir, 3)), da);
  const start = CUTS[shot]!;
  // Stays 0 without a second fov. In the last shot cut lies past the end, and the zoom is finished
  // two seconds before the film is.
  const zoom = cam.to?.fov ? ease(span(t, cam.to.from ?? start, cut > DURATION ? DURATION - 2 : cut)) : 0;
  return {
    eye: place,
    at,
    up: V3.norm([Math.sin(roll), Math.cos(roll), 0]),
    fov: lerp(cam.fov ?? 46, cam.to?.fov ?? 46, zoom),
    shot,
  };
}

// ── Her arms ──

export interface OpArm {
  /**
   * 'hold' serves both for the camera and for the sandwich; propsAt hangs the bread on the first
   * such arm.
   */
  kind: 'hold' | 'finger';
  m: Matrix;
}
/** From her shoulder below the picture towards a place in it: to the right, up and ahead of the lens. */
function armBefore(camera: { eye: V; at: V }, shoulder: V, hand: V): Matrix {
  // The rows of the view matrix are the axes of the camera in the world. The third points
  // backwards, so it is negated to make z count ahead.
  const view = M4.lookAt(camera.eye, camera.at);
  const place = ([x, y, z]: V): V => {
    const axes = [
      [view[0]!, view[4]!, view[8]!],
      [view[1]!, view[5]!, view[9]!],
      [-view[2]!, -view[6]!, -view[10]!],
    ] as V[];
    return V3.add(camera.eye, V3.add(V3.add(V3.mul(axes[0]!, x), V3.mul(axes[1]!, y)), V3.mul(axes[2]!, z)));
  };
  return boneM(place(shoulder), place(hand), [0, 1, 0]);
}
function opArmsAt(t: number, camera: { eye: V; at: V }): OpArm[] {
  const cam = CAM(t);
  // The arm that holds the camera reaches from her shoulder to the lens.
  if (cam.selfie) {
    const { x, z, yaw } = dromikWorld(t);
    const [hx, hy, hz] = cam.opHead ?? [0, 0.6, 1];
    // The shoulder lies 0.17 further out than the head, on the side where the head already is, and
    // 0.3 lower.
    const shoulder = M4.point(M4.chain(M4.translate(x, P_Y, z), M4.rotY(yaw)), [
      hx + Math.sign(hx) * 0.17,
      hy - 0.3,
      hz,
    ]);
    const way = V3.norm(V3.sub(camera.at, camera.eye));
    const hand = V3.add(camera.eye, V3.add(V3.mul(way, 0.02), [0, -0.16, 0]));
    // The arm is stretched along its length to reach the lens: a distance of 0.7 leaves it as it
    // is, 0.84 makes it 1.2 times as long.
    return [
      {
        kind: 'hold',
        m: M4.mul(boneM(shoulder, hand, [0, 1, 0]), M4.scale(1, V3.len(V3.sub(hand, shoulder)) / 0.7, 1)),
      },
    ];
  }
  // The four spans do not overlap, so the maximum is the one that is running.
  const points = Math.max(
    within(t, 5.6, 7.1, 0.3),
    within(t, 39.3, 41.6, 0.35),
    within(t, 62.6, 64.8, 0.35),
    within(t, 101.7, 103.8, 0.3),
  );
  // The weight also lifts the arm: the hand rises from -0.76 to -0.06, so it slides in from below
  // and does not pop up.
  if (points > 0.02)
    return [
      {
        kind: 'finger',
        m: armBefore(camera, [0.42, -0.62 - 0.5 * (1 - points), 0.1], [0.16, -0.06 - 0.7 * (1 - points), 0.9]),
      },
    ];
  const gives = within(t, 107.6, 113.2, 0.5);
  if (gives > 0.02)
    return [
      {
        kind: 'hold',
        m: armBefore(camera, [0.4, -0.6 - 0.4 * (1 - gives), 0.15], [0.1, -0.26 - 0.6 * (1 - gives), 0.95]),
      },
    ];
  return [];
}

// ── Everybody else ──

export interface Car {
  kind: CarKind;
  col: number;
  x: number;
  z: number;
  ry: number;
  lights: true;
}
/**
 * Worked out from the time alone: xc is where a car is at tc. Two seconds later, at the default
 * speed of 11 and dir = -1, it stands at xc - 22 in the lane at -2.8.
 */
export const trafficAt = (t: number, rows = B.TRAFFIC): Car[] =>
  rows.flatMap(([tc, kind, col, dir, xc, speed]) => {
    const v = speed || 11;
    // Cars 160 or more from their xc are left out.
    if (Math.abs(t - tc) * v >= 160) return [];
    return [
      { kind, col, x: xc + dir * v * (t - tc), z: dir > 0 ? 0.9 : -2.8, ry: dir > 0 ? 0 : Math.PI, lights: true },
    ];
  });
/**
 * A walker exists from t0 to t1 inclusive and goes straight between two points. A row needs t1
 * greater than t0, because the share is divided by their difference.
 */
export const walkersAt = (t: number, rows = B.WALKERS): Passer[] =>
  rows
    .filter(([t0, t1]) => t >= t0 && t <= t1)
    .map(([t0, t1, kind, from, to]) => {
      const k = (t - t0) / (t1 - t0);
      // The steps follow the distance walked, one cycle per 1.3, so a slower walker also steps
      // more slowly.
      const way = Math.hypot(to[0] - from[0], to[1] - from[1]);
      return {
        kind,
        pos: [lerp(from[0], to[0], k), 0, lerp(from[1], to[1], k)],
        yaw: Math.atan2(to[0] - from[0], to[1] - from[1]),
        phase: (2 * Math.PI * way * k) / 1.3,
        moving: true,
      };
    });

export interface Prop {
  mesh: 'sandwich' | 'half' | 'loaf';
  m: Matrix;
}
function propsAt(t: number, m: Solved, arms: readonly OpArm[], walkers: readonly Passer[]): Prop[] {
  const props: Prop[] = [];
  // What is still to be had in this shop leaves it.
  const pram = t > 99 && walkers.find(({ kind }) => kind === 'pram');
  if (pram)
    props.push({ mesh: 'loaf', m: M4.chain(Passers.pramOf(pram), M4.translate(0.05, 0.86, 0.05), M4.rotX(-0.5)) });
  const hand = arms.find(({ kind }) => kind === 'hold');
  // Up to 112.6 there is one whole sandwich in her hand. Then it becomes two halves, and hers
  // leaves the picture with her arm at about 113.3.
  if (t > 107.4 && t < shares && hand)
    props.push({ mesh: 'sandwich', m: M4.chain(hand.m, M4.translate(-0.01, -0.76, 0.02), M4.rotZ(0.2)) });
  if (t >= shares && t < 113.3 && hand)
    props.push({ mesh: 'half', m: M4.chain(hand.m, M4.translate(-0.01, -0.76, 0.02), M4.rotZ(0.2)) });
  if (t >= shares) {
    // His half shrinks along one axis from 1 to 0.4 while he eats; midway, at 123.2, it is 0.7.
    const left = 1 - 0.6 * span(t, bitesFrom, 129);
    props.push({
      mesh: 'half',
      m: M4.chain(m.handR, M4.translate(0.02, -0.1, 0.04), M4.rotX(0.4), M4.scale(1, 1, left)),
    });
  }
  return props;
}

/**
 * Everything in a frame follows from its time, so frames can be asked for in any order. Arms need
 * the camera, and props need both the solved hands and the arms, which fixes the order of the
 * calls.
 */
export function stage(time: number) {
  const t = clamp(time, 0, DURATION);
  const st = stageDromik(t);
  const camera = cameraAt(t);
  const cam = CAM(t);
  const opArms = opArmsAt(t, camera);
  const walkers = walkersAt(t);
  return {
    t,
    ...st,
    gag: gagAt(t),
    camera,
    op: cam.selfie ? { mood: cam.selfie, voice: OPV(t), headAt: cam.opHead ?? null, blink: blinks(t, 9) } : null,
    opArms,
    traffic: trafficAt(t),
    walkers,
    props: propsAt(t, st.m, opArms, walkers),
  };
}
/**
 * Taken from the function itself, so a field added there appears here as well.
 */
export type Stage = ReturnType<typeof stage>;
