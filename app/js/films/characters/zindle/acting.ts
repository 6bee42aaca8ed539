import { Play, type Role } from '#kits/films/acting/actor.ts';
import type { GestureName } from '#kits/films/acting/gestures.ts';
import { type Action, bow, crouch, grasp, type Moment, show, sit, take } from '#kits/films/acting/reactions.ts';
import { ease } from '#kits/films/frame.ts';
import { gripNames } from '#kits/films/hands.ts';
import { packMotion, ZevvoMotion } from '#kits/films/motion.ts';
import { motionKeys, type Pose, solve } from '#kits/films/rig.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { names, type Who, ZindleCast } from './cast.ts';
import { DURATION, speech } from './lines.ts';

const { D } = ZindleCast;
/** The plates that everybody but the boy overlooks. */
export const STATION: V = [-5.6, 2.9, 3.2];
/** Where the suitcase waits in the end, with the boy on it. */
export const SUITCASE = [-5.15, 3.03] as const;
/** From here on they are in other places: the picture cuts there. */
export const INSIDE = 58;

const soft = ({ t, from, to }: Moment, seconds = 0.3) => Math.min(ease((t - from) / seconds), ease((to - t) / seconds));

/** A gesture that words do not interrupt. */
const shows =
  (name: GestureName, lead: 'L' | 'R' = 'R'): Action =>
  (now) => {
    show(name, lead)(now);
    if (now.t > now.from + 0.1 && now.t < now.to - 0.3) now.hands.busy = 'LR';
  };

/** A straight arm to something that is far away. */
const pointAt =
  (place: V, sides: readonly ('L' | 'R')[] = ['R']): Action =>
  (now) => {
    const { pose, hands, d } = now;
    const k = soft(now);
    const { pts } = solve(pose, d);
    for (const side of sides) {
      const shoulder = pts[`shoulder${side}`];
      const far = V3.add(shoulder, V3.mul(V3.norm(V3.sub(place, shoulder)), (d.upper + d.fore) * 0.98));
      pose[`h${side}w`] = V3.lerp(pts[`wrist${side}`], far, k);
      if (k > 0.4) hands[side] = 'point';
    }
    hands.busy = sides.length > 1 ? 'LR' : sides[0]!;
  };

/** A suitcase pulls an arm down and keeps it from talking. */
const luggage: Action = ({ pose, hands, d }) => {
  pose.hR = [-(d.shX + 0.1), -0.22, 0.03];
  hands.R = 'hold';
  hands.busy = 'R';
};
/** Makes sure that it is still there. */
const hair: Action = (now) => {
  const k = soft(now, 0.35);
  const { pose, hands, t } = now;
  pose.hL = V3.lerp(pose.hL ?? [0.2, -0.2, 0.05], [0.23, 0.38 + 0.03 * Math.sin(t * 8), 0.07], k);
  pose.eL = [1, -0.5, 0];
  if (k > 0.4) hands.L = 'open';
  hands.busy = 'LR';
};
/** Hands under a barber's cape. */
const folded: Action = ({ pose, hands }) => {
  for (const [side, sign] of [
    ['L', 1],
    ['R', -1],
  ] as const) {
    pose[`h${side}`] = [sign * 0.07, -0.08, 0.24];
    pose[`e${side}`] = [sign * 0.25, -0.9, -0.3];
  }
  hands.busy = 'LR';
};
/** A finger that goes down a list on a board. */
const follows =
  (x: number, y0: number, y1: number): Action =>
  (now) => {
    const k = ease((now.t - now.from - 0.4) / (now.to - now.from - 0.9));
    grasp(() => ({ R: [x, y0 + (y1 - y0) * k, 0.19] }), 'point')(now);
    now.hands.busy = 'R';
  };
/** Both hands go round in somebody's hair. */
const washes: Action = (now) => {
  const { t } = now;
  const [a, b] = [Math.sin(t * 7), Math.cos(t * 7)];
  grasp(
    () => ({
      L: [0.26 + 0.02 * a, 1.53 + 0.02 * b, -1.34 + 0.03 * b],
      R: [0.0 - 0.02 * b, 1.53 + 0.02 * a, -1.26 + 0.03 * a],
    }),
    'claw',
  )(now);
  now.hands.busy = 'LR';
};

/**
 * They look a little past each other, towards us: two people who look each other in the eye show the street their ears.
 */
const past =
  (who: Who, ahead = 1.5) =>
  (t: number): V => {
    const [, x, z] = roles[who].marks.findLast(([from]) => from <= t + 0.6) ?? roles[who].marks[0]!;
    return [x, who === 'boy' ? 1.15 : 1.52, z + ahead];
  };
/** Whoever speaks, or spoke last. */
const speaker =
  (self: Who, other: Who) =>
  (t: number): V => {
    const line = speech.findLast(({ at, who }) => at - 0.15 <= t && who !== 'tape');
    return past(line && line.who !== self ? (line.who as Who) : other)(t);
  };

const roles: Record<Who, Role> = {
  woman: {
    size: D.woman,
    marks: [
      [4.21, -9, 2.2],
      [8.85, -3.75, 2.1, 0.8],
      [42.9, -3.75, 2.1],
      [44.3, -2.45, 1.95, 0.6],
      [55.6, -2.45, 1.95],
      [57.99, 0.75, 0.5],
      [INSIDE, 0.15, -1.25, 0.471],
    ],
    doing: [
      [0, 57.95, luggage],
      [9.3, 10.7, shows('ask', 'L')],
      [20.2, 21.9, hair],
      [44.4, 47.6, shows('ask', 'L')],
      [48.4, 49.4, take(0.5)],
      [51.8, 53.9, shows('stop', 'L')],
      [INSIDE - 0.01, 200, folded],
    ],
    looks: [
      [0, 'ahead'],
      [7.6, speaker('woman', 'dad')],
      [16.9, past('girl')],
      [21.9, speaker('woman', 'dad')],
      [51.7, past('dad', 2)],
      [54.4, past('girl', 2)],
      [INSIDE, [-0.5, 1.4, 0.9]],
      [60.6, [0.72, 1.36, 0]],
      [62.9, [0.2, 1.5, 0.4]],
    ],
    moods: [
      [0, 'calm'],
      [8.6, 'proud'],
      [10.8, 'calm'],
      [14.6, 'thinking'],
      [19, 'surprised'],
      [20.3, 'shy'],
      [22, 'calm'],
      [43, 'scared'],
      [44.5, 'crying'],
      [48.3, 'surprised'],
      [51.6, 'angry'],
      [54.6, 'thinking'],
      [INSIDE, 'arcs|smile'],
      [62.85, 'wide|o', 0.15],
      [63.4, 'arcs|smile'],
    ],
    liveliness: 0.7,
  },
  boy: {
    size: D.boy,
    marks: [
      [0, -1.75, 1.85, 0.05],
      [27.4, -1.75, 1.85],
      [28.8, -1.35, 1.45, 0.2],
      [57.99, -1.35, 1.45],
      [INSIDE, -5.15, 3.34, 0.08],
    ],
    doing: [
      [10.6, 12.2, pointAt(STATION)],
      [14.9, 17.2, pointAt(STATION)],
      [44.3, 47.8, pointAt(STATION, ['L', 'R'])],
      [INSIDE - 0.01, 200, sit([SUITCASE[0], 0.33, SUITCASE[1]], 0.005)],
      [65, 68, pointAt(STATION)],
    ],
    looks: [
      [0, 'ahead'],
      [7.2, past('woman')],
      [10.4, [-4.2, 2.2, 4]],
      [11.4, past('dad', 3)],
      [14.9, [-4.2, 2.2, 4]],
      [16, past('dad', 3)],
      [17.5, speaker('boy', 'dad')],
      [32.2, [-1.5, 1.35, 8]],
      [33.8, past('dad', 0.7)],
      [36.4, [-1.2, 1.25, 8]],
      [38.8, speaker('boy', 'dad')],
      [44.4, past('woman')],
      [48, speaker('boy', 'dad')],
      [INSIDE, [-4.6, 1.4, 9]],
    ],
    moods: [
      [0, 'tired'],
      [10.4, 'calm'],
      [12.1, 'tired'],
      [26.4, 'calm'],
      [30.4, 'thinking'],
      [32.3, 'scared'],
      [33.9, 'surprised'],
      [35, 'disgusted'],
      [36.6, 'sad'],
      [43.9, 'determined'],
      [48, 'tired'],
      [INSIDE, 'tired'],
      [65, 'smug'],
    ],
    liveliness: 0.35,
  },
  dad: {
    size: D.dad,
    marks: [
      [0, -2.55, 1.65, 0.2],
      [20.1, -2.55, 1.65],
      [21.6, -1.42, 0.92, Math.PI],
      [25.3, -1.42, 0.92],
      [26.2, -0.66, 0.92, Math.PI],
      [28.7, -0.66, 0.92],
      [29.4, -0.66, 1.15, -0.1],
      [47.9, -0.66, 1.15],
      [48.9, -1.7, 1.75, -0.35],
      [57.99, -1.7, 1.75],
      [INSIDE, -0.45, -2.2, -Math.PI / 2],
    ],
    doing: [
      [12, 14.5, shows('there', 'L')],
      [22, 23.9, follows(-1.2, 1.27, 1.22)],
      [24, 25.3, shows('ask')],
      [26.4, 28.7, follows(-0.76, 1.2, 0.95)],
      [29.6, 31, shows('one')],
      [31, 33.2, shows('up', 'L')],
      [33.4, 48, crouch(0.4)],
      [33.9, 36.4, shows('heart')],
      [41, 43.8, shows('chin')],
      [48.8, 51.6, shows('offer', 'R')],
      [52, 53.2, take(0.7)],
      [INSIDE - 0.01, 200, sit([-0.45, 0.6, -2.2], 0.005)],
      [INSIDE - 0.01, 200, folded],
    ],
    looks: [
      [0, 'ahead'],
      [7.6, past('woman')],
      [12.6, [-1.2, 1.7, 5]],
      [14.4, speaker('dad', 'woman')],
      [20.6, [-1.42, 1.35, -0.14]],
      [25.4, [-0.66, 1.35, -0.14]],
      [28.9, past('boy', 1.2)],
      [30.8, [-0.8, 1.9, 6]],
      [32.2, past('boy', 1.2)],
      [33.3, [-0.6, 1.3, 8]],
      [36.6, past('boy', 1.2)],
      [38.4, past('girl', 1.3)],
      [41, [-0.2, 1.4, 3.4]],
      [44.4, past('woman')],
      [48.6, [-1.2, 1.6, 5]],
      [50.4, past('girl', 2)],
      [51.9, past('woman')],
      [54.6, past('girl', 2)],
      [INSIDE, [-1.4, 1.45, -0.9]],
    ],
    moods: [
      [0, 'proud'],
      [11.9, 'happy'],
      [20.4, 'thinking'],
      [22.4, 'surprised'],
      [24, 'angry'],
      [26, 'happy'],
      [29.3, 'thinking'],
      [32, 'happy'],
      [33.3, 'proud'],
      [38.6, 'scared'],
      [40.9, 'shy'],
      [44.3, 'calm'],
      [47.9, 'happy'],
      [51.9, 'surprised'],
      [54.6, 'happy'],
    ],
    liveliness: 1,
  },
  girl: {
    size: D.girl,
    marks: [
      [16.9, 0.72, -1.1, 0],
      [18, 0.72, 0.85, -0.25],
      [37.2, 0.72, 0.85],
      [38.4, 0.1, 1.3, -0.85],
      [55.7, 0.1, 1.3],
      [57.2, 0.72, 0.2],
      [57.99, 0.4, -1.2],
      [INSIDE, -0.12, -1.8, 0.471],
    ],
    doing: [
      [18, 19.6, shows('both')],
      [38.5, 41, bow(0.4)],
      [38.8, 40.8, shows('hips')],
      [41.7, 44, shows('chin')],
      [54.8, 57, shows('one')],
      [INSIDE - 0.4, 200, washes],
    ],
    looks: [
      [0, past('woman', 2.5)],
      [21.9, speaker('girl', 'dad')],
      [38.5, [-0.7, 1.25, 2.6]],
      [44.4, past('woman')],
      [54.5, [-0.9, 1.5, 5]],
      [INSIDE, [0, 1.35, -0.6]],
    ],
    moods: [
      [0, 'happy'],
      [20.2, 'smug'],
      [38.4, 'smug'],
      [41.5, 'surprised'],
      [42.6, 'thinking'],
      [48, 'smug'],
      [INSIDE, 'happy'],
    ],
    liveliness: 0.9,
  },
};
export const moodsOf = (who: Who) => roles[who].moods!;

// ── The take ──

/** Beside the keys of the rig: turns of the wrists, pitch of the feet, where the eyes look. */
export const CHANNELS = motionKeys.length * 3 + 12;
export const OFFSET = 100;
export const RATE = 20;
type Grips = readonly [t: number, L: number, R: number];
const grips: Record<Who, Grips[]> = { woman: [], boy: [], dad: [], girl: [] };
export const gripsAt = (who: Who, t: number) => {
  const [, L, R] = grips[who].findLast(([from]) => from <= t + 1e-6) ?? [0, 0, 0];
  return { L: gripNames[L]!, R: gripNames[R]! };
};

/**
 * Lets them act once and records it: one take, in which each of them has a stretch of time of his own. Hands are kept as
 * their chest sees them, so that a key track may lead a body elsewhere.
 */
export function* recordTake(): Generator<number> {
  if (ZevvoMotion.zindle) return;
  const play = new Play<Who>(roles, speech);
  const frames: Record<Who, number[][]> = { woman: [], boy: [], dad: [], girl: [] };
  const last = (DURATION + 1) * RATE;
  for (let at = 0; at <= last; at++) {
    const t = at / RATE;
    const people = play.at(t);
    for (const who of names) {
      const { pose, m, acting } = people[who]!;
      const inChest = (place: V): V => {
        const way = V3.sub(place, M4.point(m.chest, [0, 0, 0]));
        return [0, 4, 8].map((column) =>
          V3.dot(way, [m.chest[column]!, m.chest[column + 1]!, m.chest[column + 2]!]),
        ) as V;
      };
      const whole: Pose = {
        ...pose,
        hL: inChest(m.pts.wristL),
        hR: inChest(m.pts.wristR),
        eL: pose.eL ?? [0.5, -0.3, -0.8],
        eR: pose.eR ?? [-0.5, -0.3, -0.8],
      };
      const none = [0, 0, 0];
      frames[who].push([
        ...motionKeys.flatMap((key) => (whole[key] as readonly number[] | undefined) ?? none),
        ...(pose.wL ?? none),
        ...(pose.wR ?? none),
        pose.aL ?? 0,
        pose.aR ?? 0,
        0,
        ...(acting.gaze ?? [0, 0]).slice(0, 2),
        0,
      ]);
      const now = [gripNames.indexOf(acting.grips.L), gripNames.indexOf(acting.grips.R)] as const;
      const before = grips[who].at(-1);
      if (!before || before[1] !== now[0] || before[2] !== now[1]) grips[who].push([t, ...now]);
    }
    if (at % 20 === 0) yield at / last;
  }
  ZevvoMotion.zindle = {
    channels: CHANNELS,
    segs: names.map((who, at) => ({ t0: at * OFFSET, t1: at * OFFSET + last / RATE, data: packMotion(frames[who]) })),
  };
}
