/*
 * Turns a time of day and the weather into the colours and densities that light one frame. The
 * clock gives a direction to the sun, its height picks two neighbouring rows of a colour table,
 * and the blend between them is then greyed by cloud, mist and storm. Nothing is kept between
 * calls, so the same input gives the same light. The rows must stay sorted by rising height, as
 * the search takes the first one above the sun.
 */
import { clamp, lerp, smooth } from '../core/math.ts';
import type { Matrix } from '../core/matrices.ts';

type Rgb = readonly [number, number, number];

/** What the weather is like just now; every number moves towards the weather's own. */
export interface Air {
  rain: number;
  storm: number;
  mist: number;
  wet: number;
  cover: number;
  wind: number;
}

/** The light of a frame. Colours may be brighter than 1. */
export interface Environment {
  /**
   * Passed through unchanged and used for no colour here, unlike clock, which is in hours and
   * places the sun.
   */
  time: number;
  clock: number;
  sunDir: Rgb;
  sunCol: Rgb;
  ambUp: Rgb;
  ambDown: Rgb;
  zenith: Rgb;
  horizon: Rgb;
  glow: Rgb;
  lamp: Rgb;
  night: number;
  fog: number;
  thin: number;
  wet: number;
  rain: number;
  storm: number;
  cover: number;
  dark: number;
  flash: number;
  wind: number;
  isMoon: boolean;
  expo: number;
}
export interface Eye {
  x: number;
  y: number;
  z: number;
  vp: Matrix;
}

const mix = (a: Rgb, b: Rgb, t: number): Rgb => [lerp(a[0], b[0], t), lerp(a[1], b[1], t), lerp(a[2], b[2], t)];
const times = (a: Rgb, k: number): Rgb => [a[0] * k, a[1] * k, a[2] * k];

/** Heights of the sun, and the colours of sky and light there. */
const hours: readonly { up: number; zenith: Rgb; horizon: Rgb; sun: Rgb; ambient: Rgb; glow: Rgb }[] = [
  {
    up: -0.3,
    zenith: [0.004, 0.007, 0.02],
    horizon: [0.018, 0.024, 0.05],
    sun: [0.03, 0.045, 0.08],
    ambient: [0.035, 0.045, 0.08],
    glow: [0, 0, 0],
  },
  {
    up: -0.1,
    zenith: [0.02, 0.035, 0.1],
    horizon: [0.16, 0.13, 0.2],
    sun: [0.05, 0.05, 0.08],
    ambient: [0.09, 0.1, 0.17],
    glow: [0.2, 0.08, 0.05],
  },
  {
    up: 0.02,
    zenith: [0.07, 0.13, 0.3],
    horizon: [0.62, 0.36, 0.24],
    sun: [0.9, 0.38, 0.14],
    ambient: [0.24, 0.24, 0.32],
    glow: [0.9, 0.4, 0.12],
  },
  {
    up: 0.16,
    zenith: [0.1, 0.22, 0.5],
    horizon: [0.62, 0.56, 0.5],
    sun: [2, 1.28, 0.72],
    ambient: [0.4, 0.44, 0.54],
    glow: [0.6, 0.36, 0.16],
  },
  {
    up: 0.42,
    zenith: [0.1, 0.25, 0.58],
    horizon: [0.52, 0.66, 0.78],
    sun: [2.5, 2.05, 1.55],
    ambient: [0.5, 0.58, 0.72],
    glow: [0.24, 0.2, 0.14],
  },
  {
    up: 1,
    zenith: [0.09, 0.25, 0.62],
    horizon: [0.5, 0.66, 0.82],
    sun: [2.6, 2.3, 1.9],
    ambient: [0.54, 0.62, 0.76],
    glow: [0.14, 0.13, 0.1],
  },
];

/** Midsummer: it rises in the north-east before five, and hardly wants to go. */
export function sunAt(clock: number): Rgb {
  // Zero at 13.2, when the sun stands highest. There up is cos(0.99 - 0.36), about 0.81; half a
  // day away it is about -0.22.
  const turn = ((clock - 13.2) / 24) * 2 * Math.PI;
  const latitude = 0.99;
  const tilt = 0.36;
  const up = Math.sin(latitude) * Math.sin(tilt) + Math.cos(latitude) * Math.cos(tilt) * Math.cos(turn);
  const west = Math.cos(tilt) * Math.sin(turn);
  const south = -Math.cos(latitude) * Math.sin(tilt) + Math.sin(latitude) * Math.cos(tilt) * Math.cos(turn);
  const length = Math.hypot(west, up, south);
  // The order is x to the east, y up, z to the south, with a length of 1.
  return [-west / length, up / length, south / length];
}

/**
 * The wetness of the frame is the argument wet; air.wet is not read.
 */
export function environment(clock: number, time: number, air: Air, wet: number, flash = 0): Environment {
  const sun = sunAt(clock);
  // Starting from 1 leaves a row below for the pair. A height of 0.29 finds the row at 0.42, pairs
  // it with 0.16 and blends them half and half.
  const at = clamp(
    hours.findIndex(({ up }) => up > sun[1]),
    1,
    hours.length - 1,
  );
  const [a, b] = [hours[at - 1]!, hours[at]!];
  const t = clamp((sun[1] - a.up) / (b.up - a.up), 0, 1);
  const pick = (name: 'zenith' | 'horizon' | 'sun' | 'ambient' | 'glow') => mix(a[name], b[name], t);
  const night = 1 - smooth(-0.06, 0.09, sun[1]);
  // The cut lies under the lower bound of the night blend above, so the jump to the moon's
  // direction comes after dusk.
  const isMoon = sun[1] < -0.08;
  const cover = clamp(air.cover, 0, 1);
  const dull = smooth(0.45, 1, cover);
  const ambient = pick('ambient');
  const grey = (ambient[0] + ambient[1] + ambient[2]) / 3;
  // Keeps the brightness of the ambient light but almost none of its hue; a full storm takes it
  // down to 0.62.
  const cloudy = times([0.98, 1, 1.05], grey * lerp(1, 0.62, air.storm));
  // Full cloud leaves 3 percent of the direct light, and full mist takes 70 percent of what
  // remains.
  const lit = lerp(1, 0.03, dull) * (1 - 0.7 * air.mist);
  const under = mix(pick('horizon'), times(cloudy, 1.05), Math.max(dull, air.mist) * 0.92);
  const bolt = flash * 1.4;
  // Lightning is slightly blue: a flash of 1 adds 1.05, 1.12 and 1.4 to the ambient light from
  // above and below.
  const shining: Rgb = [0.75 * bolt, 0.8 * bolt, bolt];
  const add = (c: Rgb): Rgb => [c[0] + shining[0], c[1] + shining[1], c[2] + shining[2]];
  // The moon has one fixed direction. By day the sun's height is held at 0.03 or more, so light
  // does not come from under the ground. The power on mist keeps a thin haze weak, while full mist
  // adds 0.0125 to the fog, far more than rain does.
  return {
    time,
    clock,
    night,
    isMoon,
    cover,
    flash,
    wet,
    sunDir: isMoon ? [0.42, 0.62, 0.66] : ([sun[0], Math.max(sun[1], 0.03), sun[2]] as const),
    sunCol: times(pick('sun'), lit),
    ambUp: add(mix(ambient, cloudy, dull)),
    ambDown: add(times(mix(ambient, pick('sun'), 0.18), 0.42)),
    zenith: mix(pick('zenith'), times(cloudy, 0.72), Math.max(dull * 0.9, air.mist * 0.85)),
    horizon: under,
    glow: times(pick('glow'), lit * (1 - air.mist)),
    lamp: times([1.34, 0.84, 0.42], night * 0.72),
    fog: lerp(0.00033, 0.0008, air.rain) + air.mist ** 1.4 * 0.0125,
    thin: lerp(0.004, 0.012, air.mist),
    rain: air.rain,
    storm: air.storm,
    dark: Math.max(air.storm, dull * 0.5),
    wind: air.wind,
    expo: lerp(0.86, 1.5, night),
  };
}
