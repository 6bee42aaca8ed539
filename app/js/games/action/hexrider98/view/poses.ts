/*
 * Turns the state of a moving figure into one matrix for each part of its model. `pose` picks a
 * function by the model's family, and that function answers with a pose: angles by part name, plus
 * lifts. Human poses come from the held poses in `HP`, from the timed movements in `HA`, or from
 * `locomotion` when neither applies; other families add to these or compute their own.
 * `poseMatrices` then walks the parts from parent to child and applies the angles. `HP` must be
 * set up before `HA`, because `keys` looks up pose names as soon as it is called.
 */
import { mix } from '#kits/games/poses.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { ease, mix as lerp } from '#lib/numbers.ts';
import type { Model } from './models.ts';

/** Angles of a part about x, y and z. */
export type Turn = readonly [number, number, number];
/**
 * Parts by their short names: `hd` head, `t` trunk, `ul` `fl` left arm and forearm, `ur` `fr` the right ones, `tl` `sl`
 * `tr` `sr` legs, `sw` what the right hand holds. `root` turns all of it; `y` and `rootY` lift it.
 */
export type Pose = Readonly<Record<string, Turn | number>>;

/** What the poses ask of whoever moves: the hero, a foe, an actor. */
export interface Posed {
  /**
   * Its `fam` chooses the pose function, and its parts are what the pose names refer to.
   */
  m: Model;
  /**
   * Running time; it drives breathing, swaying and twitching, apart from the progress of a
   * movement.
   */
  t: number;
  /**
   * Name of a held pose in `HP`. In `humanPose` it wins over `anim`; a name that is not in `HP` is
   * passed over.
   */
  pose?: string | undefined;
  /**
   * Blends the gait into a held pose, so that a figure can walk while it talks, for example.
   */
  walk?: boolean;
  /**
   * Name of a movement, either from `HA` or one that a family function handles itself.
   */
  anim: string | undefined;
  /**
   * Progress of `anim` from 0 to 1. `keys` clamps it, but the formulas written out by hand do not,
   * so it has to arrive in range.
   */
  animU: number;
  /**
   * Pace: below 0.04 a human stands still, and above 1.2 the gait grows no further.
   */
  moveK: number;
  /**
   * Angle of the stride in radians; 2π is one step of each leg.
   */
  phase: number;
  /**
   * Above 0 the idle figure takes the fighting stance instead of standing at ease.
   */
  combat: number;
  /** In the air, and rising. */
  air?: boolean;
}

export { mix };
/**
 * Hands the pose back untouched; it is there to have the literal checked against the type.
 */
export const P = (pose: Pose): Pose => pose;
/**
 * Gives a part that is absent, or a plain number, a turn of zero, so callers can take it apart
 * without a check.
 */
const turned = (value: Turn | number | undefined): Turn => (Array.isArray(value) ? (value as Turn) : [0, 0, 0]);

/**
 * Adds b on top of a, name by name. Angles are summed per axis and not combined as rotations,
 * which suits small offsets on a full pose. Names found in only one of the two are kept.
 */
export function addPose(a: Pose, b: Pose): Pose {
  // Works on a copy, because a is often one of the shared poses in `HP`.
  const sum: Record<string, Turn | number> = { ...a };
  for (const [name, more] of Object.entries(b)) {
    // Lifts such as `y` are plain numbers, and a missing one counts as 0.
    if (typeof more === 'number') sum[name] = ((sum[name] as number) ?? 0) + more;
    else {
      const old = turned(sum[name]);
      sum[name] = [old[0] + more[0], old[1] + more[1], old[2] + more[2]];
    }
  }
  return sum;
}

/**
 * Times must rise through a list, normally from 0 to 1. A string names a pose in the library; the
 * spin is in radians about the upright axis.
 */
type Key = readonly [time: number, pose: Pose | string, spin?: number];

/** A movement through poses; a spin turns the whole body on top of them. */
export function keys(list: readonly Key[], library: Readonly<Record<string, Pose>> = HP): (u: number) => Pose {
  // Names are resolved once, when the movement is defined and not per frame, so each must already
  // be in the library.
  const known = list.map(([time, pose, spin]) => ({
    time,
    pose: typeof pose === 'string' ? library[pose]! : pose,
    spin,
  }));
  return (progress) => {
    const u = Math.max(0, Math.min(1, progress));
    // Finds the first stretch whose end is not yet passed. In `slashR` a progress of 0.29 falls
    // between 0.18 and 0.4, halfway, so t is `ease(0.5)`. A progress exactly on a key belongs to
    // the stretch before it.
    const found = known.findIndex((_, at) => at + 1 < known.length && known[at + 1]!.time >= u);
    // Beyond the last key, or with a single key, the last pose is held. The list needs at least
    // one entry.
    const from = known[found < 0 ? known.length - 1 : found]!;
    const to = found < 0 ? from : known[found + 1]!;
    // Two keys at the same time would divide by zero; t 1 goes straight to the later one.
    const t = to.time === from.time ? 1 : ease(Math.max(0, Math.min(1, (u - from.time) / (to.time - from.time))));
    const pose = mix(from.pose, to.pose, t);
    // A key without a spin keeps that of the key before it, so the body does not unwind. In
    // `cross` the spin of 0.2 therefore lasts through the return to `stance`.
    const spin = lerp(from.spin ?? 0, to.spin ?? from.spin ?? 0, t);
    if (spin === 0) return pose;
    const [x, y, z] = turned(pose.root);
    // The spin is added to the pose's own root turn, in a new object.
    return { ...pose, root: [x, y + spin, z] };
  };
}

// ── Held poses ──

export const HP: Readonly<Record<string, Pose>> = {
  stand: P({ ul: [0.05, 0, 0.14], fl: [-0.2, 0, 0], ur: [0.05, 0, -0.14], fr: [-0.25, 0, 0], sw: [0.9, 0, 0] }),
  stance: P({
    t: [0.16, -0.4, 0],
    hd: [-0.05, 0.36, 0],
    ur: [-0.35, -0.2, -0.55],
    fr: [-0.85, 0, 0],
    sw: [0.7, 0, 0.2],
    ul: [-0.55, 0, 0.35],
    fl: [-1.15, 0, 0],
    tl: [-0.5, 0, 0.16],
    sl: [0.62, 0, 0],
    tr: [0.26, 0, -0.2],
    sr: [0.4, 0, 0],
    y: -0.09,
  }),
  windR: P({
    t: [-0.05, -0.95, -0.1],
    hd: [0, 0.8, 0],
    ur: [-1.5, -0.9, -0.9],
    fr: [-0.8, 0, 0],
    sw: [0.2, 0, 0],
    ul: [-0.9, 0.2, 0.3],
    fl: [-0.8, 0, 0],
    tl: [-0.4, 0, 0.1],
    sl: [0.5, 0, 0],
    tr: [0.35, 0, -0.15],
    sr: [0.5, 0, 0],
    y: -0.08,
  }),
  cutL: P({
    t: [0.3, 0.95, 0.1],
    hd: [-0.1, -0.7, 0],
    ur: [-1.25, 0.75, 0.1],
    fr: [-0.15, 0, 0],
    sw: [1.35, 0, 0],
    ul: [0.5, 0, 0.6],
    fl: [-0.6, 0, 0],
    tl: [-0.7, 0, 0.1],
    sl: [0.75, 0, 0],
    tr: [0.55, 0, -0.1],
    sr: [0.25, 0, 0],
    y: -0.16,
  }),
  cutR: P({
    t: [0.2, -0.95, -0.1],
    hd: [-0.1, 0.75, 0],
    ur: [-1.2, -0.9, -0.8],
    fr: [-0.1, 0, 0],
    sw: [1.35, 0, 0],
    ul: [-0.6, 0, 0.7],
    fl: [-0.9, 0, 0],
    tl: [0.45, 0, 0.1],
    sl: [0.3, 0, 0],
    tr: [-0.65, 0, -0.1],
    sr: [0.8, 0, 0],
    y: -0.14,
  }),
  overhead: P({
    t: [-0.35, 0, 0],
    hd: [0.15, 0, 0],
    ur: [-2.8, 0, -0.2],
    fr: [-0.6, 0, 0],
    sw: [0.3, 0, 0],
    ul: [-2.7, 0, 0.25],
    fl: [-0.6, 0, 0],
    tl: [-0.3, 0, 0.1],
    sl: [0.4, 0, 0],
    tr: [0.3, 0, -0.1],
    sr: [0.3, 0, 0],
  }),
  chop: P({
    t: [0.8, 0, 0],
    hd: [-0.45, 0, 0],
    ur: [-0.95, 0.1, -0.05],
    fr: [-0.1, 0, 0],
    sw: [1.2, 0, 0],
    ul: [-0.95, -0.1, 0.05],
    fl: [-0.2, 0, 0],
    tl: [-0.95, 0, 0.1],
    sl: [1.1, 0, 0],
    tr: [0.5, 0, -0.1],
    sr: [0.5, 0, 0],
    y: -0.24,
  }),
  thrust: P({
    t: [0.3, 0.75, 0],
    hd: [-0.2, -0.65, 0],
    ur: [-1.5, 0.55, 0],
    fr: [-0.05, 0, 0],
    sw: [1.55, 0, 0],
    ul: [0.7, 0, 0.9],
    fl: [-0.2, 0, 0],
    tl: [0.75, 0, 0],
    sl: [0.2, 0, 0],
    tr: [-1.05, 0, 0],
    sr: [0.95, 0, 0],
    y: -0.24,
  }),
  riseUp: P({
    t: [-0.3, 0.3, 0],
    hd: [-0.3, 0, 0],
    ur: [-2.9, 0.2, -0.1],
    fr: [-0.1, 0, 0],
    sw: [1.4, 0, 0],
    ul: [0.6, 0, 0.5],
    fl: [-0.4, 0, 0],
    tl: [-0.9, 0, 0],
    sl: [1.2, 0, 0],
    tr: [0.15, 0, 0],
    sr: [0.1, 0, 0],
    y: 0.05,
  }),
  low: P({
    t: [0.75, -0.6, 0],
    hd: [-0.5, 0.5, 0],
    ur: [0.5, -0.6, -0.5],
    fr: [-0.2, 0, 0],
    sw: [1.4, 0, 0],
    ul: [-0.5, 0, 0.4],
    fl: [-0.9, 0, 0],
    tl: [-1.1, 0, 0.15],
    sl: [1.5, 0, 0],
    tr: [0.1, 0, -0.15],
    sr: [1.1, 0, 0],
    y: -0.34,
  }),
  spinOut: P({
    t: [0.15, 0, 0],
    ur: [-0.2, 0, -1.55],
    fr: [0, 0, 0],
    sw: [1.5, 0, 0],
    ul: [-0.2, 0, 1.55],
    fl: [0, 0, 0],
    tl: [-0.35, 0, 0.2],
    sl: [0.6, 0, 0],
    tr: [0.1, 0, -0.2],
    sr: [0.4, 0, 0],
    y: -0.08,
  }),
  tuck: P({
    t: [1.1, 0, 0],
    hd: [0.7, 0, 0],
    ur: [-1.2, 0, 0.2],
    fr: [-1.7, 0, 0],
    ul: [-1.2, 0, -0.2],
    fl: [-1.7, 0, 0],
    tl: [-2, 0, 0],
    sl: [2.2, 0, 0],
    tr: [-2, 0, 0],
    sr: [2.2, 0, 0],
    sw: [1.2, 0, 0],
    y: -0.42,
  }),
  kickOut: P({ t: [-0.3, 0, 0], tr: [-1.9, 0, 0], sr: [0.1, 0, 0], tl: [0.3, 0, 0], sl: [0.3, 0, 0] }),
  gun: P({
    t: [0.05, 0.75, 0],
    hd: [0, -0.7, 0],
    ul: [-1.5, 0.1, 0.05],
    fl: [-0.05, 0, 0],
    ur: [0.35, 0, -0.4],
    fr: [-0.6, 0, 0],
    sw: [1, 0, 0],
    tl: [-0.35, 0, 0.1],
    sl: [0.4, 0, 0],
    tr: [0.3, 0, -0.1],
    sr: [0.3, 0, 0],
  }),
  reach: P({
    t: [0.35, -0.7, 0],
    hd: [-0.2, 0.65, 0],
    ul: [-1.55, -0.1, 0.1],
    fl: [-0.02, 0, 0],
    ur: [0.6, 0, -0.6],
    fr: [-0.5, 0, 0],
    sw: [0.9, 0, 0],
    tl: [-0.8, 0, 0.1],
    sl: [0.8, 0, 0],
    tr: [0.6, 0, -0.1],
    sr: [0.3, 0, 0],
    y: -0.14,
  }),
  hold: P({
    t: [-0.25, 0.3, 0],
    ul: [-2.4, 0, 0.2],
    fl: [-0.3, 0, 0],
    ur: [0.4, 0, -0.6],
    fr: [-0.6, 0, 0],
    sw: [1, 0, 0],
    tl: [-0.4, 0, 0.15],
    sl: [0.6, 0, 0],
    tr: [0.2, 0, -0.2],
    sr: [0.4, 0, 0],
  }),
  fly: P({
    root: [1, 0, 0],
    t: [0.1, 0, 0],
    hd: [-0.8, 0, 0],
    ul: [-3, 0, 0.1],
    ur: [0.4, 0, -0.5],
    fr: [-0.3, 0, 0],
    sw: [1.3, 0, 0],
    tl: [0.2, 0, 0.1],
    tr: [0.4, 0, -0.1],
    sr: [0.5, 0, 0],
  }),
  jumpUp: P({
    t: [0.1, 0, 0],
    ur: [-0.4, 0, -0.9],
    fr: [-0.6, 0, 0],
    sw: [1, 0, 0],
    ul: [-0.6, 0, 0.9],
    fl: [-0.7, 0, 0],
    tl: [-1.1, 0, 0],
    sl: [1.4, 0, 0],
    tr: [0.2, 0, 0],
    sr: [0.7, 0, 0],
  }),
  fall: P({
    t: [0.15, 0, 0],
    ur: [-0.6, 0, -1.3],
    fr: [-0.5, 0, 0],
    sw: [0.8, 0, 0],
    ul: [-0.6, 0, 1.3],
    fl: [-0.5, 0, 0],
    tl: [-0.6, 0, 0.1],
    sl: [0.8, 0, 0],
    tr: [-0.1, 0, -0.1],
    sr: [0.6, 0, 0],
  }),
  hurt: P({
    t: [-0.45, 0.3, 0.1],
    hd: [-0.3, 0.2, 0],
    ur: [-0.4, 0, -0.8],
    fr: [-0.9, 0, 0],
    sw: [0.8, 0, 0],
    ul: [-0.5, 0, 0.8],
    fl: [-0.9, 0, 0],
    tl: [-0.3, 0, 0],
    sl: [0.6, 0, 0],
    tr: [0.3, 0, 0],
    sr: [0.5, 0, 0],
    y: -0.08,
  }),
  lying: P({
    root: [-1.5, 0, 0],
    rootY: -0.78,
    ur: [-0.2, 0, -1.2],
    ul: [-0.2, 0, 1.1],
    fr: [-0.4, 0, 0],
    tl: [-0.3, 0, 0.2],
    sl: [0.5, 0, 0],
    tr: [0, 0, -0.2],
    sw: [1.5, 0, 0],
  }),
  flying: P({
    root: [-1, 0, 0],
    rootY: -0.2,
    ur: [-1.6, 0, -0.9],
    ul: [-1.6, 0, 0.9],
    tl: [-0.7, 0, 0.1],
    sl: [0.6, 0, 0],
    tr: [-0.4, 0, -0.1],
    sr: [0.9, 0, 0],
    hd: [0.4, 0, 0],
  }),
  talk: P({
    ul: [-0.5, 0, 0.2],
    fl: [-1.3, 0, 0],
    ur: [0.05, 0, -0.16],
    fr: [-0.3, 0, 0],
    sw: [0.9, 0, 0],
    hd: [0, 0.1, 0],
  }),
  sing: P({
    t: [-0.22, 0, 0],
    hd: [-0.35, 0, 0],
    ul: [-0.9, 0, 1],
    fl: [-0.5, 0, 0],
    ur: [-0.9, 0, -1],
    fr: [-0.5, 0, 0],
    sw: [0.6, 0, 0],
    tl: [-0.2, 0, 0.1],
    tr: [0.15, 0, -0.1],
  }),
  bow: P({
    t: [1, 0, 0],
    hd: [0.3, 0, 0],
    ur: [-0.6, 0, -0.2],
    fr: [-1.6, 0, 0],
    ul: [0.6, 0, 0.9],
    tl: [0.1, 0, 0],
    tr: [-0.1, 0, 0],
  }),
  arms: P({
    ul: [-0.7, 0, -0.3],
    fl: [-1.5, 0, 0],
    ur: [-0.7, 0, 0.3],
    fr: [-1.5, 0, 0],
    sw: [1.4, 0, 0],
    hd: [-0.05, 0, 0.08],
  }),
  point: P({
    ul: [-1.5, 0, 0.1],
    fl: [0, 0, 0],
    ur: [0.1, 0, -0.2],
    fr: [-0.2, 0, 0],
    sw: [0.9, 0, 0],
    t: [0, -0.3, 0],
    hd: [0, 0.25, 0],
  }),
  knock: P({
    ul: [-1.7, 0, 0],
    fl: [-0.7, 0, 0],
    ur: [0.1, 0, -0.2],
    sw: [0.9, 0, 0],
    t: [0.2, -0.2, 0],
    hd: [0.1, 0.1, 0.2],
  }),
  sit: P({
    tl: [-1.55, 0, 0.15],
    sl: [1.5, 0, 0],
    tr: [-1.55, 0, -0.15],
    sr: [1.5, 0, 0],
    ul: [-0.5, 0, 0.1],
    fl: [-0.8, 0, 0],
    ur: [-0.5, 0, -0.1],
    fr: [-0.8, 0, 0],
    y: -0.45,
  }),
  shrug: P({
    ul: [-0.5, 0, 0.6],
    fl: [-1.2, 0, 0.6],
    ur: [-0.5, 0, -0.6],
    fr: [-1.2, 0, -0.6],
    hd: [0.1, 0, 0.2],
    sw: [1.2, 0, 0],
  }),
  block: P({
    t: [0.2, 0, 0],
    ur: [-1.6, 0.6, 0],
    fr: [-1.3, 0, 0],
    ul: [-1.6, -0.6, 0],
    fl: [-1.3, 0, 0],
    tl: [-0.4, 0, 0.1],
    sl: [0.6, 0, 0],
    tr: [0.2, 0, -0.1],
    sr: [0.5, 0, 0],
    y: -0.1,
  }),
  rideOn: P({
    tl: [-1.3, 0, 0.5],
    sl: [1.2, 0, 0],
    tr: [-1.3, 0, -0.5],
    sr: [1.2, 0, 0],
    t: [0.4, 0, 0],
    ul: [-1.2, 0, 0.1],
    fl: [-0.5, 0, 0],
    ur: [-2.6, 0, -0.4],
    sw: [0.6, 0, 0],
    y: 0.1,
  }),
};

// ── Movements ──

const spinning = (turns: number) =>
  keys([
    [0, 'stance'],
    [0.14, 'spinOut', -0.6],
    [0.8, 'spinOut', turns * Math.PI * 2],
    [1, 'stance', turns * Math.PI * 2],
  ]);

/** Movements of people by name, each a pose for a progress from 0 to 1. */
export const HA: Readonly<Record<string, (u: number) => Pose>> = {
  slashR: keys([
    [0, 'windR'],
    [0.18, 'windR'],
    [0.4, 'cutL'],
    [0.7, 'cutL'],
    [1, 'stance'],
  ]),
  slashL: keys([
    [0, 'cutL'],
    [0.16, 'cutL'],
    [0.4, 'cutR'],
    [0.7, 'cutR'],
    [1, 'stance'],
  ]),
  cross: keys([
    [0, 'overhead'],
    [0.22, 'windR'],
    [0.42, 'cutL', 0.2],
    [0.72, 'cutL', 0.2],
    [1, 'stance'],
  ]),
  chop: keys([
    [0, 'stance'],
    [0.26, 'overhead'],
    [0.42, 'chop'],
    [0.78, 'chop'],
    [1, 'stance'],
  ]),
  quake: keys([
    [0, 'stance'],
    [0.32, 'overhead'],
    [0.46, 'chop'],
    [0.9, 'chop'],
    [1, 'stance'],
  ]),
  spin: spinning(-1),
  rise: keys([
    [0, 'low'],
    [0.16, 'low'],
    [0.36, 'riseUp'],
    [0.74, 'riseUp'],
    [1, 'stance'],
  ]),
  thrust: keys([
    [0, 'windR'],
    [0.2, 'windR'],
    [0.34, 'thrust'],
    [0.76, 'thrust'],
    [1, 'stance'],
  ]),
  // Swings between drawn back and thrust about seven times up to 0.78, since a cycle takes 2π /
  // 58, or 0.108. The weight is then about 0.98, so the step to 1 hardly shows; from there it
  // sinks to 0.56.
  flurry: (u) => mix(HP.windR!, HP.thrust!, u > 0.78 ? 1 - (u - 0.78) * 2 : 0.5 + 0.5 * Math.sin(u * 58)),
  dive: keys([
    [0, 'overhead'],
    [0.1, 'chop'],
    [1, 'chop'],
  ]),
  gun: keys([
    [0, 'gun'],
    [0.3, P({ ...HP.gun, ul: [-1.75, 0.1, 0.05] })],
    [1, 'gun'],
  ]),
  snatch: keys([
    [0, 'windR'],
    [0.25, 'reach'],
    [0.7, 'reach'],
    [1, 'stance'],
  ]),
  buster: keys([
    [0, 'reach'],
    [0.25, 'hold'],
    [0.52, 'hold'],
    [0.66, 'chop'],
    [0.9, 'chop'],
    [1, 'stance'],
  ]),
  // Needs the wrapping function: `HA` cannot be read while its own literal is still being built.
  busterAir: (u) => HA.buster!(u),
  hellbound: () => HP.fly!,
  // One full turn. `poseMatrices` adds `rootY` to the `y` of -0.42 from `tuck`, so the ball sits
  // 0.22 below the normal height.
  roll: (u) => ({ ...HP.tuck, root: [u * Math.PI * 2, 0, 0], rootY: 0.2 }),
  hop: (u) => mix(HP.jumpUp!, HP.fall!, u),
  jump: () => HP.jumpUp!,
  fall: () => HP.fall!,
  hurt: keys([
    [0, 'hurt'],
    [0.6, 'hurt'],
    [1, 'stance'],
  ]),
  knocked: keys([
    [0, 'flying'],
    [0.4, 'lying'],
    [0.7, 'lying'],
    [1, 'stance'],
  ]),
  air: () => HP.flying!,
  down: keys([
    [0, 'flying'],
    [0.4, 'lying'],
    [1, 'lying'],
  ]),
  ravok: keys([
    [0, 'tuck'],
    [0.4, 'tuck'],
    [0.55, 'sing'],
    [1, 'sing'],
  ]),
  ravokEnd: keys([
    [0, 'tuck'],
    [0.25, 'sing'],
    [0.9, 'sing'],
    [1, 'stance'],
  ]),
  taunt: keys([
    [0, 'stance'],
    [0.2, 'shrug'],
    [0.6, 'bow'],
    [0.85, 'bow'],
    [1, 'stance'],
  ]),
  ride: () => HP.rideOn!,
  // What foes do beside that.
  attack: keys([
    [0, 'stand'],
    [0.25, 'overhead'],
    [0.48, 'overhead'],
    [0.58, 'chop'],
    [0.8, 'chop'],
    [1, 'stand'],
  ]),
  slashE: keys([
    [0, 'stance'],
    [0.35, 'windR'],
    [0.46, 'windR'],
    [0.56, 'cutL'],
    [0.8, 'cutL'],
    [1, 'stance'],
  ]),
  thrustE: keys([
    [0, 'stance'],
    [0.3, 'windR'],
    [0.36, 'windR'],
    [0.46, 'thrust'],
    [0.72, 'thrust'],
    [1, 'stance'],
  ]),
  kick: keys([
    [0, 'stance'],
    [0.4, 'low'],
    [0.56, 'kickOut'],
    [0.7, 'kickOut'],
    [1, 'stance'],
  ]),
  aim: keys([
    [0, 'stance'],
    [0.2, 'gun'],
    [0.9, 'gun'],
    [1, 'stance'],
  ]),
  cast: keys([
    [0, 'stand'],
    [0.4, 'overhead'],
    [0.52, 'reach'],
    [0.8, 'reach'],
    [1, 'stand'],
  ]),
  shout: keys([
    [0, 'stand'],
    [0.42, 'low'],
    [0.56, 'spinOut'],
    [0.85, 'spinOut'],
    [1, 'stand'],
  ]),
  block: () => HP.block!,
  overhead: () => HP.overhead!,
  bow: keys([
    [0, 'stand'],
    [0.15, 'bow'],
    [0.4, 'bow'],
    [0.5, 'stand'],
    [0.65, 'bow'],
    [0.9, 'bow'],
    [1, 'stand'],
  ]),
  // Winds up to -0.51 radians, whirls about five times until 0.64, then sways around 45. The joins
  // fit because whole turns do not show: 70 * 0.17 is 11.9, which looks like -0.67, and 70 * 0.64
  // is 44.8. Changing one of these numbers means checking the joins again.
  pirouette: (u) => ({
    ...HP.spinOut,
    ul: [-2.7, 0, 0.5],
    ur: [-2.7, 0, -0.5],
    tr: [-0.2, 0, -1],
    sr: [1.7, 0, 0],
    tl: [0, 0, 0],
    sl: [0, 0, 0],
    y: 0.06,
    root: [
      0,
      u < 0.17 ? -u * 3 : u < 0.64 ? u * 70 : 45 + Math.sin(u * 20) * 0.3,
      u > 0.64 ? Math.sin(u * 24) * 0.2 : 0,
    ],
  }),
  // `hurt` leans the trunk by -0.45; adding 0.8 bends it the other way, to 0.35. The swaying
  // follows progress, so a longer stun sways more slowly.
  stun: (u) => addPose(HP.hurt!, { t: [0.8, 0, Math.sin(u * 9) * 0.1], hd: [0.6, Math.sin(u * 7) * 0.4, 0] }),
  // The forearm ends at -1.3 - 0.6 = -1.9, and the head nods about six times in one run.
  blow: (u) => addPose(HP.talk!, { hd: [0.4 + 0.1 * Math.sin(u * 40), -0.2, 0], fl: [-0.6, 0, 0] }),
  tuck: () => HP.tuck!,
  talk: () => HP.talk!,
  sing: () => HP.sing!,
};

/** Standing, walking and running, by pace and phase. */
export function locomotion({ moveK, phase, combat }: Posed, time: number): Pose {
  const breath = Math.sin(time * 2.2) * 0.03;
  // The arms get opposite signs, so both move outwards or inwards together as the chest breathes.
  const idle = addPose(combat > 0 ? HP.stance! : HP.stand!, {
    t: [breath, 0, 0],
    ul: [0, 0, breath],
    ur: [0, 0, -breath],
  });
  const pace = Math.min(1.2, moveK);
  // Spares the work below for a figure that is as good as standing.
  if (pace < 0.04) return idle;
  const [s, c] = [Math.sin(phase), Math.cos(phase)];
  // Swing of the thighs in radians: 0.95 at pace 1, at most 1.04 at the cap of 1.2.
  const stride = 0.5 + 0.45 * pace;
  // The floor of 0.12 keeps the knee slightly bent and never lets it fold the wrong way. At pace 1
  // the bend runs from 0.168 to 1.4.
  const knee = (swing: number) => Math.max(0.12, swing) * (0.7 + 0.7 * pace);
  // The legs swing against each other, and each arm against the leg on its own side; the right arm
  // swings less because it carries the weapon. Knees use the cosine, so a knee bends most as its
  // thigh passes the middle on the way forward. The body bobs twice per cycle and is lowest when
  // the legs are furthest apart.
  const run = P({
    t: [0.1 + 0.22 * pace, 0.22 * s, 0],
    hd: [-0.1 - 0.12 * pace, -0.18 * s, 0],
    tl: [-s * stride - 0.12, 0, 0],
    sl: [knee(c), 0, 0],
    tr: [s * stride - 0.12, 0, 0],
    sr: [knee(-c), 0, 0],
    ul: [s * stride * 0.8, 0, 0.16],
    fl: [-0.5 - 0.7 * pace, 0, 0],
    ur: [0.35 - s * stride * 0.35, 0, -0.4],
    fr: [-0.4, 0, 0],
    sw: [1.2, 0, 0],
    y: Math.abs(c) * 0.07 * pace - 0.05,
  });
  // The gait fades in over the idle pose: half at pace 0.2, full from 0.4.
  return mix(idle, run, Math.min(1, pace * 2.5));
}

/**
 * Small offsets by time for held poses that should not freeze. They are added to the pose of the
 * same name and are no full poses themselves.
 */
const held: Readonly<Record<string, (t: number) => Pose>> = {
  talk: (t) => ({ hd: [0.04 * Math.sin(5 * t), 0.1 * Math.sin(1.3 * t), 0], ul: [0.15 * Math.sin(3 * t), 0, 0] }),
  sing: (t) => ({ hd: [0.08 * Math.sin(1.5 * t), 0, 0.06 * Math.sin(0.8 * t)], t: [0, 0.05 * Math.sin(0.7 * t), 0] }),
};

export function humanPose(state: Posed): Pose {
  const { pose: name, t, walk } = state;
  const hold = name ? HP[name] : undefined;
  // A held pose is settled before `anim` is looked at, so a movement does not show while one is
  // set.
  if (hold) {
    const now = held[name!] ? addPose(hold, held[name!]!(t)) : hold;
    // At 0.6 the gait outweighs the held pose.
    return walk ? mix(now, locomotion(state, t), 0.6) : now;
  }
  const act = state.anim ? HA[state.anim] : undefined;
  // A movement name that `HA` does not know falls back to walking or standing.
  return act ? act(state.animU) : locomotion(state, t);
}

/** Straw that was never told how people stand. */
export function scarePose(state: Posed): Pose {
  const { t, anim, animU: u } = state;
  const { sin, min } = Math;
  // Dropping `anim` leaves the held pose or the gait as a base. The sines run at unrelated rates,
  // so the jerking does not visibly repeat.
  const twitch = addPose(humanPose({ ...state, anim: undefined }), {
    t: [0.35 + 0.08 * sin(3 * t), 0.15 * sin(2.3 * t), 0.12 * sin(1.7 * t)],
    hd: [0.2, 0.3 * sin(2.7 * t), 0.25 * sin(3.3 * t)],
  });
  if (anim === 'attack') {
    // Fades in until 0.15, stays full until 0.6 and is back at 0 by 1. The change from `overhead`
    // to `chop` at 0.5 falls in the full part, so the blow snaps down without a blend.
    const weight = u < 0.15 ? u / 0.15 : u < 0.6 ? 1 : 1 - (u - 0.6) * 2.5;
    return mix(twitch, HP[u < 0.5 ? 'overhead' : 'chop']!, weight);
  }
  // Two full turns, with the arms out after the first quarter.
  if (anim === 'spin') return addPose(mix(twitch, HP.spinOut!, min(1, 4 * u)), { root: [0, -4 * Math.PI * u, 0] });
  // Half a sine wave: out until 0.5, then back to the twitching.
  if (anim === 'kick') return mix(twitch, HP.kickOut!, sin(Math.PI * u));
  // Two turns, where `roll` in `HA` makes one.
  if (anim === 'roll') return addPose(HP.tuck!, { root: [4 * Math.PI * u, 0, 0], rootY: 0.2 });
  return anim ? humanPose(state) : twitch;
}

/** Those who are bent forward and use their claws. */
export function beastPose(state: Posed): Pose {
  const { anim, animU: u, t } = state;
  // A stoop whose head turns back by as much as the trunk leans, so the face stays level.
  const bent: Pose = {
    t: [0.4, 0, 0],
    hd: [-0.4, 0.1 * Math.sin(t * 1.9), 0],
    ul: [-0.4, 0, 0.25],
    ur: [-0.4, 0, -0.25],
    y: -0.1,
  };
  // Two slashes in one movement, each stretched back to 0 to 1: progress 0.31 is the middle of the
  // right slash and 0.81 the middle of the left one.
  if (anim === 'claw')
    return addPose(HA[u < 0.62 ? 'slashR' : 'slashL']!(u < 0.62 ? u / 0.62 : (u - 0.62) / 0.38), { t: [0.2, 0, 0] });
  // Crouches until 0.36, then leaps with raised arms and the whole body tipped forward.
  if (anim === 'pounce') {
    if (u < 0.36) return HP.low!;
    return addPose(HP.overhead!, { root: [0.5, 0, 0], t: [0.5, 0, 0] });
  }
  // Waits drawn back until 0.36; at a rate of 8 the swing is over by 0.485 and is then held.
  if (anim === 'sweep') return mix(HP.windR!, HP.cutL!, Math.min(1, Math.max(0, u - 0.36) * 8));
  const base = humanPose(state);
  // Movements keep their own trunk and head angles; the stoop is for standing, walking and held
  // poses.
  return anim ? base : addPose(base, bent);
}

/** As broad as he is tall; his arms do the walking. */
export function pyrrakPose(state: Posed): Pose {
  const { anim, animU: u, t } = state;
  // Movements of this family's own, looked up before those in `humanPose`. Being functions, just
  // the chosen one is worked out.
  const known: Record<string, () => Pose> = {
    claw: () => HA.slashE!(u),
    coals: () => HA.cast!(u),
    // Three poses without a blend, switching at 0.32 and 0.8.
    leap: () => (u < 0.32 ? HP.low! : u < 0.8 ? HP.overhead! : HP.chop!),
    breath: () => ({ t: [0.4, 0, 0], hd: [-0.3, 0.3 * Math.sin(t * 5), 0], ul: [-0.2, 0, 1], ur: [-0.2, 0, -1] }),
  };
  const base = anim && known[anim] ? known[anim]() : humanPose(state);
  // The forward lean goes on top of whatever was chosen, movements included.
  return addPose(base, { t: [0.22, 0, 0], hd: [-0.2, 0, 0] });
}

/** A toad with a prima donna's chest. `jw` is the jaw. */
export function glauvenPose({ anim, animU: u, t, moveK, phase }: Posed): Pose {
  const { sin, PI } = Math;
  // Height of the hop. Both legs turn by the same amount together, since a toad does not step left
  // and right.
  const hop = moveK > 0.05 ? Math.abs(sin(phase)) * 0.3 : 0;
  // The idle state. The branches below replace whole entries and do not add to them, so parts they
  // leave out go on swaying.
  const pose: Record<string, Turn | number> = {
    hips: [0.03 * sin(t * 1.7), 0, 0.03 * sin(t * 1.1)],
    jw: [0.12 + 0.06 * sin(t * 2), 0, 0],
    la: [0.1 * sin(t * 1.3), 0, 0.15 * sin(t * 1.9)],
    lb: [0.1 * sin(t * 1.5 + 1), 0, 0.15 * sin(t * 1.7 + 2)],
    tl: [-hop, 0, 0],
    tr: [-hop, 0, 0],
    y: hop,
  };
  if (anim === 'bite' || anim === 'lure') {
    // The jaw opens until 0.55 and snaps shut by 0.66, as 1 - 0.11 * 9 is about 0.
    const open = u < 0.55 ? u / 0.55 : u < 0.66 ? 1 - (u - 0.55) * 9 : 0;
    pose.jw = [open * 1.15, 0, 0];
    // Leans back while the jaw opens, then lunges forward by about 0.11 and settles to 0.
    pose.hips = [u < 0.55 ? -0.2 * open : 0.25 * (1 - u), 0, 0];
    if (anim === 'lure') Object.assign(pose, { la: [0.6, 0, 0.4 * sin(t * 6)], lb: [0.6, 0, -0.4 * sin(t * 6)] });
  } else if (anim === 'hop') pose.hips = [u < 0.28 ? 0.25 : -0.25, 0, 0];
  else if (anim === 'croak') pose.jw = [Math.abs(sin(u * PI * 3)), 0, 0];
  else if (anim === 'stun')
    Object.assign(pose, {
      hips: [0.15, 0, 0.15 * sin(t * 3)],
      la: [0, 0.8 * sin(t * 9), 0.9],
      lb: [0, -0.8 * sin(t * 9), -0.9],
    });
  else if (anim === 'down') Object.assign(pose, { hips: [0.1, 0, 0.9 * u], jw: [0.7, 0, 0] });
  return pose;
}

/** On four legs; when it charges, all four leave the floor. */
export function dogPose({ anim, animU: u, t, moveK, phase }: Posed): Pose {
  const isFast = anim === 'gallop' && u > 0.28;
  // The gallop takes its steps from time, so the legs race whatever the phase does; otherwise they
  // follow the distance walked through `phase`.
  const step = isFast ? t * 17 : phase * 1.4;
  // At `moveK` 0 the swing is 0 and the legs stand still.
  const wide = isFast ? 0.9 : Math.min(0.7, moveK);
  const { sin } = Math;
  // The shifts set the gait: the hind legs, at 3.1 and 3.7, are about half a cycle behind the
  // front ones, and within a pair one leg trails by 0.6.
  const leg = (shift: number): Turn => [sin(step + shift) * wide, 0, 0];
  const pose: Record<string, Turn | number> = {
    hips: [isFast ? 0.14 * sin(step) : 0, 0, 0],
    hd: [0.1 * sin(t * 2), 0.15 * sin(t * 1.3), 0],
    ul: leg(0),
    ur: leg(0.6),
    tl: leg(3.1),
    tr: leg(3.7),
    tail: [0, 0.6 * sin(t * 8), 0],
  };
  // The first 0.28 of a gallop is the crouch before the charge.
  if (anim === 'gallop' && u <= 0.28) Object.assign(pose, { hips: [-0.16, 0, 0], hd: [0.4, 0, 0] });
  // Tumbles about its long axis in the air and lies on its side, at 1.5 radians, when down.
  if (anim === 'air' || anim === 'down') Object.assign(pose, { hips: [0, 0, anim === 'down' ? 1.5 : t * 7] });
  if (anim === 'hurt') Object.assign(pose, { hips: [0.2, 0, 0.3 * sin(t * 20)], hd: [0.5, 0, 0] });
  return pose;
}

/** An organ breathes in before a chord, and hops before it stamps. */
export function organPose({ anim, animU: u, t }: Posed): Pose {
  const { sin, min, PI } = Math;
  const pose: Record<string, Turn | number> = { hips: [0.03 * sin(t * 2.4), 0, 0.04 * sin(t * 1.6)] };
  if (anim === 'chord') {
    // Full after a third of the time and held until 0.52. Then it drops to 0 at once, which throws
    // the body forward and back to the floor on the chord.
    const breath = u < 0.52 ? min(1, u * 3) : 0;
    Object.assign(pose, { hips: [u < 0.52 ? -0.3 * breath : 0.34 * (1 - u) * 2, 0, 0], y: 0.18 * breath });
  } else if (anim === 'stamp') {
    // Progress of the jump, from 0 at 0.2 to 1 at 0.62, with the top at 0.41. Before it the body
    // shakes, and the shaking fades as `air` grows.
    const air = min(1, Math.max(0, (u - 0.2) / 0.42));
    Object.assign(pose, { hips: [0, 0, 0.16 * sin(u * 30) * (1 - air)], y: sin(air * PI) * 1.1 });
  } else if (anim === 'hurt') pose.hips = [-0.2, 0, 0.12 * sin(t * 34)];
  else if (anim === 'down' || anim === 'air') Object.assign(pose, { hips: [-1.45 * u, 0, 0.1], y: -0.1 * u });
  return pose;
}

/** A wall that has got up: only its hands, its gate and its towers move. */
export function wallPose({ anim, animU: u, t }: Posed): Pose {
  const { sin } = Math;
  // Idle values that the branches overwrite. `stun`, for instance, sets a fixed `y` of -1.4, so
  // the slow bobbing stops while the gate swings open.
  const pose: Record<string, Turn | number> = {
    hips: [0, 0.03 * sin(t * 0.7), 0.02 * sin(t)],
    gate: [0, 0, 0],
    ul: [-0.2, 0, 0.3 + 0.05 * sin(t)],
    ur: [-0.2, 0, -0.3 - 0.05 * sin(t)],
    y: 0.1 * sin(t * 1.3),
  };
  // The right hand is up after a third of the time, waits until 0.62 and then drops to -0.9 in one
  // step.
  if (anim === 'attack') pose.ur = [u < 0.62 ? -2.4 * Math.min(1, u * 3) : -0.9, 0, -0.2];
  else if (anim === 'slashE') Object.assign(pose, { ul: [-1.3, u * 3 - 1.6, 0.1], hips: [0, u * 0.5 - 0.25, 0] });
  else if (anim === 'overhead')
    Object.assign(pose, { ul: [-2.6, 0, 0.3], ur: [-2.6, 0, -0.3], y: Math.abs(sin(u * 9)) * 0.8 });
  else if (anim === 'cast') Object.assign(pose, { ul: [-1.4, 0, 0.5], ur: [-1.4, 0, -0.5] });
  else if (anim === 'stun') Object.assign(pose, { hips: [0.3, 0, 0.03 * sin(t * 3)], gate: [0, 1.4, 0], y: -1.4 });
  else if (anim === 'down') Object.assign(pose, { hips: [0.1, 0, 0], y: -3.4 * u });
  return pose;
}

const families: Readonly<Record<string, (state: Posed) => Pose>> = {
  hum: humanPose,
  angelo: humanPose,
  scare: scarePose,
  frost: beastPose,
  assault: beastPose,
  meph: beastPose,
  pyrrak: pyrrakPose,
  glauven: glauvenPose,
  dog: dogPose,
  organ: organPose,
  wall: wallPose,
};

export function pose(state: Posed): Pose {
  // A family without an entry just rocks at the hips, so a new model can be drawn before it has
  // poses.
  return families[state.m.fam]?.(state) ?? { hips: [0, 0, 0.2 * Math.sin(8 * state.t)] };
}

/**
 * Multiplies on y, then x, then z. Rotations do not commute, so another order would bend the poses
 * that turn about more than one axis. Zero angles are skipped to save a product.
 */
function turn(matrix: Matrix, [x, y, z]: Turn): Matrix {
  let result = matrix;
  if (y) result = M4.mul(result, M4.rotY(y));
  if (x) result = M4.mul(result, M4.rotX(x));
  if (z) result = M4.mul(result, M4.rotZ(z));
  return result;
}

/** Where each part stands; every parent comes before its children. */
export function poseMatrices({ parts }: Model, base: Matrix, pose: Pose): Record<string, Matrix> {
  const matrices: Record<string, Matrix> = {};
  // `matrices[p]` must already be filled, hence the order of the parts.
  for (const { n, at, p } of parts) {
    let matrix = M4.mul(p ? matrices[p]! : base, M4.translate(...at));
    // Lifts and the root turn go to parts without a parent; the others inherit them.
    if (!p) {
      const lift = ((pose.y as number) ?? 0) + ((pose.rootY as number) ?? 0);
      // Lifting before turning moves the figure along the upright of `base`. After the turn, the
      // -0.78 of `lying` would push it along its own tipped body.
      if (lift) matrix = M4.mul(matrix, M4.translate(0, lift, 0));
      if (pose.root) matrix = turn(matrix, turned(pose.root));
    }
    // Parts that the pose does not name keep their rest position relative to the parent.
    const own = pose[n];
    matrices[n] = own ? turn(matrix, turned(own)) : matrix;
  }
  return matrices;
}
