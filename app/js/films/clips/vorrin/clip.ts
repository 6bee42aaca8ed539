/*
 * Describes the clip for a list or a player: its texts in Russian and English, length, sound,
 * stills and the times at which its places begin. The English `locations` are bare names without
 * ids, so they have to stay in the same order and number as the entries above them.
 */
import type { Clip } from '#kits/films/clip.ts';

export const clip: Clip = {
  id: 'vorrin',
  title: 'Не спи со мной',
  band: 'Воррин',
  credits: 'Сингл, 1999. Сопровождение: четыре дамы, контрабас, швабра.',
  about:
    'Дамы… Вечер ещё так молод, а вы уже ищете свои туфли. Позвольте же одну песню. Одну. Слышите, внизу стучит мужчина? Какая страсть, какой удар. Он ненавидит меня ровно в такт, и за это я люблю его. Ваш, неизменно ваш, Воррин',
  added: '06.11.1999',
  duration: 206.8,
  sound: 'content/poligon/vorrin.mp3',
  stills: [97.3, 115, 186],
  locations: [
    { id: 'street', name: 'Сонная улица', at: 10.14 },
    { id: 'studio', name: 'Студия', at: 27.24 },
    { id: 'loft', name: 'Мансарда', at: 50.8 },
    { id: 'bar', name: 'Один стакан', at: 69.99 },
    { id: 'below', name: 'Этаж ниже', at: 112.74 },
    { id: 'arcade', name: 'Автоматы', at: 146.4 },
    { id: 'party', name: 'Все сюда', at: 179 },
  ],
  english: {
    band: 'Vorrin',
    title: 'Don’t Sleep With Me',
    about:
      'Ladies… The evening is still so young, and already you are looking for your shoes. Grant me one song. One. Do you hear the man downstairs knocking? What passion, what an attack. He hates me exactly on the beat, and for that I love him. Yours, ever yours, Vorrin',
    credits: 'Single, 1999. Accompanied by four ladies, a double bass and a mop.',
    locations: [
      'The sleepy street',
      'The studio',
      'The attic',
      'One glass',
      'One floor down',
      'The machines',
      'Everybody here',
    ],
  },
  // film.ts brings in the whole cast, the places and the painters, so it is imported only when
  // `load` is called. Until then the description costs nothing more than this module.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
