// People in the ambush, on the mushroom, by the garage and on the low wall; and what is pinned to the board.
import { GlimmetPose } from '../kit/cast-pose.ts';
import {
  type Actor,
  armed,
  type CastFace,
  type Fields,
  type Point,
  type SceneProp,
  talk,
  V3,
  zp,
  zpose,
  zprop,
} from './scene.ts';

const { stand, sitFloor, prone, airborne } = GlimmetPose;

/**
 * The time plays no part. Each call makes a new list, so adding to one leaves the next as it was.
 */
export const ambushBase = (_t: number): SceneProp[] => [
  zprop('ambush', 'blueWall', -6.5, 0, -1.5, { yaw: Math.PI / 2 }),
  zprop('ambush', 'yellowWall', 1.6, 0, -0.4),
  zprop('ambush', 'van', -7.5, 0, -8.5, { yaw: Math.PI / 2, tex: 'vanSide' }),
  zprop('ambush', 'cone', 2.3, 0, 3.4, { s: 2.2 }),
  zprop('ambush', 'cone', -2.4, 0, -4.2),
  zprop('ambush', 'cone', 4.8, 0, -5.6),
];

/**
 * Starts from the usual seat on the floor and pulls both feet back by 0.35, with the knees
 * pointing up and forward. Whatever extra names replaces the field as a whole: a given face or
 * pose is not mixed with the one here.
 */
export function sittingTinkrel(_t: number, extra: Fields = {}): Actor {
  const pose = sitFloor('tinkrel', 1.7, 0.4, 0.15, { splay: 0.2, hL: [0.2, 0, 0.45], hR: [-0.2, 0, 0.45] });
  const back = [0, 0, -0.35];
  return {
    cls: 'tinkrel',
    team: 'tarq',
    hat: 'hardhat',
    eyewear: 'shades',
    face: { mouth: 'shut' },
    pose: zpose('ambush', {
      ...pose,
      fLw: V3.add(pose.fLw!, back),
      fRw: V3.add(pose.fRw!, back),
      kL: [0.2, 1, 0.5],
      kR: [-0.2, 1, 0.5],
    }),
    ...extra,
  };
}

export const capFarsel = (_t: number): Actor => ({
  cls: 'farsel',
  team: 'red',
  eyewear: 'aviators',
  gun: 'rifle',
  gunOpts: { pitch: 1.2, off: [0, 0.35, -0.12] },
  pose: zpose(
    'mush',
    prone('farsel', 0.4, 0.6, -2.4, { y: 3.72, nk: [-0.9, 0, 0], hR: [-0.12, 0.4, 0.05], hL: [0.12, 0.62, 0] }),
  ),
});

/**
 * The stance is worked out first, then the left foot alone is moved by 0.32 to the side and 0.18
 * in depth. This relies on stand having filled in fLw.
 */
export function leanHulmar(_t: number): Actor {
  const pose = stand('hulmar', 0, -2.55, 0, {
    sp: [-0.12, 0, 0],
    nk: [0.12, 0, 0],
    spread: -0.05,
    hL: [-0.08, 0.06, 0.32],
    hR: [0.08, 0.1, 0.32],
  });
  return {
    cls: 'hulmar',
    team: 'tarq',
    grips: { L: 'fist', R: 'fist' },
    face: { mouth: 'shut', eyes: 'half' },
    pose: zpose('coin', { ...pose, fLw: V3.add(pose.fLw!, [-0.32, 0, 0.18]) }),
  };
}

/**
 * The direction [0, -1, 0.15] points nearly straight down and turns him over. The yaw goes into
 * the other direction alone: 0 gives +z and a quarter turn gives +x.
 */
export const upsideSalvik = (x: number, z: number, yaw: number): Actor =>
  armed({
    cls: 'salvik',
    team: 'tarq',
    gun: 'mendrel',
    face: { mouth: 'o', eyes: 'wide' },
    pose: zpose(
      'coin',
      airborne('salvik', [x, 0.95, z], [0, -1, 0.15], [Math.sin(yaw), 0, Math.cos(yaw)], {
        hL: [0.3, -0.25, 0.1],
        hR: [-0.3, -0.25, 0.1],
        fL: [0.14, -0.86, 0.05],
        fR: [-0.14, -0.86, 0.05],
      }),
    ),
  });

export const grabHulmar = (_t: number, extra: Fields = {}): Actor => ({
  cls: 'hulmar',
  team: 'tarq',
  grips: { L: 'grip', R: 'grip' },
  face: { mouth: 'grin', open: 0.5 },
  pose: zpose(
    'coin',
    stand('hulmar', -0.6, 0.2, -Math.PI / 2 + 0.3, { sp: [0.2, 0, 0], hL: [0.2, 0, 0.5], hR: [-0.2, 0, 0.5] }),
  ),
  ...extra,
});

/**
 * Hands and faces given here replace the defaults entirely. The lift belongs to the salvik, as his
 * height.
 */
export interface DuoOptions {
  hL?: Point;
  hR?: Point;
  point?: boolean;
  hface?: CastFace;
  lift?: number;
  mface?: CastFace;
}
/**
 * Returns the hulmar first and the salvik second, and callers count on that order. They stand 1
 * apart along x with nearly opposite yaws, so they face each other. Asking to point changes the
 * grip but not the place of the hand, which needs hR as well.
 */
export function garageDuo(t: number, { hL, hR, point, hface, lift = 0, mface }: DuoOptions = {}): [Actor, Actor] {
  return [
    {
      cls: 'hulmar',
      team: 'tarq',
      grips: { L: 'grip', R: point ? 'point' : 'fist' },
      face: hface ?? talk(t, 1.2, { mouth: 'grin' }),
      pose: zpose(
        'coin',
        stand('hulmar', 12.4, -1.6, -Math.PI / 2 + 0.2, {
          sp: [0.15, 0, 0],
          hL: hL ?? [0.35, 0.3, 0.45],
          hR: hR ?? [-0.3, -0.2, 0.2],
        }),
      ),
    },
    armed({
      cls: 'salvik',
      team: 'tarq',
      gun: 'mendrel',
      face: mface ?? { mouth: 'shut' },
      pose: zpose('coin', stand('salvik', 11.4, -1.5, Math.PI / 2 - 0.2, { y: lift })),
    }),
  ];
}

export const drapedFarsel = (): Actor => ({
  cls: 'farsel',
  team: 'red',
  eyewear: 'aviators',
  face: { eyes: 'shut', mouth: 'open', open: 0.3 },
  pose: zpose(
    'gtr',
    prone('farsel', 7.2, 3.6, Math.PI / 2 + 0.3, {
      y: 1.25,
      nk: [-1.4, 0, 0],
      tilt: -0.5,
      hR: [-0.1, 0.5, 0.45],
      hL: [0.3, 0.5, 0.35],
    }),
  ),
});

/**
 * Each entry shows once its time has passed and then stays: none at 429 exactly, one at 429.01,
 * four at 437.61. The z values differ from -0.58 to -0.53 so that overlapping sheets do not share
 * a plane; the last one hangs in front of the rest.
 */
const pinned = [
  [429, { kind: 'paper', at: [-0.95, 1.75, -0.58], tex: 'pinWas', sc: [1.2, 0.94, 1], roll: 0 }],
  [433, { kind: 'bacon', at: [-0.95, 1.72, -0.54], roll: 0.3 }],
  [435.2, { kind: 'paper', at: [-0.35, 1.7, -0.56], tex: 'pinCrab', sc: [0.78, 1.04, 1], roll: -0.06 }],
  [437.6, { kind: 'paper', at: [-0.7, 1.55, -0.53], tex: 'pinSheep', sc: [1.05, 0.82, 1], roll: 0.05 }],
] as const satisfies readonly (readonly [after: number, prop: SceneProp])[];
/** How it all hangs together. */
export const pins = (t: number): SceneProp[] => pinned.filter(([after]) => t > after).map(([, prop]) => prop);
/**
 * Passed on from the scene helpers, so it can be imported along with the people and pins.
 */
export { zp };
