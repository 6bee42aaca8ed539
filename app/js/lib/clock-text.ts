/** `07` */
export const twoDigits = (value: number): string => String(value).padStart(2, '0');

/** Minutes and seconds: `4:05`, or padded `04:05`. What has no length yet stands at the beginning. */
export function formatClock(seconds: number, padded = false): string {
  const whole = Math.max(0, Math.floor(Number.isFinite(seconds) ? seconds : 0));
  const minutes = Math.floor(whole / 60);
  return `${padded ? twoDigits(minutes) : minutes}:${twoDigits(whole % 60)}`;
}
