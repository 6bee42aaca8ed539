/*
 * Works out everything about the man and the camera at one moment: skeleton, hands, face, shake
 * and fade. It all follows from the time, with no state between pictures. A resting pose is made
 * first, then the gesture of that moment pulls the wrists towards a point of the picture, and only
 * then is the skeleton solved for good. Speech opens the mouth and also nods the head a little.
 */
import type { Expression } from '#kits/films/face.ts';
import { lerp, rise, within } from '#kits/films/frame.ts';
import type { Grip } from '#kits/films/hands.ts';
import { K } from '#kits/films/kit.ts';
import { type Pose, type Solved, solve } from '#kits/films/rig.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { body } from './harnel.ts';
import { duration, speech } from './script.ts';

/**
 * He stands near z = 0 and the camera in front of him at 1.5. Gestures are aimed from this resting
 * place, not from the shaken camera, so the hands do not shake along with the picture.
 */
const EYE: V = [0.05, 1.52, 1.5];
const AT: V = [0, 1.44, 0];
/** Of half the vertical angle of view. */
const TAN = 0.36;

/**
 * What the hand does and how far from the camera it is held. A smaller depth brings it closer to
 * the lens and makes it larger; with both, the left hand mirrors the right.
 */
const kinds = {
  wave: { grip: 'spread', depth: 1.15 },
  point: { grip: 'point', depth: 0.93 },
  one: { grip: 'point', depth: 1.19 },
  back: { grip: 'thumb', depth: 1.39 },
  palm: { grip: 'open', depth: 1.13 },
  heart: { grip: 'open', depth: 1.26 },
  pinch: { grip: 'pinch', depth: 0.99 },
  temple: { grip: 'point', depth: 1.27 },
  wide: { grip: 'open', depth: 1.19, both: true },
  ears: { grip: 'spread', depth: 1.49, both: true },
  fan: { grip: 'spread', depth: 1.41, both: true },
  lift: { grip: 'open', depth: 1.13, both: true },
  shrug: { grip: 'open', depth: 1.23, both: true },
  camera: { grip: 'relax', depth: 0.62 },
} as const satisfies Record<string, { grip: Grip; depth: number; both?: boolean }>;
type Kind = keyof typeof kinds;

/**
 * Times are in seconds and both ends are exclusive.
 */
interface Gesture {
  t0: number;
  t1: number;
  kind: Kind;
  /** On the screen, from its upper left corner. */
  at: readonly [number, number];
}
const gesture = (t0: number, t1: number, kind: Kind, x: number, y: number): Gesture => ({ t0, t1, kind, at: [x, y] });

/**
 * No two overlap, as handAt takes the first that fits and there is one gesture at a time. Each
 * should last longer than 0.6 seconds, or the hand turns back before it has arrived.
 */
export const GESTURES: readonly Gesture[] = [
  gesture(0, 1, 'camera', 0.3, 0.72),
  gesture(1.9, 3.9, 'point', 0.34, 0.6),
  gesture(6.1, 7.7, 'wave', 0.2, 0.42),
  gesture(8.5, 10, 'back', 0.24, 0.52),
  gesture(11.7, 13.9, 'one', 0.24, 0.48),
  gesture(17.3, 18.6, 'palm', 0.2, 0.7),
  gesture(18.7, 20.1, 'wide', 0.18, 0.7),
  gesture(24.1, 25.1, 'back', 0.22, 0.5),
  gesture(25.2, 27.3, 'wide', 0.1, 0.42),
  gesture(28.4, 31.3, 'lift', 0.2, 0.74),
  gesture(31.4, 33.3, 'temple', 0.33, 0.54),
  gesture(34.7, 37.1, 'ears', 0.3, 0.5),
  gesture(37.1, 39.9, 'fan', 0.27, 0.5),
  gesture(42.6, 44.9, 'wide', 0.3, 0.72),
  gesture(46.2, 48.9, 'back', 0.22, 0.46),
  gesture(49, 50.9, 'heart', 0.4, 0.74),
  gesture(51.7, 54, 'lift', 0.22, 0.62),
  gesture(54.3, 57, 'pinch', 0.34, 0.56),
  gesture(58.6, 60.6, 'camera', 0.27, 0.78),
  gesture(63.4, 65.5, 'shrug', 0.16, 0.62),
  gesture(66.4, 68.2, 'point', 0.32, 0.62),
  gesture(68.4, 70.5, 'wide', 0.27, 0.68),
  gesture(72.4, 76.4, 'camera', 0.17, 0.8),
];

/** The gesture of a time, and how far it has come. */
export function handAt(t: number): { kind: Kind; k: number; at: readonly [number, number] } | undefined {
  const found = GESTURES.find(({ t0, t1 }) => t > t0 && t < t1);
  if (!found) return undefined;
  const { t0, t1, kind, at } = found;
  // It takes 0.3 seconds to come and 0.3 to go, and the smaller value wins. For the wave from 6.1
  // to 7.7, at 6.25 the hand is halfway through its coming, while the going does not count yet.
  const k = Math.min(K.ease((t - t0) / 0.3), K.ease((t1 - t) / 0.3));
  // A slow drift, so that a held hand is never quite frozen.
  return { kind, k, at: [at[0] + 0.012 * Math.sin(5.3 * t), at[1] + 0.01 * Math.sin(4.1 * t)] };
}

/** The place that is seen at a point of the picture, so far away from the camera. */
export function screenToWorld(sx: number, sy: number, depth: number): V {
  // Three directions at right angles: into the picture, to its right and up. The last needs no
  // norm, since the other two are of length 1 and perpendicular.
  const f = V3.norm(V3.sub(AT, EYE));
  const right = V3.norm(V3.cross(f, [0, 1, 0]));
  const up = V3.cross(right, f);
  // The picture is 4:3, so the width gets 4/3 of the height's angle. The point 0.2, 0.42 gives nx
  // = -0.288 and ny = 0.0576; at depth 1.15 that is 0.33 to the left and 0.07 up.
  const nx = ((2 * sx - 1) * TAN * 4) / 3;
  // Turned round, because the screen counts downwards and the world upwards.
  const ny = (1 - 2 * sy) * TAN;
  // Depth is measured straight ahead and not along the slanting line of sight, so points of equal
  // depth lie on a plane.
  return V3.add(EYE, V3.mul(V3.add(V3.add(f, V3.mul(right, nx)), V3.mul(up, ny)), depth));
}

/** When he looks over his shoulder at the elephants, and how far. */
const glances = [
  [9, 10.6, -0.95],
  [23, 25, -1.05],
  [33.4, 34.6, 0.6],
  [44.2, 45.9, -0.75],
  [46.6, 48.6, -0.95],
  [61.9, 63.4, 0.85],
] as const;
/**
 * The sign says over which shoulder. Outside its time a glance adds nothing to the sum.
 */
const glanceAt = (t: number) => glances.reduce((sum, [from, to, far]) => sum + far * within(t, from, to, 0.45), 0);

/** He stands close to the camera while he switches it on, and when he looks for the button again. */
const nearness = (t: number) => Math.max(1 - rise(t, 0.5, 1.7), 0.5 * within(t, 58.2, 61.4, 0.6), rise(t, 71.6, 73.2));

/** A wave of each kind of gesture: how the hand moves on its place. */
function play(kind: Kind, t: number): V {
  // The absolute value lifts the hand twice in each sway, at both ends of an arc.
  if (kind === 'wave') return [Math.sin(t * 11) * 0.055, Math.abs(Math.cos(t * 11)) * 0.012, 0];
  if (kind === 'ears') return [0, Math.sin(t * 3) * 0.008, 0];
  if (kind === 'fan') return [Math.sin(t * 13) * 0.045, 0, Math.cos(t * 13) * 0.05];
  if (kind === 'lift') return [0, Math.sin(t * 2.6) * 0.035, 0];
  if (kind === 'one') return [0, Math.sin(t * 8) * 0.012, 0];
  if (kind === 'temple') return [Math.sin(t * 14) * 0.006, 0, 0];
  if (kind === 'camera') return [Math.sin(t * 6) * 0.012, Math.sin(t * 8.3) * 0.01, 0];
  return [0, 0, 0];
}

/**
 * Kinds without an entry leave the wrist as the solver has it.
 */
const wrists: Partial<Record<Kind, V>> = {
  // Palms to the front, up or to the side, whatever the forearm does.
  wave: [0, 0.2, 0],
  one: [0, -1.2, 0],
  palm: [-0.3, -1.1, 0.5],
  lift: [-0.2, -1.2, 0.7],
  shrug: [-0.2, -1.3, 0.8],
  ears: [0, -0.6, 0],
  fan: [0, -0.6, 0],
  pinch: [0.2, -0.5, 0.2],
  heart: [0, 0.6, 0],
  camera: [-0.4, 0.9, 0],
};

/**
 * One picture's worth of data. A fade of 0 shows the picture in full, 1 hides it.
 */
export interface Stage {
  camera: Camera;
  bones: Solved;
  grips: Record<'L' | 'R', Grip>;
  expression: Expression;
  fade: number;
}

export function stage(t: number): Stage {
  const voice = mouthOf(speech, 'harnel', t);
  const near = nearness(t);
  const sway = K.wobble(t * 0.8, 0.012, 4);
  // One look is shared out: hips, spine, neck and eyes each turn by a part of it, the neck by the
  // most.
  const glance = glanceAt(t);
  const talk = voice.open * 0.05;
  // Close to the camera he comes half a unit forward and sinks a little.
  const pelvis: V = [-0.02 + sway[0] + near * 0.03, 0.985 + sway[1] * 0.3 - near * 0.05, near * 0.5];
  const pose: Pose = {
    p: pelvis,
    yaw: 0.06 + sway[2] * 2 + glance * 0.2,
    sp: [0.03 + near * 0.42, glance * 0.24, sway[0] * 2],
    nk: [
      0.02 + talk + Math.sin(t * 2.3) * 0.015 - near * 0.3 + within(t, 57.9, 59.9, 0.3) * 0.2,
      glance * 0.75 + K.wobble(t, 0.06, 9)[0],
      0.04 * Math.sin(t * 0.7) + (t > 71 ? 0.14 * rise(t, 71, 72) : 0),
    ],
    eL: [0.55, -0.75, -0.35],
    eR: [-0.55, -0.75, -0.35],
  };
  const grips: Record<'L' | 'R', Grip> = { L: 'relax', R: 'relax' };
  // Writes into pose and grips, so it has to run before the pose is solved below.
  addGesture(pose, grips, t);
  // The camera shakes at about the times when the gestures have his hand on it.
  const shake = Math.max(within(t, 0, 1.1, 0.3), within(t, 58.9, 60.4, 0.2), within(t, 73, 76.4, 0.3));
  // Nought while nobody touches the camera. The point it looks at moves the other way, so the view
  // swings as well as shifts.
  const jolt = K.wobble(t * 5, 0.014 * shake, 2);
  return {
    camera: {
      eye: V3.add(EYE, jolt),
      at: V3.add(AT, V3.mul(jolt, -1.5)),
      fov: (Math.atan(TAN) * 360) / Math.PI,
      // His fingers at the cassette have left the camera a little crooked.
      roll: 0.035 * rise(t, 59, 59.5) + jolt[0],
      grade: [1.03, 1, 0.95, 0.12],
    },
    bones: solve(pose, body),
    grips,
    expression: expressionAt(t, voice, glance),
    fade: Math.max(1 - rise(t, 0, 0.35), rise(t, duration - 0.5, duration - 0.1)),
  };
}

function addGesture(pose: Pose, grips: Record<'L' | 'R', Grip>, t: number): void {
  const now = handAt(t);
  if (!now) return;
  const { kind, k, at } = now;
  const facts: { grip: Grip; depth: number; both?: boolean } = kinds[kind];
  // Solved once without the gesture to learn where the wrists hang. The hand starts from there, so
  // it neither jumps when a gesture begins nor when it ends.
  const bones = solve(pose, body);
  const turn = wrists[kind];
  const reach = (side: 'L' | 'R') => {
    // The left hand takes the mirrored place: 0.18 on the right becomes 0.84.
    const aside = side === 'R' ? at[0] : 1 - at[0] + 0.02;
    const [x, y, z] = play(kind, t);
    const target = V3.add(screenToWorld(aside, at[1], facts.depth), [side === 'R' ? x : -x, y, z]);
    pose[`h${side}w`] = V3.lerp(bones.pts[`wrist${side}`], target, k);
    if (turn)
      pose[`w${side}`] = [turn[0] * k, turn[1] * k * (side === 'R' ? 1 : -1), turn[2] * k * (side === 'R' ? 1 : -1)];
    // A grip cannot be half one and half another, so it changes at once while the hand is on its
    // way.
    if (k > 0.4) grips[side] = facts.grip;
  };
  reach('R');
  if (facts.both) reach('L');
}

function expressionAt(t: number, { open, wide }: { open: number; wide: number }, glance: number): Expression {
  // Two rhythms that seldom meet make the blinking irregular. Each closes the eyes for about 0.13
  // seconds.
  const blink = K.frac(t / 3.7) < 0.035 || K.frac(t / 5.3 + 0.4) < 0.025 ? 1 : 0;
  const pleased = Math.max(
    within(t, 20, 30, 1),
    within(t, 39, 45, 0.6),
    within(t, 49.5, 52, 0.5),
    within(t, 66, 71, 0.6),
  );
  // The last part only rises, so he stays unsure until the end.
  const unsure = Math.max(within(t, 0, 5.2, 0.5), within(t, 57.8, 65.6, 0.6), rise(t, 70.8, 71.6));
  // Being unsure takes from the smile: with no pleasure and full doubt it is 0.25 - 0.35 = -0.1, a
  // slightly drooping mouth.
  return {
    open: clamp(open * 0.95),
    wide,
    smile: lerp(0.25, 0.95, pleased) - unsure * 0.35,
    brows: 0.2 + open * 0.35 + unsure * 0.7 + within(t, 31.3, 33.4, 0.3) * 0.8,
    worry: unsure * 0.7,
    lids: blink,
    gaze: [glance * 0.35 + K.wobble(t * 0.9, 0.07, 3)[0], unsure * -0.08],
  };
}
