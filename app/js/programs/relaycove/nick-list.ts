/*
 * Builds the clickable column of nicks beside a channel and turns pointer events on it into calls
 * on the client. The handlers sit on the container, so rows can be replaced freely without binding
 * anything again. The chosen nick lives in `app.selectedNick`, not here, which lets `show` mark
 * the same row again after a rebuild. The caller places `element` and calls `show` when the tab or
 * its nicks change.
 */
import { make } from '#lib/make.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { t } from '#shell/texts.ts';
import { type AppRelaycove, bare } from './relaycove.ts';

interface NickList {
  element: HTMLElement;
  /** Those who are on the channel in front; without anybody there is no list. */
  show(): void;
}

export function createNickList(app: AppRelaycove, onMention: (nick: string) => void): NickList {
  const element = make('div', 'relaycove-nicks sunken');
  const menuOf = (nick: string): MenuItem[] => [
    { label: t('relaycove.private'), bold: true, action: () => app.openPrivate(nick) },
    { label: t('relaycove.mention'), action: () => onMention(nick) },
    { label: t('relaycove.whois'), action: () => app.whoisNick(nick) },
  ];
  // Rows hold only text, so the target is either a row or the container itself. Pressing the empty
  // space below the rows finds no `data-nick` and clears the choice.
  element.addEventListener('pointerdown', (event) => {
    app.selectedNick = (event.target as HTMLElement).dataset.nick ?? null;
    for (const row of element.children) row.classList.toggle('is-chosen', row === event.target);
  });
  element.addEventListener('dblclick', () => app.selectedNick && app.openPrivate(app.selectedNick));
  element.addEventListener('contextmenu', (event) => {
    event.preventDefault();
    const { nick } = (event.target as HTMLElement).dataset;
    if (nick) window.contextMenu?.show(event.clientX, event.clientY, menuOf(nick));
  });

  const rowFor = (nick: string) => {
    const row = make('div', '', nick);
    row.dataset.nick = bare(nick);
    row.classList.toggle('is-chosen', app.selectedNick === bare(nick));
    row.classList.toggle('is-operator', nick.startsWith('@'));
    return row;
  };
  const show = () => {
    // For the status tab and private talks the client returns undefined, which becomes an empty
    // list and hides the element.
    const listed = app.getFormattedNickInChannel(app.tabs[app.activeTab]) ?? [];
    element.hidden = listed.length === 0;
    element.replaceChildren(...listed.map(rowFor));
  };
  return { element, show };
}
