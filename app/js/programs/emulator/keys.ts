import type { PadKey } from './kit/cartridge.ts';

/** Places on the keyboard, so that they are the same in both alphabets. W is there for the second player's hand. */
const places: Readonly<Record<string, PadKey>> = {
  ArrowUp: 'up',
  ArrowDown: 'down',
  ArrowLeft: 'left',
  ArrowRight: 'right',
  KeyZ: 'a',
  Space: 'a',
  KeyX: 'b',
  KeyW: 'b',
  KeyC: 'c',
  KeyF: 'c',
  KeyA: 'x',
  KeyS: 'y',
  KeyD: 'z',
  Enter: 'start',
  Backspace: 'select',
  ShiftRight: 'select',
};

export const keyOf = ({ code }: KeyboardEvent): PadKey | undefined =>
  Object.hasOwn(places, code) ? places[code] : undefined;
