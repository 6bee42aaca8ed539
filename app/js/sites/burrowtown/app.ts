// Free home pages of neighbours in ten quarters, each with its guestbook, and a page of one's own to build.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('burrowtown', {
    title: ['Странички Burrowtown', 'Burrowtown home pages'],
    prefixes: ['orvane_burrowtown_'],
  });
  registerSite({
    key: 'burrowtown',
    title: 'Burrowtown: бесплатные домашние странички',
    about: 'Десять кварталов, в каждом кто-то живёт. Свою страничку можно построить за пять минут.',
    topic: 'people',
    words: 'домашняя страница хостинг бесплатно гостевая счётчик дача гараж маяк стихи рецепты школа',
    pages: [
      { path: '/harbour/mayak', title: 'Журнал смотрителя маяка', about: 'Свет есть. Ветер тоже.' },
      { path: '/attic/perchatki', title: 'Музей одиноких перчаток' },
      { path: '/homestead', title: 'Burrowtown: построить свою страничку' },
    ],
    load: async () => (await import('./site.ts')).burrowtownSite,
  });
}
