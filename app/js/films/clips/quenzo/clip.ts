/*
 * Describes the clip for the site in two languages and says how to fetch the film itself. The text
 * is plain data that can be read at once; the heavy part comes only when load is called.
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * The English locations have no ids and match the Russian ones by position, so a place added to
 * one list needs its name at the same spot in the other. Times rise through the list and stay
 * within the duration.
 */
export const clip: Clip = {
  id: 'quenzo',
  title: 'Мы знакомы',
  band: 'Квензо',
  credits: 'Сингл на прозрачной кассете, 1999. Посвящено К.',
  about:
    'Эта песня для человека, который каждый понедельник знакомится со мной впервые. Он не виноват. Я научилась: улыбаюсь, называю имя, жду. Сорок раз. Когда досмотрите, вернитесь к началу и смотрите только на плюшевую гориллу. Я спрятала в ней всё, что у нас было.',
  added: '25.12.1999',
  duration: 180.95,
  sound: 'content/poligon/quenzo.mp3',
  stills: [154.9, 71.4, 175.8],
  locations: [
    { id: 'concert', name: 'Вчера', at: 3.75 },
    { id: 'bus', name: 'Автобус', at: 18.6 },
    { id: 'room', name: 'Номер 207', at: 31.45 },
    { id: 'lab', name: 'Банки', at: 49.95 },
    { id: 'hall', name: 'Слёт', at: 66.6 },
    { id: 'bench', name: 'Скамейка', at: 83.2 },
    { id: 'club', name: 'Танцпол', at: 88.7 },
    { id: 'doors', name: 'Двери', at: 144.1 },
    { id: 'gorilla', name: 'Горилла', at: 174.1 },
  ],
  english: {
    band: 'Quenzo',
    title: 'We’ve Met',
    about:
      'This song is for somebody who meets me for the first time every Monday. It is not his fault. I have learnt it: I smile, say my name, wait. Forty times. When you have seen it all, go back to the beginning and watch only the plush gorilla. I hid in it everything we had.',
    credits: 'Single on a transparent cassette, 1999. Dedicated to K.',
    locations: [
      'Yesterday',
      'The bus',
      'Room 207',
      'Tins',
      'The rally',
      'The bench',
      'The dance floor',
      'Doors',
      'The gorilla',
    ],
  },
  // The import waits for the call, so meshes, painters and shots are not pulled in with the
  // description.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
