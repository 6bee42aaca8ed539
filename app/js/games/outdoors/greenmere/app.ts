// A calm flight over green hills: frames in the air, an album of postcards, pictures for the desktop.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';

const open = async () => (await import('./window.ts')).openWindow();

export function register(): void {
  window.appGreenmere = { open }; // The land comes with the first flight.
  addTexts({ 'greenmere.title': ['Greenmere', 'Greenmere'] });
  addIcons({ greenmere: icon });
  registerSavedKeys('greenmere', { title: ['Альбом Greenmere', 'Greenmere album'], prefixes: ['orvane_greenmere_'] });
  registerProgram({
    id: 'greenmere',
    title: 'greenmere.title',
    icon: 'greenmere',
    menu: 'games',
    file: 'GREENMERE.EXE',
    commands: ['greenmere'],
    open,
  });
}

declare global {
  interface Window {
    appGreenmere?: { open(): unknown };
  }
}
