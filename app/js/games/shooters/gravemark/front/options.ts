import { Settings } from '#kits/games/saves.ts';
import type { HudStyle } from '../view/renderer.ts';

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
