/*
 * Poses the audience: a crowd that moves with the song, and two boys with roles of their own. All
 * movement is worked out from the time t and a seed, with nothing kept between calls, so any
 * moment can be drawn by itself. students turns a list of spots into actors, picks a form and a
 * mode for each and lets cheer write the movement into the pose. quillet and capeBoy build one
 * actor each and share folded for their arms. The beat and the energy come from song and music.
 */
import { blinkAt } from '#kits/films/song.ts';
import { hand } from '../kit/cast/acting.ts';
import { Ferrask } from '../kit/cast/arm.ts';
import type { CastActor, CastPose } from '../kit/cast/types.ts';
import { STUDENTS } from './cast.ts';
import { music, song } from './shots.ts';

const { PI, sin } = Math;

/** The hall lies so far below the stage. */
export const FLOOR = -1.05;

export type Cheer = 'up' | 'fist' | 'wave' | 'clap' | 'still';
/**
 * Repeated entries make a mode more frequent. students picks with % 6 here and % 4 below, so those
 * numbers have to follow the lengths of the lists.
 */
const loudModes = ['up', 'fist', 'wave', 'up', 'clap', 'fist'] as const;
const calmModes = ['clap', 'still', 'fist', 'still'] as const;

/** How somebody in a crowd is moved by a song; each is a little late in his own way. */
export function cheer(pose: CastPose, form: string, mode: Cheer, t: number, seed: number): CastPose {
  // A delay from 0 to just under 0.3 beats, fixed by the seed: seed 3 gives 0.39 % 0.3, which is
  // 0.09.
  const late = (seed * 0.13) % 0.3;
  const e = music.energyAt(t);
  const up = song.bob(t, late);
  const hop = mode === 'still' ? 0.015 : 0.07 * e;
  // Adds to the lift the caller has set, so the height of the floor is kept. The absolute sine
  // touches zero once a beat, which makes one hop per beat.
  pose.lift = (pose.lift ?? 0) + hop * Math.abs(sin(PI * (song.beatAt(t) - late)));
  pose.knL = [0.14 * up, 0, 0];
  pose.knR = [0.14 * up, 0, 0];
  pose.hipL = [0.07 * up, 0, 0.04];
  pose.hipR = [0.07 * up, 0, 0.04];
  pose.hair = 0.2 * sin(PI * song.beatAt(t) + seed);
  if (mode === 'up') {
    for (const side of ['L', 'R'] as const) {
      pose[`sh${side}`] = [2.55 + 0.25 * up, 0, -0.2];
      pose[`el${side}`] = [0.55 - 0.35 * up, 0, 0];
    }
    Object.assign(pose, { grips: 'spread', face: 'laugh' });
  } else if (mode === 'fist') {
    // Odd seeds raise the left fist, even ones the right; the other arm stays as the caller left
    // it.
    const side = seed % 2 ? 'L' : 'R';
    pose[`sh${side}`] = [2.3 + 0.5 * up, 0, -0.1];
    pose[`el${side}`] = [1.1 - 0.9 * up, 0, 0];
    Object.assign(pose, { grips: { [side]: 'fist' }, face: up > 0.5 ? 'shout' : 'beam' });
  } else if (mode === 'wave') {
    // Halving the angle makes one swing to both sides last four beats. The opposite signs of k
    // make both arms lean the same way.
    const sway = sin((PI * (song.beatAt(t) - late)) / 2);
    for (const [side, k] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      pose[`sh${side}`] = [2.75, 0, -0.12 + 0.3 * k * sway];
      pose[`el${side}`] = [0.2, 0, 0];
    }
    pose.spine = [0, 0, 0.08 * sway];
    Object.assign(pose, { grips: 'open', face: 'beam' });
  } else if (mode === 'clap') {
    const apart = 0.02 + 0.16 * (1 - up);
    const [wide, near] = [0.18, 0.025];
    for (const [side, k] of [
      ['L', 1],
      ['R', -1],
    ] as const) {
      const [a, b] = [
        Ferrask.arm(form, side, 'clapNear', [near * k, 0.38, 0.27]),
        Ferrask.arm(form, side, 'clapWide', [wide * k, 0.36, 0.25]),
      ];
      // Comes to 1 - up: at the top of the bob the palms are at the near position, at the bottom
      // at the wide one. Only these two positions are solved for, and the joint angles between
      // them are blended.
      const share = (apart - 0.02) / 0.16;
      Ferrask.setArm(
        pose,
        side,
        a.map((angle, at) => angle + (b[at]! - angle) * share),
      );
    }
    Object.assign(pose, { grips: 'flat', face: 'happy' });
  } else pose.face = 'smile';
  return pose;
}

export type Spot = readonly [x: number, z: number, yaw?: number, mode?: Cheer];

/** `low`: those right before the lens go down a little, or one would see nothing but them. */
export function students(
  t: number,
  spots: readonly Spot[],
  { seed: first = 0, at, low = 0 }: { seed?: number; at?: number; low?: number } = {},
): CastActor[] {
  // With `at` the energy is read at one fixed moment, so nobody changes mode during a shot.
  // Without it the whole group switches when the energy crosses 0.8.
  const isLoud = music.energyAt(at ?? t) > 0.8;
  return spots.map(([x, z, yaw = PI, own], index) => {
    const seed = index + first;
    // A mode given with the spot wins over the drawn one. Seven leaves 1 when divided by 6, and
    // five leaves 1 by 4, so neighbours take successive entries: seeds 30 and 31 get 'up' and
    // 'fist' when it is loud.
    const mode = own ?? (isLoud ? loudModes[(seed * 7) % 6]! : calmModes[(seed * 5) % 4]!);
    const form = STUDENTS[(seed * 5 + 1) % STUDENTS.length]!;
    const pose = cheer(
      { x, z, ry: yaw, lift: FLOOR - low, neck: [-0.12, 0, 0], blink: blinkAt(t, seed) },
      form,
      mode,
      t,
      seed,
    );
    // The id counts from s0 in each call whatever the seed, so one cast can hold the result of
    // only one call.
    return { id: `s${index}`, form, pose };
  });
}

/** The one finger: it is down on every half beat, whatever its owner thinks. */
export const tapAt = (t: number): number => song.bob(t, 0.5) ** 4;

export function folded(pose: CastPose, form: string, z = 0): CastPose {
  // The right hand goes to the side of the left one and the other way round, which crosses the
  // arms. z moves both forward and is part of the name given to hand, so different depths have
  // different names.
  hand(pose, form, 'R', `folded ${z}`, [0.12, 0.27, 0.15 + z]);
  hand(pose, form, 'L', `folded ${z}`, [-0.12, 0.24, 0.12 + z]);
  pose.grips = 'fist';
  return pose;
}

export function quillet(t: number, x: number, z: number, ry: number, mode: 'arms' | 'watch' = 'watch'): CastActor {
  const pose: CastPose = { x, z, ry, lift: FLOOR, neck: [-0.2, 0, 0], blink: blinkAt(t, 0.33) };
  const actor: CastActor = { id: 'quillet', form: 'quillet', pose };
  if (mode === 'arms') {
    folded(pose, 'quillet');
    pose.face = 'smug';
    pose.neck = [-0.12, 0.05, 0.04];
    // The tapping finger is a prop on the right forearm, since the hand itself is a fist. The
    // fourth power in tapAt keeps it still until late in the bob: a bob of 0.5 gives only 0.06 of
    // the full turn.
    actor.props = [{ id: 'finger', part: 'foreR', at: [0.016, -0.305, 0.012], rot: [-0.9 * tapAt(t), 0, 0.2] }];
  } else {
    pose.face = 'surprised';
    pose.shL = [0.1, 0, 0.12];
    pose.shR = [0.1, 0, 0.12];
  }
  return actor;
}

export function capeBoy(t: number, x: number, z: number): CastActor {
  const pose: CastPose = {
    x,
    z,
    ry: PI - 0.15,
    lift: FLOOR,
    neck: [-0.18, -0.1, 0],
    face: 'smile',
    blink: blinkAt(t, 0.81),
  };
  return { id: 'cape', form: 'capeBoy', pose: folded(pose, 'capeBoy', 0.01) };
}
