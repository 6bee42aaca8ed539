import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'realmhold98',
    title: 'Realmhold 98',
    icon,
    size: [800, 600],
    page: { bar: 'Realmhold 98', widest: 1612, highest: 1236 },
    load: async () => (await import('./game.ts')).UI,
    developer: ['Девятый замок', 'Ninth Castle'],
    price: 34.95,
    genre: ['Стратегия', 'Strategy'],
    about: [
      'Шесть народов, восемь лун и одна война, которая ведёт календарь. Двенадцать пробных боёв учат всему, от первого щелчка до указа под Схождением: ждать, держать брод, ломать ворота, прятаться в кусты, отражаться в зеркалах и вовремя убегать. Сто пятьдесят четыре существа, от сердитого гуся до люстры, которая тоже пришла воевать. А победу потом расскажут шесть летописей, и в каждой победили свои.',
      'Six peoples, eight moons and one war that keeps a calendar. Twelve trial battles teach all of it, from the first click to a decree under the Convergence: how to wait, hold a ford, break a gate, hide in a bush, step out of a mirror, and run away in time. A hundred and fifty-four creatures, from an angry goose to a chandelier that has been called up as well. Afterwards six chronicles tell of the victory, and in each of them their own side has won. (The game itself speaks Russian.)',
    ],
    shots: [
      [
        'Увалень даёт сдачу раз за раунд. Проверить вызвались ополченцы.',
        'The ogre strikes back once a round. The militia have volunteered to find out.',
      ],
      ['Осада: ворота держатся, катапульта настаивает.', 'A siege: the gate holds, the catapult insists.'],
      ['Пятьдесят восемь заклинаний, и одно как раз к случаю.', 'Fifty-eight spells, and one is just right.'],
      ['На палубах, пока не упали доски.', 'On the decks, before the planks fall.'],
      ['Отражения встают рядом с хозяевами.', 'Reflections take their places beside their owners.'],
    ],
    sizeKB: 18_400,
  });
