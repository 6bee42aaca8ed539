/*
 * Supplies display data only: the Russian hint for the cat's hidden word, whose typed letters are
 * matched in `DressedCat`, so changing the text here changes nothing there.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'purrlet',
  title: 'Purrlet 98 (кот)',
  shelf: 'system',
  badge: 'hot',
  blocks: [
    {
      kind: 'secrets',
      how: 'Дважды щёлкните по коту, откроется корзинка. Пока она впереди, наберите <b>слово, которое он знает</b>.',
      rows: [['PEMBO', 'кот поднимет ухо на каждую букву, а потом сами увидите. Раскладка неважна']],
    },
  ],
  notes: ['Второй раз то же слово вернёт всё как было. Кот сделает вид, что ничего не произошло.'],
};
