// An archive of the unexplained: files with black bars, the decoder that lifts them, and reports.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The keys that VeilcaseSite writes start with this prefix; one that starts otherwise would fall
  // outside this entry.
  registerSavedKeys('veilcase', {
    title: ['Архив Veilcase', 'Veilcase archive'],
    prefixes: ['orvane_veilcase_'],
  });
  registerSite({
    key: 'veilcase',
    title: 'Архив Veilcase',
    about: 'Дела о необъяснимом с чёрными полосами и дешифратор, который их снимает. Нужно только слово.',
    topic: 'mysteries',
    words: 'нло пришельцы секретно досье аномальные архив дешифратор 1947 сигнал',
    pages: [
      { path: '/creatures', title: 'Veilcase: кого описывают очевидцы' },
      { path: '/reports', title: 'Veilcase: свидетельства', about: 'Видели что-нибудь? Пишите, внесём в картотеку.' },
    ],
    // Importing here puts off the site's code and stylesheet until load is called. That first
    // import also creates the shared instance, which reads storage at once.
    load: async () => (await import('./site.ts')).veilcaseSite,
  });
}
