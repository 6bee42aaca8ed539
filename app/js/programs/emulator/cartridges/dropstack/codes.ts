/*
 * Describes the one button code of Drop Stack, with a note, as plain data; its id equals the
 * cartridge's own.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'dropstack',
  title: 'Drop Stack',
  shelf: 'pad',
  rom: 'dropstack',
  blocks: [
    {
      kind: 'pad',
      how: 'На заставке. SELECT это клавиша Backspace.',
      rows: [['↑ ↑ ↓ SELECT', 'режим сердца: всё вдвое быстрее']],
    },
  ],
  notes: ['Первой всегда падает палка. Это не код, это примета.'],
};
