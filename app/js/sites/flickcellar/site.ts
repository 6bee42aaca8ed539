/*
 * Draws a film magazine with a forum, a box office table and a seat plan inside one shared frame.
 * parseUrl turns an address into a Route, renderSite stores it, moves the banner on and lets
 * renderView pick the body, and markupIn puts the finished page into the chosen encoding.
 * attachEvents then wires the controls and keeps the window, container and browser for later
 * redraws. The object itself holds what lasts between pages, such as the chosen seat and the
 * reading counts; posts go through Forum, and the encoding through local storage.
 */
import './flickcellar.css';
import { options } from '#kits/sites/choices.ts';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { markupIn, misreadKoi8, type PageEncoding } from '#kits/sites/encodings.ts';
import { fieldText, sortableDate, takeEntry, timeOfDay } from '#kits/sites/entries.ts';
import { bindCiting, bindToolbar, Forum, type ForumThread, formatPost } from '#kits/sites/forum.ts';
import { toLatin } from '#kits/sites/latin.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { writeText } from '#lib/stored.ts';
import { addIcons, webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answers } from './answers.ts';
import { type Article, chart, articles as latest, type RubricKey, rubrics, siteDay } from './articles.ts';
import { banners } from './banners.ts';
import { isTaken, rows, seats, seatView } from './hall.ts';
import { lobbyTalk } from './lobby-talk.ts';
import { olderNumbers } from './older-numbers.ts';
import { popcorn } from './popcorn.ts';
import { categories, threads } from './threads.ts';

addIcons({ 'gif-popcorn': popcorn });

type View =
  | 'home'
  | 'archive'
  | 'article'
  | 'rubric'
  | 'boxoffice'
  | 'forum'
  | 'thread'
  | 'newthread'
  | 'zal'
  | 'about'
  | 'missing';
/**
 * id, rubric and cat are raw pieces of the address; the renderers check that they exist.
 */
interface Route {
  view: View;
  id?: string;
  rubric?: string;
  cat?: string;
}

/** The newest first. */
const articles = [...latest, ...olderNumbers].sort((one, other) =>
  sortableDate(other.date).localeCompare(sortableDate(one.date)),
);

/**
 * Both begin with the prefix under which app.ts registers the saved keys.
 */
const keys = { user: 'orvane_flickcellar_user_v1', encoding: 'orvane_flickcellar_encoding' } as const;
const baseUrl = siteAddress('flickcellar');
/**
 * The label goes in as markup, so text from visitors has to be escaped by the caller, as the forum
 * does with thread titles.
 */
const link = (path: string, label: string, cls = '') =>
  `<a${cls && ` class="${cls}"`} data-url="${baseUrl}${path}">${label}</a>`;
const rubricKeys = Object.keys(rubrics) as RubricKey[];
/**
 * The cast lets any string in, so the result may be undefined in spite of its type. renderRubric
 * checks the key beforehand, and getPageTitle reads the title through an optional chain.
 */
const rubricOf = (key: string) => rubrics[key as RubricKey];
const shortDate = (date: string) => date.slice(0, 5);
/**
 * Dates are compared as text: two digits for the day, then month and year. On the 10th an article
 * of the 8th is fresh (10 - 8 = 2) and one of the 7th is not; one from the month before is not
 * either, however near.
 */
const isFresh = ({ date }: Article) =>
  Number(siteDay.slice(0, 2)) - Number(date.slice(0, 2)) < 3 && date.slice(3) === siteDay.slice(3);
/**
 * Articles know bold and italics; quotes, spoilers and smileys belong to forum posts.
 */
const articleCodes = { tags: { b: ['<b>', '</b>'], i: ['<i>', '</i>'] }, smileys: {} } as const;

/**
 * The keys are what stands in the text of a post, and the values name icons. The toolbar shows
 * them in this order.
 */
const smileys = {
  ':)': 'smile',
  ':D': 'grin',
  'B)': 'cool',
  '[ПОПКОРН]': 'popcorn',
  '[КИНО]': 'film',
  '[КАССЕТА]': 'vhs',
  '[ОГОНЬ]': 'flame',
} as const;
const postCodes = {
  tags: {
    b: ['<b>', '</b>'],
    i: ['<i>', '</i>'],
    quote: ['<div class="fc-quote">', '</div>'],
    spoiler: ['<span class="fc-spoiler" tabindex="0" title="Щёлкните, если смотрели">', '</span>'],
  },
  smileys,
} as const;

/**
 * The forms repeat the limits as maxlength. A reply has no title field, and send ignores the title
 * it gets from here.
 */
const fields = {
  name: { limit: 40, instead: 'Зритель' },
  title: { limit: 80, instead: 'Без названия' },
  text: { limit: 1500, required: true },
} as const;

const encodings: readonly (readonly [PageEncoding, string])[] = [
  ['win1251', 'Windows'],
  ['koi8', 'КОИ-8'],
  ['translit', 'Latin'],
];

/**
 * One object serves all windows, and its fields keep their values from one page to the next until
 * the program restarts.
 */
export const flickcellarSite = {
  baseUrl,
  shown: {} as Shown,
  route: { view: 'home' } as Route,
  /** Pages shown since the machine was started. */
  visitor: 0,
  bannerTurn: -1,
  seat: [4, 7] as [row: number, seat: number],
  /** What came of the ticket machine. */
  ticketNote: '',
  forum: new Forum({
    key: keys.user,
    seeds: [...threads, ...lobbyTalk],
    sections: categories.map(([key]) => key),
    fallback: categories[0]?.[0] ?? '',
    sectionField: 'catKey',
    idBase: 5000,
    // A function, so that the time is read when a stamp is asked for; the day stays the fixed day
    // of the site.
    stamp: () => `${siteDay} ${timeOfDay()}`,
    order: 'opened',
    answers,
    ranks: { opener: 'Автор темы', member: 'Участник КиноФорума', reader: 'Читатель' },
  }),

  /** How often each thread was opened since the machine was started. */
  readings: new Map<number, number>(),

  // Whole posts are included, so search can find a thread by the author or the words of a reply.
  pagesToSearch(): SitePage[] {
    return [
      ...articles.map(({ id, title, snippet, body }) => ({
        path: `/article/${id}`,
        title: `${title} — Flickcellar`,
        about: snippet,
        text: body.join(' '),
      })),
      ...this.getThreads().map(({ id, title, posts }) => ({
        path: `/thread/${id}`,
        title: `${title} — КиноФорум`,
        text: posts.map(({ author, text }) => `${author}: ${text}`).join(' '),
      })),
    ];
  },

  parseUrl(address: string): Route {
    const { path, parameters } = readAddress(address);
    // /article/lift13 splits into an empty piece, article and lift13; the empty one before the
    // first slash is skipped.
    const [, first = '', id = ''] = path.split('/');
    if (!first) return { view: 'home' };
    if (first === 'article') return { view: 'article', id };
    if (first === 'rubric') return { view: 'rubric', rubric: id };
    if (first === 'forum') return { view: 'forum', cat: parameters.cat ?? '' };
    if (first === 'thread') return { view: 'thread', id };
    // These views need nothing but their name. Names that match neither this list nor a case above
    // give missing, so an address such as /home does not reach the front page.
    const views: readonly string[] = ['archive', 'boxoffice', 'newthread', 'zal', 'about'];
    return { view: views.includes(first) ? (first as View) : 'missing' };
  },

  // Parses the address afresh and does not use this.route, so it does not depend on what was drawn
  // last. An unknown article, thread or rubric gets the magazine's general title.
  getPageTitle(address: string): string {
    const { view, id, rubric = '' } = this.parseUrl(address);
    const title =
      view === 'article'
        ? articles.find((article) => article.id === id)?.title
        : view === 'thread'
          ? this.getThreads().find((thread) => String(thread.id) === id)?.title
          : rubricOf(rubric)?.title;
    return title ? `${title} — Flickcellar` : 'Flickcellar: журнал о кино из подвала';
  },

  // Each call counts as a showing: visitor and bannerTurn move on, and with five banners turn 4 is
  // followed by 0. They must move before renderBanner runs, which reads both. The start value of
  // -1 makes the first page show banner 0.
  renderSite(address: string): string {
    this.route = this.parseUrl(address);
    this.visitor++;
    this.bannerTurn = (this.bannerTurn + 1) % banners.length;
    const page =
      `<div class="fc-page"><table class="fc-frame"><tr valign="top"><td class="fc-left">${this.renderMenu(this.route)}</td>` +
      `<td class="fc-main">${this.renderBanner()}${this.renderMasthead()}<div class="fc-body">` +
      `${this.renderView(this.route)}</div>${this.renderFooter()}</td></tr></table></div>`;
    // Done last, on the whole page, so that the menu, banner and footer change encoding together
    // with the body.
    return markupIn(this.encoding(), page);
  },

  // A stored value that is not in encodings, or none at all, gives win1251.
  encoding(): PageEncoding {
    const stored = localStorage.getItem(keys.encoding);
    return encodings.find(([key]) => key === stored)?.[0] ?? 'win1251';
  },

  /** A letter as the chosen encoding shows it. */
  recodeChar: (encoding: string, letter: string): string =>
    encoding === 'koi' ? misreadKoi8(letter) : toLatin(letter),

  renderView(route: Route): string {
    // Functions and not finished text, so that just the wanted page is built. It matters for
    // renderThread, which counts a reading when it runs.
    const bodies: Partial<Record<View, () => string>> = {
      article: () => this.renderArticle(route.id ?? ''),
      rubric: () => this.renderRubric(route.rubric ?? ''),
      archive: () =>
        `<h1 class="fc-title">Прошлые номера</h1>${this.renderNewsList(articles)}<p class="fc-small">Материалов: ${articles.length}. Подшивка пахнет плёнкой.</p>`,
      boxoffice: () => this.renderChart(),
      forum: () => this.renderForum(route.cat ?? ''),
      thread: () => this.renderThread(route.id ?? ''),
      newthread: () => this.renderNewThread(),
      zal: () => this.renderHall(),
      about: () => this.renderAbout(),
      missing: () => this.renderMissing('Здесь пустая стена, проектор светит мимо.', '/', 'На главную'),
    };
    return (bodies[route.view] ?? (() => this.renderHome()))();
  },

  // Finds the menu item for pages that have none of their own: an article marks its rubric, a
  // thread and the new-thread form mark the forum.
  menuKeyOf({ view, id, rubric }: Route): string {
    if (view === 'rubric') return rubric ?? '';
    if (view === 'article') return articles.find((article) => article.id === id)?.categoryKey ?? 'home';
    return view === 'thread' || view === 'newthread' ? 'forum' : view;
  },

  renderMenu(route: Route): string {
    const marked = this.menuKeyOf(route);
    const item = (key: string, path: string, label: string) =>
      `<li${key === marked ? ' class="fc-on"' : ''}>${link(path, label)}</li>`;
    return (
      `<div class="fc-sign">${webGif('film', 3)}<b>FLICK<br>CELLAR</b></div>` +
      `<ul>${item('home', '/', 'Главная')}${rubricKeys.map((key) => item(key, `/rubric/${key}`, rubrics[key].title)).join('')}</ul>` +
      `<ul>${item('boxoffice', '/boxoffice', 'Касса')}${item('zal', '/zal', 'Кинозал')}${item('forum', '/forum', 'КиноФорум')}` +
      `${item('about', '/about', 'О журнале')}</ul>`
    );
  },

  // Relies on renderSite having advanced bannerTurn; the first banner stands in for a turn that is
  // out of range.
  renderBanner(): string {
    const banner = banners[this.bannerTurn] ?? banners[0];
    if (!banner) return '';
    return (
      `<a class="fc-banner ${banner.cls}" data-url="${banner.url}"><span class="fc-banner-icon">${webGif(banner.icon, 3)}` +
      `</span><span class="fc-banner-copy"><b>${banner.name}</b><br>${banner.text}</span>` +
      `<span class="fc-banner-cta">${banner.cta}</span></a>` +
      `<p class="fc-banner-note">Кино-Баннерная Сеть &middot; показ ${this.visitor}</p>`
    );
  },

  renderMasthead(): string {
    const chosen = this.encoding();
    const views = encodings.map(([key, name]) =>
      key === chosen ? `<b>${name}</b>` : `<a href="#" data-encoding="${key}">${name}</a>`,
    );
    return (
      `<div class="fc-masthead"><span>Журнал о кино. Выходит, когда погаснет свет.</span>` +
      `<span class="fc-encodings">${views.join(' | ')}</span></div>`
    );
  },

  renderFooter: (): string =>
    `<p class="fc-footer">&copy; 1998 Flickcellar, подвал дома 6 по Рельсовой, вход со двора, осторожно ступенька. ` +
    `<a href="mailto:kino@flickcellar.arts">kino@flickcellar.arts</a></p>`,

  // The rubric picks the picture: vhs and series have their own, and the rest share the film.
  renderStill({ categoryKey }: Article, big = false): string {
    const icon = categoryKey === 'vhs' ? 'vhs' : categoryKey === 'series' ? 'tv' : 'film';
    const edge = '<tr><td class="fc-still-perf"></td></tr>';
    return (
      `<table class="fc-still${big ? ' fc-still-big' : ''}">${edge}<tr><td class="fc-still-pic">` +
      `${webGif(icon, big ? 4 : 3)}</td></tr>${edge}</table>`
    );
  },

  // Keeps the order of the list it is given. The callers pass parts of articles, which is sorted
  // once at load, so the newest stands first.
  renderNewsList(list: readonly Article[]): string {
    const items = list.map((article) => {
      const path = `/article/${article.id}`;
      return (
        `<dt><b class="fc-date">${shortDate(article.date)}</b> <span class="fc-rub fc-rub-${article.categoryKey}">` +
        `[${rubricOf(article.categoryKey).label}]</span> ${link(path, article.title, 'fc-headline')}` +
        `${isFresh(article) ? ' <span class="fc-new">NEW!</span>' : ''}</dt>` +
        `<dd>${article.snippet} ${link(path, 'дальше&nbsp;&gt;&gt;', 'fc-more')}</dd>`
      );
    });
    return `<dl class="fc-news">${items.join('')}</dl>`;
  },

  renderHome(): string {
    const [lead, ...others] = articles.slice(0, 12);
    if (!lead) return '';
    const top = chart.slice(0, 5).map(({ title, tickets }) => `<li>${title} <small>${tickets}&nbsp;тыс.</small></li>`);
    // Thread titles may come from visitors and are escaped; article titles come with the site and
    // are not.
    const talk = this.getThreads()
      .slice(0, 4)
      .map(
        ({ id, title, posts }) => `<li>${link(`/thread/${id}`, escape(title))} <small>(${posts.length})</small></li>`,
      );
    return (
      `<div class="fc-lead">${this.renderStill(lead, true)}<div><h1 class="fc-title">${link(`/article/${lead.id}`, lead.title)}` +
      `</h1><p>${lead.snippet}</p><p class="fc-small">${lead.author}, ${lead.date}</p></div></div>` +
      `<div class="fc-columns"><div>${this.renderNewsList(others)}<p>${link('/archive', 'Прошлые номера&nbsp;&gt;&gt;', 'fc-more')}</p></div><div class="fc-side"><h2>Касса</h2>` +
      `<ol>${top.join('')}</ol>${link('/boxoffice', 'Вся десятка минус два&nbsp;&gt;&gt;', 'fc-more')}` +
      `<h2>В фойе спорят</h2><ul>${talk.join('')}</ul></div></div>`
    );
  },

  renderArticle(id: string): string {
    const article = articles.find((each) => each.id === id);
    if (!article) return this.renderMissing('Такой статьи у нас нет.', '/', 'На главную');
    const { title, body, author, date, categoryKey, tickets } = article;
    // A rating of 4 gives four marks of the first kind and one of the second. It must stay within
    // 0 to 5, since repeat throws on a negative count; 0 or none shows no marks.
    const score = tickets
      ? `<p class="fc-score" title="${tickets} из 5">${'<i></i>'.repeat(tickets)}${'<s></s>'.repeat(5 - tickets)}</p>`
      : '';
    // Up to three other pieces by the same author, the newest first as articles is already sorted.
    const more = articles.filter((each) => each.author === author && each !== article).slice(0, 3);
    return (
      `<p class="fc-crumbs">${link('/', 'Главная')} &gt; ${link(`/rubric/${categoryKey}`, rubrics[categoryKey].title)}</p>` +
      `<h1 class="fc-title">${title}</h1><p class="fc-small">${author}, ${date}</p>${this.renderStill(article, true)}` +
      `<div class="fc-text">${body.map((part) => `<p>${formatPost(part, articleCodes)}</p>`).join('')}</div>${score}` +
      (more.length > 0 ? `<h2>Ещё пишет ${author}</h2>${this.renderNewsList(more)}` : '')
    );
  },

  renderRubric(key: string): string {
    // hasOwn keeps out names that objects inherit, such as toString, which a plain lookup would
    // find.
    const rubric = Object.hasOwn(rubrics, key) ? rubricOf(key) : undefined;
    if (!rubric) return this.renderMissing('Такой рубрики у нас нет.', '/', 'На главную');
    const list = articles.filter(({ categoryKey }) => categoryKey === key);
    return (
      `<p class="fc-crumbs">${link('/', 'Главная')} &gt; ${rubric.title}</p><h1 class="fc-title">${rubric.title}</h1>` +
      `<p class="fc-about"><i>${rubric.about}</i></p>` +
      (list.length > 0 ? this.renderNewsList(list) : '<p>В этой рубрике пока нет материалов.</p>') +
      `<p class="fc-small">Материалов в рубрике: ${list.length}. ${link('/', 'Все новости&nbsp;&gt;&gt;')}</p>`
    );
  },

  renderMissing: (sentence: string, path: string, label: string): string =>
    `<h1 class="fc-title">Страница не найдена</h1><p>${sentence} Возможно, материал перенесли в архив или в адресе ` +
    `опечатка.</p><p>${link(path, label)}</p>`,

  renderChart(): string {
    // The best seller sets the scale: its bar is 150 pixels wide, and half as many tickets make
    // 75.
    const most = Math.max(...chart.map(({ tickets }) => tickets));
    const lines = chart.map(({ title, tickets, before, weeks, note }, index) => {
      // From 40 before to 30 now gives 30 / 40 - 1 = -0.25, shown as -25%. Without an earlier
      // figure there is nothing to divide by, and the film is marked as new.
      const change = before ? Math.round((tickets / before - 1) * 100) : 0;
      const sign = before
        ? `<span class="${change < 0 ? 'fc-down' : 'fc-up'}">${change > 0 ? '+' : ''}${change}%</span>`
        : '<span class="fc-new">NEW!</span>';
      return (
        `<tr><td>${index + 1}</td><td><b>${title}</b><br><small>${note}</small></td><td>${weeks}</td><td>${sign}</td>` +
        `<td><span class="fc-bar" style="width:${Math.round((tickets / most) * 150)}px"></span> ${tickets}</td></tr>`
      );
    });
    return (
      '<h1 class="fc-title">Касса: 5 и 6 декабря</h1><table class="fc-chart"><tr><th>№</th><th>Фильм</th><th>Неделя</th>' +
      `<th>Спрос</th><th>Билеты, тыс.</th></tr>${lines.join('')}</table><p class="fc-small">Считал Стас Кассиров, дважды: ` +
      'по корешкам и по фантикам. Фантиков больше.</p>'
    );
  },

  renderHall(): string {
    const [row, seat] = this.seat;
    const plan = Array.from({ length: rows }, (_, at) => {
      const line = Array.from({ length: seats }, (_, place) => {
        const [r, s] = [at + 1, place + 1];
        // The visitor's seat goes before a sold one, so choosing a sold seat still marks it; the
        // text below then says that it is taken, and the ticket button is disabled.
        const state = r === row && s === seat ? 'fc-mine' : isTaken(r, s) ? 'fc-taken' : '';
        return `<td><a href="#" class="${state}" data-seat="${r}-${s}" title="Ряд ${r}, место ${s}"></a></td>`;
      });
      return `<tr><th>${at + 1}</th>${line.join('')}</tr>`;
    });
    // options takes pairs of value and label; here the title is both, and printTicket gets it as
    // the film.
    const films = chart.map(({ title }) => [title, title] as const);
    return (
      '<h1 class="fc-title">Кинозал «Авангард», вид сверху</h1><p>Щёлкните по креслу, и мы расскажем, что с него видно. ' +
      'Проверено редакцией лично, за 126 сеансов.</p><div class="fc-hall"><div class="fc-screen">ЭКРАН</div>' +
      `<table>${plan.join('')}</table></div><p class="fc-seat"><b>Ряд ${row}, место ${seat}.</b> ` +
      `${isTaken(row, seat) ? 'Занято. Но если бы не было: ' : ''}${seatView(row, seat)}</p>` +
      `<p><select name="film">${options(films)}</select> <button type="button" class="fc-ticket"` +
      `${isTaken(row, seat) ? ' disabled' : ''}>Напечатать билет</button> ${this.ticketNote}</p>`
    );
  },

  renderAbout: (): string =>
    '<h1 class="fc-title">О журнале</h1><div class="fc-text"><p>Flickcellar делают четыре человека, один стул из ' +
    'видеосалона и обогреватель. Мы сидим в подвале, потому что там темно, а в темноте кино видно лучше.</p>' +
    '<p><b>Марта Задник</b> пишет рецензии. Досматривает всё, даже если все ушли. Однажды закрыла кинотеатр сама.</p>' +
    '<p><b>Глеб Перемоткин</b> отвечает за кассеты: 1 140 штук, все перемотаны. К людям относится так же.</p>' +
    '<p><b>Стас Кассиров</b> считает деньги, которых у нас нет.</p>' +
    '<p><b>Тётя Зина</b> смотрит сериалы с 1971 года. Её диван указан в выходных данных.</p>' +
    '<p>Принципы: не спим на показах, не берём конфет у прокатчиков (кроме «Ночной смены»), конец рассказываем только ' +
    'тем, кто сам попросил. Оцениваем билетами: столько раз мы готовы заплатить снова.</p></div>',

  renderForum(cat: string): string {
    // An unknown or empty category leaves this undefined, and then all threads are listed.
    const chosen = categories.find(([key]) => key === cat);
    const tabs = categories.map(([key, name]) => (key === cat ? `<b>${name}</b>` : link(`/forum?cat=${key}`, name)));
    // The viewers column adds the readings counted since the start to the number the thread came
    // with.
    const lines = this.getThreads()
      .filter(({ section }) => !chosen || section === cat)
      .map(
        ({ id, title, section, posts, views }) =>
          `<tr><td>${link(`/thread/${id}`, escape(title), 'fc-headline')}<br><small>${categoryName(section)}, открыл(а) ` +
          `${escape(posts[0]?.author)}</small></td><td>${posts.length}</td><td>${views + (this.readings.get(id) ?? 0)}</td>` +
          `<td><small>${escape(posts.at(-1)?.date)}<br>${escape(posts.at(-1)?.author)}</small></td></tr>`,
      );
    return (
      `<h1 class="fc-title">КиноФорум</h1><p>${chosen ? link('/forum', 'Всё') : '<b>Всё</b>'} | ${tabs.join(' | ')}</p>` +
      `<table class="fc-chart"><tr><th>Тема</th><th>Реплик</th><th>Зрителей</th><th>Последняя</th></tr>${lines.join('')}` +
      `</table><p>${link('/newthread', 'Открыть тему')}</p>`
    );
  },

  renderThread(id: string): string {
    const thread = this.getThreads().find((each) => String(each.id) === id);
    if (!thread) return this.renderMissing('Такой темы на форуме нет.', '/forum', 'К темам');
    // Counted while drawing, so drawing the same thread again adds one too.
    this.readings.set(thread.id, (this.readings.get(thread.id) ?? 0) + 1);
    // data-cite holds the place of a post in this list, and attachEvents gives bindCiting the
    // posts of the same thread, so both must keep the same order.
    const lines = thread.posts.map(
      ({ author, date, text, rank = 'Зритель' }, index) =>
        `<div class="fc-post"><p><b>${escape(author)}</b> <i>${escape(rank)}</i> <span>${escape(date)} <a href="#" data-cite="${index}">цитировать</a></span></p>` +
        `${formatPost(text, postCodes)}</div>`,
    );
    return (
      `<p class="fc-crumbs">${link('/forum', 'КиноФорум')} &gt; ${link(`/forum?cat=${thread.section}`, categoryName(thread.section))}</p>` +
      `<h1 class="fc-title">${escape(thread.title)}</h1>${lines.join('')}` +
      this.renderForm('reply', 'Ответить', `data-thread="${thread.id}"`)
    );
  },

  renderNewThread(): string {
    return (
      `<p class="fc-crumbs">${link('/forum', 'КиноФорум')} &gt; Новая тема</p><h1 class="fc-title">Новая тема</h1>` +
      this.renderForm(
        'open',
        'Открыть тему',
        '',
        `<p><select name="section">${options(categories)}</select> <input name="title" size="44" maxlength="80" placeholder="О чём речь"></p>`,
      )
    );
  },

  // data adds attributes to the form, and more adds markup above the name. send reads act and
  // data-thread to tell a reply from a new thread. An arrow function does not get the object as
  // this, hence the direct use of flickcellarSite.
  renderForm: (act: 'reply' | 'open', label: string, data = '', more = ''): string =>
    `<form class="fc-form" data-act="${act}" ${data}><p class="fc-error"></p>${more}` +
    `<p><input name="name" size="24" maxlength="40" placeholder="Ваше имя"></p>${flickcellarSite.renderToolbar('fc-text')}` +
    `<p><textarea id="fc-text" name="text" rows="6" cols="60" maxlength="1500"></textarea></p>` +
    `<button type="submit">${label}</button></form>`,

  renderToolbar(target: string): string {
    const tag = (code: string, face: string) =>
      `<button type="button" class="fc-tag" data-target="${target}" data-tag="${code}">${face}</button>`;
    const smile = ([sign, icon]: [string, string]) =>
      `<button type="button" class="fc-smile" data-target="${target}" data-smile="${sign}" title="${sign}">${webGif(icon)}</button>`;
    return (
      `<div class="fc-toolbar">${tag('b', '<b>Ж</b>')}${tag('i', '<i>К</i>')}${tag('quote', 'Цитата')}` +
      `${tag('spoiler', 'Спойлер')}<span class="fc-gap"></span>${Object.entries(smileys).map(smile).join('')}</div>`
    );
  },

  getThreads(): ForumThread[] {
    return this.forum.getThreads();
  },
  addReply(id: number, author: string, text: string): number {
    return this.forum.addReply(id, author, text);
  },
  addThread(category: string, title: string, author: string, text: string): number {
    return this.forum.addThread(category, title, author, text);
  },

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // send, printTicket and the redraws need these after this method has returned.
    this.shown = { window: shownIn, container, browser };
    // The page being wired already holds the note in its markup, so clearing it here makes it show
    // once.
    this.ticketNote = '';
    bindToolbar(container);
    // The thread comes from the form on the page; a page without a reply form gives an empty list
    // and nothing to cite.
    const { thread = '' } = container.querySelector<HTMLElement>('.fc-form')?.dataset ?? {};
    bindCiting(container, this.getThreads().find(({ id }) => String(id) === thread)?.posts ?? []);
    onPress(container, '[data-encoding]', ({ dataset }) => {
      writeText(keys.encoding, dataset.encoding ?? '');
      showAgainAsTyped(this, this.shown);
    });
    onPress(container, '.fc-spoiler', ({ classList }) => classList.toggle('fc-open'));
    onPress(container, '[data-seat]', ({ dataset }) => {
      // renderHall wrote data-seat as row and seat, so 4-7 becomes row 4, seat 7.
      const [row = 1, seat = 1] = (dataset.seat ?? '').split('-').map(Number);
      this.seat = [row, seat];
      window.soundSys?.playClick();
      showAgainAsTyped(this, this.shown);
    });
    onPress(container, '.fc-ticket', () => this.printTicket(fieldText(container, '[name=film]') ?? ''));
    onSubmit(container, '.fc-form', (form) => {
      // An empty answer means that the post went through; a refusal is written into the form
      // without drawing the page again.
      const refusal = this.send(form);
      const place = form.querySelector('.fc-error');
      if (!refusal || !place) return;
      place.textContent = refusal;
      place.scrollIntoView({ block: 'nearest' });
    });
  },

  /** Answers why nothing was written, or nothing. */
  send(form: HTMLFormElement): string {
    const field = (name: string) => fieldText(form, `[name=${name}]`);
    // Both forms pass through here. Just the text is required; a blank name is replaced by Зритель
    // and a blank title by Без названия.
    const entry = takeEntry({ name: field('name'), title: field('title'), text: field('text') }, fields);
    if (!entry) return 'Немое кино мы любим, но здесь нужен текст.';
    const { act, thread } = form.dataset;
    // A number that stands for the new thread or the reply; zero means that it was not kept.
    const kept =
      act === 'open'
        ? this.addThread(field('section') ?? '', entry.title, entry.name, entry.text)
        : this.addReply(Number(thread), entry.name, entry.text);
    if (!kept) return 'Не записалось: плёнка кончилась.';
    window.soundSys?.playDing();
    const { window: shownIn, browser } = this.shown;
    // A new thread has an address of its own and is opened there; a reply belongs to the page
    // already shown, which is drawn again.
    if (act === 'open' && shownIn) (browser ?? window.appVoyant)?.navigate(shownIn, `${baseUrl}/thread/${kept}`);
    else showAgain(this, this.shown);
    return '';
  },

  printTicket(film: string): void {
    const [row, seat] = this.seat;
    // Row 4, seat 7 gives 4 * 100 + 7 = 407, padded to 0407 and printed as 00407. Seat numbers
    // stay below 100, so two places do not share a ticket number.
    const lines = [
      `К/Т «АВАНГАРД»                 БИЛЕТ № 0${String(row * 100 + seat).padStart(4, '0')}`,
      '----------------------------------------------',
      film.toUpperCase(),
      `${siteDay}   19:30   РЯД ${row}   МЕСТО ${seat}`,
      '----------------------------------------------',
      seatView(row, seat),
      '',
      'Контроль отрывает билет, но не руки.',
    ];
    const name = saveText('BILET.TXT', textOfLines(lines), { open: true });
    // saveText gives a name back when the file was kept. The note has to be set before the redraw,
    // which puts it beside the button.
    this.ticketNote = name ? `${name} лежит в «Моих документах».` : 'Лента в автомате кончилась, билет не напечатан.';
    showAgainAsTyped(this, this.shown);
  },
};

/**
 * An unknown key takes the name of the first category, the same one that Forum is given as its
 * fallback.
 */
function categoryName(key: string): string {
  return categories.find(([each]) => each === key)?.[1] ?? categories[0]?.[1] ?? '';
}
