// Jokes and anecdotes of the day: by subject, with votes, and a form to publish one.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'quipstack',
    title: 'Quipstack. Анекдоты каждый день',
    about: 'Анекдоты каждый день, кроме дней, когда не смешно.',
    topic: 'reading',
    words: 'анекдоты юмор смешно шутки',
    load: async () => (await import('./site.ts')).quipstackSite,
  });
}
