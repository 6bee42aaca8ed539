/*
 * Describes the game for a menu, with each text in Russian first and English second.
 */
import type { GameEntry } from '../frame/og2.ts';

export const entry: GameEntry = {
  id: 'archive',
  title: ['Архив', 'Archive'],
  file: 'ARCHIVE.EXE',
  about: [
    'Разберите архив бумажным мячом: каждая папка рассыпается с одного удара, серая с двух. Ловите то, что падает.',
    'Clear the archive with a paper ball: a folder falls apart after one hit, a gray one after two. Catch what falls.',
  ],
  keys: [
    ['← →, A D, мышь  лоток', '← →, A D, mouse  the tray'],
    ['Пробел, щелчок  бросить мяч', 'Space, click  throw the ball'],
    ['P, Esc  пауза', 'P, Esc  pause'],
  ],
  // The dynamic import loads the game's code when it is first opened; later calls get the same
  // module.
  open: async () => (await import('./archive-app.ts')).archiveApp.open(),
};
