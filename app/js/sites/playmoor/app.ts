// The games magazine: reviews, readers' letters and clips of games to come.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'playmoor',
    title: 'Playmoor. Журнал об играх',
    about: 'Рецензии, письма читателей и видеоролики игр, которые ещё не вышли.',
    topic: 'games',
    words: 'журнал игры рецензии видео skullhunt fernhunt прохождение',
    load: async () => (await import('./site.ts')).playmoorSite,
  });
}
