// An anime fanzine: a catalogue of tapes, a subtitle workshop, and a board for swapping.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The prefix has to match the start of the keys this site stores under, so changing it here
  // means changing it there as well.
  registerSavedKeys('inkreel', {
    title: ['Фэнзин Inkreel', 'Inkreel fanzine'],
    group: 'internet',
    prefixes: ['orvane_inkreel_'],
  });
  registerSite({
    key: 'inkreel',
    title: "Inkreel '99: аниме на кассетах",
    about: 'Фэнзин, который перематывают: каталог кассет, мастерская субтитров и доска обмена с отрывными хвостиками.',
    topic: 'cinema',
    words: 'аниме манга кассеты vhs субтитры фансаб обмен япония перевод inkreel',
    pages: [
      { path: '/fansub', title: 'Inkreel: мастерская субтитров', about: 'Сцена, система записи и цвет на выбор.' },
      { path: '/catalog', title: 'Inkreel: каталог кассет' },
      { path: '/ads', title: 'Inkreel: меняю, ищу' },
    ],
    // The dynamic import puts off loading the site's module until load is called; registering
    // needs just the texts above.
    load: async () => (await import('./site.ts')).inkreelSite,
  });
}
