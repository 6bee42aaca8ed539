import { openGameWindow } from '#kits/games/desktop/game-window.ts';
import { registerGame } from '#shell/catalogue.ts';
import { addIcons } from '#shell/icons.ts';
import { icon } from './icon.ts';

const open = () =>
  openGameWindow({
    id: 'wastrel2',
    title: 'Wastrel 2',
    icon: 'wastrel2',
    width: 808,
    height: 603,
    minWidth: 600,
    minHeight: 420,
    load: async () => (await import('./game.ts')).WindowGame,
  });

export function register(): void {
  window.appWastrel2 = { open };
  addIcons({ wastrel2: icon });
  registerGame({
    id: 'wastrel2',
    title: 'Wastrel 2',
    developer: 'Tin Lantern',
    price: 14.95,
    genre: ['Ролевая игра', 'Role-playing game'],
    about: [
      'Маяк погас, караваны проходят мимо, а за лампой посылают того, кого не жалко.\nПошаговая ролевая игра в трёх залах Святилища Испытаний: острога, нажимные плиты, скорпионы и привратник, с которым лучше поговорить.',
      'The lighthouse is dark, the caravans pass by, and the one sent for a new lamp is the one nobody will miss.\nA turn-based role-playing game in three halls of the Shrine of Ordeals: a fish spear, pressure plates, scorpions, and a gatekeeper who is better talked to.',
    ],
    shots: [
      ['Послали вас. Маяк подождёт.', 'They sent you. The lighthouse will wait.'],
      ['Зал колонн: кто-то цокает, и это не вы.', 'The pillared hall: something clicks, and it is not you.'],
      [
        'Прицельный удар: жало, клешни или сразу глаза.',
        'An aimed blow: the sting, the claws, or straight for the eyes.',
      ],
      ['Привратник предлагает чай. Пока предлагает.', 'The gatekeeper offers tea. For now.'],
      [
        'До взрыва ещё есть время отойти на пять шагов.',
        'There is still time to step back five paces before it blows.',
      ],
      ['Матка проснулась и не в духе.', 'The queen is awake and in no mood.'],
    ],
    icon: 'wastrel2',
    setupExe: 'WASTREL2_SETUP.EXE',
    folder: 'Wastrel 2',
    targetExe: 'WASTREL2.EXE',
    sizeKB: 18_940,
    gantry: true,
    launch: open,
  });
}
