/*
 * Describes the game to the shell in two languages and holds the way to open it.
 */
import type { GameEntry } from '../frame/og2.ts';

export const entry: GameEntry = {
  id: 'mix',
  title: ['Микс', 'Mix'],
  file: 'MIX.EXE',
  about: [
    'Отделы шлют заявки: меняйте соседние предметы местами и собирайте по три и больше. Четыре и пять в ряд дают особые.',
    'Orders come from every department: swap neighbors to bring three or more together. Four and five make special ones.',
  ],
  keys: [
    ['Мышь  щёлкнуть два соседних или тянуть', 'Mouse  click two neighbors, or drag'],
    ['Стрелки, пробел  то же без мыши', 'Arrows, Space  the same without a mouse'],
    ['H  подсказка', 'H  hint'],
    ['P, Esc  пауза', 'P, Esc  pause'],
  ],
  // The import waits until the game is opened, so its code is not loaded just to list it.
  open: async () => (await import('./mix-app.ts')).mixApp.open(),
};
