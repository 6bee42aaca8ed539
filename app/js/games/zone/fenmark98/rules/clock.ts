/** Seconds of one step. */
export const DT = 1 / 60;
/** Minutes of the game's clock in a second: a day takes 96 minutes. */
export const MINUTES = 0.25;

const two = (value: number) => String(Math.floor(value)).padStart(2, '0');

/** «07:05» */
export const formatClock = (minutes: number): string => `${two((minutes / 60) % 24)}:${two(minutes % 60)}`;
/** «05.10.1999, 07:05:09», as Russian pages write it; the browser's own way takes a moment at its first use. */
export const formatDate = (date: Date): string =>
  `${two(date.getDate())}.${two(date.getMonth() + 1)}.${date.getFullYear()}, ${[date.getHours(), date.getMinutes(), date.getSeconds()].map(two).join(':')}`;
/** «1 250 RU» */
export const formatMoney = (sum: number): string => `${String(Math.round(sum)).replace(/\B(?=(\d{3})+$)/g, ' ')} RU`;
export const dayOf = (minutes: number): number => Math.floor(minutes / 1440) + 1;

export const clamp = (value: number, from: number, to: number): number => Math.min(to, Math.max(from, value));
/** The short way round, from −π to π. */
export const wrapAngle = (angle: number): number => Math.atan2(Math.sin(angle), Math.cos(angle));
export const away = (one: { x: number; y: number }, other: { x: number; y: number }): number =>
  Math.hypot(one.x - other.x, one.y - other.y);
