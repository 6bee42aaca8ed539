/*
 * Holds the clip's listing, its texts in two languages and the loader for the film itself.
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * The English locations carry no id, so they pair with the main list by position: insert or
 * reorder a place in both. The film takes its running length from DURATION in shots.ts, so a new
 * length has to be entered here as well.
 */
export const clip: Clip = {
  id: 'pelvan',
  title: 'Держусь',
  band: 'Пелван и Город',
  credits: 'Сингл «Подтяжки», 1999. Слова, голос и все падения: Пелван.',
  about:
    'ба посмотрела клип и говорит а чего ты такой худой. я говорю ба это искусство. она говорит искусство искусством а борщ на плите. короче кто узнал наш двор заходите, борща реально много',
  added: '20.11.1999',
  duration: 151,
  sound: 'content/poligon/pelvan.mp3',
  stills: [74.4, 45.2, 112.5],
  locations: [
    { id: 'flat', name: 'Холодильник', at: 13.1 },
    { id: 'street', name: 'Двор', at: 31.05 },
    { id: 'shop', name: 'Магазин', at: 43.05 },
    { id: 'pool', name: 'Бассейн', at: 55.05 },
    { id: 'clinic', name: 'Поликлиника', at: 67.05 },
    { id: 'fair', name: 'Силомер', at: 79.05 },
    { id: 'bridge', name: 'Мост', at: 85.05 },
    { id: 'sky', name: 'Обратно', at: 121.05 },
  ],
  english: {
    band: 'Pelvan and the City',
    title: 'Holding On',
    about:
      'gran watched the clip and says why are you so thin. i say gran it’s art. she says art is art and the borscht is on the stove. anyway whoever recognises our yard come in, there really is a lot of borscht',
    credits: 'Single “Braces”, 1999. Words, voice and all falls: Pelvan.',
    locations: [
      'The fridge',
      'The yard',
      'The shop',
      'The pool',
      'The clinic',
      'The strength tester',
      'The bridge',
      'Back again',
    ],
  },
  // The import runs only when load is called, so listing the clip does not pull in the scenes,
  // looks and shots.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
