import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'wastrel2',
    title: 'Wastrel 2',
    icon,
    size: [800, 576],
    smallest: [592, 393],
    load: async () => (await import('./game.ts')).WindowGame,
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
    sizeKB: 18_940,
  });
