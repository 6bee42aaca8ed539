// A point-and-click adventure: back to 1931 in a van with a clock in it, with talks, things to carry and hints.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands over the description of the game and returns what addGame returns. Where a text comes as a
 * pair, Russian stands first and English second, also in the shots, so a new entry has to keep
 * that order. The title is a single string for both.
 */
export const register = () =>
  addGame({
    id: 'clockway',
    title: 'Clockway',
    icon,
    size: [800, 600],
    // The import happens inside the function, so registering does not load the game's own code.
    // That waits until load is called, and the promise then gives the UI export of the module.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 19.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'Лабораторию пропавшего изобретателя распродают по частям. Кеттрин пришёл за своей коробкой, а уехал в тридцать первый год, где изобретатель сидит в камере, а его молодая версия боится папу.\nОдин город, два раза. В 1986-м говорят половинами, в 1931-м придаточными. То, что вы там сдвинете, здесь напечатают.',
      'The laboratory of a missing inventor is sold off piece by piece. Kettrin came for his own box and left for 1931, where the inventor sits in a cell and his younger self is afraid of his father.\nOne town, twice. In 1986 they speak in halves, in 1931 in subordinate clauses. Whatever you move there is printed here. In Russian.',
    ],
    shots: [
      ['«НЕ ПРОДАЁТСЯ» сильнее доллара', '“Not for sale” is stronger than a dollar'],
      ['1931: все здороваются полностью', '1931: everybody greets in full'],
      ['Двадцать пять секунд наедине с архивом', 'Twenty-five seconds alone with the archive'],
      ['Велосипед, ракета, полиция', 'A bicycle, a rocket, the police'],
    ],
    sizeKB: 31_000,
  });
