import type { TextPair } from '#shell/texts.ts';
import { walkButtons } from '../../kit/walk-buttons.ts';
import { order } from '../rules/orders.ts';
import type { UI } from '../ui.ts';
import { confirmPick, startLesson, startPick } from './beginning.ts';
import { buyNext, learn, press, useGlyph } from './board.ts';
import { beginTarget } from './hands.ts';

export const actions = {
  ability0: ['Способность 1', 'Ability 1'],
  ability1: ['Способность 2', 'Ability 2'],
  ability2: ['Способность 3', 'Ability 3'],
  ability3: ['Главная способность', 'Ultimate'],
  item0: ['Вещь 1', 'Item 1'],
  item1: ['Вещь 2', 'Item 2'],
  item2: ['Вещь 3', 'Item 3'],
  item3: ['Вещь 4', 'Item 4'],
  item4: ['Вещь 5', 'Item 5'],
  item5: ['Вещь 6', 'Item 6'],
  tp: ['Свиток', 'Scroll'],
  amove: ['Идти и бить', 'Attack-move'],
  stop: ['Стоять', 'Stand'],
  shop: ['Лавка', 'Shop'],
  next: ['Купить по совету', 'Buy as advised'],
  talents: ['Таланты', 'Talents'],
  glyph: ['Глиф', 'Glyph'],
  scan: ['Прислушаться', 'Listen'],
  chat: ['Сказать', 'Say'],
  score: ['Счёт', 'Score'],
  center: ['К герою', 'To the hero'],
  follow: ['Следить за героем', 'Follow the hero'],
  menu: ['Меню', 'Menu'],
} as const satisfies Record<string, TextPair>;
export type Action = keyof typeof actions;
export const keys: Readonly<Record<Action, readonly string[]>> = {
  ability0: ['KeyQ'],
  ability1: ['KeyW'],
  ability2: ['KeyE'],
  ability3: ['KeyR'],
  item0: ['Digit1'],
  item1: ['Digit2'],
  item2: ['Digit3'],
  item3: ['Digit4'],
  item4: ['Digit5'],
  item5: ['Digit6'],
  tp: ['KeyT'],
  amove: ['KeyA'],
  stop: ['KeyS'],
  shop: ['KeyB'],
  next: ['KeyN'],
  talents: ['KeyO'],
  glyph: ['KeyG'],
  scan: ['KeyX'],
  chat: ['Enter', 'NumpadEnter'],
  score: ['Tab'],
  center: ['Space'],
  follow: ['KeyF'],
  menu: ['Escape'],
};

/** What is read and set while the match waits. */
export const isMenuOpen = ({ overlay }: UI): boolean =>
  overlay === 'menu' || overlay === 'options' || overlay === 'help';

/** Arrows, Tab and Enter in whatever is drawn to be clicked, while nobody plays. */
export function walkMenus(ui: UI, code: string): boolean {
  if (ui.chat.isOpen || (ui.screen === 'game' && !isMenuOpen(ui) && !ui.isOver)) return false;
  if (!walkButtons(ui, code)) return false;
  ui.audio.play('click');
  return true;
}

/** What a key does now; answers whether it was meant for the game. */
export function pressKey(ui: UI, code: string, event?: Event): boolean {
  const has = (action: Action) => ui.input.keys[action].includes(code);
  const isControl = event instanceof KeyboardEvent && event.ctrlKey;
  if (has('menu')) {
    goBack(ui);
    return true;
  }
  if (ui.input.isHelp(code) && (ui.screen === 'title' || ui.screen === 'game')) {
    if (ui.overlay === 'help') goBack(ui);
    else ui.show('help');
    return true;
  }
  if (ui.screen === 'title' && (code === 'Enter' || code === 'Space')) {
    const { wins, losses, lessons } = ui.profile;
    if (ui.overlay) ui.close();
    else if (wins + losses + lessons === 0) startLesson(ui);
    else ui.go('lobby');
    return true;
  }
  if (ui.screen === 'lobby' && code === 'Enter') {
    startPick(ui);
    return true;
  }
  if (ui.screen === 'pick' && code === 'Enter') {
    confirmPick(ui);
    return true;
  }
  if (ui.screen !== 'game' || ui.isOver || isMenuOpen(ui)) return false;
  for (const slot of [0, 1, 2, 3] as const) {
    if (!has(`ability${slot}`)) continue;
    if (isControl) learn(ui, slot);
    else press(ui, slot);
    return true;
  }
  for (const slot of [0, 1, 2, 3, 4, 5] as const) if (has(`item${slot}`)) beginTarget(ui, 'item', slot);
  if (has('tp')) beginTarget(ui, 'item', 'tp');
  else if (has('amove')) beginTarget(ui, 'amove', 0);
  else if (has('stop') && ui.g && ui.player) order(ui.g, ui.player, { type: 'hold' });
  else if (has('shop')) ui.toggle('shop');
  else if (has('next')) buyNext(ui);
  else if (has('talents')) ui.toggle('talents');
  else if (has('glyph')) useGlyph(ui);
  else if (has('scan')) beginTarget(ui, 'scan', 0);
  else if (has('chat')) {
    if (ui.player) ui.chat.open();
  } else if (has('follow')) ui.camera.toggle();
  else if (ui.input.isPause(code)) goBack(ui);
  return false;
}

/** One step back, from whatever is open. */
export function goBack(ui: UI): void {
  if (ui.chests.shown) {
    ui.chests.end();
    return;
  }
  if (ui.screen !== 'game') {
    if (ui.overlay) ui.close();
    else if (ui.screen === 'pick') ui.go('lobby');
    else if (ui.screen === 'lobby' || ui.screen === 'heroes' || ui.screen === 'armory') ui.go('title');
    return;
  }
  if (ui.isOver) return;
  if (ui.chat.isOpen) ui.chat.close();
  else if (ui.hands.targeting) ui.hands.aim();
  else if (ui.overlay) ui.back();
  else ui.show('menu');
}
