// A world of blocks: digging, building, crafting things from others, day and nights with monsters, a lighthouse.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';

export const register = () => {
  addGame({
    id: 'cubeloam98',
    title: 'Cubeloam 98',
    icon,
    size: [800, 600],
    smallest: [480, 320],
    page: { bar: 'Cubeloam 98 Alpha' },
    load: async () => (await import('./game.ts')).Cubeloam98.UI,
    developer: ['Соседний двор', 'The Next Yard'],
    price: 9.95,
    genre: ['Песочница', 'Sandbox'],
    about: ['Дерево. Доска. Стол. Ночь.', 'A tree. A board. A table. Night. In Russian.'],
    shots: [
      ['Утро.', 'Morning.'],
      ['Дом. Мост к дому.', 'A house. A bridge to the house.'],
      ['Темнота и факел.', 'The dark and a torch.'],
      ['Маяк.', 'A lighthouse.'],
    ],
    sizeKB: 1440,
  });
  // Worlds lie under names of their own.
  registerSavedKeys('game_cubeloam98', { title: ['Cubeloam 98', 'Cubeloam 98'], prefixes: ['cubeloam98.'] });
};
