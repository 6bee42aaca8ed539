import { openGameWindow } from '#kits/games/desktop/game-window.ts';
import { registerGame } from '#shell/catalogue.ts';
import { addIcons } from '#shell/icons.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';

const open = () =>
  openGameWindow({
    id: 'keepraid3d',
    title: 'Keepraid 3D',
    icon: 'keepraid3d',
    width: 648,
    height: 507,
    minWidth: 328,
    minHeight: 267,
    load: async () => (await import('./game.ts')).Keepraid3D.UI,
  });

export function register(): void {
  window.appKeepraid3d = { open };
  addIcons({ keepraid3d: icon });
  registerSavedKeys('game_keepraid3d', { title: ['Keepraid 3D', 'Keepraid 3D'], prefixes: ['orvane_keepraid3d_'] });
  registerGame({
    id: 'keepraid3d',
    title: 'Keepraid 3D',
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
    icon: 'keepraid3d',
    setupExe: 'KEEPRAID3D_SETUP.EXE',
    folder: 'Keepraid 3D',
    targetExe: 'KEEPRAID.EXE',
    sizeKB: 3_480,
    cdDemo: true,
    gantry: true,
    launch: open,
  });
}

declare global {
  interface Window {
    appKeepraid3d?: { open: typeof open };
  }
}
