import { ease as bendEvenly, clamp, mix as lerp } from './numbers.ts';

type Numbers = readonly number[];

const ease = (share: number) => bendEvenly(clamp(share));

/** Straight progress from 0 to 1, kept at its ends. */
export const span = (time: number, from: number, to: number): number =>
  to - from < 1e-9 ? (time < from ? 0 : 1) : clamp((time - from) / (to - from));

/** Straight lines between keys, for numbers or lists of them. */
export function lin<T extends number | Numbers>(keys: readonly (readonly [time: number, value: T])[]) {
  return (time: number): T extends number ? number : number[] => {
    const next = keys.findIndex(([at]) => time < at);
    const [after, before] = next < 0 ? [keys.at(-1)!, keys.at(-1)!] : [keys[next]!, keys[Math.max(0, next - 1)]!];
    return mixValues(before[1], after[1], span(time, before[0], after[0])) as never;
  };
}

/** A time, what holds then, and how long the change to it takes. */
export type Key<T> = readonly [time: number, value: T, seconds?: number];

export interface MixRules {
  /** What a field counts as where one side lacks it. */
  rest?: object;
  /**
   * A field that only one side has: counts as at rest (0 without one) on the other, keeps the value that there is, or
   * lasts only as long as the first side has it.
   */
  missing?: 'rest' | 'own' | 'first';
  /** The share at which words change. */
  wordsAt?: number;
}

/** Between two values of one kind: numbers, lists, records, or words, which change at once. */
export function mixValues(a: unknown, b: unknown, k: number, rules: MixRules = {}): unknown {
  if (typeof a === 'number' && typeof b === 'number') return lerp(a, b, k);
  if (Array.isArray(a) && Array.isArray(b))
    return (b.length > a.length ? b : a).map((_, at) => mixValues(a[at] ?? 0, b[at] ?? 0, k, rules));
  if (isRecord(a) && isRecord(b)) return mix(a, b, k, rules);
  return k < (rules.wordsAt ?? 0.5) ? a : b;
}
const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Between two records, field by field. */
export function mix<T extends object>(a: T, b: T, k: number, rules: MixRules = {}): T {
  const { rest = {}, missing = 'rest' } = rules;
  const mixed: Record<string, unknown> = {};
  for (const name of Object.keys({ ...a, ...(missing !== 'first' && b) })) {
    const [one, other] = [Reflect.get(a, name), Reflect.get(b, name)] as unknown[];
    if (one !== undefined && other !== undefined) mixed[name] = mixValues(one, other, k, rules);
    else if (missing !== 'rest') mixed[name] = one ?? other;
    else {
      const there = one ?? other;
      const idle = Reflect.get(rest, name) ?? idleOf(there);
      mixed[name] = mixValues(one ?? idle, other ?? idle, k, rules);
    }
  }
  return mixed as T;
}
const idleOf = (value: unknown): unknown =>
  typeof value === 'number' ? 0 : Array.isArray(value) ? value.map(idleOf) : value;

/** Each change begins at its key and has a length of its own. Before the second key the first one holds. */
export function changes<T>(keys: readonly Key<T>[], seconds = 0.3, rules: MixRules = {}): (time: number) => T {
  return (time) => {
    const at = keys.findLastIndex(([from]) => from <= time);
    if (at < 1) return keys[0]![1];
    const [from, value, own] = keys[at]!;
    const k = ease((time - from) / Math.max(1e-4, own ?? seconds));
    return mixValues(keys[at - 1]![1], value, k, rules) as T;
  };
}

/** A change lasts from key to key. */
export function between<T>(keys: readonly Key<T>[], rules: MixRules = {}, bend = ease): (time: number) => T {
  return (time) => {
    const at = keys.findLastIndex(([from]) => from <= time);
    const [now, next] = [keys[Math.max(0, at)]!, keys[at + 1]];
    if (at < 0 || !next || now[0] === time) return now[1];
    return mixValues(now[1], next[1], bend(span(time, now[0], next[0])), rules) as T;
  };
}

/** Each field goes from one key that names it to the next one that does, whatever the others do. */
export function byField<T extends object>(keys: readonly Key<Partial<T>>[], bend = ease): (time: number) => T {
  const rows = new Map<string, [number, unknown][]>();
  for (const [time, record] of keys) {
    for (const [name, value] of Object.entries(record)) rows.set(name, [...(rows.get(name) ?? []), [time, value]]);
  }
  const tracks = [...rows].map(([name, row]) => [name, between(row, { wordsAt: 1 }, bend)] as const);
  return (time) => Object.fromEntries(tracks.map(([name, track]) => [name, track(time)])) as T;
}
