// Fans of a band that sings tales: news, a map, a songbook with chords, and a place at the table.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('grimtavern', {
    title: ['Трактир «Старая сказка»', 'Grimtavern fan site'],
    group: 'internet',
    prefixes: ['orvane_grimtavern_'],
  });
  registerSite({
    key: 'grimtavern',
    title: "Grimtavern '99: трактир «Старая сказка»",
    about: 'Сайт для тех, кто поёт сказки громко: новости, карта, песенник с аккордами и место за столом.',
    topic: 'music',
    words: 'панк рок группа сказки аккорды песенник гитара кассеты бражногор хой grimtavern гримтаверн',
    pages: [
      { path: '/chords', title: 'Grimtavern: дворовый песенник', about: 'Аккорды семи песен, тон меняется кнопкой.' },
      { path: '/tales', title: 'Grimtavern: карта сказок', about: 'Где стоит мельница и куда ушла избушка.' },
    ],
    load: async () => (await import('./site.ts')).grimtavernSite,
  });
}
