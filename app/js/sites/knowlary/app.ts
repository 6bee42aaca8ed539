// The encyclopaedia that its readers write: articles in two languages, edits, discussions.
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';

const wiki = (id: string, title: string, about: string) => ({
  path: `/wiki/${id}`,
  title: `${title} — Knowlary`,
  about,
});

export function register(): void {
  registerSavedKeys('knowlary', {
    title: ['Энциклопедия Knowlary', 'Knowlary encyclopedia'],
    prefixes: ['orvane_knowlary_'],
  });
  registerSite({
    key: 'knowlary',
    title: 'Knowlary, свободная энциклопедия',
    about: 'Энциклопедия, которую пишут читатели. Статьи по-русски и по-английски, обсуждения, правки.',
    topic: 'reading',
    words: 'энциклопедия статьи справка что такое wiki',
    pages: [
      wiki('orvane98', 'Orvane', 'Операционная система: история, устройство, критика.'),
      wiki('modem', 'Модем', 'Прибор, который поёт в телефон.'),
      wiki('y2k', 'Проблема 2000 года', 'Почему программисты сэкономили две цифры.'),
      wiki('pinnet', 'Pinnet', 'Помощник в виде скрепки: поведение и место в культуре.'),
      wiki('gravemark', 'Gravemark 98', 'Бесы, коды и рычаг на пятом уровне.'),
      wiki('domains', 'Имена в Сети', 'Что значат окончания firm, arts, rec и nom.'),
    ],
    load: async () => (await import('./site.ts')).knowlarySite,
  });
}
