/*
 * Describes this game's entry in a list of codes: plain data with one pad code that continues from
 * the world where the lives ran out.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'blockdash',
  title: 'Block Dash',
  shelf: 'pad',
  rom: 'blockdash',
  blocks: [
    {
      kind: 'pad',
      how: 'На приставке откройте справа вкладку <b>«Код»</b> и нажмите «Ввести код».',
      rows: [['Ввести код', 'продолжить с мира, где кончились жизни, с огненной каской и звездой']],
    },
  ],
  notes: ['Если проиграть в шестом мире и ввести код, вернёт в шестой. Мастерок просил не сдаваться.'],
};
