/*
 * Opens the window of the statement reference, with the list of entries beside the text of the
 * chosen one. Choosing an entry fills the article anew, and its button hands the example to the
 * insert function of the caller.
 */
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { type Entry, reference, wording } from './reference.ts';

/** What each statement does, with an example that can be put into the program. */
export function openReference(insert: (example: string) => void): WindowRecord {
  const opened = winManager.createWindow({
    id: 'app_stepbasic_help',
    title: t('stepbasic.statements'),
    icon: 'file-hlp',
    width: 460,
    height: 320,
    minWidth: 320,
    minHeight: 200,
  });
  // A window that already has contents is returned as it is, and keeps the insert function it was
  // first filled with.
  if (opened.body.firstChild) return opened;
  const { life, body, id } = opened;
  const text = make('div', 'sunken');
  const article = make('div', 'stepbasic-article');
  const show = ([entry]: Entry[]) => {
    if (!entry) return;
    text.replaceChildren(
      make('code', '', wording(entry.form)),
      make('p', '', inLanguage(entry.about)),
      make('pre', '', wording(entry.example)),
    );
    text.scrollTop = 0;
    article.replaceChildren(
      text,
      pushButton(t('stepbasic.example'), () => insert(wording(entry.example))),
    );
  };
  const list = createList<Entry>(
    {
      columns: [{ label: '', text: ({ name }) => wording(name), width: 98 }],
      items: reference,
      withoutHeader: true,
      onChoose: show,
    },
    life,
  );
  body.append(make('div', 'stepbasic-reference', list.element, article));
  list.choose(reference.slice(0, 1));
  // The list and the article hold finished texts, so both are filled again for the entry that is
  // chosen at that moment.
  showInLanguage(life, () => {
    winManager.setTitle(id, t('stepbasic.statements'));
    list.show(reference);
    show(list.chosen);
  });
  list.element.focus();
  return opened;
}
