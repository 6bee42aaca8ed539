import { clamp } from '../core/math.ts';
import type { Air } from '../view/light.ts';

interface Weather {
  name: string;
  /** Seconds that it lasts. */
  lasts: readonly [number, number];
  /** What may come after it, and how likely. */
  next: Readonly<Record<string, number>>;
  air: Air;
}

const dry = { rain: 0, storm: 0, mist: 0, wet: 0 };
export const WEATHER: Readonly<Record<string, Weather>> = {
  clear: {
    name: 'Ясно',
    lasts: [420, 900],
    next: { cloudy: 5, clear: 2, shower: 1, fog: 1 },
    air: { ...dry, cover: 0.2, wind: 0.5 },
  },
  cloudy: {
    name: 'Облачно',
    lasts: [240, 560],
    next: { clear: 4, overcast: 4, shower: 1, fog: 1 },
    air: { ...dry, cover: 0.56, wind: 0.8 },
  },
  overcast: {
    name: 'Пасмурно',
    lasts: [240, 520],
    next: { drizzle: 4, rain: 2, cloudy: 4, fog: 1 },
    air: { ...dry, cover: 0.95, wind: 0.9 },
  },
  drizzle: {
    name: 'Морось',
    lasts: [180, 420],
    next: { rain: 3, overcast: 4, fog: 1 },
    air: { rain: 0.35, storm: 0, mist: 0.12, wet: 0.6, cover: 1, wind: 0.7 },
  },
  rain: {
    name: 'Дождь',
    lasts: [200, 460],
    next: { storm: 2, drizzle: 4, overcast: 3 },
    air: { rain: 0.75, storm: 0.1, mist: 0.1, wet: 0.95, cover: 1, wind: 1.1 },
  },
  storm: {
    name: 'Гроза',
    lasts: [160, 320],
    next: { rain: 5, drizzle: 2 },
    air: { rain: 1, storm: 1, mist: 0.08, wet: 1, cover: 1, wind: 2 },
  },
  shower: {
    name: 'Грибной дождь',
    lasts: [120, 240],
    next: { clear: 5, cloudy: 3 },
    air: { rain: 0.45, storm: 0, mist: 0.02, wet: 0.7, cover: 0.46, wind: 0.7 },
  },
  fog: {
    name: 'Туман',
    lasts: [180, 420],
    next: { clear: 3, cloudy: 3, drizzle: 1 },
    air: { ...dry, mist: 0.8, cover: 0.8, wind: 0.1 },
  },
};
/** How fast each number goes, in a second. */
export const RATES: Readonly<Record<keyof Air, number>> = {
  rain: 0.05,
  storm: 0.05,
  mist: 0.025,
  wet: 0.02,
  cover: 0.03,
  wind: 0.06,
};
/** What fog leaves on the streets. */
export const DAMP = 0.4;
export const weatherId = (id: string): string => (Object.hasOwn(WEATHER, id) ? id : 'clear');
/** It comes before breakfast. */
export const fogAt = (hour: number): number => (hour > 3 && hour < 9 ? 3 : hour > 21 || hour < 4 ? 1.4 : 0.2);

/** After which weather the streets are how wet: towards the target, by the rules of rain and sun. */
export function dampened(wet: number, { rain, mist }: Air, seconds: number): number {
  if (rain > 0.05) return clamp(wet + (rain * seconds) / 25, 0, 1);
  const damp = mist * DAMP;
  return wet < damp ? Math.min(damp, wet + seconds / 90) : Math.max(damp, wet - seconds / 150);
}
