/*
 * Shows a property sheet for choosing the language, with live samples of the time, date and money.
 * A choice is only held in chosen and previewed; the language itself changes when the sheet calls
 * apply. The select reports each choice to openRegionalSettings, which compares it with the
 * language in use to tell the sheet whether there is something to apply.
 */
import type { Lifetime } from '../../lib/lifetime.ts';
import { createSelect } from '../controls/create-select.ts';
import { make } from '../controls/make.ts';
import { openPropertySheet, type Sheet } from '../property-sheet.ts';
import { i18n, type Language, t } from '../texts.ts';
import './dialogs.css';
import './texts.ts';

/** How the moment and a sum of money look in a language. */
export function samplesOf(language: Language, now: Date): { time: string; date: string; money: string } {
  // Time and date are formatted for this locale, while the sum below is a fixed text for each
  // language.
  const locale = language === 'ru' ? 'ru-RU' : 'en-US';
  return {
    time: now.toLocaleTimeString(locale),
    date: now.toLocaleDateString(locale),
    money: language === 'ru' ? '1 234,50 руб.' : '$1,234.50',
  };
}

export function openRegionalSettings(): void {
  let chosen = i18n.getLanguage();
  // Stays undefined until openPropertySheet returns. A page may be built before that, which is why
  // the calls on it are optional.
  let sheet: Sheet | undefined;
  const choose = (language: Language) => {
    chosen = language;
    // Going back to the language in use clears the mark again: from ru to en sets it, and en to ru
    // removes it.
    sheet?.setChanged(chosen !== i18n.getLanguage());
  };
  const page = (life: Lifetime) => {
    chosen = i18n.getLanguage(); // It may have been changed elsewhere.
    sheet?.setChanged(false);
    return regionalPage(chosen, choose, life);
  };
  sheet = openPropertySheet({
    id: 'app_regional',
    title: 'regional.title',
    icon: 'regional',
    width: 352,
    height: 210,
    pages: [{ title: 'regional.page', content: page }],
    // Reads chosen when it is called, so it gets the latest choice and not the one from when the
    // sheet was opened.
    apply: () => i18n.setLanguage(chosen),
  });
}

function regionalPage(chosen: Language, choose: (language: Language) => void, life: Lifetime): HTMLElement {
  const language = createSelect(
    {
      items: [
        { value: 'ru', label: 'Русский' },
        { value: 'en', label: 'English (United States)' },
      ],
      value: chosen,
      width: 190,
      name: t('regional.language'),
      // The choice is stored first and the samples are redrawn at once, without waiting for the
      // next tick. The callback uses show, which is assigned below, so it must not run while the
      // select is being made.
      onChange: (value) => {
        choose(value as Language);
        show();
      },
    },
    life,
  );
  const [time, date, money] = [make('output'), make('output'), make('output')];
  const show = () => {
    // Takes the value from the select and not from the chosen parameter, which keeps the language
    // the page was built with.
    const samples = samplesOf(language.value as Language, new Date());
    time.textContent = samples.time;
    date.textContent = samples.date;
    money.textContent = samples.money;
  };
  show();
  // Keeps the sample clock running. The timer is registered with the page's lifetime, so it is not
  // a bare interval that the page would have to clear itself.
  life.every(1000, show);
  return make(
    'div',
    'sheet-page',
    make('p', '', t('regional.text')),
    make('div', 'sheet-row', make('label', '', t('regional.language')), language.element),
    make(
      'fieldset',
      'group regional-samples',
      make('legend', '', t('regional.sample')),
      make('span', '', t('regional.time')),
      time,
      make('span', '', t('regional.date')),
      date,
      make('span', '', t('regional.money')),
      money,
    ),
  );
}
