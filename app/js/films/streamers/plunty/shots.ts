/*
 * Chooses the camera for a given second of the film. The table holds a start time and a camera
 * function for each shot, in rising order; a shot has no end of its own and runs until the next
 * one begins. cameraAt finds the running shot, turns the time into progress through it and calls
 * its function with that and the place of his head. It keeps no state between calls, so seconds
 * may be asked for in any order.
 */
import { frameHead, glide, handHeld, hold, inHand, jolted, type Placed } from '#kits/films/cameras.ts';
import type { V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import { breaks } from './script.ts';

/**
 * What a shot is given. The time t is that of the whole film, while u starts again from 0 at every
 * cut.
 */
interface Seen {
  head: V;
  t: number;
  /** How far the shot has gone, 0 to 1. */
  u: number;
}
type Shot = readonly [from: number, camera: (seen: Seen) => Placed];

const wide = hold([-0.1, 1.45, 3.7], [-0.35, 1.02, -0.6], 41);
const nearer = hold([0.1, 1.5, 2.75], [-0.3, 1.25, -0.4], 38);
/**
 * Takes the framing first and the moment later, so a table entry can be written as face(0.3, -0.4)
 * and still follow the head.
 */
const face =
  (f: number, az: number, el = 0, x = 0.55) =>
  ({ head, t }: Seen) =>
    frameHead(head, { f, az, el, x, y: 0.44, fov: 34, shake: 0.006, seed: 3 }, t);
const floor: Shot[1] = ({ t }) => handHeld([-0.2, 0.26, 1.15], [-0.72, 0.06, -0.2], 40, t, 0.5);

/** He has three cameras and a button under his foot: all cuts fall on the beat. */
export const shots: readonly Shot[] = [
  [0, ({ u }) => glide(wide, nearer, u * 0.25)],
  [5, ({ u }) => glide(wide, nearer, u)],
  [12.5, face(0.3, -0.4)],
  [17.5, ({ u }) => glide(nearer, wide, u)],
  [22.5, face(0.38, 0.35, -0.12)],
  [25, ({ t }) => handHeld([0.35, 0.62, 2.6], [-0.25, 1.28, 0], 42, t, 0.8)],
  [30, face(0.27, 0.5)],
  [35, ({ u }) => glide(nearer, wide, u)],
  [37.5, face(0.3, -0.45, -0.15)],
  [
    40,
    ({ head, t, u }) =>
      frameHead(head, { f: 0.34 + 0.28 * u, az: 0.1, el: -0.1, x: 0.54, y: 0.46, fov: 34, shake: 0.008 * u }, t),
  ],
  [42.5, () => wide],
  [45, face(0.28, 0.3)],
  [47.5, ({ u }) => glide(wide, nearer, u * 0.5)],
  [52.5, face(0.32, -0.5, 0.05)],
  [57.5, ({ u }) => glide(nearer, wide, u)],
  [62.5, floor],
  [65, face(0.36, 0.25, -0.1)],
  [70, ({ t }) => handHeld([-0.9, 0.6, 2.5], [-0.15, 1.3, 0], 42, t, 0.9)],
  [75, face(0.28, 0.5)],
  [80, ({ u }) => glide(wide, nearer, u)],
  [82.5, face(0.34, -0.35, -0.12)],
  [
    85,
    ({ head, t, u }) =>
      frameHead(head, { f: 0.4 + 0.4 * u, az: -0.05, el: -0.1, x: 0.54, y: 0.47, fov: 34, shake: 0.012 * u }, t),
  ],
  [88.1, () => nearer],
  [90, face(0.4, 0.1)],
  [92.2, ({ u }) => glide(nearer, wide, u)],
  [94.2, ({ t }) => handHeld([-0.05, 0.22, 0.35], [-0.78, 0.05, -0.66], 38, t, 0.5)],
  [94.7, ({ t, u }) => inHand(hold([-0.3, 1.35 + 0.1 * u, 2.3], [-1.0, 0.85, -0.9], 44), t, 1.4)],
  [96.3, ({ t }) => inHand(hold([-1.55, 2.35, -0.1], [-1.72, 0.6, -1.02], 44), t, 1.2)],
  [98.1, ({ t }) => jolted(inHand(hold([0.3, 1.5, 3.1], [-0.75, 1.0, -1.4], 46), t, 1.8), t, [98.15], 0.03)],
  [100.2, ({ t, u }) => inHand(hold([-0.85, 0.75 - 0.12 * u, 1.35], [-1.5, 1.55 + 0.15 * u, -1.1], 46), t, 1.2)],
  [102.5, face(0.36, 0.62, -0.16, 0.5)],
  [104.3, ({ t }) => jolted(hold([-0.35, 1.4, 2.6], [-1.2, 1.1, -1.1], 43), t, [breaks + 0.15], 0.07)],
  [
    106.6,
    ({ u }) =>
      glide(hold([-0.75, 1.5, 0.9], [-1.35, 1.45, -1.1], 36), hold([-0.9, 1.52, 0.6], [-1.38, 1.5, -1.1], 34), u),
  ],
];

export function cameraAt(t: number, head: V): { camera: Placed; index: number } {
  // The start belongs to the new shot: at exactly 12.5 the entry of 12.5 is found. Before 0 the
  // search gives -1, which is raised to the first shot. An entry out of order would break the
  // search.
  const index = Math.max(
    0,
    shots.findLastIndex(([from]) => from <= t),
  );
  const [from, camera] = shots[index]!;
  // The last shot has no successor and ends with the film at 110. From 106.6 that makes 3.4
  // seconds, so u is 0.5 at 108.3.
  const to = shots[index + 1]?.[0] ?? 110;
  return { camera: camera({ head, t, u: clamp((t - from) / (to - from)) }), index };
}
