/*
 * Holds the entry for this game's code: which tracks to play in the jukebox, in what order, and
 * what that opens.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'inkpanel',
  title: 'Ink Panel',
  shelf: 'pad',
  rom: 'inkpanel',
  blocks: [
    {
      kind: 'pad',
      how: 'На обложке откройте <b>JUKEBOX</b> и сыграйте номера кнопкой Z по порядку.',
      rows: [['14, 3, 18, 7', 'на обложке появится выбор страницы комикса']],
    },
  ],
  notes: ['Бумажный самолёт Капитан Клякс складывает из самого себя. Не увлекайтесь.'],
};
