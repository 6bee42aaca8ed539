/*
 * Renders a searchable directory of subscribers beside a legend of statuses and some rules of
 * manners. The page keeps no state of its own: the search text lives in the address, under the
 * parameter who. Searching therefore means navigating to a new address, from which the page is
 * rendered again with the matching rows. The buttons carry data-pingle attributes, and the event
 * code finds them by these once the markup is in the container.
 */
import './pingle.css';
import { fieldText } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { webGif } from '#shell/icons.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { webRing } from '#shell/sites/web-ring.ts';

const baseUrl = siteAddress('pingle');

type Status = readonly [label: string, colour: string, meaning: string];

/**
 * The keys are what the subscriber rows hold in their fourth place, and their order here is the
 * order of the legend on the page.
 */
const statuses: Record<string, Status> = {
  online: ['Online', '#008800', 'Человек у компьютера. Это ещё не значит, что он хочет говорить с вами.'],
  away: ['Away', '#b36b00', 'Ушёл пить чай. Если чай длится вторые сутки, позвоните.'],
  dnd: ['DND', '#cc0000', 'Не беспокоить: работает, играет или поссорился. Беспокоят обычно именно его.'],
  na: ['N/A', '#666666', 'Забыл выключить программу и уехал на дачу.'],
  offline: ['Offline', '#777777', 'Мама звонит тёте Вале.'],
};

/** The coloured pill of a status; one that nobody knows counts as online. */
function statusBadge(status: string): string {
  const [label, colour] = ownValue(statuses, status) || statuses.online!;
  return (
    `<span class="pinglesite-status-pill" style="color:${colour};border-color:${colour}">` +
    `<span class="pinglesite-dot" style="background:${colour}"></span>${label}</span>`
  );
}

const subscribers: readonly [uin: string, nick: string, city: string, status: string, about: string][] = [
  ['100004', 'Sonar', 'Мурманск', 'online', 'Четвёртый номер в сети. Первые три ушли в отпуск.'],
  ['311017', 'Murka_v_shoke', 'Тверь', 'away', 'Коты, мулине, системное администрирование'],
  ['404404', 'NotFound', 'не указан', 'offline', 'Ищет себя'],
  ['512512', 'DimaWeb', 'Москва', 'online', 'Вебмастер. Делаю страницы, качаю 3D-малыша'],
  ['640480', 'Vesa_Vesna', 'Казань', 'dnd', 'Рисует иконки. Просит не присылать ей иконки'],
  ['749211', 'Alexey_97', 'Москва', 'na', 'Не Alexey_98! Прошу не путать'],
  ['800600', 'Polkovnik', 'Самара', 'online', 'Танки, рассада, преферанс'],
  ['911911', 'Petya_Skoraya', 'Пермь', 'dnd', 'На смене. Если срочно, звоните 03'],
  ['999999', 'Goldie', 'Одесса', 'away', 'Номер не продаю. И не меняю на видеокарту. И на две'],
];

const manners = [
  'Не спрашивайте «ты тут?». Если он тут, он не скажет.',
  'Тридцать «ау» подряд не ускоряют ответ. Проверено на вашем соседе по списку.',
  'Смайлик в конце извиняет любую фразу, кроме «твой диск отформатирован :)».',
  'Номер из шести цифр не делает человека умнее. Но он об этом не знает.',
  'Спокойной ночи говорят один раз. Потом действительно идут спать.',
];

function renderPinglePortal(address: string): string {
  const query = (readAddress(address).parameters.who ?? '').trim();
  // Looks in all five texts of a row, the status key included, and ignores case: "dnd" finds two
  // people, while "n/a" finds nobody, because the label is not searched. An empty query is part of
  // any string, so the bare address lists everybody.
  const found = subscribers.filter((subscriber) =>
    subscriber.some((text) => text.toLowerCase().includes(query.toLowerCase())),
  );
  const rows = found.map(
    ([uin, nick, city, status, about]) =>
      `<tr><td>#${uin}</td><td><b>${escape(nick)}</b><br><small>${escape(about)}</small></td><td>${escape(city)}</td>` +
      `<td>${statusBadge(status)}</td></tr>`,
  );
  // The query comes from the address, where the maxlength of the field does not hold, and it is
  // put into the markup twice. Both times it has to pass through escape, or a quote in it would
  // end the value attribute early.
  return (
    '<div class="pinglesite ring-site"><div class="pinglesite-head"><div class="pinglesite-sonar"></div><div>' +
    '<h1>Pingle</h1><p>Стукните в батарею. Только батарея теперь во всём мире.</p></div>' +
    '<button type="button" class="is-default" data-pingle="open">Запустить Pingle 98a</button></div>' +
    '<div class="pinglesite-columns"><div><h2>Белая книга</h2><form class="pinglesite-search">' +
    `<input name="who" maxlength="40" value="${escape(query)}" placeholder="ник, номер, город или увлечение">` +
    `<button type="button" data-pingle="search">Искать</button></form><table>${rows.join('')}</table>` +
    `${rows.length === 0 ? `<p>Абонента «${escape(query)}» нет. Может быть, он только собирается родиться.</p>` : ''}</div>` +
    `<div><h2>Что значит статус</h2>${Object.entries(statuses)
      .map(([status, [, , meaning]]) => `<p>${statusBadge(status)} ${meaning}</p>`)
      .join(
        '',
      )}<h2>${webGif('chat')} Хороший тон</h2><ol>${manners.map((each) => `<li>${each}</li>`).join('')}</ol></div></div>` +
    `<p class="pinglesite-foot">Сейчас в сети 61 204 человека, и каждый пишет «ты тут?»</p>${webRing(baseUrl)}</div>`
  );
}

export const pingleSite: Site = {
  baseUrl,
  renderSite: renderPinglePortal,
  attachEvents(shownIn, container, browser) {
    const search = () => {
      const who = (fieldText(container, '[name=who]') ?? '').trim();
      // An empty field leads to the plain address without a parameter. Encoding keeps signs such
      // as & or # inside the query: "a&b" becomes ?who=a%26b.
      browser?.navigate(shownIn, `${baseUrl}/${who && `?who=${encodeURIComponent(who)}`}`);
    };
    onPress(container, '[data-pingle=search]', search);
    // The search button is of type button and does not submit the form, but Enter in its only text
    // field does, so both ways need the same handler.
    container.querySelector('.pinglesite-search')?.addEventListener('submit', search);
    // Sound and messenger are both optional here; without them the press simply does nothing.
    onPress(container, '[data-pingle=open]', () => {
      window.soundSys?.playClick();
      window.appPingle?.open?.();
    });
  },
};
