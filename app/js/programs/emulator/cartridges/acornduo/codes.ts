/*
 * Describes the game's codes for the player as plain data; both rows lead to the partner throw,
 * and the second also starts the fizz timer.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'acornduo',
  title: 'Acorn Duo',
  shelf: 'pad',
  rom: 'acornduo',
  blocks: [
    {
      kind: 'pad',
      how: `Поднимите барсука Раскеля (X) и бросьте его (ещё раз X). Код откроется сам. Или на приставке откройте справа вкладку <b>«Код»</b> и нажмите «Ввести код».`,
      rows: [
        ['X, X', 'командный бросок'],
        ['Ввести код', 'то же и шмель Физвинг, с которым ничего не страшно'],
      ],
    },
  ],
  notes: ['Раскель не обижается. Он сам это придумал.'],
};
