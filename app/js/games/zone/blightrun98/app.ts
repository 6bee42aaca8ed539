// A shooter in the zone of Cindervale: bolts and anomalies, errands, trade, and jokes by the fire.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing this module enters nothing: the game is handed to addGame when register is called. The
 * genre, the description and the captions are pairs, Russian first and English second, and must
 * keep that order. Both window sizes have the same shape, 800 / 600 = 480 / 360 = 4 / 3.
 */
export const register = () =>
  addGame({
    id: 'blightrun98',
    title: 'Blightrun 98: Cindervale',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    // The import stands inside the function, so the game’s own modules are fetched when load is
    // called and not together with this entry. A static import of them at the top would undo that.
    load: async () => (await import('./game.ts')).Blightrun98.UI,
    folder: 'Blightrun 98',
    targetExe: 'BLR98.EXE',
    developer: 'Marshlight',
    price: 24.95,
    genre: ['Боевик', 'Action'],
    about: [
      'У калитки висит верёвка. Каждый, кто идёт в зону, завязывает на ней узел, и каждый, кто возвращается, развязывает свой. Верёвка длинная.\nКидайте болт туда, где дрожит воздух. Вытащите курьера с автобазы, боем, словом или через крышу. Перейдите реку. А вечером сядьте к костру: там умеют рассказывать анекдоты и не спрашивают, кого вы ищете.',
      'There is a rope by the wicket. Everyone who goes into the zone ties a knot in it, and everyone who comes back unties his own. It is a long rope.\nThrow a bolt where the air trembles. Get a courier out of the depot, with a gun, with words, or over the roof. Cross the river. And in the evening sit down at the fire: they can tell a joke there, and they don’t ask who you are looking for.',
    ],
    shots: [
      ['Четверо у костра. Пятую миску не занимать.', 'Four at the fire. Leave the fifth bowl alone.'],
      ['Болт идёт первым.', 'The bolt goes first.'],
      [
        'Боркалин держит оба берега. Второго лейтенанта не видели с июля.',
        'Borkalin holds both banks. Nobody has seen the other lieutenant since July.',
      ],
      ['Свалка: всё, что кто-то потерял и не вспомнил.', 'The Dump: all that somebody lost and never remembered.'],
    ],
    sizeKB: 148_000,
  });
