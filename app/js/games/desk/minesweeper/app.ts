// Minesweeper: a field of hidden mines; numbers tell how many lie beside a square.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';

const open = async () => (await import('./minesweeper.ts')).appMinesweeper.open();

export function register(): void {
  window.appMinesweeper = { open }; // The whole game takes its place with the first opening.
  addTexts({ 'mine.title': ['Сапёр', 'Minesweeper'] });
  addIcons({ minesweeper: icon });
  registerSavedKeys('minesweeper', { title: ['Сапёр', 'Minesweeper'], prefixes: ['orvane_minesweeper_'] });
  registerProgram({
    id: 'minesweeper',
    title: 'mine.title',
    icon: 'minesweeper',
    menu: 'games',
    file: 'MINES.EXE',
    commands: ['minesweeper', 'mines'],
    open,
  });
}

declare global {
  interface Window {
    appMinesweeper?: { open(): unknown };
  }
}
