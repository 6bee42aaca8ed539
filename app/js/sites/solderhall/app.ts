// A hardware workshop: overclocking, jumpers, a computer to put together at the prices of two markets.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * The saved-key prefix is registered here and not in site.ts, so it is known even when the site
 * has never been opened.
 */
export function register(): void {
  registerSavedKeys('solderhall', {
    title: ['Мастерская Solderhall', 'Solderhall workshop'],
    prefixes: ['orvane_solderhall_'],
  });
  // The part of each listed path before the question mark must be a key of the pages table in
  // pages.ts, so renaming a page there means changing it here.
  registerSite({
    key: 'solderhall',
    title: "Ruzuvove Voz '98: мастерская железа",
    about: 'Разгон, перемычки, цены двух рынков и стенд на табуретке. Всё измерено, включая чай.',
    topic: 'computers',
    words: 'железо разгон процессор перемычка bios цены материнская плата видеокарта сборка паяльник',
    pages: [
      { path: '/jumpers', title: 'Ruzuvove Voz: монтажный стол', about: 'Перемычки, контакт B21 и закрытые порты.' },
      { path: '/article?id=paste', title: 'Ruzuvove Voz: чем мазать процессор', about: 'Девять веществ, одно съели.' },
      { path: '/rig', title: 'Ruzuvove Voz: посчитать компьютер', about: 'Цены двух рынков в долларах и рублях.' },
    ],
    // The site's code is imported only when load is called.
    load: async () => (await import('./site.ts')).solderhallSite,
  });
}
