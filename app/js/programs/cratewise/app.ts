// ZIP archives: what is in them, taking files out, packing.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { AppCratewise } from './cratewise.ts';
import { icon } from './icon.ts';

/**
 * One instance serves both the global and the program entry. The icon is added under the same name
 * that the entry refers to, and openFile passes on whether the file really was an archive.
 */
export function register(): void {
  const appCratewise = new AppCratewise();
  window.appCratewise = appCratewise;
  addIcons({ cratewise: icon });
  registerProgram({
    id: 'cratewise',
    title: 'cratewise.title',
    purpose: ['Архивы ZIP', 'ZIP archives'],
    icon: 'cratewise',
    menu: 'accessories',
    file: 'CRATEWISE.EXE',
    commands: ['cratewise'],
    open: () => appCratewise.open(),
    openFile: ({ path, key }) => appCratewise.openFile(path, key),
  });
}
