/*
 * Holds the texts that tell players of this game's codes. activateCheat sets the lives, the spread
 * gun and the front promised here, so a change there needs one here too.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'jungleguns',
  title: 'Jungle Guns',
  shelf: 'pad',
  rom: 'jungleguns',
  blocks: [
    {
      kind: 'pad',
      how: 'На заставке. Кнопка B это клавиша X.',
      rows: [['↑ ↑ ↓ ← ← → B', 'тридцать жизней вместо пяти']],
    },
    {
      kind: 'tips',
      how: 'На приставке откройте справа вкладку <b>«Код»</b> и нажмите «Ввести код».',
      rows: [['Ввести код', 'жизни, веерное ружьё и следующий фронт']],
    },
  ],
  notes: ['Ложитесь. Пули в этой игре выросли на уровне груди и ниже не умеют.'],
};
