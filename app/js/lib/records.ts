/** Whether something read from outside has fields of its own: an object, and no list. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** What a table itself has under a key: `constructor` and its like stand in none. */
export const ownValue = <T>(table: Readonly<Record<string, T>> | undefined, key: string | number): T | undefined =>
  table && Object.hasOwn(table, key) ? table[key] : undefined;
