// A card game for four, you against three opponents of the computer: hearts and the queen of spades are passed on, not taken.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';

const open = async () => (await import('./hearts.ts')).appHearts.open();

export function register(): void {
  window.appHearts = { open }; // The whole game takes its place with the first opening.
  addTexts({ 'hearts.title': ['Червы', 'Hearts'] });
  addIcons({ hearts: icon });
  registerSavedKeys('hearts', { title: ['Червы', 'Hearts'], prefixes: ['orvane_hearts_'] });
  registerProgram({
    id: 'hearts',
    title: 'hearts.title',
    icon: 'hearts',
    menu: 'games',
    file: 'HEARTS.EXE',
    commands: ['hearts'],
    open,
  });
}

declare global {
  interface Window {
    appHearts?: { open(): unknown };
  }
}
