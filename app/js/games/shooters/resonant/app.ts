// A shooter in an institute at night: fetching tea, thirty-three cupboards, coats that walk, a lift to Sector C.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Nothing of the game runs here: the call hands over a title, an icon and texts, and the game
 * itself waits behind `load`. Texts come in pairs, Russian first and English second, and that
 * order has to hold in each pair. Both sizes have the same shape: 800 by 600 and 480 by 360 are
 * each 4 to 3.
 */
export const register = () =>
  addGame({
    id: 'resonant',
    title: 'Resonant',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    // The import stands inside the function, so game.ts and what it imports are asked for when
    // `load` is called, not when this module is read.
    load: async () => (await import('./game.ts')).Resonant.Game,
    developer: 'Ostler',
    genre: ['Боевик', 'Action'],
    about: [
      '03:56. Установка держит двести двадцать герц. Она никогда так не… в общем, она держит. Вы ночной лаборант, вас послали за чаем. На четыре минуты, дольше нельзя её оставлять.\nБесплатная демоверсия: коридор «Б», чайник, аварийный лифт и сектор C, о котором мы, строго говоря, ничего не знаем. Шкафов тридцать три. Открывайте медленно.',
      '03:56. The apparatus is holding two hundred and twenty hertz. It has never before… well, it is holding. You are the night assistant, and you have been sent for tea. Four minutes; it must not be left for longer.\nA free demo: Corridor B, a kettle, an emergency lift, and Sector C, of which, strictly speaking, we know nothing. There are thirty-three cupboards. Open them slowly.',
    ],
    shots: [
      [
        'Коридор «Б». Три коротких, пауза. Мы пробуем прочесть.',
        'Corridor B. Three short, a pause. We are trying to read it.',
      ],
      ['Склад образцов. Тот, что справа, тёплый.', 'The sample store. The one on the right is warm.'],
      ['Лифт идёт. Судя по звуку, гружёный.', 'The lift is coming. Loaded, to judge by the sound.'],
      ['Сектор C. Халат поднялся. В нём никого.', 'Sector C. The coat has got up. There is nobody in it.'],
    ],
    sizeKB: 14_200,
    cdDemo: true,
  });
