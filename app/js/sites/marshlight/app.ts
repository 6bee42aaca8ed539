// The studio of Blightrun and Fenmark: anomalies to throw a bolt at, and the zone's radio.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Registration holds only light facts about the site; nothing here builds a page.
 */
export function register(): void {
  // The prefix has to match the start of the storage keys in site.ts, or the saved data would not
  // be counted under this title.
  registerSavedKeys('marshlight', {
    title: ['Сайт студии Marshlight', 'Marshlight studio site'],
    prefixes: ['orvane_marshlight_'],
  });
  registerSite({
    key: 'marshlight',
    title: 'Marshlight: игры о месте, куда не надо ходить',
    about: 'Blightrun, Fenmark и движок Glowcore. Справочник аномалий, радиоэфир и болт, который можно бросить.',
    topic: 'games',
    words: 'зона аномалии детектор болт артефакт выброс blightrun fenmark glowcore движок выживание',
    pages: [
      { path: '/anomalies', title: 'Marshlight: бросить болт', about: 'Болт умнее вас. Пусть идёт первым.' },
      { path: '/radio', title: 'Marshlight: радиоэфир зоны' },
    ],
    // The import runs when load is called, so the page code and its stylesheet stay out of
    // start-up.
    load: async () => (await import('./site.ts')).marshlightSite,
  });
}
