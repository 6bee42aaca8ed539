import type { Env } from '../kit/types.ts';

/** The sky's upper edge: what shows through where the dome ends. */
export const zenith = [0.47, 0.56, 0.68] as const;
const haze = { fogCol: [0.87, 0.76, 0.64], fogNear: 25, fogFar: 190, clear: [...zenith] };

/** The farm, late in a long afternoon. */
export const RED_ENV: Env = {
  key: { dir: [-0.5, -0.62, -0.6], col: [1.14, 0.96, 0.74] },
  ambTop: [0.5, 0.5, 0.58],
  ambBot: [0.44, 0.36, 0.29],
  ...haze,
};
/** The same sun for whoever looks the other way. */
export const BACK_ENV: Env = { ...RED_ENV, key: { dir: [0.45, -0.62, 0.62], col: [1.14, 0.96, 0.74] } };
/** On him who teaches. */
export const YARD_ENV: Env = {
  key: { dir: [0.5, -0.55, 0.72], col: [1.12, 0.98, 0.8] },
  ambTop: [0.46, 0.47, 0.54],
  ambBot: [0.4, 0.34, 0.28],
  ...haze,
};
/** On those who are taught: a little too clear. */
export const REVEAL_ENV: Env = {
  key: { dir: [-0.45, -0.5, -0.78], col: [1.16, 1.02, 0.84] },
  ambTop: [0.48, 0.5, 0.58],
  ambBot: [0.4, 0.34, 0.3],
  ...haze,
};
/** After school. */
export const DUSK_ENV: Env = {
  key: { dir: [-0.6, -0.32, -0.72], col: [1.05, 0.66, 0.42] },
  ambTop: [0.36, 0.38, 0.54],
  ambBot: [0.3, 0.25, 0.28],
  fogCol: [0.66, 0.48, 0.46],
  fogNear: 20,
  fogFar: 160,
  clear: [0.28, 0.3, 0.46],
};
/** Inside the hut. */
export const HUT_ENV: Env = {
  key: { dir: [-0.4, -0.6, -0.7], col: [0.9, 0.78, 0.6] },
  ambTop: [0.42, 0.4, 0.42],
  ambBot: [0.34, 0.28, 0.22],
  clear: [0.2, 0.17, 0.14],
};
