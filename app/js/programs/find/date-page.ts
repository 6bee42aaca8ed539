/*
 * Builds the page that limits a search to a span of days, or to none. The two option buttons
 * decide whether the fields are enabled and whether read() looks at them at all. clear() sets the
 * starting state, and read() hands back either the dates or the field to correct.
 */
import { readFileDate } from '#lib/file-date.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { optionButtons, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { localeTag, showInLanguage } from '#shell/texts.ts';
import { type Conditions, readDay } from './search.ts';

const day = (date: Date) =>
  date.toLocaleDateString(localeTag(), {
    day: '2-digit',
    month: '2-digit',
    year: 'numeric',
  });

/** When it was last changed. */
export function createDatePage(life: Lifetime) {
  const [from, to] = [make('input', 'field find-date'), make('input', 'field find-date')];
  const fields = [from, to];
  const [anyDate, between] = optionButtons(
    [
      ['any', translatedText('find.anyDate', life)],
      ['between', translatedText('find.between', life)],
    ],
    'any',
    () => followChoice(),
  ) as [HTMLLabelElement, HTMLLabelElement];
  const choiceOf = (label: HTMLLabelElement) => label.control as HTMLInputElement;
  const followChoice = () => {
    for (const field of fields) field.disabled = !choiceOf(between).checked;
  };
  // Rewrites the dates in the form of the new language; text that cannot be read as a date stays
  // as typed.
  showInLanguage(life, () => {
    for (const field of fields) {
      const written = readFileDate(field.value);
      if (written) field.value = day(written);
    }
  });

  return {
    content: () =>
      make('div', 'find-dates', anyDate, make('div', 'find-row', between, from, translatedText('find.and', life), to)),
    clear(): void {
      choiceOf(anyDate).checked = true;
      from.value = day(new Date(1998, 0, 1));
      to.value = day(new Date());
      followChoice();
    },
    /** The field that holds no date, if there is one. */
    read(): { dates: Conditions['dates'] } | { wrong: HTMLInputElement } {
      if (!choiceOf(between).checked) return { dates: undefined };
      const [first, last] = fields.map((field) => readDay(field.value.trim()));
      // Days given in the wrong order are swapped: 5 March to 1 March becomes 1 March to 5 March.
      if (first && last) return { dates: first <= last ? { from: first, to: last } : { from: last, to: first } };
      // With both fields wrong, the first is reported.
      return { wrong: first ? to : from };
    },
  };
}
