/*
 * Builds the HTML for the foot of a page: a visitor counter and three badges, laid out with tables
 * and font tags. What differs from page to page comes from one hash of the address, so nothing has
 * to be stored for a page to keep its number and its badges.
 */
import { escape } from '../../../js/lib/escape.ts';
import type { Speak } from '../words.ts';

/** The same text always gives the same number. */
export function hash32(text: string): number {
  let hash = 0x811c9dc5;
  // Math.imul keeps the product to 32 bits; an ordinary multiplication could pass 2^53 and lose
  // its low bits.
  for (const letter of new TextEncoder().encode(text)) hash = Math.imul(hash ^ letter, 0x01000193);
  // The steps above leave a signed number. Without this shift a remainder could be negative, which
  // would put a minus sign in the counter and miss the list of badges.
  return hash >>> 0;
}

export function hitCounter(url: string): string {
  // The remainder is at most 999999, so there are always six cells: 42 is shown as 000042.
  const digits = String(hash32(url) % 1_000_000).padStart(6, '0');
  const cells = [...digits].map(
    (digit) =>
      `<td bgcolor="#000000"><font face="Courier New, Courier" color="#00FF00" size="3"><b>${digit}</b></font></td>`,
  );
  return `<table border="0" cellspacing="1" cellpadding="1" bgcolor="#808080"><tr>${cells.join('')}</tr></table>`;
}

export function badge(
  bg: string,
  border: string,
  top: string,
  bottom: string,
  topColor: string,
  bottomColor: string,
): string {
  // Takes finished markup, since the upper line brings its own bold tag; the text is therefore
  // escaped before it gets here.
  const line = (text: string, color: string) =>
    `<font face="Arial, Helvetica" size="1" color="${color}">${text}</font>`;
  return (
    `<td><table width="88" height="31" border="1" cellspacing="0" cellpadding="0" bgcolor="${bg}" bordercolor="${border}">` +
    `<tr><td align="center" valign="middle">${line(`<b>${escape(top)}</b>`, topColor)}<br>${line(escape(bottom), bottomColor)}</td></tr></table></td>`
  );
}

type Badge = Parameters<typeof badge>;
const always: Badge = ['#003366', '#99CCFF', 'Skyglass 6', 'смотреть здесь', '#FFFFFF', '#FFCC00'];
const others: Badge[] = [
  ['#000000', '#00FF00', '800 x 600', 'HI COLOR', '#00FF00', '#FFFFFF'],
  ['#FFFFFF', '#CC0000', 'HTML 3.2', 'проверено!', '#CC0000', '#000000'],
  ['#FFCC00', '#000000', 'В РЕМОНТЕ', 'с 1997 года', '#000000', '#CC0000'],
  ['#660066', '#FF99FF', 'БЕЗ РЕКЛАМЫ', 'и без рамок', '#FFCCFF', '#FFFFFF'],
  ['#006633', '#99FF99', '28.8 K', 'грузится быстро', '#FFFFFF', '#99FF99'],
  ['#CCCCCC', '#333333', 'БЛОКНОТ', 'сделано в нём', '#000080', '#000000'],
  ['#CC3300', '#FFFF00', 'TOP 1000', 'голосуй за нас', '#FFFF00', '#FFFFFF'],
  ['#000066', '#00FFFF', 'GUESTBOOK', 'распишись!', '#00FFFF', '#FFFFFF'],
];

/** What stood at the foot of every page: how many came, and what it is proud of. */
export function footer(url: string, say: Speak): string {
  const first = hash32(url) % others.length;
  // With eight badges to choose from, a step of 3 cannot land on the same one again: 6 is followed
  // by 9 % 8 = 1.
  const badges = [always, others[first]!, others[(first + 3) % others.length]!].map(
    ([bg, border, top, bottom, ...colors]) => badge(bg, border, say(top), say(bottom), ...colors),
  );
  return (
    `<hr>\n<center>\n<table border="0" cellspacing="0" cellpadding="4"><tr>` +
    `<td><font size="2">${say('Вы посетитель №')}</font></td><td>${hitCounter(url)}</td>${badges.join('')}</tr></table>\n</center>\n`
  );
}
