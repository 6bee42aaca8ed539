// BASIC: editor, interpreter, samples, reference, a screen for graphics and sound.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppStepbasic } from './stepbasic.ts';

/**
 * One AppStepbasic serves the global, the menu entry and the file opening, so whichever way BASIC
 * is started, the same object receives the call.
 */
export function register(): void {
  const appStepbasic = new AppStepbasic();
  window.appStepbasic = appStepbasic;
  addIcons({ stepbasic: icon });
  registerProgram({
    id: 'stepbasic',
    title: 'stepbasic.title',
    purpose: ['Программирование на Бейсике', 'Programming in BASIC'],
    icon: 'stepbasic',
    menu: 'accessories',
    file: 'STPBASIC.EXE',
    commands: ['stepbasic', 'basic'],
    open: () => appStepbasic.open(),
    // `open` wants the key first, then the content, and the path last.
    openFile: ({ path, key, node }) => appStepbasic.open(key, node.content, path),
  });
}
