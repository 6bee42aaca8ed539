/*
 * Describes one clip as plain data, in Russian with an English version beside it, and keeps the
 * film's own code behind a dynamic import.
 */
import type { Clip } from '#kits/films/clip.ts';

/**
 * The English place names carry no id or time of their own, so they must keep the order of
 * `locations`: the third one, "The club", goes with `club` at 20.8.
 */
export const clip: Clip = {
  id: 'shumbel',
  title: 'Таракан и червяк',
  band: 'Шумбель',
  credits: 'Сборник «Сказки для громких», 1999. Сказку рассказывает Олег Палыч.',
  about:
    'Здравствуй, дружок! Садись поудобнее. Сегодня Олег Палыч расскажет тебе добрую сказку про таракана и червячка. Сперва тихо-тихо, как мышка… А теперь, дружок, держись за стул. За стул, я сказала!',
  added: '02.10.1999',
  duration: 126,
  sound: 'content/poligon/shumbel.mp3',
  stills: [16.6, 50.6, 37.2],
  locations: [
    { id: 'window', name: 'Подоконник', at: 7 },
    { id: 'school', name: 'Улица у школы', at: 13.9 },
    { id: 'club', name: 'Клуб', at: 20.8 },
    { id: 'bath', name: 'Ванная', at: 34.5 },
    { id: 'whirl', name: 'Водоворот', at: 51.6 },
    { id: 'pipe', name: 'Труба', at: 61.9 },
  ],
  english: {
    band: 'Shumbel',
    title: 'The Cockroach and the Worm',
    about:
      'Hello, my little friend! Sit down comfortably. Today uncle Oleg will tell you a kind tale about a cockroach and a little worm. At first quiet as a mouse… And now, little friend, hold on to your chair. To the chair, I said!',
    credits: 'Compilation “Tales for the Loud”, 1999. Told by Oleg Palych.',
    locations: ['The windowsill', 'The street by the school', 'The club', 'The bathroom', 'The whirlpool', 'The pipe'],
  },
  // The import sits inside the function so that film and music are fetched when somebody calls
  // `load`, not when this description is read.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};
