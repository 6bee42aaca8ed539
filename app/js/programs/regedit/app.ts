// The registry editor: keys, values, import and export, what runs at start-up.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppRegEdit } from './regedit.ts';
import { valueIcons } from './value-icons.ts';

/**
 * A single editor serves the window, the start-up run and file imports, so all of them work on the
 * same registry state.
 */
export function register(): void {
  const regedit = new AppRegEdit();
  window.appRegEdit = regedit;
  addIcons({ regedit: icon, ...valueIcons });
  // Start-up entries wait for the desktop and are skipped altogether in safe mode.
  window.addEventListener('desktop-shown', () => {
    if (!document.body.classList.contains('safe-mode')) regedit.runStartup();
  });
  registerProgram({
    id: 'regedit',
    title: 'regedit.title',
    icon: 'regedit',
    file: 'REGEDIT.EXE',
    menu: 'system-tools',
    commands: ['regedit'],
    open: () => regedit.open(),
    // The import code is loaded only when a file is opened; a file without content counts as empty
    // text.
    openFile: async (file) => (await import('./files.ts')).offerImport(regedit, file.key, file.node.content ?? ''),
  });
}
