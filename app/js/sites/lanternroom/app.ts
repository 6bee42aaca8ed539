// A chat of six rooms: regular guests, their profiles, smileys, and a strict administrator.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSavedKeys('lanternroom', {
    title: ["Чат Lanternroom '98", "Lanternroom '98 chat"],
    prefixes: ['orvane_lanternroom_'],
  });
  registerSite({
    key: 'lanternroom',
    title: "Чат «Lanternroom '98»",
    about: 'Шесть комнат под одним фонарём. Постоянные обитатели, пятничный Журфикс, строгий админ.',
    topic: 'people',
    words: 'чат общение знакомства комнаты журфикс',
    pages: [
      { path: '/users', title: 'Lanternroom: анкеты постояльцев' },
      {
        path: '/zhurfix?city=msk',
        title: 'Lanternroom: пятничный Журфикс в реале',
        about: 'Москва, Петербург, Новосибирск.',
      },
      { path: '/world', title: 'Lanternroom: устав и апелляции забаненных' },
    ],
    load: async () => (await import('./site.ts')).lanternroomSite,
  });
}
