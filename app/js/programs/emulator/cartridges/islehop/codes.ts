/*
 * Plain data for the page of codes: Russian texts on entering the code and leaping off the
 * chameleon, under the id the cartridge itself uses.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'islehop',
  title: 'Isle Hop',
  shelf: 'pad',
  rom: 'islehop',
  blocks: [
    {
      kind: 'pad',
      how: 'На приставке откройте справа вкладку <b>«Код»</b> и нажмите «Ввести код».',
      rows: [
        ['Ввести код', 'открыты все восемь островов, хамелеон и плащ при вас'],
        ['A в полёте', 'спрыгнуть с хамелеона и долететь самому'],
      ],
    },
  ],
  notes: ['Хамелеона потом заберите. Он ждёт и меняет цвет.'],
};
