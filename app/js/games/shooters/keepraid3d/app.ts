// A shooter in the corridors of a castle: six volumes of ten floors, hidden passages, treasure, and a table of the best.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing this module registers nothing; the entry goes to addGame when register is called. The
 * paired texts in developer, genre, about and shots put Russian first and English second, so a new
 * shot or paragraph has to come as a pair in that order.
 */
export const register = () =>
  addGame({
    id: 'keepraid3d',
    title: 'Keepraid 3D',
    icon,
    size: [640, 480],
    // The dynamic import holds the game module back until load is called, so listing the game
    // needs no more than this description and its icon. The promise resolves to the UI member of
    // Keepraid3D itself; nothing is constructed at this point.
    load: async () => (await import('./game.ts')).Keepraid3D.UI,
    developer: ['Северная башня', 'North Tower'],
    price: 9.95,
    genre: ['Боевик', 'Action'],
    about: [
      'В ту бурную ночь в седьмой камере замка Кронварт томился Браннок, бывший юнга. Тюремщик вошёл за миской. О, неосторожный!\nШесть томов, шестьдесят глав с погонями, потайные ходы в каждой и шесть злодеев, которые назовут себя сами. Идёт на любом процессоре: отваге ускоритель не нужен!',
      'On that stormy night Brannoc, once a cabin boy, lay in cell seven of Castle Kronwarth. The gaoler came in for the bowl. O rash man!\nSix volumes, sixty chapters of pursuit, hidden passages in every one, and six villains who will introduce themselves. Runs on any processor: courage needs no accelerator!',
    ],
    shots: [
      [
        'Глава, в которой бочек больше, чем трезвых стражников.',
        'The chapter in which there are more barrels than sober guards.',
      ],
      [
        'Глава, в которой одна книга стоит криво, и неспроста!',
        'The chapter in which one book stands askew, and not for nothing!',
      ],
      [
        '«Доктор Воршак, светило науки. Сейчас будет больно!»',
        '“Doctor Vorschak, luminary of science. This will hurt!”',
      ],
      [
        'Глава без номера. Клянусь якорем, её нет ни на одном плане!',
        'A chapter without a number. By my anchor, it is on no plan!',
      ],
    ],
    targetExe: 'KEEPRAID.EXE',
    sizeKB: 3_480,
    cdDemo: true,
  });
