// A mafia of plush: point and click, with a casino, a card game for buttons, a factory of love.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Nothing is entered until this is called: importing the module merely defines the function. The
 * entry carries all that is told of the game before it is loaded. Paired texts go Russian first,
 * English second, in `genre`, `about` and the captions alike, so a new caption must keep that
 * order.
 */
export const register = () =>
  addGame({
    id: 'caseworks103',
    title: 'Caseworks 103 Fumblecrate',
    icon,
    size: [960, 600],
    // The import is dynamic, so registering the game does not pull in its interface; that module
    // is fetched when load is called, and its UI export is what the promise yields. A static
    // import of it at the top would load it together with this entry.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 14.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'Мафия. Плюшевая. Не смешно. Под вывеской детского городка работает казино, где играют на пуговицы и пьют молоко, а весь город по ночам несёт туда копилки. Сам. С улыбкой.\nДетектив в шляпе и его восторженный напарник вступают в семью: три поручения, одна кружка, партия, которую надо сначала проиграть, и босс, который боится одного слова. Карты, автомат с крысами и погоня прилагаются. Игра на русском языке.',
      'The mob. Made of plush. Not funny. Behind a children’s playland runs a casino in which one plays for buttons and drinks milk, and by night the whole town carries its piggy banks there. Of its own accord. Smiling.\nA detective in a hat and his delighted partner join the family: three jobs, one mug, a game of cards that must be lost first, and a boss who fears a single word. Cards, an arcade and a car chase are included. In Russian.',
    ],
    shots: [
      [
        '«Мишкино». Детям бесплатно, взрослым тоже, и это подозрительно.',
        'Free for children, free for adults, and that is the suspicious part.',
      ],
      ['Человек, который никогда не встаёт. И бронзовый нос.', 'A man who never gets up, and a nose of bronze.'],
      ['Одна карта на брата. Ставка: пуговица.', 'One card each. The stake is a button.'],
      ['Руки вверх! В собственном бюро.', 'Hands up! In one’s own bureau.'],
      ['Мафия едет сзади и хочет обнять.', 'The family drives behind, and wants to embrace.'],
      ['Фабрика любви. Не отвечайте.', 'The factory of love. Do not answer.'],
    ],
    sizeKB: 26_900,
  });
