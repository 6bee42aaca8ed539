// A browser game drawn by a child: a hero, a road with foes, a bag to bring home, an arena, a smithy, shops and a chat.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('dizediv', {
    title: ['Игра DIZEDIV-98', 'DIZEDIV-98 game'],
    prefixes: ['orvane_dizediv_'],
  });
  registerSite({
    key: 'dizediv',
    title: 'DIZEDIV-98!!!',
    about: 'Игра прямо в браузере: тракт, мешок и герой, который живёт на сервере в кабинете информатики.',
    topic: 'games',
    words: 'дизедив онлайн игра браузер герой тракт застава арена мешок гусь рейтинг чат бесплатно школа dize див',
    pages: [
      {
        path: '/rules.html',
        title: 'DIZEDIV-98!!! Как играть',
        about: 'Пять ударов, кто кого бьёт и почему мешок не ваш.',
      },
      {
        path: '/author.html',
        title: 'DIZEDIV-98!!! Про меня',
        about: 'Кирилл, 9 «Б», и сестра, которая рисует врагов.',
      },
    ],
    load: async () => (await import('./site.ts')).dizedivSite,
  });
}
