// A short role-playing game in a desert: a charge to carry, fights in turns by aimed blows, and talks with an old man.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Gives the desktop the game's entry without starting the game. Texts that come in pairs hold the
 * Russian first and the English second, so a new screenshot caption or genre needs both, in that
 * order. The shorter pairs of numbers are width and height in the same way for both sizes.
 */
export const register = () =>
  addGame({
    id: 'wastrel2',
    title: 'Wastrel 2',
    icon,
    size: [800, 576],
    smallest: [592, 393],
    // The game's code is imported only when this function is called, so registering stays light. A
    // static import at the top would load it together with the entry. What comes back is the
    // `WindowGame` export itself, not something made from it.
    load: async () => (await import('./game.ts')).WindowGame,
    developer: 'Tin Lantern',
    price: 14.95,
    genre: ['Ролевая игра', 'Role-playing game'],
    about: [
      'Маяк сдох. Караваны идут мимо. За лампой послали того, кого не жалко. Тебя.\nОстрога, нажимные плиты, скорпионы с быка. Пошаговый бой: жало, клешни или сразу глаза. А перед последней дверью сидит старик. Чай у него чёрный, язык поганый, заряд один. Бей. Или говори. Говорить больнее.',
      'The lighthouse is dead. The caravans pass by. They sent the one nobody will miss for a lamp. You.\nA fish spear, pressure plates, scorpions the size of a bull. Fights in turns: the sting, the claws, or straight for the eyes. And before the last door sits an old man. Black tea, foul mouth, one charge. Hit him. Or talk. Talking hurts more.',
    ],
    shots: [
      ['Маяк тёмный. Послали тебя.', 'A dark lighthouse. They sent you.'],
      ['Цок. Цок-цок. Это не ты.', 'Click. Click-click. That isn’t you.'],
      ['Куда бить? Куда больнее.', 'Where to hit? Where it hurts.'],
      ['«Пей. Убивать потом будем».', '“Drink. We’ll do the killing later.”'],
      ['Пять шагов! Живо!', 'Five paces! Move!'],
      ['Мамаша проснулась.', 'Mother’s awake.'],
    ],
    sizeKB: 18_940,
  });
