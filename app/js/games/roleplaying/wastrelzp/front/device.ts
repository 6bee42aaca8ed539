/*
 * Draws the wrist computer: a frame of tabs, and under it one page at a time. Each page turns game
 * state into rows and hands them to pioList, which shows the list with its detail pane and returns
 * what the keys may do with the chosen row. The frame keeps those handlers for as long as the page
 * is shown and passes the drop key on to them. The chosen row of each page and the last page shown
 * are kept at module level, so they outlast a closed device. After a change the page is drawn anew
 * from the game, not patched.
 */
import { make } from '#lib/make.ts';
import { clock, esc } from '../rules/core.ts';
import { standing } from '../rules/factions.ts';
import { dropItem, useItem } from '../rules/objects.ts';
import { canFastTravel, fastTravel, type JournalEntry, questList, questMarkers, trackQuest } from '../rules/quests.ts';
import type { Entry, ItemDef } from '../rules/records.ts';
import { RADIO_STATIONS } from '../sound/stations.ts';
import { NOTES } from '../story/notes.ts';
import { item, itemValue } from '../tables/items.ts';
import { FACTIONS } from '../tables/kinds.ts';
import { COMPANION_PERKS, perkDef, SKILLS, STATS, TRAITS } from '../tables/person.ts';
import type { UI } from '../ui.ts';
import { openLevelUp } from './chargen.ts';
import { iconOf } from './icons.ts';
import { paintMap } from './map.ts';
import type { OpenPage } from './pages.ts';

interface Row {
  /**
   * Goes into innerHTML as it is, so a page has to put names through esc first.
   */
  html: string;
  num?: number | string;
  dim?: boolean;
  eq?: boolean;
  icon?: string;
}
interface State {
  sel: number;
}
interface Handlers<Kind> {
  enter?(row: Kind): void;
  drop?(row: Kind): void;
}
type Draw = () => void;
/**
 * A page fills content, keeps its place in state, and calls draw when it has changed something the
 * list shows.
 */
type Page = (ui: UI, content: HTMLElement, state: State, draw: Draw) => Handlers<Row> | undefined;

/**
 * Both helpers escape their text, so they must be given plain text: markup would show up as
 * characters, and text already escaped would be escaped twice.
 */
const dim = (text: string): string => `<p class="dim">${esc(text)}</p>`;
const head = (text: string): string => `<h3>${esc(text)}</h3>`;

/** A list, and beside it what is to be known of the chosen row. */
export function pioList<Kind extends Row>(
  content: HTMLElement,
  state: State,
  rows: readonly Kind[],
  detail: (row: Kind) => string,
  handlers: Handlers<Kind> = {},
  draw?: Draw,
): Handlers<Row> {
  // The list may have shrunk since the last drawing. With row 4 chosen and only four rows left,
  // the choice moves to 3; an empty list gives 0.
  state.sel = Math.min(Math.max(0, state.sel), Math.max(0, rows.length - 1));
  const list = make('div', 'zp-list');
  const pane = make('div', 'zp-detail');
  const show = () => {
    pane.innerHTML = rows[state.sel] ? detail(rows[state.sel]!) : '<p class="dim">Пусто. Так тоже живут.</p>';
    for (const [at, one] of [...list.children].entries()) one.classList.toggle('is-lit', at === state.sel);
  };
  for (const [at, row] of rows.entries()) {
    const one = make('button', `zp-item${row.dim ? ' is-dim' : ''}${row.eq ? ' is-on' : ''}`);
    one.type = 'button';
    one.innerHTML = `<span>${row.html}</span>${row.num === undefined ? '' : `<b>${row.num}</b>`}`;
    if (row.icon) one.prepend(iconOf(row.icon));
    // Focus is what chooses a row. Keyboard, pointer and script all come through here, so
    // state.sel, the lit row and the pane stay in step.
    one.addEventListener('focus', () => {
      state.sel = at;
      show();
    });
    // A click already uses it: whoever only wants to read about it points at it.
    one.addEventListener('pointermove', () => document.activeElement === one || one.focus({ preventScroll: true }));
    // The row is set here too, since not every browser focuses a button when it is clicked. Enter
    // on a focused button also arrives as a click, which is why no separate key handling is
    // needed.
    one.addEventListener('click', () => {
      state.sel = at;
      handlers.enter?.(row);
      draw?.();
    });
    list.append(one);
  }
  // The old list goes away together with the focused button, so the chosen row has to be focused
  // again, and only once it is in the document.
  content.replaceChildren(list, pane);
  show();
  (list.children[state.sel] as HTMLElement | undefined)?.focus({ preventScroll: false });
  // The argument is ignored: the row is looked up by state.sel at the moment of the call. On an
  // empty list nothing happens.
  return { drop: () => rows[state.sel] && handlers.drop?.(rows[state.sel]!) };
}

const pio_gto: Page = (ui, content, state) => {
  const { sheet, hp, hpMax, rads, name } = ui.game!.player;
  const rows = STATS.map((s) => ({ html: esc(s.name), num: sheet.stat(s.id), s }));
  return pioList(content, state, rows, ({ s }) => {
    // The base value is mentioned only where it differs from the present one. A stat missing from
    // the sheet counts as 5.
    const [now, base] = [sheet.stat(s.id), sheet.stats[s.id] ?? 5];
    const own = now === base ? '' : dim(`Базовое значение: ${base}`);
    const sums = [
      `${name}, уровень ${sheet.level}`,
      `Здоровье ${Math.round(hp)} из ${hpMax}`,
      `Доза ${Math.round(rads)}`,
      `Опыт ${sheet.xp}`,
    ];
    // Only factions that keep a reputation are listed.
    const known = FACTIONS.filter(({ hasRep }) => hasRep).map(
      ({ id, short }) => `${short}: ${standing(ui.game!, id).name}`,
    );
    return `${head(`${s.name} ${now}`)}<p>${esc(s.desc)}</p>${own}${dim(sums.join('. '))}${dim(known.join('. '))}`;
  });
};
const pio_skills: Page = (ui, content, state) => {
  const { sheet } = ui.game!.player;
  const rows = SKILLS.map((s) => ({
    html: `${esc(s.name)}${sheet.tags.includes(s.id) ? ' <i>●</i>' : ''}`,
    num: sheet.skill(s.id),
    s,
  }));
  return pioList(content, state, rows, ({ s }) => {
    const stat = STATS.find(({ id }) => id === s.stat)?.name ?? '';
    return `${head(`${s.name} ${sheet.skill(s.id)}`)}<p>${esc(s.desc)}</p>${dim(`Зависит от: ${stat}${sheet.tags.includes(s.id) ? '. Отмеченный навык (+15).' : ''}`)}`;
  });
};
const pio_perks: Page = (ui, content, state) => {
  const { sheet } = ui.game!.player;
  const rows = [
    ...sheet.traits.flatMap((id) => {
      // A trait that is not in the table is left out of the list, while an unknown perk below is
      // still shown under its bare id.
      const d = TRAITS.find((one) => one.id === id);
      return d ? [{ html: `${esc(d.name)} <i>(черта)</i>`, d }] : [];
    }),
    ...Object.entries(sheet.perks).map(([id, rank]) => {
      const d = perkDef(id) ?? COMPANION_PERKS.find((one) => one.id === id) ?? { name: id, desc: '' };
      return { html: `${esc(d.name)}${rank > 1 ? ` ${rank}` : ''}`, d };
    }),
  ];
  return pioList(content, state, rows, ({ d }) => `${head(d.name)}<p>${esc(d.desc)}</p>`);
};
const pio_quests: Page = (ui, content, state, draw) => {
  const game = ui.game!;
  const rows = questList(game).map((q: JournalEntry) => ({
    html: `${esc(q.title)}${q.tracked ? ' <i>◄</i>' : ''}`,
    dim: q.done,
    q,
  }));
  return pioList(
    content,
    state,
    rows,
    ({ q }) =>
      `${head(q.title)}${q.objectives.map(({ text, done }) => `<p${done ? ' class="dim"' : ''}>${done ? '☑' : '☐'} ${esc(text)}</p>`).join('')}${dim(q.desc)}${q.done ? '' : dim('Enter — отслеживать на компасе')}`,
    { enter: ({ q }) => trackQuest(game, q.id) },
    draw,
  );
};
const pio_notes: Page = (ui, content, state) => {
  // An id without a text in NOTES gives no row.
  const rows = ui.game!.notes.flatMap((id) => (NOTES[id] ? [{ html: esc(NOTES[id].title), d: NOTES[id] }] : []));
  // Escaping has to come first: done after the replacement, it would turn the line breaks into
  // visible text.
  return pioList(content, state, rows, ({ d }) => `${head(d.title)}<p>${esc(d.text).replaceAll('\n', '<br>')}</p>`);
};
const pio_radio: Page = (ui, content, state, draw) => {
  // The last row carries no station, and the same enter handler then switches the radio off by
  // passing undefined.
  const rows = [
    ...RADIO_STATIONS.map((x) => ({ html: esc(x.name), eq: ui.audio.station === x.id, x, off: false as const })),
    { html: 'Выключить', off: true as const, x: undefined },
  ];
  return pioList(
    content,
    state,
    rows,
    ({ x }) => (x ? `${head(x.name)}<p>${esc(x.desc)}</p>` : '<p>Радио выключено.</p>'),
    {
      // The choice is written to the game's flags as well as to the audio, so the two agree.
      enter: ({ x }) => {
        ui.audio.setStation(x?.id);
        ui.game!.flags.radio = x?.id;
      },
    },
    draw,
  );
};

/**
 * A fact that is missing or zero turns false and is filtered out. Condition is compared with
 * undefined instead, so a thing worn down to nothing still reads 0%.
 */
const words = (def: ItemDef, { cond, n }: Entry): string => {
  const facts = [
    def.dmg && `урон ${def.dmg}${def.pellets ? ` × ${def.pellets}` : ''}`,
    def.rof && def.cat === 'weapon' && `темп ${def.rof}`,
    def.ammo && `патрон: ${item(def.ammo)?.name}`,
    def.dt && `защита ${def.dt}`,
    def.rr && `от радиации ${def.rr}%`,
    def.heal && `лечит ${def.heal}`,
    def.cleanse && `выводит ${def.cleanse}`,
    cond !== undefined && `состояние ${Math.round(cond * 100)}%`,
    `вес ${Math.round(def.weight * n * 10) / 10}`,
    `цена ${Math.round(itemValue(def.id, cond ?? 1))}`,
  ];
  return facts.filter(Boolean).join(', ');
};
/**
 * Sets the order of the bag. A category missing here gets index -1 and would sort ahead of
 * weapons.
 */
const order = ['weapon', 'apparel', 'aid', 'ammo', 'book', 'misc', 'money'];
const pio_items: Page = (ui, content, state, draw) => {
  const game = ui.game!;
  const { player } = game;
  const rows = player.inv
    .flatMap((entry) => {
      // Entries that the item table does not know are not shown. The equipped mark compares the
      // entry itself, not its id, so of two equal rifles only the one in hand is marked.
      const def = item(entry.id);
      return def
        ? [
            {
              html: `${esc(def.name)}${entry.n > 1 ? ` × ${entry.n}` : ''}`,
              eq: Object.values(player.equip).includes(entry),
              icon: def.id,
              entry,
              def,
            },
          ]
        : [];
    })
    .sort((a, b) => order.indexOf(a.def.cat) - order.indexOf(b.def.cat) || a.def.name.localeCompare(b.def.name, 'ru'));
  return pioList(
    content,
    state,
    rows,
    ({ def, entry }) =>
      `${head(def.name)}<p>${esc(def.about)}</p>${dim(words(def, entry))}${dim(`Enter: ${def.cat === 'weapon' || def.slot ? 'надеть или снять' : 'использовать'}. X: выбросить. Всего ${Math.round(player.weight(game.hardcore))} из ${player.sheet.carry} кг.`)}`,
    {
      // A text returned by useItem is the reason to show; without one the click is heard.
      enter: ({ entry }) => {
        const why = useItem(game, entry);
        if (why) game.msg(why);
        else ui.audio.uiSound('click');
      },
      // pioList redraws only after enter, so dropping has to ask for it itself, or the thing would
      // stay in the list.
      drop: ({ entry }) => {
        dropItem(game, entry);
        draw();
      },
    },
    draw,
  );
};
const pio_map: Page = (ui, content, state, draw) => {
  const game = ui.game!;
  const rows = game.locations.filter(({ found }) => found).map((place) => ({ html: esc(place.name), place }));
  const handlers = pioList(
    content,
    state,
    rows,
    ({ place }) =>
      `${head(place.name)}${dim(canFastTravel(game) ?? 'Enter — идти туда. Дорога займёт время.')}<canvas width="520" height="400"></canvas>`,
    {
      // When the journey is refused the device stays open on the same row. Otherwise all pages
      // close before the view is turned ahead.
      enter: ({ place }) => {
        if (!fastTravel(game, place.id)) return;
        ui.pages.closeAll();
        ui.eyes.lookAhead();
      },
    },
    undefined,
  );
  // On an empty list there is no canvas, and nothing is painted.
  const paint = () => {
    const canvas = content.querySelector('canvas');
    if (canvas) paintMap(canvas, game, questMarkers(game, game.ext), rows[state.sel]?.place);
  };
  // Choosing another row rebuilds the pane and with it the canvas, which starts blank. The row's
  // focus handler has run by the time focusin arrives here, so the new canvas is already in place.
  content.addEventListener('focusin', paint);
  // The first row was focused inside pioList, before this listener existed, so the first map is
  // painted by hand.
  paint();
  void draw;
  return handlers;
};

/**
 * The order is that of the tabs and of the steps by Q and E. The ids are also what openDevice,
 * direct and states go by, so renaming one means changing it there too.
 */
const pages: readonly (readonly [id: string, name: string, page: Page])[] = [
  ['gto', 'ГТО', pio_gto],
  ['skills', 'Навыки', pio_skills],
  ['perks', 'Перки', pio_perks],
  ['items', 'Вещи', pio_items],
  ['quests', 'Дела', pio_quests],
  ['map', 'Карта', pio_map],
  ['notes', 'Записки', pio_notes],
  ['radio', 'Радио', pio_radio],
];
/**
 * One state per page id, made at its first drawing and reused at every later opening.
 */
const states = new Map<string, State>();
let lastPage = 'items';

/** Pages with a key of their own, which also puts them away. */
const direct = [
  ['bag', 'items'],
  ['map', 'map'],
  ['deeds', 'quests'],
] as const;

/** The computer on the wrist. */
export function openDevice(ui: UI, wanted = lastPage, asksLater = false): void {
  const game = ui.game!;
  const { sheet } = game.player;
  // Unspent points come first. The level-up page gets a way back here with asksLater set, so the
  // device then opens even if some points remain, instead of asking again without end.
  if (!asksLater && (sheet.pendingSkill > 0 || sheet.pendingPerk > 0)) {
    openLevelUp(ui, () => openDevice(ui, wanted, true));
    return;
  }
  const el = ui.pages.make(
    'zp-device',
    '<nav></nav><main></main><footer><span></span><button type="button" class="zp-btn" tabindex="-1">Закрыть (Tab)</button></footer>',
  );
  const content = el.querySelector('main')!;
  // An unknown page name gives -1 from findIndex and so opens the first page.
  let at = Math.max(
    0,
    pages.findIndex(([id]) => id === wanted),
  );
  let handlers: Handlers<Row> | undefined;
  el.tabIndex = -1;
  const panel: OpenPage = {
    el,
    key(code) {
      const { keys } = ui.input;
      const asked = direct.find(([action]) => keys[action].includes(code));
      // Steps are tested before the bound keys, so Q, E and the arrows turn pages whatever else
      // they are bound to.
      const step = { KeyQ: -1, ArrowLeft: -1, KeyE: 1, ArrowRight: 1, PadLeft: -1, PadRight: 1 }[code];
      if (step) turn(at + step);
      else if (keys.device.includes(code) || code === 'Tab') ui.pages.close(panel);
      else if (asked) {
        // A page's own key closes the device when that page is already shown, and otherwise goes
        // to it.
        const page = pages.findIndex(([id]) => id === asked[1]);
        if (page === at) ui.pages.close(panel);
        else turn(page);
      } else if (code === 'KeyX' || code === 'Pad2') handlers?.drop?.(undefined as never);
      else return false;
      return true;
    },
  };
  el.querySelector('footer button')!.addEventListener('click', () => ui.pages.close(panel));
  // Rebuilds the tabs, the page and the footer together. It is also handed to the page, so that a
  // handler can ask for the same full redraw.
  const draw = () => {
    const [id, , page] = pages[at]!;
    // The next opening without a wanted page starts here.
    lastPage = id;
    if (!states.has(id)) states.set(id, { sel: 0 });
    el.querySelector('nav')!.replaceChildren(
      ...pages.map(([one, name], index) => {
        const tab = make('button', one === id ? 'is-on' : '', name);
        tab.type = 'button';
        tab.tabIndex = -1;
        tab.addEventListener('mousedown', (event) => event.preventDefault());
        tab.addEventListener('click', () => turn(index));
        return tab;
      }),
    );
    // Replaces the handlers of the page before, so the drop key cannot reach a list that is gone.
    handlers = page(ui, content, states.get(id)!, draw);
    // A page without anything to choose still hears keys.
    if (!el.contains(document.activeElement)) el.focus({ preventScroll: true });
    // A day is 1440 units of game time and counting starts from one: a time of 1500 falls on day
    // 2.
    el.querySelector('footer span')!.textContent =
      `«Пионер». ${clock(game.time)}, день ${Math.floor(game.time / 1440) + 1}. Талоны: ${game.player.count('talon')}. Q, E: страницы`;
  };
  const turn = (to: number) => {
    // Adding the length first keeps a step back from the first page out of the negatives: (-1 + 8)
    // % 8 = 7.
    at = (to + pages.length) % pages.length;
    ui.audio.uiSound('click');
    draw();
  };
  // The panel is opened before it is drawn, because drawing sets focus and that takes hold only in
  // an element that is in the document.
  ui.pages.open(panel);
  draw();
}
