import { i18n } from '#shell/texts.ts';
import { functionNames } from './formula.ts';

// Where numbers have a comma, a semicolon stands between the words of a function.
const hasComma = () => i18n.getLanguage() !== 'en';

const plain = (name: string) => name.toUpperCase().replaceAll('Ё', 'Е');
const toRussian = new Map(functionNames);
const toEnglish = new Map(functionNames.map(([english, russian]) => [plain(russian), english]));
const withNames = (part: string, names: ReadonlyMap<string, string>) =>
  part.replace(/[A-ZА-ЯЁ]+(?=\s*\()/gi, (name) => names.get(plain(name)) ?? name);

/** Changes a formula, but not the texts in it. */
const outsideQuotes = (formula: string, change: (part: string) => string): string =>
  formula.replace(/"[^"]*"|[^"]+/g, (part) => (part.startsWith('"') ? part : change(part)));

export const formulaForUser = (formula: string): string =>
  hasComma()
    ? outsideQuotes(formula, (part) => withNames(part.replaceAll(',', ';').replace(/(\d)\.(?=\d)/g, '$1,'), toRussian))
    : outsideQuotes(formula, (part) => part.replaceAll(';', ','));

export const formulaFromUser = (typed: string): string =>
  outsideQuotes(typed, (part) => withNames(hasComma() ? part.replace(/(\d),(?=\d)/g, '$1.') : part, toEnglish));

const withPoint = (text: string) => (hasComma() ? text.replace('.', ',') : text);

/** A number as its cell shows it: fractions are shortened, whole numbers are not. */
export function numberForUser(value: number, places?: number): string {
  if (places !== undefined) return withPoint(value.toFixed(places));
  return withPoint(String(Number.isInteger(value) ? value : Number(value.toPrecision(10))));
}

/** With all its digits, to be typed over. */
export const numberToEdit = (value: number): string => withPoint(String(value));

/** A typed number as it is written everywhere; every other text stays as it is. */
export function numberFromUser(typed: string): string {
  const group = hasComma() ? '[ \\u00a0]' : '[, \\u00a0]';
  const number = new RegExp(
    `^-?(?:\\d{1,3}(?:${group}\\d{3})+|\\d+)?(?:[${hasComma() ? ',.' : '.'}]\\d+)?(?:e[-+]?\\d+)?$`,
    'i',
  );
  if (!/\d/.test(typed) || !number.test(typed)) return typed;
  return String(Number(typed.replace(new RegExp(group, 'g'), '').replace(',', '.')));
}
