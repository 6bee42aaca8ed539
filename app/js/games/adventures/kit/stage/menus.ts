import type { FrontEnd } from './front-end.ts';
import { readSlots } from './slots.ts';

export type MenuKind = 'main' | 'save' | 'load' | 'options';

export interface MenuItem {
  text: string;
  act?(): void;
}

export const menuTitles: Readonly<Record<MenuKind, string>> = {
  main: 'МЕНЮ',
  save: 'СОХРАНИТЬ ИГРУ',
  load: 'ЗАГРУЗИТЬ ИГРУ',
  options: 'НАСТРОЙКИ',
};

const slotNames = ['1', '2', '3', '4', '5', '6', '7'];
/** How long a line stands, compared with the middle speed. */
const speeds = [
  ['неспешно', 1.5],
  ['обычно', 1],
  ['быстро', 0.6],
] as const;
const levels = [0, 0.25, 0.5, 0.75, 1];

const after = <T>(list: readonly T[], value: T): T => list[(list.indexOf(value) + 1) % list.length]!;

function slotItems(ui: FrontEnd, names: readonly string[], act: (name: string) => void): MenuItem[] {
  const slots = readSlots(ui.ep.SAVE_KEY);
  return names.map((name) => {
    const slot = slots[name];
    const label = name === 'auto' ? 'Авто' : name;
    return { text: slot ? `${label}. ${slot.name}, ${slot.when}` : `${label}. пусто`, act: () => act(name) };
  });
}

const menus: Readonly<Record<MenuKind, (ui: FrontEnd) => MenuItem[]>> = {
  main: (ui) => [
    { text: 'Продолжить', act: () => ui.closeMenu() },
    { text: 'Сохранить', act: () => ui.openMenu('save') },
    { text: 'Загрузить', act: () => ui.openMenu('load') },
    { text: 'Настройки', act: () => ui.openMenu('options') },
    { text: 'В титульный кадр', act: () => ui.toTitle() },
  ],
  save: (ui) => [
    ...slotItems(ui, slotNames, (name) => {
      if (ui.saveSlot(name)) ui.openMenu('save', 'Записано. Плимб заверил лапой.');
      else ui.openMenu('save', ui.g?.canSave ? 'Не записалось: кончилось место.' : 'Сейчас не до записей.');
    }),
    { text: 'Назад', act: () => ui.backInMenu() },
  ],
  load: (ui) => [
    ...slotItems(ui, ['auto', ...slotNames], (name) => {
      if (!ui.loadSlot(name)) ui.openMenu('load', 'Тут нечего читать.');
    }),
    { text: 'Назад', act: () => ui.backInMenu() },
  ],
  options: (ui) => {
    const { speed, music, effects } = ui.settings.values;
    const nextSpeed = after(
      speeds.map(([, value]) => value as number),
      speed,
    );
    const set = (part: Partial<typeof ui.settings.values>) => () => ui.changeSettings(part);
    return [
      {
        text: `Реплики: ${speeds.find(([, value]) => value === speed)?.[0] ?? 'обычно'}`,
        act: set({ speed: nextSpeed }),
      },
      { text: `Музыка: ${Math.round(music * 100)}%`, act: set({ music: after(levels, music) }) },
      { text: `Звуки: ${Math.round(effects * 100)}%`, act: set({ effects: after(levels, effects) }) },
      { text: 'Назад', act: () => ui.backInMenu() },
    ];
  },
};

export const menuItems = (ui: FrontEnd, kind: MenuKind): MenuItem[] => menus[kind](ui);
