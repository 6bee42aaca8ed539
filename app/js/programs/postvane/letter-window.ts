/*
 * Shows a single letter in its own window, with a toolbar, headers and a text in which links work.
 * Opening it also tells the app that the letter was looked at and redraws the main view, if there
 * is one.
 */
import './postvane.css';
import { escape } from '#lib/escape.ts';
import { createToolbar } from '#shell/controls/create-toolbar.ts';
import { make } from '#shell/controls/make.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { serveLinks, withLinks } from './mail-links.ts';
import type { AppPostvane } from './postvane.ts';
import { dateText } from './state.ts';
import type { Mail } from './types.ts';

/** One letter in a window of its own. */
export function openLetter(app: AppPostvane, mail: Mail): void {
  // The id comes from the letter, so opening the same one again leads to the same window.
  const id = `app_postvane_letter_${mail.id}`;
  const opened = winManager.createWindow({
    id,
    title: mail.subject,
    icon: 'mail',
    width: 520,
    height: 380,
    minWidth: 300,
    minHeight: 200,
  });
  // The window was open already and has its content.
  if (opened.body.firstChild) return;
  const onThis = (act: () => unknown) => () => {
    // Replying and forwarding take no letter as an argument, and the selection may have moved
    // since this window opened, so it is set back first.
    app.selected = mail.id;
    act();
  };
  const tools = createToolbar(
    {
      buttons: [
        { icon: 'tool-reply', label: () => t('postvane.reply'), action: onThis(() => app.reply()) },
        { icon: 'tool-reply-all', label: () => t('postvane.replyAll'), action: onThis(() => app.reply(true)) },
        { icon: 'tool-mail-forward', label: () => t('postvane.forward'), action: onThis(() => app.forward()) },
        {
          icon: 'tool-delete',
          label: () => t('postvane.delete'),
          action: () => {
            // Deleting is handed the letter itself and needs no selection.
            app.delete([mail]);
            winManager.closeWindow(id);
          },
        },
      ],
    },
    opened.life,
  );
  const headers = make('div', 'postvane-headers');
  const row = (label: string, markup: string) => `<div><b>${label}</b> ${markup}</div>`;
  // The rows are set as markup, so the date and subject are escaped, while `withLinks` supplies
  // markup for the addresses.
  headers.innerHTML =
    row(`${t('postvane.from')}:`, withLinks(mail.from)) +
    row(`${t('postvane.written')}:`, escape(dateText(new Date(mail.ts)))) +
    row(`${t('postvane.to')}:`, withLinks(mail.to)) +
    row(`${t('postvane.subject')}:`, escape(mail.subject));
  const text = make('div', 'postvane-text sunken');
  text.innerHTML = withLinks(mail.body);
  const content = make('div', 'postvane', tools.element, headers, text);
  serveLinks(content, (address) => void app.composeTo(address));
  opened.body.append(content);
  // A plain div takes focus only with a tab index, and only once it is in the page, hence the
  // order here.
  text.tabIndex = 0;
  text.role = 'document';
  text.ariaLabel = mail.subject;
  text.focus(); // The arrows scroll it.
  app.lookAt(mail);
  app.view?.redraw();
}
