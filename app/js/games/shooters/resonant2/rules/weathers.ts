/*
 * Keeps a table of sky, sun, ambient and fog settings by name and turns an entry into a Weather
 * record, scaling its sun direction to length 1 on the way.
 */
import { vec } from './math.ts';
import type { Weather } from './records.ts';

export const weathers = {
  day: {
    sky: 'day',
    sun: [0.45, 0.75, 0.35],
    sunCol: [0.75, 0.7, 0.58],
    ambient: [0.42, 0.46, 0.52],
    fog: 150,
    fogCol: [0.66, 0.73, 0.78],
  },
  dusk: {
    sky: 'dusk',
    sun: [-0.75, 0.32, 0.4],
    sunCol: [0.8, 0.45, 0.24],
    ambient: [0.3, 0.28, 0.36],
    fog: 130,
    fogCol: [0.55, 0.4, 0.38],
  },
  night: {
    sky: 'night',
    sun: [0.3, 0.8, -0.5],
    sunCol: [0.2, 0.26, 0.38],
    ambient: [0.19, 0.24, 0.34],
    fog: 90,
    fogCol: [0.05, 0.07, 0.11],
  },
  dawn: {
    sky: 'dawn',
    sun: [0.8, 0.3, 0.2],
    sunCol: [0.75, 0.5, 0.36],
    ambient: [0.32, 0.33, 0.42],
    fog: 130,
    fogCol: [0.62, 0.52, 0.52],
  },
  storm: {
    sky: 'storm',
    sun: [0.2, 0.9, 0.3],
    sunCol: [0.2, 0.22, 0.26],
    ambient: [0.3, 0.33, 0.38],
    fog: 95,
    fogCol: [0.3, 0.34, 0.38],
  },
  void: {
    sky: 'void',
    sun: [0.2, 0.9, 0.1],
    sunCol: [0.08, 0.1, 0.16],
    ambient: [0.12, 0.16, 0.24],
    fog: 120,
    fogCol: [0.04, 0.06, 0.1],
  },
} as const;

export const weather = (name: keyof typeof weathers): Weather => {
  const { sun, ...rest } = weathers[name];
  // World.bakeLight takes the dot product with the sun as brightness and casts a ray along it, so
  // the direction must have length 1. For day the length is about 0.942, which gives (0.478,
  // 0.796, 0.372).
  const length = Math.hypot(...sun);
  return { ...rest, sun: vec(sun[0] / length, sun[1] / length, sun[2] / length) };
};
