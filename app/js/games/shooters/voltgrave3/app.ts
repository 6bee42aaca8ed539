import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'voltgrave3',
    title: 'Voltgrave III',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    load: async () => (await import('./game.ts')).Voltgrave3.UI,
    developer: ['Цех «Предохранитель»', 'Fuse Works'],
    price: 34.95,
    genre: ['Арена', 'Arena'],
    about: [
      'Восемь арен, двенадцать соперников с характером и серверы, которые существуют с сегодняшнего утра. Прыжковые площадки, рельса, лава и компот.\nПять ступеней ведут к сопернице, о которой все слышали и никто не видел. Перед входом просьба вытирать ноги. Мост по-прежнему левый.',
      'Eight arenas, twelve opponents with manners, and servers that have existed since this morning. Jump pads, a rail gun, lava and compote.\nFive tiers lead to an opponent of whom everybody has heard and whom nobody has seen. Please wipe your feet at the door. It is still the left bridge.',
    ],
    shots: [
      [
        'Зеркало. На балке кто-то сидит. Он всегда там сидит.',
        'The Mirror. Somebody is on the beam. Somebody always is.',
      ],
      ['Два моста. Левый.', 'Two bridges. The left one.'],
      ['Рельса наверху. Голубь уже там.', 'The rail is at the top. The pigeon is there already.'],
      ['В часовне сыро. Зато окно.', 'The chapel is damp. But what a window.'],
      ['Задний двор. Ведро не трогать.', 'The back yard. Do not touch the bucket.'],
    ],
    sizeKB: 412_000,
    maps: ['vltdm1', 'vltdm2', 'vltdm3', 'vltdm4', 'vltdm5', 'vltdm6', 'vlttourney1', 'vlttourney2'],
  });
