// Official page of a film about a comet: story, crew, press release.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'hoopcomet',
    title: 'Hoopcomet. Официальная страница фильма',
    about: 'Комета с дыркой летит к Земле. В главной роли тренер по баскетболу.',
    topic: 'cinema',
    words: 'кино фильм комета премьера баскетбол',
    load: async () => (await import('./site.ts')).hoopcometSite,
  });
}
