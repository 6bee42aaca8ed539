import { ease } from '#kits/films/frame.ts';

type Value = number | string | readonly number[];
export type Keys<Fields> = readonly (readonly [t: number, fields: Partial<Fields>])[];

const isNumbers = (value: unknown): value is readonly number[] =>
  Array.isArray(value) && value.every((part) => typeof part === 'number');

/** Numbers and lists of numbers pass into each other; of two others the earlier one holds. */
function blend<T>(from: T, to: T, k: number): T {
  if (typeof from === 'number' && typeof to === 'number') return (from + (to - from) * k) as T;
  if (isNumbers(from) && isNumbers(to)) return from.map((part, at) => part + (to[at]! - part) * k) as T;
  return from;
}

/** The value of a time in one list of times and values. */
export function keyed<T>(list: readonly (readonly [t: number, value: T])[], t: number): T {
  let at = 0;
  while (at + 1 < list.length && list[at + 1]![0] <= t) at++;
  const [from, value] = list[at]!;
  const next = list[at + 1];
  return t <= from || !next ? value : blend(value, next[1], ease((t - from) / (next[0] - from)));
}

/** A track whose fields live only at the keys that set them, each for itself. */
export function compile<Fields extends object>(keys: Keys<Fields>): (t: number) => Partial<Fields> {
  const lists = new Map<string, [number, Value][]>();
  for (const [t, fields] of keys)
    for (const [name, value] of Object.entries(fields) as [string, Value][]) {
      const list = lists.get(name) ?? [];
      list.push([t, value]);
      lists.set(name, list);
    }
  return (t) => Object.fromEntries([...lists].map(([name, list]) => [name, keyed(list, t)])) as Partial<Fields>;
}
