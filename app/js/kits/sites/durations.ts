/** The wording that all sites share: whole minutes, at least one, from an hour on with hours in front. */
export function durationText(minutes: number): string {
  const whole = Math.max(1, Math.round(minutes));
  const hours = Math.floor(whole / 60);
  return hours > 0 ? `${hours} ч ${whole % 60} мин` : `${whole} мин`;
}
