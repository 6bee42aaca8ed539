// A newspaper of the last days before 2000: news, readers' telegrams, prices, and corrections.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

/**
 * Declares the prefix under which the newspaper's saved keys live, then its catalogue entry. Keys
 * stored under another prefix would not be covered by this registration.
 */
export function register(): void {
  registerSavedKeys('vestrand', {
    title: ['Газета Vestrand', 'Vestrand newspaper'],
    prefixes: ['orvane_vestrand_'],
  });
  registerSite({
    key: 'vestrand',
    title: "Vestrand '99: ежедневная интернет-газета",
    about: 'Последние дни перед двухтысячным: лента, телеграммы читателей, справочная и корректор, который не спит.',
    topic: 'reading',
    words: 'новости газета 2000 год лента телеграммы курс доллара справочная корректор штампы',
    pages: [
      { path: '/article?id=clock', title: 'Vestrand: колесо, на котором нет двойки' },
      { path: '/telegraph', title: 'Vestrand: телеграммы читателей', about: 'ПРИЕЗЖАЮ ЗАВТРА ЗПТ ВСТРЕЧАЙТЕ' },
      { path: '/economy', title: 'Vestrand: что можно купить в декабре 1999 года' },
    ],
    // The dynamic import keeps register from pulling in the site's module; that waits until load
    // is called.
    load: async () => (await import('./site.ts')).vestrandSite,
  });
}
