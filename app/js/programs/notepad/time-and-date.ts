/*
 * Formats a moment in local time, with day before month for Russian and month before day
 * otherwise.
 */
import { twoDigits } from '#lib/clock-text.ts';
import type { Language } from '#shell/texts.ts';

/** "14:05 26.12.1998", or in English "02:05 PM 12/26/1998". */
export function timeAndDate(moment: Date, language: Language): string {
  const [hours, minutes] = [moment.getHours(), twoDigits(moment.getMinutes())];
  // `getMonth` counts from 0, so December is 11 + 1.
  const [day, month, year] = [twoDigits(moment.getDate()), twoDigits(moment.getMonth() + 1), moment.getFullYear()];
  if (language === 'ru') return `${twoDigits(hours)}:${minutes} ${day}.${month}.${year}`;
  // Midnight gives 0 % 12 || 12 = 12 AM, and 13 gives 01 PM.
  return `${twoDigits(hours % 12 || 12)}:${minutes} ${hours < 12 ? 'AM' : 'PM'} ${month}/${day}/${year}`;
}
