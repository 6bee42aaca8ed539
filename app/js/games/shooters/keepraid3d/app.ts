import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'keepraid3d',
    title: 'Keepraid 3D',
    icon,
    size: [640, 480],
    load: async () => (await import('./game.ts')).Keepraid3D.UI,
    developer: ['Северная башня', 'North Tower'],
    price: 9.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Разведчик Браннок сидит в седьмой камере замка Кронварт. Охранник оставил пистолет, остальное вы возьмёте сами.\nШесть эпизодов, шестьдесят этажей, стены, которые ездят, и шесть начальников, каждый из которых уверен, что он последний. Идёт на любом процессоре, карта ускорителя не нужна.',
      'The scout Brannoc sits in cell seven of Castle Kronwarth. A guard left his pistol; the rest you take yourself.\nSix episodes, sixty floors, walls that slide, and six commanders, each of them sure to be the last one. Runs on any processor, no accelerator card needed.',
    ],
    shots: [
      [
        'Стража в винном погребе считает бочки. Вы считаете стражу.',
        'The guards in the wine cellar count barrels. You count guards.',
      ],
      ['В библиотеке просят соблюдать тишину.', 'Silence is requested in the library.'],
      ['Доктор принимает без записи.', 'The doctor will see you without an appointment.'],
      ['Тайный этаж. На плане замка его нет.', 'The secret floor. It is not on the plan of the castle.'],
    ],
    targetExe: 'KEEPRAID.EXE',
    sizeKB: 3_480,
    cdDemo: true,
  });
