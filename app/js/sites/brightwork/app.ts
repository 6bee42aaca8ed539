// A catalogue of this machine's programs and games, with a button that starts each of them.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'brightwork',
    title: 'BRIGHTWORK SOFTWORKS',
    about: 'Каталог программ этой машины. Очень серьёзный дизайн, шрифт 9, кнопка «Запустить».',
    topic: 'computers',
    words: 'программы каталог софт запустить установить модули студия',
    pages: [
      { path: '/software', title: 'Brightwork: программы' },
      { path: '/games', title: 'Brightwork: игры' },
    ],
    load: async () => (await import('./site.ts')).brightworkSite,
  });
}
