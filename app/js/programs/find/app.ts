import { registerProgram } from '#shell/programs.ts';
import { AppFind } from './find.ts';

export function register(): void {
  const appFind = new AppFind();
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
