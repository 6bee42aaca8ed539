import { clamp, smooth } from '#lib/numbers.ts';

export const hourOf = (time: number): number => (((time / 3600) % 24) + 24) % 24;
/** 1 at noon, 0 at night, with a long dawn and a longer dusk. */
export const daylight = (time: number): number => {
  const hour = hourOf(time);
  return clamp(smooth(5.5, 8.5, hour) - smooth(17.5, 20.5, hour));
};
/** Day of the month, of a November that does not end. */
export const dayOf = (time: number): number => 16 + Math.floor(time / 86_400);
export const clockText = (time: number): string => {
  const minutes = Math.floor(hourOf(time) * 60);
  return `${Math.floor(minutes / 60)}:${`${minutes % 60}`.padStart(2, '0')}`;
};
