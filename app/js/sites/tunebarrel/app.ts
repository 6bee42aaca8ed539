// Page of the music player Tunebarrel: tracks for its playlist, skins, questions.
import { registerSite } from '#shell/sites/registry.ts';

export function register(): void {
  registerSite({
    key: 'tunebarrel',
    title: 'Tunebarrel. Бочка музыки',
    about: 'Официальный сайт плеера: архив музыки, ответы на вопросы, настройки эквалайзера.',
    topic: 'music',
    words: 'mp3 музыка плеер midi скачать песня',
    load: async () => (await import('./site.ts')).tunebarrelSite,
  });
}
