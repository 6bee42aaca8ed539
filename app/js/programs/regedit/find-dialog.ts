/*
 * Asks what to look for and where. The fields change a copy of the last search, and only accepting
 * the dialog hands that copy to the caller, so closing it otherwise leaves the last search as it
 * was. Every change also runs check, which decides whether OK can be pressed.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { checkBox, group, translatedText } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { labelledField, openFormDialog } from '#shell/form-dialog.ts';
import { t } from '#shell/texts.ts';
import type { Search } from './search.ts';

export function openFindDialog(last: Search, onFind: (search: Search) => void): void {
  const search = { ...last };
  const content = (life: Lifetime): Node[] => {
    const box = (name: 'keys' | 'values' | 'data' | 'whole', label: string) =>
      checkBox(translatedText(label, life), search[name], (isOn) => {
        search[name] = isOn;
        check();
      }).element;
    const text = labelledField(translatedText('regedit.findWhat', life), search.text);
    text.input.addEventListener('input', () => {
      search.text = text.input.value;
      check();
    });
    const places = [box('keys', 'regedit.keys'), box('values', 'regedit.values'), box('data', 'regedit.dataOf')];
    return [
      text.element,
      group(translatedText('regedit.lookAt', life), make('div', 'sheet-column', ...places)),
      box('whole', 'regedit.whole'),
    ];
  };
  const dialog = openFormDialog({
    id: 'app_regedit_find',
    title: () => t('regedit.findTitle'),
    icon: 'regedit',
    width: 350,
    parent: 'app_regedit',
    okText: () => t('regedit.findButton'),
    content,
    // The dialog is closed first: the search shows its find, or a message, in front.
    accept: () => void queueMicrotask(() => onFind(search)),
  });
  // Declared after the dialog it needs; the handlers in content call it on later input, when both
  // exist.
  const check = () => {
    // Needs a text and at least one place; "whole" alone is no place to look in.
    if (dialog) dialog.ok.disabled = !search.text || !(search.keys || search.values || search.data);
  };
  check();
}
