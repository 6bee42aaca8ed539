import type { TextPair } from '#shell/texts.ts';
import { walkButtons } from '../../kit/walk-buttons.ts';
import type { UI } from '../ui.ts';
import { H, W } from '../view/measures.ts';
import { startLesson, startMatch } from './match.ts';
import { act, pressGame } from './orders.ts';

export type Action =
  | 'q'
  | 'w'
  | 'e'
  | 'r'
  | 'd'
  | 'f'
  | 'i1'
  | 'i2'
  | 'i3'
  | 'i4'
  | 'i5'
  | 'i6'
  | 'attack'
  | 'stop'
  | 'recall'
  | 'shop'
  | 'camlock'
  | 'score'
  | 'chat';

export const names: Readonly<Record<Action, TextPair>> = {
  q: ['Умение 1', 'Ability 1'],
  w: ['Умение 2', 'Ability 2'],
  e: ['Умение 3', 'Ability 3'],
  r: ['Умение 4', 'Ability 4'],
  d: ['Заклинание 1', 'Spell 1'],
  f: ['Заклинание 2', 'Spell 2'],
  i1: ['Вещь 1', 'Thing 1'],
  i2: ['Вещь 2', 'Thing 2'],
  i3: ['Вещь 3', 'Thing 3'],
  i4: ['Вещь 4', 'Thing 4'],
  i5: ['Вещь 5', 'Thing 5'],
  i6: ['Вещь 6', 'Thing 6'],
  attack: ['Идти и бить', 'Walk and strike'],
  stop: ['Стоять', 'Stop'],
  recall: ['Домой', 'Go home'],
  shop: ['Лавка', 'Shop'],
  camlock: ['Камера', 'Camera'],
  score: ['Таблица', 'Table'],
  chat: ['Чат', 'Chat'],
};

export const keyTable: Readonly<Record<Action, readonly string[]>> = {
  q: ['KeyQ'],
  w: ['KeyW'],
  e: ['KeyE'],
  r: ['KeyR'],
  d: ['KeyD'],
  f: ['KeyF'],
  i1: ['Digit1'],
  i2: ['Digit2'],
  i3: ['Digit3'],
  i4: ['Digit4'],
  i5: ['Digit5'],
  i6: ['Digit6'],
  attack: ['KeyA'],
  stop: ['KeyS'],
  recall: ['KeyB'],
  shop: ['KeyP'],
  camlock: ['KeyY'],
  score: ['Tab'],
  chat: ['Enter', 'NumpadEnter'],
};

/** Arrows, Tab and Enter in whatever is drawn to be clicked, while nobody plays. */
function walkMenus(ui: UI, code: string): boolean {
  if (ui.screen === 'game' && (!ui.overlay || ui.overlay === 'shop')) return false;
  if (!walkButtons(ui, code)) return false;
  ui.mouse.moveTo(ui.mouse, true);
  ui.audio.play('click');
  return true;
}

export function press(ui: UI, code: string): void {
  if (code.startsWith('Mouse')) click(ui, Number(code.at(-1)));
  else if (code === 'Escape') escape(ui);
  else if (ui.input.isHelp(code) && (ui.screen === 'title' || ui.screen === 'game')) ui.toggleHelp();
  else if (walkMenus(ui, code)) return;
  else if (ui.screen === 'game' && !ui.overlay && ui.g) pressGame(ui, ui.g, code);
  else if (ui.screen === 'game' && ui.overlay === 'shop' && ui.input.keys.shop.includes(code)) ui.close();
  else if (code === 'Enter' && !ui.overlay) {
    if (ui.screen === 'title' && !ui.profile.wins && !ui.profile.losses) startLesson(ui);
    else if (ui.screen === 'title') ui.go('select');
    else if (ui.screen === 'select') startMatch(ui);
    else if (ui.screen === 'end') ui.go('title');
  }
}

function click(ui: UI, button: number): void {
  const { x, y } = ui.input.pointer;
  ui.mouse.moveTo({ x: x * W, y: y * H }, true);
  const region = ui.R.blocks.under(ui.mouse.x, ui.mouse.y);
  if (region) {
    if (region.isDisabled) return;
    if (button === 2 && region.rightAct) region.rightAct();
    else if (region.act && button !== 1) {
      if (region.id !== 'mini') ui.audio.play('click');
      region.act();
    }
    return;
  }
  if (ui.screen === 'game' && !ui.overlay && ui.g) act(ui, ui.g, button);
}

export function escape(ui: UI): void {
  if (ui.overlay === 'chest') {
    if (ui.chests.shown?.phase !== 'opening') ui.closeChest();
  } else if (ui.screen === 'select' || ui.screen === 'collection' || ui.screen === 'profile') ui.go('title');
  else if (ui.screen !== 'game') ui.close();
  else if (ui.isTyping) ui.type(false);
  else if (ui.aim.now) ui.aim.drop();
  else if (ui.overlay) ui.back();
  else ui.show('menu');
}
