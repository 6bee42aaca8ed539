import { K } from '#kits/films/kit.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { CastId } from './cast.ts';
import { aimCamera, keyed, type Placed, type Present, pushOut } from './looking.ts';

export const standardFov = 36;

/** How a camera follows somebody. */
export interface Framing {
  /** Where it stands: how far aside of where the subject faces, how far away and how much higher. */
  a: number;
  d: number;
  up?: number;
  /** Where the subject stands in the picture, from its middle. */
  sx?: number;
  sy?: number;
  roll?: number;
  fov?: number;
  /** How much nearer it comes in a second. */
  push?: number;
  /** How far it goes around in a second. */
  drift?: number;
}
export type Subject = CastId | 'legs' | 'owl' | 'diary' | 'scuffle' | 'tug' | 'cry' | 'all';

/** When a shot begins, how unsteady the hand is, who is followed, and how. */
export const SHOTS: readonly (readonly [start: number, shake: number, who: Subject, framing?: Framing])[] = [
  [0, 1, 'legs'],
  [5.7, 1, 'lad', { a: -0.75, d: 1.3, up: 0.02, sx: 0.4, sy: 0.15, roll: 0.09, push: 0.05 }],
  [10.5, 1.2, 'girl', { a: 0.62, d: 1.5, up: -0.08, sx: -0.3, sy: 0.25, roll: -0.06 }],
  [13.7, 0.8, 'lad', { a: -0.1, d: 0.88, sx: -0.34, sy: 0.1, roll: 0.07 }],
  [15.7, 1, 'girl', { a: 0.5, d: 1, up: 0.04, sx: 0.34, sy: 0.14, roll: -0.05 }],
  [19.6, 1.6, 'pal', { a: 0.2, d: 1.4, up: 0.0, sx: -0.1, sy: 0.2, roll: -0.05 }],
  [24.5, 0.5, 'reader', { a: -0.35, d: 1.05, up: -0.16, sx: 0.25, sy: 0.12, roll: 0.04, push: 0.05 }],
  [29.7, 0.8, 'lad', { a: -0.35, d: 0.9, up: -0.06, sx: 0.38, sy: 0.1, roll: 0.12, push: 0.03 }],
  [33.7, 1, 'girl', { a: 0.55, d: 1.05, sx: -0.36, sy: 0.16, roll: -0.06 }],
  [38.3, 2, 'pal', { a: 0.7, d: 1.25, up: -0.1, sx: 0.2, sy: 0.1, roll: 0.1 }],
  [40.9, 1.6, 'owl'],
  [43.1, 1, 'lad', { a: -0.4, d: 1.05, up: -0.08, sx: -0.3, sy: 0.2, roll: -0.05 }],
  [47.3, 0.8, 'girl', { a: 0.6, d: 0.8, sx: 0.3, sy: 0.08, roll: 0.09 }],
  [49.1, 0.8, 'lad', { a: 0.3, d: 0.85, up: 0.0, sx: 0.36, sy: 0.14, roll: -0.1, push: 0.04 }],
  [54.1, 1, 'pal', { a: 0.45, d: 1.05, sx: -0.34, sy: 0.14, roll: 0.05 }],
  [58.2, 0.8, 'lad', { a: 0.35, d: 1.4, up: 0.25, sx: 0.1, sy: 0.3, roll: 0.04 }],
  [60.4, 1.4, 'warlock', { a: 0.35, d: 2.1, up: -0.6, sx: -0.1, sy: 0.3, roll: 0.12, push: 0.15 }],
  [64.7, 1, 'girl', { a: 0.5, d: 0.95, sx: -0.32, sy: 0.12, roll: -0.07 }],
  [67.6, 1, 'warlock', { a: 0.4, d: 1.05, up: -0.16, sx: 0.3, sy: 0.12, roll: 0.1, push: 0.04 }],
  [72.8, 0.5, 'reader', { a: 0.4, d: 0.95, up: -0.16, sx: -0.3, sy: 0.1, roll: -0.05 }],
  [76.8, 1, 'diary'],
  [80.7, 0.8, 'girl', { a: -0.4, d: 1.0, up: -0.1, sx: 0.3, sy: 0.2, roll: 0.06, push: 0.03 }],
  [84.6, 0.7, 'warlock', { a: 0.5, d: 0.85, sx: -0.34, sy: 0.1, roll: -0.09, push: 0.05 }],
  [87, 0.7, 'girl', { a: 0.4, d: 0.85, up: -0.14, sx: -0.3, sy: 0.12, roll: -0.06, push: 0.02 }],
  [91.6, 0.6, 'lad', { a: -0.45, d: 0.8, sx: 0.32, sy: 0.1, roll: 0.1, push: 0.06 }],
  [94.6, 1.8, 'warlock', { a: 0.6, d: 1.05, up: -0.12, sx: -0.2, sy: 0.1, roll: 0.14 }],
  [98.3, 1.6, 'lad', { a: -0.6, d: 1.1, up: -0.1, sx: -0.3, sy: 0.16, roll: -0.1 }],
  [101, 2, 'tug'],
  [107.6, 3, 'scuffle'],
  [113.4, 0.7, 'cry'],
  [120.2, 0.7, 'lad', { a: 0.5, d: 1.2, up: 0.1, sx: -0.34, sy: 0.16, roll: 0.05 }],
  [122.8, 0.6, 'warlock', { a: -0.22, d: 0.86, up: 0.05, sx: 0.2, sy: 0.1, roll: -0.05, push: 0.03 }],
  [126.7, 0.5, 'reader', { a: 0.3, d: 0.9, up: 0.0, sx: 0.05, sy: 0.08, push: 0.03 }],
  [131.4, 0.8, 'all'],
  [134.4, 2.4, 'legs'],
];

/** The owl comes in by the front window, over the hero's head, towards the camera. */
const owlKeys = [
  [40.9, -4.1, 2.5, -4.1],
  [41.5, -3.6, 2.2, -3.6],
  [42.2, -3.05, 1.98, -2.95],
  [42.95, -2.6, 1.9, -2.45],
  [43.3, -2.2, 2.2, -1.9],
] as const;
export const owlPath = (t: number): V => keyed(owlKeys, t) as V;

/** Where the camera stands, what it looks at, its angle and its tilt. */
type CameraKey = readonly [t: number, ...numbers: number[]];
const cameras: Partial<Record<Subject, readonly CameraKey[]>> = {
  tug: [
    [101, -1.5, 1.3, -1.02, -1.42, 1.19, -3.1, 40, 0.07],
    [104, -1.2, 1.26, -1.08, -1.41, 1.2, -3.1, 38, -0.06],
    [107.6, -1.55, 1.24, -1.2, -1.42, 1.2, -3.1, 37, 0.06],
  ],
  // It stands still: the blows are what moves.
  scuffle: [
    [107.6, -1.46, 1.3, -1.05, -1.4, 1.13, -3.1, 38, -0.03],
    [113.4, -1.38, 1.26, -1.2, -1.4, 1.1, -3.1, 38, 0.02],
  ],
  cry: [
    [113.4, -1.35, 0.95, -1.55, -1.05, 0.62, -3.1, 40, 0.09],
    [120.2, -1.2, 0.82, -1.95, -1.02, 0.66, -3.1, 36, 0.05],
  ],
  diary: [
    [76.8, -1.02, 1.55, -1.8, -1.4, 1.19, -2.44, 34, 0.1],
    [80.7, -1.1, 1.5, -1.88, -1.4, 1.2, -2.44, 30, 0.05],
  ],
  all: [
    [131.4, -1.5, 1.5, 0.3, -1.25, 1.0, -2.9, 44, -0.04],
    [134.4, -1.5, 1.5, 0.1, -1.25, 1.02, -2.9, 42, 0.02],
  ],
  owl: [
    [40.9, -2.2, 1.75, -1.15, -3.5, 2.1, -3.4, 36, 0.1],
    [42, -2.25, 1.72, -1.2, -3.0, 1.98, -3.0, 34, 0.02],
    [43.1, -2.3, 1.7, -1.25, -2.65, 1.88, -2.6, 36, -0.06],
  ],
};

/** Feet that go: the camera goes before them, close over the floor. */
function legsCamera(t: number): Placed {
  const isStart = t < 20;
  const [x, y, z, ax, ay, az, fov, roll] = keyed(
    isStart
      ? [
          [0, -1.05, 0.32, 0.85, -1.2, 0.3, 2.4, 42, 0.05],
          [3, -1.5, 0.3, -1.9, -1.2, 0.3, 0.1, 40, -0.05],
          [5.7, -0.95, 0.34, -4.1, -1.35, 0.5, -2.6, 40, 0.04],
        ]
      : [
          [134.4, -1.5, 0.24, 1.2, -1.2, 0.82, -2.6, 46, 0.08],
          [136, -0.8, 0.25, 1.9, -1.24, 0.56, -1.2, 46, -0.02],
          [137, -0.7, 0.26, 2.3, -1.2, 0.5, 0, 46, -0.08],
          [138.4, -0.72, 0.28, 2.5, -1.15, 0.6, 0.2, 46, 0],
          // They have gone. One is still reading.
          [139.3, -1.1, 0.6, 2.6, -0.7, 0.86, -1.2, 40, 0],
          [140, -1.1, 0.66, 2.5, -0.6, 0.86, -1.2, 38, 0],
        ],
    t,
  ) as [number, number, number, number, number, number, number, number];
  return { eye: [x, y, z], at: [ax, ay, az], fov, roll };
}

/** The cameras that were led by hand; nothing for those who are followed. */
export function handKeyed(who: Subject, t: number): Placed | undefined {
  if (who === 'legs') return legsCamera(t);
  const keys = cameras[who];
  if (!keys) return undefined;
  const [x, y, z, ax, ay, az, fov, roll] = keyed(keys, t) as [
    number,
    number,
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  return { eye: [x, y, z], at: [ax, ay, az], fov, roll };
}

export function trackingCamera(
  who: Subject,
  framing: Framing | undefined,
  t: number,
  start: number,
  cast: Present,
): Placed | undefined {
  const m = cast[who as CastId]?.m;
  if (!m || !framing) return undefined;
  const { a, d, up = 0, sx = 0, sy = 0, roll = 0, fov = standardFov, push = 0, drift = 0.015 } = framing;
  const since = t - start;
  const angle = Math.atan2(m.pelvis[8]!, m.pelvis[10]!) + a + drift * since;
  const far = d - push * since;
  const { head } = m.pts;
  const eye = V3.add(head, [Math.sin(angle) * far, up, Math.cos(angle) * far]);
  const shake = K.wobble(t * 1.3, 0.012, start);
  return aimCamera(pushOut(V3.add(eye, shake), cast), head, sx, sy, roll + shake[0] * 0.8, fov);
}
