import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'resonant2',
    title: 'Resonant 2',
    icon,
    size: [800, 600],
    load: async () => (await import('./front/ui.ts')).UI,
    developer: 'Ostler',
    price: 39.95,
    genre: ['Боевик', 'Action'],
    about: [
      'Четырнадцать глав, в которых всё можно поднять, бросить и потом объяснить. Главное оружие не стреляет, а берёт: бочку, пилу, холодильник. Институт согласован, город согласован, вы пока нет.\nСорок один холодильник. Каждый открывается.',
      'Fourteen chapters in which everything can be picked up, thrown, and explained afterwards. The best weapon does not shoot but takes hold: of barrels, saws, refrigerators. The institute has been agreed upon, the city has been agreed upon, and you have not, so far.\nForty-one refrigerators. Each of them opens.',
    ],
    shots: [
      ['Глава 3. Вода поднимается. Табуретка тоже.', 'Chapter 3. The water rises. So does the stool.'],
      ['Глава 7. По песку не ходить: там живут.', 'Chapter 7. Keep off the sand: somebody lives there.'],
      ['Глава 11. Стрелок сидит в третьем окне.', 'Chapter 11. The marksman sits in the third window.'],
      [
        'Глава 14. Реактор. Держите себя в руках, а шар в захвате.',
        'Chapter 14. The reactor. Keep a grip on yourself, and one on the ball.',
      ],
    ],
    sizeKB: 620_000,
  });
