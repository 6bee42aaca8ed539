import type { V } from '#lib/gpu/matrices.ts';
import { bar } from './shots.ts';
import { FOG } from './square.ts';

/** What light there is over the square. */
export interface Air {
  sky: string;
  sun: V;
  top: V;
  low: V;
  fog: V;
  /** How much lamps and their glow still count, 0 to 1. */
  lamps: number;
}
const night: Air = {
  sky: 'sky',
  sun: [0.76, 0.75, 0.84],
  top: [0.34, 0.36, 0.47],
  low: [0.17, 0.17, 0.25],
  fog: [...FOG],
  lamps: 1,
};
const dawn: Air = {
  sky: 'dawnSky',
  sun: [1.05, 0.78, 0.66],
  top: [0.62, 0.46, 0.52],
  low: [0.38, 0.28, 0.32],
  fog: [0.78, 0.5, 0.5],
  lamps: 0.45,
};
const day: Air = {
  sky: 'daySky',
  sun: [1.3, 1.24, 1.08],
  top: [0.8, 0.88, 1],
  low: [0.44, 0.45, 0.46],
  fog: [0.62, 0.8, 0.94],
  lamps: 0.2,
};
const north: Air = {
  sky: 'northSky',
  sun: [0.66, 0.86, 0.84],
  top: [0.28, 0.46, 0.5],
  low: [0.12, 0.26, 0.28],
  fog: [0.05, 0.2, 0.23],
  lamps: 0.9,
};
const evening: Air = {
  sky: 'eveSky',
  sun: [1.1, 0.62, 0.56],
  top: [0.6, 0.34, 0.54],
  low: [0.34, 0.2, 0.3],
  fog: [0.66, 0.26, 0.36],
  lamps: 0.6,
};

/** Where she sings out it gets light, whatever the clock says; it changes with a cut. */
const airs = [
  [0, night],
  [24, dawn],
  [40, night],
  [44, north],
  [60, day],
  [76, evening],
  [84, night],
  [100, day],
  [106, night],
] as const;
export const airAt = (t: number): Air => airs.findLast(([from]) => from === 0 || t >= bar(from))![1];
