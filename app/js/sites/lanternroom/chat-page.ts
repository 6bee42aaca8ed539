import { options } from '#kits/sites/choices.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import type { ChatMessage } from '#shell/neighbours/lanternroom.ts';
import type { LanternroomSite } from './site.ts';
import { formatSmileys, smileyKeys } from './smileys.ts';
import { regulars } from './world.ts';

const colors: readonly [value: string, name: string][] = [
  ['#800080', 'сиреневый'],
  ['#a02020', 'вишнёвый'],
  ['#006040', 'бутылочный'],
  ['#204090', 'чернильный'],
  ['#805000', 'чайный'],
  ['#303030', 'скромный'],
];

const safeColor = (color: string | undefined) => (/^#[0-9a-f]{6}$/i.test(color ?? '') ? color : '#303030');

function lineOf(message: ChatMessage, self: string): string {
  const { nick, time, text, kind, to, color } = message;
  const isPrivate = kind === 'whisper' && nick !== self && to !== self;
  if (isPrivate) return `<p class="is-system">${escape(nick)} шепчет что-то ${escape(to)}</p>`;
  const said = formatSmileys(escape(text));
  const stamp = `<small>${escape(time)}</small> `;
  if (kind === 'system' || !nick) return `<p class="is-system">${stamp}${said}</p>`;
  const name = `<b style="color:${safeColor(color)}">${escape(nick)}</b>`;
  if (kind === 'action') return `<p class="is-action">${stamp}${name} ${said}</p>`;
  const target = to ? ` <i>${kind === 'whisper' ? 'на ухо' : 'для'} ${escape(to)}</i>` : '';
  const forSelf = to === self ? ' class="is-for-self"' : '';
  return `<p${forSelf}>${stamp}${name}${target}: <span style="color:${safeColor(color)}">${said}</span></p>`;
}

/** The lines of the open room. */
export const chatLog = (site: LanternroomSite): string =>
  site
    .getRoomMessages(site.activeRoom)
    .map((message) => lineOf(message, site.selfNick))
    .join('');

/** Whoever belongs to the room or has spoken in it, and some who are always about. */
function present(site: LanternroomSite, room: string) {
  const speakers = new Set(site.getRoomMessages(room).map(({ nick }) => nick));
  return regulars.filter(
    ({ nick, room: own }, index) =>
      own === room || speakers.has(nick) || (index + room.length) % 3 === 0 || nick === 'Kitten98',
  );
}

/** The list beside the lines of the open room. */
export const chatPeople = (site: LanternroomSite): string =>
  present(site, site.activeRoom)
    .map(
      ({ nick, status, color }) =>
        `<a href="#" data-address="${nick}" title="${escape(status)}"${nick === site.targetUser ? ' class="is-chosen"' : ''} ` +
        `style="color:${color}">${nick}</a>`,
    )
    .join('');

export function chatPage(site: LanternroomSite): string {
  const room = site.getRoom(site.activeRoom);
  const doors = site.rooms.map(
    ({ id, label }) =>
      `<a href="#" data-room="${id}"${site.unheard[id] ? ` data-unheard="${site.unheard[id]}"` : ''}${id === room.id ? ' class="is-chosen"' : ''}>${escape(label)}</a>`,
  );
  const checked = (isOn: boolean) => (isOn ? ' checked' : '');
  const passport = site.showRoomPassport
    ? `<div class="lanternroom-passport"><b>${escape(room.label)}.</b> ${escape(room.about)} Хозяин комнаты: ${room.host}.</div>`
    : '';
  return (
    `<div class="lanternroom-doors">${doors.join('')}<a href="#" class="lanternroom-passport-toggle">` +
    `${site.showRoomPassport ? 'спрятать табличку' : 'табличка на двери'}</a></div>${passport}` +
    '<div class="lanternroom-chat"><div class="lanternroom-log"></div><div class="lanternroom-people"><b>Здесь сейчас:</b>' +
    `<div>${chatPeople(site)}</div><span>${escape(site.selfNick)} (вы)<br><small>${escape(site.selfStatus)}</small></span></div></div>` +
    '<form class="lanternroom-form"><div>' +
    `${site.targetUser ? `<i>для ${escape(site.targetUser)}:</i>` : ''}<input class="lanternroom-line" maxlength="400">` +
    '<button type="submit" class="lanternroom-send is-default">Сказать</button></div><div>' +
    smileyKeys
      .map(([written, picture]) => `<a href="#" data-smiley="${written}" title="${written}">${webGif(picture)}</a>`)
      .join('') +
    `<label class="checkbox"><input type="checkbox" name="whisperMode"${checked(site.whisperMode)}>шёпотом</label>` +
    `<label class="checkbox"><input type="checkbox" name="actionMode"${checked(site.actionMode)}>действие</label>` +
    `<span class="lanternroom-self">Ник <input name="nick" size="12" maxlength="20" value="${escape(site.selfNick)}"> ` +
    `<select name="color">${options(colors, site.selfColor)}</select> <input name="status" size="12" maxlength="40" value="${escape(site.selfStatus)}"> ` +
    '<button type="button" class="lanternroom-self-save">Переодеться</button></span></div></form>'
  );
}
