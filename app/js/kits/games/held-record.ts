import { isRecord } from '#lib/records.ts';
import { writeText } from '#lib/stored.ts';

const isSame = (one: unknown, other: unknown): boolean => JSON.stringify(one) === JSON.stringify(other);

/** Each entry of `others` takes one like it away. */
function without(list: readonly unknown[], others: readonly unknown[]): unknown[] {
  const gone = others.map((one) => JSON.stringify(one));
  return list.filter((one) => {
    const at = gone.indexOf(JSON.stringify(one));
    if (at >= 0) gone.splice(at, 1);
    return at < 0;
  });
}

/** What is there, with all that was changed here since `before`. Of two numbers the higher one was reached. */
export function joinChanges(before: unknown, here: unknown, there: unknown): unknown {
  if (isSame(before, here)) return there;
  if (isSame(before, there)) return here;
  if (typeof here === 'number' && typeof there === 'number') return Math.max(here, there);
  if (Array.isArray(here) && Array.isArray(there)) {
    const had: unknown[] = Array.isArray(before) ? before : [];
    const isTable = here.length === there.length && [...here, ...there].every((one) => typeof one === 'number');
    if (isTable) return here.map((one, at) => joinChanges(had[at], one, there[at])); // One number for each level.
    return [...without(there, without(had, here)), ...without(without(here, had), there)];
  }
  if (!isRecord(here) || !isRecord(there)) return here;
  const had = isRecord(before) ? before : {};
  const names = Object.keys({ ...there, ...here });
  return Object.fromEntries(names.map((name) => [name, joinChanges(had[name], here[name], there[name])]));
}

/**
 * What a game reads once and holds in memory: chapters reached, things won, a purse. Another window of the same game may
 * have added to it meanwhile, and no old copy is written over that.
 */
export class HeldRecord {
  private readonly key: string;
  /** Parts that only make sense together. */
  private readonly whole: readonly string[];
  /** As it was read or written last. */
  private before: unknown;

  constructor(key: string, read: object, whole: readonly string[] = []) {
    this.key = key;
    this.whole = whole;
    this.before = structuredClone(read);
  }

  private get there(): unknown {
    const text = localStorage.getItem(this.key) ?? 'null';
    try {
      return JSON.parse(text) ?? undefined;
    } catch {
      writeText(`${this.key}_unreadable`, text, { quietly: true }); // Another release may read it.
      return undefined;
    }
  }

  /** Answers whether it is really kept; a refused record leaves the old one whole. */
  keep(value: object): boolean {
    const { before, there, whole } = this;
    const changed: Record<string, unknown> = { ...value };
    const parts = whole.filter((name) => !isSame(Object(before)[name], changed[name]));
    const joined = { ...Object(joinChanges(before, value, there) ?? value) };
    for (const name of parts) joined[name] = changed[name];
    const isKept = writeText(this.key, JSON.stringify(joined));
    if (isKept) this.before = structuredClone(value);
    return isKept;
  }
}
