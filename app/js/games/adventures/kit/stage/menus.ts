import type { FrontEnd } from './front-end.ts';
import { readSlots } from './slots.ts';

export type MenuKind = 'main' | 'save' | 'load' | 'options' | 'keys';

export interface MenuItem {
  text: string;
  act?(): void;
  /** What has a value goes one step down or up. */
  step?(side: -1 | 1): void;
}

export const menuTitles: Readonly<Record<MenuKind, string>> = {
  main: 'МЕНЮ',
  save: 'СОХРАНИТЬ ИГРУ',
  load: 'ЗАГРУЗИТЬ ИГРУ',
  options: 'НАСТРОЙКИ',
  keys: 'КЛАВИШИ',
};

/** Whoever comes back presses what he would press anywhere. */
export const endsPause = ['Escape', 'Enter', ' '];

/** What a player is told who has saved, or could not. */
export const savedTexts = {
  yes: 'Записано. Плимб заверил лапой.',
  full: 'Не записалось: кончилось место.',
  busy: 'Сейчас не до записей.',
  none: 'Тут нечего читать.',
} as const;

const keys = [
  'Щелчок: идти и браться',
  '1 2 3 4, колесо: как именно',
  'I, Tab: коробка Дровика',
  'Пробел: дальше',
  'Esc: мимо сцены, меню',
  'P: пауза',
  'F5: записать, F9: вернуть',
];

const slotLabels: Readonly<Record<string, string>> = { auto: 'Авто', quick: 'F5' };
const slotNames = ['1', '2', '3', '4', '5', '6', '7'];
/** How long a line stands, compared with the middle speed. */
const speeds = [
  ['неспешно', 1.5],
  ['обычно', 1],
  ['быстро', 0.6],
] as const;
/** Tenths; after the loudest comes silence. */
const turned = (level: number, side: -1 | 1) => ((Math.round(level * 10) + side + 11) % 11) / 10;

const after = <T>(list: readonly T[], value: T): T => list[(list.indexOf(value) + 1) % list.length]!;

function slotItems(ui: FrontEnd, names: readonly string[], act: (name: string) => void): MenuItem[] {
  const slots = readSlots(ui.ep.SAVE_KEY);
  return names.map((name) => {
    const slot = slots[name];
    const label = slotLabels[name] ?? name;
    return { text: slot ? `${label}. ${slot.name}, ${slot.when}` : `${label}. пусто`, act: () => act(name) };
  });
}

const menus: Readonly<Record<MenuKind, (ui: FrontEnd) => MenuItem[]>> = {
  main: (ui) => [
    { text: 'Продолжить', act: () => ui.closeMenu() },
    { text: 'Сохранить', act: () => ui.openMenu('save') },
    { text: 'Загрузить', act: () => ui.openMenu('load') },
    { text: 'Настройки', act: () => ui.openMenu('options') },
    { text: 'Клавиши', act: () => ui.openMenu('keys') },
    { text: 'В титульный кадр', act: () => ui.toTitle() },
  ],
  save: (ui) => [
    ...slotItems(ui, slotNames, (name) => {
      ui.openMenu('save', ui.saveAndTell(name));
    }),
    { text: 'Назад', act: () => ui.backInMenu() },
  ],
  load: (ui) => [
    ...slotItems(ui, ['auto', ...('quick' in readSlots(ui.ep.SAVE_KEY) ? ['quick'] : []), ...slotNames], (name) => {
      if (!ui.loadSlot(name)) ui.openMenu('load', savedTexts.none);
    }),
    { text: 'Назад', act: () => ui.backInMenu() },
  ],
  options: (ui) => {
    const { speed } = ui.settings.values;
    const nextSpeed = after(
      speeds.map(([, value]) => value as number),
      speed,
    );
    const level = (name: 'effects' | 'music', label: string): MenuItem => {
      const value = ui.settings.values[name];
      const step = (side: -1 | 1) => ui.changeSettings({ [name]: turned(value, side) });
      return { text: `${label}: ${Math.round(value * 100)}%`, act: () => step(1), step };
    };
    return [
      level('effects', 'Звуки'),
      level('music', 'Музыка'),
      {
        text: `Реплики: ${speeds.find(([, value]) => value === speed)?.[0] ?? 'обычно'}`,
        act: () => ui.changeSettings({ speed: nextSpeed }),
      },
      { text: 'Назад', act: () => ui.backInMenu() },
    ];
  },
  keys: (ui) => [...keys.map((text) => ({ text })), { text: 'Назад', act: () => ui.backInMenu() }],
};

export const menuItems = (ui: FrontEnd, kind: MenuKind): MenuItem[] => menus[kind](ui);
