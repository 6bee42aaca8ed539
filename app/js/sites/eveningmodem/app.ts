// Newspaper of the web: articles by section, to read, cut out and save.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The section ids in these paths must match those in site.ts, where an unknown id falls back to
  // the whole issue. The page code and its articles are imported when load is called, not here.
  registerSite({
    key: 'eveningmodem',
    title: 'Вечерний Модем',
    about: 'Газета о компьютерах, Сети и людях при них. Выходит, когда дозвонится.',
    topic: 'reading',
    words: 'новости газета железо музыка наука колонки',
    pages: [
      { path: '/?section=games', title: 'Вечерний Модем: игры и Gantry' },
      { path: '/?section=sec', title: 'Вечерний Модем: безопасность и проблема 2000' },
      { path: '/?section=col', title: 'Вечерний Модем: авторские колонки' },
    ],
    load: async () => (await import('./site.ts')).eveningmodemSite,
  });
}
