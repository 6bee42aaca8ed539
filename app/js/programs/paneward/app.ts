// The file manager with two panes: copying, moving, renaming and viewing by function keys.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppPaneward } from './paneward.ts';

export function register(): void {
  const appPaneward = new AppPaneward();
  window.appPaneward = appPaneward;
  addIcons({ paneward: icon });
  registerProgram({
    id: 'paneward',
    title: 'paneward.title',
    purpose: ['Файлы в двух панелях', 'Files in two panes'],
    icon: 'paneward',
    menu: 'accessories',
    file: 'PANEWARD.EXE',
    commands: ['paneward'],
    open: () => appPaneward.open(),
  });
}
