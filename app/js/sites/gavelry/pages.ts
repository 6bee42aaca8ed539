/*
 * Builds the auction's HTML as strings, touching neither the document nor the auction's state.
 * Callers hand over a lot view and a time already put into words; lotRow and lotState turn these
 * into fragments, lotTable and lotPage join fragments, and page sets the result in the common
 * frame. Data attributes tie the markup to the running page: data-gavelry names a button's action,
 * data-stamp tells whether a fragment is out of date, and data-left marks a clock. Lot titles,
 * cities and sellers' names are escaped here, while arguments meant as ready markup go in as they
 * are.
 */
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { type LotView, reader, stepOf } from './auction.ts';
import { categories, type LotKind } from './lots.ts';
import { roubles } from './receipt.ts';
import { news, rules } from './texts.ts';

const address = (path: string) => siteAddress('gavelry', path);
/**
 * Both text and extra go in as markup, so plain text has to be escaped by the caller, as lotRow
 * does with titles. An extra attribute brings its own leading space, because it follows the
 * closing quote directly.
 */
export const link = (path: string, text: string, extra = ''): string =>
  `<a data-url="${address(path)}"${extra}>${text}</a>`;

const pictures: Record<LotKind, string> = {
  card: 'pc',
  chip: 'tools',
  modem: 'phone',
  console: 'cart',
  mouse: 'robot',
  disk: 'disk',
  cd: 'cd',
  monitor: 'tv',
  printer: 'printer',
  speaker: 'speaker',
  pager: 'pager',
  camera: 'camera',
  vhs: 'vhs',
  book: 'book',
  box: 'box',
};

/**
 * Accepts any string: hasOwn keeps inherited names such as toString from counting as kinds, and
 * whatever is not in the table gets the box.
 */
export const picture = (kind: string): string =>
  `<div class="gavelry-picture">${webGif(Object.hasOwn(pictures, kind) ? pictures[kind as LotKind] : 'box', 3)}` +
  '<small>фото по запросу</small></div>';

function mark({ won, closed, mine, leader }: LotView): string {
  // Won is tested before closed, because a lot that is both would otherwise be marked as merely
  // sold.
  if (won) return '<b class="gavelry-mark is-won">выигран!</b>';
  if (closed) return '<b class="gavelry-mark">продан</b>';
  if (!mine) return '';
  return leader === reader
    ? '<b class="gavelry-mark is-mine">вы впереди</b>'
    : '<b class="gavelry-mark is-beaten">вас перебили</b>';
}

/** By these a shown lot is compared with what has become of it. */
const stamp = (lot: LotView) => `${lot.bid}/${lot.count}/${lot.closed}`;

/**
 * The flame appears from 15 bids on, so 14 show none. The time goes into its own data-left
 * element, which lets the clock move without replacing the row; the stamp leaves the time out for
 * the same reason.
 */
export const lotRow = (lot: LotView, timeLeft: string): string =>
  `<tr data-lot-row="${lot.id}" data-stamp="${stamp(lot)}"${lot.closed ? ' class="is-closed"' : ''}>` +
  `<td>${link(`/lot?id=${lot.id}`, escape(lot.title))}${lot.count >= 15 ? ` ${webGif('flame', 1, 'Горячий лот')}` : ''}` +
  `<small>${escape(lot.city)}&nbsp;&nbsp;${escape(lot.cond)}</small></td>` +
  `<td><b>${lot.bid} у.е.</b><small>${roubles(lot.bid)} р.</small></td><td>${lot.count}</td><td>${lot.blitz} у.е.</td>` +
  `<td><span data-left="${lot.id}">${timeLeft}</span> ${mark(lot)}</td></tr>`;

/**
 * The text for an empty table is inserted as markup, so it may contain links.
 */
export function lotTable(rows: readonly string[], empty: string): string {
  if (rows.length === 0) return `<p class="gavelry-empty">${empty}</p>`;
  return (
    '<table class="gavelry-lots"><tr><th>Лот</th><th>Ставка</th><th>Ставок</th><th>Блиц</th><th>До конца</th></tr>' +
    `${rows.join('')}</table>`
  );
}

/** The part of a lot's page that changes while one looks at it. */
export function lotState(lot: LotView, timeLeft: string, notice: string): string {
  const { id, bid, blitz, history, won, closed, count, leader } = lot;
  // The field is filled with the lowest next bid: at a bid of 100 and a step of 5 it offers 105.
  const least = bid + stepOf(bid);
  const bids = history.map(
    ({ who, amount, blitz: isBlitz }) =>
      `<li${who === reader ? ' class="is-mine"' : ''}><b>${amount}</b> ${escape(who)}${isBlitz ? ' (блиц)' : ''}</li>`,
  );
  // The history can be shorter than the count. With a count of 12 and 5 entries the list ends with
  // a line about 7 earlier bids; at zero that line is left out.
  const before = count - history.length;
  // A closed lot gets no form, so nothing is left to bid with. In an open one the bid button has
  // no type and would submit the form, which the click handler has to prevent.
  const controls = closed
    ? `<p>Молоток ударил. ${won ? 'Лот ваш, поздравляем!' : `Забрал ${escape(leader)}. Бывает.`}</p>${
        won ? '<button type="button" data-gavelry="receipt">Квитанция ещё раз</button>' : ''
      }`
    : `<form class="gavelry-bid"><input name="amount" inputmode="numeric" maxlength="5" value="${least}" aria-label="Ставка"> у.е. ` +
      `<button data-gavelry="bid">Сделать ставку</button></form>` +
      `<button type="button" data-gavelry="blitz">Купить сейчас за ${blitz} у.е.</button>`;
  return (
    `<div class="gavelry-state" data-lot-state="${id}" data-stamp="${stamp(lot)}">` +
    `<div class="gavelry-price"><b>${bid} у.е.</b> <span>${roubles(bid)} р.</span> ${mark(lot)}</div>` +
    `<p>До удара: <b data-left="${id}">${timeLeft}</b><br>Последняя ставка: <b>${escape(leader)}</b></p>` +
    `${controls}<p class="gavelry-notice">${escape(notice)}</p><h3>Ставки: ${count}</h3><ul>${bids.join('')}` +
    `${before > 0 ? `<li class="is-old">и ещё ${before} до вашего прихода</li>` : ''}</ul></div>`
  );
}

/**
 * The state arrives as the finished block from lotState, because that block is also replaced alone
 * while the rest of the page stays.
 */
export function lotPage(lot: LotView, state: string): string {
  const category = categories.find(({ id }) => id === lot.cat);
  const questions = (lot.questions ?? []).map(
    ([question, answer]) => `<dt>${question}</dt><dd><b>${escape(lot.seller)}:</b> ${answer}</dd>`,
  );
  return (
    `<p class="gavelry-path">${link('/', 'Все разделы')} &gt; ${link(`/cat?id=${lot.cat}`, category?.name ?? '')}</p>` +
    `<h1>${escape(lot.title)}</h1><div class="gavelry-lot"><div>${picture(lot.kind)}` +
    `<p>${escape(lot.desc)}</p><p class="gavelry-facts"><b>Состояние:</b> ${escape(lot.cond)}<br><b>Продаёт:</b> ` +
    `${escape(lot.seller)}, ${escape(lot.city)}</p>` +
    `${questions.length > 0 ? `<h3>Спросили у продавца</h3><dl>${questions.join('')}</dl>` : ''}</div>${state}</div>`
  );
}

export const newsBlock = (): string =>
  `<h2>С трибуны</h2>${news.map(({ date, text }) => `<p><b class="gavelry-date">${date}</b> ${text}</p>`).join('')}` +
  '<p class="gavelry-sign">Платон Гвоздев, аукционист</p>';

export const rulesPage = (): string =>
  `<h1>Правила торгов</h1>${rules.map(({ title, text }) => `<h3>${title}</h3><p>${text}</p>`).join('')}`;

const gavel =
  '<svg class="gavelry-gavel" viewBox="0 0 64 48" width="96" height="72" shape-rendering="crispEdges">' +
  '<path fill="#5a2c0c" d="M14 8h6v-4h16v4h6v16h-6v4h-16v-4h-6z"/><path fill="#a85c20" d="M16 10h24v12h-24z"/>' +
  '<path fill="#d88c40" d="M16 10h24v3h-24z"/><path fill="#ffcc33" d="M20 4h3v24h-3zM33 4h3v24h-3z"/>' +
  '<path fill="#5a2c0c" d="M42 13h20v6h-20z"/><path fill="#a85c20" d="M42 14h20v2h-20z"/>' +
  '<path fill="#5a2c0c" d="M8 38h40v8h-40z"/><path fill="#a85c20" d="M10 38h36v4h-36z"/></svg>';

export interface Frame {
  round: number;
  /**
   * Time left in the whole round, not in a lot.
   */
  timeLeft: string;
  query: string;
  /** The chosen category. */
  category?: string;
  /**
   * Open lots by category id; a category with no entry is shown with 0.
   */
  counts: Readonly<Record<string, number>>;
}

/**
 * The body is ready markup, but the query is what the visitor typed and stands inside a quoted
 * attribute, so it is escaped. The empty data-left marks the round's own clock among those of the
 * lots.
 */
export const page = (body: string, { round, timeLeft, query, category, counts }: Frame): string =>
  `<div class="gavelry"><header>${gavel}<div><a data-url="${address('/')}" class="gavelry-name">GAVELRY</a>` +
  '<p>Раз. Два. <b>Ваше.</b></p></div>' +
  `<div class="gavelry-round">Раунд ${round}<br>до конца <b data-left="">${timeLeft}</b></div></header>` +
  `<nav>${link('/', 'Зал')} ${link('/my', 'Мои ставки')} ${link('/rules', 'Правила')}` +
  `<form class="gavelry-search"><input name="q" maxlength="60" value="${escape(query)}" aria-label="Поиск">` +
  '<button>Найти</button></form></nav>' +
  `<aside><h2>Разделы</h2>${categories
    .map(({ id, name }) =>
      link(`/cat?id=${id}`, `${name} <i>${counts[id] ?? 0}</i>`, id === category ? ' class="is-chosen"' : ''),
    )
    .join('')}<p>1 у.е. = 20 р. 50 к.<br>Не трясите монитор, курс от этого не меняется.</p></aside>` +
  `<main>${body}</main>` +
  `<footer>© 1998 Gavelry. Одна рука держит молоток, другая ничего не обещает.</footer></div>`;
