import type { Line } from '#kits/games/words.ts';
import type { WeaponId } from '../rules/records.ts';
import { WEAPON_ORDER, WEAPONS } from '../rules/tables.ts';

const own = {
  forward: ['Вперёд', 'Forward'],
  back: ['Назад', 'Back'],
  left: ['Шаг влево', 'Step left'],
  right: ['Шаг вправо', 'Step right'],
  turnLeft: ['Повернуться влево', 'Turn left'],
  turnRight: ['Повернуться вправо', 'Turn right'],
  lookUp: ['Посмотреть вверх', 'Look up'],
  lookDown: ['Посмотреть вниз', 'Look down'],
  jump: ['Прыжок', 'Jump'],
  walk: ['Идти шагом', 'Walk'],
  fire: ['Огонь', 'Fire'],
  alt: ['Лопатой (отбивает снаряды)', 'Shovel (returns missiles)'],
  reload: ['Перезарядить', 'Reload'],
  next: ['Следующее оружие', 'Next weapon'],
  previous: ['Предыдущее оружие', 'Previous weapon'],
  last: ['Прежнее оружие', 'Last weapon'],
  log: ['Журнал', 'Journal'],
  down: ['Вниз (в полёте)', 'Down (in flight)'],
} as const satisfies Record<string, Line>;

export type Action = keyof typeof own | `take_${WeaponId}`;

export const actions = {
  ...own,
  ...Object.fromEntries(WEAPON_ORDER.map((id) => [`take_${id}`, WEAPONS[id].name])),
} as Record<Action, Line>;

/** Each weapon has its own number. */
function keysOfWeapons() {
  const table = {} as Record<`take_${WeaponId}`, readonly string[]>;
  for (const [at, id] of WEAPON_ORDER.entries()) table[`take_${id}`] = [`Digit${at}`];
  return table;
}

export const keys: Readonly<Record<Action, readonly string[]>> = {
  forward: ['KeyW', 'ArrowUp', 'PadUp'],
  back: ['KeyS', 'ArrowDown', 'PadDown'],
  left: ['KeyA', 'ArrowLeft', 'PadLeft'],
  right: ['KeyD', 'ArrowRight', 'PadRight'],
  // For whoever has no mouse.
  turnLeft: ['Comma'],
  turnRight: ['Period'],
  lookUp: ['PageUp'],
  lookDown: ['PageDown'],
  jump: ['Space', 'Pad0'],
  walk: ['ShiftLeft', 'ShiftRight'],
  fire: ['Mouse0', 'ControlLeft', 'Pad7'],
  alt: ['Mouse2', 'KeyF', 'Pad6'],
  reload: ['KeyR', 'Pad2'],
  next: ['WheelDown', 'KeyE', 'Pad5'],
  previous: ['WheelUp', 'Pad4'],
  last: ['KeyQ', 'Pad3'],
  log: ['KeyJ', 'Tab', 'Pad8'],
  down: ['KeyC', 'Pad1'],
  ...keysOfWeapons(),
};
