import { createSelect } from '../controls/create-select.ts';
import { createTabs } from '../controls/create-tabs.ts';
import { make } from '../controls/make.ts';
import { i18n, type Language, t } from '../texts.ts';
import { winManager } from '../windows.ts';
import './dialogs.css';
import './texts.ts';

/** How the moment and a sum of money look in a language. */
export function samplesOf(language: Language, now: Date): { time: string; date: string; money: string } {
  const locale = language === 'ru' ? 'ru-RU' : 'en-US';
  return {
    time: now.toLocaleTimeString(locale),
    date: now.toLocaleDateString(locale),
    money: language === 'ru' ? '1 234,50 руб.' : '$1,234.50',
  };
}

export function openRegionalSettings(): void {
  const dialog = winManager.createWindow({
    id: 'app_regional',
    title: t('regional.title'),
    icon: 'regional',
    width: 352,
    height: 'auto',
    isDialog: true,
  });
  if (dialog.body.firstChild) return;
  const { body, life } = dialog;
  const language = createSelect(
    {
      items: [
        { value: 'ru', label: 'Русский' },
        { value: 'en', label: 'English (United States)' },
      ],
      value: i18n.getLanguage(),
      width: 190,
      onChange: () => show(),
    },
    life,
  );
  const close = () => winManager.closeWindow(dialog.id);
  const button = (className: string, text: string, act: () => void) => {
    const element = make('button', className, t(text));
    element.addEventListener('click', act);
    return element;
  };
  /** The dialog, too, speaks the new language: it is opened anew. */
  const apply = () => {
    if (language.value === i18n.getLanguage()) return;
    close();
    i18n.setLanguage(language.value as Language);
    openRegionalSettings();
  };
  const applyButton = button('', 'btn.apply', apply);
  const ok = button('is-default', 'btn.ok', () => {
    close();
    i18n.setLanguage(language.value as Language);
  });
  const [time, date, money] = [make('output'), make('output'), make('output')];
  const show = () => {
    const samples = samplesOf(language.value as Language, new Date());
    time.textContent = samples.time;
    date.textContent = samples.date;
    money.textContent = samples.money;
    applyButton.disabled = language.value === i18n.getLanguage();
  };

  const page = make(
    'div',
    'regional-page',
    make('p', '', t('regional.text')),
    make('div', 'regional-row', make('label', '', t('regional.language')), language.element),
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
  const tabs = createTabs({ tabs: [{ label: t('regional.page'), content: page }] }, life);
  body.append(
    make(
      'div',
      'sheet-body',
      tabs.element,
      make('div', 'dialog-buttons', ok, button('is-cancel', 'btn.cancel', close), applyButton),
    ),
  );
  show();
  life.every(1000, show);
}
