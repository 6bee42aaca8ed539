import type { V } from '#lib/gpu/matrices.ts';
import type { Env, Point } from '../kit/types.ts';

const warm: Point = [1.3, 0.62, 0.22];

export const LAND: Env = {
  key: { dir: [-0.35, -0.72, 0.55], col: [0.66, 0.6, 0.5] },
  ambTop: [0.58, 0.6, 0.68],
  ambBot: [0.5, 0.42, 0.5],
  fogCol: [0.9, 0.82, 0.93],
  fogNear: 26,
  fogFar: 210,
  clear: [0.8, 0.9, 1],
};
/** The office before anybody has filled in a request, and after. */
export const room = (warmth = 0): Env => ({
  key: { dir: [-0.25, -0.7, -0.62], col: warmth > 0.5 ? [0.62, 0.5, 0.36] : [0.46, 0.5, 0.56] },
  ambTop: warmth > 0.5 ? [0.4, 0.34, 0.3] : [0.34, 0.38, 0.44],
  ambBot: warmth > 0.5 ? [0.34, 0.24, 0.17] : [0.2, 0.2, 0.23],
  clear: [0.1, 0.1, 0.12],
  points: [
    { pos: [0, 1.9, 1], radius: 3.4, col: [0.4, 0.38, 0.36], k: 0.4 },
    ...(warmth > 0
      ? [{ pos: [0, 0.75, -0.1] as V, radius: 3.2, col: warm.map((part) => part * 0.85 * warmth), k: 0.7 }]
      : []),
  ],
});
export const DOOR: Env = {
  key: { dir: [-0.7, -0.25, -0.6], col: [0.7, 0.5, 0.32] },
  ambTop: [0.42, 0.4, 0.5],
  ambBot: [0.3, 0.25, 0.26],
  clear: [0.08, 0.07, 0.09],
  points: [{ pos: [0.6, 1.4, -1.1], radius: 1.6, col: [1, 0.6, 0.3], k: 2 }],
};
export const FIRE: Env = {
  key: { dir: [0.25, -0.32, -0.9], col: [1, 0.54, 0.26] },
  ambTop: [0.42, 0.28, 0.25],
  ambBot: [0.52, 0.27, 0.15],
  fogCol: [0.56, 0.26, 0.12],
  fogNear: 8,
  fogFar: 60,
  clear: [0.4, 0.2, 0.12],
};
/** The same, with faces towards us. */
export const BURNING: Env = { ...FIRE, key: { dir: [0.42, -0.42, 0.8], col: [0.95, 0.56, 0.32] } };
/** Whatever burns stands behind him. */
export const BACKLIT: Env = {
  key: { dir: [-0.4, -0.4, 0.82], col: [1.1, 0.62, 0.3] },
  ambTop: [0.42, 0.34, 0.34],
  ambBot: [0.34, 0.22, 0.16],
  fogCol: [0.8, 0.52, 0.34],
  fogNear: 12,
  fogFar: 110,
  clear: [0.7, 0.46, 0.3],
};
export const INTERIOR: Env = {
  key: { dir: [-0.4, -0.42, -0.8], col: [0.98, 0.56, 0.28] },
  ambTop: [0.42, 0.29, 0.27],
  ambBot: [0.42, 0.2, 0.1],
  fogCol: [0.42, 0.18, 0.08],
  fogNear: 4,
  fogFar: 18,
  clear: [0.2, 0.1, 0.06],
};
export const DUSK: Env = {
  key: { dir: [-0.5, -0.5, 0.62], col: [1.1, 0.74, 0.46] },
  ambTop: [0.42, 0.36, 0.42],
  ambBot: [0.36, 0.26, 0.2],
  fogCol: [0.86, 0.56, 0.38],
  fogNear: 16,
  fogFar: 130,
  clear: [0.8, 0.56, 0.4],
};

/** Noon, and nobody who would have lit a fire. */
export const NOON: Env = {
  key: { dir: [-0.35, -0.8, 0.5], col: [1.05, 0.95, 0.76] },
  ambTop: [0.5, 0.5, 0.54],
  ambBot: [0.44, 0.36, 0.28],
  fogCol: [0.96, 0.86, 0.74],
  fogNear: 20,
  fogFar: 120,
  clear: [0.7, 0.86, 0.98],
};

/** What burns shines on what stands around it. */
export const litBy = (env: Env, ...fires: readonly (readonly [at: Point, radius?: number])[]): Env => ({
  ...env,
  points: [
    ...(env.points ?? []),
    ...fires.map(([at, radius = 3]) => ({ pos: [...at] as V, radius, col: warm, k: 0.5 })),
  ],
});
