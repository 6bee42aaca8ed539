// The 3D program's site: a gallery drawn by this computer, lessons, a shop with a basket, scenes and programs to download.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('meshwright_site', {
    title: ['Сайт Meshwright', 'Meshwright site'],
    prefixes: ['orvane_meshwright_'],
  });
  registerSite({
    key: 'meshwright',
    title: 'Meshwright',
    about: 'Мастерская трёхмерной программы: уроки, сцены для скачивания и галерея, которую рисует ваш же компьютер.',
    topic: 'computers',
    words: '3d трёхмерная графика моделирование рендер сетка метаболы радиосити галерея уроки чашка',
    pages: [
      { path: '/gallery', title: 'Meshwright: галерея', about: 'Картинки рендерятся, пока вы на них смотрите.' },
      { path: '/tutorials', title: 'Meshwright: уроки', about: 'Чашка из кубика, комната без ламп, игра до ужина.' },
      { path: '/download', title: 'Meshwright: скачать', about: 'Две программы и восемь готовых сцен.' },
    ],
    load: async () => (await import('./site.ts')).meshwrightSite,
  });
}
