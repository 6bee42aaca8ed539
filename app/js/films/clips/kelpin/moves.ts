/*
 * Holds the dance as data: poses of arms and legs, grips, moves made of them, and two timetables
 * telling which move begins when. A timetable names a move, and the keys of a move name its arms
 * and legs; names not defined here, such as `hip` or `squat`, must be known to the dance kit.
 * Grips go by the name of the move, not of the arm. An arm is given by angles in `a` or by a place
 * in `ik`, which has to be solved. These links are plain strings, so the type checker does not
 * catch a misspelt one.
 */
import type { Grip } from '#kits/films/hands.ts';
import type { ArmPose, Choreography, LegPose, Move } from '../kit/dance.ts';
import { bar } from './shots.ts';

/** Where hands go, seen from the waist: her left hand, the right one in a mirror. */
export const ARMS: Readonly<Record<string, ArmPose>> = {
  roof: { ik: [0.035, 0.81, 0.05], hint: [2.5, -0.2, -0.2, 0.8] },
  rainHigh: { ik: [0.22, 0.64, 0.22], hint: [2, 0, 0.2, 0.9], wig: [0.08, 0, 0.08, 0.16] },
  rainLow: { ik: [0.24, 0.1, 0.28], hint: [0.8, 0, 0.2, 0.5], wig: [0.08, 0, 0.08, 0.16] },
  phone: { ik: [0.14, 0.55, 0.04], hint: [1.3, 0, 1.1, 2.2] },
  shrug: { ik: [0.33, 0.26, 0.18], hint: [0.3, 0.1, 0.6, 1.5] },
  call: { a: [1.5, 0.34, 0.04, 0.05] },
  beckon: { ik: [0.14, 0.46, 0.22], hint: [1.2, 0, 0.4, 1.9] },
  umbrella: { a: [3, 0, -0.02, 0.05] },
  star: { ik: [0.34, 0.6, 0.2], hint: [1.8, 0, 0.5, 0.9], wig: [0, 0.1, 0.05, 0.06] },
  cheeks: { ik: [0.158, 0.475, 0.135], hint: [0.9, 0, 0.7, 2] },
  eyes: { ik: [0.07, 0.66, 0.14], hint: [1.5, -0.1, 0.8, 2] },
  knee: { ik: [0.16, -0.06, 0.24], hint: [0.6, 0, 0.2, 0.5] },
  wide: { a: [0.3, 0, 1.2, 0.35] },
  disco: { a: [2.5, 0, -0.75, 0.05] },
  discoLow: { ik: [-0.12, 0.04, 0.2], hint: [0.5, -0.7, 0.2, 0.7] },
};

/**
 * Three angles for each hip and knee. `toeL` and `toeR` hold the same numbers with the sides
 * exchanged, without a change of sign, so a change to one belongs in the other as well if the
 * steps are to stay even. In `crouch` the knees are alike but the hips are not, 1.5 against 1.1,
 * and one thigh is higher than the other.
 */
export const LEGS: Readonly<Record<string, LegPose>> = {
  crouch: { hipL: [1.5, 0, 0.25], knL: [2.1, 0, 0], hipR: [1.1, 0, 0.2], knR: [2.1, 0, 0] },
  toeL: { hipL: [0.4, 0, 0.22], knL: [0.5, 0, 0], hipR: [0.06, 0, 0.06], knR: [0.12, 0, 0] },
  toeR: { hipL: [0.06, 0, 0.06], knL: [0.12, 0, 0], hipR: [0.4, 0, 0.22], knR: [0.5, 0, 0] },
};

/** How the hands are held in a move; fingers belong to a dance, too. */
export const GRIPS: Readonly<Record<string, Grip | { L: Grip; R: Grip }>> = {
  roof: 'flat',
  rain: 'spread',
  phone: { L: 'thumb', R: 'open' },
  call: { L: 'fist', R: 'point' },
  umbrella: { L: 'fist', R: 'fist' },
  star: 'spread',
  cheeks: 'point',
  jump: 'open',
  claps: 'flat',
  search: 'flat',
  ball: { L: 'fist', R: 'point' },
};

/** The lesson: eight moves, two bars each, in the order of the words. Then those of verses and ball. */
export const MOVES: Readonly<Record<string, Move>> = {
  roof: {
    len: 4,
    keys: [
      [0, { L: 'roof', R: 'roof', legs: 'bent', dx: 0.08, roll: 0.07, eyes: 'happy' }],
      [1, { L: 'roof', R: 'roof', legs: 'apart', dx: 0.12 }],
      [2, { L: 'roof', R: 'roof', legs: 'bent', dx: -0.08, roll: -0.07, eyes: 'happy' }],
      [3, { L: 'roof', R: 'roof', legs: 'apart', dx: -0.12 }],
    ],
  },
  rain: {
    len: 4,
    keys: [
      [0, { L: 'rainHigh', R: 'rainHigh', nod: -0.14 }],
      [2, { L: 'rainLow', R: 'rainLow', legs: 'bent', lean: 0.2, nod: 0.1 }],
      [3, { L: 'rainLow', R: 'rainLow', legs: 'squat', lean: 0.3, nod: -0.1, mood: 'beam' }],
    ],
  },
  phone: {
    len: 4,
    keys: [
      [0, { L: 'phone', R: 'hip', legs: 'toeR', tilt: 0.16, roll: 0.05 }],
      [1, { L: 'phone', R: 'hip', legs: 'bent', tilt: 0.22, mood: 'ooh' }],
      [2, { L: 'phone', R: 'shrug', legs: 'toeL', tilt: -0.06, roll: -0.05, mood: 'ooh' }],
      [3, { L: 'phone', R: 'shrug', legs: 'bent', tilt: 0.12 }],
    ],
  },
  call: {
    len: 4,
    keys: [
      [0, { L: 'hip', R: 'call', legs: 'toeR', twist: 0.25, turn: -0.2 }],
      [1, { L: 'hip', R: 'beckon', legs: 'bent', twist: 0.05 }],
      [2, { L: 'hip', R: 'call', legs: 'toeR', twist: 0.25, turn: -0.2, eyes: 'wink' }],
      [3, { L: 'hip', R: 'beckon', legs: 'bent', lean: 0.1 }],
    ],
  },
  umbrella: {
    len: 8,
    spin: 4,
    keys: [
      [0, { L: 'hip', R: 'umbrella', nod: -0.18 }],
      [3, { L: 'out', R: 'umbrella', nod: -0.1, eyes: 'happy' }],
      [4, { L: 'hip', R: 'umbrella', legs: 'toeL', roll: 0.1 }],
      [5, { L: 'hip', R: 'umbrella', legs: 'bent' }],
      [6, { L: 'hip', R: 'umbrella', legs: 'toeR', roll: -0.1 }],
      [7, { L: 'hip', R: 'umbrella', legs: 'bent' }],
    ],
  },
  star: {
    len: 2,
    keys: [
      [0, { L: 'star', R: 'star', legs: 'apart', nod: -0.05, eyes: 'happy' }],
      [1, { L: 'heart', R: 'heart', legs: 'bent', lean: 0.1 }],
    ],
  },
  cheeks: {
    len: 4,
    keys: [
      [0, { L: 'cheeks', R: 'cheeks', tilt: 0.2, legs: 'toeL', eyes: 'happy' }],
      [2, { L: 'cheeks', R: 'cheeks', tilt: -0.2, legs: 'toeR', eyes: 'happy' }],
    ],
  },
  jump: {
    len: 4,
    keys: [
      [0, { L: 'beckon', R: 'beckon', legs: 'bent', lean: 0.12 }],
      [1, { L: 'beckon', R: 'beckon', legs: 'squat', lean: 0.3 }],
      [1.7, { L: 'high', R: 'high', dy: 0.24, nod: -0.15, eyes: 'happy', mood: 'beam' }],
      [2.4, { L: 'up', R: 'up', legs: 'bent', lean: 0.1 }],
      [3, { L: 'beckon', R: 'beckon', legs: 'apart' }],
    ],
  },
  stomp: {
    len: 2,
    keys: [
      [0, { L: 'bent', R: 'bent', legs: 'kneeL', roll: -0.05 }],
      [0.5, { L: 'bent', R: 'bent', legs: 'apart', lean: 0.08 }],
      [1, { L: 'bent', R: 'bent', legs: 'kneeR', roll: 0.05 }],
      [1.5, { L: 'bent', R: 'bent', legs: 'apart', lean: 0.08 }],
    ],
  },
  claps: {
    len: 2,
    keys: [
      [0, { L: 'wide', R: 'wide', legs: 'toeL', roll: 0.05 }],
      [0.5, { L: 'clap', R: 'clap', legs: 'bent' }],
      [1, { L: 'wide', R: 'wide', legs: 'toeR', roll: -0.05 }],
      [1.5, { L: 'clap', R: 'clap', legs: 'bent' }],
    ],
  },
  freeze: {
    len: 4,
    keys: [
      [0, { L: 'heart', R: 'heart', legs: 'stand', tilt: 0.12, eyes: 'soft', nod: 0.08, dx: 0.05 }],
      [1, { L: 'heart', R: 'heart', legs: 'bent', lean: 0.06, eyes: 'soft' }],
      [2, { L: 'heart', R: 'heart', legs: 'stand', tilt: -0.12, eyes: 'soft', nod: 0.08, dx: -0.05 }],
      [3, { L: 'heart', R: 'heart', legs: 'bent', lean: 0.06, eyes: 'soft' }],
    ],
  },
  search: {
    len: 8,
    keys: [
      [0, { L: 'hip', R: 'eyes', turn: 0.5, twist: 0.2, legs: 'toeL', lean: 0.08 }],
      [3, { L: 'hip', R: 'eyes', turn: 0.45, twist: 0.2, legs: 'bent', lean: 0.1 }],
      [4, { L: 'eyes', R: 'hip', turn: -0.5, twist: -0.2, legs: 'toeR', lean: 0.08 }],
      [7, { L: 'eyes', R: 'hip', turn: -0.45, twist: -0.2, legs: 'bent', lean: 0.1 }],
    ],
  },
  ball: {
    len: 2,
    keys: [
      [0, { L: 'hip', R: 'disco', legs: 'toeR', roll: 0.12, turn: -0.3, nod: -0.12 }],
      [1, { L: 'hip', R: 'discoLow', legs: 'bent', roll: -0.06, nod: 0.1 }],
    ],
  },
  crouch: {
    len: 8,
    keys: [
      [0, { L: 'knee', R: 'knee', legs: 'crouch', lean: 0.28, nod: 0.1, tilt: 0.12, mood: 'soft' }],
      [4, { L: 'knee', R: 'knee', legs: 'crouch', lean: 0.24, nod: 0.06, tilt: -0.04, mood: 'soft' }],
    ],
  },
  pose: {
    still: true,
    keys: [[0, { L: 'star', R: 'umbrella', legs: 'toeL', roll: 0.08, tilt: 0.1, eyes: 'happy', mood: 'beam' }]],
  },
  wait: { still: true, keys: [[0, { L: 'down', R: 'down', nod: 0.1 }]] },
};

/**
 * Lengths are in bars and need not be whole: the `roof` that breaks off takes 1.4.
 */
type Step = readonly [move: string, bars: number];
/**
 * Turns a run of lengths into starting times: `from(2, ['call', 2], ['star', 2])` gives `call` at
 * bar 2 and `star` at bar 4. The sum is kept in bars and turned into seconds for each entry. The
 * length of the last step appears nowhere in the result: that move goes on until the next entry of
 * the whole table, or to the end if there is none.
 */
const from = (start: number, ...steps: readonly Step[]): (readonly [number, string])[] => {
  let at = start;
  return steps.map(([move, bars]) => {
    const entry = [bar(at), move] as const;
    // Raised only after the entry is made, so a step starts where the one before it ends.
    at += bars;
    return entry;
  });
};
/**
 * Sixteen bars in all, 4 + 2 + 4 + 4 + 2. With the two moves before it, from bar 2, this brings
 * her lesson to bar 22, the bar at which the hall begins its own; another sum here would part
 * them.
 */
const verse: readonly Step[] = [
  ['freeze', 4],
  ['freeze', 2],
  ['stomp', 4],
  ['claps', 4],
  ['stomp', 2],
];
/** One learns it in the first refrain, and knows it in the second. */
export const LESSON: readonly Step[] = [
  ['roof', 2],
  ['rain', 2],
  ['phone', 2],
  ['call', 2],
  ['umbrella', 2],
  ['star', 2],
  ['cheeks', 2],
  ['jump', 2],
];

/**
 * Entries must stay in order of time, for the move danced is the last one begun. The lengths of
 * each run have to add up to the start of the next: 2 + 4 + 16 + 16 + 4 = 42, then 42 + 16 + 16 =
 * 74, then 74 + 30 = 104, and the last run ends at bar 120. The crouch takes bars 82 to 90, and
 * `nerra` in people.ts tests for the same two numbers. HALL is built by the same rule and shares
 * both of her lessons, at bars 22 and 58.
 */
export const DANCE: Choreography = [
  [0, 'wait'],
  ...from(2, ['call', 2], ['star', 2], ...verse, ...LESSON, ['claps', 4]),
  ...from(42, ['stomp', 4], ['claps', 2], ['umbrella', 2], ['freeze', 4], ['search', 4], ...LESSON),
  ...from(74, ['ball', 3], ['umbrella', 2], ['ball', 3], ['crouch', 8], ['roof', 1.4], ['wait', 12.6]),
  // She repeats after those who repeated after her.
  ...from(104, ...LESSON.slice(4), ['umbrella', 2], ['star', 2], ['cheeks', 1], ['jump', 2], ['pose', 1]),
];
/** Those before the stage: they know no other dance. */
export const HALL: Choreography = [
  [0, 'bounce'],
  ...from(6, ['bounce', 4], ['stomp', 4], ['claps', 8], ...LESSON, ['claps', 4], ['stomp', 4], ['claps', 12]),
  ...from(58, ...LESSON, ['bounce', 8], ['freeze', 8], ['roof', 1.4], ['bounce', 4.6], ...LESSON),
  ...from(112, ['umbrella', 2], ['star', 2], ['cheeks', 1], ['jump', 2], ['pose', 1]),
];
