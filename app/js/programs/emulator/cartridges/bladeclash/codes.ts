/*
 * Supplies the text of one help entry: which letter keys stand for the pad's buttons, two inputs
 * that end a fight with a finishing move, and a joke.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'bladeclash',
  title: 'Blade Clash',
  shelf: 'pad',
  rom: 'bladeclash',
  blocks: [
    {
      kind: 'pad',
      how: 'Кнопки пада X, Y, Z это клавиши A, S, D.',
      rows: [
        ['X ← Y → Z ← X Y', 'добивание одной кнопкой X'],
        [
          '← ← → A',
          'добивание честно, когда судья кричит FINISH (кнопка A это клавиша Z; справа от противника стрелки наоборот)',
        ],
      ],
    },
  ],
  notes: ['Судья глуховат. Кричать ему бесполезно, мы пробовали.'],
};
