/*
 * Draws the pages around the play itself: the choice of a hero, the making of a new one, the menu,
 * the help and the settings. Each page is laid out anew from the screen size at every call and
 * keeps nothing of its own; what lasts is in `ui.lobby.front`, `ui.settings` and `ui.settingsWin`.
 * Data flows one way, from that state to the `hud`, and control comes back through the closures
 * given to buttons and click areas. Where a panel must fit its text, the text is measured first,
 * since the panel has to lie under it.
 */
import { MAX_HEROES } from '../rules/base.ts';
import type { Look, Sheet } from '../rules/records.ts';
import { LOOK, PATH_IDS, PATHS, RACE_IDS, RACES, START_ZONE } from '../tables/paths.ts';
import { ZONES, zoneName } from '../tables/zones.ts';
import type { UI } from '../ui.ts';
import { KEY_ACTIONS, keyLabel, keyOf, type Settings, usualSettings } from './keys.ts';
import { help, nameError, sexed, TITLE } from './texts.ts';

/**
 * `savedAt` is in milliseconds, so dividing by 3,600,000 gives hours. Ninety minutes give 1.5 and
 * read as 1 hour; fifty hours read as 2 days. A missing or zero time means no shift yet, and a
 * time ahead of the clock gives negative hours and reads as just now.
 */
const ago = (hero: Sheet): string => {
  if (!hero.savedAt) return `ещё не ${sexed(hero, 'выходила', 'выходил')} на смену`;
  const was = sexed(hero, 'была', 'был');
  const hours = (Date.now() - hero.savedAt) / 3_600_000;
  if (hours < 1) return `только что ${was} тут`;
  return hours < 24 ? `${was} тут ${Math.floor(hours)} ч назад` : `${was} тут ${Math.floor(hours / 24)} дн назад`;
};

/** Where a hero was last: the part of the zone, or the zone. */
export function placeName({ at, race }: Sheet): string {
  // A hero without a position, or in a zone the table does not know, is placed in the start zone
  // of the race.
  if (!at || !ZONES[at.zone]) return zoneName(START_ZONE[race]);
  // The bounds are strict: on the very edge of an area one is in none, and the zone's name is
  // used. Where areas overlap, the first in the table wins.
  const area = ZONES[at.zone]!.areas.find(({ x0, x1, z0, z1 }) => at.x > x0 && at.x < x1 && at.z > z0 && at.z < z1);
  return area?.name ?? zoneName(at.zone);
}

function drawTitle({ hud }: UI, w: number): void {
  hud.text(TITLE, w / 2, 18, '#f0d890', { align: 'center', size: 34, bold: true });
  const line = 'станция «Vessmark» · сервер «Перрон-1» · телефон свободен';
  // Measured at the same size 12 the line is drawn with, plus 10 on either side. Change one size
  // and the strip no longer fits its text.
  const width = hud.measure(line, 12) + 20;
  hud.rect((w - width) / 2, 54, width, 19, 'rgba(8,10,26,0.7)');
  hud.text(line, w / 2, 57, '#d0daf4', { align: 'center', size: 12 });
}

/** Dark behind it, for the carpet is as red as what goes wrong. */
function drawTrouble({ hud }: UI, text: string, y: number): void {
  const width = hud.measure(text) + 20;
  hud.rect((hud.w - width) / 2, y - 3, width, 19, 'rgba(8,10,26,0.8)');
  hud.text(text, hud.w / 2, y, '#ff9a8a', { align: 'center' });
}

export function drawSelect(ui: UI, w: number, h: number): void {
  const { hud, icons } = ui;
  const { front, heroes } = ui.lobby;
  drawTitle(ui, w);
  // The list takes 42% of the width up to 236: a screen 500 wide gives 210, and from about 562 on
  // it stays at 236.
  const wide = Math.min(236, w * 0.42);
  for (const [at, hero] of heroes.entries()) {
    // Panels are 44 high and 48 apart, so the third hero starts at 84 + 96 = 180.
    const y = 84 + at * 48;
    const isChosen = hero.id === front.sel;
    hud.panel(12, y, wide, 44);
    if (isChosen) hud.rect(14, y + 2, wide - 4, 40, 'rgba(216,191,114,0.2)');
    icons.hero(hud, 36, y + 22, 16, hero);
    hud.text(`${hero.name}`, 60, y + 6, '#ffffff', { bold: true });
    hud.text(
      `${PATHS[hero.path].name}, ур. ${hero.lvl}, ${ui.lobby.places.get(hero.id) ?? ''}`,
      60,
      y + 23,
      '#c8d0e0',
      {
        size: 10,
      },
    );
    // The whole panel takes the click, not just the name.
    hud.area(12, y, wide, 44, () => ui.lobby.select(hero.id));
  }
  const chosen = heroes.find(({ id }) => id === front.sel);
  if (chosen) hud.text(`${chosen.name}: ${ago(chosen)}`, w / 2, h - 92, '#e8ecf4', { align: 'center' });
  if (ui.lobby.isDiskFull)
    drawTrouble(
      ui,
      'На диске нет места. Последний вечер помнится, пока игра открыта, и запишется, когда место найдётся',
      h - 114,
    );
  const y = h - 64;
  // While the question stands, it replaces the bottom row: the early return leaves out entering,
  // creating and the settings. Both the name in the question and the deletion go by `front.sel`.
  if (front.confirm) {
    hud.panel(w / 2 - 180, y - 70, 360, 84);
    hud.text(`Проводить ${chosen?.name ?? ''} навсегда?`, w / 2, y - 56, '#ffffff', {
      align: 'center',
      size: 13,
      bold: true,
    });
    hud.button(w / 2 - 160, y - 26, 150, 28, 'Нет, пусть живёт', true, () => (front.confirm = false));
    hud.button(w / 2 + 10, y - 26, 150, 28, 'Проводить', false, () => ui.lobby.deleteHero(front.sel));
    return;
  }
  // With the list full the button is not drawn at all, so creation cannot be started from here.
  if (heroes.length < MAX_HEROES)
    hud.button(w / 2 - 250, y, 150, 32, 'Новый герой', false, () => ui.lobby.startCreate());
  hud.button(w / 2 - 90, y, 180, 32, 'Войти на станцию', true, () => ui.keeper.bookmark.goOn(front.sel));
  hud.button(w / 2 + 100, y, 74, 32, 'Удалить', false, () => (front.confirm = true));
  hud.button(w / 2 + 182, y, 74, 32, 'Настройки', false, () => ui.openSettings());
}

export function drawCreate(ui: UI, w: number, h: number): void {
  const { hud } = ui;
  const { front } = ui.lobby;
  const { draft } = front;
  // Without a draft there is nothing to show, and all the closures below rely on it being there.
  if (!draft) return;
  drawTitle(ui, w);
  const wide = Math.min(276, w * 0.46);
  const x = 12;
  hud.panel(x, 78, wide, 268);
  let y = 88;
  // Each call moves the shared `y` down by 24, so the order of calls is the order on the screen.
  // The arrows hand `change` a step of -1 or 1.
  const row = (name: string, value: string, change: (by: number) => void) => {
    hud.text(name, x + 12, y + 5, '#a8b0c8', { size: 11 });
    hud.button(x + 92, y, 20, 20, '‹', false, () => change(-1));
    // The middle between the outer edges of the two arrows, which are at x + 92 and x + wide - 12.
    hud.text(value, x + 92 + (wide - 104) / 2, y + 4, '#ffffff', { align: 'center', bold: true });
    hud.button(x + wide - 32, y, 20, 20, '›', false, () => change(1));
    y += 24;
  };
  // Goes round at both ends. The length is added because `%` keeps the sign in JavaScript: in a
  // list of three, one step back from 0 gives (0 - 1 + 3) % 3 = 2 instead of -1.
  const turn = <T>(list: readonly T[], now: T, by: number): T =>
    list[(list.indexOf(now) + by + list.length) % list.length]!;
  // The change comes first, so that `showDraft` already finds the new draft.
  const choose = (change: () => void) => {
    change();
    ui.lobby.showDraft();
  };
  row('Народ', RACES[draft.race].name, (by) => choose(() => (draft.race = turn(RACE_IDS, draft.race, by))));
  row('Путь', PATHS[draft.path].name, (by) => choose(() => (draft.path = turn(PATH_IDS, draft.path, by))));
  // There are two values, so both arrows do the same and the direction is ignored.
  row('Пол', sexed(draft, 'она', 'он'), () => choose(() => (draft.sex = draft.sex === 'f' ? 'm' : 'f')));
  // Looks are stored from 0 and shown from 1. With five kinds, a step back from 0 stores 4 and
  // shows 5 of 5. The remainder in the label keeps a stored number beyond `count` within the range
  // shown.
  const look = (name: string, key: keyof Look, count: number) =>
    row(name, `${(draft.look[key] % count) + 1} из ${count}`, (by) =>
      choose(() => (draft.look[key] = (draft.look[key] + by + count) % count)),
    );
  look('Причёска', 'hair', LOOK.hairs);
  look('Цвет волос', 'hairColour', LOOK.hair.length);
  look('Лицо', 'face', LOOK.faces);
  look('Кожа', 'skin', LOOK.skin.length);
  look('Куртка', 'coat', LOOK.coat.length);
  // These two rows come last, so other races get no gap in the middle. All ten rows end at 88 +
  // 240 = 328, inside the panel, which ends at 346.
  if (draft.race === 'kitsel') {
    look('Уши', 'ears', LOOK.ears);
    look('Хвост', 'tail', LOOK.tails);
  }
  const right = Math.min(250, w * 0.4);
  const [race, path] = [RACES[draft.race], PATHS[draft.path]];
  // Counted with the same width and size as the two `wrapText` calls below. If they differ, the
  // panel is too short or too long for its text.
  const lines = hud.wrapCount(race.about, right - 24, 12) + hud.wrapCount(path.about, right - 24, 12);
  hud.panel(w - right - 12, 78, right, 64 + lines * 14);
  hud.text(race.name, w - right, 86, '#f0d890', { bold: true });
  // `wrapText` answers with the height at which to go on, so the path's name follows however many
  // lines the race takes.
  const next = hud.wrapText(race.about, w - right, 104, right - 24, '#e0e4f0', 12);
  hud.text(path.name, w - right, next + 8, path.colour, { bold: true });
  hud.wrapText(path.about, w - right, next + 26, right - 24, '#e0e4f0', 12);
  const bottom = h - 64;
  hud.panel(w / 2 - 110, bottom - 58, 220, 48);
  hud.text('Имя (просто печатайте)', w / 2, bottom - 52, '#c8d0e0', { align: 'center', size: 12 });
  // The cursor shows in the first half of each second of `ui.time`; a space holds its place in the
  // second half.
  hud.text(`${draft.name}${ui.time % 1 < 0.5 ? '|' : ' '}`, w / 2, bottom - 31, '#ffffff', {
    align: 'center',
    size: 14,
    bold: true,
  });
  // An error already set on `front` goes before the check of the name, which is made anew at each
  // drawing against the names of all heroes.
  const error =
    front.error ??
    nameError(
      draft.name,
      ui.lobby.heroes.map(({ name }) => name),
    );
  if (error) drawTrouble(ui, error, bottom - 76);
  hud.button(w / 2 - 90, bottom, 180, 32, 'Создать', true, () => ui.lobby.createHero());
  // With no heroes yet there is no list to go back to.
  if (ui.lobby.heroes.length)
    hud.button(w / 2 + 100, bottom, 90, 32, 'Назад', false, () => ui.lobby.enterFront('select'));
  // Runs the same `startCreate` that opens this page from the list of heroes.
  hud.button(w / 2 - 190, bottom, 90, 32, 'Случайно', false, () => ui.lobby.startCreate());
}

export function drawMenu(ui: UI, w: number, h: number): void {
  const { hud } = ui;
  // Leaving the game is offered only where `onExit` was given; otherwise an empty list is spread
  // and adds no row. The frame grows with the rows: four make 44 + 152 = 196.
  const rows: readonly (readonly [string, () => void])[] = [
    ['Вернуться на станцию', () => ui.closeMenu()],
    ['Настройки и клавиши', () => ui.openSettings()],
    ['Как играть', () => ui.openHelp()],
    ['К выбору героя', () => ui.logout(false)],
    ...(ui.opts.onExit ? ([['Выйти из игры', () => ui.logout(true)]] as const) : []),
  ];
  // On a low screen the frame stops at 20 from the top instead of sliding out of sight.
  const [x, y] = [w / 2 - 120, Math.max(20, h / 2 - 120)];
  hud.rect(0, 0, w, h, 'rgba(4,6,16,0.5)');
  hud.winFrame(x, y, 240, 44 + rows.length * 38, 'Меню', () => ui.closeMenu());
  for (const [at, [label, act]] of rows.entries()) hud.button(x + 16, y + 38 + at * 38, 208, 30, label, at === 0, act);
}

export function drawHelp(ui: UI, w: number, h: number): void {
  const { hud, settings } = ui;
  const width = Math.min(620, w - 16);
  const x = w / 2 - width / 2;
  hud.rect(0, 0, w, h, 'rgba(4,6,16,0.62)');
  const columns = width > 420 ? 3 : 2;
  // Leaves out bar2 to bar9 and bar10 to bar19, so one bar key stands for the whole row. The
  // pattern is bound only to the start, so longer ids that begin this way are dropped too.
  const list = KEY_ACTIONS.filter(({ id }) => !/^bar([2-9]|1\d)/.test(id));
  const lines = help.reduce((count, line) => count + hud.wrapCount(`• ${line}`, width - 32, 13), 0);
  // Each line takes 14, each paragraph 5 more, each row of keys 19: ten keys in three columns make
  // four rows, or 76. The screen's height caps the sum, and then the key list is what gets cut.
  const height = Math.min(h - 28, 112 + lines * 14 + help.length * 5 + Math.ceil(list.length / columns) * 19);
  const first = Math.round((h - height) / 2);
  hud.winFrame(x, first, width, height, 'Как играть', () => ui.closeHelp());
  let y = first + 38;
  for (const line of help) y = hud.wrapText(`• ${line}`, x + 16, y, width - 32, '#ffffff', 13) + 5;
  y += 10;
  for (const [at, { id, name }] of list.entries()) {
    const [left, top] = [x + 16 + (at % columns) * ((width - 32) / columns), y + Math.floor(at / columns) * 19];
    // Keys fill the table row by row, so once one is too low the rest are as well. The 50 left
    // free hold the button.
    if (top > first + height - 50) break;
    hud.text(keyLabel(keyOf(settings, id)), left, top, '#f0d890', { bold: true, size: 11 });
    hud.text(name, left + 46, top, '#c8d0e0', { size: 11 });
  }
  hud.button(w / 2 - 60, first + height - 36, 120, 26, 'Понятно', true, () => ui.closeHelp());
}

export function drawSettings(ui: UI, w: number, h: number): void {
  const { hud, settings, settingsWin } = ui;
  if (!settingsWin) return;
  const width = Math.min(640, w - 12);
  const x = w / 2 - width / 2;
  hud.rect(0, 0, w, h, 'rgba(4,6,16,0.62)');
  const columns = width > 460 ? 3 : 2;
  const rows = Math.ceil(KEY_ACTIONS.length / columns);
  // Rows shrink on low screens so that every key stays in the window: at a height of 400 with ten
  // rows each gets 190 / 10 = 19 instead of 24.
  const row = Math.min(24, (h - 210) / rows);
  const height = Math.min(h - 20, 200 + rows * row);
  const top = Math.round((h - height) / 2);
  const bottom = top + height;
  hud.winFrame(x, top, width, height, 'Настройки', () => ui.closeSettings());
  // `at` counts cells in two columns, so 3 is the right cell of the second line. `shown` is only
  // the label; the step works on the stored number.
  const dial = (
    at: number,
    name: string,
    key: 'sound' | 'music' | 'mouse' | 'ui' | 'res',
    [least, most, step]: readonly [number, number, number],
    shown: string,
  ) => {
    const [left, y] = [x + 14 + (at % 2) * (width / 2), top + 34 + Math.floor(at / 2) * 28];
    hud.text(name, left, y + 4, '#c8d0e0', { size: 11 });
    // Held within the limits, then rounded to hundredths: 0.7 + 0.1 gives 0.7999999999999999 in
    // floating point and is stored as 0.8. Without the rounding such remainders would pile up with
    // each click.
    const change = (by: number) =>
      ui.set({
        [key]: Math.round(Math.min(most, Math.max(least, settings[key] + by * step)) * 100) / 100,
      } as Partial<Settings>);
    hud.button(left + 122, y, 22, 20, '−', false, () => change(-1));
    hud.text(shown, left + 170, y + 4, '#ffffff', { align: 'center', size: 11 });
    hud.button(left + 196, y, 22, 20, '+', false, () => change(1));
  };
  // Loudness is stored from 0 to 1 and shown from 0 to 10, so 0.3 reads as 3.
  dial(0, 'Звуки', 'sound', [0, 1, 0.1], String(Math.round(settings.sound * 10)));
  dial(1, 'Музыка', 'music', [0, 1, 0.1], String(Math.round(settings.music * 10)));
  dial(2, 'Скорость мыши', 'mouse', [0.2, 3, 0.2], String(Math.round(settings.mouse * 10) / 10));
  dial(3, 'Размер окон', 'ui', [0.8, 1.6, 0.1], `${Math.round(settings.ui * 100)}%`);
  dial(4, 'Точек в строке', 'res', [480, 2560, 160], String(settings.res));
  // Fills the sixth cell, to the right of the fifth dial: both are at top + 90.
  hud.button(x + width / 2 + 14, top + 90, 204, 20, `Крупинки: ${settings.isDitherOff ? 'нет' : 'есть'}`, false, () =>
    ui.set({ isDitherOff: !settings.isDitherOff }),
  );
  for (const [at, { id, name }] of KEY_ACTIONS.entries()) {
    const [left, y] = [x + 14 + (at % columns) * ((width - 22) / columns), top + 126 + Math.floor(at / columns) * row];
    // A click only notes which action waits for a key; until `wait` changes, that button asks for
    // one instead of showing its key.
    const isWaiting = settingsWin.wait === id;
    hud.text(name, left, y + 3, '#c8d0e0', { size: 11 });
    hud.button(
      left + (width - 22) / columns - 62,
      y,
      52,
      row - 4,
      isWaiting ? 'клавиша?' : keyLabel(keyOf(settings, id)),
      isWaiting,
      () => (settingsWin.wait = id),
    );
  }
  if (settingsWin.msg)
    hud.text(settingsWin.msg.text, w / 2, bottom - 60, settingsWin.msg.col, { align: 'center', size: 11 });
  // `keys` comes after the spread, so the player's own keys are emptied whatever the usual
  // settings hold.
  hud.button(w / 2 - 150, bottom - 38, 140, 24, 'Как было вначале', false, () =>
    ui.set({ ...usualSettings, keys: {} }),
  );
  // Not lit while a key is awaited.
  hud.button(w / 2 + 10, bottom - 38, 140, 24, 'Готово', !settingsWin.wait, () => ui.closeSettings());
}
