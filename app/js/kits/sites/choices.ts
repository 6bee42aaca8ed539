import { escape } from '#lib/escape.ts';

type Choices = readonly (readonly [value: string, label: string])[] | Readonly<Record<string, string>>;

/** What stands in a `<select>`, as pairs or a table of values and their labels. */
export function options(choices: Choices, chosen = ''): string {
  const pairs = Array.isArray(choices) ? (choices as [string, string][]) : Object.entries(choices);
  return pairs
    .map(
      ([value, label]) =>
        `<option value="${escape(value)}"${value === chosen ? ' selected' : ''}>${escape(label)}</option>`,
    )
    .join('');
}
