/*
 * Describes the game to whatever lists it, with title, help and keys in Russian and English, and
 * imports the game's own code only once `open` is called.
 */
import type { GameEntry } from '../frame/og2.ts';

export const entry: GameEntry = {
  id: 'cable3d',
  title: ['Кабель 3D', 'Cable 3D'],
  file: 'CABLE3D.EXE',
  about: [
    'Тяните кабель по офису и собирайте срочные письма. От письма кабель длиннее, от кофе короче. Мебели всё больше.',
    'Pull the cable through the office and collect urgent letters. Letters make it longer, coffee shorter. Furniture arrives.',
  ],
  keys: [['← →, A D, щелчок слева, справа  поворот', '← →, A D, click left, right  turn']],
  open: async () => (await import('./cable3d-app.ts')).cable3dApp.open(),
};
