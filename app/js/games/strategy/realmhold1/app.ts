import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'realmhold1',
    title: 'Realmhold Classic 98',
    icon,
    size: [640, 480],
    load: async () => (await import('./game.ts')).Realmhold1.UI,
    developer: ['Девятый замок', 'Ninth Castle'],
    price: 12.95,
    genre: ['Стратегия', 'Strategy'],
    about: [
      'Дядя оставил вам замок, меч и соседей. Соседи уже едут.\nМаленькая война, которая помещается в один вечер: шесть народов, двенадцать карт, сорок загадок сфинкса и мост, который кто-то должен опустить. Правила понятны за десять минут, проигрывать им можно неделями.',
      'Your uncle has left you a castle, a sword, and neighbours. The neighbours are on their way.\nA small war that fits into an evening: six peoples, twelve maps, forty riddles of the sphinx, and a drawbridge that somebody has to lower. You know the rules in ten minutes and can lose to them for weeks. The game itself speaks Russian.',
    ],
    shots: [
      ['Сосед справа считает, что забор стоит на его тени.', 'The neighbour says your fence stands on his shadow.'],
      [
        'Мост опускают защитники. Ваше дело — подождать или постучать.',
        'Defenders lower the bridge. You may wait, or knock.',
      ],
      [
        'Город строит одно здание в день. Спорить о каком — ваша работа.',
        'A town builds one house a day. Arguing which one is your job.',
      ],
      ['Сфинкс не торопит. Он вообще никуда не торопится.', 'The sphinx is in no hurry. It never is.'],
      ['Островам не хватает мостов. Верфям — терпения.', 'The islands lack bridges. The shipyards lack patience.'],
    ],
    targetExe: 'REALM1.EXE',
    sizeKB: 4_120,
  });
