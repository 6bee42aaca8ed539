/*
 * Holds the one typed code of this game as plain display data; its letters must match `CODE` in
 * front/keys.ts, whatever their case.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'gravemark',
  title: 'Gravemark 98',
  shelf: 'pc',
  blocks: [
    {
      kind: 'keys',
      how: 'Набирается прямо во время игры, в английской раскладке.',
      rows: [['VOKRZ', 'бесы очень разочарованы']],
    },
  ],
  notes: ['Код прислал человек, который тестировал игру и с тех пор спит при свете.'],
};
