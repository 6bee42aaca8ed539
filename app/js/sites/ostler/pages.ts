/*
 * Turns the state of an OstlerSite into the HTML of its pages. Each page function returns a body,
 * and frame puts the header, tabs and notice around it. Nothing is attached here: controls carry
 * data-ostler and often data-id, which name the action and its subject for whoever handles the
 * events. Visitors' words and press texts are escaped on the way in, while project, weapon and
 * chapter texts are inserted as markup.
 */
import { answersToNewest, withAnswers } from '#kits/sites/answers.ts';
import { options } from '#kits/sites/choices.ts';
import { storeRoad } from '#kits/sites/store-button.ts';
import { escape } from '#lib/escape.ts';
import { gameManager } from '#shell/catalogue.ts';
import { webGif } from '#shell/icons.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import {
  categories,
  commentAnswers,
  firstComments,
  firstLetters,
  type Press,
  type Project,
  press,
  projects,
  sectors,
} from './data.ts';
import { damageRule, hitsNeeded, targets, unitFor, weapons } from './lab.ts';
import { neighbours } from './neighbours.ts';
import type { OstlerSite } from './site.ts';

const address = (path: string) => siteAddress('ostler', path);
/**
 * The text goes in as markup, so a caller with plain text has to escape it first, as newsList does
 * with titles.
 */
export const link = (path: string, text: string): string => `<a data-url="${address(path)}">${text}</a>`;

/** `24.11.98` */
export const shortDate = (date: string): string => {
  // From 1998-11-24 the parts are turned round and the year loses its first two digits. Missing
  // parts become empty strings rather than errors.
  const [year = '', month = '', day = ''] = date.split('-');
  return `${day}.${month}.${year.slice(2)}`;
};

const optionsOf = (list: readonly { id: string; title: string }[], chosen: string): string =>
  options(
    list.map(({ id, title }) => [id, title]),
    chosen,
  );

/**
 * Entries are filtered before they are cut, so count limits what matches. Without a count, slice
 * runs to the end and the whole list is shown.
 */
function newsList(site: OstlerSite, filterBy: string, count?: number): string {
  const entries = site.newsEntries().filter(({ cat }) => filterBy === 'all' || cat === filterBy);
  return entries
    .slice(0, count)
    .map(
      ({ date, cat, title, text, article }) =>
        `<div class="ostler-item"><b>${shortDate(date)}</b> <i>${categories[cat]}</i><h3>${
          article ? link(`/article?id=${article}`, escape(title)) : escape(title)
        }</h3><p>${escape(text)}</p></div>`,
    )
    .join('');
}

/**
 * The option for all news is written by hand, since it is not a category. When it is the filter,
 * no other option is marked and the browser shows the first, which is this one.
 */
const filter = (site: OstlerSite): string =>
  `<label class="ostler-filter">Показать: <select data-ostler="news-filter"><option value="all">всё</option>${optionsOf(
    Object.entries(categories).map(([id, title]) => ({ id, title })),
    site.newsFilter,
  )}</select></label>`;

function pollBlock(site: OstlerSite): string {
  const { options: choices, total, votedId } = site.getPollState();
  // A bar's width is its share of all votes: 1 of 3 gives 33%. Rounding is done for each bar, so
  // the widths need not add up to 100. The reader's own choice gets is-mine.
  const rows = choices.map(
    ({ id, label, votes }) =>
      `<button type="button" data-ostler="vote" data-id="${id}">${label}</button><div class="ostler-bar${id === votedId ? ' is-mine' : ''}">` +
      `<i style="width:${Math.round((votes / total) * 100)}%"></i><span>${votes}</span></div>`,
  );
  return `<div class="ostler-box"><h2>Опрос</h2><p>${site.pollQuestion}</p>${rows.join('')}</div>`;
}

export const homePage = (site: OstlerSite): string =>
  `<div class="ostler-hero"><h1>${webGif('construction', 2)} Мы делаем игры в бывшей конюшне. ${webGif('construction', 2)}</h1><p>Кони не жаловались. Соседи тоже, но они глухие.</p></div>` +
  `<div class="ostler-columns"><div><h2>Свежее ${webGif('hot')}</h2>${newsList(site, 'all', 5)}` +
  `<p>${link('/news', 'Все новости')}</p></div><div><div class="ostler-box"><h2>Лаборатория</h2><p>Сколько холодильников нужно, чтобы ` +
  `остановить зомби? Мы посчитали. ${link('/lab', 'К стенду')}</p></div><div class="ostler-box"><h2>Атлас</h2><p>Четырнадцать глав, ` +
  `шестьдесят две комнаты. Пять из них никто не делал. ${link('/atlas', 'Открыть')}</p></div>${pollBlock(site)}${neighbours}</div></div>`;

export const newsPage = (site: OstlerSite): string =>
  `<h1>Новости</h1>${filter(site)}${newsList(site, site.newsFilter)}`;

export function articlePage(site: OstlerSite, { id, code, date, title, author, body }: Press): string {
  // Each answer takes its author and text from commentAnswers but its date from the comment it
  // answers.
  const own = withAnswers(
    site.comments(id),
    commentAnswers,
    ({ author: name, text }, { date: day }) => ({ author: name, date: day, text }),
    answersToNewest,
  );
  // The reader's comments with their answers come before those that the site starts with; an
  // article without any of the latter adds nothing.
  const comments = [...own, ...(firstComments[id] ?? [])].map(
    ({ author: name, date: day, text }) =>
      `<div class="ostler-comment"><b>${escape(name)}</b> <i>${escape(day)}</i><p>${escape(text)}</p></div>`,
  );
  // With no comments the joined string is empty, and the line about silence takes its place. The
  // article's id travels on both the button and the form.
  return (
    `<p class="ostler-code">ПРЕСС-РЕЛИЗ ${code}, ${shortDate(date)}</p><h1>${escape(title)}</h1>${body.map((text) => `<p>${escape(text)}</p>`).join('')}` +
    `<p><i>${escape(author)}</i></p><p><button type="button" data-ostler="save-article" data-id="${id}">Сохранить текстом</button></p>` +
    `<h2>Отзывы</h2>${comments.join('') || '<p>Пока тихо. Слышно, как остывает чай.</p>'}` +
    `<form data-ostler="comment" data-id="${id}"><label>Имя <input name="author" maxlength="40"></label>` +
    '<label>Отзыв <textarea name="text" rows="3" maxlength="1200"></textarea></label><button>Отправить</button></form>'
  );
}

function productButton(site: OstlerSite, { id, gameId }: Project): string {
  const label = (text: string) => `<button type="button" data-ostler="product" data-id="${id}">${text}</button>`;
  // The shop program is handled before the road to the store is asked for, because its button
  // follows the state of its own installation.
  if (id === 'gantry')
    return label(
      { installed: 'Открыть Gantry', downloaded: 'Установить Gantry', none: 'Скачать Gantry' }[site.gantryStatus()],
    );
  // No road means that the game cannot be had now, so a plain text replaces the button.
  const road = storeRoad(gameId);
  if (!road) return '<b class="ostler-soon">Распродано. Коробки кончились раньше гвоздей. Везут новые.</b>';
  // A game missing from the catalogue, or one without a price, leaves an empty string, and trim
  // then removes the space before it.
  const { priceDisplay = '' } = gameManager.getGame(gameId) ?? {};
  return label({ launch: 'Играть', cd: 'Демо на диске', store: `В магазин ${priceDisplay}`.trim() }[road]);
}

export const productsPage = (site: OstlerSite): string =>
  projects
    .map((project) => {
      const { id, title, year, lead, text, shots, gameId } = project;
      // Until a reader picks a shot, the first is shown. The same index chooses the caption and
      // disables its button.
      const shown = site.selectedShots[id] ?? 0;
      const download = site.gantryDownload(id);
      // The canvas is left empty here and carries the project's id in data-shot. A project without
      // shots gets neither canvas nor buttons, so code that draws must not expect one for each
      // project.
      const picture =
        shots.length > 0
          ? `<div class="ostler-shots"><canvas width="320" height="200" data-shot="${id}"></canvas><p>${shots[shown]}</p>${shots
              .map(
                (_, index) =>
                  `<button type="button" data-ostler="shot" data-id="${id}" data-index="${index}"${index === shown ? ' disabled' : ''}>${index + 1}</button>`,
              )
              .join(' ')}</div>`
          : '';
      // The lines on the download and on buying appear only when there is something to say;
      // otherwise an empty string keeps 'undefined' out of the page.
      return (
        `<section class="ostler-product" id="${id}">${picture}<div><h1>${title} <small>${year}</small></h1><p><b>${lead}</b></p>` +
        `${text.map((each) => `<p>${each}</p>`).join('')}<p>${productButton(site, project)}</p>` +
        `${download ? `<p>Загружается: ${download.pct}%${download.paused ? ', пауза' : ''}</p>` : ''}` +
        `${storeRoad(gameId) ? `<p class="ostler-note">${site.renderBuyNote(project)}</p>` : ''}</div></section>`
      );
    })
    .join('');

export function labPage(site: OstlerSite): string {
  const { weapon, target } = site.inLab();
  const { damage, note } = damageRule(weapon, target);
  // Undefined when the damage is zero, which the verdict below words as no number being enough.
  const hits = hitsNeeded(target.hp, damage);
  // Every weapon is run against the chosen target by the same rule as the verdict, so the two
  // cannot disagree. The chosen row is found by identity, so inLab has to return an object from
  // the weapons list and not a copy.
  const table = weapons.map((each) => {
    const outcome = damageRule(each, target);
    const needed = hitsNeeded(target.hp, outcome.damage);
    return (
      `<tr${each === weapon ? ' class="is-chosen"' : ''}><td>${each.title}</td><td>${outcome.damage} ${unitFor(target, outcome.damage)}</td>` +
      `<td>${needed ?? 'никогда'}</td><td>${outcome.note}</td></tr>`
    );
  });
  // The note loses its final full stop because the sentence adds one. The notes of immune targets
  // end with a stop, and those written in damageRule do not.
  return (
    '<h1>Лаборатория оружия</h1><p>Стойте за линией. Если линии не видно, вы на ней.</p><div class="ostler-lab"><div class="ostler-choice">' +
    `<label>Чем <select data-ostler="weapon">${optionsOf(weapons, weapon.id)}</select></label><p>${weapon.about}</p>` +
    `<label>По кому <select data-ostler="target">${optionsOf(targets, target.id)}</select></label><p>${target.about}</p>` +
    '<button type="button" data-ostler="fire">ПУСК</button></div><div><canvas width="452" height="172"></canvas>' +
    `<p class="ostler-verdict">${hits ? `Хватит попаданий: <b>${hits}</b>` : '<b>Не хватит никаких</b>'}. ${note.replace(/\.$/, '')}. Запас: ${target.hp} ` +
    `${unitFor(target, target.hp)}.</p><p class="ostler-log" role="status">Стенд готов.</p></div></div>` +
    `<h2>${target.title}: сводная таблица</h2><table><tr><th>Оружие</th><th>За раз</th><th>Раз</th><th>Примечание</th></tr>${table.join('')}</table>`
  );
}

export function atlasPage(site: OstlerSite): string {
  // An unknown sector id falls back to the first sector, and the select then shows that one too.
  const sector = sectors.find(({ id }) => id === site.atlasSectorId) ?? sectors[0]!;
  let first = 1;
  for (const { id, chapters } of sectors) {
    if (id === sector.id) break;
    first += chapters.reduce((sum, { rooms }) => sum + rooms.length, 0);
  }
  // Chapters are numbered through the whole atlas, not within a sector. This counts those in
  // earlier sectors, and the loop adds one before use: after sectors with 3 and 4 chapters the
  // next heading is 8.
  let chapter = sectors.slice(0, sectors.indexOf(sector)).reduce((sum, { chapters }) => sum + chapters.length, 0);
  const routes = sector.chapters.map(({ title, note, rooms }) => {
    const from = first;
    first += rooms.length;
    chapter++;
    return `<h2>Глава ${chapter}. ${title}</h2><p>${note}</p>${site.renderRoute(rooms, from)}`;
  });
  return (
    `<h1>Атлас глав Resonant 2</h1><p>План эвакуации, только наоборот.</p><label class="ostler-filter">Участок: <select data-ostler="sector">` +
    `${optionsOf(sectors, sector.id)}</select></label>${routes.join('')}`
  );
}

export function lettersPage(site: OstlerSite): string {
  // The reader's own letters stand above those that the site starts with. Replies are escaped like
  // the letters themselves.
  const letters = [...site.letters(), ...firstLetters].map(
    ({ author, date, text, reply }) =>
      `<div class="ostler-comment"><b>${escape(author)}</b> <i>${escape(date)}</i><p>${escape(text)}</p><p class="ostler-reply">${escape(reply)}</p></div>`,
  );
  return (
    '<h1>Письмо в конюшню</h1><p>Пишите разборчиво. Письма читает Гидеон, потом ослик.</p><form data-ostler="letter"><label>Имя ' +
    '<input name="author" maxlength="40"></label><label>Письмо <textarea name="text" rows="4" maxlength="1200"></textarea></label>' +
    `<button>Опустить в ящик</button></form>${letters.join('')}`
  );
}

export function searchPage(query: string): string {
  const wanted = query.toLowerCase().trim();
  // A blank query must find nothing; without this test every release would match, since any string
  // includes the empty one. Title, summary and body are joined with spaces, so a match may run
  // from one into the next.
  const found = wanted
    ? press.filter(({ title, summary, body }) => [title, summary, ...body].join(' ').toLowerCase().includes(wanted))
    : [];
  const rows = found.map(
    ({ id, title, summary }) => `<h3>${link(`/article?id=${id}`, escape(title))}</h3><p>${escape(summary)}</p>`,
  );
  // Shows the query as it was typed, not the trimmed and lower-cased form used for matching.
  return `<h1>Поиск: «${escape(query)}»</h1>${rows.join('') || '<p>Не нашлось. Попробуйте «ослик». Он всегда находится.</p>'}`;
}

const tabs = [
  ['/', 'Студия'],
  ['/news', 'Новости'],
  ['/products', 'Игры'],
  ['/lab', 'Лаборатория'],
  ['/atlas', 'Атлас'],
  ['/letters', 'Письма'],
] as const;
/**
 * Undefined for an address without a tab, such as an article, so the caller needs a title of its
 * own there.
 */
export const titleOf = (path: string): string | undefined => tabs.find(([to]) => to === path)?.[1];

const horseshoe =
  '<svg viewBox="0 0 48 48" width="56" height="56"><path d="M10 44h8l-2-10a13 13 0 1 1 16 0l-2 10h8l5-18A20 20 0 1 0 5 26z" ' +
  'fill="#d85a10"/><g fill="#f0ece0"><circle cx="10" cy="24" r="1.8"/><circle cx="14" cy="14" r="1.8"/><circle cx="24" cy="9.5" r="1.8"/>' +
  '<circle cx="34" cy="14" r="1.8"/><circle cx="38" cy="24" r="1.8"/></g></svg>';

/**
 * The path is compared whole with those of the tabs, so one with a query marks no tab. The search
 * words are escaped because they return inside a quoted attribute, and an empty notice leaves no
 * paragraph.
 */
export const frame = (site: OstlerSite, path: string, body: string): string =>
  `<div class="ostler"><header>${horseshoe}<div><b>OSTLER</b><span>software l.l.c.</span></div><form data-ostler="search">` +
  `<input name="q" maxlength="60" value="${escape(site.searchQuery)}" aria-label="Поиск"><button>Искать</button></form></header>` +
  `<nav>${tabs.map(([to, title]) => (to === path ? `<b>${title}</b>` : link(to, title))).join('')}</nav>` +
  `${site.noticeMessage ? `<p class="ostler-notice web-notice" role="status">${escape(site.noticeMessage)}</p>` : ''}<main>${body}</main>` +
  `<footer>© 1995–1998 Ostler Software L.L.C., Майрфорд. Вытирайте ноги. Магазин: ` +
  `<a data-url="${siteAddress('gantry', '/')}">Gantry</a></footer></div>`;
