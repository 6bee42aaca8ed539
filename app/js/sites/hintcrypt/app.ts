// Codes, cheats and secrets of games, and a list of those that do not exist.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'hintcrypt',
    title: 'Hintcrypt: коды и секреты к играм',
    about: 'Коды, тайные этажи, ответы для экзаменатора и список кодов, которых не бывает.',
    topic: 'games',
    words: 'читы коды секреты прохождение пароли бессмертие патроны подсказки тайники шпаргалка',
    pages: [{ path: '/myths.html', title: 'Hintcrypt: мифы и фейки' }],
    load: async () => (await import('./site.ts')).hintcryptSite,
  });
}
