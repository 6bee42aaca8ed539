// A jumping game with a cat: twenty ways over roofs and boughs, nine lives, fish to find.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing this module adds nothing to the desktop by itself: the entry goes in when `register`
 * is called, which hands back whatever `addGame` returns.
 */
export const register = () =>
  addGame({
    id: 'quillon',
    title: 'Quillon',
    icon,
    size: [966, 726],
    page: { widest: 970, highest: 750 },
    // The import stands inside the function, so this entry does not pull in the game's own code:
    // `ui.ts` is asked for when `load` is called. A static import at the top would load it
    // together with the icon and the texts. A repeated call gets the same module again.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Форточка', 'Fortochka'],
    price: 14.95,
    genre: ['Бег по крышам и веткам', 'A run over boughs and roofs'],
    about: [
      'Дверь была открыта. Это их ошибка. Двадцать дорог, четыре страны, девять жизней и ни одного человека, который сказал бы коту, что делать.\nКогти держат стену, коробка подбрасывает, хвост решает сам. За третьей колючкой, которую вы больше никогда не тронете, плавает рыба. Всего их двенадцать.',
      'The door was open. That was their mistake. Twenty ways, four lands, nine lives, and nobody who tells a cat what to do.\nClaws hold the wall, a box throws one up, the tail has its own opinion. Behind the third spike, which you will never touch again, swims a fish. There are twelve. He remarks it all in Russian.',
    ],
    shots: [
      ['Собака честная: сначала лает, потом бежит', 'An honest dog: it barks before it runs'],
      ['Камень передумал', 'The ledge has changed its mind'],
      ['Вывеска греет, пока горит', 'The sign is warm as long as it is lit'],
      ['Двенадцать рыб, у каждой привычки', 'Twelve fish, each with its habits'],
    ],
    sizeKB: 7200,
  });
