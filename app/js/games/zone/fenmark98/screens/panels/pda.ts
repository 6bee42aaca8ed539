/*
 * Shows the hero's PDA as HTML built from the current game state. open creates the screen and puts
 * one click listener on it; the buttons carry words such as "tab:news", which act carries out
 * before redrawing. A full draw replaces the page, canvas included, so the map has to get its
 * listeners again each time. Pulling, zooming and centring leave the markup alone and only repaint
 * the canvas. Since the drawing methods need the box and the sheet, open has to come before act or
 * key.
 */
import { escape } from '#lib/escape.ts';
import type { Faction } from '../../records.ts';
import { hostileToPlayer } from '../../rules/actors.ts';
import { ANOMALIES } from '../../rules/anomalies.ts';
import { away, dayOf, formatClock, formatMoney } from '../../rules/clock.ts';
import { ITEMS } from '../../rules/items.ts';
import { MUTANTS } from '../../rules/kinds.ts';
import { questList } from '../../rules/story.ts';
import type { UI } from '../../ui.ts';
import { type GlyphName, glyphUrl } from '../skin/glyphs.ts';
import { FILTERS, type Filter, MapSheet } from './map.ts';
import { senderLook } from './senders.ts';

export type Tab = 'map' | 'tasks' | 'news' | 'people' | 'book' | 'log';
/**
 * The order is also that of the digit keys, which key turns into positions in this list.
 */
const TABS: readonly (readonly [Tab, string, GlyphName])[] = [
  ['map', 'Карта', 'loc'],
  ['tasks', 'Задания', 'tasks'],
  ['news', 'Новости', 'news'],
  ['people', 'Люди', 'crowd'],
  ['book', 'Справочник', 'book'],
  ['log', 'Сводка', 'info'],
];
const FACTIONS: Readonly<Record<Faction, string>> = {
  loner: 'вольный',
  blightrun: 'блайтер',
  bandit: 'бандит',
  merc: 'наёмник',
  military: 'военный',
  monster: 'зверь',
  zombie: 'зомбированный',
};

/** The hero's pocket computer. It remembers which page was open, and what the map shows. */
export class Pda {
  private readonly ui: UI;
  private tab: Tab = 'map';
  /**
   * Which groups marksOf may add. Kept here and not in the page, so the choice outlives each
   * redraw.
   */
  readonly shows: Record<Filter, boolean> = { tasks: true, stashes: true, places: true, people: true, shelters: false };
  private sheet: MapSheet | undefined;
  private box: HTMLElement | undefined;
  /**
   * How many messages had arrived when the news page was last drawn; the badge counts those beyond
   * it.
   */
  private read = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /**
   * Read through the UI at each use, so no old game is held here. There must be a game while the
   * PDA is in use.
   */
  private get g() {
    return this.ui.game!;
  }

  open(tab = this.tab): void {
    this.tab = tab;
    // Made at the first opening and then kept, so the zoom is remembered. The painted map must
    // exist by then.
    this.sheet ??= new MapSheet(this.ui.mapImg!);
    // The centre is not remembered: each opening starts at the player.
    this.sheet.centre(this.g);
    this.box = this.ui.sheets.screen('pda', '', 'pda');
    // One listener on the box serves the buttons that later redraws write into it.
    this.box.addEventListener('click', (event) => {
      const button = event.target instanceof Element ? event.target.closest<HTMLElement>('[data-act]') : undefined;
      // "filter:people" becomes act('filter', 'people'); a word without a colon, such as "close",
      // leaves the value at its default.
      if (button) this.act(...(button.dataset.act!.split(':') as [string, string?]));
    });
    this.draw();
  }

  private act(word: string, value = ''): void {
    // Returns before the click sound and before any redraw, as the panel is going away.
    if (word === 'close') {
      this.ui.closePanel();
      return;
    }
    this.ui.sound('click');
    if (word === 'tab') this.tab = value as Tab;
    else if (word === 'filter') this.shows[value as Filter] = !this.shows[value as Filter];
    else if (word === 'zoom') this.sheet!.zoomBy(Number(value));
    else if (word === 'me') this.sheet!.centre(this.g);
    // These two only change the view, so repainting the canvas is enough. A tab or a filter also
    // changes its button, which needs new markup.
    if (word === 'zoom' || word === 'me') this.drawMap();
    else this.draw();
  }

  private draw(): void {
    const { g, ui, tab } = this;
    // Done before the count below, so opening the news clears its badge at once. With 12 messages
    // and 9 read, the other tabs show 3.
    if (tab === 'news') this.read = g.pda.length;
    const fresh = g.pda.length - this.read;
    const tabs = TABS.map(
      ([key, label, glyph]) =>
        `<button type="button" data-act="tab:${key}" class="${key === tab ? 'on' : ''}"><img src="${glyphUrl(glyph, 16, key === tab ? '#1c2414' : '#a8c890')}" alt=""><span>${label}</span>${key === 'news' && fresh > 0 ? `<b>${fresh}</b>` : ''}</button>`,
    ).join('');
    // Functions and not strings, so only the page that is open gets built.
    const pages: Record<Tab, () => string> = {
      map: () => this.pdaMapHTML(),
      tasks: () => this.tasksHTML(),
      news: () => this.pdaNewsHTML(),
      people: () => this.peopleHTML(),
      book: () => this.bookHTML(),
      log: () => this.logHTML(),
    };
    ui.sheets.rebuild(
      this.box!,
      `<nav class="tabs">${tabs}<span class="clock">${formatClock(g.time)}, день ${g.day()}</span><button type="button" data-act="close" class="off" aria-label="Закрыть">×</button></nav><div class="page ${tab}">${pages[tab]()}</div>`,
    );
    // Comes after the rebuild, because it needs the new canvas to be in the page.
    if (tab === 'map') this.holdMap();
  }

  // ── The map ──

  pdaMapHTML(): string {
    const filters = FILTERS.map(([key, label, glyph]) => {
      const isOn = this.shows[key];
      return `<button type="button" data-act="filter:${key}" class="${isOn ? 'on' : ''}"><img src="${glyphUrl(glyph, 14, isOn ? '#d8e8c0' : '#5a6a50')}" alt="">${label}</button>`;
    });
    return `<div class="filters">${filters.join('')}</div><div class="land"><canvas></canvas><div class="tip" hidden></div><div class="zoom"><button type="button" data-act="zoom:1" title="Приблизить">+</button><button type="button" data-act="zoom:-1" title="Отдалить">−</button><button type="button" data-act="me" title="К себе"><img src="${glyphUrl('loc', 14, '#d8e8c0')}" alt=""></button></div></div>`;
  }

  /**
   * Looked up at each use, since a rebuild puts a new canvas in place of the old one.
   */
  private get canvas(): HTMLCanvasElement {
    return this.box!.querySelector('canvas')!;
  }
  private ratio(): number {
    // Canvas pixels per CSS pixel, capped at 2 to limit the size of the canvas on very dense
    // screens.
    return Math.min(2, devicePixelRatio || 1);
  }

  private drawMap(): void {
    const { canvas } = this;
    const { clientWidth, clientHeight } = canvas.parentElement!;
    const ratio = this.ratio();
    // Takes its size from the parent: 400 CSS pixels at a ratio of 1.5 give 600. Setting the size
    // also clears the canvas and resets its pen, so it must come before the drawing. The minimum
    // of 1 covers a parent that has no size yet.
    Object.assign(canvas, { width: Math.max(1, clientWidth * ratio), height: Math.max(1, clientHeight * ratio) });
    this.sheet!.draw(canvas, this.g, this.shows, ratio);
  }

  /**
   * Attaches the pointer and wheel handling to the canvas just built, then paints it for the first
   * time. The listeners go away together with that canvas.
   */
  private holdMap(): void {
    const { canvas } = this;
    const tip = this.box!.querySelector<HTMLElement>('.tip')!;
    let held: { x: number; y: number } | undefined;
    canvas.addEventListener('pointerdown', (event) => {
      held = { x: event.clientX, y: event.clientY };
      // With the capture, a pull goes on when the pointer leaves the canvas.
      canvas.setPointerCapture(event.pointerId);
    });
    canvas.addEventListener('pointerup', () => (held = undefined));
    canvas.addEventListener('pointermove', ({ clientX, clientY }) => {
      const ratio = this.ratio();
      if (held) {
        // Pointer distances are in CSS pixels and the sheet works in canvas pixels, hence the
        // ratio.
        this.sheet!.pull(canvas, (clientX - held.x) * ratio, (clientY - held.y) * ratio);
        // Moved along at every event, so the next step counts from here and not from the start of
        // the pull.
        held = { x: clientX, y: clientY };
        this.drawMap();
      }
      const frame = canvas.getBoundingClientRect();
      const [x, y] = [clientX - frame.left, clientY - frame.top];
      // No tip while the map is being pulled.
      const text = held ? undefined : this.sheet!.under(canvas, x * ratio, y * ratio, ratio);
      tip.hidden = !text;
      if (!text) return;
      tip.textContent = text;
      // In the right half the tip hangs to the left of the pointer, anchored by its right edge, so
      // it does not run out of the frame. The side not in use is set to an empty value, or the
      // former one would still hold.
      const isRight = x > frame.width / 2;
      Object.assign(tip.style, {
        left: isRight ? '' : `${x + 14}px`,
        right: isRight ? `${frame.width - x + 10}px` : '',
        top: `${Math.min(y + 8, frame.height - 60)}px`,
      });
    });
    canvas.addEventListener('pointerleave', () => (tip.hidden = true));
    canvas.addEventListener('wheel', (event) => {
      // Keeps the wheel from scrolling the page behind the map.
      event.preventDefault();
      // One step per event, however far the wheel turned; the sheet keeps the zoom between 0 and
      // 8.
      this.sheet!.zoomBy(event.deltaY < 0 ? 1 : -1);
      this.drawMap();
    });
    this.drawMap();
  }

  // ── The other pages ──

  private tasksHTML(): string {
    const { g } = this;
    const rows = questList(g);
    if (!rows.length) return '<p class="hint">Заданий нет. Люди у костров знают, кому нужна помощь.</p>';
    const signs = { active: '', done: 'выполнено', failed: 'не вышло' } as const;
    return rows
      .map(({ title, main, state, objectives }) => {
        const steps = objectives.map(({ text, done, x, y }) => {
          // The distance in a straight line, given only for open steps that have a position.
          const far =
            !done && x !== undefined && y !== undefined
              ? ` <small>${Math.round(Math.hypot(x - g.player.x, y - g.player.y))} м</small>`
              : '';
          return `<li class="${done ? 'done' : ''}">${escape(text)}${far}</li>`;
        });
        return `<article class="${state} ${main ? 'main' : ''}"><h3>${escape(title)}<small>${signs[state]}</small></h3>${steps.length ? `<ul>${steps.join('')}</ul>` : ''}</article>`;
      })
      .join('');
  }

  /**
   * Senders and people without a look get a plain glyph in the same frame, so the rows line up.
   */
  faceImg(look: string | undefined, fallback: GlyphName): string {
    return look
      ? this.ui.cells.faceHTML(look)
      : `<span class="face"><img class="sign" src="${glyphUrl(fallback, 28, '#9fd08a')}" alt=""></span>`;
  }

  pdaNewsHTML(): string {
    const { pda } = this.g;
    if (!pda.length) return '<p class="hint">Сообщений нет.</p>';
    // toReversed returns a copy, so the game's own message list keeps its order while the page
    // shows the last entry first.
    return pda
      .toReversed()
      .map(
        ({ from, t, text, important }) =>
          `<article class="${important ? 'imp' : ''}">${this.faceImg(senderLook(from), from === 'Центр' ? 'info' : 'pda')}<div><header><b>${escape(from)}</b><small>${formatClock(t)}, день ${dayOf(t)}</small></header><p>${escape(text)}</p></div></article>`,
      )
      .join('');
  }

  /** Whoever lives where he has been, the nearest first. */
  private peopleHTML(): string {
    const { g } = this;
    const { player, world, places } = g;
    const visited = Object.values(world.places).filter(({ id }) => places.has(id));
    // Judged by where a person lives, not by where he is now, so someone known stays in the list
    // while travelling. filter makes a new array, so the sort does not disturb the game's actors.
    // The dead come last, whatever their distance.
    const known = g.actors
      .filter((actor) => actor.person !== null && visited.some((place) => away(place, actor.home) < place.r + 15))
      .sort((a, b) => Number(a.dead) - Number(b.dead) || away(a, player) - away(b, player));
    if (!known.length) return '<p class="hint">Пока никого. Люди ниже по берегу.</p>';
    return known
      .map((actor) => {
        // Here the present position counts. Nobody's place within its radius plus 20 means he is
        // on the way somewhere.
        const place = visited.find((one) => away(one, actor) < one.r + 20);
        const isFoe = hostileToPlayer(g, actor);
        const where = actor.dead ? 'погиб' : `${place?.name ?? 'в пути'}, ${Math.round(away(actor, player))} м`;
        return `<article class="${actor.dead ? 'dead' : isFoe ? 'foe' : ''}">${this.faceImg(actor.look, 'people')}<div><b>${escape(actor.name)}</b><small>${FACTIONS[actor.faction]}</small><span>${escape(where)}</span></div></article>`;
      })
      .join('');
  }

  private bookHTML(): string {
    const { encyclopedia } = this.g;
    // Each id becomes one entry or none, so an id whose kind or key is not recognised simply drops
    // out. The fourth field is finished markup and goes in unescaped, unlike the name and the
    // text.
    const entries = [...encyclopedia].flatMap((id): [string, string, string, string][] => {
      // Only the first underscore separates the kind, because a key may contain more of them:
      // "mut_a_b" gives the kind "mut" and the key "a_b".
      const [kind, ...rest] = id.split('_') as [string, ...string[]];
      const key = rest.join('_');
      if (kind === 'anom' && key in ANOMALIES) {
        const { name, about } = ANOMALIES[key as keyof typeof ANOMALIES];
        return [
          [
            'Аномалия',
            name,
            about,
            `<span class="face"><img class="sign" src="${glyphUrl('warn', 28, '#e8905a')}" alt=""></span>`,
          ],
        ];
      }
      if (kind === 'art' && key in ITEMS)
        return [
          [
            'Артефакт',
            ITEMS[key]!.name,
            ITEMS[key]!.desc,
            `<span class="face is-box">${this.ui.cells.iconHTML(key)}</span>`,
          ],
        ];
      if (kind === 'mut' && key in MUTANTS) {
        const { name, about } = MUTANTS[key as keyof typeof MUTANTS];
        return [['Зверь', name, about, this.ui.cells.faceHTML(key)]];
      }
      return [];
    });
    if (!entries.length) return '<p class="hint">Пусто. Записи появятся, когда увидите сами.</p>';
    return entries
      .map(
        ([kind, name, about, face]) =>
          `<article>${face}<div><header><b>${escape(name)}</b><small>${kind}</small></header><p>${escape(about)}</p></div></article>`,
      )
      .join('');
  }

  private logHTML(): string {
    const { g } = this;
    const { stats, places, world, relations, rep } = g;
    // Nameless places are left out here and in the number found below, so the two can be compared.
    const all = Object.values(world.places).filter(({ name }) => name).length;
    const rows: [string, string][] = [
      ['Сложность', g.diff.name],
      ['Дней на болоте', `${g.day()}`],
      ['Пройдено', `${(stats.walked / 1000).toFixed(1).replace('.', ',')} км`],
      ['Мест найдено', `${[...places].filter((id) => world.places[id]?.name).length} из ${all}`],
      ['Тайников открыто', `${stats.stashes} из ${g.stashes.length}`],
      ['Артефактов поднято', `${stats.artifacts}`],
      ['Болтов брошено', `${stats.bolts}`],
      ['Зверей убито', `${stats.mutants}`],
      ['Людей убито', `${stats.kills}`],
      ['Выбросов пережито', `${stats.emissions}`],
      ['Выручено', formatMoney(stats.money)],
      ['Доброе имя', `${rep}`],
    ];
    // The limits are −50, 0 and 40: −50 itself is already the worst word, −49 the second, 0 to 39
    // the third, and 40 the best.
    const word = (value: number) =>
      value <= -50 ? 'стреляют' : value < 0 ? 'косятся' : value < 40 ? 'терпят' : 'рады';
    // A side without a recorded relation counts as 0, which is neutral.
    const sides = (['loner', 'blightrun', 'military', 'merc', 'bandit'] as const).map((side) => [
      { loner: 'Вольные', blightrun: 'Блайтеры', military: 'Военные', merc: 'Наёмники', bandit: 'Бандиты' }[side],
      word(relations[side] ?? 0),
    ]);
    const list = (pairs: readonly (readonly string[])[]) =>
      pairs.map(([name, value]) => `<dt>${name}</dt><dd>${escape(value)}</dd>`).join('');
    return `<dl>${list(rows)}</dl><h3>Как вас встречают</h3><dl>${list(sides as string[][])}</dl>`;
  }

  key(code: string): boolean {
    // The range has to match the number of tabs, as the digit is used as a position: Digit3 opens
    // TABS[2], the news.
    const digit = /^Digit([1-6])$/.exec(code)?.[1];
    if (digit) this.act('tab', TABS[Number(digit) - 1]![0]);
    // Tells the caller whether the key was used here, so that other keys can be handled elsewhere.
    return digit !== undefined;
  }
}
