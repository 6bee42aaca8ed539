/*
 * Maps camera names to functions that describe one frame of a stage shot: who is there, where the
 * eye stands, what it looks at and how wide it sees. worldFor picks an entry by the shot's camera
 * and passes the time t and the shot's progress u. The camera moves with u, while the band plays
 * by t. Views that onStage can't express are written out, because they add students, roll, easing
 * or changed poses.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { blinkAt } from '#kits/films/song.ts';
import { drift } from '#kits/films/tracks.ts';
import { hand, handTo } from '../../kit/cast/acting.ts';
import type { CastActor, CastPose } from '../../kit/cast/types.ts';
import { band, type Mood } from '../band.ts';
import { students } from '../people.ts';
import { bar, song } from '../shots.ts';
import { inModes, type Shoot } from './view.ts';

const { PI, sin } = Math;

/** The band alone; `mood` is the singer's. */
const onStage =
  (from: readonly number[], to: readonly number[], fov: number, mood?: Mood): Shoot =>
  (t, u) => ({
    cast: band(t, mood),
    eye: drift(from.slice(0, 3), to.slice(0, 3), u),
    at: drift(from.slice(3), to.slice(3), u),
    fov,
    hasShadows: true,
  });

/** What one sees on the stage, and from it. */
export const stageViews: Readonly<Record<string, Shoot>> = {
  sticks: onStage([0.75, 1.62, -0.9, 0, 1.38, -2.4], [0.55, 1.6, -1.2, 0, 1.4, -2.4], 44),
  trio: onStage([-0.9, 0.42, 2.9, 0, 1.12, -1.1], [0.9, 0.42, 2.9, 0, 1.12, -1.1], 50, 'beam'),
  trio2: onStage([1.6, 0.9, 2.3, -0.1, 1.1, -1.1], [0.9, 0.7, 2.6, -0.1, 1.1, -1.1], 50, 'grit'),
  singer: onStage([0.75, 1.32, 0.95, 0.02, 1.42, -0.6], [0.58, 1.36, 0.7, 0.02, 1.44, -0.6], 34, 'soft'),
  singer2: onStage([-0.8, 1.2, 0.9, 0, 1.42, -0.6], [-0.6, 1.3, 0.6, 0, 1.44, -0.6], 36, 'shout'),
  singerSide: onStage([-1.05, 1.5, 0.25, 0, 1.46, -0.62], [-0.95, 1.5, 0.1, 0, 1.46, -0.62], 34, 'beam'),
  low: onStage([-0.9, 0.14, 0.9, 0.02, 1.2, -0.75], [-0.45, 0.14, 1.05, 0.02, 1.2, -0.75], 58, 'shout'),
  guitarist: onStage([-2.2, 1.35, 0.75, -1.42, 1.2, -0.95], [-1.9, 1.3, 0.6, -1.42, 1.24, -0.95], 40),
  frets: onStage([-0.75, 1.35, -0.05, -1.3, 1.12, -0.9], [-0.85, 1.3, -0.15, -1.35, 1.1, -0.9], 36),
  bassist: onStage([2.2, 1.25, 0.8, 1.46, 1.15, -1], [1.9, 1.2, 0.7, 1.46, 1.2, -1], 42),
  bassHands: onStage([1.15, 1.2, -0.1, 1.55, 1.02, -0.9], [1.25, 1.15, -0.15, 1.5, 1.02, -0.9], 40),
  drums: onStage([0.2, 1.95, -0.75, 0, 1.22, -2.4], [-0.12, 1.85, -0.95, 0, 1.22, -2.4], 46),
  // Written out because onStage has no roll. As u goes from 0 to 1, the picture turns from -0.25
  // to 0.25 and the eye slides from x 0 to about 0.21.
  drumsTop: (t, u) => ({
    cast: band(t),
    eye: [0.25 * sin(u), 3.5, -1.75],
    at: [0, 1, -2.15],
    fov: 46,
    roll: lerp(-0.25, 0.25, u),
    hasShadows: true,
  }),
  pedal: onStage([0.95, 0.98, -2.85, -0.02, 0.55, -2.05], [0.85, 0.9, -2.75, -0.04, 0.53, -2.05], 40),
  // inModes pairs places and modes by position, so both lists need the same length: a fifth place
  // without a fifth mode would get undefined. Here the student at x -1.5 gets 'up' and the one at
  // -0.5 gets 'fist'.
  behind: (t, u) => ({
    cast: [
      ...band(t, 'shout'),
      ...students(
        t,
        inModes(
          [
            [-1.5, 1.5],
            [-0.5, 1.7],
            [0.6, 1.55],
            [1.6, 1.75],
          ],
          'up',
          'fist',
          'up',
          'fist',
        ),
        { seed: 4 },
      ),
    ],
    eye: drift([0.95, 2.05, -3.3], [0.55, 2.0, -3.3], u),
    at: [0, 0.65, 1.6],
    fov: 56,
    crowd: { from: 2.5 },
  }),
  behind2: (t, u) => ({
    cast: [
      ...band(t, 'shout'),
      ...students(
        t,
        inModes(
          [
            [-0.9, 1.5],
            [0.1, 1.7],
            [1.2, 1.55],
            [2.1, 1.75],
          ],
          'fist',
          'wave',
          'fist',
          'up',
        ),
        { seed: 8 },
      ),
    ],
    eye: drift([-2.3, 1.75, -2.1], [-2.2, 1.7, -1.9], u),
    at: [0.6, 0.7, 1.5],
    fov: 52,
    crowd: { from: 2.5 },
  }),
  crane: (t, u) => ({
    cast: band(t, 'beam'),
    eye: drift([3.4, 3.6, 6.4], [0.9, 2.4, 4.2], ease(u)),
    at: [0, 0.9, -1],
    fov: 44,
    crowd: { from: 1.2, to: 5.5 },
    light: { mode: 'hall', stageGlow: true },
    hasShadows: true,
  }),
  // The pose starts without shR, so handTo has to run before the shoulder is read and turned
  // below. slice(2) drops the first two of band's list, which ties this shot to the order of that
  // list.
  knob: (t, u) => {
    // "We must have misheard."
    const pose: CastPose = { x: -2.16, z: -1.78, ry: -0.35, spine: [0.42, 0, 0.1], neck: [-0.2, 0.1, 0.05] };
    // The shoulder jiggles by at most 0.03 and stops at once when u reaches 0.7; the face has
    // turned 'sly' before that, above 0.55.
    const turn = 0.03 * sin(t * 9) * (u < 0.7 ? 1 : 0);
    const one: CastActor = { id: 'ellen', form: 'ellen', pose };
    handTo(one, 'R', 'knob', [-2.52, 0.8, -1.47], 1);
    pose.shR = [pose.shR![0]! + turn, pose.shR![1]!, pose.shR![2]!];
    hand(pose, 'ellen', 'L', 'hip', [0.17, 0.02, 0.04]);
    Object.assign(pose, { grips: { R: 'pinch' }, face: u > 0.55 ? 'sly' : 'smug', blink: blinkAt(t, 2) });
    return {
      cast: [one, ...band(t).slice(2)],
      eye: drift([-2.95, 1.0, 0.25], [-2.8, 0.98, 0.0], u),
      at: [-2.42, 0.98, -1.6],
      fov: 42,
      hasShadows: true,
    };
  },

  blast: onStage([0, 0.3, 2.6, -0.2, 1.35, -1.2], [-0.2, 0.35, 3.2, -0.2, 1.2, -1.2], 56),
  solo: onStage([-2.5, 1.1, 0.7, -1.4, 1.25, -0.95], [-0.7, 1.2, 0.8, -1.45, 1.25, -0.95], 42),
  soloHands: onStage([-0.7, 1.5, -0.2, -1.32, 1.15, -0.85], [-0.95, 1.35, -0.1, -1.42, 1.12, -0.85], 38),
  soloLow: onStage([-1.9, 0.12, 0.6, -1.35, 1.35, -1], [-1.2, 0.12, 0.7, -1.4, 1.35, -1], 60),
  soloBack: (t, u) => ({
    cast: [
      ...band(t),
      ...students(
        t,
        inModes(
          [
            [-2.4, 1.5],
            [-1.4, 1.65],
            [-0.4, 1.5],
            [0.7, 1.7],
          ],
          'up',
          'wave',
          'fist',
          'up',
        ),
        { seed: 2 },
      ),
    ],
    eye: drift([-2.6, 1.75, -2.3], [-2.1, 1.7, -2.5], u),
    at: [-0.7, 0.85, 1.3],
    fov: 50,
    crowd: { from: 2.5 },
  }),

  jump: (t, u) => {
    const cast = band(t, 'shout');
    // The factors 2 and 0.5 make one leap last four times song.beat: 0 at bar(115), 1 after two
    // beats, 0 again after four. After one beat the sine is 0.707 and high about 0.76. The cut at
    // 0 must come before the power, since a negative number to the power 0.8 is NaN.
    const high = Math.max(0, sin(PI * ((t - bar(115)) / (2 * song.beat)) * 0.5)) ** 0.8;
    // slice copies the list but not the actors, so what is set here shows in cast too. The first
    // three entries of band's list are the ones who jump.
    for (const one of cast.slice(0, 3)) {
      one.pose.lift = 0.34 * high;
      // The third hip angle stays at 0.25 even when high is 0, so the legs are already apart on
      // the ground.
      Object.assign(one.pose, {
        hipL: [0.5 * high, 0, 0.25],
        hipR: [0.2 * high, 0, 0.25],
        knL: [1.2 * high, 0, 0],
        knR: [1.1 * high, 0, 0],
      });
    }
    return { cast, eye: drift([0, 0.3, 3.1], [0, 0.34, 3.5], u), at: [0, 1.2, -1], fov: 52, hasShadows: true };
  },
};
