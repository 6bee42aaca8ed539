import { writeText } from '../../lib/stored.ts';

/** How many starts in a row have not got as far as the programs: something stored may hold them up each time. */
export const failuresKey = 'orvane_failed_starts';

export const failedStarts = (): number => Number(localStorage.getItem(failuresKey)) || 0;

/** Counts as failed until the programs are there. */
export function countStart(): void {
  writeText(failuresKey, String(failedStarts() + 1), { quietly: true });
  window.addEventListener('programs-ready', () => localStorage.removeItem(failuresKey), { once: true });
}
