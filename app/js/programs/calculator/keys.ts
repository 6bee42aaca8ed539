/*
 * Describes the calculator's keys apart from what they work out: their labels and help, their
 * places in each mode, and when they have a meaning. It also turns pasted text and keyboard events
 * into key names. Those names are the ones `AppCalculator.press` takes, except `sta`, `inv` and
 * `hyp`, for which it has no action, so the caller has to deal with them. Finding a name does not
 * check that its key is offered; `isOffered` answers that separately.
 */
import { lettersOf } from '#shell/controls/access-keys.ts';
import type { TextPair } from '#shell/texts.ts';
import type { AppCalculator } from './calculator.ts';

type Kind = 'digit' | 'sign' | 'memory' | 'function' | 'stats';

interface Key {
  label: string;
  kind: Kind;
  /** What it does, and the key of the keyboard that does the same. */
  about?: TextPair;
}

/**
 * Help needs both languages; without them the key has no `about` property at all.
 */
const key = (label: string, kind: Kind, russian?: string, english?: string): Key => ({
  label,
  kind,
  ...(russian && english && { about: [russian, english] }),
});

const digits = [...'0123456789ABCDEF'].map((digit) => [digit, key(digit, 'digit')] as const);

/**
 * `press` and `layouts` go by the property names, not the labels. `s` is the deviation here,
 * though the letter s on the keyboard gives `sin`.
 */
export const keys: Readonly<Record<string, Key>> = {
  ...Object.fromEntries(digits),
  '.': key(',', 'digit'),
  sign: key('+/-', 'digit', 'Сменить знак (F9)', 'Changes the sign (F9)'),
  '+': key('+', 'sign'),
  '-': key('-', 'sign'),
  '*': key('*', 'sign'),
  '/': key('/', 'sign'),
  '=': key('=', 'sign'),
  '(': key('(', 'function'),
  ')': key(')', 'function'),
  '%': key('%', 'function', 'Процент (%)', 'Per cent (%)'),
  back: key('Backspace', 'sign', 'Стереть последнюю цифру (Backspace)', 'Takes off the last digit (Backspace)'),
  ce: key('CE', 'sign', 'Сбросить число (Delete)', 'Clears the number (Delete)'),
  c: key('C', 'sign', 'Сбросить всё (Esc)', 'Clears everything (Esc)'),
  mc: key('MC', 'memory', 'Очистить память (Ctrl+L)', 'Clears the memory (Ctrl+L)'),
  mr: key('MR', 'memory', 'Взять из памяти (Ctrl+R)', 'Recalls the memory (Ctrl+R)'),
  ms: key('MS', 'memory', 'Запомнить число (Ctrl+M)', 'Stores the number (Ctrl+M)'),
  'm+': key('M+', 'memory', 'Прибавить к памяти (Ctrl+P)', 'Adds to the memory (Ctrl+P)'),
  sqrt: key('√', 'function', 'Квадратный корень (@)', 'Square root (@)'),
  reciprocal: key('1/x', 'function', 'Обратное число (r)', 'Reciprocal (r)'),
  sin: key('sin', 'function', 'Синус; Inv: арксинус (s)', 'Sine; Inv: arc sine (s)'),
  cos: key('cos', 'function', 'Косинус; Inv: арккосинус (o)', 'Cosine; Inv: arc cosine (o)'),
  tan: key('tan', 'function', 'Тангенс; Inv: арктангенс (t)', 'Tangent; Inv: arc tangent (t)'),
  ln: key('ln', 'function', 'Натуральный логарифм; Inv: степень e (n)', 'Natural logarithm; Inv: power of e (n)'),
  log: key('log', 'function', 'Десятичный логарифм; Inv: степень 10 (l)', 'Common logarithm; Inv: power of 10 (l)'),
  pow: key('x^y', 'function', 'Степень; Inv: корень (y)', 'Power; Inv: root (y)'),
  square: key('x²', 'function', 'Квадрат; Inv: корень (@)', 'Square; Inv: square root (@)'),
  cube: key('x³', 'function', 'Куб; Inv: кубический корень (#)', 'Cube; Inv: cube root (#)'),
  factorial: key('n!', 'function', 'Факториал (!)', 'Factorial (!)'),
  pi: key('pi', 'function', 'Число пи; Inv: два пи (p)', 'Pi; Inv: twice pi (p)'),
  exp: key('Exp', 'function', 'Порядок числа (x)', 'Types an exponent (x)'),
  fe: key('F-E', 'function', 'Показывать с порядком (v)', 'Shows numbers with an exponent (v)'),
  dms: key('dms', 'function', 'Градусы, минуты, секунды; Inv: обратно (m)', 'Degrees, minutes, seconds; Inv: back (m)'),
  mod: key('Mod', 'sign', 'Остаток от деления (%)', 'Remainder of a division (%)'),
  and: key('And', 'sign', 'Поразрядное И (&)', 'Bitwise And (&)'),
  or: key('Or', 'sign', 'Поразрядное ИЛИ (|)', 'Bitwise Or (|)'),
  xor: key('Xor', 'sign', 'Исключающее ИЛИ (^)', 'Bitwise exclusive Or (^)'),
  not: key('Not', 'sign', 'Обратить все биты (~)', 'Turns every bit (~)'),
  lsh: key('Lsh', 'sign', 'Сдвиг влево; Inv: вправо (<)', 'Shifts left; Inv: right (<)'),
  int: key('Int', 'sign', 'Целая часть; Inv: дробная (;)', 'Whole part; Inv: fraction (;)'),
  sta: key('Sta', 'stats', 'Окно статистики (Ctrl+S)', 'Statistics box (Ctrl+S)'),
  ave: key('Ave', 'stats', 'Среднее; Inv: среднее квадратов (Ctrl+A)', 'Mean; Inv: mean of the squares (Ctrl+A)'),
  sum: key('Sum', 'stats', 'Сумма; Inv: сумма квадратов (Ctrl+T)', 'Sum; Inv: sum of the squares (Ctrl+T)'),
  s: key('s', 'stats', 'Отклонение; Inv: по всем числам (Ctrl+D)', 'Deviation; Inv: of a population (Ctrl+D)'),
  dat: key('Dat', 'stats', 'Добавить число в статистику (Insert)', 'Adds the number to the statistics (Insert)'),
};

/**
 * Any run of spaces parts two names, so the columns below can be lined up freely.
 */
const rows = (text: string) => text.split('\n').map((row) => row.trim().split(/\s+/));

/**
 * A row has six names in the standard layout and eleven in the scientific one; back, ce and c
 * stand in neither.
 */
export const layouts = {
  standard: rows(`mc 7 8 9 / sqrt
                  mr 4 5 6 * %
                  ms 1 2 3 - reciprocal
                  m+ 0 sign . + =`),
  scientific: rows(`sta fe  (      )   mc 7 8    9 / mod and
                    ave dms exp    ln  mr 4 5    6 * or  xor
                    sum sin pow    log ms 1 2    3 - lsh not
                    s   cos cube   factorial  m+ 0 sign . + = int
                    dat tan square reciprocal pi A B    C D E F`),
};

/**
 * Outside base 10 a result is cut to a whole word, so keys that make or type fractions are of no
 * use there: pi would be 3.
 */
const tensOnly = new Set(['.', 'fe', 'dms', 'exp', 'ln', 'log', 'sin', 'cos', 'tan', 'pi', 'reciprocal']);
const statistics = new Set(['ave', 'sum', 's', 'dat']);

/** Whether a key has a meaning now. */
export function isOffered(name: string, { base }: AppCalculator, hasStatistics: boolean): boolean {
  if (/^[\dA-F]$/.test(name)) return Number.parseInt(name, 16) < base;
  // `sta` is not in the set, so it stays offered when `hasStatistics` is false.
  if (statistics.has(name)) return hasStatistics;
  return base === 10 || !tensOnly.has(name);
}

/** The keys that type a text: a number such as "-1.5E-3", or a whole calculation such as "2+3*4=". */
export function keysOf(text: string, base: number): string[] {
  // A minus in front of a lone number is its sign, not a subtraction from what is on display. In a
  // longer calculation, or outside base 10, it is typed as the operator.
  const [, minus, number] = /^(-)([\d.]+(?:E[+-]?\d+)?)$/.exec(text) ?? [];
  if (minus && number && base === 10) {
    const [mantissa = '', exponent] = number.split('E');
    // `sign` comes after the digits, because a typed 0 has no sign to change, and before the
    // exponent, whose sign it would change instead: -1.5E-3 becomes 1 . 5 sign exp 3 sign.
    return [...mantissa, 'sign', ...(exponent ? keysOf(`E${exponent}`, base) : [])];
  }
  // E is a digit in base 16, so only base 10 reads it as an exponent. Characters outside the
  // pattern, such as spaces, are passed over.
  const pattern = base === 10 ? /E([+-]?)(\d+)|[\d+\-*/=().%]/g : /[\dA-F+\-*/=()%]/g;
  return [...text.matchAll(pattern)].flatMap(([key, sign, exponent]) =>
    exponent ? ['exp', ...exponent, ...(sign === '-' ? ['sign'] : [])] : key,
  );
}

const named: Record<string, string> = {
  Enter: '=',
  Escape: 'c',
  Delete: 'ce',
  Backspace: 'back',
  Insert: 'dat',
  F9: 'sign',
  ',': '.',
  '@': 'square',
  '#': 'cube',
  '!': 'factorial',
  '&': 'and',
  '|': 'or',
  '^': 'xor',
  '<': 'lsh',
  '~': 'not',
  ';': 'int',
};
/**
 * None of these letters is a to f, which `keyFor` takes as digits in base 16.
 */
const lettered: Record<string, string> = {
  s: 'sin',
  o: 'cos',
  t: 'tan',
  n: 'ln',
  l: 'log',
  y: 'pow',
  p: 'pi',
  x: 'exp',
  v: 'fe',
  m: 'dms',
  r: 'reciprocal',
  i: 'inv',
  h: 'hyp',
};
const withControl: Record<string, string> = {
  l: 'mc',
  r: 'mr',
  m: 'ms',
  p: 'm+',
  s: 'sta',
  a: 'ave',
  t: 'sum',
  d: 's',
};

/** The calculator's key for one of the keyboard. */
export function keyFor(event: KeyboardEvent, { mode, base }: AppCalculator): string | undefined {
  if (event.altKey || event.metaKey) return undefined;
  const letters = lettersOf(event);
  // One keyboard key may stand for several letters; the first that the table knows counts.
  const among = (table: Record<string, string>) =>
    letters.flatMap((letter) => (Object.hasOwn(table, letter) ? table[letter]! : [])).at(0);
  // Returns even when nothing is found; otherwise Ctrl+C in base 16 would type the digit C.
  if (event.ctrlKey) return among(withControl);
  // Two characters change with the mode: @ is the square root here and the square in scientific
  // mode, % is per cent here and Mod there.
  if (mode === 'standard') {
    if (event.key === '@') return 'sqrt';
    if (event.key === '%') return '%';
  } else if (event.key === '%') return 'mod';
  if (Object.hasOwn(named, event.key)) return named[event.key];
  // Digits too large for the base pass here as well; `press` ignores them.
  if (/^[\d+\-*/=().]$/.test(event.key)) return event.key;
  const digit = base === 16 && letters.find((letter) => /^[a-f]$/.test(letter));
  // The capital matters: a small c is the name of the key that clears everything.
  return digit ? digit.toUpperCase() : among(lettered);
}
