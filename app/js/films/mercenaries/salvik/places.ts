// Where things are, and in which light. Metres; the healer's side of the table is −z, the camera's is +z.
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { ClassId, Env } from '../kit/types.ts';

/**
 * Fog and clear share one colour here, so whatever fades out between fogNear and fogFar ends in
 * the colour of the background. Changing one alone would make distant things stand out against it.
 */
const dusk: Env = {
  key: { dir: [-0.1, -0.32, 0.95], col: [1.25, 0.82, 0.48] },
  ambTop: [0.58, 0.54, 0.6],
  ambBot: [0.52, 0.42, 0.34],
  fogCol: [0.72, 0.6, 0.42],
  fogNear: 9,
  fogFar: 90,
  clear: [0.72, 0.6, 0.42],
};
/**
 * Base of labRed and labDark. Its point light hangs near LAMP, at [0.3, 2, 0.35] against [0.3,
 * 2.21, 0.2], but nothing ties the two together: move both by hand.
 */
const lab: Env = {
  key: { dir: [-0.28, -0.72, -0.62], col: [0.8, 0.72, 0.58] },
  ambTop: [0.34, 0.38, 0.39],
  ambBot: [0.28, 0.23, 0.2],
  fogCol: [0.16, 0.18, 0.18],
  fogNear: 5,
  fogFar: 26,
  clear: [0.1, 0.12, 0.12],
  points: [{ pos: [0.3, 2, 0.35], col: [0.75, 0.62, 0.4], k: 0.6 }],
};
const fog: Env = {
  key: { dir: [-0.45, -0.5, -0.7], col: [0.86, 0.8, 0.74] },
  ambTop: [0.4, 0.44, 0.52],
  ambBot: [0.3, 0.3, 0.35],
  fogCol: [0.5, 0.56, 0.64],
  fogNear: 2.6,
  fogFar: 11,
  clear: [0.5, 0.56, 0.64],
};
const valley: Env = {
  key: { dir: [-0.55, -0.6, -0.5], col: [0.98, 0.82, 0.58] },
  ambTop: [0.42, 0.47, 0.54],
  ambBot: [0.4, 0.32, 0.24],
  fogCol: [0.74, 0.68, 0.54],
  fogNear: 14,
  fogFar: 95,
  clear: [0.74, 0.68, 0.54],
};

/**
 * The spreads are shallow: a variant that names key or points replaces it whole. That is why
 * valleyBack repeats the colour of its key, and why labDark needs an empty list to lose the lamp.
 * What a variant leaves out stays, so labRed and labDark keep fogNear 5 and fogFar 26.
 */
export const ENV = {
  dusk,
  lab,
  labRed: {
    ...lab,
    key: { dir: [-0.28, -0.78, -0.56], col: [0.8, 0.2, 0.14] },
    ambTop: [0.42, 0.12, 0.1],
    ambBot: [0.4, 0.1, 0.08],
    fogCol: [0.2, 0.04, 0.03],
    clear: [0.16, 0.03, 0.03],
    points: [{ pos: [0.25, 1.6, 0.5], col: [1.2, 0.2, 0.1], k: 0.5 }],
  },
  labDark: {
    ...lab,
    key: { dir: [0.7, -0.4, -0.45], col: [0.78, 0.8, 0.9] },
    ambTop: [0.2, 0.24, 0.34],
    ambBot: [0.15, 0.15, 0.19],
    fogCol: [0.03, 0.04, 0.06],
    clear: [0.02, 0.03, 0.05],
    points: [],
  },
  door: {
    key: { dir: [-0.3, -0.6, -0.74], col: [0.62, 0.6, 0.6] },
    ambTop: [0.3, 0.32, 0.36],
    ambBot: [0.24, 0.22, 0.22],
    clear: [0.1, 0.09, 0.09],
  },
  fog,
  grey: {
    key: { dir: [-0.45, -0.55, -0.7], col: [0.95, 0.9, 0.84] },
    ambTop: [0.46, 0.48, 0.54],
    ambBot: [0.4, 0.34, 0.3],
    clear: [0.45, 0.46, 0.47],
  },
  valley,
  /** For those who look the other way. */
  valleyBack: { ...valley, key: { dir: [0.42, -0.55, 0.62], col: [0.98, 0.82, 0.58] } },
  hangar: {
    key: { dir: [-0.5, -0.55, -0.65], col: [1.05, 0.84, 0.6] },
    ambTop: [0.42, 0.42, 0.48],
    ambBot: [0.42, 0.32, 0.25],
    fogCol: [0.6, 0.5, 0.4],
    fogNear: 10,
    fogFar: 60,
    clear: [0.6, 0.5, 0.4],
  },
  sunset: {
    key: { dir: [-0.62, -0.4, -0.55], col: [1.3, 0.74, 0.4] },
    ambTop: [0.42, 0.34, 0.4],
    ambBot: [0.4, 0.26, 0.2],
    fogCol: [0.8, 0.5, 0.32],
    fogNear: 8,
    fogFar: 50,
    clear: [0.8, 0.5, 0.32],
  },
  pile: {
    key: { dir: [-0.5, -0.5, -0.6], col: [1.1, 0.82, 0.52] },
    ambTop: [0.46, 0.42, 0.44],
    ambBot: [0.44, 0.32, 0.24],
    fogCol: [0.92, 0.74, 0.48],
    fogNear: 9,
    fogFar: 70,
    clear: [0.92, 0.74, 0.48],
  },
  waiting: {
    key: { dir: [-0.3, -0.8, -0.5], col: [0.72, 0.76, 0.66] },
    ambTop: [0.5, 0.54, 0.5],
    ambBot: [0.42, 0.4, 0.36],
    clear: [0.3, 0.32, 0.3],
  },
} as const satisfies Record<string, Env>;

/** Smoke that fills a room. */
export const smoky = (env: Env): Env => ({ ...env, clear: [0.38, 0.37, 0.36], fogCol: [0.38, 0.37, 0.36] });

// ── The theatre ──

export const LAB = { x0: -3.7, x1: 3.6, z0: -2.4, z1: 4.2, h: 3.2 } as const;
/**
 * An opening in the wall at z1. The wall panels are built around it in bands, and the lowest band
 * runs unbroken up to 1.2, so y0 must not go below that, nor y1 above LAB.h.
 */
export const WIN = { x0: -1.1, x1: 1.1, y0: 1.4, y1: 2.7 } as const;
export const SPOT: V = [0.05, 0, -0.66];
export const COUNTER_SURGE: V = [-1.12, 1.06, -2.02];
export const FRIDGE: Matrix = M4.chain(M4.translate(-3.15, 0, -0.55), M4.rotY(Math.PI / 2));
export const LAMP: V = [0.3, 2.21, 0.2];

const tilt = 0.4;
/** Up the backrest of the operating table, and off it. */
export const BACK_DIR: V = [Math.cos(tilt), Math.sin(tilt), 0];
/**
 * BACK_DIR after a quarter turn, so the two stay perpendicular and of unit length, and backPoint
 * measures in metres along both. With a tilt of 0.4, backPoint(0.34, -0.04) comes to about [0.366,
 * 0.846, 0].
 */
export const BACK_N: V = [-Math.sin(tilt), Math.cos(tilt), 0];
const BACK: V = [0.037, 0.75, 0];
/** A place on the backrest: how far up it, and how far off it. */
export const backPoint = (u: number, v: number): V => V3.add(BACK, V3.add(V3.mul(BACK_DIR, u), V3.mul(BACK_N, v)));

// ── Outside ──

export const CROW = [1.75, -4.4] as const;
export const TREE = [0.75, -5.9] as const;
/** The field is uneven, though hardly where somebody crawls or lies. */
export const H = (x: number, z: number): number => {
  // Zero within 2.2 m of (0, -0.6), then growing to 1 at 7.2 m, so the bumps fade in without a
  // step. CROW is about 4.18 m away and gets 0.4 of them; TREE, at 5.35 m, gets 0.63.
  const away = Math.min(1, Math.max(0, (Math.hypot(x, z + 0.6) - 2.2) / 5));
  return away * (0.34 * Math.sin(x * 0.5 + 1) * Math.cos(z * 0.42) + 0.16 * Math.sin(x * 1.3 + z * 0.9) - 0.06);
};
export const ground = (x: number, z: number): V => [x, H(x, z), z];

/** Flat where people fight, and it rises towards the cliffs. */
export const valleyH = (x: number, z: number): number => {
  // Zero for x from 0.2 to 11, the flat strip; beyond it, the distance in metres past its edge.
  const rise = Math.max(0, Math.abs(x - 5.6) - 5.4);
  // The waves along z grow over the first two metres of the slope, so there is no kink at the
  // edge. At x = 13 the rise is 2, which gives 0.36 plus the full wave of up to 0.2 either way.
  return 0.09 * rise * rise + (rise > 0 ? 0.2 * Math.sin(z * 0.8) * Math.min(1, rise / 2) : 0);
};
export const vground = (x: number, z: number): V => [x, valleyH(x, z), z];

export const BASE_OUT = [4.2, -7.5] as const;
export const GRENNIK_SPOT = [5.25, -3.55] as const;
export const TUNNEL = [1.85, -4.4] as const;
export const HULMAR_SPOT = [4.6, -5.2] as const;
export const SALVIK_SPOT2 = [3.47, -7.54] as const;
/** Behind those who advance. */
export const STRIPES = [0.1, -5.2] as const;
export const HANGAR = [0, -2] as const;
export const PILE: V = [0, 0, 0];
/**
 * Height at the middle of the hill. pileH falls from here to zero at 2.7 m along x, but at 2.16 m
 * along z because of the 0.8; halfway out along x, at 1.35, it is still 0.94.
 */
export const PILE_H = 1.25;
/** The hill under those who lie on it. */
export const pileH = (x: number, z: number): number =>
  PILE_H * Math.max(0, 1 - (Math.hypot(x - PILE[0], (z - PILE[2]) / 0.8) / 2.7) ** 2);

export const TARQ_MIX: readonly ClassId[] = ['korvash', 'zippet', 'tinkrel', 'grennik', 'farsel', 'hulmar'];
