const monthFirst = /^(\d{2})\/(\d{2})\/(\d{4})(?:\s+(\d{1,2}):(\d{2}))?/;
const dayFirst = /^(\d{2})\.(\d{2})\.(\d{2,4})(?:\s+(\d{1,2}):(\d{2}))?/;

/** A date as files carry it: `06/25/1998 14:30` or `25.06.98 14:30`, the time left out for midnight. */
export function readFileDate(text: unknown): Date | undefined {
  if (typeof text !== 'string') return undefined;
  const [, month, day, year, ...time] = monthFirst.exec(text) ?? swapped(dayFirst.exec(text)) ?? [];
  if (!year) return undefined;
  const [hours, minutes] = time.map((part) => Number(part ?? 0));
  return new Date(wholeYear(Number(year)), Number(month) - 1, Number(day), hours ?? 0, minutes ?? 0);
}

const swapped = (found: RegExpExecArray | null) => found && [found[0], found[2], found[1], ...found.slice(3)];

/** Two digits mean a year between 1970 and 2069. */
function wholeYear(year: number): number {
  if (year >= 100) return year;
  return year < 70 ? 2000 + year : 1900 + year;
}

/** `25.06.98 14:30` */
export const writeFileDate = (moment: Date): string =>
  moment
    .toLocaleString('ru', { day: '2-digit', month: '2-digit', year: '2-digit', hour: '2-digit', minute: '2-digit' })
    .replace(',', '');
