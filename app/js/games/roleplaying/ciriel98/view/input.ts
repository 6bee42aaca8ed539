/** The buttons of a pad in the order of the standard layout. */
const names = [
  'a',
  'b',
  'x',
  'y',
  'l',
  'r',
  'l2',
  'r2',
  'select',
  'start',
  'l3',
  'r3',
  'up',
  'down',
  'left',
  'right',
] as const;
export type PadButton = (typeof names)[number];

const TO_KEY: Readonly<Record<PadButton, string>> = {
  a: 'Enter',
  b: 'Escape',
  x: 'KeyZ',
  y: 'KeyX',
  l: 'ShiftLeft',
  r: 'KeyQ',
  l2: 'Backspace',
  r2: 'ControlLeft',
  select: 'F1',
  // Ends the memory palace, too, where B is swallowed.
  start: 'Escape',
  l3: 'KeyH',
  r3: 'KeyA',
  up: 'ArrowUp',
  down: 'ArrowDown',
  left: 'ArrowLeft',
  right: 'ArrowRight',
};

const actions: Readonly<Record<string, readonly [key: string, pad: PadButton]>> = {
  ok: ['Enter', 'a'],
  push: ['KeyZ', 'x'],
  pull: ['KeyX', 'y'],
  sense: ['KeyQ', 'r'],
  sneak: ['ShiftLeft', 'l'],
};

/** What a pad calls that for which texts name keys; longer words stand before those that they contain. */
const padWords: Readonly<Record<string, string>> = {
  'Backspace, Esc или Enter': 'B',
  'Стрелки и колесо': 'Стик или крестовина',
  'Стрелки или WASD': 'Стик или крестовина',
  'Стрелки и Enter': 'Крестовина и A',
  'Esc: назад или меню': 'B: назад. Start: меню',
  'Esc: меню': 'Start: меню',
  'Esc: хватит': 'Start: хватит',
  'Backspace: вернуть': 'L2: вернуть',
  Backspace: 'B',
  F1: 'Select',
  Enter: 'A',
  Esc: 'B',
  Shift: 'L',
  Пробел: 'A',
  '(Z)': '(X)',
  'Z: ': 'X: ',
  'X: ': 'Y: ',
  'Q: ': 'R: ',
};
const keyWord = new RegExp(
  Object.keys(padWords)
    .map((word) => word.replace(/[()]/g, '\\$&'))
    .join('|'),
  'g',
);

export const Input = {
  pad(pad: Gamepad | null | undefined): Set<PadButton> {
    const held = new Set<PadButton>();
    if (!pad) return held;
    for (const [at, button] of pad.buttons.entries()) if (button.pressed && names[at]) held.add(names[at]);
    const [x = 0, y = 0] = pad.axes;
    if (x < -0.5) held.add('left');
    if (x > 0.5) held.add('right');
    if (y < -0.5) held.add('up');
    if (y > 0.5) held.add('down');
    return held;
  },
  TO_KEY,
  /** Sticks that are pressed down: their keys are letters, which would also lead somewhere. */
  CLICKS: new Set<string>(['l3', 'r3']) as ReadonlySet<string>,
  /** A text that speaks of keys, for whoever holds a pad. */
  told: (text: string, device: string | undefined): string =>
    device === 'pad' ? text.replace(keyWord, (word) => padWords[word]!) : text,
  label(action: string, device: string): string {
    const [key, button] = actions[action] ?? ['', 'a'];
    return device === 'pad' ? button.toUpperCase() : key.replace(/^Key|Left$/g, '');
  },
};
