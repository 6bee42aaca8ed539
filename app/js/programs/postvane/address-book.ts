/*
 * Shows the address book in a window and lets the user add, delete or pick contacts. The rows come
 * from `app.state.book`; adding and deleting both call `app.catchUp()` first, change that array,
 * and then run `show`, which redraws the list and saves. Picked contacts leave through `take`,
 * either to the `choose` callback or into a new letter.
 */
import './postvane.css';
import { escape } from '#lib/escape.ts';
import { createList } from '#shell/controls/create-list.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { yesOrNo } from '#shell/dialogs.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import type { AppPostvane } from './postvane.ts';
import type { Contact } from './types.ts';

const windowId = 'app_postvane_book';

/** The people one writes to. Given `choose`, it hands over those that were chosen for a letter. */
export function openBook(app: AppPostvane, choose?: (contacts: readonly Contact[]) => void, parent?: string): void {
  // The window id is fixed, so a book that is already open would keep the callback it was built
  // with. Closing it first gives the new `choose` a window of its own.
  if (choose) winManager.closeWindow(windowId);
  const opened = winManager.createWindow({
    id: windowId,
    title: t('postvane.book'),
    icon: 'tool-addresses',
    width: 400,
    height: 300,
    minWidth: 380,
    minHeight: 200,
    parent,
  });
  // Content in the body means that the book was open already; building it again would double the
  // list and the buttons.
  if (opened.body.firstChild) return;
  const { life, body } = opened;
  const close = () => winManager.closeWindow(windowId);
  const take = (contacts: readonly Contact[]) => {
    if (contacts.length === 0) return;
    close();
    if (choose) choose(contacts);
    else void app.compose({ to: contacts.map(({ name, addr }) => `${name} <${addr}>`).join('; ') });
  };
  const list = createList<Contact>(
    {
      multiple: true,
      columns: [
        { label: () => t('postvane.name'), width: 180, text: ({ name }) => name },
        { label: () => t('postvane.address'), width: 180, text: ({ addr }) => addr },
      ],
      icon: () => 'users',
      onOpen: (contact) => take([contact]),
    },
    life,
  );
  const show = () => {
    list.show(app.state.book);
    app.save();
  };
  const remove = () => {
    const chosen = list.chosen;
    if (!chosen[0]) return;
    winManager.openDialog({
      title: t('postvane.book'),
      icon: 'question',
      message: t('postvane.removeContact', escape(chosen.map(({ name }) => name).join(', '))),
      buttons: yesOrNo(() => {
        app.catchUp();
        // Contacts are compared by name and address, not as objects, so the match still holds if
        // the book was replaced while the dialog stood open. Equal entries go together.
        const isChosen = ({ name, addr }: Contact) => chosen.some((each) => each.name === name && each.addr === addr);
        app.state.book = app.state.book.filter((contact) => !isChosen(contact));
        show();
      }),
    });
  };
  const buttons = make('div', 'postvane-book-buttons');
  body.append(make('div', 'postvane-book', list.element, buttons));
  // The buttons and the first rows come only from this callback.
  showInLanguage(life, () => {
    winManager.setTitle(windowId, t('postvane.book'));
    buttons.replaceChildren(
      pushButton(t(choose ? 'postvane.choose' : 'postvane.writeTo'), () => take(list.chosen), 'is-default'),
      pushButton(t('postvane.newContact'), () => askContact(app, show)),
      pushButton(t('btn.delete'), remove),
      pushButton(t('btn.close'), close),
    );
    list.show(app.state.book);
  });
  list.element.focus();
}

/**
 * Nothing enters the book until OK passes the check. `onAdded` runs last, when the contact is in
 * the array, because it draws and saves what it finds there.
 */
function askContact(app: AppPostvane, onAdded: () => void): void {
  const id = 'postvane_contact';
  const name = make('input', 'field');
  const addr = make('input', 'field');
  name.ariaLabel = t('postvane.name');
  addr.ariaLabel = t('postvane.address');
  const close = () => winManager.closeWindow(id);
  const add = () => {
    // An empty name falls back to the address, so a row is never nameless. Lower case agrees with
    // what `addressOf` returns.
    const entry = { name: name.value.trim() || addr.value.trim(), addr: addr.value.trim().toLowerCase() };
    // One @ with something on both sides is enough: "a@b" passes, "a b@c" and "a@b;c" do not.
    // Brackets and semicolons are refused because they mark the bounds of addresses in a recipient
    // line.
    if (!/^[^\s@<>;]+@[^\s@<>;]+$/.test(entry.addr)) {
      window.soundSys?.playDing();
      addr.focus();
      return;
    }
    app.catchUp();
    app.state.book.push(entry);
    close();
    onAdded();
  };
  const fields = make('div', 'postvane-fields', `${t('postvane.name')}:`, name, `${t('postvane.address')}:`, addr);
  const buttons = make(
    'div',
    'dialog-buttons',
    pushButton(t('btn.ok'), add, 'is-default'),
    pushButton(t('btn.cancel'), close, 'is-cancel'),
  );
  const content = make('div', 'postvane-contact', fields, buttons);
  const title = t('postvane.newContact');
  winManager.createWindow({
    id,
    title,
    icon: 'users',
    width: 320,
    isDialog: true,
    resizable: false,
    content,
    parent: windowId,
  });
  name.focus();
}
