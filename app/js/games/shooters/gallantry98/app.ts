import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'gallantry98',
    title: 'Gallantry 98',
    icon,
    size: [800, 600],
    load: async () => (await import('./front/ui.ts')).UI,
    developer: ['Бюро «Пятая пуговица»', 'Fifth Button Bureau'],
    price: 29.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Восемь заданий по ту сторону фронта. Прокрасться мимо пса, предъявить поддельный пропуск, вывести людей, заложить заряд и вернуться. Всё это можно сделать тихо. Обычно выходит иначе.\nЗа каждое задание ставят оценку. Вы захотите другую.',
      'Eight missions behind the lines. Creep past a dog, show a forged pass, bring people out, lay a charge and come back. All of it can be done quietly. It usually goes otherwise.\nEach mission is rated. You will want a better rating.',
    ],
    shots: [
      ['Первый часовой читает письмо. Дайте дочитать.', 'The first sentry is reading a letter. Let him finish.'],
      ['Документы в порядке. Почти.', 'The papers are in order. Nearly.'],
      ['Танк. В церкви есть чем ответить.', 'A tank. The church has an answer.'],
      ['Мост на рассвете.', 'The bridge at dawn.'],
    ],
    sizeKB: 486_000,
  });
