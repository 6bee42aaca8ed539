// A players' forum: seven sections, threads with hints, and answers to what one posts.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The prefix has to cover the key the forum saves under, `orvane_joypit_user_v1` in site.ts.
  registerSavedKeys('joypit', { title: ['Форум Joypit', 'Joypit forum'], prefixes: ['orvane_joypit_'] });
  registerSite({
    key: 'joypit',
    title: 'Joypit: форум игроков',
    about: 'Семь разделов, один модератор и диск, который Бабай до сих пор не вернул.',
    topic: 'games',
    words: 'форум игры прохождение стрелялки квесты приставки сапёр советы барахолка',
    pages: [
      { path: '/thread?id=13', title: 'Joypit: тайники первого этажа Keepraid 3D' },
      { path: '/thread?id=17', title: 'Joypit: числа для SOUND TEST в Ring Rush' },
    ],
    // A dynamic import, so registering needs only the title and page list above; the threads and
    // styles are asked for when load is called.
    load: async () => (await import('./site.ts')).joypitSite,
  });
}
