// Where his hands are, as they were followed through the picture. Written as keys, answered frame by frame.

import { mouthOf } from '#kits/films/speech.ts';
import { clamp } from '#lib/numbers.ts';
import type { Side } from './hands.ts';
import { speech } from './lines.ts';

type Point = readonly [x: number, y: number];
/** Time, fingertips, where the arm leaves the picture, how thick it is. No fingertips: nothing is seen from here on. */
type HandKey = readonly [at: number, tip: Point | null, ent?: Point, thick?: number];
interface TrackedShot {
  t0: number;
  /** Of the right hand and of the left one. */
  ref: readonly [number, number];
  R?: readonly HandKey[];
  L?: readonly HandKey[];
}
export interface Tracked {
  tip: Point;
  ent: Point;
  thick: number;
  ref: number;
}

export const FPS = 15;

/** Down to the food, up again, and out of the picture to where it is tasted. */
function spoonfuls(times: readonly number[], food: Point, out: Point, ent: Point, last: number): HandKey[] {
  return times.flatMap((at, index): HandKey[] => {
    const next = times[index + 1] ?? last;
    const shift = 0.03 * Math.sin(index * 2.4);
    const there: Point = [food[0] + shift, food[1] - shift * 0.6];
    return [
      [at, there, ent, 0.1],
      [at + 0.45, [there[0] - 0.025, there[1] + 0.02], ent, 0.1],
      [at + 0.9, [there[0], there[1] - 0.03], ent, 0.1],
      [at + 1.6, out, [ent[0], ent[1] + 0.3], 0.13],
      [Math.max(at + 1.7, next - 0.8), out, [ent[0], ent[1] + 0.3], 0.13],
    ];
  });
}

export const HANDS: Readonly<Record<string, TrackedShot>> = {
  // From the can into the pan, fork by fork.
  h3: {
    t0: 46.5,
    ref: [0.3, 0.34],
    R: [46.7, 48.6, 50.5, 52.4, 54.3, 56].flatMap((at, piece): HandKey[] => [
      [at, [0.42, 0.5], [0.74, 1.15], 0.1],
      [at + 0.4, [0.38, 0.53], [0.74, 1.15], 0.1],
      [at + 0.9, [0.47 + 0.03 * (piece % 3), 0.84], [0.74, 1.15], 0.1],
      [at + 1.25, [0.46 + 0.03 * (piece % 3), 0.87], [0.74, 1.15], 0.1],
    ]),
    L: [
      [46.5, [0.24, 0.6], [0.02, 1.1], 0.12],
      [50, [0.25, 0.58], [0.02, 1.1], 0.12],
      [54, [0.24, 0.57], [0.02, 1.1], 0.12],
      [58, [0.25, 0.6], [0.02, 1.1], 0.12],
    ],
  },
  // The left one pours, the right one spreads it.
  h4: {
    t0: 58.6,
    ref: [0.3, 0.34],
    L: [
      [58.6, [0.1, 0.9], [-0.1, 1.25], 0.12],
      [59.2, [0.22, 0.34], [0.0, 1.05], 0.12],
      [66, [0.27, 0.31], [0.0, 1.05], 0.12],
      [74, [0.22, 0.35], [0.0, 1.05], 0.12],
      [75.1, [0.02, 1.1], [-0.1, 1.35], 0.12],
    ],
    R: [
      [61, [0.6, 1.15], [0.7, 1.4], 0.1],
      ...[61.6, 63, 68, 69.4, 70.8, 72.2].flatMap((at): HandKey[] => [
        [at, [0.42, 0.84], [0.66, 1.15], 0.1],
        [at + 0.7, [0.5, 0.8], [0.68, 1.15], 0.1],
      ]),
      [74.4, [0.6, 1.2], [0.7, 1.45], 0.1],
    ],
  },
  h5: {
    t0: 78,
    ref: [0.3, 0.34],
    R: [
      [78, [0.42, 0.88], [0.56, 1.15], 0.1],
      [79, [0.5, 0.82], [0.58, 1.15], 0.1],
      [80.6, [0.4, 0.86], [0.56, 1.15], 0.1],
    ],
  },
  // Out of the saucepan; the last time the spoon does not come back.
  h7: { t0: 107.8, ref: [0.3, 0.34], R: spoonfuls([108, 110.4], [0.86, 0.72], [0.95, 1.25], [1.02, 1.2], 113.2) },
  h11: { t0: 174, ref: [0.3, 0.34], R: spoonfuls([174.6, 177], [0.68, 0.74], [0.72, 1.35], [0.86, 1.2], 181) },
  h12: { t0: 181, ref: [0.3, 0.34], R: spoonfuls([187, 189.6], [0.68, 0.74], [0.72, 1.35], [0.86, 1.2], 192) },
  h13: {
    t0: 249.7,
    ref: [0.3, 0.34],
    R: spoonfuls([251, 253.6, 257, 261, 264, 267, 273, 275.6, 279], [0.68, 0.74], [0.72, 1.35], [0.86, 1.2], 283),
  },
  h14: {
    t0: 296.8,
    ref: [0.3, 0.34],
    R: spoonfuls(
      [297.6, 304.6, 309.6, 314, 317.6, 320.2, 323, 325.6, 328.4, 332, 335],
      [0.68, 0.74],
      [0.72, 1.35],
      [0.86, 1.2],
      339,
    ),
    // It lays itself on the right one.
    L: [
      [327, [0.1, 1.2], [-0.05, 1.4], 0.12],
      [328.2, [0.4, 0.74], [0.08, 1.15], 0.12],
      [328.8, [0.44, 0.76], [0.08, 1.15], 0.12],
      [329.3, [0.41, 0.74], [0.08, 1.15], 0.12],
      [329.8, [0.44, 0.76], [0.08, 1.15], 0.12],
      [330.4, [0.1, 1.2], [-0.05, 1.4], 0.12],
    ],
  },
  h15: {
    t0: 408,
    ref: [0.3, 0.34],
    R: spoonfuls([409, 412.6, 416, 447.4, 450], [0.68, 0.74], [0.72, 1.35], [0.86, 1.2], 452.4),
  },
};

/** What was seen at a frame; nothing when the hand was away. */
function sample(keys: readonly HandKey[], time: number): Omit<Tracked, 'ref'> | null {
  const at = Math.max(
    0,
    keys.findLastIndex(([from]) => from <= time),
  );
  const [from, tip, ent, thick = 0.1] = keys[at]!;
  if (!tip || !ent) return null;
  const [to, next, nextEnt, nextThick = thick] = keys[at + 1] ?? keys[at]!;
  if (!next || !nextEnt || to <= from) return { tip, ent, thick };
  const share = clamp((time - from) / (to - from));
  return mixSamples(
    { tip, ent, thick },
    { tip: next, ent: nextEnt, thick: nextThick },
    share * share * (3 - 2 * share),
  );
}
const mixSamples = (a: Omit<Tracked, 'ref'>, b: Omit<Tracked, 'ref'>, k: number): Omit<Tracked, 'ref'> => {
  const mix = (from: number, to: number) => from + (to - from) * k;
  return {
    tip: [mix(a.tip[0], b.tip[0]), mix(a.tip[1], b.tip[1])],
    ent: [mix(a.ent[0], b.ent[0]), mix(a.ent[1], b.ent[1])],
    thick: mix(a.thick, b.thick),
  };
};

export const Track = {
  /** The hand of a shot at a time, between the two frames beside it. */
  hand(shot: string, side: Side, t: number): Tracked | null {
    const track = HANDS[shot];
    const keys = track?.[side];
    if (!track || !keys) return null;
    const { t0, ref } = track;
    const count = Math.round((keys.at(-1)![0] - t0) * FPS) + 1;
    const x = (t - t0) * FPS;
    if (x < -0.5 || x > count - 0.5) return null;
    const i = clamp(Math.floor(x), 0, count - 1);
    const [here, next] = [i, Math.min(count - 1, i + 1)].map((frame) => sample(keys, t0 + frame / FPS));
    if (!here) return null;
    const own = ref[side === 'R' ? 0 : 1];
    return next ? { ...mixSamples(here, next, clamp(x - i)), ref: own } : { ...here, ref: own };
  },
  /** How loudly he speaks, 0 to 1. */
  dromik: (t: number): number => clamp(mouthOf(speech, 'dromik', t).open * 1.15),
};
