/*
 * Builds the menu screens as DOM and starts games from them. Starting an existing family runs
 * through bookmark.begin into startFamily, which settles a fresh town, puts the household in the
 * player's hands, installs the game and goes live. A new family instead installs its town first,
 * passes through the wardrobe, has its bonds written here and is then handed to ui.moveIn, which
 * finds it a house. The main and pause menus share one button builder, while help and settings are
 * plain dialogs.
 */
import { make } from '#lib/make.ts';
import { DAY, fmtClock, fmtMoney, HOUR } from '../rules/core.ts';
import type { Game, Household } from '../rules/game.ts';
import { newHousehold } from '../rules/people.ts';
import { settle } from '../rules/settle.ts';
import { setWeather } from '../rules/weather.ts';
import { FAMILIES } from '../tables/families.ts';
import type { UI, Wishes } from '../ui.ts';
import { face } from './face.ts';
import { applySettings, freshTown, install, leaveLive, startLive } from './living.ts';
import { gem, logo } from './logo.ts';
import { loadDialog, saveDialog } from './records.ts';

// The main menu.

/** The camera strolls over the town, from the park on. */
let way = -0.386;
/**
 * Moves the town and the camera on by one frame. The game step is capped at 0.1, so a long gap
 * between frames cannot make the town leap, but the camera path takes the full time. Two sines of
 * different pace keep tx within 34 to 178 and ty within 28 to 116. The first value of way puts the
 * camera near (62, 68), and since way outlives the call, the stroll goes on from where it stopped.
 */
export function drift(ui: UI, seconds: number): void {
  const { cam } = ui.renderer;
  ui.game.step(Math.min(0.1, seconds));
  way += seconds * 0.02;
  cam.tx = 106 + 72 * Math.sin(way * 1.7);
  cam.ty = 72 + 44 * Math.sin(way * 2.3 + 0.8);
  ui.sight.lookInto(null);
}

interface Entry {
  label: string;
  act: () => unknown;
  note?: string;
}

function menuOf(ui: UI, entries: readonly Entry[]): HTMLElement {
  const list = make('div', 'dhm3-menu');
  for (const { label, act, note } of entries) {
    const button = make('button', '', make('b', '', label));
    if (note) button.append(make('small', '', note));
    // Browsers let sound start only from a user's gesture, so every menu click unlocks the audio
    // before it plays its sound. What act returns is ignored, promises included.
    button.onclick = () => {
      ui.audio.unlock();
      ui.audio.ui('click');
      act();
    };
    list.append(button);
  }
  ui.frame.lightOne(list);
  return list;
}

/**
 * Leaves whatever is on screen for the main menu. Only a game in live mode is kept in the
 * bookmark; coming from the wardrobe or the house search skips that block.
 */
export function showMenu(ui: UI): void {
  const { records } = ui;
  const { bookmark, saves } = records;
  if (ui.mode === 'live') {
    // What waits for an answer gets one, and what was bought is bought, before the day is kept.
    ui.dialogs.answerAll();
    if (ui.building.work) ui.building.leave();
    bookmark.keep();
    leaveLive(ui);
  }
  // Pins of the house search and an open ring belong to the screen being left.
  ui.pins.clear();
  ui.pie.close();
  ui.tips.hide();
  ui.enter('menu');
  ui.renderer.fullView = true;
  ui.renderer.cam.setZoom(2, true);
  ui.audio.modeMusic('menu');
  const show = () => {
    // The second call comes later, from a promise. By then the player may be elsewhere or have a
    // dialog open, and drawing the menu would replace that screen or take the focus.
    if (ui.mode !== 'menu' || ui.dialogs.isOpen) return;
    // Entries that depend on state are spread in as lists of none or one: going on needs a
    // bookmark, loading needs saves, leaving needs a host with onExit. The note for going on joins
    // the first two lines of the newest name, so "A\nB\nC" reads "A. B".
    const menu = menuOf(ui, [
      ...(bookmark.isThere
        ? [
            {
              label: 'Продолжить',
              note: records.newestName.split('\n').slice(0, 2).join('. '),
              act: () => void bookmark.goOn(),
            },
          ]
        : []),
      {
        label: 'День переезда',
        note: 'Семья Снегирь. Дождь, девять коробок, кроватей нет',
        // The start is passed as a callback, so no town is built until the bookmark calls it.
        act: () => bookmark.begin(() => startFamily(ui, 'snegir')),
      },
      { label: 'Вселиться к кому-нибудь', note: 'Восемнадцать семей. У всех что-то было', act: () => chooseFamily(ui) },
      { label: 'Новая семья', note: 'Лица, характеры, кто кому кто', act: () => newFamily(ui) },
      ...(saves.list.length ? [{ label: 'Загрузить', act: () => loadDialog(ui) }] : []),
      { label: 'Настройки', act: () => settings(ui) },
      { label: 'Клавиши', act: () => help(ui) },
      ...(ui.frame.host.onExit ? [{ label: 'Выход', act: () => ui.frame.host.onExit?.() }] : []),
    ]);
    const head = make('div', 'dhm3-title');
    head.innerHTML = gem;
    head.append(logo());
    ui.mid.replaceChildren(make('div', 'dhm3-start', head, menu));
    menu.querySelector('button')!.focus({ preventScroll: true });
  };
  show();
  // The list of saves may still be loading at this point. Once it is ready the menu is drawn
  // again, but only if there is something to load.
  if (saves.list.length === 0) void saves.ready.then(() => saves.list.length && show());
}

/** The family's first day with you: everybody else goes on as he was. */
export function startFamily(ui: UI, key: string): void {
  // One key has a start of its own: half past nine, five days in, with rain and a mood for the new
  // home. Others begin at half past six on the first day.
  const isMoving = key === 'snegir';
  const seed = Math.floor(Math.random() * 1e6);
  // Early enough for breakfast: who begins at seven is not late on the first morning.
  const game = settle({ town: freshTown(), seed, t: isMoving ? 5 * DAY + 9 * HOUR + 30 : 6 * HOUR + 30 });
  // The key must belong to a household that settle has put into the town; there is no fallback
  // here or in the search through FAMILIES below.
  const hh = [...game.households.values()].find((one) => one.key === key)!;
  play(game, hh);
  if (isMoving) {
    // Time runs in minutes, so 590 before 9:30 is 23:40 of the evening before.
    hh.movedIn = game.t - 590;
    setWeather(game, 'rain');
    for (const sim of game.members(hh)) sim.addMood('new_home', game.t);
  }
  // The new game belongs to no save slot, and that of the previous game must not carry over to it.
  ui.records.slot = undefined;
  install(ui, game);
  startLive(ui);
  if (isMoving)
    game.notify(
      'До ночи нужны кровати: клавиша B, «Раскладушка». Щёлкните по коробке, и кто-нибудь её разберёт. Что найдётся, ляжет в чулан семьи, он тоже под B.',
      { icon: 'm_bed', force: true },
    );
  game.notify(FAMILIES.find((family) => family.key === key)!.bio, { icon: 'm_house', force: true });
}

/**
 * Makes the household the player's own: it becomes active from today, its members stop being npc,
 * and the first grown one is selected, or simply the first if nobody is grown. It needs at least
 * one member.
 */
function play(game: Game, hh: Household): void {
  game.activeHH = hh.id;
  hh.since = game.day;
  const members = game.members(hh);
  for (const sim of members) sim.npc = false;
  game.sel = (members.find(({ isGrown }) => isGrown) ?? members[0]!).id;
}

function chooseFamily(ui: UI): void {
  const list = make('div', 'dhm3-choices');
  const box = ui.dialogs.open({ title: 'К кому вселиться?', body: list, wide: true });
  for (const family of FAMILIES) {
    // Faces come from the game now running behind the menu, while the choice itself starts in a
    // fresh town. A family not found there is still offered, just without faces.
    const hh = [...ui.game.households.values()].find(({ key }) => key === family.key);
    const faces = make('span', 'dhm3-faces', ...(hh ? ui.game.members(hh).map((sim) => face(ui, sim, 64)) : []));
    const button = make(
      'button',
      'dhm3-choice',
      faces,
      make('b', '', `${family.name}, ${fmtMoney(family.funds)}`),
      make('span', '', family.bio),
    );
    button.onclick = () => {
      box.close();
      ui.records.bookmark.begin(() => startFamily(ui, family.key));
    };
    list.append(button);
  }
  list.querySelector('button')?.focus();
}

function newFamily(ui: UI): void {
  // The town is installed before the wardrobe opens, and the household joins that same game when
  // the wardrobe is done. Cancelling returns to the menu with this town still in place.
  const game = settle({ town: freshTown(), seed: Math.floor(Math.random() * 1e6) });
  install(ui, game);
  ui.wardrobe.open({
    onDone: (members, links, name) => {
      const hh = newHousehold(game, name, members);
      const all = game.members(hh);
      // Links name people by their index in the list of members: [0, 2, 'parent'] makes the first
      // the parent of the third. This relies on game.members giving them in the order in which
      // they were passed in.
      for (const [a, b, kind] of links) linkTwo(game, all[a]!, all[b]!, kind);
      // Comparing ids visits each pair once and leaves out a person with himself. It runs after
      // the links and only raises values: a linked pair at 70 stays there, an unlinked one below
      // 40 comes up to 40.
      for (const one of all)
        for (const other of all)
          if (one.id < other.id)
            Object.assign(game.bonds.of(one, other), { met: true, v: Math.max(40, game.bonds.of(one, other).v) });
      play(game, hh);
      // They stay hidden until MoveIn has settled them on a lot and shows them again.
      for (const sim of all) sim.hide();
      ui.moveIn.begin(hh);
    },
    onCancel: () => showMenu(ui),
  });
}

type Of = ReturnType<Game['members']>[number];

/** How two of a new household are related: «parent» means that the first is the parent of the other. */
function linkTwo(game: Game, a: Of, b: Of, kind: string): void {
  const rel = game.bonds.of(a, b);
  Object.assign(rel, { met: true, v: kind === 'roommate' ? 40 : 70 });
  rel.flags.st_friend = true;
  // The set keeps a parent from being entered twice, and a new array is built because siblings may
  // share the old one.
  if (kind === 'parent') b.parents = [...new Set([...b.parents, a.id])];
  else if (kind === 'sibling') {
    // Parents whom nobody has seen make brothers of them, too.
    const shared = [...new Set([...a.parents, ...b.parents])];
    // Both get the union: [] and [5] become [5] for each. With no parent on either side, the
    // negated id of the first serves as a common one, so for id 12 both hold [-12].
    const parents = shared.length ? shared : [-a.id];
    a.parents = parents;
    b.parents = parents;
  } else if (kind === 'spouse' || kind === 'partner')
    Object.assign(rel.flags, {
      steady: true,
      romance: true,
      kissed: true,
      ...(kind === 'spouse' && { married: true }),
    });
}

export function pause(ui: UI): void {
  const { game } = ui;
  const box = ui.dialogs.open({ title: fmtClock(game.t) });
  // Closes the pause dialog before acting, since many of the entries open a dialog or screen of
  // their own.
  const close = (act: () => unknown) => () => {
    box.close();
    act();
  };
  const later = (to: number) => close(() => ui.skip.to(to));
  // The first seven o'clock that is not before now. On day 3 at 5:00 it is 7:00 the same day, at
  // 9:00 it is 7:00 on day 4. At exactly 7:00 it equals now, and the entry below then adds a day.
  const morning = Math.ceil((game.t - 7 * HOUR) / DAY) * DAY + 7 * HOUR;
  const menu = menuOf(ui, [
    { label: 'Жить дальше', act: close(() => {}) },
    { label: 'Сохранить', act: close(() => saveDialog(ui)) },
    { label: 'Загрузить', act: close(() => loadDialog(ui)) },
    { label: 'Час спустя', act: later(game.t + 60) },
    { label: 'Сразу утро', act: later(morning > game.t ? morning : morning + DAY) },
    { label: 'Настройки', act: close(() => settings(ui)) },
    { label: 'Клавиши', act: close(() => help(ui)) },
    { label: 'В главное меню', act: close(() => showMenu(ui)) },
  ]);
  box.box.querySelector('.dhm3-dialog-body')!.append(menu);
  menu.querySelector('button')!.focus({ preventScroll: true });
}

/**
 * Text for the help dialog only; changing a row here does not change what a key does.
 */
const keys: readonly (readonly [string, string])[] = [
  ['Щелчок', 'Что можно сделать с человеком, вещью или местом'],
  ['W A S D, стрелки', 'По городу'],
  ['Q, E', 'Повернуть'],
  ['Колесо, +, −', 'Ближе и дальше'],
  ['Page Up, Page Down', 'По этажам'],
  ['Пробел', 'Следующий в семье'],
  ['0, 1, 2, 3', 'Пауза и скорость'],
  ['F', 'К своему'],
  ['B, N, M', 'Покупать, строить, город'],
  ['C', 'Стены'],
  ['Пробел с вещью в руках', 'Повернуть её'],
  ['Delete', 'Продать'],
  ['F5, F9', 'Сохранить. Вернуться к этому'],
  ['F8', 'Этого здесь быть не должно'],
  ['Escape', 'Назад, меню'],
];

export function help(ui: UI): void {
  // The class added to the dialog below is what this looks for, so asking for help twice does not
  // stack two of them.
  if (ui.mode === 'boot' || ui.dialogs.find('is-help')) return;
  const table = make('dl', 'dhm3-keys');
  for (const [key, what] of keys) table.append(make('dt', '', key), make('dd', '', what));
  ui.dialogs.open({ title: 'Клавиши', body: table, buttons: [{ label: 'Понятно' }] }).el.classList.add('is-help');
}

// Settings.

function settings(ui: UI): void {
  const form = make('div', 'dhm3-settings');
  // Each change is stored and applied at once, so there is nothing left to confirm and the button
  // below only closes the dialog.
  const change = (part: Partial<Wishes>) => {
    ui.store.change(part);
    applySettings(ui);
  };
  const flag = (name: 'aging' | 'story' | 'wishes' | 'shadows' | 'edgeScroll' | 'hoverTips', label: string) => {
    const field = make('input');
    Object.assign(field, { type: 'checkbox', checked: ui.settings[name] });
    field.onchange = () => change({ [name]: field.checked });
    form.append(make('label', '', field, label));
  };
  // Volumes are fractions, the slider counts in hundredths: 0.35 shows as 35 and goes back as
  // 0.35. Listening to oninput applies the level while the slider is still being dragged.
  const level = (name: 'voices' | 'sfx' | 'music' | 'ambient', label: string) => {
    const field = make('input');
    Object.assign(field, { type: 'range', min: '0', max: '100', value: String(Math.round(100 * ui.settings[name])) });
    field.oninput = () => change({ [name]: Number(field.value) / 100 });
    form.append(make('label', '', make('span', '', label), field));
  };
  const choice = (
    name: 'autonomy' | 'lifespan',
    label: string,
    list: readonly (readonly [value: string | number, label: string])[],
  ) => {
    const field = make('select');
    for (const [value, text] of list) field.append(new Option(text, String(value), false, value === ui.settings[name]));
    // An option's value is always a string, so the choice is read back from the list by index.
    // That keeps the lifespan 0.5 a number, and it needs the options in the same order as the
    // list.
    field.onchange = () => change({ [name]: list[field.selectedIndex]![0] });
    form.append(make('label', '', make('span', '', label), field));
  };
  level('music', 'Музыка');
  level('voices', 'Голоса');
  level('sfx', 'Звуки');
  level('ambient', 'Улица');
  choice('autonomy', 'Решают сами', [
    ['off', 'Нет, жду указаний'],
    ['low', 'Только самое нужное'],
    ['high', 'Да'],
    ['full', 'Да, и не слушаются'],
  ]);
  choice('lifespan', 'Жизнь', [
    [0.5, 'Короткая'],
    [1, 'Обычная'],
    [2, 'Долгая'],
    [4, 'Очень долгая'],
  ]);
  flag('aging', 'Стареют');
  flag('story', 'Соседи живут без нас');
  flag('wishes', 'Желания');
  flag('shadows', 'Тени');
  flag('edgeScroll', 'Край окна двигает город');
  flag('hoverTips', 'Подсказки под рукой');
  ui.dialogs.open({ title: 'Настройки', body: form, buttons: [{ label: 'Готово' }] });
}
