import type { Pair, Scaled } from './types.ts';

/** Begins at `a`, grows less with each level, and never reaches `b`. */
export const dim = (a: number, b: number, level: number): number => Math.floor(a + (b - a) * (1 - 6 / (level + 5)));

const isPair = (spec: unknown): spec is Pair => Array.isArray(spec) && spec.length === 2;

/** What a table's value is at a level: a number, or a range for four numbers. */
export function val(spec: Scaled | null | undefined, level: number, cap = Number.POSITIVE_INFINITY): number | Pair {
  if (spec === null || spec === undefined) return 0;
  if (typeof spec === 'number') return Math.min(cap, spec);
  if (isPair(spec)) return Math.min(cap, spec[0] + spec[1] * (level - 1));
  if (Array.isArray(spec) && spec.length === 4) {
    const low = spec[0] + spec[2] * (level - 1);
    const high = spec[1] + spec[3] * (level - 1);
    return [Math.floor(low), Math.floor(Math.max(low, high))];
  }
  if ('dim' in spec) return Math.min(cap, dim(spec.dim[0], spec.dim[1], level));
  return 0;
}
export const num = (spec: Scaled | null | undefined, level: number, cap?: number): number => {
  const value = val(spec, level, cap);
  return typeof value === 'number' ? value : value[0];
};
export const range = (spec: Scaled | null | undefined, level: number): Pair => {
  const value = val(spec, level);
  return typeof value === 'number' ? [value, value] : value;
};
