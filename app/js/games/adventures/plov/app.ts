// A cooking game: guests are seated, fed and thanked in a plov house, day after day.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing the module registers nothing; the entry is made when this is called. Where two texts
 * stand together, the Russian one is first and the English second.
 */
export const register = () =>
  addGame({
    id: 'plov',
    title: 'Dod ivov?',
    icon,
    size: [800, 600],
    page: 'framed',
    // The dynamic import keeps the screens out of this module's own loading: they are fetched when
    // `load` is called. A static import of `UI` would bring them in with the registration.
    load: async () => (await import('./screens/ui.ts')).UI,
    developer: ['Казан и сыновья', 'Kazan & Sons'],
    price: 12.95,
    genre: ['Кухня на время', 'Kitchen against the clock'],
    about: [
      'Плов-хона на девять столов и две руки. Усадить, накормить, дослушать тост. День длится четыре минуты, ошпаз помнит пять дел, гости помнят всё.\nЧетыре недели, свадьба, проверяющий и одиннадцать учеников сразу.',
      'A plov house with nine tables and two hands. Seat them, feed them, hear the toast out. A day takes four minutes, the cook remembers five things, the guests remember everything.\nFour weeks, a wedding, an inspector and eleven pupils at once. It speaks Russian.',
    ],
    shots: [
      ['Пятница. Все столы заняты, все говорят тосты', 'Friday. All tables are taken, and everybody toasts'],
      ['Казан просит перемешать', 'The cauldron asks to be stirred'],
      ['Света нет, свечи есть', 'No light, but candles'],
    ],
    sizeKB: 5400,
  });
