/*
 * Describes one clip for a catalogue: its texts in two languages, sound, stills and chapter marks,
 * along with a function that brings in the film itself on demand.
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * Times are in seconds from the start and the locations stand in rising order. The English
 * location names carry no id, so they belong to the Russian ones by position: the third, 'The
 * finger', goes with the one at 61.55. Add or move a location in both lists.
 */
export const clip: Clip = {
  id: 'ferrask',
  title: 'Не выключай',
  band: 'Ферраск',
  credits: 'Школьная кассета, 1999. Вокал и бас Даша, гитара Ира, барабаны Ника, клавиши Лиза.',
  about:
    'привет! нам по четырнадцать и нам сказали что праздник отменяется потому что дождь. НЕ ОТМЕНЯЕТСЯ!! а мальчик который стоит и не танцует он не актёр, он за сестрой пришёл. вы за пальцем его смотрите',
  added: '11.12.1999',
  duration: 190.6,
  sound: 'content/poligon/ferrask.mp3',
  stills: [59.6, 95.9, 139.6],
  locations: [
    { id: 'yard', name: 'Двор', at: 3.5 },
    { id: 'stage', name: 'Сцена', at: 19.6 },
    { id: 'finger', name: 'Палец', at: 61.55 },
    { id: 'lemonade', name: 'Лимонад', at: 74.5 },
    { id: 'dark', name: 'Темнота', at: 123 },
    { id: 'fuse', name: 'Щиток', at: 137.5 },
    { id: 'solo', name: 'Соло', at: 142.3 },
    { id: 'hall', name: 'Весь зал', at: 160 },
  ],
  english: {
    band: 'Ferrask',
    title: 'Don’t Turn It Off',
    about:
      'hi! we are fourteen and they told us the party is off because of the rain. IT IS NOT OFF!! and the boy who just stands there is no actor, he came to pick up his sister. watch his finger',
    credits: 'School tape, 1999. Vocals and bass Dasha, guitar Ira, drums Nika, keyboards Liza.',
    locations: [
      'The yard',
      'The stage',
      'The finger',
      'Lemonade',
      'Darkness',
      'The fuse box',
      'The solo',
      'The whole hall',
    ],
  },
  load: async () => {
    // The import sits inside the function, so the film's code is loaded on the first call and not
    // along with this description.
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
