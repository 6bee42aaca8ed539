// A city of 1990 seen from above: stolen cars, jobs by telephone, trams, traffic lights, militia that chases.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands the desktop what it needs to list the game; calling this doesn't start it. Texts in pairs
 * are Russian first, then English, and both halves should be changed together.
 */
export const register = () =>
  addGame({
    id: 'streetline90',
    title: 'Streetline 90',
    icon,
    size: [960, 680],
    smallest: [560, 400],
    // The import inside the function puts off fetching the game's modules until `load` is called.
    // Only the icon comes along at once, so a static import of the game here would make
    // registering heavy.
    load: async () => (await import('./streetline90.ts')).Streetline90.UI,
    developer: ['Четвёртый этаж', 'Fourth Floor'],
    price: 18.95,
    genre: ['Город', 'City'],
    about: [
      'Свердловск, 1990 год, вид с четвёртого этажа. Звонит таксофон. Кто снял трубку, тот и работает.\nТридцать машин, две трамвайные линии, три главы и один долг за приёмник, которого вы не брали. Милиция выходит и бежит. Трамвай всегда прав.',
      'Sverdlovsk, 1990, seen from the fourth floor. A payphone rings. Whoever answers has the job.\nThirty vehicles, two tram lines, three chapters and one debt for a radio set that you never took. The militia gets out and runs. The tram is always right. In Russian.',
    ],
    shots: [
      ['Звонит. Никого рядом нет. Значит, вам.', 'It rings. Nobody else is near. So it is for you.'],
      ['Улица Ленина. За углом ещё одна.', 'Lenin Street. There is another one round the corner.'],
      ['Четвёртая фуражка. Приметы: с руками.', 'The fourth cap. Description: has arms.'],
      ['Вечер на Антрактной.', 'An evening in Interval Street.'],
    ],
    sizeKB: 23_400,
  });
