/*
 * Runs the antivirus firm's site: it turns an address into a page, and what a visitor does on that
 * page into changed state. renderSite parses the address, picks a page function, and wraps and
 * encodes its markup; attachEvents then binds the controls in that markup to the methods here,
 * which mostly end in a redraw. What should outlast the session sits in state and is written
 * through saveState, while searches, coupons and laboratory results live in plain fields. One
 * shared instance is exported at the end.
 */
import './site.css';
import { withAnswers } from '#kits/sites/answers.ts';
import { plainFileName, saveText, showText, tell } from '#kits/sites/documents.ts';
import { markupIn, type PageEncoding } from '#kits/sites/encodings.ts';
import { askFor, fieldText, takeEntry } from '#kits/sites/entries.ts';
import { markupToLatin } from '#kits/sites/latin.ts';
import { moveVote } from '#kits/sites/polls.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { isRecord } from '#lib/records.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { gameManager } from '#shell/catalogue.ts';
import { type FileNode, type FilePath, paths, vfs } from '#shell/files.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { decodePart } from '#shell/sites/address.ts';
import { aliasHosts, siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answered, answerOfStaff, forumCategories, further, type Post, type Thread, threads } from './forum.ts';
import { alarmScore, type Behaviour, heuristicSamples, judge, type Verdict } from './lab.ts';
import { frame, pages, titles } from './pages.ts';
import { articles, banners, updates } from './press.ts';
import { strains } from './strains.ts';

/**
 * Starting values, copied by the class. The flags come from the first sample while its id is
 * written out, so the two must go on naming the same sample if the list is reordered. The number
 * of comments listed here also tells commentsOn where the visitors' own begin.
 */
const { labState, pollVotes, articleComments } = {
  labState: { sampleId: 'sample_tarvik', ...heuristicSamples[0]?.flags } as { sampleId: string } & Behaviour,
  pollVotes: { tarvik: 614, macro: 428, trojan: 389, boot: 197 } as Record<string, number>,
  articleComments: {
    'tarvik-anatomy': [
      {
        author: 'Дмитрий, Москва',
        date: '20.10.1998 19:42',
        text: 'Спасибо за разбор. Нашёл перемычку. Заодно нашёл под платой два винта, ключ от дачи и 1994 год.',
      },
    ],
  } as Record<string, Comment[]>,
};

export interface Comment {
  author: string;
  date: string;
  text: string;
}

/**
 * Anything but a list counts as no posts, and entries without a text are dropped. The other fields
 * of a post are not looked at.
 */
const postsIn = (stored: unknown): Post[] =>
  Array.isArray(stored) ? stored.filter((post) => isRecord(post) && typeof post.text === 'string') : [];

/** A spoiled thread is passed over instead of closing the whole forum. */
const isThread = (thread: Thread): boolean =>
  isRecord(thread) && typeof thread.title === 'string' && postsIn(thread.posts).length > 0;

/**
 * The record kept in storage. articleComments holds the built-in comments together with the
 * visitor's, whereas threadReplies holds just the visitor's posts by thread id; the laboratory's
 * answers to those are worked out on reading.
 */
export interface SentrelState {
  encoding: PageEncoding;
  bannerIdx: number;
  hits: number;
  pollVoted: string | null;
  pollVotes: Record<string, number>;
  downloadedAvc: string[];
  articleComments: Record<string, Comment[]>;
  customThreads: Thread[];
  threadReplies: Record<string, Post[]>;
}

/** What the site's doctor has seen on the machine. */
export interface WebScan {
  /**
   * Files are counted whether or not they are infected; found lists the infected ones, with the
   * place written as a path with backslashes.
   */
  files: number;
  found: { place: string; strainId: string }[];
}

/**
 * The keys double as the names of the payment form's inputs, so renaming one means renaming the
 * other. The values pass paymentFault.
 */
export const demoCard = { number: '5103 6625 7340 8851', expiry: '12/28', code: '404', holder: 'RETRO USER' };
/**
 * Typed codes are put into capitals before the comparison, so entries here must be in capitals
 * too.
 */
const coupons = ['QEL5206', 'BEXO53', 'ZUF47RA', 'DOLSAK61'];
const ownHost = new RegExp(
  `^https?://(www\\.)?(${[siteHosts.sentrel, ...(aliasHosts.sentrel ?? [])].join('|').replaceAll('.', '\\.')})(?=[/?#]|$)`,
  'i',
);

/** The site of the antivirus firm. */
export class SentrelSite implements Site {
  readonly baseUrl = siteAddress('sentrel');
  readonly stateKey = 'orvane_sentrel_site_v1';
  /**
   * Fields are set from top to bottom and loadState reads stateKey, so this line must stay below
   * it.
   */
  state = this.loadState();
  /**
   * From here to promoMessage the fields are what the visitor is looking at. They survive a redraw
   * because they sit on the instance, but they are not written to storage.
   */
  activeEncyclopediaId = 'tarvik';
  encyclopediaQuery = '';
  encyclopediaFilter = 'all';
  newsCategory = 'all';
  forumCategory = 'all';
  promoCode = '';
  promoDiscount = 0;
  promoMessage = '';
  /**
   * A copy, so that one site's ticks do not reach another's. A null report means that nothing has
   * been analysed or scanned yet.
   */
  labState = { ...labState, lastReport: null as Verdict | null, webScanReport: null as WebScan | null };
  private shown: Shown = {};
  /**
   * Lets renderSite tell a redraw from a visit.
   */
  private lastAddress = '';

  constructor() {
    // A purchase or installation can change while the shop is open, so the shop is drawn again.
    // That happens only if its container is still in the document, the browser is still on /shop
    // and our page is inside. Without a browser the path comes out as '/', and nothing is drawn.
    gameManager.addListener(() => {
      const { container, browser } = this.shown;
      const isShop = container?.isConnected && this.parseUrl(browser?.currentUrl).path === '/shop';
      if (isShop && container.querySelector('.velderin')) showAgain(this, this.shown);
    });
  }

  // ── What is kept ──

  getDefaultState(): SentrelState {
    // The maps are copied but the comment lists inside them are shared with the module, so a list
    // must be replaced, as addComment does, and not pushed to.
    return {
      encoding: 'win1251',
      bannerIdx: 0,
      hits: 29418,
      pollVoted: null,
      pollVotes: { ...pollVotes },
      downloadedAvc: [],
      articleComments: { ...articleComments },
      customThreads: [],
      threadReplies: {},
    };
  }

  loadState(): SentrelState {
    // Stored values are laid over the defaults and then checked field by field, so one spoiled
    // field does not cost the visitor the others. Votes and comments are merged by key: an option
    // or article that the record lacks keeps its default, while a stored comment list replaces the
    // built-in one whole.
    return readStored(this.stateKey, this.getDefaultState(), (defaults, stored) => {
      const record = layOver(defaults, stored);
      // Object() turns null into an empty object, which can be taken apart without throwing.
      // pollVoted is checked by hand because its default is null and its real value a text.
      const { pollVoted } = Object(stored);
      return {
        ...record,
        pollVoted: typeof pollVoted === 'string' ? pollVoted : null,
        pollVotes: { ...defaults.pollVotes, ...record.pollVotes },
        articleComments: { ...defaults.articleComments, ...record.articleComments },
        customThreads: record.customThreads.filter(isThread),
        threadReplies: Object.fromEntries(
          Object.entries(record.threadReplies).map(([thread, posts]) => [thread, postsIn(posts)]),
        ),
      };
    });
  }

  /**
   * An arrow field, so it keeps its this when passed on. The answer tells the entry forms whether
   * the write succeeded.
   */
  saveState = (): boolean => writeStored(this.stateKey, this.state);

  // ── Addresses ──

  parseUrl(url = ''): { path: string; params: Record<string, string>; raw: string } {
    // An empty address means the front page.
    const raw = url || `${this.baseUrl}/`;
    // Only the first two pieces are used, so a second question mark cuts off the rest:
    // /x?a=1=2?c=3 gives the path /x and the query a=1=2.
    const [before = '', query = ''] = raw.replace(ownHost, '').split('?');
    const path = `/${before.trim().replace(/^\//, '')}`;
    // Without a prototype, a key such as __proto__ is plain data, and a name that was not in the
    // address reads as undefined.
    const params: Record<string, string> = Object.create(null);
    for (const piece of query.split('&').filter(Boolean)) {
      // The first equals sign divides, so a=1=2 gives '1=2'. A bare key counts as switched on and
      // gets '1'.
      const at = piece.indexOf('=');
      params[decodePart(at < 0 ? piece : piece.slice(0, at))] = at < 0 ? '1' : decodePart(piece.slice(at + 1));
    }
    // /Lab/ becomes /Lab, while a lone slash stays. Case is kept here; renderSite lowers it when
    // it looks for the page.
    return { path: path.length > 1 ? path.replace(/\/$/, '') : path, params, raw };
  }

  getPageTitle(address: string): string {
    const { path, params } = this.parseUrl(address);
    // An article's own title goes before the general title of its path. An address that has
    // neither shows the laboratory's name alone.
    const about = articles.find(({ id }) => path === '/article' && id === params.id)?.title ?? titles[path];
    return `${about ? `${about} :: ` : ''}Лаборатория Velderin`;
  }

  toTranslit = (html: string): string => markupToLatin(html);

  renderSite(address: string): string {
    const { path, params } = this.parseUrl(address);
    // Redrawing the same address is not a new visit, so the counter and the banner stay put. Both
    // move before the page is built, which lets it show the new values; the remainder brings the
    // banner back to the first after the last.
    if (address !== this.lastAddress) {
      this.lastAddress = address;
      this.state.hits++;
      this.state.bannerIdx = (this.state.bannerIdx + 1) % banners.length;
      this.saveState();
    }
    // A path always starts with a slash, so it cannot hit an inherited name such as constructor.
    // Unknown paths get the /missing page.
    const page = pages[path.toLowerCase()] ?? pages['/missing'];
    // Encoding comes last so that it covers the frame as well as the page.
    return markupIn(this.state.encoding, frame(this, page?.(this, params) ?? ''));
  }

  // ── Shop ──

  getSentrelGameState() {
    const game = gameManager.getGame('sentrel') ?? null;
    const basePrice = game?.price ?? 24.99;
    // The discount is taken from the catalogue price and rounded to cents, which removes the stray
    // fraction of binary subtraction. The floor of 5 holds with or without a coupon: 24.99 less 5
    // gives 19.99, but 4.99 gives 5.
    return {
      gm: gameManager,
      game,
      purchased: gameManager.isPurchased('sentrel'),
      downloaded: gameManager.isDownloaded('sentrel'),
      installed: gameManager.isInstalled('sentrel'),
      basePrice,
      finalPrice: Math.max(5, Number((basePrice - this.promoDiscount).toFixed(2))),
    };
  }

  /**
   * Null and undefined count as an empty code, which clears both the discount and the message.
   */
  applyPromoCode(rawCode: unknown): void {
    this.promoCode = String(rawCode ?? '')
      .trim()
      .toUpperCase();
    const isValid = coupons.includes(this.promoCode);
    // The discount is set, not added, so entering a coupon twice does not take off 10.
    this.promoDiscount = isValid ? 5 : 0;
    if (isValid) {
      this.promoMessage = `Купон ${this.promoCode} активирован! Скидка -$5.00 (цена $19.99)`;
      window.soundSys?.playChord?.();
    } else this.promoMessage = this.promoCode && 'Неизвестный купон (попробуйте QEL5206 или BEXO53)';
  }

  /** What is wrong with a payment form; the empty text when the bank would take it. */
  paymentFault(number = '', expiry = '', code = '', holder = ''): string {
    // An expiry in another shape leaves the month empty. Number('') is 0, so the month check below
    // catches it as well as 00 and 13.
    const [, month = '', year = ''] = /^(\d\d)\s*\/\s*(\d\d)$/.exec(expiry.trim()) ?? [];
    if (!/^\d{16}$/.test(number.replace(/[\s-]/g, '')))
      return 'В номере карты должно быть 16 цифр. Пересчитайте, мы подождём.';
    if (Number(month) < 1 || Number(month) > 12) return 'Срок действия пишется так: 12/28.';
    // Year and month are compared as text, year first. From '50' up they mean the nineteen
    // hundreds, and anything before October 1998 has expired: 09/98 gives '9809' and is refused,
    // 10/98 is accepted, and 12/28 gives '2812', which sorts below '50' and passes as a later
    // century.
    if (`${year}${month}` > '50' && `${year}${month}` < '9810') return 'Эта карта уже отдыхает. Нужна действующая.';
    if (!/^\d{3}$/.test(code.trim())) return 'Код состоит из трёх цифр с обратной стороны карты.';
    return holder.trim() ? '' : 'Напишите, как вас зовут. Марфа запоминает покупателей по именам.';
  }

  /** Answers whether the purchase is really kept. */
  buy(): boolean {
    if (!gameManager.getGame('sentrel')) return false;
    // Buying again adds no second entry but still saves, so the answer is true again if the write
    // succeeds.
    if (!gameManager.isPurchased('sentrel')) gameManager.state.purchased.push('sentrel');
    return gameManager.saveState();
  }

  // ── Laboratory ──

  computeHeuristicVerdict = (): Verdict => judge(this.labState);

  /**
   * Sets the sample's flags and judges them at once, without a sound even for a high score. An
   * unknown id changes nothing, and the false answer spares the caller a redraw.
   */
  chooseSample(sampleId: string): boolean {
    const sample = heuristicSamples.find(({ id }) => id === sampleId);
    if (!sample) return false;
    Object.assign(this.labState, sample.flags, { sampleId });
    this.labState.lastReport = this.computeHeuristicVerdict();
    return true;
  }

  /**
   * The given flags replace those of the chosen sample, though its id stays selected. The
   * threshold itself already sounds the alarm: a score of 30 squeals, 25 does not.
   */
  analyse(behaviour: Behaviour): Verdict {
    Object.assign(this.labState, behaviour);
    const report = this.computeHeuristicVerdict();
    this.labState.lastReport = report;
    if (report.score >= alarmScore) window.soundSys?.playSentrelPigSqueal?.();
    return report;
  }

  /** Looks at the names of all files on the hard disk. */
  scanMachine(): WebScan {
    const scan: WebScan = { files: 0, found: [] };
    // Walks the tree depth first, carrying the path along. Whatever has children is a folder, even
    // an empty one, and is not counted; a null node simply yields nothing.
    const look = (path: FilePath, node: FileNode | null) => {
      for (const [key, child] of Object.entries(node?.children ?? {})) {
        if (child.children) look([...path, key], child);
        else {
          scan.files++;
          // The first strain whose trace fits the name wins, so a file is reported at most once. A
          // disinfected file is counted but not reported.
          const strain = strains.find(({ trace }) => trace?.test(child.name ?? key));
          if (strain && !child.disinfected) scan.found.push({ place: [...path, key].join('\\'), strainId: strain.id });
        }
      }
    };
    look(['C:'], vfs.resolvePath(['My Computer', 'C:']));
    // Loose desktop files are wrapped in a folder made up for the occasion, so the same walk
    // counts them and gives a place such as Desktop\key. Desktop folders are passed over.
    for (const { key, ...node } of vfs.getDesktopItems())
      if (!node.children) look(['Desktop'], { type: 'folder', children: { [key]: node } });
    this.labState.webScanReport = scan;
    // One squeal for the whole scan, however many files were found.
    if (scan.found.length > 0) window.soundSys?.playSentrelPigSqueal?.();
    return scan;
  }

  // ── Texts to keep ──

  private keep(title: string, fileName: string, text: string, kept: string): void {
    // saveText answers with the name the file was kept under, and that name is shown. No name
    // means that nothing was written, and the visitor gets a warning instead of a false success.
    const name = saveText(fileName, text);
    tell(
      title,
      name
        ? `${kept} C:\\My Documents\\${name}`
        : `Файл ${fileName} записать не удалось. Проверьте, есть ли место на диске C:.`,
      name ? 'info' : 'warning',
    );
  }

  saveStrain(id = ''): void {
    // An unknown or absent id falls back to the first strain, so the check below matters only for
    // an empty list. The article methods do the same.
    const strain = strains.find((each) => each.id === id) ?? strains[0];
    if (!strain) return;
    const text = [strain.name, strain.summary, `Лечение: ${strain.cureMethod}`].join('\r\n');
    this.keep('Strainlog 98', `Strainlog_${plainFileName(strain.id)}.txt`, text, 'Карточка штамма сохранена в');
  }

  saveArticle(id = ''): void {
    const article = articles.find((each) => each.id === id) ?? articles[0];
    if (!article) return;
    // One line break after the title and an empty line between paragraphs.
    const text = `${article.title}\r\n${article.body.join('\r\n\r\n')}`;
    this.keep('Лаборатория Velderin', `Sentrel_Article_${article.id}.txt`, text, 'Статья сохранена в файл');
  }

  openArticle(id = ''): void {
    const article = articles.find((each) => each.id === id) ?? articles[0];
    if (!article) return;
    const { title, author, body, protocolSummary } = article;
    // The text goes to a viewer; unlike saveArticle, this reports no saved file.
    showText(
      `${article.id}.txt`,
      [title, `Автор: ${author}`, '', body.join('\r\n\r\n'), '', protocolSummary].join('\r\n'),
    );
  }

  downloadUpdate(id: string): boolean {
    const update = updates.find((each) => each.id === id);
    if (!update) return false;
    const records = strains.filter((strain) => update.strains.includes(strain.id)).map(({ name }) => `+ ${name}`);
    const text = ['VELDERIN SENTREL 3.0 VIRUS BASE', `DATE ${update.date}`, ...records, 'EOF'].join('\r\n');
    // The file comes first: if it cannot be kept, the update is not marked as downloaded.
    if (!vfs.keepFile(paths.downloads, update.file, text)) return false;
    // Downloading again writes the file anew but lists the id once.
    if (!this.state.downloadedAvc.includes(id)) this.state.downloadedAvc = [...this.state.downloadedAvc, id];
    this.saveState();
    return true;
  }

  // ── Readers ──

  vote(option: string): void {
    // The earlier choice is needed to move the vote, so pollVoted may be overwritten only after
    // this line.
    this.state.pollVotes = moveVote(this.state.pollVotes, this.state.pollVoted, option);
    this.state.pollVoted = option;
    this.saveState();
  }

  /** Those of the visitor each with what the laboratory says to it; before them stands what was always there. */
  commentsOn(articleId: string): Comment[] {
    const all = this.state.articleComments[articleId] ?? [];
    // Built-in comments stand at the head of the list, and their number marks the border. For
    // tarvik-anatomy it is 1: with one visitor comment the list has two, and only the second is
    // given an answer. Changing the built-in number therefore moves the border in lists already
    // stored.
    const first = articleComments[articleId as keyof typeof articleComments]?.length ?? 0;
    const own = withAnswers(all.slice(first), further, ({ author, text }, { date }) => ({ author, date, text }));
    return [...all.slice(0, first), ...own];
  }

  addComment(articleId: string, author?: string, text?: string): boolean {
    const rules = { author: { limit: 40, instead: 'Хозяин компьютера' }, text: { limit: 800, required: true } };
    const entry = takeEntry({ author, text }, rules);
    if (!entry || !articles.some(({ id }) => id === articleId)) return false;
    // The list starts from what is already there, built-in comments included, because commentsOn
    // counts on finding them at the head.
    const list = [...(this.state.articleComments[articleId] ?? []), { ...entry, date: '21.10.1998 20:15' }];
    this.state.articleComments = { ...this.state.articleComments, [articleId]: list };
    return this.saveState();
  }

  /** The laboratory is particular about the names of its firm and its program. */
  sanitizeBrandText(text: string): string {
    // Both е and э are accepted, in either case. A Cyrillic letter straight after the name stops
    // the change, so сентрель becomes Sentrel while the inflected сентрелом stays as written.
    return text
      .replace(/с[еэ]нтр[еэ]л(?!и)ь?(?![а-яё])/gi, 'Sentrel')
      .replace(/в[еэ]льд[еэ]рин(?![а-яё])/gi, 'Velderin');
  }

  private takePost(author?: string, text?: string): Post | undefined {
    const rules = { author: { limit: 40, instead: 'Reader (2:5020/777)' }, text: { limit: 1000, required: true } };
    // The limits are applied before the names are corrected. That order holds, since neither Latin
    // name is longer than the spelling it replaces.
    const entry = takeEntry({ author, text }, rules);
    return (
      entry && {
        author: this.sanitizeBrandText(entry.author),
        role: 'Участник конференции RU.VEXHOLD',
        date: '21 Окт 1998',
        text: this.sanitizeBrandText(entry.text),
      }
    );
  }

  allThreads(): Thread[] {
    // The visitor's threads come first. Replies are joined by thread id, so built-in threads can
    // have them too, and answered also receives the earlier posts, which keeps the laboratory from
    // repeating itself. The stored threads are not altered, as new objects are returned.
    return [...this.state.customThreads, ...threads].map((thread) => {
      const posts = thread.posts ?? [];
      return { ...thread, posts: [...posts, ...answered(this.state.threadReplies[thread.id] ?? [], posts)] };
    });
  }

  addReply(threadId: string, author?: string, text?: string): boolean {
    const post = this.takePost(author, text);
    if (!threadId || !post) return false;
    const replies = [...(this.state.threadReplies[threadId] ?? []), post];
    this.state.threadReplies = { ...this.state.threadReplies, [threadId]: replies };
    return this.saveState();
  }

  addThread(cat: string, title?: string, author?: string, text?: string): Thread | undefined {
    const post = this.takePost(author, text);
    const heading = this.sanitizeBrandText((title ?? '').trim()).slice(0, 80);
    if (!post || !heading) return undefined;
    // 'all' is a filter and not a place to post. Object.hasOwn keeps inherited names such as
    // toString from passing for a category.
    const known = cat !== 'all' && Object.hasOwn(forumCategories, cat) ? cat : 'smoke';
    // The laboratory's answer is stored as the second post, which is why posts[1] finds the
    // earlier answers. Threads are kept newest first, so the reversed list hands those answers
    // over oldest first.
    const thread = {
      id: `u${Date.now().toString(36)}`,
      cat: known,
      title: heading,
      posts: [
        post,
        answerOfStaff(
          `${heading} ${post.text}`,
          post.date,
          this.state.customThreads.map(({ posts }) => posts[1]?.text ?? '').toReversed(),
        ),
      ],
    };
    this.state.customThreads = [thread, ...this.state.customThreads];
    return this.saveState() ? thread : undefined;
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Remembered for the redraws below and for the catalogue listener set up in the constructor.
    // The container must already hold the rendered page, as some controls are looked up at once.
    this.shown = { window: shownIn, container, browser };
    const again = () => showAgain(this, this.shown);
    const againAsTyped = () => showAgainAsTyped(this, this.shown);
    // Without a browser there is nowhere to go, so the present page is drawn again.
    const go = (path: string) => (browser && shownIn ? browser.navigate(shownIn, this.baseUrl + path) : again());
    const field = (name: string) => fieldText(container, `[name=${name}]`);
    const ticked = (name: string) => container.querySelector<HTMLInputElement>(`[name=${name}]`)?.checked ?? false;
    // Shared ending of the entry forms: a refusal points at the text field and leaves the page as
    // it is, success rings and redraws.
    const posted = (isKept: unknown) => {
      if (!isKept) return askFor(container, '[name=text]');
      window.soundSys?.playDing?.();
      again();
    };

    onPress(container, '[data-velderin-encoding]', ({ dataset }) => {
      this.state.encoding = (dataset.velderinEncoding ?? 'win1251') as PageEncoding;
      this.saveState();
      againAsTyped();
    });
    onPress(container, '[data-virus-id]', ({ dataset }) => this.saveStrain(dataset.virusId));
    onPress(container, '.velderin-save', ({ dataset }) => this.saveArticle(dataset.artId));
    onPress(container, '.velderin-open', ({ dataset }) => this.openArticle(dataset.artId));
    onPress(container, '[data-velderin-base]', ({ dataset }) => {
      const isKept = this.downloadUpdate(dataset.velderinBase ?? '');
      if (isKept) posted(true);
      else tell('Базы Sentrel', 'Файл записать не удалось. Проверьте, есть ли место на диске C:.', 'warning');
    });
    onSubmit(container, '.velderin-find', () => {
      // The search is left on the instance, where the redraw picks it up.
      this.encyclopediaQuery = (field('query') ?? '').trim().slice(0, 60);
      this.encyclopediaFilter = field('kind') ?? 'all';
      again();
    });
    onSubmit(container, '.velderin-poll', () => {
      const option = container.querySelector<HTMLInputElement>('[name=sentrel_poll_opt]:checked')?.value;
      if (!option) return askFor(container, '[name=sentrel_poll_opt]');
      this.vote(option);
      window.soundSys?.playDing?.();
      againAsTyped();
    });

    container
      .querySelector('[name=sample]')
      ?.addEventListener('change', () => this.chooseSample(field('sample') ?? '') && again());
    onSubmit(container, '.velderin-lab', () => {
      // Unticked boxes are passed as false, so they clear flags that a sample had set.
      const [ring0, biosPort, normalDot] = [ticked('ring0'), ticked('biosPort'), ticked('normalDot')];
      this.analyse({ ring0, biosPort, normalDot, wsockHook: ticked('wsockHook'), polyXor: ticked('polyXor') });
      again();
    });
    onPress(container, '.velderin-alarm', () => {
      window.soundSys?.playSentrelPigSqueal?.();
      tell(
        'Тест звуковой тревоги Sentrel 3.0',
        'Внимание! Сработал фирменный звуковой сигнал тревоги Антивируса Velderin Sentrel 3.0 (Tonewell PCM 22kHz)!',
      );
    });
    onPress(container, '.velderin-scan', () => {
      this.scanMachine();
      again();
    });

    onSubmit(container, '.velderin-comment', ({ dataset: { article = '' } }) =>
      posted(this.addComment(article, field('author'), field('text'))),
    );
    onSubmit(container, '.velderin-reply', ({ dataset: { threadId = '' } }) =>
      posted(this.addReply(threadId, field('author'), field('text'))),
    );
    onSubmit(container, '.velderin-thread', () => {
      const thread = this.addThread(field('cat') ?? '', field('title'), field('author'), field('text'));
      // The thread comes back only when it was kept, so the visitor is never sent to a page for a
      // thread that was not stored.
      if (!thread) return askFor(container, '[name=title], [name=text]');
      window.soundSys?.playDing?.();
      go(`/thread?id=${encodeURIComponent(thread.id)}`);
    });

    onSubmit(container, '.velderin-coupon', () => {
      this.applyPromoCode(field('coupon'));
      againAsTyped();
    });
    // Null on pages without a payment form, hence the checks before each use.
    const fault = container.querySelector<HTMLElement>('.velderin-fault');
    onPress(container, '.velderin-demo-card', () => {
      for (const [name, value] of Object.entries(demoCard)) {
        const input = container.querySelector<HTMLInputElement>(`[name=${name}]`);
        if (input) input.value = value;
      }
      // A complaint about the former input no longer applies once the card is filled in.
      if (fault) fault.hidden = true;
    });
    onSubmit(container, '.velderin-pay', () => {
      const problem = this.paymentFault(field('number'), field('expiry'), field('code'), field('holder'));
      if (fault) {
        fault.hidden = !problem;
        fault.textContent = problem;
      }
      // Nothing is bought while the form has a fault; the empty text from paymentFault both hides
      // the message and lets the purchase through.
      if (problem) return;
      if (this.buy()) {
        window.soundSys?.playDing?.();
        tell(
          'Спасибо!',
          'Платёж принят. Sentrel 3.0 ваш. Теперь его можно скачать и установить, а Марфе уже понесли яблоко.',
        );
      } else tell('Оплата', 'Покупку не удалось записать. Деньги остались у вас.', 'warning');
    });
    onPress(container, '.velderin-download', () => gameManager.startDownload('sentrel'));
    onPress(container, '.velderin-launch', () => gameManager.getGame('sentrel')?.launch?.());
  }
}

/**
 * Built on import, so the stored record is read at that moment.
 */
export const sentrelSite = new SentrelSite();
