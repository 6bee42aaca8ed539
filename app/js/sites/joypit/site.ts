/*
 * Draws a forum as HTML strings and handles what is posted in it. An address goes through
 * parseUrl, which picks a view and an id, and renderSite builds that view from the threads the
 * Forum object returns. Once the HTML stands in a container, attachEvents has to run: it keeps the
 * window, container and browser in `shown` and connects the toolbar, citing and submitting. A
 * submitted form reaches send, which stores a thread or reply and shows the result, or calls
 * refuse to put a message into the same form.
 */
import { options } from '#kits/sites/choices.ts';
import { onSubmit } from '#kits/sites/press.ts';
import './joypit.css';
import { fieldText, takeEntry, timeOfDay } from '#kits/sites/entries.ts';
import { bindCiting, bindToolbar, Forum, type ForumThread, formatPost } from '#kits/sites/forum.ts';
import { escape } from '#lib/escape.ts';
import { webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answers } from './answers.ts';
import { evenings } from './evenings.ts';
import { seasonThreads } from './season-threads.ts';
import { sections, threads, today } from './threads.ts';

type View = 'index' | 'forum' | 'thread' | 'post' | 'missing';
/**
 * What parseUrl makes of an address. The id stays a string, as it may name a section or a thread,
 * and is empty when the address has none.
 */
interface Route {
  view: View;
  id: string;
}

const baseUrl = siteAddress('joypit');
/**
 * The label goes in as HTML, which lets renderForum pass an icon with it. Text that people typed,
 * such as a thread title, has to be escaped by the caller.
 */
const link = (path: string, label: string) => `<a data-url="${baseUrl}${path}">${label}</a>`;
const home = link('/', 'Joypit');
const fields = {
  name: { limit: 40, instead: 'Прохожий' },
  title: { limit: 80, instead: 'Без названия' },
  text: { limit: 1500, required: true },
} as const;

/**
 * One table for both directions: formatText hands it to formatPost, and renderForm builds its
 * smiley buttons from it. The tag buttons are written out by hand there, so a new tag needs a
 * button as well.
 */
const codes = {
  tags: {
    b: ['<b>', '</b>'],
    i: ['<i>', '</i>'],
    quote: ['<div class="forum98-quote"><b>цитата:</b><hr>', '<hr></div>'],
    code: ['<pre class="forum98-code">', '</pre>'],
  },
  smileys: {
    ':)': 'smile',
    ':D': 'grin',
    ':P': 'tongue',
    'B)': 'cool',
    '[ОГОНЬ]': 'flame',
    '[РОК]': 'guitar',
  },
} as const;

/** People who are here every evening, with what stands under their names. */
const ranks: Record<string, string> = {
  Кротов: 'модератор',
  'Дед с джойстиком': 'лифтёр на пенсии',
  Рокси: 'прошла всё',
  Бабай: 'должник',
  'Лёха П-200': 'кредитор',
  'Тихий Омут': 'ночная смена',
  Кнопка: '5 «В»',
  Volt: 'шкаф',
  Saper_1974: 'женат',
  'Ленка из бухгалтерии': '100% тайников',
  Ботаник: 'знает ответы',
  'Мама Кнопки': 'высшая власть',
  'Павел А.': 'начальник (чей-то)',
};

/**
 * The methods reach each other and the shared `shown`, `forum` and `readings` through `this`, so
 * they have to be called on this object and not passed around detached.
 */
export const joypitSite = {
  baseUrl,
  shown: {} as Shown,
  forum: new Forum({
    key: 'orvane_joypit_user_v1',
    seeds: [...threads, ...evenings, ...seasonThreads],
    sections: sections.map(({ id }) => id),
    fallback: 'hall',
    sectionField: 'forum',
    idBase: 9000,
    // A function, so the clock is read when a post is stamped and not when the module loads. The
    // date part is the fixed `today` of the forum, the same one that renderSite prints at the
    // foot.
    stamp: () => `${today} ${timeOfDay()}`,
    order: 'answered',
    answers,
  }),

  /** How often each thread was opened since the machine was started. */
  readings: new Map<number, number>(),

  // Makes one search entry per thread, with its posts joined as `author: text`. The text is the
  // raw form, before formatText turns codes into HTML.
  pagesToSearch(): SitePage[] {
    return this.getThreads().map(({ id, title, posts }) => ({
      path: `/thread?id=${id}`,
      title: `${title} — Joypit`,
      text: posts.map(({ author, text }) => `${author}: ${text}`).join(' '),
    }));
  },

  // The thread's own number is left alone and the openings counted by renderThread are added on
  // top: 1999 views and two openings give 2001.
  viewsOf({ id, views }: ForumThread): number {
    return views + (this.readings.get(id) ?? 0);
  },

  // Checks that the section or thread exists, so an unknown id ends up as `missing` before
  // anything is drawn. For `/post` the id is passed on unchecked, since it is just the section to
  // start from.
  parseUrl(address: string): Route {
    const { path, parameters } = readAddress(address);
    const { id = '' } = parameters;
    if (path === '/') return { view: 'index', id };
    if (path === '/forum' && sections.some((section) => section.id === id)) return { view: 'forum', id };
    if (path === '/thread' && this.findThread(id)) return { view: 'thread', id };
    return { view: path === '/post' ? 'post' : 'missing', id };
  },

  getPageTitle(address: string): string {
    const { view, id } = this.parseUrl(address);
    // Every view except a thread looks its id up among the sections, so `/post` with a section id
    // is titled by that section. Without a match the general title is used.
    const title = view === 'thread' ? this.findThread(id)?.title : sections.find((section) => section.id === id)?.name;
    return title ? `${title} — Joypit` : 'Joypit: форум игроков';
  },

  renderSite(address: string): string {
    const { view, id } = this.parseUrl(address);
    // Functions and not finished strings, so only the chosen view is drawn. Building them all
    // would make renderThread count a reading on pages that merely share its id. The Record type
    // makes the compiler ask for a body whenever a view is added.
    const bodies: Record<View, () => string> = {
      index: () => this.renderIndex(),
      forum: () => this.renderForum(id),
      thread: () => this.renderThread(id),
      post: () => this.renderPost(id),
      missing: () => this.renderMissing(),
    };
    const credit =
      `<p class="forum98-credit">Форум работает на Forum Board 98 &middot; Всё время московское &middot; ` +
      `${escape(today)}</p>`;
    return `<div class="forum98-container"><div class="forum98-page">${bodies[view]()}${credit}</div></div>`;
  },

  header(crumbs: string): string {
    const links = [
      link('/', 'Все разделы'),
      link('/post', 'Новая тема'),
      `<a data-url="${siteAddress('lookwell', '/')}">Поиск</a>`,
      `<a data-url="${siteAddress('hintcrypt', '/')}">Читы</a>`,
      '<a href="mailto:krotov@joypit.rec">Модератору</a>',
    ];
    return (
      `<table class="forum98-header"><tr><td class="forum98-logo">${webGif('joystick', 2)}<b>Joypit</b> ` +
      `<small>форум</small></td><td class="forum98-toplinks">${links.join(' | ')}</td></tr></table>` +
      `<p class="forum98-crumbs">${webGif('folder')} ${crumbs}</p>`
    );
  },

  renderMissing(): string {
    return (
      `${this.header(`${home} &raquo; <b>Ошибка</b>`)}<p class="forum98-locked">${webGif('warn')} Такой темы или ` +
      'раздела нет. Возможно, модератор удалил её за флуд.</p>' +
      `<p class="forum98-nav">${link('/', '&laquo; Все разделы')}</p>`
    );
  },

  renderIndex(): string {
    const all = this.getThreads();
    const rows = sections.map(({ id, name, about, icon }) => {
      const inside = all.filter(({ section }) => section === id);
      // The first post opens the thread and is not an answer: threads of 5 and 3 posts give 4 + 2
      // = 6. The last column of the row takes `inside[0]`, so it relies on the order in which the
      // forum returns threads.
      const count = inside.reduce((sum, { posts }) => sum + posts.length - 1, 0);
      return (
        `<tr><td>${webGif(icon, 2)}</td><td><b>${link(`/forum?id=${id}`, name)}</b><br><small>${about}</small></td>` +
        `<td>${inside.length}</td><td>${count}</td><td>${last(inside[0])}</td></tr>`
      );
    });
    // Opening posts count here, so this total is larger than the sum of the answers column by one
    // for each thread.
    const posts = all.reduce((sum, thread) => sum + thread.posts.length, 0);
    return (
      this.header('<b>Joypit</b>') +
      `<table class="forum98-list"><tr><th colspan="2">Раздел</th><th>Тем</th><th>Ответов</th><th>Последнее</th></tr>` +
      `${rows.join('')}</table><p class="forum98-who">${webGif('eye')} Сейчас на форуме: <b>Кротов</b>, ` +
      `${present(new Date().getHours()).join(', ')} и вы. Всего сообщений: ${posts}, извинений: 4.</p>`
    );
  },

  renderForum(id: string): string {
    const section = sections.find((each) => each.id === id);
    // A lock wins over the flame, so a closed thread never shows as hot however often it is read.
    // The flame needs more than 2000 views, with openings from this session included.
    const rows = this.getThreads()
      .filter((thread) => thread.section === id)
      .map(
        (thread) =>
          `<tr><td>${webGif(thread.locked ? 'lock' : this.viewsOf(thread) > 2000 ? 'flame' : 'folder')}</td>` +
          `<td><b>${link(`/thread?id=${thread.id}`, escape(thread.title))}</b></td>` +
          `<td>${escape(thread.posts[0]?.author)}</td><td>${thread.posts.length - 1}</td><td>${this.viewsOf(thread)}</td>` +
          `<td>${last(thread)}</td></tr>`,
      );
    return (
      `${this.header(`${home} &raquo; <b>${section?.name}</b>`)}<table class="forum98-list"><tr><th colspan="2">Тема` +
      `</th><th>Автор</th><th>Ответов</th><th>Читали</th><th>Последнее</th></tr>${rows.join('')}</table>` +
      `<p class="forum98-nav">${link(`/post?id=${id}`, `${webGif('new')} Открыть тему здесь`)}</p>`
    );
  },

  renderThread(id: string): string {
    const thread = this.findThread(id);
    // parseUrl has already turned away unknown ids, but a direct call can still bring one, and
    // nothing may be counted for it.
    if (!thread) return this.renderMissing();
    // Drawing is what counts as reading, so drawing the same thread again adds another. The map is
    // held in memory and starts empty with each load of the module.
    this.readings.set(thread.id, (this.readings.get(thread.id) ?? 0) + 1);
    // A thread whose section is not in the list is shown under the first one, so the crumbs still
    // lead somewhere.
    const section = sections.find((each) => each.id === thread.section) ?? sections[0];
    // Numbers on the page start at 1 while `data-cite` starts at 0: post #1 carries 0, its place
    // in the posts array that attachEvents gives to bindCiting. A closed thread gets no citing
    // links, just as it gets no form.
    const posts = thread.posts.map(
      ({ author, date, text }, index) =>
        `<tr><td class="forum98-author"><b>${escape(author)}</b><br><small>${ranks[author] ?? 'игрок'}</small></td>` +
        `<td><p class="forum98-date">#${index + 1} &middot; ${escape(date)}${thread.locked ? '' : ` &middot; <a href="#" data-cite="${index}">цитировать</a>`}` +
        `</p>${this.formatText(text)}</td></tr>`,
    );
    const crumbs = `${home} &raquo; ${link(`/forum?id=${section?.id}`, section?.name ?? '')} &raquo; <b>${escape(thread.title)}</b>`;
    // `data-thread` is how the id travels: attachEvents reads it to find the posts to cite, and
    // send reads it to know where the answer belongs.
    const form = thread.locked
      ? `<p class="forum98-locked">${webGif('lock')} Тема закрыта. Все всё сказали.</p>`
      : this.renderForm('reply', `data-thread="${thread.id}"`, 'Ответить');
    return `${this.header(crumbs)}<table class="forum98-posts">${posts.join('')}</table>${form}`;
  },

  // The section and title fields exist only in this form, slipped in through `more`. The section
  // page links here with its own id, which goes to options together with the list.
  renderPost(id: string): string {
    const names = sections.map((section) => [section.id, section.name] as const);
    const more =
      `<p><label>Раздел: <select name="section">${options(names, id)}</select></label></p>` +
      '<p><label>Тема: <input name="title" size="50" maxlength="80"></label></p>';
    return `${this.header(`${home} &raquo; <b>Новая тема</b>`)}${this.renderForm('open', '', 'Открыть тему', more)}`;
  },

  renderForm(act: 'reply' | 'open', data: string, label: string, more = ''): string {
    // `data-target` has to equal the id of the textarea below, for tags and smileys alike.
    const tag = (code: string, face: string) =>
      `<button type="button" data-target="forum98-text" data-tag="${code}">${face}</button>`;
    const smileys = Object.entries(codes.smileys).map(
      ([sign, icon]) =>
        `<a class="forum98-smile" data-target="forum98-text" data-smile="${sign}" title="${sign}">${webGif(icon)}</a>`,
    );
    // The length limits repeat those in `fields` (40 and 1500 here, 80 in renderPost), so change
    // them together. `data-act` decides in send whether a thread or an answer is stored.
    return (
      `<form class="forum98-form" data-act="${act}" ${data}><b>${label}</b>${more}<p><label>Имя: <input name="name" size="24" maxlength="40"></label></p>` +
      `<p class="forum98-tools">${tag('b', '<b>Ж</b>')}${tag('i', '<i>К</i>')}${tag('quote', 'Цитата')}` +
      `${tag('code', 'Код')} ${smileys.join(' ')}</p>` +
      `<p><textarea id="forum98-text" name="text" rows="6" cols="64" maxlength="1500"></textarea></p>` +
      `<button type="submit">${label}</button></form>`
    );
  },

  formatText: (text: string): string => (text ? formatPost(text, codes) : ''),
  getThreads(): ForumThread[] {
    return this.forum.getThreads();
  },
  findThread(id: string): ForumThread | undefined {
    // Compared as text, so `13` finds thread 13, while `013` or an empty id finds nothing.
    return this.getThreads().find((thread) => String(thread.id) === id);
  },
  addReply(id: number, author: string, text: string): number {
    return this.forum.addReply(id, author, text);
  },
  // The number returned becomes the id in the address that send opens; zero is taken there to mean
  // that nothing was stored.
  addThread(section: string, title: string, author: string, text: string): number {
    return this.forum.addThread(section, title, author, text);
  },

  // Runs after the HTML of renderSite is in the container, since it looks for the form there. The
  // parameter `window` hides the global one inside this method.
  attachEvents(window: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window, container, browser };
    bindToolbar(container);
    onSubmit(container, '.forum98-form', (form) => this.send(form));
    // With no form on the page, or with the form for a new thread, the id is empty, no thread is
    // found and bindCiting gets an empty list.
    const { thread = '' } = container.querySelector<HTMLElement>('.forum98-form')?.dataset ?? {};
    bindCiting(container, this.findThread(thread)?.posts ?? []);
  },

  send(form: HTMLFormElement): void {
    const field = (name: string) => fieldText(form, `[name=${name}]`);
    const entry = takeEntry({ name: field('name'), title: field('title'), text: field('text') }, fields);
    const { act, thread = '' } = form.dataset;
    if (!entry) {
      this.refuse('Сообщение пустое. Молчать можно и без форума.');
      return;
    }
    // Form data is text, so the thread id is turned back into a number for addReply.
    const kept =
      act === 'open'
        ? this.addThread(field('section') ?? '', entry.title, entry.name, entry.text)
        : this.addReply(Number(thread), entry.name, entry.text);
    if (!kept) {
      this.refuse('Сообщение не записалось: на диске форума нет места.');
      return;
    }
    window.soundSys?.playDing();
    // Renamed on the way out so that `window` goes on meaning the global object, whose sound and
    // browser are used around here.
    const { window: shownIn, browser } = this.shown;
    // A new thread has its own address, so the browser is sent there, with the global one used if
    // none was handed over. An answer belongs to the page already open, which is shown again.
    if (act === 'open' && shownIn) (browser ?? window.appVoyant)?.navigate(shownIn, `${baseUrl}/thread?id=${kept}`);
    else showAgain(this, this.shown);
  },

  /** What was typed stays in its fields. */
  refuse(why: string): void {
    const form = this.shown.container?.querySelector('.forum98-form');
    // The earlier message goes first, or repeated failures would pile up. The search stays inside
    // the form.
    form?.querySelector('.forum98-locked')?.remove();
    // The first `b` in the form is its label, so the message lands above the fields. Adding it in
    // place, without drawing the form anew, is what keeps the typed text. `why` is inserted as
    // HTML, so pass fixed wording only.
    form?.querySelector('b')?.insertAdjacentHTML('afterend', `<p class="forum98-locked">${webGif('warn')} ${why}</p>`);
    form?.querySelector('.forum98-locked')?.scrollIntoView({ block: 'nearest' });
  },
};

/** From when until when each of them is usually here. */
const hours: readonly (readonly [name: string, from: number, to: number])[] = [
  ['Рокси', 17, 24],
  ['Дед с джойстиком', 6, 22],
  ['Ленка из бухгалтерии', 9, 18],
  ['Кнопка', 15, 21],
  ['Volt', 20, 27],
  ['Тихий Омут', 22, 31],
  ['Бабай (прячется)', 11, 25],
];
/**
 * Ends above 24 run past midnight, so each hour is tried a second time with 24 added: at 2
 * o'clock, 26 falls within 20 to 27 and Volt is listed. The rows together cover the whole day, so
 * the sentence in renderIndex never gets an empty list.
 */
const present = (hour: number): string[] =>
  hours.filter(([, from, to]) => [hour, hour + 24].some((now) => now >= from && now < to)).map(([name]) => name);

/**
 * Takes undefined because renderIndex passes the first thread of a section that may have none;
 * that case, like a thread without posts, gives the quiet wording.
 */
function last(thread: ForumThread | undefined): string {
  const post = thread?.posts.at(-1);
  return post ? `<small>${escape(post.date)}<br>${escape(post.author)}</small>` : '<small>тихо</small>';
}
