/*
 * Describes the clip for whatever lists or plays it, and loads the film itself on demand. The only
 * import here is a type, so reading the description does not bring in the drawing code.
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * The English places carry no ids and go by position, nine to nine, so adding or moving one in
 * `locations` means doing the same in `english.locations`. The places run in rising order of `at`.
 */
export const clip: Clip = {
  id: 'dalquin',
  title: 'Погаси окно',
  band: 'Далквин feat. Лирра',
  credits: 'Сингл «Колыбельная», 1999. Музыка: Далквин. Поёт Лирра, костюмы её же.',
  about:
    'Я пела это сыну. Он не спал, и я не спала, а во дворе горело девять окон. Я стала сочинять про каждое. Под утро окна погасли все, а он лежит, смотрит на меня и говорит: «Ещё». Лирра',
  added: '30.12.1999',
  duration: 215,
  sound: 'content/poligon/dalquin.mp3',
  stills: [170.3, 83.2, 205.45],
  locations: [
    { id: 'square', name: 'Площадь', at: 1.2 },
    { id: 'seamstress', name: 'Портниха', at: 15.75 },
    { id: 'accountant', name: 'Три копейки', at: 30.3 },
    { id: 'clock', name: 'Часы', at: 44.84 },
    { id: 'guitar', name: 'Подросток', at: 81.2 },
    { id: 'balcony', name: 'Кошка', at: 103 },
    { id: 'slipper', name: 'Тапок', at: 126.6 },
    { id: 'last', name: 'Последнее окно', at: 153.93 },
    { id: 'midnight', name: 'Полночь', at: 197.56 },
  ],
  english: {
    band: 'Dalquin feat. Lirra',
    title: 'Put Out the Window',
    about:
      'I sang this to my son. He did not sleep, and I did not sleep, and nine windows were lit in the yard. I began to make up something about each. Towards morning they had all gone out, and he lies there, looks at me and says: “More.” Lirra',
    credits: 'Single “Lullaby”, 1999. Music: Dalquin. Sung by Lirra, in her own costumes.',
    locations: [
      'The square',
      'The dressmaker',
      'Three kopecks',
      'The clock',
      'The teenager',
      'The cat',
      'The slipper',
      'The last window',
      'Midnight',
    ],
  },
  // `import()` yields the same module on later calls, so film.ts is evaluated once.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
