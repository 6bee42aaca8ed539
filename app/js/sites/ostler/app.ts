// The studio of Resonant: a weapons laboratory, an atlas of chapters, and press releases.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Announces the site by its titles and search words alone, without loading its code.
 */
export function register(): void {
  // Keys that the site saves need this prefix to be counted as its own.
  registerSavedKeys('ostler', { title: ['Сайт Ostler', 'Ostler site'], prefixes: ['orvane_ostler_'] });
  registerSite({
    key: 'ostler',
    title: 'Ostler Software',
    about: 'Студия Resonant и Lanewar, хозяева магазина Gantry. Лаборатория оружия, атлас глав, честные пресс-релизы.',
    topic: 'games',
    words: 'resonant lanewar gantry студия пресс-релиз лаборатория оружие атлас',
    pages: [
      { path: '/lab', title: 'Ostler: лаборатория оружия', about: 'Чем, по кому и сколько раз.' },
      { path: '/atlas', title: 'Ostler: атлас глав Resonant 2' },
    ],
    // The dynamic import puts off loading the site's module until load is called.
    load: async () => (await import('./site.ts')).ostlerSite,
  });
}
