/*
 * Works out how the figures of the clip stand, walk and dance at a given moment. Walk, crossed,
 * robot, clubGroove and cuffed write into the pose they receive and hand it back, while sit
 * returns a copy. The group functions choose places, run poses through these helpers and wrap the
 * results with actor. Order counts where they are combined, because walk fills in arms only if
 * none are set, and clubGroove adds its bounce to the lift already there.
 */
import { lerp } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { hash } from '#kits/films/tracks.ts';
import { clamp } from '#lib/numbers.ts';
import { hand } from '../kit/cast/acting.ts';
import { Ferrask } from '../kit/cast/arm.ts';
import type { CastActor, CastPose } from '../kit/cast/types.ts';
import { DANCER_LOOKS } from './cast.ts';
import { beatAt } from './shots.ts';

const { abs, atan2, cos, floor, hypot, PI, sin } = Math;
type Spot = readonly [x: number, z: number];

/**
 * Whatever stands in more is spread last and wins over the first three arguments.
 */
export const actor = (id: string, form: string, pose: CastPose, more: Partial<CastActor> = {}): CastActor => ({
  id,
  form,
  pose,
  ...more,
});

/** On something as high as a chair. */
export const sit = (pose: CastPose): CastPose => ({
  ...pose,
  hipL: [1.48, 0, 0.05],
  hipR: [1.48, 0, 0.05],
  knL: [1.48, 0, 0],
  knR: [1.48, 0, 0],
});

/** Steps by the distance gone, so that feet do not slide. */
export function walk(pose: CastPose, far: number, k = 1): CastPose {
  // Half a cycle for every 0.68 gone: at 0.34 the sine is 1 and the left leg is furthest forward,
  // at 1.02 the right one.
  const stride = (far / 0.68) * PI;
  const s = sin(stride);
  pose.hipL = [0.42 * s * k, 0, 0.02];
  pose.hipR = [-0.42 * s * k, 0, 0.02];
  // The cosine is positive while the left leg swings forward, so the knee bends on the way and not
  // when the foot carries. The right leg uses the opposite sign.
  pose.knL = [(0.12 + 0.4 * Math.max(0, cos(stride))) * k, 0, 0];
  pose.knR = [(0.12 + 0.4 * Math.max(0, -cos(stride))) * k, 0, 0];
  // Arms and hair are set only where the pose has none, so a pose made by cuffed keeps its hands
  // behind the back.
  pose.shL ??= [-0.35 * s * k, 0, 0.08];
  pose.shR ??= [0.35 * s * k, 0, 0.08];
  pose.elL ??= [0.3, 0, 0];
  pose.elR ??= [0.3, 0, 0];
  pose.hair ??= 0.15 * s;
  return pose;
}

/** Arms crossed before the chest. */
export function crossed(pose: CastPose, form: string): CastPose {
  // The two targets differ by 0.03 in height and depth, so the hands do not meet in one point.
  hand(pose, form, 'R', 'folded', [0.12, 0.27, 0.16]);
  hand(pose, form, 'L', 'folded', [-0.12, 0.24, 0.13]);
  pose.grips = 'fist';
  return pose;
}

const arms = [
  [1.57, 0, 0, 1.57],
  [0, 0, 1.57, 1.57],
  [1.57, 0, 0, 0],
  [0, 0, 1.57, 0],
] as const;
/** Four positions of the arms, one a beat. */
export function robot(pose: CastPose, beat: number, i: number): CastPose {
  // The second remainder keeps the step within 0 to 3 for beats below zero: at beat -0.5 the floor
  // is -1, and -1 + 4 gives 3.
  const step = (((floor(beat) + i) % 4) + 4) % 4;
  Ferrask.setArm(pose, 'L', arms[step]!);
  // Two entries further on than the left arm, so the two never take the same row on one beat.
  Ferrask.setArm(pose, 'R', arms[(step + 2) % 4]!);
  pose.neck = [0, step % 2 ? 0.4 : -0.4, 0];
  const knee = step % 2 ? 0.3 : 0;
  Object.assign(pose, { knL: [knee, 0, 0], knR: [knee, 0, 0], hipL: [knee / 2, 0, 0], hipR: [knee / 2, 0, 0] });
  return pose;
}

export function clubGroove(pose: CastPose, beat: number, _t: number, a: number): CastPose {
  // One swing lasts two beats: at 0.5 the left leg is lifted, at 1.5 the right. The twist of the
  // spine takes four. The factor a scales the movement, but the arms stay raised even at 0.
  const sw = sin(PI * beat);
  pose.spine = [0, 0.18 * sin((PI * beat) / 2) * a, 0.14 * sw * a];
  const [left, right] = [Math.max(0, sw) * a, Math.max(0, -sw) * a];
  pose.hipL = [0.16 * left, 0, 0.04];
  pose.hipR = [0.16 * right, 0, 0.04];
  pose.knL = [0.32 * left, 0, 0];
  pose.knR = [0.32 * right, 0, 0];
  pose.shR = [2.3 + 0.4 * sw * a, 0, -0.35];
  pose.shL = [1.3 + 0.6 * sin(PI * beat + 1) * a, 0.75, 0];
  pose.elL = [0.7, 0, 0];
  pose.elR = [0.45, 0, 0];
  pose.hair = 0.3 * sw * a;
  // Added to the lift the pose came with, so dancers on a raised floor bounce from there.
  pose.lift = (pose.lift ?? 0) + 0.04 * abs(sw) * a;
  return pose;
}

export interface DancersOptions {
  avoid?: readonly Spot[];
  /** How near to an avoided point nobody stands. */
  gap?: number;
  /** Draws them towards a point. */
  close?: Spot;
  /** Towards a point; any way when left out. */
  facing?: Spot;
  /**
   * Height of the ground, passed on as the lift of each pose.
   */
  floor?: number;
  amount?: number;
}
/** So many find a place in a box: x from, x to, z from, z to. */
export function dancers(
  n: number,
  [x0, x1, z0, z1]: readonly [number, number, number, number],
  seed: number,
  t: number,
  { avoid = [], gap = 0.9, close, facing, floor: ground = 0, amount = 1 }: DancersOptions = {},
): CastActor[] {
  const found: CastActor[] = [];
  const beat = beatAt(t);
  // At most eight tries for each dancer wanted. In a tight box the result may therefore be shorter
  // than n.
  for (let tried = 0; tried < 8 * n && found.length < n; tried++) {
    // Depends on the seed and the try, not on the time, so the dancers keep their places from
    // frame to frame.
    const k = seed * 31 + tried;
    let [x, z] = [lerp(x0, x1, hash(k, seed)), lerp(z0, z1, hash(k, seed + 5))];
    // Both coordinates use the same share, which pulls along the straight line to the point. The
    // distance checks follow, because pulling brings people nearer to each other.
    if (close) [x, z] = [lerp(x, close[0], 0.45 * hash(k, 7)), lerp(z, close[1], 0.45 * hash(k, 7))];
    if (avoid.some(([ax, az]) => hypot(x - ax, z - az) < gap)) continue;
    if (found.some(({ pose }) => hypot(x - pose.x!, z - pose.z!) < 0.8)) continue;
    // Steps of five go through all looks before one returns, as long as their number is not a
    // multiple of five.
    const index = (found.length * 5 + seed) % DANCER_LOOKS.length;
    // An angle of 0 looks along +z, hence x before z in atan2. Up to 0.2 radians either way keep
    // the group from looking drilled.
    const ry = facing ? atan2(facing[0] - x, facing[1] - z) + (hash(k, 3) - 0.5) * 0.4 : hash(k, seed + 2) * 2 * PI;
    const late = hash(k, 4) * 0.3;
    const pose = clubGroove(
      { x, z, ry, lift: ground, face: found.length % 3 ? 'beam' : 'laugh' },
      beat - late,
      t,
      amount,
    );
    pose.blink = blinkAt(t, k);
    found.push(actor(`dn${index}`, `dancer${index}`, pose, { stick: index }));
  }
  return found;
}

/** Dancers who all look at one point. */
export function audience(
  n: number,
  box: readonly [number, number, number, number],
  seed: number,
  t: number,
  { cheer = false, facing = [0, -8], ...options }: DancersOptions & { cheer?: boolean } = {},
): CastActor[] {
  // The caller's options come last and may replace the amount of 0.6.
  const people = dancers(n, box, seed, t, { facing, amount: 0.6, ...options });
  if (cheer)
    people.forEach(({ pose }, k) => {
      // Each person is 0.13 beats ahead of the one before, so the cheering runs through the group.
      // These arms overwrite those of the groove.
      const up = abs(sin(PI * (beatAt(t) + 0.13 * k)));
      for (const side of ['L', 'R'] as const) {
        pose[`sh${side}`] = [2.7, 0, -0.08 - 0.15 * up];
        pose[`el${side}`] = [0.5 * (1 - up), 0, 0];
      }
    });
  return people;
}

/** Passengers; with a glance they all look at the same thing twice in a bar. */
export function students(t: number, seats: readonly Spot[], glance = 0): CastActor[] {
  const turn = cos(PI * (beatAt(t) % 2)) ** 6 * glance;
  return seats.map(([x, z], index) =>
    actor(
      `s${index}`,
      `crowd${index * 2 + 1}`,
      sit({
        x,
        z,
        ry: PI,
        lift: 0.02,
        neck: [0.06, (x > 0 ? 1 : -1) * turn, 0],
        face: ['calm', 'sleep', 'smile', 'tired'][index % 4]!,
        blink: blinkAt(t, index),
      }),
    ),
  );
}

/** Hands behind the back. */
export function cuffed(pose: CastPose): CastPose {
  for (const side of ['L', 'R'] as const) {
    pose[`sh${side}`] = [-0.55, 0.35, -0.05];
    pose[`el${side}`] = [0.55, 0, 0];
  }
  return pose;
}

/** One leads, one is led, two see to it. They walk to −z by `far` metres. */
export function escortGroup(t: number, x: number, z: number, ry: number, far: number, face = 'scared'): CastActor[] {
  const [s, c] = [sin(ry), cos(ry)];
  // Turns a place in the group, so far behind the leader and so far aside, into room coordinates.
  // With ry = PI, far = 2 and back = 0.95 it gives z - 1.05.
  const at = (back: number, aside: number) => ({
    x: x + s * (far - back) + c * aside,
    z: z + c * (far - back) - s * aside,
    ry,
  });
  // Whoever stands has both feet under him.
  const k = far > 0 ? 1 : 0;
  // Cuffed runs before walk, which would otherwise give him swinging arms.
  const boy = cuffed({ ...at(0.95, 0), face, neck: [0.05, 0.35 * sin(t * 2.2), 0], blink: blinkAt(t, 3) });
  const ranger: CastPose = { ...at(0, 0), face: 'blank', blink: blinkAt(t, 8) };
  // The extra 0.2 and 0.34 shift only the phase of the steps, not the places, so the group does
  // not march in step.
  return [
    actor('ondrea', 'ondreaRanger', walk(ranger, far, k), {
      props: [{ id: 'blaster', part: 'foreR', at: [0, -0.3, 0.03], rot: [1.5, 0, 0] }],
    }),
    actor('wendrel', 'wendrelHoodie', walk(boy, far + 0.2, k)),
    actor('g1', 'gynoid', walk({ ...at(1.35, 0.55) }, far, k)),
    actor('g2', 'gynoid', walk({ ...at(1.55, -0.6) }, far + 0.34, k)),
  ];
}

export const share = clamp;
