// Shop of useful programs: archivers, antivirus, home-made ones in Basic; buying and downloading installers.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'softstore',
    title: 'Store 98. Программы почтой',
    about: 'Магазин программ: архиваторы, антивирусы, полезные мелочи. Установщик сразу на диск.',
    topic: 'shops',
    words: 'программы скачать shareware купить софт',
    load: async () => (await import('./site.ts')).softstoreSite,
  });
}
