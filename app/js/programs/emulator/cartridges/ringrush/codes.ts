/*
 * Gives the desktop the text of one game's cheat codes: a block for the pad, whose rows pair what
 * is entered with its effect, and a closing note.
 */
import type { GameCodes } from '#kits/games/desktop/codes.ts';

export const codes: GameCodes = {
  id: 'ringrush',
  title: 'Ring Rush',
  shelf: 'pad',
  rom: 'ringrush',
  badge: 'hot',
  blocks: [
    {
      kind: 'pad',
      how: 'На заставке встаньте на <b>SOUND TEST</b>. Влево и вправо меняют число на 1, A и S на 10, Z играет звук.',
      rows: [
        ['28, 43, 71, 52', 'выбор зоны'],
        ['37, 58, 13, 42', 'сразу после первых четырёх: семь изумрудов'],
        ['A', 'Супер Зефро, если есть 7 изумрудов и 50 колец'],
      ],
    },
  ],
  notes: ['Лень крутить числа? На приставке справа есть вкладка «Код».'],
};
