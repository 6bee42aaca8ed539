/*
 * Draws the pages of the studio as strings of markup and ties the drawn page to the state behind
 * it. An address picks a page, its renderer reads the fields of the one shared site object, and
 * attachEvents then binds the new markup. Most handlers change a field or a stored value and ask
 * for the page again, so what is seen follows from the state. Visits and the vote are kept in
 * localStorage, while the chosen place, the last throw and the tried fight last as long as the
 * object. Card rules and ability names are borrowed from two games through the window, and the
 * pages also work while these are absent.
 */
import './thornquill.css';
import { options } from '#kits/sites/choices.ts';
import { askFor, fieldText, Guestbook, timeOfDay } from '#kits/sites/entries.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { storeRoad, takeStoreRoad } from '#kits/sites/store-button.ts';
import { escape } from '#lib/escape.ts';
import { ownValue } from '#lib/records.ts';
import { readStored, writeStored, writeText } from '#lib/stored.ts';
import { gameManager } from '#shell/catalogue.ts';
import { webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answers } from './answers.ts';
import { emberlorePicture, orbalisPicture } from './art.ts';
import { beasts, districts, guestbookSeeds, news, places, poll, sayings } from './lore.ts';
import { neighbours } from './neighbours.ts';
import { type CardGame, type Opponent, renderTable } from './table.ts';
import {
  abilities,
  baseActions,
  behaviors,
  companions,
  conditions,
  mostSlots,
  ownTactics,
  type TacticSlot,
  teach,
  tryOut,
} from './tactics.ts';
import { succeeds, Tale } from './tale.ts';

/** What the studio's games offer to its site once they are on the machine. */
interface SpaceGame {
  /**
   * Optional throughout, because the object on the window may be missing or hold only a part;
   * ensureTwenticGame checks for all three before it deals.
   */
  Twentic?: new (options: Record<string, unknown>) => CardGame;
  TWENTIC_OPP?: Record<string, Opponent>;
  RNG?: new (seed: number) => unknown;
}
interface FantasyGame {
  AB?: Record<string, { name?: string }>;
}
const engines = window as unknown as {
  Emberlore98?: FantasyGame;
  Orbalis98?: SpaceGame;
  /** Both lend their rules without being opened. */
  appEmberlore98?: { engine?(): Promise<unknown> };
  appOrbalis98?: { engine?(): Promise<unknown> };
};

export const thornquillData = {
  poll,
  guestbookSeeds,
  // Looks at the window on every call, since a game can arrive long after this module has run. The
  // empty object lets callers take members out without asking first whether the game is there.
  getEmberlore: (): FantasyGame => engines.Emberlore98 ?? {},
  getOrbalis: (): SpaceGame => engines.Orbalis98 ?? {},
};

const keys = {
  hits: 'orvane_thornquill_hits_v1',
  poll: 'orvane_thornquill_poll_v1',
  book: 'orvane_thornquill_guestbook_v1',
} as const;
const firstVisitor = 48291;
const baseUrl = siteAddress('thornquill');
/**
 * Path and label go into the markup as they are, so a caller must pass fixed text or escape it
 * beforehand.
 */
const link = (path: string, label: string) => `<a data-url="${baseUrl}${path}">${label}</a>`;
const sideDeck = ['f1', 'f2', 'f3', 'f4', 'p2', 'p3', 'm2', 'm3', 'p5', 'm4'].map((card) => `card_${card}`);
/**
 * A tag becomes a space and not nothing, or words from neighbouring cells would run together:
 * "<b>Inn</b><br>Soup" gives " Inn Soup".
 */
const plain = (markup: string) => markup.replace(/<[^>]*>/g, ' ').replace(/\s+/g, ' ');

/**
 * The keys are at once the paths, the order of the menu and the source of PageId. A new key
 * therefore also needs a body in renderBody, or the types no longer fit.
 */
const pages = {
  home: 'Очаг',
  ardmarch: 'Ардмарш',
  tactics: 'Тактика',
  calvane: 'Калвейн',
  d20: 'Двадцатигранник',
  studio: 'Студия',
  guestbook: 'Книга гостей',
  search: 'Поиск',
} as const;
type PageId = keyof typeof pages;

export class ThornquillSite implements Site {
  readonly baseUrl = baseUrl;
  currentWin: WindowRecord | undefined;
  currentContainer: HTMLElement | undefined;
  currentVoyant: VoyantNeighbour | undefined;
  twenticOppId = 'lena';
  twenticGame: CardGame | null = null;
  tacticsCompanionId = 'ilda';
  tacticsBehavior = 'defensive';
  tacticsSlots: TacticSlot[] = [];
  private placeId = 'brod';
  private fight: readonly string[] = [];
  private hasAsked = false;
  private throwText = '';
  private readonly tale = new Tale();
  private readonly book = new Guestbook({
    key: keys.book,
    fields: { name: { limit: 40, instead: 'Безымянный путник' }, text: { limit: 800, required: true } },
    // The day is fixed and only the time of day changes.
    date: () => `05.12.1998 ${timeOfDay()}`,
    newest: 'first',
    cap: 60,
    answers,
  });

  constructor() {
    // Replaces the starting behaviour and the empty slots above, so that tactics kept from an
    // earlier visit are there for the first drawing.
    this.chooseCompanion(this.tacticsCompanionId);
  }

  private pageId(address: string): PageId {
    const name = readAddress(address).path.slice(1);
    // An empty or unknown path leads home. Asking for own keys matters: with a plain "in", the
    // path /constructor would pass as a page, because objects inherit that name.
    return Object.hasOwn(pages, name) ? (name as PageId) : 'home';
  }

  getPageTitle(address: string): string {
    const id = this.pageId(address);
    return id === 'home' ? 'Thornquill: ролевые игры для компании' : `${pages[id]} — Thornquill`;
  }

  renderSite(address: string): string {
    const id = this.pageId(address);
    // The current page stands in the menu as bold text without a link. Home is the one page whose
    // path differs from its key.
    const menu = (Object.keys(pages) as PageId[]).map((each) =>
      each === id ? `<b>${pages[each]}</b>` : link(each === 'home' ? '/' : `/${each}`, pages[each]),
    );
    return (
      `<div class="thornquill"><header><h1>Thornquill</h1><p>Истории, в которых можно промахнуться</p></header><nav>${menu.join(' &diams; ')}</nav>` +
      `<main>${this.renderBody(id, readAddress(address).parameters.q ?? '')}</main><footer>Все кубики в студии честные, кроме красного.</footer></div>`
    );
  }

  private renderBody(id: PageId, query = ''): string {
    // These are functions, so only the page asked for is built. Building them all would count a
    // visitor each time, because renderHome moves the counter, and would render the search for
    // nothing.
    const bodies: Record<PageId, () => string> = {
      home: () => this.renderHome(),
      ardmarch: () => this.renderArdmarch(),
      tactics: () => this.renderTactics(),
      calvane: () => this.renderCalvane(),
      d20: () => this.renderDice(),
      studio: () => this.renderStudio(),
      guestbook: () => this.renderGuestbook(),
      search: () => this.renderSearch(query),
    };
    return bodies[id]();
  }

  // ── Pages ──

  private renderHome(): string {
    const { counts, votedId } = this.getPollState();
    const choices = thornquillData.poll.options.map(
      ({ id, label }) =>
        `<p><label><input type="radio" name="vote" value="${id}"${id === votedId ? ' checked' : ''}> ${label}</label> <small>${counts[id]}</small></p>`,
    );
    return (
      `<div class="thornquill-two"><section><h2>Emberlore 98</h2>${emberlorePicture}<p>Шли четверо по дороге, и была у них одна сумка на всех, и собака была, а больше ничего не было. И пришли они к двери. ` +
      `${link('/ardmarch', 'Карта Ардмарша')}. ${link('/d20', 'Поговорить с дверью')}.</p>${this.renderBadge('emberlore98')}</section><section><h2>Orbalis 98</h2>${orbalisPicture}<p>Вы сходите на берег, с которого увезли море, ` +
      `с письмом из трёх слов в кармане, и у каждого, кого вы встретите, есть что рассказать. Иногда это правда. ${link('/calvane', 'Планета Калвейн')}.</p>${this.renderBadge('orbalis98')}</section></div>` +
      `<p class="thornquill-fire">${webGif('line-flame', 3)}</p><h2>Вести с дороги</h2>${news.map(([date, text]) => `<p><b>${date}</b> ${text}</p>`).join('')}${neighbours}` +
      `<form class="thornquill-poll"><h2>На дороге дракон. Ваши действия?</h2>${choices.join('')}<button type="submit">Бросить жребий</button></form>` +
      `<p class="thornquill-hits">Путников прошло: <b>${this.bumpVisitorCounter()}</b></p>`
    );
  }

  /** A game that nobody can have yet gets no badge of its demo. */
  private renderBadge(gameId: string): string {
    // Decided before the install state is looked at: without a road to the game there is neither a
    // badge nor a button to open it.
    if (!storeRoad(gameId))
      return '<p class="thornquill-badge"><b>РАСПРОДАНО</b> Последнюю коробку выиграли в кости.</p>';
    const { badgeClass, badgeText, detail } = this.getGameStatusInfo(gameId);
    return `<p class="thornquill-badge ${badgeClass}"><b>${badgeText}</b> ${detail} <button type="button" data-game="${gameId}">Открыть</button></p>`;
  }

  getGameStatusInfo(gameId: string) {
    if (gameManager.isInstalled(gameId))
      return {
        code: 'installed',
        badgeClass: 'thornquill-green',
        badgeText: 'ДЕМОВЕРСИЯ УСТАНОВЛЕНА',
        detail: 'Исполняемый модуль готов к запуску с жёсткого диска C:\\Games.',
      };
    return {
      code: 'cd',
      badgeClass: 'thornquill-ember',
      badgeText: 'ДЕМОВЕРСИЯ НА CD «PLAYMOOR»',
      detail:
        'Демоверсия записана на компакт-диск журнала «Playmoor». Вставьте диск в привод D: и запустите установщик.',
    };
  }

  private renderArdmarch(): string {
    const marks = places.map(
      ({ id, name, x, y }) =>
        `<g data-place="${id}" class="${id === this.placeId ? 'thornquill-here' : ''}"><circle cx="${x}" cy="${y}" r="6"/><text x="${x}" y="${y + 20}">${name}</text></g>`,
    );
    // Each point becomes an open peak: [340, 52] gives a line from (328, 66) up to (340, 44) and
    // down to (352, 66). Both numbers are given in every pair, so the defaults of 0 are not used.
    const peaks = [
      [340, 52],
      [362, 40],
      [384, 50],
      [424, 44],
      [448, 58],
      [316, 66],
    ].map(([x = 0, y = 0]) => `M${x - 12} ${y + 14}L${x} ${y - 8}L${x + 12} ${y + 14}`);
    // A trunk 8 long below the point and a closed crown above it: [60, 60] gives a trunk down to
    // 68 and a triangle through (55, 60), (60, 50) and (65, 60).
    const trees = [
      [60, 60],
      [74, 50],
      [118, 56],
      [130, 74],
      [52, 96],
      [60, 122],
      [140, 98],
    ].map(([x = 0, y = 0]) => `M${x} ${y}v8M${x - 5} ${y}L${x} ${y - 10}L${x + 5} ${y}z`);
    // The chosen id has to be one from places, because the name and text of the note are taken
    // from this entry.
    const here = places.find(({ id }) => id === this.placeId);
    return (
      '<h2>Ардмарш</h2><p>Нарисовал ту землю один гость на обороте трактирного счёта, и дорисовал до края, и ушёл, не заплатив. А земля осталась. Ткни, путник, пальцем в ' +
      `город, расскажу.</p><svg class="thornquill-map" viewBox="0 0 520 300"><path class="thornquill-river" d="M362 56C280 70 250 100 246 150S290 240 230 300"/>` +
      `<path class="thornquill-lake" d="M470 210q40 10 50 60v30h-120q10-70 70-90z"/><path d="${peaks.join('')}${trees.join('')}"/>` +
      `<path class="thornquill-road" d="M92 84L246 150L402 70M246 150L330 216L448 238M246 150L128 232"/>${marks.join('')}</svg>` +
      `<div class="thornquill-note"><h3>${here?.name}</h3><p>${here?.text}</p></div><h2>Кого встретите</h2>` +
      `<table class="thornquill-tiers">${beasts.map(({ name, lives, about }) => `<tr><td><b>${name}</b> <small>${lives}</small><br>${about}</td></tr>`).join('')}</table>` +
      `<h2>Что говорят в дороге</h2><ul>${sayings.map((saying) => `<li><i>${saying}</i></li>`).join('')}</ul>`
    );
  }

  /**
   * Labels for the action lists and for the story of a fight. Besides the base actions there are
   * only the abilities of the chosen companion, under keys with "ab:" in front. A label is the
   * game's own name if the game is loaded, else the one from the local table, else the bare id.
   */
  private actionNames(): Record<string, string> {
    const own = companions.find(({ id }) => id === this.tacticsCompanionId)?.abilities ?? [];
    const table = thornquillData.getEmberlore().AB ?? {};
    const names = Object.fromEntries(baseActions.map(({ id, name }) => [id, name]));
    for (const id of own) names[`ab:${id}`] = `Способность: ${table[id]?.name ?? abilities[id] ?? id}`;
    return names;
  }

  private renderTactics(): string {
    const companion = companions.find(({ id }) => id === this.tacticsCompanionId);
    const actions = this.actionNames();
    // The position in the list is written into the selects and the drop button, and the handlers
    // find the slot by it. After adding or dropping a row the table must be drawn again, or the
    // numbers would point at the wrong slots.
    const rows = this.tacticsSlots.map(
      ({ condition, action }, index) =>
        `<tr><td>${index + 1}.</td><td><select name="condition" data-slot="${index}">${options(conditions, condition)}</select></td><td>` +
        `<select name="action" data-slot="${index}">${options(actions, action)}</select></td><td><button type="button" data-drop="${index}">×</button></td></tr>`,
    );
    return (
      `<h2>Тактика спутников</h2><p>Строки читаются сверху вниз. Спутник делает первое, что подходит. Совсем как люди, только быстрее.</p>` +
      `<p>Спутник: <select name="companion">${options(Object.fromEntries(companions.map(({ id, name }) => [id, name])), this.tacticsCompanionId)}</select> ` +
      `Нрав: <select name="behavior">${options(behaviors, this.tacticsBehavior)}</select></p><p><i>${companion?.about}</i></p>` +
      `<table class="thornquill-slots">${rows.join('')}</table><p><button type="button" data-add>Ещё строка</button> ` +
      `<button type="button" data-fight><b>Проверить в драке</b></button>` +
      `${Object.hasOwn(ownTactics(), this.tacticsCompanionId) ? ' <button type="button" data-unteach>Забыть уроки</button>' : ''}</p>${this.fight.length > 0 ? `<ol class="thornquill-note">${this.fight.map((line) => `<li>${escape(line)}</li>`).join('')}</ol>` : ''}`
    );
  }

  private renderCalvane = (): string =>
    '<h2>Калвейн</h2><p>Есть на Калвейне город Орбалис, который продал своё море и каждое утро выходит его встречать. Старики на причале покажут вам ' +
    'рукой, где были острова, и каждый покажет в свою сторону, и вы с ними не спорьте.</p>' +
    `<table class="thornquill-tiers">${districts.map(({ level, name, text }) => `<tr><th>${level}</th><td><b>${name}</b><br>${text}</td></tr>`).join('')}</table>` +
    '<h2>Как туда попасть</h2><p>Трамваем. Только не говорите ему «лифт»! Он шестой номер, маяк, рынок, купальни, он ходил по набережной с ветерком и ' +
    'возил барышень на свидания, а когда увезли море, рельсы отодрали вместе с ракушками и поставили стоймя, и его с ними. Поздоровайтесь, он это любит.</p>' +
    '<p>На причале вам скажут: «Полной воды!» Отвечайте: «И крепкого берега!» Если пол мокрый, значит, его вымыл Прилив-3. Спросите его, какая была ' +
    'погода в любой день, какой помните. Он помнит лучше.</p>' +
    '<h2>Твентик</h2><p>Наберите двадцать и остановитесь. Девочка с картами, которая учит приезжих, останавливается на семнадцати: её папа взял ' +
    `ещё.</p>${this.renderCards()}`;

  private renderCards(): string {
    // Three cases: a game that can be played is shown as a table; an engine that can still be
    // loaded gets a button to sit down; without either, the table stays empty.
    const match = this.ensureTwenticGame();
    if (match) return renderTable(match, thornquillData.getOrbalis().TWENTIC_OPP ?? {}, match.oppId);
    return engines.appOrbalis98?.engine
      ? '<p>Лена тасует и на вас не смотрит. Она уже знает, что вы сядете.</p><p><button type="button" data-sit><b>Сесть за стол</b></button></p>'
      : '<p>За столом пусто. Бармен говорит, что Лена вышла на минуту, и говорит он это третий день.</p>';
  }

  /**
   * The last throw is read from the field at each drawing, so it survives a redraw caused by the
   * door tale below. It needs no escaping, since throwDice builds it from numbers and fixed
   * sentences.
   */
  private renderDice = (): string =>
    '<h2>Правила двадцатигранника</h2><p>Обе наши игры решают всё одним броском: кубик d20, плюс умение, против сложности. Двадцатка удаётся всегда. ' +
    'Единица тоже запоминается.</p><table class="thornquill-tiers"><tr><th>5</th><td>Открыть незапертую дверь на глазах у людей</td></tr><tr><th>10</th>' +
    '<td>Убедить стражника, что вы и есть комиссия</td></tr><tr><th>15</th><td>Перепрыгнуть пропасть с чужим багажом</td></tr><tr><th>20</th><td>Погладить ' +
    'кота, который не просил</td></tr><tr><th>25</th><td>Собрать всю партию в субботу</td></tr></table><form class="thornquill-throw">Умение: ' +
    '<input name="skill" value="3" size="3" maxlength="2"> Сложность: <input name="against" value="15" size="3" maxlength="2"> ' +
    `<button type="submit">${webGif('dice')} Бросить</button></form><p class="thornquill-note">${this.throwText || 'Кубик лежит. Кубик ждёт.'}</p>` +
    '<h2>Дверь, у которой есть мнение</h2><p>Кусочек Emberlore 98 на пробу. Число в скобках: сколько надо выбросить, умение у вас 3.</p>' +
    this.tale.render() +
    '<h2>За столом</h2><p><b>Кубик упал на пол.</b> Считается, если его увидел мастер. Если увидела собака, перебросить.</p><p><b>Кубик встал на ребро.</b> ' +
    'Партия молча расходится и встречается через неделю.</p><p><b>Можно ли бросить за отсутствующего?</b> Можно. Его персонаж обычно действует умнее.</p>' +
    '<p><b>Мастер сказал «Вы уверены?»</b> Нет. Вы не уверены. Отойдите от рычага.</p>';

  private renderStudio = (): string =>
    '<h2>Студия</h2><p>Нас семеро, комната одна. Вечером по средам играем сами, и тогда в игре появляются баги по чьей-то вине.</p><p><b>Агата Шип</b>, сценарий. ' +
    'Написала 4 000 реплик трактирщиков. Не пьёт, поэтому им верят.</p><p><b>Прохор Кубов</b>, правила. Кидает d20, чтобы решить, идти ли на обед. Похудел.</p>' +
    '<p><b>Инга Пергамент</b>, карты. Заблудилась в Ардмарше один раз и поставила там указатель «Инга».</p><p><b>Борис из бухгалтерии</b>, двери.</p>' +
    '<p><b>Клим Шестерня</b>, Орбалис. Построил город-спираль и каждое утро ищет в нём свой стол.</p><p><b>Лена</b>, карты, но игральные. Та самая. ' +
    'Зарплату ей платят сразу, чтобы не отыгрывала.</p>' +
    '<p><b>Собака Сумка</b>, общая. По ней сделана собака в игре. Сумка видела и лаяла на монитор одобрительно.</p>';

  private renderGuestbook(): string {
    // Escaping has to come before the line breaks are replaced; the other way round, the br tags
    // themselves would be shown as text.
    const note = (name: string, date: string, text: string) =>
      `<div class="thornquill-note"><b>${escape(name)}</b> <small>${escape(date)}</small><p>${escape(text).replace(/\r?\n/g, '<br>')}</p></div>`;
    // An answer stands above the entry it belongs to, in keeping with newest first, and borrows
    // its date. The seeds follow after everything that visitors wrote.
    const entries = [
      ...this.book
        .all()
        .flatMap(({ name, date, text, answer }) => [
          ...(answer ? [note(answer.author, date, answer.text)] : []),
          note(name, date, text),
        ]),
      ...thornquillData.guestbookSeeds.map(({ name, date, text }) => note(name, date, text)),
    ];
    return (
      '<h2>Книга гостей</h2><form class="thornquill-book"><p><input name="name" size="28" maxlength="40" placeholder="Имя и, если не жалко, класс"></p>' +
      `<p><textarea name="text" rows="4" cols="60" maxlength="800"></textarea></p><button type="submit">Вписать</button> <span></span></form>${entries.join('')}`
    );
  }

  private renderSearch(query: string): string {
    const wanted = query.trim().toLowerCase();
    // Search must stay out of this list: every listed page is rendered below, even for an empty
    // query, so it would call itself without end. Home is left out too, and rendering it here
    // would count a visitor for each search.
    const searched: PageId[] = ['ardmarch', 'tactics', 'calvane', 'd20', 'studio'];
    // Places are added one by one because the map page holds the text of the chosen place alone;
    // the stories of the others would not be found.
    const all = [
      ...searched.map((id) => ({ path: `/${id}`, title: pages[id], text: plain(this.renderBody(id)) })),
      ...places.map(({ name, text }) => ({ path: '/ardmarch', title: name, text })),
    ];
    // Every text includes the empty string, so without this check an empty query would list
    // everything.
    const found = wanted ? all.filter(({ title, text }) => `${title} ${text}`.toLowerCase().includes(wanted)) : [];
    const rows = found.map(({ path, title, text }) => {
      // Starts 40 characters before the hit: one at 100 shows 60 to 190. If the words are found
      // only in the title, indexOf gives -1 and the excerpt starts at 0.
      const from = Math.max(0, text.toLowerCase().indexOf(wanted) - 40);
      return `<li>${link(path, title)}<br><small>...${escape(text.slice(from, from + 130))}...</small></li>`;
    });
    const none = wanted
      ? `<p>Проверка внимательности провалена: «${escape(query)}» не видно. Попробуйте «дракон» или «дверь».</p>`
      : '<p>Что ищете? Сокровища, выход, смысл?</p>';
    return (
      `<h2>Поиск</h2><form class="thornquill-search"><input name="q" size="30" maxlength="60" value="${escape(query)}"> <button type="submit">Искать</button></form>` +
      (rows.length > 0 ? `<ul>${rows.join('')}</ul>` : none)
    );
  }

  // ── What is kept ──

  bumpVisitorCounter(): string {
    // Runs at each drawing of the home page, so a redraw after a vote moves the number as well.
    const stored = localStorage.getItem(keys.hits) ?? '';
    const last = /^\d+$/.test(stored) ? Number(stored) : 0;
    // Nothing stored, anything but digits, or a number below the start gives 48291; a stored 48291
    // gives 48292. It is shown with at least six digits, as 048291.
    const visitor = last >= firstVisitor ? last + 1 : firstVisitor;
    writeText(keys.hits, String(visitor), { quietly: true });
    return String(visitor).padStart(6, '0');
  }

  /**
   * Only the id of the vote is stored; the counts are worked out each time. An option with 120
   * base votes shows 121 while it is chosen, and a change of mind moves that one vote instead of
   * adding another. Missing or zero base votes count as 100.
   */
  getPollState() {
    const { votedId } = readStored(keys.poll, { votedId: '' });
    const counts: Record<string, number> = {};
    for (const { id, baseVotes } of thornquillData.poll.options)
      counts[id] = (baseVotes || 100) + (id === votedId ? 1 : 0);
    return { poll: thornquillData.poll, counts, votedId: votedId || null };
  }

  getGuestbookEntries = () => [...this.book.written(), ...thornquillData.guestbookSeeds];

  // ── Tactics and cards ──

  getPresetTacticsForCompanion(id: string): { behavior: string; slots: readonly TacticSlot[] } {
    // An id that nobody has falls back to the first companion, so the caller always gets a
    // behaviour and a list.
    const companion = companions.find((each) => each.id === id) ?? companions[0];
    return { behavior: companion?.behavior ?? 'default', slots: companion?.slots ?? [] };
  }

  private chooseCompanion(id: string): void {
    // Tactics that the visitor taught go before the preset.
    const { behavior, slots } = ownValue(ownTactics(), id) ?? this.getPresetTacticsForCompanion(id);
    this.tacticsCompanionId = id;
    this.tacticsBehavior = behavior;
    // The handlers write straight into these slots. Without copies, choosing another condition
    // would change the preset itself, and forgetting the lessons could not bring it back.
    this.tacticsSlots = slots.map((slot) => ({ ...slot }));
    this.fight = [];
  }

  private keepTactics(): void {
    // The shown fight was fought with the old rows and would no longer match them.
    this.fight = [];
    teach(this.tacticsCompanionId, { behavior: this.tacticsBehavior, slots: this.tacticsSlots });
  }

  /** The card game of Orbalis 98, once that is on the machine; another opponent begins a new one. */
  ensureTwenticGame(): CardGame | null {
    const { Twentic, TWENTIC_OPP, RNG } = thornquillData.getOrbalis();
    // Without all three parts there is no game to deal, and renderCards falls back to its other
    // texts.
    if (!Twentic || !TWENTIC_OPP || !RNG) return null;
    const oppId = this.twenticOppId;
    // Called at each drawing of the cards, so a running match has to be kept as long as the
    // opponent is the same; otherwise every move would deal anew. With no match yet, the left side
    // is undefined and a new one begins.
    if (this.twenticGame?.oppId !== oppId) {
      // An unknown opponent plays with Lena's entry, but the match still gets the id asked for, so
      // the comparison above holds at the next drawing.
      const opp = TWENTIC_OPP[oppId] ?? TWENTIC_OPP.lena;
      // Keeps the low 16 bits of the clock, which gives a seed from 0 to 65535.
      const rng = new RNG(Date.now() & 0xffff);
      this.twenticGame = new Twentic({ rng, opp, oppId, wager: opp?.wager || 50, playerSide: sideDeck });
    }
    return this.twenticGame;
  }

  // ── The page ──

  navigate(path: string): void {
    // A full address is used unchanged; "/d20" and "d20" both become the base address followed by
    // "/d20".
    const address = path.startsWith('http') ? path : `${baseUrl}${path.startsWith('/') ? '' : '/'}${path}`;
    const browser = this.currentVoyant ?? window.appVoyant;
    if (browser && this.currentWin) browser.navigate(this.currentWin, address);
    else if (this.currentContainer) this.currentContainer.innerHTML = this.renderSite(address);
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.currentWin = shownIn ?? this.currentWin;
    this.currentContainer = container ?? this.currentContainer;
    this.currentVoyant = typeof browser === 'object' ? browser : window.appVoyant;
    // Taken once for this binding, so its handlers redraw the window they belong to even if the
    // current fields have since moved on to another one.
    const shown: Shown = { window: this.currentWin, container, browser: this.currentVoyant };
    const again = () => showAgain(this, shown);
    onSubmit(container, '.thornquill-poll', (form) => {
      const votedId = fieldText(form, '[name=vote]:checked');
      // The page is drawn again only when the vote was really written; pressing the button without
      // a choice does nothing.
      if (votedId && writeStored(keys.poll, { votedId })) again();
    });
    onSubmit(container, '.thornquill-search', (form) =>
      this.navigate(`/search?q=${encodeURIComponent(fieldText(form, '[name=q]') ?? '')}`),
    );
    onSubmit(container, '.thornquill-book', (form) => this.sign(form, again));
    onSubmit(container, '.thornquill-throw', (form) => {
      // Whatever is not a number becomes skill 0 and difficulty 10. A difficulty of 0 also turns
      // into 10, because 0 counts as missing here.
      this.throwText = throwDice(
        Number(fieldText(form, '[name=skill]')) || 0,
        Number(fieldText(form, '[name=against]')) || 10,
      );
      window.soundSys?.playClick();
      // The paragraph is filled in place, without a redraw, so the numbers typed into the form
      // stay. It is found as the one directly after the form, which renderDice has to keep that
      // way.
      const place = container.querySelector('.thornquill-throw + p');
      if (place) place.textContent = this.throwText;
    });
    onPress(container, '[data-choice]', ({ dataset }) => {
      window.soundSys?.playClick();
      // The die is thrown here and handed in, so the tale gets the result along with the number of
      // the choice.
      this.tale.choose(Number(dataset.choice), throwD20());
      again();
    });
    onPress(container, '[data-game]', ({ dataset }) => takeStoreRoad(dataset.game ?? ''));
    onPress(container, '[data-place]', ({ dataset }) => {
      this.placeId = dataset.place ?? this.placeId;
      again();
    });
    this.bindTactics(container, again);
    this.bindCards(container, again);
  }

  private bindCards(container: HTMLElement, again: () => void): void {
    onPress(container, '[data-sit]', async (button) => {
      button.textContent = 'Лена сдаёт…';
      await engines.appOrbalis98?.engine?.();
      // Loading takes time, and the visitor may have gone elsewhere meanwhile; a button no longer
      // on the page means there is nothing to redraw.
      if (button.isConnected) again();
    });
    onPress(container, '[data-move]', ({ dataset }) => {
      window.soundSys?.playClick();
      // Dropping the match is enough: the redraw calls ensureTwenticGame, which deals a new one.
      // Other moves go to the running match, with NaN for an index or sign that the button does
      // not carry.
      if (dataset.move === 'again') this.twenticGame = null;
      else this.twenticGame?.play?.({ do: dataset.move!, index: Number(dataset.index), sign: Number(dataset.sign) });
      again();
    });
    container.querySelector<HTMLSelectElement>('[data-table] select')?.addEventListener('change', (event) => {
      // The match now has another id than the one chosen here, so the redraw starts a new one.
      this.twenticOppId = (event.target as HTMLSelectElement).value;
      again();
    });
  }

  /** The abilities are called what the game calls them. */
  private askForNames(container: HTMLElement, again: () => void): void {
    const { appEmberlore98: game } = engines;
    // Goes on only if nobody has asked yet, the game can lend its engine and the tactics table is
    // on the page.
    if (this.hasAsked || !game?.engine || !container.querySelector('.thornquill-slots')) return;
    // Set before the engine answers, because the redraw that follows binds the page again and
    // would come back here. A failure clears it, so a later binding can try once more.
    this.hasAsked = true;
    game.engine().then(
      () => container.querySelector('.thornquill-slots') && again(),
      () => (this.hasAsked = false),
    );
  }

  private bindTactics(container: HTMLElement, again: () => void): void {
    this.askForNames(container, again);
    const onChange = (name: string, act: (value: string, slot: TacticSlot | undefined) => void) => {
      for (const select of container.querySelectorAll<HTMLSelectElement>(`main select[name=${name}]`))
        select.addEventListener('change', () => {
          // The behaviour and companion selects carry no slot number; that gives NaN as an index
          // and thus an undefined slot, which the slot handlers below check for.
          act(select.value, this.tacticsSlots[Number(select.dataset.slot)]);
          // Choosing a companion only loads tactics. Storing them at that moment would turn an
          // untouched preset into a lesson of its own, with a button to forget it.
          if (name !== 'companion') this.keepTactics();
          again();
        });
    };
    onChange('companion', (id) => this.chooseCompanion(id));
    onChange('behavior', (behavior) => (this.tacticsBehavior = behavior));
    onChange('condition', (condition, slot) => slot && (slot.condition = condition));
    onChange('action', (action, slot) => slot && (slot.action = action));
    onPress(container, '[data-add]', () => {
      // At the limit the press adds no row. A new row starts as "any" and "attack", and goes to
      // the end, where it is considered last.
      if (this.tacticsSlots.length < mostSlots) this.tacticsSlots.push({ condition: 'any', action: 'attack' });
      this.keepTactics();
      again();
    });
    onPress(container, '[data-drop]', ({ dataset }) => {
      this.tacticsSlots.splice(Number(dataset.drop), 1);
      this.keepTactics();
      again();
    });
    onPress(container, '[data-unteach]', () => {
      // Called without tactics, teach removes the lesson; choosing the same companion again then
      // loads the preset.
      if (teach(this.tacticsCompanionId)) this.chooseCompanion(this.tacticsCompanionId);
      again();
    });
    onPress(container, '[data-fight]', () => {
      const names = this.actionNames();
      // The story uses the same labels as the selects; an action without one appears under its id.
      this.fight = tryOut(this.tacticsSlots, this.tacticsBehavior, (action) => names[action] ?? action);
      again();
    });
  }

  private sign(form: HTMLFormElement, again: () => void): void {
    const text = fieldText(form, '[name=text]') ?? '';
    const place = form.querySelector('span');
    // Blank text goes no further: the visitor is asked for it and the book stays untouched.
    if (!text.trim()) {
      askFor(form, '[name=text]');
      return;
    }
    // Only an entry that was kept brings a redraw, which empties the form. On failure the page
    // stays, so the typed text is not lost, and the message appears beside the button.
    if (this.book.add({ name: fieldText(form, '[name=name]'), text }) === 'kept') {
      window.soundSys?.playDing();
      again();
    } else if (place) place.textContent = 'Чернила кончились: запись не сохранена.';
  }
}

/**
 * Math.random stays below 1, so the floor is 0 to 19 and the result 1 to 20.
 */
const throwD20 = () => 1 + Math.floor(Math.random() * 20);

function throwDice(skill: number, against: number): string {
  const thrown = throwD20();
  const sum = thrown + skill;
  const told = `Выпало ${thrown}, всего ${sum} против ${against}. `;
  // A 20 and a 1 are settled before the sum is compared: a 20 with skill 0 succeeds even against
  // 99.
  if (thrown === 20) return `${told}Двадцатка! Получилось так, что об этом сложат песню.`;
  if (thrown === 1) return `${told}Единица. Об этом тоже сложат песню.`;
  return (
    told +
    (succeeds(thrown, skill, against)
      ? 'Получилось. Сделайте вид, что так и задумано.'
      : 'Не получилось. Скажите, что проверяли пол.')
  );
}

/**
 * One object serves every window that shows the site, so the chosen place, the tactics and the
 * match are shared between them.
 */
export const thornquillSite = new ThornquillSite();
(window as unknown as { THORNQUILL_DATA: typeof thornquillData }).THORNQUILL_DATA = thornquillData;
