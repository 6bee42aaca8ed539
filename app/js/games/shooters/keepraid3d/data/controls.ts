/** What keys can be bound to. */
export const ACTIONS = [
  'forward',
  'back',
  'turnLeft',
  'turnRight',
  'strafeLeft',
  'strafeRight',
  'strafe',
  'run',
  'fire',
  'use',
  'weapon1',
  'weapon2',
  'weapon3',
  'weapon4',
] as const;

/**
 * Derived from the list above, so a name added there extends this type, and `DEFAULT_KEYS` stops
 * compiling until it has a row for it.
 */
export type Action = (typeof ACTIONS)[number];
/** What the wheel does, whatever the keys are. */
export const WHEEL = { next: ['WheelDown'], last: ['WheelUp'] } as const;
/**
 * Adds `next` and `last`, which have no row in a `KeyTable`.
 */
export type Wish = Action | keyof typeof WHEEL;
/**
 * Its lists can be changed, so the readonly defaults must be copied list by list.
 */
export type KeyTable = Record<Action, string[]>;

/**
 * `KeyboardEvent.code` names, which follow the key's position, not the layout; no code appears
 * twice.
 */
export const DEFAULT_KEYS: Readonly<Record<Action, readonly string[]>> = {
  forward: ['KeyW', 'ArrowUp'],
  back: ['KeyS', 'ArrowDown'],
  turnLeft: ['ArrowLeft'],
  turnRight: ['ArrowRight'],
  strafeLeft: ['KeyA', 'Comma'],
  strafeRight: ['KeyD', 'Period'],
  strafe: ['AltLeft', 'AltRight'],
  run: ['ShiftLeft', 'ShiftRight'],
  fire: ['ControlLeft', 'ControlRight'],
  use: ['Space', 'KeyE'],
  weapon1: ['Digit1'],
  weapon2: ['Digit2'],
  weapon3: ['Digit3'],
  weapon4: ['Digit4'],
};
