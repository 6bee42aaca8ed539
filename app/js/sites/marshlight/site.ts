/*
 * Builds the pages of a game studio's site as HTML strings and answers the presses and forms in
 * them. renderSite picks a body by path and wraps it in header, menu and footer; attachEvents then
 * binds handlers to that markup in its container. Most handlers change a field or a stored record
 * and ask for the page again, so the next rendering shows the new state. Filters and choices live
 * on the instance, while guide ticks, radio posts, poll votes and visits are kept under storage
 * keys.
 */
import './marshlight.css';
import { nextLine } from '#kits/sites/answers.ts';
import { options } from '#kits/sites/choices.ts';
import { saveText, showText, tell, tellSaved, textOfLines } from '#kits/sites/documents.ts';
import { durationText } from '#kits/sites/durations.ts';
import { askFor, dayIn, fieldText, takeEntry, timeOfDay } from '#kits/sites/entries.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { Poll } from '#kits/sites/polls.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { takeStoreRoad } from '#kits/sites/store-button.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { gameManager } from '#shell/catalogue.ts';
import { webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import {
  anomalies,
  channels,
  detectors,
  games,
  guide,
  initialRadioPosts,
  type Memorandum,
  memoranda,
  news,
  poll,
  type RadioPost,
  radioAnswers,
  studio,
} from './data.ts';
import { neighbours } from './neighbours.ts';
import { shotAddress, shots } from './shots.ts';

/** A game with what the catalogue knows of it. */
interface GameView {
  gmId: string;
  folder: string;
  exe: string;
  priceDisplay: string;
  isInstalled: boolean;
  /**
   * Independent of isInstalled: a demo may be installed as well, so readers of this record test
   * isInstalled first.
   */
  isDemo: boolean;
  isPurchased: boolean;
}

/**
 * The names share the prefix registered in app.ts. Renaming one leaves what was saved under the
 * old name unread.
 */
const keys = {
  guide: 'orvane_marshlight_guide_v1',
  radio: 'orvane_marshlight_radio_posts_v1',
  hits: 'orvane_marshlight_hits_v1',
  poll: 'orvane_marshlight_poll_v1',
} as const;
const baseUrl = siteAddress('marshlight');
/**
 * The address sits in data-url, not href, so following it is left to code that looks for that
 * attribute. Path and label enter the markup as they are, so pass only the site's own text.
 */
const link = (path: string, label: string) => `<a data-url="${baseUrl}${path}">${label}</a>`;
const months = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];
const stampTimes = ['18:42', '21:07', '23:55', '16:30'];
const categoryNames: Readonly<Record<string, string>> = {
  'СВОДКА СТУДИИ': 'Сводка студии',
  'FENMARK 98': 'Fenmark 98',
  'ДВИЖОК GLOWCORE 98': 'Движок Glowcore 98',
  'ТЕКСТОВАЯ АЛЬФА 0.98': 'Текстовая альфа 0.98',
  'АППАРАТНАЯ ЧАСТЬ': 'Аппаратная часть',
};
/**
 * Speeds are in kilobits a second, the unit downloadTimes reckons with.
 */
const lines: readonly (readonly [label: string, speed: number])[] = [
  ['Модем 14 400', 14.4],
  ['Модем 28 800', 28.8],
  ['Модем 33 600', 33.6],
  ['Модем 56K (на практике 44 000)', 44],
  ['ISDN 64 Кбит/с', 64],
];
/**
 * The order here is the order of the navigation bar. A new path also needs a body in renderSite.
 * The search page has a body but no entry, so it is absent from the bar and takes the general
 * title.
 */
const menu = {
  '/': 'Лагерь',
  '/news': 'Сводки',
  '/games': 'Игры',
  '/anomalies': 'Аномалии',
  '/radio': 'Эфир',
  '/guide': 'Памятка',
  '/shots': 'Снимки',
  '/memos': 'Меморандумы',
} as const;

export class MarshlightSite implements Site {
  readonly baseUrl = baseUrl;
  /**
   * Where the page was last attached. Handlers read this when they fire, not when they are bound,
   * so they redraw the latest place.
   */
  private shown: Shown = {};
  newsCategory = 'all';
  searchQuery = '';
  activeAnomalyId = 'electra';
  activeDetectorId = 'otklik';
  /**
   * Null until a bolt is thrown at the chosen anomaly with the chosen detector.
   */
  boltTelemetry: readonly string[] | null = null;
  activeRadioChannel = 'all';
  /**
   * Rebuilt from the guide's own ids: stored ids that the guide lacks are dropped, and a rule
   * counts as known only when its stored value is exactly true. Object() makes an object even of a
   * stored null or number, so the lookup by id has something to work on.
   */
  readonly guideProgress: Record<string, boolean> = readStored(keys.guide, {}, (_nothing, stored) =>
    Object.fromEntries(guide.map(([id]) => [id, ownValue(Object(stored), id) === true])),
  );
  zoomShot = '';
  hitCounted = false;
  /**
   * The number stays the same through repeated showings by one instance and rises with a new one,
   * which matters because the footer asks for it at each rendering.
   */
  private readonly hits = new HitCounter({
    key: keys.hits,
    start: studio.hitsBase,
    counts: 'first-showing',
    keeps: 'visits',
  });
  private readonly poll = new Poll({ options: poll.votes, votes: 'final', store: keys.poll });

  getPageTitle(address: string): string {
    const { path } = readAddress(address);
    // The home page and paths outside the menu get no name of their own and fall through to the
    // general title.
    const name = Object.hasOwn(menu, path) && path !== '/' ? menu[path as keyof typeof menu] : '';
    return name ? `${name} — Marshlight` : 'Marshlight: игры о месте, куда не надо ходить';
  }

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    // Kept as functions so that only the chosen body is built. Building them all would paint the
    // pictures for nothing and let renderSearch overwrite searchQuery on other pages.
    const bodies: Record<string, () => string> = {
      '/': () => this.renderHome(),
      '/news': () => this.renderNews(),
      '/games': () => this.renderGames(),
      '/anomalies': () => this.renderAnomalies(),
      '/radio': () => this.renderRadio(),
      '/guide': () => this.renderGuide(),
      '/shots': () => this.renderShots(),
      '/memos': () => this.renderMemos(parameters.code),
      '/search': () => this.renderSearch(parameters.q ?? ''),
    };
    // Must run before the template below: renderSearch sets searchQuery, and the search box in the
    // navigation shows that field. The other way round, the box would show the previous query.
    const body = ownValue(bodies, path)?.();
    const items = Object.entries(menu).map(([each, name]) => (each === path ? `<b>${name}</b>` : link(each, name)));
    return (
      `<div class="marshlight"><header><h1>MARSH<i>LIGHT</i></h1>${webGif('flame', 2)}${webGif('warn', 2)}<p>${studio.city}. Делаем игры о месте,<br>куда не надо ходить</p></header>` +
      `<nav>${items.join('')}<form class="marshlight-search"><input name="q" size="12" maxlength="40" value="${escape(this.searchQuery)}"><button type="submit">Искать</button></form></nav>` +
      `<main>${body ?? `<h2>Тропа кончилась</h2><p>Дальше трясина. Вернитесь ${link('/', 'в лагерь')} тем же шагом.</p>`}</main>` +
      `<footer>Посетитель № ${counterDigits(this.visitorNumber())} Назад вернулись почти все.</footer></div>`
    );
  }

  visitorNumber(): number {
    this.hitCounted = true;
    return this.hits.show();
  }

  // ── News and search ──

  categoryLabel = (category: string): string => categoryNames[category] ?? category;

  /**
   * An arrow property because map receives it detached, and it still needs this to reach
   * categoryLabel.
   */
  private newsItem = ({ date, category, title, text }: (typeof news)[number]): string =>
    `<article><h3>${title}</h3><small>${date} / ${this.categoryLabel(category)}</small><p>${text}</p></article>`;

  private renderHome(): string {
    const { counts, total, votedId } = this.poll.state();
    const choices = Object.entries(poll.options).map(([id, label]) => {
      const count = counts[id] ?? 0;
      // A count of 3 out of 8 gives 37.5, rounded to 38. Each share is rounded alone, so the bars
      // need not add up to 100.
      const share = Math.round((count / total) * 100);
      // After a vote the choices become bars and the button goes away. Before it they are radio
      // buttons, whose name must stay the one bindForms reads.
      return votedId
        ? `<p>${label}: ${count}<span class="marshlight-bar" style="width:${share}%"></span></p>`
        : `<p><label><input type="radio" name="vote" value="${id}"> ${label}</label></p>`;
    });
    const [shot] = shots;
    // New posts are added at the end of the log, so right after a transmission the last two are
    // the visitor's message and its answer.
    return (
      `<div class="marshlight-hero">${shot ? `<img src="${shotAddress(shot)}" alt="${shot.title}">` : ''}<p>Каждый, кто вошёл, завязал узел. Свой не ищите, пока не вышли.</p></div>` +
      `<div class="marshlight-two"><section><h2>Сводки</h2>${news.slice(0, 3).map(this.newsItem).join('')}</section><section><h2>${poll.question}</h2>` +
      `<form class="marshlight-poll">${choices.join('')}${votedId ? '' : '<button type="submit">Положить в рюкзак</button>'}</form><h2>Слышно сейчас</h2>` +
      `${this.loadRadioPosts().slice(-2).map(this.radioLine).join('')}<p>${link('/radio', 'Включить рацию')}</p>${neighbours}</section></div>`
    );
  }

  private renderNews(): string {
    // A Set keeps the order of first appearance, so the filters follow the news list and a
    // category occurs once.
    const categories = ['all', ...new Set(news.map(({ category }) => category))];
    const filters = categories.map((category) => {
      const label = category === 'all' ? 'Всё' : this.categoryLabel(category);
      return category === this.newsCategory ? `<b>${label}</b>` : `<a href="#" data-news="${category}">${label}</a>`;
    });
    const list = news.filter(({ category }) => this.newsCategory === 'all' || category === this.newsCategory);
    return `<h2>Сводки</h2><p>${filters.join(' / ')}</p>${list.map(this.newsItem).join('')}`;
  }

  private renderSearch(query: string): string {
    // The input's maxlength does not bind a query that arrives in the address, so the cut is made
    // again here. The field keeps the spaces for the search box; only the comparison below is
    // trimmed.
    this.searchQuery = query.slice(0, 40);
    const wanted = this.searchQuery.trim().toLowerCase();
    // Four kinds of record are brought to one shape. Memoranda lead to their own address; the rest
    // lead to the page that lists them, and news opens with whatever filter is set.
    const all = [
      ...news.map(({ title, text }) => ({ path: '/news', title, text })),
      ...anomalies.map(({ name, about, advice }) => ({ path: '/anomalies', title: name, text: `${about} ${advice}` })),
      ...memoranda.map(({ code, title, summary }) => ({ path: `/memos?code=${code}`, title, text: summary })),
      ...games.map(({ title, about }) => ({ path: '/games', title, text: about })),
    ];
    // A blank query finds nothing. Without this test it would match all entries, since a string
    // includes the empty string.
    const found = wanted ? all.filter(({ title, text }) => `${title} ${text}`.toLowerCase().includes(wanted)) : [];
    const list = found.map(({ path, title, text }) => `<article><h3>${link(path, title)}</h3><p>${text}</p></article>`);
    return `<h2>Поиск: «${escape(this.searchQuery)}»</h2>${list.join('') || '<p>Прибор молчит. Это либо ничего, либо прибор.</p>'}`;
  }

  // ── The zone ──

  private renderAnomalies(): string {
    // An unknown id falls back to the first entry. The tabs below are given the id of the entry
    // found, not the field, so the marked tab agrees with the text.
    const anomaly = anomalies.find(({ id }) => id === this.activeAnomalyId) ?? anomalies[0];
    const detector = detectors.find(({ id }) => id === this.activeDetectorId) ?? detectors[0];
    // The kind becomes the name of a data attribute, which must match a name given to press in
    // attachEvents.
    const tabs = (list: readonly { id: string; name: string }[], chosen: string | undefined, kind: string) =>
      list
        .map(
          ({ id, name }) =>
            `<button type="button" data-${kind}="${id}"${id === chosen ? ' class="marshlight-on"' : ''}>${name}</button>`,
        )
        .join('');
    return (
      `<h2>Аномалии</h2><p class="marshlight-tabs">${tabs(anomalies, anomaly?.id, 'anomaly')}</p><article><h3>${anomaly?.name} <small>вредит: ${anomaly?.harm}</small></h3>` +
      `<p>${anomaly?.about}</p><p><b>Что делать.</b> ${anomaly?.advice}</p></article><h2>Детектор</h2><p class="marshlight-tabs">${tabs(detectors, detector?.id, 'detector')}</p>` +
      `<p>${detector?.about}</p><p><button type="button" data-bolt><b>Бросить болт</b></button></p>` +
      `<pre class="marshlight-screen">${this.boltTelemetry?.join('\n') ?? 'БОЛТ В РУКЕ. РУКА ПОКА ТОЖЕ.'}</pre>`
    );
  }

  private throwBolt(): void {
    const anomaly = anomalies.find(({ id }) => id === this.activeAnomalyId);
    const detector = detectors.find(({ id }) => id === this.activeDetectorId);
    if (!anomaly || !detector) return;
    // A detector with no range listed for this anomaly counts as 0 m and so gives no signal at any
    // distance below.
    const heard = anomaly.heard[detector.id] ?? 0;
    // Gives whole metres from 4 to 20. A random value of 0.5 makes 4 + 8 = 12 m, which a detector
    // with a range of 12 hears and one with 11 does not.
    const far = 4 + Math.round(Math.random() * 16);
    this.boltTelemetry = [
      `ДЕТЕКТОР  ${detector.name.toUpperCase()}, слышит за ${heard} м`,
      `ДО ЦЕЛИ   ${far} м`,
      heard >= far ? 'СИГНАЛ    ЕСТЬ. Стойте, где стоите.' : 'СИГНАЛ    НЕТ. Хорошо, что у вас был болт.',
      `ОТВЕТ     ${anomaly.answer}`,
    ];
  }

  loadRadioPosts(): RadioPost[] {
    // Storage holds a bare array; the wrapping object lives only inside this method. A stored
    // value that is no array yields an empty list, and nulls and plain values in an array are
    // dropped.
    const { list } = readStored<{ list: RadioPost[] }>(keys.radio, { list: [] }, (none, stored) =>
      Array.isArray(stored) ? { list: stored.filter((post) => post && typeof post === 'object') } : none,
    );
    // An empty log is treated like a missing one. The copy lets a caller change the returned array
    // without touching the initial list.
    return list.length > 0 ? list : [...initialRadioPosts];
  }

  /**
   * Posts hold what visitors typed, so each field is escaped. A channel without a name is shown by
   * its id.
   */
  private radioLine = ({ author, channel, date, text }: RadioPost): string =>
    `<p class="marshlight-post"><small>${escape(date)} [${escape(channels[channel] ?? channel)}]</small><br><b>${escape(author)}:</b> ${escape(text)}</p>`;

  private renderRadio(): string {
    const tabs = Object.entries(channels).map(
      ([id, name]) =>
        `<button type="button" data-channel="${id}"${id === this.activeRadioChannel ? ' class="marshlight-on"' : ''}>${name}</button>`,
    );
    const list = this.loadRadioPosts().filter(
      ({ channel }) => this.activeRadioChannel === 'all' || channel === this.activeRadioChannel,
    );
    // The order of channels matters: slice(1) keeps the first one out of the sending form, though
    // the tabs above offer it.
    return (
      `<h2>Радиоэфир</h2><p class="marshlight-tabs">${tabs.join('')}</p>${list.map(this.radioLine).join('')}<form class="marshlight-radio">` +
      `<p><input name="author" size="18" maxlength="30" placeholder="Позывной"> <select name="channel">${options(Object.entries(channels).slice(1), this.activeRadioChannel)}</select></p><p><input name="text" size="62" maxlength="300" ` +
      'placeholder="Говорите коротко, батарейка общая"> <button type="submit">Передать</button></p><p class="marshlight-error"></p></form>'
    );
  }

  private renderGuide(): string {
    const known = guide.filter(([id]) => this.guideProgress[id]).length;
    const rules = guide.map(
      ([id, rule]) =>
        `<li><label class="checkbox"><input type="checkbox" data-rule="${id}"${this.guideProgress[id] ? ' checked' : ''}>${rule}</label></li>`,
    );
    // The full count is tested first; short of it, 5 or more rules give the middle verdict and 4
    // or fewer the last.
    const verdict =
      known === guide.length
        ? 'Вас можно выпускать. Лучше не надо.'
        : known > 4
          ? 'Дойдёте до моста.'
          : 'Сидите у костра, там тоже интересно.';
    return `<h2>Памятка выжившего</h2><p>Отметьте, что запомнили. Галочки дождутся вас, как и всё остальное здесь.</p><ol class="marshlight-guide">${rules.join('')}</ol><p><b>Усвоено ${known} из ${guide.length}.</b> ${verdict}</p>`;
  }

  private renderShots(): string {
    const cards = shots.map((shot) => {
      // One field holds the enlarged id, so no two pictures are large together.
      const isLarge = shot.id === this.zoomShot;
      return `<figure class="${isLarge ? 'marshlight-large' : ''}" data-shot="${shot.id}"><img src="${shotAddress(shot)}" alt="${shot.title}"><figcaption>${shot.title}</figcaption></figure>`;
    });
    return `<h2>Снимки</h2><p>Щелчок увеличивает. Второй отпускает.</p><div class="marshlight-shots">${cards.join('')}</div>`;
  }

  // ── Memoranda ──

  devlogStamp({ date }: Pick<Memorandum, 'date'>, index: number): string {
    const [day, month, year] = date.split('.');
    // Month 11 reads index 10, Nov; a month outside the table also becomes Nov. The times repeat
    // by position, so index 4 gets the first one again.
    return `${day}-${months[Number(month) - 1] ?? 'Nov'}-${year} ${stampTimes[index % stampTimes.length]}`;
  }

  /**
   * Lines are wrapped one at a time, so blank ones survive. A word longer than the width stays
   * whole on a line of its own.
   */
  wrapText = (text: string, width = 76): string => wrapWords(text, { width, split: 'lines', lineEnd: '\n' });

  buildDevlogPlainText({ code, date, author, title, summary, sections }: Memorandum): string {
    // The rule of 76 dashes is as long as the default width of wrapText, so it stays on one line.
    // Change both together.
    const text = [
      `MARSHLIGHT // ТЕХНИЧЕСКИЙ МЕМОРАНДУМ ${code}`,
      `Дата: ${date}    Автор: ${author}`,
      '-'.repeat(76),
      '',
      title.toUpperCase(),
      '',
      summary,
      '',
      ...sections.flatMap((section) => [section.heading, '', section.text, '']),
      `-- Отдел программирования Marshlight, ${studio.city}`,
    ].join('\n');
    return textOfLines(this.wrapText(text).split('\n'));
  }

  private renderMemos(code: string | undefined): string {
    const memo = memoranda.find((each) => each.code === code);
    // A missing code and an unknown one both lead to the list of memoranda.
    if (!memo) {
      const rows = memoranda.map(
        (each, index) =>
          `<tr><td>${each.code}</td><td>${link(`/memos?code=${each.code}`, each.title)}<br><small>${each.summary}</small></td><td>${this.devlogStamp(each, index)}</td></tr>`,
      );
      return `<h2>Меморандумы отдела программирования</h2><table class="marshlight-table">${rows.join('')}</table>`;
    }
    return (
      `<p>${link('/memos', 'Все меморандумы')}</p><h2>${memo.code}: ${memo.title}</h2><small>${memo.date}, ${memo.author}</small><p><i>${memo.summary}</i></p>` +
      `${memo.sections.map(({ heading, text }) => `<h3>${heading}</h3><p>${text}</p>`).join('')}<p><button type="button" data-read="${memo.code}">Открыть в Блокноте</button> ` +
      `<button type="button" data-keep="${memo.code}">Сохранить в Мои документы</button></p>`
    );
  }

  exportTextToNotepad(title: string, text: string): void {
    window.soundSys?.playClick();
    showText(title, text);
  }

  /**
   * Tells the visitor the outcome itself, so callers need not. On success it reports the name that
   * saveText returned, on failure the name that was asked for; the result says whether the file
   * was written.
   */
  saveTextToMyDocuments(fileName: string, text: string): boolean {
    const name = saveText(fileName, text);
    if (name) tellSaved('Сохранение файла', name);
    else tell('Сохранение файла', `Файл <b>${escape(fileName)}</b> не записан.`, 'error');
    return name !== undefined;
  }

  // ── Games ──

  private viewOf({ gmId, folder, exe }: (typeof games)[number]): GameView | undefined {
    const entry = gameManager.getGame(gmId);
    // A game that the catalogue lacks, or holds without a launch, has no view, and renderGames
    // then shows it as sold out.
    if (!entry?.launch) return undefined;
    // A ready price text wins over the number. Otherwise 19.5 becomes $19.50, and a price of zero
    // or none reads as free.
    return {
      gmId,
      folder,
      exe,
      priceDisplay: entry.priceDisplay ?? (entry.price ? `$${entry.price.toFixed(2)}` : 'бесплатно'),
      isInstalled: gameManager.isInstalled(gmId),
      isDemo: gameManager.isCdDemo(gmId),
      isPurchased: gameManager.isPurchased(gmId),
    };
  }

  gameStatusText({ folder, exe, priceDisplay, isInstalled, isDemo, isPurchased }: GameView): string {
    // The order decides: installed comes before demo, and demo before purchased. A game with all
    // three flags set shows its installed path.
    if (isInstalled) return `Установлено: C:\\Games\\${folder}\\${exe}`;
    if (isDemo) return `Демоверсия на компакт-диске журнала «Playmoor»: D:\\DEMO\\${exe}`;
    return isPurchased ? 'Куплено в Gantry, ещё не установлено' : `В продаже в Gantry: ${priceDisplay}`;
  }

  renderGameButtons({ gmId, exe, priceDisplay, isInstalled, isDemo, isPurchased }: GameView): string {
    // Follows the same order as gameStatusText. Keep the two in step, or the button will
    // contradict the line above it.
    const label = isInstalled
      ? `Запустить ${exe}`
      : isDemo
        ? 'Демоверсия на диске «Playmoor»'
        : isPurchased
          ? 'Установить через Gantry'
          : `Купить в Gantry (${priceDisplay})`;
    // Installed full games get this second button. The labels for bought and unbought games
    // already name the store.
    const store =
      isInstalled && !isDemo ? ` <button type="button" data-store="${gmId}">Страница в Gantry</button>` : '';
    return `<button type="button" data-play="${gmId}"><b>${label}</b></button>${store}`;
  }

  /** Each line with its time; a size that cannot be read counts as nothing. */
  downloadTimes(size: string): { label: string; seconds: number; time: string }[] {
    // A decimal comma becomes a point, so "12,5" reads as 12.5. Text without a leading number
    // parses to NaN, which the last step turns into 0.
    const megabytes = Number.parseFloat(size.replace(',', '.')) || 0;
    return lines.map(([label, speed]) => {
      // Times 100 turns kilobits into bytes a second at ten bits to the byte: 44 gives 4400, so 5
      // MB takes about 1192 seconds. durationText is given minutes, hence the division by 60
      // below.
      const seconds = (megabytes * 1_048_576) / (speed * 100);
      return { label, seconds, time: durationText(seconds / 60) };
    });
  }

  private renderGames(): string {
    const cards = games.map((game) => {
      const view = this.viewOf(game);
      const rows = this.downloadTimes(game.size).map(({ label, time }) => `<tr><td>${label}</td><td>${time}</td></tr>`);
      const state = view
        ? `<p>${escape(this.gameStatusText(view))}</p><p>${this.renderGameButtons(view)}</p>`
        : '<p>Распродана. Последние коробки видели у бензоколонки.</p>';
      return (
        `<article><h3>${game.title}</h3><p>${game.about}</p>${state}<details><summary>Сколько качать ${game.size} МБ</summary>` +
        `<table class="marshlight-table">${rows.join('')}</table></details></article>`
      );
    });
    return `<h2>Игры</h2>${cards.join('')}`;
  }

  // ── The page ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    const again = () => showAgain(this, this.shown);
    // The name serves both as the attribute in the selector and as the dataset key. That holds for
    // single words only, since data-two-words would be read as twoWords. The change is made before
    // the redraw, so the new markup shows it.
    const press = (name: string, act: (value: string) => void) =>
      onPress(container, `[data-${name}]`, ({ dataset }) => {
        window.soundSys?.playClick();
        act(dataset[name] ?? '');
        showAgainAsTyped(this, this.shown);
      });
    press('news', (category) => (this.newsCategory = category));
    press('anomaly', (id) => {
      this.activeAnomalyId = id;
      // The reading belongs to the previous pair of anomaly and detector, so a change of either
      // clears it.
      this.boltTelemetry = null;
    });
    press('detector', (id) => {
      this.activeDetectorId = id;
      this.boltTelemetry = null;
    });
    press('bolt', () => this.throwBolt());
    press('channel', (id) => (this.activeRadioChannel = id));
    // Pressing the large picture releases it; pressing another moves the enlargement there.
    press('shot', (id) => (this.zoomShot = this.zoomShot === id ? '' : id));
    for (const box of container.querySelectorAll<HTMLInputElement>('[data-rule]'))
      box.addEventListener('change', () => {
        // The whole record is written at each tick, and the redraw brings the count and verdict up
        // to date.
        this.guideProgress[box.dataset.rule ?? ''] = box.checked;
        writeStored(keys.guide, this.guideProgress);
        again();
      });
    // Bound apart from press because nothing on this page changes, so there is nothing to redraw.
    onPress(container, '[data-play]', ({ dataset }) => {
      window.soundSys?.playClick();
      takeStoreRoad(dataset.play ?? '');
    });
    onPress(container, '[data-store]', ({ dataset }) => gameManager.showInGantry(dataset.store ?? ''));
    // The buttons carry only a code, so the memorandum is looked up at the press. An unknown code
    // does nothing.
    const memoOf = (code: string | undefined) => memoranda.find((each) => each.code === code);
    onPress(container, '[data-read]', ({ dataset }) => {
      const memo = memoOf(dataset.read);
      if (memo) this.exportTextToNotepad(`${memo.code}.TXT`, this.buildDevlogPlainText(memo));
    });
    onPress(container, '[data-keep]', ({ dataset }) => {
      const memo = memoOf(dataset.keep);
      if (memo) this.saveTextToMyDocuments(`${memo.code}.TXT`, this.buildDevlogPlainText(memo));
    });
    this.bindForms(container, again);
  }

  private bindForms(container: HTMLElement, again: () => void): void {
    onSubmit(container, '.marshlight-search', (form) => {
      // Encoding keeps signs such as & and # within the query instead of ending it early in the
      // address.
      const query = encodeURIComponent(fieldText(form, '[name=q]') ?? '');
      const { window: shownIn, browser } = this.shown;
      // The query travels in the address, and renderSearch gets it back as the parameter q. The
      // browser handed to attachEvents goes first, window.appVoyant second; without a window
      // nothing happens.
      if (shownIn) (browser ?? window.appVoyant)?.navigate(shownIn, `${baseUrl}/search?q=${query}`);
    });
    onSubmit(container, '.marshlight-poll', (form) => {
      // The page is redrawn only when the poll accepts the vote.
      if (this.poll.vote(fieldText(form, '[name=vote]:checked'))) again();
    });
    onSubmit(container, '.marshlight-radio', (form) => {
      // The limits repeat the maxlength of the two inputs. A missing call sign is replaced, but a
      // missing text ends the attempt before anything is stored.
      const entry = takeEntry(
        { author: fieldText(form, '[name=author]'), text: fieldText(form, '[name=text]') },
        { author: { limit: 30, instead: 'Без позывного' }, text: { limit: 300, required: true } },
      );
      if (!entry) {
        askFor(form, '[name=text]');
        return;
      }
      const post = {
        ...entry,
        channel: fieldText(form, '[name=channel]') ?? 'camp',
        date: `${dayIn('11.1998')} ${timeOfDay()}`,
      };
      // Read before writing, so the answer is chosen against earlier posts without the new message
      // among them. When the log is empty this holds the initial posts, which are then stored
      // along with the first message.
      const before = this.loadRadioPosts();
      // Message and answer go out in one write, so the log does not gain one without the other.
      if (writeStored(keys.radio, [...before, post, answerOnAir(post, before)])) {
        window.soundSys?.playDing();
        again();
      } else {
        // No redraw on this path: the typed message stays in the form and the error line stays
        // visible.
        const place = form.querySelector('.marshlight-error');
        if (place) place.textContent = 'Помехи. Сообщение не ушло.';
      }
    });
  }
}

/** Somebody is always listening. */
function answerOnAir({ channel, text, date }: RadioPost, before: readonly RadioPost[]): RadioPost {
  // Within this function the name hides the table of connection speeds above. An answer tied to a
  // channel is kept only for that channel; one with no channel fits them all.
  const lines = radioAnswers
    .filter(([, only]) => !only || only === channel)
    .map(([words, , author, reply]) => ({ words: words ?? undefined, author, text: reply }));
  // Passed to nextLine so that it knows which texts have already been on the air.
  const said = before.map((post) => post.text);
  const { author, text: reply } = nextLine(text, lines, said) ?? { author: 'Мурашкин', text: 'Помехи. Повтори.' };
  // The answer takes the channel and date of the message, so both show under the same tab.
  return { author, channel, date, text: reply };
}

/**
 * One instance serves whoever loads the site, so filters and the last bolt reading outlive a
 * single page view and are shared between windows.
 */
export const marshlightSite = new MarshlightSite();
