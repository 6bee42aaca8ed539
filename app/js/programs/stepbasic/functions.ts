/*
 * Holds the built-in functions of BASIC, found by name when an expression is read. The reader
 * checks the number of values against `least` and `most`, and `act` later gets them already
 * computed, together with the environment. `ofNumber` and `ofText` convert the values so that most
 * entries can be plain JavaScript functions. INKEY$ and POINT use the console if there is one but
 * do not open it.
 */
import { twoDigits } from '#lib/clock-text.ts';
import type { Environment } from './environment.ts';
import { BasicError, longestText, toNumber, toText, type Value, writeNumber } from './values.ts';

type Act = (environment: Environment, ...words: Value[]) => Value;

/**
 * Where JavaScript answers NaN or an infinity, the program gets an error naming its value:
 * `SQR(-1)`, `LOG(0)` and also `EXP(1000)`.
 */
const ofNumber =
  (act: (x: number) => number): Act =>
  (_, x = 0) => {
    const result = act(toNumber(x));
    if (Number.isFinite(result)) return result;
    throw new BasicError('badValue', writeNumber(toNumber(x)));
  };

/**
 * The first value becomes text and the others numbers. `MID$("HELLO", 2, 3)` arrives as "HELLO", 2
 * and 3; BASIC counts characters from 1, so it cuts from index 1 and gives "ELL".
 */
const ofText =
  (act: (text: string, ...counts: number[]) => Value): Act =>
  (_, text = '', ...counts) =>
    act(toText(text), ...counts.map(toNumber));

/**
 * The length is checked before the text is built, and a negative count never reaches
 * `String.repeat`, which would throw an error of its own. A fraction is dropped: 2.5 repeats
 * twice.
 */
function repeat(text: string, count: number): string {
  if (count < 0 || count * text.length > longestText) throw new BasicError('badValue', count);
  return text.repeat(count);
}

/** How many values each takes, at least and at most. */
export const functions: Readonly<Record<string, { least: number; most: number; act: Act }>> = {
  ABS: { least: 1, most: 1, act: ofNumber(Math.abs) },
  INT: { least: 1, most: 1, act: ofNumber(Math.floor) },
  FIX: { least: 1, most: 1, act: ofNumber(Math.trunc) },
  SGN: { least: 1, most: 1, act: ofNumber(Math.sign) },
  SQR: { least: 1, most: 1, act: ofNumber(Math.sqrt) },
  SIN: { least: 1, most: 1, act: ofNumber(Math.sin) },
  COS: { least: 1, most: 1, act: ofNumber(Math.cos) },
  TAN: { least: 1, most: 1, act: ofNumber(Math.tan) },
  ATN: { least: 1, most: 1, act: ofNumber(Math.atan) },
  EXP: { least: 1, most: 1, act: ofNumber(Math.exp) },
  LOG: { least: 1, most: 1, act: ofNumber(Math.log) },
  RND: { least: 0, most: 1, act: () => Math.random() },
  LEN: { least: 1, most: 1, act: ofText((text) => text.length) },
  ASC: { least: 1, most: 1, act: ofText((text) => text.charCodeAt(0) || 0) },
  VAL: {
    least: 1,
    most: 1,
    act: ofText((text) => {
      // Only the number at the beginning counts: "12abc" gives 12, and "abc" gives 0.
      const value = Number.parseFloat(text);
      return Number.isFinite(value) ? value : 0;
    }),
  },
  LEFT$: { least: 2, most: 2, act: ofText((text, count = 0) => text.slice(0, Math.max(0, count))) },
  RIGHT$: {
    least: 2,
    most: 2,
    act: ofText((text, count = 0) => text.slice(Math.max(0, text.length - Math.max(0, count)))),
  },
  MID$: {
    least: 2,
    most: 3,
    act: ofText((text, from = 1, count = text.length) => text.substr(Math.max(1, from) - 1, Math.max(0, count))),
  },
  UCASE$: { least: 1, most: 1, act: ofText((text) => text.toUpperCase()) },
  LCASE$: { least: 1, most: 1, act: ofText((text) => text.toLowerCase()) },
  INSTR: { least: 2, most: 2, act: (_, text = '', part = '') => toText(text).indexOf(toText(part)) + 1 },
  STR$: { least: 1, most: 1, act: (_, value = 0) => writeNumber(toNumber(value)) },
  CHR$: { least: 1, most: 1, act: (_, code = 0) => String.fromCharCode(toNumber(code)) },
  HEX$: { least: 1, most: 1, act: (_, value = 0) => (Math.round(toNumber(value)) >>> 0).toString(16).toUpperCase() },
  SPACE$: { least: 1, most: 1, act: (_, count = 0) => repeat(' ', toNumber(count)) },
  STRING$: {
    least: 2,
    most: 2,
    // A number is taken as a character code, and of a text only the first character is used:
    // `STRING$(3, 42)` is "***", `STRING$(3, "AB")` is "AAA".
    act: (_, count = 0, text = '') =>
      repeat(typeof text === 'number' ? String.fromCharCode(text) : text.slice(0, 1), toNumber(count)),
  },
  TIMER: { least: 0, most: 0, act: () => (Date.now() - new Date().setHours(0, 0, 0, 0)) / 1000 },
  TIME$: { least: 0, most: 0, act: () => new Date().toTimeString().slice(0, 8) },
  DATE$: {
    least: 0,
    most: 0,
    act: () => {
      // All three parts come from one moment, so midnight cannot fall between them; months count
      // from 0, hence the added 1.
      const now = new Date();
      return `${twoDigits(now.getMonth() + 1)}-${twoDigits(now.getDate())}-${now.getFullYear()}`;
    },
  },
  INKEY$: { least: 0, most: 0, act: ({ console }) => console?.takeKey() ?? '' },
  POINT: {
    least: 2,
    most: 2,
    // Without a console there is no point to read, and the answer is -1.
    act: ({ console }, x = 0, y = 0) => console?.screen.point(toNumber(x), toNumber(y)) ?? -1,
  },
};
