// An encyclopaedia of the game Lumeway 98: passengers, places, errands and puzzles.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('velmora', { title: ['Энциклопедия Velmora', 'Velmora wiki'], prefixes: ['orvane_velmora_'] });
  registerSite({
    key: 'velmora',
    title: 'Velmora: энциклопедия Lumeway 98',
    about: 'Всё о попутчиках, вагонах, конусах и Дашкиных. Пишут сами пассажиры, один из них всегда ошибается.',
    topic: 'games',
    words:
      'вики wiki lumeway 98 прохождение подсказки карты атлас головоломки квесты конусы персонажи профессор мякишев',
    pages: [
      { path: '/chars', title: 'Попутчики Lumeway 98' },
      { path: '/atlas', title: 'Атлас Lumeway 98' },
      { path: '/quests', title: 'Прохождение и головоломки Lumeway 98' },
    ],
    load: async () => {
      await window.appLumeway98?.engine?.(); // Its pages are drawn at once and read the game's tables.
      return (await import('./site.ts')).velmoraSite;
    },
  });
}
