// The search engine: what it finds, the order of search results, the catalogue of all sites.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'lookwell',
    title: 'Lookwell. Найдётся почти всё',
    about: 'Поисковая машина и каталог: 48 тысяч страниц и один сторож, который их помнит.',
    topic: 'computers',
    words: 'поиск поисковик каталог найти',
    load: async () => {
      const [{ lookwellSite }, { readSites }] = await Promise.all([import('./site.ts'), import('./search.ts')]);
      await readSites();
      return lookwellSite;
    },
  });
}
