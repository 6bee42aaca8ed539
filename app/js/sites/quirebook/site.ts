/*
 * Serves the almanac's pages and keeps what its reader leaves there: guestbook entries, comments,
 * small ads and a poll vote. An address is split into a page key and parameters, which choose the
 * renderer, the title and the running head. A press or submit goes from attachEvents to a method
 * that checks the input and rewrites the one stored record, after which the page is drawn again
 * with a notice. That notice lives on the site object until the next renderSite consumes it. Books
 * and articles can also be exported as plain text, and the fixed texts are offered for searching.
 */
import './quirebook.css';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { askFor, fieldText, takeEntry, timeOfDay } from '#kits/sites/entries.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { bindMending } from '#kits/sites/own-entries.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { isRecord, ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Article, articles } from './articles.ts';
import { type Book, books } from './books.ts';
import { caller, callsAbout, letterTime } from './callers.ts';
import { type Ad, adKinds, type Guest, issue, journals, poll, sections, siteDay, staff } from './content.ts';
import { pages, renderFrame } from './pages.ts';
import { poems, stories } from './texts.ts';

/**
 * One reply under an article. The date is text, the site's fixed day followed by the time of day.
 */
export interface Comment {
  name: string;
  date: string;
  text: string;
}

/**
 * Everything one reader has left, stored as a single record. Comments are grouped by article id,
 * and an empty poll means no vote yet.
 */
export interface User {
  guestbook: Guest[];
  comments: Record<string, Comment[]>;
  ads: Ad[];
  poll: string;
}

export interface PageRoute {
  /** A section's key, `book`, `article`, or empty on the front page. */
  page: string;
  params: Readonly<Record<string, string | undefined>>;
}

/**
 * Turns an unknown stored value into a list: a non-array gives an empty one, and elements that are
 * not records are dropped. Fields inside the records are not checked, so the never[] type merely
 * lets the result fit any list type.
 */
const listOf = (value: unknown): never[] => (Array.isArray(value) ? (value.filter(isRecord) as never[]) : []);
const indent = ' '.repeat(6);

/** The web edition of a literary almanac. */
export class QuirebookSite implements Site {
  readonly baseUrl = siteAddress('quirebook');
  readonly userKey = 'orvane_quirebook_user_v2';
  readonly hitKey = 'orvane_quirebook_hits_v1';
  readonly encoding = 'win1251';
  /** What most readers have; the foot of the page says how long it takes them. */
  readonly modemSpeed = 33600;
  /**
   * Message for the next drawing of the page; renderSite empties it afterwards.
   */
  notice = '';
  hits = 0;
  /**
   * Where the site was last attached, kept so that handlers can redraw that place.
   */
  private shown: Shown = {};

  constructor() {
    this.initHits();
  }

  /**
   * Runs from the constructor, so each new instance counts one load: with empty storage the first
   * shows 18241, the second 18242.
   */
  initHits(): void {
    this.hits = new HitCounter({ key: this.hitKey, start: 18240, counts: 'load' }).count;
  }

  // ── What readers leave ──

  loadUser(): User {
    // Shapes both the current record and the older separate values, so the two paths give the same
    // structure. Each part is repaired alone: damaged ads become an empty list without costing the
    // reader the guestbook.
    const take = (guestbook: unknown, comments: unknown, ads: unknown, choice: unknown): User => ({
      guestbook: listOf(guestbook),
      comments: Object.fromEntries(
        Object.entries(isRecord(comments) ? comments : {}).map(([id, list]) => [id, listOf(list)]),
      ),
      ads: listOf(ads),
      poll: typeof choice === 'string' ? choice : '',
    });
    // Without a usable v2 record the v1 values are read instead; ads have no v1 source and start
    // empty. Reading does not write the result back here, so the carried-over values reach the v2
    // key with the next change made through keep.
    return readStored(this.userKey, take([], {}, [], ''), (_, stored) => {
      if (isRecord(stored)) return take(stored.guestbook, stored.comments, stored.ads, stored.poll);
      const older = (what: string) => readOlder(`orvane_quirebook_${what}_v1`);
      return take(older('guestbook'), older('comments'), [], older('poll'));
    });
  }

  /**
   * Merges a change over a fresh read, so fields not named survive. The merge is shallow: a caller
   * must pass the complete new list, not just the added entry. The result tells whether the write
   * succeeded.
   */
  private keep = (change: Partial<User>): boolean => writeStored(this.userKey, { ...this.loadUser(), ...change });

  pollState(): { poll: typeof poll; counts: Record<string, number>; total: number; mine: string } {
    const mine = this.loadUser().poll;
    // The reader's vote is added on top of the fixed base: a base of 38 shows as 39 for the chosen
    // option. A stored choice that matches no option adds nothing.
    const counts = Object.fromEntries(poll.options.map(([key, , base]) => [key, base + (key === mine ? 1 : 0)]));
    // A sum of 0 becomes 1, so that total can be used as a divisor for shares.
    const total = Object.values(counts).reduce((sum, count) => sum + count, 0) || 1;
    return { poll, counts, total, mine };
  }

  /**
   * Rejects keys that are not among the options. Only one choice is stored, so voting again moves
   * the vote instead of adding a second.
   */
  vote = (option: string): boolean => poll.options.some(([key]) => key === option) && this.keep({ poll: option });

  addComment(articleId: string, name?: string, text?: string): boolean {
    const rules = { name: { limit: 40, instead: 'Читатель' }, text: { limit: 700, required: true } };
    // Unknown articles are refused before anything is filed, so no comment list is started under
    // an id without an article. Missing or blank text leaves no entry either, and both cases
    // return false.
    const entry = articles.some(({ id }) => id === articleId) && takeEntry({ name, text }, rules);
    if (!entry) return false;
    const { comments } = this.loadUser();
    const list = comments[articleId] ?? [];
    const comment = { name: entry.name, date: `${siteDay} ${timeOfDay()}`, text: entry.text };
    return this.keep({ comments: { ...comments, [articleId]: [...list, comment] } });
  }

  /**
   * The kind is split off because it must match a known key, while the other fields are free text
   * with length limits.
   */
  addAd({ kind = '', ...written }: Partial<Record<'kind' | 'text' | 'city' | 'contact', string | undefined>>): boolean {
    const entry = takeEntry(written, {
      text: { limit: 300, required: true },
      city: { limit: 40, instead: 'Москва' },
      contact: { limit: 50 },
    });
    if (!entry) return false;
    // An unknown kind falls back to the first one listed: "rent" is filed as "swap".
    const known = adKinds.some(([key]) => key === kind) ? kind : (adKinds[0]?.[0] ?? '');
    const { ads } = this.loadUser();
    const isKept = this.keep({ ads: [...ads, { kind: known, ...entry, date: siteDay }] });
    // The letter goes out only once the ad is stored. Fields from callsAbout for this kind
    // override those of the general caller, and the optional calls let the ad stand when the mail
    // program is not there.
    if (isKept) window.appPostvane?.writeTo?.(entry.contact, { ...caller, ...callsAbout[known] }, letterTime);
    return isKept;
  }

  /** Takes down what the reader has pinned up; counted in the order in which he did. */
  takeAd(index: number): Ad | undefined {
    const { ads } = this.loadUser();
    // The list was read before the write, so ads[index] is still the removed ad. An index that
    // matches nothing removes nothing and yields undefined. Later ads move down by one, so indexes
    // taken from an earlier drawing no longer fit.
    return this.keep({ ads: ads.filter((_, at) => at !== index) }) ? ads[index] : undefined;
  }

  addGuestbookEntry(written: Partial<Record<'name' | 'from' | 'text', string | undefined>>): boolean {
    const entry = takeEntry(written, {
      name: { limit: 40, instead: 'Читатель' },
      from: { limit: 40 },
      text: { limit: 700, required: true },
    });
    const date = `${siteDay} ${timeOfDay()}`;
    // The entry is tested first, so a refused text never causes a write. New entries go to the end
    // of the list.
    return entry !== undefined && this.keep({ guestbook: [...this.loadUser().guestbook, { ...entry, date }] });
  }

  // ── Texts to keep ──

  bookText({ id, card, reviewer, review, where }: Book): string {
    // The heading is indented by four spaces, the body and tracing lines by six. A reviewer
    // missing from staff leaves the name blank.
    return textOfLines([
      "АЛЬМАНАХ «QUIREBOOK '99». КАРТОЧКА ИЗ КАТАЛОГА РЕДАКЦИИ",
      '',
      card.call,
      card.mark,
      `    ${card.heading}`,
      ...card.body.map((line) => indent + line),
      '',
      ...card.tracing.map((line) => indent + line),
      '',
      `Отзыв: ${staff[reviewer]?.name ?? ''}`,
      '',
      ...review,
      '',
      `Где взять: ${where}`,
      '',
      `${this.baseUrl}/book?id=${id}`,
    ]);
  }

  /**
   * Marks such as {2} in the body become [2], and the note at index 1 is printed as [2]. The two
   * agree only while marks follow the order of the notes.
   */
  articleText({ id, title, rubric, date, by, lead, body, notes }: Article): string {
    const author = staff[by];
    return textOfLines([
      `АЛЬМАНАХ «QUIREBOOK '99», ВЫПУСК ${issue.no}`,
      `${rubric}. ${date}`,
      '',
      title.toUpperCase(),
      `${author?.name ?? ''}, ${author?.role ?? ''}`,
      '',
      lead,
      '',
      ...body.map((paragraph) => paragraph.replace(/\{(\d+)\}/g, '[$1]')),
      '',
      ...notes.map((note, index) => `[${index + 1}] ${note}`),
      '',
      `${this.baseUrl}/article?id=${id}`,
    ]);
  }

  /**
   * Takes a key such as "book:timetable" and looks in the list named by its first half. An unknown
   * kind, or an id from the other list, gives undefined.
   */
  docFor(what: string): { file: string; text: string } | undefined {
    const [kind, id] = what.split(':');
    const book = kind === 'book' && books.find((each) => each.id === id);
    if (book) return { file: book.file, text: this.bookText(book) };
    const article = kind === 'article' && articles.find((each) => each.id === id);
    return article ? { file: article.file, text: this.articleText(article) } : undefined;
  }

  // ── Pages ──

  routeOf(address: string): PageRoute {
    const { path, parameters } = readAddress(address);
    // Drops the leading slash: "/book" becomes "book" and "/" becomes the empty key of the front
    // page.
    return { page: path.slice(1), params: parameters };
  }

  pagesToSearch(): SitePage[] {
    // Joins paragraphs into one string and removes the note marks, which would otherwise stand in
    // the middle of the searchable text. Entries left by readers are not part of this index.
    const read = (paragraphs: readonly string[]) => paragraphs.join(' ').replace(/\{\d+\}/g, '');
    return [
      ...articles.map(({ id, title, lead, body, notes }) => ({
        path: `/article?id=${id}`,
        title: `${title} — Quirebook`,
        text: read([lead, ...body, ...notes]),
      })),
      ...books.map(({ id, author, title, review }) => ({
        path: `/book?id=${id}`,
        title: `${author}. ${title} — Quirebook`,
        text: read(review),
      })),
      { path: '/prose', title: 'Проза — Quirebook', text: stories.map((story) => read(story.paragraphs)).join(' ') },
      { path: '/verse', title: 'Стихи — Quirebook', text: poems.map((poem) => read(poem.lines)).join(' ') },
    ];
  }

  getPageTitle(address: string): string {
    const { page, params } = this.routeOf(address);
    const name = "Quirebook '99 :: ";
    if (page === '') return `${name}литературный альманах, выпуск 12`;
    const book = page === 'book' && books.find(({ id }) => id === params.id);
    if (book) return `${name}${book.author}. ${book.title}`;
    // A book or article address with an unknown id falls through to the sections, and from there
    // to the 404 title.
    const article = page === 'article' && articles.find(({ id }) => id === params.id);
    if (article) return name + (article.toc ?? article.title);
    const section = sections.find(({ key }) => key === page);
    return section ? name + section.head : '404 Not Found';
  }

  renderRunningHead({ page, params }: PageRoute): string {
    // Books and articles have no section of their own name, so they borrow the head of the shelf
    // and the chronicle.
    const key = { book: 'shelf', article: 'chronicle' }[page] ?? page;
    const author = page === 'book' && books.find(({ id }) => id === params.id)?.author;
    const rubric = page === 'article' && articles.find(({ id }) => id === params.id)?.rubric;
    // The lookups give false on other pages, so || is needed here; ?? would stop at false and
    // never reach the rubric or the section head.
    const head = author || rubric || (sections.find((section) => section.key === key)?.head ?? '');
    return `<table class="quirebook-head" width="100%"><tr><td>Quirebook ’99. Выпуск ${issue.no}</td><td align="right"><i>${escape(head)}</i></td></tr></table>`;
  }

  spineHtml({ id, author, title, spine, spineAuthor, spinePub }: Book): string {
    // Each missing spine setting gets its own default, so a book may set just a colour and keep
    // the 34 by 200 size.
    const { w = 34, h = 200, bg = '#663333', fg = '#ffcc66' } = spine;
    return (
      `<td valign="bottom"><a class="quirebook-spine" data-url="${this.baseUrl}/book?id=${id}" title="${escape(`${author}. ${title}`)}" style="width:${w}px;height:${h}px;background-color:${bg};color:${fg}">` +
      `<i></i><span><b>${escape(spineAuthor || author)}</b><br>${escape(title)}</span><small>${escape(spinePub)}</small></a></td>`
    );
  }

  pileHtml(): string {
    // Without journals there is no table cell at all, rather than an empty link.
    if (journals.length === 0) return '';
    const blocks = journals.map(
      ({ color, short }) => `<span style="background-color:${color}">${escape(short)}</span>`,
    );
    return `<td valign="bottom"><a class="quirebook-pile" data-url="${this.baseUrl}/journals" title="Годовая подшивка">${blocks.join('')}</a></td>`;
  }

  renderSite(address: string): string {
    const route = this.routeOf(address);
    const page = ownValue(pages, route.page)?.(this, route.params);
    // An unknown route, or a renderer that yields nothing, gets the missing page inside the usual
    // frame.
    const markup = renderFrame(this, route, page ?? pages.missing?.(this, {}) ?? '');
    // Must come after renderFrame, since the renderers receive this object and can read the
    // notice. Clearing it keeps an old message from appearing on the next page.
    this.notice = '';
    return markup;
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Stored first because the handlers below redraw through it.
    this.shown = { window: shownIn, container, browser };
    const again = (notice: string) => {
      this.notice = notice;
      showAgain(this, this.shown);
    };
    const field = (name: string) => fieldText(container, `[name=${name}]`);
    // Joins a form to the method that files it. The add callback returns false for refused input
    // and for a failed write alike; the page is then not redrawn, and the reader is sent to the
    // text field. Success plays the sound and redraws with the notice.
    const form = (selector: string, add: (dataset: DOMStringMap) => boolean, notice: string) => {
      onSubmit(container, selector, ({ dataset }) => {
        if (!add(dataset)) {
          askFor(container, '[name=text]');
          return;
        }
        window.soundSys?.playDing?.();
        again(notice);
      });
    };
    onPress(container, '[data-quirebook-save]', ({ dataset }) => {
      const document = this.docFor(dataset.quirebookSave ?? '');
      if (!document) return;
      // An empty result means the file was not written, and the notice then names the file that
      // failed.
      const name = saveText(document.file, document.text, { open: true });
      this.notice = name ? `${name} лежит в «Моих документах».` : `${document.file} не записался: на диске нет места.`;
      // Saving can happen while a form is half filled, so this redraw goes through
      // showAgainAsTyped instead of the plain again.
      showAgainAsTyped(this, this.shown);
    });
    onPress(container, '[data-quirebook-vote]', ({ dataset }) => {
      if (this.vote(dataset.quirebookVote ?? '')) again('Голос учтён. Закладка на месте.');
    });
    // The ad is taken down and the page redrawn before the ad is returned, so bindMending receives
    // it when the new page is already in place. An id that matches no ad changes nothing on
    // screen.
    bindMending(container, '.quirebook-ad', (id) => {
      const ad = this.takeAd(Number(id));
      if (ad) again('Откреплено. Текст вернулся в форму: поправьте и приколите снова, если не раздумали.');
      return ad;
    });
    // The article id comes from the form's own data attribute, and the fields are read at the
    // moment of submitting.
    form(
      '.quirebook-comment',
      ({ article = '' }) => this.addComment(article, field('name'), field('text')),
      'Ваш отклик стоит под статьёй.',
    );
    form(
      '.quirebook-ad',
      () => this.addAd({ kind: field('kind'), text: field('text'), city: field('city'), contact: field('contact') }),
      'Объявление приколото.',
    );
    form(
      '.quirebook-guest',
      () => this.addGuestbookEntry({ name: field('name'), from: field('from'), text: field('text') }),
      'Спасибо. Эмма Оттовна уже читает.',
    );
  }
}

/**
 * One shared instance, so notice, hits and the last shown place are common to its users. Creating
 * it here counts a visit when the module is first loaded, not on each page drawn.
 */
export const quirebookSite = new QuirebookSite();
