import { addGame } from '#kits/games/desktop/add-game.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';

/** The game's rules and cards without its window, installed or not. */
const engine = async () => (await import('./game.ts')).Orbalis98;

export function register(): void {
  addGame({
    id: 'orbalis98',
    title: 'Farstrand: Orbalis 98',
    icon,
    size: [960, 640],
    smallest: [640, 460],
    load: async () => (await import('./game.ts')).UI,
    developer: 'Thornquill',
    price: 24.95,
    genre: ['Ролевая игра', 'Role-playing game'],
    cdDemo: true,
    about: [
      'Планета Калвейн продала океан и купила город: двадцать ярусов, один лифт и женщина, которая выигрывает у стены. Вы сходите на причал без моря, и кто-то уже ищет последний литр.\nРолевая игра с двадцатигранным кубиком: разговоры, бои с паузой, карты, гонка, дуэли, сорок плащей и пять концовок. Говорят, шесть.',
      'The planet of Calvane has sold its ocean and bought a city: twenty tiers, one lift, and a woman who wins against the wall. You step onto a quay without a sea, and somebody is already looking for the last litre.\nA role-playing game with a twenty-sided die: talk, fights that can be paused, cards, a race, duels, forty cloaks and five endings. Some say six. In Russian.',
    ],
    shots: [
      [
        'Причал есть, море продано. Осторожно, пол мокрый.',
        'There is a quay, the sea is sold. Careful, the floor is wet.',
      ],
      ['Разговор решает бросок. Бросок решает Толян.', 'A throw decides the talk. Tolyan decides the throw.'],
      [
        'Бой можно остановить и подумать. Враги тоже подумают.',
        'A fight can be stopped to think. The enemy thinks, too.',
      ],
      ['Твентик: ближе к двадцати, подальше от Лены.', 'Twentic: close to twenty, far from Lena.'],
      ['Гоночная дуга: проигравший формально тоже впереди.', 'The racing arc: formally, the loser is ahead as well.'],
      ['Море висит на орбите. Замёрзло, но помнит.', 'The sea hangs in orbit. Frozen, but it remembers.'],
    ],
    sizeKB: 61_400,
  });
  registerSavedKeys('game_orbalis98', { title: ['Orbalis 98', 'Orbalis 98'], keys: ['orbalis98_settings'] });
  Object.assign((window as unknown as { appOrbalis98: object }).appOrbalis98, { engine });
}
