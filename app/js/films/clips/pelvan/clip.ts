import type { Clip } from '#kits/films/clip.ts';

export const clip: Clip = {
  id: 'pelvan',
  title: 'Держусь',
  band: 'Пелван и Город',
  credits: 'Сингл «Подтяжки», 1999. Трюки: дедушкины. Горчица настоящая.',
  about:
    'Молодой человек надел подтяжки, заглянул в холодильник и пошёл гулять. Всё, что было дальше, он объяснить не может. Бабушка — может.',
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
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
