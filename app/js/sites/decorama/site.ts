/*
 * Serves a site where the visitor browses wallpapers, screensavers, themes and packs, downloads
 * them at modem speed, puts them on the desktop and signs a guestbook. renderSite turns an address
 * into markup with the help of page(), and attachEvents then ties presses on that markup to
 * download, apply and sign. These leave their outcome in notice, hasFailed and gbDraft and end in
 * refreshView, which asks for the page to be shown again. What the visitor owns is asked of
 * window.appDialogs, while the guestbook and the choice of modem go to storage under their own
 * keys.
 */
import { getDisplaySettings } from '#shell/display/settings.ts';
import './decorama.css';
import { options } from '#kits/sites/choices.ts';
import { useOnDesktop } from '#kits/sites/desktop-look.ts';
import { askFor, fieldText } from '#kits/sites/entries.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { readCarriedOver, readOlder } from '#kits/sites/older-keys.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { writeStored, writeText } from '#lib/stored.ts';
import type { DecoramaNeighbour } from '#shell/neighbours/decorama.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { type Route, readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain } from '#shell/sites/showing.ts';
import { wallpaperArt } from '#shell/wallpapers.ts';
import type { WindowRecord } from '#shell/windows.ts';
import {
  firstEntries,
  type GuestbookEntry,
  type Item,
  type Modem,
  modems,
  olderSeeds,
  type Pack,
  packs,
  screensavers,
  site as siteFacts,
  themes,
  wallpapers,
} from './data.ts';
import { startDownload } from './download.ts';
import { contentsOf, findItem, type Kind, saveFile, sizeOf } from './files.ts';
import {
  address,
  frame,
  guestbookPage,
  helpPage,
  homePage,
  missingPage,
  packsPage,
  pathOf,
  screensaversPage,
  sections,
  themePage,
  themesPage,
  wallpaperPage,
  wallpapersPage,
} from './pages.ts';

/**
 * state() tests these in the order applied, builtin, downloaded, new, and the first that fits
 * wins.
 */
export type State = 'applied' | 'builtin' | 'downloaded' | 'new';

/**
 * A theme's looks with the gaps filled by themeInfo(). Here wallpaper is an id, or 'none' when the
 * theme names no wallpaper.
 */
export interface ThemeInfo {
  bg: string;
  wallpaper: string;
  titleGrad: string;
  inactiveGrad: string;
  cursor: string;
  soundScheme: string;
}

/**
 * Holds an object whose guestbook array has the visitor's own entries only; the ready-made ones
 * are put in front when the book is read.
 */
const userKey = 'orvane_decorama_user_v2';
const olderBookKey = 'orvane_decorama_guestbook';
const modemKey = 'orvane_decorama_modem';

const kindNames: Record<Kind, string> = { wallpaper: 'Обои', screensaver: 'Заставка', theme: 'Тема', pack: 'Сборник' };

export class DecoramaSite implements Site, DecoramaNeighbour {
  readonly baseUrl = siteAddress('decorama');
  /**
   * Keys such as 'abc:160x120' for gallery tiles painted while their painter was there. The size
   * is part of the key because each size is a picture of its own.
   */
  private readonly painted = new Set<string>();
  private readonly hits = new HitCounter({ key: 'orvane_decorama_hits', start: 184_920, counts: 'load' });
  /**
   * Field initialisers run from top to bottom, so hits has to stay declared above. The count is
   * taken once here and not read again.
   */
  hitCount = this.hits.count;
  notice: string | null = null;
  /** The notice tells of something that has gone wrong. */
  hasFailed = false;
  /**
   * Copied from the form at each input and again on signing, so that what was typed outlives a new
   * rendering of the page.
   */
  gbDraft = { name: '', from: '', text: '' };
  /** The page that was shown last. */
  view: Shown | null = null;

  // ── What the visitor has ──

  find(kind: Kind, id: string): Item | Pack | undefined {
    return kind === 'pack' ? packs.find((pack) => pack.id === id) : findItem(kind, id);
  }

  /**
   * Single kinds are recorded by window.appDialogs. Packs are not recorded at all but worked out
   * from what they contain.
   */
  downloadedList(kind: Kind): string[] {
    const { appDialogs } = window;
    // The functions are taken off appDialogs and called through this table, so they cannot count
    // on `this` being appDialogs.
    const lists: Record<Kind, (() => string[]) | undefined> = {
      wallpaper: appDialogs?.getDownloadedWallpapers,
      screensaver: appDialogs?.getDownloadedScreensavers,
      theme: appDialogs?.getDownloadedThemes,
      // A pack is owned once every item in it is, so a visitor who fetched its items one by one
      // has the pack too.
      pack: () =>
        packs
          .filter((pack) => contentsOf(pack).every(([each, { id }]) => this.downloadedList(each).includes(id)))
          .map(({ id }) => id),
    };
    return lists[kind]?.() ?? [];
  }

  /** How many have it, the visitor among them. */
  downloadsOf(kind: Kind, { id, downloads }: Item | Pack): number {
    // With 500 in the data, the visitor's own copy makes it 501.
    return downloads + (this.downloadedList(kind).includes(id) ? 1 : 0);
  }

  markDownloaded = (kind: Kind, id: string): void => window.appDialogs?.markDownloaded(kind, id);

  state(kind: Kind, id: string): State {
    const settings = getDisplaySettings();
    const inUse: Record<Kind, string | undefined> = {
      wallpaper: settings?.wallpaper,
      screensaver: settings?.screensaverMode,
      theme: window.appThemes?.loadTheme(),
      pack: undefined,
    };
    // Tested before the rest, so a built-in wallpaper that is in use reads 'applied' and not
    // 'builtin'. A pack is never in use, its entry being undefined.
    if (inUse[kind] === id) return 'applied';
    const item = kind === 'pack' ? undefined : findItem(kind, id);
    if (item?.builtin || item?.official) return 'builtin';
    return this.downloadedList(kind).includes(id) ? 'downloaded' : 'new';
  }

  stateLabel(kind: Kind, id: string): string {
    const labels = {
      applied: 'стоит у вас',
      downloaded: 'скачано',
      builtin: kind === 'theme' ? 'есть в Gildpack 98' : 'есть в Orvane',
      new: '',
    };
    return labels[this.state(kind, id)];
  }

  // ── Putting it on ──

  applyWallpaper(id: string): boolean {
    const item = findItem('wallpaper', id);
    if (!item || !window.appDialogs) return false;
    // Asked before markDownloaded puts the id on the list; afterwards a first time could not be
    // told from a later one.
    const wasDownloaded = this.downloadedList('wallpaper').includes(id);
    this.markDownloaded('wallpaper', id);
    // The file is written only for a wallpaper that is new to the visitor and not built in.
    // Nothing waits for it: the desktop changes at once, the file follows when the picture is
    // ready, and a rejected prepare goes to the console. The method's answer is therefore that of
    // useOnDesktop alone.
    if (!wasDownloaded && !item.builtin)
      void wallpaperArt.prepare(id).then(() => saveFile('wallpaper', item), console.error);
    return useOnDesktop({ wallpaper: id, wallpaperMode: 'stretch' });
  }

  applyScreensaver(id: string): boolean {
    if (!findItem('screensaver', id) || !window.appDialogs) return false;
    this.markDownloaded('screensaver', id);
    return useOnDesktop({ screensaverMode: id });
  }

  applyTheme(id: string): boolean {
    const item = findItem('theme', id);
    const { appThemes } = window;
    // Object.hasOwn keeps out ids such as 'constructor', which a plain lookup would find on the
    // prototype. The test stands before markTheme, so a theme that cannot be applied is not marked
    // either.
    if (!item || !appThemes || !Object.hasOwn(appThemes.themes, id)) return false;
    // Official themes need no mark, as state() calls them builtin before it looks at the
    // downloads.
    if (!item.official) this.markTheme(id);
    return appThemes.applyTheme(id, true);
  }

  /**
   * A theme brings its wallpaper along, so both are marked together, whether it was applied or
   * downloaded.
   */
  private markTheme(id: string): void {
    this.markDownloaded('theme', id);
    this.markDownloaded('wallpaper', this.themeInfo(id).wallpaper);
  }

  /** The file first: nothing counts as downloaded that is not on the disk. Answers its name there. */
  completeDownload(kind: Kind, item: Item | Pack, r = '1024'): string | undefined {
    const name = saveFile(kind, item, r);
    if (!name) return undefined;
    // The wallpapers field tells a pack from a single item. Both become a list of [kind, item]
    // pairs, so one loop serves them; the pack itself needs no mark, since downloadedList works it
    // out from its items.
    const arrived = 'wallpapers' in item ? contentsOf(item) : [[kind, item] as const];
    for (const [each, { id }] of arrived) {
      if (each === 'theme') this.markTheme(id);
      else this.markDownloaded(each, id);
    }
    return name;
  }

  // ── Modem ──

  modem(): Modem {
    const stored = localStorage.getItem(modemKey);
    const named = (id: string | null) => modems.find((modem) => modem.id === id);
    // A stored id that is not in the list, or nothing stored at all, leads to '336', then to the
    // first modem. The literal matters only if the list is empty, so callers get a speed in every
    // case.
    return named(stored) ?? named('336') ?? modems[0] ?? { id: '336', name: '33.6K', bytesPerSec: 3360 };
  }

  /**
   * attachEvents looks for the select by its name, modem. The note is put in as it stands, so a
   * caller passes finished markup; an empty one leaves no paragraph.
   */
  modemForm(note = ''): string {
    const known = modems.map(({ id, name }) => [id, name] as const);
    return (
      `<div class="decorama-modem"><label>Мой модем: <select name="modem">${options(known, this.modem().id)}</select></label>` +
      `${note && `<p>${note}</p>`}</div>`
    );
  }

  // ── Pictures ──

  themeInfo(id: string): ThemeInfo {
    // Used whole for an id that is not registered, which then serves as the wallpaper id too, and
    // field by field for a theme that leaves some out.
    const fallback: ThemeInfo = {
      bg: '#008080',
      wallpaper: id,
      titleGrad: 'linear-gradient(90deg, #000080, #1084d0)',
      inactiveGrad: 'linear-gradient(90deg, #808080, #b5b5b5)',
      cursor: 'default',
      soundScheme: 'classic',
    };
    const known = window.appThemes?.themes ?? {};
    const theme = Object.hasOwn(known, id) ? known[id] : undefined;
    if (!theme) return fallback;
    // With || an empty wallpaper becomes 'none' as well, while the fields with ?? fall back only
    // on null or undefined.
    return {
      bg: theme.bg,
      wallpaper: theme.wallpaper || 'none',
      titleGrad: theme.titleGrad,
      inactiveGrad: theme.inactiveGrad ?? fallback.inactiveGrad,
      cursor: theme.cursor ?? fallback.cursor,
      soundScheme: theme.soundScheme ?? fallback.soundScheme,
    };
  }

  wallpaperImage = (id: string, width: number, height: number): string => wallpaperArt.url(id, width, height);

  /**
   * Gives a complete CSS background value: the painted picture if there is one, else the gradient,
   * else plain black.
   */
  wallBackground(id: string, width: number, height: number): string {
    const picture = this.wallpaperImage(id, width, height);
    if (picture) return `#000000 url('${picture}') center / cover no-repeat`;
    const gradient = window.appThemes?.getWallpaperGradient(id) ?? 'none';
    if (gradient === 'none') return '#000000';
    // An image needs its placing added: 'url(a.png)' becomes '#000000 url(a.png) center / cover
    // no-repeat'. A 'linear-gradient(…)' is passed on as it is.
    return gradient.startsWith('url(') ? `#000000 ${gradient} center / cover no-repeat` : gradient;
  }

  /** A tile that is painted again by itself when the wallpaper's painter arrives. */
  picture(id: string, width: number, height: number, className: string): string {
    // The background may hold quotes, as in url('…'), and sits inside a quoted attribute, hence
    // the escape.
    return (
      `<div class="${className}" data-wall-art="${id}" data-wall-w="${width}" data-wall-h="${height}" ` +
      `style="width:${width}px;height:${height}px;background:${escape(this.wallBackground(id, width, height))}"></div>`
    );
  }

  /** The same on a page with many: a new one is dark until its turn comes, so that the page never waits for them. */
  galleryPicture(id: string, width: number, height: number, className: string): string {
    // The key has to be spelled just as paintOneByOne stores it, or tiles already painted would
    // start dark again.
    if (this.painted.has(`${id}:${width}x${height}`)) return this.picture(id, width, height, className);
    return (
      `<div class="${className}" data-late="${id}" data-wall-w="${width}" data-wall-h="${height}" ` +
      `style="width:${width}px;height:${height}px;background:#000"></div>`
    );
  }

  /**
   * Takes the dark tiles in document order, one per timer step, so the browser can draw and answer
   * between them. With the painters there, 20 tiles spend about 20 × 16 = 320 ms waiting besides
   * the painting itself.
   */
  private paintOneByOne(container: HTMLElement): void {
    const life = pageLife(container);
    const late = [...container.querySelectorAll<HTMLElement>('[data-late]')];
    const next = () => {
      const tile = late.shift();
      if (!tile) return;
      const { late: id = '', wallW, wallH } = tile.dataset;
      // Asked before wallBackground, because that call may be what sends for the painters.
      const arePaintersThere = id in wallpaperArt.painters;
      // From here on the tile carries the same mark as one made by picture(), so it too can be
      // painted again later.
      tile.dataset.wallArt = id;
      tile.style.background = this.wallBackground(id, Number(wallW), Number(wallH));
      // A tile painted without its painter is not remembered, so the next rendering queues it
      // again.
      if (arePaintersThere) this.painted.add(`${id}:${wallW}x${wallH}`);
      life.after(arePaintersThere ? 16 : 200, next); // The first one sends for them.
    };
    next();
  }

  /**
   * The visitor's own copy is counted before sorting, so of two items at 5000 the one they have
   * goes first with 5001. Equal counts keep the order wallpapers, screensavers, themes, packs, as
   * the sort is stable. Official themes are left out.
   */
  topList(): { kind: string; path: string; file: string; downloads: number }[] {
    const rows = (kind: Kind, items: readonly (Item | Pack)[]) =>
      items.map((item) => {
        const { id, file } = item;
        return { kind: kindNames[kind], path: pathOf(kind, id), file, downloads: this.downloadsOf(kind, item) };
      });
    return [
      ...rows('wallpaper', wallpapers),
      ...rows('screensaver', screensavers),
      ...rows(
        'theme',
        themes.filter(({ official }) => !official),
      ),
      ...rows('pack', packs),
    ]
      .sort((one, other) => other.downloads - one.downloads)
      .slice(0, 10);
  }

  // ── Guestbook ──

  private user(): { guestbook: GuestbookEntry[] } {
    return readCarriedOver(
      userKey,
      { guestbook: [] },
      () => ({ guestbook: this.olderEntries() }),
      (empty, stored) => {
        // Object() turns null or a bare number into an object, so the destructuring cannot throw.
        // Without an array under guestbook the empty value is used; otherwise other stored fields
        // are kept and written back with the next entry.
        const { guestbook } = Object(stored);
        return Array.isArray(guestbook) ? { ...Object(stored), guestbook } : empty;
      },
    );
  }

  /**
   * Brings older entries into the present shape: handle goes before name, text before message, and
   * each field becomes a string. A null entry passes as an empty object and is dropped at the end
   * for having no text. Entries whose 'name|date' stands in olderSeeds are left out, compared
   * before the defaults are filled in.
   */
  private olderEntries(): GuestbookEntry[] {
    const list = readOlder(olderBookKey);
    return (Array.isArray(list) ? list : [])
      .map((entry) => Object(entry))
      .filter(({ handle, name, date }) => !olderSeeds.includes(`${handle ?? name}|${date}`))
      .map(({ handle, name, from = '', date = '', text, message }) => ({
        name: String(handle ?? name ?? 'Гость'),
        from: String(from),
        date: String(date),
        text: String(text ?? message ?? ''),
      }))
      .filter(({ text }) => text !== '');
  }

  guestbook = (): GuestbookEntry[] => [...firstEntries, ...this.user().guestbook];

  addGuestbookEntry(name: string, from: string, text: string): { ok: true } | { ok: false; error: string } {
    // Trimmed before the cut, so leading blanks do not use up the 600 characters. Line breaks
    // inside the message stay.
    const said = text.replaceAll('\r', '').trim().slice(0, 600);
    if (!said) return { ok: false, error: 'Напишите сообщение: без текста запись не сохранится.' };
    // Folds each run of white space, line breaks included, into one space: ' a \n b ' gives 'a b'.
    const oneLine = (words: string) => words.replace(/\s+/g, ' ').trim();
    const entry = {
      name: oneLine(name).slice(0, 30) || 'Гость',
      from: oneLine(from).slice(0, 40),
      date: siteFacts.day,
      text: said,
    };
    const user = this.user();
    // The whole object is written back with the new entry last. If that fails the entry is kept
    // nowhere, but gbDraft still has the words for another try.
    if (!writeStored(userKey, { ...user, guestbook: [...user.guestbook, entry] }))
      return { ok: false, error: 'Не удалось сохранить запись: диск переполнен.' };
    return { ok: true };
  }

  // ── Pages ──

  nav(section: string): string {
    // The page of a single wallpaper or theme lights up the link of its list; other sections are
    // their own key.
    const chosen = { wallpaper: 'wallpapers', theme: 'themes' }[section] ?? section;
    const cells = sections.map(
      ([key, path, file, label]) =>
        `<a data-url="${address(path)}"${key === chosen ? ' class="is-chosen"' : ''}><b>${file}</b>${label}</a>`,
    );
    return `<nav>${cells.join('')}</nav>`;
  }

  renderNotFound = ({ path, host }: Pick<Route, 'path' | 'host'>): string =>
    missingPage(path, host || readAddress(this.baseUrl).host);

  /** The section of an address and what its page shows; nothing when there is no such page. */
  private page({ path, parameters }: Route): [section: string, render: () => string] | undefined {
    const { id = '' } = parameters;
    const wallpaper = findItem('wallpaper', id);
    const theme = findItem('theme', id);
    if (path === '/wallpaper') return wallpaper && ['wallpaper', () => wallpaperPage(this, wallpaper)];
    if (path === '/theme') return theme && ['theme', () => themePage(this, theme)];
    const saver = findItem('screensaver', id);
    // The same path serves the list and a single screensaver. Without an id it is the list, but an
    // unknown id is a missing page.
    if (path === '/screensavers' && id && !saver) return undefined;
    const section = sections.find(([, each]) => each === path)?.[0];
    // Kept as functions, so that getPageTitle can learn the section without building the markup.
    const renders = {
      home: () => homePage(this),
      wallpapers: () => wallpapersPage(this),
      screensavers: () => screensaversPage(this, saver),
      themes: () => themesPage(this),
      packs: () => packsPage(this),
      help: () => helpPage(this),
      guestbook: () => guestbookPage(this),
    };
    return section && [section, renders[section]];
  }

  getPageTitle(at: string): string {
    const route = readAddress(at);
    const section = this.page(route)?.[0];
    const { id = '' } = route.parameters;
    if (!section) return '404 Not Found';
    // Sections without a kind of their own look among the wallpapers. If no item has the id, the
    // section's label in lower case becomes the title.
    const kind = ({ theme: 'theme', screensavers: 'screensaver' } as const)[section] ?? 'wallpaper';
    const label = sections.find(([key]) => key === section)?.[3] ?? '';
    return `Decorama: ${findItem(kind, id)?.title ?? label.toLowerCase()}`;
  }

  renderSite(at: string): string {
    const route = readAddress(at);
    const page = this.page(route);
    if (!page) return this.renderNotFound(route);
    const [section, render] = page;
    const markup = frame(this, section, render());
    // Cleared only after the markup is built, since frame and the pages are handed this object. A
    // message thus lasts for one rendering; a missing page returns earlier and leaves it standing.
    this.notice = null;
    this.hasFailed = false;
    return markup;
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Set before anything is bound, because each handler that ends in refreshView depends on it.
    this.view = { window: shownIn, container, browser };
    onPress(container, '[data-decorama]', ({ dataset }) => {
      const { decorama: act, kind = '', id = '' } = dataset;
      const item = this.find(kind as Kind, id);
      if (!item) return;
      window.soundSys?.playClick();
      // On a page without a resolution field the value is undefined, and download falls back to
      // its default '1024'.
      if (act === 'download') this.download(kind as Kind, item, fieldText(container, '[name=resolution]'));
      if (act === 'apply') this.apply(kind as Kind, item);
      if (act === 'preview') pageLife(container).after(500, () => window.appScreensaver?.start?.(id));
    });
    const choice = container.querySelector<HTMLSelectElement>('[name=modem]');
    choice?.addEventListener('change', () => {
      // Stored before the refresh, since modem() reads the choice back from storage while the page
      // is built.
      writeText(modemKey, choice.value);
      this.refreshView();
    });
    const book = container.querySelector('.decorama-book');
    book?.addEventListener('input', () => this.readDraft(container)); // A download may end while somebody writes.
    book?.addEventListener('submit', () => this.sign(container));
    this.paintOneByOne(container);
    // Drawing can start only now: renderSite gives nothing but text, and the canvases exist once
    // it is in the container.
    for (const canvas of container.querySelectorAll<HTMLCanvasElement>('[data-saver]'))
      window.appScreensaver?.preview?.(canvas, canvas.dataset.saver ?? '', pageLife(container));
  }

  /**
   * Size and speed are settled at the start, so choosing another modem meanwhile does not change a
   * running download.
   */
  private download(kind: Kind, item: Item | Pack, r = '1024'): void {
    startDownload({
      file: item.file,
      size: sizeOf(kind, item, r),
      bytesPerSec: this.modem().bytesPerSec,
      done: async () => {
        const pictures = 'wallpapers' in item ? item.wallpapers : kind === 'wallpaper' ? [item.id] : [];
        // saveFile answers at once and is not awaited, so the pictures have to be ready before
        // completeDownload calls it.
        for (const id of pictures) await wallpaperArt.prepare(id);
        const name = this.completeDownload(kind, item, r);
        if (name) window.soundSys?.playDing();
        this.hasFailed = !name;
        this.notice = name
          ? `${name} лежит в «Мои документы\\Downloads».`
          : `${item.file} не поместился на диск. Удалите тигров.`;
        this.refreshView();
      },
    });
  }

  private apply(kind: Kind, { id, title }: Item | Pack): void {
    // Only the method for the item's own kind runs, as each && stops at a kind that differs. A
    // pack matches none and gives false.
    const isOn =
      (kind === 'wallpaper' && this.applyWallpaper(id)) ||
      (kind === 'screensaver' && this.applyScreensaver(id)) ||
      (kind === 'theme' && this.applyTheme(id));
    this.hasFailed = !isOn;
    this.notice = isOn
      ? `«${title}» теперь у вас. ${kind === 'screensaver' ? 'Не трогайте мышь и ждите.' : 'Сверните окна и полюбуйтесь.'}`
      : 'Не вышло: на диске нет места. Удалите тигров.';
    this.refreshView();
  }

  private readDraft(container: HTMLElement): void {
    const field = (name: string) => fieldText(container, `[name=${name}]`) ?? '';
    this.gbDraft = { name: field('name'), from: field('from'), text: field('text') };
  }

  private sign(container: HTMLElement): void {
    this.readDraft(container);
    const outcome = this.addGuestbookEntry(this.gbDraft.name, this.gbDraft.from, this.gbDraft.text);
    if (outcome.ok) {
      // Only the message is emptied, so name and place remain filled in for the next entry.
      this.gbDraft.text = '';
      window.soundSys?.playDing();
    } else this.notice = outcome.error;
    this.hasFailed = !outcome.ok;
    this.refreshView();
    // Comes after refreshView, so that the field asked for is the one in the page as it now
    // stands.
    if (!outcome.ok) askFor(container, '[name=text]');
  }

  refreshView(): void {
    const browser = this.view?.browser ?? window.appVoyant;
    // A download may end after its window was closed. Nothing is shown then, and the notice waits
    // for the next rendering.
    if (!this.view?.window?.element.isConnected || !browser) return;
    // The browser may have moved to another site in the meantime, whose page must not be replaced
    // by this one.
    if (browser.identifyPageKey(browser.currentUrl) !== 'decorama') return;
    showAgain(this, this.view, this.baseUrl);
  }
}

/**
 * One instance serves every window, so notice, draft and view are shared, and refreshView concerns
 * the page attached last.
 */
export const decoramaSite = new DecoramaSite();
