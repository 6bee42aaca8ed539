/*
 * Shows the rooms of the big chat as plain text lines and lets the user say something in them.
 * Rooms, nick and messages come from `window.lanternroomSite`, while the chosen room lives in
 * `browser.activeChatRoom`. A new line travels from the field through `saveChatRoomMessages` into
 * the store, and a refresh then renders the page from there.
 */
import './chat.css';
import { askFor, fieldText, takeEntry, timeOfDay } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { writeStored } from '#lib/stored.ts';
import type { ChatMessage } from '#shell/neighbours/lanternroom.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { loadSite, type Site } from '#shell/sites/registry.ts';
import type { AppVoyant } from '../browser.ts';

const baseUrl = siteAddress('chat');
export const chatMessagesKey = 'orvane_voyant_chat_messages';

/** Hands a room's messages to the chat site, which keeps them; without it they stay with the browser. */
export async function saveChatRoomMessages(room: string, messages: readonly ChatMessage[]): Promise<boolean> {
  // A failed load is logged and swallowed, so the fallback below still gets its turn.
  await loadSite('lanternroom').catch(console.error);
  const { lanternroomSite } = window;
  // The fallback keeps each room under its own key, such as `orvane_voyant_chat_messages_general`.
  return lanternroomSite?.saveRoomMessages
    ? lanternroomSite.saveRoomMessages(room, messages)
    : writeStored(`${chatMessagesKey}_${room}`, messages);
}

/**
 * Gives raw text such as `[12:05] <Ann → Bob> hi`; the angle brackets and the user's words still
 * need escaping by the caller.
 */
const lineOf = ({ nick, time, text, kind, to }: ChatMessage): string => {
  if (kind === 'system') return `[${time}] *** ${text}`;
  if (kind === 'action') return `[${time}] * ${nick} ${text}`;
  return `[${time}] <${nick}${to ? ` → ${to}` : ''}> ${text}`;
};

/** The rooms of the big chat as plain lines, for those whose modem takes a minute for each picture. */
export function chatSite(browser: AppVoyant): Site {
  return {
    baseUrl,
    renderSite(address) {
      const chat = window.lanternroomSite;
      const rooms = chat?.rooms ?? [];
      const wanted = readAddress(address).parameters.room;
      // Only the id of an existing room changes the choice; an unknown or absent parameter leaves
      // the active room as it was.
      if (rooms.some(({ id }) => id === wanted)) browser.activeChatRoom = wanted ?? 'general';
      const room = browser.activeChatRoom;
      const links = rooms.map(({ id, label }) =>
        id === room ? `<b>[${escape(label)}]</b>` : `<a data-url="${baseUrl}/?room=${id}">${escape(label)}</a>`,
      );
      // Takes the newest thirty messages and escapes each finished line, so that `<nick>` is shown
      // and not read as a tag.
      const lines = (chat?.getRoomMessages(room) ?? []).slice(-30).map((message) => escape(lineOf(message)));
      return (
        `<div class="chat98"><p>ЧАТ-98, облегчённый. Без картинок, без цветов, без причёски. Полная версия: ` +
        `<a data-url="${siteAddress('lanternroom', '/')}">Lanternroom</a></p><hr><p>${links.join(' | ')}</p><hr>` +
        `<pre>${lines.join('\n')}</pre><hr><form>&lt;${escape(chat?.selfNick ?? 'гость')}&gt; ` +
        '<input name="line" size="62" maxlength="400"> <button type="button" class="btn-chat98-say">Сказать</button></form>' +
        `<p><a data-url="${baseUrl}/?room=${escape(room)}">Обновить вручную</a>. Страница весит 2 КБ, и это предмет гордости.</p></div>`
      );
    },
    attachEvents(_window, container) {
      const say = async () => {
        // The limit repeats the `maxlength` of the input; change both together.
        const entry = takeEntry(
          { text: fieldText(container, '[name=line]') },
          { text: { limit: 400, required: true } },
        );
        const chat = window.lanternroomSite;
        // A missing entry sends the user back to the field. A missing chat ends the attempt
        // without a word, as there is no nick or history to build on.
        if (!entry) askFor(container, '[name=line]');
        if (!entry || !chat) return;
        // Fixed before the wait, so a change of room during saving cannot send the message
        // elsewhere.
        const room = browser.activeChatRoom;
        const message = { nick: chat.selfNick, time: timeOfDay(), text: entry.text };
        // The save takes the whole list with the new message at its end, and must finish before
        // the refresh reads it.
        await saveChatRoomMessages(room, [...chat.getRoomMessages(room), message]);
        // The user may have moved to another page during the save, which must not be redrawn for
        // this.
        if (browser.currentWin && browser.identifyPageKey(browser.currentUrl) === 'chat')
          browser.refresh(browser.currentWin);
        container.querySelector<HTMLInputElement>('[name=line]')?.focus();
      };
      onPress(container, '.btn-chat98-say', say);
      // Enter in the field submits the form without pressing the button.
      container.querySelector('form')?.addEventListener('submit', say);
    },
  };
}
