import { factorial, wholePart } from './numbers.ts';

export type Angle = 'deg' | 'rad' | 'grad';
export type Operator = keyof typeof operators;

const whole = (value: number) => BigInt(wholePart(value));
const onBits = (act: (a: bigint, b: bigint) => bigint) => (a: number, b: number) => Number(act(whole(a), whole(b)));

/** A sum is no more exact than its larger part: 9.95 - 9.9 is 0.05, whatever the last binary digits say. */
function sum(a: number, b: number): number {
  const places = 14 - Math.floor(Math.log10(Math.max(Math.abs(a), Math.abs(b))));
  return places >= 0 && places <= 100 ? Number((a + b).toFixed(places)) : a + b;
}

/** 0.1 goes ten times into 1, though its digits say a little less than ten. */
function remainder(a: number, b: number): number {
  const areWhole = Number.isInteger(a) && Number.isInteger(b);
  return !areWhole && Number.isInteger(Number((a / b).toPrecision(15))) ? 0 : a % b;
}

function root(a: number, b: number): number {
  const isOdd = Math.abs(b % 2) === 1;
  return a < 0 && isOdd ? -((-a) ** (1 / b)) : a ** (1 / b);
}

/** Each with its precedence: a higher one binds more closely. */
export const operators = {
  or: [1, onBits((a, b) => a | b)],
  xor: [2, onBits((a, b) => a ^ b)],
  and: [3, onBits((a, b) => a & b)],
  lsh: [4, (a, b) => wholePart(a) * 2 ** wholePart(b)],
  rsh: [4, (a, b) => Math.floor(wholePart(a) / 2 ** wholePart(b))],
  '+': [5, sum],
  '-': [5, (a, b) => sum(a, -b)],
  '*': [6, (a, b) => a * b],
  '/': [6, (a, b) => a / b],
  mod: [6, remainder],
  pow: [7, (a, b) => a ** b],
  root: [7, root],
} as const satisfies Record<string, readonly [precedence: number, act: (a: number, b: number) => number]>;

/** With the Inv switch these become others. */
export const inverse: Partial<Record<Operator, Operator>> = { pow: 'root', lsh: 'rsh' };

const turn: Record<Angle, number> = { deg: 360, rad: 2 * Math.PI, grad: 400 };

/** The sine of half a turn is 0, whatever the digits of pi leave over. */
const clean = (value: number, angle: number) => (Math.abs(value) < 1e-14 && Math.abs(angle) > 1e-9 ? 0 : value);
const sine = (angle: number) => clean(Math.sin(angle), angle);
const cosine = (angle: number) => clean(Math.cos(angle), 1);

type Circular = readonly [plain: Act, inverse: Act, hyperbolic: Act, hyperbolicInverse: Act];
type Act = (x: number) => number;
const circular: Record<string, Circular> = {
  sin: [sine, Math.asin, Math.sinh, Math.asinh],
  cos: [cosine, Math.acos, Math.cosh, Math.acosh],
  tan: [(x) => (cosine(x) === 0 ? Number.NaN : sine(x) / cosine(x)), Math.atan, Math.tanh, Math.atanh],
};

/** Degrees with minutes and seconds after the point, and back. */
function toMinutes(x: number): number {
  const seconds = Math.round(Math.abs(x) * 3600 * 1e8) / 1e8;
  const minutes = Math.floor(seconds / 60);
  return Math.sign(x) * (Math.floor(minutes / 60) + (minutes % 60) / 100 + (seconds % 60) / 10_000);
}
function fromMinutes(x: number): number {
  const size = Math.abs(x);
  const degrees = Math.floor(size + 1e-12);
  const rest = Math.round((size - degrees) * 1e12) / 1e10;
  const minutes = Math.floor(rest);
  return Math.sign(x) * (degrees + minutes / 60 + (rest - minutes) / 36);
}

/** Functions of one number, the second one with the Inv switch. */
const functions: Record<string, readonly [plain: Act, inverse: Act]> = {
  sqrt: [Math.sqrt, (x) => x * x],
  square: [(x) => x * x, Math.sqrt],
  cube: [(x) => x ** 3, Math.cbrt],
  reciprocal: [(x) => 1 / x, (x) => 1 / x],
  ln: [Math.log, Math.exp],
  log: [Math.log10, (x) => 10 ** x],
  factorial: [factorial, factorial],
  int: [wholePart, (x) => sum(x, -wholePart(x))],
  not: [(x) => Number(~whole(x)), (x) => Number(~whole(x))],
  dms: [toMinutes, fromMinutes],
};

export interface Switches {
  inv: boolean;
  hyp: boolean;
  angle: Angle;
}

/** What a function key makes of a number; nothing when no such key is known. */
export function applyFunction(name: string, x: number, { inv, hyp, angle }: Switches): number | undefined {
  const round = circular[name];
  if (!round) return functions[name]?.[inv ? 1 : 0](x);
  const [plain, inverted, hyperbolic, hyperbolicInverted] = round;
  if (hyp) return (inv ? hyperbolicInverted : hyperbolic)(x);
  const unit = (2 * Math.PI) / turn[angle];
  return inv ? inverted(x) / unit : plain(x * unit);
}
