// A schoolboy's home page with a dancing baby, its tune and a counter.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'dima',
    title: 'Домашняя страничка Димы',
    about: 'Вебмастер, 17 лет, огненная полоска, танцующий 3D-малыш. Их теперь две (полоски).',
    topic: 'people',
    words: 'домашняя страница малыш midi вебмастер',
    load: async () => (await import('./site.ts')).dimaSite,
  });
}
