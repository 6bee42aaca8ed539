// Browses folders of pictures by thumbnails: viewer, slide show, wallpaper.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';
import type { AppSnapvale } from './snapvale.ts';

/** Stands under the browser's name until the browser itself is loaded, on its first opening. */
const open = async () => {
  const { appSnapvale } = await import('./snapvale.ts');
  window.appSnapvale = appSnapvale;
  return appSnapvale.open();
};

export function register(): void {
  window.appSnapvale = { open };
  addTexts({ 'snapvale.title': ['Snapvale 32', 'Snapvale 32'] });
  addIcons({ snapvale: icon });
  registerProgram({
    id: 'snapvale',
    title: 'snapvale.title',
    purpose: ['Просмотр фотографий', 'Browses photographs'],
    icon: 'snapvale',
    menu: 'graphics',
    commands: ['snapvale', 'snvw32'],
    open,
  });
}

declare global {
  interface Window {
    appSnapvale?: AppSnapvale | { open: typeof open };
  }
}
