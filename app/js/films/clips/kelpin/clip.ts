/*
 * Describes one clip to the rest of the program: its texts in Russian and in English, stills and
 * named places as moments of the song, and a loader for the film itself. The English places carry
 * neither id nor time, so only their order ties them to the Russian ones. Both lists hold nine
 * entries and have to be changed together.
 */
import type { Clip } from '#kits/films/clip.ts';

export const clip: Clip = {
  id: 'kelpin',
  title: 'Повторяй!',
  band: 'Нерра Кельпин',
  credits: 'Концертная запись, Дворец спорта «Локоть», 1999. Постановка танца: Нерра Кельпин.',
  about:
    'Ногу! Другую! Зонтик! Поворот! Я это придумала на остановке, чтобы не околеть, и мне было всё равно, кто смотрит. А смотрели все. Стесняетесь? Я тоже. Начните с брови. Целую, Нерра',
  added: '28.12.1999',
  duration: 186.2,
  sound: 'content/poligon/kelpin.mp3',
  stills: [108.4, 163.5, 178.6],
  locations: [
    { id: 'stage', name: 'Сцена', at: 4.56 },
    { id: 'sausage', name: 'Дядя с колбасой', at: 26.11 },
    { id: 'lesson', name: 'Урок', at: 35.35 },
    { id: 'guard', name: 'Охранник', at: 59.98 },
    { id: 'disco', name: 'Шар', at: 115.4 },
    { id: 'brow', name: 'Бровь', at: 130.8 },
    { id: 'dark', name: 'Темнота', at: 143.1 },
    { id: 'sticks', name: 'Огоньки', at: 149.3 },
    { id: 'everybody', name: 'Все', at: 173.9 },
  ],
  english: {
    band: 'Nerra Kelpin',
    title: 'Do As I Do!',
    about:
      'Foot! The other one! Umbrella! Turn! I made this up at a bus stop, so as not to freeze, and I did not care who was looking. Everybody was. Are you shy? So am I. Begin with an eyebrow. Love, Nerra',
    credits: 'Live recording, “Elbow” sports palace, 1999. Choreography: Nerra Kelpin.',
    locations: [
      'The stage',
      'The man with the sausage',
      'The lesson',
      'The guard',
      'The balloon',
      'The eyebrow',
      'Darkness',
      'Little lights',
      'Everybody',
    ],
  },
  load: async () => {
    // Imported on demand, so the film with its meshes, textures and dance is fetched only when
    // `load` is called. The import at the top is of a type and leaves nothing to load.
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
