// Evening falls: from gold over violet to a night with stars.
import { ease } from '#kits/films/frame.ts';
import { curve } from '#kits/films/tracks.ts';
import { clamp } from '#lib/numbers.ts';
import type { Env } from '../kit/types.ts';
import { PLACES } from './camp.ts';

/** Rows of a time, the light's colour, the sky's, the ground's, and the air's. */
const hours = curve(
  [
    [0, 1, 0.8, 0.6, 0.42, 0.4, 0.5, 0.33, 0.24, 0.2, 0.86, 0.57, 0.42],
    [22, 0.92, 0.7, 0.57, 0.39, 0.37, 0.51, 0.31, 0.22, 0.21, 0.74, 0.47, 0.42],
    [36, 0.8, 0.6, 0.58, 0.35, 0.34, 0.52, 0.28, 0.2, 0.23, 0.52, 0.34, 0.42],
    [50, 0.68, 0.58, 0.7, 0.32, 0.32, 0.52, 0.25, 0.19, 0.25, 0.28, 0.21, 0.36],
    [62, 0.5, 0.55, 0.8, 0.25, 0.28, 0.48, 0.18, 0.15, 0.22, 0.12, 0.12, 0.25],
    [70, 0.48, 0.54, 0.8, 0.24, 0.27, 0.47, 0.17, 0.14, 0.21, 0.1, 0.1, 0.22],
  ],
  0.6,
);

/** 0 while the sun is there, 1 at night. */
export const nightAt = (t: number): number => ease((t - 26) / 34);

export interface Mood {
  /** How bright the fire before him is. */
  fire?: number;
  /** Light from a gun. */
  flash?: number;
  /** Where fog ends. */
  far?: number;
  /** More light on his face. */
  face?: number;
}
export function evening(t: number, { fire = 1, flash = 0, far = 190, face = 0 }: Mood = {}): Env {
  const [kr, kg, kb, tr, tg, tb, br, bg, bb, fr, fg, fb] = hours(clamp(t, 0, 70)) as number[];
  const flicker = 0.9 + 0.07 * Math.sin(t * 11) + 0.05 * Math.sin(t * 17.3);
  const warm = (0.35 + 0.85 * nightAt(t)) * fire * flicker;
  const [x, y, z] = PLACES.fire;
  const more = 1 + face;
  return {
    key: { dir: [0.45, -0.55, -0.7], col: [kr! * more, kg! * more, kb! * more] },
    ambTop: [tr!, tg!, tb!],
    ambBot: [br!, bg!, bb!],
    fogCol: [fr!, fg!, fb!],
    clear: [fr!, fg!, fb!],
    fogNear: 22,
    fogFar: far,
    points: [
      { pos: [x, y + 0.55, z], col: [1.3 * warm, 0.62 * warm, 0.24 * warm], k: 0.55 },
      { pos: [0.3, 1.5, 1.9], col: [1.7 * flash, 1.25 * flash, 0.6 * flash], k: 0.4 },
    ],
  };
}
