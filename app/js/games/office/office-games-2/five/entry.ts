/*
 * Describes the game as plain data. The game's own code arrives through a dynamic import when
 * `open` is called, so reading this entry, as `five-app.ts` itself does for the title, loads none
 * of it.
 */
import type { GameEntry } from '../frame/og2.ts';

export const entry: GameEntry = {
  id: 'five',
  title: ['Пятёрка', 'Five'],
  file: 'FIVE.EXE',
  about: [
    'Соберите пять шариков одного цвета в ряд. Ход, который ничего не убрал, приносит три новых: точки показывают, где.',
    'Bring five balls of one color into a line. A move that clears nothing brings three new ones: dots show where.',
  ],
  keys: [
    ['Щелчок  взять шарик, поставить', 'Click  take a ball, put it down'],
    ['Стрелки и X  то же без мыши', 'Arrows and X  the same without a mouse'],
    ['P, Esc  пауза', 'P, Esc  pause'],
  ],
  open: async () => (await import('./five-app.ts')).fiveApp.open(),
};
