// A game of patience: all cards lie open, four free cells help to order them.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';

const open = async () => (await import('./freecell.ts')).appFreeCell.open();

export function register(): void {
  window.appFreeCell = { open }; // The whole game takes its place with the first opening.
  addTexts({ 'fc.title': ['FreeCell', 'FreeCell'] });
  addIcons({ freecell: icon });
  registerSavedKeys('freecell', { title: ['FreeCell', 'FreeCell'], prefixes: ['orvane_freecell_'] });
  registerProgram({
    id: 'freecell',
    title: 'fc.title',
    icon: 'freecell',
    menu: 'games',
    file: 'FREECELL.EXE',
    commands: ['freecell'],
    open,
  });
}

declare global {
  interface Window {
    appFreeCell?: { open(): unknown };
  }
}
