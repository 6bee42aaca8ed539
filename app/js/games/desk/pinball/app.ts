// A pinball table: flippers, plunger, bumpers, missions and a list of the best.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { icon } from './icon.ts';

const open = async () => (await import('./pinball.ts')).appPinball.open();

export function register(): void {
  window.appPinball = { open }; // The whole game takes its place with the first opening.
  addTexts({ 'pinball.title': ['Пинбол', 'Pinball'] });
  addIcons({ pinball: icon });
  registerSavedKeys('pinball', { title: ['Пинбол', 'Pinball'], prefixes: ['orvane_pinball_'] });
  registerProgram({
    id: 'pinball',
    title: 'pinball.title',
    icon: 'pinball',
    menu: 'games',
    file: 'PINBALL.EXE',
    commands: ['pinball'],
    open,
  });
}

declare global {
  interface Window {
    appPinball?: { open(): unknown };
  }
}
