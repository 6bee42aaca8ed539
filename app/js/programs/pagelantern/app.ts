// Reads paged documents: manuals and papers with contents, search and zoom.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppPagelantern } from './pagelantern.ts';

/**
 * One instance serves the global and the program's entry. The icon is added under the key
 * `pagelantern`, the same one that the entry and the reader's window name.
 */
export function register(): void {
  const appPagelantern = new AppPagelantern();
  window.appPagelantern = appPagelantern;
  addIcons({ pagelantern: icon });
  registerProgram({
    id: 'pagelantern',
    title: 'lantern.title',
    purpose: ['Чтение руководств и документов', 'Reads manuals and papers'],
    icon: 'pagelantern',
    menu: 'accessories',
    file: 'PGLANT.EXE',
    commands: ['pagelantern'],
    // An arrow, so that `open` keeps its `this`.
    open: () => appPagelantern.open(),
  });
}
