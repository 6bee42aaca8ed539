import type { KeyTable } from '#kits/games/input.ts';
import type { Line } from '#kits/games/words.ts';
import { isSlowMachine } from '#lib/gpu/renderer.ts';
import type { BotKey } from '../texts/cast.ts';

export const actions = {
  fwd: ['Вперёд', 'Forward'],
  back: ['Назад', 'Back'],
  left: ['Влево', 'Left'],
  right: ['Вправо', 'Right'],
  jump: ['Прыжок', 'Jump'],
  crouch: ['Присесть', 'Crouch'],
  attack: ['Огонь', 'Fire'],
  use: ['Предмет', 'Use Item'],
  gesture: ['Помахать', 'Wave'],
  walk: ['Шагом', 'Walk'],
  next: ['Следующее оружие', 'Next Weapon'],
  previous: ['Предыдущее оружие', 'Previous Weapon'],
  last: ['Прошлое оружие', 'Last Weapon'],
  weapon1: ['Циркулярка', 'Buzzsaw'],
  weapon2: ['Автомат', 'Machine Gun'],
  weapon3: ['Дробовик', 'Shotgun'],
  weapon4: ['Гранатомёт', 'Grenade Launcher'],
  weapon5: ['Ракетница', 'Rocket Launcher'],
  weapon6: ['Разрядник', 'Lightning Gun'],
  weapon7: ['Рельса', 'Railgun'],
  weapon8: ['Плазма', 'Plasma Gun'],
  weapon9: ['Большой аргумент', 'The Big Argument'],
  turnL: ['Поворот влево', 'Turn Left'],
  turnR: ['Поворот вправо', 'Turn Right'],
  lookU: ['Взгляд вверх', 'Look Up'],
  lookD: ['Взгляд вниз', 'Look Down'],
  zoom: ['Приблизить', 'Zoom'],
  scores: ['Счёт', 'Scores'],
} satisfies Record<string, Line>;
export type Action = keyof typeof actions;

export const keys: Readonly<KeyTable<Action>> = {
  fwd: ['KeyW', 'PadUp'],
  back: ['KeyS', 'PadDown'],
  left: ['KeyA', 'PadLeft'],
  right: ['KeyD', 'PadRight'],
  jump: ['Space', 'Pad0'],
  crouch: ['KeyC', 'ControlLeft', 'Pad1'],
  attack: ['Mouse0', 'Enter', 'Pad7'],
  use: ['KeyE', 'Pad2'],
  gesture: ['KeyG'],
  walk: ['ShiftLeft'],
  next: ['WheelDown', 'BracketRight', 'Pad5'],
  previous: ['WheelUp', 'BracketLeft', 'Pad4'],
  last: ['KeyQ'],
  weapon1: ['Digit1'],
  weapon2: ['Digit2'],
  weapon3: ['Digit3'],
  weapon4: ['Digit4'],
  weapon5: ['Digit5'],
  weapon6: ['Digit6'],
  weapon7: ['Digit7'],
  weapon8: ['Digit8'],
  weapon9: ['Digit9'],
  turnL: ['ArrowLeft'],
  turnR: ['ArrowRight'],
  lookU: ['ArrowUp', 'PageUp'],
  lookD: ['ArrowDown', 'PageDown'],
  zoom: ['Mouse2', 'KeyZ'],
  scores: ['Tab', 'Pad8'],
};

export type Video = '512' | '640' | '800' | '1024' | 'full';

export const defaults = {
  sfx: 0.8,
  music: 0.5,
  brightness: 1,
  gamma: 1,
  contrast: 1,
  filter: 'smooth' as 'smooth' | 'hard',
  marks: true,
  brass: true,
  alwaysRun: true,
  mouse: 5,
  invert: false,
  fov: 95,
  crosshair: 1,
  fps: false,
  video: (isSlowMachine() ? '512' : 'full') as Video,
  name: '',
  model: 'gruffjaw' as BotKey,
  /** The difficulty of the tiers. */
  skill: 2,
};
export type Options = typeof defaults;
