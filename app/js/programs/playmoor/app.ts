// The magazine's disc in drive D: its menu, articles and programs.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { icon } from './icon.ts';
import { AppPlaymoor } from './playmoor.ts';

/**
 * Creates one AppPlaymoor and shares it: window.appPlaymoor and the registered open() use the same
 * object. The key given to addIcons must match the icon name in the registration.
 */
export function register(): void {
  const appPlaymoor = new AppPlaymoor();
  window.appPlaymoor = appPlaymoor;
  addIcons({ playmoor: icon });
  registerProgram({
    id: 'playmoor',
    title: 'playmoor.title',
    purpose: ['Диск журнала', 'The magazine’s disc'],
    icon: 'playmoor',
    menu: 'entertainment',
    commands: ['playmoor'],
    open: () => appPlaymoor.open(),
  });
}
