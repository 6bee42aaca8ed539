/** What pauses the game: its menu and its help. And the choice of skills for a button. */
import { COL } from '../picture/palette.ts';
import type { Pen } from '../picture/shapes.ts';
import { H, W } from '../rules/core.ts';
import { bindSkill, skillChoices } from '../rules/learning.ts';
import type { Game } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { bevel, inR, type Rect, skillBtn, text } from './hud.ts';
import { stoneButton } from './screens.ts';

export interface MenuItem {
  id: string;
  r: Rect;
}

const percent = (share: number) => `${Math.round(share * 100)}%`;
const onOff = (isOn: boolean) => (isOn ? 'да' : 'нет');

/**
 * Any menu but `main` gets the settings rows. Labels are built anew at each painting, so a changed
 * setting shows at once.
 */
export function drawMenu(ui: UI, c: Pen): void {
  const { values } = ui.settings;
  const rows: readonly (readonly [id: string, label: string])[] =
    ui.menu === 'main'
      ? [
          ['opts', 'Настройки'],
          ['help', 'Управление'],
          ['save', 'Сохранить и выйти'],
          ['back', 'Вернуться в игру'],
        ]
      : [
          ['sfx', `Звуки: ${percent(values.sfx)}`],
          ['music', `Музыка: ${percent(values.music)}`],
          ['labels', `Названия вещей: ${onOff(values.labels)}`],
          ['light', `Темнее: ${onOff(values.lowLight)}`],
          ['back2', 'Назад'],
        ];
  c.fillStyle = 'rgba(0,0,0,.55)';
  c.fillRect(0, 0, W, H);
  // Covers the whole picture without a deed of its own, and is entered before the buttons that lie
  // on it.
  ui.hits.hit({ x: 0, y: 0, width: W, height: H }, 'menu');
  // Each row takes 50, and the block sits 20 above the true middle.
  const top = (H - rows.length * 50) / 2 - 20;
  for (const [at, [id, label]] of rows.entries()) {
    const r = { x: 260, y: top + at * 50, w: 280, h: 40 };
    stoneButton(c, r, label, inR(ui.mx, ui.my, r));
    // The prefix catches both `back` and `back2`, so each of the two menus has one main button.
    const isMain = id.startsWith('back'); // Whoever only presses Enter comes back into the game.
    ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `menu-${id}`, { act: () => ui.obey(id), isMain });
  }
}

/**
 * Words for the help page and nothing more: changing a key elsewhere does not change them.
 * Thirteen rows end at 134 + 12 * 29 = 482; a fourteenth at 511 would run into the line at 506.
 */
const keys: readonly (readonly [string, string])[] = [
  ['Левая кнопка', 'идти, бить, говорить, брать'],
  ['Правая кнопка', 'второе умение'],
  ['Shift + щелчок', 'бить с места; в сумке: переложить'],
  ['Alt', 'показать названия вещей'],
  ['1 2 3 4', 'выпить с пояса'],
  ['F1 – F8', 'запомненные умения'],
  ['A, I, T, Q', 'герой, вещи, умения, задания'],
  ['Tab', 'карта'],
  ['R', 'бег или шаг'],
  ['W', 'сменить оружие'],
  ['Пробел', 'закрыть всё'],
  ['H', 'эта страница'],
  ['Esc', 'меню'],
];
export function drawHelp(ui: UI, c: Pen): void {
  c.fillStyle = 'rgba(0,0,0,.8)';
  c.fillRect(0, 0, W, H);
  bevel(c, 130, 50, 540, 490, '#b09a60', '#2c2418', 2);
  text(c, 'Управление', W / 2, 92, COL.gold, { size: 24, align: 'center', bold: true });
  for (const [at, [key, what]] of keys.entries()) {
    text(c, key, 340, 134 + at * 29, COL.tan, { size: 15, align: 'right' });
    text(c, what, 362, 134 + at * 29, COL.white, { size: 15 });
  }
  text(c, 'Гусь неуправляем.', W / 2, 506, COL.dim, { size: 13, align: 'center' });
  // A click anywhere closes the page.
  ui.hits.hit({ x: 0, y: 0, width: W, height: H }, 'help', { act: () => ui.closeMenu() });
}

export function drawSkillPick(ui: UI, c: Pen, game: Game): void {
  const side = ui.pages.skillPick;
  if (!side) return;
  const list = skillChoices(game, side);
  const perRow = 9;
  for (const [at, id] of list.entries()) {
    // Nine to a row, filled from the bottom: choice 10 stands in column 1 of row 1, at y 450.
    const [column, row] = [at % perRow, Math.floor(at / perRow)];
    // Columns start over the button being changed and run towards the middle of the bar:
    // rightwards from 112, leftwards from 641.
    const x = side === 'left' ? 112 + column * 50 : 641 - column * 50;
    const r = { x, y: 500 - row * 50, w: 47, h: 47 };
    c.fillStyle = '#0c0a08';
    c.fillRect(r.x - 1, r.y - 1, 49, 49);
    skillBtn(c, r, id, game, ui);
    bevel(c, r.x, r.y - 1, 48, 48, inR(ui.mx, ui.my, r) ? '#ffe080' : '#8a7a52', '#14100c');
    // The hint is placed by the topmost row, whichever row the pointer is in, so it does not cover
    // other choices. With twelve choices that is 450.
    if (inR(ui.mx, ui.my, r)) ui.tips.skill(id, r.x + 23, 500 - Math.floor((list.length - 1) / perRow) * 50);
    ui.hits.hit({ x: r.x, y: r.y, width: 47, height: 47 }, `pick-${id}`, {
      act: () => {
        // The skill is bound first, then the choice closes.
        bindSkill(game, side, id);
        ui.pages.pickSkill(null);
      },
    });
  }
}

/**
 * The keys of `deeds` are the row ids of `drawMenu`, and a new row needs an entry here too. An
 * unknown id does nothing.
 */
export function obeyMenu(ui: UI, id: string): void {
  const { values } = ui.settings;
  // One tenth louder, and from full back to silence: 0.7 gives 0.8, and 1 gives 11 % 11 = 0.
  // Rounding first keeps fractions from piling up over many clicks.
  const louder = (volume: number) => ((Math.round(volume * 10) + 1) % 11) / 10;
  const deeds: Record<string, () => void> = {
    opts: () => ui.openMenu('opts'),
    help: () => ui.showHelp(),
    save: () => {
      ui.closeMenu();
      ui.exitToSelect();
    },
    back: () => ui.closeMenu(),
    // The settings can also be left when no game is running; there is no game menu to return to
    // then, so they just close.
    back2: () => (ui.g ? ui.openMenu() : ui.closeMenu()),
    sfx: () => ui.settings.change({ sfx: louder(values.sfx) }),
    music: () => ui.settings.change({ music: louder(values.music) }),
    labels: () => ui.settings.change({ labels: !values.labels }),
    light: () => ui.settings.change({ lowLight: !values.lowLight }),
  };
  deeds[id]?.();
}
