// Monitor test: patterns for geometry, colours, focus and moire, on the whole screen.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';
import { AppMonTest } from './montest.ts';

export function register(): void {
  const test = new AppMonTest();
  window.appMonTest = test;
  addIcons({ montest: icon });
  addTexts({ 'app.montest': ['Проверка монитора', 'Monitor Test'] });
  registerProgram({
    id: 'montest',
    title: 'app.montest',
    icon: 'montest',
    menu: 'system-tools',
    file: 'MONTEST.EXE',
    commands: ['montest'],
    open: () => test.open(),
  });
}

declare global {
  interface Window {
    appMonTest?: AppMonTest;
  }
}
