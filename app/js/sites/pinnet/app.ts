// Friends of the paper clip: a wardrobe to try on, answers to questions, and a guest book.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  // The prefix has to match the storage keys of the site, which keeps its visitor count and
  // guestbook under orvane_pinnetfans_.
  registerSavedKeys('pinnet_fans', {
    title: ['Сайт друзей Pinnet', 'Site of the friends of Pinnet'],
    group: 'internet',
    prefixes: ['orvane_pinnetfans_'],
  });
  // Each path below must name a section known to site.ts, since an unknown one shows the wardrobe
  // instead. The site itself is imported only when load is called.
  registerSite({
    key: 'pinnet',
    title: 'Общество друзей скрепки',
    about: 'Сайт поклонников помощника Pinnet: гардероб с примерочной, ответы на вопросы и гостевая.',
    topic: 'people',
    words: 'pinnet пиннет скрепка помощник гардероб наряды шляпы очки одежда фан клуб',
    pages: [
      { path: '/wardrobe', title: 'Друзья скрепки: гардероб', about: 'Двадцать нарядов, и все даром.' },
      { path: '/faq', title: 'Друзья скрепки: вопросы', about: 'Живой ли он и что будет, если ткнуть семь раз.' },
      { path: '/guestbook', title: 'Друзья скрепки: гостевая' },
    ],
    load: async () => (await import('./site.ts')).pinnetSite,
  });
}
