// The pink guest book: sign it, and the webmaster answers.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'guestbook',
    title: 'GuestBook 98',
    about: 'Розовая гостевая книга. Международная.',
    topic: 'people',
    words: 'гостевая книга guestbook',
    load: async () => (await import('./site.ts')).guestbookSite,
  });
}
