/*
 * Runs the Pointhaven site: it parses addresses, frames pages, keeps replies and letters in
 * storage, and holds the state of the hint line and the testers' room in memory. An address goes
 * through `parseRoute` to a page function, which gets the site itself and reads what it needs from
 * it. After the markup is in place, `attachEvents` binds it; a press changes the state or the
 * storage, then navigates or redraws. The hint page has to be rendered before its keys work,
 * because rendering is what fills `keyMap`.
 */
import './pointhaven.css';
import { replyTo, withAnswers } from '#kits/sites/answers.ts';
import { articlePages } from '#kits/sites/article-pages.ts';
import { saveText } from '#kits/sites/documents.ts';
import { askFor, fieldText, takeEntry } from '#kits/sites/entries.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { takeStoreRoad } from '#kits/sites/store-button.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain } from '#shell/sites/showing.ts';
import { webRing } from '#shell/sites/web-ring.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { games, series } from './games.ts';
import { hintBooks, hintLine } from './hint-books.ts';
import { newLab, pointAt, sentence } from './lab.ts';
import { again, autoReplies, firstLetters, houseAnswers, type Letter, postscripts, recipients } from './letters.ts';
import { pages } from './pages.ts';
import { type Article, articles, issues } from './press.ts';

/**
 * Stored exactly as entered, with no escaping; that is left to the page that shows it.
 */
export interface Reply {
  author: string;
  date: string;
  text: string;
}

/** What a key of the telephone does. */
export type KeyAction = { url: string } | { reveal: string } | { notepad: string };

/**
 * Holds an object of reply lists, keyed by the id of the article. The letters under the next key
 * are a bare array.
 */
const repliesKey = 'orvane_pointhaven_replies_v1';
const lettersKey = 'orvane_pointhaven_letters_v1';
/**
 * Given to each new reply and letter instead of the real date, so visitors write on the site's own
 * day.
 */
const today = '14.12.1998';
const rule = '='.repeat(64);

/**
 * `decodeURIComponent` throws on a broken escape such as `%zz`. Undefined tells the caller to keep
 * the text as it was typed.
 */
const decodeWhole = (text: string) => {
  try {
    return decodeURIComponent(text);
  } catch {
    return undefined;
  }
};

/** The telephone is dialled by the keys of the keyboard, too, unless somebody is writing. */
function dialByKeyboard(event: KeyboardEvent): void {
  const { key, target, currentTarget } = event;
  // Takes exactly one digit, star or hash, so names of keys like 'Enter' don't pass. Ctrl and Alt
  // are left to shortcuts, and typing into a field must not dial.
  if (!/^[\d*#]$/.test(key) || event.ctrlKey || event.altKey || (target as Element).matches('input, textarea, select'))
    return;
  // Presses the button on the page instead of acting itself, so the mouse and the keyboard share
  // one handler. The quotes in the selector are needed for the star and the hash.
  (currentTarget as Element).querySelector<HTMLElement>(`[data-phone-key="${key}"]`)?.click();
}

/** The site of the adventure publisher. */
export class PointhavenSite implements Site {
  readonly baseUrl = siteAddress('pointhaven');
  /** What the telephone's keys do on the page that is shown. */
  keyMap: Record<string, KeyAction> = {};
  /** How many hints of a question have been given: `shockwire:0`. */
  readonly revealed: Record<string, number> = {};
  /**
   * Lives in memory only: it survives a walk through other pages, but not a reload. `resetLab`
   * replaces the object, so it is read through `this.lab` each time and not kept in a variable.
   */
  lab = newLab();
  private shown: Shown = {};

  // ── Addresses and pages ──

  parseRoute(address = ''): { path: string; params: Record<string, string> } {
    // Cuts off the scheme and whatever host follows, so full addresses and bare paths are handled
    // alike. An empty address means the site's own.
    const local = (address || this.baseUrl).trim().replace(/^https?:\/\/[^/]*/i, '');
    const [, path = '', query = ''] = /^([^?#]*)\??([^#]*)/.exec(local) ?? [];
    // Without a prototype, a parameter named `__proto__` or `constructor` is just another key, and
    // an absent one is really undefined.
    const params: Record<string, string> = Object.create(null);
    for (const pair of query.split('&')) {
      // Only the first two parts are used: `a=b=c` gives 'b', and a bare `e` gives an empty
      // string. A repeated key keeps its last value.
      const [key = '', value = ''] = pair.split('=');
      if (!key) continue;
      // The plus signs become spaces before decoding, so an encoded `%2B` comes through as a real
      // plus.
      const decoded = [decodeWhole(key), decodeWhole(value.replaceAll('+', ' '))];
      // If either half is broken, both stay raw: `q=%zz+1` gives '%zz+1', with the plus untouched.
      params[decoded.includes(undefined) ? key : (decoded[0] ?? key)] = decoded.includes(undefined)
        ? value
        : (decoded[1] ?? '');
    }
    // Case and closing slashes are dropped so that `/Games/` finds the page `/games`; a path with
    // nothing left becomes '/'.
    return { path: path.toLowerCase().replace(/\/+$/, '') || '/', params };
  }

  pagesToSearch(): SitePage[] {
    return [
      ...articlePages(articles, 'Pointhaven'),
      ...games.map(({ id, title, slogan, about }) => ({
        path: `/game?id=${id}`,
        title: `${title} — Pointhaven`,
        text: `${slogan} ${about}`,
      })),
    ];
  }

  getPageTitle(address: string): string {
    const { path, params } = this.parseRoute(address);
    // The whole table is built for any path, so the lookups have to bear missing parameters. An
    // unknown game or article gives undefined and falls back to the general title.
    const named: Record<string, string | undefined> = {
      '/games': series[params.series ?? '']?.[0] ?? 'Игры',
      '/game': games.find(({ id }) => id === params.id)?.title,
      '/news': 'The Wanderquill',
      '/article': articles.find(({ id }) => id === params.id)?.title,
      '/hints': 'Линия подсказок',
      '/verbix': 'Движок VERBIX',
      '/letters': 'Письма',
      '/search': 'Поиск',
    };
    return `Pointhaven: ${named[path] ?? 'приключения'}`;
  }

  renderSite(address: string): string {
    const { path, params } = this.parseRoute(address);
    // An unknown path shows the front page instead of an error. `path` itself is not changed, so
    // no menu entry is marked then.
    const page = ownValue(pages, path) ?? pages['/'];
    const menu = [
      ['/games', 'Игры'],
      ['/news', 'Wanderquill'],
      ['/hints', 'Подсказки'],
      ['/verbix', 'VERBIX'],
      ['/letters', 'Письма'],
    ].map(([to, label]) => `<a data-url="${this.baseUrl}${to}"${path === to ? ' class="is-here"' : ''}>${label}</a>`);
    return (
      `<div class="pointhaven"><div class="pointhaven-head"><a data-url="${this.baseUrl}/">POINTHAVEN</a><span>Приключения для тех, кто сначала смотрит</span></div>` +
      `<div class="pointhaven-menu">${menu.join('')}<form class="pointhaven-search"><input name="q" maxlength="60" value="${escape(path === '/search' ? params.q : '')}"><button>Найти</button></form></div>` +
      `<div class="pointhaven-page">${page?.(this, params) ?? ''}</div>${this.footer()}</div>`
    );
  }

  footer(): string {
    const mail = `mail@${siteHosts.pointhaven}`;
    return (
      '<div class="pointhaven-foot"><p>© 1998 Pointhaven Entertainment Company LLC, 190068, Причальная линия, 7, третий этаж, толкать</p>' +
      `<p>Пишите нам: ${webGif('mail')} <a href="mailto:${mail}">${mail}</a></p>` +
      '<p>Caseworks является товарным знаком Brindle &amp; Daughters. Farstrand является товарным знаком Ferry House Games. Сайт сделан для Voyant 4.0 и экрана 800x600.</p>' +
      `${webRing(this.baseUrl)}</div>`
    );
  }

  masthead(issueNo?: number): string {
    // Without a number, or with an unknown one, the first issue in the list is used; the front
    // page relies on this.
    const issue = issues.find(({ no }) => no === issueNo) ?? issues[0];
    return (
      `<div class="pointhaven-masthead"><a data-url="${this.baseUrl}/news">The Wanderquill</a>` +
      `<div><span>Вестник Pointhaven для игроков</span><span>${issue.title}</span><span>${issue.date}</span></div></div>`
    );
  }

  /**
   * Makes bars and a number from the title alone, so a game has the same ones at each visit. For
   * 'abc' the seed becomes 4882; the first step gives 97032, so the first digit is 2 and the first
   * bar is 1 wide with a gap of 2.
   */
  barcode(seed: string): string {
    let n = 7;
    // The remainder keeps `n` below 100003, so the products here and below stay far within exact
    // integers.
    for (const character of seed) n = (n * 31 + character.charCodeAt(0)) % 100003;
    let digits = '';
    const bars = Array.from({ length: 34 }, () => {
      n = (n * 1103 + 12345) % 100003;
      // All 34 bars move the sequence on, but only the first 12 leave a digit.
      if (digits.length < 12) digits += n % 10;
      return `<i style="width:${1 + (n % 3)}px;margin-right:${1 + (Math.floor(n / 8) % 2)}px"></i>`;
    });
    // Twelve digits split as 5, 5 and 2 behind a fixed zero, for example '0 21891 62278 42'.
    const line = ['0', digits.slice(0, 5), digits.slice(5, 10), digits.slice(10)].join(' ');
    return `<div class="pointhaven-barcode"><div>${bars.join('')}</div><span>${line}</span></div>`;
  }

  // ── The newsletter ──

  replies(articleId: string): Reply[] {
    // Whatever was stored is spread into a plain object; null or a number becomes an empty one.
    const all = readStored<Record<string, Reply[]>>(repliesKey, {}, (_, stored) => ({ ...Object(stored) }));
    // The id comes from outside, so inherited names must not count as lists. The check below also
    // turns a damaged entry into an empty list.
    const list = Object.hasOwn(all, articleId) ? all[articleId] : [];
    return Array.isArray(list) ? list : [];
  }

  /** Each with what somebody of the house says to it. */
  answeredReplies = (articleId: string): Reply[] =>
    withAnswers(this.replies(articleId), houseAnswers, ({ author, text }, { date }) => ({ author, date, text }));

  addReply(articleId: string, author?: string, text?: string): boolean {
    const rules = { author: { limit: 40, instead: 'Гость' }, text: { limit: 1000, required: true } };
    // An empty name gets the substitute, long entries are cut to their limit, and a blank text
    // gives no entry at all.
    const entry = takeEntry({ author, text }, rules);
    if (!entry) return false;
    const all = readStored<Record<string, Reply[]>>(repliesKey, {}, (_, stored) => ({ ...Object(stored) }));
    const reply = { author: entry.author, date: today, text: entry.text };
    // Writes the whole object back, so replies to other articles are kept. The new one goes last,
    // which leaves the oldest first. False means that nothing was stored.
    return writeStored(repliesKey, { ...all, [articleId]: [...this.replies(articleId), reply] });
  }

  articleText({ issue, rubric, page, title, lead, author, body }: Article): string {
    const { title: issueTitle, date } = issues.find(({ no }) => no === issue) ?? issues[0];
    return [
      rule,
      ` THE WANDERQUILL. ${issueTitle}, ${date}. ${rubric}, стр. ${page}`,
      rule,
      '',
      title,
      '',
      lead,
      '',
      author,
      '',
      ...body.flatMap((paragraph) => [paragraph, '']),
      rule,
      ` Pointhaven Entertainment Company. ${this.baseUrl}`,
    ].join('\n');
  }

  // ── The hint line ──

  hintBookText(gameId: string): string {
    const game = games.find(({ id }) => id === gameId);
    const book = ownValue(hintBooks, gameId);
    // Games without a hint book exist, and an empty string is the answer for them as well as for
    // an unknown id.
    if (!game || !book) return '';
    const puzzles = book.puzzles.flatMap(({ q, tiers }, index) => [
      `${index + 1}. ${q}`,
      ...tiers.map((hint, tier) => `   Подсказка ${tier + 1}: ${hint}`),
      '',
    ]);
    return [
      rule,
      ` ЛИНИЯ ПОДСКАЗОК POINTHAVEN ${hintLine}`,
      ` ${game.title}`,
      rule,
      '',
      ...puzzles,
      rule,
      ' Первая подсказка намекает, вторая называет предмет, третья решает.',
    ].join('\n');
  }

  revealHint(reference: string): void {
    const [gameId = '', index = ''] = reference.split(':');
    const puzzle = ownValue(hintBooks, gameId)?.puzzles[Number(index)];
    // Capped at the number of tiers, so further calls change nothing. A reference to no real
    // question is ignored and adds no key to `revealed`.
    if (puzzle) this.revealed[reference] = Math.min(puzzle.tiers.length, (this.revealed[reference] ?? 0) + 1);
  }

  // ── Letters ──

  letters(): Letter[] {
    // The stored value is a bare array, wrapped in an object for reading. Entries that are not
    // objects are dropped, and anything but an array counts as no letters.
    const { list } = readStored(lettersKey, { list: [] as Letter[] }, (none, stored) =>
      Array.isArray(stored) ? { list: stored.filter((letter) => letter && typeof letter === 'object') } : none,
    );
    return list;
  }

  allLetters = (): Letter[] => [...this.letters(), ...firstLetters];

  /** The visitor's letters as they are shown, each with a postscript where its answer alone would not do. */
  answeredLetters(): Letter[] {
    // The postscripts already used in this pass, handed to `replyTo` along with the candidates.
    const said: string[] = [];
    // Stored newest first, but worked through from the oldest, so a later letter cannot change the
    // postscript of an earlier one.
    const own = this.letters().reverse();
    const shown = own.map((letter, index) => {
      // Repeated means that an earlier letter to the same person got the very same answer. Only
      // then do the `again` lines join the candidates, after the person's own.
      const isRepeated = own.slice(0, index).some(({ to, a }) => to === letter.to && a === letter.a);
      const repeated = isRepeated ? again.map((text) => [null, text] as const) : [];
      const postscript = replyTo(letter.q, [...(postscripts[letter.to] ?? []), ...repeated], said);
      if (postscript) said.push(postscript);
      // The postscript goes into a copy for showing; it is worked out anew each time and never
      // stored.
      return postscript ? { ...letter, a: `${letter.a}\n\n${postscript}` } : letter;
    });
    return [...shown.reverse(), ...firstLetters];
  }

  /** Answers nothing when it was empty, or could not be kept. */
  submitLetter(to: string, from?: string, question?: string): Letter | undefined {
    const rules = { from: { limit: 60, instead: 'Читатель' }, question: { limit: 1500, required: true } };
    const entry = takeEntry({ from, question }, rules);
    if (!entry) return undefined;
    // The addressee is checked before the answers are looked up, so an unknown name still gets a
    // reply, from 'caseworks'.
    const recipient = recipients.some(([key]) => key === to) ? to : 'caseworks';
    let hash = 0;
    // The answer depends on the question and not on chance, so asking the same person again brings
    // the same one. For 'Да' the codes 1044 and 1072 give 33436 % 9973 = 3517; out of five answers
    // that would pick index 2.
    for (const character of entry.question) hash = (hash * 31 + character.charCodeAt(0)) % 9973;
    const answers = autoReplies[recipient] ?? [];
    const letter: Letter = {
      id: `u${Date.now()}`,
      to: recipient,
      from: entry.from,
      date: today,
      q: entry.question,
      a: answers[hash % answers.length] ?? '',
    };
    // The new letter goes to the front, unlike replies, which go to the end.
    return writeStored(lettersKey, [letter, ...this.letters()]) ? letter : undefined;
  }

  // ── The testers' room ──

  resetLab(): void {
    this.lab = newLab();
  }

  /**
   * An arrow function, because the page of the lab takes it out of the site by destructuring. An
   * ordinary method would lose `this` there.
   */
  labSentence = (hoverId = ''): string => sentence(this.lab, hoverId);

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Overwritten each time a page is bound. `again` reads it when called, so it redraws the page
    // bound last.
    this.shown = { window: shownIn, container, browser };
    const again = () => showAgain(this, this.shown);
    // Without a browser there is nowhere to navigate to, so the current page is drawn again.
    const go = (path: string) => (browser && shownIn ? browser.navigate(shownIn, this.baseUrl + path) : again());
    const field = (name: string) => fieldText(container, `[name=${name}]`);
    const save = (file: string, text: string) => {
      const status = container.querySelector('.pointhaven-saved');
      const name = saveText(file, text);
      // `saveText` answers with the name it used, which is the one shown. An empty answer is
      // reported as a failure under the name that was asked for.
      if (status)
        status.textContent = name ? `${name} сохранён в «Мои документы».` : `${file} не сохранён: диск C: не принял.`;
    };

    onPress(container, '[data-launch-id]', ({ dataset }) => takeStoreRoad(dataset.launchId ?? ''));
    // Encoding turns a typed plus into `%2B`, so `parseRoute` does not read it as a space.
    onSubmit(container, '.pointhaven-search', () => go(`/search?q=${encodeURIComponent((field('q') ?? '').trim())}`));
    onPress(container, '[data-pointhaven-article]', ({ dataset }) => {
      const article = articles.find(({ id }) => id === dataset.pointhavenArticle);
      if (article) save(article.file, this.articleText(article));
    });
    onPress(container, '[data-pointhaven-book]', ({ dataset }) => {
      const { pointhavenBook: id = '' } = dataset;
      const { file = '' } = hintBooks[id] ?? {};
      // A book that is not found leaves the name empty, and then nothing is saved.
      if (file) save(file, this.hintBookText(id));
    });
    onSubmit(container, '.pointhaven-reply', ({ dataset: { article = '' } }) => {
      // The same false comes back for a blank text and for a failed write; both lead the visitor
      // back to the text field, and the page is not redrawn, so what was typed stays.
      if (!this.addReply(article, field('author'), field('text'))) return askFor(container, '[name=text]');
      window.soundSys?.playDing?.();
      again();
    });
    onSubmit(container, '.pointhaven-letter', () => {
      if (!this.submitLetter(field('to') ?? 'caseworks', field('from'), field('question')))
        return askFor(container, '[name=question]');
      window.soundSys?.playDing?.();
      go('/letters');
    });

    onPress(container, '[data-phone-key]', ({ dataset }) => {
      // Looked up at the moment of the press, in the map that the last drawing of the hint page
      // left behind.
      const action = this.keyMap[dataset.phoneKey ?? ''];
      if (!action) return;
      window.soundSys?.playClick?.();
      if ('url' in action) go(action.url);
      else if ('reveal' in action) {
        this.revealHint(action.reveal);
        again();
      } else window.appNotepad?.open?.(hintBooks[action.notepad]?.file, this.hintBookText(action.notepad));
    });

    // Bound only where a telephone is on the page. The listener sits on the container and not on
    // the buttons, so it is the signal that takes it off again.
    if (container.querySelector('[data-phone-key]'))
      container.addEventListener('keydown', dialByKeyboard, { signal: pageLife(container).signal });

    onPress(container, '[data-lab-verb]', ({ dataset }) => {
      // Choosing a verb also drops a first thing that was waiting, so a half-finished command
      // never carries over to another verb.
      Object.assign(this.lab, { verb: dataset.labVerb ?? '', a: '' });
      again();
    });
    onPress(container, '.pointhaven-restart', () => {
      this.resetLab();
      again();
    });
    const line = container.querySelector('.pointhaven-sentence');
    // Covers the drawn things and the pockets alike, since both carry `data-lab`. Hovering
    // rewrites just the sentence line; a click redraws the page.
    for (const thing of container.querySelectorAll<HTMLElement>('[data-lab]')) {
      const id = thing.dataset.lab ?? '';
      thing.addEventListener('pointerenter', () => line?.replaceChildren(this.labSentence(id)));
      thing.addEventListener('pointerleave', () => line?.replaceChildren(this.labSentence()));
      thing.addEventListener('click', () => {
        // Remembered before the click is handled, so the bell rings when the build is handed in
        // and not on every click after that.
        const wasDone = this.lab.done;
        pointAt(this.lab, id);
        if (this.lab.done && !wasDone) window.soundSys?.playDing?.();
        again();
      });
    }
  }
}

/**
 * One object for the whole program, so the lab, the revealed hints and the key map are shared by
 * every window that shows the site.
 */
export const pointhavenSite = new PointhavenSite();
