/*
 * Searches the directory as the user types and lets the chosen entry be added to the contacts.
 * Each input refills the list and the label beside the buttons. Opening a row or pressing the add
 * button hands the first chosen entry to introduce(), which turns down a person already among the
 * contacts and otherwise asks for a text to send along before it calls app.meet.
 */
import './pingle.css';
import { escape } from '#lib/escape.ts';
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { type DirectoryEntry, directory } from './directory.ts';
import type { AppPingle } from './pingle.ts';

const windowId = 'app_pingle_wizard';

/** Searches the directory, then introduces the user to whom he has chosen. */
export function openWizard(app: AppPingle): void {
  const opened = winManager.createWindow({
    id: windowId,
    title: t('pingle.wizard'),
    icon: 'tool-find',
    width: 460,
    height: 340,
    minWidth: 380,
    minHeight: 240,
  });
  // The window is already built, so its query and list are left as they are.
  if (opened.body.firstChild) return;
  const { life, body } = opened;
  const query = make('input', 'field');
  query.ariaLabel = t('pingle.wizard');
  const label = make('span', 'pingle-found');
  // Refers to list before its declaration, which works because it runs only on a later user
  // action.
  const add = () => {
    const [entry] = list.chosen;
    if (entry) introduce(app, entry);
  };
  const list = createList<DirectoryEntry>(
    {
      columns: [
        { label: () => t('pingle.nick'), width: 110, text: ({ nick }) => nick },
        { label: () => t('pingle.uin'), width: 60, text: ({ uin }) => uin },
        { label: () => t('pingle.city'), width: 90, text: ({ city }) => city },
        { label: () => t('pingle.interests'), width: 170, text: ({ interests = '' }) => interests },
      ],
      icon: () => 'pingle-online',
      onOpen: add,
    },
    life,
  );
  const search = () => {
    const result = app.search(directory, query.value);
    label.textContent = result.label;
    list.show(result.found);
  };
  query.addEventListener('input', search);
  query.addEventListener('keydown', (event) => {
    if (event.key !== 'ArrowDown' && event.key !== 'Enter') return;
    event.preventDefault();
    list.element.focus();
    // The first match is chosen only if nothing is, so moving from the field to the list keeps an
    // earlier choice.
    const [first] = app.search(directory, query.value).found;
    if (first && list.chosen.length === 0) list.choose([first]);
  });
  const close = pushButton(t('btn.close'), () => winManager.closeWindow(windowId), 'is-cancel');
  body.append(
    make(
      'div',
      'pingle-wizard',
      make('p', '', t('pingle.wizardText')),
      make('div', 'pingle-search', make('span', '', t('pingle.find')), query),
      list.element,
      make('div', 'pingle-wizard-end', label, pushButton(t('pingle.add'), add, 'is-default'), close),
    ),
  );
  // Fills the list and the label for the empty query, before anything is typed.
  search();
  query.focus();
}

function introduce(app: AppPingle, entry: DirectoryEntry): void {
  const tell = (message: string) =>
    winManager.openDialog({ title: t('pingle.wizard'), icon: 'pingle-online', message });
  // People are matched by uin, so two entries that share a nick can both be added.
  if (app.contacts.some(({ uin }) => uin === entry.uin)) {
    // Nicks pass through escape before entering any dialog message here; a new message with a nick
    // needs the same.
    tell(t('pingle.known', escape(entry.nick)));
    return;
  }
  winManager.openPromptDialog({
    title: t('pingle.wizard'),
    icon: 'pingle-online',
    message: t('pingle.authorise', escape(entry.nick)),
    value: t('pingle.authoriseText'),
    okText: t('pingle.add'),
    onOk: (text) => {
      // The timeout lets this handler return before the next dialog opens. When meet gives a falsy
      // result, nothing is told.
      if (app.meet(entry, text.trim())) setTimeout(() => tell(t('pingle.added', escape(entry.nick))));
    },
  });
}
