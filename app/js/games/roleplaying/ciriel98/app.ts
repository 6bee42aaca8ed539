// Ciriel 98: a role-playing story about a parcel with boots, with talks, walks past guards, fights in turns and flights.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands the desktop a description of the game and returns whatever addGame returns; nothing is
 * registered until this is called. Texts in pairs have Russian first and English second, and this
 * order has to be kept in developer, genre, about and each entry of shots, since only the position
 * tells the languages apart. The sizes are pairs too, width before height.
 */
export const register = () =>
  addGame({
    id: 'ciriel98',
    title: 'Ciriel 98',
    icon,
    size: [640, 480],
    smallest: [320, 240],
    // The import stands inside the function, so game.ts is fetched when load is called, not when
    // this module is read; a static import at the top would bring the whole game in with its
    // description. If fetching fails, the returned promise rejects and the caller has to deal with
    // it.
    load: async () => (await import('./game.ts')).UI,
    developer: ['Тихая вода', 'Still Water'],
    price: 22.95,
    genre: ['Ролевая игра', 'Role-playing game'],
    about: [
      'В посылке сапоги. Подмётки новые, хозяина нет шесть лет. «Забрать до четверга», и клякса вместо подписи.\nУ Сириэль на голове два вессила, и врать они не умеют. Поэтому отвечать приходится дважды: сначала словами, потом тем, что сделают хвосты. Девять глав, которые можно прочитать, пройти на цыпочках, отстоять и облететь. Драки, в которых важнее место и очередь, чем клинок. Пятая глава, в которой она забудет всё, включая вас. Три концовки, хлебные шашки, в которые никто не хочет выиграть, и очень много супа.',
      'A parcel with boots. The soles are new, and their owner has been gone for six years. “Collect before Thursday”, and a blot for a signature.\nCiriel has two head-tails, and they cannot lie. So she answers everything twice: first in words, then with what the tails do. Nine chapters to read, tiptoe, fight and fly through. Fights in which place and turn matter more than the blade. A fifth chapter in which she forgets everything, you included. Three endings, draughts made of bread that nobody wants to win, and a great deal of soup. In Russian.',
    ],
    shots: [
      [
        'Сапоги пришли без хозяина. Халди говорит о дожде.',
        'The boots have come without their owner. Haldi speaks of rain.',
      ],
      ['Слова выбраны. Теперь вессил.', 'The words are chosen. Now the tails.'],
      ['На мокрой крыше каждый пятый ход делает ветер.', 'On the wet roof, every fifth turn belongs to the wind.'],
      ['Рынок Велкара: караульный считает до двенадцати.', 'The market of Velkar: the watchman counts to twelve.'],
      ['Сзади Груск. У него дома забыт шарф.', 'Grusk is behind. He has left his scarf at home.'],
      [
        '«Как тебя зовут?» Шестнадцать воспоминаний и сквозняк.',
        '“What is your name?” Sixteen memories and a draught.',
      ],
    ],
    sizeKB: 48_200,
  });
