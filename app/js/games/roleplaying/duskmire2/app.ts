import { addGame } from '#kits/games/desktop/add-game.ts';
import { lendForge } from './forge.ts';
import { icon } from './icon.ts';

export const register = () => {
  addGame({
    id: 'duskmire2',
    title: 'Duskmire II',
    icon,
    size: [800, 600],
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Galeforge', 'Galeforge'],
    price: 29.95,
    genre: ['Ролевая', 'Role-playing'],
    about: [
      'Зло полежало, отряхнулось и ушло на восток. Вы идёте следом.\nСемь героев, сто двадцать шесть умений, шестнадцать мест, которые каждый раз лежат по-новому. Руны, что складываются в слова, наёмница, которая ждёт в городе как договорились, и гусь. Он тоже переехал.',
      'The evil lay there a while, dusted itself off and went east. You follow.\nSeven heroes, a hundred and twenty-six skills, sixteen places laid out anew each time. Runes that make words, a mercenary who waits in town as agreed, and the goose. It has moved, too. The game itself speaks Russian.',
    ],
    shots: [
      ['Сухой Брод. Ворота машут, чайник стоит.', 'Dry Ford. The gate waves, the kettle is on.'],
      ['Вересковая пустошь. Ябеды бегут первыми, потом жалуются.', 'The heath. Sneaks run first and complain later.'],
      ['Сумка в порядке. Порядок временный.', 'The pack is in order. Order is temporary.'],
      ['Погост. Покойники вышли размяться.', 'The graveyard. The dead are out stretching their legs.'],
      ['Скатера дома. Стучать было не обязательно.', 'Scathera is at home. There was no need to knock.'],
    ],
    sizeKB: 1_200_000,
  });
  lendForge();
};
