import type { RegistryKey, RegistryPath } from '#shell/registry.ts';

export interface Search {
  text: string;
  keys: boolean;
  values: boolean;
  data: boolean;
  /** The whole string only. */
  whole: boolean;
}

export interface Found {
  path: RegistryPath;
  /** Nothing: the key itself. */
  value?: string;
}

/** Keys and values in the order in which they are shown. */
export const inOrder = <T>(table: Readonly<Record<string, T>> | undefined): [name: string, entry: T][] =>
  Object.entries(table ?? {}).sort((a, b) => a[0].localeCompare(b[0], 'ru'));

/** All keys and values below a key that fit a search, in the order in which the editor shows them. */
function* search(key: RegistryKey, path: RegistryPath, { text, keys, values, data, whole }: Search): Generator<Found> {
  const wanted = text.toLowerCase();
  const fits = (candidate: string) =>
    whole ? candidate.toLowerCase() === wanted : candidate.toLowerCase().includes(wanted);
  if (keys && path.length > 1 && fits(path.at(-1) ?? '')) yield { path };
  for (const [value, { data: content }] of inOrder(key.values)) {
    if ((values && fits(value)) || (data && fits(String(content)))) yield { path, value };
  }
  for (const [name, child] of inOrder(key.keys)) {
    yield* search(child, [...path, name], { text, keys, values, data, whole });
  }
}

const same = (a: Found, b: Found) => a.path.join('\\') === b.path.join('\\') && a.value === b.value;

/** Every place in the tree in its order, to know what lies after another. */
function* places(key: RegistryKey, path: RegistryPath): Generator<Found> {
  yield { path };
  for (const [value] of inOrder(key.values)) yield { path, value };
  for (const [name, child] of inOrder(key.keys)) yield* places(child, [...path, name]);
}

/** The first find after a place. */
export function findAfter(root: RegistryKey, from: Found, wanted: Search): Found | undefined {
  if (!wanted.text) return undefined;
  const [rootName = ''] = from.path;
  const order = [...places(root, [rootName])];
  const start = order.findIndex((place) => same(place, from));
  const found = [...search(root, [rootName], wanted)];
  let next = 0;
  for (const [index, place] of order.entries()) {
    const hit = found[next];
    if (!hit) return undefined;
    if (!same(place, hit)) continue;
    if (index > start) return hit;
    next++;
  }
  return undefined;
}
