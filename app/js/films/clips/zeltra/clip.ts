import type { Clip } from '#kits/films/clip.ts';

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
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
