/*
 * Turns each kind of menu into a list of rows with their texts and deeds, built from what the
 * front end holds at that moment. A row keeps no state of its own: its deed calls back into the
 * front end, which opens another menu, saves, loads or changes a setting. Since texts and deeds
 * are fixed when the list is made, it has to be made anew after a change.
 */
import type { Slot } from '#kits/games/saves.ts';
import type { FrontEnd } from './front-end.ts';
import type { Asked } from './questions.ts';

export type MenuKind = 'main' | 'save' | 'load' | 'options' | 'keys' | 'question';

export interface Menu {
  kind: MenuKind;
  /** What came of the latest click, below the menu. */
  msg?: string | undefined;
  asked?: Asked;
  /** What to do next in the tale. */
  errand?: string;
  /** What a question lies over. */
  under?: Menu | null;
}

export interface MenuItem {
  text: string;
  /**
   * Missing on rows that are only read, such as those of the keys.
   */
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
  question: 'ВНИМАНИЕ',
};

/** Whoever comes back presses what he would press anywhere. */
export const endsPause = ['Escape', 'Enter', ' '];

/** What a player is told who has saved, or could not. */
export const savedTexts = {
  yes: 'Записано. Плимб заверил лапой.',
  full: 'Не записалось: кончилось место.',
  busy: 'Сейчас не до записей.',
  none: 'Тут нечего читать.',
  damaged: 'Сохранение повреждено.',
} as const;

const keys = [
  'Щелчок: идти и браться',
  'Правая кнопка, колесо, 1 2 3 4: как именно',
  'I, Tab: коробка Дровика',
  'Правой по вещи в коробке: рассмотреть',
  'Пробел: дальше',
  'Esc: мимо сцены, меню',
  'P: пауза',
  'F5: записать, F9: вернуть',
];

/**
 * Numbered slots count from 0 but are shown from 1, so slot 2 reads "3". A named slot other than
 * `auto` and `quick` gets the last label.
 */
const labelOf = (slot: Slot): string =>
  typeof slot === 'number' ? String(slot + 1) : ({ auto: 'Авто', quick: 'F5' }[slot] ?? 'Отложена');
/** How long a line stands, compared with the middle speed. */
const speeds = [
  ['неспешно', 1.5],
  ['обычно', 1],
  ['быстро', 0.6],
] as const;
/** Tenths; after the loudest comes silence. */
const turned = (level: number, side: -1 | 1) => ((Math.round(level * 10) + side + 11) % 11) / 10;

/**
 * Goes round at the end of the list. A value that is not in it has index -1, and so leads to the
 * first entry.
 */
const after = <T>(list: readonly T[], value: T): T => list[(list.indexOf(value) + 1) % list.length]!;

const slotItem = ({ shelf }: FrontEnd, slot: Slot, act: () => void): MenuItem => {
  const kept = shelf.read(slot);
  // Damage is looked up only when nothing could be read, which tells a broken record from an empty
  // slot.
  const about = kept ? `${kept.name}, ${kept.when}` : shelf.isDamaged(slot) ? 'повреждено' : 'пусто';
  return { text: `${labelOf(slot)}. ${about}`, act };
};

/** Whatever lies there already is the player's own. */
const saveTo = (ui: FrontEnd, slot: Slot): void => {
  const save = () => ui.openMenu('save', ui.saveAndTell(slot));
  const leave = () => ui.openMenu('save'); // Without what was told of the last record.
  const there = ui.shelf.read(slot);
  // Without a readable record there is nothing to ask about, so this saves at once.
  if (!there) save();
  else
    ui.ask({
      text: `Записать поверх «${there.name}»?`,
      answers: [
        { text: 'Да', act: save },
        { text: 'Нет', act: leave },
      ],
      enter: 0,
      escape: leave,
    });
};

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
    ...ui.shelf.numbered.map((slot) => slotItem(ui, slot, () => saveTo(ui, slot))),
    { text: 'Назад', act: () => ui.backInMenu() },
  ],
  load: (ui) => [
    ...ui.shelf.shown.map((slot) =>
      slotItem(ui, slot, () => {
        // A failure comes back as the text to show, and the list is opened again with it below.
        const failure = ui.loadSlot(slot);
        if (failure) ui.openMenu('load', failure);
      }),
    ),
    { text: 'Назад', act: () => ui.backInMenu() },
  ],
  options: (ui) => {
    const { speed } = ui.settings.values;
    // From 1.5 to 1, then 0.6, then 1.5 again.
    const nextSpeed = after(
      speeds.map(([, value]) => value as number),
      speed,
    );
    const level = (name: 'effects' | 'music', label: string): MenuItem => {
      const value = ui.settings.values[name];
      // Goes by tenths and round both ends: up from 0.7 is 0.8, up from 1 is 0, and down from 0 is
      // 1.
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
  question: (ui) =>
    (ui.menu?.asked?.answers ?? []).map(({ text, act }) => ({
      text,
      act() {
        // Closed before the answer acts, because an answer may open a menu itself, as both do in
        // `saveTo`.
        ui.closeQuestion();
        act();
      },
    })),
};

export const menuItems = (ui: FrontEnd, kind: MenuKind): MenuItem[] => menus[kind](ui);
