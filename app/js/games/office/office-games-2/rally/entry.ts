/*
 * Describes the rally for the list of games: its name, help texts and keys, with Russian first and
 * English second in each pair. The texts are not tied to the key handling, so keep both in step.
 */
import type { GameEntry } from '../frame/og2.ts';

export const entry: GameEntry = {
  id: 'rally',
  title: ['Ралли', 'Rally'],
  file: 'RALLY.EXE',
  about: [
    'Гонка по коридору на офисном кресле. Каждый отдел прибавляет времени, кофе прибавляет сил, лужи не прибавляют ничего.',
    'A race down the corridor on an office chair. Each department adds time, coffee adds strength, puddles add nothing.',
  ],
  keys: [
    ['Пробел, ↑, W  отталкиваться', 'Space, ↑, W  push off'],
    ['← →, A D  влево, вправо', '← →, A D  steer'],
    ['↓, S  тормозить', '↓, S  brake'],
    ['Держать кнопку мыши  ехать к ней', 'Hold the mouse button  ride towards it'],
    ['P, Esc  пауза', 'P, Esc  pause'],
  ],
  // Loads the game's own code on opening, not before.
  open: async () => (await import('./rally-app.ts')).rallyApp.open(),
};
