import { make } from '#lib/make.ts';
import { DAY, fmtClock, fmtMoney, HOUR } from '../rules/core.ts';
import type { Game, Household } from '../rules/game.ts';
import { moveInto, newHousehold } from '../rules/people.ts';
import { settle } from '../rules/settle.ts';
import { buildTown, type Town } from '../rules/town.ts';
import { setWeather } from '../rules/weather.ts';
import { FAMILIES } from '../tables/families.ts';
import { LOADING_LINES } from '../tables/socials.ts';
import type { UI, Wishes } from '../ui.ts';
import { Renderer } from '../view/renderer.ts';
import { Stage } from '../view/stage.ts';
import { paintAtlas } from '../view/surfaces.ts';
import { casCancel, startCAS } from './cas.ts';
import { skipped } from './debug.ts';
import { answerAll, dialog, face } from './dialogs.ts';
import { showHud, showNote } from './hud.ts';
import { clearPins, middle, priceOf, showPins } from './map.ts';
import { closePie } from './pie.ts';
import { loadDialog, saveDialog } from './records.ts';

export interface Boot {
  t: number;
  shown: number;
  target: number;
  line: number;
  lineT: number;
  work: Generator<number, void>;
  bar: HTMLElement;
  text: HTMLElement;
}

const gem =
  '<svg class="dhm3-gem" viewBox="0 0 60 90"><path d="M30 2 56 45 30 88 4 45z" fill="#5ad83a"/><path d="M30 2 4 45h18z" fill="#b8ff9a"/><path d="M30 2 22 45h16z" fill="#8af06a"/><path d="M30 2 56 45H38z" fill="#4ac02e"/><path d="M30 88 4 45h18z" fill="#6ad84a"/><path d="M30 88 56 45H38z" fill="#2a8a1c"/></svg>';

const logo = (): HTMLElement => make('h1', 'dhm3-logo', 'Dollhome', make('sup', '', '3'));

// Before the game.

export function showLoading(ui: UI): void {
  ui.mode = 'boot';
  const bar = make('i');
  const text = make('p', 'dhm3-loading-line', LOADING_LINES[0]);
  const screen = make('div', 'dhm3-loading');
  screen.innerHTML = gem;
  screen.append(logo(), make('b', 'dhm3-year', 'ИЗДАНИЕ 2000 ГОДА'), make('span', 'dhm3-progress', bar), text);
  ui.mid.replaceChildren(screen);
  ui.boot = { t: 0, shown: 0, target: 0.08, line: 0, lineT: 0, bar, text, work: everything(ui) };
}

const finish = <Result>(work: Generator<unknown, Result>): Result => {
  let step = work.next();
  while (!step.done) step = work.next();
  return step.value;
};
export const freshTown = (): Town => finish(buildTown());

/** On a Saturday afternoon half the town sits by the fountain, over which the menu opens. */
function fillPark(game: Game): void {
  const park = game.lots.find(({ key }) => key === 'park');
  if (!park) return;
  const idle = [...game.dollhome.values()].filter((sim) => sim.isThere && !sim.isBaby && !sim.isToddler);
  for (const sim of idle.filter((_, at) => at % 3 === 0)) {
    const [x, y] = [park.x + game.rng.int(3, park.w - 4), park.y + game.rng.int(3, park.h - 4)];
    const tile = game.world.nearestWalkable(x, y, 5);
    if (!tile) continue;
    game.agenda.hardStop(sim);
    game.putAt(sim, tile[0], tile[1]);
    sim.flags.cameAt = game.t;
  }
}

/** The town, its surfaces, and an hour of life, so that people are about when the menu opens. */
function* everything(ui: UI): Generator<number, void> {
  const painting = paintAtlas();
  let painted = painting.next();
  for (; !painted.done; painted = painting.next()) yield 0.3 * painted.value;
  const building = buildTown();
  let built = building.next();
  for (; !built.done; built = building.next()) yield 0.3 + 0.45 * built.value;
  ui.r = new Renderer(ui.cv, painted.value);
  yield 0.8;
  ui.photo = new Stage(painted.value);
  yield 0.85;
  const game = settle({ town: built.value, seed: 5, t: 5 * DAY + 15 * HOUR });
  fillPark(game);
  for (let at = 0; at < 12; at++) {
    for (let minute = 0; minute < 5; minute += 0.5) game.step(0.5);
    yield 0.86 + 0.01 * at;
  }
  install(ui, game);
}

export function bootTick(ui: UI, seconds: number): void {
  const { boot } = ui;
  if (!boot) return;
  const until = performance.now() + 24;
  try {
    do {
      const step = boot.work.next();
      if (step.done) {
        ui.boot = null;
        ui.showMenu();
        return;
      }
      boot.target = step.value;
    } while (performance.now() < until);
  } catch (error) {
    ui.bootFail(error);
    return;
  }
  boot.shown += (boot.target - boot.shown) * Math.min(1, 0.1 + seconds * 8);
  boot.bar.style.width = `${Math.round(100 * boot.shown)}%`;
  boot.lineT += seconds;
  if (boot.lineT > 1.6) {
    boot.lineT = 0;
    boot.text.textContent = LOADING_LINES[++boot.line % LOADING_LINES.length]!;
  }
}

export function bootFail(ui: UI, error: unknown): void {
  const text = ui.boot?.text;
  ui.boot = null;
  const message = error instanceof Error ? error.message : String(error);
  console.error(error);
  if (!text) return;
  text.classList.add('is-bad');
  text.textContent = /webgl/i.test(message)
    ? 'Не удалось запустить трёхмерную графику. Игре нужна видеокарта с поддержкой WebGL.'
    : `Не удалось загрузить игру: ${message}`;
}

/** Puts a game on the screen and listens to it. */
export function install(ui: UI, game: Game): void {
  ui.game = game;
  game.hooks = {
    notify: (note) => ui.mode === 'live' && showNote(ui, note),
    dialog: (kind, data) => ui.gameDialog(kind, data),
    sound: (name, sim) => ui.mode === 'live' && ui.sound(name, sim),
    tip: (_, text) => ui.tips.say(text),
    dirtyObjs: () => ui.r.dirtyObjs(),
  };
  ui.r.show(game);
  applySettings(ui);
}

// The main menu.

/** The camera strolls over the town, from the park on. */
let way = -0.386;
export function drift(ui: UI, seconds: number): void {
  const { cam } = ui.r;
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

export function showMenu(ui: UI): void {
  const { records } = ui;
  const { bookmark, saves } = records;
  if (ui.mode === 'live') {
    // What waits for an answer gets one, and what was bought is bought, before the day is kept.
    answerAll(ui);
    if (ui.bm) ui.exitBuild();
    bookmark.keep();
    ui.leaveLive();
  }
  casCancel(ui);
  clearPins(ui);
  closePie(ui);
  ui.tips.hide();
  ui.moving = null;
  ui.mode = 'menu';
  ui.r.fullView = true;
  ui.r.cam.setZoom(2, true);
  ui.audio.modeMusic('menu');
  const show = () => {
    if (ui.mode !== 'menu' || ui.dlgs.length > 0) return;
    const menu = menuOf(ui, [
      ...(bookmark.isThere
        ? [
            {
              label: 'Продолжить',
              note: records.newestName.split('\n').slice(0, 2).join('. '),
              act: () => void records.goOn(),
            },
          ]
        : []),
      {
        label: 'День переезда',
        note: 'Семья Снегирь. Дождь, девять коробок, кроватей нет',
        act: () => bookmark.begin(() => startFamily(ui, 'snegir')),
      },
      { label: 'Вселиться к кому-нибудь', note: 'Восемнадцать семей. У всех что-то было', act: () => chooseFamily(ui) },
      { label: 'Новая семья', note: 'Лица, характеры, кто кому кто', act: () => ui.newCASGame() },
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
  if (saves.list.length === 0) void saves.ready.then(() => saves.list.length && show());
}

/** The family's first day with you: everybody else goes on as he was. */
export function startFamily(ui: UI, key: string): void {
  const isMoving = key === 'snegir';
  const seed = Math.floor(Math.random() * 1e6);
  // Early enough for breakfast: who begins at seven is not late on the first morning.
  const game = settle({ town: freshTown(), seed, t: isMoving ? 5 * DAY + 9 * HOUR + 30 : 6 * HOUR + 30 });
  const hh = [...game.households.values()].find((one) => one.key === key)!;
  play(game, hh);
  if (isMoving) {
    hh.movedIn = game.t - 590;
    setWeather(game, 'rain');
    for (const sim of game.members(hh)) sim.addMood('new_home', game.t);
  }
  ui.records.slot = undefined;
  install(ui, game);
  ui.startLive();
  if (isMoving)
    game.notify(
      'До ночи нужны кровати: клавиша B, «Раскладушка». Щёлкните по коробке, и кто-нибудь её разберёт. Что найдётся, ляжет в чулан семьи, он тоже под B.',
      { icon: 'm_bed', force: true },
    );
  game.notify(FAMILIES.find((family) => family.key === key)!.bio, { icon: 'm_house', force: true });
}

function play(game: Game, hh: Household): void {
  game.activeHH = hh.id;
  hh.since = game.day;
  const members = game.members(hh);
  for (const sim of members) sim.npc = false;
  game.sel = (members.find(({ isGrown }) => isGrown) ?? members[0]!).id;
}

function chooseFamily(ui: UI): void {
  const list = make('div', 'dhm3-choices');
  const box = dialog(ui, { title: 'К кому вселиться?', body: list, wide: true });
  for (const family of FAMILIES) {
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

export function newCASGame(ui: UI): void {
  const game = settle({ town: freshTown(), seed: Math.floor(Math.random() * 1e6) });
  install(ui, game);
  startCAS(ui, {
    onDone: (members, links, name) => {
      const hh = newHousehold(game, name, members);
      const all = game.members(hh);
      for (const [a, b, kind] of links) linkTwo(game, all[a]!, all[b]!, kind);
      for (const one of all)
        for (const other of all)
          if (one.id < other.id)
            Object.assign(game.bonds.of(one, other), { met: true, v: Math.max(40, game.bonds.of(one, other).v) });
      play(game, hh);
      for (const sim of all) sim.hidden = true;
      startMoveIn(ui, hh);
    },
    onCancel: () => ui.showMenu(),
  });
}

type Of = ReturnType<Game['members']>[number];

/** How two of a new household are related: «parent» means that the first is the parent of the other. */
function linkTwo(game: Game, a: Of, b: Of, kind: string): void {
  const rel = game.bonds.of(a, b);
  Object.assign(rel, { met: true, v: kind === 'roommate' ? 40 : 70 });
  rel.flags.st_friend = true;
  if (kind === 'parent') b.parents = [...new Set([...b.parents, a.id])];
  else if (kind === 'sibling') {
    // Parents whom nobody has seen make brothers of them, too.
    const shared = [...new Set([...a.parents, ...b.parents])];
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

function startMoveIn(ui: UI, hh: Household): void {
  const { game, r } = ui;
  ui.mode = 'movein';
  ui.moving = hh;
  ui.sight.lookInto(null);
  r.cam.setZoom(3, true);
  [r.cam.tx, r.cam.ty] = [106, 72];
  ui.audio.modeMusic('map');
  const back = make('button', 'dhm3-button', 'В меню');
  back.onclick = () => ui.showMenu();
  ui.mid.replaceChildren(
    make(
      'div',
      'dhm3-banner dhm3-panel',
      make('b', '', `Семья ${hh.name} ищет дом`),
      make('span', '', `Есть ${fmtMoney(hh.funds)}. На пустом участке дом придётся строить.`),
      back,
    ),
  );
  showPins(
    ui,
    game.lots
      .filter(({ zone, hh: owner }) => (zone === 'sale' || zone === 'empty') && owner === null)
      .map((lot) => {
        const price = priceOf(lot);
        const isDear = price > hh.funds;
        return {
          at: middle(lot),
          icon: lot.zone === 'sale' ? 'm_house' : 'm_tree',
          color: isDear ? '#8a8a8a' : '#3aa83a',
          label: fmtMoney(price),
          tip: `${lot.name}\n${lot.address}`,
          click: () => askHouse(ui, lot.id),
        };
      }),
  );
  ui.frame.focus();
}

function askHouse(ui: UI, lotId: number): void {
  const lot = ui.game.lots[lotId]!;
  const { cam } = ui.r;
  ({ x: cam.tx, y: cam.ty } = middle(lot));
  cam.setZoom(1);
  ui.sight.lookInto(lotId);
  let isStaying = false;
  dialog(ui, {
    title: lot.name,
    body: `${lot.address}. ${lot.zone === 'sale' ? 'Дом с мебелью. Кое-что ещё тёплое.' : 'Трава, тишина и соседский забор.'} Просят ${fmtMoney(priceOf(lot))}.`,
    buttons: [
      { label: 'Въезжаем', fn: () => ui.doMoveIn(lotId) },
      ...(lot.zone === 'sale'
        ? [
            {
              label: 'Осмотреться',
              fn: () => {
                isStaying = true;
                ui.tips.say('Заглядывайте, хозяева съехали. Колесо на себя: обратно в город.');
              },
            },
          ]
        : []),
      { label: 'Посмотрим другие' },
    ],
    onClose: () => ui.mode === 'movein' && !isStaying && ui.sight.zoom(3),
  });
}

export function doMoveIn(ui: UI, lotId: number): void {
  ui.records.bookmark.begin(() => moveIn(ui, lotId));
}

function moveIn(ui: UI, lotId: number): void {
  const { game, moving } = ui;
  if (!moving) return;
  const answer = moveInto(game, moving, lotId);
  if (answer !== true) {
    ui.audio.ui('deny');
    ui.tips.say(answer);
    return;
  }
  for (const sim of game.members(moving)) sim.hidden = false;
  ui.moving = null;
  ui.records.slot = undefined;
  ui.startLive();
  game.notify(
    `Семья ${moving.name} переехала: ${game.lots[lotId]!.name}. Осталось ${fmtMoney(moving.funds)}. Режимы покупки и строительства помогут обустроить дом.`,
    { icon: 'm_house', force: true },
  );
}

// Live play.

export function startLive(ui: UI): void {
  clearPins(ui);
  ui.mode = 'live';
  ui.sub = 'live';
  ui.sight.lookInto(ui.game.active?.lot ?? -1);
  ui.r.cam.setZoom(1, true);
  ui.game.speed = 1; // Nobody comes back to a town that runs away from him.
  showHud(ui);
  ui.sight.follow();
  ui.audio.modeMusic('live');
  ui.frame.focus();
}

export function leaveLive(ui: UI): void {
  answerAll(ui);
  closePie(ui);
  if (ui.bm) ui.exitBuild();
  clearPins(ui);
  ui.sub = 'live';
  ui.skip = null;
  ui.hud = null;
  ui.queueEl = undefined;
  ui.mid.replaceChildren();
  ui.tips.hide();
  ui.mode = 'menu';
}

const longestSkip = 120;

export function skipTick(ui: UI): void {
  const { game, skip } = ui;
  if (!skip) return;
  const until = Math.min(skip.to, game.t + longestSkip);
  while (game.t < until - 1e-6) game.step(Math.min(0.5, until - game.t));
  if (game.t >= skip.to - 1e-6) {
    ui.skip = null;
    ui.tips.say(`Время: ${fmtClock(game.t)}`);
    skipped(ui);
  }
  ui.refreshHud(true);
}

export function pause(ui: UI): void {
  const { game } = ui;
  const box = dialog(ui, { title: fmtClock(game.t) });
  const close = (act: () => unknown) => () => {
    box.close();
    act();
  };
  const later = (to: number) => close(() => (ui.skip = { to }));
  const morning = Math.ceil((game.t - 7 * HOUR) / DAY) * DAY + 7 * HOUR;
  const menu = menuOf(ui, [
    { label: 'Жить дальше', act: close(() => {}) },
    { label: 'Сохранить', act: close(() => saveDialog(ui)) },
    { label: 'Загрузить', act: close(() => loadDialog(ui)) },
    { label: 'Час спустя', act: later(game.t + 60) },
    { label: 'Сразу утро', act: later(morning > game.t ? morning : morning + DAY) },
    { label: 'Настройки', act: close(() => settings(ui)) },
    { label: 'Клавиши', act: close(() => help(ui)) },
    { label: 'В главное меню', act: close(() => ui.showMenu()) },
  ]);
  box.box.querySelector('.dhm3-dialog-body')!.append(menu);
  menu.querySelector('button')!.focus({ preventScroll: true });
}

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
  if (ui.mode === 'boot' || ui.dlgs.some(({ el }) => el.classList.contains('is-help'))) return;
  const table = make('dl', 'dhm3-keys');
  for (const [key, what] of keys) table.append(make('dt', '', key), make('dd', '', what));
  dialog(ui, { title: 'Клавиши', body: table, buttons: [{ label: 'Понятно' }] }).el.classList.add('is-help');
}

// Settings.

export function applySettings(ui: UI): void {
  const { autonomy, aging, lifespan, story, wishes, tips, shadows } = ui.settings;
  Object.assign(ui.game.opts, { autonomy, aging, lifespan, story, wishes, tips });
  ui.r.noShadows = !shadows;
  ui.audio.setVolumes(ui.settings);
  ui.audio.modeMusic(ui.mode === 'live' ? ui.sub : ui.mode === 'movein' ? 'map' : ui.mode);
}

export function settings(ui: UI): void {
  const form = make('div', 'dhm3-settings');
  const change = (part: Partial<Wishes>) => {
    ui.store.change(part);
    ui.applySettings();
  };
  const flag = (name: 'aging' | 'story' | 'wishes' | 'shadows' | 'edgeScroll' | 'hoverTips', label: string) => {
    const field = make('input');
    Object.assign(field, { type: 'checkbox', checked: ui.settings[name] });
    field.onchange = () => change({ [name]: field.checked });
    form.append(make('label', '', field, label));
  };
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
  dialog(ui, { title: 'Настройки', body: form, buttons: [{ label: 'Готово' }] });
}
