/*
 * Builds the markup of a band's fan site and answers the presses on it. Pages turns an address
 * into a key, a title and markup; renderSite sets these between the departure board, the menu and
 * the footer, then passes the whole through the chosen encoding. What a visitor has left is read
 * by loadUser, which falls back to older storage keys when no usable record is found. The encoding
 * and the flag of the board are kept on the instance, so they outlast a single rendering. The
 * texts offered for keeping are composed here as plain lines, apart from the HTML.
 */
import './neonbrass.css';
import { articleAsText, articlePages } from '#kits/sites/article-pages.ts';
import { BandSite, type Comment, readVisitor, type Signed, type Visitor } from '#kits/sites/band-site.ts';
import { textOfLines } from '#kits/sites/documents.ts';
import { markupIn, type PageEncoding } from '#kits/sites/encodings.ts';
import { timeOfDay } from '#kits/sites/entries.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { countVotes } from '#kits/sites/polls.ts';
import { onPress } from '#kits/sites/press.ts';
import { fitText, framedRow } from '#kits/sites/text-frame.ts';
import { escape } from '#lib/escape.ts';
import { songNamed } from '#shell/music/songs.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { SitePage } from '#shell/sites/registry.ts';
import { pageLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Article, articles, siteDay } from './articles.ts';
import { journeys } from './atlas.ts';
import { type Album, albums, members, stops } from './discs.ts';
import { settleFlaps } from './flaps.ts';
import { firstComments, guests, replies } from './guests.ts';
import { lyrics } from './lyrics.ts';
import { Pages } from './pages.ts';
import { tunes } from './tunes.ts';

/**
 * In calendar order, counted from zero, so monthName takes one off the number in a date.
 */
const months = 'Январь Февраль Март Апрель Май Июнь Июль Август Сентябрь Октябрь Ноябрь Декабрь'.split(' ');
/**
 * renderNav writes the first of each pair into data-nb-enc, and attachEvents reads it back with a
 * cast. The type on this list is therefore what keeps the names valid.
 */
const encodings: readonly [PageEncoding, string][] = [
  ['win1251', 'WIN'],
  ['koi8', 'KOI'],
  ['translit', 'LAT'],
];

/** A girl from Podolsk follows a band that sings of trains, with the timetable in her hand. */
export class NeonbrassSite extends BandSite<Signed> {
  readonly baseUrl = siteAddress('neonbrass');
  readonly userKey = 'orvane_neonbrass_user_v2';
  readonly hitKey = 'orvane_neonbrass_hits_v1';
  readonly legacyKeys = {
    guestbook: 'orvane_neonbrass_guestbook_v1',
    poll: 'orvane_neonbrass_poll_v1',
    comments: 'orvane_neonbrass_comments_v1',
    votes: 'orvane_neonbrass_songvotes_v1',
  };
  /**
   * Older comments are filed under the position of an article in this list, and migrateLegacy
   * turns that position into an id. Inserting or reordering articles would move old comments to
   * the wrong article.
   */
  readonly legacyArticleIds: readonly string[] = articles.map(({ id }) => id);
  /**
   * Must stand above content, whose initialiser reads this.data. A poll option is its key, its
   * label and a number of votes.
   */
  readonly data = {
    articles,
    albums,
    journeys,
    members,
    stops,
    tunes,
    siteDay,
    favAlbums: albums.map(({ id, title }) => [id, title] as const),
    poll: {
      options: [
        ['lada', 'С Ладой, пусть объявляет', 214],
        ['gosha', 'С Гошей (вы все?!)', 341],
        ['tuba', 'С тубой, она молчит', 58],
        ['nina', 'С проводницей Ниной', 96],
        ['dad', 'С Ксюшиным папой', 127],
      ] as const,
    },
  };
  protected readonly stranger = 'Гость';
  protected override readonly letter = {
    from: `Ксюша (Neonbrass) <ksyusha@${siteHosts.neonbrass}>`,
    subject: 'Ваша открытка прибыла',
    text: (name: string, reply: string) =>
      `Здравствуйте, ${name}!\n\nЭто Ксюша, из гостевой. Вы оставили адрес, а папа говорит: назвали станцию, значит, надо доехать.\n\n${reply}\n\nПишите ещё, я отвечаю на каждой остановке.\n\nКсюша, Подольск`,
  };
  /**
   * The blank record that readVisitor is given along with older data; a null poll means no vote.
   */
  protected readonly nobody: Visitor<Signed> = { guestbook: [], comments: {}, poll: null };
  protected readonly content = {
    articles,
    guests,
    comments: firstComments,
    tunes: tunes.map(({ id, song }) => ({ id, song: songNamed(song) })),
    albums,
    polls: this.data.poll.options.map(([key]) => key),
    replies,
    owner: 'Ксюша',
  };
  /**
   * Taken while the instance is being built, so hitKey has to be declared above it.
   */
  readonly hitCount = new HitCounter({ key: this.hitKey, start: 39411, counts: 'load' }).count;
  /** The board turns its letters once. */
  flapDone = false;
  /**
   * Pages receives the instance before it is complete: the arrow fields below, such as clock and
   * articleText, are still unassigned while its constructor runs.
   */
  private readonly pages = new Pages(this);

  /**
   * The date comes from siteDay rather than from the system clock, so new entries agree with the
   * site's own calendar.
   */
  clock = (): string => `${siteDay} ${timeOfDay()}`;
  protected toEntry = (signed: Signed): Signed => signed;

  // ── What visitors have left ──

  override loadUser(): Visitor<Signed> {
    // Both null and arrays have typeof 'object', so each needs its own test before the value is
    // read as a record. A value that fails goes to the older keys instead.
    return this.readUser((nobody, stored) =>
      stored && typeof stored === 'object' && !Array.isArray(stored)
        ? readVisitor(nobody, stored)
        : this.migrateLegacy(),
    );
  }

  /** What stood under four keys, with comments by the number of their article. */
  migrateLegacy(): Visitor<Signed> {
    const { guestbook, poll, comments } = this.legacyKeys;
    const entries = readOlder(guestbook);
    // Spread before the old entry, so that its own fields win and absent ones stay blank: an entry
    // with just a name gains six empty fields. Object() makes even a null entry spreadable.
    const empty = { name: '', from: '', contact: '', date: '', fav: '', text: '', reply: '' };
    // The vote may be stored as a bare key or as an object with a choice field; both forms are
    // accepted below, and anything else becomes null.
    const choice = readOlder(poll);
    // Object() turns a null into an empty object, so Object.entries yields no pairs instead of
    // throwing.
    const byArticle = Object.entries(Object(readOlder(comments)) as Record<string, Comment[]>);
    // Key '0' becomes the id of the first article. A key that is no number gives NaN, finds
    // nothing in the list and is kept as it stands.
    return readVisitor(this.nobody, {
      guestbook: Array.isArray(entries) ? entries.map((entry) => ({ ...empty, ...Object(entry) })) : [],
      comments: Object.fromEntries(byArticle.map(([id, list]) => [this.legacyArticleIds[Number(id)] ?? id, list])),
      poll: typeof choice === 'string' ? choice : (Object(choice).choice ?? null),
    });
  }

  /**
   * The visitor is read afresh on each call, so no copy of the vote has to be kept in step.
   */
  pollState() {
    return countVotes(this.data.poll.options, this.loadUser().poll);
  }

  // ── Texts to keep ──

  articleText = (article: Article): string =>
    articleAsText(`NEONBRASS '99  ${this.baseUrl}`, `${article.date}  ${article.rubric}`, article);

  albumFile = ({ id }: Album): string => `NB_${id.toUpperCase()}.TXT`;

  /** An insert that looks like a ticket, its sides next to one another. */
  jcardText({ title, year, label, sideA, sideB }: Album): string {
    // A column is 34 characters wide: two for the number, a space, 26 for the name and five for
    // the length. Two columns and the three spaces between them make 71, which fits the row of 72.
    const column = (tracks: Album['sideA'], index: number) => {
      // Past the end of the shorter side both parts are empty, and two spaces replace the number,
      // so the other side stays in its place.
      const [name, length] = tracks[index] ?? ['', ''];
      return `${name ? `${index + 1}.` : '  '} ${fitText(name, 26)}${length.padStart(5)}`;
    };
    const edge = `+${'- '.repeat(37)}+`;
    // The longer side sets the number of rows: sides of five and four tracks give five rows, the
    // last with a blank right half. The heading above is fitted to 37, which is one column and the
    // gap, so the second side's title starts over its tracks.
    const rows = Array.from({ length: Math.max(sideA.length, sideB.length) }, (_, index) =>
      framedRow(`${column(sideA, index)}   ${column(sideB, index)}`, 72),
    );
    return textOfLines([
      'ВКЛАДЫШ-БИЛЕТ. Действителен без компостирования.',
      '',
      edge,
      framedRow(`NEONBRASS    ${title.toUpperCase()}`, 72),
      framedRow(`Отправление: ${year}. Перевозчик: ${label}. Место: любое.`, 72),
      edge,
      framedRow(`${fitText('СТОРОНА А', 37)}СТОРОНА Б`, 72),
      ...rows,
      edge,
      '',
      `Шрифт Courier New. Складывать по точкам. ${this.baseUrl}`,
    ]);
  }

  /**
   * Takes a kind and an id joined by a colon, as in article:id or album:id. A wrong kind leaves
   * false and an unknown id leaves undefined; either falls through, and the result is undefined if
   * neither list has a match.
   */
  docFor(spec: string): { file: string; text: string } | undefined {
    const [kind, id] = spec.split(':');
    const article = kind === 'article' && articles.find((each) => each.id === id);
    if (article) return { file: article.file, text: this.articleText(article) };
    const album = kind === 'album' && albums.find((each) => each.id === id);
    return album ? { file: this.albumFile(album), text: this.jcardText(album) } : undefined;
  }

  /**
   * The key has to equal the one Pages gives for the page, or renderNav will not mark the tab. The
   * empty path of the home page becomes a slash when the link is made.
   */
  navItems = (): readonly (readonly [key: string, label: string, path: string])[] => [
    ['home', 'Главная', ''],
    ['news', 'Новости', '/news'],
    ['albums', 'Альбомы', '/albums'],
    ['atlas', 'Атлас песен', '/atlas'],
    ['lineup', 'Состав', '/lineup'],
    ['history', 'История', '/history'],
    ['midi', 'MIDI', '/midi'],
    ['guestbook', 'Гостевая', '/guestbook'],
  ];

  renderNav(page: string): string {
    const cells = this.navItems().map(([key, label, path]) =>
      key === page ? `<td class="is-here">${label}</td>` : `<td>${this.link(path || '/', label)}</td>`,
    );
    const switches = encodings.map(([name, label]) =>
      name === this.encoding ? `<b>${label}</b>` : `<a href="#" data-nb-enc="${name}">${label}</a>`,
    );
    return `<table class="neonbrass-menu" width="760"><tr>${cells.join('')}<td class="neonbrass-letters">${switches.join(' | ')}</td></tr></table>`;
  }

  /** `07.05.1999` is "Май 1999". */
  monthName(date: string): string {
    // The day is skipped; '05' becomes 5 and then index 4, which is May. A missing month gives
    // index -1 and so an empty name.
    const [, month = '', year = ''] = date.split('.');
    return `${months[Number(month) - 1] ?? ''} ${year}`;
  }

  /**
   * One cell for each character. Upper-casing comes before fitting because it can change the
   * length of a text, and the row must keep its width. Blanks become cells without a data-c
   * letter.
   */
  flapCells(text: string, width: number, more = ''): string {
    const name = `neonbrass-flap${more && ` ${more}`}`;
    return [...fitText(text.toUpperCase(), width)]
      .map((letter) =>
        letter === ' '
          ? `<i class="${name}"></i>`
          : `<i class="${name}" data-c="${escape(letter)}">${escape(letter)}</i>`,
      )
      .join('');
  }

  /**
   * Rows have the same width on all pages: at home 5, 29 and 11 letters with two gaps make 47
   * cells, and elsewhere a single text is fitted to 47.
   */
  private board(title: string, isHome: boolean): string {
    const rows = isHome
      ? articles
          .slice(0, 4)
          .map(({ date, title: news, rubric }) =>
            [
              this.flapCells(date.slice(0, 5), 5, 'is-time'),
              this.flapCells(news.replace(/[«»!?.]/g, ''), 29),
              this.flapCells(rubric, 11, 'is-time'),
            ].join('<i class="neonbrass-gap"></i>'),
          )
      : [this.flapCells(`следующая: ${title.replace(/[«»]/g, '')}`, 47)];
    return `<div class="neonbrass-board"><div class="neonbrass-name">${this.flapCells("neonbrass '99", 13, 'is-big')}<span>вагон <b>7</b><br>путь <b>3</b></span></div>${rows.map((row) => `<div>${row}</div>`).join('')}</div>`;
  }

  /**
   * A song without lyrics is still listed: join turns the undefined chorus into an empty string.
   */
  pagesToSearch(): SitePage[] {
    return [
      ...articlePages(articles, 'Neonbrass'),
      ...journeys.map(({ id, song }) => ({
        path: `/song?id=${id}`,
        title: `${song}: слова — Neonbrass`,
        text: [...(lyrics[id]?.stanzas ?? []), lyrics[id]?.chorus].join(' '),
      })),
    ];
  }

  getPageTitle = (address: string): string => `${this.pages.at(address).title} - Neonbrass '99`;

  renderSite(address: string): string {
    const { key, title, markup } = this.pages.at(address);
    const page =
      `<div class="neonbrass">${this.board(title, key === 'home')}${this.renderNav(key)}<div class="neonbrass-envelope"><div>${this.takeNotice('neonbrass-notice')}${markup}</div></div>` +
      `<div class="neonbrass-foot">Пассажиров перевезено: ${counterDigits(this.hitCount)} Сайт держит Ксюша, табло держит брат Женя.<br>Не прислоняться.</div></div>`;
    // Encoding comes last, so the board, the menu and the footer change together with the page.
    return markupIn(this.encoding, page);
  }

  override attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    super.attachEvents(shownIn, container, browser);
    // The flag is on the instance, not on the container, so a later rendering shows the letters
    // already settled.
    if (!this.flapDone) {
      this.flapDone = true;
      settleFlaps(container, pageLife(container));
    }
    // The encoding is applied while the markup is built, so a change shows only once the page is
    // drawn again.
    onPress(container, '[data-nb-enc]', ({ dataset }) => {
      this.encoding = dataset.nbEnc as PageEncoding;
      this.again();
    });
    onPress(container, '[data-keep]', ({ dataset }) =>
      this.keep(dataset.keep ?? '', '% прибыл в «Мои документы». Встречайте!', '% не доехал: на диске нет места.'),
    );
  }
}

/**
 * Built when the module is first loaded, so the hit count is taken then and not for each page
 * shown.
 */
export const neonbrassSite = new NeonbrassSite();
