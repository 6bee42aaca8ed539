/*
 * Describes the lift game for the launcher: title, file name, short text and controls, with a way
 * to open it.
 */
import type { GameEntry } from '../frame/og2.ts';

export const entry: GameEntry = {
  id: 'lift',
  title: ['Лифт', 'Lift'],
  file: 'LIFT.EXE',
  about: [
    'Рабочий день кончается, а вы на восемнадцатом этаже. Бегите к лифту: коробки и кресла сами не расступятся.',
    'The working day is ending, and you are on the eighteenth floor. Run for the lift: no box or chair makes way.',
  ],
  keys: [
    ['← →, A D  бежать', '← →, A D  run'],
    ['Пробел, ↑  прыжок: дольше и выше', 'Space, ↑  jump: longer is higher'],
    [
      'Держать кнопку мыши  бежать к ней, выше головы прыжок',
      'Hold the mouse button  run towards it, above your head to jump',
    ],
    ['P, Esc  пауза', 'P, Esc  pause'],
  ],
  // The game's code is imported only when it is opened. Later openings get the same module and
  // thus the same `liftApp`.
  open: async () => (await import('./lift-app.ts')).liftApp.open(),
};
