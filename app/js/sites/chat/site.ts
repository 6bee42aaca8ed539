/*
 * Draws the rooms of another site as lines of text, and sends the visitor's own line back to it.
 * Rooms, messages and nick are read from window.lanternroomSite at each drawing, and nothing is
 * copied here. The chosen room lives on the browser as activeChatRoom: drawing sets it, and
 * speaking uses it.
 */
import './chat.css';
import { askFor, fieldText } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import type { ChatMessage } from '#shell/neighbours/lanternroom.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { pageLife, showAgainAsTyped } from '#shell/sites/showing.ts';

const baseUrl = siteAddress('chat');

/**
 * A system line leaves out the nick, an action has one star, and speech puts the nick in angle
 * brackets, with an arrow when it is meant for somebody.
 */
const lineOf = ({ nick, time, text, kind, to }: ChatMessage): string => {
  if (kind === 'system') return `[${time}] *** ${text}`;
  if (kind === 'action') return `[${time}] * ${nick} ${text}`;
  return `[${time}] <${nick}${to ? ` → ${to}` : ''}> ${text}`;
};

/** The rooms of the big chat as plain lines, for those whose modem takes a minute for each picture. */
export const chatSite: Site = {
  baseUrl,
  renderSite(address, browser) {
    const chat = window.lanternroomSite;
    const rooms = chat?.rooms ?? [];
    const wanted = readAddress(address).parameters.room ?? browser?.activeChatRoom;
    // A room that is not in the list, or none at all, becomes 'general'.
    const room = rooms.some(({ id }) => id === wanted) ? (wanted ?? '') : 'general';
    if (browser) browser.activeChatRoom = room;
    const links = rooms.map(({ id, label }) =>
      id === room ? `<b>[${escape(label)}]</b>` : `<a data-url="${baseUrl}/?room=${id}">${escape(label)}</a>`,
    );
    // The whole line is escaped after it is put together, since the brackets around the nick would
    // otherwise be read as a tag.
    const lines = (chat?.getRoomMessages(room) ?? []).slice(-30).map((message) => escape(lineOf(message)));
    return (
      `<div class="chat98"><p>ЧАТ-98, облегчённый. Без картинок, без цветов, без причёски. Полная версия: ` +
      `<a data-url="${siteAddress('lanternroom', '/')}">Lanternroom</a></p><hr><p>${links.join(' | ')}</p><hr>` +
      `<pre>${lines.join('\n')}</pre><hr><form>&lt;${escape(chat?.selfNick ?? 'гость')}&gt; ` +
      '<input name="line" size="62" maxlength="400"> <button type="button" class="btn-chat98-say">Сказать</button></form>' +
      `<p><a href="#" class="chat98-refresh">Обновить вручную</a>. Страница весит 2 КБ, и это предмет гордости.</p></div>`
    );
  },
  attachEvents(shownIn, container, browser) {
    const say = () => {
      // Without a browser or the big chat the result is undefined, which counts as not spoken,
      // just like a refused line.
      if (
        !browser ||
        !window.lanternroomSite?.speak(browser.activeChatRoom, fieldText(container, '[name=line]') ?? '')
      ) {
        askFor(container, '[name=line]');
        return;
      }
      browser.refresh(shownIn);
      container.querySelector<HTMLInputElement>('[name=line]')?.focus();
    };
    onPress(container, '.btn-chat98-say', say);
    onPress(container, '.chat98-refresh', () => showAgainAsTyped(chatSite, { window: shownIn, container, browser }));
    pageLife(container).every(14_000, () => window.lanternroomSite?.talkOn()); // It is read by hand, and goes on by itself.
    container.querySelector('form')?.addEventListener('submit', say);
  },
};
