// What the timeline is written with: his face, how he stands, sits, runs, holds and drinks, and who comes to see him.
import { mouthOf } from '#kits/films/speech.ts';
import { curve, pulse } from '#kits/films/tracks.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { GlimmetPose } from '../kit/cast-pose.ts';
import { GRIPS } from '../kit/grennik-launcher.ts';
import { grennikHeight, VossikGrennik } from '../kit/heroes/grennik.ts';
import { VossikHulmar } from '../kit/heroes/hulmar.ts';
import { clamp, ease, type Hands, handOn, heroState, talking, track } from '../kit/stage.ts';
import type { Actor, ClassId, Hand, HeroFace, HeroState, Point, PoseRecord } from '../kit/types.ts';
import type { Gib, Piece, Pipe } from './effects.ts';
import { speech } from './script.ts';

/**
 * The two matrices place a weapon in the world. armed fills exactly one of them, so a state
 * without either shows him with empty hands or with something else in them.
 */
export interface Grennik extends HeroState {
  launcher?: Matrix;
  sticky?: Matrix;
}
/**
 * Each side has its sign along leftOf: the left is +1, the right is -1. The letters also build
 * property names such as fLw and liftR, so they must match the keys of the pose and of Feet.
 */
const sides = [
  ['L', 1],
  ['R', -1],
] as const;
/**
 * Yaw 0 looks along +z and a quarter turn looks along +x. leftOf is square to it, so at yaw 0 his
 * left is +x.
 */
const aheadOf = (yaw: number): V => [Math.sin(yaw), 0, Math.cos(yaw)];
const leftOf = (yaw: number): V => [Math.cos(yaw), 0, -Math.sin(yaw)];

// ── Face ──

const calm: HeroFace = { lidU: 0.55, lidL: 0.3 };
/** He is sure of himself. Only one question makes him think. */
const FACE = track<HeroFace>(
  [
    [0, { ...calm, browDown: 0.2, smileL: 0.3 }],
    [4.9, { ...calm, browUp: 0.4, look: [-0.7, -0.3] }],
    [6.6, { browUp: 0.7, smileL: 0.9, smileR: 0.35, lidU: 0.6, lidL: 0.2 }, 0.2],
    [8.2, { browDown: 0.6, press: 0.5, lidU: 0.4, lidL: 0.15, look: [0, -0.8] }],
    [10.1, { browDown: 0.3, browUp: 0.3, lidU: 0.6, look: [0.5, -0.5] }],
    [10.95, { browUp: 0.9, smile: 0.5, lidU: 0.6, lidL: 0.25 }, 0.15],
    [13, { browUp: 0.5, press: 0.4, lidU: 0.5, look: [0.2, -0.5] }],
    [14.8, { browUp: 0.5, smileL: 1, smileR: 0.6, wide: 0.2, lidU: 0.5, lidL: 0.1, look: [0, 0] }, 0.2],
    [16.3, { browInUp: 0.5, round: 0.4, lidU: 0.85, lidL: 0.4, look: [0.3, -0.8] }, 0.2],
    [18.7, { browDown: 0.8, wide: 0.4, jaw: 0.2, lidU: 0.8 }, 0.1],
    [19.5, { browUp: 1, wide: 0.7, jaw: 0.9, lidU: 1.1, lidL: 0.7 }, 0.15],
    [20.8, { browInUp: 0.7, frown: 0.4, lidU: 0.7, look: [0.6, 0.3] }, 0.2],
    [22.4, { browDown: 0.4, press: 0.4, lidU: 0.65, look: [0.8, 0.2] }],
    [22.95, { browUp: 0.5, smileL: 0.7, lidU: 0.55, lidL: 0.2, look: [0, 0] }, 0.2],
    [24.2, { browDown: 0.5, lidU: 0.6, look: [-0.6, -0.2] }],
    [25.4, { browInUp: 0.9, frown: 0.3, lidU: 0.8, lidL: 0.4, look: [-0.8, 0.4] }, 0.4],
    [26.7, { browInUp: 1, frown: 0.6, lidU: 0.5, lidL: 0.3, look: [0, -0.2] }, 0.3],
    [28.2, { browUp: 0.3, press: 0.3, lidU: 0.5, look: [0, -0.7] }],
    [29.7, { browUp: 1, round: 0.3, lidU: 1, lidL: 0.5, look: [0, 1] }, 0.12],
    [30, { browUp: 0.8, smileL: 0.9, smileR: 0.4, lidU: 0.8, look: [0, 0.9] }, 0.2],
    [32.3, { browDown: 0.9, wide: 0.5, lidU: 0.5 }],
    [35.3, { ...calm, browUp: 0.3, look: [0, 0.5] }],
    [39.2, { browDown: 0.5, lidU: 0.7, lidL: 0.2, look: [0, 0.8] }],
    [42.3, { browInUp: 0.8, lidU: 1, lidL: 0.6, look: [0, 0.9] }],
    [43.4, { ...calm, browUp: 0.8, smile: 0.5, lidU: 0.5 }, 0.2],
    [44.6, { browDown: 0.5, smileL: 0.6, lidU: 0.45, look: [0.4, -0.6] }],
    [50.2, { browDown: 0.3, frown: 0.3, lidU: 0.6, look: [-0.6, -0.3] }],
    [52.8, { browUp: 0.9, smileL: 0.6, smileR: 0.4, lidU: 0.6, look: [0, 0] }, 0.2],
    [55.2, { browUp: 0.3, lidU: 0.6, look: [0, -0.8] }],
    [57.4, { browInUp: 0.6, press: 0.3, lidU: 0.7, look: [0, -0.6] }],
    [58.1, { jaw: 0.7, browUp: 0.3, lidU: 0.6 }, 0.15],
    [58.35, { press: 0.9, browDown: 0.6, lidU: 0.3, lidL: 0.1 }, 0.1],
    [59.05, { browInUp: 1, frown: 0.9, lidU: 0.5, lidL: 0.25 }, 0.2],
    [60.4, { browUp: 0.4, lidU: 0.7, look: [0.8, -0.2] }],
    [61.1, { browUp: 0.3, lidU: 0.7, look: [-0.8, -0.2] }],
    [61.95, { browUp: 1, round: 0.5, lidU: 1.1, lidL: 0.7, look: [0, -0.8] }, 0.08],
    [62.75, { browInUp: 1, frown: 0.5, lidU: 0.6, look: [0, 0] }],
    [64.5, { browDown: 0.6, press: 0.3, lidU: 0.55 }],
    [66.6, { browUp: 1, round: 0.4, jaw: 0.06, lidU: 1.1, lidL: 0.6, look: [-0.7, 0] }, 0.12],
    [67.3, { browUp: 0.8, press: 0.2, lidU: 1, lidL: 0.6, look: [0.1, 0] }, 0.2],
    [71.9, { browDown: 0.5, smileL: 0.9, smileR: 0.2, lidU: 0.5, lidL: 0.15 }, 0.2],
    [72.85, { browDown: 1, press: 0.6, lidU: 0.5, lidL: 0.1 }, 0.2],
    [78.2, { browDown: 0.5, smile: 0.9, wide: 0.3, lidU: 0.45, lidL: 0.1 }],
    [86.1, { browUp: 0.9, smile: 0.8, wide: 0.2, lidU: 0.8, lidL: 0.2 }],
    [86.98, { browUp: 1, round: 0.5, jaw: 0.1, lidU: 1.1, lidL: 0.7, look: [0.2, -0.9] }, 0.06],
    [90.5, { browUp: 1, jaw: 0.5, round: 0.4, lidU: 1.1, lidL: 0.7 }, 0.1],
    [91.9, { lidU: 0.95, lidL: 0.6, press: 0.4 }, 0.2],
    [93.3, { lidU: 0.9, lidL: 0.4, browUp: 0.5, look: [-0.5, -0.3] }, 0.15],
    [93.95, { browInUp: 0.9, smileL: 0.5, lidU: 0.7, lidL: 0.3, look: [0, 0] }, 0.2],
    [95, { browDown: 0.3, smile: 0.9, wide: 0.45, lidU: 0.6, lidL: 0.15 }, 0.05],
  ],
  0.3,
);
/**
 * Each number is the second at which the lids start to close. faceAt lets a blink last 0.17 s, so
 * entries closer together than that would run into one.
 */
const blinks = [
  1.2, 3.3, 5.6, 7.9, 9.4, 12.6, 16.1, 21.9, 24.9, 27.8, 28.9, 35.7, 39.7, 44.6, 51.3, 52.9, 56, 57.8, 60.9, 63.7, 65.6,
  68.2, 72.7, 79.7, 92.4, 92.75, 93.8, 97.2, 101.3,
];
/** How much the voice moves his mouth: not while a bottle is in it. */
const TALK = (t: number) => (t > 35.2 && t < 43.4 ? 0 : 1);

/**
 * Lays three things over each other: the keyed face, the mouth shapes of the speech, and extra.
 * Since extra is spread last, it replaces a value outright, even the blink, and is neither added
 * nor clamped.
 */
export function faceAt(t: number, extra: HeroFace = {}): HeroFace {
  const e = FACE(t);
  const { open, wide } = mouthOf(speech, 'grennik', t);
  const gain = TALK(t);
  // Reaches its full value once the mouth is two thirds open, as 1.5 * 0.67 is about 1. An open
  // mouth cannot stay pressed, so at full talk just a fifth of press is left.
  const talk = clamp(1.5 * open * gain);
  // A jaw that already hangs gets less from the voice. From 0 full talk opens it to 0.8; from 0.5
  // it goes to 0.5 + 0.6 = 1.1, still under the limit of 1.2.
  const jaw = e.jaw ?? 0;
  return {
    ...e,
    wide: clamp((e.wide ?? 0) + 0.4 * Math.max(0, wide) * gain, 0, 1.2),
    round: clamp((e.round ?? 0) + 0.8 * Math.max(0, -wide) * Math.min(1, 2 * open) * gain),
    press: (e.press ?? 0) * (1 - 0.8 * talk),
    jaw: clamp(jaw + talk * (0.8 - 0.4 * jaw), 0, 1.2),
    blink: Math.max(0, ...blinks.map((at) => pulse(t, at, at + 0.17))),
    ...extra,
  };
}

// ── Bodies ──

export const STAND_Y = grennikHeight;
export const SEAT = [0, 0.6, -0.1] as const;

interface Feet {
  yaw?: number;
  floor?: number;
  spread?: number;
  stepL?: number;
  stepR?: number;
  liftL?: number;
  liftR?: number;
}
/**
 * Writes feet and knees into the pose it is given and returns that same object. The pelvis p has
 * to be set before, with three entries, because both feet are placed from it.
 */
export function legs(pose: PoseRecord, options: Feet = {}): PoseRecord {
  const { yaw = 0, floor = 0, spread = 0.04 } = options;
  const [f, s] = [aheadOf(yaw), leftOf(yaw)];
  for (const [side, k] of sides) {
    // The names are put together from the side, so liftL and stepL serve the left foot. What is
    // not given counts as 0, which means a foot flat on the floor beside the other.
    const { [`lift${side}`]: lift = 0, [`step${side}`]: step = 0 } = options as Record<string, number>;
    const aside = k * (VossikGrennik.D.hipX + spread);
    // The height of the pelvis is left out on purpose: the feet follow him across the floor, but
    // how high they are comes from floor and lift alone. So he can crouch or bob without his feet
    // leaving the ground.
    const g = V3.add([pose.p![0]!, 0, pose.p![2]!], V3.add(V3.mul(s, aside), V3.mul(f, 0.04 + step)));
    pose[`f${side}w`] = [g[0], floor + 0.075 + lift, g[2]];
    // The knee point lies 1.5 ahead of the foot and 0.25 outward, so the knees point forward and a
    // little apart at any yaw.
    pose[`k${side}w`] = [g[0] + 1.5 * f[0] + 0.25 * k * s[0], floor + 0.6 + lift, g[2] + 1.5 * f[2] + 0.25 * k * s[2]];
  }
  return pose;
}

export interface StandOptions extends Feet, Partial<Pick<PoseRecord, 'up' | 'sp' | 'nk' | 'eL' | 'eR'>> {
  /** The pelvis, or only its x and z. */
  p: Point;
  /**
   * Added to his standing height, and read only when p has two entries. A p with three entries is
   * taken as it is.
   */
  dy?: number;
}
/**
 * With p as [x, z] the pelvis goes to STAND_Y + floor + dy. With three entries it stays where the
 * caller put it, while floor still moves the feet, so the caller must then raise both together.
 */
export function stand({ p, dy = 0, up, sp, nk, eL, eR, ...feet }: StandOptions): PoseRecord {
  const { yaw = 0, floor = 0 } = feet;
  const pose: PoseRecord = {
    p: p.length === 3 ? p : [p[0]!, STAND_Y + floor + dy, p[1]!],
    fwd: aheadOf(yaw),
    up: up ?? [0, 1, 0],
    sp: sp ?? [0.05, 0, 0],
    nk: nk ?? [0, 0, 0],
    eL: eL ?? [0.8, -0.5, -0.5],
    eR: eR ?? [-0.8, -0.5, -0.5],
  };
  // The legs come last because they read the finished pelvis from the pose.
  return legs(pose, feet);
}
/**
 * Needs all three entries of p, unlike stand. The feet and knees have fixed heights of 0.075 and
 * 0.75, so another seat height changes how much his legs bend, not where his soles are.
 */
export function seated({ p = SEAT, yaw = 0, sp, nk, eL, eR }: Partial<StandOptions> = {}): PoseRecord {
  const [f, s] = [aheadOf(yaw), leftOf(yaw)];
  const pose: PoseRecord = {
    p,
    fwd: f,
    up: [0, 1, 0],
    sp: sp ?? [0.3, 0, 0],
    nk: nk ?? [0, 0, 0],
    eL: eL ?? [0.9, -0.6, -0.3],
    eR: eR ?? [-0.9, -0.6, -0.3],
  };
  for (const [side, k] of sides) {
    const hip = V3.add(p, V3.mul(s, 0.14 * k));
    // Measures ahead and aside from the hip in his own directions, but y is a height in the world.
    // The side's sign is applied here, so one pair of numbers serves both legs.
    const at = (ahead: number, aside: number, y: number): V => [
      hip[0] + ahead * f[0] + aside * k * s[0],
      y,
      hip[2] + ahead * f[2] + aside * k * s[2],
    ];
    pose[`f${side}w`] = at(0.42, 0.12, 0.075);
    pose[`k${side}w`] = at(1.4, 0.4, 0.75);
  }
  return pose;
}
/** `phase` counts double steps. */
export function run(p: readonly [number, number], yaw: number, phase: number, lean = 0.3, floor = 0): PoseRecord {
  // The shared run is made for the standing height of the cast. The next line shifts the pelvis by
  // the difference to STAND_Y, so that it has the same base height as in stand; the feet and the
  // rest stay as they came.
  const pose = GlimmetPose.run('grennik', p[0], p[1], yaw, phase, { lean, y: floor });
  return { ...pose, p: V3.sub(pose.p!, [0, GlimmetCast.standY('grennik') - STAND_Y, 0]) };
}

// ── Hands ──

export function gripOn(M: Matrix, local: Point, fingersL: Point, palmL: Point, pose: string, reach = 0.07): Hand {
  // The directions come in the space of the held thing and are turned into the world with it. They
  // are made unit length again because the lengths below are real distances and M may carry a
  // scale.
  const [fingers, palm] = [fingersL, palmL].map((way) => V3.norm(M4.dir(M, way))) as [V, V];
  // The target lies behind the grip, back along the fingers by reach and away from the palm by
  // 0.03. With an unturned M at the origin, fingers [0, 0, 1] and palm [1, 0, 0] it comes to
  // [-0.03, 0, -0.07].
  const target = V3.sub(V3.sub(M4.point(M, local), V3.mul(fingers, reach)), V3.mul(palm, 0.03));
  return { target, fingers, palm, pose };
}
export const grennikState = <Extra extends object = object>(
  pose: PoseRecord,
  hands: Hands = {},
  extra: Extra = {} as Extra,
): Grennik & Extra => heroState(VossikGrennik, pose, hands, extra);

interface Hold {
  at?: Point;
  yaw?: number;
  pitch?: number;
}
/** A weapon before his chest, in both hands. */
export function armed(
  pose: PoseRecord,
  weapon: 'launcher' | 'sticky',
  { at = [-0.1, 0, 0.3], yaw = 0, pitch = 0 }: Hold = {},
): Grennik {
  // The body is solved here just to learn where the chest is. It gets a shallow copy, so the pose
  // passed on below keeps its own fields.
  const { chest } = VossikGrennik.solve({ ...pose });
  // The offset is counted from the chest, then the weapon turns about its own origin, first yaw,
  // then pitch. So it follows each lean of the body, and at is not swung around by the angles.
  const M = M4.chain(chest, M4.translate(at[0]!, at[1]!, at[2]!), M4.rotY(yaw), M4.rotX(pitch));
  // Both hands are placed from the same M, with the palms facing each other across the weapon.
  // Moving the weapon is therefore enough; the hands come along.
  const hands = {
    R: gripOn(M, GRIPS.R, [0, -0.15, 1], [1, 0, 0], 'grip'),
    L: gripOn(M, GRIPS.L, [0, -0.1, 1], [-1, 0, 0], 'grip'),
  };
  return grennikState(pose, hands, { [weapon]: M });
}

/**
 * A curve gives a list of values for each moment. These keys have a single number each, so its
 * first value is the whole answer.
 */
export const spline = (keys: readonly (readonly [number, number])[]): ((u: number) => number) => {
  const track = curve(keys);
  return (u) => track(u)[0]!;
};

const throwsBack = spline([
  [35.3, 0.2],
  [37.4, 0.32],
  [39.3, 0.36],
  [40.9, 0.5],
  [42.4, 0.5],
  [43.4, 0.62],
]);
/** Thick things need to be asked more than once. */
export const shakes = [39.75, 40.1, 40.45, 42.55, 42.8, 43.05, 43.3] as const;
/** He drinks past his own hand, so that one sees how long it takes. */
export function drinkState(t: number, start: number, end: number): { st: Grennik; bottleM: Matrix } {
  // How far his head goes back. The two eases bring it from zero in the first half second and back
  // to zero in the last, so the pose meets its neighbours without a jump at either end.
  const back = throwsBack(t) * ease((t - start) / 0.5) * ease((end - t) / 0.5);
  // Each shake fills a window from 0.08 s before its moment to 0.1 s after, so the first runs from
  // 39.67 to 39.85. The strongest one counts; they are not added up.
  const jolt = Math.max(0, ...shakes.map((at) => pulse(t, at - 0.08, at + 0.1)));
  const pose = stand({ p: [0, -0.1], sp: [0.02 - 0.16 * back, 0, 0], nk: [-back - 0.05 * jolt, 0.16, 0] });
  // The order matters: the pose gives the head, the head the lips, the lips the bottle, and the
  // bottle the hand. Starting from the hand would let the neck of the bottle slide off his mouth.
  const { head } = VossikGrennik.solve({ ...pose });
  const lips = M4.point(head, [-0.006, -0.052, 0.126]);
  // The bottle's long axis, from its foot to the mouth. It points downward and does so more
  // steeply the further he leans back, so the foot rises above his lips as he drinks.
  const y = V3.norm([0.72, -0.45 - 0.9 * back, -0.5]);
  // The double cross product takes from [0.2, 0.3, 1] whatever lies along y. What is left is the
  // direction square to the bottle that comes nearest to it, which keeps the bottle from rolling
  // freely.
  const z = V3.norm(V3.cross(V3.cross(y, [0.2, 0.3, 1]), y));
  const foot = V3.sub(lips, V3.mul(y, 0.26 - 0.03 * jolt));
  // Written column by column: the three axes, then the foot as the origin. The first axis must be
  // y cross z, in this order, or the bottle would be mirrored.
  const bottleM = new Float32Array([...V3.cross(y, z), 0, ...y, 0, ...z, 0, ...foot, 1]);
  // From behind, so that the label stays in view.
  const [side, centre] = [V3.norm(V3.cross(y, z)), M4.point(bottleM, [0, 0.07, 0])];
  const palm = V3.norm(V3.sub(V3.mul(side, 0.5), V3.mul(z, -0.8)));
  // The part of the upward direction that lies along the palm is taken away, so fingers and palm
  // stay square to each other at every tilt.
  const fingers = V3.norm(V3.sub([0.1, 1, 0.1], V3.mul(palm, V3.dot([0.1, 1, 0.1], palm))));
  const target = V3.sub(V3.sub(centre, V3.mul(palm, 0.08)), V3.mul(fingers, 0.05));
  const hands: Hands = {
    R: { target, fingers, palm, pose: 'bottle' },
    L: { target: [0.3, 0.965, 0.28], fingers: V3.norm([-0.2, -0.1, 1]), palm: [0, -1, 0], pose: 'flat' },
  };
  return { st: grennikState({ ...pose, eR: [-1, -0.5, -0.1] }, hands), bottleM };
}

/** Behind the rock in the pit. */
export const coverPose = (t: number, lean: number): Grennik =>
  armed(
    {
      ...GlimmetPose.crouch('grennik', 3.05, 0.32, -0.12, {
        depth: 0.62,
        sp: [0.28, -0.5 * lean, 0.2 * lean],
        nk: [-0.2 + 0.03 * Math.sin(9 * t), 0.9 * lean - 0.3, 0],
      }),
      eL: [0.8, -0.5, 0.2],
      eR: [-0.8, -0.5, 0.2],
    },
    'launcher',
    { at: [-0.04, 0.06, 0.27], yaw: 0.5, pitch: -0.5 },
  );
export function yardGrennik(t: number): Grennik {
  // Recoil that starts at 1 and is gone after a quarter of each 0.3 s round. At 32.372 a tenth of
  // the round has passed, so it is 1 - 0.4 = 0.6. Before 32.342 the remainder is negative, and the
  // added 1 brings it back into the same rhythm.
  const kick = Math.max(0, 1 - 4 * ((((t - 32.342) / 0.3) % 1) + (t < 32.342 ? 1 : 0)));
  const pose = stand({
    p: [-0.42, 3.2],
    yaw: 2.36,
    sp: [0.02 - 0.05 * kick, -0.1, 0],
    nk: [-0.12, 0.1, 0],
    stepL: 0.2,
    stepR: -0.14,
  });
  return armed(pose, 'launcher', { at: [-0.08, 0.12, 0.3 - 0.05 * kick], pitch: -0.42 - 0.1 * kick });
}

// ── The brute, who is blue and in the best of moods ──

export const HX = {
  grin: { browUp: 0.5, smile: 0.85, wide: 0.4, jaw: 0.14, lidU: 0.65, lidL: 0.2 },
  worried: { browInUp: 1, frown: 0.5, press: 0.2, lidU: 0.95, lidL: 0.5 },
} as const satisfies Record<string, HeroFace>;
/**
 * He blinks at the start of every 2.7 s, on a plain clock instead of a list. This replaces any
 * blink in the face given, and extra can replace it in turn.
 */
export const hulmarFace = (face: HeroFace, t: number, extra: HeroFace = {}): HeroFace => ({
  ...talking(face, speech, 'hulmar', t),
  blink: pulse(t % 2.7, 0, 0.17),
  ...extra,
});

export interface HulmarOptions extends Feet {
  p: readonly [number, number];
  dy?: number;
  sp?: Point;
  nk?: Point;
}
export function hulmarPose({ p, yaw = 0, dy = 0, sp, nk, ...feet }: HulmarOptions): PoseRecord {
  const { thigh, shin, hipX, hipY = 0 } = VossikHulmar.D;
  const [f, s] = [aheadOf(yaw), leftOf(yaw)];
  // The pelvis is 0.02 lower than straight legs would carry it, so the knees keep a slight bend
  // and the feet can still reach the floor with a small step.
  const pose: PoseRecord = {
    p: [p[0], thigh + shin + 0.075 - hipY - 0.02 + dy, p[1]],
    fwd: f,
    up: [0, 1, 0],
    sp: sp ?? [0.08, 0, 0],
    nk: nk ?? [0, 0, 0],
    eL: [0.85, -0.75, -0.15],
    eR: [-0.85, -0.75, -0.15],
  };
  for (const [side, k] of sides) {
    const { [`lift${side}`]: lift = 0, [`step${side}`]: step = 0 } = feet as Record<string, number>;
    const g = V3.add([p[0], 0, p[1]], V3.add(V3.mul(s, k * (hipX + 0.06)), V3.mul(f, step)));
    pose[`f${side}w`] = [g[0], 0.075 + lift, g[2]];
    pose[`k${side}w`] = [g[0] + 1.5 * f[0] + 0.3 * k * s[0], 0.6, g[2] + 1.5 * f[2] + 0.3 * k * s[2]];
  }
  return pose;
}
/** He carries his gun as others carry shopping. */
export function hulmarArmed(pose: PoseRecord): HeroState {
  // The gun is placed from the pelvis and not from the chest, so bending his back does not move
  // it. The yaw is won back from fwd, since the pose does not keep the angle itself.
  const [x, y, z] = pose.p as V;
  const yaw = Math.atan2(pose.fwd![0]!, pose.fwd![2]!);
  // Read from the top: go to the pelvis, turn to where he faces, step 0.62 ahead, and only then
  // lay the gun across him. With the turn after the step, the gun would stay on one side of the
  // world when he turns.
  const M = M4.chain(
    M4.translate(x, y - 0.2, z),
    M4.rotY(yaw),
    M4.translate(0.05, 0, 0.62),
    M4.rotY(-Math.PI / 2 - 0.35),
    M4.rotZ(-0.16),
  );
  const hands = {
    R: handOn(M, [-0.56, 0.08, 0.07], [0, -1, 0.15], [0, 0, -1], 'grip'),
    L: handOn(M, [-0.36, 0.28, 0], [0.2, -0.6, 1], [0, -1, 0.2], 'grip'),
  };
  return heroState(VossikHulmar, pose, hands, { gun: { M, spin: 0 } });
}

/**
 * Class, offset in x and z, and weapon. Where the weapon is null, tarqTeam gives a revolver in the
 * right hand and leaves the arms to the run.
 */
const team = [
  ['salvik', -2, 0.6, 'mendrel'],
  ['slinque', -3, -1.6, null],
  ['korvash', 1.6, -1.2, 'rocket'],
  ['farsel', 2.8, -2.4, 'rifle'],
  ['tinkrel', -1.2, -2.8, 'shotgun'],
  ['zippet', 3.8, -0.4, 'scatter'],
] as const satisfies readonly (readonly [ClassId, number, number, string | null])[];
/**
 * The hands from aimGun replace those of the pose, because they belong to the gunM that goes with
 * them. Fields in more come last and win.
 */
export const aiming = (cls: ClassId, pose: PoseRecord, gun: string, more: Partial<Actor> = {}): Actor => {
  const { hR, hL, gunM } = GlimmetPose.aimGun(cls, gun);
  return { cls, team: 'tarq', pose: { ...pose, hR, hL }, gun, gunM, ...more };
};
/** Customers. */
export const tarqTeam = (z: number, t: number, spread: number): Actor[] =>
  team.map(([cls, dx, dz, gun], i) => {
    // spread widens the group only sideways: at 0.5 someone at 1.6 runs at 2.4. Yaw alternates and
    // each one is 0.3 of a phase later than the one before, so that they do not run in step.
    const pose = GlimmetPose.run(cls, -2 + dx * (1 + spread), z + dz, i % 2 ? 0.05 : -0.05, 1.7 * t + 0.3 * i);
    const face = { mouth: 'smile', brows: 'up' } as const;
    return gun ? aiming(cls, pose, gun, { face }) : { cls, team: 'tarq', pose, itemR: 'revolver', face };
  });

// ── Things on their way ──

export function rollPipes(t: number, start: number, from: Point, to: Point, duration = 1.5): Pipe[] {
  // The seed is the same at each call, so every pipe keeps its own turn from one frame to the
  // next. Keep the draws in the order of the pipes.
  const next = rand(77);
  return [0, 1, 2].map((i) => {
    const k = clamp((t - start - 0.16 * i) / duration);
    const a = V3.add(from, [0.35 * i, 0, 0.3 * i]);
    const b = V3.add(to, [0.25 * i, 0, 0.22 * i]);
    const [x, , z] = V3.lerp(a, b, k);
    // Three hops on the way, each lower than the last. At k = 1/6 the sine is 1 and the hop is 5/6
    // * 0.4, about 0.33; at k = 1 the pipe lies still.
    const bounce = Math.abs(Math.sin(3 * Math.PI * k)) * (1 - k) * 0.4;
    const M = M4.chain(
      M4.translate(x, 0.035 + bounce, z),
      M4.rotY(0.4 + next()),
      M4.rotX(Math.PI / 2),
      M4.rotY(12 * k),
    );
    return { M, glow: 0.8 };
  });
}

/** All numbers are drawn for each scrap, also for those in the wings: else one that starts would move all others. */
export function gibRain(t: number): Gib[] {
  const next = rand(191);
  return Array.from({ length: 16 }, (_, i) => {
    const t0 = 88.5 + 3.5 * next();
    const x0 = -3.5 + 7 * next();
    const z0 = 1.8 + 4 * next();
    const aside = next() - 0.5;
    const turn = next();
    const q = t - t0;
    // Falls from a height of 9 and is near the floor after two seconds: 9 - 2.2 * 4 = 0.2. It goes
    // on sinking below it until it is dropped at three seconds.
    const gib: Gib = { p: [x0 + q * aside, 9 - 2.2 * q * q, z0], spin: q * (3 + 4 * turn), kind: i % 4 };
    return q < 0 || q > 3 ? null : gib;
  }).filter((gib) => gib !== null);
}

export function debrisBurst(p: Point, u: number, count: number, seed: number, fast = 1): Piece[] {
  // The same seed gives the same scraps at each call, so only u may change while a burst is on
  // screen. A new seed, or one more draw inside the loop, changes the whole burst.
  const next = rand(seed);
  return Array.from({ length: count }, (_, i) => {
    const a = 2 * Math.PI * next();
    const rise = 0.15 + 0.95 * next();
    const speed = fast * (2.5 + 6.5 * next());
    // Squared below, so small scraps are more common than large ones: a draw of 0.5 gives 0.03 +
    // 0.09 * 0.25 = 0.0525, well under the middle of the range.
    const size = next();
    const v: V = [Math.cos(a) * speed * 0.8, rise * speed, Math.sin(a) * speed * 0.8];
    return { p, v, u, grav: true, s: 0.03 + 0.09 * size * size, seed: seed * 200 + i };
  });
}

/** Bombs around the toaster; `k` is how many of them lie there by now. */
export function stickyList(k: number): Matrix[] {
  const next = rand(83);
  // All twenty are made every time and cut afterwards, so those that already lie there keep their
  // places when k grows.
  const all = Array.from({ length: 20 }, (_, i): Matrix => {
    // A step of 2.4 radians is close to the golden angle, so neighbours in the list land far apart
    // and any first few are already spread around the toaster.
    const [a, far] = [2.4 * i + 0.4 * next(), 0.55 + 0.95 * next()];
    const onDrum = i % 4 === 0;
    const radius = onDrum ? 0.31 : far;
    // Every fourth sticks to the drum at some height. The others lie on the ground around it,
    // which drops in steps: 0.17 within 1.06, 0.14 within 1.42, and 0.045 beyond.
    const y = onDrum ? 0.26 + 0.4 * next() : far < 1.06 ? 0.17 : far < 1.42 ? 0.14 : 0.045;
    const place = M4.translate(radius * Math.sin(a), y, 0.35 + radius * Math.cos(a));
    return M4.chain(place, M4.rotY(6 * next()), M4.scale(1.15));
  });
  return all.slice(0, Math.round(k * all.length));
}
