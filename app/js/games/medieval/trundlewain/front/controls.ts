/*
 * Holds the table of actions with their labels, the default key codes for each, and a one-time
 * conversion of stored bindings to the `swap` action. `Action` is derived from `actions`, and
 * `keys` must have an entry for every `Action`, so a new action without default keys does not
 * compile.
 */
import type { Line } from '#kits/games/words.ts';
import { readStored, writeStored } from '#lib/stored.ts';

export const actions = {
  forward: 'Вперёд',
  back: 'Назад',
  left: 'Влево',
  right: 'Вправо',
  run: 'Бежать',
  jump: 'Прыжок',
  attack: 'Удар, выстрел',
  block: 'Закрыться',
  kick: 'Пинок',
  use: 'Говорить, взять, открыть',
  potion: 'Выпить зелье',
  swap: 'Сменить оружие',
  melee: 'Оружие',
  ranged: 'Лук, арбалет',
  torch: 'Факел',
  order: 'Отряду: стоять, за мной',
  bag: 'Сумка',
  map: 'Карта',
  turnLeft: 'Повернуться влево',
  turnRight: 'Повернуться вправо',
} as const satisfies Record<string, Line>;
export type Action = keyof typeof actions;

export const keys: Readonly<Record<Action, readonly string[]>> = {
  forward: ['KeyW', 'ArrowUp'],
  back: ['KeyS', 'ArrowDown'],
  left: ['KeyA'],
  right: ['KeyD'],
  run: ['ShiftLeft', 'Pad10'],
  jump: ['Space', 'Pad0'],
  attack: ['Mouse0', 'ControlLeft', 'Pad7'],
  block: ['Mouse2', 'KeyC', 'Pad6'],
  kick: ['KeyF', 'Pad1'],
  use: ['KeyE', 'Pad2'],
  potion: ['KeyQ', 'Pad3'],
  swap: ['WheelUp', 'WheelDown'],
  melee: ['Digit1', 'PadLeft'],
  ranged: ['Digit2', 'PadUp'],
  torch: ['Digit3', 'PadRight'],
  order: ['KeyG', 'PadDown'],
  bag: ['KeyI', 'Tab', 'Pad8'],
  map: ['KeyM'],
  turnLeft: ['ArrowLeft'],
  turnRight: ['ArrowRight'],
};

/** Where the player's own keys are kept. */
export const store = 'orvane_trundlewain_keys';

/** Whoever chose his keys while the wheel still drew sword and bow apart would now have it do both. */
export function settleWheel(): void {
  const kept = readStored<{ keys: Partial<Record<string, unknown>> }>(store, { keys: {} }).keys;
  // Bindings without `melee` need no conversion, and those with `swap` have had it: the write
  // below adds `swap`, so a second call stops here.
  if (!('melee' in kept) || 'swap' in kept) return;
  const without = (codes: unknown) =>
    Array.isArray(codes) ? codes.filter((code) => !keys.swap.includes(code)) : codes;
  const settled = { ...kept, melee: without(kept.melee), ranged: without(kept.ranged) };
  const taken = new Set(Object.values(settled).flat());
  // `swap` gets just the wheel codes that no other action holds. With `melee` as Digit1 and
  // WheelUp and `forward` as WheelDown, `melee` keeps Digit1 and `swap` gets WheelUp alone.
  writeStored(store, { keys: { ...settled, swap: keys.swap.filter((code) => !taken.has(code)) } });
}
