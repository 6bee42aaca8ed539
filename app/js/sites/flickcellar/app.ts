// A film magazine: reviews, tapes, series, the box office, a plan of the hall, and a forum.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The prefix covers both keys that site.ts names, the forum's and the encoding's; a key named
  // otherwise would fall outside this entry.
  registerSavedKeys('flickcellar', {
    title: ['Киножурнал Flickcellar', 'Flickcellar film magazine'],
    prefixes: ['orvane_flickcellar_'],
  });
  registerSite({
    key: 'flickcellar',
    title: 'Flickcellar: журнал о кино из подвала',
    about: 'Рецензии, кассеты, сериалы, касса за выходные и форум, где помогают вспомнить фильм.',
    topic: 'cinema',
    words: 'кино фильм рецензия видеокассета сериал прокат кинотеатр касса билет попкорн',
    pages: [
      { path: '/article/lift13', title: 'Flickcellar: «Лифт 13. Подвал»', about: 'Страшно было только буфетчице.' },
      { path: '/zal', title: 'Flickcellar: план кинозала', about: 'Что видно с каждого места.' },
    ],
    // Imported on call, so registering does not pull in the articles, the forum or the stylesheet.
    load: async () => (await import('./site.ts')).flickcellarSite,
  });
}
