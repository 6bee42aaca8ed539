// The image editor with layers: brushes, filters, history, saving as one picture.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppTintforge } from './tintforge.ts';

export function register(): void {
  const appTintforge = new AppTintforge();
  window.appTintforge = appTintforge;
  addIcons({ tintforge: icon });
  registerProgram({
    id: 'tintforge',
    title: 'tintforge.title',
    purpose: ['Обработка фотографий', 'Edits photographs'],
    icon: 'tintforge',
    menu: 'graphics',
    commands: ['tintforge'],
    open: () => appTintforge.open(),
  });
}
