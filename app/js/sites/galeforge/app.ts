// The studio of Duskmire: a rune forge, a preview of its next strategy game, and a chat.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('galeforge', { title: ['Сайт Galeforge', 'Galeforge site'], prefixes: ['galeforge98_'] });
  registerSite({
    key: 'galeforge',
    title: 'Galeforge Entertainment',
    about: 'Студия Duskmire. Рунная кузница, обзор будущей стратегии Banneryard и чат, где все ждут целителя.',
    topic: 'games',
    words: 'duskmire banneryard skirmnet руны рунные слова стратегия студия',
    pages: [
      { path: '/refugium', title: 'Galeforge: Рефугиум и рунная кузница' },
      { path: '/banneryard', title: 'Galeforge: обзор Banneryard', about: 'Щёлкайте по отрядам. Не больше трёх раз.' },
    ],
    load: async () => (await import('./site.ts')).galeforgeSite,
  });
}
