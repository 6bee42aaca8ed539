/*
 * Asks what to look for in the registry and hands the answer to `onFind`. The check boxes write
 * into a copy of the last search, while the text is read from its field only on accepting, so a
 * cancelled dialog leaves the last search as it was.
 */
import { checkBox, group } from '../../shell/controls/form.ts';
import { make } from '../../shell/controls/make.ts';
import { labelledField, openFormDialog } from '../../shell/form-dialog.ts';
import { t } from '../../shell/texts.ts';
import type { Search } from './search.ts';

export function openFindDialog(last: Search, onFind: (search: Search) => void): void {
  const search = { ...last };
  const text = labelledField(t('regedit.findWhat'), search.text);
  const box = (name: 'keys' | 'values' | 'data' | 'whole', label: string) =>
    checkBox(t(label), search[name], (isOn) => {
      search[name] = isOn;
      check();
    }).element;
  const dialog = openFormDialog({
    id: 'app_regedit_find',
    title: t('regedit.findTitle'),
    icon: 'regedit',
    width: 350,
    parent: 'app_regedit',
    okText: t('regedit.findButton'),
    content: () => [
      text.element,
      group(
        t('regedit.lookAt'),
        make(
          'div',
          'sheet-column',
          box('keys', 'regedit.keys'),
          box('values', 'regedit.values'),
          box('data', 'regedit.dataOf'),
        ),
      ),
      box('whole', 'regedit.whole'),
    ],
    // The dialog is closed first: the search shows its find, or a message, in front.
    accept: () => void queueMicrotask(() => onFind({ ...search, text: text.input.value })),
  });
  // OK needs a text and at least one place to look in; `whole` only narrows the match and does not
  // count.
  const check = () => {
    if (dialog) dialog.ok.disabled = !text.input.value || !(search.keys || search.values || search.data);
  };
  text.input.addEventListener('input', check);
  // Run once by hand, since a first search starts with an empty text and no event has fired yet.
  check();
}
