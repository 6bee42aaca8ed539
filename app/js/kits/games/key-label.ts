import type { Line } from './words.ts';

/** Marks of one dot are shown with what else stands on their key, or it would look blank. */
const names: Readonly<Record<string, Line>> = {
  Space: ['Пробел', 'Space'],
  ArrowUp: '↑',
  ArrowDown: '↓',
  ArrowLeft: '←',
  ArrowRight: '→',
  Comma: [', Б', ', <'],
  Period: ['. Ю', '. >'],
  Slash: '/',
  Minus: '−',
  Equal: '=',
  Backquote: ['` Ё', '` ~'],
  BracketLeft: '[',
  BracketRight: ']',
  Semicolon: ';',
  Quote: ["' Э", '\' "'],
  Backslash: '\\',
  Escape: 'Esc',
  Mouse0: ['Левая кнопка', 'Left button'],
  Mouse1: ['Колесо', 'Middle button'],
  Mouse2: ['Правая кнопка', 'Right button'],
  WheelUp: ['Колесо вверх', 'Wheel up'],
  WheelDown: ['Колесо вниз', 'Wheel down'],
  PadLeft: ['Геймпад ←', 'Gamepad ←'],
  PadRight: ['Геймпад →', 'Gamepad →'],
  PadUp: ['Геймпад ↑', 'Gamepad ↑'],
  PadDown: ['Геймпад ↓', 'Gamepad ↓'],
};

/** What stands on a key, for those who read which one to press. */
export function keyLabel(code: string): Line {
  if (Object.hasOwn(names, code)) return names[code]!;
  const [, pad] = /^Pad(\d+)$/.exec(code) ?? [];
  if (pad) return [`Геймпад ${Number(pad) + 1}`, `Gamepad ${Number(pad) + 1}`];
  return code
    .replace(/^(Key|Digit)/, '')
    .replace(/^Numpad/, 'Num ')
    .replace(/^Control/, 'Ctrl')
    .replace(/^(Ctrl|Shift|Alt)(Left|Right)$/, (_, key: string, side: string) => `${side.charAt(0)}-${key}`);
}
