import './postvane.css';
import { escape } from '#lib/escape.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import { textMenu } from '#shell/desktop/text-menu.ts';
import { showInLanguage, t } from '#shell/texts.ts';
import { askBeforeLeaving } from '#shell/unsaved.ts';
import { newWindowId } from '#shell/window-id.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { openBook } from './address-book.ts';
import { addressOf, recipientsOf } from './addresses.ts';
import type { AppPostvane, Draft } from './postvane.ts';

/** A letter that is being written. */
export function openCompose(app: AppPostvane, start: Draft): WindowRecord {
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
  let draftId = start.id;
  const read = (): Draft => ({ id: draftId, to: to.value.trim(), subject: subject.value.trim(), body: text.value });
  const mark = () => JSON.stringify([to.value, subject.value, text.value]);
  let kept = mark();

  const keep = () => {
    draftId = app.saveDraft(read()).id;
    kept = mark();
  };
  const closeAnyway = () => {
    kept = mark();
    winManager.closeWindow(id);
  };
  const complain = (message: string) => {
    winManager.openDialog({ title: t('app.postvane'), icon: 'warning', message, parent: id });
  };
  /** The beginning of a name or address in the book is as good as the whole address. */
  const withAddress = (recipient: string) => {
    const wanted = recipient.toLowerCase();
    const known = recipient.includes('@')
      ? undefined
      : app.state.book.find(({ name, addr }) => [name, addr].some((text) => text.toLowerCase().startsWith(wanted)));
    return known ? `${known.name} <${known.addr}>` : recipient;
  };
  const send = () => {
    to.value = recipientsOf(to.value).map(withAddress).join('; ');
    const recipients = recipientsOf(to.value);
    const bad = recipients.find((recipient) => !/^[^\s@]+@[^\s@]+$/.test(addressOf(recipient)));
    if (recipients.length === 0) complain(t('postvane.noRecipient'));
    else if (bad !== undefined) complain(t('postvane.badRecipient', escape(bad)));
    else {
      void app.send(read());
      closeAnyway();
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

  askBeforeLeaving(opened.life, () => mark() !== kept);
  opened.beforeClose = () => {
    if (mark() === kept) return true;
    winManager.openDialog({
      title: t('app.postvane'),
      icon: 'warning',
      message: t('postvane.keepDraft'),
      parent: id,
      buttons: [
        {
          text: t('btn.yes'),
          primary: true,
          onClick: () => {
            keep();
            setTimeout(closeAnyway);
          },
        },
        { text: t('btn.no'), onClick: () => setTimeout(closeAnyway) },
        { text: t('btn.cancel'), isCancel: true },
      ],
    });
    return false;
  };
  opened.askBeforeShutdown = async () => {
    if (mark() !== kept) keep(); // An unfinished letter waits in Drafts.
    return true;
  };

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
    choose.tabIndex = -1;
    fields.replaceChildren(choose, to, make('span', '', `${t('postvane.subject')}:`), subject);
    showTitle();
  });
  subject.addEventListener('input', showTitle);
  const first = !to.value ? to : !subject.value ? subject : text;
  first.focus();
  text.setSelectionRange(0, 0);
  text.scrollTop = 0;
  return opened;
}
