import { SharedRecord } from '../kit/record.ts';
import { rivals } from './rules/rivals.ts';
import type { TimeSlip } from './rules/slip.ts';
import { type WeatherName, weatherNames } from './rules/weather.ts';

/** What lasts: how far one is on each ladder, and the best time of each weather. */
export interface Progress {
  weather: WeatherName;
  rungs: Record<WeatherName, number>;
  /** Seconds; 0 before the first run. */
  records: Record<WeatherName, number>;
  races: number;
}

const inBounds = (value: unknown, most: number): number =>
  typeof value === 'number' && value >= 0 && value <= most ? value : 0;

export function readProgress(stored: unknown): Progress {
  const record = Object(stored) as Record<string, unknown>;
  const numbers = (name: string, most: number) =>
    Object.fromEntries(
      weatherNames.map((weather) => [weather, inBounds(Object(record[name])[weather], most)]),
    ) as Record<WeatherName, number>;
  const rungs = numbers('rungs', rivals.length);
  for (const weather of weatherNames) rungs[weather] = Math.floor(rungs[weather]);
  return {
    weather: weatherNames.find((name) => name === record.weather) ?? 'noon',
    rungs,
    records: numbers('records', 60),
    races: inBounds(record.races, 1e6),
  };
}
export const kept = new SharedRecord('orvane_tarmak_progress', readProgress);

/** A weather opens when four have been beaten in the one before. */
export const toOpen = 4;
export const isOpen = ({ rungs }: Progress, weather: WeatherName): boolean => {
  const before = weatherNames[weatherNames.indexOf(weather) - 1];
  return before === undefined || rungs[before] >= toOpen;
};

/** Enters a race; answers whether its time is the best of that weather. Whoever left before green sets none. */
export function enter(progress: Progress, slip: TimeSlip, rung: number | undefined): boolean {
  const { weather, player, hasWon } = slip;
  progress.races++;
  if (hasWon && rung !== undefined && rung === progress.rungs[weather]) progress.rungs[weather]++;
  const et = player.times[4];
  const best = progress.records[weather];
  if (et === undefined || player.isFoul || (best > 0 && et >= best)) return false;
  progress.records[weather] = et;
  return true;
}
