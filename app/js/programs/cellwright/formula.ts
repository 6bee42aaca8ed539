/*
 * Works out the value of a formula. The text is cut into tokens, `Reader` uses them up from the
 * front and builds nested functions, and cells are looked up only when the outermost of these is
 * called with `read`. On the way a result may be a number, a text, nothing or a whole range;
 * `one`, `toNumber` and `toText` narrow it where a single value is needed. A fault is thrown as a
 * `FormulaError` from wherever it is found, and `calculate` turns it into a text such as
 * `#VALUE!`.
 */
import { inLanguage } from '#shell/texts.ts';

export type CellValue = number | string;
/** What a formula asks of the sheet: the value of a cell, or nothing when it is empty. */
type ReadCell = (key: string) => CellValue | undefined;

/**
 * The cells of a range, row by row. Empty ones stay in as undefined, so that places in two ranges
 * can be matched by index.
 */
type Many = readonly (CellValue | undefined)[];
type Result = CellValue | undefined | Many;
type Node = (read: ReadCell) => Result;

/** A result that is no value: `#DIV/0!` and the like. It runs through everything that is counted with it. */
export class FormulaError extends Error {}
/**
 * Typed as `never`, so it can stand inside an expression in place of a value.
 */
const fail = (code: string): never => {
  throw new FormulaError(code);
};

export const isError = (value: unknown): value is string => typeof value === 'string' && /^#[A-Z/0]+[!?]$/.test(value);

const isMany = (result: Result): result is Many => Array.isArray(result);
/**
 * A range is refused where one value is needed, even a range of one cell: `A1:A1+1` gives
 * `#VALUE!`.
 */
const one = (result: Result): CellValue | undefined => (isMany(result) ? fail('#VALUE!') : result);

export function toNumber(result: Result): number {
  const value = one(result);
  if (typeof value === 'number') return value;
  if (value === undefined || value === '') return 0;
  const text = value.replace(',', '.').trim();
  const isPercent = text.endsWith('%');
  // `Number('')` is 0, so a text of blanks or a lone `%` is swapped for `x`, which gives NaN and
  // then `#VALUE!`. With `12,5%` the comma has become a point and the sign is cut off: 12.5 / 100
  // = 0.125.
  const number = Number((isPercent ? text.slice(0, -1) : text).trim() || 'x') / (isPercent ? 100 : 1);
  return Number.isNaN(number) ? fail('#VALUE!') : number;
}
const toText = (result: Result): string => String(one(result) ?? '');

const longestText = 32_767;
/** Cells that double each other's texts would soon fill all memory. */
function join(a: Result, b: Result): string {
  const text = toText(a) + toText(b);
  return text.length > longestText ? fail('#VALUE!') : text;
}

/** Texts and empty cells among numbers do not count. */
const numbersIn = (words: readonly Result[]): number[] =>
  words.flatMap((word) => (isMany(word) ? word : [word])).filter((value) => typeof value === 'number');
const sum = (numbers: readonly number[]) => numbers.reduce((total, number) => total + number, 0);

/** The number with its point moved, exactly as its digits say. */
function shifted(value: number, places: number): number {
  // Works on the digits as written, because multiplying brings in binary errors: 1.005 * 100 is
  // 100.49999999999999, while `1.005e2` is read as 100.5. A number already written with an
  // exponent, such as `1e-7`, has its exponent added to.
  const [digits, exponent = '0'] = String(value).split('e');
  return Number(`${digits}e${Number(exponent) + places}`);
}
/**
 * `Math.round` takes halves upwards, so the sign is set aside first and -2.5 becomes -3, not -2.
 * Negative places round before the point: 1234 with -2 goes to 12.34, 12 and then 1200.
 */
function round(value: number, places: number): number {
  const wanted = Math.trunc(places);
  return Math.sign(value) * shifted(Math.round(shifted(Math.abs(value), wanted)), -wanted);
}

/**
 * An empty cell equals both `""` and 0. Two texts are compared without regard to case; a text
 * against a number has to read as a number, or the comparison ends in `#VALUE!`.
 */
const isSame = (a: Result, b: Result) => {
  const [left, right] = [one(a) ?? '', one(b) ?? ''];
  return typeof left === 'string' && typeof right === 'string'
    ? left.toLowerCase() === right.toLowerCase()
    : toNumber(left) === toNumber(right);
};
/** Numbers by their size, texts by the alphabet. */
const difference = (a: Result, b: Result): number => {
  const [left, right] = [one(a), one(b)];
  return typeof left === 'string' && typeof right === 'string'
    ? left.localeCompare(right)
    : toNumber(left) - toNumber(right);
};
/**
 * There is no truth value among the results, so comparisons answer 1 or 0, which `IF`, `AND` and
 * `SUM` can take like other numbers.
 */
const truth = (test: (a: Result, b: Result) => boolean) => (a: Result, b: Result) => (test(a, b) ? 1 : 0);
const comparisons: Readonly<Record<string, (a: Result, b: Result) => number>> = {
  '=': truth(isSame),
  '<>': truth((a, b) => !isSame(a, b)),
  '<=': truth((a, b) => difference(a, b) <= 0),
  '>=': truth((a, b) => difference(a, b) >= 0),
  '<': truth((a, b) => difference(a, b) < 0),
  '>': truth((a, b) => difference(a, b) > 0),
};

/** Which places of the cells fit a wish such as `">100"` or `"Tea"`. */
function fitting(cells: Result, wish: Result): boolean[] {
  // The two-character signs are tried first, or `<=5` would be read as `<` with `=5` after it. No
  // sign means `=`. `>100` gives the sign `>` and the number 100, which a cell with 150 fits.
  const [, sign = '=', wanted = ''] = /^(<>|<=|>=|=|<|>)?(.*)$/s.exec(toText(wish)) ?? [];
  // `Number('')` would be 0, so a blank wish is kept as text.
  const number = wanted.trim() === '' ? Number.NaN : Number(wanted.replace(',', '.'));
  const value = Number.isNaN(number) ? wanted : number;
  return (isMany(cells) ? cells : [cells]).map((cell) => {
    // A cell of another kind, or an empty one, can only differ. Deciding this here also keeps
    // `comparisons` from failing with `#VALUE!` on a text such as `Tea` beside a number.
    if (typeof cell !== typeof value) return sign === '<>';
    return comparisons[sign]!(cell, value) === 1;
  });
}

type Act = (...words: Result[]) => Result;
/**
 * One entry serves the lookup by name as well as `functionNames`. An act gets its words already
 * worked out; a word left out arrives as undefined, which `toNumber` takes for 0, so `ROUND(2.5)`
 * gives 3.
 */
const functions: readonly { english: string; russian: string; act: Act }[] = [
  { english: 'SUM', russian: 'СУММ', act: (...words) => sum(numbersIn(words)) },
  {
    english: 'SUMIF',
    russian: 'СУММЕСЛИ',
    act: (cells, wish, summands = cells) => {
      const fits = fitting(cells, wish);
      // The choice by index has to come before `numbersIn`, which drops texts and empty cells and
      // would shift the places.
      return sum(numbersIn((isMany(summands) ? summands : [summands]).filter((_, index) => fits[index])));
    },
  },
  {
    english: 'AVERAGE',
    russian: 'СРЗНАЧ',
    act: (...words) => {
      const numbers = numbersIn(words);
      return numbers.length > 0 ? sum(numbers) / numbers.length : fail('#DIV/0!');
    },
  },
  {
    english: 'MIN',
    russian: 'МИН',
    // Starts from the first number, since starting from 0 would make 0 the least of 3 and 5.
    // Without numbers the answer is 0.
    act: (...words) => numbersIn(words).reduce((least, number) => Math.min(least, number), numbersIn(words)[0] ?? 0),
  },
  {
    english: 'MAX',
    russian: 'МАКС',
    act: (...words) => numbersIn(words).reduce((most, number) => Math.max(most, number), numbersIn(words)[0] ?? 0),
  },
  { english: 'COUNT', russian: 'СЧЁТ', act: (...words) => numbersIn(words).length },
  { english: 'COUNTIF', russian: 'СЧЁТЕСЛИ', act: (cells, wish) => fitting(cells, wish).filter(Boolean).length },
  {
    english: 'PRODUCT',
    russian: 'ПРОИЗВЕД',
    act: (...words) => {
      const numbers = numbersIn(words);
      return numbers.length > 0 ? numbers.reduce((product, number) => product * number, 1) : 0;
    },
  },
  { english: 'AND', russian: 'И', act: (...words) => (numbersIn(words).every((number) => number !== 0) ? 1 : 0) },
  { english: 'OR', russian: 'ИЛИ', act: (...words) => (numbersIn(words).some((number) => number !== 0) ? 1 : 0) },
  { english: 'NOT', russian: 'НЕ', act: (value) => (toNumber(value) === 0 ? 1 : 0) },
  { english: 'ROUND', russian: 'ОКРУГЛ', act: (value, places) => round(toNumber(value), toNumber(places)) },
  { english: 'ABS', russian: 'ABS', act: (value) => Math.abs(toNumber(value)) },
  { english: 'INT', russian: 'ЦЕЛОЕ', act: (value) => Math.floor(toNumber(value)) },
  { english: 'SQRT', russian: 'КОРЕНЬ', act: (value) => Math.sqrt(toNumber(value)) },
  {
    english: 'MOD',
    russian: 'ОСТАТ',
    act: (value, by) => {
      const [whole, part] = [toNumber(value), toNumber(by)];
      // The result takes the sign of the divisor: for -7 and 3 it is -7 - 3 * -3 = 2.
      return part === 0 ? fail('#DIV/0!') : whole - part * Math.floor(whole / part);
    },
  },
  { english: 'RAND', russian: 'СЛЧИС', act: () => Math.random() },
  { english: 'LEN', russian: 'ДЛСТР', act: (text) => toText(text).length },
  { english: 'UPPER', russian: 'ПРОПИСН', act: (text) => toText(text).toUpperCase() },
  { english: 'TODAY', russian: 'СЕГОДНЯ', act: () => new Date().toLocaleDateString(inLanguage(['ru-RU', 'en-US'])) },
];
/** `IF` works out only what it chooses, so that `IF(B1=0;0;A1/B1)` never divides by zero. */
const choice = ['IF', 'ЕСЛИ'] as const;

/** Each function in both languages; sheets are stored with the first. */
export const functionNames: readonly (readonly [english: string, russian: string])[] = [
  choice,
  ...functions.map(({ english, russian }) => [english, russian] as const),
];
/**
 * `Ё` is stored as `Е`, and `readTokens` does the same to what was typed, so either spelling finds
 * the function.
 */
const named = new Map(
  functions.flatMap(({ english, russian, act }) => [
    [english, act] as const,
    [russian.replaceAll('Ё', 'Е'), act] as const,
  ]),
);

const onNumbers = (act: (a: number, b: number) => number) => (a: Result, b: Result) => act(toNumber(a), toNumber(b));

/** Each with its precedence: a higher one binds more closely. */
const operators: Readonly<Record<string, readonly [precedence: number, act: (a: Result, b: Result) => Result]>> = {
  ...Object.fromEntries(Object.entries(comparisons).map(([sign, compare]) => [sign, [1, compare] as const])),
  '&': [2, join],
  '+': [3, onNumbers((a, b) => a + b)],
  '-': [3, onNumbers((a, b) => a - b)],
  '*': [4, onNumbers((a, b) => a * b)],
  '/': [4, onNumbers((a, b) => (b === 0 ? fail('#DIV/0!') : a / b))],
  '^': [5, onNumbers((a, b) => a ** b)],
};

/**
 * Sticky, so a token must begin exactly where the last one ended. A cell is one letter and digits,
 * and `(?!\w)` keeps `A12B` from being read as a cell with something left over. Numbers take only
 * a point, because the comma parts the words of a function. Blanks on both sides go with the
 * token.
 */
const pattern =
  /\s*(?:(\d+(?:\.\d+)?|\.\d+)|"([^"]*)"|(\$?[A-Z]\$?\d+)(?!\w)(?:\s*:\s*(\$?[A-Z]\$?\d+))?|([A-ZА-ЯЁ]+)\s*\(|(<>|<=|>=|[-+*/^&=<>%();,]))\s*/iy;

/**
 * The opening bracket is already part of a `call` token, so `call` in the reader starts right
 * behind it.
 */
type Token = { value: CellValue } | { cell: string; last: string | undefined } | { call: string } | { sign: string };

/** What `take` makes of each cell, row by row. */
function inEach<T>(first: string, last: string, take: (key: string) => T): T[] {
  // Each pair is sorted, so `B3:A1` covers the same cells as `A1:B3`.
  const [columns, rows] = [
    [first.charCodeAt(0), last.charCodeAt(0)].sort((a, b) => a - b),
    [Number(first.slice(1)), Number(last.slice(1))].sort((a, b) => a - b),
  ] as [[number, number], [number, number]];
  const taken: T[] = [];
  // At most 10,000 rows are walked, however large the row number in the formula is.
  for (let row = rows[0]; row <= Math.min(rows[1], rows[0] + 9999); row++) {
    for (let column = columns[0]; column <= columns[1]; column++)
      taken.push(take(`${String.fromCharCode(column)}${row}`));
  }
  return taken;
}

export const cellsBetween = (first: string, last: string): string[] => inEach(first, last, (key) => key);

function readTokens(text: string): Token[] {
  const tokens: Token[] = [];
  for (let at = 0; at < text.length; at = pattern.lastIndex) {
    // The pattern is shared and keeps its position between uses, so it is set anew before each
    // match.
    pattern.lastIndex = at;
    const found = pattern.exec(text);
    if (!found) return fail(text.startsWith('#REF!', at) ? '#REF!' : '#NAME?');
    const [, number, quoted, first, last, call, sign] = found;
    const keyOf = (cell: string) => cell.replaceAll('$', '').toUpperCase();
    // Matched digits are never an empty text, so `0` passes this test. A quoted text may be empty
    // and is therefore compared with undefined.
    if (number) tokens.push({ value: Number(number) });
    else if (quoted !== undefined) tokens.push({ value: quoted });
    else if (first) tokens.push({ cell: keyOf(first), last: last && keyOf(last) });
    else if (call) tokens.push({ call: call.toUpperCase().replaceAll('Ё', 'Е') });
    else if (sign) tokens.push({ sign });
  }
  return tokens;
}

class Reader {
  private readonly tokens: Token[];
  constructor(text: string) {
    this.tokens = readTokens(text);
  }

  /**
   * Takes the next token only if it is one of these signs; otherwise the tokens stay untouched.
   */
  private takeSign(...signs: string[]): string | undefined {
    const [token] = this.tokens;
    if (!token || !('sign' in token) || !signs.includes(token.sign)) return undefined;
    this.tokens.shift();
    return token.sign;
  }

  whole(): Node {
    const node = this.read(0);
    // Leftover tokens mean that the formula did not end where it should, as in `1 2`.
    return this.tokens.length === 0 ? node : fail('#NAME?');
  }

  /**
   * Reads an operand and then each operator that binds at least as closely as `least`. In `2+3*4`
   * the right side of `+` is read with 4, so it takes `3*4` whole. In `8-2-1` it stops at the
   * second minus, which gives (8-2)-1 = 5.
   */
  private read(least: number): Node {
    let left = this.operand();
    for (;;) {
      const [token] = this.tokens;
      const operator = token && 'sign' in token ? operators[token.sign] : undefined;
      if (!operator || operator[0] < least) return left;
      this.tokens.shift();
      const [precedence, act] = operator;
      // `left` is about to be replaced by the new function, so its present value is held in a
      // constant; otherwise the function would call itself without end.
      const [first, second] = [left, this.read(precedence + 1)];
      left = (sheet) => act(first(sheet), second(sheet));
    }
  }

  /**
   * Percent signs stand behind the operand and are applied before any operator: `50%%` is 0.005.
   */
  private operand(): Node {
    let node = this.plain();
    while (this.takeSign('%')) {
      const whole = node;
      node = (sheet) => toNumber(whole(sheet)) / 100;
    }
    return node;
  }

  private plain(): Node {
    const token = this.tokens.shift();
    if (!token) return fail('#NAME?');
    if ('value' in token) return () => token.value;
    if ('cell' in token) {
      const { cell, last } = token;
      return last ? (sheet) => inEach(cell, last, sheet) : (sheet) => sheet(cell);
    }
    if ('call' in token) return this.call(token.call);
    if (token.sign === '(') {
      const inner = this.read(0);
      return this.takeSign(')') ? inner : fail('#NAME?');
    }
    if (token.sign !== '-' && token.sign !== '+') return fail('#NAME?');
    // No operator has a precedence of 6, so `-2^2` is (-2)^2 = 4.
    const factor = token.sign === '-' ? -1 : 1;
    const value = this.read(6); // A sign belongs to its number before anything else is done with it.
    return (sheet) => factor * toNumber(value(sheet));
  }

  private call(name: string): Node {
    const isChoice = choice.some((each) => each === name);
    const act = named.get(name);
    if (!act && !isChoice) fail('#NAME?');
    const words: Node[] = [];
    if (!this.takeSign(')')) {
      do words.push(this.read(0));
      while (this.takeSign(';', ','));
      if (!this.takeSign(')')) fail('#NAME?');
    }
    if (act) return (sheet) => act(...words.map((word) => word(sheet)));
    // The defaults are worked out only for missing words: no condition is a fault, while `IF(A1)`
    // answers 1 or 0.
    const [condition = fail('#NAME?'), yes = () => 1, no = () => 0] = words;
    return (sheet) => (toNumber(condition(sheet)) === 0 ? no : yes)(sheet);
  }
}

/** The value of a formula without its equals sign. */
export function calculate(formula: string, read: ReadCell): CellValue {
  if (formula.length > longestText) return '#VALUE!';
  try {
    // A formula that points to an empty cell shows 0, and one that ends in a range shows
    // `#VALUE!`.
    const result = one(new Reader(formula).whole()(read)) ?? 0;
    // NaN and infinity come out as `#NUM!`, for example from `SQRT(-1)`.
    return typeof result === 'string' || Number.isFinite(result) ? result : '#NUM!';
  } catch (error) {
    if (error instanceof FormulaError) return error.message;
    if (error instanceof RangeError) return '#NUM!'; // Thousands of signs or brackets, each in the other.
    throw error;
  }
}
