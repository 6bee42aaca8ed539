/** The weeks of a month from Monday on, as the days stand on a wall calendar; empty places are 0. */
export function weeksOf(year: number, month: number): number[][] {
  const before = (new Date(year, month, 1).getDay() + 6) % 7;
  const days = new Date(year, month + 1, 0).getDate();
  return Array.from({ length: Math.ceil((before + days) / 7) }, (_, week) =>
    Array.from({ length: 7 }, (_, day) => {
      const date = week * 7 + day - before + 1;
      return date >= 1 && date <= days ? date : 0;
    }),
  );
}
