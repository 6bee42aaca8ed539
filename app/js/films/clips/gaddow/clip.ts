import type { Clip } from '#kits/films/clip.ts';

export const clip: Clip = {
  id: 'gaddow',
  title: 'Занято',
  band: 'Стас Гаддов и Щеколда',
  credits: 'Клуб «Тишина», 1999. Снято за одну ночь, потому что клуб закрывался, а очередь — нет.',
  about:
    'Семь кабинок, семь дел, и ни одно не то, о котором вы подумали. В зале ждёт один человек в шубе. Ему правда надо.',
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
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
