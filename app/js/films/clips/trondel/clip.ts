/*
 * Describes one clip as plain data, with Russian texts first and the English ones under `english`.
 * The film's code is fetched only when `load` is called. English `locations` hold names alone, so
 * position is all that ties each to an `id` and an `at` above; insert or move entries in both
 * lists together.
 */
import type { Clip } from '#kits/films/clip.ts';

export const clip: Clip = {
  id: 'trondel',
  title: 'Ещё тарелку',
  band: 'Трондель',
  credits: 'Макси-сингл, 1999. 130 ударов в минуту.',
  about:
    'тарелка. тарелка. тарелка. бас. тарелка. я не спал двое суток. дыня снимает. ешь. ешь. танцуй. ЕШЬ. кто-нибудь, выключите меня',
  added: '19.12.1999',
  duration: 190.5,
  sound: 'content/poligon/trondel.mp3',
  stills: [83.5, 21.5, 155.5],
  locations: [
    { id: 'counter', name: 'Стойка', at: 9 },
    { id: 'room', name: 'Её комната', at: 25 },
    { id: 'party', name: 'Комната, позже', at: 41 },
    { id: 'gates', name: 'Ворота', at: 57 },
    { id: 'stage', name: 'Сцена', at: 81 },
    { id: 'tape', name: 'Кассета', at: 97 },
    { id: 'street', name: 'Ночная улица', at: 113 },
    { id: 'tower', name: 'Башня', at: 153 },
  ],
  english: {
    band: 'Trondel',
    title: 'Another Plate',
    about:
      'plate. plate. plate. bass. plate. i have not slept for two days. the melon is filming. eat. eat. dance. EAT. somebody please switch me off',
    credits: 'Maxi single, 1999. 130 beats a minute.',
    locations: [
      'The counter',
      'Her room',
      'The room, later',
      'The gate',
      'The stage',
      'The cassette',
      'The street at night',
      'The tower',
    ],
  },
  // Importing film.ts statically would pull its sets, meshes and shaders into everything that
  // merely reads the title or the times.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
