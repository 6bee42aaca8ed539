// A medieval country: sword fights, lost limbs and prostheses, hunting, robbing ox carts, a war of three sides.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Passes one descriptor to addGame when it is called; importing the module registers nothing. All
 * of it is plain data except load, so title, price, texts and pictures' captions can be had
 * without running the game. Texts in two languages go in pairs, Russian first and English second:
 * genre, about and each entry of shots keep that order, so a new shot needs both strings. The
 * window opens at 800 by 560, which has to stay at or above the smallest size, 480 by 340.
 */
export const register = () =>
  addGame({
    id: 'kavrel98',
    title: 'Kavrel98',
    icon,
    size: [800, 560],
    smallest: [480, 340],
    // The import sits inside the function so that game.ts is fetched and run on the first call. A
    // static import at the top would pull the game in with this descriptor. A failed import
    // rejects the promise that load returns.
    load: async () => (await import('./game.ts')).Kavrel98.UI,
    developer: 'Stozhar',
    price: 27.5,
    genre: ['Боевик', 'Action'],
    about: [
      'Рука весит восемь фунтов. Крюк весит два, и с него не слезает кожа.\nСтрана в милю шириной: лес, река, город с трактиром, дворец, деревня на деревьях, форт. Удар видно с той стороны, откуда он идёт. Подставили клинок туда же, и у вас есть время ответить. Не подставили, вас понесут к лекарю, если найдётся кому нести. Дальше вы живёте с тем, что осталось, и это тоже можно натренировать.\nПо дорогам ходят трандлвейны: вол, телега, бубенцы. Их слышно раньше, чем видно, и поют там про вас. Две недели три стороны воюют, с вами или без вас, и каждая права.\nИгра на русском языке.',
      'An arm weighs eight pounds. A hook weighs two, and does not blister.\nA country a mile wide: forest, river, a town with its inn, a palace, a village in the trees, a fort. You see a blow on the side from which it comes. Put your blade there, and you have time to answer. Put it elsewhere, and you are carried to the healer, provided somebody has a shoulder free. You go on with what is left, and that can be trained as well.\nOx carts travel the roads by the calendar, with bells on. One hears them before one sees them, and they sing about whoever robbed them last. For two weeks three sides wage a war, with you or without, and each of them is right.\nThe game speaks Russian.',
    ],
    shots: [
      [
        'Тракт у Мостовицы. До трактира двести шагов, до дворца весь день.',
        'The high road near Mostovitsa. Two hundred paces to the inn, all day to the palace.',
      ],
      ['Клинок идёт справа. Ваш пусть идёт туда же.', 'The blade comes from the right. Send yours there too.'],
      ['Корни. Одиннадцать домов, и половина без лестницы.', 'Korni. Eleven houses, half of them without stairs.'],
      ['Шарнир, протезист. На каждую руку у него есть история.', 'Sharnir the fitter. He has a story for each hand.'],
    ],
    sizeKB: 148_200,
  });
