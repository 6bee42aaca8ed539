import { afterAll, beforeEach, expect, test } from 'vitest';
import { vfs } from '../files.ts';
import { registerProgram } from '../programs.ts';
import { winManager } from '../windows.ts';
import { remember, runHistory } from './run.ts';
import { executeRunCommand } from './run-commands.ts';

let opened: string[] = [];
const explorer = window.appExplorer;
// The list is emptied before each test, because the tests expect exactly one entry in it.
beforeEach(() => {
  opened = [];
  window.appExplorer = {
    open: (path: string[]) => opened.push(path.join('\\')),
    openItem: (_: unknown, { key }: { key: string }) => opened.push(key),
  } as unknown as NonNullable<typeof explorer>;
});
afterAll(() => {
  window.appExplorer = explorer;
});

// Can be reached by its id, by the word smp or by its file name. Its openFile records the full
// path, which tells opening a document from merely starting the program.
registerProgram({
  id: 'sample',
  title: 'sample',
  icon: 'folder',
  file: 'SAMPLE.EXE',
  commands: ['smp'],
  open: () => opened.push('sample'),
  openFile: ({ path, key }) => opened.push(`sample ${[...path, key].join('\\')}`),
});
// The settings menu is what lets "control Lamp" find it; sample lacks that, so "control sample" is
// refused further down.
registerProgram({ id: 'lamp', title: 'lamp', icon: 'folder', menu: 'settings', open: () => opened.push('lamp') });
vfs.writeFile(['My Computer', 'C:'], 'NOTE 1.TXT', 'text');
// A program named with its folder is accepted only if that file can be resolved on the disk, so
// "c:\sample.exe" needs a real entry.
vfs.writeFile(['My Computer', 'C:'], 'SAMPLE.EXE', { type: 'executable' });
// Its open records nothing: "explorer c:" has to drop the first word and resolve "c:" by itself,
// which gives the entry for the drive.
registerProgram({ id: 'explorer', title: 'explorer', icon: 'folder', commands: ['explorer'], open: () => {} });

// Covers blanks around a word, letter case, quoted and unquoted names with spaces, and bare file
// names. For "smp c:\note 1.txt" the first word is split off and all the rest, space included, is
// the document. "d:\" loses its backslash and becomes D:.
for (const [command, expected] of [
  [' smp ', 'sample'],
  ['SAMPLE.EXE', 'sample'],
  ['control Lamp', 'lamp'],
  ['smp c:\\note 1.txt', 'sample My Computer\\C:\\NOTE 1.TXT'],
  ['c:\\sample.exe "C:\\NOTE 1.TXT"', 'sample My Computer\\C:\\NOTE 1.TXT'],
  ['explorer c:', 'My Computer\\C:'],
  ['"C:\\NOTE 1.TXT"', 'NOTE 1.TXT'],
  ['note 1.txt', 'NOTE 1.TXT'],
  ['c:', 'My Computer\\C:'],
  ['d:\\', 'My Computer\\D:'],
  ['\\\\SERVER', 'Network Neighborhood\\SERVER'],
  ['Documents', 'My Computer\\C:\\My Documents'],
] as const) {
  test(`running ${command}`, () => {
    expect(executeRunCommand(command)).toBe(true);
    expect(opened).toEqual([expected]);
  });
}

// "constructor" is a name that plain objects inherit, so it proves that only the table's own words
// count as commands. "<b>x" puts markup characters through the error message.
for (const command of ['nonsense', 'constructor', 'control nonsense', 'control sample', '<b>x']) {
  test(`nobody knows ${command}`, () => {
    const before = winManager.windows.size;
    expect(executeRunCommand(command)).toBe(false);
    // The extra window is the error dialog that tells the user the command is unknown.
    expect(winManager.windows.size).toBe(before + 1);
    // Clears the dialog away so that the next case counts from a fresh state.
    winManager.closeAllWindows();
  });
}

test.each(['www.voyant.firm', 'books.arts/new', 'http://somewhere/'])(
  'the address %s opens in the browser',
  (address) => {
    const browser = window.appVoyant;
    window.appVoyant = { open: (line: string) => opened.push(line) } as unknown as NonNullable<typeof browser>;
    expect(executeRunCommand(address)).toBe(true);
    expect(opened).toEqual([address]);
    // Puts the former browser back, or removes the property altogether if there was none, so later
    // tests see the window as it was.
    if (browser) window.appVoyant = browser;
    else delete window.appVoyant;
  },
);

// "A" replaces "a", so repeats are found without regard to case and the newest spelling is kept.
// The initial notepad entry gives way once real commands are remembered. The first check needs a
// history that no earlier test has added to.
test('the history begins with the text editor and keeps each command once, the newest first', () => {
  expect(runHistory()).toEqual(['notepad']);
  for (const line of ['a', 'b', 'A']) remember(line);
  expect(runHistory()).toEqual(['A', 'b']);
});
