/*
 * Tells where everything is at a given second: necks, pose, face, camera and spoken line. The time
 * tables are read by small functions of t; workerAt and otherAt turn them into a pose and pass it
 * through solve, while sound.ts follows the same neck curves. No result depends on an earlier
 * call, so a moment can be asked for out of order. Times in the tables belong together, so moving
 * one event usually means moving its neighbours in several of them.
 */
import { hold, type Placed } from '#kits/films/cameras.ts';
import { ease } from '#kits/films/frame.ts';
import { dialogue, linesOf, mouthOf, voice } from '#kits/films/speech.ts';
import { curve, ring } from '#kits/films/tracks.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { byField } from '#lib/key-tracks.ts';
import { clamp } from '#lib/numbers.ts';
import { D, solve, type WorkerPose, type WorkerSolved } from './cast.ts';
import type { FaceName } from './face.ts';

type Point = readonly number[];

export const duration = 20;

export const voices = { blunth: voice('bass', { breath: 0.12 }) };
/**
 * Subtitles, mouth and sound all come from this one entry, so a change of 15.7 moves them
 * together. The looks and the camera do not follow it.
 */
export const speech = dialogue(voices, [[15.7, 'blunth', 'Там то́же смо́трят.', { en: 'They’re looking, too.' }]]);
export const subtitles = linesOf(speech);

/** How long the necks are: his own, and the one from behind the sheds. */
const own = byField<{ k: number }>([
  [0, { k: 0 }],
  [3.5, { k: 0 }],
  [3.8, { k: -0.035 }],
  [5.1, { k: 1.35 }],
  [5.45, { k: 1.3 }],
  [6.7, { k: 3.02 }],
  [7, { k: 2.95 }],
  [10.5, { k: 2.95 }],
  [10.7, { k: 3.05 }],
  [12.1, { k: 0 }],
]);
/**
 * He comes up while the first neck stands at about 2.95, so the two meet between 8.6 and 10.15. He
 * is gone by 10.9 and rises again from 17.7, when the first neck has long been down.
 */
const theirs = byField<{ k: number }>([
  [0, { k: 0 }],
  [7.5, { k: 0 }],
  [8.6, { k: 2.75 }],
  [8.8, { k: 2.68 }],
  [10, { k: 2.68 }],
  [10.15, { k: 2.78 }],
  [10.9, { k: 0 }],
  [17.7, { k: 0 }],
  [18.75, { k: 3.5 }],
  [18.95, { k: 3.42 }],
]);
export const neckAt = (t: number): number => own(t).k;
export const otherNeckAt = (t: number): number => theirs(t).k;

interface Doing {
  nk: Point;
  sp: Point;
  hR: Point;
  hL: Point;
  /** How much the left hand has hold of the hat. */
  hat: number;
  /**
   * Metres that the hat is raised. In the table the hand has hold of it at 13.8 and the lift grows
   * only after that; the other way round, the hat would rise by itself.
   */
  lift: number;
}
/**
 * The first key gives every field, later ones just those that matter. A value repeated in the next
 * key holds still between them. The turn of -4.4 is in radians, about 250 degrees, so the neck
 * goes far past what a body could follow.
 */
const doing = byField<Doing>([
  [0, { nk: [0.16, 0, 0], sp: [0.06, 0, 0], hR: [-0.2, 0.02, 0.32], hL: [0.08, 0.04, 0.32], hat: 0, lift: 0 }],
  [0.9, { nk: [0.16, 0, 0], hL: [0.02, 0.08, 0.34] }],
  [1.25, { nk: [-0.02, 0.1, 0], sp: [0, 0, 0], hR: [-0.24, -0.04, 0.3], hL: [0.24, -0.14, 0.2] }],
  [1.9, { nk: [-0.02, 0.9, 0.12], sp: [0, 0.1, 0] }],
  [2.4, { nk: [-0.02, 0.9, 0.12] }],
  [2.8, { nk: [-0.02, -0.9, -0.12], sp: [0, -0.1, 0] }],
  [3.3, { nk: [-0.02, -0.9, -0.12], sp: [0, -0.1, 0], hL: [0.25, -0.16, 0.16] }],
  [3.8, { nk: [0, 0, 0], sp: [0.03, 0, 0], hR: [-0.28, -0.12, 0.24] }],
  [5.1, { nk: [0, 0, 0.03] }],
  // Up there he turns like a periscope.
  [6.7, { nk: [0.02, -0.5, -0.03] }],
  [7.5, { nk: [0.02, -4.3, 0.02], sp: [-0.02, 0, 0] }],
  [9.05, { nk: [0.02, -4.4, 0.02] }],
  [9.25, { nk: [0.16, -4.4, 0.02] }],
  [9.45, { nk: [0.02, -4.4, 0.02] }],
  [9.95, { nk: [0.02, 0.3, 0] }],
  [10.5, { nk: [0.02, 0.3, 0] }],
  [11.9, { nk: [0, 0, 0], sp: [0.04, 0, 0] }],
  [12.6, { nk: [0.04, 0, 0], sp: [0, 0, 0], hat: 0, lift: 0 }],
  [13.2, { nk: [-0.12, -0.3, 0.1], hat: 0 }],
  [13.8, { nk: [-0.12, 0.26, -0.1], hat: 1, lift: 0 }],
  [14.3, { nk: [-0.04, 0.16, -0.06], hat: 1, lift: 0.085 }],
  [15.4, { nk: [-0.02, 0, 0], hat: 1, lift: 0.08 }],
  [17, { nk: [0.02, 0, 0], hat: 1, lift: 0.08 }],
  [17.35, { nk: [0.08, 0, 0], hat: 1, lift: 0 }],
  [17.9, { nk: [0.02, 0, 0], hat: 0, lift: 0, hR: [-0.28, -0.12, 0.24] }],
  [19.1, { nk: [0, 0, 0] }],
  [19.6, { nk: [0, 0.3, 0.05] }],
]);

/**
 * Sorted by time, and a face lasts until the next entry. The short shut ones are blinks: from 2.55
 * to 2.65 is a tenth of a second.
 */
const looks: readonly (readonly [t: number, face: FaceName])[] = [
  [0, 'calm'],
  [1.15, 'lens'],
  [1.7, 'hearsRight'],
  [2.55, 'shut'],
  [2.65, 'hears'],
  [3.45, 'calm'],
  [3.8, 'up'],
  [6.9, 'lens'],
  [9.6, 'shut'],
  [9.75, 'lens'],
  [10.8, 'wide'],
  [12.15, 'shut'],
  [12.4, 'lens'],
  [13, 'thinkLeft'],
  [13.55, 'shut'],
  [13.65, 'think'],
  [14.7, 'shut'],
  [14.82, 'lens'],
  [17.05, 'calm'],
  [18, 'shut'],
  [18.12, 'calm'],
  [19.15, 'hearsRight'],
];

/**
 * Speech goes before the table: an opening of 0.5 gives say2, whatever look is due.
 */
export function faceAt(t: number): FaceName {
  const { open } = mouthOf(speech, 'blunth', t);
  if (open > 0.08) return open > 0.62 ? 'say3' : open > 0.32 ? 'say2' : 'say1';
  // Needs the rows in order and the first one at 0; a negative t would find no row and throw.
  return looks.findLast(([from]) => from <= t)![1];
}

/** His place in the yard: near enough to the sheds to hear them. */
const yard = { x: 0, z: -4.6 };
/**
 * Legs at 98.5 percent of their length plus the ankle's height, 0.866 in all. The missing bit
 * keeps the knees from locking straight.
 */
const hips = (D.thigh + D.shin) * 0.985 + 0.078;

/** Down there nothing has changed: he stands as he stood. */
export function workerAt(t: number): WorkerSolved {
  const { nk, sp, hR, hL, hat, lift } = doing(t);
  const breath = Math.sin(t * 1.9);
  const stretch = neckAt(t);
  // A long neck sways, and a hat that is hit from above jumps.
  const sway = 0.05 * clamp(stretch) * Math.sin(t * 2.3);
  // Starts as the head comes back down. The absolute value makes the hat jump up at each swing and
  // not sink into the head, and before 12.02 the factor is 0.
  const bump = 0.05 * Math.abs(ring(t, 12.02, 2.2, 6)) * (t > 12.02 ? 1 : 0);
  // The targets of the feet do not depend on t, so the boots stand still while the hips sway above
  // them and dip with the blow.
  const pose: WorkerPose = {
    p: [yard.x + 0.012 * Math.sin(t * 0.8), hips - 0.012 - 0.02 * ring(t, 12.05, 2, 6), yard.z],
    yaw: 0.06,
    sp: V3.add(sp, [0.012 * breath, 0, 0]),
    nk: V3.add(nk, [0.4 * sway, 0, sway]),
    hR: V3.add(hR, [0, 0.006 * breath, 0]),
    hL: V3.add(hL, [0, 0.006 * breath, 0]),
    eR: [-0.8, -0.5, -0.4],
    eL: [0.8, -0.5, -0.4],
    fLw: [yard.x + 0.14, 0.078, yard.z + 0.02],
    fRw: [yard.x - 0.14, 0.078, yard.z],
    kL: [0.25, 0, 1],
    kR: [-0.25, 0, 1],
    neckStretch: stretch,
    hatLift: lift + bump,
  };
  // Where the brim is becomes known only by solving, so the pose is solved once with a free arm
  // and again with the wrist led to the hat.
  if (hat > 0) {
    const free = solve(pose);
    const brim = M4.point(free.hat, [0.17, 0.0, 0.05]);
    // Starting from the free wrist, the hand leaves its place without a jump. At hat 1 it is on
    // the brim and follows each lift.
    pose.hLw = V3.lerp(free.pts.wristL, brim, ease(hat));
    pose.eL = [1, -0.3, 0.1];
  }
  return solve(pose);
}

/** He takes his hat along: over there they know the rules. */
export function otherAt(t: number): { bones: WorkerSolved; face: FaceName } | undefined {
  const stretch = otherNeckAt(t);
  // With the neck down he is behind the sheds, and nothing needs to be solved or drawn.
  if (stretch <= 0.02) return undefined;
  // One nod between 8.8 and 9.2, deepest at 9.0. The clamp makes it 0 before and after, and the
  // first man nods back at 9.25.
  const nod = 0.3 * Math.sin(Math.PI * clamp((t - 8.8) / 0.4));
  // The switch at 17 falls while his neck is down, so the change of yaw is not seen.
  const isBack = t > 17;
  // The lift equals the stretch, so here the hat rides up with the head.
  const bones = solve({
    p: [-3.15, hips, -10.35],
    yaw: isBack ? 0.26 : 0.5 - 0.26 * ease((t - 9.8) / 0.4),
    nk: [nod, 0, 0.03 * Math.sin(t * 2)],
    neckStretch: stretch,
    hatLift: stretch,
  });
  const blinks = (t > 9.2 && t < 9.32) || (t > 19.3 && t < 19.42);
  return { bones, face: blinks ? 'shut' : isBack ? 'lens' : t < 9.2 ? 'wide' : 'lens' };
}

// ── One shot ──

const path = curve(
  [
    [0, 0.5, 1.42, 3.1, -0.05, 1.3, 0, 36],
    [3.5, 0.45, 1.42, 2.95, -0.05, 1.32, 0, 36],
    [5.1, 0.9, 1.6, 5.4, -0.2, 2.1, 0, 42],
    [6.5, 1.1, 2.6, 6, -0.3, 3, 0, 40],
    [7.6, 1, 4.1, 5.2, -0.5, 4.36, 0, 20],
    [8.4, 1, 4.2, 5, -0.5, 4.38, 0, 16.5],
    [10.4, 1, 4.2, 4.9, -0.5, 4.4, 0, 16],
    [11.2, 0.9, 2.8, 5.2, -0.2, 2.9, 0, 34],
    [12.1, 0.7, 1.6, 4, -0.08, 1.5, 0, 38],
    [13, 0.42, 1.45, 2.8, -0.05, 1.36, 0, 36],
    [17, 0.36, 1.46, 2.4, -0.05, 1.42, 0, 36],
    [18.5, 0.8, 1.5, 3.7, -0.62, 1.88, 0, 42],
    [20, 0.82, 1.5, 3.75, -0.64, 1.9, 0, 42],
  ],
  0.8,
);
/** From in front of him up to where his head has gone, and back: one camera, one breath. */
export function cameraAt(t: number): Placed {
  // A row holds the eye, the point looked at and the angle of view. x and z count from his place
  // in the yard, heights from the ground: the first row puts the eye at 0.5, 1.42, -1.5.
  const [ex, ey, ez, ax, ay, az, fov] = path(t) as [number, number, number, number, number, number, number];
  return hold([yard.x + ex, ey, yard.z + ez], [yard.x + ax, ay, yard.z + az], fov);
}
