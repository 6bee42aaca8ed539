import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'stoutjack',
    title: 'Stoutjack 98',
    icon,
    size: [800, 600],
    storedAs: 'stoutjack98',
    load: async () => (await import('./game.ts')).Stoutjack98.UI,
    developer: ['Кооператив «Третья смена»', 'Third Shift Co-op'],
    price: 19.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Три тысячи лет назад кто-то разослал приглашения на пир. Почта работает медленно, но работает: гости уже бегут. Все сразу. У сторожа раскопок Джека Стаута два револьвера, лопата и сорок минут до конца смены.\nДесять уровней, десять видов оружия и больше гостей, чем стульев.',
      'Three thousand years ago somebody sent out invitations to a feast. The mail is slow, but it works: the guests are on their way. All of them. Jack Stout, night watchman of the dig, has two revolvers, a shovel and forty minutes left of his shift.\nTen levels, ten weapons, and more guests than chairs.',
    ],
    shots: [
      ['Первый гость. Он один. Пока.', 'The first guest. He is alone. For now.'],
      ['Стульев не хватит.', 'There will not be enough chairs.'],
      ['Оазис ночью. Жужжат не комары.', 'An oasis by night. Those are not mosquitoes.'],
      ['Хозяин рад вас видеть.', 'The Host is glad to see you.'],
    ],
    sizeKB: 96_000,
  });
