// Videos that people have made themselves: channels, marks, comments.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // Anything the site keeps in localStorage has to begin with this prefix to be covered by the
  // title given here.
  registerSavedKeys('zevvo', { title: ['Видеосайт Zevvo', 'Zevvo video site'], prefixes: ['orvane_zevvo_'] });
  registerSite({
    key: 'zevvo',
    title: 'Zevvo: видео, которое сняли вы',
    about: 'Первый сайт, на котором видео смотрят прямо на странице. Каналы, оценки, комментарии.',
    topic: 'cinema',
    words: 'видео ролики фильмы смотреть онлайн каналы слоны камера кассета',
    pages: [
      { path: '/browse', title: 'Zevvo: все видео', about: 'Новые, популярные и самые обсуждаемые ролики.' },
      { path: '/channels', title: 'Zevvo: каналы', about: 'Кто снимает видео для Zevvo.' },
    ],
    // The pages are imported when load is called, so registration needs no more than the titles,
    // descriptions and search words above.
    load: async () => (await import('./site.ts')).zevvoSite,
  });
}
