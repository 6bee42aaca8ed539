import type { Env } from '../kit/types.ts';

/** Light for each kind of place. */
export const ENVS = {
  shed: {
    key: { dir: [-0.45, -0.6, -0.72], col: [1.05, 0.88, 0.66] },
    ambTop: [0.4, 0.4, 0.46],
    ambBot: [0.34, 0.26, 0.2],
    clear: [0.1, 0.08, 0.07],
    points: [{ pos: [0.15, 2.05, 0.35], col: [0.9, 0.66, 0.36], k: 0.5 }],
  },
  bunker: {
    key: { dir: [-0.5, -0.5, -0.72], col: [1.2, 1.14, 1.04] },
    ambTop: [0.46, 0.5, 0.58],
    ambBot: [0.4, 0.36, 0.34],
    clear: [0.05, 0.05, 0.06],
    points: [{ pos: [-0.5, 1.95, 0.2], col: [1, 0.78, 0.5], k: 0.45 }],
  },
  room: {
    key: { dir: [0.2, -0.5, -0.85], col: [0.7, 0.68, 0.66] },
    ambTop: [0.2, 0.2, 0.24],
    ambBot: [0.12, 0.12, 0.13],
    clear: [0.7, 0.68, 0.7],
    points: [
      { pos: [0.3, 2.1, 5], col: [1.3, 0.55, 0.3], k: 0.6 },
      { pos: [-1.1, 1.1, -0.5], col: [1.5, 1.15, 0.8], k: 0.25 },
    ],
  },
  /** Daylight outside. */
  pit: {
    key: { dir: [-0.42, -0.68, -0.6], col: [1.08, 0.96, 0.78] },
    ambTop: [0.5, 0.52, 0.6],
    ambBot: [0.42, 0.37, 0.32],
    fogCol: [0.84, 0.8, 0.79],
    fogNear: 20,
    fogFar: 130,
    clear: [0.8, 0.77, 0.78],
  },
  /** The same, for whoever looks the other way. */
  pitBack: {
    key: { dir: [0.4, -0.62, 0.66], col: [1.08, 0.96, 0.78] },
    ambTop: [0.5, 0.52, 0.6],
    ambBot: [0.42, 0.37, 0.32],
    fogCol: [0.84, 0.8, 0.79],
    fogNear: 20,
    fogFar: 130,
    clear: [0.8, 0.77, 0.78],
  },
  close: {
    key: { dir: [-0.5, -0.5, -0.75], col: [1.05, 0.93, 0.76] },
    ambTop: [0.46, 0.48, 0.56],
    ambBot: [0.38, 0.32, 0.27],
    fogCol: [0.84, 0.8, 0.79],
    fogNear: 14,
    fogFar: 90,
    clear: [0.8, 0.77, 0.78],
  },
  interior: {
    key: { dir: [-0.4, -0.6, -0.7], col: [0.95, 0.84, 0.68] },
    ambTop: [0.42, 0.42, 0.48],
    ambBot: [0.36, 0.29, 0.24],
    clear: [0.16, 0.13, 0.11],
  },
} as const satisfies Record<string, Env>;
