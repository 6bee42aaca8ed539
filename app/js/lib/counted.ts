/** The form of a Russian word that goes with a number: 1 день, 3 дня, 5 дней. */
export function formFor(count: number, one: string, few: string, many: string): string {
  const [tens, ones] = [Math.floor(count / 10) % 10, count % 10];
  if (tens === 1 || ones === 0 || ones > 4) return many;
  return ones === 1 ? one : few;
}

/** «1 день», «3 дня», «5 дней». */
export const counted = (count: number, one: string, few: string, many: string): string =>
  `${count} ${formFor(count, one, few, many)}`;
