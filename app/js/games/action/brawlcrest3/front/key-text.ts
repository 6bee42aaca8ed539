import type { Keys } from '../rules/save.ts';

const arrows: Readonly<Record<string, string>> = { ArrowUp: '↑', ArrowDown: '↓', ArrowLeft: '←', ArrowRight: '→' };

/** What stands on a key. */
export const keyText = (code: string): string =>
  arrows[code] ??
  code
    .replace(/^(Key|Digit)/, '')
    .replace('NumpadAdd', 'Num +')
    .replace('Numpad', 'Num ')
    .replace('Escape', 'Esc');

/** Several keys in a row: "Num 4 5" names the keypad once. */
const row = (...codes: readonly string[]) =>
  codes.every((code) => code in arrows)
    ? 'стрелки'
    : codes
        .map(keyText)
        .join(' ')
        .replaceAll(/(?<=Num .*) Num /g, ' ');

const half = ({ up, left, down, right, b1, b2, b3, b4 }: Keys) =>
  `${row(up, left, down, right)} + ${row(b1, b2, b3, b4)}`;

/** Which half of the keyboard is whose. */
export const halvesText = ({ p1, p2 }: Record<'p1' | 'p2', Keys>): string =>
  `Игрок 1 — ${half(p1)} · Игрок 2 — ${half(p2)}`;

/** The same table with what stands on each key. */
export const labels = (keys: Keys): Keys =>
  Object.fromEntries(Object.entries(keys).map(([name, code]) => [name, keyText(code)])) as Keys;
