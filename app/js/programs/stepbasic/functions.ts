import { twoDigits } from '#lib/clock-text.ts';
import type { Environment } from './environment.ts';
import { BasicError, toNumber, toText, type Value, writeNumber } from './values.ts';

type Act = (environment: Environment, ...words: Value[]) => Value;

const ofNumber =
  (act: (x: number) => number): Act =>
  (_, x = 0) => {
    const result = act(toNumber(x));
    if (Number.isFinite(result)) return result;
    throw new BasicError('badValue', writeNumber(toNumber(x)));
  };

const ofText =
  (act: (text: string, ...counts: number[]) => Value): Act =>
  (_, text = '', ...counts) =>
    act(toText(text), ...counts.map(toNumber));

const longestText = 32_767;

function repeat(text: string, count: number): string {
  if (count < 0 || count * text.length > longestText) throw new BasicError('badValue', count);
  return text.repeat(count);
}

/** How many values each takes, at least and at most. */
export const functions: Readonly<Record<string, readonly [least: number, most: number, act: Act]>> = {
  ABS: [1, 1, ofNumber(Math.abs)],
  INT: [1, 1, ofNumber(Math.floor)],
  FIX: [1, 1, ofNumber(Math.trunc)],
  SGN: [1, 1, ofNumber(Math.sign)],
  SQR: [1, 1, ofNumber(Math.sqrt)],
  SIN: [1, 1, ofNumber(Math.sin)],
  COS: [1, 1, ofNumber(Math.cos)],
  TAN: [1, 1, ofNumber(Math.tan)],
  ATN: [1, 1, ofNumber(Math.atan)],
  EXP: [1, 1, ofNumber(Math.exp)],
  LOG: [1, 1, ofNumber(Math.log)],
  RND: [0, 1, () => Math.random()],
  LEN: [1, 1, ofText((text) => text.length)],
  ASC: [1, 1, ofText((text) => text.charCodeAt(0) || 0)],
  VAL: [
    1,
    1,
    ofText((text) => {
      const value = Number.parseFloat(text);
      return Number.isFinite(value) ? value : 0;
    }),
  ],
  LEFT$: [2, 2, ofText((text, count = 0) => text.slice(0, Math.max(0, count)))],
  RIGHT$: [2, 2, ofText((text, count = 0) => text.slice(Math.max(0, text.length - Math.max(0, count))))],
  MID$: [2, 3, ofText((text, from = 1, count = text.length) => text.substr(Math.max(1, from) - 1, Math.max(0, count)))],
  UCASE$: [1, 1, ofText((text) => text.toUpperCase())],
  LCASE$: [1, 1, ofText((text) => text.toLowerCase())],
  INSTR: [2, 2, (_, text = '', part = '') => toText(text).indexOf(toText(part)) + 1],
  STR$: [1, 1, (_, value = 0) => writeNumber(toNumber(value))],
  CHR$: [1, 1, (_, code = 0) => String.fromCharCode(toNumber(code))],
  HEX$: [1, 1, (_, value = 0) => (Math.round(toNumber(value)) >>> 0).toString(16).toUpperCase()],
  SPACE$: [1, 1, (_, count = 0) => repeat(' ', toNumber(count))],
  STRING$: [
    2,
    2,
    (_, count = 0, text = '') =>
      repeat(typeof text === 'number' ? String.fromCharCode(text) : text.slice(0, 1), toNumber(count)),
  ],
  TIMER: [0, 0, () => (Date.now() - new Date().setHours(0, 0, 0, 0)) / 1000],
  TIME$: [0, 0, () => new Date().toTimeString().slice(0, 8)],
  DATE$: [
    0,
    0,
    () => {
      const now = new Date();
      return `${twoDigits(now.getMonth() + 1)}-${twoDigits(now.getDate())}-${now.getFullYear()}`;
    },
  ],
  INKEY$: [0, 0, ({ console }) => console?.takeKey() ?? ''],
  POINT: [2, 2, ({ console }, x = 0, y = 0) => console?.screen.point(toNumber(x), toNumber(y)) ?? -1],
};
