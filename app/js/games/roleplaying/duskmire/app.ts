import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'duskmire',
    title: 'Duskmire 98',
    icon,
    size: [640, 480],
    load: async () => (await import('./game.ts')).Duskmire98.UI,
    developer: ['Galeforge', 'Galeforge'],
    price: 14.95,
    genre: ['Ролевая', 'Role-playing'],
    about: [
      'Собор над городом Харроумир стоит ровно, а подвал под ним нет. Вы спускаетесь.\nШестнадцать этажей, и каждый раз другие. Тридцать пять видов чудовищ, сорок вещей, каких больше нет, и шесть жителей, которые всё замечают. Наверху остались чай, торговец и гусь.',
      'The cathedral above Harrowmere stands straight. Its cellar does not. You go down.\nSixteen floors, laid out anew each time; thirty-five kinds of monsters, forty things of which there is only one, and townsfolk who notice everything. Tea, a dealer and a goose stay upstairs. The game itself speaks Russian.',
    ],
    shots: [
      [
        'Гусь у колодца. Иногда он смотрит прямо на вас.',
        'The goose at the well. Now and then it looks straight at you.',
      ],
      ['Скелеты стоят в очередь. Вы без номерка.', 'The skeletons are queueing. You have no number.'],
      ['Катакомбы. За вами кто-то идёт, очень вежливо.', 'The catacombs. Somebody follows you, very politely.'],
      ['Карманы полны. Карма тоже.', 'Your pockets are full. So is your karma.'],
      ['Ад любит порядок: всё есть по четыре раза.', 'Hell likes order: it has everything four times.'],
    ],
    sizeKB: 580_000,
  });
