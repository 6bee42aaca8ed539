/*
 * Builds the HTML of the directory, the meeting and the rules pages as strings. Each page function
 * reads the filters and choices kept on the site object and changes nothing itself. The ids,
 * classes and data attributes written here are what the site's attachEvents looks up afterwards,
 * so both sides have to be renamed together. Text typed by visitors is escaped on its way into the
 * markup.
 */
import { escape, escapeLines } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { neighbours } from './neighbours.ts';
import type { LanternroomSite } from './site.ts';
import { formatSmileys } from './smileys.ts';
import { arcs, axes, meetings, type Regular, regulars, rules } from './world.ts';

/**
 * The option equal to the chosen value is marked, which puts a filter back after the page is drawn
 * anew. The value goes into the attribute as it is, so ids must hold no quotes.
 */
const option = (value: string, label: string, chosen: string) =>
  `<option value="${value}"${value === chosen ? ' selected' : ''}>${escape(label)}</option>`;

/**
 * The button carries both a room and a nick: the site's handler for data-room opens that room and
 * makes this regular the one spoken to.
 */
function card(site: LanternroomSite, user: Regular): string {
  return (
    `<div class="lanternroom-card"><h2 style="color:${user.color}">${user.nick}</h2><p><b>${escape(user.name)}</b>, ` +
    `${escape(user.city)}<br><i>«${escape(user.status)}»</i></p><p>${escape(user.about)}</p><p>${webGif('eye')} ` +
    `<i>Говорят:</i> ${escape(user.rumour)}</p><p>История: «${arcs[user.arc]}». Чаще всего сидит в комнате ` +
    `«${escape(site.getRoom(user.room).label)}».</p><button type="button" data-room="${user.room}" data-nick="${user.nick}">` +
    'Подсесть и заговорить</button></div>'
  );
}

export function usersPage(site: LanternroomSite): string {
  // An empty search becomes '', which every string includes, so it hides nobody.
  const wanted = site.userSearch.trim().toLowerCase();
  // The three conditions must hold together. The search looks through nick, name, city and
  // description joined by spaces, without regard to case.
  const found = regulars.filter(
    (user) =>
      (site.userFilterRoom === 'all' || user.room === site.userFilterRoom) &&
      (site.userFilterArc === 'all' || user.arc === site.userFilterArc) &&
      `${user.nick} ${user.name} ${user.city} ${user.about}`.toLowerCase().includes(wanted),
  );
  // When the filters hide the selected regular, the first one found takes the card. With nobody
  // found this is undefined, and the page shows the empty-list line and no card.
  const shown = found.find(({ nick }) => nick === site.selectedUser) ?? found[0];
  const rows = found.map(
    ({ nick, city, status, color }) =>
      `<a href="#" data-card="${nick}"${nick === shown?.nick ? ' class="is-chosen"' : ''}><b style="color:${color}">${nick}</b> ` +
      `<small>${escape(city)}</small><br>${escape(status)}</a>`,
  );
  return (
    `<form class="lanternroom-filters"><select id="lanternroom-filter-room">${option('all', 'все комнаты', site.userFilterRoom)}` +
    `${site.rooms.map(({ id, label }) => option(id, label, site.userFilterRoom)).join('')}</select> ` +
    `<select id="lanternroom-filter-arc">${option('all', 'все истории', site.userFilterArc)}` +
    `${Object.entries(arcs)
      .map(([id, label]) => option(id, label, site.userFilterArc))
      .join(
        '',
      )}</select> <input id="lanternroom-filter-text" size="20" value="${escape(site.userSearch)}" placeholder="ник, имя, город"> ` +
    '<button type="button" class="lanternroom-filter-go">Найти</button></form>' +
    `<div class="lanternroom-directory"><div>${rows.join('') || '<p>Никого такого. Может быть, это вы?</p>'}</div>` +
    `${shown ? card(site, shown) : ''}</div>`
  );
}

export function zhurfixPage(site: LanternroomSite): string {
  // The lookup relies on zhurfixCity being a key of meetings; renderSite checks a city from the
  // address before storing it there.
  const meeting = meetings[site.zhurfixCity];
  const cities = Object.entries(meetings).map(
    ([id, { city }]) =>
      `<a data-url="${site.baseUrl}/zhurfix?city=${id}"${id === site.zhurfixCity ? ' class="is-chosen"' : ''}>${city}</a>`,
  );
  // Sign-ups of this city come first, newest at the top because addZhurfixRsvp puts each in front,
  // and the built-in guests follow.
  const guests = [...site.getZhurfixRsvps().filter(({ city }) => city === site.zhurfixCity), ...meeting.seeds];
  // The note is escaped before its smileys become pictures. The other way round, the markup of the
  // pictures would be escaped too and appear as text.
  const rows = guests.map(
    ({ nick, bring, note }) =>
      `<tr><td><b>${escape(nick)}</b></td><td>${escape(bring)}</td><td>${formatSmileys(escape(note))}</td></tr>`,
  );
  // The maxlength values match the cuts in addZhurfixRsvp (30, 80 and 300). The nick's placeholder
  // shows the name that is used if the field stays empty.
  return (
    `<div class="lanternroom-doors">${cities.join('')}</div><div class="lanternroom-sheet"><h2>Журфикс, ${meeting.city}</h2>` +
    `<p><b>Где:</b> ${meeting.place}<br><b>Когда:</b> ${meeting.time}<br><b>Как узнать своих:</b> ${meeting.sign}</p>` +
    `<table><tr><th>Кто</th><th>Что несёт</th><th>Слово</th></tr>${rows.join('')}</table><h3>Записаться</h3><form>` +
    `<p>Ник <input id="lanternroom-zhurfix-nick" size="16" maxlength="30" placeholder="${escape(site.selfNick)}"> ` +
    'Несу <input id="lanternroom-zhurfix-bring" size="30" maxlength="80" placeholder="термос с чаем"></p>' +
    '<p><textarea id="lanternroom-zhurfix-note" rows="3" cols="70" maxlength="300" placeholder="Пара слов, чтобы вас ждали"></textarea></p>' +
    '<button type="submit" class="lanternroom-zhurfix-send">Приду!</button></form></div>'
  );
}

export function worldPage(site: LanternroomSite): string {
  // 'all' is no axis of its own; it is put in front of the real ones and switches the filter below
  // off.
  const filters = [['all', 'Весь устав'], ...Object.entries(axes)].map(
    ([id, label]) =>
      `<a href="#" data-axis="${id}"${id === site.activeAxisFilter ? ' class="is-chosen"' : ''}>${label}</a>`,
  );
  // Each rule is a tuple of axis, rule and comment, so only its first element is compared.
  const shown = rules.filter(([axis]) => site.activeAxisFilter === 'all' || axis === site.activeAxisFilter);
  // Appeals arrive newest first. The stored room is an id, and getRoom turns it into a label,
  // falling back to the first room for an id it does not know.
  const appeals = site
    .getBanAppeals()
    .map(
      ({ nick, room, text, date, verdict }) =>
        `<div class="lanternroom-appeal"><b>${escape(nick)}</b>, ${escape(site.getRoom(room).label)}, ${escape(date)}<br>` +
        `${escapeLines(text)}<p><b>Admin_Tarkun:</b> ${escape(verdict)}</p></div>`,
    );
  return (
    `<div class="lanternroom-doors">${filters.join('')}</div><div class="lanternroom-sheet"><h2>Устав</h2><ol>` +
    `${shown.map(([, rule, comment]) => `<li><b>${rule}</b><br><i>${comment}</i></li>`).join('')}</ol>` +
    `<h2>${webGif('pc')} Архитектура</h2><p>Чат стоит на одном компьютере под столом. Компьютер зовут Фонарь. Программа ` +
    'написана за две ночи на языке, который Таркун просит не называть: ему ещё искать работу. Сообщение проходит так:</p>' +
    '<pre>  вы  --&gt;  модем  --&gt;  Фонарь  --&gt;  (Таркун читает)  --&gt;  модем  --&gt;  все\n' +
    '                         |\n                       кошка          (тёплое место, не переносить)</pre>' +
    `${neighbours}<h2>${webGif('lock')} Апелляции</h2><p>Вас забанили? Напишите, за что, по вашему мнению, и почему больше не надо.</p>` +
    `<form><p>Ник <input id="lanternroom-appeal-nick" size="16" maxlength="30"> Комната <select id="lanternroom-appeal-room">` +
    `${site.rooms.map(({ id, label }) => option(id, label, 'general')).join('')}</select></p>` +
    '<p><textarea id="lanternroom-appeal-text" rows="3" cols="70" maxlength="600"></textarea></p>' +
    `<button type="submit" class="lanternroom-appeal-send">Подать</button></form>${appeals.join('')}</div>`
  );
}
