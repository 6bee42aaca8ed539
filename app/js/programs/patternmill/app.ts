// The music tracker: patterns, instruments, modules, recording notes by keyboard.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppPatternmill } from './patternmill.ts';

export function register(): void {
  const appPatternmill = new AppPatternmill();
  // The same instance is put on window, where code without an import can reach it.
  window.appPatternmill = appPatternmill;
  addIcons({ patternmill: icon });
  registerProgram({
    id: 'patternmill',
    title: 'ptmill.title',
    purpose: ['Сочинение музыки', 'Composes music'],
    icon: 'patternmill',
    menu: 'entertainment',
    file: 'PTMILL.EXE',
    commands: ['patternmill', 'ptmill'],
    open: () => appPatternmill.open(),
    // A file is passed on as its key, content and folder path, while a plain start passes nothing;
    // both go to the same instance.
    openFile: ({ path, key, node }) => appPatternmill.open(key, node.content, path),
  });
}
