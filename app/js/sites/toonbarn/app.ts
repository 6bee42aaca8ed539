// Cartoons about Pufka that are drawn while they play, wallpapers and sounds.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Importing this module registers nothing; the saved keys and the site entry appear once this is
 * called.
 */
export function register(): void {
  registerSavedKeys('toonbarn', {
    title: ['Мультфильмы Toonbarn', 'Toonbarn cartoons'],
    prefixes: ['orvane_toonbarn_'],
  });
  registerSite({
    key: 'toonbarn',
    title: 'Toonbarn: мультфильмы про Пуфку',
    about: 'Полминуты рисованного счастья в рабочее время. Пуфка, Тобрик, начальник и модем с характером.',
    topic: 'cinema',
    words: 'мультик мультфильм анимация пуфка тобрик серия смешно',
    pages: [
      {
        path: '/ep?id=monday',
        title: 'Toonbarn: «Начальник при деле»',
        about: 'Серия, после которой все пошли пить чай.',
      },
      { path: '/wallpapers', title: 'Toonbarn: обои и звуки' },
    ],
    // The dynamic import puts off the site's own module until `load` is called, so the title,
    // words and pages above must suffice without it.
    load: async () => (await import('./site.ts')).toonbarnSite,
  });
}
