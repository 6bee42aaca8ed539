/*
 * Describes the game in a plain object, its texts as Russian and English pairs, and loads the
 * playable part when `open` is called.
 */
import type { GameEntry } from '../frame/og2.ts';

export const entry: GameEntry = {
  id: 'range',
  title: ['Тир', 'Range'],
  file: 'RANGE.EXE',
  about: [
    'Самолётики, голуби и будильники в большом отделе. Попадания подряд множат очки, а в картонного шефа лучше не целить.',
    'Paper planes, pigeons and alarm clocks in the big office. Hits in a row multiply points; spare the cardboard boss.',
  ],
  keys: [
    ['Мышь  целиться и стрелять', 'Mouse  aim and shoot'],
    ['Пробел, R, правая кнопка  зарядить', 'Space, R, right button  reload'],
    ['Стрелки, X  целиться, стрелять', 'Arrows, X  aim, shoot'],
    ['P, Esc  пауза', 'P, Esc  pause'],
  ],
  // Imported here and not at the top, as range-app.ts itself imports this entry statically.
  open: async () => (await import('./range-app.ts')).rangeApp.open(),
};
