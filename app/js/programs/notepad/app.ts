// The text editor: plain text files, word wrap, find, time and date.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { keepTicks } from '#shell/ticks.ts';
import { icon } from './icon.ts';
import { AppNotepad } from './notepad.ts';

/**
 * One AppNotepad serves every way of opening, so its windows share word wrap, the last search and
 * the current folder.
 */
export function register(): void {
  const appNotepad = new AppNotepad();
  keepTicks(appNotepad, 'notepad', ['wordWrap']);
  window.appNotepad = appNotepad;
  addIcons({ notepad: icon });
  registerProgram({
    id: 'notepad',
    title: 'app.notepad',
    icon: 'notepad',
    menu: 'accessories',
    file: 'NOTEPAD.EXE',
    commands: ['notepad'],
    open: () => appNotepad.open(),
    // The key serves as the file name; open takes it first and the folder last.
    openFile: ({ path, key, node }) => appNotepad.open(key, node.content, path),
  });
}
