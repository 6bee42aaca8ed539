export type Base = 10 | 16 | 8 | 2;

const digits = 15; // More than these a number does not hold.
const [tooLarge, tooSmall] = [1e32, 1e-31];

/** What stands before the point on the display: the cube root of 64 is 4, though its digits say a little less. */
export const wholePart = (value: number): number =>
  Number.isInteger(value) ? value : Math.trunc(Number(value.toPrecision(digits)));

/** A whole number as a word of so many bits holds it, without a sign. */
export const fitToWord = (value: number, bits: number): number => {
  const whole = wholePart(value);
  return Number.isFinite(whole) ? Number(BigInt.asUintN(bits, BigInt(whole))) : 0;
};

/** Written out in full, never with an exponent: 1.5e-7 is 0.00000015. */
function writeOut(value: number): string {
  const [mantissa = '', exponent = '0'] = value.toExponential().split('e');
  const sign = mantissa.startsWith('-') ? '-' : '';
  const figures = mantissa.replace(/[-.]/g, '');
  const point = Number(exponent) + 1;
  if (point <= 0) return `${sign}0.${'0'.repeat(-point)}${figures}`;
  if (point >= figures.length) return sign + figures.padEnd(point, '0');
  return `${sign}${figures.slice(0, point)}.${figures.slice(point)}`;
}

/** The digits of a number in base 10, with a point and without groups. */
export function writeNumber(value: number, withExponent = false): string {
  if (value === 0) return '0';
  const size = Math.abs(value);
  const rounded = Number(value.toPrecision(digits));
  return withExponent || size >= tooLarge || size < tooSmall ? rounded.toExponential() : writeOut(rounded);
}

/** `1234567` in groups of three counted from the right: `1 234 567`. */
export const inGroups = (text: string, length: number, separator: string): string =>
  text.replace(new RegExp(`\\B(?=(?:[\\dA-F]{${length}})+$)`, 'g'), separator);

const lanczos = [
  0.99999999999980993, 676.5203681218851, -1259.1392167224028, 771.32342877765313, -176.61502916214059,
  12.507343278686905, -0.13857109526572012, 9.9843695780195716e-6, 1.5056327351493116e-7,
];

export function gamma(x: number): number {
  if (x < 0.5) return Math.PI / (Math.sin(Math.PI * x) * gamma(1 - x));
  const t = x + 6.5;
  const sum = lanczos.reduce((total, factor, index) => total + (index === 0 ? factor : factor / (x - 1 + index)));
  return Math.sqrt(2 * Math.PI) * t ** (x - 0.5) * Math.exp(-t) * sum;
}

/** Whole numbers exactly, as far as their digits reach. */
export function factorial(x: number): number {
  if (!Number.isInteger(x)) return Number(gamma(x + 1).toPrecision(14)); // The approximation has no more digits.
  if (x < 0) return Number.NaN;
  let product = 1;
  for (let factor = 2; factor <= x && Number.isFinite(product); factor++) product *= factor;
  return product;
}
