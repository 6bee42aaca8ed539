/*
 * Holds what can be told about the clip without playing it: titles, credits, times and places, in
 * two languages. The film and its music come only through load.
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * Times are in seconds, and the places are listed in rising order of at. The English names carry
 * no ids: they match the nine places by position alone, so a place that is added, removed or moved
 * must change in both lists.
 */
export const clip: Clip = {
  id: 'zeltra',
  title: 'Выше крыш',
  band: 'Зелтра',
  credits: 'Альбом «Дубль семь», 1998. Камера: Тео. Музыка и трюки: Зелтра.',
  about:
    'Дубль один: Лев упал с крыши. Дубль два: упала камера. Дубль три: у Бо не завёлся фургон. Дубль четыре: дождь. Дубль пять: всё получилось, забыли вставить плёнку. Дубль шесть: робот. Мы его не заказывали. Дубль семь: бежим!',
  added: '14.03.1999',
  duration: 224.05,
  sound: 'content/poligon/zeltra.mp3',
  stills: [126.8, 52, 43.2],
  locations: [
    { id: 'set', name: 'Павильон', at: 0 },
    { id: 'roofs', name: 'Крыши', at: 8.3 },
    { id: 'street', name: 'Ночной проспект', at: 19.95 },
    { id: 'stage', name: 'Концерт', at: 39.7 },
    { id: 'robot', name: 'Робот', at: 56.6 },
    { id: 'sky', name: 'Небо', at: 113.1 },
    { id: 'sea', name: 'Дно моря', at: 141.5 },
    { id: 'dawn', name: 'Рассвет', at: 175.2 },
    { id: 'model', name: 'Макет города', at: 197.8 },
  ],
  english: {
    band: 'Zeltra',
    title: 'Above the Roofs',
    about:
      'Take one: Lev fell off the roof. Take two: the camera fell. Take three: Bo’s van would not start. Take four: rain. Take five: everything worked, we had forgotten to put in a film. Take six: a robot. We never ordered one. Take seven: run!',
    credits: 'Album “Take Seven”, 1998. Camera: Teo. Music and stunts: Zeltra.',
    locations: [
      'The studio',
      'Roofs',
      'The avenue at night',
      'The concert',
      'The robot',
      'The sky',
      'The bottom of the sea',
      'Dawn',
      'The model of the city',
    ],
  },
  // The import waits until somebody calls this, so listing the clip doesn't pull in the scenes. A
  // failed import rejects the promise.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
