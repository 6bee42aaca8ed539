// Echo mail: messages in conferences, which one can write, too; a moderator answers.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The name by which older backups know them.
  registerSavedKeys('web_ring', {
    title: ['Сайт Echomoss', 'Echomoss site'],
    group: 'internet',
    prefixes: ['orvane_echomoss_'],
  });
  registerSite({
    key: 'echomoss',
    title: 'Echomoss. Шлюз эхоконференций',
    about: 'Эхоконференции для тех, у кого нет своего поинта. Модератор не спит.',
    topic: 'people',
    words: 'эхи фидо конференция письма ru.game ru.hardw споры',
    load: async () => (await import('./site.ts')).echomossSite,
  });
}
