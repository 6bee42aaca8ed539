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

const isNumbers = (list: readonly unknown[]): boolean => list.every((one) => one === null || typeof one === 'number');

/**
 * What is there, with all that was changed here since `before`. Of two numbers the higher one was reached, and what was
 * spent here is gone from there.
 */
export function joinChanges(before: unknown, here: unknown, there: unknown): unknown {
  if (isSame(before, here)) return there;
  if (isSame(before, there)) return here;
  if (typeof here === 'number' && typeof there === 'number')
    return typeof before === 'number' && here < before ? Math.max(0, there - (before - here)) : Math.max(here, there);
  if (Array.isArray(here) && Array.isArray(there)) {
    const had: unknown[] = Array.isArray(before) ? before : [];
    const length = Math.max(here.length, there.length);
    if (isNumbers(here) && isNumbers(there))
      // One for each level.
      return Array.from({ length }, (_, at) => joinChanges(had[at], here[at], there[at]));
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
  /** Parts that only make sense together, and what somebody has chosen: the last word counts. */
  private readonly whole: readonly string[];
  /** As it was read or written last. */
  private before: unknown;
  /** What lies there as long as no other window writes: then nothing has to be joined. */
  private alone: string | null | undefined;

  constructor(key: string, read: object, whole: readonly string[] = []) {
    this.key = key;
    this.whole = whole;
    this.before = structuredClone(read);
    this.alone = localStorage.getItem(key);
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

  private join(value: object, there: unknown): object {
    const { before, whole } = this;
    const changed: Record<string, unknown> = { ...value };
    const parts = whole.filter((name) => !isSame(Object(before)[name], changed[name]));
    const joined = { ...Object(joinChanges(before, value, there) ?? value) };
    for (const name of parts) joined[name] = changed[name];
    return joined;
  }

  /** Answers whether it is really kept; a refused record leaves the old one whole. */
  keep(value: object): boolean {
    const { there } = this;
    const isAlone = localStorage.getItem(this.key) === this.alone;
    const text = JSON.stringify(isAlone ? value : this.join(value, there));
    if (!writeText(this.key, text)) return false;
    this.before = structuredClone(value);
    this.alone = isAlone ? text : undefined;
    return true;
  }
}
