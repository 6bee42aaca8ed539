// A publisher of games in Russian: translations to download, a vote, and its mistakes.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The prefix covers the votes, the older votes, the reader's own choice and the guestbook in
  // site.ts, so a new key there has to begin the same way.
  registerSavedKeys('vordex', {
    title: ['Сайт Vordex Multimedia', 'Vordex Multimedia site'],
    prefixes: ['orvane_vordex_'],
  });
  registerSite({
    key: 'vordex',
    title: 'Vordex Multimedia: игры полностью на русском',
    about: 'Переводим игры целиком: меню, крики, надписи на стенах. Русификаторы, голосование, работа над ошибками.',
    topic: 'games',
    words: 'локализация перевод русификатор патч озвучка на русском языке',
    pages: [
      { path: '/patches', title: 'Vordex: русификаторы', about: 'Скачать, распечатать, приклеить слева от монитора.' },
      { path: '/mistakes', title: 'Vordex: работа над ошибками' },
    ],
    // The import waits until load is called; a static one would pull in the pages and style sheet
    // at registration.
    load: async () => (await import('./site.ts')).vordexSite,
  });
}
