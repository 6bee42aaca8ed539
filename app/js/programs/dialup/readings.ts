import { formatClock } from '#lib/clock-text.ts';

/** Minutes and seconds, such as "01:00"; the minutes go on beyond 99. */
export const durationText = (milliseconds: number): string => formatClock(milliseconds / 1000, true);

export const kilobytes = (bytes: number): number => Math.round(bytes / 1024);

/** Roubles for a connection that began at a moment; half price from one to seven in the morning. */
export function costOf(price: number, start: Date, milliseconds: number): number {
  const isNight = start.getHours() >= 1 && start.getHours() < 7;
  return (Math.ceil(milliseconds / 60_000) * price) / (isNight ? 2 : 1);
}
