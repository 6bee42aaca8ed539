// Wallpapers, screen savers and desktop themes to download and put on.
import type { FileNode } from '#shell/files.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { registerSite } from '#shell/sites/registry.ts';
import { addTexts } from '#shell/texts.ts';

/** What a file of the site does when it is opened: a screen saver shows itself, a theme is put on. */
function openLook({ content = '' }: FileNode): void {
  const [kind, id = ''] = content.split(':');
  if (kind === 'theme') window.appThemes?.applyTheme(id, true);
  if (kind === 'screensaver') setTimeout(() => window.appScreensaver?.start?.(id), 500); // The hand leaves the mouse first.
}

export function register(): void {
  addTexts({ 'decorama.file': ['Оформление рабочего стола', 'Desktop look'] });
  registerProgram({
    id: 'desktop-look',
    title: 'decorama.file',
    icon: 'display',
    open: () => window.appDialogs?.openDisplayProperties(),
    openFile: ({ node }) => openLook(node),
  });
  registerSavedKeys('decorama', {
    title: ['Сайт Decorama', 'Decorama site'],
    prefixes: ['orvane_decorama_'],
  });
  registerSite({
    key: 'decorama',
    title: 'Decorama: обои, заставки, темы',
    about: 'Двадцать две пары обоев, камин на экран и джинсы, отсканированные с Паши.',
    topic: 'shops',
    words: 'обои заставка screensaver тема рабочий стол скачать бесплатно wallpaper nebulon',
    pages: [
      { path: '/wallpaper?id=nebulon', title: 'Decorama: обои Nebulon', about: 'Планета, кольца, блик.' },
      { path: '/screensavers', title: 'Decorama: заставки', about: 'Камин, плазма, снег до утра.' },
      { path: '/themes', title: 'Decorama: темы рабочего стола' },
    ],
    load: async () => (await import('./site.ts')).decoramaSite,
  });
}
