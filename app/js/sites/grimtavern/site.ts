/*
 * Builds each page of the tavern site as an HTML string and answers the presses made in it. An
 * address goes to Pages for its key and markup, and renderSite wraps these in the signboard, menu,
 * ticker and footer before the chosen encoding is applied to the whole. Presses change the
 * encoding or the transposition kept on the single exported object and then call again(), so the
 * next rendering reads the new state. Articles, album inlays and song sheets can also be turned
 * into plain text files.
 */
import './grimtavern.css';
import { articleAsText, articlePages } from '#kits/sites/article-pages.ts';
import { BandSite, type Signed, type Visitor } from '#kits/sites/band-site.ts';
import { textOfLines } from '#kits/sites/documents.ts';
import { markupIn, type PageEncoding } from '#kits/sites/encodings.ts';
import { timeOfDay } from '#kits/sites/entries.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { countVotes } from '#kits/sites/polls.ts';
import { onPress } from '#kits/sites/press.ts';
import { addSeen, readSeen } from '#kits/sites/seen-pages.ts';
import { framedRow } from '#kits/sites/text-frame.ts';
import { escape } from '#lib/escape.ts';
import { songNamed } from '#shell/music/songs.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { SitePage } from '#shell/sites/registry.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { signboard } from './art.ts';
import { type Article, articles, siteDay, siteDayLong } from './articles.ts';
import { isChordLine, transposeChordToken, transposeLines } from './chords.ts';
import { firstComments, guests, replies } from './guests.ts';
import { Pages } from './pages.ts';
import { type Album, albums, members } from './people.ts';
import { type SongSheet, songbook } from './songbook.ts';
import { tales } from './tales.ts';
import { tunes } from './tunes.ts';

/**
 * Sixty-four copies of the sign, the width of the divider lines in chordText.
 */
const rule = (sign: string) => sign.repeat(64);
/**
 * Pairs of a value and its label. renderSite writes the value into data-encoding, and attachEvents
 * reads it back from there.
 */
const encodings: readonly [PageEncoding, string][] = [
  ['win1251', 'Win'],
  ['koi8', 'KOI-8'],
  ['translit', 'Lat'],
];
/**
 * From -5 to 6 there are twelve values, so each of the twelve possible semitone shifts within an
 * octave has exactly one setting.
 */
const lowest = -5;
const highest = 6;

/** A tavern for those who sing its songs; the innkeeper studies to be a cook. */
export class GrimtavernSite extends BandSite<Signed> {
  readonly baseUrl = siteAddress('grimtavern');
  readonly userKey = 'orvane_grimtavern_user_v1';
  readonly hitKey = 'orvane_grimtavern_hits_v1';
  readonly seenKey = 'orvane_grimtavern_seen_v1';
  readonly data = {
    siteDayLong,
    articles,
    albums,
    tales,
    songbook,
    members,
    tunes,
    favAlbums: albums.map(({ id, title }) => [id, title] as const),
    poll: {
      options: [
        ['bear', 'Медведь', 112],
        ['smith', 'Кузнец', 47],
        ['one-eyed', 'Тот, без глаза', 88],
        ['shadow', 'Тень мельника, она везде', 71],
        ['me', 'Я. И мне открыли', 139],
      ] as const,
    },
  };
  protected readonly stranger = 'Путник';
  protected override readonly letter = {
    from: `Павел, трактир <paul@${siteHosts.grimtavern}>`,
    subject: 'Стучу, как просили',
    text: (name: string, reply: string) =>
      `${name}, это Павел из трактира. Вы написали, куда стучать. Тук-тук.\n\n${reply}\n\nСуп остыл, пока я искал на клавиатуре собаку. Приходите, разогрею.\n\nПавел`,
  };
  protected readonly nobody: Visitor<Signed> = { guestbook: [], comments: {}, poll: null };
  /**
   * Polls holds only the option keys, such as bear or smith, without labels and numbers. Song
   * names are resolved by songNamed once, while the object is built.
   */
  protected readonly content = {
    articles,
    guests,
    comments: firstComments,
    tunes: tunes.map(({ id, song }) => ({ id, song: songNamed(song) })),
    albums,
    polls: this.data.poll.options.map(([key]) => key),
    replies,
    owner: 'Трактирщик',
  };
  /**
   * Read once at construction, so all pages rendered by this object show the same figure in the
   * footer.
   */
  readonly hitCount = new HitCounter({ key: this.hitKey, start: 18420, counts: 'load' }).count;
  /**
   * One Set shared by the whole site: markSeen adds to it and the menu in renderSite looks names
   * up in it.
   */
  readonly seen = this.loadSeen();
  /**
   * Shift in semitones, where 0 is the songbook's own key. It belongs to the site and not to a
   * song, so one setting holds for whichever sheet is kept next.
   */
  transposeSemis = 0;
  /**
   * The arrow functions below, such as navItems and songTab, are still undefined while the
   * constructor of Pages runs, so it may keep the site but must not call them.
   */
  private readonly pages = new Pages(this);

  clock = (): string => `${siteDay} ${timeOfDay()}`;
  protected toEntry = (signed: Signed): Signed => signed;

  /**
   * The key serves two comparisons in renderSite: with the key of the current page, and with the
   * names in seen. It must therefore equal what seenFor makes of the path, as /news gives news.
   */
  navItems = (): readonly (readonly [key: string, label: string, path: string])[] => [
    ['home', 'Трактир', ''],
    ['news', 'Новости', '/news'],
    ['albums', 'Альбомы', '/albums'],
    ['tales', 'Карта сказок', '/tales'],
    ['chords', 'Аккорды', '/chords'],
    ['lineup', 'Состав', '/lineup'],
    ['midi', 'MIDI', '/midi'],
    ['guestbook', 'Гостевая', '/guestbook'],
  ];

  pollState() {
    return countVotes(this.data.poll.options, this.loadUser().poll);
  }

  // ── Pages that somebody has seen ──

  loadSeen(): Set<string> {
    return readSeen(this.seenKey);
  }

  /** `/article?id=rules` is `article:rules`; the front page is `home`. */
  seenFor(path: string): string {
    // A bare path has no host, so the x takes its place for readAddress.
    const { path: page, parameters } = readAddress(`x${path}`);
    const name = page === '/' ? 'home' : page.slice(1);
    // The id becomes part of the name, so two articles count as two pages. An empty id counts as
    // none.
    return parameters.id ? `${name}:${parameters.id}` : name;
  }

  /**
   * Reduces a full address to the path that seenFor expects. Scheme and host go first, then the
   * fragment: /article?id=rules#end after the host ends as article:rules. Without an argument it
   * marks the front page.
   */
  markSeen(address: string = this.baseUrl): void {
    // The scheme has to go first, since its own slashes would otherwise be taken for the start of
    // the path.
    const rest = address.replace(/^[a-z]+:\/\//i, '');
    const path = rest.includes('/') ? rest.slice(rest.indexOf('/')) : '';
    addSeen(this.seen, this.seenFor(path.replace(/#.*/s, '')), this.seenKey);
  }

  // ── Texts to keep ──

  articleText = (article: Article): string =>
    articleAsText(
      `GRIMTAVERN '99 :: ТРАКТИР «СТАРАЯ СКАЗКА»  ${this.baseUrl}`,
      `${article.date}  [${article.rubric}]`,
      article,
    );

  /**
   * The chords are shifted by the current transposeSemis, so the kept file has the key chosen at
   * that moment. The tuning and strumming lines are copied unchanged.
   */
  chordText = ({ title, year, tuning, strumming, violinNote, chords }: SongSheet): string =>
    textOfLines([
      `ДВОРОВЫЙ ПЕСЕННИК «GRIMTAVERN '99»  ${this.baseUrl}`,
      rule('='),
      `${title} (${year})`,
      `Строй: ${tuning}`,
      `Бой: ${strumming}`,
      `Скрипка/бас: ${violinNote}`,
      rule('-'),
      ...transposeLines(chords, this.transposeSemis),
      rule('='),
    ]);

  albumFile = ({ id }: Album): string => `GT_${id.toUpperCase()}.TXT`;

  jcardText({ title, year, label, tracks, notes }: Album): string {
    // Takes the text alone, so notes.map(row) may pass its index without harm. Handing framedRow
    // itself to map would turn the index into the width.
    const row = (text: string) => framedRow(text, 56, '!');
    // Two signs 29 times make 58, and the two corners bring the edge to 60 characters. A track
    // line fills its 56 columns exactly: 2 for the number, 2 for the dot and space, 45 for the
    // name, 7 for the length. Padding does not cut, so a longer name would break the column.
    const edge = `+${'~-'.repeat(29)}+`;
    return textOfLines([
      'ВКЛАДЫШ. Вырезать по волнам, согнуть, не намочить.',
      '',
      edge,
      row(`GRIMTAVERN  *  ${title.toUpperCase()}`),
      row(`${year}, ${label}`),
      edge,
      ...tracks.map(([name, length], index) =>
        row(`${String(index + 1).padStart(2)}. ${name.padEnd(45, '.')}${length.padStart(7, '.')}`),
      ),
      edge,
      ...notes.map(row),
      row('Кто переписал:                    Кому:'),
      edge,
      '',
      `Трактир «Старая сказка», ${this.baseUrl}`,
    ]);
  }

  /**
   * The spec is a kind and an id joined by a colon, such as article:rules. An unknown kind or id
   * ends in undefined, so callers must expect no document.
   */
  docFor(spec: string): { file: string; text: string } | undefined {
    const [kind, id = ''] = spec.split(':');
    // For another kind this is false and for an unknown id undefined; both fall through to the
    // next kind.
    const article = kind === 'article' && articles.find((each) => each.id === id);
    if (article) return { file: article.file, text: this.articleText(article) };
    const album = kind === 'album' && albums.find((each) => each.id === id);
    if (album) return { file: this.albumFile(album), text: this.jcardText(album) };
    const sheet = kind === 'chord' && this.songTab(id);
    return sheet ? { file: sheet.file, text: this.chordText(sheet) } : undefined;
  }

  songTab = (id: string): SongSheet | undefined => songbook.find((sheet) => sheet.id === id);
  transposeChordToken = transposeChordToken;

  // ── Pages ──

  renderTicker(): string {
    // Takes the first three in list order without sorting by date, so the order in the articles
    // list decides what is announced.
    const news = articles.slice(0, 3).map(({ date, title }) => `${date} ${title}`);
    const line = [`${siteDayLong}. ПАНКИ ХОЙ!`, ...news, 'Новая пластинка «Бражногор» выйдет в начале 2000 года'];
    return `<marquee class="grimtavern-ticker" scrollamount="3" scrolldelay="60">*** ${escape(line.join(' *** '))} ***</marquee>`;
  }

  /**
   * Chord lines are left out of the song texts, so that a search matches words of the song and not
   * chord names.
   */
  pagesToSearch(): SitePage[] {
    return [
      ...articlePages(articles, 'Grimtavern'),
      ...songbook.map(({ id, title, hint, chords }) => ({
        path: `/chord?id=${id}`,
        title: `${title}: аккорды и слова — Grimtavern`,
        about: hint,
        text: chords.filter((line) => !isChordLine(line)).join(' '),
      })),
      ...tales.map(({ id, place, story, checked }) => ({
        path: `/tales?id=${id}`,
        title: `${place} — Grimtavern`,
        text: `${story} ${checked}`,
      })),
    ];
  }

  getPageTitle = (address: string): string => `${this.pages.at(address).title} :: трактир «Старая сказка»`;

  renderSite(address: string): string {
    const { key, markup } = this.pages.at(address);
    const menu = this.navItems().map(([name, label, path]) => {
      // Both marks can apply at once; each brings its own leading space for the class attribute.
      const marks = `${name === key ? ' is-here' : ''}${this.seen.has(name) ? ' is-seen' : ''}`;
      return `<td>${this.link(`${path || '/'}`, label, `class="grimtavern-tag${marks}"`)}</td>`;
    });
    // The current encoding is bold text without data-encoding, so only the other ones can be
    // pressed.
    const switches = encodings.map(([name, label]) =>
      name === this.encoding ? `<b>${label}</b>` : `<a href="#" data-encoding="${name}">${label}</a>`,
    );
    const page =
      `<div class="grimtavern">${signboard}<table class="grimtavern-menu"><tr>${menu.join('')}</tr></table>${this.renderTicker()}` +
      `<div class="grimtavern-sheet">${this.takeNotice('grimtavern-notice')}${markup}</div>` +
      `<div class="grimtavern-foot">Зарубок на косяке: <b>${this.hitCount}</b>. Кодировка: ${switches.join(' ')}<br>` +
      'Страницы, где вы уже были, помечены следом от кружки. © Павел-трактирщик, группа ПК-31. Лучше всего смотреть после ужина</div></div>';
    // Comes after the menu is built, so a page opened for the first time has no mark on its own
    // menu item until the next rendering.
    this.markSeen(address);
    // Works on the finished page, so the menu, ticker and footer change encoding together with the
    // text.
    return markupIn(this.encoding, page);
  }

  override attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    super.attachEvents(shownIn, container, browser);
    onPress(container, '[data-encoding]', ({ dataset }) => {
      // The cast holds because renderSite fills data-encoding from the encodings table.
      this.encoding = dataset.encoding as PageEncoding;
      this.again();
    });
    onPress(container, '[data-semis]', ({ dataset }) => {
      const step = Number(dataset.semis);
      // A step of 0, or one that is not a number, returns to the original key. Other steps are
      // added and held in range without wrapping: at 6 a step of 1 stays 6, at -5 a step of -1
      // stays -5.
      this.transposeSemis = step ? Math.min(highest, Math.max(lowest, this.transposeSemis + step)) : 0;
      this.again();
    });
    onPress(container, '[data-keep]', ({ dataset }) =>
      this.keep(
        dataset.keep ?? '',
        'Переписано: %, лежит в «Мои документы». С вас ничего.',
        'Не переписалось: %. На диске нет места.',
      ),
    );
  }
}

/**
 * The one instance, so encoding, transposition and seen pages are common to all windows that show
 * the site.
 */
export const grimtavernSite = new GrimtavernSite();
