/** Whether something read from outside has fields of its own: an object, and no list. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** What a table itself has under a key: `constructor` and its like stand in none. */
export const ownValue = <T>(table: Readonly<Record<string, T>> | undefined, key: string | number): T | undefined =>
  table && Object.hasOwn(table, key) ? table[key] : undefined;

/**
 * Cuts off what lies deeper than so many levels, and answers whether there was anything. Forged records may be nested until
 * neither a recursive function nor JSON can get through them, though JSON has read them.
 */
export function cutDeeper(value: unknown, levels: number): boolean {
  let level = [value];
  for (let depth = 0; depth < levels; depth++) {
    level = level.flatMap((each) => Object.values(Object(each))).filter((each) => typeof each === 'object');
  }
  const deep = level.filter((each) => each !== null && Object.keys(Object(each)).length > 0);
  for (const each of deep) for (const key of Object.keys(Object(each))) delete (each as Record<string, unknown>)[key];
  return deep.length > 0;
}
