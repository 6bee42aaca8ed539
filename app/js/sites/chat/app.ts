// The chat rooms of Lanternroom as plain text, for slow modems.
import { loadSite, registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'chat',
    title: 'Чат-98, облегчённый',
    about: 'Комнаты чата без картинок: два килобайта на страницу.',
    topic: 'people',
    words: 'чат общение',
    load: async () => {
      await loadSite('lanternroom'); // It keeps the rooms.
      return (await import('./site.ts')).chatSite;
    },
  });
}
