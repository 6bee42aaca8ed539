/*
 * Draws the pages of the game's site as markup and brings them to life once they stand in a
 * window. renderSite turns an address into a string in which pictures are blank canvases with a
 * key; attachEvents then binds the buttons and the form, and has the canvases painted from the
 * game's engine. What the buttons offer follows the state of the installation, which is looked up
 * anew at each drawing, so the page is redrawn when a download or the wizard ends. The guest book
 * lives in storage, and the engine may be absent, in which case several pages show less.
 */
import './lumeway.css';
import { answersToNewest } from '#kits/sites/answers.ts';
import { dayIn, fieldText } from '#kits/sites/entries.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { paintInTurn } from '#kits/sites/painted.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { gameManager } from '#shell/catalogue.ts';
import type { LumewayAbility, LumewayCharacter } from '#shell/neighbours/lumeway98.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { answers, firstGuests, news, stills } from './content.ts';
import { guestAnswers } from './guest-answers.ts';
import {
  download,
  downloadWindow,
  hasInstaller,
  installer,
  installFolder,
  type Mirror,
  mirrors,
  openSetup,
} from './setup.ts';
import { starTile } from './star-tile.ts';

const base = siteAddress('lumeway');
const bookKey = 'orvane_lumeway_guestbook';
/**
 * Older entries drop off the end when a new one is stored.
 */
const mostEntries = 50;
/** That of its newest news. */
const siteMonth = '04.2000';
/** Whoever signs from outside brings the date of his own calendar. */
const inItsYear = (date: string): string => date.replace(/\d\d\.20(?!00)\d\d$/, siteMonth);
const game = 'lumeway98';

/**
 * Kept as the visitor typed it, cut to length; escaping happens when the page is drawn.
 */
export interface GuestEntry {
  name: string;
  city: string;
  text: string;
  date: string;
}
export type InstallState = 'none' | 'downloading' | 'installer' | 'installed';
/**
 * A 'shot' has src, a picture file. The other two have id, which together with kind makes the key
 * of a canvas; for a 'still' it is place, people and foes joined by slashes.
 */
interface GalleryItem {
  kind: 'shot' | 'still' | 'eid';
  src?: string;
  id?: string;
  title: string;
  group: string;
}

/**
 * Looked up at each use and not kept, since the game may be loaded after this module.
 */
const engine = () => window.Lumeway98;
/**
 * The text goes in as markup, because some callers pass a canvas or tags. Whatever a visitor has
 * typed must be escaped before it comes here.
 */
const link = (path: string, text: string, className = '') =>
  `<a${className && ` class="${className}"`} data-url="${base}${path}">${text}</a>`;
/**
 * Leaves a blank canvas with a key; paintArt later reads the key and supplies the picture.
 */
const art = (key: string, width: number, height: number, title = '') =>
  `<canvas data-art="${escape(key)}" width="${width}" height="${height}" title="${escape(title)}"></canvas>`;
/**
 * Blanks are trimmed before the cut, so they do not use up the length; a missing value becomes an
 * empty string.
 */
const cut = (text: unknown, length: number) =>
  String(text ?? '')
    .trim()
    .slice(0, length);

/**
 * Serves both the menu and the page titles, matched by exact path.
 */
const menu: readonly (readonly [path: string, name: string])[] = [
  ['/', 'Главная'],
  ['/news', 'Новости'],
  ['/characters', 'Герои'],
  ['/gallery', 'Галерея'],
  ['/download', 'Загрузить'],
  ['/support', 'Поддержка'],
  ['/guestbook', 'Гостевая'],
];

/** The official site of the game: news, who travels along, and a free ticket. */
export class LumewaySite implements Site {
  readonly baseUrl = base;
  /**
   * The page last attached, which refresh draws again.
   */
  private shown: Shown = {};
  private readonly visitors = new HitCounter({
    key: 'orvane_lumeway_visitors',
    start: 2_000_417,
    counts: 'first-showing',
  });

  // ── What others call ──

  installState(): InstallState {
    // The order decides: an installed game counts as installed even with its installer still in
    // Downloads, and a running download goes before an older file there.
    if (gameManager.isInstalled(game)) return 'installed';
    if (winManager.hasWindow(downloadWindow)) return 'downloading';
    return hasInstaller() ? 'installer' : 'none';
  }

  startDownload(mirror: Mirror): void {
    download(
      mirror,
      (isKept) => {
        if (!isKept) return; // The disk has already said why.
        window.soundSys?.playDing?.();
        window.appPinnet?.onLumewayDownloaded?.();
      },
      () => this.refresh(),
    );
    // Drawn at once so that the buttons turn to “downloading”; the last callback above draws again
    // when the window has closed, whether finished or broken off.
    this.refresh();
  }

  openSetup(): void {
    // The redraw waits for a microtask, so that the wizard's window is gone and the state is read
    // after it.
    openSetup().life.onEnd(() => queueMicrotask(() => this.refresh()));
  }

  /** The newest first. What cannot be kept is answered all the same: the caller has seen it. */
  addGuestbookEntry(name: string, city: string, text: string, date: string): GuestEntry | undefined {
    return this.keepEntry(name, city, text, date)?.entry;
  }
  /**
   * Gives undefined when name or text is blank after trimming. Otherwise isKept tells whether the
   * storage took the entry, which sign needs and addGuestbookEntry drops.
   */
  private keepEntry(name: string, city: string, text: string, date: string) {
    const entry = { name: cut(name, 24), city: cut(city, 24), text: cut(text, 400), date: cut(date, 10) };
    if (!entry.name || !entry.text) return undefined;
    // The new entry goes first and the list is cut to fifty, so the oldest one falls out.
    const isKept = writeStored(bookKey, { entries: [entry, ...this.entries()].slice(0, mostEntries) });
    return { entry, isKept };
  }
  entries(): GuestEntry[] {
    // Object() turns null and plain values into something that can be asked for a name, so a
    // damaged record is dropped on its own and the others stay.
    const isEntry = (one: unknown): one is GuestEntry =>
      typeof Object(one).name === 'string' && typeof Object(one).text === 'string';
    return readStored<{ entries: GuestEntry[] }>(bookKey, { entries: [] }, (nothing, stored) => {
      const { entries } = Object(stored);
      return Array.isArray(entries) ? { entries: entries.filter(isEntry) } : nothing;
    }).entries;
  }

  // ── Pages ──

  renderSite(address: string): string {
    // The page itself has no handlers yet; its buttons work after attachEvents has been given the
    // container.
    const { path, parameters } = readAddress(address);
    return `<div class="lumeway" style="background-image:url(${starTile()})">
      <table class="lw-frame" cellspacing="0"><tr><td class="lw-head" colspan="2">${link('/', '<b>Stellane</b> LUMEWAY 98')}<span>Экспресс отправляется, когда вы сядете</span></td></tr>
      <tr><td class="lw-menu">${menu.map(([to, name]) => link(to, name, to === path ? 'is-here' : '')).join('')}${this.ticket()}</td>
      <td class="lw-page">${this.page(path, parameters)}</td></tr>
      <tr><td colspan="2" class="lw-foot">${this.footer()}</td></tr></table></div>`;
  }

  getPageTitle(address: string): string {
    const { path } = readAddress(address);
    // The front page is passed over on purpose: it and unknown addresses share the general title.
    const [, name] = menu.find(([to]) => to !== '/' && to === path) ?? [];
    return name ? `${name} - Lumeway 98` : 'Stellane: Lumeway 98';
  }

  private page(path: string, { id, pic }: Record<string, string>): string {
    // Functions and not strings, so that just the page asked for is built.
    const pages: Readonly<Record<string, () => string>> = {
      '/': () => this.home(),
      '/download': () => this.downloadPage(),
      '/news': () => (id === undefined ? this.newsList() : this.article(id)),
      '/characters': () => (id === undefined ? this.characterList() : this.character(id)),
      '/gallery': () => (pic === undefined ? this.gallery() : this.picture(Number(pic))),
      '/support': () => this.support(),
      '/guestbook': () => this.guestbook(),
    };
    return ownValue(pages, path)?.() ?? this.missing();
  }

  private missing(): string {
    return `<h1>Станция не найдена</h1><p>По этому адресу ничего нет. Возможно, страница переехала или в адресе опечатка.</p>
      <p>${link('/', 'На главную')} или ${link('/download', 'к загрузке игры')}</p>`;
  }

  private actionButton(): string {
    const state = this.installState();
    const labels = {
      none: 'Загрузить игру',
      downloading: 'Идёт загрузка',
      installer: 'Установить игру',
      installed: 'Играть',
    };
    // Without a download the visitor is sent to choose a mirror. In the other states data-do
    // carries the state itself, and attachEvents has an act under the same name.
    return state === 'none'
      ? link('/download', labels.none, 'lw-action')
      : `<button type="button" class="lw-action" data-do="${state}">${labels[state]}</button>`;
  }
  private ticket(): string {
    const texts: Readonly<Record<InstallState, string>> = {
      none: 'Полная версия 1.8. Бесплатно, без регистрации.',
      downloading: 'Установщик загружается. Окно загрузки открыто на Рабочем столе.',
      installer: `${installer} уже лежит в «Мои документы\\Downloads».`,
      installed: `Игра установлена в ${installFolder}.`,
    };
    return `<div class="lw-ticket"><h3>${art('pass', 24, 24)} Билет на Экспресс</h3><p>${texts[this.installState()]}</p>${this.actionButton()}</div>`;
  }

  private home(): string {
    const faces = ['ilyena', 'pellin', 'sabrel', 'orlec'].map(
      (id) => `<td>${link(`/characters?id=${id}`, art(`bust:${id}`, 84, 84, engine()?.CHARS[id]?.name))}</td>`,
    );
    // The news are listed from the newest on, so the first three are the latest.
    const latest = news
      .slice(0, 3)
      .map(
        ({ id, date, title, lead }) =>
          `<p><span class="lw-date">${date}</span> ${link(`/news?id=${id}`, title)}<br>${lead}</p>`,
      );
    // The large canvas has no key: playTitle finds it by its class and keeps it moving.
    return `<canvas class="lw-title" width="480" height="360"></canvas>
      <p class="lw-lead">Вы едете. Это всё, что известно наверняка. Чемодан на полке, за окном ничего, а женщина напротив начинает с середины: «Я ведь мужа не любила. Вишню будете?»</p>
      <p class="lw-center">${this.actionButton()}</p>
      <h2>Свежее</h2>${latest.join('')}
      <h2>С кем ехать</h2><table class="lw-faces"><tr>${faces.join('')}</tr></table>
      <ul><li>Сорок два попутчика, и каждый умеет что-нибудь своё</li><li>Бои, в которых важнее, чья очередь и кто чего боится</li><li>Почти с каждым врагом можно просто поговорить</li><li>Четыре-пять часов дороги и станция, которой нет в расписании</li></ul>`;
  }

  private downloadPage(): string {
    const state = this.installState();
    const rows = (Object.entries(mirrors) as [Mirror, (typeof mirrors)[Mirror]][]).map(
      ([id, { name, speed, note }]) => {
        // The same 3174 KB as in setup.ts, at the advertised speed: about 10 minutes from Moscow,
        // 14 from Novosibirsk and 28 from Shanghai.
        const minutes = Math.round(3174 / speed / 60);
        return `<tr><td><b>${name}</b></td><td>${String(speed).replace('.', ',')} КБ/с</td><td>около ${minutes} мин</td><td>${note}</td><td><button type="button" data-mirror="${id}"${state === 'downloading' ? ' disabled' : ''}>Скачать</button></td></tr>`;
      },
    );
    return `<h1>Загрузка</h1><p>Полная версия 1.8, файл <b>${installer}</b>, 3,1 МБ. Для модема 56K выберите зеркало поближе.</p>
      <table class="lw-table"><tr><th>Зеркало</th><th>Скорость</th><th>Время</th><th></th><th></th></tr>${rows.join('')}</table>
      <h2>Что понадобится</h2><p>Orvane 98, процессор 166 МГц, 32 МБ памяти, 4 МБ на диске. Чай желательно.</p>
      <h2>Как это будет</h2><ol><li>Файл приедет в «Мои документы\\Downloads».</li><li>Запустите его. Он вежливый.</li><li>Садитесь.</li></ol>
      <p class="lw-center">${this.actionButton()}</p>`;
  }

  private newsList(): string {
    const rows = news.map(
      ({ id, date, tag, title, lead }) =>
        `<tr><td class="lw-date">${date}</td><td><span class="lw-tag">${tag}</span></td><td>${link(`/news?id=${id}`, title)}<br>${lead}</td></tr>`,
    );
    return `<h1>Новости</h1><table class="lw-table">${rows.join('')}</table>`;
  }
  private article(id: string): string {
    const at = news.findIndex((item) => item.id === id);
    const item = news[at];
    // An unknown id gives index -1 and so no item; it has to be turned away before the neighbours
    // are looked up.
    if (!item) return this.missing();
    const { date, tag, title, lead, body } = item;
    // With the newest first, the next index is the older piece. At either end of the list the
    // neighbour is undefined and its link is left out.
    const [older, newer] = [news[at + 1], news[at - 1]];
    const pager = `${older ? link(`/news?id=${older.id}`, `&lt; ${older.title}`) : ''}<span>${newer ? link(`/news?id=${newer.id}`, `${newer.title} &gt;`) : ''}</span>`;
    return `<p class="lw-crumb">${link('/news', 'Новости')} &gt; ${tag}</p><h1>${title}</h1><p class="lw-date">${date}</p><p><b>${lead}</b></p>${body.map((text) => `<p>${text}</p>`).join('')}<p class="lw-pager">${pager}</p>`;
  }

  private characterList(): string {
    // Without the engine both tables are empty, and the page shows its line about everybody being
    // out.
    const { CHARS = {}, PATHS = {} } = engine() ?? {};
    const cards = Object.entries(CHARS).map(
      ([id, { name, path }]) =>
        `<div class="lw-card">${link(`/characters?id=${id}`, `${art(`bust:${id}`, 72, 72, name)}<br>${name}`)}<small>${PATHS[path]?.name ?? ''}</small></div>`,
    );
    return `<h1>Герои</h1><p>Имён они обычно не называют. Нам назвали.</p><div class="lw-cards">${cards.join('') || 'Все вышли покурить. Загляните позже.'}</div>`;
  }
  private character(id: string): string {
    const known = ownValue(engine()?.CHARS, id);
    if (!known) return this.missing();
    // The engine is certain to be there, since the character was just found in its table.
    const { ELEMENTS, PATHS, Solvarins } = engine()!;
    const { name, rarity, elem, path, line, basic, skill, ult, talent, tech } = known;
    // An ability that the character lacks gives no row.
    const row = (kind: string, ability?: LumewayAbility) =>
      ability ? `<tr><th>${kind}</th><td><b>${ability.name}</b><br>${this.abilityLine(ability, known)}</td></tr>` : '';
    const ids = Object.keys(engine()!.CHARS);
    const at = ids.indexOf(id);
    // Goes round at both ends. Adding the length keeps the remainder from turning negative: with 5
    // characters, the one before the first is (0 - 1 + 5) % 5 = 4.
    const near = (by: number) => ids[(at + by + ids.length) % ids.length]!;
    // The large picture is drawn just for characters that have a scene in Solvarins.
    const scene = Solvarins.has(id)
      ? `<p class="lw-center">${art(`eid:${id}`, 320, 240, Solvarins.SCENES[id])}<br><i>Solvarin, «${Solvarins.SCENES[id]}»</i></p>`
      : '';
    return `<p class="lw-crumb">${link('/characters', 'Герои')} &gt; ${name}</p>
      <table class="lw-hero"><tr><td>${art(`fig:${id}:2`, 96, 192, name)}</td><td><h1>${name}</h1>
      <p>${'<span class="lw-diamond">◆</span>'.repeat(rarity)} <b style="color:${ELEMENTS[elem]?.col}">${ELEMENTS[elem]?.name}</b>, ${PATHS[path]?.name}</p><p>${line}</p><p><i>${PATHS[path]?.about}</i></p></td></tr></table>
      <table class="lw-table">${row('Обычная атака', basic)}${row('Навык', skill)}${row('Абсолютная техника', ult)}${row('Талант', talent)}${row('Техника на карте', tech)}</table>${scene}
      <p class="lw-pager">${link(`/characters?id=${near(-1)}`, `&lt; ${engine()!.CHARS[near(-1)]!.name}`)}<span>${link(`/characters?id=${near(1)}`, `${engine()!.CHARS[near(1)]!.name} &gt;`)}</span></p>`;
  }
  /** Whom it meets, and with what; no numbers, the site's visitors have asked for none. */
  private abilityLine(ability: LumewayAbility, { elem }: LumewayCharacter): string {
    // The summary is plain text from the game, so it is escaped before it enters the page.
    return escape(engine()!.summary(ability, elem));
  }

  /**
   * An item's place in this list is its address, as in /gallery?pic=3. Putting something in the
   * middle therefore moves the addresses of what follows.
   */
  galleryItems(): GalleryItem[] {
    // The captions decide how many screenshots there are; the files are numbered from 1. Two
    // captions stand in when the catalogue has none.
    const captions = gameManager.getGame(game)?.shots?.map(([russian]) => russian) ?? [
      'Бой на станции «Vessmark»',
      'Административный район Whitmarrow',
    ];
    const { CHARS = {}, Solvarins } = engine() ?? {};
    return [
      ...captions.map(
        (title, index): GalleryItem => ({
          kind: 'shot',
          src: `content/gantry/${game}-${index + 1}.jpg`,
          title,
          group: 'Кадры из игры',
        }),
      ),
      ...stills.map(
        ([place, people, foes, title]): GalleryItem => ({
          kind: 'still',
          id: [place, people, foes].join('/'),
          title,
          group: 'Места',
        }),
      ),
      ...Object.entries(CHARS).flatMap(([id, { name }]): GalleryItem[] =>
        Solvarins?.has(id)
          ? [{ kind: 'eid', id, title: `${Solvarins.SCENES[id]} (${name})`, group: 'Картины Solvarin' }]
          : [],
      ),
    ];
  }
  /**
   * A screenshot is an ordinary image. For the rest kind and id form the key that paintArt takes
   * apart again.
   */
  private galleryPicture({ kind, src, id, title }: GalleryItem, width: number, height: number): string {
    return kind === 'shot'
      ? `<img src="${src}" width="${width}" height="${height}" alt="${escape(title)}">`
      : art(`${kind}:${id}`, width, height, title);
  }
  private gallery(): string {
    const items = this.galleryItems();
    // A Set keeps the order of first appearance, so the groups follow the list.
    const groups = [...new Set(items.map(({ group }) => group))].map((group) => {
      // Walks the whole list for each group and not a filtered one, so that index stays the number
      // under which picture finds the item.
      const thumbs = items.flatMap((item, index) =>
        item.group === group
          ? [link(`/gallery?pic=${index}`, `${this.galleryPicture(item, 160, 120)}<br>${item.title}`, 'lw-thumb')]
          : [],
      );
      return `<h2>${group}</h2><div class="lw-thumbs">${thumbs.join('')}</div>`;
    });
    return `<h1>Галерея</h1><p>Нажмите на картинку, чтобы открыть её крупно.</p>${groups.join('')}`;
  }
  private picture(at: number): string {
    const items = this.galleryItems();
    const item = items[at];
    if (!item) return this.missing();
    // Wraps like the characters: with 10 pictures, the one after the last is (9 + 1 + 10) % 10 =
    // 0.
    const to = (by: number) => `/gallery?pic=${(at + by + items.length) % items.length}`;
    return `<h1>Галерея</h1><p class="lw-center">${this.galleryPicture(item, 640, 480)}</p><p class="lw-center"><b>${item.title}</b> (${at + 1} из ${items.length})</p>
      <p class="lw-center">${link(to(-1), 'Предыдущая')} | ${link('/gallery', 'Все картинки')} | ${link(to(1), 'Следующая')}</p>`;
  }

  private support(): string {
    const list = answers.map(([question, answer]) => `<dt>${question}</dt><dd>${answer}</dd>`);
    return `<h1>Поддержка</h1><dl class="lw-answers">${list.join('')}</dl><p>Не нашли своего вопроса? Спросите в ${link('/guestbook', 'гостевой книге')}.</p>`;
  }

  private guestbook(): string {
    const own = this.entries();
    // The answers are matched to the list below by index, which holds because the visitors' own
    // entries stand first there.
    const said = answersToNewest(
      own.map(({ text }) => text),
      guestAnswers,
    );
    // Name, city, date and text come from visitors and are escaped here. A date from a later year
    // gets the site's month and year: 02.01.2027 becomes 02.04.2000, while one from 1999 or 2000
    // stays.
    const list = [...own, ...firstGuests].map(({ name, city, text, date }, index) => {
      const answer = said[index];
      return (
        `<div class="lw-entry"><b>${escape(name)}</b>${city ? ` (${escape(city)})` : ''} <span class="lw-date">${escape(inItsYear(date))}</span><p>${escape(text)}</p>` +
        `${answer ? `<p class="lw-said"><b>${answer.author}:</b> ${answer.text}</p>` : ''}</div>`
      );
    });
    return `<h1>Гостевая книга</h1><form class="lw-form"><p><label>Имя <input name="name" maxlength="24"></label> <label>Город <input name="city" maxlength="24"></label></p>
      <p><textarea name="text" rows="4" maxlength="400" placeholder="Начните с середины"></textarea></p><p><button>Записать</button> <span class="lw-error"></span></p></form>${list.join('')}`;
  }

  private footer(): string {
    // Filled up with zeros and cut to the last seven digits, one to a cell: 2000417 fits as it is,
    // and after 9999999 the row would start again from zeros.
    const digits = [...String(this.visitors.show()).padStart(7, '0').slice(-7)].map((digit) => `<td>${digit}</td>`);
    return `<table class="lw-count"><tr><th>Вы пассажир номер</th>${digits.join('')}</tr></table>
      <p>Вопросы и ошибки: ${link('/support', 'поддержка')}</p><p>© Corvanth, 1999–2000. Все права едут с нами.</p>
      <p>Сайт лучше всего смотреть в Voyant 5.0 при разрешении 800×600 и 16-битном цвете.</p>`;
  }

  // ── What the pages do ──

  private refresh(): void {
    const { container } = this.shown;
    // The browser may have gone on to another site in the same container; without this test a
    // download ending late would draw over it.
    if (container?.isConnected && container.querySelector('.lumeway')) showAgainAsTyped(this, this.shown);
  }

  /**
   * To be called when the markup of renderSite is already in the container, since the title canvas
   * is looked for at once.
   */
  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    // The keys are the values of data-do, that is, the install states without 'none', which has a
    // link instead.
    const acts: Readonly<Record<string, () => void>> = {
      // Asking for a window with the id of the running download brings back that one; its filled
      // body shows that it is not new.
      downloading: () => void winManager.createWindow({ id: downloadWindow }),
      installer: () => this.openSetup(),
      installed: () => void gameManager.getGame(game)?.launch?.(),
    };
    onPress(container, '[data-do]', ({ dataset }) => acts[dataset.do!]?.());
    onPress(container, '[data-mirror]', ({ dataset }) => this.startDownload(dataset.mirror as Mirror));
    onSubmit(container, '.lw-form', () => this.sign(container));
    paintInTurn(container, (key, { width, height }) => this.paintArt(key, width, height));
    this.playTitle(container);
  }

  private sign(container: HTMLElement): void {
    // The day is set in the month of the site, so the entry fits among the older ones.
    const date = dayIn(siteMonth);
    const [name, city, text] = ['name', 'city', 'text'].map(
      (field) => fieldText(container, `[name=${field}]`) ?? '',
    ) as [string, string, string];
    const done = this.keepEntry(name, city, text, date);
    const error = container.querySelector('.lw-error')!;
    // After either error the page is not drawn again, so the visitor's text stays in the form.
    if (!done) error.textContent = 'Напишите имя и сообщение.';
    else if (!done.isKept) error.textContent = 'Запись не сохранилась: на диске нет места.';
    else {
      window.soundSys?.playDing?.();
      showAgain(this, this.shown);
    }
  }

  private paintArt(key: string, width: number, height: number): CanvasImageSource | undefined {
    // A key has two or three parts: 'bust:orlec' gives kind and id, 'fig:orlec:2' also a size, and
    // 'pass' stands alone.
    const [kind, id = '', size] = key.split(':');
    const { Gfx, Solvarins } = engine() ?? {};
    // No engine, no picture: undefined leaves the canvas without one.
    if (!Gfx) return undefined;
    if (kind === 'bust') return Gfx.bustCanvas(id, width);
    if (kind === 'eid') return Solvarins?.has(id) ? Gfx.sceneCanvas(id, width, height) : undefined;
    if (kind === 'still') {
      const [place = '', people = '', foes = ''] = id.split('/');
      // People and foes are names parted by blanks. The filter turns an empty part into an empty
      // list and not into a list with one empty name.
      return Gfx.placeCanvas(place, people.split(' ').filter(Boolean), foes.split(' ').filter(Boolean));
    }
    if (kind === 'pass') return Gfx.iconCanvas('pass', '#f0a8c8', width);
    if (kind === 'fig') return Gfx.figureCard(id, Number(size));
    return undefined;
  }

  /** The train goes on as long as the page is there; whoever wants no movement sees it stand. */
  private playTitle(container: HTMLElement): void {
    const canvas = container.querySelector<HTMLCanvasElement>('.lw-title');
    const pen = canvas?.getContext('2d');
    const scene = engine()?.TitleScene;
    if (!canvas || !pen || !scene) return;
    // Set four seconds back, so the scene begins at its fourth second; this is also the one
    // picture shown to those who want no movement.
    const begun = performance.now() - 4000;
    const draw = () => scene.draw(pen, canvas.width, canvas.height, (performance.now() - begun) / 1000);
    draw();
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return;
    let last = 0;
    pageLife(container).frames((_, now) => {
      // At least 80 ms lie between two drawings, about twelve a second at most, however fast the
      // screen is.
      if (now - last < 80) return;
      last = now;
      draw();
    });
  }

  /**
   * Adds the full text of the news and of the support page to what the search can read. Questions
   * and answers are joined into one text, so a word from either leads to the page.
   */
  pagesToSearch(): readonly SitePage[] {
    return [
      ...news.map(({ id, title, lead, body }) => ({
        path: `/news?id=${id}`,
        title,
        about: lead,
        text: body.join(' '),
      })),
      { path: '/support', title: 'Поддержка', text: answers.flat().join(' ') },
    ];
  }
}

/**
 * The one instance that the site's load hands out, so the shell and the pages share its counter
 * and its last shown page.
 */
export const lumewaySite = new LumewaySite();
