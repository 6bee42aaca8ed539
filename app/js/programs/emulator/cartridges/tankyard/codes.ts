/*
 * Describes the codes of Tank Yard as plain data with Russian text: where to enter one, and what
 * it brings on the title screen or in a yard.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'tankyard',
  title: 'Tank Yard',
  shelf: 'pad',
  rom: 'tankyard',
  blocks: [
    {
      kind: 'pad',
      how: 'На приставке откройте справа вкладку <b>«Код»</b> и нажмите «Ввести код».',
      rows: [
        ['На заставке', 'выбор любого из 35 дворов'],
        ['Во дворе', 'следующий двор, тяжёлый танк, бетон вокруг штаба и щит'],
      ],
    },
  ],
  notes: ['Бетон не пробивает даже жена. Проверено семьёй с форума Joypit на дворе 17.'],
};
