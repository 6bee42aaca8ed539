// An action game in the acts of a rock opera: sword, revolver, a left arm that is not his own, foes who sing.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing this module adds nothing; the entry is made when this is called. Texts in two
 * languages are pairs with Russian first and English second, so a new shot or paragraph needs both
 * in that order.
 */
export const register = () =>
  addGame({
    id: 'hexrider98',
    title: 'Hexrider 4 98',
    icon,
    size: [960, 640],
    smallest: [480, 360],
    page: 'framed',
    // The import sits inside the function, so the game's own code is fetched when somebody opens
    // it and does not weigh on the start of the desktop. A static import of game.ts here would
    // undo that.
    load: async () => (await import('./game.ts')).Hexrider98.UI,
    developer: ['KESTRIX', 'KESTRIX'],
    price: 24.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Тарвен вернулся с гастролей, а дверь не открывается. Чтобы попасть домой, ему нужны ключ, меч с мотором, чужая левая рука и хор врагов, который отвечает на каждый удар. Рок-опера в актах: победить мало, надо, чтобы хлопали. Меч слышит паузы, метр зевает на повторах, а рука обидчива.',
      'Tarven is back from his tour, and the door will not open. To get home he needs a key, a sword with an engine, a left arm that is not his own, and a choir of foes who answer every blow. A rock opera in acts: winning is not enough, they have to applaud. The sword hears pauses, the meter yawns at repetition, and the arm is easily hurt. They sing in Russian.',
    ],
    shots: [
      ['Хор в полном составе', 'The choir, all of it'],
      ['Рука не любит слова «нет»', 'The arm does not like the word “no”'],
      ['Пиррак просил не трогать ковш', 'Pyrrak had asked you not to touch the ladle'],
      ['Стена встала и пошла', 'The wall got up and left'],
    ],
    sizeKB: 118_000,
  });
