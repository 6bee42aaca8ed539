/*
 * Turns keyboard and controller into the one DriveInput that a vehicle takes. The tables give each
 * action its label and its codes, those starting with Pad being controller buttons. readPad writes
 * stick and triggers into a Pad that the caller owns, and driveInput merges it with the keys, so
 * readPad has to run first or the values are those of an earlier reading.
 */
import type { Input, KeyTable } from '#kits/games/input.ts';
import type { DriveInput } from '../drive/vehicle.ts';

export const actions = {
  up: 'Газ',
  down: 'Тормоз, назад',
  left: 'Влево',
  right: 'Вправо',
  hand: 'Ручной тормоз',
  shiftUp: 'Передача выше',
  shiftDown: 'Передача ниже',
  rewind: 'Отмотать назад',
  reset: 'Вернуть на дорогу',
  back: 'Посмотреть назад',
  camera: 'Камера',
  lights: 'Фары',
  horn: 'Гудок',
  radio: 'Радио',
  map: 'Карта',
  act: 'Начать, войти',
  fix: 'Починить у обочины',
  photo: 'Фото',
  save: 'Быстрая запись',
  load: 'Вернуться к ней',
} as const;
/**
 * Follows from the labels above, so a new action begins there and then needs its codes in keys.
 */
export type Action = keyof typeof actions;

export const keys: Readonly<KeyTable<Action>> = {
  up: ['KeyW', 'ArrowUp'],
  down: ['KeyS', 'ArrowDown'],
  left: ['KeyA', 'ArrowLeft'],
  right: ['KeyD', 'ArrowRight'],
  hand: ['Space', 'Pad0'],
  shiftUp: ['KeyE', 'Pad5'],
  shiftDown: ['KeyQ', 'Pad4'],
  rewind: ['KeyR', 'Pad3'],
  reset: ['Backspace'],
  back: ['KeyB', 'Pad10'],
  camera: ['KeyC', 'Pad2'],
  lights: ['KeyL', 'Pad13'],
  horn: ['KeyH', 'Pad1'],
  radio: ['KeyN', 'Pad15'],
  map: ['KeyM', 'Pad8'],
  act: ['Enter', 'Pad14'],
  fix: ['KeyX', 'Pad12'],
  photo: ['KeyV', 'Pad11'],
  save: ['F5'],
  load: ['F9'],
};

/**
 * steer runs from -1 on the left to 1 on the right, thr and brk from 0 to 1.
 */
export interface Pad {
  active: boolean;
  steer: number;
  thr: number;
  brk: number;
}

/** Triggers tell how far they are pressed, which keys cannot. */
export function readPad(pad: Pad): void {
  // Browsers without controllers lack the method, and the list may hold empty places; both end as
  // undefined, and then the values below fall to 0.
  const found = navigator.getGamepads?.().find((one) => one?.connected);
  // Below 0.1 the stick counts as resting. The rest is stretched to 0…1 and bent: 0.55 becomes
  // 0.5, and then about 0.38.
  const stick = found?.axes[0] ?? 0;
  pad.active = !!found;
  // Small turns are finer than large ones.
  pad.steer = Math.abs(stick) < 0.1 ? 0 : Math.sign(stick) * ((Math.abs(stick) - 0.1) / 0.9) ** 1.4;
  // Buttons 7 and 6 are the right and left trigger in the standard layout.
  pad.thr = found?.buttons[7]?.value ?? 0;
  pad.brk = found?.buttons[6]?.value ?? 0;
}

export function driveInput(input: Input<Action>, pad: Pad): DriveInput {
  const down = (action: Action) => (input.isDown(action) ? 1 : 0);
  // A controller that is connected but at rest leaves the steering to the keys.
  const isAnalog = pad.active && Math.abs(pad.steer) > 0.01;
  // For gas and brake the stronger of key and trigger counts. Left and right held together cancel
  // out to 0.
  return {
    thr: Math.max(down('up'), pad.thr),
    brk: Math.max(down('down'), pad.brk),
    steer: isAnalog ? pad.steer : down('right') - down('left'),
    analog: isAnalog,
    hand: input.isDown('hand'),
    rewind: input.isDown('rewind'),
    fix: input.isDown('fix'),
    shiftUp: input.take('shiftUp'),
    shiftDown: input.take('shiftDown'),
  };
}
