/*
 * Draws the pages of a game maker's site and answers what a visitor does on them. An address is
 * parsed into a route and drawn by page(), which gets the site object itself, so the public fields
 * are the state that the pages show. attachEvents remembers where the page stands and sends
 * selects, presses and forms to act, which changes fields and has the page shown again. Votes and
 * chat posts are kept in storage; choices such as the unit or the runes live only in the one
 * exported instance. The content comes from a global that must be set before that instance is
 * built.
 */
import './galeforge.css';
import { plainFileName, saveText, showText, textOfLines } from '#kits/sites/documents.ts';
import { durationText } from '#kits/sites/durations.ts';
import { askFor, fieldText } from '#kits/sites/entries.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { onPress } from '#kits/sites/press.ts';
import { takeStoreRoad } from '#kits/sites/store-button.ts';
import { writeStored } from '#lib/stored.ts';
import { playNote } from '#lib/voice.ts';
import { type CatalogueEntry, gameManager } from '#shell/catalogue.ts';
import type { GaleforgeNeighbour } from '#shell/neighbours/galeforge.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { snowDots } from './art.ts';
import { galeforgeData } from './data.ts';
import { type ChatPost, emptyData, type GaleforgeData, type NewsItem, type Unit } from './data-types.ts';
import { type Evaluation, evaluate, type Rune, type Runeword, runes, runewords } from './forge.ts';
import { articleAddress, longDate, page, type Section, sectionTitles } from './pages.ts';

// Data that is already on the window wins over the bundled set. This must run before the instance
// is created below, since its hit counter reads the starting number while it is constructed.
window.GALEFORGE_DATA ??= galeforgeData;

const pollKey = 'galeforge98_poll_v1';
const chatKey = 'galeforge98_skirmnet_v1';
const rule = '='.repeat(62);

export interface Route {
  section: Section;
  id: string;
  q: string;
}

/**
 * A null in voted means that the reader may still vote; a string is the id of the chosen option
 * and closes the poll.
 */
export interface PollState {
  votes: Record<string, number>;
  voted: string | null;
}

export interface GameState {
  installed: boolean;
  owned: boolean;
  priceDisplay: string;
  catalogEntry: CatalogueEntry | undefined;
}

/**
 * The rates are used as kilobytes per second: computeDownloadTime divides kilobytes by them.
 */
export const modems = [
  { id: '14k', name: '14.4K', rate: 1.4 },
  { id: '28k', name: '28.8K', rate: 2.8 },
  { id: '56k', name: '56K', rate: 5 },
  { id: 'isdn', name: 'ISDN', rate: 14 },
] as const;

export class GaleforgeSite implements Site, GaleforgeNeighbour {
  readonly baseUrl = siteAddress('galeforge');
  newsFilter = 'all';
  selectedGatewayId = 'europe';
  selectedModem = '56k';
  banneryardSide: 'both' | 'alliance' | 'horde' = 'both';
  selectedUnitId = 'worker';
  selectedPlaceId = 'kingsreach';
  readonly unitClickCounts: Record<string, number> = {};
  lastUnitQuote = '';
  lastUnitSpeaker = '';
  selectedRunewordId = 'steel';
  /**
   * Order matters here: the array is handed to evaluate as it stands, and the same rune may occur
   * more than once.
   */
  slottedRunes: string[] = ['vex', 'oss'];
  forgeBase = 'sword';
  readonly elderanSteps: Record<string, number> = {};
  skirmnetChannel = 'Harrowmere-RUS-1';
  readonly zoomedShots: Record<string, boolean> = {};
  pollNotice = '';
  lastHitUrl = '';
  /**
   * The initialiser can use this.data because a getter on the prototype already exists while the
   * fields are being set.
   */
  private readonly hits = new HitCounter({
    key: 'galeforge98_hits_v1',
    start: this.data.site.hitsBase,
    counts: 'address',
  });
  private audio: AudioContext | undefined;
  private shown: Shown = {};

  /**
   * Looked up on each access, so data put on the window later is seen without building the site
   * again. Without the global the pages get the empty set.
   */
  get data(): GaleforgeData {
    return window.GALEFORGE_DATA ?? emptyData;
  }

  // ── Pages ──

  parseUrl(address: string): Route {
    const { path, parameters } = readAddress(address);
    const name = path.slice(1);
    // Object.hasOwn keeps inherited names such as "constructor" from passing as sections. An
    // unknown path falls back to the home page.
    const section = Object.hasOwn(sectionTitles, name) ? (name as Section) : 'home';
    return { section, id: parameters.id ?? '', q: parameters.q ?? '' };
  }

  /**
   * An article or game whose id is not in the data gets the plain title of its section instead.
   */
  getPageTitle(address: string): string {
    const { section, id } = this.parseUrl(address);
    const title =
      section === 'article'
        ? this.data.news.find((item) => item.id === id)?.title
        : section === 'game'
          ? this.data.games.find((game) => game.id === id)?.title
          : undefined;
    return `Galeforge: ${title ?? sectionTitles[section]}`;
  }

  renderSite(address = this.baseUrl): string {
    // Only an address that differs from the last one drawn goes through hits.show. Redrawing the
    // same page after a press reads the present count, so choosing a unit or a rune is not taken
    // for another visit.
    const hit = address === this.lastHitUrl ? this.hits.count : this.hits.show(address);
    this.lastHitUrl = address;
    return page(this, this.parseUrl(address), hit);
  }

  rerender(shownIn?: WindowRecord, container?: HTMLElement, address = ''): void {
    // The window and container given here replace the remembered ones even when they are
    // undefined; only the browser is carried over. The remembered place itself stays as
    // attachEvents left it.
    showAgain(this, { ...this.shown, window: shownIn, container }, address);
  }

  jumpTo(container: HTMLElement, id: string): void {
    const element = container.querySelector(`#${CSS.escape(id)}`);
    if (!element) return;
    // Both tops are measured from the viewport, so their difference is how far the element lies
    // below the container's upper edge. With tops of 500 and 100 and a scroll of 50 the result is
    // 50 + 400 - 4 = 446, which leaves 4 pixels of air above the element.
    container.scrollTop += element.getBoundingClientRect().top - container.getBoundingClientRect().top - 4;
  }

  // ── Store ──

  getGameState(id: string): GameState {
    const catalogEntry = gameManager.getGame(id);
    return {
      installed: gameManager.isInstalled(id),
      owned: gameManager.ownsOnGantry(id) || gameManager.isPurchased(id),
      priceDisplay: catalogEntry?.priceDisplay ?? '',
      catalogEntry,
    };
  }

  renderGantryControls(id: string): string {
    const { installed, owned, priceDisplay, catalogEntry } = this.getGameState(id);
    // The catalogue's own wording of the price comes first, then the number with two decimals. A
    // price of 0 and a missing entry both read as free.
    const price = priceDisplay || (catalogEntry?.price ? `$${catalogEntry.price.toFixed(2)}` : 'бесплатно');
    // Installed is tested before owned, so a game that is both gets the launch label. The button
    // has the same act in all three cases: takeStoreRoad receives only the id.
    const [state, label] = installed
      ? ['Установлена в C:\\Games', 'Запустить игру']
      : owned
        ? ['Куплена, ещё не загружена', 'Скачать в Gantry']
        : ['Продаётся в Gantry', `Купить в Gantry (${price})`];
    return `<p>${state}</p><button type="button" data-gale="store" data-id="${id}">${label}</button>`;
  }

  /** How long a size such as `1.2 GB` keeps the chosen modem busy. */
  computeDownloadTime(size: string): string {
    const [, amount = '', unit = ''] = /([\d.]+)\s*(MB|GB)/i.exec(size) ?? [];
    // Text without a readable size gives NaN, and both NaN and 0 become 32 megabytes.
    const megabytes = Number.parseFloat(amount) * (unit.toUpperCase() === 'GB' ? 1024 : 1) || 32;
    const rate = modems.find(({ id }) => id === this.selectedModem)?.rate ?? 5;
    // Rounds to whole seconds first and then passes minutes on. "1.2 GB" at rate 5 is 1228.8 MB,
    // or 1258291.2 KB, so 251658 seconds and about 4194.3 minutes.
    return durationText(Math.round((megabytes * 1024) / rate) / 60);
  }

  // ── Poll ──

  loadPoll(): PollState {
    // Object() turns a missing or primitive value into an object, so the destructuring cannot
    // throw when nothing has been stored yet.
    const { votes, voted } = Object(readOlder(pollKey));
    // The options in the data decide which counts exist. A stored count for an option that is gone
    // is dropped, and an option without a stored number starts from its baseVotes.
    const counts = this.data.poll.options.map(({ id, baseVotes }): [string, number] => {
      const stored = Object(votes)[id];
      return [id, typeof stored === 'number' ? stored : baseVotes];
    });
    return { votes: Object.fromEntries(counts), voted: typeof voted === 'string' ? voted : null };
  }

  /**
   * True only when the vote has been written. An unknown option and a second vote are both refused
   * before anything is stored.
   */
  savePollVote(id: string): boolean {
    const { votes, voted } = this.loadPoll();
    const count = votes[id];
    if (typeof count !== 'number' || voted !== null) return false;
    return writeStored(pollKey, { votes: { ...votes, [id]: count + 1 }, voted: id });
  }

  // ── Chat ──

  getSkirmnetPosts(): ChatPost[] {
    const list = readOlder(chatKey);
    // Entries without a string as text are dropped; the other fields of a post are not checked.
    return Array.isArray(list) ? list.filter((post) => typeof Object(post).text === 'string') : [];
  }

  /**
   * Puts the post first and keeps the 25 newest, so the oldest falls off. A nick is cut to 24
   * characters and a text to 300. Empty strings for channel, nick and role take the defaults,
   * since || is used rather than ??.
   */
  addSkirmnetPost(channel: string, nick: string, role: string, text: string): boolean {
    const post: ChatPost = {
      id: `user-${Date.now()}`,
      channel: channel || 'Harrowmere-RUS-1',
      nick: (nick || 'Wanderer_98').slice(0, 24),
      role: role || 'Герой Рефугиума',
      isDev: false,
      time: `${this.data.site.date} сейчас`,
      text: text.slice(0, 300),
    };
    return writeStored(chatKey, [post, ...this.getSkirmnetPosts()].slice(0, 25));
  }

  // ── Forge ──

  runes = (): Rune[] => runes();
  runewords = (): Runeword[] => runewords(this.data.refugium.notes, this.data.refugium.baseTypes);
  /**
   * Worked out afresh on each call from the present slots and base, so there is no result to
   * refresh after a change.
   */
  evaluateForge = (): Evaluation => evaluate(this.slottedRunes, this.forgeBase, this.runewords());

  // ── Preview of the strategy game ──

  selectedUnit(): Unit | undefined {
    const { units } = this.data.banneryard;
    return units.find(({ id }) => id === this.selectedUnitId) ?? units[0];
  }

  /**
   * Each unit has one count for both sides, so orders given to one side also bring the other
   * nearer to losing patience.
   */
  orderUnit(side: string): void {
    const unit = this.selectedUnit();
    if (!unit) return;
    const count = (this.unitClickCounts[unit.id] ?? 0) + 1;
    this.unitClickCounts[unit.id] = count;
    const isAlliance = side === 'alliance';
    const isAnnoyed = count >= 4;
    const quotes = isAnnoyed
      ? isAlliance
        ? unit.alliancePissed
        : unit.hordePissed
      : isAlliance
        ? unit.allianceQuotes
        : unit.hordeQuotes;
    // Orders 1 to 3 read quotes 0 to 2, and the fourth begins the annoyed list at 0; both lists
    // wrap round. An empty list gives an index of NaN and so an empty quote.
    this.lastUnitQuote = quotes[(count - (isAnnoyed ? 4 : 1)) % quotes.length] ?? '';
    this.lastUnitSpeaker = (isAlliance ? unit.allianceName : unit.hordeName) + (isAnnoyed ? ' (раздражён)' : '');
  }

  snowDots = snowDots;

  // ── Texts ──

  /** Refused by the disk, it can still be read. */
  saveTextToNotepad(name = 'GALEFORGE.TXT', text = ''): void {
    const file = plainFileName(name);
    // The cleaned name serves both ways, so a text that could not be saved is shown under the name
    // it would have had.
    if (!saveText(file, text, { open: true })) showText(file, text);
  }

  exportNews({ id, from, title, date, lead, body, bullets = [] }: NewsItem): void {
    const lines = [
      'GALEFORGE ENTERTAINMENT',
      from,
      '',
      title.toUpperCase(),
      '',
      `${longDate(date)}. ${lead}`,
      '',
      ...body.flatMap((text) => [text, '']),
      ...bullets.map((text) => ` * ${text}`),
      '',
      '###',
      '',
      `Источник: ${articleAddress(id)}`,
    ];
    // An id such as "new-patch" becomes GALEFORGE_NEW_PATCH.TXT.
    this.saveTextToNotepad(`GALEFORGE_${id.toUpperCase().replaceAll('-', '_')}.TXT`, textOfLines(lines));
  }

  exportPreview(): void {
    // The three texts may be absent and then leave empty lines; readiness and units have no
    // default and must be arrays.
    const { title = '', status = '', loreIntro = '', readiness, units } = this.data.banneryard;
    const lines = [
      `GALEFORGE ENTERTAINMENT: ${title.toUpperCase()}`,
      status,
      rule,
      '',
      loreIntro,
      '',
      '--- ЖУРНАЛ СБОРКИ ---',
      ...readiness.map(({ label, pct }) => `* ${label}: ${pct}%`),
      '',
      '--- ОТРЯДЫ АЛЬЯНСА И ОРДЫ ---',
      ...units.flatMap(({ allianceName, hordeName, cost, stats, ability }) => [
        `* ${allianceName} / ${hordeName} (${cost})`,
        `  ${stats}`,
        `  ${ability}`,
      ]),
      '',
      `Источник: ${this.baseUrl}/banneryard`,
    ];
    this.saveTextToNotepad('BANNERYARD_PREVIEW_98.TXT', textOfLines(lines));
  }

  exportRefugiumScroll(): void {
    const lines = [
      rule,
      'ВЕЛДРАНСКАЯ БИБЛИОТЕКА: РУННЫЕ СЛОВА DUSKMIRE II, АКТ I',
      rule,
      '',
      ...this.runewords().flatMap(({ name, runeNames, bases, rlvl, lines: stats }) => [
        `* ${name} [${runeNames.join(' + ')}] - ${bases}, ур. ${rlvl}`,
        `  ${stats.join('; ')}`,
      ]),
      '',
      'Рунное слово собирается только в обычной вещи с точным числом гнёзд,',
      'если руны вставлены в указанном порядке.',
      '',
      `Источник: ${this.baseUrl}/refugium`,
    ];
    this.saveTextToNotepad('GALEFORGE_RUNEWORDS.TXT', textOfLines(lines));
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour | string): void {
    // Call this once the markup is in the container. The place is remembered first because act
    // does nothing without a container. Anything but an object as browser falls back to the one on
    // the window.
    this.shown = { window: shownIn, container, browser: typeof browser === 'object' ? browser : window.appVoyant };
    const log = container.querySelector('.galeforge-log');
    if (log) log.scrollTop = log.scrollHeight;
    for (const select of container.querySelectorAll<HTMLSelectElement>('select[data-gale]'))
      select.addEventListener('change', () => this.act(select.dataset.gale ?? '', select.value));
    // Selects and forms carry data-gale too but act on change and on submit, so they are left out
    // here; otherwise a mere press on one could set off its act.
    onPress(container, '[data-gale]:not(select, form)', ({ dataset }) =>
      this.act(dataset.gale ?? '', dataset.id ?? ''),
    );
    for (const form of container.querySelectorAll<HTMLFormElement>('form[data-gale]'))
      form.addEventListener('submit', () => this.act(form.dataset.gale ?? '', ''));
    container.querySelector<HTMLTextAreaElement>('.galeforge-chat textarea')?.addEventListener('keydown', (event) => {
      // Shift+Enter is left alone, so it still starts a new line.
      if (event.key !== 'Enter' || event.shiftKey) return;
      event.preventDefault(); // In a chat it sends.
      this.act('say', '');
    });
  }

  private act(name: string, value: string): void {
    const { container } = this.shown;
    if (!container) return;
    const field = (wanted: string) => fieldText(container, `[name=${wanted}]`);
    // The fields are set before the page is shown again, because drawing reads them from this
    // object.
    const change = (state: Partial<GaleforgeSite>) => {
      Object.assign(this, state);
      showAgain(this, this.shown);
    };
    const acts: Record<string, () => void> = {
      news: () => change({ newsFilter: value }),
      modem: () => change({ selectedModem: value }),
      gateway: () => change({ selectedGatewayId: value }),
      side: () => change({ banneryardSide: value as 'both' }),
      // The quote belongs to the unit that was chosen before, so it goes; the click counts stay.
      unit: () => change({ selectedUnitId: value, lastUnitQuote: '', lastUnitSpeaker: '' }),
      place: () => change({ selectedPlaceId: value }),
      channel: () => change({ skirmnetChannel: value }),
      base: () => change({ forgeBase: value }),
      // Six slots at most: a seventh rune is cut off again and the first six stay as they were.
      slot: () => change({ slottedRunes: [...this.slottedRunes, value].slice(0, 6) }),
      // Removes by position, not by rune id, so one of two equal runes can be taken out. With vex
      // and oss in the slots, "0" leaves oss.
      unslot: () => change({ slottedRunes: this.slottedRunes.filter((_, index) => index !== Number(value)) }),
      empty: () => change({ slottedRunes: [] }),
      store: () => void takeStoreRoad(value),
      preview: () => this.ring(() => this.exportPreview()),
      scroll: () => this.exportRefugiumScroll(),
      order: () => {
        this.orderUnit(value);
        showAgain(this, this.shown);
      },
      word: () => {
        const word = this.runewords().find(({ id }) => id === value);
        if (!word) return;
        // Keeps the chosen base if the word allows it, otherwise takes the word's first type. The
        // runes are then laid out in the word's own order.
        const forgeBase = word.types.includes(this.forgeBase) ? this.forgeBase : (word.types[0] ?? this.forgeBase);
        change({ selectedRunewordId: value, slottedRunes: [...word.runeIds], forgeBase });
      },
      zoom: () => {
        this.zoomedShots[value] = !this.zoomedShots[value];
        showAgain(this, this.shown);
      },
      step: () => {
        this.elderanSteps[value] = (this.elderanSteps[value] ?? 0) + 1;
        showAgain(this, this.shown);
      },
      save: () => {
        const item = this.data.news.find(({ id }) => id === value);
        if (item) this.ring(() => this.exportNews(item));
      },
      // The tone sounds only for a vote that was stored, while the page is redrawn either way to
      // show the notice or the new counts.
      vote: () => {
        const chosen = fieldText(container, '[name=poll]:checked');
        this.pollNotice = chosen ? '' : 'Сначала выберите вариант ответа.';
        if (chosen && this.savePollVote(chosen)) this.playRuneTone();
        showAgain(this, this.shown);
      },
      say: () => {
        const text = (field('text') ?? '').trim();
        if (!text) {
          askFor(container, '[name=text]');
          return;
        }
        const nick = field('nick');
        // A page without a nick field gets the name given here. A field left blank passes an empty
        // string, and addSkirmnetPost puts its own default in.
        const isSaid = this.addSkirmnetPost(
          this.skirmnetChannel,
          nick === undefined ? 'Alexey_98' : nick.trim(),
          field('role') ?? '',
          text,
        );
        // If the post could not be stored, there is neither sound nor redraw.
        if (isSaid) this.ring(() => showAgain(this, this.shown));
      },
      search: () => {
        const { window: shownIn, browser } = this.shown;
        // Encoding keeps characters such as & and # inside the query instead of ending it.
        if (shownIn) browser?.navigate(shownIn, `${this.baseUrl}/search?q=${encodeURIComponent(field('q') ?? '')}`);
      },
    };
    acts[name]?.();
  }

  /**
   * The sound is a mere extra: if no audio context can be made, playRuneTone returns quietly and
   * the work is still done.
   */
  private ring(then: () => void): void {
    this.playRuneTone();
    then();
  }

  /** A rune falls into its socket. */
  playRuneTone(): void {
    try {
      // One context is made at the first sound and then kept. Browsers may hold it suspended until
      // the user has done something, hence the resume on each call.
      this.audio ??= new AudioContext();
      void this.audio.resume();
    } catch {
      return;
    }
    // The notes start 0, 0.07 and 0.14 seconds in and last 0.9 each, so they ring into one
    // another.
    for (const [index, pitch] of [392, 587.33, 880].entries())
      playNote(this.audio.destination, this.audio.currentTime, {
        at: index * 0.07,
        pitch,
        level: [
          [0, 0.06],
          [0.9, 0.0008],
        ],
        length: 0.9,
      });
  }
}

export const galeforgeSite = new GaleforgeSite();
