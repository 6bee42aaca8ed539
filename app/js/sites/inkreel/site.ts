/*
 * Keeps the reader's record, turns addresses into finished markup and answers presses and forms.
 * renderSite parses the address into a route, lets Pages build the sheet, adds television,
 * navigation and notice, and then applies the club's slang and the chosen encoding. attachEvents
 * binds the drawn page: a handler typically changes the record or a setting and has the page shown
 * again. The record is loaded and saved whole under one key, whereas encoding, transcription and
 * notice live on the instance and are lost with it.
 */
import './inkreel.css';
import { answersToNewest, withAnswers } from '#kits/sites/answers.ts';
import { articlePages } from '#kits/sites/article-pages.ts';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { markupIn, type PageEncoding } from '#kits/sites/encodings.ts';
import { askFor, fieldText, takeEntry, timeOfDay } from '#kits/sites/entries.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { bindMending, mendLink } from '#kits/sites/own-entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { escape } from '#lib/escape.ts';
import { isRecord, ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { clubAnswers } from './answers.ts';
import { type Article, articles, issue, siteDay } from './articles.ts';
import { type Ad, ads, firstComments, frames, type Guest, guests, nav, poll, slangPairs } from './board.ts';
import { letterTime, tornOff, welcome } from './letters.ts';
import { Pages, type Route } from './pages.ts';
import { romajiToCyr } from './romaji.ts';
import { buildSsa, fmtTc } from './subtitles.ts';
import { tapeStatus, tapes } from './tapes.ts';
import { television } from './television.ts';
import { type FilmScene, type School, type SubColor, scenes, schools, scripts, subColors } from './workshop.ts';

type Comment = readonly [name: string, day: string, text: string];
/**
 * Stored as one object. New comments, guests and advertisements are appended, so these lists run
 * from old to new and are reversed for showing.
 */
interface Reader {
  comments: Record<string, Comment[]>;
  guestbook: Guest[];
  ads: Ad[];
  poll: string;
  /** Tapes that are worth their tape. */
  tapeVotes: string[];
  /** Tabs torn off others' advertisements, by advertisement. */
  torn: Record<string, number>;
  /** What stands on the tabs in the reader's pocket. */
  pocket: string[];
}
/**
 * A shared default, so it must not be changed in place; the methods below build new objects and
 * arrays instead.
 */
const nothing: Reader = { comments: {}, guestbook: [], ads: [], poll: '', tapeVotes: [], torn: {}, pocket: [] };
const texts = (value: unknown): string[] =>
  Array.isArray(value) ? value.filter((each) => typeof each === 'string') : [];
/**
 * Checks that the items are records, not what they hold; that they fit T is taken on the caller's
 * word.
 */
const records = <T>(value: unknown): T[] => (Array.isArray(value) ? value.filter(isRecord) : []) as T[];

/** Whatever is of the wrong kind counts as empty. */
function readReader(_nothing: Reader, stored: unknown): Reader {
  // Object() turns null or undefined into an empty object, so that the destructuring does not
  // throw.
  const { comments, guestbook, ads: own, poll: vote, tapeVotes, torn, pocket } = Object(stored);
  const lists = isRecord(comments) ? Object.entries(comments) : [];
  const counts = isRecord(torn) ? Object.entries(torn) : [];
  // One damaged part does not cost the others: with {"shi":"x"} as comments, that article gets an
  // empty list while the guestbook stays as it was.
  return {
    comments: Object.fromEntries(
      lists.map(([id, list]) => [id, (Array.isArray(list) ? list : []).filter((each) => texts(each).length === 3)]),
    ),
    guestbook: records(guestbook),
    ads: records(own),
    poll: typeof vote === 'string' ? vote : '',
    tapeVotes: texts(tapeVotes),
    torn: Object.fromEntries(counts.filter(([, count]) => typeof count === 'number')) as Record<string, number>,
    pocket: texts(pocket),
  };
}

/** A fanzine about drawn films, for people who copy tapes for one another. */
export class InkreelSite implements Site {
  readonly baseUrl = siteAddress('inkreel');
  readonly userKey = 'orvane_inkreel_user_v2';
  readonly hitKey = 'orvane_inkreel_hits_v1';
  /**
   * The property names double as field names of Reader, because readLegacy builds its object from
   * them; renaming one would lose that part of an older record.
   */
  readonly legacyKeys = {
    poll: 'orvane_inkreel_poll_v1',
    tapeVotes: 'orvane_inkreel_tapevotes_v1',
    comments: 'orvane_inkreel_comments_v1',
    guestbook: 'orvane_inkreel_guestbook_v1',
  };
  readonly data = {
    tapes,
    articles,
    frames,
    nav,
    schools,
    subColors,
    scenes,
    scripts,
    slangPairs,
    ads,
    poll,
    issue,
    siteDay,
  };
  encoding: PageEncoding = 'win1251';
  /** One of the systems, or `slang99`, which rewrites the pages as the club talks. */
  transcription: School | 'slang99' = 'polivanov';
  /**
   * Shown once: renderSite puts it on the next page it draws and clears it.
   */
  notice: string | null = null;
  /**
   * Fields are set up in written order, so hitKey has to stand above. The number is read once and
   * then repeated on the pages drawn.
   */
  readonly hitCount = new HitCounter({ key: this.hitKey, start: 28412, counts: 'load' }).count;
  private shown: Shown = {};
  private readonly pages = new Pages(this);

  // ── What the reader has left ──

  loadUser(): Reader {
    // The older keys are consulted as long as nothing is stored under userKey. The first save
    // writes their content into the new record, and from then on they no longer count.
    return readStored(this.userKey, nothing, (none, stored) => readReader(none, stored ?? this.readLegacy()));
  }

  saveUser(reader: Reader): boolean {
    return writeStored(this.userKey, reader);
  }

  /** What earlier issues kept under four keys. */
  private readLegacy(): unknown {
    const entries = Object.entries(this.legacyKeys).map(([name, key]) => [name, readOlder(key)]);
    return Object.fromEntries(entries);
  }

  addComment(articleId: string, name?: string, text?: string): boolean {
    const entry = takeEntry(
      { name, text },
      { name: { limit: 40, instead: 'Гость' }, text: { limit: 800, required: true } },
    );
    // Refused before anything is loaded or written: a blank text, or an article that is not in the
    // table.
    if (!entry || !articles.some(({ id }) => id === articleId)) return false;
    const user = this.loadUser();
    const list = [...(user.comments[articleId] ?? []), [entry.name, siteDay, entry.text] as const];
    return this.saveUser({ ...user, comments: { ...user.comments, [articleId]: list } });
  }

  /** The reader's own first, the newest of them on top. */
  comments = (id: string): Comment[] => [
    ...withAnswers(
      (this.loadUser().comments[id] ?? []).map(([name, day, text]) => ({ name, day, text })).reverse(),
      clubAnswers,
      ({ author, text }, { day }) => ({ name: author, day, text }),
      answersToNewest,
    ).map(({ name, day, text }): Comment => [name, day, text]),
    ...(firstComments[id] ?? []),
  ];

  addGuestbookEntry(form: Partial<Record<'name' | 'from' | 'contact' | 'fav' | 'text', string | undefined>>): boolean {
    const entry = takeEntry(form, {
      name: { limit: 40, instead: 'Гость' },
      from: { limit: 40 },
      contact: { limit: 60 },
      fav: { limit: 60 },
      text: { limit: 800, required: true },
    });
    if (!entry) return false;
    const user = this.loadUser();
    const dated = { ...entry, date: `${siteDay} ${timeOfDay()}` };
    const isKept = this.saveUser({ ...user, guestbook: [...user.guestbook, dated] });
    // Sent only after the entry has been saved, and skipped where window offers no writeTo.
    // `contact` is handed over as the reader gave it.
    if (isKept) window.appPostvane?.writeTo?.(entry.contact, welcome(entry.name), letterTime);
    return isKept;
  }

  allGuestbook = (): Guest[] => [...this.loadUser().guestbook.toReversed(), ...guests.toReversed()];

  addAd(form: Partial<Record<'name' | 'city' | 'offer' | 'want' | 'tab', string | undefined>>): boolean {
    const entry = takeEntry(form, {
      offer: { limit: 300, required: true },
      tab: { limit: 34, required: true },
      name: { limit: 30, instead: 'Гость' },
      city: { limit: 40, instead: 'город не указан' },
      want: { limit: 300, instead: 'что предложите' },
    });
    if (!entry) return false;
    const user = this.loadUser();
    // The time alone could repeat for two advertisements hung in the same millisecond; the number
    // of earlier ones tells them apart.
    const ad = { ...entry, id: `ad-user-${Date.now()}-${user.ads.length}`, tabs: 8, torn: 0 };
    const isKept = this.saveUser({ ...user, ads: [...user.ads, ad] });
    // Addressed to whatever is written on the tab. The number of advertisements before this one
    // picks the sender in turn: 0, 1 and 2 give the three callers, and 3 starts again with the
    // first.
    if (isKept) window.appPostvane?.writeTo?.(ad.tab, tornOff(user.ads.length), letterTime);
    return isKept;
  }

  /** Takes down an advertisement of the reader's own. */
  takeAd(id: string): Ad | undefined {
    const user = this.loadUser();
    const ad = user.ads.find((each) => each.id === id);
    // Returned only when the shorter list has been saved; otherwise the text would be back in the
    // form while the advertisement still hangs.
    return ad && this.saveUser({ ...user, ads: user.ads.filter((each) => each !== ad) }) ? ad : undefined;
  }

  allAds = (): Ad[] => [...this.loadUser().ads.toReversed(), ...ads];

  /**
   * The table's own count plus the tabs torn off by this reader. The record is read anew, so an
   * `ad` fetched before a tear still gives the current total.
   */
  tornTotal = ({ id, torn }: Ad): number => torn + (this.loadUser().torn[id] ?? 0);

  /** Puts a tab of an advertisement into the pocket. */
  tear(id: string): boolean {
    const ad = this.allAds().find((each) => each.id === id);
    if (!ad || this.tornTotal(ad) >= ad.tabs) return false;
    const user = this.loadUser();
    // The count goes up with each tear, but equal texts enter the pocket once.
    const pocket = user.pocket.includes(ad.tab) ? user.pocket : [...user.pocket, ad.tab];
    return this.saveUser({ ...user, torn: { ...user.torn, [id]: (user.torn[id] ?? 0) + 1 }, pocket });
  }

  /** Once more takes the vote back. */
  voteTape(id: string): boolean {
    const user = this.loadUser();
    if (!tapes.some((tape) => tape.id === id)) return false;
    // If the list got shorter, the vote was there and is now withdrawn; otherwise the id is added.
    // ['a', 'b'] with 'a' gives ['b'], and a second time ['b', 'a'].
    const others = user.tapeVotes.filter((each) => each !== id);
    return this.saveUser({ ...user, tapeVotes: others.length < user.tapeVotes.length ? others : [...others, id] });
  }

  vote = (option: string): boolean =>
    poll.options.some(([key]) => key === option) && this.saveUser({ ...this.loadUser(), poll: option });
  wrap = (text: string, width = 70): string => wrapWords(text, { width });

  /** The words in backquotes as the reader wants them; they keep clear of the club's slang. */
  japanese(text: string): string {
    // slang99 is no transliteration system, so Japanese words then follow `popular`.
    const system = this.transcription === 'slang99' ? 'popular' : this.transcription;
    // Escaping has to come before the spans go in, or their tags would be escaped as well.
    return escape(text).replace(
      /`([^`]*)`/g,
      (_, word) => `<span class="ikr-keep">${romajiToCyr(word, system)}</span>`,
    );
  }

  /** With `slang99` chosen, the page as the club would say it. */
  applyTranscription(markup: string): string {
    if (this.transcription !== 'slang99') return markup;
    // The order of the alternatives matters: a keep span is matched whole before the tag pattern
    // could take its opening tag and leave its text to the slang. What starts with < is returned
    // untouched. Text between tags runs through the pairs in turn, each working on the result of
    // the one before, so the order of slangPairs counts too.
    return markup.replace(/<span[^>]*\bikr-keep\b[^>]*>[^<]*<\/span>|<[^>]*>|[^<]+/g, (part) =>
      part.startsWith('<') ? part : slangPairs.reduce(replaceWord, part),
    );
  }

  // ── Subtitles ──

  fansubParams(parameters: Readonly<Record<string, string>>): { scene: FilmScene; school: School; color: SubColor } {
    const chosen = <Key extends string>(rows: readonly (readonly [Key, ...unknown[]])[], key?: string) =>
      rows.find(([each]) => each === key)?.[0];
    // Falls back part by part, so a mistyped colour does not lose the chosen scene. `scenes` must
    // not be empty.
    return {
      scene: scenes.find(({ id }) => id === parameters.scene) ?? scenes[0]!,
      school: chosen(schools, parameters.school) ?? 'polivanov',
      color: chosen(subColors, parameters.color) ?? 'yellow',
    };
  }

  private buildSceneSsa({ id, title, tape, lines }: FilmScene, school: string, color: string, note?: string): string {
    const { orig = '' } = tapes.find((each) => each.id === tape) ?? {};
    // The fourth column of subColors is the number for the script, where sceneLine takes the third
    // for the drawing. Names follow the school that was passed in, not the site's current
    // transcription.
    return buildSsa({
      title: `${orig}, ${title}`,
      colour: subColors.find(([key]) => key === color)?.[3] ?? 65535,
      lines: lines.map((line) => ({ ...line, text: romajiToCyr(line.text.replaceAll('`', ''), school) })),
      note: note ?? `Сцена ${id}, запись слов: ${school}`,
    });
  }

  buildPackSsa(file: string): { file: string; text: string } | undefined {
    const pack = scripts.find((each) => each.file === file);
    if (!pack) return undefined;
    const name = file.replace(/\.zip$/i, '.SSA');
    const note = `Версия ${pack.ver}, ${pack.by}`;
    const scene = scenes.find(({ id }) => id === pack.scene);
    if (scene) return { file: name, text: this.buildSceneSsa(scene, 'polivanov', 'yellow', note) };
    const tape = tapes.find(({ id }) => id === pack.tape);
    // Sample lines carry no times, so they get three seconds each with half a second between them:
    // 4 to 7, 7.5 to 10.5, 11 to 14. Without a tape the list is empty.
    const lines = (tape?.sample ?? []).map((text, index) => ({ start: 4 + index * 3.5, end: 7 + index * 3.5, text }));
    return { file: name, text: buildSsa({ title: `${tape?.orig || file}, ${pack.eps}`, colour: 65535, lines, note }) };
  }

  buildArticleTxt({ id, rubric, title, author, date, lead, facts, body }: Article): string {
    // Backquotes are taken out but the Japanese stays in Latin letters, whatever transcription is
    // chosen. The heading, the author's line and the address are not wrapped, so they have to fit
    // the 70 columns by themselves.
    return textOfLines([
      '='.repeat(70),
      `INKREEL '99, ВЫПУСК ${issue}. ${rubric.toUpperCase()}`,
      '='.repeat(70),
      this.wrap(title),
      `${author}, ${date}`,
      '-'.repeat(70),
      this.wrap(lead),
      '',
      ...facts.map(([label, value]) => this.wrap(`* ${label}: ${value}`)),
      '',
      ...body.flatMap((paragraph) => [this.wrap(paragraph.replaceAll('`', '')), '']),
      `${this.baseUrl}/article?id=${id}`,
      '='.repeat(70),
    ]);
  }

  // ── Pages ──

  parseUrl(address: string): Route {
    const { path, parameters } = readAddress(address);
    return { page: path === '/' ? 'home' : path.slice(1), parameters };
  }

  /** Time and both lines of the television over a page. */
  frameLines({ page, parameters }: Route): readonly [timecode: string, upper: string, lower: string] {
    // Tries the page's own frame, then that of the start page, then blanks. An unknown tape or
    // article keeps these lines, since its lookup below finds nothing.
    const [timecode, ...own] = ownValue(frames, page) || frames.home || (['0:00:00', '', ''] as const);
    const tape = page === 'tape' && tapes.find(({ id }) => id === parameters.id);
    if (tape) return [timecode, `${tape.no}. ${tape.title}`, tapeStatus(tape)];
    const article = page === 'article' && articles.find(({ id }) => id === parameters.id);
    return article ? [timecode, article.title, `${article.author}, ${article.date}`] : [timecode, ...own];
  }

  /** One line of subtitles in a drawing: black with a thick edge, then the colour over it. */
  subText(x: number, y: number, text: string, colour = '#ffff00'): string {
    if (!text) return '';
    // Counted before escaping, so entities do not make a line look longer. From 51 characters on,
    // the text is pressed into a width of 700.
    const squeezed = text.length > 50 ? ' textLength="700" lengthAdjust="spacingAndGlyphs"' : '';
    const line = (paint: string) =>
      `<text x="${x}" y="${y}" text-anchor="middle" font-family="Arial, Helvetica, sans-serif" font-weight="bold" font-size="19"${squeezed} ${paint}>${escape(text)}</text>`;
    // The thick black copy has to go first; drawn second, it would cover the colour.
    return line('fill="#000000" stroke="#000000" stroke-width="5" stroke-linejoin="round"') + line(`fill="${colour}"`);
  }

  renderNav(page: string): string {
    const active = { tape: 'catalog', article: 'articles' }[page] ?? page;
    const cells = nav.map(
      ([key, number, label, path]) =>
        `<td${key === active ? ' class="is-here"' : ''}><a data-url="${this.baseUrl}${path || '/'}"><span class="ikr-key">${number}</span> ${label}</a></td>`,
    );
    return `<table class="ikr-nav" width="760"><tr>${cells.join('')}</tr></table>`;
  }

  renderAd(ad: Ad): string {
    const torn = this.tornTotal(ad);
    // Torn tabs leave empty cells at the start of the row: with 3 of 8 gone, three blanks are
    // followed by five that can be pressed.
    const tabs = Array.from({ length: ad.tabs }, (_, index) =>
      index < torn
        ? '<td></td>'
        : `<td class="ikr-tab" data-ikr-tear="${escape(ad.id)}" title="Оторвать"><span class="ikr-keep">${escape(ad.tab)}</span></td>`,
    );
    const said = (text: string) => `<p><span class="ikr-keep">${escape(text)}</span></p>`;
    // `includes` compares by identity: built-in advertisements are the very objects of `ads`,
    // while the reader's own come from storage and so get the link. A copy of a built-in one would
    // get it too.
    return `<div class="ikr-ad"><h3>МЕНЯЮ</h3>${said(ad.offer)}<h3>ИЩУ</h3>${said(ad.want)}<p><b><span class="ikr-keep">${escape(`${ad.name}, ${ad.city}`)}</span></b></p><table class="ikr-tabs"><tr>${tabs.join('')}</tr></table>${ads.includes(ad) ? '' : mendLink(ad.id, 'отклеить или поправить')}</div>`;
  }

  pagesToSearch(): SitePage[] {
    return [
      ...articlePages(articles, 'Inkreel'),
      ...tapes.map(({ id, title, orig, genre, about }) => ({
        path: `/tape?id=${id}`,
        title: `${title} — Inkreel`,
        text: `${orig}, ${genre}. ${about}`.replaceAll('`', ''),
      })),
    ];
  }

  getPageTitle = (address: string): string => `${this.pages.at(this.parseUrl(address)).title} | Inkreel '99`;

  renderSite(address: string): string {
    const route = this.parseUrl(address);
    const { scene, markup, screen } = this.pages.at(route);
    const [timecode, upper, lower] = this.frameLines(route);
    const lines = screen ?? this.subText(360, 218, upper) + this.subText(360, 244, lower);
    const notice = this.notice
      ? `<div class="ikr-notice web-notice"><span class="ikr-keep">${escape(this.notice)}</span></div>`
      : '';
    // Drawing has a side effect here: the notice is used up, so a second call gives the page
    // without it.
    this.notice = null;
    const page =
      `<div class="inkreel">${television(scene, timecode, lines)}${this.renderNav(route.page)}${this.pages.switches()}<div class="ikr-paper">${notice}${markup}</div>` +
      `<div class="ikr-foot">INKREEL '99, выпуск ${issue}. Просмотров: ${this.hitCount}. Перемотайте, пожалуйста.</div></div>`;
    // The slang has to come first, because its patterns look for Russian words and the encoding
    // may change the letters.
    return markupIn(this.encoding, this.applyTranscription(page));
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Set before playScene runs, which reads the browser from it, and before a handler can pass it
    // on to have the page shown again.
    this.shown = { window: shownIn, container, browser };
    // Called without text, it also clears an earlier notice. The page may have gone from the
    // document by then, hence the isConnected check.
    const again = (notice: string | null = null) => {
      this.notice = notice;
      if (container.isConnected) showAgainAsTyped(this, this.shown);
    };
    const save = ({ file, text }: { file: string; text: string }) => {
      const name = saveText(file, text, { open: true });
      again(name ? `${name} записан в «Мои документы».` : `${file} не записался: кончилась плёнка на диске.`);
    };
    // `add` receives a function that reads a field by name, and answers whether the entry was
    // kept. On refusal the page is not drawn again, so what the reader typed stays in place. On
    // success the notice is set before showAgain, because renderSite picks it up while drawing.
    const form = (selector: string, add: (text: (name: string) => string | undefined) => boolean, thanks: string) => {
      const element = container.querySelector<HTMLElement>(selector);
      element?.addEventListener('submit', () => {
        if (!add((name) => fieldText(element, `[name=${name}]`))) {
          askFor(element, '[name=text], [name=offer], [name=tab]');
          return;
        }
        window.soundSys?.playDing();
        this.notice = thanks;
        showAgain(this, this.shown);
      });
    };
    onPress(container, '[data-ikr-words]', ({ dataset }) => {
      this.transcription = dataset.ikrWords as School | 'slang99';
      again();
    });
    onPress(container, '[data-ikr-letters]', ({ dataset }) => {
      this.encoding = dataset.ikrLetters as PageEncoding;
      again();
    });
    onPress(container, '[data-ikr-vote]', ({ dataset }) =>
      again(this.vote(dataset.ikrVote ?? '') ? null : 'Голос не записался.'),
    );
    onPress(container, '[data-ikr-tape]', ({ dataset }) => {
      this.voteTape(dataset.ikrTape ?? '');
      again();
    });
    onPress(container, '[data-ikr-tear]', ({ dataset }) => {
      // Looked up before the tear, since the notice quotes the text on the tab.
      const ad = this.allAds().find(({ id }) => id === dataset.ikrTear);
      if (!ad || !this.tear(ad.id)) return;
      window.soundSys?.playClick();
      again(`Хррр! В кармане бумажка: «${ad.tab}»`);
    });
    onPress(container, '[data-ikr-article]', ({ dataset }) => {
      const article = articles.find(({ id }) => id === dataset.ikrArticle);
      if (article) save({ file: `INK_${article.id.toUpperCase()}.TXT`, text: this.buildArticleTxt(article) });
    });
    onPress(container, '[data-ikr-pack]', ({ dataset }) => {
      const pack = this.buildPackSsa(dataset.ikrPack ?? '');
      if (pack) save(pack);
    });
    onPress(container, '[data-ikr-scene]', () => {
      // The button carries no choices, so they are read from the address as it stands at the
      // moment of the press.
      const { scene, school, color } = this.fansubParams(readAddress(browser?.currentUrl ?? '').parameters);
      save({ file: `${scene.id.toUpperCase()}.SSA`, text: this.buildSceneSsa(scene, school, color) });
    });
    // An advertisement is corrected by taking it down and hanging it anew: takeAd removes it, and
    // the returned entry supplies the text for the form.
    bindMending(container, '.ikr-new-ad', (id) => {
      const ad = this.takeAd(id);
      if (ad) again('Отклеено, клей ещё липкий. Текст внизу, в форме: поправьте и вешайте снова.');
      return ad;
    });
    form(
      '.ikr-comment',
      (text) =>
        this.addComment(
          container.querySelector<HTMLElement>('.ikr-comment')?.dataset.article ?? '',
          text('name'),
          text('text'),
        ),
      'Подклеено к статье.',
    );
    form(
      '.ikr-guest',
      (text) =>
        this.addGuestbookEntry({
          name: text('name'),
          from: text('from'),
          contact: text('contact'),
          fav: text('fav'),
          text: text('text'),
        }),
      'Вы в титрах!',
    );
    form(
      '.ikr-new-ad',
      (text) =>
        this.addAd({
          name: text('name'),
          city: text('city'),
          offer: text('offer'),
          want: text('want'),
          tab: text('tab'),
        }),
      'Объявление висит. Хвостики нарезаны.',
    );
    this.playScene(container);
  }

  /** Shows the lines of the workshop's scene at their times, over and over. */
  private playScene(container: HTMLElement): void {
    const screen = container.querySelector<SVGElement>('[data-ikr-screen]');
    // Pages other than the workshop have no marked group and end here.
    if (!screen) return;
    const { scene, school, color } = this.fansubParams(readAddress(this.shown.browser?.currentUrl ?? '').parameters);
    // One round starts 0.4 seconds before the first line and ends a second after the last: a scene
    // from 10 to 20 runs from 9.6 to 21 and begins again. It needs at least one line, and the
    // lines must be in order of time.
    const [from, to] = [scene.lines[0]!.start - 0.4, scene.lines.at(-1)!.end + 1];
    const started = performance.now();
    const clock = container.querySelector('.ikr-clock');
    // -1 stands for no line. The first line, already drawn by Pages, therefore stays through the
    // opening 0.4 seconds until its own time comes.
    let last = -1;
    pageLife(container).every(100, () => {
      // Taken from the clock and not from counted ticks, so late ticks do not shift the lines.
      const time = from + (((performance.now() - started) / 1000) % (to - from));
      if (clock) clock.textContent = fmtTc(time).slice(0, -3);
      const now = scene.lines.findIndex(({ start, end }) => start <= time && time <= end);
      // Looks ten times a second, but touches the screen and the rows just when the line changes.
      if (now === last) return;
      last = now;
      screen.innerHTML = this.pages.sceneLine(scene.lines[now], school, color);
      container.querySelectorAll('.ikr-line').forEach((row, index) => {
        row.classList.toggle('is-now', index === now);
      });
    });
  }
}

/** One pair of the slang list; what stands right after « is a quotation and stays. */
function replaceWord(text: string, [pattern, replacement]: readonly [string, string]): string {
  return text.replace(new RegExp(pattern, 'g'), (found: string, ...rest: unknown[]) => {
    // After the match come the groups, as many as the pattern has, and then the position. Groups
    // are strings or undefined, so the first number is the position. At the very start of the text
    // charAt(-1) gives '', and the word is replaced.
    const at = rest.findIndex((each) => typeof each === 'number');
    if (text.charAt((rest[at] as number) - 1) === '«') return found;
    // The language does not expand $1 in what a replacer function returns, so it is done by hand:
    // $1 is rest[0], and a group that did not match becomes ''.
    return replacement.replace(/\$(\d)/g, (_, group) => String(rest[Number(group) - 1] ?? ''));
  });
}

export const inkreelSite = new InkreelSite();
