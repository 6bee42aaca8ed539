/*
 * Draws an archive of film clips as HTML strings and handles what visitors do there: saving films,
 * estimating download times, voting and writing in a book. renderSite must run before
 * attachEvents, because the handlers work out the current film from the address it stored. Actions
 * change localStorage or the object's fields and mostly set status; then the whole page is drawn
 * again, or just its changed parts where a film may be playing or an entry could not be stored.
 * Votes, counts and book entries outlive a reload, while status, modem and calculator input do
 * not.
 */
import './reelvault.css';
import { options } from '#kits/sites/choices.ts';
import { durationText } from '#kits/sites/durations.ts';
import { askFor, fieldText, takeEntry } from '#kits/sites/entries.ts';
import { notFoundPage } from '#kits/sites/not-found.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { storeRoad, takeStoreRoad } from '#kits/sites/store-button.ts';
import { escape } from '#lib/escape.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { gameManager } from '#shell/catalogue.ts';
import { paths, vfs } from '#shell/files.ts';
import { webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { type Route, readAddress } from '#shell/sites/address.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { clips, type VaultClip } from './clips.ts';
import { type BookEntry, bookSeeds, modems, navItems, poll, siteDay } from './data.ts';
import { neighbours } from './neighbours.ts';
import { replyFor } from './replies.ts';
import { developStills, startScreen, stillSource } from './screen.ts';

/**
 * The stored shapes differ: counts maps a film id to a number, book holds { entries }, poll holds
 * { voted }, and files is a bare array of file names. Renaming a key orphans what visitors already
 * have.
 */
const keys = {
  counts: 'orvane_reelvault_downloads_v1',
  book: 'orvane_reelvault_book_v1',
  poll: 'orvane_reelvault_poll_v1',
  files: 'orvane_downloaded_videos',
} as const;
const baseUrl = siteAddress('reelvault');
const folderName = 'Мои видео';
/**
 * Both parts enter the HTML unescaped, so visitor text has to go through escape first.
 */
const link = (path: string, label: string) => `<a data-url="${baseUrl}${path}">${label}</a>`;
const kinds = { games: 'Игровые трейлеры', music: 'Рок и концерты', anime: 'Аниме и кино' } as const;
/**
 * '4,5' becomes 4.5, an empty string becomes 0 and words become NaN; calcResult turns the last two
 * away.
 */
const numberOf = (text: string) => Number(text.trim().replace(',', '.'));
const withComma = (value: number) => String(value).replace('.', ',');

export class ReelvaultSite implements Site {
  readonly baseUrl = baseUrl;
  private shown: Shown = {};
  lastUrl = '';
  status = 'Ну, садитесь, чего встали.';
  /**
   * An empty mb means nothing was asked yet, so no result is shown; an empty modem falls back to
   * the one chosen in the navigation bar.
   */
  calc = { mb: '', modem: '' };
  private modem = 'm33';

  private readonly clip = (id: string | null | undefined): VaultClip | undefined =>
    clips.find((each) => each.id === id);
  modemId = (): string => this.modem;
  setStatus(text: string): void {
    this.status = text;
  }

  private route(address: string): Route & { page: string; id: string } {
    const route = readAddress(address);
    // '/clip/gull' splits into '', 'clip' and 'gull'. '/' yields an empty page rather than
    // undefined, so the default alone is not enough and the || below picks home.
    const [, page = '', id = ''] = route.path.split('/');
    return { ...route, page: page || 'home', id };
  }

  getPageTitle(address: string): string {
    const { id } = this.route(address);
    return this.clip(id) ? `${this.clip(id)?.title} — Reelvault` : 'Reelvault ’98: архив видеороликов';
  }

  renderSite(address: string): string {
    this.lastUrl = address;
    const route = this.route(address);
    const { page, id, parameters } = route;
    const bodies: Record<string, () => string> = {
      home: () => this.renderHome(),
      calc: () => this.renderCalc(),
      poll: () => this.renderPoll(),
      book: () => this.renderBook(parameters.clip),
      about: () => this.renderAbout(),
    };
    const clip = page === 'clip' ? this.clip(id) : undefined;
    // hasOwn keeps an address like /constructor from finding a function inherited from Object. An
    // unknown film has no body either, since clip is not a key of bodies, and ends at the
    // not-found page.
    const body = clip ? this.renderClip(clip) : Object.hasOwn(bodies, page) ? bodies[page]?.() : undefined;
    if (!body) return this.renderNotFound(route);
    return (
      `<div class="reelvault"><header><div class="reelvault-slot">${webGif('vhs', 2)}</div><div class="reelvault-display"><b>REELVAULT ’98</b>` +
      `<span>${escape(this.status)}</span></div><div class="reelvault-slot is-small">${webGif('film', 2)}</div></header>${this.renderNav(page === 'clip' ? 'home' : page)}<main>${body}</main>` +
      `<footer>Плёнку руками не трогать. Экран тоже. ${siteDay}</footer></div>`
    );
  }

  renderNotFound = ({ path }: { path: string }): string =>
    notFoundPage({ path, host: `www.${siteHosts.reelvault}`, home: link('/', `www.${siteHosts.reelvault}`) });

  renderNav(active: string): string {
    const plaques = navItems.map(({ id, label, path }) =>
      id === active
        ? `<td class="reelvault-plaque reelvault-on">${label}</td>`
        : `<td class="reelvault-plaque"><a data-url="${baseUrl}${path}">${label}</a></td>`,
    );
    return `<table class="reelvault-nav"><tr>${plaques.join('')}<td>Ваше соединение: ${this.modemList('modem', this.modem)}</td></tr></table>`;
  }

  private modemList = (name: string, chosen: string): string =>
    `<select name="${name}">${options(
      modems.map((modem) => [modem.id, modem.name]),
      chosen,
    )}</select>`;

  /**
   * Both sides shrink by 90/144, so a frame 176 wide is shown 110 wide. Giving the size up front
   * lets the browser reserve room for pictures that developStills fills in later.
   */
  stillStrip(clip: VaultClip, cls = ''): string {
    const wide = Math.round((clip.frameSize.w * 90) / 144);
    const frames = clip.stills.map(
      (at, index) =>
        `<td><img ${stillSource(clip, at)} width="${wide}" height="90" alt="Кадр ${index + 1}: ${escape(clip.title)}"></td>`,
    );
    return `<table class="reelvault-strip ${cls}"><tr>${frames.join('')}</tr></table>`;
  }

  private renderHome(): string {
    const shelves = Object.entries(kinds).map(([kind, name]) => {
      const tapes = clips
        .filter((clip) => clip.kind === kind)
        .map(
          (clip) =>
            `<div class="reelvault-tape"><h3>${link(`/clip/${clip.id}`, clip.title)}</h3>${this.stillStrip(clip)}<p>${clip.about} ` +
            `<small>${clip.file}, ${withComma(clip.sizeMB)} МБ, ${this.timeFor(clip.sizeMB, this.modem)}</small></p></div>`,
        );
      return `<h2>${name}</h2>${tapes.join('')}`;
    });
    return shelves.join('');
  }

  /**
   * The canvas, caption and clock start empty and are filled by startScreen. It takes the first
   * button and the first input inside the figure, so another one placed before them would take
   * over their role.
   */
  private renderClip(clip: VaultClip): string {
    const game = this.gameInfo(clip);
    const gameButton = game
      ? `<button type="button" data-game="${game.id}">${game.installed ? 'Запустить' : 'Найти'} ${escape(game.name)}</button>`
      : '';
    const said = this.entries().filter((entry) => entry.clip === clip.id);
    return (
      `<h2>${clip.title}</h2><div class="reelvault-watch"><figure><canvas></canvas><figcaption></figcaption><div><button type="button">▶ Пуск</button>` +
      `<input type="range" min="0" max="${clip.seconds}" step="0.05" value="0"><output></output></div></figure><div><p>${clip.about}</p>` +
      `<p><i>${clip.note}</i></p><table class="reelvault-facts">${this.factRows(clip)}</table><p><button type="button" data-save="${clip.id}">` +
      `<b>Скачать ролик</b></button> ${gameButton}</p></div></div>${this.stillStrip(clip, 'reelvault-wide')}` +
      `<h2>О ролике говорят</h2>${said.map((entry) => this.renderEntry(entry)).join('') || '<p>Ни одного слова. Посмотрели и пошли. Как в трамвае, честное слово.</p>'}` +
      `<p>${link(`/book?clip=${clip.id}`, 'Написать об этом ролике')}</p>`
    );
  }

  /**
   * showFacts calls this too, to refresh the table without touching the film. The download count
   * is the clip's own figure plus this visitor's saves.
   */
  private factRows(clip: VaultClip): string {
    const facts = {
      Файл: clip.file,
      Год: clip.year,
      Размер: `${withComma(clip.sizeMB)} МБ`,
      Качать: this.timeFor(clip.sizeMB, this.modem),
      Скачали: clip.saved + this.savedCount(clip.id),
    };
    return Object.entries(facts)
      .map(([name, value]) => `<tr><th>${name}</th><td>${value}</td></tr>`)
      .join('');
  }

  /**
   * The result appears only when calc.mb is not empty. The submit handler turns a blank field into
   * '0', which is a truthy string, so the visitor gets the hint from calcResult instead of
   * nothing.
   */
  private renderCalc = (): string =>
    '<h2>Сколько качать</h2><p>Прежде чем качать, посчитайте, а то потом пишут мне, что телефон всю ночь занят. Размер я у каждого ролика указал. Крупно указал!</p>' +
    `<form class="reelvault-calc"><input name="mb" size="8" maxlength="12" value="${escape(this.calc.mb)}"> МБ через ` +
    `${this.modemList('via', this.calc.modem || this.modem)} <button type="submit">Посчитать</button></form>` +
    `${this.calc.mb && `<p class="reelvault-result">${escape(this.calcResult())}</p>`}<h2>Советы</h2><ul><li>Качать после полуночи. Днём люди звонят, у людей дела.</li><li>Домашних предупредить ` +
    'с вечера, а не орать на них в три часа.</li><li>Скачали — посмотрите. Весь. А не первые четыре секунды.</li></ul>';

  private renderPoll(): string {
    const { voted, options } = this.pollState();
    const total = options.reduce((sum, { votes }) => sum + votes, 0);
    const rows = options.map(({ id, text, votes }) => {
      // Each share is rounded by itself, so they may not add up to 100. At 4 px per percent, 25
      // votes of 100 give a bar of 100 px. The visitor's own vote is already in these figures,
      // added by pollState.
      const share = Math.round((votes / total) * 100);
      const mark = voted
        ? voted === id
          ? webGif('check')
          : ''
        : `<input type="radio" name="vote" value="${id}" id="vote-${id}">`;
      return `<tr><td>${mark}</td><td><label for="vote-${id}">${text}</label><div class="reelvault-bar" style="width:${share * 4}px"></div></td><td>${votes}</td></tr>`;
    });
    return (
      `<h2>${poll.question}</h2><form class="reelvault-poll"><table>${rows.join('')}</table>` +
      `${voted ? '<p>Вы уже голосовали. Второй раз не дам, тут не базар.</p>' : '<button type="submit">Голосовать</button>'}</form>`
    );
  }

  /**
   * An unknown clip id gives the general form with an empty data-clip, which addEntry turns into
   * null. A known one puts the id there, and attachEvents scrolls to such a form.
   */
  private renderBook(clipId: string | undefined): string {
    const clip = this.clip(clipId);
    return (
      `<h2>Книга зрителей</h2>${this.entries()
        .map((entry) => this.renderEntry(entry))
        .join(
          '',
        )}<form class="reelvault-book" data-clip="${clip?.id ?? ''}"><h3>${clip ? `О ролике: ${clip.title}` : 'Ваша запись'}</h3>` +
      `<p><input name="nick" size="24" maxlength="30" placeholder="Псевдоним"> ${this.modemList('via', this.modem)}</p>` +
      '<p><textarea name="text" rows="5" cols="60" maxlength="600"></textarea></p><button type="submit">Внести в книгу</button></form>'
    );
  }

  /**
   * The text is escaped before its line breaks turn into br tags; the other way round the tags
   * themselves would be escaped and shown as text.
   */
  private renderEntry({ nick, modem, clip, date, text, reply }: BookEntry): string {
    const about = this.clip(clip);
    return (
      `<div class="reelvault-entry"><p><b>${escape(nick)}</b> <small>[${escape(modem)}] ${escape(date)}${about ? `, ${link(`/clip/${about.id}`, about.title)}` : ''}` +
      `</small></p><p>${escape(text).replace(/\r?\n/g, '<br>')}</p><p class="reelvault-reply">Архив: ${escape(reply)}</p></div>`
    );
  }

  private renderAbout = (): string =>
    '<h2>Хранитель</h2><p>Аркадий Петрович, киномеханик. Клуб «Текстильщик», двадцать шесть лет, аппаратная на втором этаже. В 1994 году ' +
    'пришёл новый директор, проектор велел выкинуть. Выкинуть! Я его на санках увёз, зимой, вдвоём с женой.</p><p>Пишут мне: ' +
    'почему роликов семь, у других тысяча. А вы у других хоть один помните? Я каждый видел раз по сто. Разбудите ночью, скажу, ' +
    'где там царапина и кто её сделал.</p><p>Пишут: злой. Я не злой! Я сорок минут сижу спиной к людям и слежу, чтобы у вас не ' +
    'порвалось. Вы хоть раз обернулись на окошко?</p><p>Плёнку дома нашли, без подписи? Не вздумайте выбрасывать. Не вздумайте ' +
    'сами мотать! Везите ко мне, в любое время, я всё равно не сплю.</p>' +
    neighbours;

  // ── Files and games ──

  private counts = (): Record<string, number> =>
    readStored<Record<string, number>>(keys.counts, {}, (_, stored) => ({ ...Object(stored) }));
  private savedCount = (id: string): number => Number(this.counts()[id]) || 0;

  /** Answers whether the film now lies among the visitor's documents. */
  saveClip(id: string): boolean {
    const clip = this.clip(id);
    if (!clip) return false;
    vfs.createFolder(paths.documents, folderName); // It may be there already.
    // A falsy answer is taken as a full disk. Counting and listing come after that check, so a
    // failed save leaves both as they were. From here on the returned name is used, not clip.file.
    const name = vfs.keepFile([...paths.documents, folderName], clip.file, clip.src);
    if (!name) {
      this.setStatus(`Файл ${clip.file} не записан: на диске нет места. Прибрались бы.`);
      return false;
    }
    // Each successful save counts, even of a film already there, while the list below takes a name
    // once.
    writeStored(keys.counts, { ...this.counts(), [id]: this.savedCount(id) + 1 });
    const { list } = readStored<{ list: unknown[] }>(keys.files, { list: [] }, (none, stored) =>
      Array.isArray(stored) ? { list: stored } : none,
    );
    if (!list.includes(name)) writeStored(keys.files, [...list, name]);
    window.soundSys?.playDing();
    this.setStatus(`Файл ${name} сохранён в C:\\My Documents\\${folderName}.`);
    return true;
  }

  /**
   * Null, and so no button, when the clip has no game, the catalogue does not know it or storeRoad
   * offers no way to it.
   */
  gameInfo({ game }: VaultClip) {
    const entry = game ? gameManager.getGame(game) : undefined;
    if (!entry || !storeRoad(game)) return null;
    return {
      id: game,
      name: entry.title ?? entry.name ?? game,
      installed: gameManager.isInstalled(game),
      cdDemo: gameManager.isCdDemo(game),
      price: entry.priceDisplay ?? '',
    };
  }

  openGame = (id: string): boolean => takeStoreRoad(id) !== undefined;

  // ── Book, poll, calculator ──

  private written = (): BookEntry[] =>
    readStored<{ entries: BookEntry[] }>(keys.book, { entries: [] }).entries.filter(
      (entry) => entry && typeof entry === 'object',
    );
  /**
   * Seeds come first, and the number announced in addEntry counts them: with 5 seeds, a visitor's
   * first entry is № 6.
   */
  private entries = (): BookEntry[] => [...bookSeeds, ...this.written()];

  /**
   * Answers null both for a text that takeEntry refuses and for a failed write; only the latter
   * changes status. An unknown modem id falls back to the first modem and an unknown clip to null,
   * so neither blocks the entry.
   */
  addEntry(nick: string, modemId: string, clipId: string | null, text: string): BookEntry | null {
    const taken = takeEntry(
      { nick, text },
      { nick: { limit: 30, instead: 'Зритель' }, text: { limit: 600, required: true } },
    );
    if (!taken) return null;
    const clip = this.clip(clipId);
    const modem = modems.find(({ id }) => id === modemId) ?? modems[0];
    const entry = {
      ...taken,
      modem: modem.name,
      clip: clip?.id ?? null,
      date: siteDay,
      reply: replyFor(
        taken.text,
        clip,
        this.written().map(({ reply }) => reply),
      ),
    };
    if (!writeStored(keys.book, { entries: [...this.written(), entry] })) {
      this.setStatus('Запись не внесена: место кончилось. Нечего было столько писать.');
      return null;
    }
    window.soundSys?.playDing();
    this.setStatus(`Запись № ${this.entries().length} внесена в книгу.`);
    return entry;
  }

  /**
   * A stored vote counts only while its option exists; otherwise voted is null and the visitor may
   * vote again. The options are copied before the vote is added, so repeated calls start from the
   * same figures: 120 becomes 121, and not 122 the next time.
   */
  pollState(): { voted: string | null; options: { id: string; text: string; votes: number }[] } {
    const stored = readStored<{ voted: string }>(keys.poll, { voted: '' }).voted;
    const voted = poll.options.find(({ id }) => id === stored)?.id ?? null;
    return {
      voted,
      options: poll.options.map((option) => ({ ...option, votes: option.votes + (option.id === voted ? 1 : 0) })),
    };
  }

  /**
   * A second vote or an unknown id returns the state untouched. On success pollState is read anew,
   * because the earlier state lacks the new vote.
   */
  vote(id: string) {
    const state = this.pollState();
    if (state.voted || !state.options.some((option) => option.id === id)) return state;
    if (!writeStored(keys.poll, { voted: id })) {
      this.setStatus('Голос не записался: нет места на диске.');
      return state;
    }
    window.soundSys?.playDing();
    this.setStatus('Голос учтён. Программу на декабрь составим по итогам.');
    return this.pollState();
  }

  /**
   * The answer is at least one second: 0.2 gives 1. From 60 on, durationText receives minutes, so
   * 90 seconds are passed as 1.5.
   */
  timeText = (seconds: number): string =>
    seconds < 60 ? `${Math.max(1, Math.round(seconds))} с` : durationText(seconds / 60);

  /**
   * bps is used as bytes per second: 4,5 МБ is 4718592 bytes, and the 22 minutes the test expects
   * for m33 mean roughly 3600 of them a second.
   */
  private timeFor(mb: number, modemId: string): string {
    const { bps } = modems.find(({ id }) => id === modemId) ?? modems[0];
    return this.timeText((mb * 1048576) / bps);
  }

  /**
   * Number('') is 0, so blank input falls under the same check as zero, negatives and words. The
   * modem is chosen the way renderCalc chooses it, so the answer matches the list shown.
   */
  calcResult(): string {
    const mb = numberOf(this.calc.mb);
    if (!Number.isFinite(mb) || mb <= 0) return 'Введите размер файла в мегабайтах, например 4,5.';
    const modem = modems.find(({ id }) => id === (this.calc.modem || this.modem)) ?? modems[0];
    return `${withComma(mb)} МБ через «${modem.name}»: около ${this.timeFor(mb, modem.id)}.`;
  }

  // ── The page ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Handlers read this when they fire, so they act on the page attached last.
    this.shown = { window: shownIn, container, browser };
    this.bindEvents(container);
    const form = container.querySelector<HTMLElement>('.reelvault-book[data-clip]:not([data-clip=""])');
    if (form) {
      // Both tops are measured from the viewport, so their difference plus the current scroll is
      // the place within the container: 900 - 100 + 0 = 800, scrolled to 780.
      const top = form.getBoundingClientRect().top - container.getBoundingClientRect().top + container.scrollTop;
      container.scrollTop = Math.max(0, top - 20);
    }
  }

  private bindEvents(container: HTMLElement): void {
    const again = () => showAgain(this, this.shown);
    developStills(container);
    const screen = container.querySelector<HTMLElement>('.reelvault-watch figure');
    const clip = this.clip(this.route(this.lastUrl).id);
    if (screen && clip) startScreen(screen, container, clip);
    container.querySelector<HTMLSelectElement>('.reelvault-nav select')?.addEventListener('change', ({ target }) => {
      this.modem = (target as HTMLSelectElement).value;
      // On a film's page a full redraw would bring a new canvas and begin the film again, so just
      // the facts change. Elsewhere the times on the shelves need the redraw.
      if (clip) this.showFacts(clip);
      else showAgainAsTyped(this, this.shown);
    });
    onPress(container, '[data-save]', ({ dataset }) => {
      this.saveClip(dataset.save ?? '');
      if (clip) this.showFacts(clip);
    });
    onPress(container, '[data-game]', ({ dataset }) => this.openGame(dataset.game ?? ''));
    onSubmit(container, '.reelvault-calc', (form) => {
      this.calc = { mb: fieldText(form, '[name=mb]') || '0', modem: fieldText(form, '[name=via]') ?? '' };
      again();
    });
    onSubmit(container, '.reelvault-poll', (form) => {
      const chosen = fieldText(form, '[name=vote]:checked');
      if (!chosen) return askFor(form, '[name=vote]');
      this.vote(chosen);
      again();
    });
    onSubmit(container, '.reelvault-book', (form) => {
      const field = (name: string) => fieldText(form, `[name=${name}]`) ?? '';
      if (!field('text').trim()) return askFor(form, '[name=text]');
      const entry = this.addEntry(field('nick'), field('via'), form.dataset.clip ?? null, field('text'));
      // Redrawing empties the form, so it waits until the entry is stored; otherwise the header
      // alone is updated and the text can be sent again.
      if (entry) again();
      else this.showStatus();
    });
  }

  /** The film goes on meanwhile. */
  private showFacts(clip: VaultClip): void {
    const table = this.shown.container?.querySelector('.reelvault-facts');
    if (table) table.innerHTML = this.factRows(clip);
    this.showStatus();
  }

  /** What was typed stays in its fields. */
  private showStatus(): void {
    const place = this.shown.container?.querySelector('.reelvault-display span');
    if (place) place.textContent = this.status;
  }
}

/**
 * Whoever imports this gets the same object, so status, modem and calculator input are shared
 * between windows.
 */
export const reelvaultSite = new ReelvaultSite();
