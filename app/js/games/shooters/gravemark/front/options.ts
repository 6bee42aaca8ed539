/*
 * Holds what the player can set: the default options with the store that keeps them, and the
 * actions with the keys they start from. Options and Action are derived from these objects, so a
 * new entry widens its type by itself. Labels are pairs, Russian first and English second.
 */
import { Settings } from '#kits/games/saves.ts';
import type { TextPair } from '#shell/texts.ts';
import type { HudStyle } from '../view/renderer.ts';

/**
 * The cast on hud keeps its type from widening to string. Volumes are divided by ten in ui.ts, so
 * 8 gives 0.8. With run on, holding the run key makes the player walk.
 */
const defaults = {
  /** 640 × 400 instead of 320 × 200. */
  detail: true,
  hud: 'bar' as HudStyle,
  freelook: true,
  gamma: 1,
  /** 0 to 10. */
  sound: 8,
  music: 6,
  mouse: 5,
  invert: false,
  run: true,
  subtitles: true,
  crosshair: true,
};

export type Options = typeof defaults;
export const storedOptions = () => new Settings<Options>('gravemark', defaults);

export const HUDS: readonly HudStyle[] = ['bar', 'full', 'none'];

export const actions = {
  forward: ['Вперёд', 'Forward'],
  back: ['Назад', 'Back'],
  left: ['Шаг влево', 'Step left'],
  right: ['Шаг вправо', 'Step right'],
  turnLeft: ['Повернуть влево', 'Turn left'],
  turnRight: ['Повернуть вправо', 'Turn right'],
  run: ['Бег', 'Run'],
  fire: ['Огонь', 'Fire'],
  use: ['Открыть, нажать', 'Open, press'],
  next: ['Следующее оружие', 'Next weapon'],
  last: ['Предыдущее оружие', 'Previous weapon'],
} as const;
export type Action = keyof typeof actions;

/** What cannot be given to another key. */
export const fixedKeys: readonly (readonly [keys: TextPair, does: TextPair])[] = [
  [
    ['1–7', '1–7'],
    ['Выбрать оружие', 'Choose a weapon'],
  ],
  [
    ['Tab, M', 'Tab, M'],
    ['Карта', 'Map'],
  ],
  [
    ['F5, F9', 'F5, F9'],
    ['Сохранить, загрузить', 'Save, load'],
  ],
];

/**
 * The Record type demands a list for each action. No code stands in two lists, so a press means
 * one thing.
 */
export const keys: Readonly<Record<Action, readonly string[]>> = {
  forward: ['KeyW', 'ArrowUp', 'PadUp'],
  back: ['KeyS', 'ArrowDown', 'PadDown'],
  left: ['KeyA', 'Comma', 'PadLeft'],
  right: ['KeyD', 'Period', 'PadRight'],
  turnLeft: ['ArrowLeft', 'Pad4'],
  turnRight: ['ArrowRight', 'Pad5'],
  run: ['ShiftLeft', 'ShiftRight', 'Pad2'],
  fire: ['Mouse0', 'ControlLeft', 'ControlRight', 'Pad7'],
  use: ['KeyE', 'Space', 'Mouse2', 'Pad0'],
  next: ['WheelDown', 'BracketRight', 'Pad3'],
  last: ['WheelUp', 'BracketLeft', 'Pad1'],
};
