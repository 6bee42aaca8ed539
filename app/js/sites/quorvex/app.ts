// The firm that made the system: a list of all programs with a search field, and what it writes to the public.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'quorvex',
    title: 'Корпорация Quorvex',
    about: 'Фирма, которая сделала Orvane. Поиск по всем её программам.',
    topic: 'computers',
    words: 'orvane система программы блокнот',
    load: async () => (await import('./site.ts')).quorvexSite,
  });
}
