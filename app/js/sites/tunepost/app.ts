// A music magazine: news, videos, charts to vote in, reviews, chords, and an MP3 calculator.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Announces the magazine without loading it: `site.ts` is imported only when `load` is called, so
 * its code costs nothing until then.
 */
export function register(): void {
  // The group claims saved keys by prefix, so whatever the magazine stores must begin with
  // `orvane_tunepost_` to be counted under its title.
  registerSavedKeys('tunepost', {
    title: ['Журнал Tunepost', 'Tunepost magazine'],
    group: 'internet',
    prefixes: ['orvane_tunepost_'],
  });
  registerSite({
    key: 'tunepost',
    title: "Tunepost '98: музыка почтой",
    about: 'Музыкальный журнал: новости, клипы, хит-парад, рецензии, аккорды и считалка для MP3.',
    topic: 'music',
    words: 'музыка журнал хит-парад клипы диски кассеты аккорды mp3 гитара рецензии форум минидиск',
    pages: [
      { path: '/charts', title: 'Tunepost: хит-парад', about: 'Двенадцать песен, голосовать можно хоть весь вечер.' },
      { path: '/tabs', title: 'Tunepost: аккорды и MP3', about: 'И сколько будет качаться ваш альбом.' },
    ],
    load: async () => (await import('./site.ts')).tunepostSite,
  });
}
