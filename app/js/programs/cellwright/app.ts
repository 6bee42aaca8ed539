// The spreadsheet: cells, formulas, sums, copying, sheets in files.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { AppCellwright } from './cellwright.ts';
import { icon } from './icon.ts';

/**
 * Makes the one instance that `window.appCellwright` and both openers share; no window appears
 * until one of them is called.
 */
export function register(): void {
  const appCellwright = new AppCellwright();
  window.appCellwright = appCellwright;
  addIcons({ cellwright: icon });
  registerProgram({
    id: 'cellwright',
    title: 'cellwright.title',
    purpose: ['Электронные таблицы', 'Spreadsheets'],
    icon: 'cellwright',
    menu: 'accessories',
    file: 'CELLWRT.EXE',
    commands: ['cellwright'],
    open: () => appCellwright.open(),
    // `open` takes name, content and path in that order, so `key` serves as the file name.
    openFile: ({ path, key, node }) => appCellwright.open(key, node.content, path),
  });
}
