// The laboratory of the antivirus: an encyclopaedia of strains, an examination over the Net, a shop.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // Ties the storage keys that begin with this prefix to a Russian and an English title. A key
  // with another prefix would fall outside this entry.
  registerSavedKeys('velderin', {
    title: ['Сайт лаборатории Velderin', 'Velderin Laboratory site'],
    prefixes: ['orvane_sentrel_site_'],
  });
  // The listed addresses include their query, so an entry can lead straight to one strain or one
  // article.
  registerSite({
    key: 'sentrel',
    title: 'Лаборатория Velderin: антивирус Sentrel 3.0',
    about: 'Антивирус от ветеринаров: энциклопедия штаммов, осмотр машины через Интернет, свинья Марфа.',
    topic: 'computers',
    words: 'антивирус вирус тарвик лечение базы троян макровирус velderin strainlog купить защита',
    pages: [
      {
        path: '/strainlog?id=tarvik',
        title: 'Strainlog 98: Тарвик',
        about: 'Что это, когда просыпается и как успеть.',
      },
      { path: '/article?id=lena', title: 'Velderin: мы нашли Лену', about: 'Вирус семь лет передавал привет.' },
      { path: '/shop', title: 'Купить антивирус Sentrel 3.0' },
    ],
    // The site's code is imported when load is called, not on registering.
    load: async () => (await import('./site.ts')).sentrelSite,
  });
}
