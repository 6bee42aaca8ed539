/*
 * Runs the Ostler studio's site inside the desktop's browser. renderSite turns an address into
 * markup using the state kept on the single OstlerSite object, and attachEvents then binds the
 * shown elements, paints the screenshots and sets up the lab stand. Elements name their action in
 * data-ostler; runAction looks it up, changes the state and has the page shown again, or
 * navigates. Comments, letters and the poll vote are kept in storage, while filters and selections
 * live in memory.
 */
import './ostler.css';
import { replyTo } from '#kits/sites/answers.ts';
import { plainFileName, saveText, textOfLines } from '#kits/sites/documents.ts';
import { fieldText } from '#kits/sites/entries.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { Poll } from '#kits/sites/polls.ts';
import { takeStoreRoad } from '#kits/sites/store-button.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { escape } from '#lib/escape.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { gameManager } from '#shell/catalogue.ts';
import type { OstlerNeighbour } from '#shell/neighbours/ostler.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import {
  briefs,
  type Category,
  letterReplies,
  type Press,
  type Project,
  type ProjectId,
  poll,
  press,
  projects,
  sectors,
  site as siteFacts,
  studio,
} from './data.ts';
import { targets, weapons } from './lab.ts';
import {
  articlePage,
  atlasPage,
  frame,
  homePage,
  labPage,
  lettersPage,
  link,
  newsPage,
  productsPage,
  searchPage,
  shortDate,
  titleOf,
} from './pages.ts';
import { paintShot } from './shots.ts';
import { Stand } from './stand.ts';

/**
 * The stored form of a comment; letters use the same fields plus a reply. Changing a field name
 * would leave entries already in storage unreadable.
 */
export interface Comment {
  author: string;
  date: string;
  text: string;
}

/**
 * One row in the news list. For press releases, newsEntries puts the release's id in `article`,
 * which is what the article page looks up.
 */
export interface NewsEntry {
  date: string;
  cat: Category;
  title: string;
  text: string;
  article?: string;
  code?: string;
  isRelease?: boolean;
}

/**
 * Stored entries are found by these names, so a new name starts with an empty list.
 */
const commentsKey = 'orvane_ostler_comments_v1';
const lettersKey = 'orvane_ostler_letters_v1';
const lineWidth = 72;

/**
 * Holds one set of state for the whole site. The last* fields are null until attachEvents runs and
 * afterwards point to the window attached most recently.
 */
export class OstlerSite implements Site, OstlerNeighbour {
  readonly baseUrl = siteAddress('ostler');
  /**
   * Relies on baseUrl being declared above, because fields are set in order.
   */
  currentUrl = this.baseUrl;
  newsFilter = 'all';
  selectedShots: Record<string, number> = { resonant: 0, resonant2: 0, lanewar: 0 };
  labWeaponId = 'grav_sawblade';
  labTargetId = 'fast_zombie';
  atlasSectorId = 'resonant2-c05-c08';
  searchQuery = '';
  noticeMessage = '';
  lastWin: WindowRecord | null = null;
  lastContainer: HTMLElement | null = null;
  lastVoyant: VoyantNeighbour | null = null;
  readonly pollQuestion = poll.question;
  /**
   * The base votes from the data are the starting counts for each option id.
   */
  private readonly votes = new Poll({
    options: Object.fromEntries(poll.options.map(({ id, baseVotes }) => [id, baseVotes])),
    votes: 'movable',
    store: 'orvane_ostler_poll_v1',
  });

  /**
   * An id that matches nothing falls back to the first weapon or target, so callers get a usable
   * pair as long as both lists have an entry.
   */
  inLab() {
    return {
      weapon: weapons.find(({ id }) => id === this.labWeaponId) ?? weapons[0]!,
      target: targets.find(({ id }) => id === this.labTargetId) ?? targets[0]!,
    };
  }

  // ── Pages ──

  getPageTitle(address: string): string {
    // Works from the given address alone and leaves the site's state untouched. An article with an
    // unknown id falls through to the title of its path.
    const { path, parameters } = readAddress(address);
    const article = path === '/article' && press.find(({ id }) => id === parameters.id);
    return `Ostler: ${article ? article.title : (titleOf(path)?.toLowerCase() ?? 'студия')}`;
  }

  renderSite(address: string): string {
    this.currentUrl = address || this.baseUrl;
    const { path, parameters } = readAddress(this.currentUrl);
    const article = press.find(({ id }) => id === parameters.id);
    // Set before the body is built, because searchPage reads it; on other pages the last query is
    // kept.
    if (path === '/search') this.searchQuery = parameters.q ?? '';
    // Bodies are functions so that just the requested page is built. An unknown path gets the home
    // page.
    const bodies: Record<string, () => string> = {
      '/news': () => newsPage(this),
      '/article': () =>
        article
          ? articlePage(this, article)
          : `<p>Такого пресс-релиза нет. Но идея хорошая. ${link('/news', 'К новостям')}</p>`,
      '/products': () => productsPage(this),
      '/lab': () => labPage(this),
      '/atlas': () => atlasPage(this),
      '/letters': () => lettersPage(this),
      '/search': () => searchPage(this.searchQuery),
    };
    const markup = frame(this, path, (bodies[path] ?? (() => homePage(this)))());
    // Cleared once the markup exists, so a notice appears in one rendering and is gone in the
    // next.
    this.noticeMessage = '';
    return markup;
  }

  /**
   * Turns the null fields into undefined, so missing parts are simply absent for the showing
   * helpers.
   */
  private shown = (): Shown => ({
    window: this.lastWin ?? undefined,
    container: this.lastContainer ?? undefined,
    browser: this.lastVoyant ?? undefined,
  });

  rerenderInPlace(): void {
    showAgain(this, this.shown(), this.currentUrl);
  }

  /**
   * The message has to be set before the page is shown again, since rendering both uses it up and
   * clears it.
   */
  private notify(message: string): void {
    this.noticeMessage = message;
    this.rerenderInPlace();
  }

  /** What was typed stays in its fields. */
  private refuse(message: string): void {
    this.noticeMessage = message;
    showAgainAsTyped(this, this.shown(), this.currentUrl);
  }

  newsEntries(): NewsEntry[] {
    const releases: NewsEntry[] = press.map(({ id, code, date, category, title, summary }) => ({
      date,
      cat: category,
      title,
      text: summary,
      article: id,
      code,
      isRelease: true,
    }));
    // Briefs that point to an article are left out, because the release itself is already in the
    // list. The rest are copied, so changing an entry's fields does not touch the data.
    const others: NewsEntry[] = briefs.filter(({ article }) => !article).map((brief) => ({ ...brief }));
    // Newest first by comparing text, which needs dates whose alphabetical order is their order in
    // time. On equal dates releases stay ahead of briefs.
    return [...releases, ...others].sort((one, other) => other.date.localeCompare(one.date));
  }

  /** Rooms with their numbers, four in a row, joined by pipes; a bent one leads to the next row. */
  renderRoute(rooms: readonly string[], firstNumber = 1): string {
    // A first number of 0 also counts as 1.
    const first = firstNumber || 1;
    const rows: string[] = [];
    for (let start = 0; start < rooms.length; start += 4) {
      const row = rooms.slice(start, start + 4);
      const cells = row.map(
        (name, index) => `<td class="ostler-room"><b>${first + start + index}</b> ${escape(name)}</td>`,
      );
      // A bend is added when more rooms follow. Six rooms numbered from 5 give a row of 5 to 8
      // with a bend, then 9 and 10 without one.
      const bend = start + row.length < rooms.length ? '<td class="ostler-pipe-end"></td>' : '';
      rows.push(`<tr>${cells.join('<td class="ostler-pipe"></td>')}${bend}</tr>`);
    }
    return `<table class="ostler-route">${rows.join('')}</table>`;
  }

  // ── Poll, comments, letters ──

  getPollState() {
    const { counts, total, votedId } = this.votes.state();
    return {
      options: poll.options.map((option) => ({ ...option, votes: counts[option.id] ?? 0 })),
      total: total || 1,
      votedId,
    };
  }

  votePoll(id: string): void {
    // A vote that is not accepted makes no sound and leaves the page as it is.
    if (!this.votes.vote(id)) return;
    window.soundSys?.playDing();
    this.rerenderInPlace();
  }

  /**
   * Anything in storage that is not an object is treated as no comments at all.
   */
  private allComments(): Record<string, Comment[]> {
    return readStored<Record<string, Comment[]>>(commentsKey, {}, (empty, stored) =>
      stored && typeof stored === 'object' ? (stored as Record<string, Comment[]>) : empty,
    );
  }

  comments(id: string): Comment[] {
    const list = this.allComments()[id];
    // Entries without a text string are dropped. Object() turns null into an empty object, so a
    // damaged entry is filtered out instead of throwing.
    return Array.isArray(list) ? list.filter((comment) => typeof Object(comment).text === 'string') : [];
  }

  /**
   * The defaults are read from the form at the moment of the call; passing author and text
   * bypasses the form. The result tells whether the comment was stored.
   */
  submitComment(id: string, author = this.field('author'), text = this.field('text')): boolean {
    // Trimmed before cutting, so leading spaces do not use up the 1200 characters and text made of
    // spaces counts as empty.
    const said = text.trim().slice(0, 1200);
    if (!said) {
      this.refuse('Отзыв пустой. Напишите хотя бы одно предложение.');
      return false;
    }
    const comment = { author: author.trim().slice(0, 40) || 'Гость', date: siteFacts.date, text: said };
    // Reads the whole record again and replaces one id's list, newest first, so comments on other
    // articles survive the write.
    const isKept = writeStored(commentsKey, { ...this.allComments(), [id]: [comment, ...this.comments(id)] });
    if (isKept) this.notify('Отзыв добавлен.');
    else this.refuse('Отзыв не сохранился: на диске нет места.');
    return isKept;
  }

  letters(): (Comment & { reply: string })[] {
    const list = readOlder(lettersKey);
    // A stored value that is not a list counts as no letters; entries inside a list are not
    // checked.
    return Array.isArray(list) ? list : [];
  }

  private sendLetter(): void {
    const text = this.field('text').trim().slice(0, 1200);
    if (!text) {
      this.refuse('Конверт пустой. Ослик понюхал и вернул.');
      return;
    }
    const letters = this.letters();
    // Letters are stored newest first, so the earlier replies are reversed to reach replyTo oldest
    // first.
    const reply = replyTo(text, letterReplies, letters.map((letter) => letter.reply).reverse());
    const letter = { author: this.field('author').trim().slice(0, 40) || 'Гость', date: siteFacts.date, text, reply };
    // The new letter goes in front and the list is cut to 40, so the oldest one drops out.
    const isKept = writeStored(lettersKey, [letter, ...letters].slice(0, 40));
    if (isKept) this.notify('Письмо в ящике. Ящик закрыт на яблоко.');
    else this.refuse('Письмо не сохранилось: на диске нет места.');
  }

  /**
   * Searches the container attached last, or the whole document before that. Only fields inside
   * `main` match, and a missing field reads as empty text.
   */
  private field = (name: string): string => fieldText(this.lastContainer ?? document, `main [name=${name}]`) ?? '';

  // ── Texts ──

  buildArticleText({ id, code, date, title, author, body }: Press): string {
    const rule = '='.repeat(lineWidth);
    const firm = 'OSTLER SOFTWARE L.L.C.';
    return textOfLines([
      rule,
      firm + siteFacts.home.padStart(66 - firm.length),
      `ПРЕСС-РЕЛИЗ ${code}`.padEnd(56) + shortDate(date),
      rule,
      '',
      wrapWords(title.toUpperCase(), { width: lineWidth }),
      '',
      `Автор: ${author}`,
      '',
      ...body.flatMap((text) => [wrapWords(text, { width: lineWidth }), '']),
      '###',
      '',
      `Контакты для прессы: ${studio.pressEmail}`,
      `${this.baseUrl}/article?id=${id}`,
    ]);
  }

  saveTextFileToMyDocs(name = 'OSTLER.TXT', text = ''): void {
    const file = plainFileName(name);
    // The returned name is the one shown to the user; an empty result is reported as a full disk.
    const kept = saveText(file, text, { open: true });
    this.notify(
      kept
        ? `Файл C:\\My Documents\\${kept} сохранён и открыт в Блокноте.`
        : `Файл ${file} не сохранился: на диске нет места.`,
    );
  }

  // ── Games and their store ──

  private project = (id: string): Project | undefined => projects.find((project) => project.id === id);

  gantryStatus(): 'installed' | 'downloaded' | 'none' {
    // Installed is tested first, so it wins when the downloaded setup is still there as well.
    if (gameManager.isInstalled('gantry')) return 'installed';
    return gameManager.isDownloaded('gantry') ? 'downloaded' : 'none';
  }

  /**
   * For 'gantry' the step follows its status: open it, run its setup, or go to its page. The last
   * needs a window from attachEvents; other products go through launchGame.
   */
  productAction(id: string): void {
    if (id !== 'gantry') this.launchGame(id);
    else if (this.gantryStatus() === 'installed') window.appGantry?.open();
    else if (this.gantryStatus() === 'downloaded') void gameManager.openSetupWizard('gantry');
    else if (this.lastWin) this.lastVoyant?.navigate(this.lastWin, siteAddress('gantry', '/'));
  }

  launchGame(id: string): void {
    if (id === 'gantry') window.appGantry?.open();
    else takeStoreRoad(this.project(id)?.gameId ?? '');
  }

  gantryDownload(id: string): { pct: number; paused: boolean } | null {
    // Object() turns a missing client, list or entry into an empty object, so each step can be
    // read without a check. The downloads may be a Map or a plain object.
    const running = Object(window.appGantry).downloads;
    const gameId = this.project(id)?.gameId ?? '';
    const download = running instanceof Map ? running.get(gameId) : Object(running)[gameId];
    const { doneKB = 0, totalKB = 0, paused = false } = Object(download);
    // Rounded down, so 999 of 1000 KB shows 99 and 100 appears when everything is there. Without a
    // positive total there is no progress to report and the result is null.
    return totalKB > 0 ? { pct: Math.min(100, Math.floor((doneKB / totalKB) * 100)), paused } : null;
  }

  /** Where the disc of the magazine has a game's demo, if it has one. */
  private cdPath({ gameId }: Pick<Project, 'gameId'>): string | undefined {
    // The game has to be a disc demo and also have a setup file name; an unknown game gives
    // undefined.
    const { setupExe } = gameManager.getGame(gameId) ?? {};
    return gameManager.isCdDemo(gameId) && setupExe ? `D:\\demo\\${setupExe}` : undefined;
  }

  renderBuyNote(project: Pick<Project, 'id' | 'gameId'> & { cdPath?: string }): string {
    if (project.id === 'gantry') return '';
    // A path given by the caller takes precedence over the one worked out from the game.
    const path = project.cdPath ?? this.cdPath(project);
    return path
      ? `Демоверсия на компакт-диске журнала «Playmoor»: <code>${escape(path)}</code>. Мастер установки на диске скопирует игру в C:\\Games.`
      : 'Продаётся только в клиенте Gantry.';
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, voyant?: VoyantNeighbour): void {
    // These are set first because the actions bound below use them. Call this on freshly rendered
    // elements: a second call on the same ones would add a second set of listeners.
    this.lastWin = shownIn;
    this.lastContainer = container;
    this.lastVoyant = voyant ?? window.appVoyant ?? null;
    for (const element of container.querySelectorAll<HTMLElement>('[data-ostler]')) {
      const act = element.dataset.ostler ?? '';
      // Selects react to change, forms to submit and the rest to click. The default is prevented
      // for the last two, so links and forms do not leave the desktop's page.
      if (element instanceof HTMLSelectElement) element.addEventListener('change', () => this.runAction(act, element));
      else
        element.addEventListener(element instanceof HTMLFormElement ? 'submit' : 'click', (event) => {
          event.preventDefault();
          if (event.type === 'click') window.soundSys?.playClick();
          this.runAction(act, element);
        });
    }
    for (const canvas of container.querySelectorAll<HTMLCanvasElement>('[data-shot]')) {
      const id = canvas.dataset.shot as ProjectId;
      // A project without a recorded choice shows its first shot.
      paintShot(canvas, id, this.selectedShots[id] ?? 0);
    }
    const stand = container.querySelector<HTMLCanvasElement>('.ostler-lab canvas');
    const log = container.querySelector('.ostler-log');
    const { weapon, target } = this.inLab();
    // Set again at each attachment, so a page without the lab canvas leaves null here and an old
    // stand cannot be fired.
    this.stand =
      stand &&
      new Stand(stand, weapon, target, (hits, isDown) => {
        if (log)
          log.textContent = isDown
            ? `Попаданий: ${hits}. ${target.title}: всё.`
            : hits
              ? `Попаданий: ${hits}.`
              : 'Стенд готов.';
      });
  }

  private stand: Stand | null | undefined;

  runAction(act: string, element: HTMLElement): void {
    const { id = '', index = '0' } = element.dataset;
    const chosen = element instanceof HTMLSelectElement ? element.value : '';
    const article = press.find((each) => each.id === id);
    // Assigns the new values before the page is shown again, so the markup is built from them.
    const change = (state: Partial<OstlerSite>) => {
      Object.assign(this, state);
      this.rerenderInPlace();
    };
    const acts: Record<string, () => unknown> = {
      'news-filter': () => change({ newsFilter: chosen }),
      weapon: () => change({ labWeaponId: chosen }),
      target: () => change({ labTargetId: chosen }),
      // Checked against the known sectors, and cleared when none matches; weapon and target need
      // no check because inLab falls back.
      sector: () => change({ atlasSectorId: sectors.some((sector) => sector.id === chosen) ? chosen : '' }),
      // The record is copied with one entry replaced, so the shots chosen for other projects stay.
      // The index arrives as text and is made a number.
      shot: () => change({ selectedShots: { ...this.selectedShots, [id]: Number(index) } }),
      vote: () => this.votePoll(id),
      comment: () => this.submitComment(id),
      letter: () => this.sendLetter(),
      product: () => this.productAction(id),
      'save-article': () =>
        article && this.saveTextFileToMyDocs(`OSTLER_${article.code}.TXT`, this.buildArticleText(article)),
      // Does nothing on a page without a stand.
      fire: () => this.lastContainer && this.stand?.fire(pageLife(this.lastContainer)),
      search: () => {
        // The query travels in the address and renderSite reads it back from there. Encoding keeps
        // characters such as `&` and `#` from ending it early.
        const query = encodeURIComponent(fieldText(element, '[name=q]') ?? '');
        if (this.lastWin) this.lastVoyant?.navigate(this.lastWin, `${this.baseUrl}/search?q=${query}`);
      },
    };
    // An unknown action name is ignored.
    acts[act]?.();
  }
}

/**
 * The one shared instance: windows showing the site have the same filters, selections and pending
 * notice.
 */
export const ostlerSite = new OstlerSite();
