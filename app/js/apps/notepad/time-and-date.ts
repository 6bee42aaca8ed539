/*
 * Formats a moment in local time, with the clock before the date; any language but 'ru' gets the
 * twelve-hour form.
 */
import type { Language } from '../../shell/texts.ts';

/** "14:05 26.12.1998", or in English "02:05 PM 12/26/1998". */
export function timeAndDate(moment: Date, language: Language): string {
  const two = (value: number) => String(value).padStart(2, '0');
  const [hours, minutes] = [moment.getHours(), two(moment.getMinutes())];
  const [day, month, year] = [two(moment.getDate()), two(moment.getMonth() + 1), moment.getFullYear()];
  if (language === 'ru') return `${two(hours)}:${minutes} ${day}.${month}.${year}`;
  // Hours 0 and 12 both leave 0 and become 12, while 14 becomes 02.
  return `${two(hours % 12 || 12)}:${minutes} ${hours < 12 ? 'AM' : 'PM'} ${month}/${day}/${year}`;
}
