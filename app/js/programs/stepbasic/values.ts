import { t } from '#shell/texts.ts';

export type Value = number | string;

/** What went wrong in the program, told in the user's language. */
export class BasicError extends Error {
  constructor(key: string, ...words: unknown[]) {
    super(t(`stepbasic.error.${key}`, ...words));
  }
}

export function toNumber(value: Value): number {
  if (typeof value === 'string') throw new BasicError('numberWanted', value);
  return value;
}

export function toText(value: Value): string {
  if (typeof value === 'number') throw new BasicError('textWanted', writeNumber(value));
  return value;
}

export const longestText = 32_767;

/** A text that a loop doubles would soon fill all memory. */
export function checkedText(text: string): string {
  if (text.length > longestText) throw new BasicError('tooLong', longestText);
  return text;
}

/** Seven digits are enough for everybody. */
export function writeNumber(value: number): string {
  if (Number.isInteger(value) && Math.abs(value) < 1e15) return String(value);
  return String(Number(value.toPrecision(7))).toUpperCase();
}

type Comparison = (left: Value, right: Value) => boolean;

/** Two texts are compared as texts, everything else as numbers; an empty text reads as 0. */
const inOrder =
  (test: (left: Value, right: Value) => boolean): Comparison =>
  (left, right) =>
    typeof left === 'string' && typeof right === 'string' ? test(left, right) : test(Number(left), Number(right));

const isEqual: Comparison = (left, right) =>
  typeof left === typeof right ? left === right : Number(left) === Number(right);

export const comparisons: Readonly<Record<string, Comparison>> = {
  '<>': (left, right) => !isEqual(left, right),
  '<=': inOrder((left, right) => left <= right),
  '>=': inOrder((left, right) => left >= right),
  '=': isEqual,
  '<': inOrder((left, right) => left < right),
  '>': inOrder((left, right) => left > right),
};

export const isTrue = (value: Value): boolean => value !== 0 && value !== '';
