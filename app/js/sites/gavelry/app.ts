// An auction: lots, bids against others, the hammer, and the rules.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The prefix covers both keys that the auction uses, the present orvane_gavelry_v3 and the older
  // orvane_gavelry_lots_v2.
  registerSavedKeys('gavelry', {
    title: ['Аукцион Gavelry', 'Gavelry auction'],
    prefixes: ['orvane_gavelry_'],
  });
  registerSite({
    key: 'gavelry',
    title: 'Gavelry: интернет-аукцион',
    about: 'Видеокарты, модемы, пейджеры и одна скрепка. Час торгов проходит за минуту, молоток настоящий.',
    topic: 'shops',
    words: 'аукцион молоток купить продать ставка блиц видеокарта модем пейджер барахолка',
    pages: [
      { path: '/cat?id=video', title: 'Gavelry: видеокарты', about: 'Blazecard 2 с проводом и без.' },
      { path: '/rules', title: 'Gavelry: правила торгов' },
    ],
    // The auction's code is imported only when load is called; registering needs just the texts
    // above.
    load: async () => (await import('./site.ts')).gavelrySite,
  });
}
