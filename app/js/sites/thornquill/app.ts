// A studio of role-playing games: a map, tactics of companions, and the rules of the twenty-sided die.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The keys that site.ts declares for visits, poll and guestbook begin with this prefix; a key
  // named otherwise would fall outside this entry.
  registerSavedKeys('thornquill', {
    title: ['Сайт студии Thornquill', 'Thornquill studio site'],
    prefixes: ['orvane_thornquill_'],
  });
  registerSite({
    key: 'thornquill',
    title: 'Thornquill: ролевые игры для компании',
    about: 'Студия, где сначала пишут, что скажет трактирщик, а потом строят трактир.',
    topic: 'games',
    words: 'ролевая игра фэнтези emberlore orbalis кубик d20 тактика спутники ардмарш калвейн',
    pages: [
      { path: '/ardmarch', title: 'Thornquill: карта Ардмарша' },
      { path: '/tactics', title: 'Thornquill: тактика спутников', about: 'Кто кого лечит и почему не вас.' },
      { path: '/d20', title: 'Thornquill: правила двадцатигранника' },
    ],
    // The import runs when load is called, so registering the site does not yet bring in its pages
    // and styles.
    load: async () => (await import('./site.ts')).thornquillSite,
  });
}
