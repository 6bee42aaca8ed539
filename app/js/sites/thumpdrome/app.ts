// Fans of rave music: a sampler with four buttons, and what is really on the market's tapes.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // Saved entries are claimed by the beginning of their key, so one written under another prefix
  // would not fall under this title.
  registerSavedKeys('thumpdrome', {
    title: ['Бункер Thumpdrome', 'Thumpdrome fan site'],
    group: 'internet',
    prefixes: ['orvane_thumpdrome_'],
  });
  registerSite({
    key: 'thumpdrome',
    title: "Thumpdrome '99 :: RUSSIAN RAVE BUNKER",
    about: 'Бункер под домом 5: сэмплер на четырёх кнопках, детектор поддельных кассет и картошка.',
    topic: 'music',
    words: 'рейв рэйв техно бас сэмплер кассеты пираты подделка манежка бункер thumpdrome rave',
    pages: [
      { path: '/sampler', title: 'Thumpdrome: сэмплер', about: 'Четыре кнопки, шестнадцать шагов, один сосед.' },
      { path: '/pirates', title: 'Thumpdrome: Анти-Фейк', about: 'Что на самом деле записано на кассетах с рынка.' },
    ],
    // The site with all its texts is imported only when load is called; later calls get the module
    // already loaded.
    load: async () => (await import('./site.ts')).thumpdromeSite,
  });
}
