// Page of the messenger Pingle: a directory of its subscribers, what the statuses mean.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'pingle',
    title: 'Pingle. Пейджер для Интернета',
    about: 'Справочник абонентов, смысл всех статусов и правила хорошего тона.',
    topic: 'people',
    words: 'пейджер общение номер статус сообщения uin',
    load: async () => (await import('./site.ts')).pingleSite,
  });
}
