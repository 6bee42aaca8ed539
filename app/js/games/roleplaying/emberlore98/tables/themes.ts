/**
 * Defines the light and air of each kind of place as a table of themes. A theme combines colours
 * for sky, horizon, ambient light and sun with a sun direction, a fog distance and optional
 * particles. `Light` is a bare triple that serves for colours and, in `dir`, for a direction as
 * well, so the compiler cannot tell one from the other. The three directions at the top are shared
 * by reference among the themes, and changing one moves the sun in every theme that names it.
 */
type Light = readonly [red: number, green: number, blue: number];
export interface Theme {
  outdoor?: boolean;
  /** Sky above and at the horizon; the horizon is the fog, too. */
  top: Light;
  /**
   * Since this doubles as the fog colour, changing it tints distant objects as well as the sky's
   * edge.
   */
  horizon: Light;
  /**
   * Used beside `inside`, which replaces it under a roof; `hall`, `tower`, `cave` and `fade` give
   * both the same value, so a roof makes no difference to the ambient colour there.
   */
  amb: Light;
  /** Under a roof. */
  inside: Light;
  /**
   * May go above 1, as the 1.14 red of `morning` and `evening` does.
   */
  sun: Light;
  /** Towards the sun. */
  dir: Light;
  /** Cells at which half is fog. */
  fog: number;
  /**
   * Left out where nothing floats in the air, as in `day` and `cave`.
   */
  air?: 'rain' | 'snow' | 'fireflies' | 'ash' | 'motes' | 'leaves';
  /**
   * Set by hand and not derived from the colours or the name: `rain`, `fire` and `fade` carry it
   * as well as `night`.
   */
  night?: boolean;
}

/**
 * The second number is the height. All three directions are close to length 1 (here 0.25 + 0.61 +
 * 0.14 is about 1); keep a new one so, or shading that expects a unit vector would change in
 * brightness.
 */
const noon: Light = [-0.5, 0.78, -0.38];
/**
 * Height 0.42 against 0.78 for `noon`: the sun stands at roughly 25 degrees instead of 51, which
 * slants the light for morning, evening and similar themes.
 */
const low: Light = [-0.76, 0.42, -0.5];
/**
 * Nearly straight overhead, and used by exactly the themes that leave out `outdoor`.
 */
const under: Light = [-0.3, 0.9, 0.3];

/**
 * Fog distances run from 17 in `fog` to 60 in `day` and `castle_day`; a smaller number means a
 * thicker haze. Themes without `outdoor` still need `top` and `horizon`, because both are required
 * and the horizon colours their fog; they keep them near black.
 */
export const THEMES: Readonly<Record<string, Theme>> = {
  day: {
    outdoor: true,
    top: [0.32, 0.52, 0.8],
    horizon: [0.72, 0.8, 0.84],
    amb: [0.5, 0.53, 0.6],
    inside: [0.42, 0.37, 0.33],
    sun: [1.02, 0.92, 0.74],
    dir: noon,
    fog: 60,
  },
  morning: {
    outdoor: true,
    top: [0.4, 0.5, 0.72],
    horizon: [0.94, 0.8, 0.66],
    amb: [0.48, 0.46, 0.54],
    inside: [0.4, 0.35, 0.32],
    sun: [1.14, 0.84, 0.56],
    dir: low,
    fog: 42,
    air: 'motes',
  },
  evening: {
    outdoor: true,
    top: [0.26, 0.24, 0.46],
    horizon: [0.88, 0.52, 0.34],
    amb: [0.4, 0.34, 0.44],
    inside: [0.32, 0.26, 0.25],
    sun: [1.14, 0.62, 0.32],
    dir: low,
    fog: 44,
    air: 'fireflies',
  },
  night: {
    outdoor: true,
    top: [0.02, 0.03, 0.09],
    horizon: [0.09, 0.11, 0.19],
    amb: [0.22, 0.26, 0.42],
    inside: [0.2, 0.18, 0.2],
    sun: [0.24, 0.3, 0.46],
    dir: noon,
    fog: 34,
    air: 'fireflies',
    night: true,
  },
  rain: {
    outdoor: true,
    top: [0.2, 0.23, 0.28],
    horizon: [0.38, 0.42, 0.46],
    amb: [0.4, 0.43, 0.5],
    inside: [0.32, 0.29, 0.28],
    sun: [0.24, 0.26, 0.3],
    dir: noon,
    fog: 26,
    air: 'rain',
    night: true,
  },
  fire: {
    outdoor: true,
    top: [0.09, 0.04, 0.05],
    horizon: [0.48, 0.18, 0.08],
    amb: [0.36, 0.22, 0.22],
    inside: [0.3, 0.2, 0.17],
    sun: [0.5, 0.2, 0.1],
    dir: low,
    fog: 30,
    air: 'ash',
    night: true,
  },
  autumn: {
    outdoor: true,
    top: [0.4, 0.52, 0.68],
    horizon: [0.86, 0.78, 0.62],
    amb: [0.47, 0.45, 0.46],
    inside: [0.38, 0.33, 0.29],
    sun: [1.06, 0.82, 0.52],
    dir: low,
    fog: 46,
    air: 'leaves',
  },
  ashland: {
    outdoor: true,
    top: [0.36, 0.34, 0.36],
    horizon: [0.62, 0.55, 0.5],
    amb: [0.45, 0.42, 0.43],
    inside: [0.34, 0.3, 0.28],
    sun: [0.74, 0.6, 0.48],
    dir: low,
    fog: 32,
    air: 'ash',
  },
  salt: {
    outdoor: true,
    top: [0.38, 0.58, 0.76],
    horizon: [0.84, 0.88, 0.88],
    amb: [0.56, 0.6, 0.66],
    inside: [0.42, 0.4, 0.38],
    sun: [1.02, 0.96, 0.84],
    dir: noon,
    fog: 50,
    air: 'motes',
  },
  fog: {
    outdoor: true,
    top: [0.34, 0.38, 0.38],
    horizon: [0.5, 0.55, 0.52],
    amb: [0.42, 0.47, 0.45],
    inside: [0.32, 0.3, 0.27],
    sun: [0.3, 0.34, 0.3],
    dir: noon,
    fog: 17,
    air: 'fireflies',
  },
  snow: {
    outdoor: true,
    top: [0.42, 0.52, 0.66],
    horizon: [0.78, 0.83, 0.9],
    amb: [0.54, 0.59, 0.7],
    inside: [0.4, 0.36, 0.34],
    sun: [0.8, 0.76, 0.7],
    dir: low,
    fog: 34,
    air: 'snow',
  },
  castle_day: {
    top: [0.06, 0.05, 0.05],
    horizon: [0.12, 0.1, 0.09],
    amb: [0.44, 0.4, 0.38],
    inside: [0.42, 0.38, 0.36],
    sun: [0.3, 0.27, 0.22],
    dir: under,
    fog: 60,
    air: 'motes',
  },
  hall: {
    top: [0.05, 0.04, 0.04],
    horizon: [0.11, 0.08, 0.07],
    amb: [0.36, 0.3, 0.28],
    inside: [0.36, 0.3, 0.28],
    sun: [0.24, 0.2, 0.16],
    dir: under,
    fog: 50,
    air: 'motes',
  },
  tower: {
    top: [0.05, 0.05, 0.09],
    horizon: [0.1, 0.1, 0.17],
    amb: [0.36, 0.36, 0.46],
    inside: [0.36, 0.36, 0.46],
    sun: [0.22, 0.23, 0.3],
    dir: under,
    fog: 50,
    air: 'motes',
  },
  cave: {
    top: [0.02, 0.02, 0.03],
    horizon: [0.05, 0.05, 0.07],
    amb: [0.24, 0.24, 0.3],
    inside: [0.24, 0.24, 0.3],
    sun: [0.14, 0.15, 0.19],
    dir: under,
    fog: 24,
  },
  dwarf: {
    top: [0.06, 0.03, 0.02],
    horizon: [0.17, 0.08, 0.04],
    amb: [0.37, 0.29, 0.25],
    inside: [0.35, 0.27, 0.23],
    sun: [0.28, 0.19, 0.12],
    dir: under,
    fog: 44,
    air: 'ash',
  },
  fade: {
    top: [0.1, 0.05, 0.19],
    horizon: [0.2, 0.31, 0.34],
    amb: [0.42, 0.42, 0.56],
    inside: [0.42, 0.42, 0.56],
    sun: [0.36, 0.52, 0.52],
    dir: noon,
    fog: 26,
    air: 'fireflies',
    outdoor: true,
    night: true,
  },
};
