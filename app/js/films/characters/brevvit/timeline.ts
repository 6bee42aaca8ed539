// Which shot, which camera, and how everybody stands, from the time alone.
import { ease, lerp, within } from '#kits/films/frame.ts';
import { applyMotion, type Pose } from '#kits/films/rig.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { type CastPose, type LookId, solve } from './cast.ts';
import { barTime, beatAt, DURATION, footOn, motionAt, performance, timeOf } from './dance.ts';
import { BEAT, footholdNear, groundAt, PACE, RUN, stairPos, stepY, TOP_S, treadEnd } from './stairs.ts';

export interface View {
  eye: readonly number[];
  at: readonly number[];
  fov: number;
  up?: readonly number[];
}
/** What a camera may know of an actor. */
interface Seen {
  head?: V;
}
type CameraAt = (t: number, a: Seen) => View;
/**
 * With mocap set, plindorPose takes the recorded motion and lays extra over it; actor is used when
 * mocap is off or has no frame for that time. Without either there is no pose.
 */
export interface ShotRecord {
  start: number;
  cam?: CameraAt;
  actor?: (t: number) => CastPose;
  mocap?: boolean;
  extra?: (t: number) => CastPose;
  /** Whether the two are seen, and how. */
  cops?: 'close' | 'down';
  /** What the picture shows instead of people. */
  of?: 'lift';
}

// ── Him ──

const SPIN = 55.1;
const SPINS = 1.42;
/**
 * Over 1.42 seconds u runs from 0 to 1 and yaw gains 2.6π, which is 1.3 turns. u is not clamped,
 * so outside that span he would go on turning.
 */
export function spin(t: number): CastPose {
  const u = (t - SPIN) / SPINS;
  // Three half waves with the negative one cut off: kicks peak at u = 1/6 and 5/6, and between 1/3
  // and 2/3 there is none. Each kick also lowers the pelvis by up to 0.08.
  const kick = Math.max(0, Math.sin(3 * Math.PI * u));
  return {
    pos: stairPos(-1.15, 10.45, 0.98 - 0.08 * kick),
    yaw: 1.4 + 2.6 * Math.PI * u,
    lean: 0.18,
    roll: -0.12,
    sp: [0.12, 0.25, 0.1],
    nk: [0.35, 0.2, 0.1],
    hL: [0.72, 0.18, 0.12],
    eL: [0.9, 0.3, -0.2],
    hR: [-0.7, 0.28, 0.1],
    eR: [-0.9, 0.3, -0.2],
    gL: 'spread',
    gR: 'spread',
    fL: [0.16, -0.9, 0.08],
    fR: [-0.22, -0.6 + 0.2 * kick, 0.35 * kick],
    mess: 1,
    flare: 0.8,
  };
}

/**
 * Recorded feet are lifted out of the ground here, but never pulled down to it. Poses from actor
 * are returned as they are. Null means that nobody is to be posed.
 */
export function plindorPose(t: number, shot: ShotRecord): CastPose | null {
  const frame = shot.mocap ? motionAt(t) : undefined;
  if (!frame) return shot.actor?.(t) ?? null;
  const pose: CastPose = applyMotion({}, frame);
  for (const foot of ['fLw', 'fRw'] as const) {
    const [x, y, z] = pose[foot] as V;
    // Over the pavement at 0.15 a foot target lies at 0.235 or higher. Both targets must be
    // present after applyMotion, or taking them apart throws.
    pose[foot] = [x, Math.max(y, groundAt(x, z) + 0.085), z];
  }
  // Spread last, so the grips and jacket values from extra win over those of the recording.
  return { ...pose, ...shot.extra?.(t) };
}
export const headOf = (pose: Pose): V => solve('plindor', pose).pts.head;

/** Hands open and shut with the beat, and the jacket answers. */
const lively = (t: number): CastPose => {
  const b = beatAt(t);
  // Is 1 on the beat, 0.25 halfway and almost 0 before the next one, so flare drops from 0.40 to
  // 0.12 and jumps up again.
  const hit = (1 - (b - Math.floor(b))) ** 2;
  // Odd beats below zero give −1, which also counts as true, so the hands keep alternating before
  // beat 0.
  const grip = Math.floor(b) % 2 ? 'open' : 'spread';
  return { gL: grip, gR: grip, flare: 0.12 + 0.28 * hit, mess: 0.15 + 0.2 * hit };
};

// ── Them ──

interface Detective {
  look: LookId;
  /** Across the stairs, and the pelvis over the tread. */
  at: readonly [x: number, height: number];
  yaw: number;
}
/**
 * The order matters: index 0 smokes and index 1 writes in working, and the index also picks the
 * places for close shots and delays the second man's start by 0.25 seconds.
 */
export const COPS: readonly Detective[] = [
  { look: 'gramsel', at: [-0.7, 1.02], yaw: 0.06 },
  { look: 'otvik', at: [0.35, 1.02], yaw: -0.06 },
];
const START = 85.9;

/** Feet for somebody who takes a tread with each beat, whether he wants to or not. */
function copFeet(t: number, index: number, from: number, x: number): { feet: [V, V]; high: number } {
  const first = START + 0.25 * index;
  const count = Math.floor((t - first) / BEAT);
  // Step 1 lands on the middle of the top tread and each later one a tread lower. Before step 1
  // the foot rests at from, on the landing.
  const hold = (n: number): number => (n < 1 ? from : footholdNear(TOP_S + RUN / 2 - n * RUN));
  const foot = (side: 0 | 1): V => {
    // One foot takes the even steps and the other the odd ones. With count = 3, side 0 gets steps
    // 2, 4, 6 and side 1 gets 3, 5, 7. The double remainder keeps this right for negative counts,
    // before he sets off.
    const plan = [-2, 0, 2].map((step) => {
      // The step of this foot that is landing next, the one before it, and the one after.
      const n = count + 1 + ((((count + 1) % 2) + 2) % 2 === side ? 0 : 1) + step;
      // Each span lasts 1.15 beats and the same foot's next begins two beats after its start. That
      // leaves 0.85 beat for the swing, and 0.15 beat when both feet are down.
      return [first + n * BEAT, first + (n + 1.15) * BEAT, hold(n)] as const;
    });
    return footOn(t, plan, x + (side ? 0.11 : -0.11));
  };
  const share = (t - first) / BEAT - count;
  const [now, next] = [stepY(hold(count)), stepY(hold(count + 1))];
  // Side 1 stands at the larger x, which is the left, so it comes first. The drop to the next
  // tread fills the last three quarters of the beat. The first step is level, as the top tread is
  // as high as the landing.
  return { feet: [foot(1), foot(0)], high: t < first ? stepY(from) : lerp(now, next, ease((share - 0.25) / 0.75)) };
}

export interface CopPose {
  look: LookId;
  pose: CastPose;
}
export function copsAt(t: number, close = false): CopPose[] {
  return COPS.map(({ look, at, yaw }, i) => {
    // PACE times BEAT is RUN, so the body covers exactly one tread per beat and stays with the
    // feet from copFeet. In close shots it is 0 whatever the time, and they stand at the top.
    const down = close ? 0 : Math.max(0, t - (START + 0.25 * i)) * PACE;
    const from = TOP_S + (close ? 0.5 + 0.1 * i : 0.4 + 0.15 * i);
    const s = from - down;
    const x = close ? [-0.55, 0.48][i]! : at[0];
    const turn = close ? [0.15 + 0.1 * Math.sin(0.5 * t), -0.55 + 0.12 * Math.sin(0.7 * t)][i]! : 0;
    // A full swing takes 2π / 6.5 = 0.967 metres, which is two treads, one step of each foot.
    // Another RUN needs another factor here, or arms and feet drift apart.
    const ph = down > 0 ? Math.sin(6.5 * down) : 0;
    const pose: CastPose = {
      pos: [x, stepY(s) + at[1] + 0.02 * Math.abs(ph), -s],
      yaw: close ? [0.25, -0.55][i]! : yaw,
      sp: [0.02, 0, 0],
      nk: [close ? 0.3 : 0.12, turn, 0],
      hL: [0.27, -0.28, 0.07 + 0.08 * ph],
      hR: [-0.27, -0.28, 0.07 - 0.08 * ph],
      fL: [0.11, -0.93 + 0.08 * Math.max(0, ph), 0.03 + 0.12 * ph],
      fR: [-0.11, -0.93 + 0.08 * Math.max(0, -ph), 0.03 - 0.12 * ph],
    };
    if (down > 0) {
      const { feet, high } = copFeet(t, i, from, x);
      // stepY(s) jumps by a whole rise at each tread edge, so the smoothed height replaces it
      // while they walk. What givingIn returns comes last and overrides the hands, spine and neck
      // set above.
      Object.assign(
        pose,
        { pos: [x, high + at[1] + 0.02 * Math.abs(ph) - 0.03, -s], fLw: feet[0], fRw: feet[1] },
        givingIn(t, i, ph),
      );
    }
    return { look, pose: close ? { ...pose, ...working(t, i) } : pose };
  });
}

/** Nobody can come down these stairs and stay as he was: each flight takes a little more of them along. */
function givingIn(t: number, i: number, ph: number): CastPose {
  // Grows from 0 at 89 seconds to 1 at 106. At 0 the hands, spine and neck below equal the plain
  // walk in copsAt, so nothing jumps when this takes over; change both together.
  const k = ease((t - 89) / 17);
  const last = ease((t - timeOf(215.2)) / 0.35);
  const hand = (side: 1 | -1): V => {
    const swung: V = [
      side * (0.27 + 0.16 * k),
      -0.28 + 0.3 * k + 0.12 * k * Math.max(0, side * ph),
      0.07 + side * (0.08 + 0.14 * k) * ph,
    ];
    // In the last 0.35-second move both hands leave their swing for one raised, mirrored place.
    return V3.lerp(swung, [side * 0.56, 0.5, 0.12], last);
  };
  return {
    hL: hand(1),
    hR: hand(-1),
    roll: 0.09 * k * ph * (i ? -1 : 1),
    sp: [0.02, 0.2 * k * ph, 0],
    nk: [0.12 * (1 - k), 0.12 * k * ph, 0.14 * k * ph],
    gL: k > 0.6 ? 'open' : 'relax',
    gR: k > 0.6 ? 'open' : 'relax',
    flare: 0.3 * k * Math.abs(ph),
  };
}

/** One smokes, the other one writes everything down. */
export const puffs = [18.9, 31.8, 43.9, 80.2] as const;
/**
 * The first puff, at 18.9, has its window from 17.9 to 19.6. The windows lie far apart, so the
 * largest value is simply that of the current one.
 */
export const drags = (t: number): number => Math.max(0, ...puffs.map((at) => within(t, at - 1, at + 0.7, 0.45)));
/** The slight one catches it first: his head nods with the beat, then all of him; the broad one looks, and he stands still. */
const nods = [
  [41, 43.2, 0.4],
  [57.3, 59.4, 0.75],
  [78.6, 80.6, 1.2],
] as const;
/**
 * The third weight makes this exceed 1, so it is a strength and not a share.
 */
const infected = (t: number): number =>
  Math.max(0, ...nods.map(([from, to, much]) => much * within(t, from, to, 0.35)));
/**
 * Begins 0.7 seconds before a nod ends and outlasts it by 0.9: for the first nod, 42.5 to 44.1.
 */
const looksAside = (t: number): number => Math.max(0, ...nods.map(([, to]) => within(t, to - 0.7, to + 0.9, 0.3)));
function working(t: number, i: number): CastPose {
  if (i === 0) {
    const k = drags(t);
    return {
      hR: V3.lerp([-0.17, 0.1, 0.3], [-0.05, 0.365, 0.2], k),
      eR: [-0.8, -0.5, 0],
      gR: 'pinch',
      nk: [0.16 - 0.06 * k, 0.15 + 0.6 * looksAside(t), 0],
    };
  }
  const k = infected(t);
  // Sway is zero on the beat and widest between beats, swapping sides each time; the nod is the
  // reverse, deepest on every beat.
  const sway = k * Math.sin(Math.PI * beatAt(t));
  const nod = k * Math.abs(Math.cos(Math.PI * beatAt(t)));
  // In each round of 3.4 seconds the pen trembles from 0.3 to 2.3, and from 2.1 on the head turns
  // away from the page.
  const writes = 0.012 * Math.sin(t * 17) * within(t % 3.4, 0.3, 2.3, 0.2);
  return {
    hL: [0.08, 0.06, 0.33],
    eL: [0.7, -0.6, 0],
    gL: 'hold',
    hR: [-0.07 + writes, 0.12, 0.31],
    eR: [-0.7, -0.6, 0],
    gR: 'pinch',
    roll: 0.07 * sway,
    sp: [0.02, 0.12 * sway, -0.06 * sway],
    nk: [0.26 + 0.2 * nod, 0.1 + 0.25 * within(t % 3.4, 2.1, 3.4, 0.3), 0.16 * sway],
  };
}

// ── Cameras ──

interface TableCamera extends View {
  t0: number;
  t1: number;
  eye0: readonly number[];
  eye1?: readonly number[];
  at0: readonly number[];
  at1?: readonly number[];
}
/**
 * Filled while SHOTS is built, under names made of row index and kind. mcam looks a name up on
 * each call, so a changed entry takes effect at once.
 */
export const CAMS: Record<string, Omit<TableCamera, 'eye' | 'at'>> = {};

export const mcam =
  (name: string, fallback: CameraAt): CameraAt =>
  (t, a) => {
    const table = CAMS[name];
    if (!table) return fallback(t, a);
    const { t0, t1, eye0, eye1 = eye0, at0, at1 = at0, fov, up } = table;
    // A camera without a length of time stands still.
    const u = t1 > t0 ? clamp((t - t0) / (t1 - t0)) : 0;
    // up is left out when the table has none: an undefined value would overwrite the default in
    // cameraAt.
    return { eye: V3.lerp(eye0, eye1, u), at: V3.lerp(at0, at1, u), fov, ...(up && { up }) };
  };

/** The floor under him, or under the two. */
const underHim = (t: number): V => {
  // Uses the tread's height and not the pelvis's, so his bouncing does not move the camera.
  const [x, , z] = performance(t).pos as V;
  return [x, stepY(-z), z];
};
const underThem = (t: number): V => {
  // Lies between the two men: 0.47 and 0.12 are about the means of their starting distances and
  // delays.
  const s = TOP_S + 0.47 - Math.max(0, t - START - 0.12) * PACE;
  // Share of the descent done, from 0 at the top to 1 at the foot. The height follows a straight
  // line, so the camera glides instead of dropping by treads.
  const high = clamp((TOP_S - s) / (TOP_S - treadEnd(0)));
  return [-0.15, lerp(stepY(TOP_S), stepY(0), high), -s];
};
const still = (): V => [0, 0, 0];

type Look = readonly [eye: readonly number[], at: readonly number[], fov: number, eyeLater?: readonly number[]];
type Row = readonly [
  bar: number,
  of: 'him' | 'close' | 'over' | 'down' | 'street' | 'lift' | 'spin' | 'dizzy',
  look: Look,
];

/**
 * Comes to 7.35: 36 rising treads of 0.2 above the pavement at 0.15. Since z = −s, adding to
 * −TOP_S moves a camera down the stairs, in front of the two.
 */
const top = stepY(TOP_S);
/** Before the two at the top: both, the broad one, the slight one. */
const pair: Look = [[-0.05, top + 1.62, -TOP_S + 1.55], [-0.04, top + 1.5, -TOP_S - 0.55], 34];
const nearer: Look = [
  [-0.15, top + 1.5, -TOP_S + 1.5],
  [-0.03, top + 1.47, -TOP_S - 0.55],
  34,
  [0.25, top + 1.5, -TOP_S + 1.25],
];
/** Between their backs: what they are looking at. */
const over = (high: number, far: number, fov: number): Look => [
  [-0.02, top + 2.05, -TOP_S - 2.5],
  [-0.02, top + high, -TOP_S + far],
  fov,
  [-0.02, top + 2, -TOP_S - 2.2],
];
/**
 * This and the next aim at the x places that copsAt gives the two in close shots, −0.55 and 0.48,
 * and must move with them.
 */
const broad: Look = [[-0.55, top + 1.62, -TOP_S + 0.75], [-0.5, top + 1.53, -TOP_S - 0.5], 36];
const slight: Look = [[0.1, top + 1.6, -TOP_S + 0.7], [0.44, top + 1.5, -TOP_S - 0.6], 36];

/**
 * Bars must ascend, since each shot ends where the next row starts. The spin's rows turn seconds
 * back into bars of four beats, so cut and movement keep the same limits.
 */
const rows: readonly Row[] = [
  // Why anybody takes the stairs.
  [-1, 'lift', [[-5.1, 1.85, 2.6], [-5.36, 1.9, 0], 42, [-5.3, 1.75, 1.7]]],
  [1, 'him', [[0.95, 0.32, 1.5], [0, 0.16, 0], 34, [0.5, 0.3, 1.7]]],
  [2, 'him', [[1.2, 0.75, 3.3], [0, 0.92, 0], 36, [0.5, 0.85, 2.9]]],
  [3, 'him', [[-0.55, 1.5, 1.9], [0, 1.34, 0], 36]],
  [4, 'him', [[-3.3, 1.1, 2.2], [0, 0.85, 0], 38]],
  [6, 'him', [[0.6, 0.5, 3.5], [0, 0.98, 0], 36, [-0.5, 0.5, 3.2]]],
  [7.25, 'him', [[0.3, 1.45, 1.9], [0, 1.36, 0], 38]],
  [8, 'close', pair],
  [9.2, 'over', over(0.7, 3, 40)],
  [10, 'him', [[0.9, 0.2, 3.6], [0, 0.9, 0], 38]],
  [12, 'him', [[-0.8, 0.5, 1.7], [0, 0.22, 0], 38]],
  [13, 'him', [[-1, 0.9, 3.5], [0, 0.92, 0], 36, [1, 0.9, 3.5]]],
  [14, 'close', broad],
  [14.75, 'close', slight],
  [15.5, 'him', [[-0.9, 3.1, -3.2], [0.1, 0.7, 0.6], 44]],
  [16.5, 'him', [[2.1, 0.9, 2.9], [0, 0.95, 0], 38]],
  [18, 'him', [[0.2, 0.4, 3.6], [0, 1.04, 0], 38]],
  [19.25, 'him', [[0.5, 1.6, 2], [0, 1.4, 0], 40]],
  [20, 'close', nearer],
  [22, 'him', [[-2.9, 0.6, 2.8], [0, 0.9, 0], 38]],
  [24, 'him', [[0.9, 0.8, 3.5], [0, 0.92, 0], 36, [0.2, 0.8, 3.3]]],
  [25.5, 'him', [[0.7, 1.2, 2.1], [0, 1.24, 0], 40]],
  [(SPIN - barTime(0)) / (4 * BEAT), 'spin', [[0.3, 0.35, 3.5], [0, 0.98, 0], 42, [1.3, 0.4, 3.3]]],
  [(SPIN + SPINS - barTime(0)) / (4 * BEAT), 'close', pair],
  [28.4, 'close', slight],
  [29.1, 'close', broad],
  [30, 'street', [[-2.8, 1.6, 9.6], [-0.5, 3.25, -8.6], 21, [-2.8, 1.6, 8.6]]],
  [32, 'him', [[0.9, 0.5, 3.8], [0, 0.95, 0], 38, [-0.9, 0.5, 3.8]]],
  [33.75, 'him', [[-3.4, 1.3, 1.4], [0, 1.05, 0], 42]],
  [35, 'him', [[0.4, 0.3, 3.4], [0, 0.9, 0], 38]],
  [37, 'him', [[1.3, 0.6, 3], [0, 0.95, 0], 40, [0.5, 0.6, 3.2]]],
  [38, 'over', over(-1.6, 12, 30)],
  [38.7, 'close', nearer],
  [40, 'him', [[-1.5, 0.9, 3.8], [0.1, 0.85, 0], 38]],
  [40.75, 'close', broad],
  [41.75, 'down', [[0.9, 0.35, 2.2], [0.05, 0.2, 0], 36]],
  [43, 'street', [[-3, 1.15, 5.9], [-1.9, 1.95, -2], 44, [-2.8, 1.15, 5.5]]],
  [44.2, 'down', [[0.3, 1.52, 2.1], [0, 1.45, 0], 36]],
  [44.95, 'down', [[-0.3, 0.3, 2], [0.05, 0.25, 0], 38]],
  [46, 'down', [[-0.35, 1.52, 1.75], [0, 1.48, 0], 36]],
  [47.4, 'him', [[0.3, 1.05, 3.9], [-0.7, 1, 0], 42, [0.1, 1.05, 3.7]]],
  [48.8, 'down', [[0.3, 0.5, 3.7], [0, 0.95, 0], 40]],
  [50.1, 'down', [[-0.5, 1.55, 1.6], [-0.06, 1.5, 0], 38]],
  [51.4, 'him', [[-0.35, 1.5, 1.7], [0.1, 1.38, 0], 38]],
  [52.4, 'lift', [[-5.0, 1.9, 2.4], [-5.36, 1.95, 0], 42, [-5.2, 1.9, 2]]],
  [53, 'street', [[-2.3, 1.25, 5.1], [-1.4, 1.2, 0], 41, [-2.05, 1.25, 4.5]]],
];

/**
 * Says what a row's numbers are measured from: the floor under him, the floor under the two, or,
 * with still, the world's origin.
 */
const bases = {
  him: underHim,
  spin: underHim,
  dizzy: underHim,
  close: still,
  over: still,
  down: underThem,
  street: still,
  lift: still,
};
const look = ([eye, at, fov]: Look): View => ({ eye, at, fov });

export const SHOTS: readonly ShotRecord[] = rows.map(([bar, of, camera], index) => {
  const start = index === 0 ? 0 : barTime(bar);
  const end = index + 1 < rows.length ? barTime(rows[index + 1]![0]) : DURATION;
  const [eye, at, fov, eyeLater = eye] = camera;
  // The base is sampled only at both ends and the camera moves straight between them. The
  // millisecond taken off keeps the second sample inside this shot.
  const [from, to] = [bases[of](start), bases[of](end - 1e-3)];
  const name = `${index} ${of}`;
  CAMS[name] = {
    t0: start,
    t1: end,
    eye0: V3.add(from, eye),
    eye1: V3.add(to, eyeLater),
    at0: V3.add(from, at),
    at1: V3.add(to, at),
    fov,
  };
  // He also appears in the over, down and street shots, not only in his own. From bar 41 on the
  // two walk in every shot except the lift and those that show them close.
  const isHis = of !== 'close' && of !== 'lift';
  return {
    start,
    cam: mcam(name, () => look(camera)),
    ...(of === 'spin' ? { actor: spin } : isHis && { mocap: true, extra: lively, actor: performance }),
    ...(of === 'close' || of === 'over'
      ? { cops: 'close' as const }
      : start >= barTime(41) && of !== 'lift' && { cops: 'down' as const }),
    ...(of === 'lift' && { of }),
  };
});

export function shotAt(t: number): number {
  // Takes the last shot that has started, so a cut belongs to the new shot. For a time before 0
  // the search gives −1, and the first shot is used.
  return Math.max(
    0,
    SHOTS.findLastIndex(({ start }) => start <= t),
  );
}

export function cameraAt(t: number): Required<View> {
  const tt = clamp(t, 0, DURATION);
  const shot = SHOTS[shotAt(tt)]!;
  const up = [0, 1, 0];
  if (!shot.cam) return { eye: [0, 1, 1], at: [0, 1, 0], fov: 40, up };
  // Solving the skeleton is spared for recorded shots, so the camera learns the head's place only
  // in the spin.
  const pose = shot.actor && !shot.mocap ? plindorPose(tt, shot) : null;
  return { up, ...shot.cam(tt, pose ? { head: headOf(pose) } : {}) };
}
