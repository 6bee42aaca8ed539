/*
 * Creates the Snapvale object, publishes it on window, and registers its icon and a program entry
 * under graphics whose open handler calls that same object.
 */
import { addIcons } from '../../shell/icons.ts';
import { registerProgram } from '../../shell/programs.ts';
import { icon } from './icon.ts';
import { AppSnapvale } from './snapvale.ts';

export function register(): void {
  const appSnapvale = new AppSnapvale();
  window.appSnapvale = appSnapvale;
  addIcons({ snapvale: icon });
  registerProgram({
    id: 'snapvale',
    title: 'snapvale.title',
    icon: 'snapvale',
    menu: 'graphics',
    commands: ['snapvale', 'snvw32'],
    open: () => appSnapvale.open(),
  });
}

declare global {
  interface Window {
    appSnapvale?: AppSnapvale;
  }
}
