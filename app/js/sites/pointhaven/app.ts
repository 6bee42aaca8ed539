// A publisher of adventure games: a hint line to dial, its engine, and articles.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The entry goes by prefix, so anything the site saves must have a key that begins with it to be
  // counted here.
  registerSavedKeys('pointhaven', {
    title: ['Сайт издателя Pointhaven', 'Pointhaven publisher site'],
    prefixes: ['orvane_pointhaven_'],
  });
  // The pages are listed by hand, so they are known without loading the site itself.
  registerSite({
    key: 'pointhaven',
    title: 'Pointhaven: приключения, где не стреляют без вопроса',
    about:
      'Издатель приключений: Caseworks, Clockway, вестник The Wanderquill и линия подсказок с живой Ниной Аркадьевной.',
    topic: 'games',
    words: 'квест приключение прохождение подсказки дровик плимб caseworks clockway farstrand verbix wanderquill',
    pages: [
      { path: '/hints', title: 'Pointhaven: линия подсказок', about: 'Застряли? Наберите номер мышью.' },
      { path: '/verbix', title: 'Pointhaven: движок VERBIX', about: 'Сдайте билд 202 до пятницы.' },
      { path: '/article?id=door', title: 'Wanderquill: три года перед дверью' },
    ],
    // The site's code is imported only when load is called, which keeps it out of the start.
    load: async () => (await import('./site.ts')).pointhavenSite,
  });
}
