// The official site of the game Lumeway 98: news, heroes, gallery, support, and its installer.
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { loadSite, registerSite } from '#shell/sites/registry.ts';
import { addTexts } from '#shell/texts.ts';

/**
 * Makes the site and its setup program known to the shell without importing their code, which
 * waits until load runs.
 */
export function register(): void {
  // The prefix covers both keys that the site writes, the guest book and the visitor counter; a
  // new key has to begin with it too.
  registerSavedKeys('lumeway', { title: ['Сайт Lumeway 98', 'Lumeway 98 site'], prefixes: ['orvane_lumeway_'] });
  registerSite({
    key: 'lumeway',
    title: 'Stellane: Lumeway 98. Официальный сайт',
    about: 'Космический экспресс, попутчики без имён и бесплатный билет. Новости, герои, галерея, загрузка игры.',
    topic: 'games',
    words:
      'игра ролевая экспресс поезд космос бесплатно скачать лумвей люмвей вессмарк сабрель пеллин corvanth stellane',
    pages: [
      { path: '/download', title: 'Загрузить Lumeway 98', about: 'Полная версия 1.8, 3,1 МБ. Без регистрации.' },
      { path: '/characters', title: 'Герои Lumeway 98' },
      { path: '/gallery', title: 'Галерея Lumeway 98' },
      { path: '/support', title: 'Поддержка Lumeway 98' },
    ],
    load: async () => {
      await window.appLumeway98?.engine?.(); // Its pages are drawn at once and read the game's tables.
      return (await import('./site.ts')).lumewaySite;
    },
  });
  // The wizard comes with the site's code, so the site is loaded first. The site's own openSetup
  // also redraws its page once the wizard closes.
  const openSetup = async () => {
    await loadSite('lumeway');
    window.lumewaySite?.openSetup?.();
  };
  addTexts({ 'lumewaysetup.title': ['Установка Lumeway 98', 'Lumeway 98 Setup'] });
  // The id is the one that the installer's file in Downloads names as its app.
  registerProgram({ id: 'lumewaysetup', title: 'lumewaysetup.title', icon: 'setup-installer', open: openSetup });
}
