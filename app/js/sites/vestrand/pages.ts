/*
 * Turns the newspaper's state into HTML strings. renderSite in site.ts looks up a path in `pages`,
 * hands that function the site and the query parameters, and passes the answer to renderFrame,
 * which adds masthead, menu, notice and footer. Nothing is bound to events here: buttons and forms
 * carry the data attributes, class names and field names by which attachEvents finds them, so both
 * sides have to change together. This module and site.ts import each other, which works because
 * `money` is called inside a page function and not while the module loads.
 */
import { withAnswers } from '#kits/sites/answers.ts';
import { options } from '#kits/sites/choices.ts';
import { counterDigits } from '#kits/sites/hit-counter.ts';
import { escape, escapeLines } from '#lib/escape.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { articles, firstComments, rubrics } from './articles.ts';
import { cards, drawers } from './cards.ts';
import { calc, checklist, firstTelegrams, poll, type Telegram, telegramRubrics } from './desk.ts';
import { readers, withRemarks } from './duty.ts';
import { photo } from './photos.ts';
import { money, type VestrandSite } from './site.ts';
import { telegramStrips } from './telegraph.ts';
import { wire } from './wire.ts';

/**
 * Answering undefined makes renderSite show '/missing' instead. A key left out of the address is
 * undefined at run time in spite of the type, so pages give defaults or let the lookup fail.
 */
type Page = (site: VestrandSite, parameters: Record<string, string>) => string | undefined;

const base = siteAddress('vestrand');
/**
 * The markup goes in unescaped, so entities in a label survive, and headlines have to be escaped
 * by the caller first. The path brings its own leading slash.
 */
const link = (path: string, markup: string) => `<a data-url="${base}${path}">${markup}</a>`;
const rubricNames = rubrics.map(({ key, label }) => [key, label] as const);
const labelOf = (cat: string) => rubrics.find(({ key }) => key === cat)?.label ?? '';

/**
 * renderFrame compares these paths with the current one and renderSite looks them up in `pages`,
 * so the spelling has to agree in both. An article page has no entry, so nothing is bold there.
 */
const menu: readonly (readonly [path: string, label: string])[] = [
  ['/', 'Номер'],
  ['/lenta', 'Лента'],
  ['/telegraph', 'Телеграммы'],
  ['/dossiers', 'Справочная'],
  ['/economy', 'Что почём'],
  ['/editorial', 'Корректор'],
  ['/ready', 'Готов ли дом'],
];

/**
 * The content is inserted as finished markup, while the notice is plain text and is escaped here.
 * The notice is read but not cleared: renderSite empties it after this call, so that it shows
 * once.
 */
export function renderFrame({ textOnly, fontSize, notice, hits }: VestrandSite, content: string, here: string): string {
  // The comparison is strict, so fontSize has to be a number: with 13 the middle button gets
  // is-on, with the string '13' none would. The press handler converts the attribute with Number.
  const sizes = [11, 13, 16].map(
    (size) =>
      `<button type="button" data-vestrand-view="${size}"${size === fontSize ? ' class="is-on"' : ''} style="font-size:${size}px">А</button>`,
  );
  return (
    `<div class="vestrand${textOnly ? ' is-text' : ''}" style="font-size:${fontSize}px"><div class="vestrand-ears"><span>Вторник, 28 декабря 1999 года. Москва, 18:45. Минус шесть, снег</span>` +
    `<span>${sizes.join('')} <button type="button" data-vestrand-view="text">${textOnly ? 'С картинками' : 'Только текст'}</button></span></div>` +
    `<div class="vestrand-name">${link('/', 'VESTRAND')}<span>ежедневная интернет-газета. До двухтысячного года <b>3 дня 5 часов 15 минут</b></span></div>` +
    `<div class="vestrand-menu">${menu.map(([path, label]) => (path === here ? `<b>${label}</b>` : link(path, label))).join('')}</div>` +
    `${notice ? `<div class="vestrand-notice web-notice">${escape(notice)}</div>` : ''}${content}` +
    `<div class="vestrand-foot"><span>Редакция: Телеграфный пер., 1, второй этаж, над аппаратной. Опечатки просим не выбрасывать, а присылать.</span>${textOnly ? `Читателей: ${hits}` : counterDigits(hits)}</div></div>`
  );
}

const byline = ({ cat, date, author, desk }: (typeof articles)[number]) =>
  `<p class="vestrand-by">${labelOf(cat)}. ${date}. ${escape(author)}, ${escape(desk)}</p>`;

const wireLine = ({ time, title, text, desk, urgent }: (typeof wire)[number]) =>
  `<p${urgent ? ' class="is-urgent"' : ''}><b>${time}</b> ${urgent ? '<b>СРОЧНО.</b> ' : ''}<b>${escape(title)}.</b> ${escape(text)} <small>${escape(desk)}</small></p>`;

/**
 * The reader's vote is added to the printed counts at each rendering and is not written into the
 * table, so changing a vote moves one count from the old option to the new.
 */
function pollBox(site: VestrandSite): string {
  const mine = site.loadUser().poll;
  // With printed counts of 3 and 1 and a vote for the second option, these become 3 and 2, which
  // gives a total of 5 and shares of 60% and 40%.
  const counts = poll.options.map(([key, label, count]) => ({ key, label, count: count + (key === mine ? 1 : 0) }));
  const total = counts.reduce((sum, { count }) => sum + count, 0);
  // Each share is rounded by itself, so the rows need not add up to 100: three equal counts print
  // 33% each. The total has to be above zero, as 0 / 0 would print NaN%.
  const rows = counts.map(
    ({ key, label, count }) =>
      `<p><button type="button" data-vestrand-vote="${key}">${key === mine ? '×' : '&nbsp;'}</button> ${label} <b>${Math.round((100 * count) / total)}%</b></p>`,
  );
  return `<h3>Вопрос дня</h3><p>${poll.question}</p><div class="vestrand-poll">${rows.join('')}</div>`;
}

/**
 * Name, city and text can be the reader's own words out of storage, hence the escaping. listOf in
 * site.ts checks just the text of a stored telegram, so an unknown rubric gets an empty label
 * here. telegramStrips decides where the text is cut, and each strip becomes a paragraph.
 */
const blank = (_site: VestrandSite, { name, city, rubric, kind, date, text, reply }: Telegram) =>
  `<div class="vestrand-blank"><div><b>ТЕЛЕГРАММА</b> ${kind === 'urgent' ? '<em>СРОЧНАЯ</em>' : ''}<span>${escape(telegramRubrics[rubric] ?? '')}</span></div><small>${escape(city)}, ${escape(name)}, ${escape(date)}</small>` +
  `${telegramStrips(text)
    .map((strip) => `<p><span>${escape(strip)}</span></p>`)
    .join('')}<i>${escapeLines(reply)}</i></div>`;

export const pages: Readonly<Record<string, Page>> = {
  '/': (site) => {
    const [first, ...others] = articles;
    if (!first) return undefined;
    return (
      `<div class="vestrand-front"><div><h1>${link(`/article?id=${first.id}`, escape(first.headline))}</h1>${photo(first.id)}<p><b>${escape(first.lead)}</b></p><p>${escape(first.body[0])}</p>${byline(first)}` +
      `<div class="vestrand-grid">${others
        .map(
          (article) =>
            `<div><h2>${link(`/article?id=${article.id}`, escape(article.headline))}</h2><p>${escape(article.lead)}</p>${byline(article)}</div>`,
        )
        .join(
          '',
        )}<div><h2>${link('/ready', 'Готов ли ваш дом?')}</h2><p>Семь пунктов. Верёвка не нужна.</p></div></div></div>` +
      `<div class="vestrand-column"><h3>${link('/lenta', 'Лента')}</h3>${wire.slice(0, 6).map(wireLine).join('')}${link('/lenta', 'Вся лента &gt;&gt;')}${pollBox(site)}` +
      `<h3>Соседи</h3><p><a data-url="${siteAddress('quirebook', '/')}">Quirebook '99</a>: то же самое, но стихами. <a data-url="${siteAddress('y2k', '/')}">Час Ноль</a>: те, кто запас гречку.</p></div></div>`
    );
  },

  '/article': (site, { id }) => {
    const article = articles.find((each) => each.id === id);
    if (!article) return undefined;
    const { headline, lead, body, quote, facts } = article;
    // Printed comments come first, then the reader's own with what withAnswers makes of them. The
    // callback's results have the same three fields as a stored comment, so a single map can print
    // the whole list. Either source may be absent for an article and counts as empty.
    const comments = [
      ...(firstComments[article.id] ?? []),
      ...withAnswers(site.loadUser().comments[article.id] ?? [], readers, ({ author, text }, { date }) => ({
        author,
        date,
        text,
      })),
    ].map(
      ({ author, date, text }) =>
        `<p><b>${escape(author)}</b> <small>${escape(date)}</small><br>${escapeLines(text)}</p>`,
    );
    // The comment form carries the article's id for addComment, and the save button joins kind and
    // id with a colon, which the press handler splits again. The limits 40 and 1000 repeat those
    // in addComment. The current article is filtered out before the slice, so up to five others
    // remain.
    return (
      `<div class="vestrand-front"><div><h1>${escape(headline)}</h1>${byline(article)}<p><b>${escape(lead)}</b></p>${photo(article.id)}${body.map((text) => `<p>${escape(text)}</p>`).join('')}` +
      `<p><button type="button" data-vestrand-save="article:${article.id}">Сохранить статью</button></p><h3>Отзывы</h3>${comments.join('') || '<p>Отзывов нет. Будьте первым, вас напечатают.</p>'}` +
      `<form class="vestrand-comment vestrand-form" data-article="${article.id}"><input name="author" maxlength="40" placeholder="Имя"><textarea name="text" rows="3" maxlength="1000"></textarea><button>В номер</button></form></div>` +
      `<div class="vestrand-column"><blockquote>${escape(quote)}</blockquote><h3>Справка</h3>${facts.map(([key, value]) => `<p>${escape(key)}: <b>${escape(value)}</b></p>`).join('')}` +
      `<h3>Ещё в номере</h3>${articles
        .filter((each) => each !== article)
        .slice(0, 5)
        .map((each) => `<p>${link(`/article?id=${each.id}`, escape(each.headline))}</p>`)
        .join('')}</div></div>`
    );
  },

  '/lenta': (site, parameters) => {
    const { cat = 'all', urgent, q = '' } = parameters;
    const items = site.filterWire(parameters);
    // A rubric link changes the rubric and keeps the urgent mark and the search words. The address
    // is escaped because lentaUrl joins its parts with an ampersand and the result stands in an
    // attribute.
    const quick = rubrics.map(({ key, label }) =>
      key === cat ? `<b>${label}</b>` : `<a data-url="${escape(site.lentaUrl({ cat: key, urgent, q }))}">${label}</a>`,
    );
    return (
      `<h1>Лента</h1><p>${cat === 'all' ? '<b>Всё</b>' : `<a data-url="${escape(site.lentaUrl({ urgent, q }))}">Всё</a>`} | ${quick.join(' | ')}</p>` +
      `<form class="vestrand-wire"><select name="cat">${options([['all', 'Все рубрики'], ...rubricNames], cat)}</select> <label><input type="checkbox" name="urgent"${urgent === '1' ? ' checked' : ''}> только срочное</label> ` +
      `<input name="q" maxlength="60" value="${escape(q)}" placeholder="слова"> <button>Показать</button></form><div class="vestrand-tape">${items.map(wireLine).join('') || '<p>По этим словам сегодня ничего не случилось. Это тоже новость.</p>'}</div>`
    );
  },

  '/telegraph': (site) =>
    '<h1>Телеграммы читателей</h1><p>Этажом ниже у нас аппаратная. Всё, что вы напишете, Аглая Сергеевна переведёт на телеграфный, наклеит и повесит сюда. Запятые она оставляет только словами.</p>' +
    `<form class="vestrand-telegram vestrand-form"><div><input name="name" maxlength="40" placeholder="От кого"> <input name="city" maxlength="40" placeholder="Город"> <input name="contact" maxlength="50" placeholder="Куда ответить"></div>` +
    `<textarea name="text" rows="3" maxlength="600" placeholder="Приезжаю завтра, встречайте!"></textarea><div><select name="rubric">${options(Object.entries(telegramRubrics))}</select> <select name="kind">${options(
      [
        ['plain', 'простая'],
        ['urgent', 'срочная'],
      ],
    )}</select> <button>Отстучать</button></div></form>` +
    `<div class="vestrand-blanks">${[...withRemarks(site.loadUser().telegrams).reverse(), ...firstTelegrams].map((telegram) => blank(site, telegram)).join('')}</div>`,

  '/dossiers': (_, { id }) => {
    // An unknown or absent id opens the first card and not '/missing', so the plain menu link has
    // something to show.
    const card = cards.find((each) => each.id === id) ?? cards[0];
    if (!card) return undefined;
    const rows = [
      ['Как выглядит', card.look],
      ['Что было в 1999 году', card.year],
      ['Порядки', card.rules],
      ['На 28 декабря', card.now],
    ].map(([label, text]) => `<p><b>${label}.</b> ${escape(text)}</p>`);
    // The number is the card's position in `cards` plus one, so inserting a card renumbers those
    // after it.
    return (
      `<h1>Справочная</h1><p>Для тех, кто будет читать эту газету лет через двадцать пять и не поймёт половины слов.</p><div class="vestrand-front"><div class="vestrand-card"><small>№ ${cards.indexOf(card) + 1}</small><h2>${escape(card.name)}</h2><p><i>${escape(card.kind)}</i></p>${rows.join('')}` +
      `<button type="button" data-vestrand-save="card:${card.id}">Сохранить карточку</button></div><div class="vestrand-column">${drawers
        .map(
          (drawer) =>
            `<h3>${drawer.label}</h3>${cards
              .filter((each) => each.drawer === drawer.id)
              .map(
                (each) =>
                  `<p>${each === card ? `<b>${each.name}</b>` : link(`/dossiers?id=${each.id}`, each.name)}</p>`,
              )
              .join('')}`,
        )
        .join('')}</div></div>`
    );
  },

  '/economy': (site, parameters) => {
    // The query passes through the same cleaning as the form does before it is sent. The sum is
    // then a whole number from 100 to 500000, so it goes into the value attribute without
    // escaping.
    const input = site.calcInput(parameters);
    const { usd, dem, rate, hours, goods, note } = site.calculate(input);
    const rows = goods.map(
      ({ name, price, count, unit }) =>
        `<tr><td>${name}</td><td>${money(price)} руб.</td><td><b>${money(count, 0)}</b> ${unit}</td></tr>`,
    );
    // The profile changes just the note under the table; the arithmetic in calculate doesn't use
    // it.
    const profiles = Object.entries(calc.profiles).map(([key, { label }]) => [key, label] as const);
    return (
      `<h1>Что почём</h1><form class="vestrand-calc"><input name="sum" maxlength="9" value="${input.sum}"> руб. <select name="profile">${options(profiles, input.profile)}</select> ` +
      `<select name="tariff">${options(
        [
          ['night', 'Интернет ночью'],
          ['day', 'Интернет днём'],
        ],
        input.tariff,
      )}</select> <button>Посчитать</button></form>` +
      `<p>Это <b>${money(usd)}</b> доллара, или <b>${money(dem)}</b> марки, или <b>${hours}</b> ч Интернета по ${money(rate)} руб. А ещё это:</p>` +
      `<table class="vestrand-table">${rows.join('')}</table><p><i>${escape(note)}</i></p><button type="button" data-vestrand-save="calc">Сохранить ведомость</button>`
    );
  },

  '/editorial': (site) => {
    // The check runs on each rendering, even before the first submission, when the text is empty;
    // proofRun decides whether its result is shown.
    const proof = site.proofCheck(site.proofText);
    return (
      '<h1>Корректор не спит</h1><p>Роза Марковна работает в газете с 1961 года и зачёркивает быстрее, чем вы пишете. Вставьте свой текст: поздравление, доклад, объяснительную. Обижаться можно, спорить бесполезно.</p>' +
      `<form class="vestrand-proof vestrand-form"><textarea name="proof" rows="6" placeholder="В преддверии Нового года на сегодняшний день имеет место быть большое количество снега.">${escape(site.proofText)}</textarea><button>Роза Марковна, посмотрите</button></form>` +
      (site.proofRun
        ? `<div class="vestrand-proofed">${site.proofMarkup(proof)}</div><p>Слов: ${proof.words}. Штампов: ${proof.hits.length}. Вода: ${proof.water}%.</p><p><b>${proof.verdict}</b></p><button type="button" data-vestrand-save="proof">Сохранить правку</button>`
        : '')
    );
  },

  '/ready': (site) => {
    const { checks } = site.loadUser();
    // Counting goes over the checklist and not over the stored ticks, so a stored key that is not
    // on the list doesn't raise the number.
    const done = checklist.filter(([key]) => checks[key]).length;
    const verdict =
      done === checklist.length
        ? 'Дом готов. Осталось дождаться.'
        : done === 0
          ? 'Начните со звонка. Остальное подождёт.'
          : 'Хорошо идёте. До полуночи успеете.';
    return `<h1>Готов ли дом к двухтысячному</h1>${checklist
      .map(
        ([key, label]) =>
          `<p><button type="button" data-vestrand-check="${key}">${checks[key] ? '×' : '&nbsp;'}</button> ${label}</p>`,
      )
      .join('')}<p><b>${done} из ${checklist.length}.</b> ${verdict}</p>`;
  },

  '/missing': (_, { path = '' }) =>
    `<div class="web-not-found"><h1>Полоса не вышла</h1><p>Страницы ${escape(path)} в сегодняшнем номере нет. Возможно, её снял корректор. ${link('/', 'К первой полосе')}.</p></div>`,
};
