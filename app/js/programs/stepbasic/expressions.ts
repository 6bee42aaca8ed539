/*
 * Turns the text of an expression into a function that computes its value from an environment.
 * `readTokens` cuts the text up on demand, and `Reader` looks one token ahead and builds closures
 * by precedence, so syntax errors appear while reading and errors of value mostly while running.
 * `readExpression` and `readCondition` keep what they have read by its exact text. A condition
 * that is one plain comparison is cut in two and compared directly; others go through `Reader`
 * whole.
 */
import { ownValue } from '#lib/records.ts';
import type { Environment } from './environment.ts';
import { functions } from './functions.ts';
import { findSign } from './syntax.ts';
import { BasicError, checkedText, comparisons, isTrue, toNumber, type Value, writeNumber } from './values.ts';

export type Expression = (environment: Environment) => Value;

type Token =
  { kind: 'value'; value: Value } | { kind: 'name'; name: string } | { kind: 'sign'; sign: string } | { kind: 'end' };

/**
 * The sticky flag makes each match begin exactly where the last one ended, so an unknown character
 * fails instead of being skipped. A text without its closing quote runs to the end, and signs of
 * two characters are tried before those of one.
 */
const pattern =
  /\s*(?:(?<hex>&H[\dA-F]+)|(?<number>(?:\d+\.?\d*|\.\d+)(?:E[+-]?\d+)?)|"(?<text>[^"]*)(?:"|$)|(?<name>[A-ZА-ЯЁ_][\wА-ЯЁ]*[$%]?)|(?<sign><>|<=|>=|[-+*/\\^()=<>,])|(?<end>$))/iy;

function* readTokens(text: string): Generator<Token, Token> {
  pattern.lastIndex = 0;
  let at = 0;
  while (true) {
    // The pattern is shared by all readers, so the position is kept in `at` and set again before
    // each match.
    pattern.lastIndex = at;
    const groups = pattern.exec(text)?.groups;
    if (!groups) throw new BasicError('syntax', text.slice(at).trim());
    at = pattern.lastIndex;
    // The other groups cannot match emptily, but `""` gives an empty text, which is why that one
    // is compared with undefined.
    if (groups.hex) yield { kind: 'value', value: Number.parseInt(groups.hex.slice(2), 16) };
    else if (groups.number) yield { kind: 'value', value: checked(Number(groups.number), 0, 0) };
    else if (groups.text !== undefined) yield { kind: 'value', value: groups.text };
    else if (groups.name) yield { kind: 'name', name: groups.name.toUpperCase() };
    else if (groups.sign) yield { kind: 'sign', sign: groups.sign };
    else return { kind: 'end' };
  }
}

/**
 * True is -1, all bits set, so the bitwise NOT, AND and OR also work as logic: `~-1` is 0 and `~0`
 * is -1.
 */
const truth = (isSo: boolean): number => (isSo ? -1 : 0);

/**
 * JavaScript would answer Infinity or NaN here. MOD and `\` round before they divide, so `7 MOD
 * 0.4` ends here too.
 */
function divide(a: number, b: number): number {
  if (b === 0) throw new BasicError('divisionByZero');
  return a / b;
}

/** What is no number any more goes no further. */
function checked(result: number, a: number, b: number): number {
  // `(-8) ^ 0.5` is NaN and reports both operands; `10 ^ 400` is infinite and counts as too large.
  if (Number.isFinite(result)) return result;
  throw Number.isNaN(result)
    ? new BasicError('badValue', `${writeNumber(a)}, ${writeNumber(b)}`)
    : new BasicError('tooLarge');
}

/**
 * Two numbers are added; as soon as one side is text, both are joined as text.
 */
const add = (a: Value, b: Value): Value =>
  typeof a === 'number' && typeof b === 'number'
    ? checked(a + b, a, b)
    : checkedText([a, b].map((each) => (typeof each === 'number' ? writeNumber(each) : each)).join(''));

/**
 * The bitwise operators work on 32-bit integers and drop fractions, whereas MOD rounds: `7.6 MOD
 * 3` is 8 - 3 * 2 = 2.
 */
const onNumbers = (act: (a: number, b: number) => number) => (a: Value, b: Value) => {
  const [left, right] = [toNumber(a), toNumber(b)];
  return checked(act(left, right), left, right);
};

/** Each with its precedence: a higher one binds more closely. */
const operators: Readonly<Record<string, readonly [precedence: number, act: (a: Value, b: Value) => Value]>> = {
  OR: [1, onNumbers((a, b) => a | b)],
  XOR: [1, onNumbers((a, b) => a ^ b)],
  AND: [2, onNumbers((a, b) => a & b)],
  ...Object.fromEntries(
    Object.entries(comparisons).map(([sign, compare]) => [sign, [4, (a: Value, b: Value) => truth(compare(a, b))]]),
  ),
  '+': [5, add],
  '-': [5, onNumbers((a, b) => a - b)],
  MOD: [6, onNumbers((a, b) => Math.round(a) - Math.round(b) * Math.trunc(divide(Math.round(a), Math.round(b))))],
  '\\': [7, onNumbers((a, b) => Math.trunc(divide(Math.round(a), Math.round(b))))],
  '*': [8, onNumbers((a, b) => a * b)],
  '/': [8, onNumbers(divide)],
  '^': [10, onNumbers((a, b) => a ** b)],
};
/**
 * Looser than comparisons and tighter than AND: `NOT A = B AND C` means `(NOT (A = B)) AND C`.
 */
const precedenceOfNot = 3;
/**
 * Between `*` and `^`, so `-2 ^ 2` is -(2 ^ 2) = -4.
 */
const precedenceOfMinus = 9;

/** Reads one expression; what follows it stays with the caller. */
class Reader {
  private readonly tokens: Iterator<Token, Token>;
  private readonly text: string;
  /**
   * The token that is looked at but not yet taken.
   */
  private next: Token;

  constructor(text: string) {
    this.text = text;
    this.tokens = readTokens(text);
    this.next = this.tokens.next().value;
  }

  /**
   * Nothing comes after the end token: taking it leaves `next` undefined, so whoever does that has
   * to fail at once, as `operand` does.
   */
  private take(): Token {
    const token = this.next;
    this.next = this.tokens.next().value;
    return token;
  }

  private takeSign(sign: string): boolean {
    if (this.next.kind !== 'sign' || this.next.sign !== sign) return false;
    this.take();
    return true;
  }

  private fail(): never {
    throw new BasicError('syntax', this.text.trim());
  }

  whole(): Expression {
    const expression = this.read(0);
    return this.next.kind === 'end' ? expression : this.fail();
  }

  /**
   * Reads on while operators bind at least as closely as `least`. The right side asks for one more
   * than the operator's own precedence, which groups equals from the left: in `10 - 4 - 3` the
   * right side stops after 4, giving 6 and then 3. `2 ^ 3 ^ 2` is likewise 64.
   */
  private read(least: number): Expression {
    let left = this.operand();
    for (;;) {
      const { next } = this;
      const operator =
        next.kind === 'sign' ? operators[next.sign] : next.kind === 'name' ? operators[next.name] : undefined;
      if (!operator || operator[0] < least) return left;
      this.take();
      const [precedence, act] = operator;
      // `left` is replaced below, so the closure needs its own constant; using `left` itself it
      // would call itself without end.
      const [first, second] = [left, this.read(precedence + 1)];
      // Both sides are computed even for AND and OR, so `B <> 0 AND A / B > 1` still fails when B
      // is 0.
      left = (environment) => act(first(environment), second(environment));
    }
  }

  private operand(): Expression {
    const token = this.take();
    if (token.kind === 'value') return () => token.value;
    if (token.kind === 'name') return this.named(token.name);
    if (token.kind === 'end') return this.fail();
    if (token.sign === '(') {
      const inner = this.read(0);
      return this.takeSign(')') ? inner : this.fail();
    }
    if (token.sign !== '-' && token.sign !== '+') return this.fail();
    const value = this.read(precedenceOfMinus);
    const factor = token.sign === '-' ? -1 : 1;
    return (environment) => factor * toNumber(value(environment));
  }

  private named(name: string): Expression {
    if (name === 'NOT') {
      const value = this.read(precedenceOfNot);
      return (environment) => ~toNumber(value(environment));
    }
    // Empty brackets count as none, so `A()` is the variable `A`.
    const words = this.takeSign('(') ? this.inBrackets() : [];
    const known = ownValue(functions, name);
    if (known) {
      const { least, most, act } = known;
      // The count is checked while reading, before anything runs.
      if (words.length < least || words.length > most) throw new BasicError('arguments', name);
      return (environment) => act(environment, ...words.map((word) => word(environment)));
    }
    if (Object.hasOwn(operators, name)) return this.fail();
    if (words.length === 0) return ({ variables }) => variables.get(name) ?? emptyOf(name);
    // The default goes by the bare name, because the cell's key ends in a bracket and would hide
    // the `$`.
    return (environment) => environment.variables.get(nameOfCell(name, words, environment)) ?? emptyOf(name);
  }

  private inBrackets(): Expression[] {
    if (this.takeSign(')')) return [];
    const words = [this.read(0)];
    while (this.takeSign(',')) words.push(this.read(0));
    return this.takeSign(')') ? words : this.fail();
  }
}

const emptyOf = (name: string): Value => (name.endsWith('$') ? '' : 0);

/** `A(3, 4)` is a variable like any other; its table needs no announcement. */
export const nameOfCell = (name: string, indices: readonly Expression[], environment: Environment): string =>
  `${name}(${indices.map((index) => Math.round(toNumber(index(environment)))).join()})`;

/**
 * Expressions keep no state of a run and take variables from the environment they are given, so
 * one can be shared by all runs.
 */
const known = new Map<string, Expression>();

/** An expression is read once, however often a loop comes by. */
export function readExpression(text: string): Expression {
  let expression = known.get(text);
  if (!expression) {
    expression = new Reader(text).whole();
    // Emptied before the new one is stored, which bounds the map without losing the expression
    // just read.
    if (known.size > 5000) known.clear();
    known.set(text, expression);
  }
  return expression;
}

type Condition = (environment: Environment) => boolean;
const conditions = new Map<string, Condition>();
const joined = /\b(?:AND|OR|XOR|NOT)\b/i;

function split(text: string): Condition {
  // Quoted text is emptied so that `A$ = "X AND Y"` does not look joined. Positions in `bare` no
  // longer fit `text`, so the cut below searches `text` again.
  const bare = text.replace(/"[^"]*("|$)/g, '""');
  const hasInner = Object.keys(comparisons).some((sign) => findSign(bare, [sign], true) !== findSign(bare, [sign]));
  if (!joined.test(bare) && !hasInner) {
    for (const [sign, compare] of Object.entries(comparisons)) {
      const at = findSign(text, [sign]);
      if (at < 0) continue;
      const left = readExpression(text.slice(0, at));
      const right = readExpression(text.slice(at + sign.length));
      return (environment) => compare(left(environment), right(environment));
    }
  }
  const whole = readExpression(text);
  return (environment) => isTrue(whole(environment));
}

export function readCondition(text: string): Condition {
  let condition = conditions.get(text);
  if (!condition) {
    condition = split(text);
    if (conditions.size > 5000) conditions.clear();
    conditions.set(text, condition);
  }
  return condition;
}
