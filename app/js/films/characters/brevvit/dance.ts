/**
 * What he dances: eight steps with names, one for each landing and one for the street, and how he gets from one to the next.
 * Written as keys on beats, and recorded as a movement when the film loads.
 */
import { ease, lerp } from '#kits/films/frame.ts';
import { motionAt as frameOf, type MotionTake, packMotion, ZevvoMotion } from '#kits/films/motion.ts';
import { motionKeys, type Pose } from '#kits/films/rig.ts';
import type { V } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { CastPose } from './cast.ts';
import { BEAT, footholdNear, stairPos, stepY, treadEnd } from './stairs.ts';

export const DURATION = 112;
/** The first beat; the detectives set out on beat 168, at 85.9 s. */
export const OFFSET = 85.9 - 168 * BEAT;
export const timeOf = (beat: number): number => OFFSET + beat * BEAT;
export const beatAt = (time: number): number => (time - OFFSET) / BEAT;
export const barTime = (bar: number): number => timeOf(4 * bar);

// ── Keys ──

type Values = Record<string, unknown>;
const isNumbers = (value: unknown): value is readonly number[] => Array.isArray(value) && typeof value[0] === 'number';

/** Blends records between their times; names and flags change half-way. */
export function keyed<T extends object>(keys: readonly (readonly [time: number, record: T])[]): (t: number) => T {
  return (t) => {
    const next = keys.findIndex(([time]) => time > t);
    if (next === 0) return keys[0]![1];
    if (next < 0) return keys.at(-1)![1];
    const [[ta, a], [tb, b]] = [keys[next - 1]!, keys[next]!] as [readonly [number, Values], readonly [number, Values]];
    if (t === ta) return a as T;
    const k = ease((t - ta) / (tb - ta));
    const mixed: Values = { ...a };
    for (const [name, to] of Object.entries(b)) {
      const from = a[name];
      if (isNumbers(to) && isNumbers(from)) mixed[name] = to.map((part, at) => lerp(from[at] ?? part, part, k));
      else if (typeof to === 'number' && typeof from === 'number') mixed[name] = lerp(from, to, k);
      else mixed[name] = k < 0.5 && name in a ? from : to;
    }
    return mixed as T;
  };
}

interface Key extends Omit<CastPose, 'fL' | 'fR'> {
  /** How far the pelvis is from the middle of the dance, and over its usual height. */
  x?: number;
  s?: number;
  y?: number;
  /** Feet: across, along the stairs, and how high. */
  fL?: readonly number[];
  fR?: readonly number[];
}
const rest = {
  x: 0,
  s: 0,
  y: 0,
  yaw: 0,
  lean: 0.03,
  roll: 0,
  sp: [0.04, 0, 0],
  nk: [0, 0, 0],
  hL: [0.27, -0.05, 0.16],
  hR: [-0.27, -0.05, 0.16],
  eL: [0.7, -0.3, -0.5],
  eR: [-0.7, -0.3, -0.5],
  fL: [0.12, 0, 0],
  fR: [-0.12, 0, 0],
} satisfies Key;

/** The same to the other side. */
function mirrored(key: Key): Key {
  const swap = (value: readonly number[] | undefined) => value && [-value[0]!, ...value.slice(1)];
  const turn = (value: readonly number[] | undefined) => value && [value[0]!, -(value[1] ?? 0), -(value[2] ?? 0)];
  const other: Values = {
    ...key,
    hL: swap(key.hR),
    hR: swap(key.hL),
    eL: swap(key.eR),
    eR: swap(key.eL),
    fL: swap(key.fR),
    fR: swap(key.fL),
  };
  Object.assign(other, {
    sp: turn(key.sp),
    nk: turn(key.nk),
    yaw: -(key.yaw ?? 0),
    roll: -(key.roll ?? 0),
    x: -(key.x ?? 0),
  });
  return Object.fromEntries(Object.entries(other).filter(([, value]) => value !== undefined)) as Key;
}
type Beats = readonly (readonly [beat: number, key: Key])[];
const both = (half: number, keys: Beats): Beats => [
  ...keys,
  ...keys.map(([beat, key]) => [beat + half, mirrored(key)] as const),
];

interface Step {
  /** Beats until it begins again. */
  len: number;
  keys: Beats;
}
const overHead = { eL: [0.9, 0, -0.2], eR: [-0.9, 0, -0.2] };

export const STEPS = {
  /** Somebody looks for his keys everywhere, and is glad that they are not there. */
  keys: {
    len: 8,
    keys: [
      [0, { hL: [0.08, 0.12, 0.17], hR: [-0.08, 0.12, 0.17], y: -0.05, nk: [0.3, 0, 0] }],
      [1, { hL: [0.2, -0.14, 0.13], hR: [-0.2, -0.14, 0.13], y: -0.02, x: 0.05, fL: [0.24, 0, 0], nk: [0.3, 0.2, 0] }],
      [
        2,
        {
          hL: [0.42, 0.16, 0.24],
          hR: [-0.13, -0.18, -0.13],
          sp: [0, -0.4, 0.05],
          nk: [0, -0.5, 0],
          x: 0.08,
          fL: [0.24, 0, 0],
          roll: 0.05,
        },
      ],
      [
        3,
        {
          hR: [-0.42, 0.16, 0.24],
          hL: [0.13, -0.18, -0.13],
          sp: [0, 0.4, -0.05],
          nk: [0, 0.5, 0],
          x: -0.08,
          fR: [-0.24, 0, 0],
          roll: -0.05,
        },
      ],
      [4, { hL: [0.1, 0.6, 0.1], hR: [-0.1, 0.6, 0.1], ...overHead, y: -0.08, nk: [-0.1, 0, 0] }],
      [
        5,
        {
          hL: [0.3, -0.3, 0.2],
          hR: [-0.05, -0.36, 0.34],
          sp: [0.5, -0.2, 0],
          y: -0.12,
          x: 0.04,
          fR: [-0.06, -0.28, 0.22],
          nk: [0.2, 0, 0],
        },
      ],
      [6, { hL: [0.5, 0.2, 0.24], hR: [-0.5, 0.2, 0.24], sp: [-0.06, 0, 0], nk: [-0.1, 0, 0.25], y: 0.01 }],
      [7, { hL: [0.56, 0.3, 0.2], hR: [-0.56, 0.3, 0.2], sp: [-0.1, 0, 0], nk: [-0.16, 0, -0.25], y: -0.04 }],
    ],
  },
  /** Two forearms that keep a windscreen clear. */
  wipers: {
    len: 4,
    keys: both(2, [
      [
        0,
        {
          hL: [0.02, 0.42, 0.34],
          hR: [-0.46, 0.34, 0.26],
          ...overHead,
          x: 0.12,
          roll: -0.08,
          fR: [-0.3, 0, 0],
          fL: [0.14, 0, 0],
          nk: [0, -0.35, 0.12],
          y: -0.05,
        },
      ],
      [1, { hL: [0.3, 0.46, 0.34], hR: [-0.22, 0.46, 0.34], ...overHead, y: 0, fR: [-0.12, 0, 0], fL: [0.12, 0, 0] }],
    ]),
  },
  /** The stone is far too hot to stand on. */
  sand: {
    len: 2,
    keys: both(1, [
      [
        0,
        {
          fL: [0.16, -0.1, 0.3],
          hL: [0.44, 0.28, 0.2],
          hR: [-0.4, 0.06, 0.24],
          y: 0.03,
          roll: -0.07,
          nk: [0.2, 0.1, 0],
          sp: [0.1, 0.15, 0],
        },
      ],
      [0.5, { y: -0.05, hL: [0.36, 0.1, 0.26], hR: [-0.36, 0.1, 0.26], nk: [0.2, 0, 0] }],
    ]),
  },
  /** Traffic comes from four sides. There is none. */
  traffic: {
    len: 8,
    keys: [
      [0, { hL: [0.66, 0.25, 0.05], hR: [-0.18, 0.76, 0.05], ...overHead, y: 0.01, sp: [0, 0, 0] }],
      [1, { hL: [0.66, 0.25, 0.05], hR: [-0.18, 0.76, 0.05], ...overHead, y: -0.06, nk: [0, 0.7, 0] }],
      [2, { hL: [0.2, 0.3, 0.48], hR: [-0.64, 0.25, 0.05], ...overHead, yaw: 0.5, y: 0.01, fL: [0.18, 0.06, 0] }],
      [
        3,
        {
          hL: [0.16, 0.36, 0.2],
          hR: [-0.64, 0.25, 0.05],
          ...overHead,
          yaw: 0.5,
          y: -0.06,
          fL: [0.18, 0.06, 0],
          nk: [0, -0.6, 0],
        },
      ],
      [4, { hR: [-0.66, 0.25, 0.05], hL: [0.18, 0.76, 0.05], ...overHead, y: 0.01, sp: [0, 0, 0] }],
      [5, { hR: [-0.66, 0.25, 0.05], hL: [0.18, 0.76, 0.05], ...overHead, y: -0.06, nk: [0, -0.7, 0] }],
      [6, { hR: [-0.2, 0.3, 0.48], hL: [0.64, 0.25, 0.05], ...overHead, yaw: -0.5, y: 0.01, fR: [-0.18, 0.06, 0] }],
      [7, { hR: [-0.08, 0.7, 0.1], hL: [0.08, 0.7, 0.1], ...overHead, yaw: 0, y: -0.1 }],
    ],
  },
  /** Slow circles of the hips, arms wide: a record that is about to be played. */
  record: {
    len: 4,
    keys: [
      [
        0,
        {
          hL: [0.6, 0.2, 0.16],
          hR: [-0.6, 0.2, 0.16],
          x: 0.1,
          roll: -0.1,
          fL: [0.2, 0, 0],
          fR: [-0.2, 0, 0],
          y: -0.05,
        },
      ],
      [
        1,
        {
          hL: [0.5, 0.4, 0.3],
          hR: [-0.6, 0, 0.1],
          s: -0.06,
          lean: -0.06,
          fL: [0.2, 0, 0],
          fR: [-0.2, 0, 0],
          y: -0.1,
          sp: [0, 0.3, 0],
        },
      ],
      [
        2,
        {
          hL: [0.6, 0.2, 0.16],
          hR: [-0.6, 0.2, 0.16],
          x: -0.1,
          roll: 0.1,
          fL: [0.2, 0, 0],
          fR: [-0.2, 0, 0],
          y: -0.05,
        },
      ],
      [
        3,
        {
          hL: [0.6, 0, 0.1],
          hR: [-0.5, 0.4, 0.3],
          s: 0.04,
          lean: 0.12,
          fL: [0.2, 0, 0],
          fR: [-0.2, 0, 0],
          y: -0.1,
          sp: [0, -0.3, 0],
        },
      ],
    ],
  },
  /** One leg, two wings. */
  gull: {
    len: 4,
    keys: both(2, [
      [
        0,
        {
          hL: [0.6, 0.52, 0],
          hR: [-0.6, 0.52, 0],
          ...overHead,
          lean: 0.26,
          sp: [0.1, 0, 0],
          nk: [-0.3, 0.1, 0],
          fR: [-0.1, 0.34, 0.34],
          fL: [0.02, 0, 0],
          y: 0,
        },
      ],
      [
        1,
        {
          hL: [0.62, 0.02, 0.06],
          hR: [-0.62, 0.02, 0.06],
          lean: 0.3,
          sp: [0.1, 0, 0],
          nk: [-0.3, -0.1, 0],
          fR: [-0.1, 0.3, 0.24],
          fL: [0.02, 0, 0],
          y: -0.09,
        },
      ],
    ]),
  },
  /** Reins in both hands. Nobody sees the horse, but it is a good one. */
  horse: {
    len: 2,
    keys: both(1, [
      [
        0,
        {
          hL: [0.09, 0.1, 0.4],
          hR: [-0.09, 0.02, 0.34],
          fL: [0.13, -0.26, 0.42],
          y: 0.04,
          lean: -0.08,
          nk: [0, 0.25, 0],
        },
      ],
      [0.5, { hL: [0.09, 0, 0.34], hR: [-0.09, 0, 0.34], y: -0.08, lean: 0.06 }],
    ]),
  },
  /** Doors open, doors shut, four floors down, and up again. */
  lift: {
    len: 8,
    keys: [
      [0, { hL: [0.04, 0.22, 0.34], hR: [-0.04, 0.22, 0.34], sp: [0, 0, 0] }],
      [1, { hL: [0.5, 0.22, 0.22], hR: [-0.5, 0.22, 0.22], sp: [0, 0, 0], nk: [0, 0.3, 0] }],
      [2, { hL: [0.04, 0.22, 0.34], hR: [-0.04, 0.22, 0.34], sp: [0, 0, 0] }],
      [3, { hL: [0.17, -0.2, 0.1], hR: [-0.04, 0.1, 0.42], y: -0.12, sp: [0, 0, 0] }],
      [4, { hL: [0.17, -0.2, 0.1], hR: [-0.17, -0.2, 0.1], y: -0.24, sp: [0.06, 0, 0], nk: [-0.2, 0, 0] }],
      [5, { hL: [0.17, -0.16, 0.14], hR: [-0.17, -0.16, 0.14], y: -0.38, sp: [0.12, 0, 0], nk: [-0.3, 0, 0] }],
      [6, { hL: [0.17, -0.2, 0.1], hR: [-0.17, -0.2, 0.1], y: -0.02, sp: [0, 0, 0], nk: [-0.3, 0, 0] }],
      [7, { hL: [0.5, 0.3, 0.22], hR: [-0.2, 0.76, 0.1], ...overHead, sp: [-0.05, 0, 0], nk: [-0.1, 0, 0.1] }],
    ],
  },
  /** The last chord: everybody at once, whether he wants to or not. */
  chord: {
    len: 64,
    keys: [
      [
        0,
        {
          hL: [0.56, 0.52, 0.1],
          hR: [-0.56, 0.52, 0.1],
          ...overHead,
          lean: -0.04,
          nk: [-0.2, 0, 0.1],
          fL: [0.3, 0, 0],
          fR: [-0.22, 0, 0],
          y: -0.07,
        },
      ],
      [
        63,
        {
          hL: [0.56, 0.52, 0.1],
          hR: [-0.56, 0.52, 0.1],
          ...overHead,
          lean: -0.04,
          nk: [-0.2, 0, 0.1],
          fL: [0.3, 0, 0],
          fR: [-0.22, 0, 0],
          y: -0.07,
        },
      ],
    ],
  },
  /** He asks nobody in particular, with both arms. */
  answer: {
    len: 4,
    keys: [
      [0, { hL: [0.5, 0.24, 0.3], hR: [-0.5, 0.24, 0.3], sp: [-0.04, 0, 0], nk: [0, 0, 0.1], y: -0.02 }],
      [2, { hL: [0.42, 0.16, 0.34], hR: [-0.46, 0.2, 0.3], sp: [0, 0.1, 0], nk: [0, 0, -0.08], y: -0.04 }],
    ],
  },
} satisfies Record<string, Step>;
export type StepName = keyof typeof STEPS;

const loops = Object.fromEntries(
  Object.entries(STEPS as Record<string, Step>).map(([name, { len, keys }]) => {
    const full = keys.map(([beat, key]) => [beat, { ...rest, ...key }] as const);
    return [name, keyed([...full, [len, full[0]![1]]])];
  }),
) as Record<StepName, (beat: number) => Required<Pick<Key, 'x' | 's' | 'y' | 'fL' | 'fR'>> & Key>;

/** A key is reached on its beat and held for a moment: dancers do not flow, they arrive. */
const arriving = (beat: number, grain: number): number => {
  const place = beat / grain;
  const whole = Math.floor(place);
  return (whole + clamp((place - whole - 0.22) / 0.78)) * grain;
};

// ── The way down ──

interface Part {
  from: number;
  to: number;
  x: number;
  s: number;
  steps: readonly (readonly [bar: number, step: StepName])[];
}
/** In bars. Between two parts he walks. */
export const PARTS: readonly Part[] = [
  { from: 0, to: 4, x: 0.1, s: treadEnd(49) + 0.6, steps: [[0, 'keys']] },
  { from: 6, to: 10, x: -0.5, s: treadEnd(43), steps: [[6, 'wipers']] },
  { from: 12, to: 16, x: 0.5, s: treadEnd(36), steps: [[12, 'sand']] },
  { from: 18, to: 22, x: -0.2, s: treadEnd(29), steps: [[18, 'traffic']] },
  { from: 24, to: 30, x: -1.15, s: 10.45, steps: [[24, 'record']] },
  { from: 32, to: 35, x: 0.4, s: treadEnd(13), steps: [[32, 'gull']] },
  { from: 37, to: 40, x: -0.3, s: treadEnd(6), steps: [[37, 'horse']] },
  {
    from: 42,
    to: 99,
    x: -2.3,
    s: -1.5,
    steps: [
      [42, 'lift'],
      [46, 'wipers'],
      [47, 'traffic'],
      [49, 'lift'],
      [51, 'horse'],
      [51.75, 'answer'],
      [53, 'sand'],
      [53.75, 'chord'],
    ],
  },
];

export type FootPlan = readonly (readonly [from: number, to: number, s: number])[];
/**
 * A foot rests on a tread from a time to a time. On its way down it clears the edge that it leaves before it sinks to the next
 * tread: to come down only when it arrives, it would have to fall the height of a step at once.
 */
export function footOn(t: number, plan: FootPlan, x: number | ((s: number) => number)): V {
  const across = typeof x === 'number' ? () => x : x;
  const found = plan.findIndex(([, to]) => t <= to);
  const at = found < 0 ? plan.length - 1 : found;
  const [from, , s] = plan[at]!;
  const last = plan[at - 1];
  if (t >= from || !last) return stairPos(across(s), s, 0.09);
  const k = ease((t - last[1]) / (from - last[1]));
  const [high, low] = [stepY(last[2]), stepY(s)];
  const sunk = high > low ? k ** 1.7 : k ** 0.6;
  const lift = high === low ? 0.09 : 0.16;
  const place = lerp(last[2], s, k);
  return [lerp(across(last[2]), across(s), k), lerp(high, low, sunk) + 0.09 + lift * Math.sin(Math.PI * k), -place];
}

export interface Descent {
  t0: number;
  t1: number;
  s0: number;
  s1: number;
  x: number;
  /** Where he arrives, when it is not straight below. */
  x1?: number;
  yaw: number;
  left: FootPlan;
  right: FootPlan;
}
export function stepsDown(t: number, o: Descent): CastPose {
  const u = clamp((t - o.t0) / (o.t1 - o.t0));
  const s = lerp(o.s0, o.s1, u);
  const across = (at: number) => lerp(o.x, o.x1 ?? o.x, clamp((at - o.s0) / (o.s1 - o.s0)));
  const left = footOn(t, o.left, (at) => across(at) + 0.11);
  const right = footOn(t, o.right, (at) => across(at) - 0.11);
  const low = Math.min(left[1], right[1]);
  const knee = (foot: V, side: number): V => [foot[0] + 0.05 * side, foot[1] + 0.5, foot[2] + 0.4];
  return {
    pos: [across(s), low - 0.09 + 0.97 + 0.03 * Math.sin(4 * Math.PI * u), -s],
    yaw: o.yaw,
    sp: [0.06, 0.08 * Math.sin(3 * Math.PI * u), 0],
    fLw: left,
    fRw: right,
    kLw: knee(left, 1),
    kRw: knee(right, -1),
    hL: [0.28, -0.1, 0.12],
    hR: [-0.28, -0.12, 0.12],
  };
}

/** A step on each beat, left and right in turn, from the middle of one dance to that of the next. */
function descentBetween(a: Part, b: Part): Descent {
  const [first, last] = [4 * a.to, 4 * b.from];
  const count = last - first;
  const plan = (side: 0 | 1): FootPlan => {
    const landings = Array.from({ length: count }, (_, at) => at + 1).filter((at) => at % 2 === side);
    const holds = landings.map((at) => {
      const isLast = at > count - 2;
      const s = lerp(a.s, b.s, at / count) - 0.17;
      return [timeOf(first + at), timeOf(first + at + 1.2), isLast ? b.s : Math.max(b.s, footholdNear(s))] as const;
    });
    return [[timeOf(first) - 9, timeOf(first + landings[0]! - 0.8), a.s], ...holds];
  };
  return {
    t0: timeOf(first),
    t1: timeOf(last),
    s0: a.s,
    s1: b.s,
    x: a.x,
    x1: b.x,
    yaw: 0,
    left: plan(1),
    right: plan(0),
  };
}
const DESCENTS = PARTS.slice(1).map((part, at) => descentBetween(PARTS[at]!, part));

/** What his arms do on the stairs: a swing that gets larger from flight to flight, and a snap on every second beat. */
function walkingArms(t: number, flight: number): CastPose {
  const b = beatAt(t);
  const swing = Math.sin(Math.PI * b);
  const snap = Math.max(0, Math.cos(Math.PI * b)) ** 3;
  const wide = 0.3 + 0.035 * flight;
  return {
    hL: [wide, -0.04 + 0.05 * flight * snap, 0.16 + 0.16 * swing],
    hR: [-wide, -0.04 + 0.05 * flight * snap, 0.16 - 0.16 * swing],
    sp: [0.05, 0.16 * swing, 0],
    nk: [0.06, -0.1 * swing, 0.08 * swing],
    roll: 0.05 * swing,
    lean: 0.02,
  };
}

const height = 0.955;
function danced(part: Part, t: number): CastPose {
  const b = beatAt(t);
  const bar = b / 4;
  const now = part.steps.findLast(([from]) => from <= bar + 1e-6) ?? part.steps[0]!;
  const [from, name] = now;
  const { len, keys } = STEPS[name] as Step;
  const grain = keys.some(([beat]) => beat % 1 !== 0) ? 0.5 : 1;
  const since = b - 4 * from;
  const phase = ((since % len) + len) % len;
  const grid = arriving(phase, grain);
  const key = loops[name](grid);
  const index = keys.findLastIndex(([beat]) => beat <= grid);
  const next = (keys[index + 1] ?? keys[0]!)[1];
  const k = clamp((grid - keys[index]![0]) / ((keys[index + 1]?.[0] ?? len) - keys[index]![0]));
  const foot = (side: 'fL' | 'fR'): V => {
    const [x, s, lift] = key[side] as [number, number, number];
    const [a, c] = [keys[index]![1][side] ?? rest[side], next[side] ?? rest[side]];
    // Whoever moves a foot aside lifts it.
    const far = Math.hypot(c[0]! - a[0]!, c[1]! - a[1]!);
    const isLow = (a[2] ?? 0) + (c[2] ?? 0) === 0;
    const arc = isLow && far > 0.02 ? Math.min(0.09, far * 0.5) * Math.sin(Math.PI * ease(k)) : 0;
    return [part.x + x, stepY(part.s) + 0.09 + lift + arc, -(part.s + s)];
  };
  const bounce = 0.022 * (0.5 + 0.5 * Math.cos(2 * Math.PI * b));
  const { x, s, y, fL: _l, fR: _r, ...pose } = key;
  return {
    ...pose,
    pos: [part.x + x, stepY(part.s) + height + y - bounce, -(part.s + s)],
    fLw: foot('fL'),
    fRw: foot('fR'),
  };
}

/** Everything he does, from the first beat to the last chord. */
export function performance(t: number): CastPose {
  const bar = beatAt(t) / 4;
  const at = PARTS.findLastIndex(({ from }) => from <= bar + 1e-9);
  const part = PARTS[Math.max(0, at)]!;
  if (bar < part.to) {
    const pose = danced(part, t);
    const last = DESCENTS[at - 1];
    const since = beatAt(t) - 4 * part.from;
    // He comes to a stand on his last step, and the dance takes him over within a beat.
    if (!last || since >= 1) return pose;
    return blended({ ...stepsDown(t, last), ...walkingArms(t, at) }, pose, ease(since));
  }
  const walking = { ...stepsDown(t, DESCENTS[at]!), ...walkingArms(t, at + 1) };
  const since = beatAt(t) - 4 * part.to;
  return since < 1 ? blended(danced(part, t), walking, ease(since)) : walking;
}
function blended(a: CastPose, b: CastPose, k: number): CastPose {
  return keyed<CastPose>([
    [0, { ...rest, ...a } as CastPose],
    [1, { ...rest, ...b } as CastPose],
  ])(inverseEase(k));
}
/** `keyed` softens its share once more. */
function inverseEase(k: number): number {
  return 0.5 - Math.sin(Math.asin(clamp(1 - 2 * k, -1, 1)) / 3);
}

// ── The recording ──

const rate = 30;
const seconds = 8;
/** Numbers of a recording reach eight metres: each part is seen from a place of its own. */
const originAt = (segment: number): V => {
  const [x, , z] = performance((segment + 0.5) * seconds).pos as V;
  return [x, stepY(-z), z];
};
const places = ['p', 'fLw', 'fRw'] as const;

function frameAt(t: number, origin: V): number[] {
  const pose = performance(t);
  const { yaw = 0, lean = 0, roll = 0 } = pose;
  const [sy, cy] = [Math.sin(yaw), Math.cos(yaw)];
  const whole: Pose = {
    ...pose,
    p: pose.pos!,
    fwd: [sy, 0, cy],
    up: [
      sy * Math.sin(lean) + cy * Math.sin(roll),
      Math.cos(lean) * Math.cos(roll),
      cy * Math.sin(lean) - sy * Math.sin(roll),
    ],
    eL: pose.eL ?? rest.eL,
    eR: pose.eR ?? rest.eR,
    kL: [0.12, 0, 1],
    kR: [-0.12, 0, 1],
  };
  return motionKeys.flatMap((name) => {
    const value = (whole[name] as readonly number[] | undefined) ?? [0, 0, 0];
    return places.includes(name as 'p') ? value.map((part, at) => part - origin[at]!) : [...value];
  });
}

const origins = new Map<number, V>();
export function* recordDance(): Generator<void> {
  if (ZevvoMotion.brevvit) return;
  const segs: { t0: number; t1: number; data: string }[] = [];
  for (let segment = 0; segment * seconds < DURATION; segment++) {
    const t0 = segment * seconds;
    const origin = originAt(segment);
    origins.set(segment, origin);
    const frames = Array.from({ length: seconds * rate + 1 }, (_, at) => frameAt(t0 + at / rate, origin));
    segs.push({ t0, t1: t0 + seconds, data: packMotion(frames) });
    yield;
  }
  ZevvoMotion.brevvit = { channels: motionKeys.length * 3, segs } satisfies MotionTake;
}

export function motionAt(t: number): number[] | undefined {
  const take = ZevvoMotion.brevvit;
  const frame = take && frameOf(take, t);
  const origin = origins.get(Math.floor(t / seconds));
  if (!frame || !origin) return undefined;
  for (const name of places) {
    const first = motionKeys.indexOf(name) * 3;
    for (let at = 0; at < 3; at++) frame[first + at]! += origin[at]!;
  }
  return frame;
}
