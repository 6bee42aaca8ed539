// A talk show does not let its audience go: point and click through television programmes, each with a part to play.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands the desktop a description of the game and returns what addGame returns. Texts for the
 * player come in pairs, Russian first and English second, and this order has to hold in the genre,
 * the description and the captions alike; the title is one string for both. Each entry in shots is
 * a pair of its own, so a new caption needs both languages.
 */
export const register = () =>
  addGame({
    id: 'caseworks102',
    title: 'Caseworks 102 Laughbox',
    icon,
    size: [960, 600],
    // A dynamic import, so registering the game does not fetch its interface: ui.ts and what it
    // imports are loaded when load() is first called. A static import at the top would pull all
    // that in together with the icon. Later calls get the same module again.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 14.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'В главной роли корова. В остальных тоже вы. Публика ток-шоу не расходится третьи сутки и улыбается, а внутрь пускают только знаменитых.\nДетективу в шляпе и его восторженному напарнику придётся прославиться до вечера: сыграть бешеную собаку, сняться с народной коровой, приготовить соус вслепую, спеть так, чтобы лопнул стакан, и проиграть викторину, в которой не проигрывает никто. Десять мест, погоня за крысами и ответ на каждую глупость. Игра на русском языке.',
      'Starring a cow. You play everybody else. The audience of a talk show has not gone home for three days and keeps smiling, and only celebrities are let in.\nA detective in a hat and his delighted partner must become famous by the evening: play a mad dog, star beside a cow of the people, cook a sauce blindfolded, sing until a glass breaks, and lose a quiz that nobody has ever lost. Ten places, a chase after rats, and an answer to every foolish idea. In Russian.',
    ],
    shots: [
      ['Он близорук. Она в абажуре. Всё получится.', 'He is short-sighted. She wears a lampshade. It will work.'],
      ['Повар ничего не видит. Ингредиент здоровается.', 'The cook sees nothing. The ingredient says hello.'],
      ['Стрелять в бок. Дальше сделает люк.', 'Shoot at the side. A manhole does the rest.'],
      ['Здесь ещё никто не проигрывал. Станьте первым.', 'Nobody has ever lost here. Be the first.'],
      ['Сидеть, мои хорошие.', 'Sit, my dears.'],
    ],
    sizeKB: 27_300,
  });
