/*
 * Holds the calculator's state and turns key names into changes of it. `press` sends digits to the
 * text being typed, operators to the stack of waiting operations, and other names to an action or
 * a function of one number. Typing edits `displayVal` directly, while results go through `show`,
 * which refuses what is not finite and cuts numbers to the word outside base 10. Once `error` is
 * set, `press` takes only c and ce. The window is a view that is filled on opening, and the state
 * does not depend on it.
 */
import './texts.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { Listeners } from '#lib/listeners.ts';
import { i18n, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type Base, fitToWord, inGroups, writeNumber } from './numbers.ts';
import { type Angle, applyFunction, inverse, type Operator, operators } from './operations.ts';
import { deviation, meanOf, sumOf } from './statistics.ts';

/**
 * A left operand with the operator that still needs its right one: after 2 + 3 * two of these
 * wait, 2 + and 3 *.
 */
interface Waiting {
  value: number;
  op: Operator;
}

const groupLengths: Record<Base, number> = { 10: 3, 16: 4, 8: 3, 2: 8 };
const mostDigits = 15;

export class AppCalculator {
  mode: 'standard' | 'scientific' = 'standard';
  /** The digits in the current base, with a point and without groups. */
  displayVal = '0';
  /**
   * True while the display holds a result: the next digit replaces it, and backspace leaves it
   * alone.
   */
  waitingForOperand = false;
  memory = 0;
  /** Text key of what is shown in place of the number. */
  error: string | null = null;
  grouping = false;
  base: Base = 10;
  /** Bits of a number in the other bases. */
  wordSize = 32;
  angle: Angle = 'deg';
  inv = false;
  hyp = false;
  /** Always with an exponent. */
  fe = false;
  /**
   * Precedence rises from the first to the last, because `pressOperator` works out whatever binds
   * as closely or more before it adds one.
   */
  pending: Waiting[] = [];
  /** What waited before each open bracket. */
  parens: Waiting[][] = [];
  lastOp: Operator | null = null;
  lastOperand = 0;
  /**
   * Only 'op' lets the next operator take the place of the last one; otherwise the number shown is
   * an operand.
   */
  lastInput: 'op' | 'eq' | null = null;
  stats: number[] = [];
  private readonly listeners = new Listeners();
  /** The display has fewer digits than the number behind it. */
  private exact = { text: '0', value: 0 };

  open(): WindowRecord {
    const opened = winManager.createWindow({
      id: 'app_calculator',
      title: t('calc.title'),
      icon: 'calculator',
      width: 263,
      height: 251,
      resizable: false,
    });
    if (!opened.body.firstChild) void this.fill(opened);
    return opened;
  }

  private async fill(opened: WindowRecord): Promise<void> {
    const { CalculatorPanel } = await import('./panel.ts');
    // Checked again after the wait: the window may have closed meanwhile, or another `open` may
    // have filled it.
    if (!opened.life.ended && !opened.body.firstChild) new CalculatorPanel(this, opened);
  }

  // ── Showing ──

  /** Calls `show` after each change, until the life ends. */
  follow(show: () => void, life: Lifetime): void {
    this.listeners.add(show, life);
  }

  /**
   * No method of this class calls it, so whoever presses keys or sets fields has to, or the
   * followers keep showing the old state.
   */
  refresh(): void {
    this.listeners.tell();
  }

  get value(): number {
    const { exact, displayVal, base } = this;
    // The unrounded result counts only while its own text is on display: 1 / 3 shows 15 digits,
    // but times 3 it still gives 1.
    if (exact.text === displayVal) return exact.value;
    return base === 10 ? Number(displayVal) : Number.parseInt(displayVal, base);
  }

  textOf(value: number): string {
    const { base, wordSize, fe } = this;
    return base === 10 ? writeNumber(value, fe) : fitToWord(value, wordSize).toString(base).toUpperCase();
  }

  /** A result: the next digit begins a new number. */
  show(result: number): void {
    if (this.refuse(result)) return;
    const value = this.base === 10 ? result : fitToWord(result, this.wordSize);
    this.displayVal = this.textOf(value);
    this.exact = { text: this.displayVal, value };
    this.waitingForOperand = true;
  }

  /** Answers whether this is no number to go on with; then the reason is shown. */
  private refuse(value: number): boolean {
    if (Number.isFinite(value)) return false;
    this.error ??= Number.isNaN(value) ? 'calc.badInput' : 'calc.overflow';
    return true;
  }

  get displayText(): string {
    return this.error ? t(this.error) : this.format(this.displayVal);
  }

  format(text: string): string {
    const { base, grouping } = this;
    const length = groupLengths[base];
    if (base !== 10) return grouping ? inGroups(text, length, ' ') : text;
    const [, sign = '', whole = '', fraction = '', exponent = ''] = /^(-?)(\d*)\.?(\d*)(.*)$/.exec(text) ?? [];
    const [group, point] = this.separators;
    return `${sign}${grouping ? inGroups(whole, length, group) : whole}${point}${fraction}${exponent}`;
  }

  get separators(): readonly [group: string, point: string] {
    return i18n.getLanguage() === 'en' ? [',', '.'] : [' ', ','];
  }

  // ── Operators ──

  private combine({ value, op }: Waiting, operand: number): number {
    // The 0 returned along with an error is no result; callers look at `error` before they go on.
    if ((op === '/' || op === 'mod') && operand === 0) {
      this.error = 'calc.divideByZero';
      return 0;
    }
    const result = operators[op][1](value, operand);
    if (this.refuse(result)) return 0;
    return this.base === 10 ? result : fitToWord(result, this.wordSize);
  }

  /** Works out what waits, as far as it binds at least so closely. */
  private reduce(value: number, leastPrecedence: number): number {
    let result = value;
    // Equal precedence is worked out too, so operators run from left to right: 2 pow 3 pow 2 is 8
    // pow 2, or 64.
    for (let top = this.pending.at(-1); top && operators[top.op][0] >= leastPrecedence; top = this.pending.at(-1)) {
      this.pending.pop();
      result = this.combine(top, result);
      if (this.error) return 0;
    }
    return result;
  }

  pressOperator(pressed: Operator): void {
    const op = (this.inv && inverse[pressed]) || pressed;
    // In 2 - 3 * + 4 the 3 waiting with * is taken back, + then works out 2 - 3, and -1 waits.
    // After a function or a closing bracket `lastInput` is null, so the number shown counts as an
    // operand.
    const isChanged = this.waitingForOperand && this.pending.length > 0 && this.lastInput === 'op';
    // Another operator in place of the last one; it may bind less closely than those before it.
    const operand = isChanged ? this.pending.pop()!.value : this.value;
    const value = this.reduce(operand, operators[op][0]);
    if (this.error) return;
    this.pending.push({ value, op });
    this.show(value);
    this.lastInput = 'op';
    this.releaseSwitches();
  }

  private releaseSwitches(): void {
    this.inv = false;
    this.hyp = false;
  }

  pressEquals(): void {
    let { value } = this;
    const top = this.pending.at(-1);
    if (top || this.parens.length > 0) {
      // Kept for a further =: 2 + 3 * 4 gives 14, and the next = makes 14 * 4, or 56. With only a
      // bracket open there is no operator to repeat.
      this.lastOp = top?.op ?? null;
      this.lastOperand = value;
      while (this.parens.length > 0) value = this.closeBracket(value);
      value = this.reduce(value, 0);
    } else if (this.lastOp) {
      value = this.combine({ value, op: this.lastOp }, this.lastOperand);
    }
    if (this.error) return;
    this.show(value);
    this.lastInput = 'eq';
  }

  private closeBracket(value: number): number {
    // The bracket's own operations must be done before `pending` goes back to those outside it.
    const result = this.reduce(value, 0);
    this.pending = this.parens.pop() ?? [];
    return result;
  }

  /**
   * This and the other arrow fields must stand above `actions`, which reads them while the
   * calculator is being built; further down they would still be undefined. The 0 shown is the
   * operand if no digit follows.
   */
  private readonly openBracket = (): void => {
    this.parens.push(this.pending);
    this.pending = [];
    this.show(0);
    this.lastInput = null;
  };

  private readonly endBracket = (): void => {
    if (this.parens.length === 0) return;
    const value = this.closeBracket(this.value);
    if (this.error) return;
    this.show(value);
    this.lastInput = null;
  };

  /** Of the number that waits, when something is added to it or taken from it. */
  private readonly percent = (): void => {
    // 200 + 10 % turns 10 into 20, a tenth of what waits; after * it becomes 0.1.
    const top = this.pending.at(-1);
    const whole = top && (top.op === '+' || top.op === '-') ? top.value : 1;
    this.show((whole * this.value) / 100);
    this.lastInput = null;
  };

  // ── Typing a number ──

  private type(digit: string): void {
    if (Number.parseInt(digit, 16) >= this.base) return;
    const text = this.waitingForOperand || this.displayVal === '0' ? '' : this.displayVal;
    if (this.base !== 10) {
      // With 16 bits FFFF takes no further digit, since the number would need more bits than the
      // word has.
      if (Number.parseInt(text + digit, this.base) >= 2 ** this.wordSize) return;
    } else if (text.includes('e')) {
      if (/e[+-][1-9]\d\d$/.test(text)) return;
    } else if (text.replace(/[-.]/g, '').length >= mostDigits) return;
    this.edit((text + digit).replace(/(e[+-])0(?=\d)/, '$1'));
  }

  private edit(text: string): void {
    this.displayVal = text;
    this.exact.text = '';
    this.waitingForOperand = false;
    this.lastInput = null;
  }

  private readonly point = (): void => {
    if (this.base !== 10) return;
    const text = this.waitingForOperand ? '0' : this.displayVal;
    if (!/[.e]/.test(text)) this.edit(`${text}.`);
  };

  private readonly exponent = (): void => {
    if (this.base !== 10 || this.waitingForOperand || this.displayVal.includes('e')) return;
    this.edit(`${this.displayVal.replace(/\.$/, '')}e+0`);
  };

  private readonly changeSign = (): void => {
    const { displayVal } = this;
    if (this.waitingForOperand || this.base !== 10) this.show(-this.value);
    else if (displayVal.includes('e'))
      this.edit(displayVal.replace(/e([+-])/, (_, sign) => `e${sign === '+' ? '-' : '+'}`));
    else if (displayVal !== '0') this.edit(displayVal.startsWith('-') ? displayVal.slice(1) : `-${displayVal}`);
  };

  private readonly backspace = (): void => {
    // A result is not taken apart. In a typed number the exponent shrinks to 0 before it goes:
    // 1e+12, 1e+1, 1e+0, then 1.
    if (this.waitingForOperand) return;
    const shorter = this.displayVal.replace(/(e[+-]\d|.)$/, (end) =>
      /e[+-][1-9]/.test(end) ? `${end.slice(0, 2)}0` : '',
    );
    this.edit(/\d/.test(shorter) ? shorter : '0');
  };

  /**
   * What waits is kept: 2 + 3 ce 4 = gives 6.
   */
  readonly clearEntry = (): void => {
    this.error = null;
    this.edit('0');
  };

  readonly clear = (): void => {
    this.clearEntry();
    this.pending = [];
    this.parens = [];
    this.lastOp = null;
    this.releaseSwitches();
  };

  // ── Everything else ──

  private readonly actions: Record<string, () => void> = {
    '=': () => this.pressEquals(),
    '(': this.openBracket,
    ')': this.endBracket,
    '%': this.percent,
    '.': this.point,
    exp: this.exponent,
    sign: this.changeSign,
    back: this.backspace,
    ce: this.clearEntry,
    c: this.clear,
    pi: () => this.showAnew(this.inv ? 2 * Math.PI : Math.PI),
    fe: () => {
      this.fe = !this.fe;
      this.show(this.value);
    },
    mc: () => {
      this.memory = 0;
    },
    mr: () => this.showAnew(this.memory),
    ms: () => this.remember(this.value),
    'm+': () => this.remember(this.memory + this.value),
    dat: () => {
      this.stats.push(this.value);
      this.show(this.value);
    },
    sum: () => this.showAnew(sumOf(this.stats, this.inv)),
    ave: () => this.showAnew(meanOf(this.stats, this.inv)),
    s: () => this.showAnew(deviation(this.stats, this.inv)),
  };

  /** A key of the calculator by its name: a digit, an operator or one of the words of `keys.ts`. */
  press(key: string): void {
    if (this.error && key !== 'c' && key !== 'ce') return;
    // A name that no table knows ends in `applyFunction`, which answers undefined, and the display
    // stays as it was.
    if (/^[\dA-F]$/.test(key)) this.type(key);
    else if (Object.hasOwn(operators, key)) this.pressOperator(key as Operator);
    else if (this.actions[key]) this.actions[key]();
    else this.pressFunction(key);
  }

  private pressFunction(name: string): void {
    // Noted before the division, as the infinite 1 / 0 would otherwise be called an overflow;
    // `refuse` keeps an earlier reason.
    if (name === 'reciprocal' && this.value === 0) this.error = 'calc.divideByZero';
    const result = applyFunction(name, this.value, this);
    if (result !== undefined) this.showAnew(result);
  }

  /** Shows a result which the next operator takes. */
  private showAnew(value: number): void {
    // The switches are released last; callers have already used `inv` to work out the value they
    // pass.
    this.show(value);
    this.lastInput = null;
    this.releaseSwitches();
  }

  private remember(value: number): void {
    // A sum too large for a number leaves the memory as it was.
    if (this.refuse(value)) return;
    this.memory = value;
    this.waitingForOperand = true;
  }

  setBase(base: Base): void {
    // Read before the base changes, since the same digits mean another number in another base: 100
    // is 256 in base 16 and 4 in base 2. A fraction is lost on leaving base 10 and does not come
    // back.
    const { value } = this;
    this.base = base;
    if (!this.error) this.show(value);
  }

  setWordSize(bits: number): void {
    // Bits above a smaller word are gone for good: FFFFFFFF cut to 16 bits is FFFF, and stays so
    // back at 32.
    this.wordSize = bits;
    if (!this.error) this.show(this.value);
  }

  /** The standard keys count in tens, and none of them takes the exponent away again. */
  setMode(mode: AppCalculator['mode']): void {
    this.mode = mode;
    if (mode === 'standard') {
      // Must come before `setBase`, which writes the display anew and would still write the
      // exponent.
      this.fe = false;
      this.setBase(10);
      this.releaseSwitches();
    }
  }
}

declare global {
  interface Window {
    appCalculator?: AppCalculator;
  }
}
