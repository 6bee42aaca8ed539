/*
 * Describes one clip for a catalogue: its Russian texts, timings, sound and named moments, with
 * the English wording beside them. All of this is plain data, ready as soon as the module is
 * imported. The film and its music are fetched only when `load` is called.
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * `english.locations` holds bare names without id or time, so they pair with `locations` by
 * position: the fifth, 'The robot', belongs to `robot` at 77.2. Adding, dropping or moving a place
 * has to be done in both lists.
 */
export const clip: Clip = {
  id: 'gaddow',
  title: 'Занято',
  band: 'Стас Гаддов и Щеколда',
  credits: 'Сингл, 1999. Слова и голос: Стас Гаддов. Играет группа «Щеколда».',
  about:
    'Слушай, старик. Гоняли нас отовсюду: из гаража, из клуба, из квартиры моей бывшей. А звук-то нужен! Так вот, лучший звук в этом городе знаешь где? Кафель, щеколда, тишина. Мы заняли на полчаса. Там до сих пор стучат.',
  added: '30.12.1999',
  duration: 216,
  sound: 'content/poligon/gaddow.mp3',
  stills: [116.6, 31.7, 203],
  locations: [
    { id: 'queue', name: 'Очередь', at: 4.4 },
    { id: 'stall', name: 'Кабинка', at: 23.6 },
    { id: 'cream', name: 'Эклеры', at: 42.9 },
    { id: 'leggings', name: 'Лосины', at: 51.5 },
    { id: 'robot', name: 'Робот', at: 77.2 },
    { id: 'hole', name: 'Дыра', at: 98.6 },
    { id: 'fur', name: 'Человек в шубе', at: 154.3 },
    { id: 'light', name: 'Свет', at: 180.1 },
    { id: 'post', name: 'Столб', at: 210.1 },
  ],
  english: {
    band: 'Stas Gaddow and the Latch',
    title: 'Engaged',
    about:
      'Listen, old man. They chased us from everywhere: the garage, the club, my ex’s flat. And we needed a sound! So, d’you know where the best sound in this city is? Tiles, a latch, silence. We took it for half an hour. They are still knocking.',
    credits: 'Single, 1999. Words and voice: Stas Gaddow. Played by the Latch.',
    locations: [
      'The queue',
      'The cubicle',
      'Éclairs',
      'Leggings',
      'The robot',
      'The hole',
      'The man in the fur coat',
      'The light',
      'The pole',
    ],
  },
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
