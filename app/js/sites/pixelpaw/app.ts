// The English fan club of a cartoon cat: all sixteen episodes, their heroes, and music.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite, type Site } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('pixelpaw', {
    title: ['Фан-клуб Pixelpaw', 'Pixelpaw fan club'],
    group: 'internet',
    prefixes: ['orvane_pixelpaw_'],
  });
  registerSite({
    key: 'pixelpaw',
    title: 'Pixelpaw (1999): Official English Fan Club',
    about: 'Английский клуб поклонников кошки из игрового автомата: все шестнадцать серий, с русскими субтитрами.',
    topic: 'cinema',
    words: 'аниме пиксельпау pixelpaw кошка серии мультфильм anime cat arcade episodes fan club',
    pages: [
      { path: '/episodes', title: 'Pixelpaw: episodes', about: 'Шестнадцать серий можно смотреть прямо здесь.' },
      { path: '/music', title: 'Pixelpaw: music' },
    ],
    // It is bound by its container alone, here as well as on its own page.
    load: async () => (await import('./site.ts')).pixelpawSite as unknown as Site,
    takesOnlyContainer: true,
  });
}
