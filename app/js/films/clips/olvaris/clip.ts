/*
 * Describes one clip for a catalogue, with its texts in two languages, its sound and its named
 * moments, and fetches the film itself on demand.
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * Times are in seconds and must lie within `duration`; the last location, at 171.4, leaves 4
 * seconds before the end. The English locations have no ids and pair with the Russian ones by
 * position, nine and nine, so adding or moving one means doing the same in both lists.
 */
export const clip: Clip = {
  id: 'olvaris',
  title: 'Выходной',
  band: 'Олварис и охрана',
  credits: 'Из мюзикла «Овал», акт первый, 1999. Президент: Олварис (тенор). Охрана: мужской квартет.',
  about:
    'Действие первое. Кабинет Президента, утро. Парады сыграны, портреты написаны, и впервые за тридцать лет он просит для себя: одну субботу. Охрана отвечает ему хором. Картина четвёртая, в бассейне, даётся без антракта; зрителей просят сохранять молчание до последнего «нельзя».',
  added: '04.12.1999',
  duration: 175.4,
  sound: 'content/poligon/olvaris.mp3',
  stills: [79.5, 49.5, 100.8],
  locations: [
    { id: 'desk', name: 'Стол', at: 2.3 },
    { id: 'shelf', name: 'Полки с законом', at: 23.95 },
    { id: 'fire', name: 'Камин', at: 37.45 },
    { id: 'stage', name: 'Сцена', at: 72.8 },
    { id: 'posters', name: 'Плакаты', at: 88.85 },
    { id: 'globe', name: 'Бассейн в глобусе', at: 94.3 },
    { id: 'flag', name: 'Стена звёзд', at: 110.5 },
    { id: 'spot', name: 'Один луч', at: 126.75 },
    { id: 'river', name: 'Суббота', at: 171.4 },
  ],
  english: {
    band: 'Olvaris and the Guard',
    title: 'A Day Off',
    about:
      'Act one. The President’s office, morning. The parades are over, the portraits painted, and for the first time in thirty years he asks for something himself: one Saturday. The guard answers in chorus. The fourth scene, in the swimming pool, is given without an interval; the audience is asked to be silent until the last “impossible”.',
    credits: 'From the musical “Oval”, act one, 1999. The President: Olvaris (tenor). The guard: a male quartet.',
    locations: [
      'The desk',
      'Shelves full of law',
      'The fireplace',
      'The stage',
      'Posters',
      'A pool inside the globe',
      'A wall of stars',
      'One beam',
      'Saturday',
    ],
  },
  // The import is dynamic so that listing the clip does not load its film. Later calls get the
  // same module again, and a failed import rejects the promise for the caller to handle.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
