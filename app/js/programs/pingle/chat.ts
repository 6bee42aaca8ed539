import './pingle.css';
import { escape } from '#lib/escape.ts';
import { pushButton } from '#shell/controls/form.ts';
import { make, picture } from '#shell/controls/make.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { paths, vfs } from '#shell/files.ts';
import type { PingleContact, PingleMessage } from '#shell/neighbours/pingle.ts';
import { inLanguage, showInLanguage, t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { openDetails } from './details.ts';
import { inOwnLanguage } from './english.ts';
import type { AppPingle } from './pingle.ts';
import { iconOfStatus, type Status, statuses } from './statuses.ts';

/** Lines that stand there already are left alone: whoever hears the screen is told of those that come. */
function lineShower(history: HTMLElement): (lines: readonly string[]) => void {
  let shown: readonly string[] = [];
  return (lines) => {
    const forgotten = Math.max(0, shown.indexOf(lines[0] ?? '')); // A long talk loses its beginning.
    for (let count = 0; count < forgotten; count++) history.firstChild?.remove();
    const before = shown.slice(forgotten);
    const changed = before.findIndex((line, index) => line !== lines[index]);
    const same = changed === -1 ? before.length : changed;
    while (history.childNodes.length > same) history.lastChild?.remove();
    history.insertAdjacentHTML('beforeend', lines.slice(same).join(''));
    shown = lines;
  };
}

/** The window in which one talks with a contact. */
export function openChat(app: AppPingle, contact: PingleContact): void {
  const id = `app_pingle_chat_${contact.id}`;
  const opened = winManager.createWindow({
    id,
    title: `${contact.nick} - Pingle`,
    icon: 'pingle-online',
    width: 400,
    height: 410,
    minWidth: 300,
    minHeight: 220,
  });
  app.markSeen(contact);
  if (opened.body.firstChild) return;
  const { life, body } = opened;
  app.chatWindows[contact.id] = opened;
  life.onEnd(() => delete app.chatWindows[contact.id]);

  const history = make('div', 'pingle-history sunken');
  history.id = `pingle-history-${contact.id}`;
  history.role = 'log';
  const showLines = lineShower(history);
  const presence = make('div', 'pingle-presence');
  const entry = make('textarea', 'pingle-entry');
  entry.maxLength = 1000;
  entry.value = app.draftTo(contact.id);
  const keep = () => app.keepDraft(contact.id, entry.value);
  entry.addEventListener('input', keep);
  const buttons = make('div', 'pingle-buttons');

  const current = () => app.contact(contact.id) ?? contact;
  const lineOf = ({ sender, time, text }: PingleMessage) => {
    if (sender === 'file') return `<div class="is-note">${escape(text)}</div>`;
    const isTheirs = sender === 'them';
    const nick = isTheirs ? current().nick : app.profile.nick;
    const name = `<b class="${isTheirs ? 'is-theirs' : 'is-own'}">${escape(nick)}</b> <i>${escape(time)}</i>`;
    return `<div>${name}<br>${app.formatMessageText(inOwnLanguage(text))}</div>`;
  };
  const show = () => {
    const { messages, nick, status, statusNote } = current();
    const off = app.isOnline ? [] : [`<div class="is-note">${escape(t('pingle.youAreOff'))}</div>`];
    showLines([...messages.map(lineOf), ...off]);
    history.scrollTop = history.scrollHeight;
    const state = inLanguage(statuses[status as Status] ?? statuses.online);
    const isTyping = app.typing.has(contact.id);
    const words = isTyping ? t('pingle.typing', nick) : [state, inOwnLanguage(statusNote)].filter(Boolean).join(': ');
    presence.replaceChildren(picture(iconOfStatus(status)), make('span', '', words));
    app.markSeen(current());
  };
  const send = () => {
    const text = entry.value.trim();
    if (text && app.send(current(), text)) {
      entry.value = '';
      keep();
    } else if (text) window.soundSys?.playDing();
    entry.focus();
  };
  const sendFile = () =>
    fileDialog.show({
      mode: 'open',
      path: paths.documents,
      filters: [allFiles()],
      parent: id,
      onOk: (path, name) => {
        const text = vfs.readFile(path, name);
        if (text !== null) app.sendFile(current(), name, text);
      },
    });
  const saveLog = () => {
    const { nick, messages } = current();
    const lines = messages.map(({ sender, time, text }) =>
      sender === 'file'
        ? `[${time}] * ${text}`
        : `[${time}] ${sender === 'them' ? nick : app.profile.nick}: ${inOwnLanguage(text)}`,
    );
    fileDialog.show({
      mode: 'save',
      path: paths.documents,
      fileName: `${nick}.log`,
      filters: [allFiles()],
      parent: id,
      onOk: (path, name) => void vfs.writeFile(path, name, `${lines.join('\n')}\n`),
    });
  };

  history.addEventListener('pingle-changed', show);
  history.addEventListener('click', (event) => {
    const address = (event.target as Element).closest<HTMLElement>('.pingle-chat-link')?.dataset.url;
    if (address) window.appVoyant?.open?.(address);
  });
  entry.addEventListener('keydown', (event) => {
    if (event.key !== 'Enter' || event.shiftKey) return;
    event.preventDefault();
    send();
  });
  body.append(make('div', 'pingle-chat', presence, history, entry, buttons));
  showInLanguage(life, () => {
    const info = pushButton(t('pingle.info'), () => openDetails(current()));
    const file = pushButton(t('pingle.sendFile'), sendFile);
    const log = pushButton(t('pingle.saveHistory'), saveLog);
    history.ariaLabel = `${contact.nick} - Pingle`;
    entry.ariaLabel = t('pingle.message');
    buttons.replaceChildren(info, file, log, pushButton(t('pingle.send'), send, 'is-default'));
    show();
  });
  entry.focus();
}
