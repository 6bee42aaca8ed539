// Fans of a band that sings of trains: an atlas of songs, MIDI tunes, records, and news.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Both registries get the same key, neonbrass. What is handed over is plain data, so nothing of
 * the site itself has to be loaded yet.
 */
export function register(): void {
  registerSavedKeys('neonbrass', {
    title: ['Сайт поклонников Neonbrass', 'Neonbrass fan site'],
    group: 'internet',
    prefixes: ['orvane_neonbrass_'],
  });
  registerSite({
    key: 'neonbrass',
    title: "Neonbrass '99: седьмой вагон",
    about: 'Сайт поклонников группы, которая поёт про поезда. Каждая песня проверена по расписанию.',
    topic: 'music',
    words: 'поп группа духовые труба поезда вокзал электричка кассеты песни neonbrass неонбрасс',
    pages: [
      { path: '/atlas', title: 'Neonbrass: атлас песен', about: 'Двенадцать песен, двенадцать билетов и папа.' },
      { path: '/midi', title: 'Neonbrass: MIDI' },
    ],
    // Imports the site's module when called and not at registration; later calls get the same
    // neonbrassSite, since a module is evaluated once.
    load: async () => (await import('./site.ts')).neonbrassSite,
  });
}
