/*
 * Describes a dance as plain data, from single poses up to a timetable for the whole song. Keys in
 * the moves name arm and leg poses, a pass over those moves adds to each key how the microphone is
 * held, and the choreography then names the moves by the bar at which they begin. Poses, moves and
 * modes refer to one another by name, mostly as plain strings, so renaming one means changing each
 * place that uses it. The same word may be a pose and a move at once, as "lure" is, without the
 * two touching.
 */
import type { ArmPose, Choreography, KeyPose, LegPose, Move } from '../kit/dance.ts';
import { bar } from './shots.ts';

/** How the staff of her microphone lies: a guitar, a telescope and a cradle are this staff, too. */
export const micModes = ['low', 'up', 'out', 'stand', 'guitar', 'scope', 'rock', 'hug'] as const;
/**
 * Derived from the list, so a mode added there is at once allowed in an arm pose. This works
 * because "as const" keeps the literal names; without it the type would widen to string and a
 * misspelt mode would go unnoticed.
 */
export type MicMode = (typeof micModes)[number];

/**
 * An arm without a mode counts as "low" once the keys are prepared. That is why micStaff, the arm
 * assumed when a key names no left one, carries none. In the table below an arm is given either by
 * "a" alone or by "ik" together with its "hint". The arms micRock and rock hold the same numbers
 * and are used side by side in the cradle move, so change them as a pair.
 */
interface MicArm extends ArmPose {
  mic?: MicMode;
}
/** The left hand holds the microphone, the right one acts. */
export const ARMS: Readonly<Record<string, MicArm>> = {
  micStaff: { ik: [0.045, 0.27, 0.24], hint: [0.9, -0.4, 0.35, 1.7] },
  micUp: { a: [2.75, 0, -0.12, 0.12], mic: 'up' },
  micOut: { a: [0.45, 0, 1.1, 0.2], mic: 'out' },
  micFloor: { ik: [0.3, 0.16, 0.24], hint: [0.6, 0, 0.4, 1.2], mic: 'stand' },
  micGuitar: { ik: [0.33, 0.3, 0.2], hint: [0.6, 0, 0.6, 1.4], mic: 'guitar' },
  micScope: { ik: [0.085, 0.69, 0.31], hint: [1.9, 0, 0.1, 1], mic: 'scope' },
  micRock: { ik: [0.16, 0.17, 0.25], hint: [0.6, 0, 0.3, 1.5], mic: 'rock' },
  micHug: { ik: [0.03, 0.2, 0.17], hint: [0.5, -0.5, 0.3, 1.8], mic: 'hug' },

  reach: { a: [2.65, 0, -0.2, 0.15] },
  snatch: { ik: [0.1, 0.52, 0.26], hint: [1.4, 0, 0.3, 1.6] },
  lead: { a: [1.3, 0, 0.5, 0.1] },
  lure: { ik: [0.14, 0.4, 0.25], hint: [1, 0, 0.4, 1.8] },
  shade: { ik: [0.035, 0.6, 0.155], hint: [1.3, -0.2, 0.9, 2.1] },
  finger: { ik: [0.062, 0.405, 0.195], hint: [0.8, -0.2, 0.5, 2.1] },
  needleUp: { ik: [0.24, 0.6, 0.3], hint: [1.7, 0, 0.5, 1.3] },
  needleDown: { ik: [-0.04, 0.3, 0.29], hint: [1, -0.3, 0.2, 1.3] },
  quill: { ik: [0.06, 0.2, 0.3], hint: [0.8, -0.2, 0.2, 1.4], wig: [0.05, 0.08, 0, 0.1] },
  brow: { ik: [0.1, 0.62, 0.1], hint: [1.3, 0, 1, 2.2] },
  coin: { ik: [0.12, 0.32, 0.3], hint: [0.9, 0, 0.2, 1.4] },
  coinUp: { ik: [0.14, 0.58, 0.24], hint: [1.6, 0, 0.4, 1.5] },
  strumHigh: { ik: [0.09, 0.14, 0.2], hint: [0.3, -0.2, 0.4, 1.6] },
  strumLow: { ik: [0.12, -0.03, 0.21], hint: [0.3, -0.1, 0.3, 1.1] },
  angle: { a: [0.1, 0, 1.35, 1.5] },
  angleDown: { a: [1.4, 0, 0.2, 1.5] },
  spoon: { ik: [0.035, 0.5, 0.18], hint: [1, -0.2, 0.7, 2.2] },
  cup: { ik: [0.06, 0.22, 0.27], hint: [0.6, -0.2, 0.3, 1.6] },
  paw: { ik: [0.15, 0.5, 0.2], hint: [1, 0, 0.7, 2.2] },
  pawLow: { ik: [0.13, 0.42, 0.27], hint: [1, 0, 0.5, 1.8] },
  rock: { ik: [0.16, 0.17, 0.25], hint: [0.6, 0, 0.3, 1.5] },
  claw: { ik: [0.26, 0.62, 0.26], hint: [1.8, 0, 0.5, 1.2] },
  hem: { ik: [0.27, -0.05, 0.05], hint: [0, 0, 0.5, 0.6] },
};
/**
 * The poses stride and strideR mirror each other, as do tiptoeL and tiptoeR: the values of the
 * left hip and knee in one are those of the right in the other. The creep move goes through all
 * four in turn, so a change to one needs the same change on the other side of its twin, or her
 * steps become uneven. The curtsy has no twin.
 */
export const LEGS: Readonly<Record<string, LegPose>> = {
  stride: { hipL: [0.42, 0, 0.06], knL: [0.2, 0, 0], hipR: [-0.3, 0, 0.06], knR: [0.25, 0, 0] },
  strideR: { hipL: [-0.3, 0, 0.06], knL: [0.25, 0, 0], hipR: [0.42, 0, 0.06], knR: [0.2, 0, 0] },
  tiptoeL: { hipL: [0.95, 0, 0.08], knL: [1.2, 0, 0], hipR: [0.05, 0, 0.04], knR: [0.1, 0, 0] },
  tiptoeR: { hipL: [0.05, 0, 0.04], knL: [0.1, 0, 0], hipR: [0.95, 0, 0.08], knR: [1.2, 0, 0] },
  curtsy: { hipL: [0.5, 0, 0.1], knL: [0.75, 0, 0], hipR: [-0.1, 0, -0.05], knR: [0.95, 0, 0] },
};

/**
 * Keys stand in rising order from 0 and stay below the len of their move. Where a pose should be
 * held, it is written twice: the robot has the same pose at 0 and 0.85 and the next one at 1,
 * which leaves 0.15 for the change. A key that leaves out L means the staff in its plain position,
 * so a move with another grip has to name it in each of its keys, as strum and scope do. These are
 * the raw moves; the exported table is made from them below.
 */
const moves: Readonly<Record<string, Move>> = {
  still: { still: true, keys: [[0, { L: 'micFloor', R: 'down', nod: 0.12, eyes: 'shut', mood: 'calm' }]] },
  sway: {
    len: 4,
    keys: [
      [0, { R: 'hip', legs: 'left', roll: 0.06, tilt: 0.08 }],
      [2, { R: 'hip', legs: 'right', roll: -0.06, tilt: -0.08 }],
    ],
  },
  snuff: {
    len: 4,
    keys: [
      [0, { R: 'reach', legs: 'stride', nod: -0.16, turn: -0.15, mood: 'spooky' }],
      [1, { R: 'snatch', legs: 'bent', lean: 0.08, mood: 'spooky' }],
      [2, { R: 'snatch', legs: 'apart', eyes: 'shut', mood: 'smile' }],
      [3, { R: 'lead', legs: 'bent', twist: -0.15 }],
    ],
  },
  clock: {
    len: 8,
    keys: [
      [0, { L: 'micUp', R: 'reach', legs: 'apart', nod: -0.1 }],
      [1, { L: 'micUp', R: 'out', legs: 'apart', turn: -0.2 }],
      [2, { L: 'micUp', R: 'down', legs: 'bent', roll: 0.06 }],
      [4, { L: 'micOut', R: 'reach', legs: 'apart', turn: 0.25 }],
      [6, { L: 'micStaff', R: 'out', legs: 'bent', roll: -0.06 }],
    ],
  },
  lure: {
    len: 4,
    keys: [
      [0, { R: 'lead', legs: 'right', lean: 0.06, mood: 'sly' }],
      [1, { R: 'lure', legs: 'bent', twist: 0.15 }],
      [2, { R: 'lead', legs: 'left', lean: 0.06, mood: 'sly' }],
      [3, { R: 'lure', legs: 'bent', twist: -0.05 }],
    ],
  },
  curtain: {
    len: 8,
    keys: [
      [0, { R: 'shade', legs: 'bent', nod: 0.1, eyes: 'shut' }],
      [2, { R: 'out', legs: 'stride', twist: -0.3, turn: 0.2 }],
      [4, { R: 'shade', legs: 'bent', nod: 0.1, eyes: 'shut' }],
      [6, { R: 'claw', legs: 'apart', lean: -0.05, mood: 'spooky' }],
    ],
  },
  cradle: {
    len: 4,
    keys: [
      [0, { L: 'micRock', R: 'rock', legs: 'left', roll: 0.1, nod: 0.14, tilt: 0.12, eyes: 'happy' }],
      [2, { L: 'micRock', R: 'rock', legs: 'right', roll: -0.1, nod: 0.14, tilt: -0.12, eyes: 'happy' }],
    ],
  },
  twirl: {
    len: 4,
    spin: 4,
    keys: [
      [0, { R: 'hem', legs: 'stand' }],
      [2, { L: 'micOut', R: 'out', legs: 'apart', eyes: 'happy' }],
    ],
  },
  sew: {
    len: 4,
    keys: [
      [0, { R: 'needleDown', nod: 0.16, eyes: 'half' }],
      [1, { R: 'needleUp', nod: -0.06, twist: -0.12 }],
      [2, { R: 'needleDown', legs: 'bent', nod: 0.16 }],
      [3, { R: 'needleUp', legs: 'curtsy', nod: -0.06, twist: -0.12 }],
    ],
  },
  rhyme: {
    len: 8,
    keys: [
      [0, { R: 'brow', legs: 'right', nod: -0.2, tilt: 0.14, mood: 'sad' }],
      [3, { R: 'brow', legs: 'bent', nod: -0.22, turn: 0.2, mood: 'sad' }],
      [4, { R: 'quill', legs: 'bent', nod: 0.2, mood: 'beam' }],
      [6, { R: 'out', legs: 'apart', lean: -0.08, nod: -0.1, eyes: 'shut' }],
    ],
  },
  count: {
    len: 2,
    keys: [
      [0, { R: 'coin', nod: 0.16, legs: 'stand', mood: 'flat' }],
      [0.5, { R: 'coinUp', nod: 0.04, legs: 'stand', mood: 'flat' }],
      [1, { R: 'coin', nod: 0.16, turn: 0.12, legs: 'bent', mood: 'flat' }],
      [1.5, { R: 'coinUp', nod: 0.04, turn: 0.12, legs: 'bent', mood: 'flat' }],
    ],
  },
  scope: {
    len: 8,
    keys: [
      [0, { L: 'micScope', R: 'hip', legs: 'stride', nod: -0.12, eyes: 'wink' }],
      [4, { L: 'micScope', R: 'out', legs: 'strideR', nod: -0.12, twist: 0.25, eyes: 'wink' }],
    ],
  },
  strum: {
    len: 1,
    keys: [
      [0, { L: 'micGuitar', R: 'strumLow', legs: 'apart', lean: 0.18, nod: 0.2, mood: 'grit' }],
      [0.5, { L: 'micGuitar', R: 'strumHigh', legs: 'apart', lean: 0.06, nod: -0.05, mood: 'grit' }],
    ],
  },
  robot: {
    len: 4,
    keys: [
      [0, { R: 'angle', legs: 'stand', eyes: 'wide', mood: 'blank' }],
      [0.85, { R: 'angle', legs: 'stand', eyes: 'wide', mood: 'blank' }],
      [1, { R: 'angleDown', turn: 0.4, legs: 'stand', eyes: 'wide', mood: 'blank' }],
      [1.85, { R: 'angleDown', turn: 0.4, legs: 'stand', eyes: 'wide', mood: 'blank' }],
      [2, { R: 'angleDown', turn: -0.4, legs: 'bent', lean: 0.2, eyes: 'wide', mood: 'blank' }],
      [2.85, { R: 'angleDown', turn: -0.4, legs: 'bent', lean: 0.2, eyes: 'wide', mood: 'blank' }],
      [3, { R: 'angle', legs: 'bent', roll: 0.1, eyes: 'wide', mood: 'blank' }],
      [3.85, { R: 'angle', legs: 'bent', roll: 0.1, eyes: 'wide', mood: 'blank' }],
    ],
  },
  dessert: {
    len: 4,
    keys: [
      [0, { R: 'cup', legs: 'left', nod: 0.12, eyes: 'half', mood: 'smile' }],
      [1, { R: 'spoon', legs: 'bent', tilt: 0.12, eyes: 'happy', mood: 'oh' }],
      [2, { R: 'spoon', legs: 'right', tilt: -0.12, eyes: 'happy', mood: 'cream' }],
      [3, { R: 'cup', legs: 'bent', nod: 0.12, eyes: 'happy', mood: 'smile' }],
    ],
  },
  paws: {
    len: 4,
    keys: [
      [0, { R: 'paw', legs: 'curtsy', tilt: 0.16, eyes: 'wink', mood: 'grin' }],
      [1, { R: 'pawLow', legs: 'bent', tilt: 0.1, eyes: 'half', mood: 'sly' }],
      [2, { R: 'paw', legs: 'curtsy', tilt: -0.16, turn: 0.3, eyes: 'half', mood: 'grin' }],
      [3, { R: 'pawLow', legs: 'bent', tilt: -0.1, turn: 0.3, eyes: 'half', mood: 'grin' }],
    ],
  },
  creep: {
    len: 4,
    keys: [
      [0, { R: 'finger', legs: 'tiptoeL', lean: 0.14, mood: 'hush' }],
      [1, { R: 'finger', legs: 'stride', lean: 0.08, mood: 'hush' }],
      [2, { R: 'finger', legs: 'tiptoeR', lean: 0.14, mood: 'hush' }],
      [3, { R: 'finger', legs: 'strideR', lean: 0.08, mood: 'hush' }],
    ],
  },
  hush: {
    len: 8,
    keys: [
      [0, { R: 'finger', nod: 0.06, tilt: 0.1, mood: 'soft' }],
      [4, { R: 'finger', nod: 0.1, tilt: -0.1, legs: 'bent', mood: 'soft' }],
    ],
  },
  listen: {
    len: 8,
    keys: [
      [0, { L: 'micFloor', R: 'paw', turn: 0.3, tilt: 0.2, nod: -0.12, mood: 'calm' }],
      [4, { L: 'micFloor', R: 'heart', turn: 0.35, tilt: 0.06, nod: -0.22, mood: 'soft' }],
    ],
  },
  spell: {
    len: 4,
    keys: [
      [0, { L: 'micUp', R: 'claw', legs: 'apart', lean: -0.08, nod: -0.12, mood: 'spooky' }],
      [2, { L: 'micOut', R: 'hem', legs: 'squat', lean: 0.16, mood: 'spooky' }],
    ],
  },
  frozen: { still: true, keys: [[0, { R: 'finger', legs: 'apart', eyes: 'wide', mood: 'o' }]] },
  stroll: { walk: 'walk' },
};

/** Every key knows how the microphone lies in its hand: the weights of a blend come from it. */
const held = (pose: KeyPose): KeyPose => ({
  ...pose,
  more: { ...pose.more, [ARMS[pose.L ?? 'micStaff']?.mic ?? 'low']: 1 },
});
/**
 * Adds the weight of the microphone's mode to each key and leaves the raw moves untouched. In the
 * twirl, the key at 0 names no left arm and gets { low: 1 }, while the key at 2 has micOut and
 * gets { out: 1 }. A left arm that is not in ARMS would count as low, too. The stroll has no keys,
 * and the guard passes it on as it is instead of calling map on undefined.
 */
export const MOVES: Readonly<Record<string, Move>> = Object.fromEntries(
  Object.entries(moves).map(([name, move]) => [
    name,
    { ...move, ...(move.keys && { keys: move.keys.map(([at, pose]) => [at, held(pose)] as const) }) },
  ]),
);

/**
 * The number is how long the move lasts, not where it starts, and may be a fraction. The name is
 * an ordinary string, so the compiler does not notice one that is missing from the moves.
 */
type Step = readonly [move: string, bars: number];
/**
 * Turns lengths into starting points: each step is entered at the running bar, which then advances
 * by the length of that step. The steps ['sway', 3], ['sew', 4] from bar 5 are therefore entered
 * at bars 5 and 8. The order of the steps matters, and the length of the last one moves no entry.
 */
const from = (start: number, ...steps: readonly Step[]): (readonly [number, string])[] => {
  let at = start;
  return steps.map(([move, bars]) => {
    const entry = [bar(at), move] as const;
    at += bars;
    return entry;
  });
};
/**
 * Eight steps of two bars make 16 bars. It is spread into the timetable twice, so a change here
 * shows in both refrains, and a change of its total length would shift what follows it within the
 * same group.
 */
const refrain: readonly Step[] = [
  ['snuff', 2],
  ['clock', 2],
  ['lure', 2],
  ['curtain', 2],
  ['snuff', 2],
  ['cradle', 2],
  ['clock', 2],
  ['twirl', 2],
];

/**
 * Each group restarts at a fixed bar, so a wrong length cannot run on into later groups. The sums
 * have to meet the next start: 5 + 19 + 16 + 2 + 2 = 44, then 44 + 16 + 16 = 76, 76 + 16 = 92 and
 * 92 + 15 = 107. If a group grew beyond that, its last entries would come after the first ones of
 * the next. The lengths 0.7 and 1.3 share two bars, so that the curtain falls at 80.7 and the
 * twirl still begins at 82.
 */
export const DANCE: Choreography = [
  [0, 'still'],
  ...from(
    5,
    ['sway', 3],
    ['sew', 4],
    ['rhyme', 4],
    ['count', 4],
    ['scope', 4],
    ...refrain,
    ['spell', 2],
    ['stroll', 2],
  ),
  ...from(44, ['strum', 4], ['robot', 4], ['dessert', 4], ['paws', 4], ...refrain),
  ...from(76, ['twirl', 2], ['spell', 2], ['frozen', 0.7], ['curtain', 1.3], ['twirl', 2], ['listen', 8]),
  ...from(92, ['hush', 4], ['lure', 2], ['creep', 2], ['snuff', 2], ['cradle', 2], ['clock', 2], ['snuff', 1]),
  ...from(107, ['frozen', 50]),
];
