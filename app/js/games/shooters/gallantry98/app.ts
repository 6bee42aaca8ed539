// War missions for one: sneaking, disguises, objectives, orders and medals, sabotage behind the lines.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing this module registers nothing; the game is added only when register is called. The
 * texts come in pairs, Russian first and English second, and a new one has to keep that order,
 * also among the captions in shots.
 */
export const register = () =>
  addGame({
    id: 'gallantry98',
    title: 'Gallantry 98',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    page: 'framed',
    // The game's own module is imported only when load is called, so registering brings in little
    // more than the icon. The class Gallantry98 and its static UI are looked up by name here and
    // must keep their names.
    load: async () => (await import('./game.ts')).Gallantry98.UI,
    developer: ['Бюро «Пятая пуговица»', 'Fifth Button Bureau'],
    price: 29.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Лейтенант Тарроу, восемь раз за линию фронта. Высадиться. Пройти мимо часового, который читает письмо. Вывести людей. Заложить заряд. Вернуться.\nНа вёслах сержант Пайк. Дома ждёт Нора. Тихо сделанное там видно потом здесь: кто дошёл, кто нет.',
      'Lieutenant Tarrow, eight times behind the lines. Land. Get past a sentry who is reading a letter. Bring people out. Lay the charge. Come back.\nSergeant Pike has the oars. Nora is waiting at home. What is done quietly over there shows later over here: in who came back, and who did not.',
    ],
    shots: [
      [
        'Эмиль, первый часовой. Ему пишут про вишню.',
        'Emil, the first sentry. Somebody writes to him about a cherry tree.',
      ],
      ['Он смотрит на печать. Долго.', 'He looks at the stamp. For a long time.'],
      ['Мюлау, час дня. С вами Марта и дед.', 'Mühlau, one o’clock. With you: Marta, and the old man.'],
      ['Мост нужен целым.', 'The bridge is wanted whole.'],
    ],
    sizeKB: 486_000,
  });
