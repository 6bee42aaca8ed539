// Searching for files: by name, date, size and the text in them.
import { registerProgram } from '#shell/programs.ts';
import { keepTicks } from '#shell/ticks.ts';
import { AppFind } from './find.ts';

export function register(): void {
  const appFind = new AppFind();
  keepTicks(appFind, 'find', ['matchCase']);
  window.appFind = appFind;
  registerProgram({
    id: 'find',
    title: 'find.command',
    icon: 'find',
    menu: 'find',
    commands: ['find'],
    open: () => appFind.open(),
  });
}
