import { keyLabel } from '#kits/games/key-label.ts';
import type { Line } from '#kits/games/words.ts';

/** What can be done, and by which keys at first. */
export const actions = {
  forward: 'Вперёд',
  back: 'Назад',
  left: 'Влево',
  right: 'Вправо',
  sword: 'Меч',
  gun: 'Револьвер',
  bring: 'Рука дьявола',
  jump: 'Прыжок',
  lock: 'Захват цели',
  exceed: 'Газ меча (Exceed)',
  ravokKey: 'Облик Ravok',
  taunt: 'Насмешка',
  vitalS: 'Стакан морса',
  vitalL: 'Графин морса',
  devilStar: 'Звезда с афиши',
  holyWater: 'Ведро из гримёрной',
  skip: 'Пропустить сцену',
} satisfies Record<string, Line>;
export type Action = keyof typeof actions;

export const keys: Readonly<Record<Action, readonly string[]>> = {
  forward: ['KeyW', 'ArrowUp'],
  back: ['KeyS', 'ArrowDown'],
  left: ['KeyA', 'ArrowLeft'],
  right: ['KeyD', 'ArrowRight'],
  sword: ['KeyJ', 'Mouse0', 'Pad3'],
  gun: ['KeyK', 'Mouse2', 'Pad2'],
  bring: ['KeyL', 'KeyF', 'Pad1'],
  jump: ['Space', 'Pad0'],
  lock: ['ShiftLeft', 'ShiftRight', 'Pad5'],
  exceed: ['KeyE', 'Pad6'],
  ravokKey: ['KeyQ', 'Pad4'],
  taunt: ['KeyT', 'Pad8'],
  // The cross alone: `PadLeft` and its like also hear the stick.
  vitalS: ['Digit1', 'Pad14'],
  vitalL: ['Digit2', 'Pad12'],
  devilStar: ['Digit3', 'Pad15'],
  holyWater: ['Digit4', 'Pad13'],
  skip: ['Enter', 'NumpadEnter', 'Pad9'],
};

const written: Readonly<Record<string, string>> = {
  Пробел: 'Space',
  пробел: 'Space',
  Shift: 'ShiftLeft',
  'левая кнопка': 'Mouse0',
  'правая кнопка': 'Mouse2',
};

/** Tips name the usual keys; whoever has given such a key away reads which one does the same now. */
export function withOwnKeys(text: string, own: Readonly<Record<Action, readonly string[]>>): string {
  return text.replace(/\b(?:[A-Z1-4]|Shift)\b|[Пп]робел|(?:левая|правая) кнопка/g, (word) => {
    const code = written[word] ?? (/\d/.test(word) ? `Digit${word}` : `Key${word}`);
    const action = (Object.keys(keys) as Action[]).find((one) => keys[one].includes(code));
    if (!action || own[action].includes(code)) return word;
    const label = keyLabel(own[action][0] ?? code);
    return typeof label === 'string' ? label : label[0];
  });
}

/** The page of the keys, as a player reads it. */
export const CONTROLS: readonly (readonly [key: string, action: string])[] = [
  ['W A S D / стрелки', 'Бежать'],
  ['Мышь', 'Осмотреться'],
  ['Пробел', 'Прыжок; в воздухе ещё один'],
  ['J / левая кнопка', 'Меч. С паузами получаются другие арии'],
  ['J держать', 'Долгая нота: отпустить и ударить'],
  ['K / правая кнопка', 'Револьвер; держать: заряд'],
  ['L или F', 'Рука дьявола: схватить, притянуть, улететь к крюку'],
  ['Shift', 'Смотреть на врага'],
  ['Shift + вперёд, J', 'Выпад'],
  ['Shift + назад, J', 'Подбросить; в прыжке: обрушиться'],
  ['Shift + вбок, Пробел', 'Кувырок'],
  ['E', 'Газ меча. В миг удара заряжает сразу'],
  ['Q', 'Облик Ravok'],
  ['T', 'Насмешка. У лилового камня: испытание'],
  ['1 2 3 4', 'Морс, графин, звезда, ведро. Золотая сфера сработает сама'],
  ['Enter', 'Пропустить сцену'],
  ['Esc / P', 'Антракт'],
];

/** The greatest width of the picture for each setting. */
export const RES: readonly number[] = [400, 640, 960, 1440, 1920];

/** How many pixels the picture has: never more than the setting allows, and never less than can be seen. */
export function renderSize(width: number, height: number, ratio: number, res: number): [number, number] {
  const wide = Math.min(width * ratio, RES[res] ?? 640);
  return [Math.max(160, Math.round(wide)), Math.max(120, Math.round((wide * height) / width))];
}
