import { twoDigits } from '#lib/clock-text.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { i18n } from '#shell/texts.ts';
import { type Answer, answersTo } from './answers.ts';

interface FieldRules {
  /** Longer texts are cut. */
  limit?: number;
  /** Taken when nothing was written. */
  instead?: string;
  /** Without it there is no entry at all. */
  required?: boolean;
}

/** `{ author: { limit: 40, instead: 'Гость' }, text: { limit: 600, required: true } }` */
type EntryRules<Field extends string> = Readonly<Record<Field, FieldRules>>;

/** What a visitor wrote, trimmed and cut by the rules; nothing when a required field is empty. It is still to be escaped. */
export function takeEntry<Field extends string>(
  written: Partial<Record<Field, string | null | undefined>>,
  rules: EntryRules<Field>,
): Record<Field, string> | undefined {
  const entry = {} as Record<Field, string>;
  for (const [field, { limit, instead = '', required }] of Object.entries(rules) as [Field, FieldRules][]) {
    const text = (written[field] ?? '').trim();
    if (required && !text) return undefined;
    entry[field] = (text || instead).slice(0, limit);
  }
  return entry;
}

interface ListRules {
  newest: 'first' | 'last';
  /** The oldest ones beyond this number go. */
  cap?: number;
}

/** A copy of the list with one more entry. */
export function withEntry<Entry>(list: readonly Entry[], entry: Entry, { newest, cap }: ListRules): Entry[] {
  if (newest === 'first') return [entry, ...list].slice(0, cap);
  const longer = [...list, entry];
  return cap === undefined ? longer : longer.slice(-cap);
}

/** The real time of day, `09:05`, for entries on the fixed day on which a site lives. */
export const timeOfDay = (now = new Date()): string => `${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}`;

/**
 * Today's day, put into the month and year of the site: `dayIn('11.1998')` is `03.11.1998` on each third. On a day that
 * the month lacks, it is the month's last one.
 */
export function dayIn(month: string, now = new Date()): string {
  const [number, year] = month.split('.').map(Number);
  const last = new Date(year ?? 1998, number ?? 12, 0).getDate();
  return `${twoDigits(Math.min(now.getDate(), last))}.${month}`;
}

/** `03.11.1998 09:05` as a text that sorts by itself; the year may have two digits. */
export const sortableDate = (date = ''): string => date.replace(/^(\d\d)\.(\d\d)\.(\d+)/, '$3$2$1');

interface GuestbookRules<Field extends string> extends ListRules {
  key: string;
  fields: EntryRules<Field>;
  /** The date of a new entry. */
  date(): string;
  /** Entries that were there before the visitor came; they follow his own. */
  seeds?: readonly (Record<Field, string> & { date: string })[];
  /** What the owners of the site say to a visitor. */
  answers?: readonly Answer[];
  /** What a machine of an earlier version had kept; asked for while nothing stands under `key`. */
  older?(): (Record<Field, string> & { date: string })[];
}

/** An entry as it is shown, with what the owners of the site have said to it. */
export type Shown<Field extends string> = Record<Field, string> & { date: string; answer?: Answer | undefined };

/** What has become of an entry. */
export type Outcome = 'kept' | 'empty' | 'refused';

/** A guestbook that is one stored list. Sites that keep more in one record build theirs from the functions above. */
export class Guestbook<Field extends string> {
  private readonly rules: GuestbookRules<Field>;

  constructor(rules: GuestbookRules<Field>) {
    this.rules = rules;
  }

  /** The visitors' entries, in the order in which they are kept. */
  written(): (Record<Field, string> & { date: string })[] {
    const { key, older } = this.rules;
    return readStored(key, { list: older?.() ?? [] }, (nothing, stored) =>
      Array.isArray(stored) ? { list: stored.filter((entry) => entry && typeof entry === 'object') } : nothing,
    ).list;
  }

  all(): Shown<Field>[] {
    const { answers = [], fields, newest, seeds = [] } = this.rules;
    const written = this.written();
    const text = (Object.keys(fields) as Field[]).at(-1)!; // The message is always the last field.
    const inOrder = newest === 'first' ? written.toReversed() : written;
    const answered = answersTo(
      inOrder.map((entry) => String(entry[text])),
      answers,
    );
    if (newest === 'first') answered.reverse();
    return [...written.map((entry, index) => ({ ...entry, answer: answered[index] })), ...seeds];
  }

  /** An entry that lacks a required text is `empty`; one that the disk refused stays in its form, and the shell says why. */
  add(written: Partial<Record<Field, string | null | undefined>>): Outcome {
    const entry = takeEntry(written, this.rules.fields);
    if (!entry) return 'empty';
    const dated = { ...entry, date: this.rules.date() };
    return writeStored(this.rules.key, withEntry(this.written(), dated, this.rules)) ? 'kept' : 'refused';
  }
}

/** What stands in a field of the page; a field that the page lacks gives `undefined`. */
export function fieldText(container: ParentNode, selector: string): string | undefined {
  const field = container.querySelector<HTMLInputElement | HTMLTextAreaElement | HTMLSelectElement>(selector);
  return field?.value;
}

/**
 * Where a form lacks a text, the cursor goes there: that says what is missing. Of several fields, the first blank one; when
 * none is blank, something else has gone wrong, and nothing jumps.
 */
export function askFor(container: ParentNode, selector: string): void {
  const fields = [...container.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(selector)];
  fields.find(({ type, value }) => type === 'radio' || !value.trim())?.focus();
}

/** "06.11.1999" as the regional settings have it: an American would read the eleventh of June. */
export const regionalDate = (text: string): string =>
  i18n.getLanguage() === 'en'
    ? text.replace(/\b(\d\d)\.(\d\d)\.(\d{4})/, (_, day, month, year) => `${Number(month)}/${Number(day)}/${year}`)
    : text;
