// Figures on the game Lumeway 98: tier lists, teams to put together, pairs and quarrels.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('tarnlock', { title: ['Сайт Tarnlock', 'Tarnlock site'], prefixes: ['orvane_tarnlock_'] });
  registerSite({
    key: 'tarnlock',
    title: 'Tarnlock: шлюз для попутчиков',
    about: 'Тир-лист Lumeway 98 по честным цифрам: кто поднимается, кто опускается, кого не сажать рядом.',
    topic: 'games',
    words: 'тир лист tier lumeway 98 отряд кого качать стенд шлюз сборка команда лучшие герои',
    pages: [
      { path: '/lumeway98/tier', title: 'Тир-лист Lumeway 98' },
      { path: '/lumeway98/team', title: 'Собрать отряд Lumeway 98' },
      { path: '/lumeway98/pairs', title: 'Пары и ссоры в Lumeway 98' },
    ],
    load: async () => {
      await window.appLumeway98?.engine?.(); // Its pages are drawn at once and read the game's tables.
      return (await import('./site.ts')).tarnlockSite;
    },
  });
}
