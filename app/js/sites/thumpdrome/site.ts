/*
 * Runs the site of a rave club: it turns an address into a page, keeps what the visitor did in one
 * stored record, and plays a small step sequencer. An address goes through Pages, which supplies
 * the room's markup, and renderSite wraps the menu, ticker and counter around it; attachEvents
 * then binds the data attributes in that markup to methods that change the record and draw again.
 * Each change reads the record afresh through loadUser and saves a whole new copy. The pending
 * timer in patternEnd doubles as the sign that a pattern is playing, so starting and stopping must
 * go through playPattern and stopSynth.
 */
import './thumpdrome.css';
import { articlePages } from '#kits/sites/article-pages.ts';
import { BandSite, readVisitor, type Signed, type Visitor } from '#kits/sites/band-site.ts';
import { textOfLines } from '#kits/sites/documents.ts';
import { markupIn, type PageEncoding } from '#kits/sites/encodings.ts';
import { timeOfDay } from '#kits/sites/entries.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { countVotes } from '#kits/sites/polls.ts';
import { onPress } from '#kits/sites/press.ts';
import { addSeen, readSeen } from '#kits/sites/seen-pages.ts';
import { formFor } from '#lib/counted.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { paths, vfs } from '#shell/files.ts';
import { songNamed } from '#shell/music/songs.ts';
import type { TunebarrelTrack } from '#shell/neighbours/tunebarrel.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { SitePage } from '#shell/sites/registry.ts';
import { pageLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Article, articles, siteDay, siteDayLong } from './articles.ts';
import { firstComments, type Guest, guests, replies } from './guests.ts';
import { manezhkaMap, mapGrid } from './manezhka.ts';
import { isPad, type PadKind, PadVoices } from './pads.ts';
import { Pages } from './pages.ts';
import { articleText, beatText, jcardText, manezhkaText, mostSteps, piratesText, sampleText } from './papers.ts';
import { type Album, albums, members, pirateFakes, raveBoard, samples } from './records.ts';
import { tunes } from './tunes.ts';

/**
 * The length of one sequencer step, so four steps take a second and a full pattern of sixteen
 * takes four.
 */
const stepSeconds = 0.25;
/**
 * Pairs the name that markupIn understands with the label on the switch. The name travels through
 * data-encoding and comes back in attachEvents by a plain cast, so this list decides which values
 * can arrive there.
 */
const encodings: readonly [PageEncoding, string][] = [
  ['win1251', '1251'],
  ['koi8', 'KOI8'],
  ['translit', 'ABC'],
];

/**
 * What the site stores for a visitor on top of the common fields. Both lists come from storage and
 * can hold anything, so read them through loadUser, which filters them.
 */
interface Raver extends Visitor<Guest> {
  /** Tracks that the visitor has unmasked. */
  scanned: string[];
  /**
   * Steps in the order of play; the index is the step number, and loadUser cuts the list at
   * mostSteps.
   */
  pattern: PadKind[];
}

/** A shelter under a block of flats, where a club measures bass in glasses of water. */
export class ThumpdromeSite extends BandSite<Guest, Raver> {
  readonly baseUrl = siteAddress('thumpdrome');
  readonly userKey = 'orvane_thumpdrome_user_v1';
  readonly hitKey = 'orvane_thumpdrome_hits_v1';
  readonly seenKey = 'orvane_thumpdrome_seen_v1';
  /**
   * Must stay above content, which reads the poll options from it: field initialisers run from top
   * to bottom.
   */
  readonly data = {
    siteDayLong,
    articles,
    albums,
    members,
    pirateFakes,
    samples,
    raveBoard,
    manezhkaMap,
    mapGrid,
    tunes,
    favAlbums: albums.map(({ id }) => id),
    poll: {
      options: [
        { id: 'glass', label: 'Один стакан: хватит' },
        { id: 'nine', label: 'Девять стаканов' },
        { id: 'emma', label: 'До Эммы Марковны' },
        { id: 'more', label: 'А можно ещё чуть-чуть' },
      ],
      baseVotes: { glass: 12, nine: 99, emma: 141, more: 238 } as Readonly<Record<string, number>>,
    },
  };
  protected readonly stranger = 'Рейвер';
  /**
   * The record of someone who has done nothing yet. Its lists are shared, so changes spread them
   * into new arrays instead of pushing.
   */
  protected readonly nobody: Raver = { guestbook: [], comments: {}, poll: null, scanned: [], pattern: [] };
  protected readonly content = {
    articles,
    guests,
    comments: firstComments,
    tunes: tunes.map(({ id, song }) => ({ id, song: songNamed(song) })),
    albums,
    polls: this.data.poll.options.map(({ id }) => id),
    replies,
    owner: 'Комендант',
  };
  /**
   * Reads hitKey during construction, so the key has to be declared above it; the same goes for
   * seenKey and the next field.
   */
  readonly hitCount = new HitCounter({ key: this.hitKey, start: 24310, counts: 'load' }).count;
  readonly seen = this.loadSeen();
  readonly voices = new PadVoices();
  private patternEnd: ReturnType<typeof setTimeout> | undefined;
  private patternStart = 0;
  /**
   * Receives the site while it is still being built. The fields declared further down, such as
   * navItems and m3uText, are not set yet, so Pages may use them only after its constructor is
   * done.
   */
  private readonly pages = new Pages(this);

  /**
   * Joins the site's own day with the real time of day at the moment of the call.
   */
  clock = (): string => `${siteDay} ${timeOfDay()}`;
  protected override readonly letter = {
    from: 'MC Шпатель <shpatel@mail98.nom>',
    subject: 'ПРИНЯЛ СИГНАЛ ИЗ БУНКЕРА',
    text: (name: string, reply: string) =>
      `${name}! ЙО!\n\nВ БУНКЕРЕ НЕТ ПОЧТЫ, ТАМ КАРТОШКА. ПИШУ ЗА НИХ, ИЗ ТВЕРИ. ПРОСИЛИ ПЕРЕДАТЬ:\n\n${reply}\n\nБАС ПРИЛОЖИТЬ НЕ СМОГ, НЕ ЛЕЗЕТ В КОНВЕРТ.\n\nMC ШПАТЕЛЬ`,
  };
  /**
   * Renames the common form fields to those of a Guest: from becomes city and text becomes msg.
   */
  protected toEntry = ({ name, from, contact, date, fav, text, reply }: Signed): Guest => ({
    name,
    city: from,
    contact,
    date,
    fav,
    msg: text,
    reply,
  });

  // ── What the visitor has done ──

  override loadUser(): Raver {
    return this.readUser((nobody, stored) => {
      const record = readVisitor<Guest, Raver>(nobody, stored);
      const scanned = record.scanned.filter((id) => typeof id === 'string');
      // Unknown pads are dropped before the cut, so they take no room from good ones: a stored
      // bass, kick, acid, siren plays as bass, acid, siren.
      return { ...record, scanned, pattern: record.pattern.filter(isPad).slice(0, mostSteps) };
    });
  }

  pollState() {
    const { options, baseVotes } = this.data.poll;
    // An option without a starting count begins at 0, so a new answer can be added to the options
    // alone.
    const counted = options.map(({ id, label }) => [id, label, baseVotes[id] ?? 0] as const);
    return countVotes(counted, this.loadUser().poll);
  }

  loadSeen(): Set<string> {
    return readSeen(this.seenKey);
  }

  /**
   * Gives the key under which a visit is remembered: '/' is 'home', '/news' is 'news' and
   * '/album?id=basson' is 'album:basson'. Other parameters are ignored, so every sector of the
   * square counts as the one page 'manezhka'.
   */
  seenFor(address: string): string {
    const { path, parameters } = readAddress(address);
    const name = path === '/' ? 'home' : path.slice(1);
    return parameters.id ? `${name}:${parameters.id}` : name;
  }

  scannedIds = (): string[] => this.loadUser().scanned;

  /** Answers whether the track is known to be false from now on. */
  unmask(id: string): boolean {
    const user = this.loadUser();
    // An id that is not in the list is refused before anything is saved, which keeps made-up ids
    // out of the report.
    if (!pirateFakes.some((fake) => fake.id === id)) return false;
    // A track already unmasked answers true without a second entry or a write; for a new one the
    // answer is whether the save worked.
    return user.scanned.includes(id) || this.saveUser({ ...user, scanned: [...user.scanned, id] });
  }

  /** Answers whether there was room for one more step. */
  addStep(pad: PadKind): boolean {
    const user = this.loadUser();
    // A full pattern answers false without saving. A failed save answers false too, so a caller
    // that must tell the two apart has to check the length first, as attachSampler does.
    return user.pattern.length < mostSteps && this.saveUser({ ...user, pattern: [...user.pattern, pad] });
  }

  /**
   * Keeps the first steps and drops the rest: with 12 steps stored, clearPattern(11) removes the
   * last one and clearPattern() removes them all.
   */
  clearPattern(length = 0): boolean {
    const user = this.loadUser();
    return this.saveUser({ ...user, pattern: user.pattern.slice(0, length) });
  }

  override get synthPlayingId(): string | null {
    return this.patternEnd === undefined ? super.synthPlayingId : 'pattern';
  }

  override stopSynth(): void {
    clearTimeout(this.patternEnd);
    // Clearing a timeout leaves the variable as it was, and synthPlayingId and currentStep read it
    // as the playing flag. It is reset before the base class takes over, so that code already sees
    // no pattern.
    this.patternEnd = undefined;
    this.voices.silence();
    super.stopSynth();
  }

  /** Plays the stored steps once. */
  playPattern(): PadKind[] | undefined {
    const { pattern } = this.loadUser();
    // Comes before the check for an empty pattern, so pressing play with no steps still silences
    // whatever was sounding.
    this.stopSynth();
    if (pattern.length === 0) return undefined;
    // The extra 1.2 seconds let the last pad ring out: three steps give 0.75 + 1.2 = 1.95 seconds,
    // or 1950 ms. The timer is set outside the try, so the playing state ends on time even when no
    // sound could be made.
    this.patternEnd = setTimeout(() => this.stopSynth(), Math.round((pattern.length * stepSeconds + 1.2) * 1000));
    this.endWithVisit();
    // Needs the timer to be set already, because the button's state is worked out from
    // synthPlayingId.
    this.showPlaying();
    try {
      const context = this.player.audio();
      if (context) {
        // A lead of 0.05 seconds keeps the first pad from being scheduled in the past.
        this.patternStart = context.currentTime + 0.05;
        pattern.forEach((pad, step) => {
          // The whole pattern is handed to the audio clock at once, which keeps the beat even when
          // the page is busy. Later changes to the stored steps therefore do not alter a run that
          // has begun.
          this.voices.play(context, pad, this.patternStart + step * stepSeconds);
        });
      }
    } catch (error) {
      console.warn('The pattern could not be played', error);
    }
    return pattern;
  }

  /** The step that sounds now; −1 when none does. */
  private currentStep(): number {
    if (this.patternEnd === undefined) return -1;
    // Counts whole steps since the start: 0.6 seconds in gives 2, and the short lead before the
    // first pad gives −1. While the last pad rings out the number goes on past the end of the
    // pattern.
    return Math.floor(((this.player.audio()?.currentTime ?? 0) - this.patternStart) / stepSeconds);
  }

  // ── The media player ──

  tunebarrelTrack = ({ artist, title, file }: (typeof raveBoard)[number]): TunebarrelTrack => ({
    title,
    artist,
    src: file.includes('/') ? file : `${this.baseUrl}/mp3/${file}`,
    live: false,
  });

  sendToTunebarrel(id: string): TunebarrelTrack | undefined {
    const entry = raveBoard.find((each) => each.id === id);
    const { appTunebarrel } = window;
    // Undefined stands for both an unknown id and an absent player; the caller shows one message
    // for either.
    if (!entry || !appTunebarrel) return undefined;
    this.stopSynth();
    const track = this.tunebarrelTrack(entry);
    const place = appTunebarrel.addTrack?.(track);
    appTunebarrel.open?.();
    // Compares with undefined and not for truth, so a place of 0 would still be played.
    if (place !== undefined) appTunebarrel.play?.(place);
    return track;
  }

  readonly m3uFile = 'TD_CHART.M3U';
  /**
   * Writes the header and then two lines for each track, 17 for the eight now in the chart. In
   * this playlist format a length of -1 means that it is not known.
   */
  m3uText = (): string =>
    textOfLines([
      '#EXTM3U',
      ...raveBoard.flatMap((entry) => {
        const { artist, title, src } = this.tunebarrelTrack(entry);
        return [`#EXTINF:-1,${artist} - ${title}`, src];
      }),
    ]);

  /** Answers the file's name; the notice tells whether it was written. */
  saveM3u(): string {
    // When no name comes back the file was not kept: the notice then says that the disk is full,
    // and the wanted name is answered instead.
    const name = vfs.keepFile(paths.documents, this.m3uFile, this.m3uText());
    const { appTunebarrel } = window;
    // The player gets the first five in chart order, while the file lists the whole chart.
    for (const entry of raveBoard.slice(0, 5)) appTunebarrel?.addTrack?.(this.tunebarrelTrack(entry));
    appTunebarrel?.open?.();
    this.notice = `${name ?? this.m3uFile} ${name ? 'лежит в «Мои документы»' : 'не записался: на диске нет места'}. Первые пять уже в плеере.`;
    return name ?? this.m3uFile;
  }

  // ── Texts to keep ──

  readonly articleText = articleText;
  /**
   * Inside the arrow the bare name is the imported function, not this field, so the call does not
   * loop. The same holds for beatText.
   */
  piratesText = (): string => piratesText(this.scannedIds());
  beatText = (): string => beatText(this.loadUser().pattern);

  /**
   * Makes an id fit for a file name: capitals first, then an underscore for each character outside
   * A–Z, 0–9 and underscore, so 'a-b' becomes 'A_B'. Cyrillic letters would turn into underscores
   * too, so ids should stay Latin.
   */
  fileId = (id: string): string => id.toUpperCase().replace(/\W/g, '_');
  articleFile = ({ id }: Article): string => `BSQ_${this.fileId(id)}.TXT`;
  albumFile = ({ id }: Album): string => `BSQ_MC_${this.fileId(id)}.TXT`;
  readonly piratesFile = 'BSQ_FAKE.TXT';
  readonly beatFile = 'BSQ_BEAT.TXT';
  readonly manezhkaFile = 'BSQ_1997.TXT';

  /**
   * Finds a text to keep by a spec such as 'album:kettle' or a single word such as 'pirates'. An
   * unknown kind, id or word falls through every lookup and answers undefined.
   */
  docFor(spec: string): { file: string; text: string } | undefined {
    const [kind, id] = spec.split(':');
    const find = <T extends { id: string }>(wanted: string, list: readonly T[]) =>
      kind === wanted ? list.find((each) => each.id === id) : undefined;
    const article = find('article', articles);
    if (article) return { file: this.articleFile(article), text: this.articleText(article) };
    const album = find('album', albums);
    if (album) return { file: this.albumFile(album), text: jcardText(album) };
    const sample = find('sample', samples);
    // Without the replacement the file for 'smp-kettle' would be called BSQ_SMP_SMP_KETTLE.TXT.
    if (sample) return { file: `BSQ_SMP_${this.fileId(sample.id.replace(/^smp-/, ''))}.TXT`, text: sampleText(sample) };
    // Holds functions, so only the text that was asked for gets built.
    const alone: Record<string, () => { file: string; text: string }> = {
      pirates: () => ({ file: this.piratesFile, text: this.piratesText() }),
      beat: () => ({ file: this.beatFile, text: this.beatText() }),
      manezhka: () => ({ file: this.manezhkaFile, text: manezhkaText() }),
    };
    return ownValue(alone, spec)?.();
  }

  // ── Pages ──

  /** The band's ant, about its own middle. */
  antMarkup(colour: string): string {
    // Draws a shape for the left side and again for the right by flipping the sign of x. The minus
    // sign of a negative y also separates it from x: side 1 turns the first leg into M5-10L20-20.
    // A positive y needs a space, as the 16 below does.
    const both = (path: (side: 1 | -1) => string) => path(-1) + path(1);
    const legs = both(
      (side) => `M${5 * side}-10L${20 * side}-20M${6 * side}-6L${24 * side}-2M${5 * side}-2L${20 * side} 16`,
    );
    return (
      `<g stroke="${colour}" fill="${colour}" stroke-width="2"><circle cx="0" cy="-22" r="6"/><ellipse cx="0" cy="-8" rx="6" ry="7"/>` +
      `<ellipse cx="0" cy="12" rx="9" ry="12"/><path d="${both((side) => `M${3 * side}-27L${10 * side}-38`)}${legs}"/></g>`
    );
  }

  /**
   * Each key has to equal the page key from Pages and the name that seenFor derives from the path,
   * or the door will show neither "here" nor "seen".
   */
  navItems = (): readonly (readonly [key: string, label: string, path: string])[] => [
    ['home', 'Бункер', ''],
    ['news', 'Новости', '/news'],
    ['albums', 'Альбомы', '/albums'],
    ['pirates', 'Анти-Фейк', '/pirates'],
    ['sampler', 'Сэмплер', '/sampler'],
    ['manezhka', 'Манежка', '/manezhka'],
    ['midi', 'MIDI', '/midi'],
    ['lineup', 'Состав', '/lineup'],
    ['guestbook', 'Гостевая', '/guestbook'],
  ];

  renderTicker(): string {
    const news = articles.slice(0, 3).map(({ date, title }) => `${date} ${title}`);
    const warning =
      'Внимание: кассеты «ANTS REVENGE 2000» и «Лучшее. Том 9» с рынка Гудковка не имеют к группе никакого отношения';
    // The line is joined first and escaped as a whole afterwards, so article titles may hold any
    // characters.
    const line = [`${siteDayLong}. FIRE! FIRE!`, ...news, warning].join(' *** ');
    return `<marquee class="thumpdrome-ticker" scrollamount="4" scrolldelay="60">*** ${escape(line)} ***</marquee>`;
  }

  renderManezhkaAscii(chosen = ''): string {
    const { width, height, pins } = mapGrid;
    const rows = Array.from({ length: height }, (_, row) =>
      Array.from({ length: width }, (__, column) => {
        const pin = pins.find((each) => each.row === row && each.column === column);
        // Pins win over the ground: the top row is wall, the bottom row is '=' and the rest are
        // dots only where no pin stands. A mark should be one character wide, or the rest of its
        // row shifts.
        if (!pin) return row === 0 ? '#' : row === height - 1 ? '=' : '.';
        const title = manezhkaMap.sectors.find(({ id }) => id === pin.sector)?.title;
        const mark = pin.sector === chosen ? ' class="is-chosen"' : '';
        return `<a data-url="${this.baseUrl}/manezhka?sector=${pin.sector}" title="${escape(title)}"${mark}>${escape(pin.mark)}</a>`;
      }).join(''),
    );
    return `<pre class="thumpdrome-square">${rows.join('\n')}</pre>`;
  }

  pagesToSearch(): SitePage[] {
    return [
      ...articlePages(articles, 'Thumpdrome'),
      ...albums.map(({ id, title, about, tracks }) => ({
        path: `/album?id=${id}`,
        title: `${title} — Thumpdrome`,
        text: `${about} ${tracks.map((track) => track.title).join(', ')}`,
      })),
    ];
  }

  /**
   * Asks the same pages.at as renderSite does, so the title and the page shown cannot disagree
   * about an address.
   */
  getPageTitle = (address: string): string => `${this.pages.at(address).title} :: THUMPDROME '99`;

  renderSite(address: string): string {
    const { key, markup } = this.pages.at(address);
    const menu = this.navItems().map(([name, label, path], index) => {
      // Only a bare name lights the lamp, so having read one article as 'news:' plus its id does
      // not mark the news door.
      const marks = `${name === key ? ' is-here' : ''}${this.seen.has(name) ? ' is-seen' : ''}`;
      return this.link(path || '/', `<i></i>${index + 1}. ${label}`, `class="thumpdrome-door${marks}"`);
    });
    const switches = encodings.map(([name, label]) =>
      name === this.encoding ? `<b>${label}</b>` : `<a href="#" data-encoding="${name}">${label}</a>`,
    );
    const page =
      `<div class="thumpdrome"><div class="thumpdrome-top"><svg viewBox="-30 -42 60 72">${this.antMarkup('#17170f')}</svg>` +
      `<h1>THUMPDROME <span>'99</span></h1><p>RUSSIAN RAVE BUNKER :: УБЕЖИЩЕ № 5</p></div>${this.renderTicker()}` +
      `<table class="thumpdrome-plan"><tr><td class="thumpdrome-menu">${menu.join('')}<div class="thumpdrome-gauge">Спустилось<b>${this.hitCount}</b>${formFor(this.hitCount, 'человек', 'человека', 'человек')}<br>${switches.join(' ')}</div></td>` +
      `<td class="thumpdrome-room">${this.takeNotice('thumpdrome-notice')}${markup}</td></tr></table>` +
      '<div class="thumpdrome-foot">Лампочка горит там, где вы уже были. Уходя, гасите бас.</div></div>';
    // Runs after the menu is built, so the lamp of a page opened for the first time lights up with
    // the next drawing.
    addSeen(this.seen, this.seenFor(address), this.seenKey);
    return markupIn(this.encoding, page);
  }

  override attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    super.attachEvents(shownIn, container, browser);
    onPress(container, '[data-encoding]', ({ dataset }) => {
      this.encoding = dataset.encoding as PageEncoding;
      this.again();
    });
    onPress(container, '[data-keep]', ({ dataset }) =>
      this.keep(
        dataset.keep ?? '',
        '% вынесен на поверхность: «Мои документы».',
        '% застрял в двери: на диске нет места.',
      ),
    );
    onPress(container, '[data-unmask]', ({ dataset }) => {
      // The click sounds only when the track is now known as fake; the page is drawn again in
      // either case.
      if (this.unmask(dataset.unmask ?? '')) window.soundSys?.playClick();
      this.again();
    });
    onPress(container, '[data-send]', ({ dataset }) => {
      const track = this.sendToTunebarrel(dataset.send ?? '');
      // Success shows in the player itself, so the page is drawn again only to explain a failure.
      if (!track) this.again('Плеер не отвечает. Может, он уже танцует.');
    });
    onPress(container, '[data-chart]', () => {
      this.saveM3u();
      this.again(this.notice);
    });
    this.attachSampler(container);
  }

  private attachSampler(container: HTMLElement): void {
    onPress(container, '[data-pad]', ({ dataset }) => {
      const pad = dataset.pad as PadKind;
      const context = this.player.audio();
      // The pad sounds before anything is stored, so it can still be tried out when the pattern is
      // full.
      if (context) this.voices.play(context, pad, context.currentTime + 0.01);
      const isFull = this.loadUser().pattern.length >= mostSteps;
      if (isFull) this.again('Плёнка кончилась: шестнадцать шагов. Дальше ногами.');
      else this.again(this.addStep(pad) ? null : 'Шаг не записался: на диске нет места.');
    });
    onPress(container, '[data-steps]', ({ dataset }) => {
      // The notes of a running pattern are already scheduled, so they must be silenced before the
      // steps are cut.
      this.stopSynth();
      this.clearPattern(Number(dataset.steps));
      this.again();
    });
    onPress(container, '[data-play-pattern]', () => {
      // The same button stops a running pattern. Otherwise playPattern answers undefined only for
      // an empty one, which brings the hint.
      if (this.synthPlayingId === 'pattern') this.stopSynth();
      else if (!this.playPattern()) this.again('Сначала нажмите на кнопки. Тишину мы и так умеем.');
    });
    const cells = [...container.querySelectorAll<HTMLElement>('[data-step]')];
    // Pages without step cells get no timer. Looking every 50 ms gives five checks for each step
    // of 250 ms.
    if (cells.length > 0)
      pageLife(container).every(50, () => {
        const now = this.currentStep();
        // The second argument forces the class on or off, so at most one step number is lit, and
        // −1 clears them all.
        for (const cell of cells) cell.classList.toggle('is-now', Number(cell.dataset.step) === now);
      });
  }

  protected override showPlaying(): void {
    super.showPlaying();
    // The container or the button can be missing, for instance while another page is open, hence
    // the optional calls.
    this.shown.container
      ?.querySelector('[data-play-pattern]')
      ?.classList.toggle('is-playing', this.synthPlayingId === 'pattern');
  }
}

export const thumpdromeSite = new ThumpdromeSite();
