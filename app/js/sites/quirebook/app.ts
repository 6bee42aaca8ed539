// A literary almanac: a bookshelf, poems, prose, and notes in the margin.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // Ties stored keys to the almanac by their beginning, so a new key of this site has to begin the
  // same way.
  registerSavedKeys('quirebook', {
    title: ['Альманах Quirebook', 'Quirebook almanac'],
    prefixes: ['orvane_quirebook_'],
  });
  registerSite({
    key: 'quirebook',
    title: "Quirebook '99: литературный альманах",
    about: 'Книжная полка, стихи, проза и сноски. Выпуск двенадцатый, бумажный был бы толще.',
    topic: 'reading',
    words: 'стихи проза рассказ поэзия книги рецензия журнал альманах библиотека сноски',
    pages: [
      { path: '/verse', title: 'Quirebook: стихи', about: 'Четыре стихотворения, одно исправлено.' },
      { path: '/prose', title: 'Quirebook: проза', about: 'Пометки на полях и справка о том, что вы есть.' },
      { path: '/book?id=phonebook', title: 'Quirebook: телефонная книга как роман' },
    ],
    // The pages are imported only when load is called. The paths above are written by hand and
    // have to agree with the names in `pages`: /verse is drawn by `verse`, and /book needs an
    // existing id.
    load: async () => (await import('./site.ts')).quirebookSite,
  });
}
