/*
 * Opens a window for writing a letter and takes it to Drafts or to the mail. The three fields hold
 * the letter itself: `read` makes a draft of them, and `mark` makes a snapshot that is compared
 * with `kept` to see whether anything would be lost on closing. Saving and sending both renew
 * `kept` when they succeed. Recipients can be typed, completed from the address book, or chosen in
 * its window.
 */
import './postvane.css';
import { escape } from '#lib/escape.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { textMenu } from '#shell/desktop/text-menu.ts';
import { askBeforeLoss } from '#shell/dialogs.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { openBook } from './address-book.ts';
import { addressOf, recipientsOf } from './addresses.ts';
import type { AppPostvane, Draft } from './postvane.ts';
import type { Contact } from './types.ts';

/** The beginning of a name or address in the book is as good as the whole address. */
function withAddress(recipient: string, book: readonly Contact[]): string {
  const wanted = recipient.toLowerCase();
  const known = recipient.includes('@')
    ? undefined
    : book.find(({ name, addr }) => [name, addr].some((text) => text.toLowerCase().startsWith(wanted)));
  return known ? `${known.name} <${known.addr}>` : recipient;
}

/** A letter that is being written. */
export function openCompose(app: AppPostvane, start: Draft): WindowRecord {
  // Each letter gets a new id, so several can be written side by side.
  const id = newWindowId('app_postvane_compose_');
  const opened = winManager.createWindow({
    id,
    title: t('postvane.compose'),
    icon: 'tool-mail-new',
    width: 540,
    height: 400,
    minWidth: 340,
    minHeight: 240,
  });
  const { life, body } = opened;
  const to = make('input', 'field');
  const subject = make('input', 'field');
  const text = make('textarea', 'postvane-letter');
  Object.assign(to, { value: start.to, spellcheck: false });
  subject.value = start.subject;
  text.value = start.body;
  text.spellcheck = false;
  // Takes the id of the stored draft after the first save, so that the next save names the same
  // draft and does not start another.
  let draftId = start.id;
  const read = (): Draft => ({ id: draftId, to: to.value.trim(), subject: subject.value.trim(), body: text.value });
  // JSON keeps the bounds between the fields: "ab" and "c" differ from "a" and "bc". The values
  // are untrimmed, so even an added space counts as a change.
  const mark = () => JSON.stringify([to.value, subject.value, text.value]);
  let kept = mark();

  const complain = (message: string) => {
    winManager.openDialog({ title: t('app.postvane'), icon: 'warning', message, parent: id });
  };
  /** Answers whether the letter waits in Drafts now. */
  const keep = (): boolean => {
    // If there is no room, `kept` stays as it was and the letter still counts as unsaved;
    // `askBeforeLoss` gets false from its `save`.
    const draft = app.saveDraft(read());
    if (draft) {
      draftId = draft.id;
      kept = mark();
    } else complain(t('postvane.noRoom'));
    return draft !== undefined;
  };
  // Sending is asynchronous, and a second Ctrl+Enter during the wait would send the letter twice.
  let isSending = false;
  const send = async () => {
    if (isSending) return;
    // The completed addresses are written back into the field, so the user sees whom a shortened
    // name was taken for, and the checks below read the same text that is sent.
    to.value = recipientsOf(to.value)
      .map((recipient) => withAddress(recipient, app.state.book))
      .join('; ');
    const recipients = recipientsOf(to.value);
    // Only the bare address is tested. "Катя" without a match in the book has no @ and is named in
    // the complaint.
    const bad = recipients.find((recipient) => !/^[^\s@]+@[^\s@]+$/.test(addressOf(recipient)));
    if (recipients.length === 0) complain(t('postvane.noRecipient'));
    else if (bad !== undefined) complain(t('postvane.badRecipient', escape(bad)));
    else {
      isSending = true;
      const isSent = await app.send(read());
      // Released before the result is looked at, so a failed attempt can be repeated.
      isSending = false;
      if (!isSent) {
        complain(t('postvane.noRoom'));
        return;
      }
      // Without this the closing window would still count as unsaved and ask about a draft of a
      // letter already sent.
      kept = mark();
      winManager.closeWindow(id);
    }
  };
  const chooseRecipients = () =>
    openBook(
      app,
      (contacts) => {
        const chosen = contacts.map(({ name, addr }) => `${name} <${addr}>`);
        to.value = [...recipientsOf(to.value), ...chosen].join('; ');
        to.focus();
      },
      id,
    );

  askBeforeLoss(opened, {
    isUnsaved: () => mark() !== kept,
    title: () => t('app.postvane'),
    question: () => t('postvane.keepDraft'),
    save: keep,
  });

  /** Where the caret was last, so that the menu knows what to cut and to paste. */
  let field: HTMLInputElement | HTMLTextAreaElement = text;
  for (const each of [to, subject, text]) {
    each.addEventListener('focus', () => {
      field = each;
    });
  }
  const menus = menuBar(
    {
      shortcuts: true,
      menus: () => [
        {
          label: t('menu.file'),
          items: [
            { label: t('postvane.send'), shortcut: 'Ctrl+Enter', action: send },
            { label: t('postvane.saveDraft'), shortcut: 'Ctrl+S', action: keep },
            { separator: true },
            { label: t('btn.close'), action: () => winManager.closeWindow(id) },
          ],
        },
        { label: t('menu.edit'), items: () => textMenu(field) },
      ],
    },
    life,
  );
  const tools = createToolbar(
    {
      large: true,
      buttons: [
        { icon: 'tool-send', label: () => t('postvane.send'), action: send },
        { separator: true },
        { icon: 'tool-save', label: () => t('postvane.drafts'), tooltip: () => t('postvane.saveDraft'), action: keep },
        { icon: 'tool-addresses', label: () => t('postvane.addresses'), action: chooseRecipients },
      ],
    },
    life,
  );
  const fields = make('div', 'postvane-fields');
  body.append(make('div', 'postvane', menus.element, tools.element, fields, text));
  const showTitle = () => winManager.setTitle(id, subject.value.trim() || t('postvane.compose'));
  showInLanguage(life, () => {
    const choose = pushButton(`${t('postvane.to')}:`, chooseRecipients, 'win-btn-sm');
    // Tab then goes from field to field without stopping at the button.
    choose.tabIndex = -1;
    // Only the button and the label are made anew; both inputs are the same elements as before, so
    // what was typed survives a change of language.
    fields.replaceChildren(choose, to, make('span', '', `${t('postvane.subject')}:`), subject);
    to.ariaLabel = t('postvane.to');
    subject.ariaLabel = t('postvane.subject');
    text.ariaLabel = t('postvane.message');
    showTitle();
  });
  subject.addEventListener('input', showTitle);
  // Starts at the first empty field; a reply, with recipient and subject filled in, starts in the
  // text.
  const first = !to.value ? to : !subject.value ? subject : text;
  first.focus();
  // Puts the caret before any text the letter began with, such as a quotation.
  text.setSelectionRange(0, 0);
  text.scrollTop = 0;
  return opened;
}
