// Electronic mail (email): letters, new mail that arrives, spam, drafts, replies of people, address book, attachments.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { icon } from './icon.ts';
import { AppPostvane } from './postvane.ts';
import { storageKey } from './state.ts';

export function register(): void {
  addIcons({ postvane: icon });
  const appPostvane = new AppPostvane(async () => {
    await new Promise((done) => setTimeout(done, 1500)); // Letters can wait; the desktop cannot.
    return (await import('./mail-data.ts')).mailData;
  });
  window.appPostvane = appPostvane;
  registerSavedKeys('postvane', {
    title: ['Почта Postvane Express', 'Postvane Express mail'],
    keys: [storageKey, 'orvane_bounds_app_postvane'],
  });
  registerProgram({
    id: 'postvane',
    title: 'app.postvane',
    purpose: ['Электронная почта', 'Electronic mail'],
    icon: 'postvane',
    menu: 'internet',
    desktop: true,
    file: 'POSTVANE.EXE',
    commands: ['postvane', 'mail'],
    open: () => appPostvane.open(),
  });
}
