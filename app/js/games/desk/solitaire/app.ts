// Solitaire: the card game with seven rows and four piles of suits, and the cards that leap when it is won.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';

const open = async () => (await import('./solitaire.ts')).appSolitaire.open();

export function register(): void {
  window.appSolitaire = { open }; // The whole game takes its place with the first opening.
  addTexts({ 'sol.title': ['Косынка', 'Solitaire'] });
  addIcons({ solitaire: icon });
  registerSavedKeys('solitaire', { title: ['Косынка', 'Solitaire'], prefixes: ['orvane_solitaire_'] });
  registerProgram({
    id: 'solitaire',
    title: 'sol.title',
    icon: 'solitaire',
    menu: 'games',
    file: 'KLONDIKE.EXE',
    commands: ['solitaire', 'klondike'],
    open,
  });
}

declare global {
  interface Window {
    appSolitaire?: { open(): unknown };
  }
}
