import { markupToLatin } from './latin.ts';

/** What a page is sent in. The browser reads Windows letters; others come out as they did in those days. */
export type PageEncoding = 'win1251' | 'koi8' | 'translit';

/** The same places of the two tables, from 192 on, and then the two letters that stand elsewhere. */
const windows = 'АБВГДЕЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯабвгдежзийклмнопрстуфхцчшщъыьэюяЈі';
const koi8 = 'юабцдефгхийклмнопярстужвьызшэщчъЮАБЦДЕФГХИЙКЛМНОПЯРСТУЖВЬЫЗШЭЩЧЪёЁ';

/** A text in KOI-8 as it looks where Windows letters are expected: "Вопрос" becomes "чПРТПУ". */
export const misreadKoi8 = (text: string): string =>
  text.replace(/[а-яё]/gi, (letter) => windows[koi8.indexOf(letter)] ?? letter);

/** The page in the chosen encoding; tags and their attributes stay as they are. */
export function markupIn(encoding: PageEncoding, markup: string): string {
  if (encoding === 'translit') return markupToLatin(markup);
  return encoding === 'koi8' ? markup.replace(/[^<>]+(?=<|$)/g, misreadKoi8) : markup;
}
