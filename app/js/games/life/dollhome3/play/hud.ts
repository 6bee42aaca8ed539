/*
 * Builds and keeps up to date the panels around the town: clock, speeds, money, family, queue,
 * offered wishes, notes and a side pane with tabs. Hud.show makes the elements once and holds them
 * in parts; from then on refresh compares a short text of the current state with the one kept in
 * parts.shown and rebuilds a piece only when they differ or a full refresh is asked for. tick
 * calls refresh at intervals, and clicks call it at once. The functions above the class each turn
 * a sim into the contents of one pane and hold no state, so what they draw lasts until the next
 * rebuild.
 */
import { bySex } from '#lib/by-sex.ts';
import { make } from '#lib/make.ts';
import { clamp } from '#lib/numbers.ts';
import { ACTS } from '../rules/action.ts';
import { ageIdx, DAY, dowOf, fmtClock, fmtHour, fmtMoney } from '../rules/core.ts';
import type { Note } from '../rules/game.ts';
import { type MenuEntry, zodiacOf } from '../rules/people.ts';
import { type Item, NEEDS, type Sim, xpFor } from '../rules/sim.ts';
import { buyReward, ltwProgress, wishName } from '../rules/wishes.ts';
import { jobDef, jobLevel, jobTitle, nextLevelDef, sell, worthOf } from '../rules/work.ts';
import { MOODS } from '../tables/moods.ts';
import { RECIPES, SKILL_CHALLENGES, SKILLS } from '../tables/skills.ts';
import { AGE_INFO, MUSIC_NAMES, TRAITS } from '../tables/traits.ts';
import { LTW, OPPORTUNITIES, REWARDS, WISHES } from '../tables/wishes.ts';
import type { UI } from '../ui.ts';
import { iconSVG } from '../view/icons.ts';
import { placeExtra, startPlacing } from './buy.ts';
import { face } from './face.ts';
import { setSpeed } from './hand.ts';
import { itemLook } from './item-look.ts';
import { pursue } from './map.ts';
import { pause } from './menus.ts';

interface Parts {
  el: HTMLElement;
  core: HTMLElement;
  clock: HTMLElement;
  weather: HTMLElement;
  speeds: HTMLButtonElement[];
  modes: Record<string, HTMLButtonElement>;
  money: HTMLElement;
  floor: HTMLElement;
  walls: HTMLButtonElement;
  family: HTMLElement;
  queue: HTMLElement;
  pane: HTMLElement;
  tabs: HTMLElement;
  offers: HTMLElement;
  notes: HTMLElement;
  tab: string;
  /** What each part shows at the moment, so that nothing is built twice. */
  shown: Record<string, string>;
  /** When it was last brought up to date. */
  seenAt: number;
}

/**
 * A button for the mouse: tabIndex -1 keeps it out of the Tab order, and the tip doubles as its
 * label for screen readers.
 */
const iconButton = (ui: UI, icon: string, tip: string, act: () => void, size = 16): HTMLButtonElement => {
  const button = make('button', 'dhm3-icon');
  button.innerHTML = iconSVG(icon, size);
  button.ariaLabel = tip;
  button.tabIndex = -1;
  ui.tips.on(button, tip);
  // The act runs before the question about dialogs, because it may be what opens one. If none is
  // open, the focus goes back to the frame, or the town's keys would stay with the button.
  button.onclick = () => {
    ui.audio.ui('click');
    act();
    if (!ui.dialogs.isOpen) ui.frame.focus();
  };
  return button;
};

/**
 * Each key must also be in panes and in the table inside Hud.signature. A tab missing from either
 * throws as soon as it is opened.
 */
const tabs: readonly (readonly [key: string, icon: string, name: string])[] = [
  ['needs', 'm_heart', 'Как себя чувствует'],
  ['people', 'm_talk', 'Кого знает'],
  ['skills', 'm_book', 'Что умеет'],
  ['job', 'm_briefcase', 'Где пропадает днём'],
  ['wishes', 'm_star', 'О чём мечтает'],
  ['things', 'm_box', 'Что в карманах'],
  ['traits', 'm_mask', 'Что за человек'],
];

/**
 * Bounds belong to the lower step: 55 is still the second colour, 56 the first. The family row
 * compares this colour and not the number, so it is rebuilt only when a bound is crossed.
 */
const moodColour = (mood: number): string =>
  mood > 55 ? '#5ad83a' : mood > 20 ? '#a8d83a' : mood > -10 ? '#e8d03a' : mood > -40 ? '#e8923a' : '#d84a3a';

/**
 * Takes a share from 0 to 1 and cuts off what lies outside, so 1.2 is drawn as a full bar.
 */
const bar = (share: number, colour: string, name = ''): HTMLElement => {
  const inner = make('i');
  Object.assign(inner.style, { width: `${Math.round(100 * clamp(share, 0, 1))}%`, background: colour });
  return make('span', `dhm3-bar ${name}`, inner);
};

/**
 * The icon goes in first: setting innerHTML after append would wipe out what was added. Strings in
 * more are added as plain text, not as markup.
 */
const withIcon = (icon: string, ...more: (Node | string)[]): HTMLElement => {
  const row = make('div', 'dhm3-line');
  row.innerHTML = iconSVG(icon, 14);
  row.append(...more);
  return row;
};

/**
 * What one tab shows for a sim. Strings are allowed because replaceChildren turns them into text
 * nodes.
 */
type Pane = (ui: UI, sim: Sim) => (Node | string)[];

function needs(ui: UI, sim: Sim): Node[] {
  const bars = NEEDS.map(({ key, label, icon }) => {
    // Drawn on a scale from -100 to 100: a value of -50 fills (-50 + 100) / 200, a quarter of the
    // bar. Only below -50 does it turn red and count as low.
    const value = sim.needs[key];
    const row = withIcon(
      icon,
      make('span', 'dhm3-name', label),
      bar((value + 100) / 200, value < -50 ? '#e0543a' : value < 0 ? '#e8b83a' : '#58c83a'),
    );
    row.classList.toggle('is-low', value < -50);
    return row;
  });
  const moods = sim.moods.map(({ k, until }) => {
    // The cast admits that a mood's key may be missing from the table; such a mood gets an empty
    // cell instead of an error.
    const def = (MOODS as Record<string, (typeof MOODS)['full'] | undefined>)[k];
    const cell = make('span', `dhm3-mood ${def && def.v < 0 ? 'is-bad' : ''}`);
    if (!def) return cell;
    cell.innerHTML = iconSVG(def.icon, 18);
    cell.append(make('small', '', def.v > 0 ? `+${def.v}` : String(def.v)));
    // A function, so that the time left is counted when the tip is asked for. Up to 90 it is told
    // in minutes, at least 1; above that in hours, so 150 reads as 3. From a million on no time is
    // told.
    ui.tips.on(cell, () => {
      const left = until - ui.game.t;
      return `${def.name}\n${def.desc}${left < 1e6 ? `\nЕщё ${left > 90 ? `${Math.round(left / 60)} ч` : `${Math.max(1, Math.round(left))} мин`}` : ''}`;
    });
    return cell;
  });
  return [make('div', 'dhm3-needs', ...bars), make('div', 'dhm3-moods', ...moods)];
}

function people(ui: UI, sim: Sim): Node[] {
  const { game } = ui;
  // flatMap filters and keeps the bond in one go. The sim itself, anyone with svc set and those
  // not yet met are left out; the best liked come first.
  const known = [...game.dollhome.values()]
    .flatMap((other) => {
      const rel = other === sim || other.svc ? null : game.bonds.peek(sim, other);
      return rel?.met ? [{ other, rel }] : [];
    })
    .sort((a, b) => b.rel.v - a.rel.v);
  if (known.length === 0) return [make('p', '', 'Никого. Но за шторой кто-то стоит.')];
  return [
    make(
      'div',
      'dhm3-people',
      ...known.map(({ other, rel }) => {
        const cell = make('button', `dhm3-person${other.dead ? ' is-off' : ''}`, face(ui, other, 48));
        cell.tabIndex = -1;
        cell.append(
          bar((rel.v + 100) / 200, rel.v < -20 ? '#e0543a' : rel.flags.romance ? '#e85a8a' : '#58c83a'),
          make('small', '', other.first),
        );
        ui.tips.on(cell, () => {
          const learnt = (rel.known[sim.id] ?? []).map((key) => TRAITS[key]?.name).join(', ');
          return `${other.name}\n${other.dead ? bySex(other, 'Умер', 'Умерла') : game.bonds.label(sim, other)}, ${Math.round(rel.v)}\n${learnt || 'Про характер пока только слухи'}`;
        });
        // The dead stay in the list, but a click on them does nothing.
        cell.onclick = () => !other.dead && ui.sight.follow(other);
        return cell;
      }),
    ),
  ];
}

function skills(ui: UI, sim: Sim): Node[] {
  const own = Object.entries(sim.skills);
  if (own.length === 0) return [make('p', '', 'Пока ничего. Книга, плита, гитара: начните с любой.')];
  return [
    make(
      'div',
      'dhm3-needs',
      ...own.map(([key, { lvl, xp }]) => {
        // A skill the sim has must stand in SKILLS, as taking undefined apart would throw.
        const { name, icon, desc } = SKILLS[key]!;
        const row = withIcon(
          icon,
          make('span', 'dhm3-name', name),
          make('b', '', String(lvl)),
          bar(lvl >= 10 ? 1 : xp / xpFor(lvl), '#4a9ae0'),
        );
        // Progress is capped at the goal, so 130 towards 100 reads as 100 из 100.
        ui.tips.on(
          row,
          () =>
            `${desc}\n${Object.values(SKILL_CHALLENGES)
              .filter(({ stat }) => stat.startsWith(key) || sim.stats[stat])
              .map(
                ({ name: title, stat, goal }) =>
                  `${title}: ${Math.min(goal, Math.round(sim.stats[stat] ?? 0))} из ${goal}`,
              )
              .join('\n')}`,
        );
        return row;
      }),
    ),
  ];
}

/**
 * Monday is 0. The positions must agree with the flags in career.days and with what dowOf returns.
 */
const days = ['пн', 'вт', 'ср', 'чт', 'пт', 'сб', 'вс'];

function job(ui: UI, sim: Sim): Node[] {
  const { game } = ui;
  const [career, level, next] = [jobDef(sim), jobLevel(sim), nextLevelDef(sim)];
  // School comes first: a sim who has it gets this pane whatever the job says. Homework is an item
  // in the pockets, and its p is shown as the percentage done.
  if (sim.school) {
    const { perf, grade } = sim.school;
    const homework = sim.inv.find(({ k }) => k === 'homework');
    return [
      withIcon('m_book', make('b', '', `Школа Duskmeadow, оценка ${grade}`)),
      withIcon('m_star', 'Успехи', bar((perf + 100) / 200, '#58c83a')),
      make(
        'p',
        '',
        homework ? `Уроки сделаны на ${Math.round(Number(homework.p ?? 0))}%.` : 'Уроков не задали. Или не записали.',
      ),
    ];
  }
  // From here on there is a career, a job and a level; the rows below rely on it.
  if (!career || !sim.job || !level) {
    if (!sim.isGrown) return [make('p', '', 'Рано ещё.')];
    return [
      make(
        'p',
        '',
        sim.flags.pension
          ? `Пенсия ${fmtMoney(Number(sim.flags.pension))} в день и свой взгляд на молодёжь.`
          : 'Без работы. Вакансии в газете и в компьютере, сплетни на лавочке.',
      ),
    ];
  }
  const asks = next?.skills ?? level.skills ?? {};
  // The end of work is taken modulo 24: a start at 22 with 8 hours gives 30 % 24, so 6 in the
  // morning. Days are the positions in career.days that are switched on.
  return [
    withIcon(career.icon, make('b', '', jobTitle(sim)), make('span', 'dhm3-dim', `${career.name}, ${sim.job.lvl}`)),
    withIcon(
      'm_star',
      'Начальство довольно',
      bar((sim.job.perf + 100) / 200, sim.job.perf < 0 ? '#e8923a' : '#58c83a'),
    ),
    withIcon(
      'm_clock',
      `${fmtHour(level.start * 60)}–${fmtHour(((level.start + level.hours) % 24) * 60)}, ${career.days.flatMap((on, at) => (on ? [days[at]!] : [])).join(' ')}. Сегодня ${days[dowOf(game.day)]}`,
    ),
    withIcon('m_money', `${fmtMoney(level.pay)} в час`),
    ...(next
      ? [
          make(
            'p',
            'dhm3-dim',
            `Дальше: ${next.title}${
              Object.keys(asks).length
                ? `. Нужно: ${Object.entries(asks)
                    .map(([skill, lvl]) => `${SKILLS[skill]?.name.toLowerCase()} ${lvl}`)
                    .join(', ')}`
                : ''
            }`,
          ),
        ]
      : []),
  ];
}

function wishes(ui: UI, sim: Sim): Node[] {
  const { game } = ui;
  const dream = LTW[sim.ltw];
  const promised = sim.wishes.map((wish) =>
    withIcon(WISHES[wish.k]?.icon ?? 'm_star', wishName(game, wish), make('small', 'dhm3-dim', ` +${wish.lh}`)),
  );
  // Errands whose key is not in the table are passed over. The time left is in whole hours and
  // never below 1: 100 minutes read as 2, and so does a remainder of 130.
  const errands = sim.opps.flatMap(({ k, until }) => {
    const def = OPPORTUNITIES[k];
    return def
      ? [
          withIcon(
            'm_phone',
            def.name,
            make('small', 'dhm3-dim', ` ещё ${Math.max(1, Math.round((until - game.t) / 60))} ч`),
          ),
        ]
      : [];
  });
  const shop = make('button', 'dhm3-button', `Награды: ${Math.floor(sim.lh).toLocaleString('ru')} очков`);
  shop.tabIndex = -1;
  shop.onclick = () => rewards(ui, sim);
  const rows = [
    ...(dream
      ? [withIcon('m_star', make('b', '', dream.name), bar(ltwProgress(game, sim), '#e8b83a', 'is-short'))]
      : []),
    ...promised,
    ...errands,
  ];
  // Relies on the dream being the first row; anything put before it would get the wrong tip.
  if (dream) ui.tips.on(rows[0]!, dream.desc);
  // The rewards button shows only from the age with index 3 upwards.
  return [
    ...(rows.length ? rows : [make('p', '', 'Ни о чём. Поживёт, захочет.')]),
    ...(ageIdx(sim.age) >= 3 ? [shop] : []),
  ];
}

function rewards(ui: UI, sim: Sim): void {
  const list = make('div', 'dhm3-choices');
  const box = ui.dialogs.open({
    title: `${sim.first}: ${Math.floor(sim.lh).toLocaleString('ru')} очков счастья`,
    body: list,
    wide: true,
  });
  for (const [key, { name, icon, desc, cost }] of Object.entries(REWARDS)) {
    const has = sim.hasReward(key);
    // is-off is only a look: a reward that costs too much can still be clicked, and buyReward
    // decides.
    const button = make('button', `dhm3-choice${has ? ' is-on' : sim.lh < cost ? ' is-off' : ''}`);
    button.innerHTML = iconSVG(icon, 18);
    button.append(
      make('b', '', name),
      make('span', '', desc),
      make('small', '', has ? 'Уже есть' : cost.toLocaleString('ru')),
    );
    // A refusal leaves the dialog open. After a purchase it is closed, because its title and
    // buttons were worked out from the points before, and the HUD is rebuilt to show the new sum.
    button.onclick = () => {
      if (!buyReward(ui.game, sim, key)) {
        ui.audio.ui('deny');
        return;
      }
      ui.audio.ui('wish');
      box.close();
      ui.hud.refresh(true);
    };
    list.append(button);
  }
}

/** So that the choice stands over the town, where it can be read. */
const besidePane = 160;

/** What can be done with something out of the pockets. */
function thingEntries(ui: UI, sim: Sim, item: Item): MenuEntry[] {
  const { game } = ui;
  const { name, value = 0 } = itemLook(item);
  // Alike means the same kind and the same shown name, so two paintings with different names are
  // not sold together.
  const same = sim.inv.filter((one) => one.k === item.k && itemLook(one).name === name);
  const sum = same.reduce((all, one) => all + worthOf(one), 0);
  // The goods are fixed when the menu opens and compared by identity: a like item that comes into
  // the pockets afterwards is not sold with them.
  const selling = (label: string, goods: readonly Item[]): MenuEntry => ({
    label,
    icon: 'm_money',
    special: () => {
      sell(game, sim, (one) => goods.includes(one));
      ui.audio.ui('sell');
      ui.hud.refresh(true);
    },
  });
  // The index is looked up when the entry is chosen, not when the menu is built, so items that
  // left the pockets in between do not shift it.
  const place = () => {
    const [type, extra] = placeExtra(item);
    pursue(ui, 'buy');
    startPlacing(ui, type, { ...extra, fromInv: { sim, idx: sim.inv.indexOf(item), item } });
  };
  // Entries with special act at once; those with a key name an action for the queue, as doEntry
  // handles them. An item worth 0 gets no selling entry, and the one for the whole lot needs at
  // least two alike.
  return [
    ...(item.k === 'obj' ? [{ label: 'Поставить', icon: 'm_house', special: place }] : []),
    ...(item.k === 'painting' ? [{ label: 'Повесить', icon: 'm_frame', special: place }] : []),
    ...(item.k === 'elixir' ? [{ label: 'Выпить', icon: 'm_glass', key: 'drink_elixir', target: sim }] : []),
    ...(item.k === 'seed' ? [{ label: 'Посадить', icon: 'sk_gardening', key: 'plant', target: sim }] : []),
    ...(item.k === 'homework' ? [{ label: 'Сделать', icon: 'm_book', key: 'do_homework', target: sim }] : []),
    ...(value ? [selling(`Продать, ${fmtMoney(value)}`, [item])] : []),
    ...(value && same.length > 1 ? [selling(`Все такие, ${same.length}, за ${fmtMoney(sum)}`, same)] : []),
  ];
}

function things(ui: UI, sim: Sim): Node[] {
  const own = sim.inv.map((item) => {
    const { name, icon, value } = itemLook(item);
    const button = make('button', 'dhm3-thing');
    button.tabIndex = -1;
    button.innerHTML = iconSVG(icon, 24);
    ui.tips.on(button, `${name}${value ? `\n${fmtMoney(value)}` : ''}`);
    // Entries are gathered on the click, so they fit what the pockets hold by then. If nothing can
    // be done with the item, only its name is told.
    button.onclick = (event) => {
      const entries = thingEntries(ui, sim, item);
      const { x, y } = ui.frame.pointOf(event, ui.frame.width, ui.frame.height);
      if (entries.length) ui.pie.open(sim, name, entries, x, y - besidePane);
      else ui.tips.say(name);
    };
    return button;
  });
  return own.length ? [make('div', 'dhm3-things', ...own)] : [make('p', '', 'Пусто. Ключи и те у соседей.')];
}

function traits(ui: UI, sim: Sim): Node[] {
  const { game } = ui;
  // Days until the birthday, rounded up: 2.3 left reads as 3. Someone past the length of the age
  // reads 0, not a negative number. It is shown only while aging is switched on.
  const left = Math.max(0, Math.ceil(sim.ageLen - sim.ageDays));
  const cells = sim.traits.map((key) => {
    const cell = make('span', 'dhm3-option is-on', TRAITS[key]!.name);
    ui.tips.on(cell, TRAITS[key]!.desc);
    return cell;
  });
  return [
    make('b', '', sim.name),
    make(
      'span',
      'dhm3-dim',
      ` ${AGE_INFO[sim.age].name}, ${zodiacOf(sim.traits)}${game.opts.aging ? `, до дня рождения ${left}` : ''}`,
    ),
    make('div', 'dhm3-traits', ...cells),
    make(
      'p',
      'dhm3-dim',
      `Любит: ${sim.fav.food in RECIPE_NAMES ? RECIPE_NAMES[sim.fav.food] : sim.fav.food}, ${MUSIC_NAMES[sim.fav.music]?.toLowerCase() ?? ''}`,
    ),
  ];
}

/**
 * Stands below its reader traits, which works because traits first runs after the whole module has
 * been set up. A favourite food without a recipe is shown as it is written.
 */
const RECIPE_NAMES: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(RECIPES).map(([key, { name }]) => [key, name.toLowerCase()]),
);

const panes: Readonly<Record<string, Pane>> = { needs, people, skills, job, wishes, things, traits };

/**
 * One icon for each value of renderer.wallMode.
 */
const wallIcons = { cut: 'b_wallcut', down: 'b_walldown', up: 'b_wall' } as const;

const mostNotes = 4;

/** What stands around the town while one lives in it. */
export class Hud {
  private readonly ui: UI;
  /**
   * Undefined while the HUD is not on show; the public methods check for that and do nothing.
   */
  private parts: Parts | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /**
   * Starts with an empty shown record, so that the first refresh draws everything whatever was
   * there before.
   */
  show(): void {
    const { ui } = this;
    const el = make('div', 'dhm3-hud');
    const core = make('div', 'dhm3-core dhm3-panel');
    const clock = make('b', 'dhm3-clock');
    const weather = make('span', 'dhm3-weather');
    // The position in this list is the speed itself, 0 for the pause; refreshClock lights the
    // button whose index equals game.speed.
    const speeds = ['b_pause', 'b_speed1', 'b_speed2', 'b_speed3'].map((icon, speed) =>
      iconButton(
        ui,
        icon,
        ['Пауза (0)', 'Как в жизни (1)', 'Побыстрее (2)', 'Пока никто не видит (3)'][speed]!,
        () => setSpeed(ui, speed),
        12,
      ),
    );
    // Keys are the names of pursuits: a click passes the key to pursue, and refresh lights the one
    // equal to ui.pursuit.
    const modes = Object.fromEntries(
      (
        [
          ['live', 'b_live', 'Жить'],
          ['buy', 'b_buy', 'Покупать (B)'],
          ['build', 'b_build', 'Строить (N)'],
          ['map', 'b_map', 'Город (M)'],
        ] as const
      ).map(([key, icon, tip]) => [key, iconButton(ui, icon, tip, () => pursue(ui, key), 18)]),
    );
    const money = make('b', 'dhm3-money');
    const floor = make('span', 'dhm3-floor');
    // Goes through the same round as the C key and must keep the same order, but says nothing in
    // words.
    const walls = iconButton(ui, 'b_wallcut', 'Стены (C)', () => {
      const { renderer } = ui;
      renderer.wallMode = renderer.wallMode === 'cut' ? 'down' : renderer.wallMode === 'down' ? 'up' : 'cut';
      this.refresh();
    });
    core.append(
      make('div', 'dhm3-row', weather, clock, make('span', 'dhm3-speeds', ...speeds)),
      make('div', 'dhm3-row', make('span', 'dhm3-modes', ...Object.values(modes)), money),
      make(
        'div',
        'dhm3-row',
        iconButton(ui, 'b_down', 'Этаж ниже (Page Down)', () => ui.sight.step(-1), 14),
        floor,
        iconButton(ui, 'b_up', 'Этаж выше (Page Up)', () => ui.sight.step(1), 14),
        walls,
        iconButton(ui, 'b_left', 'Повернуть (Q)', () => ui.renderer.cam.turn(-1), 14),
        iconButton(ui, 'b_right', 'Повернуть (E)', () => ui.renderer.cam.turn(1), 14),
        iconButton(ui, 'b_plus', 'Ближе', () => ui.sight.zoom(-1), 14),
        iconButton(ui, 'b_minus', 'Дальше', () => ui.sight.zoom(1), 14),
        iconButton(ui, 'b_menu', 'Меню (Esc)', () => pause(ui), 16),
      ),
    );
    const family = make('div', 'dhm3-family');
    const queue = make('div', 'dhm3-queue');
    const pane = make('div', 'dhm3-pane dhm3-scroll');
    const tabRow = make('div', 'dhm3-tabs');
    const offers = make('div', 'dhm3-offers');
    const notes = make('div', 'dhm3-notes dhm3-scroll');
    const side = make('div', 'dhm3-side dhm3-panel', tabRow, pane);
    el.append(
      make('div', 'dhm3-left', family, core),
      make('div', 'dhm3-right', make('div', 'dhm3-above', queue, offers), side),
      notes,
    );
    const parts: Parts = {
      el,
      core,
      clock,
      weather,
      speeds,
      modes,
      money,
      floor,
      walls,
      family,
      queue,
      pane,
      tabs: tabRow,
      offers,
      notes,
      tab: 'needs',
      shown: {},
      seenAt: 0,
    };
    for (const [key, icon, name] of tabs) {
      const button = iconButton(ui, icon, name, () => {
        // The full refresh is what draws the new pane and lights its tab.
        parts.tab = key;
        this.refresh(true);
      });
      button.dataset.tab = key;
      tabRow.append(button);
    }
    ui.mid.replaceChildren(el);
    // Has to come before refresh, which returns at once while parts is missing.
    this.parts = parts;
    this.refresh(true);
  }

  close(): void {
    // From here on refresh, tick and tell have no effect until show is called again.
    this.parts = undefined;
    this.ui.mid.replaceChildren();
  }
  /** What somebody is about to do is put away while one builds. */
  showQueue(isShown: boolean): void {
    // Only hidden, not emptied: refreshQueue goes on filling it, so it is up to date when it comes
    // back.
    if (this.parts) this.parts.queue.hidden = !isShown;
  }

  refreshClock(): void {
    const { parts } = this;
    const { game } = this.ui;
    if (!parts) return;
    parts.clock.textContent = fmtClock(game.t) + (game.speed ? '' : ' ▌▌');
    // The game's time is in minutes: 1500 gives 25 % 24, one in the morning, which counts as
    // night.
    const hour = Math.floor(game.t / 60) % 24;
    const isNight = hour < 6 || hour >= 20;
    const kind = game.weather?.kind ?? 'clear';
    // Only a clear night gets the moon; rain or the like looks the same by day and by night.
    const icon = isNight && kind === 'clear' ? 'w_moon' : `w_${kind}`;
    if (parts.shown.weather !== icon) {
      parts.shown.weather = icon;
      parts.weather.innerHTML = iconSVG(icon, 14);
    }
    for (const [at, button] of parts.speeds.entries()) button.classList.toggle('is-on', at === game.speed);
  }

  private refreshQueue(sim: Sim, force = false): void {
    const { ui, parts } = this;
    if (!parts) return;
    // Cancelled and auto are part of it because they change how a button looks, even when the keys
    // in the queue stay the same.
    const signature = `${sim.id}:${sim.queue.map(({ key, cancelled, auto }) => `${key}${cancelled ? 'c' : ''}${auto ? 'a' : ''}`).join()}`;
    if (!force && parts.shown.queue === signature) return;
    parts.shown.queue = signature;
    // Hidden acts are left out, except pass_out, and no more than seven are shown.
    const shown = sim.queue.filter(({ key }) => !ACTS[key]?.hidden || key === 'pass_out').slice(0, 7);
    parts.queue.replaceChildren(
      ...shown.map((action) => {
        const button = make('button', `dhm3-deed${action.auto ? ' is-auto' : ''}${action.cancelled ? ' is-off' : ''}`);
        button.innerHTML = iconSVG(action.def.icon ?? 'm_hand', 22);
        button.tabIndex = -1;
        ui.tips.on(
          button,
          () =>
            `${action.name}\n${action.auto ? `${bySex(sim, 'Сам решил', 'Сама решила')}. ` : ''}Щёлкните, чтобы отменить.`,
        );
        button.onclick = () => {
          ui.game.agenda.cancel(sim, action);
          ui.audio.ui('cancel');
          // The button under the pointer is about to be replaced, so its tip is put away by hand.
          ui.tips.hide();
          this.refresh(true);
        };
        return button;
      }),
    );
  }

  /** What of somebody is told in the open pane, in short: it is built anew only when this changes. */
  private signature(sim: Sim): string {
    const { game } = this.ui;
    const { tab } = this.parts!;
    // Numbers are rounded coarsely on purpose of comparison: a need of 50, 51 or 52 gives 17 and
    // redraws nothing, 53 gives 18 and does. Anything new that a pane shows must be added here, or
    // it stays stale until a full refresh.
    const about: Readonly<Record<string, () => unknown>> = {
      needs: () => [NEEDS.map(({ key }) => Math.round(sim.needs[key] / 3)), sim.moods.map(({ k }) => k)],
      // The key of a bond is split into whole ids, so that sim 1 is not found in the bonds of sim
      // 12.
      people: () =>
        [...game.bonds.rels]
          .filter(([key, { met }]) => met && key.split(':').includes(String(sim.id)))
          .map(([key, { v }]) => key + Math.round(v / 4)),
      skills: () => Object.values(sim.skills).map(({ lvl, xp }) => `${lvl}.${Math.round(xp / 8)}`),
      // The day is in it because the pane names today's weekday.
      job: () => [
        sim.job?.c,
        sim.job?.lvl,
        sim.job?.branch,
        Math.round((sim.job?.perf ?? 0) / 3),
        sim.school?.grade,
        Math.round((sim.school?.perf ?? 0) / 3),
        sim.inv.length,
        game.day,
      ],
      // The step of 120 minutes has the hours left on errands redrawn although nothing else has
      // changed.
      wishes: () => [sim.wishes.map(({ key }) => key), sim.opps.length, Math.floor(sim.lh), Math.floor(game.t / 120)],
      things: () => sim.inv.map(({ k, name, c, t, p }) => [k, name, c, t, p]),
      traits: () => [sim.traits, sim.age, Math.floor(game.t / DAY)],
    };
    return `${tab}${sim.id}${JSON.stringify(about[tab]!())}`;
  }

  /**
   * Counts on refresh having checked parts, as the assertions below do not.
   */
  private refreshFamily(force: boolean): void {
    const { ui, parts } = this;
    const { game } = ui;
    const members = game.active ? game.members(game.active) : [];
    // Takes in what the buttons show: who is chosen, the mood's colour, age, being away and sleep.
    // The exact mood is only in the tip, which reads it when asked.
    const seen = members
      .map(
        (sim) =>
          `${sim.id}${sim.id === game.sel}${moodColour(sim.mood)}${sim.age}${sim.inside !== null}${sim.sleeping}`,
      )
      .join();
    if (!force && parts!.shown.family === seen) return;
    parts!.shown.family = seen;
    parts!.family.replaceChildren(
      ...members.map((sim) => {
        const button = make(
          'button',
          `dhm3-member${sim.id === game.sel ? ' is-on' : ''}${sim.inside !== null ? ' is-away' : ''}`,
          face(ui, sim, 96),
        );
        button.tabIndex = -1;
        button.style.setProperty('--mood', moodColour(sim.mood));
        ui.tips.on(button, () => `${sim.name}\n${sim.queue[0]?.name ?? 'Думает'}\nНастроение ${sim.mood}`);
        button.onclick = () => {
          // Read before sel is overwritten. The first click chooses somebody and a second one
          // follows them; if the view already follows someone, it passes to the new one at once.
          const isSame = game.sel === sim.id;
          game.sel = sim.id;
          if (isSame || ui.sight.follows) ui.sight.follow(sim);
          ui.audio.ui('click');
          this.refresh(true);
          ui.frame.focus();
        };
        return button;
      }),
    );
  }

  private refreshOffers(sim: Sim | undefined): void {
    const { ui, parts } = this;
    const { game } = ui;
    // With wishes switched off or nobody selected the list is empty, and the row is cleared.
    const offers = game.opts.wishes && sim ? sim.offers : [];
    const seen = `${sim?.id}${offers.map(({ key }) => key).join()}`;
    if (parts!.shown.offers === seen) return;
    parts!.shown.offers = seen;
    parts!.offers.replaceChildren(
      ...offers.map((wish) => {
        const button = make('button', 'dhm3-offer');
        button.tabIndex = -1;
        button.innerHTML = iconSVG(WISHES[wish.k]?.icon ?? 'm_star', 18);
        ui.tips.on(
          button,
          () =>
            `${wishName(game, wish)}\n+${wish.lh} очков счастья\nЩёлкните, чтобы пообещать. Правой кнопкой: обойдётся.`,
        );
        // Serves both answers, the promise and the refusal. It makes a new array without this very
        // wish, and the refresh then sees other keys and rebuilds the row.
        const drop = () => {
          sim!.offers = sim!.offers.filter((one) => one !== wish);
          ui.tips.hide();
          this.refresh(true);
        };
        button.onclick = () => {
          // Four promises at most; the offer stays where it is when the fifth is refused.
          if (sim!.wishes.length >= 4) {
            ui.tips.say('Четырёх обещаний хватит.');
            ui.audio.ui('deny');
            return;
          }
          // A copy with a far-off end, so the promise does not inherit the time at which the offer
          // would have run out.
          sim!.wishes.push({ ...wish, until: Number.MAX_SAFE_INTEGER });
          ui.audio.ui('queue');
          drop();
        };
        button.addEventListener('contextmenu', (event) => {
          // Keeps the browser's own menu from opening over the refusal.
          event.preventDefault();
          ui.audio.ui('cancel');
          drop();
        });
        return button;
      }),
    );
  }

  /**
   * full rebuilds the family, the queue and the pane even if they look unchanged. The clock,
   * money, storey and buttons are cheap and are set on every call.
   */
  refresh(full = false): void {
    const { ui, parts } = this;
    const { game } = ui;
    if (!parts) return;
    const sim = game.selected;
    this.refreshClock();
    parts.money.textContent = fmtMoney(game.active?.funds ?? 0);
    // Storeys count from 0 inside and from 1 on the screen.
    parts.floor.textContent = String(ui.sight.storey + 1);
    for (const [key, button] of Object.entries(parts.modes)) button.classList.toggle('is-on', key === ui.pursuit);
    if (parts.shown.walls !== ui.renderer.wallMode) {
      parts.shown.walls = ui.renderer.wallMode;
      parts.walls.innerHTML = iconSVG(wallIcons[ui.renderer.wallMode], 16);
    }
    this.refreshFamily(full);
    // Called before the check for a sim, so that the offers vanish when nobody is selected.
    this.refreshOffers(sim);
    if (!sim) return;
    this.refreshQueue(sim, full);
    const seen = this.signature(sim);
    if (!full && parts.shown.pane === seen) return;
    parts.shown.pane = seen;
    for (const button of parts.tabs.querySelectorAll<HTMLElement>('button'))
      button.classList.toggle('is-on', button.dataset.tab === parts.tab);
    // Taking the old contents out leaves the pane empty for a moment and would send it back to the
    // top, so the place is kept and put back.
    const { scrollTop } = parts.pane;
    parts.pane.replaceChildren(...panes[parts.tab]!(ui, sim));
    parts.pane.scrollTop = scrollTop;
  }

  /** Now and then, so that lists keep up with life. */
  tick(): void {
    const { parts } = this;
    if (!parts) return;
    const now = performance.now();
    // At most four times a second. Only tick sets seenAt, so refreshes after a click neither wait
    // for this nor delay it.
    if (now - parts.seenAt < 250) return;
    parts.seenAt = now;
    this.refresh();
  }

  /** Something to be read in the corner; what asks something stays until it is answered. */
  tell(note: Note): void {
    const { ui, parts } = this;
    const { game } = ui;
    // A note that comes while the HUD is not on show is dropped, not kept for later.
    if (!parts) return;
    const el = make('div', `dhm3-note dhm3-panel${note.minor ? ' is-minor' : ''}`);
    // A note about somebody in the game carries their face, which can be clicked to follow them;
    // otherwise it has its icon.
    const who = game.dollhome.get(note.sim);
    if (who) {
      const picture = face(ui, who, 48);
      picture.onclick = () => ui.sight.follow(who);
      el.append(picture);
    } else el.insertAdjacentHTML('beforeend', iconSVG(note.icon, 26));
    const text = make('div', '', make('span', '', note.text));
    el.append(text);
    const { life } = ui.frame;
    // Asks every 500 whether the matter has settled itself. close is declared only below, which
    // holds as long as the first call comes after that line has run.
    const unwatch = note.isOver ? life.every(500, () => note.isOver?.() && close()) : undefined;
    // May be called more than once, by the cross, an answer or the timer; removing an element that
    // is already gone does nothing.
    const close = () => {
      unwatch?.();
      el.remove();
    };
    if (note.actions) {
      const row = make('div', 'dhm3-note-buttons');
      for (const { label, act } of note.actions) {
        const button = make('button', 'dhm3-button', label);
        button.tabIndex = -1;
        button.onclick = () => {
          act();
          close();
          ui.audio.ui('click');
          this.refresh(true);
          ui.frame.focus();
        };
        row.append(button);
      }
      text.append(row);
    }
    const cross = make('button', 'dhm3-x');
    cross.innerHTML = iconSVG('b_x', 10);
    cross.tabIndex = -1;
    cross.onclick = close;
    el.append(cross);
    parts.notes.prepend(el);
    // New notes are put in front, so the last child is the oldest and goes first, even if it has
    // buttons.
    while (parts.notes.childElementCount > mostNotes) parts.notes.lastElementChild!.remove();
    // Long ones stay longer: nobody finds them again.
    const reading = 80 * note.text.length;
    // A plain note of 50 characters stays 50 * 80 + 10,000, so 14,000, and a minor one 7000. With
    // buttons it is 45,000 whatever the length.
    life.after(note.actions ? 45_000 : reading + (note.minor ? 3000 : 10_000), close);
    if (!note.minor) ui.audio.ui('notice');
  }
}
