/*
 * Describes one clip for a catalogue: its texts in Russian with English counterparts, its length
 * and stills, and the named places in its timeline. It holds no drawing code itself and fetches
 * that through load().
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * Times are in seconds from the start and stay within duration. The English location names carry
 * no ids, so they have to keep the same order and number as the Russian list.
 */
export const clip: Clip = {
  id: 'yorpel',
  title: 'Мест нет',
  band: 'Йорпель',
  credits: 'Сингл «Лето», 1999. Снято в дороге на чужую камеру.',
  about:
    'Дневник. 12 июля: выехали, счастье, мест нет. 13 июля: поругались из-за карты. Тот дед с аквариумом всё стоит у меня перед глазами. 14 июля: не разговариваем. 15 июля: развернулись и поехали за ними. 16 июля: идём пешком, босиком, и я давно так не смеялась.',
  added: '27.12.1999',
  duration: 149,
  sound: 'content/poligon/yorpel.mp3',
  stills: [43, 64.6, 131.4],
  locations: [
    { id: 'canyon', name: 'Каньон', at: 4.6 },
    { id: 'car', name: 'Двухместная', at: 8.84 },
    { id: 'lamp', name: 'Торшер', at: 19.6 },
    { id: 'steppe', name: 'Степь', at: 39.5 },
    { id: 'field', name: 'Поле', at: 55.48 },
    { id: 'frame', name: 'Рама', at: 83.5 },
    { id: 'evening', name: 'Вечер', at: 87.5 },
    { id: 'full', name: 'Десять мест', at: 129.4 },
    { id: 'photos', name: 'Фотографии', at: 136.2 },
  ],
  english: {
    band: 'Yorpel',
    title: 'No Vacancies',
    about:
      'Diary. 12 July: we set out, happiness, no vacancies. 13 July: we quarrelled about the map. That old man with the aquarium won’t leave my mind. 14 July: not speaking. 15 July: turned round and drove after them. 16 July: we are walking, barefoot, and I have not laughed like this for a long time.',
    credits: 'Single “Summer”, 1999. Filmed on the road with somebody else’s camera.',
    locations: [
      'The canyon',
      'A double room',
      'The floor lamp',
      'The steppe',
      'The field',
      'The frame',
      'Evening',
      'Ten seats',
      'Photographs',
    ],
  },
  // The import is dynamic so that reading this description does not pull in the film and its
  // graphics code.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
