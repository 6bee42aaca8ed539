/*
 * Describes the game as plain data, with its texts in Russian and English pairs.
 */
import type { GameEntry } from '../frame/og2.ts';

export const entry: GameEntry = {
  id: 'stack',
  title: ['Стопка', 'Stack'],
  file: 'STACK.EXE',
  about: [
    'Складывайте падающие фигуры в полные ряды, пока за окном идёт рабочий день. Четыре ряда разом ценятся выше всего.',
    'Pack the falling shapes into full rows while the working day goes by outside. Four rows at once are worth most.',
  ],
  keys: [
    ['← → ↓  двигать', '← → ↓  move'],
    ['↑ X, Z  повернуть', '↑ X, Z  turn'],
    ['Пробел  уронить', 'Space  drop'],
    ['C  отложить', 'C  put aside'],
    ['Мышь  вести, повернуть, уронить', 'Mouse  lead, turn, drop'],
    ['P, Esc  пауза', 'P, Esc  pause'],
  ],
  // Loaded on the first call; a static import would form a cycle, since stack-app.ts imports this
  // entry for its title.
  open: async () => (await import('./stack-app.ts')).stackApp.open(),
};
