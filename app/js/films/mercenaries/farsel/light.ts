/*
 * Gives the film's places their light as plain constants. A daylight base carries the sun, the
 * ambient colours, the clear colour and the haze; the daytime entries spread it first, so keys
 * written after the spread win. The spread is shallow, so a new `key` has to bring both `dir` and
 * `col`. `room`, `night` and `hut` do not start from that base and inherit no haze from it.
 */
import type { Env, Point } from '../kit/types.ts';

/** Light of a place, and what the sky above it is multiplied with. */
export type Light = Env & { sky?: Point };

/**
 * Becomes part of `noon`. `scope` later swaps the distances 70 and 520 for 40 and 400 but keeps
 * `fogCol`.
 */
const haze = { fogNear: 70, fogFar: 520, fogCol: [0.92, 0.76, 0.6] };
const noon: Light = {
  key: { dir: [-0.45, -0.75, -0.5], col: [1.18, 1.02, 0.82] },
  ambTop: [0.5, 0.53, 0.6],
  ambBot: [0.46, 0.34, 0.26],
  clear: [0.9, 0.76, 0.6],
  ...haze,
};

/**
 * `satisfies` checks the entries against `Light`, while `as const` keeps their names literal, so
 * `EnvName` becomes a union of exactly these keys.
 */
export const ENV = {
  /** Early, with the sun from the left. */
  road: {
    ...noon,
    key: { dir: [0.6, -0.42, -0.62], col: [1.2, 0.96, 0.7] },
    ambTop: [0.44, 0.48, 0.58],
    sky: [1.04, 0.98, 0.94],
  },
  dash: {
    ...noon,
    key: { dir: [-0.35, -0.6, -0.72], col: [0.95, 0.82, 0.66] },
    ambTop: [0.5, 0.52, 0.56],
    points: [{ pos: [0.3, 0.5, 0.2], radius: 1.4, col: [0.35, 0.28, 0.2], k: 2 }],
  },
  cab: {
    ...noon,
    key: { dir: [-0.5, -0.45, 0.74], col: [1.05, 0.88, 0.68] },
    ambTop: [0.46, 0.48, 0.54],
    ambBot: [0.36, 0.29, 0.24],
  },
  room: {
    key: { dir: [-0.8, -0.55, -0.22], col: [0.5, 0.52, 0.44] },
    ambTop: [0.5, 0.54, 0.5],
    ambBot: [0.3, 0.3, 0.25],
    clear: [0.1, 0.11, 0.1],
    // The bulb over the mirror.
    points: [{ pos: [0.02, 2.15, 0.32], radius: 3, col: [0.95, 0.88, 0.62], k: 0.8 }],
  },
  phone: { ...noon, sky: [1.02, 1, 0.98] },
  night: {
    key: { dir: [0.5, -0.6, -0.62], col: [0.46, 0.56, 0.86] },
    ambTop: [0.18, 0.22, 0.38],
    ambBot: [0.1, 0.09, 0.14],
    clear: [0.05, 0.07, 0.14],
    fogNear: 70,
    fogFar: 420,
    fogCol: [0.09, 0.11, 0.2],
    sky: [0.16, 0.2, 0.36],
  },
  tower: {
    ...noon,
    key: { dir: [-0.62, -0.55, -0.56], col: [1.2, 0.96, 0.72] },
    sky: [1.04, 0.96, 0.88],
  },
  hut: {
    key: { dir: [-0.9, -0.34, -0.3], col: [1.05, 0.78, 0.5] },
    ambTop: [0.5, 0.46, 0.46],
    ambBot: [0.36, 0.28, 0.22],
    clear: [0.9, 0.66, 0.44],
    sky: [1.08, 0.86, 0.66],
    points: [{ pos: [0.2, 1.5, 1.1], radius: 2.6, col: [0.32, 0.24, 0.16], k: 0.7 }],
  },
  scope: {
    ...noon,
    key: { dir: [-0.5, -0.6, -0.62], col: [1.14, 1, 0.8] },
    fogNear: 40,
    fogFar: 400,
  },
} as const satisfies Record<string, Light>;
export type EnvName = keyof typeof ENV;
